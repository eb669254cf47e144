// Introduces newly drawn heroes one by one, then the fragments that duplicates have turned into
#include "game/common/foundation/audio.h"
#include "game/common/foundation/self_role.h"
#include "game/common/tables/hero_growth_tables.h"
#include "game/common/tables/skill_tables.h"
#include "game/common/window/backdrop.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/hero_avatar.h"
#include "game/common/window/item.h"
#include "game/common/window/item_icon.h"
#include "game/common/window/notices.h"
#include "game/common/window/tip_talk.h"
#include "game/heroes/bag/boxes.h"

// A great hero is a good moment to ask for a rating. Each such moment is used only once.
static bool takeReasonToRate() {
    // Below this level a flag set by a box stays set, because the level is tested before the
    // exchange. It is used up by the first call made at level 50 or above.
    constexpr int FromLevel = 50;  // for heroes from boxes
    // std::exchange reads the flag and clears it in one step. Returning here leaves boxAwardSSR
    // untouched, so that moment remains for a later call.
    if (std::exchange(g_Self::kBoxHandler->targetAwardSun, false)) return true;
    return g_Self::getLevel() >= FromLevel && std::exchange(g_Self::kBoxHandler->boxAwardSSR, false);
}

namespace {
// Shows one hero at a time, with shown_ as the index into heroes_. refresh starts at 0, and the
// "next" button and the back key share onBackspace, which moves on or closes.
class tzBarGetHeroCardWnd : public qnBaseWnd {
public:
    tzBarGetHeroCardWnd() : qnBaseWnd("offers/draw/bar_herocard", {.full = true, .outside = "", .holdsNews = true}) {
        onTap("next", [this] { onBackspace(); });
    }

    void refresh(const AwardList& heroes, const Next& next) {
        heroes_ = heroes;
        onceHidden(next);
        shown_ = 0;
        showHero();
    }
    void onBackspace() override {  // same as a tap
        // The index moves before the test. With three heroes, two taps show indices 1 and 2, and
        // the third makes shown_ 3 and hides the window. An empty list hides at the first tap.
        if (++shown_ < heroes_.size()) return showHero();
        hide();
        // mayAskForComment has to come first: takeReasonToRate clears its flag, and the occasion
        // would be lost if asking were not allowed now.
        if (mayAskForComment() && takeReasonToRate()) showAppCommentWnd();
    }

private:
    void showHero() {
        // The bounds test covers an empty list, since refresh calls this without looking at the
        // size. For an id without a table row the window keeps its previous content, and the next
        // tap goes on as usual.
        auto hero = shown_ < heroes_.size() ? qnHeroTable.getRecord(heroes_[shown_].Id) : nullptr;
        if (!hero) return;
        part<qnCombatScene>("scene").load(tzHeroCountryTable[hero->country].sceneid);
        auto& avatar = part<qnHeroAvatar>("hero");
        avatar.refresh(hero->id);
        avatar.playWinAnimation();
        // The pictures are numbered two above the rarity value, so a rarity of 3 takes
        // frame/title_q5.
        picture("title", format("frame/title_q%d", hero->rarity + 2));
        text("name", hero->name());
        picture("rarity", getHeroRarityPath(hero->id));
        show("new", !heroes_[shown_].bHave);

        auto skill = qnHeroSkillTable.getRecord(hero->skillId[1]);  // the big skill; the first is the normal attack
        show("skill", skill);
        if (skill) {
            item("icon").refreshSkill(skill->id);
            text("skillName", skill->name());
            text("skillText", skill->description());
        }
        // Silences what the previous hero started, so quick taps don't pile up sounds. It must
        // precede playSound, or it would cut off the new one too.
        g_Audio->stopAllSound();
        g_Audio->playSound("audio/sound/tz_rise_normal.mp3");
        auto& talk = part<tzTipTalk>("talk");
        talk.resetBubbleState();
        // The callback runs after 0.7 seconds and holds a reference to the talk part and a pointer
        // to the table row, so both have to live until then.
        run().play("", "tell").wait(0.7f).then([&talk, hero] { talk.refreshTouchTalk(hero->id, ETalkType::Click); });
    }

    AwardList heroes_;
    std::size_t shown_ = 0;
};

class tzBarGetNewHeroWnd : public qnBaseWnd {
public:
    tzBarGetNewHeroWnd() : qnBaseWnd("offers/draw/bar_heronew", {.holdsNews = true}) {
        onTap("btnSure", [this] { hide(); });
    }

    void refresh(AwardList heroes, const Next& next) {
        onceHidden(next);
        // The list is taken by value, so dropping ids without a table row doesn't touch the
        // caller's copy.
        std::erase_if(heroes, [](auto& hero) { return !qnHeroTable.getRecord(hero.Id); });
        list("heroes").fill(heroes, [](Panel cell, const AwardInfo& hero) {
            // The number shown is the fragment count from getHeroComposeNeed, not the Count of the
            // award.
            cell.item("").refreshAward(EResourceType::HeroFrag, hero.Id, getHeroComposeNeed(hero.Id).frag,
                                       {.name = false});
        });
    }
};
}

// Registers both openers while static variables are initialised. The && joins them into one value,
// so the second is registered only if the first by() returns true.
static const bool opens = showBarGetHeroCardWnd.by([](AwardList heroes, Next next) {
    openWnd<tzBarGetHeroCardWnd>(heroes, next);
}) && showBarGetNewHeroWnd.by([](AwardList heroes, Next next) { openWnd<tzBarGetNewHeroWnd>(heroes, next); });

// Takes the first SSR heroes in table order, or fewer than count if the table has fewer.
static AwardList sample(std::size_t count) {
    AwardList heroes;
    for (auto& hero : qnHeroTable)
        if (hero.rarity == ERarityType::SSR && heroes.size() < count)
            heroes.push_back({EResourceType::Hero, hero.id, 1});
    return heroes;
}
WINDOW(tzBarGetHeroCardWnd, [] { showBarGetHeroCardWnd(sample(3), {}); })
WINDOW(tzBarGetNewHeroWnd, [] { showBarGetNewHeroWnd(sample(7), {}); })
