// The chat's files on the device, one set per player, and functions for the texts of its lines.
#pragma once
#include "protocol/chat.h"

struct ChatPartner : RoleBaseInfo {
    std::int64_t lastTm = 0;  // time of the last line in their talk
    FIELDS_OF(RoleBaseInfo, ChatPartner, lastTm)
};

struct ShieldEntry {  // a blocked player
    std::int64_t roleId = 0, fV = 0;
    std::string name;
    int serverId = 0, level = 0, flagTid = 0, styleId = 1, headId = 0, headFrameId = 0, peerageId = 0;
    FIELDS(ShieldEntry, serverId, roleId, level, flagTid, name, styleId, headId, headFrameId, peerageId, fV)
    static ShieldEntry of(const RoleBaseInfo& role);
    RoleBaseInfo role() const;
};

// A missing or unreadable file counts as an empty list.
namespace qnChatHelp {
void saveChatInfoTofile(const std::vector<ChatInfo>& lines, std::int64_t partnerId);
std::vector<ChatInfo> getPlayerChatInfo(std::int64_t partnerId);
void saveChatPlayerList(const std::vector<ChatPartner>& partners);
std::vector<ChatPartner> getChatPlayerList();
void saveShieldList(const std::vector<ShieldEntry>& blocked);
std::vector<ShieldEntry> getShieldList();
}

std::string withLineBreaks(std::string_view text);  // also turns a written \n into a line break
std::string inOneLine(std::string_view text);
std::string chatStringFilter(std::string_view text);  // in one line, without colours and smileys
// For a text of nothing but smileys, such as "#012#007", the number of the first.
std::optional<int> getChatStrFaceInfo(std::string_view text);
std::string getFacePath(int face);  // empty if there is no such smiley
