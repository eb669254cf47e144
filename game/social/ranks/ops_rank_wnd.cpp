// The rankings of a server's first days: a card for each, and one ranking with its places and awards.
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/common/foundation/time_handler.h"
#include "game/common/tables/event_tables.h"
#include "game/common/tables/progress_tables.h"
#include "game/common/text/markup.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/hero_avatar.h"
#include "game/common/window/item.h"
#include "game/common/window/money.h"
#include "game/common/window/notices.h"
#include "game/common/window/quality.h"
#include "game/social/chat/running_line.h"
#include "game/social/ranks/ops_rank_handler.h"
#include "game/social/ranks/rank_row.h"

// The layout has panels "step1" to "step3" to match.
constexpr int PodiumSteps = 3;
constexpr int MostPlaces = 500;  // limit of empty places to list
constexpr LinePace NotePace{.room = 640, .middle = 320, .shortExit = 5};

namespace {
// What differs between the rankings. `picture` is the number in the card's file name, and `least`
// points to the field of OpsBase that holds the ranking's limit, so one method can read it for all
// of them.
struct OpsKind {
    int type, picture;
    int title, caption, condition;  // texts
    int OpsBase::* least;
};
}
// Rows are found by type, so their order is free. A ranking without a row here still gets a card,
// but a plain one without a title, and its window hides the condition.
constexpr OpsKind kinds[] = {
    {ERankType::FV, 5, 13138, 10538, 13147, &OpsBase::fvLimit},
    {ERankType::Peerage, 3, 13134, 13139, 13151, &OpsBase::peerageLimit},
    {ERankType::DiamondCost, 1, 13136, 13141, 13149, &OpsBase::diamondCostLimit},
    {ERankType::HeroSoul, 4, 13135, 13140, 13150, &OpsBase::heroSoulLimit},
    {ERankType::WorldDungeon, 2, 13137, 13142, 13148, &OpsBase::worldDungeonLimit},
};

// Null for a ranking that isn't in `kinds`; callers have to check.
static const OpsKind* kindOf(int rankType) {
    auto kind = std::ranges::find(kinds, rankType, &OpsKind::type);
    return kind == std::end(kinds) ? nullptr : kind;
}

static std::string getOpsRankTitle(int rankType) {
    return kindOf(rankType) ? getStringTable(kindOf(rankType)->title) : "";
}

static void showSettleTime(Panel place, std::int64_t time) {
    place.countdown("left", double(time), {.after = getStringTable(10021)});  // "Ended"
}

static void showWinner(Panel place, const RoleBaseInfo& role) {
    place.part<qnHeroAvatar>("hero").refresh(role.HeadId);
    // A negative width scale mirrors the figure.
    place.part("hero").scale.x = -1;
    place.plainText("name", role.RoleName);
}

static void showCard(Panel card, const OpsRankTop& top) {
    const OpsKind* kind = kindOf(top.RankType);
    card.root().id = format("card%d", top.RankType);
    card.picture("card", kind ? format("image/tz_rank/opsrank_%02d.png", kind->picture) : "ui/cell_dark");
    card.text("caption", getOpsRankTitle(top.RankType));
    showSettleTime(card, top.SettleTm);
    // Either the winner's parts or "nobody" are visible. Both are set each time, so a card filled
    // again doesn't keep the earlier state.
    for (auto id : {"hero", "player"}) card.show(id, top.RankDetail.has_value());
    card.show("nobody", !top.RankDetail);
    // The type is copied, because the tap comes long after `top` was passed in. The window opens
    // with the server's answer.
    card.onTap("card", [type = top.RankType] { send(GS_OpenServer_RankList_Req{.RankType = type, .open = true}); });
    // The lines below read the winner, so a ranking without one ends here.
    if (!top.RankDetail) return;
    showWinner(card, top.RankDetail->RoleBaseInfo);
    card.text("level", "Lv.%d", top.RankDetail->RoleBaseInfo.Level);
}

// Only peerage gets a colour; other values stay as getRankValueText() writes them.
static std::string valueText(int rankType, std::int64_t value) {
    std::string text = getRankValueText(rankType, value);
    if (rankType != ERankType::Peerage) return text;
    constexpr Color Ink{150, 130, 140};  // dark enough for parchment
    // The rank's quality colour is darkened by Ink, then written in hex for the markup: 150, 130,
    // 140 would become 0x96828C.
    Color color = qnColor::getPeerageColor(qnPeerageTable[int(value)].colorQuality) * Ink;
    return getRichColorString(text, format("0x%02X%02X%02X", color.r, color.g, color.b));
}

// An entry without a player is a place that is still free.
static void showPlace(Panel row, const RankDetail& entry, int rankType) {
    // Role id 0 tells a free place from a taken one. Both kinds go on to show the awards of their
    // rank, so a free place also tells what it would bring.
    if (entry.RoleBaseInfo.RoleId) showRankRow(row, entry, valueText(rankType, entry.RankData.Value));
    else showEmptyRankRow(row, entry.RankData.Rank);
    row.show("power", false);
    row.slots("awards").fill(getOpsAward(rankType, entry.RankData.Rank));
}

namespace {
// The frame that both windows share: full screen, the diamond counter and the button for the
// rules.
class OpsRankScreen : public qnBaseWnd {
protected:
    explicit OpsRankScreen(std::string_view layout) : qnBaseWnd(layout, {.full = true, .outside = ""}) {
        money({EMoneyType::Diamond});
        onTap("rule", [] { showRuleWnd(RuleType_OpsRank); });
    }
};

class tzOpsRankTopWnd : public OpsRankScreen {
public:
    tzOpsRankTopWnd() : OpsRankScreen("social/opsranktop") {
        // Sent when a new list arrives that was requested without opening the window.
        onEvent(Event_OpenServer_RankTop, [this] { refresh(); });
    }
    void refresh() { list("cards").fill(g_Self::kOpsRankHandler->opsRankTopList, showCard); }
};

class tzOpsRankWnd : public OpsRankScreen {
public:
    tzOpsRankWnd() : OpsRankScreen("social/opsrank") {}

    void refresh(const OpsRankDetail& detail) {
        text("title", getOpsRankTitle(detail.RankType));
        showSettleTime(*this, detail.SettleTm);
        refreshCondition(detail);
        // "Updated on "
        std::string counted =
            getStringTable(13143) + getRankTimeText(detail.RefreshTm) + format("(UTC%+g)", g_GameEnv.TimeZone);
        part<RunningLine>("counted").repeat(counted, NotePace);
        refreshTop3Detail(detail.RankList);
        refreshMyRankDetail(detail);

        // A copy, since the free places are added to it while `detail` stays as the server sent
        // it.
        std::vector<RankDetail> places = detail.RankList;
        // Adds the free places after the taken ones: 2 entries and a RankNum of 5 add ranks 3, 4
        // and 5, and a RankNum of 900 stops at 500. Counting starts from the list's size, so the
        // entries are expected to hold ranks 1 to that size.
        for (int rank = int(places.size()) + 1; rank <= std::min(detail.RankNum, MostPlaces); ++rank)
            places.push_back({.RankData = {rank}});
        // The type is captured by value, so the row callback doesn't depend on `detail`.
        auto showRow = [type = detail.RankType](Panel row, const RankDetail& entry) { showPlace(row, entry, type); };
        // Begin at the top, also when the window showed another ranking before.
        list("ranks").fill(std::move(places), showRow).scrollTo(0);
    }

private:
    void refreshCondition(const OpsRankDetail& detail) {
        const OpsKind* kind = kindOf(detail.RankType);
        // The pointer serves as a flag: an unknown ranking hides both parts, and a known one
        // brings them back.
        for (auto id : {"caption", "condition"}) show(id, kind);
        if (!kind) return;
        say("caption", kind->caption);
        // Reads the field that `least` selects from the base table. The limit goes through the
        // same formatter as the players' values, so a WorldDungeon limit reads as chapter and
        // index instead of a bare id.
        std::string least = getRankValueText(kind->type, (*kOpsBaseTable).*kind->least);
        // "%s: %s", "To take part"
        std::string line =
            getStringTable(19413, getStringTable(13152), getStringTable(kind->condition, least, detail.RankNum));
        part<RunningLine>("condition").repeat(line, NotePace);
    }
    // Steps are matched by rank and not by position in the list. With ranks 1 and 3 listed, step 2
    // hides its hero and plate while step 3 is still filled.
    void refreshTop3Detail(const std::vector<RankDetail>& entries) {
        for (int rank = 1; rank <= PodiumSteps; ++rank) {
            Panel step = panel(format("step%d", rank));
            auto entry = std::ranges::find(entries, rank, [](auto& one) { return one.RankData.Rank; });
            for (auto id : {"hero", "plate"}) step.show(id, entry != entries.end());
            if (entry != entries.end()) showWinner(step, entry->RoleBaseInfo);
        }
    }
    void refreshMyRankDetail(const OpsRankDetail& detail) {
        // The player is searched in the list that was sent, so there is no own place outside of
        // it.
        auto own = std::ranges::find(detail.RankList, g_Self::getPlayerId(),
                                     [](auto& one) { return one.RoleBaseInfo.RoleId; });
        Panel row = panel("own");
        // A listed player gets the same row as in the list, with the awards of that rank.
        if (own != detail.RankList.end()) return showPlace(row, *own, detail.RankType);
        showOwnRankRow(row, {}, "");
        row.show("power", false);
        // Takes away awards that an earlier ranking may have left in this row.
        row.slots("awards").fill({});
    }
};
}

// Only asks the server. The answer below stores the list and then opens the window, because the
// window reads the list from the handler.
void showOpsRankTopWnd() { send(GS_OpenServer_RankTop_Req{.open = true}); }

ON_ACK(GS_OpenServer_RankTop, [](auto& ack, auto& req) {
    // An answer without a list keeps the one received before, and the window shows that.
    if (ack.OpsRankTopList) g_Self::kOpsRankHandler->updateOpsRankTopList(*ack.OpsRankTopList);
    // The request's own flag decides: open the window, or tell one that is already open to
    // refresh.
    if (req.open) openWnd<tzOpsRankTopWnd>();
    else Event_OpenServer_RankTop.send();
})
ON_ACK(GS_OpenServer_RankList, [](auto& ack, auto& req) {
    if (req.open) openWnd<tzOpsRankWnd>(ack.OpsRankDetail);
})

WINDOW(tzOpsRankTopWnd, showOpsRankTopWnd)
WINDOW(tzOpsRankWnd, [] { send(GS_OpenServer_RankList_Req{.RankType = ERankType::Peerage, .open = true}); })
