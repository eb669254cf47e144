// Fills a <peerageBadge/>: a title's sign on its crest, and its name in the title's colour.
#pragma once
#include "game/common/tables/progress_tables.h"
#include "game/common/window/panel.h"

inline void showPeerageBadge(Panel badge, int peerageId) {
    auto title = qnPeerageTable.getRecord(peerageId);
    badge.show("", title);
    if (!title) return;
    badge.picture("crest", format("task/crest/%d", title->colorQuality));
    badge.picture("sign", title->icon);
    badge.text("name", title->name);
    badge.quality("name", title->colorQuality);
}
