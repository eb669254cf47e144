// Events tell the screens what has changed. An event is declared next to its subject, with the values it carries:
//
//     EVENT(Event_Update_Mail)
//     EVENT(Event_GS_Arena_FightPreview_Ack, std::int64_t playerId, int rank)
//
//     Event_GS_Arena_FightPreview_Ack.send(id, 12);
//     listeners.on(Event_Update_Mail, [this] { refresh(); });  // lasts as long as `listeners`, a member of its owner
//
// Handlers run at once, in order of registration, and may add or remove handlers or send more events. A handler removed
// while an event runs is no longer called for it; one added then hears only the next event.
#pragma once
#include "engine/std.h"

class EventBase {
public:
    constexpr explicit EventBase(const char* name) : name(name) {}
    EventBase(const EventBase&) = delete;
    const char* const name;
    static inline std::function<void(const EventBase&)> onAny;  // for the tutorial, which waits for events

protected:
    friend class Listeners;
    struct Entry {
        const void* owner;
        std::shared_ptr<void> handler;
    };
    struct Running {  // meanwhile the entries keep their places; ends even when a handler throws
        explicit Running(EventBase& event) : event(event) { ++event.running_; }
        ~Running();
        EventBase& event;
    };
    void end(const void* owner);
    void tidy();
    std::vector<Entry> entries_;
    int running_ = 0;
};

template <class... Values>
class Event : public EventBase {
public:
    using Handler = std::function<void(const Values&...)>;
    using EventBase::EventBase;

    void send(const Values&... values) {
        const Running running(*this);
        for (std::size_t i = 0, count = entries_.size(); i < count; ++i)
            if (auto handler = entries_[i].handler) (*static_cast<Handler*>(handler.get()))(values...);
        if (onAny) onAny(*this);
    }

private:
    friend class Listeners;
    void add(const void* owner, Handler handler) {
        entries_.push_back({owner, std::make_shared<Handler>(std::move(handler))});
    }
};

// An object's subscriptions, which end with it.
class Listeners {
public:
    Listeners() = default;
    Listeners(const Listeners&) = delete;
    ~Listeners() { clear(); }

    // The handler takes either the event's values or nothing.
    template <class... Values, class F>
    void on(Event<Values...>& event, F handler) {
        events_.push_back(&event);
        if constexpr (std::is_invocable_v<F, const Values&...>) event.add(this, std::move(handler));
        else event.add(this, [handler = std::move(handler)](const Values&...) mutable { handler(); });
    }
    void clear();

private:
    std::vector<EventBase*> events_;
};

template <class... Values>
Event<Values...> eventOf(void (*)(Values...));  // lets EVENT take named parameters
#define EVENT(Name, ...) inline decltype(eventOf(static_cast<void (*)(__VA_ARGS__)>(nullptr))) Name{#Name};
