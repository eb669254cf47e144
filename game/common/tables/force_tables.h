// The campaign: chapters, levels and who waits in them; and the elite campaign, where they wait again.
#pragma once
#include "game/common/tables/hero_tables.h"
#include "game/common/text/percent.h"

struct DropInfo : AwardInfo {  // [Type, Id, Count, Chance]
    double Chance = 1;
    FIELDS_OF(AwardInfo, DropInfo, Chance)
    std::string chanceLabel() const { return Chance < 1 ? percent(int(Chance * 100 + 1e-9)) : ""; }
};
// Whether an event of double drops gives twice as much of it.
inline bool canBeDoubled(const AwardInfo& drop) {
    return drop.Type != EResourceType::Props && !(drop.Type == EResourceType::Money && drop.Id == EMoneyType::RoleExp);
}

// Who stands where on the enemy's side.
struct LineUpRow {
    int id = 0, boss = 0, bossLvl = 0, lv = 1;  // boss: the slot of the boss; 0: none
    double diff = 1;                            // how strong they are for their level
    std::array<int, 6> p{};                     // heroes by slot
    FIELDS(LineUpRow, id, boss, bossLvl, lv, diff, p)
    int bossHero() const { return boss >= 1 && boss <= 6 ? p[boss - 1] : 0; }
};

struct ForceRow {  // a chapter
    int id = 0, roleLvl = -1, sceneId = 0, awardStar = 0, desc_stId = 0, desc_funId = 0;
    PicturePath icon, icon_big;
    AwardList awardList;
    FIELDS(ForceRow, id, roleLvl, sceneId, awardStar, desc_stId, desc_funId, icon, icon_big, awardList)
    int act = 0;  // ten chapters each
    void loaded() { act = (id + 9) / 10; }
    std::string getRecordDesc() const;  // what passing it opens
};
TABLE(ForceRow, qnForceTable, "config/force/tz_forceCsv")
int getVersionMax();  // the last chapter that this version's highest level can play

struct ForceLevelRow {
    int id = 0, fid = 0, index = 0, sceneId = 0;  // fid: its chapter
    int symbol = 0, bossShow = 0;  // symbol above 0: fought from its own window, with awards to come back for
    std::vector<int> npcList;      // one line-up for each wave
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
int getNextForceLevelId(int id);  // 0 after the last; the first one follows 0

TABLE(LineUpRow, qnForceNpcTable, "config/force/tz_forceNpcCsv", {.fallback = {101011}})

struct ForceSceneRow {  // where the stages of a chapter stand on its map, and two dots on the way to each next one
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
    int target = 0;  // perfect chapters
    AwardList awardList;
    FIELDS(ForceTargetRow, target, awardList)
};
TABLE(ForceTargetRow, qnForceTargetTable, "config/force/tz_forceTargetCsv")
inline Steps forceTargets{qnForceTargetTable, &ForceTargetRow::target};

struct ForceEliteRow {
    int id = 0, mainId = -1, passNum = 0;  // mainId: the chapter of the campaign that opens it
    AwardList awardList;
    FIELDS(ForceEliteRow, id, mainId, passNum, awardList)
};
TABLE(ForceEliteRow, qnForceEliteTable, "config/forceElite/tz_forceEliteCsv")

struct ForceEliteLevelRow {
    int id = 0, fid = 0, index = 0, sceneId = 0;  // index: counted through the whole elite campaign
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
int getNextEliteLevelId(int id);  // as getNextForceLevelId

TABLE(LineUpRow, qnForceEliteNpcTable, "config/forceElite/tz_forceEliteNpcCsv", {.fallback = {1001}})

struct ForceEliteBase {
    int constTili = 0;  // stamina for one fight
    std::string desc;
    FIELDS(ForceEliteBase, constTili, desc)
};
SETTINGS(ForceEliteBase, kForceEliteBaseTable, "config/forceElite/tz_forceEliteBaseJson")
