// Putting equipment and runes on heroes and taking them off. Whatever is replaced goes into the bag.
#include "game/common/tables/equip_rules.h"
#include "game/common/tables/hero_rules.h"
#include "protocol/formation.h"
#include "protocol/hero_wear.h"
#include "server/common/function.h"
#include "server/heroes/heroes.h"

namespace {

// Both kinds work alike, but have different names.
struct Equipment {
    using Piece = Ref<EquipInfo>;
    // These members are what the templates below use to handle either kind: the resource type, the
    // bag, the table, the hero's list and the piece within an entry of it.
    static constexpr int type = EResourceType::Equip;
    static constexpr auto& bag = g_GameData::EquipList;
    static constexpr auto& table = qnEquipTable;
    static constexpr auto worn = &HeroInfo::EquipList;
    static constexpr auto piece = &HeroEquipInfo::Equip;
    // Takes a piece or a slot from a request, since both call their id by the same name.
    static const std::string& id(const auto& pieceOrSlot) { return pieceOrSlot.EquipId; }
    // Called only for its effect on the player's record of the piece; the result is dropped.
    static void changed(Player& player, const std::string& id) { player.equip(id); }
};
struct Runes {
    using Piece = Ref<MowenInfo>;
    static constexpr int type = EResourceType::Mowen;
    static constexpr auto& bag = g_GameData::MowenList;
    static constexpr auto& table = qnMowenTable;
    static constexpr auto worn = &HeroInfo::MowenList;
    static constexpr auto piece = &HeroMowenInfo::Mowen;
    static const std::string& id(const auto& pieceOrSlot) { return pieceOrSlot.MowenId; }
    static void changed(Player& player, const std::string& id) { player.rune(id); }
};

}

// Moves the worn pieces that `chosen` accepts into the bag and keeps the others in their old
// order. Entries without a piece are dropped.
template <class Kind>
static void takeOff(Player& player, HeroInfo& hero, auto chosen) {
    // The list is moved out first, because kept entries are pushed back into it during the loop.
    for (auto& entry : std::exchange(hero.*Kind::worn, {})) {
        auto piece = entry.*Kind::piece;
        if (!piece) continue;
        if (!chosen(*piece)) {
            (hero.*Kind::worn).push_back(entry);
            continue;
        }
        player[Kind::bag].push_back(piece);
        Kind::changed(player, Kind::id(*piece));
    }
}

static constexpr auto everything = [](auto&) { return true; };

// `piece` must be in the bag.
template <class Kind>
static void putOn(Player& player, HeroInfo& hero, typename Kind::Piece piece) {
    // Whether the piece fits is checked before anything moves.
    auto& row = Kind::table[piece->TemplateId];
    need(row.fits(templateOf(hero).heroType), EErrorCode::HeroCannot);
    // `piece` is held by value, so it can still be used after it has left the bag.
    player.remove(Kind::type, Kind::id(*piece));
    // Clearing the same type first keeps a hero to one piece of each type.
    takeOff<Kind>(player, hero, [&](auto& old) { return Kind::table[old.TemplateId].type == row.type; });
    (hero.*Kind::worn).push_back({row.type, Kind::id(*piece), piece});
}

// Finds only pieces that nobody wears, as putOn takes a piece out of the bag. Gives null if there
// is none.
template <class Kind>
static typename Kind::Piece inBag(const Player& player, const std::string& id) {
    for (auto& piece : player.read(Kind::bag))
        if (Kind::id(*piece) == id) return piece;
    return nullptr;
}

// Pieces always move through the bag. A hero who loses a piece to another gets that hero's old one, if it fits.
template <class Kind>
static void wear(Player& player, const auto& from, const auto& to) {
    const std::string& id = Kind::id(from);
    bool fromHero = from.SlotType == EEquipSlotType::Hero, toHero = to.SlotType == EEquipSlotType::Hero;
    need(fromHero || toHero);
    // A piece said to be on a hero but lying in the bag means that the client's picture is out of
    // date.
    need(!fromHero || !inBag<Kind>(player, id), EErrorCode::DataChanged);
    if (fromHero)
        takeOff<Kind>(player, needHero(player, from.HeroTid), [&](auto& piece) { return Kind::id(piece) == id; });
    // By now the piece is in the bag wherever it came from. If the named hero wasn't wearing it,
    // nothing was taken off and the search fails.
    auto piece = inBag<Kind>(player, id);
    need(piece != nullptr, EErrorCode::NotOwned);
    if (toHero) putOn<Kind>(player, needHero(player, to.HeroTid), piece);
    if (!fromHero || !toHero) return;
    HeroInfo& giver = needHero(player, from.HeroTid);
    // When hero A gives sword s to hero B, who wears t, putOn has just sent t to the bag, where it
    // is found for A.
    auto old = inBag<Kind>(player, Kind::id(to));
    if (old && Kind::table[old->TemplateId].fits(templateOf(giver).heroType)) putOn<Kind>(player, giver, old);
}

void undress(Player& player, HeroInfo& hero) {
    takeOff<Equipment>(player, hero, everything);
    takeOff<Runes>(player, hero, everything);
}

SERVE(GS_Hero_EquipWear) { wear<Equipment>(player, req.SrcSlot, req.DstSlot); }
SERVE(GS_Hero_EquipTakeoff) { takeOff<Equipment>(player, needHero(player, req.TemplateId), everything); }
SERVE(GS_Hero_MowenTakeoff) { takeOff<Runes>(player, needHero(player, req.TemplateId), everything); }
SERVE(GS_Hero_MowenWear) {
    needFunction(player, EFuncType::Mowen);
    wear<Runes>(player, req.SrcSlot, req.DstSlot);
}

static std::int64_t gemsIn(const EquipInfo& piece) {
    std::int64_t worth = 0;
    for (auto& hole : piece.GemList)
        if (hole.GemTid) worth += gemWorth(qnGemTable[hole.GemTid].type);
    return worth;
}

// The highest quality wins, then a piece made for this hero, then the one with the most fight value, and then one that
// isn't made for another fighter. Gems move along with their holes, or the better piece would be worth less than the
// old one.
SERVE(GS_Hero_EquipTakeon) {
    HeroInfo& hero = needHero(player, req.TemplateId);
    auto& team = player.read(g_GameData::BattleLayout).Layout;
    // Tuples compare from left to right, so each value matters only when those before it are
    // equal. The last one is true if nobody in the team is among the heroes the piece is made for.
    auto worth = [&](const EquipInfo& piece) {
        auto& madeFor = qnEquipTable[piece.TemplateId].fateHero;
        bool fated = std::ranges::count(madeFor, req.TemplateId);
        return std::tuple(piece.Quality, fated, piece.FV, std::ranges::find_first_of(madeFor, team) == madeFor.end());
    };
    for (int slot = EEquipType::Weapon; slot <= EEquipType::Boots; ++slot) {
        // Starting from the worn piece and asking for strictly more means that a tie changes
        // nothing.
        auto worn = getWornEquip(hero, slot), best = worn;
        for (auto& piece : player.read(g_GameData::EquipList))
            if (qnEquipTable[piece->TemplateId].fits(slot, templateOf(hero).heroType) &&
                (!best || worth(*piece) > worth(*best)))
                best = piece;
        if (best == worn) continue;
        // Whole gem lists are swapped, holes included, so this is done only if the new piece
        // doesn't end up with fewer holes than it had.
        if (worn && gemsIn(*worn) > gemsIn(*best) && worn->GemList.size() >= best->GemList.size())
            std::swap(player.equip(worn->EquipId)->GemList, player.equip(best->EquipId)->GemList);
        putOn<Equipment>(player, hero, best);
    }
}

// The first of equally low pieces, or null if the hero wears none.
static EquipInfo* lowestPiece(HeroInfo& hero) {
    EquipInfo* lowest = nullptr;
    for (auto& worn : hero.EquipList)
        if (worn.Equip && (!lowest || worn.Equip->Level < lowest->Level)) lowest = worn.Equip.get();
    return lowest;
}

// Always raises the lowest piece next, up to the player's own level.
SERVE(GS_Hero_EquipUpgrade) {
    needFunction(player, EFuncType::EquipLevel);
    HeroInfo& hero = needHero(player, req.TemplateId);
    // Null once the lowest piece has reached the player's level, and then all the others have too.
    auto nextCost = [&] {
        int level = need(lowestPiece(hero), EErrorCode::NotOwned).Level;
        return level < player.level() ? equipLevelCost(level + 1) : nullptr;
    };
    need(nextCost() != nullptr, EErrorCode::MaxLevel);
    std::int64_t gold = player.count(EResourceType::Money, EMoneyType::Gold), spent = 0;
    // The first level is taken without looking at the gold, which leaves a shortage to player.pay.
    // Further levels must fit: with 250 gold and costs of 100, 100 and 120 it stops after two and
    // pays 200.
    do {
        spent += *nextCost();
        ++lowestPiece(hero)->Level;
    } while (nextCost() && spent + *nextCost() <= gold);
    player.pay(EMoneyType::Gold, spent);
}
