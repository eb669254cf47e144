// The window behind the menu's hero button
#pragma once
#include "engine/scene/node.h"

enum class EHeroWndTab { Heroes, Formation, Skills };
void showHeroWndTab(EHeroWndTab tab);
void showHeroWnd();  // its first tab

// For the tutorial's finger. Scrolls to the card; null until it is visible, so ask again in the next frame.
Node* findHeroCard(int templateId);
