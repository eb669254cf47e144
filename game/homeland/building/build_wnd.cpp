// One building: what it does, and who lives or works in it. Also the tip that tells how its figure is made up.
#include "game/common/foundation/message.h"
#include "game/common/text/percent.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/bubble.h"
#include "game/common/window/item_icon.h"
#include "game/homeland/building/attributes.h"
#include "game/homeland/heroes/placement.h"
#include "game/homeland/state/home_openers.h"
#include "game/homeland/windows.h"

// The building's heroes, each with their rate there.
static std::vector<HomeWorker> placedHeroes(int buildId) {
    // Producing buildings store a rate for each hero. A house stores just ids, so its residents
    // all get the rate of the whole house; other buildings give an empty list.
    if (auto* produce = home->getProduceInfo(buildId)) return produce->HeroList;
    std::vector<HomeWorker> residents;
    if (auto* house = home->getHouseInfo(buildId))
        for (int hero : house->HeroList) residents.push_back({hero, house->TotalRate});
    return residents;
}

// A hero id of 0 stands for a free place, which shows neither head nor rate and opens the
// selection when tapped.
static void showPlace(Panel place, int buildId, HomeWorker hero) {
    place.state("", hero.HeroTid ? "taken" : "");
    if (hero.HeroTid) place.picture("head", getPlayerHeadIconPath(hero.HeroTid));
    place.text("rate", hero.HeroTid ? percent(hero.Rate * 100) : "");
    place.onTap("", [buildId, hero] {
        if (hero.HeroTid) showHomeLandHeroTipWnd(buildId, hero.HeroTid);
        else showHomeLandHeroSelectWnd(buildId, 0);
    });
}

namespace {
// Works on its own copy of the building, which refresh() replaces. Taps, arrows and server replies
// all lead back to refresh() with an id, so what is shown gets read again from the home data.
class tzHomeLandBuildWnd : public qnBaseWnd {
public:
    tzHomeLandBuildWnd() : qnBaseWnd("homeland/homeland_build", {.begins = true}) {
        onTap("left", [this] { step(1); });
        onTap("right", [this] { step(-1); });
        onTap("fastSet", [this] { fastSet(); });
        onTap("fastRemove", [this] { fastRemove(); });
        onTap("village", [this] {
            hide();
            showHomeLandVillageWnd();
        });
        // Looks the building up again by its id, so the window closes by itself if the building no
        // longer exists.
        onEvent(Event_Homeland_HeroSet_Ack, [this] { refresh(build.BuildId); });
        onEvent(Event_Homeland_Build_Ack, [this] { refresh(build.BuildId); });
    }

    void refresh(int buildId) {
        auto* found = home->getBuild(buildId);
        if (!found) return hide();
        // Copied, so that the tap handlers don't depend on a pointer into home data that a later
        // reply may change.
        build = *found;
        text("title", nameAndLevel(build));
        showYard(*this, build);
        state("about", build.Type == EHomeBuildType::Warehouse ? "warehouse" : "");
        text("desc", homeBuildRecords[build.Type].desc);
        slots("stores").fill(
            HomeMoneys, [](Panel row, int money) { showStoreAttr(row, money, double(home->getMoneyLimit(money))); });
        showFigures();
        showPlaces();
        show("village", build.Type == EHomeBuildType::RelayStation);
        // With a single building of the type, a step would lead back to the same one.
        for (auto arrow : {"left", "right"}) show(arrow, home->getBuildCount(build.Type) > 1);
    }

private:
    bool isHouse() const { return build.Type == EHomeBuildType::House; }

    void showFigures() {
        auto* house = home->getHouseInfo(build.BuildId);
        auto* produce = home->getProduceInfo(build.BuildId);
        Panel figure = panel("figure");
        // The first case that applies wins: the rate of an inhabited house, then hourly output,
        // then what the level promises. Unlike on the card, a producing building shows its output
        // here even without heroes.
        if (house && !house->HeroList.empty())
            setHomelandAttrTip(figure, build.Type, percent(house->TotalRate * 100), build.BuildId);
        else if (produce && produce->Output)
            setHomelandAttrTip(figure, build.Type, perHourText(produce->perHour()), build.BuildId);
        else setHomelandAttrTip(figure, build.Type, levelText(levelOf(build), {.plus = true}));
        show("places", levelOf(build).heroNum > 0);
        setHomelandAttrTip(panel("places"), 0, std::to_string(levelOf(build).heroNum));
    }

    void showPlaces() {
        auto heroes = placedHeroes(build.BuildId);
        // Brings the list to the number of places. With 2 heroes and 4 places, two default entries
        // are added, which showPlace draws as free.
        heroes.resize(std::size_t(levelOf(build).heroNum));
        show("heroes", !heroes.empty());
        slots("slots").fill(heroes, [this](Panel place, HomeWorker hero) { showPlace(place, build.BuildId, hero); });
    }

    // Steps through the buildings of the same type, and starts over at the end.
    void step(int by) {
        std::vector<int> ids;
        for (auto& other : homeland().MapInfo.BuildList)
            if (other.Type == build.Type) ids.push_back(other.BuildId);
        auto at = std::ranges::find(ids, build.BuildId) - ids.begin();
        // The size is added first so that stepping back from the front stays positive before the
        // cast: with 3 buildings, 0 - 1 + 3 gives 2, the last one, and 2 + 1 + 3 gives 6, which
        // wraps to 0. The test for an empty list prevents a modulo by zero.
        if (!ids.empty()) refresh(ids[std::size_t(at + by + std::ssize(ids)) % ids.size()]);
    }

    void fastSet() {
        // Houses and producing buildings have separate requests, both for placing and for
        // removing, and the server gets just the building's id.
        if (isHouse()) send(GS_Homeland_HouseHeroSetFast_Req{build.BuildId});
        else send(GS_Homeland_ProduceHeroSetFast_Req{build.BuildId});
    }

    void fastRemove() {
        auto heroes = home->heroesOf(build.BuildId);
        if (heroes.empty()) return g_Bubble.bubbleInfo(13223);  // "Place a hero first."
        // All heroes are asked about before anything is sent, so a single refusal keeps everyone
        // in place.
        for (int hero : heroes)
            if (!mayLeave(build.BuildId, hero)) return;
        if (isHouse()) send(GS_Homeland_HouseHeroRemoveFast_Req{build.BuildId});
        else send(GS_Homeland_ProduceHeroRemoveFast_Req{build.BuildId});
    }

    HomeBuild build;
};

// Breaks a figure down into its parts, with the total in the first row. It covers houses and
// buildings with an output; for others there is nothing to break down, so the window hides.
class tzHomeLandTipWnd : public qnBaseWnd {
public:
    tzHomeLandTipWnd() : qnBaseWnd("homeland/homeland_tip") {}

    void refresh(int buildId) {
        constexpr int House = EHomeBuildType::House, Neighbours = 13215;
        auto* build = home->getBuild(buildId);
        auto* produce = home->getProduceInfo(buildId);
        if (auto* house = home->getHouseInfo(buildId)) {
            // The rates are fractions, so 0.35 is passed on as 35 per cent.
            showShares(13212, {{13213, House, percent(house->TotalRate * 100)},  // "How comfortable this house is"
                               {13214, House, percent(house->BuildRate * 100)},
                               {Neighbours, House, percent(house->EffectRate * 100)}});
        } else if (build && produce && produce->Output) {
            showShares(13211, {{13216, build->Type, perHourText(produce->perHour())},  // "What this building makes"
                               {13217, build->Type, perHourText(produce->Output->BaseNum)},
                               {13218, House, percent(produce->HeroRate * 100)},
                               {Neighbours, House, percent(produce->EffectRate * 100)}});
        } else {
            hide();
        }
    }

private:
    // The type picks the icon and explanation of the row, independently of the building that the
    // window is about.
    struct Share {
        int name = 0, type = 0;
        std::string value;
    };
    void showShares(int title, const std::vector<Share>& shares) {
        say("title", title);
        slots("shares").fill(shares, [](Panel row, const Share& share) {
            row.say("name", share.name);
            setHomelandAttrTip(row.panel("figure"), share.type, share.value);
        });
    }
};
}

void showHomeLandBuildWnd(int buildId) { openWnd<tzHomeLandBuildWnd>(buildId); }
void showHomeLandTipWnd(int buildId) { openWnd<tzHomeLandTipWnd>(buildId); }

static auto sample(void (*open)(int), int type) {
    // The building is looked up inside the inner callback and not when the entry is registered,
    // because firstBuildOf reads the home's list of buildings.
    return [=] { withHomeland([=] { open(firstBuildOf(type)); }); };
}
WINDOW(tzHomeLandBuildWnd, sample(showHomeLandBuildWnd, EHomeBuildType::MagicHut))
WINDOW(tzHomeLandBuildWnd__Warehouse, sample(showHomeLandBuildWnd, EHomeBuildType::Warehouse))
WINDOW(tzHomeLandTipWnd, sample(showHomeLandTipWnd, EHomeBuildType::MagicHut))
