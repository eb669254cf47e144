/*
 * Lets invented players chat, show things, make news and apply as friends. While a player is
 * online, TIME_PASSES picks a deed by chance; anyLine() or anyGuildLine() makes the chat line and
 * say() posts it in its sender's name. pastTalk() uses the same two makers to fill a channel's
 * history. The deeds draw from random numbers seeded by TIME_PASSES or pastTalk(), and
 * neighboursNextDeed keeps them apart in time.
 */
#include "server/social/neighbours.h"

#include "engine/base/random.h"
#include "game/common/foundation/any_of.h"
#include "protocol/bar.h"
#include "server/common/battles.h"
#include "server/common/calendar.h"
#include "server/common/function.h"
#include "server/common/grown_team.h"
#include "server/common/players.h"
#include "server/heroes/opinions.h"
#include "server/social/chat_shares.h"
#include "server/social/friends.h"
#include "server/social/guild/guild.h"
#include "server/social/marquee.h"
#include "server/social/world_chat.h"

constexpr int Talkers = 40;                            // the first so many of each channel
constexpr int FirstSilence = 40, LongestSilence = 30;  // seconds

static const char* const worldTalk[] = {
    "Good morning everybody!",
    "Who comes along to the world boss tonight?",
    "Finally through chapter 20. That took a week",
    "Any tips for the tower? Stuck on floor 60",
    "Put a healer in the back row, it works wonders",
    "Looking for friends, I send gifts every day",
    "Ten draws and not a single SSR...",
    "Save your diamonds for the season hero",
    "Is the mirage worth the time?",
    "Yes, the runes alone pay for it",
    "Who dares a duel? My squad is ready",
    "Speed runes first, always",
    "The arena is brutal today",
    "Hola a todos, ¿alguien busca gremio?",
    "Всем привет! Добавляйтесь в друзья",
    "大家好，今天运气真不错",
    "#002",
    "#017",
    "#025",
};
static const char* const guildTalk[] = {
    "Don't forget to donate today",      "The guild boss is up, bring your best",
    "Welcome to our new members!",       "Dinner is served in the hall",
    "Two more levels and we get seats",  "I left the boss at ten percent, finish him",
    "Away for the weekend, back Monday", "#019",
};
static const char* const replies[] = {
    "Hi! Good to hear from you",
    "See you in the arena",
    "Ha, I was about to ask you the same",
    "I'm in the tower, talk later!",
    "Your squad looks strong",
    "Let's duel some time",
    "#001",
    "#017",
};

// Wraps around at the end of the list, so a turn may be larger than the list: turn 30 of the 19
// world lines gives index 11.
static const char* inTurn(const auto& talk, int turn) { return talk[std::size_t(turn) % std::size(talk)]; }
// The player must have at least one hero. The list holds pointers, hence the star.
static const HeroInfo& anyHeroOf(const Player& player) { return *anyOf(player.read(g_GameData::HeroList)); }

static Player& anyNeighbour(World& world) {
    constexpr int PlacesApart = 23;
    // Picks one of the places 23, 46 and so on up to 920, so the talkers differ in rank but are
    // the same 40 each time.
    return *world.find(inventedId(random(1, Talkers) * PlacesApart));
}

static Player* anyMemberOf(World& world, std::int64_t guildId) {  // null: the guild has no invented members
    const Guild* guild = findGuild(world, guildId);
    return guild ? anyInventedMember(world, *guild) : nullptr;
}

// ---- What they show

static AwardList anyDraw(const Player& player) {
    AwardList cards;
    while (std::ssize(cards) < ManyDraws) {
        // One card in three is a whole hero, the others are 2 to 5 fragments. They are heroes the
        // sender has, so the draw fits what others see of him.
        bool isWhole = random(1, 3) == 1;
        int hero = anyHeroOf(player).HeroBaseInfo.TemplateId;
        cards.push_back({isWhole ? EResourceType::Hero : EResourceType::HeroFrag, hero, isWhole ? 1 : random(2, 5)});
    }
    return cards;
}

// Makes up a result row for each hero, with damage dealt and taken between 5 and 30 percent of its
// power: 50 to 300 for a power of 1000. The team needs at least one hero, as one row is marked as
// the best.
static std::vector<HeroFightRow> anyDeeds(const BattleTeam& team, bool hasLost) {
    std::vector<HeroFightRow> rows;
    for (auto& hero : team.HeroList)
        rows.push_back({.HeroId = hero.HeroId,
                        .Damage = hero.FV * random(5, 30) / 100,
                        .Behit = hero.FV * random(5, 30) / 100,
                        .IsDie = hasLost});
    std::ranges::max_element(rows, {}, &HeroFightRow::Damage)->IsBest = 1;
    return rows;
}

static ResultInfo anyDuel(Player& winner) {
    World& world = winner.world();
    // The loser is the invented player one place further down: place 46 beats place 47. The winner
    // must therefore be an invented player, too.
    const Player& loser = *world.find(inventedId(placeOf(winner.id()) + 1));
    BattleInfo duel =
        buildBattle(world, {.type = EFuncType::FriendsCombat, .enemy = {teamOf(loser)}, .self = {teamOf(winner)}});
    // No battle is fought. The result is written down as a win and handed to keepResult(), and the
    // chat line is made from what that returns.
    return keepResult(world, duel,
                      {.UUID = duel.UUID,
                       .BattleType = duel.BattleType,
                       .Result = EBattleResult::Win3,
                       .Self = anyDeeds(duel.Self.front(), false),
                       .Enemy = anyDeeds(duel.Enemy.front(), true)});
}

// Makes a line of the wanted kind by a random neighbour. If there is nothing to show, such as a
// hero without equipment or a guild without invented members, it falls back to plain talk, so the
// caller must look at the line's own kind.
static ChatInfo anyLine(World& world, int kind, int turn) {
    Player& sender = anyNeighbour(world);
    const HeroInfo& hero = anyHeroOf(sender);
    switch (kind) {
        case EChatId::BarShare:
        case EChatId::SeasonHero: return drawLine(sender, anyDraw(sender), kind == EChatId::SeasonHero);
        case EChatId::HeroShare: return heroLine(sender, hero.HeroBaseInfo);
        case EChatId::FormationShare: return lineUpLine(sender);
        case EChatId::BattleResult: return battleLine(sender, anyDuel(sender), false);
        case EChatId::HeroComment: return commentLine(sender, inventComment(sender, hero.HeroBaseInfo.TemplateId));
        case EChatId::EquipShare:
            for (auto& worn : hero.EquipList)
                if (worn.Equip) return pieceLine(sender, *worn.Equip);
            break;
        case EChatId::LegionInvite:
            if (Player* member = anyMemberOf(world, anyOf(inventedGuilds()).id)) return recruitingLine(*member);
            break;
    }
    return lineBy(sender, inTurn(worldTalk, turn));
}

// Empty if the reader's guild isn't found or has no invented members; pastTalk() and say() then
// pass over it.
static std::optional<ChatInfo> anyGuildLine(Player& reader, int turn) {
    Player* member = anyMemberOf(reader.world(), reader.read(g_GameData::LegionInfo).LegionId);
    if (!member) return {};
    ChatInfo line = lineBy(*member, inTurn(guildTalk, turn));
    line.ChatType = EChatType::ELegion;
    return line;
}

// ---- When they talk

ChatInfo replyTo(const ChatInfo& line, const Player& neighbour) {
    ChatInfo reply = lineBy(neighbour, anyOf(replies));
    reply.ChatType = EChatType::EPrivate;
    // Addressed to whoever wrote the line that is answered.
    reply.TargetId = line.RoleBaseInfo.RoleId;
    // Dated 2 to 4 seconds after the time lineBy() gave it, as if it had been typed.
    reply.ChatTm += random(2, 4);
    return reply;
}

// In the world channel every third line shows something, each kind once. Now and then there is a pause of some hours.
std::vector<ChatInfo> pastTalk(Player& reader, int channel, std::int64_t before) {
    constexpr int WorldLines = 30, GuildLines = 8, ShareEvery = 3, PauseEvery = 12;
    const bool inGuild = channel == EChatType::ELegion;
    // The seed is the world's number and not the time, so that opening the channel again shows the
    // same choices.
    Seeded always(std::uint64_t(reader.world().serverId));
    std::vector<ChatInfo> lines;
    // The lists are written in the order of speaking. Turn 28 gives "Yes, the runes alone pay for
    // it" and turn 27, made next but said earlier, the question before it.
    int turn = WorldLines;  // counts down, as the newest line is made first
    for (int i = 1; i <= (inGuild ? GuildLines : WorldLines); ++i) {
        int kind = i % ShareEvery ? EChatId::Text : EChatId::Text + i / ShareEvery;
        auto line = inGuild ? anyGuildLine(reader, i) : anyLine(reader.world(), kind, turn);
        if (!line) continue;
        // Asks the line, not `kind`, because a share with nothing to show has become text and used
        // up a turn.
        if (line->kind() == EChatId::Text) --turn;
        line->ChatTm = before -= i % PauseEvery ? random(1, 9) * Minute : 3 * Hour;
        // Each line is older than the one before, so it goes to the front.
        lines.insert(lines.begin(), *line);
    }
    return lines;
}

static void say(World& world, const std::optional<ChatInfo>& line) {
    if (line) post(*world.find(line->RoleBaseInfo.RoleId), *line);
}

static void makeNews(World& world) {
    const Player& who = anyNeighbour(world);
    const HeroBaseInfo& hero = anyHeroOf(who).HeroBaseInfo;
    const HeroRow& row = qnHeroTable[hero.TemplateId];
    // The news fits a hero the player really has: a draw for an SSR one, otherwise its stars.
    if (row.rarity == ERarityType::SSR) announce(world, EScrollTemplate::DrawnHero, {nameOf(who), row.name.key});
    else announce(world, EScrollTemplate::HeroStar, {nameOf(who), row.name.key, std::to_string(hero.Star)});
}

static const Kept<std::int64_t> lastApplication{"NeighboursApplied"};

// Replaces the time left from the last visit, so nobody speaks in the first 40 seconds.
ENTERS(neighbours) { player[neighboursNextDeed] = serverTime() + FirstSilence; }

// The constants are cumulative percentages.
TIME_PASSES(neighbours) {
    // Of 100 draws, 1 to 15 are shares, 16 to 30 guild talk, 31 to 40 news, 41 to 45 applications,
    // and the rest plain talk.
    constexpr int Shares = 15, GuildLines = Shares + 15, News = GuildLines + 10, Applications = News + 5;
    if (!player.online || serverTime() < player.read(neighboursNextDeed) || !hasFunction(player, EFuncType::Chat))
        return;
    World& world = player.world();
    // The player's id is added so that two players served in the same second don't get the same
    // deeds.
    Seeded now(std::uint64_t(serverTime() + player.id()));
    // Set before the deed, 10 to 30 seconds ahead, so a deed that comes to nothing uses up its
    // turn as well.
    player[neighboursNextDeed] = serverTime() + random(LongestSilence / 3, LongestSilence);
    const int deed = random(1, 100), turn = random(1, 100);
    if (deed <= Shares) return say(world, anyLine(world, random(EChatId::BarShare, EChatId::LegionInvite), turn));
    if (deed <= GuildLines) return say(world, anyGuildLine(player, turn));
    if (deed <= News) return makeNews(world);
    if (deed > Applications) return say(world, anyLine(world, EChatId::Text, turn));
    // At most one application an hour reaches a player, and none before friends are unlocked.
    if (!hasFunction(player, EFuncType::Friends) || serverTime() - player.read(lastApplication) < Hour) return;
    player[lastApplication] = serverTime();
    applyTo(player, *playersNear(world, player.level(), 1).front());
}
