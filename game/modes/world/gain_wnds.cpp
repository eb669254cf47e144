// The heroes' gains: what they stored while the player was away, and the fast gain, which grants hours of it at once.
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/foundation/sync.h"
#include "game/common/text/percent.h"
#include "game/common/window/bubble.h"
#include "game/common/window/item.h"
#include "game/modes/world/world_windows.h"

using g_Self::kWorldHandler;

constexpr int Minute = 60;

// Empty when no fast gain is left today, 0 when the next one is free, otherwise its price in
// diamonds. Callers have to tell these three cases apart.
static std::optional<int> nextCost() { return fastGainCost(g_GameData::WorldInfo->IdleInfo, g_Self::getVipLevel()); }
static AwardList nextFastYield() { return fastYield(*g_GameData::WorldInfo, kWorldHandler->getCurChapterId()); }

// Fills a <buy id="btnUse"/> and the label "left".
static void showFastOffer(Panel window, const std::function<void()>& use) {
    auto cost = nextCost();
    int all = fastGainsOf(g_Self::getVipLevel());
    // FastGain counts the gains already used: with 3 allowed and 1 used the label reads 2/3. max()
    // keeps it at 0 if more were used than the present VIP level allows.
    window.say("left", 18009, std::max(all - g_GameData::WorldInfo->IdleInfo.FastGain, 0), all);  // "Left today: %d/%d"
    // When the cost is empty, a message id takes the place of the action. The action reads *cost
    // without asking, so it must stay blocked in that case.
    window.onTap("btnUse", cost ? 0 : 18010, [=] {  // "No more quick loot today."
        if (afford(EMoneyType::Diamond, *cost)) use();
    });
    window.cost("btnUse", EMoneyType::Diamond, cost.value_or(0));
    // An empty optional compares less than any number, so the price is hidden both when the gain
    // is free and when none is left.
    window.panel("btnUse").show("cost", cost > 0);
}

namespace {
// Recomputes its content every second, because the stored time grows with the server's clock
// without any message. The tap on btnGet is bound anew each time as well, so the button starts to
// work while the window is open, as soon as canGain() turns true.
class tzWorldGainWnd : public qnBaseWnd {
public:
    tzWorldGainWnd() : qnBaseWnd("modes/world_gain") {
        everySecond("stored", [this] { refresh(); });
        onEvent(Event_World_IdleGain_Ack, [this] { hide(); });
    }

    void refresh() {
        // One reading of the clock serves both idleFinds() and idleYield(), so the number of finds
        // and the awards on show belong to the same second.
        std::int64_t stored = kWorldHandler->getIdleTime(), now = serverSecond();
        const int finds = idleFinds(stored, now);
        text("time", "%s / %s", SprintfHHMMSSNo24(double(stored)), SprintfHHMMSSNo24(MostIdleTime));
        bar("store", double(stored), MostIdleTime);
        slots("awards").fill(idleYield(*g_GameData::WorldInfo, kWorldHandler->getCurChapterId(), stored, now));
        say("finds", 18011, finds);  // "Random finds: %d"
        show("finds", finds > 0);
        // "Let your heroes gather for %d minutes first."
        onTap("btnGet", kWorldHandler->canGain() ? "" : getStringTable(18012, LeastIdleTime / Minute),
              [] { send(GS_World_IdleGain_Req{}); });
    }
};

class tzWorldDungeonFastWnd : public qnBaseWnd {
public:
    tzWorldDungeonFastWnd() : qnBaseWnd("modes/world_dungeon_fast") {
        onEvent(Event_Update_WorldInfo, [this] { refresh(); });
        // The VIP level goes into both the number of fast gains and their price, so a new level
        // changes the offer.
        onEvent(Event_Role_VipLevelUp, [this](int) { refresh(); });
    }

    void refresh() {
        say("worth", 18013,
            kWorldBaseTable->fastGain / SecondsOfAnHour);  // "%d hours of loot at once, and a random find"
        slots("awards").fill(nextFastYield());
        auto finds = getDungeonRandom(qnDungeonChapterTable[kWorldHandler->getCurChapterId()].quality);
        // The finds are shown with equal odds, so one figure is computed for all cells: 8 finds
        // give 100 / 8 = 12.5 percent each.
        slots("finds").fill(finds, [odds = percent(100. / double(finds.size()), 2)](Panel place, auto* find) {
            place.item("find").refreshAward(find->award(), {.name = false});
            place.text("odds", odds);
        });
        showFastOffer(*this, [this] {
            send(GS_World_FastGain_Req{});
            hide();
        });
        // Also false when the optional is empty: with no gain left the button keeps its paid look,
        // and a tap brings the message set in showFastOffer().
        const bool free = nextCost() == 0;
        panel("btnUse").say("title", free ? 10245 : 18014);  // "Free", "Quick loot"
        picture("btnUse", free ? "ui/button_green" : "ui/button_orange");
    }
};

// Stays open for several gains in a row: btnUse asks with fastGainAgain, and the answer calls
// refresh() with the new awards. Other updates go to showOffer() alone, so the awards on show are
// neither replaced nor animated again.
class tzWorldDungeonFastAwardWnd : public qnBaseWnd {
public:
    tzWorldDungeonFastAwardWnd() : qnBaseWnd("modes/world_dungeon_fastaward") {
        onEvent(Event_Game_Data, [this] { showOffer(); });
        onEvent(Event_Role_VipLevelUp, [this](int) { showOffer(); });
        onTap("done", [this] { hide(); });
    }

    void refresh(const AwardList& awards) {
        slots("awards").fill(awards);
        slots("awards").appear();
        showOffer();
    }

private:
    void showOffer() const {
        showFastOffer(*this, [] { send(GS_World_FastGain_Req{.fastGainAgain = true}); });
    }
};
}

void showWorldGainWnd() { openWnd<tzWorldGainWnd>(); }
void showWorldDungeonFastWnd() { openWnd<tzWorldDungeonFastWnd>(); }
void showWorldDungeonFastAwardWnd(const AwardList& awards) { openWnd<tzWorldDungeonFastAwardWnd>(awards); }
WINDOW(tzWorldGainWnd, showWorldGainWnd)
WINDOW(tzWorldDungeonFastWnd, showWorldDungeonFastWnd)
WINDOW(tzWorldDungeonFastAwardWnd, [] { showWorldDungeonFastAwardWnd(nextFastYield()); })
