// Choosing a team's legend. The server keeps the line-up's; those of the mirage and the board game stay on the client.
#include "game/battle/line_up/legend_picker.h"
#include "game/battle/line_up/openers.h"
#include "game/common/foundation/message.h"
#include "game/heroes/collection/formation_handler.h"
#include "game/modes/mirage/mirage_handler.h"
#include "game/modes/monopoly/monopoly_handler.h"
#include "protocol/line_up.h"

// Null for the line-up
static int* keptLegend(int origin) {
    if (origin == ETechOrigin::Mirage) return &g_Self::kMirageHandler->formationId;
    if (origin == ETechOrigin::Monopoly) return &g_Self::kMonopolyHandler->formationId;
    return nullptr;
}

namespace {
class tzTechChangeWnd : public LegendPicker {
public:
    tzTechChangeWnd() {
        onEvent(Event_Update_Formation, [this] { refresh(fromWnd); });
    }
    void refresh(int origin) {
        fromWnd = origin;
        int* kept = keptLegend(origin);
        LegendPicker::refresh(kept ? *kept : g_GameData::BattleLayout->FormationId, {});
    }
    void onChange() override {
        int* kept = keptLegend(fromWnd);
        if (!kept) return send(GS_Formation_SetFormation_Req{selected()});
        *kept = selected();
        Event_Update_Formation.send();
        hide();
    }

private:
    int fromWnd = ETechOrigin::LineUp;
};
}

void showTechChangeWnd(int origin) { openWnd<tzTechChangeWnd>(origin); }
WINDOW(tzTechChangeWnd, [] { showTechChangeWnd(ETechOrigin::LineUp); })
