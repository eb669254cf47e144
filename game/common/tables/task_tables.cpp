/*
 * Turns a task's type and its two numbers into the text a player reads. getTaskDesc finds the row
 * of the type, lets transferNM replace the numbers that stand for something else, and then takes
 * either the text for a single time or the row's own text with both values filled in.
 * getNoviceHero stands apart from this path and searches the awards of novice targets for hero
 * fragments.
 */
#include "game/common/tables/task_tables.h"

#include "game/common/tables/contest_tables.h"
#include "game/common/tables/function_tables.h"
#include "game/common/tables/hero_growth_tables.h"
#include "game/common/tables/progress_tables.h"
#include "game/common/text/language.h"

std::pair<std::string, std::string> transferNM(int type, const FormatValue& n, const FormatValue& m) {
    std::string first = format("%s", n), second = format("%s", m);
    std::int64_t valueN = 0, valueM = 0;
    readNumber(first, valueN);
    readNumber(second, valueM);
    switch (type) {
        case ETaskType::TrialTypeFightCount:
            // M counts from 1 here: M = 1 gives TrialRoundKill itself, M = 3 the function two
            // places after it.
            second = getFuncNameAndDesc(EFuncType::TrialRoundKill + int(valueM) - 1).first;
            break;
        case ETaskType::PeerageId: first = qnPeerageTable[int(valueN)].name; break;
        case ETaskType::HeroQualityLevelCount: second = getHeroQualityName(int(valueM)); break;
        case ETaskType::HeroEquipQualityCount:
        case ETaskType::FateEquipQualityCount: second = qnQualityTable[int(valueM)].name; break;
        case ETaskType::GradeHistoryBest: first = qnGradeTable[int(valueN)].name; break;
        case ETaskType::ForceElitePass: first = std::to_string(valueN * EliteLevelsOfAChapter); break;
        case ETaskType::NewHero:
        case ETaskType::HeroStar: first = qnHeroTable[int(valueN)].name; break;
        case ETaskType::HomelandBuildCount:
        case ETaskType::HomelandBuildLevel:
            if (auto key = format("language.homeBuild.name.%d", valueN); hasText(key)) first = getConfigTable(key);
            break;
    }
    return {first, second};
}

std::string getTaskDesc(int type, const FormatValue& n, const FormatValue& m) {
    auto row = qnTaskTypeTable.getRecord(type);
    if (!row) return "";
    auto [first, second] = transferNM(type, n, m);
    // The check sees the converted value, so a ForceElitePass task for 1 chapter is "5" by now and
    // keeps the general text.
    if (auto once = format("language.taskType.once.%d", type); first == "1" && hasText(once))
        return getConfigTable(once);  // "Log in", not "Log in on 1 days"
    return row->desc(first, second);
}

int getNoviceHero(const Table<NoviceTargetRow>& targets) {
    int hero = -1;
    for (auto& target : targets)
        for (auto& award : target.awardList)
            if (award.Type == EResourceType::HeroFrag) {
                hero = award.Id;
                // Leaves only the inner loop, so a later target overwrites the hero: fragments of
                // hero 7 and then of hero 9 give 9.
                break;
            }
    return hero;
}
