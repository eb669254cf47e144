// The tower: seven floors in a zig-zag. The player's figure walks up to each fight, and the tower sinks as it climbs.
#include "engine/scene/layout/layout.h"
#include "game/battle/line_up/battle_modes.h"
#include "game/battle/system/combat_system.h"
#include "game/common/awards/awards.h"
#include "game/common/foundation/audio.h"
#include "game/common/foundation/memory.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/common/window/hero_avatar.h"
#include "game/common/window/model_wnd.h"
#include "game/common/window/new_tag.h"
#include "game/entry/tutorial/guide.h"
#include "game/modes/attempts/attempts.h"
#include "game/modes/tower/pata_handler.h"
#include "game/modes/tower/pata_item.h"
#include "game/social/ranks/rank_handler.h"

constexpr int FloorsShown = 7;
constexpr float Ground = 320;                   // where the player stands on the screen
constexpr float UpToOdd = 245, UpToEven = 275;  // height above the floor below
constexpr Point RightSpot{580, Ground}, LeftSpot{120, Ground};
constexpr float HitDelay = 2 / 3.f, SinkTime = 0.5f;

static auto& tower = g_Self::kPataHandler;
static int ownFloor() { return g_GameData::PataInfo->Level; }
static bool isOdd(int floor) { return floor % 2; }
// Floors alternate between two heights, and a pair is 520 high: index 1 lies at 245, 2 at 520, 3
// at 765.
static float heightOf(int index) { return float(index / 2) * (UpToOdd + UpToEven) + (isOdd(index) ? UpToOdd : 0); }

// Both ways take 2 s in all; the one to an odd floor has a corner in it.
static Act walkUpTo(int floor) {
    if (isOdd(floor)) return sequence(moveTo(0.5f, {450, 325}), moveTo(1.5f, {180, 560}));
    return moveTo(2, {520, 590});
}

namespace {
struct Strip : Node, Roaming {};  // the floors, taller than the screen

// Shows the part of the tower around the player and plays the climb. Requests go out from the
// buttons; the answers come back as events, each of which starts a walk or a sinking on the
// "stage" sequence. When that ends, redraw puts floors and figure back to their resting places for
// the new level, so every animation has to end in the picture that redraw makes.
class tzPataWnd : public qnBaseWnd {
public:
    tzPataWnd()
        : qnBaseWnd("modes/pata", {.full = true, .retain = Retain::Lv3, .outside = "", .newTag = ENewTagType::Pata}) {
        buildFloors();
        money({EMoneyType::Pata});
        onTap("add", onAdd);
        onTap("shop", showMeritShop);
        onTap("rank", [] { send(GS_Rank_List_Req{ERankType::Pata}); });
        badge("rank", [] { return g_Self::kRankHandler->hasRankAwardNotifyByType(ERankType::Pata); });
        onEvent(Event_GS_Pata_BuyCombat_Ack, [this] { refreshState(); });
        onEvent(Event_Update_Pata, [this] { refresh(); });
        onEvent(Event_GS_Pata_FightPreview_Ack, [this](int floor) { onFightAck(floor); });
        // These two handlers deal with a hidden window themselves: one drops the pending fight,
        // the other shows the awards at once.
        Panel::onEvent(Event_GS_Pata_Forward_Ack, [this] { onForwardAck(); });
        Panel::onEvent(Event_GS_Pata_AwardLevel_Req, [this](const AwardList& found) { onAwardAck(found); });
        onEvent(Event_Update_PataPlay, [this] { std::ranges::for_each(levelItems, &tzPataItem::refreshPlayer); });
        onEvent(Event_BalanceOver_Win, [] { tellAfterFight(11479); });   // "Floor cleared! Higher still!"
        onEvent(Event_BalanceOver_Lose, [] { tellAfterFight(11480); });  // "The tower stands firm. Grow stronger!"
        send(GS_Pata_PlayerList_Req{}, Quiet{});
    }
    void onShow() override { testUnusedMem(); }
    void onHide() override { skip("stage"); }

    void refresh() {
        // Ends a walk that may still be under way, so that it does not move the figure after the
        // redraw.
        skip("stage");
        g_Guide->execGuide(GUIDE_STEP_PATA);
        redraw();
    }

private:
    void buildFloors() {
        // The wall pieces are 520 apart, the height of two floors, and reach from one piece below
        // the ground to y = 2400, so the wall goes on while the strip sinks.
        for (int storey = -1; storey < 5; ++storey) {
            auto& wall = strip_.add<Sprite>("tower/wall");
            wall.position = {360, Ground + heightOf(2) * float(storey)};
        }
        for (int index = 0; index < FloorsShown; ++index) {
            Node& floor = strip_.adopt(loadLayout("modes/tb_pata"));
            floor.id = format("floor%d", index + 1);
            floor.anchor = {0.5f, 0};
            floor.position = {360, Ground + heightOf(index)};
            auto& item = levelItems.emplace_back(floor);
            // The index can stand for the floor number here, because redraw puts an even floor
            // into row 0.
            item.state("", isOdd(index) ? "left" : "");
            // Captures the index and not `item`, since the vector may move its elements while it
            // grows. The level is compared at the tap, because each redraw can give the row
            // another floor.
            item.onTap("btnTouch", [this, index] { levelItems[index].level == ownFloor() ? onSweep() : onFight(); });
        }
        figure_.id = "figure";
        strip_.id = "strip";
    }

    void redraw() {
        figure_.refresh(g_Self::getHeadId());
        figure_.playIdleAnimation();
        refreshState();
        // Rounded down to an even floor: at level 5 the rows show 4 to 10 and the strip is lowered
        // by 245, so that floor 5 is at the player's feet. At level 4 they show the same floors
        // with the strip at 0.
        int lowest = ownFloor() - isOdd(ownFloor());
        // A sinking still running would pull the strip away from the place set next.
        strip_.stopActions();
        strip_.position.y = -heightOf(isOdd(ownFloor()));
        for (int index = 0; index < FloorsShown; ++index) levelItems[index].refresh(lowest + index);
    }
    void refreshState() {
        // Makes up for a climb still owed, such as after a win whose answer was missed; without
        // one, goForward returns at once.
        tower->goForward(false);
        placeFigure(0);
        text("attempts", attemptsText(*g_GameData::PataInfo));
    }
    void placeFigure(float above) {
        figure_.position = (isOdd(ownFloor()) ? LeftSpot : RightSpot) + Point{0, above};
        figure_.scale.x = isOdd(ownFloor()) ? -1 : 1;
    }

    // The order matters. Level limits come first; a chest floor is claimed before the attempts are
    // looked at, as it costs none; and a won floor must be climbed before the next guardian can be
    // previewed.
    static void onFight() {
        const PataInfo& climb = *g_GameData::PataInfo;
        if (auto closed = whyClosed(pataCaps, climb.Level + 1, ReachLevelFirst); !closed.empty())
            g_Bubble.bubbleInfo(closed);
        else if (isBoxLayer(climb.Level + 1)) send(GS_Pata_AwardLevel_Req{});
        else if (climb.left() <= 0) onAdd();
        else if (climb.Pass == ECommonState::YES) tower->goForward(false);
        else send(GS_Pata_FightPreview_Req{});
    }
    static void onSweep() {
        if (g_GameData::PataInfo->left() <= 0) onAdd();
        else send(GS_Pata_SaoDang_Req{});
    }
    static void onAdd() {
        offerAttempts(*g_GameData::PataInfo, kPataBaseTable->combat, &VipRow::pataBuy,
                      [](int count) { send(GS_Pata_BuyCombat_Req{count}); });
    }
    static void tellAfterFight(int text) {
        // The events tell of any battle's end, so other modes are sorted out here.
        if (g_CombatSystem->getCombatType() == COMBAT_TYPE_PATA) g_Bubble.bubbleInfo(text);
    }

    // Walks up the stairs to that floor, then plays the animation `deed`.
    Sequence& walkAnd(int floor, std::string_view deed) {
        showModelWnd();
        figure_.playMoveAnimation();
        g_Audio->playSound("audio/sound/tz_move.mp3");
        // What is left of the animation after the hit, at least 0.1 s: one of 1.5 s leaves about
        // 0.83 s, and a figure without a skeleton gets 0.1 s.
        float rest = std::max(
            figure_.anim->skeleton ? figure_.anim->skeleton->duration(ANIMATION_SEQUENCE_MELEE) - HitDelay : 0, 0.1f);
        // The sequence is returned unfinished, with the input still blocked by showModelWnd. The
        // caller must add a step that calls hideModelWnd.
        return run("stage")
            .act("figure", walkUpTo(floor))
            .then([this, deed] { figure_.playAnimationOnce(deed); })
            .wait(HitDelay)
            .then([] { g_Audio->playSound("audio/sound/tz_rise_normal.mp3"); })
            .wait(rest);
    }
    // Sinks the tower until the player's new floor is the lowest one.
    void sinkAfter(Sequence& steps) {
        // Needs the new level, so it may be called only after the answer has been stored.
        bool odd = isOdd(ownFloor());
        // The strip runs on its own while the figure moves, so both sink together. To an odd floor
        // it goes from 0 to -245, to an even one from -245 to -520; there redraw starts again at 0
        // with rows two floors higher, and the picture stays the same.
        steps.then([this, odd] { strip_.run(moveTo(SinkTime, {0, -heightOf(odd ? 1 : 2)})); })
            .act("figure", moveTo(SinkTime, odd ? LeftSpot : RightSpot));
    }

    void onFightAck(int floor) {
        std::ranges::for_each(levelItems, &tzPataItem::onFightAck);
        walkAnd(floor, ANIMATION_SEQUENCE_MELEE).then([this, floor] {
            // The player may have left during the walk; then the line-up is not opened, but the
            // floors are still restored and the input released.
            if (isShow()) showEmbattleNormal(COMBAT_TYPE_PATA, floor);
            redraw();
            hideModelWnd();
        });
    }

    void onForwardAck() {
        if (!isShow()) return void(tower->goonFight = false);
        showModelWnd();
        figure_.playIdleAnimation();
        // The rows are still drawn for the old level, so the beaten guardian would otherwise sink
        // along with them.
        for (auto& item : levelItems) item.show("guardian", false);
        // The level is already the new one. The figure starts as far above its resting place as
        // the strip is about to sink, 245 or 275, and so seems to stand on the new floor all the
        // way down.
        placeFigure(isOdd(ownFloor()) ? UpToOdd : UpToEven);
        Sequence& steps = run("stage");
        sinkAfter(steps);
        steps.then([this] { endEffect(); });
    }
    void endEffect() {
        hideModelWnd();
        // Comes before onFight, so that the next walk starts from the resting places.
        redraw();
        bool mayGoOn = g_GameData::PataInfo->left() > 0 || isBoxLayer(ownFloor() + 1);
        // The exchange stands first so that the wish is used up even when the fight can't follow;
        // otherwise a later climb would start one unasked. A chest floor counts without attempts
        // left.
        if (std::exchange(tower->goonFight, false) && mayGoOn && isShow()) onFight();
    }

    void onAwardAck(const AwardList& found) {
        if (!isShow()) return showReceived(found);
        // The level has already risen, so ownFloor() is the chest's floor, the one to walk up to.
        Sequence& steps = walkAnd(ownFloor(), ANIMATION_SEQUENCE_WIN).then([found] {
            showReceived(found);
            hideModelWnd();
        });
        sinkAfter(steps);
        steps.then([this] { redraw(); });
    }

    // The order of these members counts: strip and figure are added to the stage, which must exist
    // first.
    Node& stage_ = part("stage").add<Node>();
    Node& strip_ = stage_.add<Strip>();
    qnHeroAvatar& figure_ = stage_.add<qnHeroAvatar>();
    std::vector<tzPataItem> levelItems;
};
}
void showPataWnd() { openWnd<tzPataWnd>(); }
WINDOW(tzPataWnd, [] { send(GS_Pata_Data_Req{}); })
