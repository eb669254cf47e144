// What the rules of the activities share. Each activity creates its record at the player's first NEW_DAY.
#pragma once
#include "protocol/activity_messages.h"
#include "server/common/serve.h"

inline ActivityInfo& activitiesOf(Player& player) { return player[g_GameData::ActivityInfo]; }

template <class Activity>
Activity& needOpen(std::optional<Activity>& activity) {
    need(activity.has_value(), EErrorCode::NotInOpenTime);
    return *activity;
}
