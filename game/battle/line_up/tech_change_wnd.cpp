// Choosing a team's legend. The server keeps the line-up's; the teams of some modes keep their own on the client.
#include "game/battle/line_up/legend_picker.h"
#include "game/common/foundation/message.h"
#include "game/heroes/collection/formation_handler.h"
#include "protocol/line_up.h"

namespace {
class tzTechChangeWnd : public LegendPicker {
public:
    tzTechChangeWnd() {
        onEvent(Event_Update_Formation, [this] { refresh(kept_); });
    }
    void refresh(int* kept) {
        kept_ = kept;
        LegendPicker::refresh(kept ? *kept : g_GameData::BattleLayout->FormationId, {});
    }
    void onChange() override {
        if (!kept_) return send(GS_Formation_SetFormation_Req{selected()});
        *kept_ = selected();
        Event_Update_Formation.send();
        hide();
    }

private:
    int* kept_ = nullptr;
};
}

void showTechChangeWnd(int* kept) { openWnd<tzTechChangeWnd>(kept); }
WINDOW(tzTechChangeWnd, [] { showTechChangeWnd(); })
