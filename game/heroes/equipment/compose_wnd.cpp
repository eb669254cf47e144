// Composing items by their recipes, and opening boxes with seals
#include "game/common/window/base_wnd.h"
#include "game/common/window/child.h"
#include "game/common/window/item.h"
#include "game/common/window/message_box.h"
#include "game/common/window/stepper.h"
#include "game/heroes/collection/hero_handler.h"
#include "game/heroes/equipment/equip_messages.h"
#include "game/heroes/equipment/openers.h"

// Leaves name and count off the icons, since these windows write their own.
constexpr ItemShow Plain{.name = false, .count = false};

static std::int64_t owned(int item) { return getResourceByType(EResourceType::Item, item); }

static void showIngredient(Panel place, int id, int need, int times) {
    // need is for one piece. With need 3 and times 4 the place asks for 12; owning 10 shows 10/12
    // and marks it short.
    place.state("", owned(id) < need * times ? "short" : "");
    place.item("thing").refreshAward(EResourceType::Item, id, 0, Plain);
    place.text("count", "%s/%d", formatMoney(owned(id)), need * times);
    // Both the pointer and the way to get more go by the need of a single piece, whatever number
    // is selected.
    place.show("pointer", g_Self::kHeroHandler->canCompose({EResourceType::Item, id, need}));
    place.onTap("thing", [=] { showGetWayWnd(EResourceType::Item, id, need); });
}

namespace {

// An ingredient leads to where the player can get it, and from there back to this window, for the ingredient itself.
class tzComposeWnd : public qnBaseWnd {
public:
    tzComposeWnd() : qnBaseWnd("heroes/composewnd", {.retain = Retain::Lv3, .begins = true}) {
        onTap("close", [this] { onClose(); });
        onTap("compose", [this] { onCompose(); });
        // Keeps the selected number when the bag changes, though redraw lowers it if the materials
        // no longer reach.
        onEvent(Event_Update_Item, [this] { redraw(); });
    }

    void refresh(int itemId, int count) {
        wanted_ = {itemId, std::max(count, 1)};
        numSel_ = wanted_.count;
        // Going back to an item already in the chain cuts off what came after it: from A, B, C a
        // return to A leaves A, and D then gives A, D. This also keeps an item from appearing
        // twice.
        auto visited = std::ranges::find(itemIdList_, itemId, &Wanted::id);
        if (visited == itemIdList_.end()) itemIdList_.push_back(wanted_);
        else itemIdList_.erase(visited + 1, itemIdList_.end());
        redraw();
    }

    void onClose() {  // unlike the back key, this forgets the chain
        itemIdList_.clear();
        hide();
    }
    void onTapOutside() override { onClose(); }

private:
    struct Wanted {
        int id = 0, count = 0;
    };
    static constexpr std::size_t Places = 5;
    static constexpr int MostAtOnce = 999;
    const IdCounts& recipe() const { return qnItemTable[wanted_.id].itemCompose; }

    void redraw() {
        // The scarcest ingredient sets the limit: 10 owned at 3 each allow 3, 8 owned at 4 each
        // allow 2, so 2 can be made. Each need must be above 0, as it divides.
        std::int64_t possible = MostAtOnce;
        for (auto [id, need] : std::span(recipe()).first(std::min(recipe().size(), Places)))
            possible = std::min(possible, owned(id) / need);
        // The stepper gets at least 1 even when materials are missing; onCompose refuses then.
        int numMax = std::max(int(possible), 1);
        item("target").refreshAward(EResourceType::Item, wanted_.id, 0, Plain);
        text("name", qnItemTable[wanted_.id].name);
        quality("name", qnItemTable[wanted_.id].quality);
        showChain();
        // The ingredients are drawn by showCount, which runs through the stepper's changed, so
        // they follow the number selected there.
        showStepper(panel("times"), {.most = numMax,
                                     .count = std::min(numSel_, numMax),
                                     .showsMost = false,
                                     .changed = [this](int count) { showCount(count); }});
    }

    void showChain() {
        // Shows the newest five at most: of seven visited items the first two are left out. The
        // copy has its own order, so the first one shown gets no arrow.
        std::vector last(itemIdList_.end() - std::min(itemIdList_.size(), Places), itemIdList_.end());
        show("chain", itemIdList_.size() > 1);
        slots("chain").fill(last, [this](Panel link, Wanted visited, int place) {
            link.show("arrow", place > 0);
            link.item("visited").refreshAward(EResourceType::Item, visited.id, 0, Plain);
            link.onTap("visited", [=, this] { refresh(visited.id, visited.count); });
        });
    }

    void showCount(int count) {
        numSel_ = count;
        text("made", "%d/%d", count, wanted_.count);
        // Goes through all five places, so those that a longer recipe filled before are set to
        // unused.
        for (std::size_t i = 0; i < Places; ++i) {
            Panel place = childOf(panel("ingredients"), i);
            if (i < recipe().size()) showIngredient(place, recipe()[i][0], recipe()[i][1], count);
            else place.state("", "unused");
        }
    }

    void onCompose() const {
        // Checks the whole recipe against the selected number before anything is sent.
        for (auto [id, need] : recipe())
            if (owned(id) < need * numSel_) return g_Bubble.bubbleInfo(10726);  // "Something is still missing."
        // The request is fixed now, so agreeing in the message box sends the number that was asked
        // about.
        auto compose = [request = GS_Bag_ItemCompose_Req{wanted_.id, numSel_}] { send(request); };
        // Making fewer than wanted needs a yes: with 5 wanted, 5 go out at once, while 2 bring up
        // the question.
        if (numSel_ >= wanted_.count) return compose();
        showMessageBoxWnd(getStringTable(10727, numSel_), compose);  // "There is only enough material for %d. Go on?"
    }

    Wanted wanted_;
    int numSel_ = 1;
    std::vector<Wanted> itemIdList_;  // the chain of items that led here, oldest first
};

// Opens several boxes of one kind at once, each for boxCost of the held count.
class tzComposeBox : public qnBaseWnd {
public:
    tzComposeBox() : qnBaseWnd("heroes/composeboxopen", {.begins = true}) {}
    void refresh(const StackInfo& boxes) {
        auto& box = qnBoxTable[boxes.Id];
        // 190 held at a cost of 50 allow 3, within 1 and MostComposeBoxes. A cost of 0 gives 1
        // without dividing.
        int numMax = box.boxCost ? int(std::clamp<std::int64_t>(boxes.Count / box.boxCost, 1, MostComposeBoxes)) : 1;
        item("box").refreshAward(EResourceType::Box, boxes.Id, 0, Plain);
        text("name", box.name);
        quality("name", box.quality);
        text("held", "%d/%d", boxes.Count, box.boxCost);
        bar("progress", double(boxes.Count), box.boxCost);
        showStepper(panel("times"), {.most = numMax, .changed = [this](int count) { numSel_ = count; }});
        for (auto button : {"min", "dec", "add", "max"}) enable(button, numMax > 1);
        // The id is copied because boxes is only a reference; the number is read at the tap, after
        // the stepper has set it.
        onTap("open", [this, id = boxes.Id] {
            hide();
            send(GS_Bag_ComposeBoxOpen_Req{id, numSel_});
        });
    }

private:
    int numSel_ = 1;
};

}

void showComposeWnd(int itemId, int count) {
    auto item = qnItemTable.getRecord(itemId);
    if (item && !item->itemCompose.empty()) return openWnd<tzComposeWnd>(itemId, count);
    // An item without a recipe can't be shown here, so an open window closes and forgets its
    // chain, and the player is led to where the item comes from. For an unknown id only the
    // closing happens.
    if (auto wnd = findWnd<tzComposeWnd>()) wnd->onClose();
    if (item) showGetWayWnd(EResourceType::Item, itemId, count);
}
void showComposeBoxWnd(const StackInfo& boxes) { openWnd<tzComposeBox>(boxes); }

WINDOW(tzComposeWnd, [] {
    // Two items in a row, because the chain stays hidden for a single one.
    showComposeWnd(30451, 30);
    showComposeWnd(30441, 2);
})
WINDOW(tzComposeBox, [] { showComposeBoxWnd({.Id = 3001002, .Count = 190}); })
