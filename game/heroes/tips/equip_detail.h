// The details of a piece of equipment, in an <equipDetail/>: attributes, best suited heroes, gems and story
#pragma once
#include "game/common/tables/equip_tables.h"
#include "game/common/window/panel.h"

void showEquipDetail(const Panel& detail, const EquipInfo& piece, int heroTid);  // the wearer; 0: nobody
void showEquipDetail(const Panel& detail, const EquipRow& equip);                // as a new piece
