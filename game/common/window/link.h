// Links: a keyword opens a feature, if it is unlocked: execLink("arena"). Tasks, buildings and hints have such keywords
// in their tables, and any code can use them to open features of a higher layer. link.cpp lists them all. The target of
// a link is defined once, next to the feature's window:
//
//     LINK(arena) { send(GS_Arena_Data_Req{.open = true}); }
//     LINK(task) { openWnd<tzTaskWnd>(page); }
#pragma once
#include "game/common/window/openers.h"

// `id` selects one of many, if the feature shows several: a hero's template, for example.
void execLink(std::string_view keyword, int id = 0);
bool isLink(std::string_view keyword);
std::vector<int> locksOfLink(std::string_view keyword);  // the functions (EFuncType) that must be unlocked
std::set<std::string> linksWithoutTarget();              // keywords without a LINK
std::set<std::string> linksWithoutKeyword();             // and the other way round

inline Opener<std::int64_t> showOpeningNotice;  // about the homeland, which opens at that time

using LinkTarget = void (*)(const std::string& page, int id);  // page: the tab or part to show
LinkTarget& linkTarget(const char* name);                      // null until its LINK is registered
#define LINK(name)                                                                                 \
    static void link_##name(const std::string& page, int id);                                      \
    [[maybe_unused]] static const bool linked_##name = (linkTarget(#name) = link_##name);                \
    static void link_##name([[maybe_unused]] const std::string& page, [[maybe_unused]] int id)
