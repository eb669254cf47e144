// The player's state: one handler per feature, created when the player enters the game and destroyed on leaving it.
//
//     class qnMailHandler : public Handler { ... };
//     HANDLER(kMailHandler, qnMailHandler)
//
//     g_Self::kMailHandler->unread();
//
// A handler answers questions about its section of the player's data and stores only what the client alone knows. It
// must not read the player's data in its constructor: the data arrives later, and then onAfterEnterGame is called.
// Order matters only for the few handlers that state a number: the tutorial comes first, news and battles last.
#pragma once
#include "engine/std.h"

class Handler {
public:
    virtual ~Handler() = default;
    virtual void onAfterEnterGame() {}
    virtual void update(float /*dt*/) {}
};

struct HandlerSlotBase {
    HandlerSlotBase(int order, std::unique_ptr<Handler> (*make)());
    const int order;
    std::unique_ptr<Handler> (*const make)();
    std::unique_ptr<Handler> handler;
};
const std::vector<HandlerSlotBase*>& handlerSlots();  // sorted by their numbers

template <class T>
struct HandlerSlot : private HandlerSlotBase {
    explicit HandlerSlot(int order = 100)
        : HandlerSlotBase(order, []() -> std::unique_ptr<Handler> { return std::make_unique<T>(); }) {}
    T* operator->() const { return static_cast<T*>(handler.get()); }
    explicit operator bool() const { return handler != nullptr; }
};

#define HANDLER(name, Class) \
    namespace g_Self { \
    inline HandlerSlot<Class> name; \
    }
