/*
 * Receives chat lines and sorts them into channels, private talks and unread marks, and sends the
 * requests for older lines and translations. New lines enter through onNewChatNtf and older pages
 * through onHistroyChatNtf; public and system lines are kept in channels_, while private talks are
 * read from and written to files. blocked_ remembers the lines left out, because requests for
 * history start at a count that includes them. reqChatData marks a channel in asked_, and the
 * answer or the failure has to clear that mark before the channel can be asked again. Windows
 * learn of changes through the Event_Chat events.
 */
#include "game/social/chat/chat_handler.h"

#include "engine/base/clock.h"
#include "engine/base/digest.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/foundation/sync.h"
#include "game/common/tables/player_tables.h"
#include "game/common/text/language.h"
#include "game/common/text/markup.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/red_point.h"

// The constructor looks up the game's language here to find the default target of translations.
// The length is part of the type, so a new row also needs the header's declaration changed.
const std::array<TransLanguage, 14> transList{{
    {"简体中文", ELanguageType::zh_cn, ETranslateType::zh},
    {"繁體中文", ELanguageType::zh_tw, ETranslateType::cht},
    {"English", ELanguageType::en, ETranslateType::en},
    {"日本語", ELanguageType::ja, ETranslateType::jp},
    {"한국인", ELanguageType::ko, ETranslateType::kor},
    {"Việt", ELanguageType::vi, ETranslateType::vie},
    {"ไทย", ELanguageType::th, ETranslateType::th},
    {"русский язык", ELanguageType::ru, ETranslateType::ru},
    {"Français", ELanguageType::fr, ETranslateType::fra},
    {"Deutsch", ELanguageType::de, ETranslateType::de},
    {"Português", ELanguageType::pt, ETranslateType::pt},
    {"español", ELanguageType::spa, ETranslateType::spa},
    {"Italiano", ELanguageType::it, ETranslateType::it},
    {"بالعربية", ELanguageType::ara, ETranslateType::ara},
}};

// A reference, so the functions below see the current handler. It may be null, which is why the
// message handlers test it first.
static auto& chat = g_Self::kChatHandler;

ON_ACK(CS_Chat_Send, [](auto& ack) {
    if (!chat) return;
    change(ack);
    // An answer without a state leaves the earlier waiting times in force.
    if (ack.ChatState) chat->ChatState = ack.ChatState;
})
ON_NTF(CS_Chat_Receive, [](auto& ntf) {
    if (chat) chat->onNewChatNtf(ntf.ReceiveList);
})
ON_ACK(CS_Chat_Data, [](auto& ack, auto& req) {
    if (chat) chat->onHistroyChatNtf(ack, req.Start);
})
ON_ACK(AS_Translate_Baidu, [](auto& ack) {
    if (!chat) return;
    chat->endTransStr = std::move(ack.Content);
    // With transType 0 the translation is only stored, and no window opens.
    if (chat->transType) showCommonTransWnd(chat->transType);
})

RED_POINT(Chat) { return chat->hasRedPoint(); }
void blockPlayer(RoleBaseInfo role) { chat->saveShielding(ShieldEntry::of(role)); }

ChatInfo textLine(int channel, std::string text) {
    return {.Content = {std::move(text)},
            .Action = ChatAction{EChatId::Text},
            .ChatType = channel,
            .ChatTm = serverSecond()};
}

qnChatHandler::qnChatHandler() {
    for (auto& target : transList)
        if (target.language == g_eLanguage) defaultTransLan = target.code;
    // Without this, a failed request would leave its channel in asked_, and reqChatData would
    // refuse it from then on.
    listeners_.on(Event_Failed<CS_Chat_Data_Req>, [this](auto& req, int) { asked_.erase(req.ChatType); });
    listeners_.on(Event_Notices_Lost, [this] {  // lines would be missing between the old ones and the next
        for (int channel : {EChatType::EWorld, EChatType::EServer, EChatType::ELegion}) forgetLines(channel);
    });
}

// The file names contain the player's id, so the lists can be loaded only once the player is
// known.
void qnChatHandler::onAfterEnterGame() {
    chatobjList = qnChatHelp::getChatPlayerList();
    shielding = qnChatHelp::getShieldList();
}

// ---- Lines

static bool isPublic(int channel) {
    return channel == EChatType::EWorld || channel == EChatType::EServer || channel == EChatType::ELegion;
}

void qnChatHandler::onNewChatNtf(const std::vector<ChatInfo>& lines) {
    for (const ChatInfo& line : lines) {
        // Blocked senders are sorted out before noteUnread, so their lines leave no unread mark.
        // Their time and sender are kept for countLines.
        if (bShield(line.sender().RoleId)) {
            blocked_[line.ChatType].emplace(line.ChatTm, line.RoleBaseInfo.RoleId);
            continue;
        }
        noteUnread(line);
        if (line.ChatType == EChatType::EPrivate) newPrivateChat(line);
        else if (isPublic(line.ChatType) || line.ChatType == EChatType::ESystem) insert2Chat(line);
    }
}

void qnChatHandler::insert2Chat(const ChatInfo& line) {
    auto& lines = channels_[line.ChatType];
    const bool isFull = lines.size() >= CHAT_MAX_LINE;
    if (isFull) {
        lines.pop_front();
        // Blocked lines older than the oldest line still here no longer belong to the counted
        // stretch. If that line is from second 1000, an entry from 990 goes and one from 1000
        // stays.
        std::erase_if(blocked_[line.ChatType], [&](auto& one) { return one.first < lines.front().ChatTm; });
    }
    lines.push_back(line);
    Event_Chat_NewLine.send(line.ChatType, isFull);
}

// A page may overlap the lines already here: its start doesn't count those still on their way.
void qnChatHandler::onHistroyChatNtf(const CS_Chat_Data_Ack& page, int start) {
    // The mark has to go first, or the calls of reqChatData below would do nothing.
    asked_.erase(page.ChatType);
    // If 40 lines were counted when asking and the channel has been emptied since, 40 > 0: the
    // page would leave a gap, so the request is repeated from the present count.
    if (start > countLines(page.ChatType)) return reqChatData(page.ChatType);  // the newer ones have been forgotten
    if (page.ChatList.empty()) isNoMoreData.insert(page.ChatType);
    if (!isPublic(page.ChatType)) return;
    auto& lines = channels_[page.ChatType];
    // Time, sender and label together identify a line. The same words sent twice by one player
    // within a second count as one line.
    auto mark = [](const ChatInfo& line) {
        return std::tie(line.ChatTm, line.RoleBaseInfo.RoleId, line.Content.Label);
    };
    if (!lines.empty()) lines.front().showTm = true;  // the line would get shorter while it is being read
    auto& blocked = blocked_[page.ChatType];
    // blocked is a set, so it grows only by blocked lines that weren't known before.
    const std::size_t before = blocked.size();
    int added = 0;
    for (const ChatInfo& line : page.ChatList) {
        if (bShield(line.RoleBaseInfo.RoleId)) blocked.emplace(line.ChatTm, line.RoleBaseInfo.RoleId);
        else if (line.ChatType == page.ChatType && !std::ranges::count(lines, mark(line), mark)) {
            noteUnread(line);
            // Each line goes in front of the one before it, so a page that runs from newest to
            // oldest ends up oldest first.
            lines.push_front(line);
            ++added;
        }
    }
    const bool isNews = added || blocked.size() > before;
    if (!isNews) isNoMoreData.insert(page.ChatType);  // the same request would return the same page
    Event_Chat_History.send(page.ChatType, added);
    // Newly found blocked lines have raised the count, so this request starts further back. The
    // chain ends when a page is empty or brings nothing new, since isNoMoreData then holds the
    // channel.
    if (!added) reqChatData(page.ChatType);  // behind a page of blocked lines
}

// One request per channel is under way at a time. The insertion into asked_ has to be the last
// test, so that a refused request leaves no mark. With 30 lines kept and 5 blocked, the request
// starts at 35.
void qnChatHandler::reqChatData(int channel) {
    if (isPublic(channel) && !isNoMoreData.contains(channel) && asked_.insert(channel).second)
        send(CS_Chat_Data_Req{channel, countLines(channel)}, Quiet{});
}

int qnChatHandler::countLines(int channel) { return int(channels_[channel].size() + blocked_[channel].size()); }

void qnChatHandler::reqFirstPage(int channel) {
    constexpr std::size_t FewLines = 8;
    if (channels_[channel].size() > FewLines) return;
    // An earlier empty answer may be out of date, and with its mark still set reqChatData would
    // send nothing.
    isNoMoreData.erase(channel);
    reqChatData(channel);
}

void qnChatHandler::forgetLegionLines() {
    notifyChat_legion = false;
    forgetLines(EChatType::ELegion);
}

void qnChatHandler::forgetLines(int channel) {
    // The deque is emptied but stays in the map, so references from getChatDatasByType remain
    // valid.
    channels_[channel].clear();
    blocked_.erase(channel);
    isNoMoreData.erase(channel);
    Event_Chat_History.send(channel, 0);
}

// For plain text the label is what was written. For other kinds it is the number of a row in
// qnChatTempTable, whose text takes in the params; an unknown row gives an empty text.
std::string qnChatHandler::chatMsgOption(const ChatInfo& line) const {
    if (!line.Action) return "";
    auto& [label, params] = line.Content;
    if (line.Action->Type == EChatId::Text) return label;
    const TextRow* row = qnChatTempTable.getRecord(wholeNumber(label));
    if (!row) return "";
    return params.empty() ? std::string(row->temp) : getContentString(row->temp.key, params);
}

bool qnChatHandler::isCdEnd(int channel) const {
    if (isLockAndTip(EFuncType::Chat)) return false;
    double left = ChatState ? secondsToWait(*ChatState, channel, serverNow()) : 0;
    // Rounded up, so 2.3 seconds left are announced as 3, and a wait is never announced as 0.
    if (left > 0) g_Bubble.bubbleInfo(11314, int(std::ceil(left)));  // "Wait %d seconds before you write again."
    return left <= 0;
}

// ---- Private talks

void qnChatHandler::newPrivateChat(const ChatInfo& line) {
    const bool isOwn = line.RoleBaseInfo.RoleId == g_Self::getPlayerId();
    // The player's own lines arrive here too. Their sender is the player, so the partner is the
    // line's target.
    const std::int64_t partnerId = isOwn ? line.TargetId : line.RoleBaseInfo.RoleId;
    auto lines = getPrivateChatData(partnerId);
    const bool isFull = lines.size() >= CHAT_MAX_LINE_PRI;
    if (isFull) lines.erase(lines.begin());
    lines.push_back(line);
    qnChatHelp::saveChatInfoTofile(lines, partnerId);

    auto partner = std::ranges::find(chatobjList, partnerId, &ChatPartner::RoleId);
    if (partner == chatobjList.end()) {
        // For an own line this adds nobody, as addChatObjList turns the player away.
        addChatObjList(line.RoleBaseInfo);
    } else {
        // This also resets lastTm to 0, so the next line has to set it again. An own line carries
        // the player's data, which must not replace the partner's.
        if (!isOwn) *partner = {line.RoleBaseInfo};  // their name may have changed
        partner->lastTm = line.ChatTm;
        qnChatHelp::saveChatPlayerList(chatobjList);
    }
    const bool isOpen = curPrivateChatPlayerInfo && curPrivateChatPlayerInfo->RoleId == partnerId;
    // A dropped line is reported only for the open talk.
    Event_Chat_NewLine.send(EChatType::EPrivate, isOpen && isFull);
}

std::vector<ChatInfo> qnChatHandler::getPrivateChatData(std::int64_t partnerId) const {
    return qnChatHelp::getPlayerChatInfo(partnerId);
}

// Sorts the stored list itself, so its last element is the partner who has been silent longest.
// Partners with equal times keep their order.
const std::vector<ChatPartner>& qnChatHandler::getChatObjectList() {
    std::erase_if(chatobjList, [](auto& partner) { return partner.RoleId == g_Self::getPlayerId(); });
    std::ranges::stable_sort(chatobjList, std::greater(), &ChatPartner::lastTm);
    return chatobjList;
}

void qnChatHandler::addChatObjList(const RoleBaseInfo& partner) {
    if (partner.RoleId == g_Self::getPlayerId()) return;
    // Copied before anything is erased, because `partner` may refer to an element of chatobjList.
    ChatPartner added{partner, serverSecond()};
    std::erase_if(chatobjList, [&](auto& other) { return other.RoleId == added.RoleId; });
    // The call also sorts the list, so back() below is the oldest talk.
    if (getChatObjectList().size() >= CHAT_MAX_OBJECT) {
        delPrivateRecord(chatobjList.back().RoleId);  // otherwise nothing could clear its unread mark
        chatobjList.pop_back();
    }
    chatobjList.insert(chatobjList.begin(), std::move(added));
    qnChatHelp::saveChatPlayerList(chatobjList);
}

void qnChatHandler::delChatObjList(std::int64_t partnerId) {
    std::erase_if(chatobjList, [=](auto& partner) { return partner.RoleId == partnerId; });
    qnChatHelp::saveChatPlayerList(chatobjList);
}

// ---- Unread lines

void qnChatHandler::noteUnread(const ChatInfo& line) {
    const std::int64_t sender = line.sender().RoleId;
    if (sender == g_Self::getPlayerId()) return;
    if (line.ChatType == EChatType::ELegion) notifyChat_legion = true;
    if (line.ChatType == EChatType::EPrivate) notifyChat_private.insert(sender);
}

bool qnChatHandler::hasRedPoint() const {
    return (notifyChat_legion || !notifyChat_private.empty()) && !isLockNoTip(EFuncType::Chat);
}

// ---- Blocked players

bool qnChatHandler::bShield(std::int64_t roleId) const {
    // Id 0 never counts as blocked: lines without a sender, such as those of textLine, must get
    // through.
    return roleId && std::ranges::count(shielding, roleId, &ShieldEntry::roleId);
}

void qnChatHandler::saveShielding(const ShieldEntry& entry) {
    // A second call for the same player ends here, so the list holds nobody twice, and players
    // can't block themselves.
    if (bShield(entry.roleId) || entry.roleId == g_Self::getPlayerId()) return;
    shielding.insert(shielding.begin(), entry);
    delPrivateRecord(entry.roleId);  // nobody has to read them first
    qnChatHelp::saveShieldList(shielding);
}

void qnChatHandler::delShielding(std::int64_t roleId) {
    if (std::erase_if(shielding, [=](auto& entry) { return entry.roleId == roleId; }))
        qnChatHelp::saveShieldList(shielding);
}

// ---- Translations

void qnChatHandler::translateChat(std::string_view text) {
    // Set before sending, since the answer uses it to choose the window. translate itself leaves
    // it alone.
    transType = E_TRAN_TYPE::CHAT;
    translate(chatStringFilter(text), defaultTransLan);
}

void qnChatHandler::translateMail() {
    transType = E_TRAN_TYPE::MAIL;
    // Only the colours are removed; unlike a chat line, the mail keeps its line breaks.
    translate(removeColorString(transMailCache), defaultTransLan);
}

void qnChatHandler::translate(const std::string& text, int language) {
    preTransStr = text;
    lastTransTime = os_timenow();
    // A request for traditional Chinese goes out as zh. The text is URL-encoded first and then
    // turned into Base64, so the receiver has to undo the two in reverse.
    send(AS_Translate_Baidu_Req{.To = language == ETranslateType::cht ? ETranslateType::zh : language,
                                .Query = qnScriptBase64::encodeBase64(urlencode(text))});
}
