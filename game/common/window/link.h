// Links: a word leads to a feature, if its lock is open: execLink("arena"). Tasks, buildings and hints carry such words in
// their tables, and any code can use them to open what stands on a higher floor. link.cpp lists them all. Where one leads
// is stated once, beside the feature's window:
//
//     LINK(arena) { send(GS_Arena_Data_Req{.open = true}); }
//     LINK(task) { openWnd<tzTaskWnd>(page); }
#pragma once
#include "game/common/window/openers.h"

// `id` is what it is about, where the feature shows one of many: a hero's template.
void execLink(std::string_view keyword, int id = 0);
bool isLink(std::string_view keyword);
std::set<std::string> linksWithoutTarget();   // where a keyword leads and no LINK stands
std::set<std::string> linksWithoutKeyword();  // and the other way round

inline Opener<std::int64_t> showOpeningNotice;  // of the home-land, which opens at that time

using LinkTarget = void (*)(const std::string& page, int id);  // page: the tab or part that several links of it ask for
LinkTarget& linkTarget(const char* name);                      // null until its LINK is read
#define LINK(name)                                                                                 \
    static void link_##name(const std::string& page, int id);                                      \
    [[maybe_unused]] static const bool linked_##name = (linkTarget(#name) = link_##name);                \
    static void link_##name([[maybe_unused]] const std::string& page, [[maybe_unused]] int id)
