// The chat as the client keeps it: the lines of the channels, private talks, blocked players, and the last translation.
#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"
#include "game/common/text/language.h"
#include "game/common/window/openers.h"
#include "game/common/window/red_point.h"
#include "game/social/chat/chat_help.h"
#include "protocol/directory.h"

struct E_TRAN_TYPE {  // where a text that is translated comes from
    static constexpr int CHAT = 1, MAIL = 2;
};
struct TransLanguage {  // into which a text can be translated
    const char* name;
    ELanguageType language;
    int code;  // ETranslateType
};
extern const std::array<TransLanguage, 14> transList;
void showTransSelWnd();  // he chooses one of them

EVENT(Event_Chat_BattleCollect)                      // a battle was shared
EVENT(Event_Chat_NewLine, int channel, int dropped)  // so many old lines have made room for it
EVENT(Event_Chat_History, int channel, int addedInFront)

class qnChatHandler : public Handler {
public:
    qnChatHandler();
    void onAfterEnterGame() override;

    // Lines, the oldest first. Those of blocked players are dropped.
    void onNewChatNtf(const std::vector<ChatInfo>& lines);
    void onHistroyChatNtf(const CS_Chat_Data_Ack& page);
    const std::deque<ChatInfo>& getChatDatasByType(int channel) { return channels_[channel]; }  // not the private ones
    void reqChatData(int channel);   // asks for older ones, while there are some
    void reqFirstPage(int channel);  // the same while he has only a few: he may have joined a guild since
    void forgetLegionLines();        // he has left his guild
    std::string chatMsgOption(const ChatInfo& line) const;  // what it says, in the player's language

    std::int64_t senderRoleId = -1;  // of the share that he has touched last: his own battle he may share again

    bool isCdEnd(int channel) const;  // he may write there now; if not, he is told why
    std::optional<::ChatState> ChatState;

    // Private talks
    std::vector<ChatInfo> getPrivateChatData(std::int64_t partnerId) const;
    const std::vector<ChatPartner>& getChatObjectList();  // the latest first
    void addChatObjList(const RoleBaseInfo& partner);
    void delChatObjList(std::int64_t partnerId);           // the talk itself is kept
    std::optional<RoleBaseInfo> curPrivateChatPlayerInfo;  // of the talk that is open

    // What he hasn't read: the window puts out the marks of what it shows.
    bool hasRedPoint() const;
    bool isInPrivateRecord(std::int64_t partnerId) const { return notifyChat_private.contains(partnerId); }
    void delPrivateRecord(std::int64_t partnerId) { notifyChat_private.erase(partnerId); }
    std::set<std::int64_t> notifyChat_private;
    bool notifyChat_legion = false;

    // Blocked players, the latest first
    void saveShielding(const ShieldEntry& entry);
    void delShielding(std::int64_t roleId);
    bool bShield(std::int64_t roleId) const;
    std::vector<ShieldEntry> shielding;

    // Translations: the answer opens their window.
    void translateChat(std::string_view text);              // a line, a comment, a guild's notice
    void translateMail();                                   // transMailCache
    void translate(const std::string& text, int language);  // ETranslateType
    std::string preTransStr, endTransStr;                   // the last text, and what came of it
    std::string transMailCache;                             // the mail that he reads, with its colours
    int defaultTransLan = ETranslateType::en;
    double lastTransTime = 0;
    int transType = 0;  // the kind of window that shows it; 0: none

private:
    void insert2Chat(const ChatInfo& line);
    void newPrivateChat(const ChatInfo& line);
    void noteUnread(const ChatInfo& line);

    std::map<int, std::deque<ChatInfo>> channels_;
    std::vector<ChatPartner> chatobjList;
    std::set<int> isNoMoreData, asked_;  // channels
    Listeners listeners_;
};
HANDLER(kChatHandler, qnChatHandler)

namespace ERedPointType {
inline RedPoint Chat;
}

ChatInfo textLine(int channel, std::string text);  // of this moment, by nobody
void showCommonTransWnd(int transType);
