/*
 * Places nodes in a playfield and draws what the small games share: the heading with its
 * countdown, the sound of a draw and the prize with its claim button.
 */
#include "game/offers/games/game_wnd.h"

#include "engine/scene/layout/layout.h"
#include "game/common/foundation/audio.h"
#include "game/common/tables/event_tables.h"

static LayoutTag<Playfield> tag{"playfield"};

Panel Playfield::put(std::string_view layout, Point place) {
    Node& thing = adopt(loadLayout(std::string(layout)));
    thing.position = place;
    return Panel(thing);
}

void showGameHead(Panel screen, int type, const OperateEvent& event) {
    screen.text("title", qnOperateClientTable[type].name);
    screen.countdown("time", double(event.BaseInfo.EndTm));
}

void playDrawSound() { g_Audio->playSound("audio/sound/tz_ui_wawajikaishi.mp3"); }

void showPrize(Panel place, const AwardInfo& award, int state, std::function<void()> claim) {
    place.item("award").refreshAward(award, {.name = false});
    // YES and END have looks of their own; any other state gets the plain one.
    place.state("", state == ECommonState::YES ? "waits" : state == ECommonState::END ? "taken" : "");
    place.onTap("claim", std::move(claim));
}

void showPrize(Panel place, const AwardList& awards, int state, std::function<void()> claim) {
    // Without awards the whole place is hidden, and its old contents and handler stay untouched.
    place.show("", !awards.empty());
    if (!awards.empty()) showPrize(place, awards.front(), state, std::move(claim));
}
