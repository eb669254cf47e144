/*
 * Sends the upgrade requests for equipment and ties each server answer to what follows it. A
 * request starts with a check of level and cost here, so that a hopeless one ends in a message to
 * the player and isn't sent. For most answers the change is applied to the game data first;
 * windows, events and celebrations come after it, since they look up the updated piece. Some
 * answers hold their awards back until an effect has played, and calculated previews are only
 * passed on for display.
 */
#include "game/heroes/equipment/equip_messages.h"

#include "game/common/awards/awards.h"
#include "game/common/foundation/self_role.h"
#include "game/common/window/bubble.h"
#include "game/common/window/news.h"
#include "game/heroes/equipment/equip_handler.h"
#include "game/heroes/equipment/openers.h"
#include "game/heroes/growth/growth_parts.h"
#include "game/heroes/tips/tips.h"
#include "protocol/hero_wear.h"

// A wearer of 0 means the bag, and the slot then carries no hero. The piece's id is filled in
// either way.
EquipSlot slotOf(int heroTid, const std::string& equipId) {
    if (heroTid > 0) return {.SlotType = EEquipSlotType::Hero, .HeroTid = heroTid, .EquipId = equipId};
    return {.SlotType = EEquipSlotType::Bag, .EquipId = equipId};
}

void sendEquipStarUpgrade(const EquipSlot& slot) {
    // The piece as it is before the upgrade travels with the request, and celebrateNewStar later
    // compares it with the new state. This works only as long as an update leaves the old object
    // unchanged.
    send(GS_Equip_StarUpgrade_Req{slot, g_Self::kEquipHandler->getEquipById(slot.EquipId).equip});
}

// Checks the level, then all the costs, and sends one try. With repeats set and enough stars, the
// window for automatic tries opens after this first one.
void tryEquipStar(int heroTid, const EquipInfo& piece, bool repeats) {
    auto& next = qnEquipStarUpgradeTable[piece.Star + 1];
    if (piece.Level < next.equipLvl) return g_Bubble.bubbleInfo(11913, next.equipLvl);  // "Needs equipment Lv.%d"
    if (!affordAll(next.costList(qnEquipTable[piece.TemplateId].type))) return;
    sendEquipStarUpgrade(slotOf(heroTid, piece.EquipId));
    if (repeats && piece.Star >= AutoStarFrom) showEquipAutoStarWnd(heroTid, piece.EquipId);
}

void raiseWorn(const HeroInfo& hero) {
    std::vector<int> costs;
    // Collects the price of the next level for each worn piece below the player's level. An empty
    // list therefore means that nothing can rise, whatever the gold.
    for (auto& worn : hero.EquipList)
        if (worn.Equip && worn.Equip->Level < g_Self::getLevel())
            costs.push_back(qnEquipLevelUpgradeTable[worn.Equip->Level + 1].cost);
    if (costs.empty()) return g_Bubble.bubbleInfo(10315);  // "The level can't go above your own. Raise yours first!"
    // Gold for the cheapest step is enough to ask: with prices of 300 and 500, 400 gold sends the
    // request.
    if (afford(EMoneyType::Gold, std::ranges::min(costs))) send(GS_Hero_EquipUpgrade_Req{hero.HeroBaseInfo.TemplateId});
}

// The most tries the next star can take: the failures that fill the luck, rounded up, plus the try
// that then succeeds. If a failure gave 10 luck and 25 were missing, that would be (25 + 9) / 10 +
// 1 = 4. With full luck it is 1, which showStar treats as certain.
int getStarTries(const EquipInfo& piece) {
    int missing = std::max(0, qnEquipStarUpgradeTable[piece.Star + 1].luckyValue - piece.SLucky);
    return (missing + LuckPerFailure - 1) / LuckPerFailure + 1;
}

static void celebrateNewStar(const GS_Equip_StarUpgrade_Ack&, const GS_Equip_StarUpgrade_Req& req) {
    if (!req.lastEquip) return;
    auto piece = g_Self::kEquipHandler->getEquipById(req.lastEquip->EquipId).equip;
    // A failed try is also answered, but leaves the stars as they were, so it passes without a
    // celebration. Only a real gain shows the new star and closes the window for automatic tries.
    if (!piece || piece->Star <= req.lastEquip->Star) return;
    showEquipStarWnd(*req.lastEquip, *piece);
    hideEquipAutoStarWnd();
}

static void celebrateRing(const GS_Equip_HoleRefresh_Ack& ack) {
    // Celebrates only when every one of the MaxHoles holes is linked.
    if (ack.Equip && isAddition(ack.Equip->GemList) == MaxHoles) showChatHole5InfoWnd(*ack.Equip);
}

// Delays the awards until an effect has played.
static auto changeAfter(float seconds) {
    return [seconds](const Changed& ack) {
        // The delay needs a name: it has to live while change hands out the awards, and it ends
        // with this scope.
        AwardDelay later(seconds);
        change(ack);
    };
}
constexpr float ComposeSeconds = 1, SmeltSeconds = 1.5f;

ON_ACK(GS_Equip_LevelUpgrade, change)
ON_ACK(GS_Equip_StarUpgrade, change, &celebrateNewStar, Event_WS_Equip_StarUpgrade_Ack)
ON_ACK(GS_Equip_Compose, change, Event_WS_Equip_Compose_Ack)
ON_ACK(GS_Equip_HoleOpen, change)
ON_ACK(GS_Equip_HoleRefresh, change, celebrateRing, Event_WS_Equip_HoleRefresh_Ack)
ON_ACK(GS_Equip_GemSet, change)
ON_ACK(GS_Equip_GemRemove, change)
ON_ACK(GS_Equip_GemCompose, changeAfter(ComposeSeconds), Event_GemEquipCompose_Ack)
ON_ACK(GS_Hero_EquipGemSet, change)
ON_ACK(GS_Hero_EquipGemRemove, change)

ON_ACK(GS_Gem_Compose, [](auto& ack, auto& req) {
    // Only a compose with index 0 waits for the effect; any other index gets its awards at once.
    changeAfter(req.composeIndex ? 0 : ComposeSeconds)(ack);
    // The change is already applied by now. What is missing is the gem to name in the event, so
    // only the event is dropped.
    if (!ack.AwardList || ack.AwardList->empty()) return warning("a composed gem is not named");
    Event_GemCompose_Ack.send(ack.AwardList->front().Id, req.composeIndex);
})
ON_ACK(GS_Gem_ComposeCalc, [](auto& ack, auto& req) { showGemPreviewWnd(ack.AwardList, req.composeIndex); })
ON_ACK(GS_Gem_Cast, change, [](auto& ack, auto& req) {
    // The answer and the cast info are copied into the closure, because it may run long after this
    // handler has returned.
    news([=, info = req.castInfo] { showGemCastWnd(ack, info); }, OfTap{});  // the choice comes, however late
})
ON_ACK(GS_Gem_CastConfirm, change)
ON_ACK(GS_Gem_EquipCastConfirm, change)
ON_ACK(GS_Gem_Decompose, change)
ON_ACK(GS_Gem_Collect, PUT(GemCollectList), Event_GemCollect_Ack)

ON_ACK(GS_Bag_ItemCompose, change)
ON_ACK(GS_Bag_ComposeBoxOpen, change, Event_Bag_ComposeBoxOpen_Ack)

ON_ACK(GS_Smelt_HeroFrag, changeAfter(SmeltSeconds), Event_Smelt_HeroFrag_Ack)
ON_ACK(GS_Smelt_EquipMeltCalc,
       [](auto& ack, auto& req) { Event_Smelt_EquipMeltCalc_Ack.send(req.preview, ack.AwardList); })
ON_ACK(GS_Smelt_EquipMeltConfirm, changeAfter(SmeltSeconds), Event_Smelt_EquipFrag_Ack)
ON_ACK(GS_Smelt_EquipFragMelt, changeAfter(SmeltSeconds), Event_Smelt_EquipFrag_Ack)
ON_ACK(GS_Smelt_EquipInherit, change)
ON_ACK(GS_Bag_MowenDecompose, change, Event_MowenDecompose_Ack)
