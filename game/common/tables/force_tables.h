// The campaign and the elite campaign: chapters, levels and their enemies.
#pragma once
#include "game/common/tables/hero_tables.h"
#include "game/common/text/percent.h"

struct DropInfo : AwardInfo {  // [Type, Id, Count, Chance]
    double Chance = 1;
    FIELDS_OF(AwardInfo, DropInfo, Chance)
    std::string chanceLabel() const { return Chance < 1 ? percent(int(Chance * 100 + 1e-9)) : ""; }
};
// Whether an event of double drops doubles it.
inline bool canBeDoubled(const AwardInfo& drop) {
    return drop.Type != EResourceType::Props && !(drop.Type == EResourceType::Money && drop.Id == EMoneyType::RoleExp);
}

// An enemy line-up.
struct LineUpRow {
    int id = 0, boss = 0, bossLvl = 0, lv = 1;  // boss: the slot of the boss; 0: none
    double diff = 1;                            // strength relative to their level
    bool brisk = false;                         // bears less, strikes harder, and is as hard to beat
    std::array<int, 6> p{};                     // heroes by slot
    FIELDS(LineUpRow, id, boss, bossLvl, lv, diff, brisk, p)
    int bossHero() const { return boss >= 1 && boss <= 6 ? p[boss - 1] : 0; }
};

struct ForceRow {  // a chapter
    int id = 0, roleLvl = -1, sceneId = 0, awardStar = 0, desc_stId = 0, desc_funId = 0;
    PicturePath icon, icon_big;
    AwardList awardList;
    FIELDS(ForceRow, id, roleLvl, sceneId, awardStar, desc_stId, desc_funId, icon, icon_big, awardList)
    int act = 0;  // an act has ten chapters
    void loaded() { act = (id + 9) / 10; }
    std::string getRecordDesc() const;  // what completing it unlocks
};
TABLE(ForceRow, qnForceTable, "config/force/tz_forceCsv")
int getVersionMax();  // last chapter that can be played at this version's highest level

struct ForceLevelRow {
    int id = 0, fid = 0, index = 0, sceneId = 0;  // fid: its chapter
    int symbol = 0, bossShow = 0;  // symbol above 0: fought from its own window, with awards to come back for
    std::vector<int> npcList;      // one line-up per wave
    std::vector<DropInfo> awardList;
    FIELDS(ForceLevelRow, id, fid, index, sceneId, symbol, bossShow, npcList, awardList)
    bool isBig() const { return symbol > 0; }
    void ways() const {
        if (symbol) obtainable(EItemGetWayType::GetWay_ForceAward, awardList, fid, id);
    }
};
TABLE(ForceLevelRow, qnForceLevelTable, "config/force/tz_forceLevelCsv")
inline Group levelsOfForce{qnForceLevelTable, &ForceLevelRow::fid, &ForceLevelRow::id};
int getMinForceLevelId(int chapterId);
int getMaxForceLevelId(int chapterId);
int getNextForceLevelId(int id);  // 0 after the last level; 0 gives the first

TABLE(LineUpRow, qnForceNpcTable, "config/force/tz_forceNpcCsv", {.fallback = {101011}})

struct ForceSceneRow {  // positions of a chapter's levels on its map, and of two dots on the path to each next one
    int id = 0;
    std::vector<std::array<int, 2>> positions, dots;
    FIELDS(ForceSceneRow, id, positions, dots)
};
TABLE(ForceSceneRow, qnForceSceneTable, "config/force/tz_forceSceneCsv")

struct ForceTalkRow {
    int talkId = 0, turn = 0, camp = 1, avatarId = 0;
    TextKey npcName, desc;
    FIELDS(ForceTalkRow, talkId, turn, camp, avatarId, npcName, desc)
};
TABLE(ForceTalkRow, qnForceTalkTable, "config/force/tz_forceTalkCsv", {.keys = 2})
inline Group forceTalks{qnForceTalkTable, &ForceTalkRow::talkId, &ForceTalkRow::turn};

struct ForceTargetRow {
    int target = 0;  // number of perfect chapters
    AwardList awardList;
    FIELDS(ForceTargetRow, target, awardList)
};
TABLE(ForceTargetRow, qnForceTargetTable, "config/force/tz_forceTargetCsv")
inline Steps forceTargets{qnForceTargetTable, &ForceTargetRow::target};

struct ForceEliteRow {
    int id = 0, mainId = -1, passNum = 0;  // mainId: campaign chapter that unlocks it
    AwardList awardList;
    FIELDS(ForceEliteRow, id, mainId, passNum, awardList)
};
TABLE(ForceEliteRow, qnForceEliteTable, "config/forceElite/tz_forceEliteCsv")

struct ForceEliteLevelRow {
    int id = 0, fid = 0, index = 0, sceneId = 0;  // index: runs through the whole elite campaign
    std::vector<int> npcList;
    std::vector<DropInfo> awardList;
    FIELDS(ForceEliteLevelRow, id, fid, index, sceneId, npcList, awardList)
    void ways() const { obtainable(EItemGetWayType::GetWay_ForceElite, awardList, fid, id); }
};
TABLE(ForceEliteLevelRow, qnForceEliteLevelTable, "config/forceElite/tz_forceEliteLevelCsv")
inline Group levelsOfElite{qnForceEliteLevelTable, &ForceEliteLevelRow::fid, &ForceEliteLevelRow::id};
const ForceEliteLevelRow* getEliteLevelByIndex(int index);
int getMinForceEliteLevelId(int chapterId);
int getMaxForceEliteLevelId(int chapterId);
int getNextEliteLevelId(int id);  // like getNextForceLevelId

TABLE(LineUpRow, qnForceEliteNpcTable, "config/forceElite/tz_forceEliteNpcCsv", {.fallback = {1001}})

struct ForceEliteBase {
    int constTili = 0;  // stamina for one fight
    std::string desc;
    FIELDS(ForceEliteBase, constTili, desc)
};
SETTINGS(ForceEliteBase, kForceEliteBaseTable, "config/forceElite/tz_forceEliteBaseJson")
