// The ranking of the track, and the awards for each place at the end of the period.
#include "game/common/foundation/message.h"
#include "game/common/tables/progress_tables.h"
#include "game/common/window/base_wnd.h"
#include "game/offers/overlord/overlord_handler.h"
#include "game/offers/overlord/overlord_wnds.h"
#include "game/social/ranks/rank_row.h"

constexpr int Places = 50;

static void showPlace(Panel row, const RankDetail& entry) {
    auto& [role, place] = entry;
    // A RoleId of 0 marks a place that nobody holds, as in the rows that refresh() adds.
    if (role.RoleId) showRankRow(row, entry, std::to_string(place.Value));
    else showEmptyRankRow(row, place.Rank);
    auto tier = overlordRankAwards.reached(place.Rank);
    row.slots("awards").fill(tier ? tier->awardList : AwardList{});
}

namespace {
class tzOverlordRankWnd : public qnBaseWnd {
public:
    tzOverlordRankWnd() : qnBaseWnd("offers/overlord_rank") {}
    void refresh() {
        // This is a copy, so the padding below doesn't reach the handler's list. With 3 players it
        // adds ranks 4 to 50, each taken as size() + 1 before the push.
        auto places = g_Self::kOverlordHandler->OverlordRankList;
        while (places.size() < Places) places.push_back({.RankData = {int(places.size()) + 1}});
        list("places").fill(places, showPlace).scrollTo(findOwnRow(places));
    }
};
}

void showOverlordRankWnd() { openWnd<tzOverlordRankWnd>(); }
// A request is registered here rather than showOverlordRankWnd, since refresh() fetches nothing
// itself.
WINDOW(tzOverlordRankWnd, [] { send(GS_Overlord_RankList_Req{.open = true}); })
