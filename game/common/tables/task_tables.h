// Tasks of all kinds. A task has a type and two numbers. The type has its text, and a link to where it is done.
#pragma once
#include "game/common/tables/resource_tables.h"

// The values are lookup keys as well as labels: getTaskDesc finds the row in qnTaskTypeTable by
// them and builds text keys from them, such as language.taskType.once.101 for Login. A number
// changed here must change in the config and the language texts too. As plain int constants they
// compare directly with a type read from a table.
struct ETaskType {
    static constexpr int Login = 101, Bar = 102, HeroCount = 103, Shop = 104, FriendsCombat = 105, VipExp = 106,
                         Recharge = 107, ExchangeGold = 108, ExchangeTili = 109, CostTili = 110, CostGold = 111,
                         CostDiamond = 112, SeasonBar = 121;
    // In this group transferNM converts only TrialTypeFightCount, whose M picks a trial function.
    static constexpr int WorldFight = 201, WorldDungeon = 202, ForceFight = 203, Pata = 204, Bgz = 206, TrialBoss = 207,
                         Trial = 208, TrialTypeFightCount = 209, Arena = 210, Honour = 211, LimitVipHero = 224,
                         WorldBoss = 228, WorldBossHurt = 229, FriendGift = 230, FriendPoint = 231, ForceElite = 232;
    // For PeerageId and GradeHistoryBest N is an id, not an amount, and transferNM puts a name in
    // its place.
    static constexpr int RoleLevel = 301, FightValue = 302, ForcePass = 303, PeerageId = 304, ForceElitePass = 312,
                         PataLevel = 313, ArenaRank = 314, GradeHistoryBest = 315;
    // NewHero and HeroStar carry a hero id in N. The three quality counts carry a quality in M, so
    // their text shows a name there.
    static constexpr int NewHero = 321, HeroStar = 322, HeroLevelCount = 323, HeroQualityLevelCount = 324,
                         HeroStarCount = 325, HeroEquipQualityCount = 326, FateEquipQualityCount = 327,
                         EquipLevelCount = 328, GemCount = 329, SoulLevel = 330, FormationLevel = 331, MowenCount = 332,
                         TreasureCount = 333;
    static constexpr int LegionJoin = 401, LegionDonate = 402, LegionDinner = 403, LegionRolling = 404,
                         LegionBoss = 405, BarLimit = 451;
    // N is a building in HomelandBuildCount and HomelandBuildLevel. If the language has no name
    // for it, the number itself is shown.
    static constexpr int HomelandScore = 521, HomelandBuildCount = 522, HomelandBuildLevel = 523,
                         HomelandWildEventCount = 524, HomelandForcePass = 525, HomelandHeroHoused = 526,
                         HomelandHeroAtWork = 527, HomelandTowerBoost = 528;
};

// A task for 3 chapters reads 3 * 5 = 15. transferNM multiplies for the text only and leaves the
// task's own N as it was.
inline constexpr int EliteLevelsOfAChapter = 5;  // ForceElitePass tasks name chapters, but show and count levels

struct TaskTypeRow {
    int type = 0;
    std::string link;
    // desc takes both values after transferNM, as text, so its placeholders must suit names as
    // well as numbers.
    TextKey name, desc;
    FIELDS(TaskTypeRow, type, link, name, desc)
};
TABLE(TaskTypeRow, qnTaskTypeTable, "config/task/tz_taskTypeCsv")

// A task's two numbers as its text shows them: some stand for a hero, a quality or a building.
std::pair<std::string, std::string> transferNM(int type, const FormatValue& n, const FormatValue& m);
// Leaving out m passes 0, which is still looked up for types that turn M into a name:
// HeroEquipQualityCount would read qnQualityTable[0]. Pass m for those types.
std::string getTaskDesc(int type, const FormatValue& n, const FormatValue& m = 0);  // empty for an unknown type
// The reference points into the table's own row, so it is valid only as long as that row.
inline const std::string& getTaskLink(int type) { return qnTaskTypeTable[type].link; }

struct DailyTaskRow {
    // active1 counts up to and including role level 20, active2 from level 21 on.
    int type = 0, index = 1, targetN = 0, targetM = 0, active1 = 0, active2 = 0;
    AwardList awardList;
    FIELDS(DailyTaskRow, type, index, targetN, targetM, active1, active2, awardList)
    int active(int roleLevel) const { return roleLevel <= 20 ? active1 : active2; }  // activity points
};
TABLE(DailyTaskRow, qnDailyTaskTable, "config/task/tz_dailyTaskCsv")

struct ActiveTargetRow {  // awards for reaching so many activity points
    int active = 0;
    AwardList awardList;
    FIELDS(ActiveTargetRow, active, awardList)
};
TABLE(ActiveTargetRow, qnDailyTaskTargetTable, "config/task/tz_dailyTaskTargetCsv")

struct MijiTaskRow {
    int type = 0, id = 0, targetN = 0, targetM = 0, icon = 0;
    // Stands in for rows that set no version. released() compares nothing itself but hands this
    // text to the version manager.
    std::string preShow = "v1.0";
    AwardList awardList;
    FIELDS(MijiTaskRow, type, id, targetN, targetM, icon, preShow, awardList)
    bool released() const { return g_VersionMgr::isReleased(preShow); }
};
TABLE(MijiTaskRow, qnMijiTaskTable, "config/task/tz_mijiTaskCsv", {.keys = 2})

struct MonthTaskRow {
    // There is no award list here: a month task gives activity points, and the awards hang on the
    // rows of MonthTaskTargetRow.
    int type = 0, id = 0, targetN = 0, targetM = 0, active = 0;
    FIELDS(MonthTaskRow, type, id, targetN, targetM, active)
};
TABLE(MonthTaskRow, qnMonthTaskTable, "config/task/tz_monthTaskCsv", {.keys = 2})

struct MonthTaskTargetRow {
    int active = 0;
    AwardList awardList1, awardList2;  // in odd and in even months
    FIELDS(MonthTaskTargetRow, active, awardList1, awardList2)
    const AwardList& award(int month) const { return month % 2 ? awardList1 : awardList2; }
    // Both lists are reported whatever the month, while award() picks one: month 7 gives
    // awardList1, month 12 awardList2.
    void ways() const {
        obtainable(EItemGetWayType::GetWay_SeasonTask, awardList1);
        obtainable(EItemGetWayType::GetWay_SeasonTask, awardList2);
    }
};
TABLE(MonthTaskTargetRow, qnMonthTaskTargetTable, "config/task/tz_monthTaskTargetCsv")

struct NoviceDiscount7Row {
    int day = 0, showDiamond = 0, saleDiamond = 0;
    AwardList awardList;
    FIELDS(NoviceDiscount7Row, day, showDiamond, saleDiamond, awardList)
};
TABLE(NoviceDiscount7Row, qnNoviceDiscount7Table, "config/task/tz_noviceDiscount7Csv")

struct NoviceTaskRow {
    int id = 0, day = 0, showtype = 0, type = 0, targetN = 0, targetM = 0, score = 0;  // showtype: tab within its day
    AwardList awardList;
    FIELDS(NoviceTaskRow, id, day, showtype, type, targetN, targetM, score, awardList)
};
// One row type serves the 7-day and the 14-day table, so a column added to or removed from it
// affects both configs.
TABLE(NoviceTaskRow, qnNoviceTask7Table, "config/task/tz_noviceTask7Csv")
TABLE(NoviceTaskRow, qnNoviceTask14Table, "config/task/tz_noviceTask14Csv")

struct NoviceTargetRow {
    int score = 0;
    AwardList awardList;
    FIELDS(NoviceTargetRow, score, awardList)
};
// Both target tables have the same type, which lets getNoviceHero take either one as its argument.
TABLE(NoviceTargetRow, qnNoviceTask7TargetTable, "config/task/tz_noviceTask7TargetCsv")
TABLE(NoviceTargetRow, qnNoviceTask14TargetTable, "config/task/tz_noviceTask14TargetCsv")
int getNoviceHero(const Table<NoviceTargetRow>& targets);  // whose fragments the targets give; -1: none
