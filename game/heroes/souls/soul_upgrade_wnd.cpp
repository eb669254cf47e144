// One soul: what its next level adds to the hall, and what it costs
#include "game/common/foundation/audio.h"
#include "game/common/foundation/audio_define.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/common/tables/hero_rules.h"
#include "game/common/window/bubble.h"
#include "game/common/window/item_icon.h"
#include "game/heroes/growth/growth_parts.h"
#include "game/heroes/growth/strip_wnd.h"
#include "game/heroes/souls/soul_handler.h"
#include "game/heroes/souls/soul_windows.h"

namespace {
// Shows the hero in heroTid_ and works out its hall, level and next row from the handler and
// tables at each call, so there is no stored level to go stale. star_ is the exception: refresh
// copies it for showNeedsOfNext.
class tzHeroSoulUpgradeWnd : public qnBaseWnd {
public:
    tzHeroSoulUpgradeWnd() : qnBaseWnd("heroes/herosoul_upgrade", {.retain = Retain::Lv3}) {
        auto redraw = [this] { refresh(heroTid_); };
        onEvent(Event_Update_Data, redraw);
        onEvent(Event_Active_HeroSoul, redraw);
        onEvent(Event_Update_HeroSoul, [this] { celebrate(); });
    }

    // heroTid_ and star_ must be set before showLevels and showNeedsOfNext, which read them. If
    // the player doesn't have the hero, the window hides instead of showing a partial page.
    void refresh(int templateId) {
        heroTid_ = templateId;
        auto hero = getHeroByTemplateId(templateId);
        if (!hero) return hide();
        star_ = hero->HeroBaseInfo.Star;
        auto& row = templateOf(*hero);
        quality("frame", getRarityQuality(row.rarity));
        picture("portrait", getHeroHandbookPath(hero->HeroBaseInfo.AvatarId));
        text("name", row.name);
        quality("name", getRarityQuality(row.rarity));
        showLevels();
        showNeedsOfNext();
        // The member row is looked up once per refresh and kept by the badge. A hero without a row
        // in the hall's table gets no badge.
        badge("upgrade", [member = qnHeroSoulTable.getRecord(hall(), templateId)] {
            return member && g_Self::kHeroSoulHandler->hasHeroSoulCanUp(*member);
        });
    }

    // Raising a soul only sets the handler's flag. The heroes are requested here, once, however
    // many levels were gained while the window was open.
    void onHide() override { g_Self::kHeroSoulHandler->fetchHeroesIfRaised(); }

private:
    int hall() const { return qnHeroTable[heroTid_].heroType; }
    int level() const {  // 0: not awakened
        auto soul = g_Self::kHeroSoulHandler->getHeroSoulDetail(heroTid_);
        return soul ? soul->Level : 0;
    }
    // A sleeping soul counts as level 0, so its next row is row 1. Null means that the last level
    // is reached, and callers must test for it.
    const HeroSoulLevelRow* next() const { return qnHeroSoulUpgradeTable.getRecord(hall(), level() + 1); }

    void showLevels() const {
        state("content", !level() ? "asleep" : next() ? "" : "highest");
        text("before", level() ? format("Lv.%d", level()) : getStringTable(10015));  // "Not activated"
        text("after", "Lv.%d", level() + 1);
        say("upgrade", level() ? 10167 : 10166);  // "Upgrade", "Activate"
        showHallAttrs(slots("attrs"), hall(), [this](Panel row, int attr) {
            // The table holds totals for a level, so the gain is a difference: 120 points now and
            // 150 at the next level show " +30". The value beside it is the bonus of the whole
            // hall, not this soul's share.
            int now = qnHeroSoulUpgradeTable(hall(), level()).pointsOf(attr);
            row.text("value", getHallAttrDetail(g_Self::kHeroSoulHandler->getHallDetail(hall()), attr));
            row.text("gain", next() ? format(" +%d", next()->pointsOf(attr) - now) : " MAX");
        });
    }

    void showNeedsOfNext() const {
        static const HeroSoulLevelRow nothing;
        // A sleeping soul, or one at its last level, gets the default row, so the table's
        // requirements appear only for a real upgrade.
        auto& needs = level() && next() ? *next() : nothing;
        // "Needs player Lv.%d", "Opens when the hero has %d stars."
        std::string early = needs.roleLvl > g_Self::getLevel() ? getStringTable(10322, needs.roleLvl) : "";
        std::string small = needs.heroStar > star_ ? getStringTable(10321, needs.heroStar) : "";
        show("needLevel", !early.empty());
        text("needLevel", early);
        show("needStar", !small.empty());
        text("needStar", small);
        // Only one reason goes with the button: the player's level comes before the hero's stars.
        // It's empty when both are met.
        onTap("upgrade", early.empty() ? small : early, [this] { onUpgrade(); });
        showNeeds(slots("needs"), needs.costFor(heroTid_));
    }

    // Runs on the event that follows a raise. Waking a single soul sends the other event, which
    // only redraws.
    void celebrate() {
        refresh(heroTid_);
        g_Audio->playSound(AudioDefine::UI_HERO_UPGRADE);
        for (Node* row : part("attrs").children()) playEffect(Panel(*row), "shine");
    }

    // Waking is sent without a cost test, in line with hasHeroSoulCanActive. For a raise, next()
    // is tested before its costs are read, so nothing is sent at the last level.
    void onUpgrade() const {
        if (!level()) return send(GS_HeroSoul_Activate_Req{heroTid_});
        if (next() && affordAll(next()->costFor(heroTid_))) send(GS_HeroSoul_LevelUpgrade_Req{heroTid_});
    }

    int heroTid_ = 0, star_ = 0;
};
}

void showHeroSoulUpgradeWnd(int templateId) {
    if (canShowHero(templateId)) openWnd<tzHeroSoulUpgradeWnd>(templateId);
}
WINDOW(tzHeroSoulUpgradeWnd, [] { showHeroSoulUpgradeWnd(heroSoulHalls[EHeroType::INT].front()->id); })
