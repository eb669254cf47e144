// The world map: areas under fog, places on it, and the dungeon that opens them level by level.
#pragma once
#include "game/common/tables/force_tables.h"

struct WorldBase {
    int gainEvery = 1, resEvery = 1;                    // seconds between yields of a chapter, and of a held node
    int findEvery = 1, findGold = 0, findDiamonds = 0;  // seconds per random find; gold or diamonds in it; else 1 item
    int firstGain = 0, fastGain = 0;                    // idle seconds that the first win, and a fast gain, are worth
    std::vector<int> fastCost;                          // diamonds for each fast gain of a day
    AwardInfo fightCost, refreshCost, clearCost;        // for a resource node
    int refreshCD = 0;
    FIELDS(WorldBase, gainEvery, resEvery, findEvery, findGold, findDiamonds, firstGain, fastGain, fastCost, fightCost,
           refreshCost, clearCost, refreshCD)
};
SETTINGS(WorldBase, kWorldBaseTable, "config/world/tz_worldBaseJson")

struct WheelField {
    AwardInfo award;
    int weight = 0;
    FIELDS(WheelField, award, weight)
};
struct EventBaseSettings {
    int lasts = 0, prepares = 0;  // seconds
    int freeThrows = 0;
    AwardInfo throwCost;
    std::vector<AwardList> rolling;  // by the number of lucky dice
    std::vector<AwardList> box;      // one of them is given
    AwardList fingerWin, fingerLose, horse;
    std::vector<WheelField> turntable;
    FIELDS(EventBaseSettings, lasts, prepares, freeThrows, throwCost, rolling, box, fingerWin, fingerLose, horse,
           turntable)
};
SETTINGS(EventBaseSettings, kEventBaseTable, "config/world/tz_eventBaseJson")

struct DungeonChapterRow {                                               // bigMapId: its node on the world map
    int id = 0, roleLvl = 0, bigMapId = 0, quality = 0, damageShow = 0;  // damageShow: damage shown for idle heroes
    PicturePath icon = "image/tz_icon/invalid/invald.png";
    PicturePath site, field, tree;  // its picture on the map; ground and trees of its idle battle
    AwardList awardList, outRes;    // given once; given while idle
    std::vector<int> idleEnemy;
    FIELDS(DungeonChapterRow, id, roleLvl, bigMapId, quality, damageShow, icon, site, field, tree, awardList, outRes,
           idleEnemy)
    void ways() const {
        obtainable(EItemGetWayType::GetWay_World, awardList);
        obtainable(EItemGetWayType::GetWay_World, outRes);
    }
    std::int64_t getOutResCoutByType(int worldRes) const;  // yield of a qnWorldResTable type here
};
TABLE(DungeonChapterRow, qnDungeonChapterTable, "config/world/tz_dungeonChapterCsv")

struct DungeonLevelRow {
    int id = 0, chapterId = 0, index = 0, sceneId = 0, talkId = 0;
    std::vector<int> heroSet;  // line-ups; the first one fights
    AwardList awardList;
    FIELDS(DungeonLevelRow, id, chapterId, index, sceneId, talkId, heroSet, awardList)
    void ways() const { obtainable(EItemGetWayType::GetWay_World, awardList); }
};
TABLE(DungeonLevelRow, qnDungeonLevelTable, "config/world/tz_dungeonLevelCsv")
inline Group levelsOfDungeon{qnDungeonLevelTable, &DungeonLevelRow::chapterId, &DungeonLevelRow::id};
int getMinDungeonLevelId(int chapterId);  // 0 for none
int getMaxDungeonLevelId(int chapterId);
int getPassChapterId(int levelId);                  // last chapter completed by passing this level
const DungeonLevelRow* getLastRecord(int levelId);  // the previous level

TABLE(LineUpRow, qnDungeonNpcTable, "config/world/tz_dungeonNpcCsv", {.fallback = {10101}})

struct DungeonRandomRow {  // what a random event may give
    int id = 0, awardType = 0, templateId = 0;
    FIELDS(DungeonRandomRow, id, awardType, templateId)
    AwardInfo award() const;
    void ways() const { obtainable(EItemGetWayType::GetWay_World, AwardInfo{awardType, templateId, 1}); }
};
TABLE(DungeonRandomRow, qnDungeonRandomTable, "config/world/tz_dungeonRandomCsv", {.keys = 0})
std::vector<const DungeonRandomRow*> getDungeonRandom(int id);  // best first

struct WorldMapAreaRow {
    int id = 0, dungeonId = 0;  // the chapter that lifts its fog
    int top = 0;                // its upper edge on the map
    PicturePath land;
    FIELDS(WorldMapAreaRow, id, dungeonId, top, land)
};
TABLE(WorldMapAreaRow, qnWorldMapAreaTable, "config/world/tz_worldMapAreaCsv")

inline constexpr int EXTRA_WORLDMAP = 0;  // how far the map's picture starts above the lower edge

struct EWorldNodeType {
    static constexpr int Dungeon = 1, Resource = 2, Event = 3;
};
struct WorldMapNodeRow {
    int id = 0, aid = 0, type = -1;
    TextKey name;
    std::array<int, 2> position{};
    FIELDS(WorldMapNodeRow, id, aid, type, name, position)
    void loaded() { position[1] += EXTRA_WORLDMAP; }
};
TABLE(WorldMapNodeRow, qnWorldMapNodeTable, "config/world/tz_worldMapNodeCsv")

struct WorldResRow {
    int id = 0, type = -1;
    PicturePath icon = "image/tz_icon/invalid/invald.png";
    AwardInfo outRes;
    FIELDS(WorldResRow, id, type, icon, outRes)
};
TABLE(WorldResRow, qnWorldResTable, "config/world/tz_worldResCsv")

struct EventShopRow {
    int index = 0, off = 0;
    AwardInfo award, cost;
    int limit = 0;
    int function = 0;  // must be unlocked to buy this; 0: none
    FIELDS(EventShopRow, index, off, award, cost, limit, function)
    void ways() const { obtainable(EItemGetWayType::GetWay_World, award); }
};
TABLE(EventShopRow, qnEventShopTable, "config/world/tz_eventShopCsv")

// The discount badge of every shop; an empty path if there is none.
inline PicturePath getOffPath(int off) {
    return off ? PicturePath(format("image/tz_operate/off/off%d.png", off).c_str()) : "";
}
