// Where to get something: how much of it the player has and needs, and a row for each way to get more. There is only
// one such window; if a row asks for something else, the window switches to that.
#include "game/city/getway/way_kinds.h"
#include "game/city/getway/way_offers.h"
#include "game/city/getway/way_rows.h"
#include "game/common/foundation/self_role.h"
#include "game/common/tables/equip_tables.h"
#include "game/common/tables/player_tables.h"
#include "game/common/tables/vip_tables.h"
#include "game/common/window/count_dialog.h"
#include "game/common/window/item.h"
#include "game/common/window/item_icon.h"
#include "game/entry/channel/pay.h"
#include "game/heroes/collection/hero_handler.h"
#include "game/heroes/tips/tip_parts.h"
#include "game/offers/vip/store_price.h"
#include "game/offers/vip/vip_handler.h"

// Role experience counts as money but is treated apart: its need follows from the player's level,
// and most kinds of rows are left out for it.
static bool isRoleExp(const Wanted& wanted) {
    return wanted.type == EResourceType::Money && wanted.templateId == EMoneyType::RoleExp;
}

// The order of the checks matters. Role experience ignores a requested count, and otherwise a
// requested count beats the need derived from the type. Hero fragments with a count of 30 are
// compared with 30; with a count of 0, with what getHeroNextNeeds returns.
static std::string getCountLine(const Wanted& wanted) {
    int id = wanted.templateId;
    std::int64_t owned = getResourceByType(wanted.type, id);
    if (isRoleExp(wanted)) return getOwnedText(owned, getExpNeed(g_Self::getLevel()));
    if (wanted.itemNeed.Count) return getOwnedText(owned, wanted.itemNeed.Count);
    switch (wanted.type) {
        case EResourceType::HeroFrag: return getOwnedText(owned, g_Self::kHeroFragHandler->getHeroNextNeeds(id));
        case EResourceType::EquipFrag:
            return getOwnedText(owned, qnEquipQualityTable[qnEquipTable[id].quality].composeFragNum);
        case EResourceType::Mowen:
        case EResourceType::Flag: return "";
    }
    return getOwnedText(owned);
}

static WayRows getRows(const Wanted& wanted) {
    WayRows rows;
    std::vector<int> ways;
    if (!isRoleExp(wanted)) {
        addEquipFragRow(rows, wanted);
        addComposeRow(rows, wanted);
        addCampaignRow(rows, wanted);
    }
    std::size_t before = rows.size();  // the rows above don't replace the last way
    if (!isRoleExp(wanted)) {
        addBoardRow(rows, wanted);
        addEliteRow(rows, wanted);
        addTrialBossRows(rows, wanted);
        ways = getWaysNoForce(wanted.type, wanted.templateId);
    }
    // Adds the fixed ways without repeating one: {3, 5} and the fixed {5, 8} become {3, 5, 8}.
    if (wanted.type == EResourceType::Money)
        for (int way : getFixedWays(wanted.templateId))
            if (!std::ranges::count(ways, way)) ways.push_back(way);
    addSkillRows(rows, wanted);
    // The last way is a fallback, so this check must follow the skill rows and precede the general
    // ones. If only a compose row was added, the size still equals before and the fallback is
    // used; a board row would raise the size and prevent it.
    if (ways.empty() && rows.size() == before) ways.push_back(getLastWay(wanted.type, wanted.templateId));
    addGeneralRows(rows, wanted, ways);
    addBoxRows(rows, wanted);
    return rows;
}

// Diamonds come first and are listed once, even when they are what is wanted.
static std::vector<int> getShownMoneys(const Wanted& wanted) {
    if (wanted.type != EResourceType::Money) return {EMoneyType::Diamond, EMoneyType::Tili};
    std::vector<int> moneys{EMoneyType::Diamond};
    if (wanted.templateId != EMoneyType::Diamond) moneys.push_back(wanted.templateId);
    if (wanted.templateId == EMoneyType::BarSoldier) moneys.push_back(EMoneyType::Friendly);
    return moneys;
}

namespace {
class tzGetWayWnd : public qnBaseWnd {
public:
    tzGetWayWnd() : qnBaseWnd("city/getway", TipOptions) {
        // These events refresh the details only, so the list isn't scrolled back to the top while
        // the player reads it.
        for (Event<>* event : {&Event_Update_Data, &Event_Update_VipShopInfo})
            onEvent(*event, [this] { refreshDetail(); });
        onEvent(Event_Exchange_Money_Ack, [this] { refreshDetail(); });
    }

    void refresh(const AwardInfo& need) {
        // A hero is looked up as its fragments, but the request is stored unchanged beside the new
        // type.
        int type = need.Type == EResourceType::Hero ? EResourceType::HeroFrag : need.Type;
        // Something without a record closes the window before wanted_ changes.
        if (!getResourceRecord(type, need.Id)) return hide();
        wanted_ = {type, need.Id, need, this};
        money(getShownMoneys(wanted_));
        showAwardHead(*this, type, need.Id);
        text("text", getAwardDesc(type, need.Id));
        refreshDetail();
        list("ways").scrollTo(0);
    }

private:
    // Recomputes whatever may change while the window is open: the owned amount, the rows and the
    // offer. The offer goes by the original request, so for a hero it is looked up by the hero
    // type, not by the fragments.
    void refreshDetail() {
        text("owned", getCountLine(wanted_));
        showWayRows(*this, getRows(wanted_));
        showOffer(getGoodsId(wanted_.itemNeed.Type, wanted_.itemNeed.Id));
    }

    void showOffer(int goodsId) {
        // Goods are offered only if the handler has them and the table has a record. The price
        // below relies on this, as it dereferences the handler's entry.
        auto goods = g_Self::kVipHandler->getPathwayGoods(goodsId) ? qnVipShopTable.getRecord(goodsId) : nullptr;
        show("offer", goods);
        if (!goods) return;
        text("goodsName", goods->goodsName);
        slots("goods").fill(goods->awardList);
        text("pay", storePriceText(goodsId, g_Self::kVipHandler->getPathwayGoods(goodsId)->Price));
        onTap("pay", [goodsId] { qnChannelUtil_Pay::onPay(goodsId); });
    }

    Wanted wanted_;
};
}

// Initializing this constant registers the function that opens the window, so callers of
// showGetWayWnd don't need the class, which is private to this place.
static const bool opens =
    showGetWayWnd.by([](int type, int id, std::int64_t need) { openWnd<tzGetWayWnd>(AwardInfo{type, id, need}); });

WINDOW(tzGetWayWnd, [] { showGetWayWnd(EResourceType::Money, EMoneyType::Gold, 50'000'000); })
