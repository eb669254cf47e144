// The mine's screen: the shaft, the depth and its next target, the ore, and the three tools.
#include "game/common/foundation/memory.h"
#include "game/common/foundation/message.h"
#include "game/common/tables/challenge_tables.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/openers.h"
#include "game/offers/events/event_openers.h"
#include "game/offers/mine/dig_map.h"
#include "game/offers/mine/endless_mine_handler.h"

static auto& mine = g_Self::kEndlessMineHandler;

namespace {
// Joins the shaft with the handler's data. The map plays the strokes and holds the chosen tool,
// while this window draws the texts, the targets and the tool slots around it from the handler at
// every answer.
class tzEndlessMineWnd : public qnBaseWnd {
public:
    tzEndlessMineWnd() : qnBaseWnd("offers/mine/endlessmine", {.full = true, .outside = ""}) {
        map_.id = "shaft";
        // A drill or bomb is chosen for one use; afterwards the pickaxe is in hand again.
        map_.onToolUsed = [this] { onSelProps(MinePickaxe); };
        money({EMoneyType::Diamond});
        onTap("close", [this] { onBackspace(); });
        onTap("target", showEndlessMineTargeWnd);
        onTap("exchange", showEndlessMineExchangeWnd);
        badge("exchange", [] { return mine->hasEndlessExchangeAward(); });
        Panel::onEvent(Event_EndlessMine_Struck, [this](int tool, int cell, const AwardList& finds) {
            map_.onEndlessMineProps(tool, cell, finds);
            // An answer can arrive after the window was hidden. Nobody would see the stroke then,
            // so the finds are shown at once.
            if (!isShow()) map_.finish();
        });
        // Within the same round only the texts and tools are redrawn, which leaves a stroke in the
        // shaft to play on. Another start time means another round, and the whole screen is
        // renewed.
        onEvent(Event_EndlessMine_Ack, [this] { mine->base().StartTm == round_ ? refreshBaseInfo() : refresh(); });
        onEvent(Event_EndlessMineBase_Ack, [this] { refreshBaseInfo(); });
    }
    void onShow() override {
        // Must be the same string that the handler's shown() builds, or the round would stay
        // marked as new.
        mine->read.setRead(std::to_string(mine->base().StartTm));
        testUnusedMem();
    }
    // The finds are already owned at this point, so those still pending are shown now and not left
    // behind with the window.
    void onHide() override { map_.finish(); }
    void onRestoreRender() override {  // the player may have fetched tools
        send(GS_EndlessMine_Data_Req{}, Quiet{});
    }
    void onBackspace() override {
        hide();
        showOperateWnd();
    }
    void refresh() {
        round_ = mine->base().StartTm;
        refreshBaseInfo();
        map_.finish();  // new data may arrive in the middle of a stroke
    }

private:
    void refreshBaseInfo() {
        int depth = mine->base().Depth, next = mine->getNextTargetDepth();
        bool waits = mine->hasEndlessTargetAward();
        text("depth", "%dm", depth);
        text("nextTarget", "%d/%dm", depth, next);
        state("target", waits ? "waits" : "");
        // getNextTargetDepth() gives a depth already reached, with no claim waiting, only when no
        // target is left ahead. With targets 100 and 200 both taken at depth 230, next is 200 and
        // the mark shows. While a claim waits, "claimHere" takes its place.
        show("reached", !waits && next <= depth);
        show("claimHere", depth != 0 && waits);
        text("ore", mine->getPropsInfoById(MineOre).Count);
        countdown("time", double(mine->base().EndTm), {.after = getStringTable(10021)});  // "Ended"
        slots("tools").fill(MineTools, [this](Panel place, int tool) { showTool(place, tool); });
        // Comes after the slots are filled, because showTool() doesn't set the "chosen" mark.
        onSelProps(isUnasked() ? map_.tool : MinePickaxe);
    }

    void showTool(Panel place, int tool) {
        const MineTool& terms = kEndlessMineBaseTable->toolOf(tool);
        MinePropsInfo held = mine->getPropsInfoById(tool);
        // Purchases left today, never below 0. With 5 a day and 2 bought, the button reads 3/5; at
        // 0 it is disabled.
        int left = std::max(held.DailyCount - held.BuyCount, 0);
        place.root().id = format("tool%d", tool);
        place.state("", held.Count > 0 ? "inStock" : "soldOut");
        for (auto icon : {"toolIcon", "wayIcon"}) place.picture(icon, qnPropsTable[tool].icon);
        place.text("held", held.Count);
        place.text("amount", "x%d", terms.count);
        place.cost("buy", EMoneyType::Diamond, terms.diamond);
        place.panel("buy").text("title", "%d/%d", left, held.DailyCount);
        place.enable("buy", left > 0);
        place.onTap("choose", [this, tool] { onSelProps(tool); });
        place.onTap("buy", [tool] { send(GS_EndlessMine_PropsBuy_Req{tool}); });
        place.onTap("way", [tool] { showGetWayWnd(EResourceType::Props, tool, 0); });
    }
    // The only place that changes the tool after construction, so the map and the marks on the
    // slots stay in step. This fill touches nothing but the mark.
    void onSelProps(int tool) {
        map_.tool = tool;
        slots("tools").fill(MineTools, [tool](Panel place, int own) { place.show("chosen", own == tool); });
    }

    std::int64_t round_ = 0;  // start time of the round on screen
    // Initialised before the constructor's body runs, which already sets the map's id and
    // callback.
    tzEndlessMineMap& map_ = part("map").add<tzEndlessMineMap>();
};
}

void showEndlessMineWnd() {
    Windows::hideAll(Windows::find("tzMainWnd"));
    openWnd<tzEndlessMineWnd>();
}
// Asks the server first. The window itself opens from the answer, when the handler has stored the
// data.
WINDOW(tzEndlessMineWnd, [] { mine->openEndlessMine(); })
