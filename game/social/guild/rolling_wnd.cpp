// The guild's machine: five reels. Heads are kept from roll to roll, and their number decides the final award.
#include "game/common/foundation/audio.h"
#include "game/common/window/item.h"
#include "game/common/window/notices.h"
#include "game/social/guild/legion_help.h"
#include "game/social/guild/symbol_reel.h"

// The window keeps no copy of the game. Reads go to the shared guild data, so an answer must be
// stored there before spin() or refresh() runs.
static const LegionRollingInfo& game() { return g_GameData::LegionInfo->RollingInfo; }

namespace {
class tzLegionRollingWnd : public qnBaseWnd {
public:
    tzLegionRollingWnd() : qnBaseWnd("social/legion_rolling", LegionScreen) {
        money({EMoneyType::Diamond, EMoneyType::Gold});
        for (auto* button : {"start", "again"}) onTap(button, [] { send(GS_LegionAux_Rolling_Req{}); });
        onTap("end", [] { send(GS_LegionAux_RollingEnd_Req{}); });
        onTap("rule", [] { showRuleWnd(RuleType_LegionRoll); });
        onEvent(Event_LegionRollingOpenAck, [this] { spin(); });
        onEvent(Event_LegionLuckCatEnd, [this] { refresh(); });
        onEvent(Event_LegionDetailAck, [this] {  // a new day or a new office may bring free rolls
            // refresh() ends a roll, so calling it during one would stop the reels early. The
            // refresh at the end of the roll picks up the new data anyway.
            if (!spinning_) refresh();
        });
    }

    void refresh() {
        const bool isOpen = game().OpenState, isFull = isOpen && game().isFullHouse();
        spinning_ = false;
        g_Audio->stopSound(rattle_);
        slots("reels").fill(game().RollingState, [=](Panel slot, int symbol) {
            // A game that is not open shows symbol 0, the prize at the head of the strip, whatever
            // RollingState still holds.
            slot.part<SymbolReel>("reel").rest(isOpen ? symbol : 0);
            slot.show("held", isOpen && symbol == LegionRollingInfo::Head);
        });
        state("", isOpen ? "open" : "");
        enableButtons(true);
        // Must follow enableButtons(), which has just turned this button on; with a full house it
        // goes off again.
        enable("again", !isFull);
        say("end", isFull ? 10218 : 11649);  // "Claim", "Stop here"
        badge("end", [isFull] { return isFull; });
        text("heads", "×%d", game().heads());
        slots("awards").fill(isOpen ? rollingAward(game().heads()) : AwardList{}, {.name = false, .effect = true});
        showPrice();
    }

    bool holdsNews() const override { return spinning_; }
    void onHide() override { g_Audio->stopSound(rattle_); }
    void onFrameUpdate(float dt) override {
        if (!spinning_) return;
        auto all = reels();
        float framesLeft = 0;  // of the reels further right, which stop first
        // Goes from right to left, so a reel gets the longest wait among those already moved. A
        // fast neighbour counts as infinite and keeps this one running; held reels count as 0 and
        // hold nobody up.
        for (auto reel = all.rbegin(); reel != all.rend(); ++reel) {
            (*reel)->advance(dt, framesLeft);
            framesLeft = std::max(framesLeft, (*reel)->framesLeft());
        }
        // Also ends a roll in which all the reels were held: none of them spins, so the first
        // frame settles the window.
        if (std::ranges::none_of(all, &SymbolReel::isSpinning)) refresh();
    }

private:
    std::vector<SymbolReel*> reels() const {
        std::vector<SymbolReel*> all;
        for (Node* slot : part("reels").children()) all.push_back(&Panel(*slot).part<SymbolReel>("reel"));
        return all;
    }

    void spin() {
        rattle_ = g_Audio->playSound("audio/sound/tz_ui_slot_machine.mp3");
        for (int index = 0; SymbolReel * reel : reels()) {
            // The count moves on for held reels too. It is used before and after the increment:
            // the first reel takes entry 0 and gets number 1.
            const int symbol = game().RollingState.at(index++);
            // symbol() is still the result of the last roll here, while RollingState already holds
            // the new one.
            if (reel->symbol() != LegionRollingInfo::Head) reel->spinTo(symbol, index);
        }
        spinning_ = true;
        enableButtons(false);
        run("lever").play("", "pull");
    }

    void enableButtons(bool on) const {
        for (auto* button : {"start", "again", "end"}) enable(button, on);
    }

    void showPrice() const {
        const int office = kLegionHandler->getSelfOffice(), rolled = game().RollingCount, free = freeRolls(office);
        const int forSale = qnLegionLevelTable[kLegionHandler->getMyLegionLevel()].rollingNum;
        const bool isFree = rolled < free;
        for (auto* button : {"start", "again"}) {
            panel(button).show("free", isFree);
            panel(button).show("price", !isFree);
            panel(button).cost("price", EMoneyType::Diamond, rollPrice(rolled, office));
        }
        // With 2 free and 5 for sale, 1 rolled gives "1/2", and 3 rolled gives 5 + 2 - 3 = 4,
        // shown as "4/5".
        const int left = isFree ? free - rolled : std::max(forSale + free - rolled, 0);
        text("left", "%s%d/%d", getStringTable(11650), left, isFree ? free : forSale);  // "Spins left: "
    }

    bool spinning_ = false;
    int rattle_ = -1;  // the reels' sound
};
}

void showLegionRolling() { openWnd<tzLegionRollingWnd>(); }
WINDOW(tzLegionRollingWnd, [] {
    g_GameData::LegionInfo.edit().RollingInfo = {2, ECommonState::YES, {7, 1, 7, 4, 7}};
    showLegionRolling();
})
