// The map of the wild area: its events, fights and villages, and the travellers between them.
#include "engine/scene/layout/layout.h"
#include "engine/scene/motion.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/foundation/time_handler.h"
#include "game/common/window/item_icon.h"
#include "game/common/window/link.h"
#include "game/common/window/notices.h"
#include "game/common/window/task_row.h"
#include "game/homeland/state/home_handler.h"
#include "game/homeland/wild/wild_walker.h"
#include "game/homeland/wild/wild_windows.h"
#include "game/homeland/windows.h"

// A scout sets out from Home and the boss ends his walk there, having started at BossCamp.
constexpr Point Home{375, 1000}, BossCamp{150, 400}, BossFace{0, 30};  // the face, relative to the feet
constexpr float MirroredFrom = 600;  // further right, the hand of the finger would leave the screen

static Point pointOf(std::array<int, 2> position) { return {float(position[0]), float(position[1])}; }

namespace {

// The places are thrown away and rebuilt at each refresh, while the boss, the scouts and the
// finger are made once and only moved, shown or hidden. They hang under other parts than "places",
// so clearing that part leaves them alone.
class tzHomeLandWildWnd : public qnBaseWnd {
public:
    tzHomeLandWildWnd() : qnBaseWnd("homeland/wild", {.full = true, .outside = ""}) {
        // Member initializers run before this body, so the boss is already among the walkers when
        // the scouts are added.
        for (auto*& scout : heroAvatars) scout = &part("walkers").add<WildWalker>(false);
        boss.id = "wildBoss";
        finger.id = "finger";
        onTap("rule", [] { showRuleWnd(RuleType_HomelandWild); });
        // An update passes an empty pointer. As long as the node table has no record 0, that takes
        // away a finger shown when the window was opened.
        onEvent(Event_Update_HomelandWild, [this] { refresh({}); });
    }

    void refresh(WildPointer pointer) {
        const WildEventInfo& wild = homeland().WildEvent;
        // The show methods only add places, so without this a second refresh would double them.
        part("places").clear();
        for (auto& village : homeland().WildVillage.VillageList) showVillage(village.VillageId);
        for (auto& event : wild.EventList) showEvent(event);
        for (auto& fight : wild.FightList) showFight(fight);
        sendScouts();
        sendBoss();
        text("found", "%d/%d", wild.EventCount, wild.EventTarget);
        showCappedBar(*this, "progress", wild.EventCount, wild.EventTarget, 99.99);
        everySecond("renewal", [this] { refreshTime(); });
        // Stays behind sendBoss, because a finger at the boss takes its position from his figure.
        gotoNode(pointer);
    }

private:
    Panel place(std::string id, std::array<int, 2> position, std::string_view picture) {
        // The negated height goes along as the second argument: a place at y 400 gets -400, one at
        // y 1000 gets -1000, so the places are ranked by how high they stand.
        Panel node(part("places").adopt(loadTemplate(root(), "place"), -position[1]));
        node.root().id = std::move(id);
        node.root().position = pointOf(position);
        node.picture("icon", picture);
        return node;
    }

    void showVillage(int id) {
        auto* row = wildVillageRecords.getRecord(id);
        if (!row) return;
        Panel node = place(format("village%d", id), row->position, "image/tz_homeland/wild/wild_village.png");
        // Worked out once per refresh, unlike an event's dot, which is checked again every second.
        node.show("dot", home->hasVillageNotify(id));
        node.onTap("open", [id] { showHomeLandWildVillageWnd(id); });
    }

    void showEvent(const WildEventNode& event) {
        auto* row = wildEventNodeRecords.getRecord(event.NodeId);
        auto* kind = wildEventAwardRecords.getRecord(event.EventId);
        // Both rows are needed, the node's for the position and the event's for the quality in the
        // picture's name: quality 3 gives wild_event3.png. An event lacking either is left out.
        if (!row || !kind) return;
        std::string picture = format("image/tz_homeland/wild/wild_event%d.png", kind->quality);
        Panel node = place(format("event%d", row->id), row->position, picture);
        if (event.HeroTid) node.picture("head", getPlayerHeadIconPath(event.HeroTid));
        // Works on a copy of the event, so it keeps the values of the last refresh. With EndTm
        // 1000 the trip is not done at 999 and is done at 1000.
        node.everySecond("done", [node, event] {
            bool done = event.HeroTid && event.EndTm <= serverSecond();
            // Has to look at the head before the next line shows it. That way the shake comes only
            // when the head is about to appear, not at every second after that.
            if (done && !node.part("head").visible) ::move(node.part("body"), {Motion::Shake});
            node.show("head", done);
            node.show("dot", done || home->hasWildEventNotify(event.NodeId));
        });
        node.onTap("open", [this, id = row->id] {
            gotoNode({});
            showHomeLandWildEventWnd(id);
        });
    }

    void showFight(const WildFightNode& fight) {
        auto* row = wildEventNodeRecords.getRecord(fight.NodeId);
        if (!row) return;
        Panel node = place(format("fight%d", row->id), row->position, "image/tz_homeland/wild/wild_figth.png");
        node.show("clock");
        node.everySecond("left", [node, end = fight.EndTm] {
            // With an end of 1000 the fight is still there at 1000, with no time left, and is gone
            // at 1001. The place is only hidden; a refresh removes it.
            node.root().visible = end >= serverSecond();
            node.text("time", homeDuration(double(end - serverSecond())));
        });
        node.onTap("open", [id = row->id] { showHomeLandWildFightWnd(id); });
    }

    void sendScouts() {
        // All stop first, since a scout sent earlier may have no trip any more.
        for (auto* scout : heroAvatars) scout->halt();
        for (std::size_t sent = 0; auto& event : homeland().WildEvent.EventList) {
            auto* goal = wildEventNodeRecords.getRecord(event.NodeId);
            // An event that is passed over uses up no walker. The walkers go to the first events
            // in the list that have a hero and a known node; further ones get none.
            if (!event.HeroTid || !goal || sent == heroAvatars.size()) continue;
            double rate = home->getHeroIconAndRate(event.HeroTid, false).rate;
            WildWalker::Trip trip{Home, pointOf(goal->position), double(event.EndTm),
                                  wildEventAwardRecords[event.EventId].tripTime(rate)};
            WildWalker& scout = *heroAvatars[sent++];
            scout.id = format("scoutTo%d", goal->id);
            scout.walk(trip, [id = goal->id] { showHomeLandWildEventWnd(id); }, event.HeroTid);
        }
    }

    void sendBoss() {
        // The boss is on the map only while the invasion is announced; in another state a refresh
        // takes him off.
        if (home->getForceState() != EForceState::Announced) return boss.halt();
        // Minutes to seconds: a startMinute of 5 makes a walk of 300 seconds, timed to end at
        // StartTm.
        double approach = kHomeBaseTable->force.startMinute * 60.;
        boss.walk({BossCamp, Home, double(homeland().ForceInfo.StartTm), approach}, [this] {
            hide();
            showHomeLandForceWnd();
        });
    }

    void gotoNode(WildPointer pointer) {
        auto* node = wildEventNodeRecords.getRecord(pointer.nodeId);
        finger.visible = node || pointer.atBoss;
        // A known node wins over atBoss. The boss's place is read once here, so the finger does
        // not follow him as he walks on.
        finger.position = node ? pointOf(node->position) : boss.figurePlace() + BossFace;
        // A node at x 650 gets the mirrored finger, one at exactly 600 does not; at the boss it is
        // never mirrored.
        finger.scale.x = node && finger.position.x > MirroredFrom ? -1 : 1;
    }

    void refreshTime() {
        text("renewal", getStringTable(13186) + g_Self::kTimeHandler->getArenaRefreshLeftTime());  // "New places in "
    }

    std::array<WildWalker*, 3> heroAvatars{};
    WildWalker& boss = part("walkers").add<WildWalker>(true);
    Node& finger = part("pointer").adopt(loadTemplate(root(), "finger"));
};

}

void showHomeLandWildWnd(WildPointer pointer) { openWnd<tzHomeLandWildWnd>(pointer); }
void hideHomeLandWildWnd() { hideWnd<tzHomeLandWildWnd>(); }

// The airship is checked here and not in showHomeLandWildWnd, so code that calls that function
// directly has to see to it itself.
LINK(homeland_wild) {
    withHomeland([] {
        if (home->getAirshipBuild()) showHomeLandWildWnd({});
        else g_Bubble.bubbleInfo(13193);  // "Build the airship first."
    });
}

WINDOW(tzHomeLandWildWnd, [] { execLink("homeland_wild"); })
