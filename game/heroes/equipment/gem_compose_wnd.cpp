// Combining a gem with four of its kind into one of the next level. Missing ones can first be made from lower gems.
#include "game/common/foundation/audio.h"
#include "game/common/foundation/audio_define.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/item.h"
#include "game/heroes/equipment/equip_handler.h"
#include "game/heroes/equipment/equip_messages.h"
#include "game/heroes/equipment/gem_choice.h"
#include "game/heroes/equipment/gem_handler.h"
#include "game/heroes/equipment/openers.h"
#include "game/heroes/growth/growth_parts.h"

// The gem being raised counts as one of GemsPerLevel, which leaves four places for materials.
constexpr int MaterialSlots = GemsPerLevel - 1;

// A stack that reaches zero is removed, so a list that is not empty still has a gem to give. Ids
// that are not found are ignored, including the 0 of an empty slot.
static void takeOne(std::vector<StackInfo>& gems, int gemTid) {
    auto stack = std::ranges::find(gems, gemTid, &StackInfo::Id);
    if (stack != gems.end() && --stack->Count <= 0) gems.erase(stack);
}

// Returns before the table lookups when there is no gem.
static void showGemPlace(Panel place, int gemTid) {
    place.state("", gemTid ? "filled" : "empty");
    if (!gemTid) return;
    place.picture("gem", qnGemTable[gemTid].icon);
    place.text("attr", getGemAttrLine(qnGemTable[gemTid]));
}

namespace {

// Plans a composition around one target gem, which lies in the bag or, if equipId_ is set, in hole
// index_ of that piece. The slots only hold ids: nothing is taken from the bag until onCompose
// sends the request. Changes to the materials go through fill, which also redraws the slots, their
// dots and the button.
class tzGemComposeWnd : public qnBaseWnd {
public:
    tzGemComposeWnd() : qnBaseWnd("heroes/gem_compose", {.full = true, .outside = "", .begins = true}) {
        for (int slot = 1; slot <= MaterialSlots; ++slot) place(slot).onTap("", [=, this] { onSlot(slot); });
        onTap("autoIn", [this] { autoIn(); });
        onTap("autoOut", [this] { fill({}); });
        onTap("compose", [this] { onCompose(); });
        // For a gem in equipment the id passed here does not matter, because refreshInfo reads the
        // new one from the hole.
        onEvent(Event_GemEquipCompose_Ack, [this] { onComposed(gemId_); });
        // Slots count from 1, so index 0 marks the main composition. Any other index is the slot a
        // missing material was made for. The gem goes there only if it still matches the target,
        // which may have changed in the meantime.
        onEvent(Event_GemCompose_Ack, [this](int made, int composeIndex) {
            if (!composeIndex) onComposed(made);
            else if (isSameKind(qnGemTable[made], main())) put(composeIndex, made);
        });
    }

    void refresh(int gemId, std::string equipId, int index) {
        equipId_ = std::move(equipId);
        index_ = index;
        refreshInfo(gemId);
    }

private:
    using Materials = std::array<int, MaterialSlots>;  // 0: empty
    Panel place(int slot) const { return panel(format("material%d", slot)); }
    const GemRow& main() const { return qnGemTable[gemId_]; }
    bool isBagGem() const { return equipId_.empty(); }

    // A gem in equipment is looked up again each time, so the result of a composition appears by
    // itself. If the piece or the hole is not found, the id stays 0 and the window closes.
    void refreshInfo(int bagGem) {
        gemId_ = isBagGem() ? bagGem : 0;
        if (auto piece = g_Self::kEquipHandler->getEquipById(equipId_).equip)
            for (auto& hole : piece->GemList)
                if (hole.Index == index_) gemId_ = hole.GemTid;
        if (!qnGemTable.getRecord(gemId_)) return hide();  // it has just been taken out
        showGemPlace(panel("target"), gemId_);
        text("gemName", main().name);
        quality("gemName", main().quality);
        // The earlier materials may be spent or of the wrong level by now, so the slots start
        // empty.
        fill({});
    }

    void onComposed(int made) {
        g_Audio->playSound(AudioDefine::UI_NORMAL_UPGRADE);
        playEffect(*this, "fused");
        refreshInfo(made);
    }

    void fill(const Materials& materials) {
        // Must be stored before the loop, because canHaveOneMore counts the filled slots from it.
        materials_ = materials;
        part("compose").grey = std::ranges::count(materials, 0);
        for (int slot = 1; slot <= MaterialSlots; ++slot) {
            showGemPlace(place(slot), materials[slot - 1]);
            place(slot).show("dot", !materials[slot - 1] && canHaveOneMore());
        }
    }

    void put(int slot, int gemTid) {
        // Works on a copy and hands it to fill, since one changed slot can alter the dots of all
        // the others. at() throws if the slot is outside 1 to 4.
        Materials materials = materials_;
        materials.at(slot - 1) = gemTid;
        fill(materials);
    }

    // previewRed counts everything in the bag, so the gems already planned must be included in the
    // demand. With two slots filled, a target from the bag gives 4 - 2 + 1 = 3 taken and asks for
    // 4 gems; a target in equipment is not in the bag and asks for 3.
    bool canHaveOneMore() const {
        int taken = MaterialSlots - int(std::ranges::count(materials_, 0)) + isBagGem();
        return g_Self::kGemHandler->previewRed(main().type, main().gemShape, taken + 1);
    }

    // A target from the bag is still counted in its stack and must not serve as its own material:
    // a stack of 5 leaves 4, just enough.
    std::vector<StackInfo> candidates() const {
        auto gems = g_Self::kGemHandler->getGemsAtId(gemId_);
        if (isBagGem()) takeOne(gems, gemId_);
        return gems;
    }

    // Starts afresh and ignores what was put in by hand. If only three gems are left, the last
    // slot stays 0.
    void autoIn() {
        Materials materials{};
        auto gems = candidates();
        for (int& material : materials)
            if (!gems.empty()) takeOne(gems, material = gems.front().Id);
        fill(materials);
    }

    // Tapping a filled slot empties it. For an empty one, the gems planned in the other slots are
    // taken off the candidates first. If none remain but lower gems would do, the server is asked
    // instead, and the slot goes along so that the gem made can return to it. Otherwise the choice
    // opens, even with an empty list.
    void onSlot(int slot) {
        if (materials_[slot - 1]) return put(slot, 0);
        auto gems = candidates();
        for (int material : materials_) takeOne(gems, material);
        if (gems.empty() && canHaveOneMore()) return send(GS_Gem_ComposeCalc_Req{main().type, main().gemShape, slot});
        showGemComSelectWnd(gems, [=, this](int gemTid) { put(slot, gemTid); });
    }

    // The level is checked before the slots, so the player gets the message at the highest level
    // even with nothing put in.
    void onCompose() const {
        if (main().type >= g_VersionMgr::getMaxGemsComposeLevel())
            return g_Bubble.bubbleInfo(10298);  // "This is the highest level."
        if (std::ranges::count(materials_, 0)) return;
        // Here the target is named by slot and hole, so only the four materials are listed. From
        // the bag the target is added as a fifth gem. Each gem is an entry of its own with count
        // 1, so an id may occur several times.
        if (!isBagGem()) {
            auto slot = slotOf(g_Self::kEquipHandler->getEquipById(equipId_).heroTid, equipId_);
            return send(GS_Equip_GemCompose_Req{slot, index_, {materials_.begin(), materials_.end()}});
        }
        IdCounts gems;
        for (int material : materials_) gems.push_back({material, 1});
        gems.push_back({gemId_, 1});
        send(GS_Gem_Compose_Req{gems});
    }

    int gemId_ = 0, index_ = 0;
    std::string equipId_;
    Materials materials_{};
};

// Shows which lower gems would be used up for a missing material, and sends the request only on
// confirmation. composeIndex is passed through unchanged so that the answer finds its slot in
// tzGemComposeWnd.
class tzGemPreviewWnd : public qnBaseWnd {
public:
    tzGemPreviewWnd() : qnBaseWnd("heroes/gempreview") {}
    void refresh(const AwardList& lowerGems, int composeIndex) {
        list("gems").fill(
            lowerGems, [](Panel cell, const AwardInfo& gem) { cell.item("gem").refreshAward(gem, {.name = false}); });
        IdCounts gems;
        for (auto& gem : lowerGems) gems.push_back({gem.Id, int(gem.Count)});
        onTap("confirm", [=, this] {
            send(GS_Gem_Compose_Req{gems, composeIndex});
            hide();
        });
    }
};

}

void showGemComposeWnd(int gemId, const std::string& equipId, int index) {
    openWnd<tzGemComposeWnd>(gemId, equipId, index);
}
void showGemPreviewWnd(const AwardList& lowerGems, int composeIndex) {
    openWnd<tzGemPreviewWnd>(lowerGems, composeIndex);
}

WINDOW(tzGemComposeWnd, [] { showGemComposeWnd(330000); })
WINDOW(tzGemPreviewWnd,
       [] { showGemPreviewWnd({{EResourceType::Gem, 230000, 4}, {EResourceType::Gem, 130000, 5}}, 1); })
