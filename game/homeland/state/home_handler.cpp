/*
 * Holds the client's copy of the homeland, keeps it fresh and answers the screens' questions from
 * it. updateHomelandInfo replaces the whole copy, while update notices when it is outdated,
 * requests a new one and sends the events that were held back during a move. The remaining methods
 * only read the copy. Many compare an EndTm with the server's clock, so work counts as over as
 * soon as its time has passed, even before an answer says so. Small tests are combined into larger
 * ones up to hasRedPoint, which decides the homeland's red point.
 */
#include "game/homeland/state/home_handler.h"

#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/foundation/sync.h"
#include "game/common/tables/wild_tables.h"
#include "game/common/text/formats.h"
#include "game/common/window/costs.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/news.h"
#include "game/common/window/openers.h"
#include "game/common/window/red_point.h"
#include "game/homeland/state/home_openers.h"

using std::ranges::all_of, std::ranges::any_of;

// What getMoneyLimit returns for a kind of money that the land doesn't list.
constexpr std::int64_t UnknownMoneyLimit = 9999;
constexpr int AskAgainAfter = 5;  // seconds; the server's clock may be slightly behind ours

static bool owns(const AwardInfo& cost) { return getResourceByType(cost.Type, cost.Id) >= cost.Count; }

std::string homeDuration(double seconds) { return seconds > 0 ? SprintfHHMMSSNo24(seconds) : ""; }

double workPercent(std::int64_t endTm, int duration) {
    // The time left is rounded up, so progress is rounded down: 50 of 300 seconds left give 17,
    // and the result is 83. A duration of 0 counts as 1 to avoid a division by zero, and the clamp
    // holds overdue work at 99.
    double left = std::ceil(100.0 * double(endTm - serverSecond()) / std::max(duration, 1));
    return std::clamp(100 - left, 0.0, 99.0);
}

// ---- Updates from the server

tzHomeLandHandler::tzHomeLandHandler() {
    // Only sets the mark; the request follows from update, which knows when it is allowed.
    listeners_.on(Event_Notices_Lost, [this] { isOutdated = true; });
}

// Two states of the wild are compared as text, which needs no comparison operators for the nested
// types.
static std::string wildOf(const HomelandInfo& land) { return toJson(land.WildEvent) + toJson(land.WildVillage); }

// Tells the wild's windows only about changes to the wild: a refresh removes a chosen hero and the finger.
void tzHomeLandHandler::updateHomelandInfo(std::optional<::HomelandInfo> info) {
    if (!info) return;
    // Has to run before the old land is overwritten. The first load isn't news, and |= keeps an
    // earlier change that update hasn't announced yet.
    hasWildNews_ |= isLoaded() && wildOf(*info) != wildOf(HomelandInfo);
    HomelandInfo = std::move(*info);
    isOutdated = false;
    // Needs the new land in place, as getHomeScore reads it. Later loads leave shownScore alone,
    // so a rise can still be told from the score shown before.
    if (std::exchange(isFirst, false)) shownScore = getHomeScore();
    // The section is already stored by now; the call is made for the news about the score.
    updateBaseInfo(HomelandInfo.BaseInfo);
}

void tzHomeLandHandler::updateBaseInfo(const std::optional<HomeBaseInfo>& info) {
    if (!info) return;
    HomelandInfo.BaseInfo = *info;
    news(showHomeLandScoreUpWnd);
}

// If the land isn't loaded, the action travels with the request, and the handler of the answer
// runs it in place of opening the homeland. If the answer brings no land, the action is dropped.
void withHomeland(std::function<void()> then) {
    if (home->isLoaded()) return then();
    send(GS_Homeland_Data_Req{.instead = std::move(then)});
}

// Since the land was last requested, or so shortly before that the server may not have noticed yet.
bool tzHomeLandHandler::hasEndedWork() const {
    // After a request at 1000, nextAskTm_ is 1005 and since is 995. Work that ended at 999
    // therefore causes one more request at 1005; after that since is 1000 and the work no longer
    // counts. The floor of 0 keeps out entries whose EndTm is 0.
    auto since = std::max<std::int64_t>(nextAskTm_ - 2 * AskAgainAfter, 0);
    auto ended = [=, now = serverSecond()](auto& work) { return work.EndTm > since && work.EndTm < now; };
    return any_of(HomelandInfo.MapInfo.BuildList, ended) || any_of(HomelandInfo.TechInfo.TechList, ended);
}

// A refresh would end the map's move mode, so requests and notifications wait until that is over.
void tzHomeLandHandler::update(float) {
    if (isFirst) return;
    // Remembered, because the answer to a move would hide it without updating the score or the tasks.
    isOutdated |= hasEndedWork();
    if (isMovingBuild()) return;
    // The flags are cleared before the events go out, so news that arises while the listeners run
    // is kept for the next update.
    if (std::exchange(hasWildNews_, false)) Event_Update_HomelandWild.send();
    if (std::exchange(hasNews_, false)) {
        Event_Homeland_TechActive_Ack.send();
        Event_Homeland_Build_Ack.send();
    }
    // isOutdated stays set until a land arrives, so an unanswered request is repeated, but not
    // before nextAskTm_.
    if (!isOutdated || g_isFighting() || serverSecond() < nextAskTm_) return;
    nextAskTm_ = serverSecond() + AskAgainAfter;
    // The answer only sets hasNews_, since a move may have begun while it was on its way; the next
    // update that is free to do so sends the events. Having an instead action also keeps the
    // answer from opening the homeland's window.
    send(GS_Homeland_Data_Req{.instead = [] { home->hasNews_ = true; }}, Quiet{});
}

// ---- Buildings

const HomeBuild* tzHomeLandHandler::getBuild(int buildId) const {
    return entryOf(HomelandInfo.MapInfo.BuildList, &HomeBuild::BuildId, buildId);
}

const HomeBuild* tzHomeLandHandler::getMainBuild() const {
    return entryOf(HomelandInfo.MapInfo.BuildList, &HomeBuild::Type, EHomeBuildType::MainTower);
}

const HomeBuild* tzHomeLandHandler::getAirshipBuild() const {
    return entryOf(HomelandInfo.MapInfo.BuildList, &HomeBuild::Type, EHomeBuildType::Airship);
}

int tzHomeLandHandler::getMainLevel() const { return getMainBuild() ? getMainBuild()->Level : 0; }

const HomeHouse* tzHomeLandHandler::getHouseInfo(int buildId) const {
    return entryOf(HomelandInfo.MapInfo.HouseList, &HomeHouse::BuildId, buildId);
}

const HomeProduce* tzHomeLandHandler::getProduceInfo(int buildId) const {
    return entryOf(HomelandInfo.MapInfo.ProduceList, &HomeProduce::BuildId, buildId);
}

std::vector<const HomeProduce*> tzHomeLandHandler::getProduceInfoByMoneyType(int money) const {
    std::vector<const HomeProduce*> makers;
    for (auto& produce : HomelandInfo.MapInfo.ProduceList)
        if (produce.Output && produce.Output->MoneyType == money) makers.push_back(&produce);
    return makers;
}

std::int64_t tzHomeLandHandler::getMoneyLimit(int money) const {
    auto* entry = entryOf(HomelandInfo.MoneyList, &HomeMoney::MoneyType, money);
    return entry ? entry->Limit : UnknownMoneyLimit;
}

int tzHomeLandHandler::getBuildCount(int type) const {
    return int(std::ranges::count(HomelandInfo.MapInfo.BuildList, type, &HomeBuild::Type));
}

int tzHomeLandHandler::getBuildLimit(int type) const {
    auto* entry = entryOf(HomelandInfo.BuildType.TypeList, &HomeTypeLimit::Type, type);
    // A type without an entry gets 0, so it can't be built and getBuildList leaves it out.
    return entry ? entry->Limit : 0;
}

std::vector<int> tzHomeLandHandler::getBuildList() const {
    std::vector<int> open, full;
    for (auto& row : homeBuildRecords) {
        int limit = getBuildLimit(row.type);
        // A type with a limit of 2 is open with one building and full with two. Types with a limit
        // of 0 appear in neither list.
        if (row.isOffered() && limit > 0) (getBuildCount(row.type) < limit ? open : full).push_back(row.type);
    }
    std::ranges::sort(open, {}, [](int type) { return homeBuildRecords[type].sort; });
    // Only the open types are sorted by sort; the full ones follow in the table's order.
    open.insert(open.end(), full.begin(), full.end());
    return open;
}

// Here level is the one to be reached, not the present one. Beyond the highest level there is no
// row, and the result is false. Costs aren't considered; the main tower must also have all its
// tasks completed.
bool tzHomeLandHandler::getHomeBuildCanUpgrade(int type, int level) const {
    auto* row = homeBuildUpgradeRecords.getRecord(type, level);
    return row && isTechActived(row->techId) && (type != EHomeBuildType::MainTower || isMainTaskCompleted());
}

bool tzHomeLandHandler::canRise(const HomeBuild& build) const {
    // An EndTm of 0 passes as well, so a building without any work under way can rise.
    return build.EndTm < serverSecond() && getHomeBuildCanUpgrade(build.Type, build.Level + 1);
}

bool tzHomeLandHandler::hasOneBuildCreateNotify(int type) const {
    return getBuildCount(type) < getBuildLimit(type) && any_of(homeBuildUpgradeRecords(type, 1).costList, owns);
}

bool tzHomeLandHandler::hasBuildCreateNotify() const {
    return any_of(homeBuildRecords, [this](auto& row) { return row.isOffered() && hasOneBuildCreateNotify(row.type); });
}

bool tzHomeLandHandler::hasBuildUpgradeNotify() const {
    return any_of(HomelandInfo.MapInfo.BuildList, [this](auto& build) { return canRise(build); });
}

// Reads the clock once, so all entries are measured against the same second. Serves buildings and
// research alike, as both have an EndTm.
static int busyOf(const auto& works) {
    return int(std::ranges::count_if(works, [now = serverSecond()](auto& work) { return work.EndTm > now; }));
}
int tzHomeLandHandler::busyBuilds() const { return busyOf(HomelandInfo.MapInfo.BuildList); }
int tzHomeLandHandler::busyTechs() const { return busyOf(HomelandInfo.TechInfo.TechList); }

// ---- The tower's tasks

bool tzHomeLandHandler::isMainTaskCompleted() const {
    // Only END counts: a task that is ready but not yet claimed still holds the tower back. An
    // empty list is completed.
    return all_of(HomelandInfo.MainTask, [](auto& task) { return task.State == ECommonState::END; });
}

// ---- Heroes

HeroPlace tzHomeLandHandler::getHeroIconAndRate(int heroTid, bool inHouse) const {
    // Check build to learn whether the hero was found. The icon can't tell, because it also keeps
    // its default when the level has no icon of its own.
    HeroPlace place;
    auto found = [&](int buildId, double rate) {
        place.rate = rate;
        place.build = getBuild(buildId);
    };
    // In a house the rate belongs to the building, at a workplace to the single worker.
    if (inHouse) {
        for (auto& house : HomelandInfo.MapInfo.HouseList)
            if (std::ranges::count(house.HeroList, heroTid)) found(house.BuildId, house.BuildRate);
    } else {
        for (auto& produce : HomelandInfo.MapInfo.ProduceList)
            if (auto* worker = entryOf(produce.HeroList, &HomeWorker::HeroTid, heroTid))
                found(produce.BuildId, worker->Rate);
    }
    if (place.build && !levelOf(*place.build).icon.empty()) place.icon = levelOf(*place.build).icon;
    return place;
}

std::vector<int> tzHomeLandHandler::heroesOf(int buildId) const {
    // Houses store the hero ids themselves, while the other buildings store workers whose ids must
    // be collected. A building found in neither list gives an empty result.
    if (auto* house = getHouseInfo(buildId)) return house->HeroList;
    std::vector<int> heroes;
    if (auto* produce = getProduceInfo(buildId))
        for (auto& worker : produce->HeroList) heroes.push_back(worker.HeroTid);
    return heroes;
}

std::pair<int, int> tzHomeLandHandler::getHouseAndProduceHeroCount() const {
    int housed = 0, working = 0;
    for (auto& hero : *g_GameData::HeroList) {
        // Home and workplace are looked up separately, so one hero can raise both counts.
        if (getHeroIconAndRate(hero->HeroBaseInfo.TemplateId, true).build) ++housed;
        if (getHeroIconAndRate(hero->HeroBaseInfo.TemplateId, false).build) ++working;
    }
    return {housed, working};
}

// The first place in the list's order whose level holds more heroes than are there now: with a
// heroNum of 3, two heroes leave room and three don't. Places whose building isn't found are
// passed over.
static const HomeBuild* firstWithRoom(const auto& places) {
    for (auto& place : places)
        if (auto* build = home->getBuild(place.BuildId); build && levelOf(*build).heroNum > std::ssize(place.HeroList))
            return build;
    return nullptr;
}
const HomeBuild* tzHomeLandHandler::getFreeHouseInfo() const { return firstWithRoom(HomelandInfo.MapInfo.HouseList); }
const HomeBuild* tzHomeLandHandler::getFreeProduceInfo() const {
    return firstWithRoom(HomelandInfo.MapInfo.ProduceList);
}

// ---- Research

const HomeTech* tzHomeLandHandler::getTech(int techId) const {
    return entryOf(HomelandInfo.TechInfo.TechList, &HomeTech::TechId, techId);
}

bool tzHomeLandHandler::isTechActived(int techId) const {
    auto* tech = getTech(techId);
    // An entry alone isn't enough, since research has one as soon as it is under way.
    return tech && tech->EndTm < serverSecond();
}

bool tzHomeLandHandler::getTechCanActive(int techId) const {
    auto* row = homeTechRecords.getRecord(techId);
    // Each earlier research must have an entry and be over. Without any requirements all_of is
    // true, and the tower's level alone decides.
    auto isOver = [this](int id) { return getTech(id) && getTech(id)->EndTm <= serverSecond(); };
    return row && getMainLevel() >= row->unlockLvl && all_of(row->unlock, isOver);
}

bool tzHomeLandHandler::getOneTechCanUpgrade(int techId) const {
    // Any entry rules the research out, whether it is still running or finished.
    return !getTech(techId) && getTechCanActive(techId) && ownsAll(homeTechRecords[techId].costList);
}

bool tzHomeLandHandler::getHomeTechCanUpgrade(int tab) const {
    return any_of(homeTechRecords, [&](auto& row) {
        // Main line research belongs to every tab. The other types are one above their tab, so tab
        // 1 shows type 2.
        bool shown = !tab || row.type == HomeTechRow::MainLine || row.type == tab + 1;
        return shown && getOneTechCanUpgrade(row.id);
    });
}

EForceState tzHomeLandHandler::getForceState() const { return HomelandInfo.ForceInfo.stateAt(serverSecond()); }

// ---- The wild area

const WildEventNode* tzHomeLandHandler::getWildEvent(int nodeId) const {
    return entryOf(HomelandInfo.WildEvent.EventList, &WildEventNode::NodeId, nodeId);
}

const WildEventNode* tzHomeLandHandler::getWildEventByHeroTid(int heroTid) const {
    return entryOf(HomelandInfo.WildEvent.EventList, &WildEventNode::HeroTid, heroTid);
}

const WildEventNode* tzHomeLandHandler::hasWildEventCompleted() const {
    for (auto& event : HomelandInfo.WildEvent.EventList)
        if (event.HeroTid && serverSecond() >= event.EndTm) return &event;
    return nullptr;
}

bool tzHomeLandHandler::hasAirshipFreeHero() const {
    auto* airship = getAirshipBuild();
    // A scout whose event is over but still in the list with that hero doesn't count as free.
    return airship && any_of(heroesOf(airship->BuildId), [this](int hero) { return !getWildEventByHeroTid(hero); });
}

bool tzHomeLandHandler::hasWildEventNotify(int nodeId) const {
    auto* event = getWildEvent(nodeId);
    // An event counts only if nobody is on it, its whole cost is at hand and a hero on the airship
    // could go.
    return event && !event->HeroTid && ownsAll(wildEventAwardRecords[event->EventId].costList) && hasAirshipFreeHero();
}

bool tzHomeLandHandler::hasVillageNotify(int villageId) const {
    auto& villages = HomelandInfo.WildVillage;
    auto* village = entryOf(villages.VillageList, &VillageInfo::VillageId, villageId);
    // The daily count is shared by the villages: once it reaches the limit, none of them notifies,
    // whatever its own state.
    return villages.DailyCount < villages.DailyLimit && village && village->TaskState == 0;
}

bool tzHomeLandHandler::hasVillageToTrade() const {
    return any_of(HomelandInfo.WildVillage.VillageList, [this](auto& one) { return hasVillageNotify(one.VillageId); });
}

bool tzHomeLandHandler::hasWildNotify() const {
    auto canSend = [this](auto& event) { return hasWildEventNotify(event.NodeId); };
    return !HomelandInfo.WildEvent.FightList.empty() || any_of(HomelandInfo.WildEvent.EventList, canSend) ||
           hasVillageToTrade();
}

// ---- The handbook

const HomeBookEntry* tzHomeLandHandler::getHandBookByType(int type) const {
    return entryOf(HomelandInfo.HandBook.BuildList, &HomeBookEntry::Type, type);
}

const HomeHandBookRow* tzHomeLandHandler::getNextRecord() const {
    return Steps(homeHandBookRecords, &HomeHandBookRow::score).next(HomelandInfo.HandBook.RecordScore);
}

bool tzHomeLandHandler::isGainByScore(int score) const {
    // The score must be one of the table's steps; a value between two steps gives false even if it
    // is below the recorded score.
    return homeHandBookRecords.getRecord(score) && score <= HomelandInfo.HandBook.RecordScore;
}

bool tzHomeLandHandler::hasHandbookNotify() const {
    return any_of(HomelandInfo.HandBook.BuildList, [](auto& entry) { return entry.Reach > entry.Record; });
}

bool tzHomeLandHandler::hasHandbookTargetNotify() const {
    // The comparison includes equality: if the next step is 200, a total of exactly 200 is enough.
    return getNextRecord() && getNextRecord()->score <= HomelandInfo.HandBook.TotalScore;
}

bool tzHomeLandHandler::hasRedPoint() const {
    if (isLockNoTip(EFuncType::Homeland)) return false;
    // A new building counts here even while every builder is busy, whereas upgrades and research
    // need an idle queue.
    return hasBuildCreateNotify() || hasBuildUpgradeQueue() || (haveIdleTechQueue() && getHomeTechCanUpgrade()) ||
           hasWildNotify();
}

RED_POINT(Homeland) {
    // Until the land is loaded the copy is empty, and nothing can be judged from it.
    if (!home->isLoaded()) return {};
    return home->hasRedPoint();
}
