// The menu: everything that has no place on the main screen itself.
#pragma once

void showMenuWnd();
bool isMenuNew();      // something in it is new, and shows nowhere else
bool isMenuWaiting();  // or waits to be claimed
