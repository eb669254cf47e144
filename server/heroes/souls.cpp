// Waking and raising the souls of heroes. What a hall gives its heroes is a share in hero_shares.cpp.
#include "game/common/tables/hero_growth_tables.h"
#include "protocol/entry_of.h"
#include "protocol/hero_soul.h"
#include "server/common/function.h"
#include "server/common/players.h"
#include "server/heroes/heroes.h"

// Keeps one hall of souls for each hall type, in which owned heroes are woken and then raised
// level by level. Waking and raising both finish by adding up the hall's attributes again, since
// the stored totals are derived from the souls and their levels. A single raise checks the table
// and pays directly. Raising a whole hall first works out a plan on copied levels, which the
// preview only shows and the real request pays for and applies.
static HeroSoulHall& hallOf(Player& player, int hallType) {
    need(!heroSoulHalls[hallType].empty());
    return entryFor(player[g_GameData::HeroSoulInfo].HallList, &HeroSoulHall::HallType, hallType);
}

// Gives null for a soul that isn't awake. The pointer leads into the hall's own list, so don't
// keep it across an insertion.
static HeroSoulEntry* findSoul(HeroSoulHall& hall, int templateId) {
    return entryOf(hall.HeroList, &HeroSoulEntry::TemplateId, templateId);
}

// Must follow every change to a soul or its level. The list is rebuilt from nothing, and each soul
// adds the points in the row of its present level, so those rows hold totals and not increases.
static void addUp(HeroSoulHall& hall) {
    hall.AttrList.clear();
    // Relies on the attribute numbers from HP to MagicDefend being consecutive.
    for (int attr = EAttrType::HP; attr <= EAttrType::MagicDefend; ++attr) {
        double points = 0;
        for (auto& soul : hall.HeroList) points += qnHeroSoulUpgradeTable(hall.HallType, soul.Level).pointsOf(attr);
        if (points > 0) hall.AttrList.push_back({attr, EAttrAdditionType::Fixed, points});
    }
}

// Waking is free, but the player must own the hero.
static void wake(Player& player, int hallType, int templateId) {
    HeroSoulHall& hall = hallOf(player, hallType);
    // The hall may come from the client, so this also makes sure that the hero belongs to it.
    need(qnHeroSoulTable.getRecord(hallType, templateId), EErrorCode::HeroCannot);
    need(player.findHero(templateId), EErrorCode::NotOwned);
    need(!findSoul(hall, templateId), EErrorCode::OwnedAlready);
    hall.HeroList.push_back({templateId});
    addUp(hall);
}

SERVE(GS_HeroSoul_Data) { ack.HeroSoulInfo = player.read(g_GameData::HeroSoulInfo); }

SERVE(GS_HeroSoul_Activate) {
    needFunction(player, EFuncType::HeroSoul);
    wake(player, qnHeroTable[req.TemplateId].heroType, req.TemplateId);
    ack.HeroSoulInfo = player.read(g_GameData::HeroSoulInfo);
}

SERVE(GS_HeroSoul_ActivateAll) {
    needFunction(player, EFuncType::HeroSoul);
    need(!req.IdList.empty());
    // An id listed twice fails the second time with OwnedAlready, because the first round has
    // already added the soul.
    for (int id : req.IdList) wake(player, req.HallType, id);
    ack.IdList = req.IdList;
    ack.HeroSoulInfo = player.read(g_GameData::HeroSoulInfo);
}

SERVE(GS_HeroSoul_LevelUpgrade) {
    needFunction(player, EFuncType::HeroSoul);
    int star = need(player.findHero(req.TemplateId), EErrorCode::NotOwned).HeroBaseInfo.Star;
    HeroSoulHall& hall = hallOf(player, qnHeroTable[req.TemplateId].heroType);
    HeroSoulEntry& soul = need(findSoul(hall, req.TemplateId), EErrorCode::NotOwned);
    auto& next = need(qnHeroSoulUpgradeTable.getRecord(hall.HallType, soul.Level + 1), EErrorCode::MaxLevel);
    need(player.level() >= next.roleLvl, EErrorCode::LevelTooLow);
    need(star >= next.heroStar, EErrorCode::TargetNotReached);
    player.pay(next.costFor(soul.TemplateId));
    ++soul.Level;
    addUp(hall);
    ack.HeroSoulInfo = player.read(g_GameData::HeroSoulInfo);
}

namespace {
// Raises a whole hall: always the lowest soul next, for as long as one can rise and be paid for.
class UpgradePlan {
public:
    // Only simulates: the steps are copies and the costs gather in `spent_`, while the player and
    // the hall stay untouched. With levels 3, 1 and 2, and enough to pay, the second soul rises to
    // 2 and then to 3, the third to 3, and then the first to 4.
    UpgradePlan(const Player& player, const HeroSoulHall& hall) : player_(player), hallType_(hall.HallType) {
        for (auto& soul : hall.HeroList) steps.push_back({soul.TemplateId, soul.Level, soul.Level});
        while (HeroSoulStep* step = lowestThatCanRise()) {
            ++step->After;
            for (auto& part : qnHeroSoulUpgradeTable(hallType_, step->After).costFor(step->TemplateId))
                spent_[{part.Type, part.Id}] += part.Count;
        }
        // Souls that didn't move are dropped, so an empty list means that nothing could rise.
        std::erase_if(steps, [](auto& step) { return step.After == step.Before; });
        need(!steps.empty(), EErrorCode::DataChanged);
    }

    AwardList cost() const {
        AwardList parts;
        for (auto& [thing, count] : spent_) parts.push_back({thing.first, thing.second, count});
        return parts;
    }
    std::vector<HeroSoulStep> steps;

private:
    // Counts what earlier steps of the plan will use. With 100 owned and 70 planned, a part of 30
    // still fits and one of 31 doesn't.
    bool canPay(const AwardInfo& part) const {
        auto spent = spent_.find({part.Type, part.Id});
        return player_.count(part.Type, part.Id) >= part.Count + (spent == spent_.end() ? 0 : spent->second);
    }
    // Looks at the level after the planned steps, not the stored one. A missing record means the
    // cap, which is also what ends the loop in the constructor.
    bool canRise(const HeroSoulStep& step) const {
        auto hero = player_.findHero(step.TemplateId);
        auto next = qnHeroSoulUpgradeTable.getRecord(hallType_, step.After + 1);
        return hero && next && next->roleLvl <= player_.level() && next->heroStar <= hero->HeroBaseInfo.Star &&
               std::ranges::all_of(next->costFor(step.TemplateId), [this](auto& part) { return canPay(part); });
    }
    // On equal levels the first in the list wins. A soul that can't rise is passed over, so it
    // doesn't hold up the higher ones.
    HeroSoulStep* lowestThatCanRise() {
        HeroSoulStep* lowest = nullptr;
        for (auto& step : steps)
            if ((!lowest || step.After < lowest->After) && canRise(step)) lowest = &step;
        return lowest;
    }

    const Player& player_;
    const int hallType_;
    std::map<std::pair<int, int>, std::int64_t> spent_;  // by type and id
};
}

SERVE(GS_HeroSoul_UpgradeAllCalc) {
    needFunction(player, EFuncType::HeroSoul);
    UpgradePlan plan(player, hallOf(player, req.HallType));
    ack.UpgradeList = plan.steps;
    ack.CostList = plan.cost();
}

SERVE(GS_HeroSoul_UpgradeAll) {
    needFunction(player, EFuncType::HeroSoul);
    HeroSoulHall& hall = hallOf(player, req.HallType);
    // Built from the same state and rules as the preview, so both agree as long as nothing has
    // changed in between.
    UpgradePlan plan(player, hall);
    player.pay(plan.cost());
    // Each step was copied from a soul in this hall, so the search finds it.
    for (auto& step : plan.steps) findSoul(hall, step.TemplateId)->Level = step.After;
    addUp(hall);
    ack.UpgradeList = plan.steps;
    ack.HeroSoulInfo = player.read(g_GameData::HeroSoulInfo);
}

// The first hall is half awake, the second fully, and the third not at all.
RICH_ROLE(souls) {
    constexpr int Half = 7;
    for (auto& member : qnHeroSoulTable) {
        // Heroes the player lacks are skipped here, because wake would refuse them.
        bool awake = member.heroType == EHeroType::INT || (member.heroType == EHeroType::AGI && member.index <= Half);
        if (awake && player.findHero(member.id)) wake(player, member.heroType, member.id);
    }
}
