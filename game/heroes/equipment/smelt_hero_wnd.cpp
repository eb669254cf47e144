// Smelting up to five kinds of hero fragments into souls
#include "game/common/tables/equip_rules.h"
#include "game/common/window/item.h"
#include "game/common/window/link.h"
#include "game/common/window/message_box.h"
#include "game/common/window/new_tag.h"
#include "game/common/window/notices.h"
#include "game/heroes/bag/count_sel_wnd.h"
#include "game/heroes/collection/formation_handler.h"
#include "game/heroes/collection/hero_handler.h"
#include "game/heroes/equipment/equip_messages.h"
#include "game/heroes/equipment/furnace_wnd.h"
#include "game/heroes/equipment/openers.h"

constexpr std::size_t MAX_MAT_NUM_HERO = 5;
using Fragments = std::vector<StackInfo>;  // with the selected counts

static bool isWorking(const StackInfo& fragments) { return g_Self::kFormation->isWorking(fragments.Id); }
// The souls for one fragment times the count: 10 fragments worth 3 each give 30, and a count of 0
// gives 0.
static std::int64_t soulsOf(const StackInfo& fragments) { return getHeroFragSoul(fragments.Id) * fragments.Count; }

// Lowest rarity first, then the smallest stacks
static Fragments fragmentsOf(const std::vector<int>& rarities) {
    Fragments stacks = g_Self::kHeroHandler->getHerosByRarityType(rarities);
    // Compares rarity first and count second, so within one rarity a stack of 5 comes before a
    // stack of 20.
    std::ranges::stable_sort(stacks, {},
                             [](auto& stack) { return std::pair(qnHeroTable[stack.Id].rarity, stack.Count); });
    return stacks;
}

// Here Count is the number to smelt, not the number owned. The request is built before the
// question, so it keeps this choice whatever happens while the message box is open.
static void smelt(const Fragments& chosen) {
    GS_Smelt_HeroFrag_Req request;
    for (auto& entry : chosen) request.FragList.push_back({entry.Id, int(entry.Count)});
    // Only asks if at least one of the heroes is working; otherwise the request goes out directly.
    if (std::ranges::none_of(chosen, isWorking)) return send(request);
    showMessageBoxWnd(getStringTable(13126), [=] { send(request); });  // "Some of these heroes are in..."
}

namespace {

class tzDecomposeHeroSel : public qnBaseWnd {
public:
    tzDecomposeHeroSel() : qnBaseWnd("heroes/hero_decompose_mat") {
        // Tab 0 is R and the next ones follow by adding 1, so the tab names must keep the order of
        // ERarityType.
        tabs({"r", "sr", "ssr"}, [this](int tab) { showList(ERarityType::R + tab); });
        // The only place that hands the selection back. Leaving the window in another way keeps
        // the furnace as it was, because tempList_ is a separate list.
        onTap("confirm", [this] { closeAfter([this] { fire(confirmed_, tempList_); }); });
    }
    void refresh(Fragments chosen, std::function<void(Fragments)> confirmed) {
        tempList_ = std::move(chosen);
        confirmed_ = std::move(confirmed);
        selectTab("");
    }

private:
    void showList(int rarity) {
        Fragments stacks = fragmentsOf({rarity});
        show("empty", stacks.empty());
        list("cells").fill(stacks, [this](Panel cell, const StackInfo& stack) { showCell(cell, stack); }).scrollTo(0);
    }

    void showCell(Panel cell, const StackInfo& stack) {
        // tempList_ holds the choice from all the tabs, so it outlasts a change of tab. Its Count
        // is the chosen number, while the Count of `stack` is the number owned.
        auto entry = std::ranges::find(tempList_, stack.Id, &StackInfo::Id);
        // A kind that isn't chosen gets an entry with count 0, which shows as "0/20" and gives no
        // souls.
        StackInfo chosen = entry == tempList_.end() ? StackInfo{stack.Id} : *entry;
        cell.item("thing").refreshAward(EResourceType::HeroFrag, stack.Id, 0, {.name = false, .count = false});
        cell.show("worker", isWorking(stack));
        cell.show("chosen", chosen.Count > 0);
        cell.text("count", "%d/%d", chosen.Count, stack.Count);
        cell.text("souls", "x%d", soulsOf(chosen));
        cell.onTap("thing", [=, this] { onCell(stack); });
    }

    void onCell(const StackInfo& stack) {
        auto choose = [this, id = stack.Id](int count) {
            // Removing the old entry first keeps one entry for each kind, and makes a count of 0
            // mean deselecting.
            std::erase_if(tempList_, [=](auto& entry) { return entry.Id == id; });
            if (count > 0) tempList_.push_back({id, count});
            list("cells").view.refresh();
        };
        // Comes before the limit, so that a chosen kind can still be removed when all five are
        // taken.
        if (std::ranges::count(tempList_, stack.Id, &StackInfo::Id)) choose(0);
        else if (tempList_.size() >= MAX_MAT_NUM_HERO) g_Bubble.bubbleInfo(10730);  // "You can't add another kind."
        else if (stack.Count > 1) showDecomposeHeroCountSelWnd(stack, choose);
        else choose(1);
    }

    Fragments tempList_;
    std::function<void(Fragments)> confirmed_;
};

class tzDecomposeHeroSetWnd : public QuickChoiceWnd {
public:
    tzDecomposeHeroSetWnd()
        : QuickChoiceWnd("heroes/herodecomposeset", [](Panel option, int rarity) {
              option.show("icon");
              option.picture("icon", format("image/tz_icon/herotag/rarity%d.png", rarity));
          }) {}
};

class tzDecompose_hero : public FurnaceWnd {
public:
    tzDecompose_hero()
        : FurnaceWnd("heroes/hero_decompose", {.newTag = ENewTagType::SmeltHeroFrag,
                                               .souls = EMoneyType::HeroSoul,
                                               .rule = RuleType_HeroDecompose,
                                               .smelted = Event_Smelt_HeroFrag_Ack,
                                               .burns = 1}) {
        // Captures i by value, since the taps come after the loop has ended. Index 0 belongs to
        // "material1", index 4 to "material5".
        for (std::size_t i = 0; i < MAX_MAT_NUM_HERO; ++i) place(i).onTap("", [=, this] { onMaterialTouch(i); });
        onTap("clean", [this] { refresh(); });
        onTap("autoAdd", [this] { onAutoAddMat(); });
    }
    void refresh() override { refreshMaterials({}); }

private:
    Panel place(std::size_t i) const { return panel(format("material%d", i + 1)); }

    // Leaves out the empty places, so neither the request nor the selection window gets entries
    // with count 0.
    Fragments chosen() const {
        Fragments chosen = decomposeList_;
        std::erase_if(chosen, [](auto& entry) { return entry.Count == 0; });
        return chosen;
    }

    // All changes to the furnace pass through here. It redraws the five places, adds up the souls
    // and binds the smelt button anew, because the button holds a copy of the fragments.
    void refreshMaterials(Fragments materials) {
        decomposeList_ = std::move(materials);
        // Brings the list to exactly five: two kinds are followed by three empty entries. The loop
        // below and onMaterialTouch index it without a check.
        decomposeList_.resize(MAX_MAT_NUM_HERO);
        std::int64_t souls = 0;
        for (std::size_t i = 0; i < MAX_MAT_NUM_HERO; ++i) {
            auto& entry = decomposeList_[i];
            place(i).state("", !entry.Count ? "empty" : isWorking(entry) ? "working" : "");
            if (entry.Count)
                place(i).item("thing").refreshAward(EResourceType::HeroFrag, entry.Id, entry.Count, {.name = false});
            souls += soulsOf(entry);
        }
        text("souls", souls);
        // "Choose a hero first."
        onTap("smelt", chosen().empty() ? 10731 : 0, [fragments = chosen()] { smelt(fragments); });
    }

    // An empty place opens the selection for the whole furnace, not just for itself. A filled one
    // is emptied and leaves a gap, which closes when a new selection is confirmed.
    void onMaterialTouch(std::size_t i) {
        if (!decomposeList_[i].Count)
            return openWnd<tzDecomposeHeroSel>(chosen(), [this](Fragments next) { refreshMaterials(std::move(next)); });
        decomposeList_[i] = {};
        // The parameter is taken by value, so decomposeList_ is copied before it is assigned to.
        refreshMaterials(decomposeList_);
    }

    void onAutoAddMat() {
        // Empties the furnace before the question, so it stays empty if no choice is made.
        refresh();
        openWnd<tzDecomposeHeroSetWnd>([this](const Ticked& rarities) {
            Fragments stacks = fragmentsOf({rarities.begin(), rarities.end()});
            if (stacks.empty()) return g_Bubble.bubbleInfo(10732);  // "Nothing fits your choice."
            // The minimum matters, since a plain resize to five would pad a shorter list with
            // empty stacks. Of eight stacks the first five stay; three remain three.
            stacks.resize(std::min(stacks.size(), MAX_MAT_NUM_HERO));
            // The stacks were cut from the low end, then are placed in reverse, so the rarest of
            // those kept comes first. Each goes in with its full count.
            refreshMaterials({stacks.rbegin(), stacks.rend()});
        });
    }

    Fragments decomposeList_;  // one per place; count 0: empty
};

}

void showHeroSmeltWnd() { openWnd<tzDecompose_hero>(); }
LINK(smelt_hero) { showHeroSmeltWnd(); }

WINDOW(tzDecompose_hero, [] { showHeroSmeltWnd(); })
WINDOW(tzDecomposeHeroSel, [] { openWnd<tzDecomposeHeroSel>(Fragments{fragmentsOf({ERarityType::R}).at(0)}, nullptr); })
WINDOW(tzDecomposeHeroSetWnd, [] { openWnd<tzDecomposeHeroSetWnd>(nullptr); })
