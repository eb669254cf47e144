/*
 * Draws hero skill slots and decides what a tap on them does. The player's own slots and those of
 * others both go through showEntry, which takes the plain look of showSkillIcon and adds the marks
 * of the slot's state. Because showSkillIcon also clears the tap, callers have to set theirs
 * afterwards.
 */
#include "game/heroes/collection/skill_slot.h"

#include "game/common/tables/hero_rules.h"
#include "game/common/window/openers.h"
#include "game/common/window/quality.h"
#include "game/heroes/growth/skill_list.h"
#include "game/heroes/tips/tips.h"

static void showEntry(Panel slot, const HeroSkillInfo& entry) {
    bool locked = entry.State == ESkillState::UnActive;
    showSkillIcon(slot, entry.SkillId);
    // showSkillIcon leaves the icon visible even for id 0, with a stand-by picture, so a slot
    // without a skill hides it again here.
    slot.show("icon", entry.SkillId);
    slot.part("icon").grey = locked;
    slot.show("lock", locked);
    // A locked slot is marked only if it already holds a skill; a locked slot with id 0 shows just
    // the lock.
    slot.show("own", entry.State == ESkillState::ActiveDefault || (locked && entry.SkillId));
}

static void tellWhatOpens(const HeroRow& hero, int index) {
    // Slots count from 1, so slot 3 reads skillLvl[2]. An index without an entry shows no message.
    if (index < 1 || index > std::ssize(hero.skillLvl)) return;
    int band = qnColor::getHeroBand(hero.skillLvl[index - 1]);
    g_Bubble.bubbleInfo(10312, qnColor::getItemColorDesc(band));  // "Opens when the hero reaches %s quality."
}

void showSkillIcon(Panel slot, int skillId) {
    auto skill = qnHeroSkillTable.getRecord(skillId);
    slot.picture("frame", skill ? qnColor::getSkillFrameByQuality(skill->quality) : "frame/empty");
    slot.picture("icon", skill ? skill->icon.c_str() : "image/tz_icon/heroskill/0.jpg");
    slot.show("icon");
    slot.part("icon").grey = false;
    slot.show("lock", false);
    slot.show("own", false);
    slot.show("free", false);
    slot.onTap("", {});
}

void showSkillSlot(Panel slot, const Ref<HeroInfo>& hero, int index) {
    auto found = std::ranges::find(hero->SkillList, index, &HeroSkillInfo::Index);
    if (found == hero->SkillList.end()) return showSkillIcon(slot, 0);
    showEntry(slot, *found);
    slot.show("free", found->State == ESkillState::ActiveUnset);
    // The entry is copied, so the tap acts on the state that was drawn until the slot is drawn
    // again.
    slot.onTap("", [hero, entry = *found] { openSkillSlot(hero, entry); });
}

void openSkillSlot(const Ref<HeroInfo>& hero, const HeroSkillInfo& entry) {
    // The lock is tested first: a locked slot that holds a skill tells its condition, not the
    // skill.
    if (entry.State == ESkillState::UnActive) tellWhatOpens(templateOf(*hero), entry.Index);
    else if (entry.SkillId > 0) showTipSkillWnd(entry, hero->HeroBaseInfo.TemplateId);
    else showHeroSkillSelectWnd(hero, entry.Index);
}

void showOtherSkillSlot(Panel slot, const HeroSkillInfo& entry) {
    showEntry(slot, entry);
    if (entry.SkillId > 0) slot.onTap("", [id = entry.SkillId] { showTipSkillCommWnd({id}); });
}
