#include "game/heroes/bag/box_preview.h"

#include "game/common/window/item.h"
#include "game/common/window/item_icon.h"

AwardList getPreItem(int randBox) {
    using Type = EResourceType;
    AwardList contents;
    auto pool = getRandBoxPool(randBox);
    std::ranges::stable_sort(pool, std::greater(), [](auto* row) { return getAwardQuality(row->type, row->id); });
    for (int kind : {Type::Hero, Type::HeroFrag, Type::Equip, Type::EquipFrag, Type::Gem, Type::Props, Type::Item,
                     Type::Box, Type::Money, Type::Mowen, Type::Flag})
        for (auto* row : pool)
            if (row->type == kind && row->preview == 1) contents.push_back({row->type, row->id, row->count});
    return contents;
}

void showBoxPreview(const Panel& place, int boxId) {
    auto* box = qnBoxTable.getRecord(boxId);
    auto showContent = [](Panel cell, const AwardInfo& award) { cell.item("").refreshAward(award, {.name = false}); };
    place.list("inside").fill(box ? getPreItem(box->box) : AwardList{}, showContent).scrollTo(0);
}
