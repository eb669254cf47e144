// The arena's two lists: the player's latest fights, and the daily award for each rank.
#include "game/common/foundation/message.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/tables/contest_tables.h"
#include "game/common/window/item.h"
#include "game/social/arena/arena_handler.h"
#include "game/social/arena/arena_windows.h"
#include "game/social/friends/friend_handler.h"
#include "game/social/ranks/tier_sign.h"

using g_Self::kArenaHandler;

static int outcomeText(const ArenaFightRecord& record) {
    // Result is true when the player himself has won, in defence too. Any type but Fight counts as
    // a defence.
    if (record.FightType == EFightType::Fight) return record.Result ? 10039 : 10038;  // "Attack won", "Attack lost"
    return record.Result ? 10041 : 10040;                                             // "Defence won", "Defence lost"
}

static void showRecord(Panel row, const ArenaFightRecord& record) {
    showRival(row, record.RoleBaseInfo);
    row.say("outcome", outcomeText(record));
    row.state("outcome", record.Result ? "" : "lost");
    // The direction comes from Result, not from the sign of ChangeRank, which is dropped below: -5
    // and 5 both show 5, with "up" after a win and "down" after a loss. Only 0 gives "same".
    row.state("change", !record.ChangeRank ? "same" : record.Result ? "up" : "down");
    row.text("ranks", std::abs(record.ChangeRank));
    // A record can seem to lie slightly in the future if the clocks differ; -2 seconds is shown as
    // 0.
    row.text("time", getPassTime(std::max(0., secondsSince(record.RecordTm))));
    // The taps keep copies of the ids, as the record itself is gone once a new list replaces the
    // old one.
    row.onTap("replay", [uuid = record.UUID] { send(GS_Arena_BattleResult_Req{uuid}); });
    row.onTap("touch", [id = record.RoleBaseInfo.RoleId] { showPlayerCard(id); });
}

static AwardInfo honour(int count) { return {EResourceType::Money, EMoneyType::Arena, count}; }

namespace {
// Each refresh only sends a request, and the rows are filled when the answer's event arrives.
// Until then, a window that was kept shows its earlier rows.
class tzArenaRecordWnd : public qnBaseWnd {
public:
    tzArenaRecordWnd() : qnBaseWnd("social/arena_record", {.full = true, .retain = Retain::Lv3, .outside = ""}) {
        onEvent(Event_GS_Arena_RecordList_Ack, [this] { confirmCreateView(); });
    }
    void refresh() { send(GS_Arena_RecordList_Req{}); }

private:
    void confirmCreateView() const {
        // The flag is cleared even if there is no list, as the player has looked by now.
        kArenaHandler->recordNotify = false;
        // No list at all means that none has arrived, and leaves the view alone. An empty list is
        // an answer, and shows the "empty" note.
        if (!kArenaHandler->RecordList) return;
        show("empty", kArenaHandler->RecordList->empty());
        list("records").fill(*kArenaHandler->RecordList, showRecord).scrollTo(0);
    }
};

class tzArenaRankAwardWnd : public qnBaseWnd {
public:
    tzArenaRankAwardWnd() : qnBaseWnd("social/arena_rankaward") {
        // The tiers come from a fixed table, so they are filled once. The player's own rank can
        // change between openings, and is read in refresh().
        list("tiers").fill(qnArenaDailyAwardTable, [](Panel row, const ArenaDailyAwardRow& tier) {
            row.picture("medal", tierSign(tier.rank));
            row.text("ranks", tier.showRank);
            row.slots("awards").fill(AwardList{honour(tier.rankMoney)});
        });
        item("ownAward").needTip = false;
    }

    void refresh() {
        const int rank = g_GameData::ArenaInfo->Rank, award = getArenaDailyAward(rank);
        text("ownRank", rank);
        // The amount doubles as the condition: 0 hides the item and shows the "noAward" note, and
        // anything else does the reverse.
        show("ownAward", award);
        show("noAward", !award);
        item("ownAward").refreshAward(honour(award), {.name = false});
    }
};
}

void showArenaRecordWnd() { openWnd<tzArenaRecordWnd>(); }
void showArenaRankAwardWnd() { openWnd<tzArenaRankAwardWnd>(); }

WINDOW(tzArenaRecordWnd, [] {
    // `open` isn't set, so the answer doesn't bring up the arena window as well.
    send(GS_Arena_Data_Req{});  // makes the local server send an attacker
    showArenaRecordWnd();
})
WINDOW(tzArenaRankAwardWnd, showArenaRankAwardWnd)
