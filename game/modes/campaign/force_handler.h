// The campaign: the next chapter and level to fight, the player's stars, and the targets for perfect chapters.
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
    Place getCurForceLevelId() const;  // the next level to fight, or the last one once all are passed
    int getCurForceId() const { return getCurForceLevelId().chapter; }
    bool isForcePass(int chapter) const;
    bool isForceUnLock(int chapter) const;  // whether the role's level is high enough
    int getPassLevelsByForceId(int chapter) const;
    std::string getChapterHint(int chapter) const;  // what completing it opens, or what the next one waits for
    struct Access {
        bool canFight = false, isPassed = false, canSweep = false;
        bool operator==(const Access&) const = default;
    };
    Access getForceCanFightSweep(int levelId) const;

    // ---- The show that opens a chapter, played once on each device
    bool isAtChapterStart() const;
    bool isChapterShowDue() const;  // for the current chapter
    void setChapterShown(int chapter);

    // ---- Stars
    const ForceChapter* getForceInfo(int chapter) const;
    int getStarsByForceId(int chapter) const;
    int getStarsByLevelId(int levelId) const { return g_GameData::ForceInfo->starsOf(levelId); }
    bool isForcePerfect(int chapter) const;

    // ---- Targets
    struct Target {
        int target = 0, cell = 0;  // cells count from 1, the lowest; with no target left: 0, and one cell past the last
        bool operator==(const Target&) const = default;
    };
    Target getCurForceTargetAndCell() const;  // the target to claim, or else the next one to reach
    bool hasForceTargetNotify() const;
    bool hasRedPoint() const { return hasForceTargetNotify(); }

    int lastChapterId = 0;             // the current chapter before the last fight
    std::string lastResult;            // the UUID of that fight
    bool isFirstPassChapter6 = false;  // the last fight completed chapter 13
    bool isFromForce = false;          // the next window opens out of the campaign's clouds
};
HANDLER(kForceHandler, qnForceHandler)

namespace ERedPointType {
inline RedPoint Force;
}
