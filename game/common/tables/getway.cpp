/*
 * Keeps one shared index from item type and id to the ways of getting that item. Table rows and
 * the players' own ways both enter it through the same static `add`, which files heroes as
 * fragments and drops repeats. `getWays` reads a list from it, and the functions below choose from
 * that list by the player's progress. Lists are returned by reference, so a later `add` or `clear`
 * changes what a caller holds.
 */
#include "game/common/tables/getway.h"

#include "protocol/enums.h"

// The map is built on the first call, so it exists even for callers that run during static
// initialization.
static std::map<std::pair<int, int>, std::vector<GetWayEntry>>& allWays() {
    static std::map<std::pair<int, int>, std::vector<GetWayEntry>> ways;
    return ways;
}

static void add(GetWayEntry entry) {
    // Lookups must therefore ask for HeroFrag with the hero's id; nothing is filed under Hero.
    if (entry.itemType == EResourceType::Hero) entry.itemType = EResourceType::HeroFrag;
    auto& ways = allWays()[{entry.itemType, entry.itemId}];
    // A way without an owner holds for everybody and makes a later repeat needless. A player's own
    // way only blocks repeats by that same player.
    auto sameWay = [&](auto& way) { return way.wayType == entry.wayType && (!way.owner || way.owner == entry.owner); };
    // Entries that name a place are all kept, because the functions below have to compare places.
    if (entry.forceId || entry.levelId || std::none_of(ways.begin(), ways.end(), sameWay)) ways.push_back(entry);
}

void obtainable(int wayType, const AwardInfo& award, int forceId, int levelId) {
    // Type 0 marks an empty award, which has no item to list.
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
    // Entries point at their owner, so they must go before it does; the destructor relies on this.
    // Ways from tables have a null owner and stay.
    for (auto& [item, ways] : allWays()) std::erase_if(ways, [this](auto& way) { return way.owner == this; });
}

// The highest place that the player has reached, or else the lowest of all.
static const GetWayEntry* bestReached(const std::vector<GetWayEntry>& ways, int wayType, int forceId, int reached) {
    const GetWayEntry* best = nullptr;
    for (auto& way : ways) {
        // A `forceId` of 0 accepts every place of this way type.
        if (way.wayType != wayType || (forceId && way.forceId != forceId)) continue;
        bool open = way.levelId <= reached, bestOpen = best && best->levelId <= reached;
        // With levels 15, 5, 10, 20 and 12 reached, 15 is taken first, 5 replaces it as the first
        // open one, 10 beats 5, and 20 is passed over. With 3 reached, 5 wins as the lowest.
        if (!best || (open ? !bestOpen || way.levelId > best->levelId : !bestOpen && way.levelId < best->levelId))
            best = &way;
    }
    return best;
}

int getWaysMaxForce(int itemType, int id, const std::function<ForceLevelState(int levelId)>& stateOf) {
    // Levels that can be swept come first, then passed ones; of either, the last one pays best. Of the rest, the first
    // one is nearest.
    auto rank = [&](int level) {
        auto state = stateOf(level);
        // Pairs compare by class first: level 4 with three stars beats level 9 merely passed.
        // Negation turns the order round, so that of unpassed 7 and 9, -7 wins.
        return std::pair(state.threeStars ? 2
                         : state.passed   ? 1
                                          : 0,
                         state.threeStars || state.passed ? level : -level);
    };
    int best = 0;
    for (auto& way : getWays(itemType, id))
        if (way.wayType == EItemGetWayType::GetWay_ForceAward && (!best || rank(way.levelId) > rank(best)))
            best = way.levelId;
    return best;
}

int getWaysForceElite(int itemType, int id, int reachedLevelId) {
    auto way = bestReached(getWays(itemType, id), EItemGetWayType::GetWay_ForceElite, 0, reachedLevelId);
    return way ? way->levelId : 0;
}

std::vector<GetWayEntry> getWaysTrialBosss(int itemType, int id, const std::function<int(int bossId)>& layerOf) {
    std::set<int> bosses;
    auto& ways = getWays(itemType, id);
    for (auto& way : ways)
        if (way.wayType == EItemGetWayType::GetWay_TrialBoss) bosses.insert(way.forceId);
    std::vector<GetWayEntry> best;
    // Each boss in the set came from an entry in this list, so there is a result to dereference.
    // The set yields one entry per boss, by ascending id.
    for (int boss : bosses) best.push_back(*bestReached(ways, EItemGetWayType::GetWay_TrialBoss, boss, layerOf(boss)));
    return best;
}

int getWaysMaxMonopoly(int itemType, int id) {
    int first = 0;
    for (auto& way : getWays(itemType, id))
        if (way.wayType == EItemGetWayType::GetWay_Monopoly && (!first || way.forceId < first)) first = way.forceId;
    return first;
}
