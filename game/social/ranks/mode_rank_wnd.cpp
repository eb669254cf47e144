/*
 * Fills the window that modes share for their rankings: podium, list and the player's own row. A
 * derived window has to set onFormation before it calls showRanks(), which uses it to choose
 * between formation buttons and times. The own place is looked up in the given entries, so a
 * player outside them counts as unranked.
 */
#include "game/social/ranks/mode_rank_wnd.h"

#include "game/common/foundation/self_role.h"
#include "game/common/window/openers.h"
#include "game/social/friends/friend_handler.h"
#include "game/social/ranks/rank_row.h"

ModeRankWnd::ModeRankWnd(int titleText, int valueText) : qnBaseWnd("social/mode_ranks", {.full = true, .outside = ""}) {
    money({EMoneyType::Diamond, EMoneyType::Gold});
    say("title", titleText);
    say("caption", valueText);
}

void ModeRankWnd::onHide() { part<Podium>("podium").refresh({}); }

void ModeRankWnd::offerAwards(std::function<void()> open) const {
    show("awards");
    onTap("awards", std::move(open));
}

void ModeRankWnd::showRanks(const std::vector<RankDetail>& entries) const {
    showPodium(part<Podium>("podium"), entries);
    show("empty", entries.empty());
    show("formationRoom", bool(onFormation));
    list("ranks").fill(entries, [this](Panel row, const RankDetail& entry) {
        row.root().id = format("rank%d", entry.RankData.Rank);
        showRankRow(row, entry, std::to_string(entry.RankData.Value));
        showFormationButton(row, entry.RoleBaseInfo.RoleId);
        // This has to follow showRankRow(), which shows the time again for an entry that has one.
        if (onFormation) row.show("time", false);
    });

    const auto ownId = g_Self::getPlayerId();
    std::optional<RankData> place;
    for (auto& entry : entries)
        if (entry.RoleBaseInfo.RoleId == ownId) place = entry.RankData;
    Panel own = panel("own");
    showOwnRankRow(own, place, place ? std::to_string(place->Value) : "");
    // showOwnRankRow() clears the row's tap, so the player's card is attached afterwards.
    own.onTap("row", [ownId] { showPlayerCard(ownId); });
    showFormationButton(own, ownId);
    // Without a place the time stays visible, because that part then holds "Unranked".
    if (onFormation && place) own.show("time", false);
}

void ModeRankWnd::showFormationButton(Panel row, std::int64_t roleId) const {
    row.show("formation", bool(onFormation));
    row.onTap("formation", [this, roleId] {
        // An entry with role id 0 has no player, so its tap does nothing.
        if (roleId) onFormation(roleId);
    });
}
