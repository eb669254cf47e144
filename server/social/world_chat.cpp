/*
 * Passes chat lines between players and keeps them in lists: one for the world, one for each guild
 * and an inbox for each player. A request to send goes through needToWrite, becomes a line and
 * reaches post, which stores it and notifies the readers who are online. Private lines wait in the
 * reader's inbox until they are due. Requests for history read the world's and guilds' lists in
 * pages, newest first.
 */
#include "server/social/world_chat.h"

#include "game/common/text/markup.h"
#include "protocol/legion.h"
#include "server/common/calendar.h"
#include "server/common/function.h"
#include "server/common/players.h"
#include "server/common/serve.h"
#include "server/social/neighbours.h"

constexpr std::size_t KeptLines = 120;
constexpr int PageLines = 15;

using Lines = std::vector<ChatInfo>;
static const Kept<Lines> guildChat{"GuildChat"};  // by guild
static const Kept<Lines> inbox{"ChatInbox"};      // private lines waiting for the player
static const Kept<bool> hasPast{"ChatHasPast"};   // by the name of the channel's lines
static const Kept<ChatState> lastWritten{"ChatState"};

static std::int64_t guildOf(const Player& player) { return player.read(g_GameData::LegionInfo).LegionId; }
// Anything but the guild channel gives the world's list, so private lines must be turned aside
// before this is called.
static Kept<Lines> channelOf(const Player& player, int channel) {
    return channel == EChatType::ELegion ? guildChat(guildOf(player)) : worldChat;
}
// Private chat counts as no channel here, so it has no history to ask for. A guild id of 0 means
// no guild.
static bool isIn(const Player& player, int channel) {
    return channel == EChatType::EWorld || (channel == EChatType::ELegion && guildOf(player));
}

// The oldest line stands at the front and makes way for the new one.
static void keep(Lines& lines, const ChatInfo& line) {
    if (lines.size() >= KeptLines) lines.erase(lines.begin());
    lines.push_back(line);
}

ChatInfo lineBy(const Player& sender, std::string text) {
    return {.Content = {std::move(text)},
            .Action = ChatAction{EChatId::Text},
            .RoleBaseInfo = sender.read(g_GameData::RoleBaseInfo),
            .ChatType = EChatType::EWorld,
            .ChatTm = serverTime()};
}

void needToWrite(const Player& player, int channel) {
    needFunction(player, EFuncType::Chat);
    need(channel == EChatType::EPrivate || isIn(player, channel));
    // Compares with the times that CS_Chat_Send stamps after a line has been posted.
    need(secondsToWait(player.read(lastWritten), channel, double(serverTime())) <= 0, EErrorCode::Cooling);
}

// Lines with a ChatTm still ahead stay behind and get another chance whenever time passes. The due
// ones are copied into the message before they are erased.
static void deliverInbox(Player& reader) {
    auto isDue = [](const ChatInfo& line) { return line.ChatTm <= serverTime(); };
    if (!reader.online || std::ranges::none_of(reader.read(inbox), isDue)) return;
    CS_Chat_Receive_Ntf news;
    std::ranges::copy_if(reader[inbox], std::back_inserter(news.ReceiveList), isDue);
    std::erase_if(reader[inbox], isDue);
    reader.notify(news);
}
TIME_PASSES(chat) { deliverInbox(player); }

static void postPrivate(Player& sender, const ChatInfo& line) {
    Player& reader = need(sender.world().find(line.TargetId), EErrorCode::PlayerNotFound);
    need(&reader != &sender);
    // An invented reader has no use for an inbox. The answer is posted at once with that reader as
    // its sender.
    if (isInvented(reader.id())) return post(reader, replyTo(line, reader));
    keep(reader[inbox], line);
    deliverInbox(reader);
}

void post(Player& sender, const ChatInfo& line) {
    if (isInvented(sender.id())) comeIn(sender);
    if (line.ChatType == EChatType::EPrivate) return postPrivate(sender, line);
    keep(sender.world()[channelOf(sender, line.ChatType)], line);
    for (Player* reader : sender.world().online()) {
        bool listens = line.ChatType == EChatType::EWorld || guildOf(*reader) == guildOf(sender);
        bool hasIt = reader == &sender && line.kind() == EChatId::Text;
        if (listens && !hasIt) reader->notify(CS_Chat_Receive_Ntf{{line}});
    }
}

SERVE(CS_Chat_Send) {
    needToWrite(player, req.ChatType);
    // Letters are counted in the text as typed, before repValidText changes it.
    need(!showsNothing(req.Content) && letterCount(req.Content) <= CHAT_MAX_LETTERS);
    ChatInfo line = lineBy(player, repValidText(req.Content));
    line.ChatType = req.ChatType;
    if (req.ChatType == EChatType::EPrivate) line.TargetId = req.TargetId;
    post(player, line);

    // Stamped only after post, so a line refused there, such as one to an unknown player, starts
    // no cooldown. Private lines stamp neither time.
    ChatState& state = player[lastWritten];
    if (req.ChatType == EChatType::EWorld) state.WorldCD = serverTime();
    if (req.ChatType == EChatType::ELegion) state.LegionCD = serverTime();
    ack.ChatState = state;
}

// Invented players' earlier lines are made up when somebody first looks back.
static const Lines& historyOf(Player& player, int channel) {
    World& world = player.world();
    const Kept<Lines> lines = channelOf(player, channel);
    if (world.read(hasPast(lines.name()))) return world.read(lines);
    // From here on the channel counts as having its past, so the made-up lines are added only
    // once.
    world[hasPast(lines.name())] = true;
    Lines& kept = world[lines];
    // The invented talk has to end where the real lines begin, or now if there are none. It goes
    // in at the front to keep the list oldest first.
    Lines past = pastTalk(player, channel, kept.empty() ? serverTime() : kept.front().ChatTm);
    kept.insert(kept.begin(), past.begin(), past.end());
    return kept;
}

SERVE(CS_Chat_Data) {
    need(req.Start >= 0);
    ack.ChatType = req.ChatType;
    if (!isIn(player, req.ChatType)) return;
    const Lines& lines = historyOf(player, req.ChatType);
    // Walks back from the newest line. With 40 lines and a Start of 30, left begins at 10, so the
    // page holds the lines at 9 down to 0. A Start past the end gives an empty page.
    for (auto left = std::ssize(lines) - req.Start; left > 0 && std::ssize(ack.ChatList) < PageLines;)
        ack.ChatList.push_back(lines[std::size_t(--left)]);
}
