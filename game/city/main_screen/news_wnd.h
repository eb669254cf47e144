// The news that greets the player when he has entered the game, page after page, and the offers that follow it.
#pragma once

void showSubjectWnd();
