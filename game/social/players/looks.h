// How players present themselves: name, head frame, style and slogan
#pragma once
#include "game/common/window/panel.h"

EVENT(Event_Bag_HeadFrameActive_Ack)
EVENT(Event_Bag_PlayerStyleActive_Ack)

void showChangeNameWnd();
void showActiveWnd(int propsId, bool isStyle = false);  // offers to wear a new frame or style at once
void showPlayerStyleWnd();
// Sets the role's slogan, unless `chosen` takes the choice for something else, such as a node on the world map.
void showSloganWnd(int sloganId, std::function<void(int)> chosen = {});

void showBanner(Panel place, int styleId, int headId, int frameId);  // fills a <styleBanner/>
