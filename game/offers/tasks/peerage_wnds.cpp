// The list of all titles, and the celebration of a new one.
#include "game/common/foundation/audio.h"
#include "game/common/foundation/audio_define.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/item.h"
#include "game/common/window/model_wnd.h"
#include "game/offers/tasks/peerage_badge.h"
#include "game/offers/tasks/task_wnd.h"
#include "protocol/task.h"

// PeerageInfo is dereferenced unchecked, so both windows need the title data to be loaded before
// they open.
static int ownTitle() { return g_GameData::PeerageInfo->BaseInfo.PeerageId; }

static void showTitle(Panel cell, const PeerageRow& title) {
    showPeerageBadge(cell.panel("badge"), title.id);
    cell.slots("awards").fill(title.upgradeAwardList, [&](Panel place, const AwardInfo& award) {
        place.item("award").refreshAward(award, {.name = false});
        // A title's awards count as taken up to and including the player's own title.
        place.state("", title.id <= ownTitle() ? "taken" : "");
    });
}

namespace {
class tzPeerageAwardWnd : public qnBaseWnd {
public:
    tzPeerageAwardWnd() : qnBaseWnd("offers/peerage_award") {}
    void refresh() {
        constexpr int FirstScrolled = 6;
        // With ids that run from 1, the own id is also the index of the title after it: id 7 gives
        // index 7, the eighth row. At the last of 10 titles the id 10 would be past the end, so it
        // is held at 9.
        int next = std::min(ownTitle(), int(qnPeerageTable.size()) - 1);  // index of the next title
        list("titles").fill(qnPeerageTable, showTitle).scrollTo(ownTitle() < FirstScrolled ? 0 : next);
    }
};

class tzPeerageUpShowWnd : public qnBaseWnd {
public:
    tzPeerageUpShowWnd() : qnBaseWnd("offers/peerageupshow", {.outside = "", .holdsNews = true}) {}
    void refresh() {
        showModelWnd();
        // These parts are hidden first because the timeline below brings them in one by one.
        for (auto id : {"headline", "badges", "hint"}) show(id, false);
        // The player's data already holds the new title by now, so the old one is the id before
        // it.
        showPeerageBadge(panel("old"), ownTitle() - 1);
        showPeerageBadge(panel("new"), ownTitle());
        // If either title has no row, its badge hides itself, and then the pair is hidden too.
        show("pair", part("old").visible && part("new").visible);
        run().play("effect", "in").play("effect", "keep");
        // The waits add up: the headline comes after about 0.33 s, the sound at 0.73 s, the badges
        // at 1.83 s, and the hint at 2 s, right after the model window has gone.
        run("stage")
            .wait(1 / 3.f)
            .then([this] { show("headline"); })
            .wait(0.4f)
            .then([] { g_Audio->playSound(AudioDefine::UI_NEWHERO); })
            .wait(1.1f)
            .then([this] { showBadges(); })
            .wait(1 / 6.f)
            .then(hideModelWnd)
            .then([this] { show("hint"); });
    }
    // The window may be closed before the timeline reaches its own hideModelWnd, so the model is
    // put away here as well.
    void onHide() override { hideModelWnd(); }

private:
    void showBadges() {
        show("badges");
        run("badges").play("", "land");
    }
};
}

void showPeerageAwardWnd() { openWnd<tzPeerageAwardWnd>(); }
void showPeerageUpShowWnd() { openWnd<tzPeerageUpShowWnd>(); }
WINDOW(tzPeerageAwardWnd, showPeerageAwardWnd)
WINDOW(tzPeerageUpShowWnd, [] {
    showPeerageUpShowWnd();
    // The name must match the run that refresh starts.
    findWnd<tzPeerageUpShowWnd>()->skip("stage");
})
