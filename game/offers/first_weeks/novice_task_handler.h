// The goals for a new player's first two weeks: two tracks that work alike, with tasks for each day, points for the
// tasks, and boxes for the points.
#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"
#include "game/common/tables/task_tables.h"
#include "game/common/window/red_point.h"
#include "protocol/task.h"

EVENT(Event_Update_NoviceTask7Info)
EVENT(Event_Update_NoviceTask14Info)

class NoviceTrack {
public:
    const Section<NoviceTaskInfo>& info;
    const Table<NoviceTaskRow>& tasks;
    const Table<NoviceTargetRow>& targets;
    Event<>& changed;
    int newTag;     // ENewTagType
    int before;     // days taken up by earlier tracks
    int roleLevel;  // the lowest role level that sees it

    bool isOpen() const;
    double leftTime() const;                                   // -1 while it isn't open
    int today() const { return info->BaseInfo.Day - before; }  // the day of this track, from 1
    TaskInfo task(int id) const;
    bool isTargetGetted(int score) const { return std::ranges::count(info->TaskTarget.ScoreRecord, score); }
    bool hasTaskNotify(int day = 0, int showType = 0) const;  // something can be claimed; 0: any day, any type
    bool hasTargetNotify() const;
    bool hasNotify() const;
    bool seen = false;  // since login; until then, the red point is always on
};

class qnNoviceTaskHandler : public Handler {
public:
    qnNoviceTaskHandler();
    NoviceTrack week1, week2;

    bool isNoviceTask7Open() const { return week1.isOpen(); }
    bool isNoviceTask14Open() const { return week2.isOpen(); }
    double getNoviceTask7LeftTime() const { return week1.leftTime(); }
    double getNoviceTask14LeftTime() const { return week2.leftTime(); }
    bool isNoviceDiscountBought(int day) const {
        return std::ranges::count(g_GameData::NoviceTask7Info->Discount, day);
    }
};
HANDLER(kNoviceTaskHandler, qnNoviceTaskHandler)

namespace ENewTagType {
inline constexpr int NoviceTask7 = 33, NoviceTask14 = 34;
}
namespace ERedPointType {
inline RedPoint NoviceTask7;
inline RedPoint NoviceTask14;
}
