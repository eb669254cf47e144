// What a test asks an opener for while this lives, in place of the window: Opened<int> sought{showHeroGetWay};
#pragma once
#include "game/common/window/openers.h"

template <class... Values>
class Opened : public std::vector<std::tuple<Values...>> {
public:
    using Calls = std::vector<std::tuple<Values...>>;

    explicit Opened(Opener<Values...>& opener) : opener_(opener), window_(opener.open) {
        calls_ = this;
        opener.open = [](Values... values) { calls_->emplace_back(std::move(values)...); };
    }
    Opened(const Opened&) = delete;
    ~Opened() { opener_.open = window_; }

private:
    static inline Calls* calls_ = nullptr;  // so only one of each signature at a time
    Opener<Values...>& opener_;
    void (*window_)(Values...);
};
