// What a player spends and gets.
#include "game/common/tables/hero_growth_tables.h"
#include "game/common/tables/player_tables.h"
#include "game/common/tables/vip_tables.h"
#include "server/common/calendar.h"
#include "server/common/serve.h"
#include "server/common/tasks.h"
#include "server/common/things.h"

// Low enough that sums of such counts can't overflow, and are exact in any JSON reader.
constexpr std::int64_t FullStack = 1'000'000'000'000'000;
// Each copy becomes a record with its own id, made one by one, so the count must stay small.
constexpr std::int64_t MostPieces = 1000;  // heroes, equipment, runes or flags in one award

// The tasks that count money spent or earned.
static const std::map<int, int> spendingTasks{{EMoneyType::Gold, ETaskType::CostGold},
                                              {EMoneyType::Diamond, ETaskType::CostDiamond},
                                              {EMoneyType::Tili, ETaskType::CostTili}},
    earningTasks{{EMoneyType::Arena, ETaskType::Honour},
                 {EMoneyType::Friendly, ETaskType::FriendPoint},
                 {EMoneyType::VipExp, ETaskType::VipExp}};

// Money that isn't in the given table counts for no task.
static void countMoney(Player& player, const std::map<int, int>& tasks, const AwardInfo& money) {
    if (money.Type == EResourceType::Money && tasks.contains(money.Id)) did(player, tasks.at(money.Id), money.Count);
}

// A negative count would turn a payment into a gift, and a gift into a loss.
static void needSane(std::int64_t count) { need(count >= 0 && count <= FullStack); }

// The client gets a code of its own for diamonds, gold and Tili; other money and all other things
// share one each.
static int shortage(const AwardInfo& cost) {
    static const std::map<int, int> codes{{EMoneyType::Diamond, EErrorCode::DiamondNotEnough},
                                          {EMoneyType::Gold, EErrorCode::GoldNotEnough},
                                          {EMoneyType::Tili, EErrorCode::TiliNotEnough}};
    if (cost.Type != EResourceType::Money) return EErrorCode::ItemNotEnough;
    return codes.contains(cost.Id) ? codes.at(cost.Id) : EErrorCode::MoneyNotEnough;
}

// Checks the whole cost before taking anything, so a refusal leaves the stacks as they were.
void Player::pay(const AwardList& cost) {
    std::map<std::pair<int, int>, std::int64_t> sums;
    for (const AwardInfo& part : cost) {
        needSane(part.Count);
        // Parts of the same kind are summed: with 100 gold, two parts of 60 pass at 60 and are
        // refused at 120, though either alone could be paid.
        std::int64_t sum = sums[{part.Type, part.Id}] += part.Count;
        need(sum <= count(part.Type, part.Id), shortage(part));
    }
    for (const AwardInfo& part : cost) {
        // Even for nothing, stack() would mark the stack as changed.
        if (!part.Count) continue;
        stack(part.Type, part.Id).Count -= part.Count;
        countMoney(*this, spendingTasks, part);
    }
}

// With `shown` false the awards arrive without being listed for the award window, as for the Tili
// of a new level.
void Player::give(const AwardList& awards, bool shown) {
    for (const AwardInfo& award : awards) {
        needSane(award.Count);
        if (!award.Count) continue;
        giveOne(award);
        countMoney(*this, earningTasks, award);
        if (shown) changed_.awards.push_back(award);
    }
}

void Player::giveOne(const AwardInfo& award) {
    // These two must come before the test for stacks: they are of type Money, which has stacks,
    // and would end up there without raising a level.
    if (award.Type == EResourceType::Money && award.Id == EMoneyType::RoleExp) return learn(award.Count);
    if (award.Type == EResourceType::Money && award.Id == EMoneyType::VipExp) return addVipExp(award.Count);
    if (stacksOf(award.Type)) {
        StackInfo& held = stack(award.Type, award.Id);
        // Refuses what goes over the limit, whereas experience is cut off at it.
        need(held.Count + award.Count <= FullStack, EErrorCode::LimitReached);
        held.Count += award.Count;
        // The whole stack has one expiry, counted from the end of today. The later date wins, so a
        // new copy never shortens the time of those already held.
        if (award.Type == EResourceType::Props && qnPropsTable[award.Id].expire > 0)
            held.ExpireTm = std::max(held.ExpireTm, today().end + qnPropsTable[award.Id].expire * Day);
        return;
    }
    // Refuses an id that the tables don't know before any copy is made.
    need(award.Count <= MostPieces && getResourceRecord(award.Type, award.Id));
    for (int copy = 0; copy < award.Count; ++copy) {
        if (award.Type == EResourceType::Hero) giveHero(award.Id);
        else givePiece(award.Type, award.Id);
    }
}

void Player::giveHero(int templateId) {
    // Comes before the test for ownership, so a copy that turns into fragments counts for the task
    // too.
    if (online)
        did(*this, ETaskType::NewHero, 1, qnHeroTable[templateId].rarity);  // for the events that collect heroes
    if (findHero(templateId))  // a hero is owned only once; further copies become fragments
        return giveOne({EResourceType::HeroFrag, templateId, getHeroComposeNeed(templateId).frag});
    // The new id belongs to the hero, but lookups and marks go by the template id, which is unique
    // among a player's heroes.
    data[g_GameData::HeroList].push_back(makeRef(makeHero(GivenId(newId()), templateId)));
    changed_.heroes.insert(templateId);
}

// The mark lets workOut() find the new piece and fillChange() send it.
void Player::givePiece(int type, int templateId) {
    std::string id = newId();
    if (type == EResourceType::Equip) data[g_GameData::EquipList].push_back(makeRef(makeEquip(id, templateId)));
    if (type == EResourceType::Mowen) data[g_GameData::MowenList].push_back(makeRef(makeRune(id, templateId)));
    if (type == EResourceType::Flag) data[g_GameData::FlagList].push_back(makeRef(makeFlag(id, templateId)));
    changed_.pieces.emplace(type, id);
}

// RoleExp is what has been gained since the last level. One gift can pass several: 50 + 250 = 300,
// with 100 and then 150 needed, raises two levels and leaves 50.
void Player::learn(std::int64_t exp) {
    std::int64_t& own = common().RoleExp;
    own = std::min(own + exp, FullStack);
    while (auto next = qnPlayerUpgradeTable.getRecord(level() + 1)) {
        // At the highest level experience goes on adding up, to the limit above.
        if (own < next->exp || next->level > MAX_ROLE_LEVEL) break;
        own -= next->exp;
        role().Level = next->level;
        give({{EResourceType::Money, EMoneyType::Tili, next->tili}}, false);
    }
}

// Unlike RoleExp, VipExp is a running total from which nothing is taken off; the level is looked
// up from it each time.
void Player::addVipExp(std::int64_t exp) {
    VipExpInfo& info = vip();
    info.VipExp = std::min(info.VipExp + exp, FullStack);
    role().VipLevel = getVipByExp(info.VipExp);
    // At the top level there is no next one, so the top level's own number stays.
    info.NextExp = qnVipTable[std::min(role().VipLevel + 1, getMaxVipLevel())].exp;
}
