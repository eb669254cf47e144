// The goals of a new player's first and second week: two tracks that work alike, with tasks for each day, points for them,
// and a box for every so many points.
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
    int before;     // days of the tracks before it
    int roleLevel;  // from which it is offered

    bool isOpen() const;
    double leftTime() const;                                   // -1 while it isn't open
    int today() const { return info->BaseInfo.Day - before; }  // of its own days, from 1
    TaskInfo task(int id) const;
    bool isTargetGetted(int score) const { return std::ranges::count(info->TaskTarget.ScoreRecord, score); }
    bool hasTaskNotify(int day = 0, int showType = 0) const;  // something to claim; 0: on any day, of any type
    bool hasTargetNotify() const;
    bool hasNotify() const;
    bool seen = false;  // since he entered the game: until then it always has a red point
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
