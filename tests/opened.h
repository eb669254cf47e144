// Records what an opener is called with, instead of opening its window: Opened<int> sought{showHeroGetWay};
#pragma once
#include "tests/replaced.h"

template <class... Values>
class Opened : public std::vector<std::tuple<Values...>> {
public:
    using Calls = std::vector<std::tuple<Values...>>;

    explicit Opened(Opener<Values...>& opener) : replaced_(opener, note) { calls_ = this; }
    Opened(const Opened&) = delete;

private:
    static void note(Values... values) { calls_->emplace_back(std::move(values)...); }
    static inline Calls* calls_ = nullptr;  // so only one per signature at a time
    Replaced<Values...> replaced_;
};
