/*
 * Tells by server time whether each novice task track is open and how much time it has left.
 */
#include "game/task/novice_task_handler.h"

#include "game/force/force_handler.h"
#include "game/foundation/self_role.h"
#include "game/foundation/time_handler.h"

constexpr int TutorialEnd = 1009;  // the last level that the tutorial leads through

// The track may be absent, so that is tested before its times are read. Both ends are exclusive:
// from 100 to 200, neither 100 nor 200 counts.
static bool runs(const Section<NoviceTaskInfo>& track) {
    double now = g_Self::kTimeHandler->getServerTime();
    return track && track->BaseInfo.StartTm < now && now < track->BaseInfo.EndTm &&
           g_Self::kForceHandler->getCurForceLevelId().level >= TutorialEnd;
}
static double left(const NoviceTaskInfo& track) { return double(track.BaseInfo.EndTm) - g_Self::kTimeHandler->getServerTime(); }

bool qnNoviceTaskHandler::isNoviceTask7Open() const { return g_Self::getLevel() >= 10 && runs(g_GameData::NoviceTask7Info); }
bool qnNoviceTaskHandler::isNoviceTask14Open() const { return runs(g_GameData::NoviceTask14Info); }
// The open check comes first because left needs a track that is there.
double qnNoviceTaskHandler::getNoviceTask7LeftTime() const { return isNoviceTask7Open() ? left(*g_GameData::NoviceTask7Info) : -1; }
double qnNoviceTaskHandler::getNoviceTask14LeftTime() const { return isNoviceTask14Open() ? left(*g_GameData::NoviceTask14Info) : -1; }
