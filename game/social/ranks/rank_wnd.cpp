// The hall of fame: the first player of each ranking, one ranking in full, and the awards earned by its top players.
#include "game/battle/line_up/player_head.h"
#include "game/common/foundation/message.h"
#include "game/common/tables/player_tables.h"
#include "game/common/tables/progress_tables.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/flag_name.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/hero_avatar.h"
#include "game/common/window/item.h"
#include "game/common/window/money.h"
#include "game/common/window/new_tag.h"
#include "game/common/window/tip_talk.h"
#include "game/social/friends/friend_handler.h"
#include "game/social/ranks/rank_handler.h"
#include "game/social/ranks/rank_row.h"

namespace {
// `card` is the name of the ranking's panel in the layout. A `valueText` of 0 leaves the value to
// getRankValueText().
struct RankKind {
    int type;
    const char* card;
    int title, caption;  // texts: the ranking's name, and the heading of its values
    int valueText = 0;   // text for the first player's value: "Floor %d"
};
}
// Each row needs a panel of that name in social/rank, since the window attaches taps and badges to
// all of them.
constexpr RankKind kinds[] = {
    {ERankType::Arena, "arena", 10108, 10538},           {ERankType::FV, "power", 10931, 10540},
    {ERankType::RoleLevel, "roleLevel", 10865, 10865},   {ERankType::Force, "campaign", 10929, 10402},
    {ERankType::WorldDungeon, "world", 10864, 10402},    {ERankType::Pata, "tower", 10930, 10539, 11576},
    {ERankType::HeroSoul, "souls", 10932, 10541, 10014},
};

// A reference to the handler's variable, not a copy of what it held at the start.
static auto& ranks = g_Self::kRankHandler;

// A locked ranking sends nothing. Otherwise the list window opens with the server's answer, not
// here.
static void askList(int rankType) {
    if (!isLockAndTip(getRankFunction(rankType))) send(GS_Rank_List_Req{rankType});
}

// The Arena card differs from the others: it shows the figure and slogan of the first player and
// no value.
static void showChampion(Panel card, const RoleBaseInfo& role) {
    card.part<qnHeroAvatar>("hero").refresh(role.HeadId);
    card.part<tzTipTalk>("slogan").resetBubbleState();
    card.part<tzTipTalk>("slogan").refreshSlogan(qnSloganTable[role.SloganId].desc);
    setFlagAndName(card, role.RoleName, role.FlagTid);
    card.text("level", "Lv.%d", role.Level);
}

static void showFirstPlayer(Panel card, const RankKind& kind) {
    const RankDetail* first = ranks->getFirstPlayer(kind.type);
    // The pointer serves as a flag. Without a first player the part is hidden and the rest is
    // skipped.
    card.show("player", first);
    if (!first) return;
    if (kind.type == ERankType::Arena) return showChampion(card, first->RoleBaseInfo);
    showPlayer(card, first->RoleBaseInfo);
    const std::int64_t value = first->RankData.Value;
    // A Pata value is put into its own text, a Force value becomes two numbers joined by a dash,
    // and power stays plain digits.
    card.text("value", kind.valueText ? getStringTable(kind.valueText, value) : getRankValueText(kind.type, value));
}

static void showReachAward(Panel row, int rankType, const ReachAward& entry) {
    const RankAwardRow* award = qnRankAwardTable.getRecord(rankType, entry.AwardId);
    // An award without a table row hides its row, and nothing below is filled.
    row.show("", award);
    if (!award) return;
    const auto& first = entry.RoleBaseInfo;
    // Three states follow: nobody got there (neither flag), ready to claim (canGet), and claimed.
    // An award that nobody has reached can't be claimed.
    const bool claimed = ranks->isGainByTypeAndId(rankType, award->id), canGet = first && !claimed;
    row.root().id = format("award%d", award->id);
    row.text("target", rankType == ERankType::WorldDungeon ? getRankValueText(rankType, award->value)
                                                           : std::to_string(award->value));
    row.show("style", first.has_value());
    row.show("nobody", !first);
    if (first) showPlayerPlate(row, *first);

    tzItem& icon = row.item("award");
    // Only the first item of the award is shown. An empty list gets a blank AwardInfo, because
    // front() needs at least one element.
    icon.refreshAward(award->awardList.empty() ? AwardInfo{} : award->awardList.front(), {.name = false});
    // Grey covers both claimed and not yet reached; the "claimed" mark tells them apart.
    icon.grey = !canGet;
    row.show("claimed", claimed);
    row.badge("award", [canGet] { return canGet; });
    auto notReached = [] { g_Bubble.bubbleInfo(10792); };  // "Nobody has got this far yet."
    // The handlers capture by value, so `first` is copied and they don't depend on `entry` when
    // the tap comes.
    row.onTap("search", [=] { first ? showPlayerCard(first->RoleId) : notReached(); });
    row.onTap("award", [=] {
        // The request names the ranking and not this one award. A claimed award ignores the tap.
        if (canGet) send(GS_Rank_Award_Req{rankType});
        else if (!claimed) notReached();
    });
}

namespace {
class tzRankWnd : public qnBaseWnd {
public:
    tzRankWnd() : qnBaseWnd("social/rank", {.full = true, .outside = "", .newTag = ENewTagType::Rank}) {
        money({EMoneyType::Diamond, EMoneyType::Gold});
        // Taps and badges are set once here, and refresh() only fills in the players. The badge
        // asks the handler each time it is evaluated.
        for (const RankKind& kind : kinds) {
            panel(kind.card).say("caption", kind.title);
            onTap(kind.card, [type = kind.type] { askList(type); });
            badge(kind.card, [type = kind.type] { return ranks->hasRankAwardNotifyByType(type); });
        }
    }
    void refresh() {
        for (const RankKind& kind : kinds) showFirstPlayer(panel(kind.card), kind);
    }
};

// One ranking in full. It draws from the handler's stores and not from an answer passed in, so the
// same method serves opening and later updates.
class tzRankListWnd : public qnBaseWnd {
public:
    tzRankListWnd() : qnBaseWnd("social/rank_list", {.full = true, .retain = Retain::Lv3, .outside = ""}) {
        money({EMoneyType::Diamond, EMoneyType::Gold});
        onTap("awards", [this] { send(GS_Rank_ReachAward_Req{rankType}); });
        // The event doesn't say which ranking changed, so the one on display is drawn again from
        // the stores.
        onEvent(Event_Update_Rank, [this] { onRankAck(); });
    }
    void refresh(int type) {
        // Set before onRankAck(), which picks the list, the own place and the format by it.
        rankType = type;
        auto kind = std::ranges::find(kinds, type, &RankKind::type);
        bool isListed = kind != std::end(kinds);
        text("title", isListed ? getStringTable(kind->title) : "");
        text("caption", isListed ? getStringTable(kind->caption) : "");
        // A ranking without awards in the table has no button for them.
        show("awards", !rankAwardsOf[type].empty());
        // The badge is set anew with each ranking, because its check holds a copy of the type.
        badge("awards", [type] { return ranks->hasRankAwardNotifyByType(type); });
        onRankAck();
        // Scrolls here and not in onRankAck(), so an update while the window is open doesn't ask
        // for the top again.
        list("ranks").scrollTo(0);
    }
    void onHide() override { part<Podium>("podium").refresh({}); }

private:
    // The arena shows the players' power instead of a value.
    std::string valueOf(const RoleBaseInfo& role, const RankData& place) const {
        // Arena has no case of its own in getRankValueText(), so the power comes out as plain
        // digits.
        return getRankValueText(rankType, rankType == ERankType::Arena ? role.FV : place.Value);
    }
    void onRankAck() {
        // Looking up a ranking that hasn't arrived adds an empty entry, which shows as an empty
        // list and "Unranked".
        const auto& entries = ranks->rankList[rankType];
        const auto& own = ranks->selfRank[rankType];
        // In the Arena the power already stands in the value's place, so it isn't repeated under
        // the name.
        const bool powerUnderName = rankType != ERankType::Arena;
        showPodium(part<Podium>("podium"), entries);
        show("empty", entries.empty());
        showOwnRankRow(panel("own"), own, own ? valueOf(*g_GameData::RoleBaseInfo, *own) : "");
        // Follows the filling of the row, as in the list below, so that this choice has the last
        // word on the part.
        panel("own").show("power", powerUnderName);
        list("ranks").fill(entries, [=, this](Panel row, const RankDetail& entry) {
            row.root().id = format("rank%d", entry.RankData.Rank);
            showRankRow(row, entry, valueOf(entry.RoleBaseInfo, entry.RankData));
            row.show("power", powerUnderName);
        });
    }
    int rankType = -1;
};

// Keeps its own copy of the awards, because a claim fills the list again without a new answer
// about who reached them.
class tzRankAwardWnd : public qnBaseWnd {
public:
    tzRankAwardWnd() : qnBaseWnd("social/rank_award") {
        onEvent(Event_RankAward_Ack, [this] { fill(); });
    }
    void refresh(const GS_Rank_ReachAward_Ack& ack) {
        // Set first: the filter below and fill() both look awards up by ranking.
        rankType = ack.RankType;
        awards_ = ack.RankAwardList;
        // The table lacks awards that this version doesn't know.
        std::erase_if(awards_, [this](auto& award) { return !qnRankAwardTable.getRecord(rankType, award.AwardId); });
        fill();
    }

private:
    void fill() {
        // Finds the first award not yet claimed, whether or not somebody has reached it. With the
        // first two of five claimed, the list starts at index 2; with all claimed, it starts at
        // the top.
        auto open = std::ranges::find_if(
            awards_, [this](auto& award) { return !ranks->isGainByTypeAndId(rankType, award.AwardId); });
        show("empty", awards_.empty());
        list("awards")
            .fill(awards_, [this](Panel row, const ReachAward& award) { showReachAward(row, rankType, award); })
            .scrollTo(open == awards_.end() ? 0 : int(open - awards_.begin()));
    }
    int rankType = 0;
    std::vector<ReachAward> awards_;
};
}

void showRankWnd() { openWnd<tzRankWnd>(); }
void showRankListWnd(int rankType) { openWnd<tzRankListWnd>(rankType); }
void showRankAwardWnd(const GS_Rank_ReachAward_Ack& awards) { openWnd<tzRankAwardWnd>(awards); }

// These entries ask the server instead of opening the window directly, since the answer brings the
// data it shows.
WINDOW(tzRankWnd, [] { send(GS_Rank_Top_Req{.open = true}); })
WINDOW(tzRankListWnd, [] { send(GS_Rank_List_Req{ERankType::Force}); })
WINDOW(tzRankAwardWnd, [] { send(GS_Rank_ReachAward_Req{ERankType::FV}); })
