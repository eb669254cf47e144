/*
 * Queues news lines and notices and shows them one at a time while the game is in its main state.
 * Server messages and the game's own calls fill scrollDataList and turnDataList, and update takes
 * from their fronts at one-second steps. The weak pointers line_ and notice_ stand for what is on
 * the screen, so the next entry waits until the node before it is gone. A line that starts to run
 * is also handed to the chat handler as a system line.
 */
#include "game/social/chat/broadcast.h"

#include "engine/scene/layout/layout.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/common/foundation/state_machine.h"
#include "game/common/tables/player_tables.h"
#include "game/common/text/markup.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/openers.h"
#include "game/social/chat/chat_handler.h"
#include "game/social/chat/running_line.h"

constexpr std::size_t MostWaiting = 51;
constexpr int LastQuietLevel = 2;

ON_NTF(CS_Chat_Scroll, [](auto& ntf) {
    if (ntf.ScrollType == EScrollType::EScroll) g_Broadcast.refreshBrocast(ntf.Content);
    if (ntf.ScrollType == EScrollType::ETurn) g_Broadcast.refreshTurnInfo(ntf.Content);
})

using Entry = qnBroadcast::Entry;

// Makes room before the caller adds an entry. With 51 waiting, the front one goes, 50 stay, and
// the caller's push brings the queue back to 51.
static std::deque<Entry>& withRoom(std::deque<Entry>& queue) {
    if (queue.size() >= MostWaiting) queue.pop_front();
    return queue;
}

// Without a role there is no level to test, so the line is queued.
void qnBroadcast::refreshBrocast(const ChatContent& line) {
    if (!g_Self::exists() || g_Self::getLevel() > LastQuietLevel) withRoom(scrollDataList).push_back({line});
}
void qnBroadcast::refreshBrocastStr(std::string text) { withRoom(scrollDataList).push_back({{std::move(text)}, true}); }

// A notice keeps its colours, but markup in a player's name is removed.
void qnBroadcast::refreshTurnInfo(const ChatContent& notice) {
    for (auto& param : withRoom(turnDataList).emplace_back(Entry{notice}).Params) param = withoutMarkup(param);
}
// The text is compared with the waiting entries only, so one that is on the screen already can be
// queued again.
void qnBroadcast::refreshTurnInfoStr(std::string text, bool isCompleted) {
    if (!std::ranges::count(turnDataList, text, &Entry::Label))
        withRoom(turnDataList).push_front({{std::move(text)}, true, isCompleted});
}

// The label is the text itself or the number of a row in qnScrollTempTable. A label without a row
// is shown as it stands.
static std::string getBrocastMsg(const Entry& entry) {
    if (entry.isStr) return entry.Label;
    const TextRow* row = qnScrollTempTable.getRecord(wholeNumber(entry.Label));
    std::string text = row ? std::string(row->temp) : entry.Label;
    return entry.Params.empty() ? text : getContentString(text, entry.Params);
}

static Entry takeFirst(std::deque<Entry>& queue) {
    Entry first = std::move(queue.front());
    queue.pop_front();
    return first;
}

static Node& putOnTop(std::string_view layout) {
    Node& layer = Windows::layer()->adopt(loadLayout(layout), ZORDER_TOP - 1);  // beneath the toasts
    layer.anchor = {0, 0};
    layer.realTime = true;
    layer.touchable = false;
    return layer;
}

// Lines would run across the boss's energy, or both sides' power before a fight.
static bool isTopTaken() { return g_isFighting() || Windows::layer()->find("bothPowers"); }

void qnBroadcast::update() {
    // This comes before the test of isPause, so a running line makes way even during a pause.
    if (line_ && isTopTaken()) line_->remove();
    if (isPause || !g_GameStateMachine->isOneSecondPassed()) return;
    if (g_GameStateMachine->getCurrStateId() != GameState_Main || !Windows::layer()) return;
    updateScroll();
    updateTurn();
}

void qnBroadcast::updateScroll() {
    // These tests come before takeFirst, so an entry that can't be shown yet keeps its place.
    if (scrollDataList.empty() || line_ || stopScrolling || isTopTaken()) return;
    std::string text = removeColorString(getBrocastMsg(takeFirst(scrollDataList)));
    if (text.empty()) return;
    g_Self::kChatHandler->onNewChatNtf({textLine(EChatType::ESystem, text)});
    Node& layer = putOnTop("social/broadcast");
    line_ = &layer;
    Panel(layer).part<RunningLine>("newsLine").once(text, {.room = 500, .middle = 270}, [&layer] { layer.remove(); });
}

void qnBroadcast::updateTurn() {
    if (turnDataList.empty() || notice_) return;
    Entry entry = takeFirst(turnDataList);
    std::string text = getBrocastMsg(entry);
    if (text.empty()) return;
    Node& layer = putOnTop("social/broadcast_turn");
    notice_ = &layer;
    Panel(layer).text("text", text);
    Panel(layer).show("completed", entry.isCompleted);
    // The banner starts with no height, so it isn't seen at full size before the timeline plays.
    Panel(layer).part("banner").scale.y = 0;
    layer.run(sequence(playTimeline("turn"), removeSelf()));
}

// Waiting entries and isPause stay as they are.
void qnBroadcast::resetState() {
    for (auto* shown : {&line_, &notice_})
        if (Weak<Node> node = std::exchange(*shown, {})) node->remove();
    stopScrolling = false;
}
