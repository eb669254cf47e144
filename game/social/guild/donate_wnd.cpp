// Donations: what they bring the guild and the donor, and the boxes for a week's donations.
#include "game/common/awards/target_track.h"
#include "game/common/foundation/holdings.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/item.h"
#include "game/social/guild/legion_help.h"

static const LegionDonateInfo& donated() { return g_GameData::LegionInfo->Donate; }

// Diamonds and other money go through different checks, and nothing is sent unless the check
// passes. The request names only the currency, not the cost.
static void donate(int money, const LegionDonation& gift) {
    if (money == EMoneyType::Diamond ? hasDiamondsOrShop(gift.cost) : afford(money, gift.cost))
        send(GS_LegionAux_Donate_Req{money});
}

// The track calls this with the box's target, the same number that WeekTarget lists once the box
// is claimed.
static void claimBox(int target) {
    if (kLegionHandler->isDonateTargetGetted(target))
        g_Bubble.bubbleInfo(10265);  // "You have claimed everything here."
    else send(GS_LegionAux_DonateTarget_Req{target});
}

static void showOffer(Panel offer, int money, const LegionDonation& gift) {
    offer.text("gain", "+%d", gift.exp);
    offer.item("award").refreshAward(gift.award.Type, gift.award.Id, format("+%d", gift.award.Count), {.name = false});
    offer.cost("give", money, gift.cost);
    // "You have made all of today's donations."
    const int whyNot = donated().DailyCount >= kLegionBaseTable->donate.dailyCount ? 10393 : 0;
    // whyNot is settled when the offer is drawn, so the limit takes hold at the next refresh().
    // With a dailyCount of 3, a third donation gives 10393, and 0 stands for no obstacle. The
    // lambda copies the gift and so doesn't lean on the caller's reference.
    offer.onTap("give", whyNot, [=] { donate(money, gift); });
}

namespace {
class tzLegionDonateWnd : public qnBaseWnd {
public:
    tzLegionDonateWnd() : qnBaseWnd("social/legion_donate", LegionScreen) {
        money({EMoneyType::Diamond, EMoneyType::Gold, EMoneyType::Legion});
        onEvent(Event_Update_Money, [this] { refresh(); });
        for (auto* event : {&Event_LegionDetailAck, &Event_LegionMemberAck}) onEvent(*event, [this] { refresh(); });
        // A claimed box changes nothing but the track, so the rest isn't redrawn.
        onEvent(Event_LegionDonateTarget, [this] { refreshTarget(); });
    }

    // A link skips the hall, which would have fetched the leader's name.
    void onShow() override {
        // The list is empty until it is fetched, and again after forgetLegion(). The answer sends
        // Event_LegionMemberAck, which redraws the window.
        if (kLegionHandler->isJoinedLegion() && kLegionHandler->memberList.empty())
            send(GS_Legion_Members_Req{}, Quiet{});
    }

    void refresh() {
        auto& terms = kLegionBaseTable->donate;
        // "Donations left: "
        text("left", "%s%d/%d", getStringTable(10388), terms.dailyCount - donated().DailyCount, terms.dailyCount);
        showOffer(panel("gold"), EMoneyType::Gold, terms.gold);
        showOffer(panel("diamonds"), EMoneyType::Diamond, terms.diamond);
        auto* guild = kLegionHandler->legionDetail();
        // The offers need only the base table, but these three parts need the guild's details.
        // They stay hidden until Event_LegionDetailAck brings a refresh with a guild to show.
        for (auto* part : {"head", "benefits", "week"}) show(part, guild);
        if (!guild) return;
        refreshTarget();
        showLegionHead(panel("head"), *guild);
        showBenefits(guild->LegionBaseInfo.Level);
    }

private:
    void showBenefits(int level) const {
        // Pairs each panel with the column it shows, so one loop can serve all the benefits. A new
        // benefit needs a panel of the same name in the layout.
        constexpr std::pair<const char*, int LegionLevelRow::*> Benefits[] = {{"seats", &LegionLevelRow::member},
                                                                              {"donations", &LegionLevelRow::donateMax},
                                                                              {"stamina", &LegionLevelRow::tili},
                                                                              {"rolls", &LegionLevelRow::rollingNum}};
        // Null at the highest level, where the arrow and the next value have nothing to show. The
        // current level, by contrast, is read without a check and must have a record.
        auto* next = qnLegionLevelTable.getRecord(level + 1);
        for (auto [id, value] : Benefits) {
            panel(id).text("now", qnLegionLevelTable[level].*value);
            panel(id).show("rise", next);
            if (next) panel(id).text("next", next->*value);
        }
        // These two benefits belong to parts of the guild that open later, so their panels stay
        // hidden while the part is locked.
        show("stamina", !isLegionLockNoTip(ElegionFuncType::Dinner));
        show("rolls", !isLegionLockNoTip(ElegionFuncType::Rolling));
    }

    void refreshTarget() const {
        // Points and claimed boxes both come from the donor's own week. The boxes are added in the
        // table's order.
        TargetTrack track{.points = donated().WeekDonate, .taken = donated().WeekTarget, .claim = claimBox};
        for (auto& box : qnLegionDonateTargetTable) track.targets.push_back({box.target, box.awardList});
        showTargetTrack(panel("track"), track);
    }
};
}

void showLegionDonateWnd() { openWnd<tzLegionDonateWnd>(); }
WINDOW(tzLegionDonateWnd, showLegionDonateWnd)
