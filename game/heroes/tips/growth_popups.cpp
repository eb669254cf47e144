// The popups shown when a piece of equipment, a hero, a bond, a soul or a legend's skill has grown
#include "game/common/foundation/audio.h"
#include "game/common/foundation/audio_define.h"
#include "game/common/foundation/holdings.h"
#include "game/common/tables/equip_rules.h"
#include "game/common/tables/equip_tables.h"
#include "game/common/tables/formation_tables.h"
#include "game/common/tables/hero_rules.h"
#include "game/common/text/attributes.h"
#include "game/common/text/markup.h"
#include "game/common/text/percent.h"
#include "game/common/window/item.h"
#include "game/common/window/quality.h"
#include "game/heroes/collection/hero_helper.h"
#include "game/heroes/equipment/gem_hole.h"
#include "game/heroes/tips/growth_popup.h"
#include "game/heroes/tips/tips.h"

// Each popup fills its layout from the data given to refresh() and then starts the reveal it
// inherits from GrowthPopup, which uncovers the headlines and values in time. The functions after
// the classes are the way in for other code; those that look up heroes open nothing if one is
// missing. The samples at the end show every popup with prepared data and call finishTopPopup() to
// jump to the end of the reveal.
constexpr int UsualStars = 5;

// Both values are rounded up, so a small rise can vanish: 100.2 and 100.9 both read 101.
static void showRise(Panel row, int attr, double before, double after) {
    row.picture("icon", getAttrIcon(attr));
    row.text("name", getItemPropStr(attr));
    row.text("before", std::int64_t(std::ceil(before)));
    row.text("after", std::int64_t(std::ceil(after)));
}

namespace {

class tzShowEquipStarWnd : public GrowthPopup {
public:
    tzShowEquipStarWnd() : GrowthPopup("heroes/show_equipstar") {}
    void refresh(const EquipInfo& before, const EquipInfo& now) {
        part<Stars>("stars").showEquip(now.Star);
        item("piece").refreshEquip({.equip = now});
        slots("rises").fill(before.AttrInfo.MAttr, [&](Panel row, const AttrTriple& old) {
            // Matches attributes by kind, not by position. One that is missing afterwards repeats
            // its old value, and one that is new gets no row.
            auto risen = std::ranges::find(now.AttrInfo.MAttr, old.Attr, &AttrTriple::Attr);
            showRise(row, old.Attr, old.Value, risen == now.AttrInfo.MAttr.end() ? old.Value : risen->Value);
        });
        reveal({Taps::Skip});
    }
};

class tzChatHole5InfoWnd : public GrowthPopup {
public:
    tzChatHole5InfoWnd() : GrowthPopup("heroes/show_hole5") {}
    void refresh(const EquipInfo& piece) {
        say("title", 19413, getLayoutTable("Links"), isAddition(piece.GemList));  // "%s: %s"
        slots("sockets").fill(piece.GemList, showSocket);
        item("piece").refreshEquip({.equip = piece});
        // Addition is a fraction: 0.15 is passed to percent() as 15.
        text("addition", "+" + percent(piece.AttrInfo.Addition * 100));
        reveal({Taps::Skip});
    }
};

class tzShowHeroFateWnd : public GrowthPopup {
public:
    tzShowHeroFateWnd() : GrowthPopup("heroes/show_herofate") {}
    void refresh(const HeroFateRow& fate, const HeroInfo& hero, const HeroInfo& partner) {
        item("hero").refreshHero(hero.HeroBaseInfo);
        item("partner").refreshHero(partner.HeroBaseInfo);
        int star = getFateStar(hero, fate.id);
        // Shows at least five places: 3 stars fill 3 of 5, while 7 stars fill 7 of 7.
        stars("stars", star, std::max(star, UsualStars));
        text("bonus", "%s+%s", getItemPropStr(fate.attrType), percent(getFateGrowth(star) * 100));
        // Plays at once instead of after the headlines, and so the reveal is told to stay silent.
        g_Audio->playSound(AudioDefine::UI_EQUIP_UPGRADE);
        reveal({.taps = Taps::Skip, .sound = false});
    }
};

class tzShowHeroJinjieWnd : public GrowthPopup {
public:
    tzShowHeroJinjieWnd() : GrowthPopup("heroes/show_herojinjie", "values") {}
    void refresh(const HeroInfo& hero) {
        const HeroBaseInfo& base = hero.HeroBaseInfo;
        int band = qnColor::getHeroBand(base.QualityLevel);
        // The earlier look isn't passed in but derived, with band and quality level each one
        // lower: a hero now in band 4 at level 7 is shown before in band 3 at level 6.
        showStep(panel("before"), base, band - 1, base.QualityLevel - 1);
        showStep(panel("after"), base, band, base.QualityLevel);
        int skill = getOpenedSkill(hero);
        show("opened", skill);
        if (skill) item("skill").refreshSkill(skill);
        text("skillName", qnHeroSkillTable[skill].name);
        reveal({Taps::Blocked});
    }

private:
    static void showStep(Panel step, const HeroBaseInfo& hero, int band, int qualityLevel) {
        step.quality("frame", band);
        // An AvatarId of 0 means no special look, and the template's icon is used.
        step.picture("icon", getHeroIconPath(hero.AvatarId ? hero.AvatarId : hero.TemplateId));
        setHeroName(step.part<Label>("name"), hero, qualityLevel);
    }

    // Finds the skill that opens at exactly the current quality level. Index counts from 1, so it
    // is checked against the list before one is subtracted. With skillLvl {1, 1, 4, 7} and level
    // 4, the slot with Index 3 matches. The last match wins, and 0 means that nothing opened.
    static int getOpenedSkill(const HeroInfo& hero) {
        auto& opensAt = templateOf(hero).skillLvl;
        int opened = 0;
        for (auto& slot : hero.SkillList)
            if (slot.SkillId && slot.Index >= 1 && slot.Index <= std::ssize(opensAt) &&
                opensAt[slot.Index - 1] == hero.HeroBaseInfo.QualityLevel)
                opened = slot.SkillId;
        return opened;
    }
};

class tzShowHeroSoulWnd : public GrowthPopup {
public:
    tzShowHeroSoulWnd() : GrowthPopup("heroes/show_herosoul") {}
    void refresh(const HeroSoulEntry& soul, int heroType) {
        say("title", soul.Level <= 1 ? 11271 : 11272);  // "Activated!", "Level up!"
        text("level", "Lv.%d", soul.Level);
        // Compares the row of the new level with the one below, so a soul just activated at level
        // 1 needs a row for level 0 too.
        auto &before = qnHeroSoulUpgradeTable(heroType, soul.Level - 1).attr,
             &after = qnHeroSoulUpgradeTable(heroType, soul.Level).attr;
        std::vector<int> given;  // each hall raises some of the five
        // Keeps the positions rather than the values, because a position also gives the attribute
        // as HP + i. With {0, 50, 0, 0, 20} the rows are HP + 1 and HP + 4. The order in the table
        // must therefore match the enum.
        for (int i = 0; i < std::ssize(after); ++i)
            if (after[i]) given.push_back(i);
        slots("rises").fill(given, [&](Panel row, int i) { showRise(row, EAttrType::HP + i, before[i], after[i]); });
        reveal({Taps::Skip});
    }
};

class tzShowHeroStarWnd : public GrowthPopup {
public:
    tzShowHeroStarWnd() : GrowthPopup("heroes/show_herostar") {}
    void refresh(const HeroBaseInfo& hero) {
        // Kept for onRevealed(), which takes no arguments.
        star_ = hero.Star;
        item("hero").refreshHero(hero, true, true);
        setHeroName(part<Label>("name"), hero);
        // Starts one star short, and onRevealed() adds the new one: for star 4, first 3 of 5 and
        // then 4 of 5.
        stars("stars", star_ - 1, std::max(star_, UsualStars));
        reveal({.taps = Taps::Blocked, .sound = false});
    }

private:
    // Runs both when the reveal ends by itself and when it is cut short, but not when the popup is
    // hidden before.
    void onRevealed() override {
        stars("stars", star_, std::max(star_, UsualStars));
        run("values").play("", "newStar");
    }
    int star_ = 0;
};

class tzShowTechStarWnd : public GrowthPopup {
public:
    tzShowTechStarWnd() : GrowthPopup("heroes/show_techstar") {}
    void refresh(int level, const FormationRow& legend) {
        auto& skill = qnFormationSkillCsvTable[legend.actSkill];
        say("oldLevel", 10187, level - 1);  // "Lv.%d"
        say("newLevel", 10187, level);      // "Lv.%d"
        // The old text is that of the level below, so at level 1 the skill is described at level
        // 0.
        text("oldText", removeColorString(skill.getSkillLabel(level - 1)));
        text("newText", removeColorString(skill.getSkillLabel(level)));
        // Headlines after 0.73 s, sound at 1.13 s, values from 1.8 s on.
        reveal({.taps = Taps::Blocked, .headlines = 44 / 60.f, .values = 2 / 3.f});
    }
};

}

void showEquipStarWnd(const EquipInfo& before, const EquipInfo& now) { openWnd<tzShowEquipStarWnd>(before, now); }
void showChatHole5InfoWnd(const EquipInfo& piece) { openWnd<tzChatHole5InfoWnd>(piece); }
void showShowHeroFateWnd(const FateHeroInfo& grown) {
    const HeroFateRow& fate = qnFateHeroTable[grown.FateId];
    auto hero = getHeroByTemplateId(fate.hid), partner = getHeroByTemplateId(fate.tid);
    if (hero && partner) openWnd<tzShowHeroFateWnd>(fate, *hero, *partner);
}
void showShowHeroJinjieWnd(int templateId) {
    if (auto hero = getHeroByTemplateId(templateId)) openWnd<tzShowHeroJinjieWnd>(*hero);
}
void showHeroSoulLevelUpWnd(const HeroSoulEntry& soul, int heroType) { openWnd<tzShowHeroSoulWnd>(soul, heroType); }
void showHeroStarWnd(const HeroBaseInfo& hero) { openWnd<tzShowHeroStarWnd>(hero); }
// Indexes the table without a check, so the legend must have a row.
void showShowTechStarWnd(int level, int legend) { openWnd<tzShowTechStarWnd>(level, qnFormationCsvTable[legend]); }

// For the samples only; the player must own at least one hero.
static const HeroInfo& anyHero() { return *g_GameData::HeroList->front(); }
WINDOW(tzShowEquipStarWnd, [] {
    // Works on copies, so the player's own piece stays as it is. The values rise by a tenth, 840
    // to 924.
    EquipInfo before = *g_GameData::EquipList->at(0), now = before;
    now.Star += 1;
    for (auto& attr : now.AttrInfo.MAttr) attr.Value *= 1.1;
    showEquipStarWnd(before, now);
    finishTopPopup();
})
WINDOW(tzChatHole5InfoWnd, [] {
    EquipInfo piece = *g_GameData::EquipList->at(0);
    piece.GemList.clear();
    // Opens all holes with the same shape and leaves them without gems.
    for (int index = 1; index <= MaxHoles; ++index) piece.GemList.push_back({.Index = index, .Shape = 1});
    piece.AttrInfo.Addition = SharePerLink * MaxHoles;
    showChatHole5InfoWnd(piece);
    finishTopPopup();
})
WINDOW(tzShowHeroFateWnd, [] {
    HeroInfo hero = anyHero();
    const HeroFateRow& fate = qnFateHeroTable.records().front();
    hero.FateHeroList = {{fate.id, 2}};
    // Opens the window directly, because showShowHeroFateWnd() would look up the real heroes and
    // lose the bond written into the copy.
    openWnd<tzShowHeroFateWnd>(fate, hero, *g_GameData::HeroList->at(1));
    finishTopPopup();
})
WINDOW(tzShowHeroJinjieWnd, [] {
    HeroInfo hero = anyHero();
    // Sets the level at which the third skill opens, so that getOpenedSkill() can find it. At
    // least 2 keeps the level shown before at 1 or more.
    hero.HeroBaseInfo.QualityLevel = std::max(2, templateOf(hero).skillLvl[2]);
    openWnd<tzShowHeroJinjieWnd>(hero);
    finishTopPopup();
})
WINDOW(tzShowHeroSoulWnd, [] {
    // Level 2 compares rows 1 and 2 and gets the title "Level up!".
    showHeroSoulLevelUpWnd({1001, 2}, EHeroType::STR);
    finishTopPopup();
})
WINDOW(tzShowHeroStarWnd, [] {
    showHeroStarWnd(anyHero().HeroBaseInfo);
    finishTopPopup();
})
WINDOW(tzShowTechStarWnd, [] {
    // Level 3 of legend 1, compared with its level 2.
    showShowTechStarWnd(3, 1);
    finishTopPopup();
})
