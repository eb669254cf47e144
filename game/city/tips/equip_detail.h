// What there is to say of a piece of equipment, in an <equipDetail/>: its attributes, the heroes whom it suits best, its
// gems and its story.
#pragma once
#include "game/common/tables/equip_tables.h"
#include "game/common/window/panel.h"

void showEquipDetail(const Panel& detail, const EquipInfo& piece, int heroTid);  // who wears it; 0: nobody
void showEquipDetail(const Panel& detail, const EquipRow& equip);                // as it would be when new
