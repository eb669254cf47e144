// The halls of souls, one for each EHeroType. A hall that the server has not told of is an empty one.
#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"
#include "game/common/tables/hero_growth_tables.h"
#include "game/common/window/red_point.h"
#include "protocol/hero_soul.h"

EVENT(Event_Update_HeroSoul)
EVENT(Event_Active_HeroSoul, int templateId)  // a single soul has woken
EVENT(Event_Guide_HeroSoul1)                  // a whole hall has
EVENT(Event_Guide_HeroSoul2)                  // the preview of raising one is there

class qnHeroSoulHandler : public Handler {
public:
    const HeroSoulHall& getHallDetail(int hallType) const;
    const HeroSoulEntry* getHallHeroDetail(int hallType, int templateId) const;  // null: it sleeps
    const HeroSoulEntry* getHeroSoulDetail(int templateId) const;
    int getAllHeroSoulLevels(int hallType) const;
    int getActiveCount(int hallType) const { return int(getHallDetail(hallType).HeroList.size()); }

    bool hasHeroSoulCanActive(const HeroSoulRow& member) const;
    bool hasHeroSoulCanUp(const HeroSoulRow& member) const;
    std::vector<int> getHeroCanActiveIdList(int hallType) const;
    bool hasTypeNewByType(int hallType) const { return !getHeroCanActiveIdList(hallType).empty(); }
    bool hasTypeRedPoint(int hallType) const;

    // Of all halls; never while they are locked.
    bool hasHeroTypeNew() const;
    bool canUpgradeAll() const;
    bool hasRedPoint() const;  // also for an award of their ranking

    // The heroes are fetched anew once, when the player leaves the window in which he has raised souls.
    void fetchHeroesIfRaised();
    bool raised = false;
    HeroSoulHall lastHall;  // as it was before it was last raised whole
};
HANDLER(kHeroSoulHandler, qnHeroSoulHandler)

namespace ERedPointType {
inline RedPoint HeroSoul;
}

std::int64_t getHallAttrDetail(const HeroSoulHall& hall, int attrType);
