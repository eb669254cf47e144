// Whether a hero can be raised now, and the resulting red points
#include "game/common/foundation/self_role.h"
#include "game/common/tables/hero_rules.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/red_point.h"
#include "game/heroes/bag/item_handler.h"
#include "game/heroes/collection/formation_handler.h"
#include "game/heroes/collection/hero_handler.h"
#include "game/heroes/collection/intro_handler.h"
#include "protocol/handbook.h"

// Lit by an inheritable skill of any owned hero, by the fragments, or by a hero on the field who
// can be improved.
RED_POINT(Hero) {
    auto& heroes = g_Self::kHeroHandler;
    return heroes->skillCanActive() || g_Self::kHeroFragHandler->hasRedPoint() || heroes->hasRedPoint();
}
RED_POINT(Handbook) { return g_Self::kHeroHandler->hasHandbookRedPoint(); }

namespace {

// The player's items while costs are checked against them: an item used for one cost isn't available for the next.
class ItemStock {
public:
    // Takes the items owned, and ingredients for the rest. False if something is short that no recipe makes.
    bool take(int item, std::int64_t count) {
        // What earlier costs took is subtracted first. For 5 pieces with 3 owned, the 3 are taken
        // and the other 2 must be made; a recipe of 2 Y each then asks for 4 Y. A failed call
        // keeps what it took, so the stock is of no use after a false. Recipes must not lead back
        // to their own item, or the recursion wouldn't end.
        std::int64_t own = std::min(count, getResourceByType(EResourceType::Item, item) - taken_[item]);
        taken_[item] += own;
        if (own == count) return true;
        auto& recipe = qnItemTable[item].itemCompose;
        for (auto [ingredient, each] : recipe)
            if (!take(ingredient, (count - own) * each)) return false;
        // An item without a recipe can't make up the shortage.
        return !recipe.empty();
    }

private:
    // Amounts already used up by item id; never more than the player owns.
    std::map<int, std::int64_t> taken_;
};

bool anyHero(auto fits) {
    return std::ranges::any_of(*g_GameData::HeroList, [&](auto& hero) { return fits(*hero); });
}

}

bool qnHeroHandler::getHeroCanUpgrade(const HeroInfo& hero) const {
    int level = hero.HeroBaseInfo.Level;
    // A hero stays at or below the player's level, so at equal levels there is nothing to raise.
    if (level >= g_Self::getLevel() || isLockNoTip(EFuncType::HeroLevel)) return false;
    // The cost belongs to the level to be reached: a hero at 20 asks for that of 21. Null means
    // there is no such level.
    const int* cost = heroLevelCost(level + 1);
    return cost && hasEnoughMoney(EMoneyType::HeroExp, *cost);
}

// Takes only the template from the hero; star and quality level are passed in, so growth can also
// be asked for a state not reached yet. A growth of 2 with rates 1.5, 1.2 and 1.1 gives 3.96.
// Stars above LastStar use the rate of LastStar.
std::array<double, 3> qnHeroHandler::getHeroGrow(const HeroBaseInfo& hero, int star, int qualityLevel) const {
    constexpr int LastStar = 8;
    auto& row = qnHeroTable[hero.TemplateId];
    auto grown = [&](double growth) {
        return growth * qnHeroQualityTable(row.qualityId, qualityLevel).mainAttrRate *
               qnHeroStarUpgradeTable(std::min(star, LastStar), 0).mainAttrRate * qnHeroRarityTable[row.rarity].rate;
    };
    return {grown(row.agiGrowth), grown(row.intGrowth), grown(row.strGrowth)};
}

bool qnHeroHandler::getHeroCanPhaseUp(const HeroInfo& hero) const {
    auto& base = hero.HeroBaseInfo;
    if (base.QualityLevel >= MaxQualityLevel || isLockNoTip(EFuncType::HeroQuality) || !templateOf(hero).id)
        return false;
    // Level and costs are those of the next quality level, hence the check against the maximum
    // above.
    auto& next = qnHeroQualityTable(templateOf(hero).qualityId, base.QualityLevel + 1);
    // One stock for all costs: with 5 of an ingredient, costs of 3 and 4 can't both be met from
    // it.
    ItemStock items;
    return next.heroLvl <= base.Level && std::ranges::all_of(next.costList, [&](const AwardInfo& cost) {
               if (cost.Type == EResourceType::Item) return items.take(cost.Id, cost.Count);
               return getResourceByType(cost.Type, cost.Id) >= cost.Count;
           });
}

bool qnHeroHandler::canCompose(const AwardInfo& item, bool force) const {
    // A count of 0 stands for one piece.
    std::int64_t count = item.Count ? item.Count : 1;
    // Unless forced, an item owned in sufficient number needs no composing and gives false.
    if (!force && getResourceByType(item.Type, item.Id) >= count) return false;
    if (item.Type != EResourceType::Item || qnItemTable[item.Id].itemCompose.empty()) return false;
    // Copies already owned count: for 3 with 1 owned, ingredients for 2 are needed.
    return ItemStock().take(item.Id, count);
}

// Looks only at ingredients owned directly; unlike canCompose, it doesn't ask whether missing ones
// could be made.
bool qnHeroHandler::canComposeOne(const AwardInfo& item) const {
    auto row = qnItemTable.getRecord(item.Id);
    return row && std::ranges::all_of(row->itemCompose, [](auto& ingredient) {
               return hasEnoughCount(EResourceType::Item, ingredient[0], ingredient[1]);
           });
}

bool qnHeroHandler::getHeroCanStarUp(const HeroBaseInfo& hero) const {
    // Ruling out the top star has to come before the need for the next one is read.
    if (isLockNoTip(EFuncType::HeroStar) || !qnHeroTable.getRecord(hero.TemplateId) || isStarMax(hero)) return false;
    auto [frag, soul] = getHeroStarNeed(hero.Star, hero.StarLevel);
    return getResourceByType(EResourceType::HeroFrag, hero.TemplateId) >= frag &&
           hasEnoughMoney(EMoneyType::HeroSoul, soul);
}

bool qnHeroHandler::getHeroCanFate(const HeroInfo& hero, int fateId) const {
    if (isLockNoTip(EFuncType::HeroFate)) return false;
    return std::ranges::any_of(getHeroFateRecord(hero.HeroBaseInfo.TemplateId), [&](const HeroFateRow* fate) {
        // A fateId of 0 asks about all fates of the hero. Fates not asked for and partners not
        // owned both give null.
        auto partner = !fateId || fate->id == fateId ? getHeroByTemplateId(fate->tid) : nullptr;
        // A fate can rise as far as the lower star of the two heroes: with stars 5 and 3, a fate
        // at 2 can still rise and one at 3 can't.
        return partner && getFateStar(hero, fate->id) < std::min(hero.HeroBaseInfo.Star, partner->HeroBaseInfo.Star);
    });
}

// Subtracts one for each slot in which the book's skill is set: two copies worn by two heroes
// leave 0, so none is free.
static bool areAllCopiesWorn(const SkillBookInfo& book) {
    auto left = book.Count;
    for (auto& hero : *g_GameData::HeroList) {
        if (left <= 0) break;
        for (auto& slot : hero->SkillList) left -= slot.SkillId == book.SkillId && slot.State == ESkillState::ActiveSet;
    }
    return left <= 0;
}

bool qnHeroHandler::getHeroCanSkill(const HeroInfo& hero) const {
    // Without an open, unset slot no book could be put on, whatever the bag holds.
    if (!std::ranges::count(hero.SkillList, ESkillState::ActiveUnset, &HeroSkillInfo::State)) return false;
    auto hasFreeCopy = [&](const SkillBookInfo& book) {
        return isCanHeroWear(qnHeroSkillTable[book.SkillId], hero) && !areAllCopiesWorn(book);
    };
    auto isUnreadBook = [&](const StackInfo& props) {
        // The bag holds other things too; those have no skill and are passed over.
        auto skill = getSkillByProps(props.Id);
        return skill && isCanHeroWear(*skill, hero);
    };
    return std::ranges::any_of(*g_GameData::SkillBookList, hasFreeCopy) ||
           std::ranges::any_of(*g_GameData::PropsList, isUnreadBook);
}

// Training gets a red point only when it can be filled in one go.
bool qnHeroHandler::getHeroCanXiLian(const HeroInfo& hero) const {
    auto& row = templateOf(hero);
    int level = hero.Xiulian.Level;
    if (isLockNoTip(EFuncType::HeroXiulian) || !row.id || level >= MAX_ROLE_LEVEL) return false;
    if (!qnHeroXiulianUpgradeTable.getRecord(row.rarity, level)) return false;
    // While the current level isn't filled, the point needs enough training items for all that is
    // missing. Once nothing is missing, the breakthrough to the next level counts instead, with
    // its hero level and its own item.
    if (auto missing = getXiulianMissing(hero))
        return g_Self::kItemHandler->getItemCount(EItemType::HeroXiulian) >= missing;
    auto next = qnHeroXiulianUpgradeTable.getRecord(row.rarity, level + 1);
    // No next row means the training has reached its end.
    return next && hero.HeroBaseInfo.Level >= next->heroLvl &&
           g_Self::kItemHandler->getItemCount(EItemType::HeroTupo) >= next->cost;
}

// EGrowTab::Any asks all five checks, any other tab only its own, so a tab's point and the
// combined one can't disagree.
bool qnHeroHandler::getHeroGrowNotify(const HeroInfo& hero, EGrowTab tab) const {
    auto asks = [tab](EGrowTab about) { return tab == EGrowTab::Any || tab == about; };
    return (asks(EGrowTab::Star) && getHeroCanStarUp(hero.HeroBaseInfo)) ||
           (asks(EGrowTab::Quality) && getHeroCanPhaseUp(hero)) ||
           (asks(EGrowTab::Xiulian) && getHeroCanXiLian(hero)) || (asks(EGrowTab::Fate) && getHeroCanFate(hero)) ||
           (asks(EGrowTab::Skill) && getHeroCanSkill(hero));
}

bool qnHeroHandler::skillCanActive(int templateId) const {
    return !isLockNoTip(EFuncType::SkillInherit) && anyHero([=](const HeroInfo& hero) {
        auto& base = hero.HeroBaseInfo;
        // A templateId of 0 asks about all heroes; otherwise the others get no offer and drop out.
        auto offer =
            !templateId || base.TemplateId == templateId ? heroSkillInherits.getRecord(base.TemplateId) : nullptr;
        return offer && hero.SkillInherit != ECommonState::END && base.Star >= offer->star;
    });
}

bool qnHeroHandler::getHeroNotify(const HeroInfo& hero) const {
    int id = hero.HeroBaseInfo.TemplateId;
    // Only heroes on the field get a point; those merely placed in slots 7 to 9 don't. hasRedPoint
    // inherits this, although it goes through all heroes.
    if (!g_Self::kFormation->isInFormation(id)) return false;
    return getHeroCanUpgrade(hero) || g_Self::kIntroHandler->hasHeroDescribeNotify(id) || getHeroGrowNotify(hero) ||
           getHeroEquipNotify(hero) || getHeroMowenNotify(hero);
}

bool qnHeroHandler::hasRedPoint() const {
    return anyHero([this](auto& hero) { return getHeroNotify(hero); });
}

// getHeroNotify is silent about heroes off the field, so their stars are checked directly.
bool qnHeroHandler::getNoUseHeroNotify() const {
    return std::ranges::any_of(getNoUseHeros(), [this](auto& hero) { return getHeroCanStarUp(hero->HeroBaseInfo); });
}

bool qnHeroHandler::getCanStarUp() const {
    return anyHero([this](auto& hero) { return getHeroCanStarUp(hero.HeroBaseInfo); });
}

// Depends only on the stored state; neither star nor lock is checked again.
bool qnHeroHandler::getCanGetSkillAward() const {
    return anyHero([](auto& hero) { return hero.SkillInherit == ECommonState::YES; });
}

bool qnHeroHandler::hasHandbookRedPoint() const {
    int count = 0;
    for (auto& hero : *g_GameData::HeroList) {
        int id = hero->HeroBaseInfo.TemplateId;
        if (!isInHandbook(qnHeroTable[id])) continue;
        // Returns at the first hero to activate or read about. Past the loop, each hero counted is
        // therefore activated, which makes the count comparable with the target.
        if (!getHandbookAvtive(id) || g_Self::kIntroHandler->hasHeroDescribeNotify(id)) return true;
        ++count;
    }
    auto target = handbookTargets.next(g_GameData::HandbookInfo->HeroTarget);
    // The target is reached at equality: 10 heroes meet a target of 10. With all targets claimed
    // there is no point.
    return target && target->heroCount <= count;
}
