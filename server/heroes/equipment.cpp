// A piece of equipment gets levels, stars and holes. Its values are worked out automatically.
#include "engine/base/random.h"
#include "game/common/foundation/any_of.h"
#include "game/common/tables/equip_rules.h"
#include "game/common/tables/hero_rules.h"
#include "protocol/equip.h"
#include "server/common/function.h"
#include "server/common/players.h"
#include "server/common/things.h"
#include "server/heroes/heroes.h"

// Finds the piece by its id, then checks that it is where the request says: worn by that hero in
// the place for its type, or else in the bag. A request based on outdated data is refused that
// way. Callers get the player's own piece, not a copy, so what they change stays changed.
EquipInfo& needPiece(Player& player, const EquipSlot& slot) {
    EquipInfo& piece = need(player.equip(slot.EquipId), EErrorCode::NotOwned);
    auto hero = player.findHero(slot.HeroTid);
    bool there = slot.SlotType == EEquipSlotType::Hero
                     ? hero && getWornEquip(*hero, qnEquipTable[piece.TemplateId].type).get() == &piece
                     : std::ranges::count(player.read(g_GameData::EquipList), &piece, &Ref<EquipInfo>::get);
    need(there, EErrorCode::DataChanged);
    return piece;
}

SERVE(GS_Equip_LevelUpgrade) {
    needFunction(player, EFuncType::EquipLevel);
    EquipInfo& piece = needPiece(player, req.SrcSlot);
    // The whole step is tested at once: a piece of level 38 with a Count of 3 needs a player of
    // level 41.
    need(piece.Level + req.Count <= player.level(), EErrorCode::LevelTooLow);
    for (int step = 0; step < req.Count; ++step)
        player.pay(EMoneyType::Gold, need(equipLevelCost(++piece.Level), EErrorCode::MaxLevel));
}

SERVE(GS_Equip_StarUpgrade) {
    needFunction(player, EFuncType::EquipStar);
    EquipInfo& piece = needPiece(player, req.SrcSlot);
    // The row belongs to the star to be reached; having no such row means that the piece has all
    // its stars.
    auto& next = need(qnEquipStarUpgradeTable.getRecord(piece.Star + 1), EErrorCode::MaxLevel);
    need(piece.Quality >= EQuality::Red);
    need(piece.Level >= next.equipLvl, EErrorCode::LevelTooLow);
    player.pay(next.costList(qnEquipTable[piece.TemplateId].type));
    // Enough luck makes success certain without a draw. Otherwise a rate of 30 succeeds with the
    // numbers 1 to 30 out of 100.
    bool succeeds = piece.SLucky >= next.luckyValue || random(1, 100) <= next.rate;
    piece.Star += succeeds;
    // A failed try is paid for as well, but it adds luck towards the certain success above.
    // Success uses up all the luck.
    piece.SLucky = succeeds ? 0 : piece.SLucky + LuckPerFailure;
}

// A hole tends to repeat the shape of the one before it, so five alike take some twenty tries. Players read the odds
// in the window "Reshape".
static int drawShape(const std::vector<GemHole>& holes, int index) {
    constexpr int FollowsOneIn = 3;
    static const Group layouts{qnEquipHoleTable, &EquipHoleRow::index};
    // Holes count from 1, so the one before hole 3 is holes[1]. The first hole has none before it
    // and goes straight to the layouts. The draw from the layouts may also hit the same shape,
    // which makes repeats more frequent than one in three.
    if (index > 1 && random(1, FollowsOneIn) == 1) return holes[index - 2].Shape;
    return anyOf(layouts[index])->shape;
}

SERVE(GS_Equip_HoleOpen) {
    needFunction(player, EFuncType::EquipGem);
    EquipInfo& piece = needPiece(player, req.SrcSlot);
    int index = int(piece.GemList.size()) + 1;
    need(piece.Quality >= EQuality::Purple);
    need(index <= MaxHoles, EErrorCode::LimitReached);
    need(piece.Level >= getHoleRow(index).lvl, EErrorCode::LevelTooLow);
    player.pay(EMoneyType::EquipHole, getHoleRow(index).cost);
    // The shape is drawn before the new hole joins the list, so the last entry is still the hole
    // before it.
    piece.GemList.push_back({.Index = index, .Shape = drawShape(piece.GemList, index)});
}

// At least one shape changes. Gems that no longer fit go into the bag.
SERVE(GS_Equip_HoleRefresh) {
    needFunction(player, EFuncType::EquipGem);
    EquipInfo& piece = needPiece(player, req.SrcSlot);
    need(!piece.GemList.empty());
    player.pay(EMoneyType::EquipHole, HoleRefreshCost);
    const auto before = piece.GemList;
    // Rounds that bring back exactly the old shapes are repeated at no further cost. The list
    // changes in place, so within a round each hole follows the new shape of the one before it.
    do
        for (GemHole& hole : piece.GemList) hole.Shape = drawShape(piece.GemList, hole.Index);
    while (std::ranges::equal(piece.GemList, before, {}, &GemHole::Shape, &GemHole::Shape));
    // takeGemOut() does nothing for a hole without a gem, so empty holes need no test of their
    // own.
    for (GemHole& hole : piece.GemList)
        if (qnGemTable[hole.GemTid].gemShape != hole.Shape) takeGemOut(player, hole);
    // Gems may just have left the piece, so its values are worked out again before it goes into
    // the answer.
    workOut(piece);
    ack.Equip = makeRef(piece);
}

// The first hero's helmet is nearly finished, and the armour has just been started.
RICH_ROLE(equipment) {
    auto redden = [&](int type, int level, int star, std::vector<int> shapes) {
        HeroInfo& hero = *player.hero(qnHeroTable.begin()->id);
        EquipInfo& piece = *getWornEquip(hero, type);
        auto red = std::ranges::find_if(qnEquipTable, [&](const EquipRow& row) {
            return row.quality == EQuality::Red && row.fits(type, templateOf(hero).heroType);
        });
        // The new piece takes over the place and the EquipId of the worn one, so the hero goes on
        // wearing it.
        piece = makeEquip(piece.EquipId, red->id);
        piece.Level = level;
        piece.Star = star;
        for (int shape : shapes) piece.GemList.push_back({.Index = int(piece.GemList.size()) + 1, .Shape = shape});
    };
    redden(EEquipType::Helmet, 75, 11, {5, 2, 4, 4, 1});
    redden(EEquipType::Armor, 70, 4, {2, 5, 4});
}
