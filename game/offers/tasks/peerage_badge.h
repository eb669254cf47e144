// Fills a <peerageBadge/>: a title's sign on its crest, a laurel that grows with each of its steps, and its name in the
// title's colour.
#pragma once
#include "game/common/tables/progress_tables.h"
#include "game/common/window/panel.h"

// Which of its title's steps this one is, from 1: "Citizen III" is the third.
inline int stepOfTitle(int peerageId) {
    constexpr int Steps = 6;
    auto quality = [](int id) {
        auto title = qnPeerageTable.getRecord(id);
        return title ? title->colorQuality : 0;
    };
    int step = 1;
    while (step < Steps && quality(peerageId - step) == quality(peerageId)) ++step;
    return step;
}

inline void showPeerageBadge(Panel badge, int peerageId) {
    auto title = qnPeerageTable.getRecord(peerageId);
    badge.show("", title);
    if (!title) return;
    badge.picture("crest", format("task/crest/%d", title->colorQuality));
    badge.picture("laurel", format("task/laurel/%d", stepOfTitle(peerageId)));
    badge.picture("sign", title->icon);
    badge.text("name", title->name);
    badge.quality("name", title->colorQuality);
}
