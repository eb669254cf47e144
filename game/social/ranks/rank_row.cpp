/*
 * Fills the rows and podium that the rankings share. showRankRow() does the full work for a listed
 * player. showOwnRankRow() runs it on the player's own data and then corrects what differs, while
 * showEmptyRankRow() draws a place without a player. Rank and medal come from one helper, value
 * and time from another.
 */
#include "game/social/ranks/rank_row.h"

#include "game/battle/line_up/player_head.h"
#include "game/common/foundation/self_role.h"
#include "game/common/tables/player_tables.h"
#include "game/common/tables/progress_tables.h"
#include "game/common/tables/world_tables.h"
#include "game/common/window/openers.h"
#include "game/social/friends/friend_handler.h"

// Must not exceed the number of Ordinals in showPlace().
constexpr int Medals = 3;

void showPlayerPlate(Panel plate, const RoleBaseInfo& role) {
    showPlayer(plate, role);
    plate.picture("style", qnPlayerStyleTable[role.StyleId].longIcon);
    plate.text("fv", role.FV);
}

std::string getRankValueText(int rankType, std::int64_t value) {
    // Levels and peerages are table ids and fit an int. The default below prints the full 64-bit
    // value, as power may be larger.
    const int id = int(value);
    switch (rankType) {
        case ERankType::Force: return format("%d-%d", qnForceLevelTable[id].fid, qnForceLevelTable[id].index);
        case ERankType::WorldDungeon:
            return format("%d-%d", qnDungeonLevelTable[id].chapterId, qnDungeonLevelTable[id].index);
        case ERankType::Peerage: return qnPeerageTable[id].name;
        default: return std::to_string(value);
    }
}

std::string getRankTimeText(std::int64_t time) {
    // Time 0 means none, and the empty text makes showValue() hide that part.
    return time ? SprintfMMDD(double(time)) + " " + getTimeOfDay(double(time)) : "";
}

static void showPlace(Panel row, int rank, bool isOwn) {
    constexpr const char* Ordinals[] = {"1st", "2nd", "3rd"};
    bool hasMedal = rank >= 1 && rank <= Medals;
    // A medal's background comes before the player's own: own rank 2 gets cell 2, own rank 7 gets
    // cell 5, and another player's rank 7 gets cell 4.
    row.picture("row", format("image/tz_rank/rank_cell%d.png", hasMedal ? rank : isOwn ? 5 : 4));
    row.show("medal", hasMedal);
    if (hasMedal) row.picture("medal", format("image/tz_common/%s.png", Ordinals[rank - 1]));
    // The medal replaces the number. Rank 0 or less reads "--".
    row.text("rank", hasMedal ? "" : rank > 0 ? std::to_string(rank) : "--");
}

static void showValue(Panel row, std::string_view value, std::string_view note) {
    row.show("standing", !value.empty() || !note.empty());
    row.show("value", !value.empty());
    row.text("value", value);
    row.show("time", !note.empty());
    row.text("time", note);
}

void showRankRow(Panel row, const RankDetail& entry, std::string_view value) {
    // Unpacks by position, so it relies on RankDetail holding the player first and the place
    // second.
    auto& [role, place] = entry;
    showPlace(row, place.Rank, role.RoleId == g_Self::getPlayerId());
    row.show("style");
    // Undoes showEmptyRankRow(), in case this row showed a free place before.
    row.show("nobody", false);
    showPlayerPlate(row, role);
    showValue(row, value, getRankTimeText(place.RankTm));
    row.onTap("row", [id = role.RoleId] { showPlayerCard(id); });
}

void showOwnRankRow(Panel row, const std::optional<RankData>& own, std::string_view value) {
    showRankRow(row, {*g_GameData::RoleBaseInfo, own.value_or(RankData{})}, value);
    // Has to come after showRankRow(), which has already written the value and time of an empty
    // place.
    if (!own) showValue(row, "", getStringTable(10232));  // "Unranked"
    // Removes the tap that showRankRow() set; a window that wants one adds it after this call.
    row.onTap("row", {});
}

void showEmptyRankRow(Panel row, int rank) {
    showPlace(row, rank, false);
    row.show("style", false);
    row.show("nobody");
    showValue(row, "", "");
    row.onTap("row", {});
}

int findOwnRow(const std::vector<RankDetail>& entries) {
    auto own = std::ranges::find(entries, g_Self::getPlayerId(), [](auto& one) { return one.RoleBaseInfo.RoleId; });
    // 0 also stands for "not listed", so the result can't tell whether the player is first.
    return own == entries.end() ? 0 : int(own - entries.begin());
}

void showPodium(Podium& podium, const std::vector<RankDetail>& entries) {
    std::vector<Podium::Place> places;
    for (auto& [role, place] : entries) places.push_back({place.Rank, role});
    podium.onTouch = [](const Podium::Place& one) { showPlayerCard(one.player.RoleId); };
    podium.refresh(places);
    podium.tipTalkSlogan();
}
