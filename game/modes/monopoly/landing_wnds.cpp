// The landings that need a decision. Each window sends one answer and closes. If it is closed without an answer, the
// landing is offered again.
#include "game/battle/results/battle_figures.h"
#include "game/common/awards/awards.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/tables/hero_growth_tables.h"
#include "game/common/tables/journey_tables.h"
#include "game/common/window/item.h"
#include "game/common/window/message_box.h"
#include "game/modes/event_team/hero_cells.h"
#include "game/modes/monopoly/auto_run.h"
#include "game/modes/monopoly/monopoly_wnds.h"

static auto& monopoly = g_Self::kMonopolyHandler;

// A hero without an ability, or else the one with the poorest, unless the offered one is poorer still.
int recommendForAbility(const EventHeroes& heroes, int offeredQuality) {
    // A hero without an ability counts as quality 0, which lets one comparison cover both cases.
    auto qualityOf = [](const EventHeroInfo& hero) {
        return hero.ability() ? qnHeroAbilityOtherTable[hero.ability()].quality : 0;
    };
    auto poorest = std::ranges::min_element(heroes, {}, qualityOf);
    // An equal quality still gets a recommendation: with a poorest ability of 3, an offer of 3
    // names that hero, while an offer of 2 gives 0. An empty team also gives 0, which stands for
    // nobody.
    return poorest != heroes.end() && qualityOf(*poorest) <= offeredQuality ? poorest->TemplateId : 0;
}

// The living hero with the least health; the last of them if there are several.
int recommendForRecovery(const EventHeroes& heroes) {
    // Stays null if nobody is alive, and the result is then 0. With health 40, 25 and 25 the third
    // hero wins, because an equal value replaces the earlier one.
    const EventHeroInfo* weakest = nullptr;
    for (auto& hero : heroes)
        if (hero.lives() && (!weakest || hero.HPPct <= weakest->HPPct)) weakest = &hero;
    return weakest ? weakest->TemplateId : 0;
}

static void skipFight() { send(GS_Monopoly_FightSkip_Req{}); }

namespace {
// Shared base of the decision windows. A derived class puts its default answer in onAutoRun, and
// most of the main buttons call the same method, so a tap and the automatic run act alike.
class LandingWnd : public AutoAnswering<qnBaseWnd> {
public:
    explicit LandingWnd(std::string_view layout) : AutoAnswering(layout, {.begins = true}) {}

protected:
    void showEvent(int eventType) const {
        text("title", qnMonopolyEventTypeTable[eventType].name());
        text("eventDesc", qnMonopolyEventTypeTable[eventType].desc());
    }

    // Shows heroes to choose from. `hidden` names the part of each cell that isn't needed here.
    void showHeroes(const EventHeroes& heroes, int chosen, const char* hidden, std::function<void(int)> choose) const {
        slots("heroes").fill(heroes, [=](Panel cell, const EventHeroInfo& hero) {
            // The id is copied into the tap handler because the hero reference is only good while
            // the cells are being filled.
            showEventHero(cell, hero, [choose, id = hero.TemplateId] { choose(id); });
            cell.show("selected", hero.TemplateId == chosen);
            cell.show(hidden, false);
        });
    }

    template <class Req>
    void answer(Req request) {
        // The request is a copy made before the window hides, so nothing that hiding does to the
        // window's fields can change the answer.
        hide();
        send(request);
    }
};

// Fighting sends nothing from here: it leads on to the window for placing the team. Only skipping
// sends a request.
class tzMonopolyFightWnd : public LandingWnd {
public:
    tzMonopolyFightWnd() : LandingWnd("modes/monopoly_fight") {
        onTap("fight", [this] { onAutoRun(); });
    }

    void refresh(MonopolyTrigger trigger, const BattleTeam& enemies) {
        showEvent(trigger.EventType);
        cost("skip", EMoneyType::Dice, kMonopolyBaseTable->fight.skipCost);
        slots("enemies").fill(enemies.HeroList, [](Panel cell, const BattleHeroDetail& enemy) {
            cell.item("").refreshHero(asHero(enemy).HeroBaseInfo);
            // Keeps its own copy of the enemy, since the tap can come long after the list passed
            // to refresh is gone.
            cell.item("").onTap = [enemy] { explainHero(enemy); };
        });
        auto land = monopoly->getMonopolyLandInfo(trigger.Index);
        // An unknown cell gives land 0 here instead of reading through a null pointer.
        showLoot(lootOfFight(monopoly->getCurMonopolyId(), land ? land->LandId : 0, trigger.EventType));
        // Bound on each refresh, not in the constructor, because the handler needs the trigger of
        // this landing.
        onTap("skip", [this, trigger] {
            hide();
            // An ordinary enemy is skipped at once. An elite one asks first, and the request goes
            // out only if the player agrees; this window is already hidden by then.
            if (trigger.EventType != EMonopolyEventType::FightElite) skipFight();
            else showMessageBoxWnd(getStringTable(13113), skipFight);  // "Walk past this elite enemy?"
        });
    }

private:
    void showLoot(const BoardLoot& loot) const {
        // Fixed awards come first, then the possible ones. The place in this joined list later
        // tells the two kinds apart.
        AwardList all = loot.fixed;
        all.insert(all.end(), loot.possible.begin(), loot.possible.end());
        show("loot", !all.empty());
        slots("awards").fill(all, [&loot](Panel cell, const AwardInfo& award, int place) {
            cell.item("").refreshAward(award, {.name = false});
            // With 2 fixed and 3 possible awards, places 0 and 1 keep their amounts, and places 2
            // to 4 show their chance instead.
            if (place >= std::ssize(loot.fixed))
                cell.item("").setItemNumber(getRateString(loot.randBox, award.Type, award.Id));
        });
        // Captures the loot by value, unlike the filling above, because the caller's object is a
        // temporary that is gone when the player taps.
        onTap("preview", [loot] { showAwardPreviewWnd(loot.possible, loot.randBox); });
    }

    void onAutoRun() override {
        hide();
        showMonopolyEmbattleWnd();
    }
};

// Stops the automatic run, so the player always decides.
class tzMonopolyFightAckWnd : public qnBaseWnd {
public:
    tzMonopolyFightAckWnd() : qnBaseWnd("modes/monopoly_fightack", {.outside = ""}) {
        onTap("skip", [this] {
            // Without enough dice the window stays open, so the player can still give up the
            // journey.
            if (hasEnoughMoney(EMoneyType::Dice, kMonopolyBaseTable->fight.skipCost)) closeAfter(skipFight);
            else g_Bubble.bubbleInfo(10726);  // "Something is still missing."
        });
        onTap("giveUp", [this] { closeAfter([] { send(GS_Monopoly_Close_Req{}); }); });
    }
    void refresh() {
        setMonopolyAutoFalse();
        cost("skip", EMoneyType::Dice, kMonopolyBaseTable->fight.skipCost);
    }
};

// Offers an ability to one hero. HeroTid is the hero selected in the list; recommended_ remembers
// whether taking the ability is advisable at all. The two differ when nobody is recommended or the
// player taps another hero.
class tzMonopolyAbilityWnd : public LandingWnd {
public:
    tzMonopolyAbilityWnd() : LandingWnd("modes/monopoly_ability") {
        // Hero 0 means that nobody takes the ability.
        onTap("giveUp", [this] { answer(GS_Monopoly_AbilitySet_Req{0}); });
        onTap("get", [this] {
            hide();
            // The id is copied for the confirmation, which may be answered after this window has
            // changed. If the hero isn't found, nothing is sent.
            if (auto hero = monopoly->getHeroData(HeroTid))
                confirmAbility(*hero, [id = HeroTid] { send(GS_Monopoly_AbilitySet_Req{id}); });
        });
    }

    void refresh(MonopolyTrigger trigger, int abilityId) {
        auto& heroes = monopoly->heroList;
        auto offered = qnHeroAbilityOtherTable.getRecord(abilityId);
        showEvent(trigger.EventType);
        showAbility(panel("offered"), abilityId);
        // An ability missing from the table is rated as White.
        recommended_ = recommendForAbility(heroes, offered ? offered->quality : EQuality::White);
        // With no recommendation the first hero is selected, so there is a current ability to
        // compare with, while recommended_ stays 0. An empty team selects 0.
        setSelectHeroId(recommended_ || heroes.empty() ? recommended_ : heroes.front().TemplateId);
    }

private:
    void setSelectHeroId(int templateId) {
        HeroTid = templateId;
        // Fills all cells again so that the mark moves to the new choice. A tap on a cell comes
        // back into this method.
        showHeroes(monopoly->heroList, HeroTid, "vitals", [this](int id) { setSelectHeroId(id); });
        auto hero = monopoly->getHeroData(HeroTid);
        showAbility(panel("current"), hero ? hero->ability() : 0);
        // Reads the visibility of "current", so it has to follow the showAbility call for that
        // part.
        show("noAbility", !part("current").visible);
    }
    // The recommendation decides whether to accept, the selection decides who receives. Without a
    // recommendation the run declines, even though a hero is selected.
    void onAutoRun() override { answer(GS_Monopoly_AbilitySet_Req{recommended_ ? HeroTid : 0}); }

    int HeroTid = 0, recommended_ = 0;
};

class tzMonopolyRecoverWnd : public LandingWnd {
public:
    tzMonopolyRecoverWnd() : LandingWnd("modes/monopoly_recover") {
        onTap("recover", [this] { onAutoRun(); });
    }
    void refresh(MonopolyTrigger trigger) {
        showEvent(trigger.EventType);
        liveHeroList = monopoly->heroList;
        // Works on a copy, so the handler's team keeps its fallen heroes while this list offers
        // just the living.
        std::erase_if(liveHeroList, [](auto& hero) { return !hero.lives(); });
        // The preselected hero is also the automatic run's answer, unless the player taps another
        // one first.
        setSelectHeroId(recommendForRecovery(liveHeroList));
    }

private:
    void setSelectHeroId(int templateId) {
        HeroTid = templateId;
        showHeroes(liveHeroList, HeroTid, "ability", [this](int id) { setSelectHeroId(id); });
    }
    void onAutoRun() override { answer(GS_Monopoly_RecoverSet_Req{HeroTid}); }

    EventHeroes liveHeroList;
    int HeroTid = 0;
};

// Has nothing to choose: the button and the automatic run both send the same empty request.
class tzMonopolyRandomWnd : public LandingWnd {
public:
    tzMonopolyRandomWnd() : LandingWnd("modes/monopoly_random") {
        onTap("draw", [this] { onAutoRun(); });
    }
    void refresh(int eventType) {
        showEvent(eventType);
        picture("surprise", format("board/surprise/%d", eventType));
    }

private:
    void onAutoRun() override { answer(GS_Monopoly_RandomTrigger_Req{}); }
};
}

void showMonopolyFightWnd(MonopolyTrigger trigger, const BattleTeam& enemies) {
    openWnd<tzMonopolyFightWnd>(trigger, enemies);
}
void showMonopolyFightAckWnd() { openWnd<tzMonopolyFightAckWnd>(); }
void showMonopolyAbilityWnd(MonopolyTrigger trigger, int abilityId) {
    openWnd<tzMonopolyAbilityWnd>(trigger, abilityId);
}
void showMonopolyRecoverWnd(MonopolyTrigger trigger) { openWnd<tzMonopolyRecoverWnd>(trigger); }
void showMonopolyRandomWnd(int eventType) { openWnd<tzMonopolyRandomWnd>(eventType); }

WINDOW(tzMonopolyFightWnd, [] {
    // Has to come first, because the window reads the land, the board and the team from the
    // handler while it opens.
    enterSampleBoard();
    // The trigger holds the cell, then the event: cell 3 with an elite fight, which also brings up
    // the question on skipping.
    showMonopolyFightWnd({3, EMonopolyEventType::FightElite}, monopoly->enemyTeam);
})
WINDOW(tzMonopolyFightAckWnd, showMonopolyFightAckWnd)
WINDOW(tzMonopolyAbilityWnd, [] {
    enterSampleBoard();
    showMonopolyAbilityWnd({4, EMonopolyEventType::Ability}, qnHeroAbilityOtherTable.records()[1].id);
})
WINDOW(tzMonopolyRecoverWnd, [] {
    enterSampleBoard();
    showMonopolyRecoverWnd({8, EMonopolyEventType::Recover});
})
WINDOW(tzMonopolyRandomWnd, [] { showMonopolyRandomWnd(EMonopolyEventType::Random1); })
