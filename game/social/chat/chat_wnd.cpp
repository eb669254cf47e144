// The chat: a tab for each channel, the private talks, the input line, the smileys, and the rules.
#include "game/social/chat/chat_wnd.h"

#include "engine/base/settings.h"
#include "engine/phone/channel.h"
#include "engine/scene/edit_box.h"
#include "game/battle/line_up/player_head.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/settings_keys.h"
#include "game/common/foundation/sync.h"
#include "game/common/text/markup.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/link.h"
#include "game/social/chat/chat_handler.h"
#include "game/social/chat/chat_lines.h"
#include "game/social/friends/friend_handler.h"
#include "game/social/guild/legion_handler.h"

// Draws the chat window and turns taps into calls on the chat handler, which holds the lines, the
// unread marks and the open private partner. A change of tab, of partner or of the stored lines
// ends in fill(), which reads the handler again and rebuilds the list. The partner lives in the
// handler as curPrivateChatPlayerInfo, so it has to be set before the window turns to the private
// tab. The input line and the face picker both send through sendMsg.
static auto& chat = g_Self::kChatHandler;

namespace {
struct Tab {
    int channel;
    const char* id;
    int title;
};
}
// The order matters: selectedTab() is used as an index into this table, and the ids are handed to
// tabs() in the same order.
constexpr Tab Tabs[] = {{EChatType::EWorld, "world", 11184},
                        {EChatType::ELegion, "guild", 10118},
                        {EChatType::EPrivate, "private", 11186},
                        {EChatType::ESystem, "system", 11187}};

// Takes the newest line of the talk. The || binds tighter than the ?:, so words that come out
// empty and words that are a face code both give "emoji"; a talk without lines gives an empty
// string.
static std::string lastWordsWith(std::int64_t partnerId) {
    auto talk = chat->getPrivateChatData(partnerId);
    if (talk.empty()) return "";
    std::string words = chat->chatMsgOption(talk.back());
    return words.empty() || getChatStrFaceInfo(words) ? "emoji" : inOneLine(words);
}

// The list reads the lines in place, without a copy.
template <class Lines>
static void showLines(ListView& view, const Lines& lines) {
    // Both callbacks keep a reference to the container, so it must outlive them. It can also
    // shrink before the next fill, so an index past the end gets the plain "text" template instead
    // of a read outside the container.
    view.kindOf = [&lines](int index) { return index < std::ssize(lines) ? getLineTemplate(lines[index]) : "text"; };
    view.fill(int(lines.size()), [&lines](Node& cell, int index) {
        if (index < std::ssize(lines)) showChatLine(Panel(cell), lines[index], index ? &lines[index - 1] : nullptr);
    });
}

namespace {
class tzChatWnd : public qnBaseWnd {
public:
    tzChatWnd() : qnBaseWnd("social/chat", {.full = true, .retain = Retain::Lv3, .outside = ""}) {
        std::vector<std::string> ids;
        for (const Tab& tab : Tabs) {
            ids.push_back(tab.id);
            say(tab.id, tab.title);
        }
        tabs(ids, [this](int) { doSelectTab(); });
        badge("guild", [this] { return chat->notifyChat_legion && channel() != EChatType::ELegion; });
        badge("private", [] { return !chat->notifyChat_private.empty(); });
        input().limit = CHAT_MAX_LETTERS;
        input().setHint(getStringTable(10709));  // "Say something..."
        input().onReturn = [this] { onSend(); };
        onTap("send", [this] { onSend(); });
        onTap("faces", showChatFaceWnd);
        onTap("close", [this] { onBackspace(); });
        // OnChatNtf takes one signed count for the front of the list: 3 dropped lines arrive as
        // -3, 3 older lines added as 3.
        onEvent(Event_Chat_NewLine, [this](int on, int dropped) { OnChatNtf(on, -dropped); });
        onEvent(Event_Chat_History, [this](int on, int added) { OnChatNtf(on, added); });
        onEvent(Event_Notices_Lost, [this] { chat->reqFirstPage(channel()); });
        // Asks for more history only while the list has a cell for its first line; otherwise the
        // second passes without a request.
        everySecond("history", [this] {
            if (lines().cell(0)) chat->reqChatData(channel());
        });
    }

    // A channel without a tab, such as the default 0, gives an empty id, with which the last tab
    // used stays selected.
    void refresh(int wanted) {
        auto tab = std::ranges::find(Tabs, wanted, &Tab::channel);
        selectTab(tab != std::end(Tabs) ? tab->id : "");
    }

    // Goes back one step at a time: from an open private talk to the list of partners, and from
    // anywhere else out of the chat. The close button takes the same way.
    void onBackspace() override {
        if (!chat->curPrivateChatPlayerInfo) return hide();
        chat->curPrivateChatPlayerInfo.reset();
        doSelectTab();
    }
    // markRead does nothing while the window is covered, so marks that came up in that time are
    // cleared here.
    void onRestoreRender() override { markRead(); }

    // Adds the player's own private line at once, since the server doesn't send it back.
    void sendMsg(const std::string& words) {
        // Both refusals come before the input is cleared, so a message that can't go out yet stays
        // there for another try.
        if (!chat->isCdEnd(channel())) return;
        if (channel() == EChatType::ELegion && !g_Self::kLegionHandler->isJoinedLegion())
            return g_Bubble.bubbleInfo(10710);  // "Join a guild first."
        ChatInfo line = textLine(channel(), words);
        line.RoleBaseInfo = *g_GameData::RoleBaseInfo;
        // doSelectTab resets the partner on the other tabs, so a line for the world or the guild
        // keeps the TargetId that textLine gave it.
        if (chat->curPrivateChatPlayerInfo) line.TargetId = chat->curPrivateChatPlayerInfo->RoleId;
        input().setText("");
        send(CS_Chat_Send_Req{line.ChatType, words, line.TargetId}, Quiet{});
        chat->onNewChatNtf({line});
        lines().scrollTo(lines().count() - 1, 0.2f);  // also from older lines
    }

private:
    static void showChatFaceWnd();
    // Without a selection the index can be negative; the first tab then stands in.
    const Tab& tab() const { return Tabs[std::max(0, selectedTab())]; }
    int channel() const { return tab().channel; }
    EditBox& input() const { return part<EditBox>("input"); }
    ListView& lines() const { return part<ListView>("lines"); }

    // Runs for a new tab and also when a private talk is opened or left, because the private tab
    // has two states: the list of partners while none is chosen, and the lines of one talk after
    // that.
    void doSelectTab() {
        auto& partner = chat->curPrivateChatPlayerInfo;
        if (channel() != EChatType::EPrivate) partner.reset();
        const bool listsPartners = channel() == EChatType::EPrivate && !partner;
        show("lines", !listsPartners);
        show("partners", listsPartners);
        show("bottom", !listsPartners && channel() != EChatType::ESystem);
        plainText("title", partner ? partner->RoleName : getStringTable(tab().title));
        fill();
        // Has to follow fill(), since the last index comes from the new number of lines.
        list("lines").scrollTo(lines().count() - 1);
        chat->reqFirstPage(channel());
    }

    void fill() {
        markRead();
        if (channel() != EChatType::EPrivate) {
            showLines(lines(), chat->getChatDatasByType(channel()));
            return show("empty", !lines().count());
        }
        // Emptied first, so that without a partner no lines of an earlier talk remain in the list.
        talk_.clear();
        if (chat->curPrivateChatPlayerInfo) talk_ = chat->getPrivateChatData(chat->curPrivateChatPlayerInfo->RoleId);
        else listPartners();
        showLines(lines(), talk_);
        // Looks at the partners and not at the lines, so a talk that has just begun doesn't count
        // as empty.
        show("empty", chat->getChatObjectList().empty());
    }

    void markRead() const {
        if (isCovered(root())) return;  // for example by a battle
        if (channel() == EChatType::ELegion) chat->notifyChat_legion = false;
        if (auto& partner = chat->curPrivateChatPlayerInfo) chat->delPrivateRecord(partner->RoleId);
    }

    // Keeps the visible lines in place when others are added or removed above them.
    void OnChatNtf(int on, int addedInFront) {
        if (on != channel()) return;
        if (addedInFront && lines().inSight().first + addedInFront >= 0) lines().addedInFront(addedInFront);
        fill();
    }

    void listPartners() {
        list("partners").fill(chat->getChatObjectList(), [this](Panel row, const ChatPartner& partner, int index) {
            row.root().id = format("partner%d", index + 1);
            showPlayerHead(row, partner);
            row.plainText("name", partner.RoleName);
            row.plainText("last", lastWordsWith(partner.RoleId));
            row.text("age", getAgeText(partner.lastTm));
            row.badge("portrait", [id = partner.RoleId] { return chat->isInPrivateRecord(id); });
            // Holds a copy of the partner, since the list behind the reference can change before
            // the tap.
            row.onTap("row", [this, partner] {
                chat->curPrivateChatPlayerInfo = partner;
                doSelectTab();
            });
            row.onTap("delete", [this, id = partner.RoleId] { onDelPri(id); });
        });
    }

    // Clears the unread record as well, because a partner who is no longer listed can't be opened
    // from there to mark the talk as read.
    void onDelPri(std::int64_t partnerId) {
        chat->delChatObjList(partnerId);
        chat->delPrivateRecord(partnerId);
        fill();
    }

    void onSend() {
        if (showsNothing(input().text())) g_Bubble.bubbleInfo(10708);  // "Write something first."
        else sendMsg(repValidText(input().text()));
    }

    // Must be a member and not a local of fill(): the list's callbacks go on reading it after
    // fill() has returned.
    std::vector<ChatInfo> talk_;  // the open private talk
};

class tzChatFaceWnd : public qnBaseWnd {
public:
    tzChatFaceWnd() : qnBaseWnd("social/chatface") {
        // The array only sets the number of buttons; its zeros are never read. Faces count from 1,
        // so index 0 is face 1.
        slots("faces").fill(std::array<int, ChatFaces>{}, [this](Panel button, int, int index) {
            const int face = index + 1;
            button.root().id = format("face%d", face);
            button.picture("", getFacePath(face));
            button.onTap("", [this, face] {
                hide();
                // A face goes out at once as a message of its own, face 7 as "#007", and leaves
                // the typed text out of it. The chat window may be gone by then, hence the check.
                if (auto* wnd = findWnd<tzChatWnd>()) wnd->sendMsg(format("#%03d", face));
            });
        });
    }
};
void tzChatWnd::showChatFaceWnd() { openWnd<tzChatFaceWnd>(); }

class tzChatRuleWnd : public qnBaseWnd {
public:
    tzChatRuleWnd() : qnBaseWnd("social/chatrule") {
        onTap("confirm", [this] {
            hide();
            execLink("chat");
        });
    }
};
}

void showChat(int channel) { openWnd<tzChatWnd>(channel); }
void hideChat() { hideWnd<tzChatWnd>(); }
LINK(chat) { showChat(); }

void openChat(int channel) {
    if (getChannelType() == "onestore" && qnGameCore::getConfigValue(CONFIG_KEY_FIRST_OPEN_CHAT).empty()) {
        // Stored before the rules appear, so closing them without a confirmation also counts as
        // having seen them.
        qnGameCore::setConfigValue(CONFIG_KEY_FIRST_OPEN_CHAT, "false");
        return openWnd<tzChatRuleWnd>();
    }
    if (!isLockAndTip(EFuncType::Chat)) showChat(channel);
}

void showChatPrivate(RoleBaseInfo partner) {
    hideFriendWnd();
    // The partner is copied into the list before the move empties it, and is set before showChat,
    // because the private tab decides by it whether to show the talk or the partners.
    chat->addChatObjList(partner);
    chat->curPrivateChatPlayerInfo = std::move(partner);
    showChat(EChatType::EPrivate);
}

WINDOW(tzChatWnd, [] { showChat(); })
WINDOW(tzChatFaceWnd, [] { openWnd<tzChatFaceWnd>(); })
WINDOW(tzChatRuleWnd, [] { openWnd<tzChatRuleWnd>(); })
