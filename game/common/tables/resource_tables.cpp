/*
 * Looks up possessions by type and id, and calculates with their tables: purchase prices, box
 * contents and odds, rune names and flag upgrades. Box pools are read in two directions.
 * getRandBoxPool goes from a pool to what can be drawn, and getRateString builds on it, while
 * getBoxRecords goes from a thing back to the boxes that list it. Returned pointers refer to the
 * table rows themselves, so nobody has to free them.
 */
#include "game/common/tables/resource_tables.h"

#include "game/common/tables/equip_tables.h"
#include "game/common/text/percent.h"

// Fragments share the row of the equipment or hero they belong to. Types without a case give null.
const ResourceRow* getResourceRecord(int resourceType, int id) {
    switch (resourceType) {
        // Id 0 stands for no currency and needs its own check, since the address of a reference is
        // never null.
        case EResourceType::Money: return id ? &qnMoneyTable[id] : nullptr;
        case EResourceType::Props: return qnPropsTable.getRecord(id);
        case EResourceType::Item: return qnItemTable.getRecord(id);
        case EResourceType::Box: return qnBoxTable.getRecord(id);
        case EResourceType::Gem: return qnGemTable.getRecord(id);
        case EResourceType::Mowen: return qnMowenTable.getRecord(id);
        case EResourceType::Flag: return qnFlagTable.getRecord(id);
        case EResourceType::Equip:
        case EResourceType::EquipFrag: return qnEquipTable.getRecord(id);
        case EResourceType::Hero:
        case EResourceType::HeroFrag: return qnHeroTable.getRecord(id);
    }
    return nullptr;
}

// Steps count from 1. With prices 10, 20 and 50, step 2 costs 20 and step 9 still 50. The test for
// an empty list must come first, because the clamp needs an upper bound of at least 1.
int MoneyExchangeRow::costOf(int step) const {
    return cost.empty() ? -1 : cost[std::clamp<std::size_t>(step, 1, cost.size()) - 1];
}

// Adds up listed prices first, then the repeated last one. With prices 10, 20 and 50, one bought
// and four wanted, two are listed (20 + 50) and two more cost 50 each: 170. The count must not be
// negative. An empty list gives 0 here, not -1.
std::int64_t MoneyExchangeRow::costOf(int boughtToday, int count) const {
    std::int64_t sum = 0;
    int listed = std::clamp(int(cost.size()) - boughtToday, 0, count);
    for (int i = 0; i < listed; ++i) sum += cost[boughtToday + i];
    return cost.empty() ? 0 : sum + std::int64_t(count - listed) * cost.back();
}

// Pays the listed prices one by one, then divides the rest by the last price. With prices 10, 20
// and 50, one bought and 200 owned, 20 and 50 leave 130, enough for two more at 50: four in all.
int MoneyExchangeRow::affordable(int boughtToday, std::int64_t owned) const {
    int count = 0;
    std::size_t step = boughtToday;
    for (; step < cost.size() && cost[step] <= owned; ++step, ++count) owned -= cost[step];
    // Stops here if a listed price was too high or no price repeats. A last price of 0 must not
    // reach the division below.
    if (step < cost.size() || cost.empty() || cost.back() <= 0) return count;
    // The cap applies to the repeated purchases only and keeps the quotient within the range of
    // int.
    return count + int(std::min<std::int64_t>(owned / cost.back(), 9999));
}

void PropsRow::ways() const {
    // Only props that expire and are handed out by events have these sources.
    if (!isOperateProps()) return;
    AwardInfo self{EResourceType::Props, id, 1};
    obtainable(EItemGetWayType::GetWay_OperateForce, self);
    obtainable(EItemGetWayType::GetWay_OperateElite, self);
    if (g_VersionMgr::isOpen_Mowen()) obtainable(EItemGetWayType::GetWay_OperateTrialBoss, self);
}

std::string getBoxTypeName(int type) {
    switch (type) {
        case EBoxType::RandBox: return getStringTable(11679);     // "Surprise chest"
        case EBoxType::SelectBox: return getStringTable(11678);   // "Choice chest"
        case EBoxType::ComposeBox: return getStringTable(11647);  // "Pieces to combine"
        case EBoxType::AwardBox: return getStringTable(11648);    // "Gift chest"
    }
    return getStringTable(10057);  // "Chest"
}

// The grouping by pid is built on the first call and reused afterwards. Entries without weight are
// left out, which also keeps them out of the rates.
std::vector<const RandBoxRow*> getRandBoxPool(int pid) {
    static const Group pools{qnRandBoxTable, &RandBoxRow::pid};
    std::vector<const RandBoxRow*> drawn;
    for (auto row : pools[pid])
        if (row->weight) drawn.push_back(row);
    std::stable_sort(drawn.begin(), drawn.end(), [](auto a, auto b) {
        // The counts are swapped between the two sides, which makes this one field descend while
        // type and id ascend.
        return std::tuple(a->type, a->id, b->count) < std::tuple(b->type, b->id, a->count);
    });
    return drawn;
}

std::vector<const BoxRow*> getBoxRecords(int type, int id) {
    static const Group boxes{qnBoxTable, &BoxRow::box};
    // Pools are searched for the hero even if fragments are asked for.
    if (type == EResourceType::HeroFrag) type = EResourceType::Hero;
    // A pool may list the same thing several times with different counts, and the set keeps its
    // box from appearing twice.
    std::set<const BoxRow*> found;
    for (auto& entry : qnRandBoxTable)
        if (entry.type == type && entry.id == id)
            for (auto box : boxes[entry.pid])
                if (g_VersionMgr::isReleased(box->preShow)) found.insert(box);
    std::vector<const BoxRow*> sorted(found.begin(), found.end());
    // The set is ordered by address, so this sort gives the list its real order: highest quality
    // first, then lowest id.
    std::sort(sorted.begin(), sorted.end(),
              [](auto a, auto b) { return std::tuple(b->quality, a->id) < std::tuple(a->quality, b->id); });
    return sorted;
}

std::string getRateString(int pid, int type, int id) {
    double all = 0, wanted = 0;
    for (auto entry : getRandBoxPool(pid)) {
        all += entry->weight;
        if (entry->type == type && entry->id == id) wanted = entry->weight;
    }
    // A weight of 50 in a pool of 200 gives 25.0%. An empty pool has a sum of 0 and must not be
    // divided by.
    return percent(all ? wanted / all * 100 : 0, 1);
}

const MowenSuitRow* getSuitRecordById(int buffId) {
    // Either buff of a suit identifies it. Without the test of buffId, 0 would match any suit that
    // leaves one of its buffs unset.
    for (auto& suit : mowenSuitRecords)
        if (buffId && (suit.buff2 == buffId || suit.buff4 == buffId)) return &suit;
    return nullptr;
}

std::string getMowenName(const MowenRow& rune) {
    auto suit = mowenSuitRecords.getRecord(rune.suitId);
    bool numbered = rune.type >= 1 && rune.type <= 10;
    // Slots 1 to 10 use the texts 11802 to 11811, so slot 4 takes 11805. Other slots show the
    // suit's name alone, and an unknown suit gives an empty name.
    return suit ? suit->name() + (numbered ? getStringTable(11801 + rune.type) : "") : "";
}

std::string FlagRow::getSkillLabel(int star, int nextStar) const {
    auto shown = [this](int at) { return percent(valueAt(at) * 100); };
    // The percent sign already comes with the value, so the one in the text is dropped first. With
    // a nextStar, both values appear, joined by an arrow.
    return format(replaceAll(std::string(desc), "%s%%", "%s"), shown(star) + (nextStar ? "->" + shown(nextStar) : ""));
}

bool FlagStarRow::takes(const FlagInfo& target, const FlagInfo& material) const {
    // A flag can't be used up for its own upgrade, and only flags of the same star count.
    if (material.FlagId == target.FlagId || material.Star != target.Star) return false;
    // Flags that only change the look are refused. The template matters only where the star row
    // asks for the same kind.
    return !qnFlagTable[material.TemplateId].change && (!needsSameKind() || material.TemplateId == target.TemplateId);
}
