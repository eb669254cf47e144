/*
 * Shows what a box can contain. Both the plain award list and the preview take their rows from
 * shownOf, so they agree on order and on which rows are hidden.
 */
#include "game/heroes/bag/box_preview.h"

#include "game/common/text/percent.h"
#include "game/common/window/item.h"
#include "game/common/window/item_icon.h"

static std::vector<const RandBoxRow*> shownOf(int randBox) {
    using Type = EResourceType;
    std::vector<const RandBoxRow*> shown;
    auto pool = getRandBoxPool(randBox);
    // Sorting by quality first and then collecting kind by kind keeps the best first within each
    // kind. Rows of a kind missing from the list below are left out.
    std::ranges::stable_sort(pool, std::greater(), [](auto* row) { return getAwardQuality(row->type, row->id); });
    for (int kind : {Type::Hero, Type::HeroFrag, Type::Equip, Type::EquipFrag, Type::Gem, Type::Props, Type::Item,
                     Type::Box, Type::Money, Type::Mowen, Type::Flag})
        for (auto* row : pool)
            if (row->type == kind && row->preview == 1) shown.push_back(row);
    return shown;
}

AwardList getPreItem(int randBox) {
    AwardList contents;
    for (auto* row : shownOf(randBox)) contents.push_back({row->type, row->id, row->count});
    return contents;
}

void showBoxPreview(const Panel& place, int boxId) {
    auto* box = qnBoxTable.getRecord(boxId);
    bool isDrawn = box && (box->type == EBoxType::RandBox || box->type == EBoxType::ComposeBox);
    // Hidden rows count too: with weights 10, 30 and a hidden 60, the first row shows 10%, not
    // 25%.
    double weights = 0;
    if (isDrawn)
        for (auto* row : getRandBoxPool(box->box)) weights += row->weight;
    auto showContent = [=](Panel cell, const RandBoxRow* row) {
        cell.item("thing").refreshAward(row->type, row->id, row->count, {.name = false});
        cell.show("odds", isDrawn);
        if (isDrawn) cell.text("odds", percent(100 * row->weight / weights, 2));
    };
    place.list("inside").fill(box ? shownOf(box->box) : std::vector<const RandBoxRow*>{}, showContent).scrollTo(0);
}
