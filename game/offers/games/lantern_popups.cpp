/*
 * Two windows show the same running event: one lets the player pick the wish, the other lists the
 * awards. The picked wish lives in curIndex, which counts from 1. refresh takes it from the event,
 * a tap on an award changes it and redraws the frames, and confirm sends it. The choosing window
 * stays open until the acknowledgement event hides it.
 */
#include "game/offers/games/lantern_popups.h"

#include "game/common/tables/event_tables.h"
#include "game/common/window/item_icon.h"
#include "game/offers/events/event_rules.h"
#include "game/offers/games/game_wnd.h"

constexpr auto Lanterns = &OperateInfo::PrayLanternList;

static void showWish(Panel place, const LanternChoice& wish) {
    place.item("award").refreshAward(wish.Award, {.name = false});
    place.text("name", getAwardName(wish.Award.Type, wish.Award.Id));
}

// Sorted from the top floor down.
static AwardList awardsOf(const PrayLanternEvent& event) {
    // The event is const and the table is shared, so copies are sorted.
    auto floors = event.TargetList;
    std::ranges::sort(floors, std::greater{}, &LanternFloor::Floor);
    std::vector<PrayLanternAwardRow> lanterns(qnPrayLanternAwardTable.begin(), qnPrayLanternAwardTable.end());
    // The pair puts the floor before the id: lantern 6 of floor 2 precedes lantern 5 of floor 2,
    // and both precede those of floor 1. The floors' own awards all come before the lanterns'.
    std::ranges::sort(lanterns, std::greater{}, [](auto& lantern) { return std::pair(lantern.floor, lantern.id); });
    AwardList awards;
    for (auto& floor : floors) awards.push_back(floor.Award);
    for (auto& lantern : lanterns) awards.push_back(lantern.award);
    return awards;
}

namespace {
class tzPrayLanternPreviewWnd : public EventWnd<PrayLanternEvent> {
public:
    tzPrayLanternPreviewWnd() : EventWnd("offers/games/lantern_preview", Lanterns, WndOptions{}) {}

private:
    void fill(const PrayLanternEvent& event) override {
        slots("wishes").fill(event.Ultimate.UltimateAwardList, showWish);
        list("awards").fill(awardsOf(event), [](Panel cell, const AwardInfo& award) {
            cell.item("award").refreshAward(award, {.name = false});
        });
    }
};

class tzPrayLanternWnd : public EventWnd<PrayLanternEvent> {
public:
    tzPrayLanternWnd() : EventWnd("offers/games/lantern_wish", Lanterns, WndOptions{}) {
        onTap("confirm", [this] {
            if (event()) send(GS_Operate_PrayLanternSelect_Req{uuid, curIndex});
        });
        onEvent(Event_PrayLanternSelect_Ack, [this] { hide(); });
    }
    void refresh(GivenId event) {
        // The event is looked up by the id passed in, because the base class gets that id two
        // lines later. curIndex must be right by then, or a fill would frame the wrong wish. If no
        // wish has been chosen, curIndex keeps its value, at first 1.
        auto* running = qnOperateHandler::byActId(Lanterns, event);
        if (auto* chosen = running ? getUltimateAward(*running) : nullptr) curIndex = chosen->Index;
        EventWnd::refresh(std::move(event));
    }

private:
    void fill(const PrayLanternEvent& event) override {
        slots("wishes").fill(event.Ultimate.UltimateAwardList, [this](Panel place, const LanternChoice& wish, int at) {
            // at counts from 0, but ids, curIndex and the request count from 1. The chosen wish is
            // known by its Index, so wish n has to stand at place n of the list.
            place.root().id = format("wish%d", at + 1);
            showWish(place, wish);
            place.show("frame", at + 1 == curIndex);
            place.onTap("award", [this, at] {
                curIndex = at + 1;
                update();
            });
        });
        auto* chosen = getUltimateAward(event);
        // Nothing is left to confirm while the framed wish is the chosen one. With wish 2 chosen,
        // the button is hidden at curIndex 2 and appears after a tap on the third.
        show("confirm", !chosen || chosen->Index != curIndex);
    }

    int curIndex = 1;
};
}

void showPrayLanternWnd(const GivenId& event) { openWnd<tzPrayLanternWnd>(event); }
void showPrayLanternPreviewWnd(const GivenId& event) { openWnd<tzPrayLanternPreviewWnd>(event); }
WINDOW(tzPrayLanternWnd, [] { showPrayLanternWnd(firstOf(Lanterns)); })
WINDOW(tzPrayLanternPreviewWnd, [] { showPrayLanternPreviewWnd(firstOf(Lanterns)); })
