// Awakening one artifact of a bond, and raising its level and stars
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/sync.h"
#include "game/common/text/percent.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/bubble.h"
#include "game/common/window/quality.h"
#include "game/heroes/artifacts/artifact_handler.h"
#include "game/heroes/artifacts/artifact_windows.h"
#include "game/heroes/bag/item_handler.h"
#include "game/heroes/collection/hero_helper.h"
#include "game/heroes/growth/growth_parts.h"

using g_Self::kArtifactHandler;

constexpr int LevelTab = 0, StarTab = 1;

// The minimum is taken in 64 bits, before narrowing to int. Without star items the result is 0,
// which onStarUp has to handle.
static int manyStarItems() {
    constexpr std::int64_t AtOnce = 10;
    return int(std::min(AtOnce, g_Self::kItemHandler->getItemCount(EItemType::ArtifactStar)));
}

// The rate is a multiplier, so 1.2 becomes a gain of 20 per cent.
static std::string starFactor(int star) { return "+" + percent((qnArtifactStarTable[star].attrRate - 1) * 100); }

namespace {
// Shows one artifact within its bond. refresh() stores the two ids, and the helpers below look up
// row, level and star anew from them, so an event only has to call refresh() with the same ids.
// What both tabs share is filled first, then selectTab fills the rest.
class tzArtifactUpWnd : public qnBaseWnd {
public:
    tzArtifactUpWnd() : qnBaseWnd("heroes/artifactUp", {.full = true, .begins = true}) {
        money({EMoneyType::Diamond, EMoneyType::Gold});
        // The star tab opens only for an owned artifact, because showStarTab dereferences own().
        tabs(
            {"levelTab", "starTab"}, [this](int tab) { tab == StarTab ? showStarTab() : showLevelTab(); },
            [this](int tab) { return tab == LevelTab || own(); });
        onTap("previous", [this] { onPageChange(-1); });
        onTap("next", [this] { onPageChange(1); });
        onTap("smelt", showArtifactSmeltWnd);
        onTap("starOne", [this] { onStarUp(1); });
        onTap("starMany", [this] { onStarUp(manyStarItems()); });
        for (auto* event : {&Event_Update_Data, &Event_Game_Data}) onEvent(*event, [this] { refresh(fateId_, id_); });
        onEvent(Event_Artifact_Data_Ack, [this] {
            refresh(fateId_, id_);
            // A plain load of the artifact data refreshes the window without playing the effect.
            if (!isChangedBy<GS_Artifact_Data_Ack>()) playEffect(*this, "risen");
        });
    }
    void refresh(int fateId, int artifactId) {
        fateId_ = fateId;
        id_ = artifactId;
        refreshCommon();
        // Paging to an artifact that isn't owned falls back to the level tab; between owned ones
        // the star tab stays selected.
        selectTab(own() && selectedTab() == StarTab ? StarTab : LevelTab);
    }

private:
    const ArtifactRow& row() const { return qnArtifactTable[id_]; }
    const ArtifactEntry* own() const { return kArtifactHandler->getArtifactInfo(id_); }
    int level() const { return kArtifactHandler->getArtifactLevel(id_); }
    int star() const { return own() ? own()->Star : 0; }
    // At the highest level nextArtifactLevel returns the same level, so the lookup never goes past
    // the cap.
    AwardList costs() const { return getArtifactCosts(row(), nextArtifactLevel(level())); }

    void refreshCommon() {
        auto& fate = qnArtifactFateTable[fateId_];
        text("title", fate.name);
        slots("set").fill(fate.setList, [this](Panel slot, int artifact, int index) {
            slot.root().id = format("slot%d", index + 1);
            showArtifactItem(slot, artifact);
            slot.show("chosen", artifact == id_);
            // The artifact id is captured by value, since the function runs long after this loop
            // has ended.
            slot.onTap("artifact", [=, this] { refresh(fateId_, artifact); });
        });
        picture("shown", row().icon);
        text("shownName", row().name);
        quality("shownName", row().quality);
        part("aura").color = qnColor::getItemColor(row().quality);
        show("shownStars", own());
        stars("shownStars", star(), star());
        part("starTab").grey = !own();
        // The function reads id_ when it is called, so the badge follows whichever artifact is
        // shown.
        badge("levelTab", [this] { return kArtifactHandler->canUpgradeOrActive(id_); });
        showAttributes();
    }

    // Shown on both tabs: now and at the next level
    void showAttributes() {
        auto now = getArtifactAttributes(row(), level(), star());
        // At the highest level both columns show the same numbers.
        auto next = getArtifactAttributes(row(), nextArtifactLevel(level()), star());
        text("levelNow", "Lv.%d", level());
        text("levelNext", "Lv.%d", nextArtifactLevel(level()));
        // The index ties each attribute type to its value in now and next, so the two orders must
        // stay equal.
        slots("attrs").fill(ArtifactAttrType, [&](Panel line, int attr, int index) {
            qnHeroHelper::setHeroAttrTip(line, attr);
            line.text("now", decimal(now[index]));
            line.text("then", decimal(next[index]));
        });
    }

    void showLevelTab() {
        auto buffLine = [this](int at) {
            return format("Lv. %d  %s", at, getArtifactBuffLine(row().buffId, row().bonusAt(at)));
        };
        text("buffNow", buffLine(level()));
        text("buffNext", buffLine(nextArtifactLevel(level())));
        say("up", own() ? 10167 : 10166);  // "Upgrade", "Activate"
        showNeeds(slots("needs"), costs(), true);
        // A text id in the second place stands for a reason to refuse the tap, and 0 lets it
        // through to onUp.
        onTap("up", level() >= getArtifactMaxLevel() ? 10298 : 0, [this] { onUp(); });  // "This is the highest level."
    }

    void showStarTab() {
        constexpr double Noise = 1e-9;  // 0.07 * 100 is a little more than 7
        bool atCap = star() >= getArtifactMaxStar();
        int next = atCap ? star() : star() + 1;
        // StarExp is a fraction, rounded up to whole per cents: 0.071 shows 8, while 0.07 shows 7
        // because Noise removes the floating-point excess before the ceiling. At the cap the bar
        // is simply full and StarExp isn't read.
        int filled = atCap ? 100 : std::clamp(int(std::ceil(own()->StarExp * 100 - Noise)), 0, 100);
        stars("starsNow", star(), getArtifactMaxStar());
        stars("starsNext", next, getArtifactMaxStar());
        text("factorNow", starFactor(star()));
        text("factorNext", starFactor(next));
        bar("gauge", filled, 100);
        if (atCap) say("filled", 11709);  // "Highest star reached"
        else text("filled", percent(filled));
        // The level needed for the next star stands in the row of the current star, and is
        // compared with the artifact's level, not the player's.
        int neededLevel = qnArtifactStarTable[star()].unlockLvl;
        show("starNeeds", !atCap && level() < neededLevel);
        say("starNeeds", 10329, neededLevel);  // "Needs Lv.%d"
        showStarButton(panel("starOne"), 1);
        showStarButton(panel("starMany"), manyStarItems());
        for (auto button : {"starOne", "starMany"}) part(button).grey = atCap;
    }
    static void showStarButton(Panel button, int count) {
        button.say("title", 11710, count);  // "Use %d"
        button.cost("", {EResourceType::Item, ArtifactStarItem, count});
    }

    void onPageChange(int step) {
        int fates = int(qnArtifactFateTable.size());
        // Bond ids are taken to run from 1 to the number of rows. With 5 bonds, going back from 1
        // gives (1 - 1 - 1 + 5) % 5 + 1 = 5, and going on from 5 gives 1. Adding the number of
        // bonds keeps the left side from being negative, for which % would give a negative
        // remainder.
        auto& fate = qnArtifactFateTable[(fateId_ - 1 + step + fates) % fates + 1];
        if (!fate.setList.empty()) refresh(fate.id, fate.setList.front());
    }
    void onUp() const {
        // The costs are those of the next level, which for an artifact not yet awakened is level
        // 1. Ownership then decides which of the two requests goes out.
        if (!affordAll(costs())) return;
        if (own()) send(GS_Artifact_LevelUpgrade_Req{id_});
        else send(GS_Bag_ArtifactActive_Req{id_});
    }

    void onStarUp(int count) const {
        // With no star items the count is 0. Asking for at least 1 makes the check fail, so no
        // request for 0 items is sent.
        if (afford({EResourceType::Item, ArtifactStarItem, std::max(count, 1)}))
            send(GS_Artifact_StarUpgrade_Req{id_, count});
    }

    int fateId_ = 0, id_ = 0;
};
}

void showArtifactUpWnd(int fateId, int artifactId) {
    // The window indexes both tables directly, so ids without a row are turned away here.
    if (qnArtifactFateTable.getRecord(fateId) && qnArtifactTable.getRecord(artifactId))
        openWnd<tzArtifactUpWnd>(fateId, artifactId);
}
WINDOW(tzArtifactUpWnd, [] { showArtifactUpWnd(1, 1); })
WINDOW(tzArtifactUpWnd__Stars, [] {
    // The window must be open before findWnd can reach it to change the tab.
    showArtifactUpWnd(1, 1);
    findWnd<tzArtifactUpWnd>()->selectTab(StarTab);
})
