/*
 * Decides how a box is opened and handles the answers. Compose boxes go to their own window, and a
 * single random box is requested at once, while several first ask for a number. A box of choice
 * takes two steps: a request for its contents, whose answer opens the window for dividing the
 * boxes, and then a request carrying the selection.
 */
#include "game/heroes/bag/boxes.h"

#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/item.h"
#include "game/common/window/item_icon.h"
#include "game/common/window/stepper.h"
#include "game/heroes/equipment/openers.h"

constexpr int EssenceOfChoice = 2015002;  // the box that lists odd ids first

// The limit is applied in 64 bits, so even a huge holding fits the int: 250 boxes with a limit of
// 100 give 100.
static int mostToOpen(int boxId, int limit) {
    return int(std::min<std::int64_t>(getResourceByType(EResourceType::Box, boxId), limit));
}

namespace {
// Asks how many random boxes to open.
class tzBagBoxOpen : public qnBaseWnd {
public:
    tzBagBoxOpen() : qnBaseWnd("heroes/opn_selectNum", {.begins = true}) {}

    void refresh(int boxId) {
        item("thing").refreshAward(EResourceType::Box, boxId, getResourceByType(EResourceType::Box, boxId),
                                   {.name = false});
        text("name", qnBoxTable[boxId].name);
        // Boxes marked unfold have a limit of their own.
        int numMax = mostToOpen(boxId, qnBoxTable[boxId].unfold ? MostUnfoldedBoxes : MostBoxes);
        showStepper(panel("count"),
                    {.most = numMax, .count = numMax, .changed = [this](int count) { numSel = count; }});
        // numSel is read through this at the moment of the tap, so the count last set in the
        // stepper is the one sent.
        onTap("btnOpen", [this, boxId] {
            hide();
            send(GS_Bag_RandBoxOpen_Req{.TemplateId = boxId, .Count = numSel});
        });
    }

private:
    int numSel = 1;
};

struct Choice {
    int Index = 0;  // position in the server's list
    AwardInfo award;
};

// The player divides their boxes of choice among the possible awards.
class tzBagBoxPreview : public qnBaseWnd {
public:
    tzBagBoxPreview() : qnBaseWnd("heroes/boxopen") {
        // The window closes on the server's answer, not on the tap.
        onEvent(Event_SelectBoxOpen_Ack, [this] { hide(); });
    }

    void refresh(int boxId, const AwardList& offered) {
        // Starting anew drops what was chosen for an earlier box.
        selection_ = {.TemplateId = boxId};
        openViewNum = mostToOpen(boxId, MostBoxes);
        std::vector<Choice> choices;
        // Numbers start at 1 and are given before the sorting below, so each choice keeps its
        // position in the server's list wherever it is shown.
        for (auto& award : offered) choices.push_back({int(choices.size()) + 1, award});
        // Pairs compare the parity first and false sorts before true: ids 4, 1, 3, 2 become 1, 3,
        // 2, 4.
        if (boxId == EssenceOfChoice)
            std::ranges::sort(choices, {}, [](auto& one) { return std::pair(one.award.Id % 2 == 0, one.award.Id); });
        text("title", qnBoxTable[boxId].name);
        showTotal();
        list("choices")
            .fill(choices, [this](Panel cell, const Choice& choice) { showChoice(cell, choice); })
            .scrollTo(0);
    }

private:
    int getSelectItemCount() const {
        int all = 0;
        for (auto [index, count] : selection_.OpenList) all += count;
        return all;
    }
    // The pointer leads into OpenList and is valid only until an entry is added, so it is used at
    // once and never stored.
    int* countOf(int index) {
        for (auto& [chosen, count] : selection_.OpenList)
            if (chosen == index) return &count;
        return nullptr;
    }
    // The button gets a copy of the selection as it is now. This must therefore run after each
    // change, or a tap would send an older selection.
    void showTotal() {
        say("total", 11723, getSelectItemCount(), openViewNum);  // "Chosen: %d/%d"
        // "Choose a few more first."
        onTap("btnOpen", getSelectItemCount() ? 0 : 10697, [ask = selection_] { send(ask); });
    }

    // An existing entry is updated in place, so an index never appears twice, and a choice still
    // at 0 adds no entry.
    void refreshSelected(int index, int count) {
        if (int* known = countOf(index)) *known = count;
        else if (count) selection_.OpenList.push_back({index, count});
        showTotal();
    }
    // Each stepper alone could go up to openViewNum, so this check limits their sum: with 5 boxes
    // divided as 3 and 2, a sixth is refused.
    bool mayAdd() const {
        if (getSelectItemCount() < openViewNum) return true;
        g_Bubble.bubbleInfo(10698);  // "That is as many as you can choose."
        return false;
    }

    void showChoice(Panel cell, const Choice& choice) {
        int index = choice.Index;
        cell.root().id = format("choice%d", index);
        cell.item("thing").refreshAward(choice.award, {.name = false});
        cell.text("name", getAwardName(choice.award.Type, choice.award.Id));
        // The count starts from selection_, so a cell that is filled again shows what the player
        // had already chosen there.
        showStepper(cell.panel("count"), {.least = 0,
                                          .most = openViewNum,
                                          .count = countOf(index) ? *countOf(index) : 0,
                                          .showsMost = false,
                                          .changed = [this, index](int count) { refreshSelected(index, count); },
                                          .mayAdd = [this] { return mayAdd(); }});
    }

    GS_Bag_SelectBoxOpen_Req selection_;
    int openViewNum = 0;
};
}

bool isComposeBox(int boxId) { return qnBoxTable[boxId].type == EBoxType::ComposeBox; }

bool canOpenBox(const StackInfo& boxes) {
    // The record is checked before isComposeBox, which indexes the table directly.
    auto* box = qnBoxTable.getRecord(boxes.Id);
    // With a boxCost of 50, 49 pieces aren't enough; other boxes need just one.
    return box && boxes.Count >= (isComposeBox(box->id) ? box->boxCost : 1);
}

// The order matters: compose and choice boxes are sorted out first, so the count decides only
// between the ways of opening the remaining ones.
void openBox(const StackInfo& boxes) {
    if (isComposeBox(boxes.Id)) showComposeBoxWnd(boxes);
    else if (qnBoxTable[boxes.Id].type == EBoxType::SelectBox) send(GS_Bag_SelectBoxView_Req{boxes.Id});
    else if (boxes.Count > 1) openWnd<tzBagBoxOpen>(boxes.Id);
    else send(GS_Bag_RandBoxOpen_Req{.TemplateId = boxes.Id});
}

static void noteGreatHero(const Changed& answer) {
    // The flag is written on each call, so an answer without awards sets it back to false.
    g_Self::kBoxHandler->boxAwardSSR = std::ranges::any_of(answer.AwardList.value_or(AwardList{}), [](auto& award) {
        return award.Type == EResourceType::Hero && qnHeroTable[award.Id].rarity == ERarityType::SSR;
    });
}

// Only the answer for boxes of choice passes through noteGreatHero, which stands ahead of the
// event so that listeners find the flag already set.
ON_ACK(GS_Bag_RandBoxOpen, change, Event_RandBoxOpen_Ack)
ON_ACK(GS_Bag_SelectBoxView, [](auto& ack, auto& req) { openWnd<tzBagBoxPreview>(req.TemplateId, ack.SelectList); })
ON_ACK(GS_Bag_SelectBoxOpen, noteGreatHero, change, Event_SelectBoxOpen_Ack)

WINDOW(tzBagBoxOpen, [] { openWnd<tzBagBoxOpen>(qnBoxTable.records().front().id); })
WINDOW(tzBagBoxPreview, [] { send(GS_Bag_SelectBoxView_Req{EssenceOfChoice}); })
