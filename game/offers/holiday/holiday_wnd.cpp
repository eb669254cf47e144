// The hub of the holiday's events, in front of a picture of the festival.
#include "game/common/tables/event_tables.h"
#include "game/common/window/backdrop.h"
#include "game/offers/events/event_hub.h"
#include "game/offers/events/event_openers.h"
#include "game/offers/events/operate_handler.h"

using g_Self::kHolidayHandler;

constexpr float Horizon = 1110;  // above the list, so that the festival's land can be seen

namespace {
class tzHolidayWnd : public EventHub {
public:
    tzHolidayWnd() : EventHub("offers/holiday/holiday", true) {}

    void refresh() {
        kHolidayHandler->firstHoliday = false;
        EventHub::refresh();
        auto* holiday = qnHolidayTable.getRecord(kHolidayHandler->getHolidayCsvId());
        if (!holiday) return;
        auto& scene = part<qnCombatScene>("scene");
        scene.load(holiday->sceneId);
        scene.closeIn(Horizon);
        picture("garland", format("games/garland/%d", holiday->id));
        text("title", holiday->name);
    }
};
}

void showHolidayWnd() { openWnd<tzHolidayWnd>(); }
WINDOW(tzHolidayWnd, [] { showHolidayWnd(); })
