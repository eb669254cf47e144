// Artifacts and treasures, which make all heroes stronger.
#pragma once
#include "game/common/tables/resource_tables.h"

struct ArtifactRow {
    int id = 0, quality = 1, propsId = 0, buffId = 0;  // propsId: awakens and levels it
    double phaseBase = 0, phaseGrowth = 0, fvBase = 0, fvGrowth = 0;
    TextKey name, desc;
    PicturePath icon;
    FIELDS(ArtifactRow, id, quality, propsId, buffId, phaseBase, phaseGrowth, fvBase, fvGrowth, name, desc, icon)
    double bonusAt(int level) const { return phaseBase + phaseGrowth * (level - 1); }
};
TABLE(ArtifactRow, qnArtifactTable, "config/artifact/tz_artifactCsv")

struct ArtifactFateRow {  // three artifacts that belong together
    int id = 0, buffId = 0, fvBase = 0, fvGrowth = 0;
    double phaseBase = 0, phaseGrowth = 0;
    TextKey name;
    PicturePath icon;
    std::vector<int> setList;
    FIELDS(ArtifactFateRow, id, buffId, fvBase, fvGrowth, phaseBase, phaseGrowth, name, icon, setList)
    double bonusAt(int level) const { return phaseBase + phaseGrowth * (level - 1); }
};
TABLE(ArtifactFateRow, qnArtifactFateTable, "config/artifact/tz_artifactFateCsv")

struct ArtifactQualityRow {
    int quality = 0, atk = 0, def = 0, hp = 0, atkGrowth = 0, defGrowth = 0, hpGrowth = 0;
    AwardInfo melting;
    FIELDS(ArtifactQualityRow, quality, atk, def, hp, atkGrowth, defGrowth, hpGrowth, melting)
};
TABLE(ArtifactQualityRow, qnArtifactQualityTable, "config/artifact/tz_artifactQualityCsv")

struct ArtifactStarRow {
    int star = 0, unlockLvl = 0;  // unlockLvl: artifact level needed for the next star
    double attrRate = 1;
    FIELDS(ArtifactStarRow, star, unlockLvl, attrRate)
};
TABLE(ArtifactStarRow, qnArtifactStarTable, "config/artifact/tz_artifactStarCsv")

struct ArtifactLevelRow {
    int lvl = 0, phase = 0, playerLV = 0, costSelf = 0;  // costSelf: of the artifact's own props
    AwardList costList;
    FIELDS(ArtifactLevelRow, lvl, phase, playerLV, costSelf, costList)
};
TABLE(ArtifactLevelRow, qnArtifactUpgradeTable, "config/artifact/tz_artifactUpgradeCsv")
AwardList getArtifactCosts(const ArtifactRow& artifact, int level);  // to reach the level; level 1 awakens the artifact
inline int getArtifactMaxLevel() { return int(qnArtifactUpgradeTable.size()); }  // for fates, too
inline int getArtifactMaxStar() { return std::max(0, int(qnArtifactStarTable.size()) - 1); }
inline constexpr int ArtifactStarItem = 4150401;

// Physical attack and defence, magic attack and defence, health.
std::array<double, 5> getArtifactAttributes(const ArtifactRow& artifact, int level, int star);

struct TreasureRow {
    int id = 0, quality = 1, heroType = 0, itemId = 0;  // heroType: its hall; itemId: awakens and levels it
    TextKey name, desc;
    PicturePath icon;
    std::vector<AttrTriple> attrGrowth;  // attribute, base, growth
    std::string preShow = "v1.0";
    FIELDS(TreasureRow, id, quality, heroType, itemId, name, desc, icon, attrGrowth, preShow)
};
TABLE(TreasureRow, qnTreasureTable, "config/treasure/tz_treasureCsv")
// A hall's treasures: awake ones first, then those that can be awakened, then the rest, each group best first.
enum class TreasureState { Awake, CanWake, Asleep };
std::vector<const TreasureRow*> getTreasureListByType(int heroType,
                                                      const std::function<TreasureState(int id)>& stateOf);

struct TreasureQualityRow {
    int quality = 0, maxLvl = 0;
    AwardInfo decompose;
    FIELDS(TreasureQualityRow, quality, maxLvl, decompose)
};
TABLE(TreasureQualityRow, qnTreasureQualityTable, "config/treasure/tz_treasureQualityCsv")

struct TreasureLevelRow {
    int lv = 0, cost = 0, roleLvl = 0;
    FIELDS(TreasureLevelRow, lv, cost, roleLvl)
};
TABLE(TreasureLevelRow, qnTreasureUpgradeTable, "config/treasure/tz_treasureUpgradeCsv")
int getTreasureMaxLv(int treasureId);  // 1 if the tables lack it
// The step to the next level; from 0, to awaken the treasure. Null at the cap, or if the role level is too low.
const TreasureLevelRow* getTreasureStep(const TreasureRow& treasure, int level, int roleLevel);
