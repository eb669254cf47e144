/*
 * Keeps two bounded collections in the world, battle replays and shared battles, and serves the
 * requests that fill and read them. A replay is taken only from a player who fought in that
 * battle. A share is checked, its result is settled by the server's own record where there is one,
 * and then it is both stored and posted as a chat line. Both collections work through the same
 * template, which finds records by UUID.
 */
#include "server/social/replays.h"

#include "protocol/chat.h"
#include "protocol/legion.h"
#include "server/common/battles.h"
#include "server/social/chat_shares.h"
#include "server/social/world_chat.h"

// Bounds a replay alone, but a share's result and replay together.
constexpr std::size_t LongestText = 2'000'000;
constexpr std::size_t LongestId = 64;  // it stands in everybody's chat

namespace {

// A limited number of records, each with a UUID. A new one replaces the oldest.
template <class T>
class Shelf {
public:
    Shelf(const std::string& name, std::size_t room) : index_(name + "Index"), places_(name), room_(room) {}

    void put(World& world, T record) const {
        // A UUID that is already here keeps its place, and count doesn't grow. Otherwise count
        // picks the place in turn: with room for 100, the 101st new record finds count at 100 and
        // overwrites place 0, the oldest.
        auto& [uuids, count] = world[index_];
        auto place = std::size_t(std::ranges::find(uuids, record.UUID) - uuids.begin());
        if (place == uuids.size()) place = count++ % room_;
        // Grows the list by one until all places are in use, and never shrinks it.
        uuids.resize(std::max(uuids.size(), place + 1));
        // Must come before the next line, which moves the record away.
        uuids[place] = record.UUID;
        world[places_(std::int64_t(place))] = std::move(record);
    }

    // The position of the UUID in the index is also the key of its record. Null if no place holds
    // it.
    const T* find(const World& world, std::string_view uuid) const {
        auto& uuids = world.read(index_).uuids;
        auto found = std::ranges::find(uuids, uuid);
        return found == uuids.end() ? nullptr : &world.read(places_(found - uuids.begin()));
    }

private:
    struct Index {
        std::vector<std::string> uuids;  // by place
        std::size_t count = 0;           // all that were ever put here
        FIELDS(Index, uuids, count)
    };
    const Kept<Index> index_;
    const Kept<T> places_;
    const std::size_t room_;
};

const Shelf<GS_Battle_SetReplay_Req> replays{"Replay", KeptReplays};
const Shelf<BattleShare> shares{"BattleShare", KeptShares};

}

// Makes no checks of its own; the request below does them first.
void keepReplay(World& world, const std::string& uuid, std::string log) { replays.put(world, {uuid, std::move(log)}); }
const BattleShare* findShare(const World& world, std::string_view uuid) { return shares.find(world, uuid); }

// Looks through the waves of the Self side only. False also when the battle's result can't be
// found.
static bool hasFought(Player& player, const std::string& uuid) {
    auto result = findResult(player.world(), uuid);
    auto isOwn = [&](const ResultTeam& wave) { return wave.RoleBaseInfo.RoleId == player.id(); };
    return result && std::ranges::any_of(result->Self, isOwn);
}

SERVE(GS_Battle_SetReplay) {
    need(req.Replay.size() <= LongestText && hasFought(player, req.UUID));
    keepReplay(player.world(), req.UUID, req.Replay);
}

SERVE(GS_Battle_GetReplay) {
    // If nothing is found, the answer goes out with its Replay untouched.
    if (auto kept = replays.find(player.world(), req.UUID)) ack.Replay = kept->Replay;
}

// The client's word counts only for what the server no longer keeps, and even there nobody gets another name.
static ResultInfo checked(World& world, const CS_Chat_BattleCollect_Req& shared) {
    if (auto kept = findResult(world, shared.UUID)) return *kept;
    auto battle = fromJson<ResultInfo>(shared.ResultInfo);
    // The share is stored under the request's UUID, so the result inside must carry the same one.
    need(battle.UUID == shared.UUID);
    for (auto* side : {&battle.Self, &battle.Enemy})
        for (auto& [role, heroes] : *side) {
            const Player* player = world.find(role.RoleId);
            // A role that this world doesn't know gets an empty name.
            role.RoleName = player ? player->read(g_GameData::RoleBaseInfo).RoleName : "";
        }
    return battle;
}

// Only the first player to share a battle may replace its record.
SERVE(CS_Chat_BattleCollect) {
    need(!req.UUID.empty() && req.UUID.size() <= LongestId);
    need(req.ResultInfo.size() + req.BattleReplay.size() <= LongestText);
    const std::int64_t target = req.TargetId.whole();
    // Without a guild, a target of 0 would pass here, but needToWrite then refuses the guild
    // channel.
    need(req.ChatType != EChatType::ELegion || target == player.read(g_GameData::LegionInfo).LegionId);
    needToWrite(player, req.ChatType);
    ResultInfo battle = checked(player.world(), req);
    auto earlier = findShare(player.world(), req.UUID);
    // When somebody else shared the battle first, their record stays, yet this player's line is
    // still posted below.
    if (!earlier || earlier->SenderId == player.id()) {
        BattleShare share{req, player.id()};
        // Replaces the client's text with the checked result, so readers get the same battle as
        // the chat line shows.
        share.ResultInfo = toJson(battle);
        shares.put(player.world(), std::move(share));
    }

    ChatInfo line = battleLine(player, battle, true);
    line.ChatType = req.ChatType;
    if (req.ChatType == EChatType::EPrivate) line.TargetId = target;
    post(player, line);
}
