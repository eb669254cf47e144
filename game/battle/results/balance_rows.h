// A hero's row of figures (the layout battle/tb_balancedata), and the headings over such rows (battle/balance_heads).
#pragma once
#include "game/battle/results/battle_figures.h"
#include "game/common/window/panel.h"

enum class FiguresView { Attributes, Bars, Skills };

// Both expect the headings and the places "rows" in `side`.
void explainHeadings(Panel side);
void showRows(Panel side, const BattleFigures& battle, int index, FiguresView view);
