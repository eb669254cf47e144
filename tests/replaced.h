// Replaces an opener by a test's own function, as long as this object lives.
#pragma once
#include "game/common/window/openers.h"

template <class... Values>
struct Replaced {
    Replaced(Opener<Values...>& opener, std::type_identity_t<void (*)(Values...)> by)
        : opener(opener), before(std::exchange(opener.open, by)) {}
    ~Replaced() { opener.open = before; }
    Opener<Values...>& opener;
    void (*before)(Values...);
};
