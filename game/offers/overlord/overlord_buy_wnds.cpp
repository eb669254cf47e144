// The purchase of the track and of its levels, and the notice that no track is running.
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/tables/progress_tables.h"
#include "game/common/text/markup.h"
#include "game/common/window/item.h"
#include "game/common/window/message_box.h"
#include "game/common/window/new_tag.h"
#include "game/common/window/stepper.h"
#include "game/entry/channel/pay.h"
#include "game/offers/overlord/overlord_handler.h"
#include "game/offers/overlord/overlord_wnds.h"
#include "game/offers/vip/store_price.h"
#include "game/offers/vip/vip_wnds.h"

using g_Self::kOverlordHandler;

constexpr int LastAwardLevel = 80;  // higher levels count only for the ranking

static int ownLevel() { return g_GameData::OverlordInfo->LevelInfo.Level; }

// The hint for exactly the last level with awards. If ranks 1 to 3 stand at 95, 88 and 80, level
// 80 would take rank 3, so above is 2 and the text names 88 - 80 = 8 more levels. A rank above of
// 0 means that nobody is ahead.
static std::string describeLastAward() {
    if (!kOverlordHandler->isOverlordActive())
        return getStringTable(11715);  // "Activate the track and enter the ranking!"
    // A value of 0 means that rank 1 is empty or the list hasn't arrived, so there is nobody to
    // compare with.
    if (!kOverlordHandler->getValueByRank(1)) return "";
    int above = kOverlordHandler->getRankByValue(LastAwardLevel) - 1;
    if (!above) return getStringTable(11424);  // "This puts you in first place!"
    // "Only %2$d more levels to reach rank %1$d!"
    return getStringTable(11716, above, kOverlordHandler->getValueByRank(above) - LastAwardLevel);
}

// The order of the tests matters: a player who already leads is told so whatever the target, and
// one without the track gets the call to activate it before any comparison with others.
static std::string describeRank(int target) {
    int rank = kOverlordHandler->getRankByValue(target), best = kOverlordHandler->getValueByRank(1);
    if (kOverlordHandler->getSelfRank() == 1) return getStringTable(11448);  // "You hold first place. Defend it!"
    if (!kOverlordHandler->isOverlordActive())
        return getStringTable(11510, rank);   // "Activate the track to take rank %d!"
    if (!best) return getStringTable(11424);  // "This puts you in first place!"
    // With ranks 1 and 2 at 95 and 88, level 90 takes rank 2 and lacks 5 levels to rank 1. Level
    // 97 takes rank 1; rank 0 doesn't exist and has the value 0, so the gap is negative and the
    // last text says 2 levels ahead.
    int gap = kOverlordHandler->getValueByRank(rank - 1) - target;
    if (gap > 0) return getStringTable(11426, rank - 1, gap, rank - 1);  // "Only %2$d more levels to reach rank %1$d!"
    return getStringTable(11425, target - best);  // "This puts you in first place, %d levels ahead!"
}

// Up to the last award level the text ends by announcing the awards, with the ranking hint added
// at exactly that level. Beyond it, only the rank is described.
std::string describeOverlordLevel(int target) {
    std::string text = getStringTable(11421, target);  // "Takes you to level %d. "
    if (target > LastAwardLevel) return text + describeRank(target);
    text += getStringTable(11422);  // "You will receive: "
    return target == LastAwardLevel ? text + describeLastAward() : text;
}

// Up to the last award level, these are the awards of the levels from the next one to the target.
// Beyond it, they are those of the ranking tier that the target would reach, and the list is empty
// if its rank belongs to no tier.
static std::vector<LockedAward> awardsUpTo(int target) {
    if (target <= LastAwardLevel)
        return getLevelUpAwardList(ownLevel() + 1, target, kOverlordHandler->isOverlordActive(),
                                   kOverlordHandler->getThemeHeroId());
    std::vector<LockedAward> awards;
    if (auto tier = overlordRankAwards.reached(kOverlordHandler->getRankByValue(target)))
        for (auto& award : tier->awardList) awards.push_back({award});
    return awards;
}

// Everything the bought line gives over the whole table. The theme hero's fragments start at 0 and
// are summed over the rows; they must stay in front, because the window gives the effect to index
// 0.
static AwardList wholeBoughtLine() {
    AwardList awards{{EResourceType::HeroFrag, kOverlordHandler->getThemeHeroId(), 0}};
    for (auto& row : qnOverlordLevelAwardTable) awards.front().Count += row.heroFrag;
    for (auto& award : mergeAwards(getAllHighAwards(qnOverlordLevelAwardTable))) awards.push_back(award);
    return awards;
}

namespace {
class tzOverlordActiveWnd : public qnBaseWnd {
public:
    tzOverlordActiveWnd() : qnBaseWnd("offers/overlord_active") {
        onTap("rule", [] { showVipRuleWnd(); });
        onTap("buy", [] {
            // The button still reacts once the track is owned, so this test keeps a further tap
            // from starting another payment.
            if (kOverlordHandler->isOverlordActive()) return g_Bubble.bubbleInfo(10194);  // "You already own this."
            qnChannelUtil_Pay::onPay(g_GameData::OverlordInfo->BaseInfo.GoodsId);
        });
        // The purchase is confirmed by an update of the track, which then switches the window to
        // its "bought" state.
        onEvent(Event_Update_Overlord, [this] { refresh(); });
    }
    void refresh() {
        list("awards").fill(wholeBoughtLine(), [](Panel cell, const AwardInfo& award, int index) {
            cell.item("award").refreshAward(award, {.name = false, .effect = index == 0});
        });
        state("deal", kOverlordHandler->isOverlordActive() ? "bought" : "");
        text("buy", storePriceText(g_GameData::OverlordInfo->BaseInfo.GoodsId));
        countdown("time", double(g_GameData::OverlordInfo->BaseInfo.EndTm));
    }
};

// Sells levels from the first offer in the list. The stepper reports each count to showCount(),
// which keeps it for buy() and redraws whatever depends on it.
class tzOverlordLevelUpWnd : public qnBaseWnd {
public:
    tzOverlordLevelUpWnd() : qnBaseWnd("offers/overlord_levelup", {.begins = true}) {
        onTap("buy", [this] { buy(); });
        // An update, such as the answer to the purchase, makes the copied offer and the shown
        // levels outdated, so the window closes. A new ranking changes only the description, which
        // is redrawn with the same count.
        onEvent(Event_Update_Overlord, [this] { hide(); });
        onEvent(Event_Update_Overlord_RankList, [this] { showCount(count_); });
    }
    void refresh() {
        auto& offers = g_GameData::OverlordInfo->LevelInfo.BuyLevelList;
        // An empty list gives a default offer in place of a read from its missing first element.
        offer_ = offers.empty() ? OverlordLevelOffer{} : offers.front();
        text("left", getStringTable(11726) + std::to_string(offer_.left()));  // "Can buy: "
        enable("buy", offer_.left() > 0);
        showStepper(panel("count"), {.most = offer_.left(),
                                     .count = std::min(1, offer_.left()),
                                     .tens = true,
                                     .showsMost = false,
                                     .changed = [this](int count) { showCount(count); }});
    }

private:
    // Price, levels, text and awards all follow from the same count. From level 76, a count of 4
    // costs four times the offer's price and leads to level 80, the last one with awards of its
    // own.
    void showCount(int count) {
        count_ = count;
        cost("buy", EMoneyType::Diamond, count * offer_.Diamond);
        text("from", ownLevel());
        text("to", ownLevel() + count);
        text("desc", removeColorString(describeOverlordLevel(ownLevel() + count)));
        slots("awards").fill(awardsUpTo(ownLevel() + count), [](Panel cell, const LockedAward& award) {
            cell.item("award").refreshAward(award, {.name = false});
            cell.state("", award.locked ? "locked" : "");
        });
    }
    void buy() {
        // Nothing is hidden here after sending: the window closes when the answer updates the
        // track.
        if (hasEnoughMoney(EMoneyType::Diamond, count_ * offer_.Diamond))
            return send(GS_Overlord_BuyLevel_Req{offer_.Index, count_});
        // The callback captures nothing and finds the window by its type, so it doesn't depend on
        // this object still being there.
        showUnDiamondBoxWnd([] {
            hideWnd<tzOverlordLevelUpWnd>();
            showRechargeWnd();
        });
    }

    // A copy, because the list it comes from is replaced with each update of the track.
    OverlordLevelOffer offer_;
    int count_ = 0;
};

class tzOverlordSubjectWnd : public qnBaseWnd {
public:
    tzOverlordSubjectWnd() : qnBaseWnd("offers/overlord_subject", {.newTag = ENewTagType::Overlord}) {
        say("words", 10820);  // "The season is over"
    }
};
}

void showOverlordActiveWnd() { openWnd<tzOverlordActiveWnd>(); }
void showOverlordLevelUpWnd() { openWnd<tzOverlordLevelUpWnd>(); }
void showOverlordSubjectWnd() { openWnd<tzOverlordSubjectWnd>(); }
WINDOW(tzOverlordActiveWnd, showOverlordActiveWnd)
WINDOW(tzOverlordLevelUpWnd, showOverlordLevelUpWnd)
WINDOW(tzOverlordSubjectWnd, showOverlordSubjectWnd)
