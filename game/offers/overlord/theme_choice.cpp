// The choice of the hero whose fragments the period's track gives. It can be made only once.
#include "game/common/foundation/message.h"
#include "game/common/tables/progress_tables.h"
#include "game/common/window/bubble.h"
#include "game/common/window/child.h"
#include "game/common/window/item_icon.h"
#include "game/common/window/message_box.h"
#include "game/common/window/new_tag.h"
#include "game/offers/overlord/overlord_tab.h"
#include "game/offers/tasks/featured_hero.h"
#include "protocol/overlord.h"

namespace {
struct Entry {
    int heroType = 0, hero = 0;  // without a hero: the heading of that type
};
}

static std::vector<Entry> candidates() {
    std::vector<Entry> entries;
    for (int type : {EHeroType::AGI, EHeroType::INT, EHeroType::STR}) {
        entries.push_back({type});
        for (auto& row : qnOverlordThemeTable)
            if (row.preview == 1 && qnHeroTable[row.hero].heroType == type) entries.push_back({type, row.hero});
    }
    return entries;
}

static void confirm(int hero) {
    // "Make %s the hero of your track? This can't be changed later."
    showMessageBoxWnd(getStringTable(11188, qnHeroTable[hero].name()),
                      [hero] { send(GS_Overlord_ThemeSet_Req{hero}); });
}

static void select(Panel view, int chosen) {
    view.state("", chosen ? "chosen" : "");
    if (chosen) showFeaturedHero(view.panel("candidate"), chosen);
    view.onTap("select", chosen ? 0 : 10731, [chosen] { confirm(chosen); });  // "Choose a hero first."
    auto entries = candidates();
    view.list("heroes")
        .kinds([entries](int index) { return entries[index].hero ? "hero" : "heading"; })
        .fill(entries, [=](Panel cell, const Entry& entry) {
            if (!entry.hero) return cell.picture("type", getHeroTypeIconPath(entry.heroType));
            Panel card = childOf(cell);
            showCandidateCard(card, entry.hero, entry.hero == chosen);
            card.onTap("", [view, hero = entry.hero] { select(view, hero); });
        });
}

void showThemeChoice(Panel view) {
    g_Self::kNewTagHandler->setSeen(ENewTagType::Overlord);
    select(view, 0);
}
