// Each call writes one line to the log, from any thread.
//
//     echo("login", playerId);                                        // joined by tabs
//     echoInfo("%s has %d", name, count);                             // "[INFO] ann has 3"
//     warning("%s: hero %d has no skill", file, id);                  // "warning: hero.json: hero 7 has no skill"
//
// A test fails on any warning that it hasn't announced with expectWarning.
#pragma once
#include "engine/base/format.h"

extern bool v_PutoutLog;                               // false keeps echo and echoInfo off the terminal
extern bool v_PutoutInfo;                              // false silences echoInfo alone, as some tests of languages do
extern std::function<void(std::string_view)> g_onLog;  // receives every line that is written

void logLine(std::string_view line, bool shown = true);  // shown: on the terminal, too

template <class... T>
std::string joinedByTabs(const T&... values) {
    std::string line;
    ((line += format("%s\t", values)), ...);
    return line.substr(0, line.size() - (sizeof...(T) > 0));
}
template <class... T>
void echo2(const T&... values) {
    logLine(joinedByTabs(values...));
}
template <class... T>
void echo(const T&... values) {
    logLine(joinedByTabs(values...), v_PutoutLog);
}
template <class... T>
void echoInfo(std::string_view text, const T&... values) {
    if (v_PutoutInfo) echo("[INFO] " + format(text, values...));
}
template <class... T>
void warning(std::string_view text, const T&... values) {
    logLine("warning: " + format(text, values...));
}
