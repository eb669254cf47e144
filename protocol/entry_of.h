// Looks into a list of records: entryOf(info.BuildList, &HomeBuild::Id, id).
#pragma once
#include "engine/std.h"

// The first entry whose member has that value, or null
auto* entryOf(auto& list, auto member, const auto& value) {
    auto found = std::ranges::find(list, value, member);
    return found == list.end() ? nullptr : &*found;
}
// The same, but adds an entry if there is none yet
auto& entryFor(auto& list, auto member, const auto& value) {
    if (auto* found = entryOf(list, member, value)) return *found;
    auto& made = list.emplace_back();
    made.*member = value;
    return made;
}
