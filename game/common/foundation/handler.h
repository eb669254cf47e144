// The player's state: one handler for each feature, made when the player enters the game and gone when he leaves it.
//
//     class qnMailHandler : public Handler { ... };
//     HANDLER(kMailHandler, qnMailHandler)
//
//     g_Self::kMailHandler->unread();
//
// A handler answers questions about its section of the player's data and keeps only what the client alone knows. None
// may read the player's data in its constructor: that arrives later, and onAfterEnterGame tells. They go in no order that
// counts, but for the few that state a number: the tutorial comes first, news and battles last.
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
const std::vector<HandlerSlotBase*>& handlerSlots();  // in their order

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
