/*
 * Stores talks, partners and blocked players as JSON in files named after the current player, and
 * cleans the texts of chat lines. The save functions write a whole list at once, and their
 * counterparts read it back through load. The text functions build on withoutFaces, which both
 * removes smileys and serves to recognise a text that has nothing else.
 */
#include "game/social/chat/chat_help.h"

#include "engine/base/files.h"
#include "engine/base/write_aside.h"
#include "game/common/foundation/self_role.h"
#include "game/common/text/markup.h"

constexpr std::size_t FaceLength = 4;  // "#012"

// The values are matched by position with the fields of ShieldEntry, so a changed order there
// would mix up numbers unnoticed. peerageId isn't filled and stays 0.
ShieldEntry ShieldEntry::of(const RoleBaseInfo& role) {
    return {role.RoleId,  role.FV,      role.RoleName, role.ServerId,   role.Level,
            role.FlagTid, role.StyleId, role.HeadId,   role.HeadFrameId};
}

RoleBaseInfo ShieldEntry::role() const {
    return {.RoleId = roleId,
            .RoleName = name,
            .Level = level,
            .FV = fV,
            .HeadId = headId,
            .HeadFrameId = headFrameId,
            .FlagTid = flagTid,
            .StyleId = styleId,
            .ServerId = serverId};
}

// For player 1001, the talk with 2002 is in "1001_2002.txt" and the blocked players are in
// "1001_shielding.txt".
static std::string ownFile(const FormatValue& name) {
    return userPath(format("%d_%s.txt", g_Self::getPlayerId(), name));
}

template <class T>
static std::vector<T> load(const FormatValue& name) {
    std::string text = readFile(ownFile(name)).value_or("[]");
    // Only the first line of the file is parsed. Without a line break, find gives npos and substr
    // takes the whole text.
    return fromJson<std::vector<T>>(text.substr(0, text.find('\n')));
}

namespace qnChatHelp {
void saveChatInfoTofile(const std::vector<ChatInfo>& lines, std::int64_t partnerId) {
    writeFileAside(ownFile(partnerId), toJson(lines));
}
std::vector<ChatInfo> getPlayerChatInfo(std::int64_t partnerId) { return load<ChatInfo>(partnerId); }
void saveChatPlayerList(const std::vector<ChatPartner>& partners) {
    writeFileAside(ownFile("chatobjlist"), toJson(partners));
}
std::vector<ChatPartner> getChatPlayerList() { return load<ChatPartner>("chatobjlist"); }
void saveShieldList(const std::vector<ShieldEntry>& blocked) { writeFileAside(ownFile("shielding"), toJson(blocked)); }
std::vector<ShieldEntry> getShieldList() { return load<ShieldEntry>("shielding"); }
}

static std::string withoutFaces(std::string text) {
    for (std::size_t at = 0; (at = text.find('#', at)) != text.npos;) {
        std::size_t end = std::min(text.find_first_not_of("0123456789", at + 1), text.size());
        // In "#0123" the digits end at 5, so "#012" is erased and "3" stays. "#12" is too short
        // and is kept. After erasing, `at` stays, because the next smiley may have moved there.
        if (end - at >= FaceLength) text.erase(at, FaceLength);
        else ++at;
    }
    return text;
}

std::string withLineBreaks(std::string_view text) {
    std::string joined;
    for (auto& line : stringSplit(text)) joined += line;
    return joined;
}

// "\r\n" has to be replaced first, or a "\r" would be left beside the space.
std::string inOneLine(std::string_view text) { return replaceAll(replaceAll(text, "\r\n", " "), "\n", " "); }
std::string chatStringFilter(std::string_view text) { return inOneLine(withoutFaces(removeColorString(text))); }

std::optional<int> getChatStrFaceInfo(std::string_view text) {
    if (text.empty() || !withoutFaces(std::string(text)).empty()) return {};
    // Nothing was left without the smileys, so the text begins with one: "#012#007" gives 12.
    return wholeNumber(text.substr(1, FaceLength - 1));
}

// Face 12 gives "face/012", while "#000" has the form of a smiley but no picture.
std::string getFacePath(int face) { return face >= 1 && face <= ChatFaces ? format("face/%03d", face) : ""; }
