// The bar that shows what the main tower needs next: a task, a research, or the price of its next level.
#pragma once
#include "game/common/window/panel.h"

void showMainTask(Panel panel);
