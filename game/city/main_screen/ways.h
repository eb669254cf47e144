// Declares buttons that lead somewhere, as a list: what they open, and when they show something new or waiting.
//
//     static const Way ways[] = {{"rank", link("rank"), tag(ENewTagType::Rank), point(ERedPointType::Rank)}, ...};
//     showWays(*this, ways);
#pragma once
#include "game/common/window/link.h"
#include "game/common/window/new_tag.h"
#include "game/common/window/panel.h"

struct Way {
    const char* id;
    std::function<void()> open;
    std::function<bool()> isNew = {}, waits = {};
    int function = 0;  // provides its lock and its name; 0: none
};
void showWays(Panel panel, std::span<const Way> ways);

inline std::function<void()> link(const char* keyword) {
    return [keyword] { execLink(keyword); };
}
inline std::function<bool()> tag(int type) {
    return [type] { return g_Self::kNewTagHandler->isNewTag(type); };
}
inline std::function<bool()> point(const RedPoint& point) {
    return [&point] { return hasRedPoint(point); };
}
