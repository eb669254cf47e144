// Boxes: random ones, and those whose contents the player chooses.
#include "game/common/tables/progress_tables.h"
#include "game/common/tables/resource_tables.h"
#include "protocol/bag.h"
#include "server/common/serve.h"
#include "server/common/things.h"

// Multiplies each row of the pool by the number of boxes: a row with 50 gives 150 for three boxes.
// The count is widened first, so the product isn't worked out as an int.
static AwardList contentsOf(const BoxRow& box, int boxes) {
    AwardList contents;
    for (auto* row : getRandBoxPool(box.box))
        contents.push_back({row->type, row->id, std::int64_t(row->count) * boxes});
    return contents;
}

static AwardList drawnFrom(const BoxRow& box, int boxes) {
    need(box.type == EBoxType::RandBox);
    AwardList found;
    while (boxes-- > 0) found.push_back(drawFromBox(box.box));
    return box.unfold ? found : mergeAwards(found);
}

// An award box always gives everything in it.
SERVE(GS_Bag_RandBoxOpen) {
    auto& box = qnBoxTable[req.TemplateId];
    // The limit also bounds the loop in drawnFrom(), which draws once for each box.
    need(req.Count <= (box.unfold ? MostUnfoldedBoxes : MostBoxes));
    // The contents are settled before the boxes are paid, but nothing is given until pay() has
    // gone through.
    AwardList found = box.type == EBoxType::AwardBox ? contentsOf(box, req.Count) : drawnFrom(box, req.Count);
    player.pay({{EResourceType::Box, box.id, req.Count}});
    player.give(found);
}

// Always in the same order, since a choice is sent as an index.
static AwardList choicesOf(int boxId) {
    auto& box = qnBoxTable[boxId];
    need(box.type == EBoxType::SelectBox);
    return contentsOf(box, 1);
}

SERVE(GS_Bag_SelectBoxView) { ack.SelectList = choicesOf(req.TemplateId); }

SERVE(GS_Bag_SelectBoxOpen) {
    const AwardList choices = choicesOf(req.TemplateId);
    AwardList chosen;
    int boxes = 0;
    for (auto [index, count] : req.OpenList) {
        // Indices count from 1. Comparing with what is left of the limit keeps the sum from
        // overflowing: if the limit were 100 and 60 were chosen already, 41 more would be refused.
        need(index >= 1 && index <= std::ssize(choices) && count >= 0 && count <= MostBoxes - boxes);
        const AwardInfo& choice = choices[index - 1];
        boxes += count;
        chosen.push_back({choice.Type, choice.Id, choice.Count * count});
    }
    // Counts of 0 pass the test above, so a list of nothing but zeros has to be stopped here.
    need(boxes > 0);
    player.pay({{EResourceType::Box, req.TemplateId, boxes}});
    player.give(chosen);
}
