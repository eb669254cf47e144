// Heroes on the homeland. Each can have one house and one workplace, and leaves the old one for a new one.
#include "protocol/homeland.h"
#include "server/homeland/land.h"

// Serves the requests that set, add or remove the heroes of one house or workplace. A handler
// passes a member pointer that selects the list of houses or of workplaces, and the templates do
// the same work on either; `tidOf` hides that houses keep plain hero ids and workplaces keep
// `HomeWorker` records. Each request opens the land, so that output up to now is counted at the
// old rates, changes a hero list, and then recounts before it copies the answer.
static int tidOf(int resident) { return resident; }
static int tidOf(const HomeWorker& worker) { return worker.HeroTid; }

static bool holds(const auto& place, int hero) {
    return std::ranges::any_of(place.HeroList, [hero](auto& one) { return tidOf(one) == hero; });
}
static bool anyHolds(const auto& places, int hero) {
    return std::ranges::any_of(places, [hero](auto& place) { return holds(place, hero); });
}

// Refuses an id that has no entry in this list.
template <class Place>
static Place& needPlace(std::vector<Place>& places, int buildId) {
    return need(entryOf(places, &Place::BuildId, buildId));
}

// A scout keeps their place in the airship until they are back.
template <class Place>
static void needFreeToLeave(const HomelandInfo& land, int hero) {
    // The type check lets heroes change houses even during a trip. Hero 0 passes as well, since
    // `isScouting` is false for it, so callers needn't test for an empty side of a swap.
    need(std::is_same_v<Place, HomeHouse> || !isScouting(land, hero), EErrorCode::InUse);
}

// DstHero takes the position of SrcHero. With SrcHero 0 the new hero goes to the end, and with
// DstHero 0 the old one just leaves. With {5, 7}, SrcHero 5 and DstHero 9, 5 is erased at index 0
// and 9 inserted there: {9, 7}.
template <class Place>
static void setHero(Player& player, HomelandInfo& land, std::vector<Place>& places, const auto& req) {
    Place& place = needPlace(places, req.BuildId);
    need(req.SrcHero ? holds(place, req.SrcHero) : req.DstHero != 0);
    need(!req.DstHero || player.findHero(req.DstHero), EErrorCode::NotOwned);
    if (req.SrcHero == req.DstHero) return;
    needFreeToLeave<Place>(land, req.SrcHero);
    needFreeToLeave<Place>(land, req.DstHero);

    // Must come before `find`, because erasing from this same list would make `at` invalid. It
    // covers this place too, so a hero who is already here is moved and not doubled.
    for (auto& other : places) std::erase_if(other.HeroList, [&](auto& one) { return tidOf(one) == req.DstHero; });
    auto at = std::ranges::find(place.HeroList, req.SrcHero, [](auto& one) { return tidOf(one); });
    if (req.SrcHero) at = place.HeroList.erase(at);
    if (req.DstHero) place.HeroList.insert(at, {req.DstHero});
    // Checked on the finished list, so a one-for-one swap in a full place passes.
    need(std::ssize(place.HeroList) <= levelOf(needBuild(land, req.BuildId)).heroNum, EErrorCode::LimitReached);
}

template <class Place>
static void removeAll(HomelandInfo& land, std::vector<Place>& places, int buildId) {
    // One scout among the workers refuses the whole request.
    for (auto& one : std::exchange(needPlace(places, buildId).HeroList, {})) needFreeToLeave<Place>(land, tidOf(one));
}

// Best first, by `worth`, then by strength.
template <class Place>
static void fill(const Player& player, std::vector<Place>& places, const HomeBuild& build, auto worth) {
    // Leaves out heroes with a place of the same kind only: one who has a house can still be given
    // work.
    std::vector<const HeroBaseInfo*> free;
    for (auto& hero : player.read(g_GameData::HeroList))
        if (!anyHolds(places, hero->HeroBaseInfo.TemplateId)) free.push_back(&hero->HeroBaseInfo);
    // Pairs compare by worth first: (1, 300) comes before (0, 900), and strength decides just
    // between equals.
    std::ranges::stable_sort(free, std::greater<>(),
                             [&](auto* hero) { return std::pair(worth(hero->TemplateId), hero->FV); });
    // Heroes already here stay, and new ones take the room that is left.
    auto& placed = needPlace(places, build.BuildId).HeroList;
    for (auto* hero : free)
        if (std::ssize(placed) < levelOf(build).heroNum) placed.push_back({hero->TemplateId});
}

// Houses take heroes with a job first, and workplaces those with the best houses.
void fillPlaces(Player& player, HomelandInfo& land, int buildId) {
    auto& map = land.MapInfo;
    auto works = [&](int hero) { return anyHolds(map.ProduceList, hero); };
    auto comfort = [&](int hero) {
        auto house = std::ranges::find_if(map.HouseList, [hero](auto& house) { return holds(house, hero); });
        return house == map.HouseList.end() ? 0 : house->TotalRate;
    };
    HomeBuild& build = needBuild(land, buildId);
    if (build.Type == EHomeBuildType::House) fill(player, map.HouseList, build, works);
    else fill(player, map.ProduceList, build, comfort);
}

static void answerWithPlaces(Player& player, HeroesPlaced& ack) {
    // The rates, limits and tasks in the answer follow from who is placed where, so they are out
    // of date until this.
    recount(player);
    auto& land = player.read(keptLand).info;
    ack = {land.MapInfo, land.MainTask, land.MoneyList};
}

template <class Place>
static void swapHero(Player& player, std::vector<Place> HomeMapInfo::* places, const auto& req, HeroesPlaced& ack) {
    HomelandInfo& land = openLand(player);
    setHero(player, land, land.MapInfo.*places, req);
    answerWithPlaces(player, ack);
}
template <class Place>
static void fillBuilding(Player& player, std::vector<Place> HomeMapInfo::* places, int buildId, HeroesPlaced& ack) {
    HomelandInfo& land = openLand(player);
    // Refers to the list that `fillPlaces` extends, so its size can be compared with `before`.
    auto& heroes = needPlace(land.MapInfo.*places, buildId).HeroList;
    const auto before = heroes.size();
    need(std::ssize(heroes) < levelOf(needBuild(land, buildId)).heroNum, EErrorCode::LimitReached);
    fillPlaces(player, land, buildId);
    need(heroes.size() > before, EErrorCode::QueuesBusy);  // or the player wouldn't know why nobody comes
    answerWithPlaces(player, ack);
}
template <class Place>
static void emptyBuilding(Player& player, std::vector<Place> HomeMapInfo::* places, int buildId, HeroesPlaced& ack) {
    HomelandInfo& land = openLand(player);
    removeAll(land, land.MapInfo.*places, buildId);
    answerWithPlaces(player, ack);
}
SERVE(GS_Homeland_HouseHeroSet) { swapHero(player, &HomeMapInfo::HouseList, req, ack); }
SERVE(GS_Homeland_HouseHeroSetFast) { fillBuilding(player, &HomeMapInfo::HouseList, req.BuildId, ack); }
SERVE(GS_Homeland_HouseHeroRemoveFast) { emptyBuilding(player, &HomeMapInfo::HouseList, req.BuildId, ack); }
SERVE(GS_Homeland_ProduceHeroSet) { swapHero(player, &HomeMapInfo::ProduceList, req, ack); }
SERVE(GS_Homeland_ProduceHeroSetFast) { fillBuilding(player, &HomeMapInfo::ProduceList, req.BuildId, ack); }
SERVE(GS_Homeland_ProduceHeroRemoveFast) { emptyBuilding(player, &HomeMapInfo::ProduceList, req.BuildId, ack); }
