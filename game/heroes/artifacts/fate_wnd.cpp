// The bonds with their artifacts, and the window for raising a bond
#include "game/common/foundation/message.h"
#include "game/common/tables/skill_tables.h"
#include "game/common/text/percent.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/link.h"
#include "game/common/window/new_tag.h"
#include "game/common/window/quality.h"
#include "game/heroes/artifacts/artifact_handler.h"
#include "game/heroes/artifacts/artifact_windows.h"
#include "game/heroes/growth/growth_parts.h"

using g_Self::kArtifactHandler;

// The share is a fraction: 0.012 is passed on as 1.2 per cent.
std::string getArtifactBuffLine(int buffId, double share) { return getBuffDesc(buffId) + " " + percent(share * 100); }

// Each part is set whether or not the artifact is owned, so a cell that is filled again keeps
// nothing from the artifact it showed before.
void showArtifactItem(Panel cell, int artifactId) {
    auto& row = qnArtifactTable[artifactId];
    auto own = kArtifactHandler->getArtifactInfo(artifactId);
    cell.quality("artifact", row.quality);
    cell.picture("icon", row.icon);
    cell.part("face").grey = !own;
    cell.show("stars", own);
    cell.stars("stars", own ? own->Star : 0, getArtifactMaxStar());
    cell.text("level", own ? std::to_string(own->Level) : "");
}

namespace {
// Raises one bond. level_ holds the level last shown: it chooses between awakening at 0 and
// upgrading above that, and it is what the next answer is compared with.
class tzArtifaceFateUpWnd : public qnBaseWnd {
public:
    tzArtifaceFateUpWnd() : qnBaseWnd("heroes/artifactFateUp") {
        onTap("up", [this] {
            if (level_) send(GS_Artifact_FateUpgrade_Req{fateId_});
            else send(GS_Artifact_FateActive_Req{fateId_});
        });
        onEvent(Event_Artifact_Data_Ack, [this] {
            // The old level must be saved before refresh() overwrites it. The same event also
            // follows changes to single artifacts and plain loads, so the effect plays only when
            // this bond's level has really risen.
            int before = level_;
            refresh(fateId_);
            if (level_ > before) playEffect(*this, "risen");
        });
    }
    void refresh(int fateId) {
        auto& fate = qnArtifactFateTable[fateId];
        fateId_ = fateId;
        level_ = kArtifactHandler->getFateLevel(fateId);
        // At the cap next equals level_, and the lines below use that equality as the sign of the
        // highest level.
        int next = nextArtifactLevel(level_);
        text("title", fate.name);
        picture("sign", fate.icon);
        slots("set").fill(fate.setList, showArtifactItem);
        // The glow takes its colour from the last artifact of the set. The check is needed because
        // back() on an empty list is undefined.
        if (!fate.setList.empty())
            part("aura").color = qnColor::getItemColor(qnArtifactTable[fate.setList.back()].quality);
        text("levelNow", "Lv.%d", level_);
        text("levelNext", "Lv.%d", next);
        text("buffNow", getArtifactBuffLine(fate.buffId, fate.bonusAt(level_)));
        text("buffNext", getArtifactBuffLine(fate.buffId, fate.bonusAt(next)));
        say("up", level_ ? 10167 : 10166);  // "Upgrade", "Activate"
        part("up").grey = next == level_;
        // For a bond at level 4 the tip names level 5, which agrees with fateCanUpgrade asking for
        // artifacts above level 4.
        if (next == level_) say("tip", 10298);  // "This is the highest level."
        else say("tip", 11708, next);           // "Needs all three at Lv.%d"
    }

private:
    int fateId_ = 0, level_ = 0;
};

// Lists the bonds and leads to the other artifact windows. Showing it requests the data, and the
// answer comes back as Event_Artifact_Data_Ack, which fills the list again with current levels.
class tzArtifaceFateWnd : public qnBaseWnd {
public:
    tzArtifaceFateWnd() : qnBaseWnd("heroes/artifactFate", {.full = true, .newTag = ENewTagType::Artifact}) {
        money({EMoneyType::Diamond, EMoneyType::Gold});
        onTap("smelt", showArtifactSmeltWnd);
        onEvent(Event_Artifact_Data_Ack, [this] { refresh(); });
    }
    void onShow() override { send(GS_Artifact_Data_Req{}); }
    void refresh() { list("fates").fill(qnArtifactFateTable, showFate); }

private:
    static void showFate(Panel cell, const ArtifactFateRow& fate) {
        // The functions given to the cell below capture this id by value, so none of them holds on
        // to the row.
        int id = fate.id, level = kArtifactHandler->getFateLevel(id);
        cell.root().id = format("fate%d", id);
        cell.text("name", std::string(fate.name) + (level ? format("  Lv.%d", level) : ""));
        cell.slots("set").fill(fate.setList, [=](Panel slot, int artifact) {
            showArtifactItem(slot, artifact);
            // The badge asks about this artifact alone, while the one on "up" asks about the bond.
            slot.badge("", [=] { return kArtifactHandler->canUpgradeOrActive(artifact); });
            slot.onTap("artifact", [=] { showArtifactUpWnd(id, artifact); });
        });
        cell.badge("up", [=] { return kArtifactHandler->fateCanUpgrade(id); });
        cell.onTap("up", [=] { openWnd<tzArtifaceFateUpWnd>(id); });
        // The button opens the first artifact of the set. An empty set passes 0, and
        // showArtifactUpWnd opens nothing for an id without a row.
        cell.onTap("go",
                   [id, first = fate.setList.empty() ? 0 : fate.setList.front()] { showArtifactUpWnd(id, first); });
    }
};

// Shows the artifacts at their highest level. Smelting isn't possible: the game has no request for it.
class tzArtifactSmeltWnd : public qnBaseWnd {
public:
    tzArtifactSmeltWnd() : qnBaseWnd("heroes/artifactSmelt") { enable("smelt", false); }
    void refresh() {
        auto artifacts = kArtifactHandler->getMaxLevelArtifactList();
        show("empty", artifacts.empty());
        // Only the id is taken from the copied entry; showArtifactItem looks up the owned artifact
        // again.
        list("artifacts").fill(artifacts, [](Panel cell, auto& artifact) { showArtifactItem(cell, artifact.Id); });
    }
};
}

void showArtifactFateWnd() { openWnd<tzArtifaceFateWnd>(); }
void showArtifactSmeltWnd() { openWnd<tzArtifactSmeltWnd>(); }

LINK(artifact) { showArtifactFateWnd(); }
WINDOW(tzArtifaceFateWnd, [] { showArtifactFateWnd(); })
WINDOW(tzArtifaceFateUpWnd, [] { openWnd<tzArtifaceFateUpWnd>(1); })
WINDOW(tzArtifactSmeltWnd, [] { showArtifactSmeltWnd(); })
