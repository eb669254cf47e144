// Fills a <peerageBadge/>: a title's sign on its crest, a laurel that grows with each of its steps, and its name in the
// title's colour.
#pragma once
#include "game/common/tables/progress_tables.h"
#include "game/common/window/panel.h"

inline void showPeerageBadge(Panel badge, int peerageId) {
    auto title = qnPeerageTable.getRecord(peerageId);
    badge.show("", title);
    if (!title) return;
    badge.picture("crest", format("task/crest/%d", title->colorQuality));
    int step = 1;
    while (auto before = qnPeerageTable.getRecord(peerageId - step)) {
        if (before->colorQuality != title->colorQuality) break;
        ++step;
    }
    badge.picture("laurel", format("task/laurel/%d", std::min(step, 6)));
    badge.picture("sign", title->icon);
    badge.text("name", title->name);
    badge.quality("name", title->colorQuality);
}
