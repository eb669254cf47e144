#include "game/heroes/growth/piece_row.h"

#include "game/common/tables/equip_tables.h"
#include "game/common/tables/hero_rules.h"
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
