// A chamber of the expedition, seen from above: doors to the left, below and to the right. The player's figure leaves
// by the door it has won, and enters the next chamber from the opposite side.
#include "game/battle/line_up/battle_modes.h"
#include "game/battle/system/combat_system.h"
#include "game/common/foundation/memory.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/common/foundation/sync.h"
#include "game/common/window/hero_avatar.h"
#include "game/common/window/item.h"
#include "game/common/window/model_wnd.h"
#include "game/common/window/new_tag.h"
#include "game/common/window/notices.h"
#include "game/entry/tutorial/guide.h"
#include "game/modes/attempts/attempts.h"
#include "game/modes/expedition/bgz_handler.h"
#include "protocol/error_code.h"

namespace {
// The values serve as door numbers ("door1" to "door3"), as clue numbers and as indexes into
// WayOut, so their order can't change alone. NoRoad also stands for an unknown clue.
enum Road { NoRoad, Left, Down, Right };
}
// Indexed by Road. The first entry is the centre itself, so that a walk along NoRoad leaves the
// figure where it stands.
constexpr Point WayOut[] = {{0, 0}, {-400, 0}, {0, -1000}, {400, 0}};  // from the chamber's centre
// Where the figure starts when it comes in from above: on its first entry, and after it has left a
// chamber downwards.
constexpr Point FarAbove{0, 1100};

static const BgzInfo& map() { return *g_GameData::BgzInfo; }

namespace {
class tzBgzWnd : public qnBaseWnd {
public:
    tzBgzWnd()
        : qnBaseWnd("modes/bgz", {.full = true, .retain = Retain::Lv3, .outside = "", .newTag = ENewTagType::Bgz}) {
        figure_.id = "figure";
        money({EMoneyType::Diamond, EMoneyType::Gold, EMoneyType::Bgz});
        for (int road = Left; road <= Right; ++road) doorOf(road).onTap("btnDoor", [road] { onFight(road); });
        onTap("box", [this] { onBox(); });
        onTap("btnTask", showBgzXiansuoWnd);
        onTap("add", onAdd);
        onTap("rule", [] { showRuleWnd(RuleType_Bgz); });
        onTap("shop", showMeritShop);
        onTap("preview", showBgzPreviewWnd);
        for (Event<>* event : {&Event_Update_BgzInfo, &Event_Game_Data}) onEvent(*event, [this] { refreshDetail(); });
        // If the server refuses for want of attempts, the player is offered more at once. Other
        // codes are left alone here.
        onEvent(Event_Failed<GS_Bgz_FightPreview_Req>, [](auto&, int code) {
            if (code == EErrorCode::NoAttempts) onAdd();
        });
        onEvent(Event_Update_BgzPassAward, [this] { runToCenter(); });
        onEvent(Event_BalanceOver_Win, [this] { afterFight(true); });
        onEvent(Event_BalanceOver_Lose, [this] { afterFight(false); });
    }
    void onShow() override {
        hideModelWnd();
        testUnusedMem();
    }
    // These are the names given to run() in startRunning, onBox and afterFight. Neither sequence
    // should go on in a hidden window, as both work with the model window.
    void onHide() override {
        skip("chamber");
        skip("box");
    }
    void refresh() {
        g_Guide->execGuide(GUIDE_STEP_BGZ);
        figure_.refresh(g_Self::getHeadId());
        refreshDetail();
        // The window is retained, so refresh can run many times on one object. The exchange clears
        // the flag in the same step, and only the first refresh walks the figure in.
        if (std::exchange(firstIn, false)) runIn(startRunning(), FarAbove, 1);
    }

private:
    Panel doorOf(int road) const { return panel(format("door%d", road)); }

    void refreshDetail() const {
        slots("steps").fill(map().MapClue, [](Panel step, int clue, int index) {
            step.picture("clue", cluePicture(clue));
            // MapStep counts from 0: at 2, steps 0 and 1 are grey and step 2 is marked as "here".
            step.part("clue").grey = index < map().MapStep;
            step.show("here", index == map().MapStep);
        });
        for (int road = Left; road <= Right; ++road) {
            // A waiting chest closes all the doors. Otherwise a known clue opens its own door
            // alone, and without one canFight decides for each door. With clue 2 and no chest,
            // only door2 is open.
            bool open = !map().boxWaits() && (map().clue() ? map().clue() == road : map().canFight(road));
            // While the chest waits, the clue is the road just won, and that door is taken away.
            // With clue 3, door3 is gone and doors 1 and 2 are closed.
            doorOf(road).show("", !map().boxWaits() || map().clue() != road);
            doorOf(road).state("", open ? "open" : "closed");
        }
        show("box", map().boxWaits());
        picture("chest", map().isLastStep() ? "chest/magic" : "chest/gold");
        // Level counts from 0, so level 0 reads as floor 1.
        say("floor", 11576, map().Level + 1);  // "Floor %d"
        text("attempts", attemptsText(map()));
        slots("awards").fill(g_Self::kBgzHandler->getBoxes(), [](Panel place, const BgzBox& box) {
            if (!box.row->awardList.empty()) place.item("").refreshAward(box.row->awardList.front(), {.name = false});
            // The number on the item is the box's chance, not an amount.
            place.item("").setItemNumber(box.chance);
        });
    }

    static void onFight(int road) {
        if (map().canFight(road)) send(GS_Bgz_FightPreview_Req{road});
    }
    static void onAdd() {
        offerAttempts(map(), kBgzBaseTable->combat, &VipRow::bgzBuy,
                      [](int count) { send(GS_Bgz_BuyCombat_Req{count}); });
    }
    void onBox() {
        if (!map().boxWaits()) return;
        // The road is stored before the request goes out, because runToCenter needs it later, when
        // map() may already describe the next chamber. The range check keeps it a valid index into
        // WayOut.
        int won = map().clue();  // even if it was won before the last login
        currHeroPoint = won >= Left && won <= Right ? won : NoRoad;
        showModelWnd();
        run("box").play("", "exit").then([] {
            hideModelWnd();
            send(GS_Bgz_PassAward_Req{});
        });
    }

    void afterFight(bool won) const {
        // Both balance events serve other kinds of battle as well, so those are turned away first.
        // A victory without a waiting chest means a wrong road and gets only a message.
        if (g_CombatSystem->getCombatType() != COMBAT_TYPE_BGZ) return;
        refreshDetail();
        // "Victory! But this road leads nowhere.", "Defeated. Grow stronger and come back!"
        if (!won || !map().boxWaits()) return g_Bubble.bubbleInfo(won ? 10701 : 10702);
        showModelWnd();
        run("box").play("", "enter").then(hideModelWnd);
    }

    // Puts up the model window, which runIn takes down in its last step. Whoever starts a run here
    // has to end it with runIn, or the window stays blocked.
    Sequence& startRunning() {
        showModelWnd();
        figure_.playMoveAnimation();
        return run("chamber");
    }
    void runIn(Sequence& steps, Point from, float time) {
        // The jump to the starting point is a step of the sequence and not done at once, since the
        // figure may still have to walk out in the steps before it.
        steps.then([this, from] { figure_.position = from; }).act("figure", moveTo(time, {0, 0})).then([this] {
            hideModelWnd();
            figure_.playIdleAnimation();
            refreshDetail();
        });
    }
    // Leaving by Left, the figure walks to (-400, 0) in 1 second, reappears at (400, 0) and
    // reaches the centre in 2 more. Down has no opposite door, so it comes in from FarAbove.
    void runToCenter() {
        int road = currHeroPoint, opposite = road == Left ? Right : road == Right ? Left : NoRoad;
        if (road != NoRoad) figure_.scale.x = road == Left ? 1 : -1;
        show("box", false);
        Sequence& steps = startRunning().act("figure", moveTo(1, WayOut[road])).then([this, opposite] {
            // The new chamber is drawn between the two walks, while the figure is out at the door.
            // The door it enters by is then hidden, until the refreshDetail at the end of runIn
            // brings it back.
            refreshDetail();
            if (opposite != NoRoad) doorOf(opposite).show("", false);
        });
        runIn(steps, road == Down ? FarAbove : WayOut[opposite], 2);
    }

    qnHeroAvatar& figure_ = part("middle").add<Node>().add<qnHeroAvatar>();
    // The road of the chest opened last, set by onBox and read by runToCenter.
    int currHeroPoint = NoRoad;
    bool firstIn = true;
};
}
void showBgzWnd() { openWnd<tzBgzWnd>(); }
WINDOW(tzBgzWnd, [] {
    showBgzWnd();
    findWnd<tzBgzWnd>()->skip("chamber");
})
