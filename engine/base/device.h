// The phone (or the desktop) that the client runs on, as far as everybody needs it.
#pragma once
#include "engine/std.h"

std::string_view getTargetPlatform();      // "ios", "android" or "win32", the desktop's name
std::string getPhoneLanguage();            // language and locale, as "en|en_US"
void openUrl(const std::string& address);  // in the phone's browser; refuses all but http and https

// A mailbox of texts that the platform leaves for the game: "click_back" when the back key was pressed.
void setStringValueByKey(std::string_view key, std::string value);
std::string getStringValueByKey(std::string_view key);
void delStringValueByKey(std::string_view key);

inline std::string g_targetPlatform = "win32";  // changed when the desktop plays a phone

inline bool g_exitAsked = false;  // the client ends with this frame
inline void exitGame() { g_exitAsked = true; }

// Replaced by tests.
inline std::string g_phoneLanguage;
inline std::function<void(const std::string&)> g_openUrl;
