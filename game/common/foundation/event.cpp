/*
 * Ends subscriptions without disturbing a running event: handlers are emptied at once, but their
 * entries are erased only when the outermost send has finished.
 */
#include "game/common/foundation/event.h"

EventBase::Running::~Running() {
    --event.running_;
    event.tidy();
}

void EventBase::tidy() {
    if (!running_) std::erase_if(entries_, [](const Entry& entry) { return !entry.handler; });
}

void EventBase::end(const void* owner) {
    for (Entry& entry : entries_)
        if (entry.owner == owner) entry.handler.reset();
    tidy();
}

void Listeners::clear() {
    for (EventBase* event : std::exchange(events_, {})) event->end(this);
}
