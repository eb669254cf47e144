// Heroes on the homeland: choosing one for a place, replacing or removing one, and the list of all.
#include "game/common/foundation/holdings.h"
#include "game/common/window/bubble.h"
#include "game/common/window/message_box.h"
#include "game/homeland/building/attributes.h"
#include "game/homeland/heroes/placement.h"
#include "game/homeland/queues/work_panel.h"
#include "game/homeland/screen/money_bar.h"
#include "game/homeland/state/home_openers.h"
#include "game/homeland/windows.h"

// For a house, the heroes who need one most come first. For a workplace, the order is reversed.
static std::vector<PlacedHero> candidates(bool forHouse) {
    auto heroes = placementsOfAll();
    // The key compares the house rate first, lowest in front, then puts heroes with work before
    // those without, then the higher FV. Take A with rate 0 and work, B with rate 0 and no work,
    // and C with rate 0.5: a house gets the order A, B, C and a workplace C, B, A.
    std::ranges::sort(heroes, {}, [](auto& one) { return std::tuple(one.houseRate, !one.workId, -one.hero.FV); });
    if (!forHouse) std::ranges::reverse(heroes);
    return heroes;
}

static bool isRecommended(const PlacedHero& first, bool forHouse) {
    return forHouse ? first.workRate <= 0 : first.rate() > 0 && !first.workId;
}

namespace {
// Refresh notes the place and builds the list, choose marks a hero, and confirm sends the change.
// The window stays open after sending and closes when the answer arrives.
class tzHomeLandHeroSelectWnd : public qnBaseWnd {
public:
    tzHomeLandHeroSelectWnd() : qnBaseWnd("homeland/homeland_heroselect", {.begins = true}) {
        onTap("confirm", [this] { confirm(); });
        onEvent(Event_Homeland_HeroSet_Ack, [this] { hide(); });
    }

    void refresh(int building, int leaving) {
        buildId = building;
        delHeroTid = leaving;
        // A building with house info is a house and any other counts as a workplace. The function
        // setHero makes the same test when it picks the request.
        forHouse = home->getHouseInfo(buildId);
        // The list is sorted once per opening. Choosing a hero fills the rows from the same vector
        // again, so they keep their places under the player's finger.
        heroes = candidates(forHouse);
        // Hero 0 stands for nobody. This clears the choice of an earlier opening and disables the
        // confirm button.
        choose(0);
        list("heroes").scrollTo(0);
    }

private:
    void choose(int heroTid) {
        selectHeroTid = heroTid;
        enable("confirm", heroTid > 0);
        list("heroes").fill(heroes, [this](Panel row, const PlacedHero& one, int index) {
            showPlacedHero(row, one);
            // Only the head of the sorted list can carry the mark.
            row.show("recommended", index == 0 && isRecommended(one, forHouse));
            row.state("", one.hero.TemplateId == selectHeroTid ? "chosen" : "");
            row.onTap("choose", [this, hero = one.hero.TemplateId] { choose(hero); });
        });
    }

    void confirm() {
        // The three ids are copied, so the action does not depend on the window's fields if it
        // runs later.
        auto place = [id = buildId, leaving = delHeroTid, coming = selectHeroTid] { setHero(id, leaving, coming); };
        // A hero bound for a workplace whose house rate is 0 goes through employHomeless, which is
        // handed the placing as an action. Houses need no such step.
        if (forHouse || home->getHeroIconAndRate(selectHeroTid, true).rate > 0) place();
        else employHomeless(place);
    }

    std::vector<PlacedHero> heroes;
    int buildId = 0, delHeroTid = 0, selectHeroTid = 0;
    bool forHouse = false;
};

// The handlers for removing and replacing are set on each refresh, because they hold the building
// and hero being shown.
class tzHomeLandHeroTipWnd : public qnBaseWnd {
public:
    tzHomeLandHeroTipWnd() : qnBaseWnd("homeland/homeland_herotip") {
        onEvent(Event_Homeland_HeroSet_Ack, [this] { hide(); });
    }

    void refresh(int buildId, int heroTid) {
        auto hero = getHeroByTemplateId(heroTid);
        // For a hero who is not found, a record with nothing but the id is enough, since
        // placementOf looks up the places by that id.
        showPlacedHero(*this, placementOf(hero ? hero->HeroBaseInfo : HeroBaseInfo{.TemplateId = heroTid}));
        onTap("remove", [=] {
            // A coming hero of 0 leaves the place empty.
            if (mayLeave(buildId, heroTid)) setHero(buildId, heroTid, 0);
        });
        onTap("replace", [=, this] {
            // This is asked before hiding, so the window stays open when the hero cannot leave.
            // The old hero keeps the place for now: the id is passed on, and one request later
            // swaps both.
            if (!mayLeave(buildId, heroTid)) return;
            hide();
            showHomeLandHeroSelectWnd(buildId, heroTid);
        });
    }
};

class tzHomeLandHeroWnd : public qnBaseWnd {
public:
    tzHomeLandHeroWnd() : qnBaseWnd("homeland/homeland_hero", {.full = true, .retain = Retain::Lv3, .outside = ""}) {
        showHomeMoney(*this);
    }

    void refresh() {
        auto heroes = placementsOfAll();
        // The highest rate comes first. Among equal rates, heroes with a house or work precede
        // those with neither, and then the higher FV decides.
        std::ranges::sort(heroes, std::greater<>(),
                          [](auto& one) { return std::tuple(one.rate(), one.houseId || one.workId, one.hero.FV); });
        list("heroes").fill(heroes, [](Panel row, const PlacedHero& one) {
            showPlacedHero(row, one);
            // "This hero has no house. Look for a free one?", "All houses are full."; and the same of work
            row.onTap("toHouse", [id = one.houseId] { lead(id, home->getFreeHouseInfo(), 13200, 13201); });
            row.onTap("toWork", [id = one.workId] { lead(id, home->getFreeProduceInfo(), 13202, 13203); });
        });
    }

private:
    // The hero's own place has priority. Failing that, the player is asked about a free one, and
    // if there is none, a bubble says so.
    static void lead(int own, const HomeBuild* free, int question, int allTaken) {
        // The id is taken out of the building now, so the pointer need not stay valid until the
        // player answers.
        if (own) goTo(own);
        else if (free) showMessageBoxWnd(getStringTable(question), [id = free->BuildId] { goTo(id); });
        else g_Bubble.bubbleInfo(allTaken);
    }
    static void goTo(int buildId) {
        hideWnd<tzHomeLandHeroWnd>();
        gotoBuild(buildId);
    }
};
}

void showHomeLandHeroSelectWnd(int buildId, int leavingHero) { openWnd<tzHomeLandHeroSelectWnd>(buildId, leavingHero); }
void showHomeLandHeroTipWnd(int buildId, int heroTid) { openWnd<tzHomeLandHeroTipWnd>(buildId, heroTid); }
void showHomeLandHeroWnd() { openWnd<tzHomeLandHeroWnd>(); }

static int sampleHut() { return firstBuildOf(EHomeBuildType::MagicHut); }
WINDOW(tzHomeLandHeroSelectWnd, [] { withHomeland([] { showHomeLandHeroSelectWnd(sampleHut(), 0); }); })
WINDOW(tzHomeLandHeroTipWnd,
       [] { withHomeland([] { showHomeLandHeroTipWnd(sampleHut(), home->heroesOf(sampleHut()).at(0)); }); })
WINDOW(tzHomeLandHeroWnd, [] { withHomeland(showHomeLandHeroWnd); })
