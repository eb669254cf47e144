// When each function of the game unlocks, and where it is on the city map.
#pragma once
#include "game/common/foundation/version.h"
#include "game/common/tables/table.h"
#include "protocol/enums.h"
#include "protocol/holdings.h"

struct FunctionRow {
    int id = 0, unlockType = 0, unlockVal = 0, showTime = 0;  // EFuncType, EUnlockType, EFunShowTime
    TextKey name, functionDesc;
    std::string linkUrl, bannerPath;
    PicturePath icon = "icon/unlock";
    AwardList awardList;  // given once, when it unlocks
    FIELDS(FunctionRow, id, unlockType, unlockVal, showTime, name, functionDesc, linkUrl, bannerPath, icon, awardList)
    bool kept() const;
    std::string getUnlockDesc() const;       // "Complete chapter 3"
    std::string getUnlockShortDesc() const;  // "Chapter 3"
};
TABLE(FunctionRow, qnFunctionUnlockTable, "config/tz_functionUnlockCsv")

std::pair<std::string, std::string> getFuncNameAndDesc(int function);

// The functions unlocked by role level or by campaign chapter, in the order in which they unlock.
const std::vector<const FunctionRow*>& functionsBy(int unlockType);
// The function that was unlocked last by level, and the next one; null if there is none.
std::pair<const FunctionRow*, const FunctionRow*> getLastAndNextRecord(int roleLevel);
const FunctionRow* getCurNewFunction(int chapterId);  // unlocked by completing the chapter

struct MainMapRow {
    int id = 0, type = 0;  // type: the EFuncType of the building
    TextKey name;
    std::array<int, 2> position{}, content{150, 130};  // content: size of the touch area
    SkeletonPath bone;
    FIELDS(MainMapRow, id, type, name, position, content, bone)
    bool kept() const;
};
TABLE(MainMapRow, qnMainMapTable, "config/tz_mainMapCsv")

struct MainCityRow {
    int id = 0;
    PicturePath icon;
    std::array<int, 2> position{};
    FIELDS(MainCityRow, id, icon, position)
};
TABLE(MainCityRow, qnMainCityTable, "config/tz_mainCityCsv")

// A new player's checkpoints. Each is reported once, and only in ascending order.
struct ProcessRow {
    std::string name;
    int index = 0;
    FIELDS(ProcessRow, name, index)
};
TABLE(ProcessRow, qnProcessTable, "config/tz_processCsv", {.keys = 0})
int getProcessIndex(std::string_view name);  // -1: not listed
