#include "server/common/tasks.h"

#include "game/common/tables/force_tables.h"
#include "game/common/tables/task_tables.h"
#include "protocol/force.h"

using TaskCounts = std::map<std::string, std::int64_t>;
SECTION(TaskCounts, TaskCounts)  // by type: what is done again and again

void did(Player& player, int type, std::int64_t count) {
    player[g_GameData::TaskCounts][std::to_string(type)] += count;
}

static std::int64_t heroes(Player& player, auto fits) {
    return std::ranges::count_if(player[g_GameData::HeroList], [&](auto& hero) { return fits(hero->HeroBaseInfo); });
}
static std::int64_t worn(Player& player, auto fits) {
    std::int64_t count = 0;
    for (auto& hero : player[g_GameData::HeroList])
        count += std::ranges::count_if(hero->EquipList, [&](auto& place) { return place.Equip && fits(*place.Equip); });
    return count;
}

static std::int64_t reached(Player& player, int type, int n, int m) {
    auto& role = player.data[g_GameData::RoleBaseInfo];
    using T = ETaskType;
    switch (type) {
        case T::RoleLevel: return role.Level;
        case T::FightValue: return role.FV;
        case T::PeerageId: return player[g_GameData::PeerageInfo].BaseInfo.PeerageId;
        case T::ForcePass: {
            int next = getNextForceLevelId(player[g_GameData::ForceInfo].LevelId);
            return next ? qnForceLevelTable[next].fid - 1 : n;
        }
        case T::HeroCount: return heroes(player, [](auto&) { return true; });
        case T::NewHero: return heroes(player, [=](auto& hero) { return hero.TemplateId == n; });
        case T::HeroLevelCount: return heroes(player, [=](auto& hero) { return hero.Level >= m; });
        case T::HeroQualityLevelCount: return heroes(player, [=](auto& hero) { return hero.QualityLevel >= m; });
        case T::HeroStarCount: return heroes(player, [=](auto& hero) { return hero.Star >= m; });
        case T::HeroEquipQualityCount: return worn(player, [=](auto& equip) { return equip.Quality >= m; });
        case T::EquipLevelCount: return worn(player, [=](auto& equip) { return equip.Level >= m; });
        default: return player[g_GameData::TaskCounts][std::to_string(type)];
    }
}

void updateTask(Player& player, TaskInfo& task, int type, int n, int m) {
    bool once = type == ETaskType::NewHero || type == ETaskType::ArenaRank;  // n tells what, not how often
    task.TaskType = type;
    task.Target = once ? 1 : n;
    task.Reach = std::min(reached(player, type, n, m), task.Target);
    if (task.State != ECommonState::END) task.State = task.Reach >= task.Target ? ECommonState::YES : ECommonState::NO;
}
