// A run of the contest: the player's team faces the next opponent, above the shop that strengthens it. The player
// selects an offer and then a place for it, or looks at a hero of either side.
#include "engine/scene/drag.h"
#include "game/battle/line_up/team_parts.h"
#include "game/battle/screen/arms_relation_wnd.h"
#include "game/battle/system/combat_system.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/tables/contest_tables.h"
#include "game/common/tables/hero_growth_tables.h"
#include "game/common/tables/scene_tables.h"
#include "game/common/tables/skill_tables.h"
#include "game/common/text/percent.h"
#include "game/common/window/backdrop.h"
#include "game/common/window/item.h"
#include "game/common/window/message_box.h"
#include "game/common/window/set_handler.h"
#include "game/heroes/tips/tip_parts.h"
#include "game/heroes/tips/tips.h"
#include "game/social/bloody_contest/bloody_handler.h"
#include "game/social/bloody_contest/bloody_pieces.h"
#include "game/social/bloody_contest/bloody_windows.h"

using g_Self::kBloodyHandler;

// Runs the window of a contest run: two teams, the shop and one selection. The handler holds the
// state; taps send requests, and the events from their answers redraw from it. selected_ stores
// slot and place numbers, from which the offer or hero is looked up anew, as an answer can replace
// the lists. Changes of selection go through select, which redraws both teams and the shop before
// marking what is chosen. While an offer is chosen, a tap on an own place that can take it starts
// the purchase.
constexpr int DuskArena = 137;  // the scene, unless the table of random scenes lists this mode
constexpr float RulesDelay = 0.2f;

static const BloodyTeamInfo& teamOf(int teamType) {
    return teamType == ETeamType::Self ? kBloodyHandler->BloodyTeamInfo : kBloodyHandler->EnemyTeamInfo;
}
static const BloodyTeamInfo& ownTeam() { return teamOf(ETeamType::Self); }

// Slots count from 1. Index 0, which stands for no selection, and an index beyond the list both
// give nullptr. The pointer leads into SlotList, so don't keep it past the next update.
static const BloodyShopSlot* offerAt(int index) {
    auto& slots = kBloodyHandler->BloodyShopInfo.SlotList;
    return index >= 1 && index <= std::ssize(slots) ? &slots[index - 1] : nullptr;
}

static void offerToOpen(int index) {
    const BloodySlot& terms = kBloodyBaseTable->shop.slot.at(index - 1);
    // "Win %d times, or pay %d diamonds, to open this place. Pay now?"
    showMessageBoxWnd(getStringTable(11552, terms.activeWin, terms.activeCost),
                      [index] { send(GS_Bloody_ShopSlotActive_Req{index}); });
}

static void buy(const BloodyShopSlot& offer, int place) {
    // An offer that costs exactly the food left is still allowed.
    if (offer.Food > bloodyContest().Food) return g_Bubble.bubbleInfo(11553);  // "Not enough food."
    if (offer.sellsHero()) return send(GS_Bloody_ShopHeroBuy_Req{offer.Index, place});
    // An ability goes to a hero, so the place must be occupied by now. The request is built before
    // the message box opens and keeps its values even if an answer replaces the lists meanwhile.
    const BloodyHero& hero = *ownTeam().at(place);
    // "Already equipped. Swap anyway?", "Buy this?"
    showMessageBoxWnd(hero.AbilityId ? getStringTable(11258, "") : getStringTable(11722),
                      [request = GS_Bloody_ShopAbilityBuy_Req{offer.Index, hero.TemplateId}] { send(request); });
}

static void onFight() {
    // The order matters: what rules out a fight comes first, no attacks and then no heroes. Food
    // left over leads to the confirmation window, and without food a plain question is enough.
    if (kBloodyHandler->attacks().left <= 0) return buyBloodyAttacks();
    if (ownTeam().HeroList.empty()) return g_Bubble.bubbleInfo(10198);  // "Place at least one hero in your squad."
    if (bloodyContest().Food > 0) return showBloodyConfirmWnd();
    // "You have no food left. Fight now?", "Fight"
    showMessageBoxWnd(getStringTable(11747), [] { send(GS_Bloody_FightStart_Req{}); }, getStringTable(11748));
}

namespace {
struct Lifted {
    int place;
};

// Either an offer or a hero is selected, or nothing.
struct Selection {
    // Slot 0 and place 0 mean nothing is selected. teamType starts as the player's side, so a
    // place alone stands for an own hero. hero() also gives nullptr for an empty place, so a hero
    // sold meanwhile drops out by itself.
    int slot = 0;
    int teamType = ETeamType::Self, place = 0;

    const BloodyShopSlot* offer() const { return offerAt(slot); }
    const BloodyHero* hero() const { return place ? teamOf(teamType).at(place) : nullptr; }
};

class tzBloodyMainWnd : public qnBaseWnd {
public:
    tzBloodyMainWnd() : qnBaseWnd("social/bloody_main", {.full = true, .retain = Retain::Lv3, .outside = ""}) {
        // Places and slots are bound once. Their handlers look up the offer or hero when tapped,
        // so new data needs no new binding.
        for (int place = 1; place <= BloodyPlaces; ++place) bindPlace(place);
        for (int index = 1; index <= std::ssize(kBloodyBaseTable->shop.slot); ++index)
            getBloodyShopSlot(*this, index).onTap("touch", [this, index] { onSlot(index); });
        bindButtons();
        explainScores(*this);
        bindBloodyAttacks(*this);
        everySecond("time", [this] { refreshTime(); });

        onEvent(Event_BloodyMain__Ack, [this] { refresh(); });
        // A swap can put another hero in the selected place, so the selection is dropped. A lock
        // moves nobody, so the next line keeps the selection and just redraws.
        onEvent(Event_Bloody_FightLayout_Ack, [this] { select({}); });
        onEvent(Event_BloodyShopItemLock__Ack, [this] { select(selected_); });
        onEvent(Event_CommFight_Ack, [this] { hide(); });
    }

    // The battle will use the same scene.
    void onShow() override {
        auto scenes = qnRandomSceneTable.getRecord(COMBAT_TYPE_BLOODY);
        g_CombatSystem->combatSceneId = scenes ? scenes->pick(DuskArena) : DuskArena;
        g_CombatSystem->fromEmbattle = COMBAT_TYPE_BLOODY;
        part<qnCombatScene>("back").load(g_CombatSystem->combatSceneId);
        if (g_Self::kSetHandler->getBloodyFirstInState()) run().wait(RulesDelay).then(showBloodyRuleWnd);
    }

    void refresh() {
        auto& contest = bloodyContest();
        text("wins", getBloodyWinsText(contest.WinCount));
        text("shields", contest.Shiel);
        say("stake", 11749, bloodySettles[contest.WinCount].lose);  // "Shields at stake: %d"
        text("refreshPrice", kBloodyHandler->BloodyShopInfo.RefeshFood);
        const auto tendencies = getTendencies(ownTeam());
        for (int i = 0; double value : tendencies) panel(format("score%d", ++i)).text("value", decimal(value, 1));
        showBloodyFood(*this);
        refreshTime();
        // The selection survives if isUnasked() holds and is otherwise cleared. Either way, select
        // redraws the teams and the shop.
        select(isUnasked() ? selected_ : Selection{});
    }

private:
    tzBloodyHero piece(int teamType, int place) const { return {*this, teamType, place}; }

    void bindButtons() {
        onTap("ground", [this] { select({}); });
        onTap("close", [this] {
            hide();
            showBloodyEnterWnd();
        });
        onTap("rule", showBloodyRuleWnd);
        onTap("armsRelation", showArmsRelationWnd);
        onTap("fight", onFight);
        onTap("refresh", [] { send(GS_Bloody_ShopRefresh_Req{}); });
        onTap("lock", [this] { onLock(); });
        onTap("sale", [this] { onSale(); });
        onTap("info", [this] { onInfo(); });
    }

    void bindPlace(int place) {
        piece(ETeamType::Enemy, place).parts.onTap("touch", [=, this] {
            select({.teamType = ETeamType::Enemy, .place = place});
        });
        auto& own = piece(ETeamType::Self, place).parts.part<Button>("touch");
        own.onTap = [=, this] { onOwnPlace(place); };
        // While an offer is selected, a hero's place is a target for the purchase, so dragging is
        // refused. An empty place has nothing to lift.
        draggable(own, Lifted{place}, [=, this] {
            auto hero = ownTeam().at(place);
            return hero && !selected_.offer() ? tzBloodyHero::pickUp(*hero) : nullptr;
        });
        // Accepts a hero even on its own place, as exchange sends nothing for equal places. On an
        // empty place the swap simply moves the hero.
        dropTarget<Lifted>(
            own, [](const Lifted&) { return true; },
            [place](const Lifted& from) { kBloodyHandler->exchange(from.place, place); });
    }

    void refreshTime() const {
        auto& contest = bloodyContest();
        const double now = serverNow();
        const bool runs = double(contest.StartTm) < now && now <= double(contest.SettleTm);
        text("time", runs ? SprintfDayHHMMSS(double(contest.SettleTm) - now) : getStringTable(10240));  // season over
        showBloodyAttacks(*this);
    }

    // ---- What is selected

    void select(Selection selection) {
        // Set first, since the code below reads selected_. Both teams and the shop are redrawn
        // before the new marks are added, and the empty state remains if the chosen offer or hero
        // no longer exists.
        selected_ = selection;
        showTeam(ETeamType::Self, ETeamType::Enemy);
        showTeam(ETeamType::Enemy, ETeamType::Self);
        showBloodyShop(*this, kBloodyHandler->BloodyShopInfo);
        state("selection", "");
        if (auto offer = selected_.offer()) refreshItemSelect(*offer);
        if (auto hero = selected_.hero()) refreshHeroSelect(*hero);
    }

    void showTeam(int teamType, int opposite) const {
        for (int place = 1; place <= BloodyPlaces; ++place) {
            auto hero = teamOf(teamType).at(place);
            piece(teamType, place).refresh(hero);
            // The result depends on the opposite team too, so a change on one side means redrawing
            // both.
            if (hero) piece(teamType, place).refreshAwake(*hero, teamOf(opposite));
        }
    }

    // Used both for drawing the marks and for accepting taps, so what a place shows and what
    // onOwnPlace does there agree.
    static PurchaseMark markOf(const BloodyShopSlot& offer, int place) {
        return getPurchaseMark(ownTeam(), place, offer, bloodyContest().Food);
    }

    void refreshItemSelect(const BloodyShopSlot& offer) const {
        getBloodyShopSlot(*this, selected_.slot).show("selected");
        state("selection", offer.sellsHero() ? "heroOffer" : "abilityOffer");
        // The icon shows what a tap will do, so a locked offer gets the unlock icon.
        part<Button>("lock").setIcon(offer.Lock ? "icon/unlock" : "icon/lock");
        for (int place = 1; place <= BloodyPlaces; ++place)
            piece(ETeamType::Self, place).showPurchase(markOf(offer, place), ownTeam().at(place), offer);
        // Tid is a key to the hero table for one kind of offer and to the ability table for the
        // other, so sellsHero must be tested before it is used.
        if (offer.sellsHero()) showSkillsOf(offer.Tid);
        else showAbilityTip(qnHeroAbilityOtherTable[offer.Tid]);
    }

    void showSkillsOf(int templateId) const {
        text("offerName", qnHeroTable[templateId].name);
        slots("skills").fill(getOwnSkills(templateId),
                             [](Panel icon, int skill) { icon.item("").refreshSkill(skill); });
    }

    void showAbilityTip(const HeroAbilityRow& ability) const {
        text("abilityText", ability.desc);
        // A showbuff of 0 means there is no buff, and the buff table is then not consulted for a
        // picture.
        show("buff", ability.showbuff);
        if (ability.showbuff) picture("buff", qnHeroBuffTable[ability.showbuff].showIcon);
        onTap("buff", [buff = ability.showbuff] { showTipBuffWnd(buff); });
    }

    void refreshHeroSelect(const BloodyHero& hero) const {
        piece(selected_.teamType, selected_.place).parts.show("selected");
        state("selection", selected_.teamType == ETeamType::Self ? "ownHero" : "enemyHero");
        text("salePrice", bloodyHeroStars[hero.Star].sellFood);
    }

    // ---- Taps

    void onSlot(int index) {
        // There may be fewer offers than slots in the table; a tap on a slot without one does
        // nothing.
        auto offer = offerAt(index);
        if (offer && offer->Active) select({.slot = index});
        else if (offer) offerToOpen(index);
    }

    void onOwnPlace(int place) {
        auto offer = selected_.offer();
        // If the place can't take the offer, its hero is selected instead, which drops the offer.
        // An empty place then changes nothing.
        if (offer && markOf(*offer, place) != PurchaseMark::None) buy(*offer, place);
        else if (ownTeam().at(place)) select({.place = place});
    }

    void onLock() const {
        auto offer = selected_.offer();
        if (offer && offer->Lock) send(GS_Bloody_ShopItemUnlock_Req{offer->Index});
        else if (offer) send(GS_Bloody_ShopItemLock_Req{offer->Index});
    }

    void onSale() const {
        // The template id is copied into the callback, as the hero pointer may be out of date by
        // the time the player agrees.
        if (auto hero = selected_.hero())  // "Sell this hero?"
            showMessageBoxWnd(getStringTable(11724), [id = hero->TemplateId] { send(GS_Bloody_HeroSale_Req{id}); });
    }

    void onInfo() const {
        auto offer = selected_.offer();
        // At most one of hero and offer is set, so the order of these tests decides nothing.
        // Details of a hero are requested from the server, while an ability needs no request here.
        if (selected_.hero()) send(GS_Bloody_TeamHeroTips_Req{selected_.teamType, selected_.place});
        else if (offer && offer->sellsHero()) send(GS_Bloody_ShopHeroTips_Req{offer->Index});
        else if (offer) explainBloodyAbility(offer->Tid);
    }

    Selection selected_;
};
}

void showBloodyMainWnd() { openWnd<tzBloodyMainWnd>(); }

WINDOW(tzBloodyMainWnd, [] {
    // Comes before the window opens, because onShow reads this setting to decide whether to show
    // the rules.
    g_Self::kSetHandler->setBloodyFirstInState();
    showBloodyMainWnd();
    send(GS_Bloody_ShopRefresh_Req{});  // the answer contains the run
})
