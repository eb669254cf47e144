// The player's own page, and what he has chosen for his looks, for sound and language.
#pragma once

enum class ESetTab { Info = 1, Head, HeadFrame, Music };
void showSetWnd(ESetTab tab = ESetTab::Info, bool isFromMenu = false);

// On the login screen
void showSetMusicWnd();
void showSetLanguageTestWnd();  // for translators
