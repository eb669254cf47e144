/*
 * Answers questions about the bag by going through the player's lists anew on each call, so there
 * are no counters to keep in step. The red points at the end rest on these same questions.
 * Separately, the props handler sends activation requests for coupons and skill books, once for
 * the whole list on entering the game and then for props reported as updated.
 */
#include "game/heroes/bag/item_handler.h"

#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/tables/player_tables.h"
#include "game/common/tables/resource_tables.h"
#include "game/common/window/red_point.h"
#include "game/common/window/set_handler.h"
#include "game/heroes/bag/boxes.h"

// An ExpireTm of 0 never expires. The last second still counts as valid: with ExpireTm 100, the
// props are good at 100 and expired at 101.
bool isExpired(const StackInfo& props) { return props.ExpireTm && props.ExpireTm < serverSecond(); }

// Props without a head frame give an empty list and are never new. If several frames are listed,
// the first alone decides.
static bool isNewFrame(int propsId) {
    auto& frames = headFrameOfProps[propsId];
    return !frames.empty() && !g_Self::isHeadFrameUnLocker(frames[0]->id);
}
static bool isNewStyle(int propsId) {
    auto& styles = playerStyleOfProps[propsId];
    return !styles.empty() && !g_Self::isStyleUnLocker(styles[0]->id);
}
bool isNewLook(int propsId) { return isNewFrame(propsId) || isNewStyle(propsId); }

// A coupon request names the whole count of the stack, while a skill book request names just the
// id. Other props pass through untouched, so the callers needn't filter.
static void activate(const StackInfo& props) {
    int type = qnPropsTable[props.Id].type;
    if (type == EPropsType::VoucherCoupon) send(GS_Bag_VoucherCouponActive_Req{props.Id, props.Count}, Quiet{});
    if (type == EPropsType::SkillBook) send(GS_Bag_SkillBookActive_Req{props.Id}, Quiet{});
}
ON_ACK(GS_Bag_SkillBookActive, PUT(SkillBookList), change)

qnPropsHandler::qnPropsHandler() { listeners_.on(Event_Props_Updated, activate); }
// The listener handles later updates; this pass takes care of what the player already holds when
// the game starts.
void qnPropsHandler::onAfterEnterGame() { std::ranges::for_each(*g_GameData::PropsList, activate); }
bool qnPropsHandler::bhaveExpireTmProps() const { return std::ranges::any_of(*g_GameData::PropsList, isExpired); }

qnItemHandler::qnItemHandler() {
    listeners_.on(Event_Item_New, [](int id) {
        int type = qnItemTable[id].type;
        if (type == EItemType::SRUniversalFrag) g_Self::kSetHandler->setSRUniversalGetState();
        if (type == EItemType::SSRUniversalFrag) g_Self::kSetHandler->setSSRUniversalGetState();
    });
}

// Several item ids can share one type, so their stacks are added up: 3 of one id and 4 of another
// give 7. Without a match the result is 0.
std::int64_t qnItemHandler::getItemCount(int type) const {
    std::int64_t count = 0;
    for (const StackInfo& items : *g_GameData::ItemList)
        if (qnItemTable[items.Id].type == type) count += items.Count;
    return count;
}

bool qnItemHandler::hasBox() const { return std::ranges::any_of(*g_GameData::BoxList, canOpenBox); }

// Takes the test as a plain function, so the three look questions differ in nothing else. A stack
// with a count of 0 doesn't count as owned.
static bool ownsProps(bool (*wanted)(int id)) {
    return std::ranges::any_of(*g_GameData::PropsList,
                               [&](const StackInfo& props) { return props.Count > 0 && wanted(props.Id); });
}
bool qnItemHandler::hasHeadFrameFirstNotify() const { return ownsProps(isNewFrame); }
bool qnItemHandler::hasStyleFirstNotify() const { return ownsProps(isNewStyle); }
bool qnItemHandler::hasLookNotify() const { return ownsProps(isNewLook); }
// Covers boxes and looks but not expired props, which have their own question in qnPropsHandler.
bool qnItemHandler::hasRedPoint() const { return hasBox() || hasLookNotify(); }

RED_POINT(Bag) { return g_Self::kItemHandler->hasRedPoint(); }
// Lights up for a new style as well as for a new head frame, the same condition as hasLookNotify.
RED_POINT(HeadFrame) {
    return g_Self::kItemHandler->hasStyleFirstNotify() || g_Self::kItemHandler->hasHeadFrameFirstNotify();
}
