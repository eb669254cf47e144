// The menu: everything that has no place on the main screen itself
#pragma once

void showMenuWnd();
bool isMenuNew();      // it has something new that isn't marked elsewhere
bool isMenuWaiting();  // or something to claim
