// The windows of the seasons. A tab is "task", "shop" or "challenge"; without one they show the heroes.
#pragma once
#include "game/common/tables/season_tables.h"
#include "game/common/window/panel.h"

void showSeasonWnd(const std::string& tab = "");
void showSeasonNewerWnd(const std::string& tab = "");
void showSeasonGiftWnd(const std::string& tab = "");  // then opens the season's window
void showSeasonChallengeShopWnd();

// Each fills its page of a season's window.
void showSeasonShop(Panel page, const SeasonShopInfo& shop, const Table<SeasonShopRow>& goods, void (*buy)(int id));
void showSeasonChallenge(Panel page);
