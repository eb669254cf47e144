// The names of the settings stored on the device. Settings of a single player begin with the player's id instead.
#pragma once
#include "engine/std.h"

inline const std::string CONFIG_KEY_MUSIC_VALUE = "music_value", CONFIG_KEY_EFFECT_VALUE = "effect_value",
                         CONFIG_KEY_SKIP_GUIDE = "skip_guide", CONFIG_KEY_GUID = "guid", CONFIG_KEY_UUID = "uuid",
                         CONFIG_KEY_USERNAME = "username", CONFIG_KEY_ACCOUNT = "account",
                         CONFIG_KEY_LAST_SERVERID = "last_server", CONFIG_KEY_USERID = "user_id",
                         CONFIG_KEY_TOKEN = "token", CONFIG_KEY_TICKET = "ticket", CONFIG_KEY_CHANNEL = "channel",
                         CONFIG_KEY_FIRST_START_GAME = "first_start", CONFIG_KEY_FIRST_OPEN_CHAT = "first_open_chat",
                         CONFIG_KEY_FIRST_LOGIN_ACK = "first_login", CONFIG_KEY_FIRST_APPCOMMENT = "first_comment";
