/*
 * Gives each research a column, a row and a parent by walking from the researches without a parent
 * to those they unlock.
 */
#include "game/homeland/research/tech_tree.h"

static int parentOf(const HomeTechRow& tech) {
    // Only an unlocking research of the same type counts as the parent, and the first one wins.
    auto parent = std::ranges::find(tech.unlock, tech.type, [](int id) { return homeTechRecords[id].type; });
    return parent == tech.unlock.end() ? 0 : *parent;
}

// Depth first, so that no two lines cross. `rows` counts the rows of the branch so far.
static void place(const HomeTechRow& tech, TechPlace at, int& rows, std::map<int, TechPlace>& places) {
    at.column = std::max(at.column, tech.unlockLvl - 1);
    places[tech.id] = at;
    // Followers with the same building go first and keep the row. The others then take new rows
    // from the counter that the whole recursion shares.
    for (bool sameRow : {true, false})
        for (auto& next : homeTechRecords)
            if (parentOf(next) == tech.id && (next.buildingType == tech.buildingType) == sameRow)
                place(next, {at.column + 1, sameRow ? at.row : rows++, tech.id}, rows, places);
}

std::map<int, TechPlace> placeTechs() {
    std::map<int, TechPlace> places;
    std::map<int, int> rowsOfBranch;
    for (auto& tech : homeTechRecords)
        if (int& rows = rowsOfBranch[tech.type]; !parentOf(tech)) place(tech, {.row = rows++}, rows, places);
    return places;
}
