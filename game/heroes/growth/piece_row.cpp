/*
 * Draws a hero's pieces for windows that show them all: one by one as row heads, or together on a
 * shelf that uses the same head for each slot. A window sorts its pieces into both and passes the
 * number of blocks to showWearer, which shows the stand only if there are at most four.
 */
#include "game/heroes/growth/piece_row.h"

#include "game/common/tables/equip_tables.h"
#include "game/common/tables/hero_rules.h"
#include "game/common/window/hero_avatar.h"
#include "game/common/window/item.h"
#include "game/heroes/equipment/equip_handler.h"
#include "game/heroes/growth/equip_slot.h"

std::vector<Panel> namePieceRows(Node& rows) {
    std::vector<Panel> panels;
    for (Node* row : rows.children()) {
        panels.emplace_back(*row);
        row->id = format("piece%d", panels.size());
    }
    return panels;
}

Ref<EquipInfo> showPieceHead(Panel row, const HeroInfo& hero, int equipType) {
    auto piece = getWornEquip(hero, equipType);
    row.picture("vacant", getEmptySlotPicture(equipType));
    row.show("piece", bool(piece));
    // Cleared first, since both early returns below leave the row without a name.
    row.text("pieceName", "");
    if (!piece) return nullptr;
    row.item("piece").refreshEquip(
        {.equip = *piece, .heroTid = hero.HeroBaseInfo.TemplateId, .subType = equipType, .isGotoUp = true});
    if (!qnEquipTable.getRecord(piece->TemplateId)) {
        warning("error equip template id: %d", piece->TemplateId);
        return nullptr;
    }
    setEquipName(row.part<Label>("pieceName"), piece->TemplateId, piece.get());
    return piece;
}

void showPieceShelf(Panel shelf, const HeroInfo& hero, const std::vector<int>& equipTypes) {
    shelf.show("", !equipTypes.empty());
    shelf.slots("shelved").fill(equipTypes, [&](Panel slot, int equipType) { showPieceHead(slot, hero, equipType); });
}

void showWearer(Panel stage, const HeroInfo& hero, std::size_t blocks) {
    constexpr int MostBlocks = 4;
    auto& base = hero.HeroBaseInfo;
    stage.show("stand", blocks <= MostBlocks);
    // An AvatarId of 0 means that none is set, so the hero's template is used.
    stage.part<qnHeroAvatar>("wearer").refresh(base.AvatarId ? base.AvatarId : base.TemplateId);
}
