// This device's settings: texts by key, kept across restarts.
//
//     int volume = wholeNumber(qnGameCore::getConfigValue("music"));  // never set: an empty text, so 0
//     qnGameCore::setConfigValue("music", 80);
#pragma once
#include "engine/base/format.h"

struct qnGameCore {
    static std::string getConfigValue(const std::string& key);
    static void setConfigValue(const std::string& key, const FormatValue& value) { set(key, format("%s", value)); }
    // Writes what has changed. The frame loop calls this every frame, and with `now` before the phone may stop the
    // client. At the end of the program it happens by itself. Returns whether everything is on the disk for certain.
    static bool saveConfig(bool now = false);

    static bool isAutopatchEnabled() { return autopatch; }
    static inline bool autopatch = false;  // set at start by a platform that has patched the client

private:
    static void set(const std::string& key, std::string value);
};
