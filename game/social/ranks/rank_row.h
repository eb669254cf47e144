// A player's row in any ranking. In a layout <rankRow/>, with more parts inside the tag if the mode needs them, and
//
//     list("ranks").fill(entries, [](Panel row, const RankDetail& entry) { showRankRow(row, entry, "12 wins"); });
//     showOwnRankRow(panel("own"), selfRank, "3 wins");
//     showPodium(part<Podium>("podium"), entries);
#pragma once
#include "game/common/window/panel.h"
#include "game/common/window/podium.h"
#include "protocol/rank.h"

void showRankRow(Panel row, const RankDetail& entry, std::string_view value);  // a tap opens the player's card
void showOwnRankRow(Panel row, const std::optional<RankData>& own, std::string_view value);  // "Unranked" without `own`
void showEmptyRankRow(Panel row, int rank);                                                  // for a free place
int findOwnRow(const std::vector<RankDetail>& entries);  // to begin there; the first row if the player isn't listed
void showPodium(Podium& podium, const std::vector<RankDetail>& entries);  // the first five, with the winner's slogan

void showPlayerPlate(Panel plate, const RoleBaseInfo& role);     // a <playerPlate/>: player, power and banner
std::string getRankValueText(int rankType, std::int64_t value);  // "12-5" for a level of the campaign
std::string getRankTimeText(std::int64_t time);                  // "12-24 18:05"
