// Gems are set into holes and taken out, combined into higher ones, and recast to get other effects.
#include "game/common/foundation/any_of.h"
#include "game/common/tables/common_tables.h"
#include "game/common/tables/equip_rules.h"
#include "protocol/equip.h"
#include "protocol/gem.h"
#include "server/common/function.h"
#include "server/heroes/heroes.h"

namespace {
struct Recast {  // paid for, but neither accepted nor replaced by another yet
    int SrcTid = 0, DstTid = 0;
    FIELDS(Recast, SrcTid, DstTid)
};
}
static const Kept<Recast> pendingRecast{"GemRecast"};

static AwardList one(int gem) { return {{EResourceType::Gem, gem, 1}}; }
// An unknown id ends the request here, so callers can use the row without a test.
static const GemRow& needGem(int id) { return need(qnGemTable.getRecord(id)); }

// Requests count holes from 1. The reference points into the piece's own list, so it holds only
// until a hole is added there.
static GemHole& needHole(Player& player, const EquipSlot& slot, int index) {
    needFunction(player, EFuncType::EquipGem);
    auto& holes = needPiece(player, slot).GemList;
    need(index >= 1 && index <= std::ssize(holes));
    return holes[index - 1];
}

void takeGemOut(Player& player, GemHole& hole) {
    // The hole is emptied as the gem is handed over, so the gem isn't in two places. A GemTid of 0
    // is an empty hole and gives nothing.
    if (hole.GemTid) player.give(one(std::exchange(hole.GemTid, 0)), false);
}

static void setGem(Player& player, GemHole& hole, int gem) {
    need(needGem(gem).gemShape == hole.Shape);
    // The new gem is paid before the old one returns to the bag, so a gem can't be replaced by
    // itself: the player needs another one of its kind.
    player.pay(one(gem));
    takeGemOut(player, hole);
    hole.GemTid = gem;
}

// The highest level comes first, a gem's type being its level, and equal levels keep the order of
// the bag. GS_Hero_EquipGemSet and GS_Gem_ComposeCalc depend on this order. The pointers lead to
// rows of the table, so they stay valid while the bag changes.
static std::vector<const GemRow*> ownedGems(const Player& player, int shape) {
    std::vector<const GemRow*> gems;
    for (auto& stack : player.read(g_GameData::GemList))
        if (auto& gem = qnGemTable[stack.Id]; gem.gemShape == shape && stack.Count > 0) gems.push_back(&gem);
    std::ranges::stable_sort(gems, std::greater{}, &GemRow::type);
    return gems;
}

// Draws among all gems of this level and shape, leaving out the one given as but. If none remains,
// the request ends with MaxLevel, as it does for a level above the highest.
static int drawGem(int level, int shape, int but = 0) {
    std::vector<int> ids;
    for (auto& gem : qnGemTable)
        if (gem.type == level && gem.gemShape == shape && gem.id != but) ids.push_back(gem.id);
    need(!ids.empty(), EErrorCode::MaxLevel);
    return anyOf(ids);
}

SERVE(GS_Equip_GemSet) { setGem(player, needHole(player, req.SrcSlot, req.Index), req.GemTid); }

SERVE(GS_Equip_GemRemove) {
    GemHole& hole = needHole(player, req.SrcSlot, req.Index);
    need(hole.GemTid != 0);
    takeGemOut(player, hole);
}

SERVE(GS_Hero_EquipGemSet) {
    needFunction(player, EFuncType::EquipGem);
    need(req.Type == EGemSetType::Empty);
    // Fills the empty holes, each with the highest gem in the bag that suits the piece. The bag is
    // read again for each hole, because setGem() has used a gem up: with a single gem of level 9,
    // the next hole of that shape gets a lower one.
    for (auto& worn : needHero(player, req.TemplateId).EquipList)
        for (GemHole& hole : need(worn.Equip.get()).GemList)
            for (auto gem : ownedGems(player, hole.Shape))
                if (!hole.GemTid && gemSuits(*gem, qnEquipTable[worn.Equip->TemplateId])) setGem(player, hole, gem->id);
}

SERVE(GS_Hero_EquipGemRemove) {
    for (auto& worn : needHero(player, req.TemplateId).EquipList)
        for (GemHole& hole : need(worn.Equip.get()).GemList) takeGemOut(player, hole);
}

SERVE(GS_Equip_GemCompose) {
    GemHole& hole = needHole(player, req.SrcSlot, req.Index);
    auto& main = needGem(hole.GemTid);
    // The gem in the hole is one of the GemsPerLevel that are needed, so the bag supplies one
    // fewer.
    need(req.GemList.size() == GemsPerLevel - 1);
    for (int material : req.GemList) {
        need(isSameKind(needGem(material), main));
        // Paid one at a time, so an id that is listed twice takes two gems.
        player.pay(one(material));
    }
    hole.GemTid = drawGem(main.type + 1, main.gemShape);
    ack.AwardList = one(hole.GemTid);
}

SERVE(GS_Gem_Compose) {
    AwardList materials = costOf(EResourceType::Gem, req.GemList);
    need(!materials.empty());
    player.pay(materials);
    int shape = needGem(materials.front().Id).gemShape, level = 1;
    std::int64_t worth = 0;
    // The total worth decides the level. If the levels were worth 1, 3 and 9, two gems worth 3 and
    // three worth 1 would make 9, and so level 3.
    for (auto& material : materials) worth += gemWorth(needGem(material.Id).type) * material.Count;
    while (gemWorth(level) < worth) ++level;
    // The sum must fit exactly; with those numbers, a total of 8 is refused instead of being
    // rounded up to 9.
    need(gemWorth(level) == worth);
    // The materials must share the first one's shape and lie below the new level. Otherwise a
    // single gem, whose worth already fits its own level, could be swapped for another of that
    // level.
    for (auto& material : materials) need(needGem(material.Id).gemShape == shape && needGem(material.Id).type < level);
    player.give(one(drawGem(level, shape)));
}

// Uses as few gems as possible.
SERVE(GS_Gem_ComposeCalc) {
    // Proposes materials without paying them. What it finds has one shape, lower levels and the
    // exact worth, as GS_Gem_Compose demands.
    need(req.Level > 1 && req.Level <= EGemType::MaxNum);
    std::int64_t missing = gemWorth(req.Level);
    for (auto gem : ownedGems(player, req.Shape)) {
        if (gem->type >= req.Level) continue;
        // Takes as many of the higher gems as fit before it goes on to lower ones. With 9 missing,
        // two gems worth 3 and five worth 1, it takes both of the first and three of the others.
        auto count = std::min(player.count(EResourceType::Gem, gem->id), missing / gemWorth(gem->type));
        insertAward(ack.AwardList, {EResourceType::Gem, gem->id, count});
        missing -= count * gemWorth(gem->type);
    }
    need(missing == 0, EErrorCode::ItemNotEnough);
}

// Only gems of the highest level that aren't favourites.
static const GemRow& needSpareTopGem(const Player& player, int id) {
    need(needGem(id).type == EGemType::MaxNum);
    need(!std::ranges::count(player.read(g_GameData::GemCollectList), id), EErrorCode::Locked);
    return needGem(id);
}

// Looks in the bag, in the spare equipment and in what the heroes wear. Gems in holes count too,
// since GS_Gem_EquipCastConfirm can recast them where they are.
static bool ownsGem(const Player& player, int id) {
    auto holds = [=](const Ref<EquipInfo>& piece) {
        return piece && std::ranges::count(piece->GemList, id, &GemHole::GemTid);
    };
    auto wears = [&](auto& hero) { return std::ranges::any_of(hero->EquipList, holds, &HeroEquipInfo::Equip); };
    return player.count(EResourceType::Gem, id) > 0 || std::ranges::any_of(player.read(g_GameData::EquipList), holds) ||
           std::ranges::any_of(player.read(g_GameData::HeroList), wears);
}

SERVE(GS_Gem_Cast) {
    auto& gem = needSpareTopGem(player, req.TemplateId);
    need(gem.buffId != 0);
    need(ownsGem(player, gem.id), EErrorCode::NotOwned);
    player.pay({gameCommonTable->gem.castCost});
    ack.SrcTid = gem.id;
    // The gem itself is left out of the draw, so a paid recast offers a different one.
    ack.DstTid = drawGem(gem.type, gem.gemShape, gem.id);
    player[pendingRecast] = {ack.SrcTid, ack.DstTid};
}

// What the gem was recast into. It can be taken only once.
static int takeRecast(Player& player, int gem) {
    // The offer is cleared before it is compared, so a second confirmation finds nothing to take.
    Recast recast = std::exchange(player[pendingRecast], {});
    // DstTid is 0 when nothing is pending. Without that test an empty hole, whose GemTid is 0 too,
    // would match the empty offer.
    need(recast.DstTid && recast.SrcTid == gem, EErrorCode::DataChanged);
    return recast.DstTid;
}

SERVE(GS_Gem_CastConfirm) {
    // The request must name the gem that was really drawn, so a client can't choose its own.
    need(takeRecast(player, req.SrcTid) == req.DstTid, EErrorCode::DataChanged);
    player.pay(one(req.SrcTid));
    player.give(one(req.DstTid));
}

SERVE(GS_Gem_EquipCastConfirm) {
    GemHole& hole = needHole(player, req.SrcSlot, req.Index);
    // The gem changes inside the hole and doesn't pass through the bag. The shape still fits,
    // because GS_Gem_Cast draws among gems of the same shape.
    hole.GemTid = takeRecast(player, hole.GemTid);
}

SERVE(GS_Gem_Decompose) {
    // The gem is paid from the bag, so one that sits in a hole must be taken out first.
    player.pay(one(needSpareTopGem(player, req.TemplateId).id));
    player.give({gameCommonTable->gem.decompose});
}

SERVE(GS_Gem_Collect) {
    auto& favourites = player[g_GameData::GemCollectList];
    // Removed whether it is to be marked or not, so marking a favourite again moves it to the end
    // of the list and doesn't enter it twice.
    std::erase(favourites, needGem(req.TemplateId).id);
    if (req.Collect == ETrueORFalse::True) favourites.push_back(req.TemplateId);
    ack.GemCollectList = favourites;
}
