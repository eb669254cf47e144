#include "game/heroes/collection/hero_handler.h"

#include "game/battle/line_up/formation_handler.h"
#include "game/common/foundation/holdings.h"
#include "game/common/tables/equip_tables.h"
#include "game/common/tables/hero_growth_tables.h"
#include "game/common/tables/skill_tables.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/red_point.h"

RED_POINT(Hero) { return g_Self::kHeroFragHandler->hasRedPoint() || g_Self::kHeroHandler->skillCanActive(); }

std::vector<Ref<HeroInfo>> qnHeroHandler::getWorkHeros() const {
    std::vector<Ref<HeroInfo>> team;
    for (int id : g_Self::kFormation->field())
        if (auto hero = getHeroByTemplateId(id)) team.push_back(std::move(hero));
    std::ranges::sort(team, std::greater{},
                      [](auto& hero) { return std::pair(hero->HeroBaseInfo.FV, hero->HeroBaseInfo.TemplateId); });
    return team;
}

int qnHeroHandler::getEquipMaxQuality() const {
    int best = 0;
    for (auto& hero : *g_GameData::HeroList)
        for (auto& worn : hero->EquipList)
            if (worn.Equip) best = std::max(best, worn.Equip->Quality);
    for (auto& piece : *g_GameData::EquipList) best = std::max(best, piece->Quality);
    for (auto& fragments : *g_GameData::EquipFragList)
        if (fragments.Count > 0) best = std::max(best, qnEquipTable[fragments.Id].quality);
    return best;
}

bool qnHeroHandler::skillCanActive() const {
    return !isLockNoTip(EFuncType::SkillInherit) && std::ranges::any_of(*g_GameData::HeroList, [](auto& hero) {
        auto offer = heroSkillInherits.getRecord(hero->HeroBaseInfo.TemplateId);
        return offer && hero->SkillInherit != ECommonState::END && hero->HeroBaseInfo.Star >= offer->star;
    });
}

// Whom the player has already, fragments only make stronger.
bool qnHeroFragHandler::hasRedPoint() const {
    return std::ranges::any_of(*g_GameData::HeroFragList, [](const StackInfo& fragments) {
        auto [frag, soul] = getHeroComposeNeed(fragments.Id);
        return frag > 0 && fragments.Count >= frag && hasEnoughMoney(EMoneyType::HeroSoul, soul) &&
               !getHeroByTemplateId(fragments.Id);
    });
}
