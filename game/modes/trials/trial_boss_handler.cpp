#include "game/modes/trials/trial_boss_handler.h"

int qnTrialBossHandler::getTrialBossLevel(int bossId) const {
    auto& bosses = g_GameData::TrialBossInfo->BossList;
    auto boss = std::ranges::find(bosses, bossId, &TrialBossEntry::BossId);
    return boss == bosses.end() ? 1 : boss->Level;
}
