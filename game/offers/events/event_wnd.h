// Shared by the windows of all events. Their layouts use an <eventScreen>, and a whole window can be as short as
//
//     class tzOperateWnd_JiZi : public EventWnd<JiZiEvent> {
//         tzOperateWnd_JiZi() : EventWnd("offers/events/jizi", &OperateInfo::JiZiList) {}
//         void fill(const JiZiEvent& event) override { showEventHead(*this, EOperateType::JiZi, event); ... }
//     };
//     void showOperateJiZiWnd(GivenId uuid) { openEvent<tzOperateWnd_JiZi>(uuid); }
//     WINDOW(tzOperateWnd_JiZi, [] { showOperateJiZiWnd(firstOf(&OperateInfo::JiZiList)); })
#pragma once
#include "game/common/window/base_wnd.h"
#include "game/offers/events/event_openers.h"
#include "game/offers/events/event_rules.h"
#include "game/offers/events/operate_handler.h"

// Shows the banner, name and running description of an EOperateType; with an event, also the time left.
void showEventHead(Panel screen, int type);
void showEventHead(Panel screen, int type, const OperateEvent& event);

// The event that follows a finished round: the latest one with the same hub and face, or null if none is running.
template <class Kind>
const Kind* newestRound(EventList<Kind> list, bool holiday, int face) {
    const Kind* newest = nullptr;
    for (const Kind& event : *g_GameData::OperateInfo.*list)
        if (qnOperateHandler::isLive(event, holiday) && faceOf(event, face) == face &&
            (!newest || event.BaseInfo.StartTm > newest->BaseInfo.StartTm))
            newest = &event;
    return newest;
}
template <class Kind>
bool isListed(EventList<Kind> list, const GivenId& uuid) {
    return std::ranges::any_of(*g_GameData::OperateInfo.*list,
                               [&](auto& event) { return event.BaseInfo.UUID == uuid; });
}
void closeOver(qnBaseWnd& page);  // tells the player that the event is over

// Updates whenever the events change. When its round has ended, it moves on to the next one.
template <class Kind>
class EventWnd : public qnBaseWnd {
public:
    EventWnd(std::string_view layout, EventList<Kind> list, Retain retain = Retain::Lv3)
        : EventWnd(layout, list, WndOptions{.full = true, .retain = retain, .outside = ""}) {
        money({EMoneyType::Diamond, EMoneyType::Gold, EMoneyType::Tili});
    }
    EventWnd(std::string_view layout, EventList<Kind> list, WndOptions options)
        : qnBaseWnd(layout, std::move(options)), list_(list) {
        onEvent(Event_Update_Operate, [this] { update(); });
    }
    void refresh(GivenId event) {
        uuid = std::move(event);
        update();
    }

protected:
    virtual void fill(const Kind& event) = 0;
    virtual bool isPlaying() const { return false; }  // updates have to wait for an animation
    const Kind* event() const { return qnOperateHandler::byActId(list_, uuid); }  // null once it is over
    void update() {
        if (isPlaying()) return;
        const Kind* now = event();
        if (!now) now = newestRound(list_, holiday_, face_);
        if (!now && isListed(list_, uuid)) return;  // the server hasn't announced the next round yet
        if (!now) return closeOver(*this);
        uuid = now->BaseInfo.UUID;
        holiday_ = qnOperateHandler::isHoliday(*now);
        face_ = faceOf(*now);
        g_Self::kOperateHandler->setActRead(*now);
        fill(*now);
    }

    GivenId uuid;

private:
    const EventList<Kind> list_;
    bool holiday_ = false;
    int face_ = 0;
};

template <class Wnd>
void openEvent(GivenId uuid) {
    openWnd<Wnd>(std::move(uuid));
}

// For samples and tests.
template <class Kind>
GivenId firstOf(EventList<Kind> list) {
    auto& events = *g_GameData::OperateInfo.*list;
    return events.empty() ? "" : events.front().BaseInfo.UUID;
}
