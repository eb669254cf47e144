// The client's side of the chat: the channels' lines, private talks, blocked players, and the last translation.
#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"
#include "game/common/text/language.h"
#include "game/common/window/openers.h"
#include "game/common/window/red_point.h"
#include "game/social/chat/chat_help.h"
#include "protocol/directory.h"

struct E_TRAN_TYPE {  // where a translated text comes from
    static constexpr int CHAT = 1, MAIL = 2;
};
struct TransLanguage {  // a language to translate into
    const char* name;
    ELanguageType language;
    int code;  // ETranslateType
};
extern const std::array<TransLanguage, 14> transList;
void showTransSelWnd();  // the choice of one of them

EVENT(Event_Chat_BattleCollect)                      // a battle was shared
EVENT(Event_Chat_NewLine, int channel, int dropped)  // `dropped`: old lines removed to make room
EVENT(Event_Chat_History, int channel, int addedInFront)

class qnChatHandler : public Handler {
public:
    qnChatHandler();
    void onAfterEnterGame() override;

    // Lines, oldest first. Those of blocked players are dropped.
    void onNewChatNtf(const std::vector<ChatInfo>& lines);
    void onHistroyChatNtf(const CS_Chat_Data_Ack& page, int start = 0);
    const std::deque<ChatInfo>& getChatDatasByType(int channel) { return channels_[channel]; }  // not for private talks
    void reqChatData(int channel);   // asks for older lines, if there are any
    void reqFirstPage(int channel);  // the same, but only with few lines here: the player may have joined a guild since
    void forgetLegionLines();        // when the player leaves the guild
    std::string chatMsgOption(const ChatInfo& line) const;  // the line's text, in the player's language

    std::int64_t senderRoleId = -1;  // of the last share that was tapped: players may share their own battle again

    bool isCdEnd(int channel) const;  // the player may write there now; if not, tells them why
    std::optional<::ChatState> ChatState;
    double postedAt = -INFINITY;  // the last invitation or line-up

    // Private talks
    std::vector<ChatInfo> getPrivateChatData(std::int64_t partnerId) const;
    const std::vector<ChatPartner>& getChatObjectList();  // latest first
    void addChatObjList(const RoleBaseInfo& partner);
    void delChatObjList(std::int64_t partnerId);           // the talk itself is kept
    std::optional<RoleBaseInfo> curPrivateChatPlayerInfo;  // the partner in the open talk

    // Unread lines. The window clears the marks of what it shows.
    bool hasRedPoint() const;
    bool isInPrivateRecord(std::int64_t partnerId) const { return notifyChat_private.contains(partnerId); }
    void delPrivateRecord(std::int64_t partnerId) { notifyChat_private.erase(partnerId); }
    std::set<std::int64_t> notifyChat_private;
    bool notifyChat_legion = false;

    // Blocked players, latest first
    void saveShielding(const ShieldEntry& entry);
    void delShielding(std::int64_t roleId);
    bool bShield(std::int64_t roleId) const;
    std::vector<ShieldEntry> shielding;

    // Translations: the answer opens their window.
    void translateChat(std::string_view text);              // for a chat line, a comment or a guild's notice
    void translateMail();                                   // translates transMailCache
    void translate(const std::string& text, int language);  // ETranslateType
    std::string preTransStr, endTransStr;                   // the last text and its translation
    std::string transMailCache;                             // the open mail, with its colour markup
    int defaultTransLan = ETranslateType::en;
    double lastTransTime = 0;
    int transType = 0;  // the E_TRAN_TYPE of the window that shows the answer, 0 for none

private:
    void insert2Chat(const ChatInfo& line);
    void newPrivateChat(const ChatInfo& line);
    void noteUnread(const ChatInfo& line);
    void forgetLines(int channel);
    int countLines(int channel);  // as the server does

    std::map<int, std::deque<ChatInfo>> channels_;
    // The lines left out of a channel, by time and sender: the server counts them, too.
    std::map<int, std::set<std::pair<std::int64_t, std::int64_t>>> blocked_;
    std::vector<ChatPartner> chatobjList;
    std::set<int> isNoMoreData, asked_;  // channels
    Listeners listeners_;
};
HANDLER(kChatHandler, qnChatHandler)

namespace ERedPointType {
inline RedPoint Chat;
}

ChatInfo textLine(int channel, std::string text);  // dated now, without a sender
void showCommonTransWnd(int transType);
void blockPlayer(RoleBaseInfo role);  // only once, however often it is called
