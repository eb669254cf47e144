// Rows of the where-to-get windows. Each is a template from the layout "city/getway_rows", with a function to fill it.
#pragma once
#include "game/common/tables/challenge_tables.h"
#include "game/common/tables/force_tables.h"
#include "game/common/window/base_wnd.h"

struct Wanted {
    int type = 0, templateId = 0;  // for a hero: the hero's fragments
    AwardInfo itemNeed;            // the original request; count 0: any amount
    qnBaseWnd* wnd = nullptr;      // the window that lists the rows

    std::int64_t missing() const;
    bool isHomeMoney() const;  // one tap can buy everything that is missing
};

struct WayRow {
    std::string kind;
    std::function<void(Panel)> show;
};
using WayRows = std::vector<WayRow>;
void showWayRows(const Panel& wnd, WayRows rows);

// A button that does nothing while the tutorial guides the player
void onFreeTap(const Panel& row, std::string_view button, std::function<void()> action);

// Each adds the rows of its kind, if there are any. way_rows.cpp:
void addGeneralRows(WayRows& rows, const Wanted& wanted, const std::vector<int>& ways);
void addComposeRow(WayRows& rows, const Wanted& wanted);
void addEquipFragRow(WayRows& rows, const Wanted& wanted);
void addSkillRows(WayRows& rows, const Wanted& wanted);
void addBoxRows(WayRows& rows, const Wanted& wanted);
// way_levels.cpp:
void addCampaignRow(WayRows& rows, const Wanted& wanted);
void addEliteRow(WayRows& rows, const Wanted& wanted);
void addTrialBossRows(WayRows& rows, const Wanted& wanted);
void addBoardRow(WayRows& rows, const Wanted& wanted);
// way_exchange.cpp:
WayRow exchangeRow(const Wanted& wanted, int way);
