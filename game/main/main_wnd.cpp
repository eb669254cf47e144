/*
 * Opens the home screen as a full, non-modal window; the city map and the head panel are put in
 * once, by the constructor.
 */
#include "game/main/main_wnd.h"

#include "game/city/city_map.h"
#include "game/main/head_panel.h"
#include "game/window/base_wnd.h"

class tzMainWnd : public qnBaseWnd {
public:
    tzMainWnd() : qnBaseWnd("main/main", {.modal = false, .full = true, .retain = Retain::Lv3, .back = false, .outside = ""}) {
        part("map").add<CityMap>();
        showHead(panel("head"));
    }
};

void showMain() { openWnd<tzMainWnd>(); }
WINDOW(tzMainWnd, [] { showMain(); })
