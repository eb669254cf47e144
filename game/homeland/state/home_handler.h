// The client's copy of the player's homeland, and everything that the screens need to know about it. Lookups return
// null if nothing matches. Their pointers are valid only until the next answer, so keep ids instead.
#pragma once
#include "game/common/foundation/handler.h"
#include "game/common/tables/home_tables.h"
#include "game/common/window/red_point.h"
#include "game/homeland/state/home_events.h"
#include "protocol/homeland.h"

struct HeroPlace {  // where a hero lives, or works
    std::string icon = "image/tz_homeland/homeland_none.png";
    double rate = 0;
    const HomeBuild* build = nullptr;
};

class tzHomeLandHandler : public Handler {
public:
    tzHomeLandHandler();
    ::HomelandInfo HomelandInfo;  // empty until the first entry
    std::vector<FriendsDetail> visitorList;
    PlayerHomeland playerHomeland;  // the last one visited
    int shownScore = 0;             // where the display of a rise starts; at first, the score loaded
    bool isOutdated = false;        // the server has said so, or some work has ended

    bool isLoaded() const { return !isFirst; }
    void updateHomelandInfo(std::optional<::HomelandInfo> info);
    void updateBaseInfo(const std::optional<HomeBaseInfo>& info);
    void update(float dt) override;  // requests the land when it is outdated
    int getHomeScore() const { return HomelandInfo.BaseInfo.HomeScore; }

    // ---- Buildings
    const HomeBuild* getBuild(int buildId) const;
    const HomeBuild* getMainBuild() const;
    const HomeBuild* getAirshipBuild() const;
    int getMainLevel() const;
    const HomeHouse* getHouseInfo(int buildId) const;
    const HomeProduce* getProduceInfo(int buildId) const;
    std::vector<const HomeProduce*> getProduceInfoByMoneyType(int money) const;
    std::int64_t getMoneyLimit(int money) const;
    int getBuildCount(int type) const;
    int getBuildLimit(int type) const;
    std::vector<int> getBuildList() const;  // the types on offer, starting with those that can still be built
    bool getHomeBuildCanUpgrade(int type, int level) const;
    bool canRise(const HomeBuild& build) const;  // the same, and it isn't being upgraded
    bool hasOneBuildCreateNotify(int type) const;
    bool hasBuildCreateNotify() const;
    bool hasBuildUpgradeNotify() const;
    int busyBuilds() const;
    bool haveIdleBuildQueue() const { return busyBuilds() < HomelandInfo.BaseInfo.BuildQueue; }
    bool hasBuildUpgradeQueue() const { return hasBuildUpgradeNotify() && haveIdleBuildQueue(); }

    // ---- The tower's tasks
    bool isMainTaskCompleted() const;

    // ---- Heroes
    HeroPlace getHeroIconAndRate(int heroTid, bool inHouse) const;
    std::vector<int> heroesOf(int buildId) const;
    std::pair<int, int> getHouseAndProduceHeroCount() const;
    const HomeBuild* getFreeHouseInfo() const;
    const HomeBuild* getFreeProduceInfo() const;

    // ---- Research
    const HomeTech* getTech(int techId) const;
    bool isTechActived(int techId) const;
    bool getTechCanActive(int techId) const;        // unlocked by the tower and earlier research
    bool getOneTechCanUpgrade(int techId) const;    // also not begun yet, and affordable
    bool getHomeTechCanUpgrade(int tab = 0) const;  // tabs count from 1; 0 for any
    int busyTechs() const;
    bool haveIdleTechQueue() const { return busyTechs() < HomelandInfo.BaseInfo.TechQueue; }

    EForceState getForceState() const;

    // ---- The wild area
    const WildEventNode* getWildEvent(int nodeId) const;
    const WildEventNode* getWildEventByHeroTid(int heroTid) const;
    const WildEventNode* hasWildEventCompleted() const;  // the first event whose scout has finished
    bool hasAirshipFreeHero() const;
    bool hasWildEventNotify(int nodeId) const;
    bool hasVillageNotify(int villageId) const;
    bool hasVillageToTrade() const;
    bool hasWildNotify() const;

    // ---- The handbook
    const HomeBookEntry* getHandBookByType(int type) const;
    const HomeHandBookRow* getNextRecord() const;
    bool isGainByScore(int score) const;
    bool hasHandbookNotify() const;
    bool hasHandbookTargetNotify() const;

    bool hasRedPoint() const;

private:
    bool hasEndedWork() const;

    bool isFirst = true, hasNews_ = false, hasWildNews_ = false;
    std::int64_t nextAskTm_ = 0;
    Listeners listeners_;
};
HANDLER(kHomeLandHandler, tzHomeLandHandler)

namespace ERedPointType {
inline RedPoint Homeland;
}

inline auto& home = g_Self::kHomeLandHandler;
inline const HomelandInfo& homeland() { return home->HomelandInfo; }

// Runs at once if the land is loaded, or else after fetching it, without the clouds.
void withHomeland(std::function<void()> then);

std::string homeDuration(double seconds);              // "64:00:00"; empty unless above 0
double workPercent(std::int64_t endTm, int duration);  // never above 99
