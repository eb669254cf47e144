// Parts of the screens that show a hero's six pieces at once. A piece that offers something has a row of its own, which
// begins with a <pieceHead/>. All others stand side by side in a <pieceShelf>.
#pragma once
#include "game/common/window/panel.h"
#include "protocol/hero.h"

std::vector<Panel> namePieceRows(Node& rows);  // "piece1" to "piece6", by EEquipType

// Returns the piece, or null if there is nothing more to show about it.
Ref<EquipInfo> showPieceHead(Panel row, const HeroInfo& hero, int equipType);

void showPieceShelf(Panel shelf, const HeroInfo& hero, const std::vector<int>& equipTypes);

// The hero in a <wearerStage/>, the room below the pieces, if `blocks` (rows and shelves) leave enough of it.
void showWearer(Panel stage, const HeroInfo& hero, std::size_t blocks);
