// The player's own page, and what he has chosen for sound and language.
#pragma once

enum class ESetTab { Info = 1, Head, HeadFrame, Music };
void showSetWnd(ESetTab tab = ESetTab::Info, bool isFromMenu = false);
