#include "game/common/tables/common_tables.h"

// The first matching entry wins, so overlapping holidays depend on their order.
int getHolidayId(std::string_view time, int server) {
    for (auto& entry : subjectTable->holidaylist)
        if (entry.holds(time, server)) return entry.holidayCsvId;
    return 1;
}
