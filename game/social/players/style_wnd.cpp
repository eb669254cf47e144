// Choosing the banner behind the player's name
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/common/tables/player_tables.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/item_icon.h"
#include "game/social/players/looks.h"
#include "protocol/looks.h"

void showBanner(Panel place, int styleId, int headId, int frameId) {
    // A style without a record leaves the place's current picture as it is, while head and frame
    // are still set.
    if (auto style = qnPlayerStyleTable.getRecord(styleId)) place.picture("style", style->icon);
    place.picture("head", getRoundHeadPath(headId));
    place.picture("frame", qnHeadFrameTable[frameId].icon);
}

static int wornStyle() { return g_GameData::RoleBaseInfo->StyleId; }
// A style can be activated while it is locked and the bag holds at least one of its item. Spare
// items of an unlocked style don't count.
static bool canActivate(const PlayerStyleRow& style) {
    return !g_Self::isStyleUnLocker(style.id) && getResourceByType(EResourceType::Props, style.propsId) > 0;
}

namespace {
class tzPlayerStyleWnd : public qnBaseWnd {
public:
    tzPlayerStyleWnd() : qnBaseWnd("social/playerstyle", {.full = true, .outside = ""}) {
        money({EMoneyType::Diamond});
        onTap("use", [this] { onUse(); });
        // Both events select the same style again, so locks, the worn mark and the button follow
        // the new data while the player's choice stays.
        onEvent(Event_Update_BaseInfo, [this] { onStyleSel(styleId); });
        onEvent(Event_Bag_PlayerStyleActive_Ack, [this] { onStyleSel(styleId); });
    }
    // An unasked refresh keeps the selection. Otherwise the window starts at the style being worn.
    void refresh() { onStyleSel(isUnasked() ? styleId : wornStyle()); }

private:
    void onStyleSel(int id) {
        // Set this first: the detail and the cells below both read styleId.
        styleId = id;
        refreshDetail();
        list("styles").fill(getPlayerStyleList(), [this](Panel cell, const PlayerStyleRow* style) {
            cell.picture("picture", style->icon);
            cell.show("chosen", style->id == styleId);
            cell.show("worn", style->id == wornStyle());
            cell.show("lock", !g_Self::isStyleUnLocker(style->id));
            cell.badge("choice", [style] { return canActivate(*style); });
            cell.onTap("choice", [this, style] { onStyleSel(style->id); });
        });
    }
    void refreshDetail() const {
        auto& style = qnPlayerStyleTable[styleId];
        auto item = qnPropsTable.getRecord(style.propsId);
        showBanner(*this, styleId, g_Self::getHeadId(), g_Self::getHeadFrameId());
        text("styleName", item ? item->name() : getStringTable(11462));  // "Classic"
        text("styleDesc", item ? item->desc() : getStringTable(11463));  // "The look you started with."
        text("source", style.getdesc);
        // A locked style without its item has no button, one with the item offers "Activate", and
        // an unlocked one offers "Use" unless it is already worn.
        show("use", (g_Self::isStyleUnLocker(styleId) || canActivate(style)) && styleId != wornStyle());
        say("use", canActivate(style) ? 10166 : 11459);  // "Activate", "Use"
        // The badge check runs after this method has returned. It refers to the table's row, so
        // that row has to stay in place.
        badge("use", [&style] { return canActivate(style); });
    }
    void onUse() const {
        // Activation names the item, wearing names the style. A tap sends one of the two, by the
        // same test that chose the button's text.
        if (auto& style = qnPlayerStyleTable[styleId]; canActivate(style))
            send(GS_Bag_PlayerStyleActive_Req{style.propsId});
        else send(GS_Reset_StyleId_Req{styleId});
    }

    int styleId = -1;
};
}
void showPlayerStyleWnd() { openWnd<tzPlayerStyleWnd>(); }
WINDOW(tzPlayerStyleWnd, showPlayerStyleWnd)
