// The windows for a place in the wild: an event that needs a scout, or a fight.
#include "game/battle/system/combat_system.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/text/percent.h"
#include "game/common/window/costs.h"
#include "game/common/window/item_icon.h"
#include "game/common/window/message_box.h"
#include "game/homeland/state/home_handler.h"
#include "game/homeland/wild/wild_windows.h"
#include "protocol/homeland_wild.h"

namespace {

// Moves through the states `idle`, `chosen`, `running` and `done`. `selHeroTid` is the hero picked
// here but not yet sent, while `eventInfo.HeroTid` is the one already on the trip. `eventInfo` is
// a copy that lasts until the next refresh.
class tzHomeLandWildEventWnd : public qnBaseWnd {
public:
    tzHomeLandWildEventWnd() : qnBaseWnd("homeland/wild_event", {.begins = true}) {
        onTap("add", [this] { onAdd(); });
        onTap("start", [this] { onStart(); });
        onTap("cancel", [this] { onCancel(); });
        onTap("get", [this] { send(GS_HomelandWild_EventComplete_Req{eventInfo.NodeId}); });
        onEvent(Event_HomelandWild_EventStart_Ack, [this] { hide(); });
        onEvent(Event_Update_HomelandWild, [this] {  // another trip may have ended
            // `refresh` clears the choice, so it is saved first and put back afterwards. It is
            // dropped if the refresh closed the window or if this event now has a hero on the way.
            int hero = selHeroTid;
            refresh(eventInfo.NodeId);
            if (isShow() && hero && !eventInfo.HeroTid) refreshSelectHero(hero);
        });
        onEvent(Event_Update_Money, [this] { refreshRecord(); });
    }

    void refresh(int nodeId) {
        auto* event = home->getWildEvent(nodeId);
        // An event that is gone, or that has no row in the table, closes the window. `record`
        // relies on this check and makes none of its own.
        if (!event || !wildEventAwardRecords.getRecord(event->EventId)) return hide();
        eventInfo = *event;
        selHeroTid = 0;
        refreshRecord();
        state("", "idle");
        if (event->HeroTid) showHero(event->HeroTid);
        everySecond("trip", [this] { refreshTime(); });
    }

private:
    const WildEventAwardRow& record() const { return wildEventAwardRecords[eventInfo.EventId]; }

    void refreshRecord() {
        // The money event is bound from the constructor on, so it can call this while `eventInfo`
        // is still unfilled. An id of 0 stands for that.
        if (!eventInfo.EventId) return;
        picture("banner", record().image);
        text("title", record().name);
        text("desc", record().desc);
        text("baseTime", homeDuration(record().tripTime(0)));
        slots("awards").fill(record().awardList);
        show("cost", !record().costList.empty());
        // `front` needs a list with something in it, so an event without costs only has its price
        // hidden.
        if (!record().costList.empty()) cost("start", record().costList.front());
    }

    void showHero(int heroTid) {
        // The rate is a fraction: 0.25 goes to `percent` as 25, but to `tripTime` unchanged.
        double rate = home->getHeroIconAndRate(heroTid, false).rate;
        picture("head", getPlayerHeadIconPath(heroTid));
        text("rate", percent(rate * 100));
        text("time", homeDuration(record().tripTime(rate)));
    }

    void refreshTime() {
        // The timer also ticks for an event without a traveller. Going on would overwrite the
        // `idle` or `chosen` state set elsewhere.
        if (!eventInfo.HeroTid) return;
        // With 90 seconds left the trip is running; at exactly 0 it already counts as done.
        std::int64_t left = eventInfo.EndTm - serverSecond();
        state("", left > 0 ? "running" : "done");
        text("time", homeDuration(double(left)));
    }

    void onAdd() {
        // The callback looks the window up again and captures no pointer to it, as it may have
        // closed by the time a hero is chosen.
        showHomeLandWildHeroWnd(*this, eventInfo.EventId, [](int heroTid) {
            if (auto* wnd = findWnd<tzHomeLandWildEventWnd>()) wnd->refreshSelectHero(heroTid);
        });
    }

    // Reached from the hero window and from the update handler above. The choice stays local until
    // `onStart` sends it.
    void refreshSelectHero(int heroTid) {
        selHeroTid = heroTid;
        showHero(heroTid);
        state("", "chosen");
    }

    void onStart() {
        // 0 means no hero, and it is tested first so that the costs aren't checked for a trip that
        // can't begin.
        if (selHeroTid && affordAll(record().costList))
            send(GS_HomelandWild_EventStart_Req{eventInfo.NodeId, eventInfo.EventId, selHeroTid});
    }

    // The node's id is captured when the box opens, so the confirmation cancels the event the
    // player was asked about.
    void onCancel() {
        // "Call your heroes back? They return with empty hands."
        showMessageBoxWnd(getStringTable(13170),
                          [id = eventInfo.NodeId] { send(GS_HomelandWild_EventCancel_Req{id}); });
    }

    WildEventNode eventInfo;
    int selHeroTid = 0;
};

// Closes on the common answer to a fight and not on the tap, so it stays open if the costs can't
// be met.
class tzHomeLandWildFightWnd : public qnBaseWnd {
public:
    tzHomeLandWildFightWnd() : qnBaseWnd("homeland/wild_fight") {
        onTap("fight", [this] { onFight(); });
        onEvent(Event_CommFight_Ack, [this] { hide(); });
    }

    void refresh(int nodeId) {
        auto* fight = entryOf(homeland().WildEvent.FightList, &WildFightNode::NodeId, nodeId);
        if (!fight || !wildEventFightRecords.getRecord(fight->EventId)) return hide();
        // Has to come before the first use of `record`, which takes the event's id from this copy.
        fightInfo = *fight;
        text("title", record().name);
        text("desc", record().desc);
        slots("awards").fill(record().awardList);
        show("cost", !record().costList.empty());
        // A free fight has no first cost to read below.
        if (record().costList.empty()) return;
        const AwardInfo& price = record().costList.front();
        panel("cost").picture("icon", getAwardIconPath(price.Type, price.Id));
        panel("cost").text("num", price.Count);
    }

private:
    const WildEventFightRow& record() const { return wildEventFightRecords[fightInfo.EventId]; }

    void onFight() {
        if (affordAll(record().costList))
            send(GS_HomelandWild_EventFightStart_Req{fightInfo.NodeId, fightInfo.EventId});
    }

    WildFightNode fightInfo;
};

}

void showHomeLandWildEventWnd(int nodeId) { openWnd<tzHomeLandWildEventWnd>(nodeId); }
void showHomeLandWildFightWnd(int nodeId) { openWnd<tzHomeLandWildFightWnd>(nodeId); }

WINDOW(tzHomeLandWildEventWnd, [] {
    withHomeland([] {
        // The loop returns in its first round, so it opens the first event, or nothing if the list
        // is empty.
        for (auto& event : homeland().WildEvent.EventList) return showHomeLandWildEventWnd(event.NodeId);
    });
})
WINDOW(tzHomeLandWildFightWnd, [] {
    withHomeland([] {
        // Likewise opens the first fight, if there is one.
        for (auto& fight : homeland().WildEvent.FightList) return showHomeLandWildFightWnd(fight.NodeId);
    });
})
