// The news shown after the player has entered the game, page by page, and the offers that follow
#pragma once

void showSubjectWnd();
