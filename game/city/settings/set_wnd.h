// The settings: the player's profile and looks, sound and language
#pragma once

enum class ESetTab { Info = 1, Head, HeadFrame, Music };
void showSetWnd(ESetTab tab = ESetTab::Info, bool isFromMenu = false);

// On the login screen
void showSetMusicWnd();
void showSetLanguageTestWnd();  // for translators
