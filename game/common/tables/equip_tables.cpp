/*
 * Selects the pieces to show for a slot and hero type, and puts them in order of interest.
 */
#include "game/common/tables/equip_tables.h"

std::vector<const EquipRow*> getNeedShowEquipList(int equipType, int heroType, int bestQuality,
                                                  const std::function<std::int64_t(int)>& ownedFragments) {
    std::vector<const EquipRow*> list;
    for (auto& piece : qnEquipTable)
        if (piece.type == equipType && piece.quality <= bestQuality + 1 && piece.fits(heroType) &&
            g_VersionMgr::isReleased(piece.preShow))
            list.push_back(&piece);
    // Negating the count puts the largest first while quality still ascends; full ties keep the
    // order of the table.
    std::ranges::stable_sort(list, {},
                             [&](auto piece) { return std::pair(-ownedFragments(piece->id), piece->quality); });
    return list;
}
