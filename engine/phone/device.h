// The phone (or the desktop) that the client runs on.
#pragma once
#include "engine/std.h"

std::string_view getTargetPlatform();      // "ios", "android" or "win32", the desktop's name
std::string getPhoneLanguage();            // language and locale, as "en|en_US"
void openUrl(const std::string& address);  // in the browser

// A mailbox of texts from the platform to the game:
//     "LOGIN_ERROR"     why the channel's login has failed, for the player
//     "permmision_ret"  the answer to "req_permmisions": "agree", "deny|1", or "deny|0" if the phone won't ask again;
//                       also when the player returns from "gotoappsetting"
//     "click_back"      the back key was pressed; the client itself puts this in
void setStringValueByKey(std::string_view key, std::string value);
std::string getStringValueByKey(std::string_view key);
void delStringValueByKey(std::string_view key);

inline std::string g_targetPlatform = "win32";  // changes when the desktop imitates a phone

inline bool g_exitAsked = false;  // the client ends after this frame
inline void exitGame() { g_exitAsked = true; }

// Set by tests.
inline std::string g_phoneLanguage;
inline std::function<void(const std::string&)> g_openUrl;
