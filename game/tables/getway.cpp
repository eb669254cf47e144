/*
 * Collects the ways to get an item, keyed by resource type and id. Table rows report theirs
 * through obtainable, a player's own come through PlayerWays, and both land in the one map that
 * getWays reads.
 */
#include "game/tables/getway.h"

#include "protocol/enums.h"

static std::map<std::pair<int, int>, std::vector<GetWayEntry>>& allWays() {
    static std::map<std::pair<int, int>, std::vector<GetWayEntry>> ways;
    return ways;
}

static void add(GetWayEntry entry) {
    // Ways to a whole hero are filed under HeroFrag, so a lookup has to ask for HeroFrag.
    if (entry.itemType == EResourceType::Hero) entry.itemType = EResourceType::HeroFrag;
    auto& ways = allWays()[{entry.itemType, entry.itemId}];
    // An ownerless way covers later ones of its type; an owned one covers only its own owner's.
    auto sameWay = [&](auto& way) { return way.wayType == entry.wayType && (!way.owner || way.owner == entry.owner); };
    if (entry.forceId || entry.levelId || std::none_of(ways.begin(), ways.end(), sameWay)) ways.push_back(entry);
}

void obtainable(int wayType, const AwardInfo& award, int forceId, int levelId) {
    if (award.Type) add({wayType, forceId, levelId, award.Type, award.Id});
}

const std::vector<GetWayEntry>& getWays(int itemType, int id) {
    static const std::vector<GetWayEntry> none;
    auto found = allWays().find({itemType, id});
    return found == allWays().end() ? none : found->second;
}

void PlayerWays::add(int wayType, const AwardInfo& award) {
    ::add({.wayType = wayType, .itemType = award.Type, .itemId = award.Id, .owner = this});
}

void PlayerWays::clear() {
    for (auto& [item, ways] : allWays()) std::erase_if(ways, [this](auto& way) { return way.owner == this; });
}
