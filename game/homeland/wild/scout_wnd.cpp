// The choice of the airship's hero to send to an event. An empty place leads to the airship.
#include "game/common/foundation/server_clock.h"
#include "game/common/text/percent.h"
#include "game/common/window/item.h"
#include "game/homeland/screen/home_wnd.h"
#include "game/homeland/state/home_handler.h"
#include "game/homeland/wild/wild_windows.h"

// Counted from 1, because the number is also the airship level that opens the place. The crew's
// list is read at `place - 1`.
constexpr int Places[] = {1, 2, 3};

namespace {

// The choice stays inside this window until it is confirmed: a tap on a scout only redraws the
// places, and `confirm` passes the hero to `chosen_`.
class tzHomeLandWildHeroWnd : public qnBaseWnd {
public:
    tzHomeLandWildHeroWnd() : qnBaseWnd("homeland/wild_hero") {
        onTap("confirm", [this] { closeAfter([this] { fire(chosen_, selectHeroTid); }); });
    }

    void refresh(qnBaseWnd* eventWnd, int eventId, std::function<void(int)> chosen) {
        setPrevWnd(eventWnd);
        // A name is kept and not the pointer, since `onGoto` needs it later, when that window may
        // no longer exist.
        eventWnd_ = eventWnd ? eventWnd->winName() : "";
        eventId_ = eventId;
        chosen_ = std::move(chosen);
        refreshSelect(0);
    }

private:
    void refreshSelect(int heroTid) {
        selectHeroTid = heroTid;
        show("confirm", heroTid != 0);
        show("hint", heroTid == 0);
        slots("places").fill(std::span(Places), [this](Panel slot, int place) { showPlace(slot, place); });
    }

    void showPlace(Panel slot, int place) {
        auto* airship = home->getAirshipBuild();
        auto* crew = airship ? home->getProduceInfo(airship->BuildId) : nullptr;
        // At airship level 2, places 1 and 2 are open and 3 is locked. Without an airship each
        // place is locked, and testing that first keeps the null pointer from being followed.
        bool locked = !airship || place > levelOf(*airship).value;
        slot.reset();
        slot.root().id = format("place%d", place);
        slot.say("number", 13207, place);  // "Place %d"
        // These two hold for locked, empty and busy places, which don't set them again. Only a
        // free scout's place changes them.
        slot.show("chosen", false);
        slot.enable("choose", false);
        // The crew fills the places from the front. With two heroes, place 2 shows entry 1 of the
        // list, and place 3 goes on to the lines below.
        if (!locked && crew && place <= std::ssize(crew->HeroList)) return showScout(slot, crew->HeroList[place - 1]);

        slot.state("", locked ? "locked" : "empty");
        std::string name = homeBuildRecords[EHomeBuildType::Airship].name;
        slot.text("needs", "%sLv.%d", getStringTable(13208, name), place);  // "Needs %s "
        slot.onTap("go", [=, this] { onGoto(locked); });
    }

    void showScout(Panel slot, const HomeWorker& scout) {
        // A hero tied to an event, even one who has arrived, is busy and returns early, before a
        // tap to choose is set.
        auto* event = home->getWildEventByHeroTid(scout.HeroTid);
        slot.state("", event ? "busy" : "free");
        slot.item("hero").refreshAward(EResourceType::Hero, scout.HeroTid, "", {.name = false, .count = false});
        slot.item("hero").touchable = false;  // a tap selects the hero instead
        slot.text("rate", percent(scout.Rate * 100));
        if (event)
            return slot.everySecond("trip", [slot, end = event->EndTm] {
                slot.say("where", end > serverSecond() ? 13172 : 13173);  // "On the way", "Arrived"
                // Stops at 0, as the timer goes on after the arrival.
                slot.text("time", SprintfHHMMSSNo24(std::max(0., double(end - serverSecond()))));
            });
        slot.text("time", homeDuration(wildEventAwardRecords[eventId_].tripTime(scout.Rate)));
        slot.show("chosen", scout.HeroTid == selectHeroTid);
        slot.enable("choose");
        // Redraws all the places, which also takes the mark off the hero chosen before.
        slot.onTap("choose", [this, hero = scout.HeroTid] { refreshSelect(hero); });
    }

    // Closes this window, the event's and then the wild, which would otherwise cover the land
    // where the airship is pointed out.
    void onGoto(bool locked) {
        hide();
        hideWnd(eventWnd_);
        hideHomeLandWildWnd();
        pointAtAirship(locked);
    }

    std::string eventWnd_;
    std::function<void(int)> chosen_;
    int eventId_ = 0, selectHeroTid = 0;
};

}

void showHomeLandWildHeroWnd(qnBaseWnd& eventWnd, int eventId, std::function<void(int)> chosen) {
    openWnd<tzHomeLandWildHeroWnd>(&eventWnd, eventId, std::move(chosen));
}

WINDOW(tzHomeLandWildHeroWnd, [] {
    withHomeland([] { openWnd<tzHomeLandWildHeroWnd>(nullptr, wildEventAwardRecords.begin()->id, nullptr); });
})
