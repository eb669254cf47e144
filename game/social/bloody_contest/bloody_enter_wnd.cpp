// The entrance to the contest: its five levels with their awards, and the player's remaining attacks.
#include "game/battle/system/combat_system.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/tables/contest_tables.h"
#include "game/common/window/buy_combat.h"
#include "game/common/window/item.h"
#include "game/common/window/message_box.h"
#include "game/common/window/money.h"
#include "game/social/bloody_contest/bloody_handler.h"
#include "game/social/bloody_contest/bloody_windows.h"

using g_Self::kBloodyHandler;

// Draws the entrance window and supplies the wins text, food and attack counter shared with the
// main window. The answer to a data request is stored by the handler before this window opens.
// refresh then fills a card per level from bloodyContest(), comparing the level's id with
// currentLevel() and PassLevelId. Buttons send requests, and the events from their answers redraw
// or hide the window. Timers keep the attacks current and stop the run buttons from working after
// the season.
constexpr int SeasonIsOver = 10240, AttacksAreFull = 11713;  // texts

// ---- Shared with the main window

std::string getBloodyWinsText(int wins) {
    // The top level has no target to show, so the count stands alone. Below it, 3 wins where 10
    // are needed read 3/10.
    const int level = bloodyContest().currentLevel();
    return level == BloodyTopLevel ? std::to_string(wins) : format("%d/%d", wins, bloodyLevels[level].win);
}

void showBloodyFood(Panel window) {
    window.money({EMoneyType::Diamond, NotMoney})
        .refreshOtherItem(1, "image/tz_bloody/food.png", formatMoney(bloodyContest().Food));
}

// The attacks in stock are passed as the number bought, so the maximum limits the stock and not
// the purchases: 2 left out of 5 leaves room for 3.
void buyBloodyAttacks() {
    showBuyCombatWnd({.price = kBloodyBaseTable->attack.buyCost,
                      .bought = kBloodyHandler->attacks().left,
                      .allowed = bloodyContest().AttackMax,
                      .tellsLeft = false,
                      .buy = [](int count) { send(GS_Bloody_AttackBuy_Req{count}); }});
}

void bindBloodyAttacks(Panel window) {
    window.onTap("attackCounter", [] {
        const double wait = kBloodyHandler->attacks().nextIn;
        if (wait <= 0) g_Bubble.bubbleInfo(AttacksAreFull);
        else g_Bubble.bubbleInfo(11712, SprintfMMSSHave60(wait));  // "Next attempt in %s"
    });
}

void showBloodyAttacks(Panel window) {
    const double period = kBloodyBaseTable->attack.recover;
    const auto [left, nextIn] = kBloodyHandler->attacks();
    window.text("attacks", "%d/%d", left, bloodyContest().AttackMax);
    window.onTap("buyAttacks", left >= bloodyContest().AttackMax ? AttacksAreFull : 0, buyBloodyAttacks);
    // The bar grows as the wait shrinks: with a period of 3600 and 900 seconds left it stands at
    // 2700. min keeps it from going below zero, and with nothing to restore it is full.
    window.bar("recovery", period - std::min(nextIn, period), period);
}

// ---- A level's card

static void onRunButton(Panel card, std::string_view id, void (*action)()) {
    // Sets the tap handler again each second, so the button switches to the season's end text
    // while the window stays open. id is captured as a view, so pass text that outlives the card,
    // such as a literal.
    card.everySecond(std::string(id),
                     [=] { card.onTap(id, secondsUntil(bloodyContest().SettleTm) <= 0 ? SeasonIsOver : 0, action); });
}

static void showPassAwards(Panel card, const BloodyLevelRow& level) {
    // These two flags give the three states of an award: taken comes before passed, and a level
    // that is neither is locked.
    const bool taken = bloodyContest().isTaken(level.id), passed = level.id <= bloodyContest().PassLevelId;
    auto claim = [id = level.id] { send(GS_Bloody_PassLevelAward_Req{id}); };
    card.show("claim", passed && !taken);
    card.onTap("claim", claim);
    card.show("stamp", taken && level.id < BloodyTopLevel);
    card.slots("awards").fill(level.awardList, [&](Panel place, const AwardInfo& award) {
        place.state("", taken ? "taken" : passed ? "waits" : "locked");
        place.item("award").refreshAward(award, {.name = false});
        place.item("award").onTap = passed && !taken ? claim : Do();  // otherwise a tap explains the award
    });
}

// Declared early because the continue button needs it and the window class comes later.
static void hideEnterWnd();

static void showRun(Panel card) {
    // A nonzero AttackLevelId means a run is under way, which can be continued or restarted; 0
    // offers a new one.
    card.state("run", bloodyContest().AttackLevelId ? "underWay" : "new");
    card.text("wins", getBloodyWinsText(bloodyContest().WinCount));
    onRunButton(card, "start", [] { send(GS_Bloody_LevelStart_Req{}); });
    // "Start again from the beginning? Your progress will be lost."
    onRunButton(card, "restart", [] { showMessageBoxWnd(getStringTable(11561), showBloodyRestartWnd); });
    onRunButton(card, "continue", [] {
        showBloodyMainWnd();
        hideEnterWnd();
    });
}

static void showLevel(Panel card, const BloodyLevelRow& level) {
    // Decides what a card shows. With 3 as the current level, 4 and 5 are locked, 3 has the run
    // buttons, and 1 and 2 show just their awards.
    const int current = bloodyContest().currentLevel();
    auto& ownRank = kBloodyHandler->SelfRank;
    card.root().id = format("level%d", level.id);
    card.picture("place", format("image/tz_bloody/level%d.png", level.id));
    card.say("name", 10162, level.id);  // "Stage %d"
    showPassAwards(card, level);

    card.show("lock", level.id > current);
    card.onTap("lock", [] { g_Bubble.bubbleInfo(11592); });  // "Clear the earlier stages first."
    card.show("run", level.id == current);
    if (level.id == current) showRun(card);

    card.show("rank", level.id == BloodyTopLevel && current == BloodyTopLevel);
    card.text("ownRank", ownRank ? std::to_string(ownRank->Rank) : "> 50");
    card.onTap("rank", [] { send(GS_Bloody_RankList_Req{}); });
}

namespace {
class tzBloodyEnterWnd : public qnBaseWnd {
public:
    tzBloodyEnterWnd() : qnBaseWnd("social/bloody_enter", {.full = true, .retain = Retain::Lv3, .outside = ""}) {
        onTap("rule", showBloodyRuleWnd);
        bindBloodyAttacks(*this);
        everySecond("time", [this] { refreshTime(); });
        for (auto* left : {&Event_CommFight_Ack, &Event_BloodyLevelStart_Ack}) onEvent(*left, [this] { hide(); });
        for (auto* changed : {&Event_BloodyMain__Ack, &Event_BloodyPassLevelAward_Ack})
            onEvent(*changed, [this] { refresh(); });
    }

    void refresh() {
        // A StartTm of 0 means there is no season to show.
        if (!bloodyContest().StartTm) return hide();
        showBloodyFood(*this);
        refreshTime();
        slots("levels").fill(bloodyLevels, showLevel);
    }

    void onShow() override {
        // The start time identifies the season, so the next one counts as unread again. Clearing
        // haveRedPoint doesn't put the red point out by itself, as attacks left can still raise
        // it.
        kBloodyHandler->read.setRead(std::to_string(bloodyContest().StartTm));
        kBloodyHandler->haveRedPoint = false;
    }

private:
    void refreshTime() const {
        const double left = secondsUntil(bloodyContest().SettleTm);
        text("time", kBloodyHandler->isBloodyShow() && left >= 0 ? getPassTime1(left) : getStringTable(SeasonIsOver));
        showBloodyAttacks(*this);
    }
};
}

static void hideEnterWnd() { hideWnd<tzBloodyEnterWnd>(); }
void showBloodyEnterWnd() { openWnd<tzBloodyEnterWnd>(); }

// Sends the request instead of opening the window, because the answer stores the data first and
// then opens it.
WINDOW(tzBloodyEnterWnd, [] { send(GS_Bloody_Data_Req{}); })
