// The screens that show all six pieces of a hero at once have a row for each, which begins with a <pieceHead/>.
#pragma once
#include "game/common/window/panel.h"
#include "protocol/hero.h"

std::vector<Panel> namePieceRows(Node& rows);  // "piece1" to "piece6", by EEquipType

// Gives the piece, or null when there is nothing more to show of it.
Ref<EquipInfo> showPieceHead(Panel row, const HeroInfo& hero, int equipType);
