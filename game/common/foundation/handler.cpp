/*
 * Keeps the handler slots sorted by number, those with equal numbers in order of construction;
 * each slot adds itself when constructed.
 */
#include "game/common/foundation/handler.h"

static std::vector<HandlerSlotBase*>& slots() {
    static std::vector<HandlerSlotBase*> list;
    return list;
}
const std::vector<HandlerSlotBase*>& handlerSlots() { return slots(); }

HandlerSlotBase::HandlerSlotBase(int order, std::unique_ptr<Handler> (*make)()) : order(order), make(make) {
    slots().insert(std::ranges::upper_bound(slots(), order, {}, &HandlerSlotBase::order), this);
}
