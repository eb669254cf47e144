// The campaign: which chapter and level the player fights next, his stars, and the targets on perfect chapters.
#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"
#include "game/common/window/red_point.h"
#include "protocol/force.h"

EVENT(Event_Update_Force)
EVENT(Event_Update_TargetAward)
EVENT(Event_Force_FightResult_Ack)
EVENT(Event_Force_SaoDang_Ack)

class qnForceHandler : public Handler {
public:
    qnForceHandler();
    void updateForceInfoData(std::optional<ForceInfo> info);

    // ---- Progress
    struct Place {
        int level = 0, chapter = 0;
    };
    Place getCurForceLevelId() const;  // the next level to fight; once all are passed, still the last one
    int getCurForceId() const { return getCurForceLevelId().chapter; }
    bool isForcePass(int chapter) const;
    bool isForceUnLock(int chapter) const;  // by the role's level
    int getPassLevelsByForceId(int chapter) const;
    struct Access {
        bool canFight = false, isPassed = false, canSweep = false;
        bool operator==(const Access&) const = default;
    };
    Access getForceCanFightSweep(int levelId) const;

    // ---- A chapter opens with a show, once on each device.
    bool isAtChapterStart() const;
    bool isChapterShowDue() const;  // of the current one
    void setChapterShown(int chapter);

    // ---- Stars
    const ForceChapter* getForceInfo(int chapter) const;
    int getStarsByForceId(int chapter) const;
    int getStarsByLevelId(int levelId) const { return g_GameData::ForceInfo->starsOf(levelId); }
    bool isForcePerfect(int chapter) const;

    // ---- Targets
    struct Target {
        int target = 0, cell = 0;  // cell: from 1, the lowest. None is left: target 0, one cell past the last
        bool operator==(const Target&) const = default;
    };
    Target getCurForceTargetAndCell() const;  // the one to claim, else the next one to reach
    bool hasForceTargetNotify() const;
    bool hasRedPoint() const { return hasForceTargetNotify(); }

    int lastChapterId = 0;             // the current one before the last fight
    std::string lastResult;            // that fight
    bool isFirstPassChapter6 = false;  // the last fight has just passed chapter 13
    bool targetAwardSun = false;       // the last target has brought its great hero: a moment to ask for a rating
    bool isFromForce = false;          // the window that opens next comes out of the campaign's clouds
};
HANDLER(kForceHandler, qnForceHandler)

namespace ERedPointType {
inline RedPoint Force;
}
