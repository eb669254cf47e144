#include "game/modes/trials/trial_boss_handler.h"

#include "game/common/foundation/time_handler.h"

static TrialBossEntry getEntry(int bossId) {
    auto& bosses = g_GameData::TrialBossInfo->BossList;
    auto boss = std::ranges::find(bosses, bossId, &TrialBossEntry::BossId);
    return boss == bosses.end() ? TrialBossEntry{} : *boss;
}

int qnTrialBossHandler::getTrialBossLevel(int bossId) const { return getEntry(bossId).Level; }
int qnTrialBossHandler::getTrialBossCostTili(int bossId) const { return getEntry(bossId).CostTili; }

bool qnTrialBossHandler::isTrialBossOpen(int bossId) const {
    TrialBossEntry boss = getEntry(bossId);
    auto now = std::int64_t(g_Self::kTimeHandler->getServerTime());
    return boss.StartTm <= now && now < boss.EndTm;
}
