// Battle scenes, and the texts of battle reports.
#pragma once
#include "game/common/foundation/version.h"
#include "game/common/tables/table.h"

struct SceneRow {
    int id = 0;
    std::string path;  // folder of the pictures and animations below
    std::string bg;
    double bgScale = 1;
    double ground = 0;  // height up to which heroes can stand; 0: anywhere
    std::vector<std::string> spinePath, sequenceName;
    std::vector<int> zorder;
    FIELDS(SceneRow, id, path, bg, bgScale, ground, spinePath, sequenceName, zorder)
};
TABLE(SceneRow, tzSceneTable, "config/tz_sceneCsv", {.fallback = {1}, .missing = "invalid sceneId: "})

struct RandomSceneRow {
    int id = 0, mainid = 0;  // a type of battle, and the chapter after which it can be skipped
    TextKey name;
    std::vector<int> scenelist;
    FIELDS(RandomSceneRow, id, mainid, name, scenelist)
    int pick(int other) const;  // one of its scenes, or `other` if it has none
};
TABLE(RandomSceneRow, qnRandomSceneTable, "config/tz_randomSceneCsv")

struct ReportRow {
    int id = 0;
    int space = 0;  // blanks in front of the line: what an action causes is indented
    TextKey desc;
    FIELDS(ReportRow, id, space, desc)
};
TABLE(ReportRow, tzReportTable, "config/tz_reportCsv")

std::string getRandomName();  // for players who can't think of one
