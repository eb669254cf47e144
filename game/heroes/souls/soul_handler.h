// The halls of souls, one for each EHeroType. A hall that the server hasn't sent counts as empty.
#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"
#include "game/common/tables/hero_growth_tables.h"
#include "game/common/window/red_point.h"
#include "protocol/hero_soul.h"

EVENT(Event_Update_HeroSoul)
EVENT(Event_Active_HeroSoul, int templateId)  // a single soul was awakened
EVENT(Event_Guide_HeroSoul1)                  // a whole hall was awakened
EVENT(Event_Guide_HeroSoul2)                  // the preview for raising a whole hall is open

class qnHeroSoulHandler : public Handler {
public:
    const HeroSoulHall& getHallDetail(int hallType) const;
    const HeroSoulEntry* getHallHeroDetail(int hallType, int templateId) const;  // null: not awakened
    const HeroSoulEntry* getHeroSoulDetail(int templateId) const;
    int getAllHeroSoulLevels(int hallType) const;
    int getActiveCount(int hallType) const { return int(getHallDetail(hallType).HeroList.size()); }

    bool hasHeroSoulCanActive(const HeroSoulRow& member) const;
    bool hasHeroSoulCanUp(const HeroSoulRow& member) const;
    std::vector<int> getHeroCanActiveIdList(int hallType) const;
    bool hasTypeNewByType(int hallType) const { return !getHeroCanActiveIdList(hallType).empty(); }
    bool hasTypeRedPoint(int hallType) const;

    // For all halls; false while they are locked
    bool hasHeroTypeNew() const;
    bool canUpgradeAll() const;
    bool hasRedPoint() const;  // also for an award of their ranking

    // Reloads the heroes once, when the player leaves the window in which souls were raised.
    void fetchHeroesIfRaised();
    bool raised = false;
    HeroSoulHall lastHall;  // the hall before it was last raised as a whole
};
HANDLER(kHeroSoulHandler, qnHeroSoulHandler)

namespace ERedPointType {
inline RedPoint HeroSoul;
}
// Whether an award of that ranking waits; set by the rankings
inline std::function<bool(int rankType)> g_rankNotice = [](int) { return false; };

std::int64_t getHallAttrDetail(const HeroSoulHall& hall, int attrType);
