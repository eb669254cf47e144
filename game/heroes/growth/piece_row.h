// Rows of the screens that show a hero's six pieces at once. Each row begins with a <pieceHead/>.
#pragma once
#include "game/common/window/panel.h"
#include "protocol/hero.h"

std::vector<Panel> namePieceRows(Node& rows);  // "piece1" to "piece6", by EEquipType

// Returns the piece, or null if there is nothing more to show about it.
Ref<EquipInfo> showPieceHead(Panel row, const HeroInfo& hero, int equipType);
