// How the player presents himself: his name, the frame around his head, his style, his slogan.
#pragma once
#include "game/common/window/panel.h"

EVENT(Event_Bag_HeadFrameActive_Ack)
EVENT(Event_Bag_PlayerStyleActive_Ack)

void showChangeNameWnd();
void showActiveWnd(int propsId, bool isStyle = false);  // he has just got a frame or a style: wear it at once?
void showPlayerStyleWnd();
// The choice is the role's slogan, unless `chosen` takes it for something else: a node of the world.
void showSloganWnd(int sloganId, std::function<void(int)> chosen = {});

void showBanner(Panel place, int styleId, int headId, int frameId);  // fills a <styleBanner/>
