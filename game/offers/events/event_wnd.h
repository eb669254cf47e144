// What the windows of all events share. Their layouts stand in an <eventScreen>, and a window is no more than
//
//     class tzOperateWnd_JiZi : public EventWnd<JiZiEvent> {
//         tzOperateWnd_JiZi() : EventWnd("offers/events/jizi", &OperateInfo::JiZiList) {}
//         void fill(const JiZiEvent& event) override { showEventHead(*this, EOperateType::JiZi, event); ... }
//     };
//     void showOperateJiZiWnd(std::string uuid) { openEvent<tzOperateWnd_JiZi>(uuid); }
//     WINDOW(tzOperateWnd_JiZi, [] { showOperateJiZiWnd(firstOf(&OperateInfo::JiZiList)); })
#pragma once
#include "game/common/window/base_wnd.h"
#include "game/offers/events/event_openers.h"
#include "game/offers/events/operate_handler.h"

// The banner, name and running description of an EOperateType; with an event, also the time that it has left.
void showEventHead(Panel screen, int type);
void showEventHead(Panel screen, int type, const OperateEvent& event);

// It is filled when it opens and whenever the events change. Once its event is over, it stays as it was.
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
    void refresh(std::string event) {
        uuid = std::move(event);
        update();
    }

protected:
    virtual void fill(const Kind& event) = 0;
    virtual bool isPlaying() const { return false; }                              // what it shows must not be disturbed
    const Kind* event() const { return qnOperateHandler::byActId(list_, uuid); }  // null: it is over
    void update() {
        if (!isShow() || isPlaying() || !event()) return;
        g_Self::kOperateHandler->setActRead(*event());
        fill(*event());
    }

    std::string uuid;

private:
    const EventList<Kind> list_;
};

template <class Wnd>
void openEvent(std::string uuid) {
    openWnd<Wnd>(std::move(uuid));
}

// For samples and tests.
template <class Kind>
std::string firstOf(EventList<Kind> list) {
    auto& events = *g_GameData::OperateInfo.*list;
    return events.empty() ? "" : events.front().BaseInfo.UUID;
}
