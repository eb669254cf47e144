// Friendships are in the lists of both players. Invented players accept everybody and never forget a gift.
#include "server/social/friends.h"

#include "game/common/tables/contest_tables.h"
#include "protocol/entry_of.h"
#include "protocol/friends.h"
#include "server/common/battles.h"
#include "server/common/calendar.h"
#include "server/common/function.h"
#include "server/common/players.h"
#include "server/common/population.h"
#include "server/common/tasks.h"
#include "server/social/marquee.h"

using g_GameData::FriendsApplyList, g_GameData::FriendsList, g_GameData::FriendsRecommendList;

constexpr int Recommended = 6, PointsPerGift = 2;
constexpr std::int64_t ThinksOver = 4;  // seconds until an invented player accepts

// Kept with the applicant, not with the invented player: the ids of those who still owe an answer.
// The applicant's own TIME_PASSES works through them.
static const Kept<std::vector<std::int64_t>> askedInvented{"FriendsAsked"};

static bool holds(const Friends& list, std::int64_t id) { return std::ranges::count(list, id, &FriendsDetail::id); }
// Tells whether something was removed, which is how GS_Friends_Delete notices that the two weren't
// friends.
static bool drop(Friends& list, std::int64_t id) {
    return std::erase_if(list, [=](auto& one) { return one.id() == id; });
}
static FriendsDetail* entryIn(Friends& list, std::int64_t id) { return entryOf(list, &FriendsDetail::id, id); }
static bool hasRoom(const Player& player) { return player.read(FriendsList).size() < MAX_FRIENTS_NUM; }
// Refuses the player's own id as well as an unknown one, so callers can rely on two different
// players.
static Player& needOther(Player& player, std::int64_t id) {
    need(id != player.id());
    return need(player.world().find(id), EErrorCode::PlayerNotFound);
}

// A copy of the moment, which grows stale in the lists until fresh renews it. The gift states and
// the time of applying are left for the caller to set.
static FriendsDetail detailOf(const Player& player) { return {player.read(g_GameData::RoleBaseInfo), stateOf(player)}; }

// Brings everybody in the list up to date.
static Friends& fresh(Player& player, const Section<Friends>& list) {
    for (FriendsDetail& entry : player[list])
        if (Player* other = player.world().find(entry.id())) {
            // An entry whose player isn't found keeps its last known data. The gift states aren't
            // touched here.
            entry.RoleBaseInfo = other->read(g_GameData::RoleBaseInfo);
            entry.RoleStateInfo = stateOf(*other);
        }
    return player[list];
}

// ---- Finding each other

static Friends& recommend(Player& player) {
    // Those online come first, then players of a similar level. With four suitable players online,
    // at most two of the six places are left for the latter.
    std::vector<Player*> others = player.world().online();
    std::ranges::copy(playersNear(player.world(), player.level(), Recommended), std::back_inserter(others));
    Friends& list = player[FriendsRecommendList] = {};
    for (Player* other : others)
        if (other != &player && !holds(player.read(FriendsList), other->id()) && std::ssize(list) < Recommended)
            list.push_back(detailOf(*other));
    return list;
}

// Gifts beyond the day's limit can't be collected until tomorrow.
static Friends& freshFriends(Player& player) {
    const bool isFull = player.read(g_GameData::FriendsInfo).GainCount >= MAX_FRIENTS_ACTION;
    // Withheld marks a gift that is still owed. NEW_DAY turns it back into Given, so it isn't
    // lost.
    for (FriendsDetail& entry : player[FriendsList])
        if (isFull && entry.ActionMe == EGiftState::Given) entry.ActionMe = EGiftState::Withheld;
    return fresh(player, FriendsList);
}

SERVE(GS_Friends_List) { ack.FriendsList = freshFriends(player); }
SERVE(GS_Friends_ApplyList) { ack.ApplyList = fresh(player, FriendsApplyList); }
SERVE(GS_FriendsBoss_Data) {}
SERVE(GS_Friends_Recommend) { ack.RecommendList = recommend(player); }

SERVE(GS_Friends_Search) {
    Player* found = playerNamed(player.world(), req.Content);
    // A name goes before an id: if somebody is called "1234", that player is found and not the one
    // with the id 1234. Finding oneself leaves the list empty.
    if (std::int64_t id = 0; !found && readNumber(req.Content, id)) found = player.world().find(id);
    if (found && found != &player) ack.SearchList = {detailOf(*found)};
}

bool applyTo(Player& asked, Player& applicant) {
    if (holds(asked.read(FriendsList), applicant.id()) || !hasRoom(asked)) return false;
    if (holds(asked.read(FriendsApplyList), applicant.id())) return true;  // keeps its place, and isn't sent again
    Friends& waiting = asked[FriendsApplyList];
    // A full waiting list loses its oldest request, which is at the front because new ones are
    // added at the end.
    if (waiting.size() >= MAX_FRIENTS_NUM) waiting.erase(waiting.begin());
    waiting.emplace_back(detailOf(applicant)).ApplyTm = serverTime();
    asked.sync<GS_Friends_ApplyList_Req>();
    if (isInvented(asked.id())) {
        comeIn(asked);
        // The early return above for a waiting request also keeps an id from being noted here
        // twice while that request waits.
        applicant[askedInvented].push_back(asked.id());
    }
    return true;
}

static void needToApply(const Player& player) {
    needFunction(player, EFuncType::Friends);
    // The applicant needs room too, since accept asks for it on both sides.
    need(hasRoom(player), EErrorCode::FriendsFull);
}

SERVE(GS_Friends_Apply) {
    needToApply(player);
    // Checked separately because applyTo returns false for friends as well, which would then be
    // reported as a full list.
    need(!holds(player.read(FriendsList), req.PlayerId), EErrorCode::AreFriends);
    need(applyTo(needOther(player, req.PlayerId), player), EErrorCode::OthersFriendsFull);
}

SERVE(GS_Friends_ApplyBatch) {
    needToApply(player);
    need(req.IdList.size() <= MAX_FRIENTS_NUM);
    // The result is ignored, so friends and players without room are passed over. An unknown id or
    // the player's own is still refused.
    for (auto id : req.IdList) applyTo(needOther(player, id), player);
}

// Makes the friendship on both sides, or changes nothing and returns false if either has no room.
// No request needs to exist, as dropping a missing entry does nothing.
static bool accept(Player& player, Player& applicant) {
    if (!hasRoom(player) || !hasRoom(applicant)) return false;
    // Runs twice with the roles swapped. Both waiting lists are cleaned, because the two may have
    // asked each other. An invented friend starts with a gift ready to collect.
    for (auto [one, other] : {std::pair(&player, &applicant), std::pair(&applicant, &player)}) {
        drop((*one)[FriendsApplyList], other->id());
        drop((*one)[FriendsRecommendList], other->id());  // else they walk about the city twice
        (*one)[FriendsList].emplace_back(detailOf(*other)).ActionMe =
            isInvented(other->id()) ? EGiftState::Given : EGiftState::None;
    }
    // Only the applicant is synced here; the accepting side gets its lists from the handler's
    // answer.
    applicant.sync<GS_Friends_List_Req>();
    applicant.sync<GS_Friends_ApplyList_Req>();
    return true;
}

TIME_PASSES(friends) {
    if (player.read(askedInvented).empty()) return;
    // Returning false keeps the id waiting. A request made at second 100 is left alone until 103
    // and answered from 104 on.
    std::erase_if(player[askedInvented], [&](std::int64_t id) {
        Player& asked = need(player.world().find(id));
        // Null if the request has gone in the meantime, for instance pushed out of a full list.
        // The id is then simply forgotten.
        const FriendsDetail* request = entryIn(asked[FriendsApplyList], player.id());
        if (request && serverTime() < request->ApplyTm + ThinksOver) return false;
        // accept erases the entry that request points to, so request must not be used after this
        // call.
        if (request && !accept(asked, player)) drop(asked[FriendsApplyList], player.id());  // one may ask again
        return true;
    });
}

SERVE(GS_Friends_ApplyPass) {
    need(holds(player.read(FriendsApplyList), req.PlayerId), EErrorCode::Expired);
    // With the player's own room checked first, a false from accept can only mean that the other
    // list is full.
    need(hasRoom(player), EErrorCode::FriendsFull);
    need(accept(player, needOther(player, req.PlayerId)), EErrorCode::OthersFriendsFull);
    // accept adds the new friend at the end and freshFriends keeps the order, so the last entry is
    // the new one.
    ack.FriendsDetail = freshFriends(player).back();
}

SERVE(GS_Friends_ApplyPassAll) {
    need(hasRoom(player), EErrorCode::FriendsFull);
    int accepted = 0;
    // Goes through a copy, because accept erases from the list itself.
    for (auto& request : Friends(player.read(FriendsApplyList)))
        accepted += accept(player, needOther(player, request.id()));
    // Nothing to accept counts as success. It is refused only if requests are waiting and not one
    // could be accepted; those left over stay in the list and are sent back.
    need(accepted || player.read(FriendsApplyList).empty(), EErrorCode::OthersFriendsFull);
    ack = {player.read(FriendsApplyList), freshFriends(player)};
}

SERVE(GS_Friends_ApplyRefuse) {
    // A request that is no longer there is passed over silently, and the applicant isn't told.
    drop(player[FriendsApplyList], req.PlayerId);
    ack.PlayerId = req.PlayerId;
}
SERVE(GS_Friends_ApplyRefuseAll) { player[FriendsApplyList].clear(); }

SERVE(GS_Friends_Delete) {
    FriendsInfo& today = player[g_GameData::FriendsInfo];
    need(today.DelCount < kFriendsBaseTable->delDaily, EErrorCode::NoAttempts);
    // Comes before the counter goes up, so naming somebody who isn't a friend costs no attempt.
    need(drop(player[FriendsList], req.PlayerId), EErrorCode::PlayerNotFound);
    Player& other = needOther(player, req.PlayerId);
    drop(other[FriendsList], player.id());
    other.sync<GS_Friends_List_Req>();
    ++today.DelCount;
    ack.PlayerId = req.PlayerId;
    ack.FriendsInfo = today;
}

// ---- Gifts

static bool give(Player& player, FriendsDetail& entry) {
    // ActionHim is what the player gave this friend, ActionMe what came from the friend. It goes
    // back to None on a new day, which allows one gift a day.
    if (entry.ActionHim != EGiftState::None) return false;
    entry.ActionHim = EGiftState::Given;
    did(player, ETaskType::FriendGift);
    Player& other = needOther(player, entry.id());
    // The same gift is noted twice: as ActionHim in the giver's list and as ActionMe in the
    // receiver's.
    if (FriendsDetail* giver = entryIn(other[FriendsList], player.id())) giver->ActionMe = EGiftState::Given;
    other.sync<GS_Friends_List_Req>();
    return true;
}

// Only marks and counts the gift. The caller must pay for it with payGifts, which lets
// GS_Friends_ActionAll pay once for many.
static bool collect(Player& player, FriendsDetail& entry) {
    int& today = player[g_GameData::FriendsInfo].GainCount;
    if (entry.ActionMe != EGiftState::Given || today >= MAX_FRIENTS_ACTION) return false;
    entry.ActionMe = EGiftState::Collected;
    ++today;
    return true;
}

static void payGifts(Player& player, int gifts) {
    if (gifts) player.give(EResourceType::Money, EMoneyType::Friendly, gifts * PointsPerGift);
}

static FriendsDetail& needFriend(Player& player, std::int64_t id) {
    return need(entryIn(player[FriendsList], id), EErrorCode::PlayerNotFound);
}

SERVE(GS_Friends_ActionGive) {
    FriendsDetail& entry = needFriend(player, req.PlayerId);
    need(give(player, entry), EErrorCode::LimitReached);
    ack.FriendsDetail = entry;
}

SERVE(GS_Friends_ActionGain) {
    FriendsDetail& entry = needFriend(player, req.PlayerId);
    need(collect(player, entry), EErrorCode::LimitReached);
    payGifts(player, 1);
    // At the limit the gifts still waiting become Withheld, so the whole list has to be sent and
    // not just this entry.
    if (player.read(g_GameData::FriendsInfo).GainCount >= MAX_FRIENTS_ACTION) player.sync<GS_Friends_List_Req>();
    ack.FriendsInfo = player.read(g_GameData::FriendsInfo);
    ack.FriendsDetail = entry;
}

SERVE(GS_Friends_ActionAll) {
    int gifts = 0;
    for (FriendsDetail& entry : player[FriendsList]) {
        give(player, entry);
        // Adds 1 for a collected gift and 0 otherwise. With five gifts waiting and two left until
        // the limit, gifts ends at 2, which pays 4 points, and freshFriends then withholds the
        // other three.
        gifts += collect(player, entry);
    }
    payGifts(player, gifts);
    ack.FriendsInfo = player.read(g_GameData::FriendsInfo);
    ack.FriendsList = freshFriends(player);
}

NEW_DAY(friends) {
    player[g_GameData::FriendsInfo] = {};
    for (FriendsDetail& entry : player[FriendsList]) {
        entry.ActionHim = EGiftState::None;
        // The order matters for invented friends: a collected gift first becomes None and then, by
        // the next line, Given again. A gift not yet collected stays Given for everybody.
        if (entry.ActionMe == EGiftState::Collected) entry.ActionMe = EGiftState::None;
        if (entry.ActionMe == EGiftState::Withheld || isInvented(entry.id())) entry.ActionMe = EGiftState::Given;
    }
    if (player.online) player.sync<GS_Friends_List_Req>();  // the client may still show yesterday's gifts
}

// ---- Duels

SERVE(GS_Friends_FightPreview) {
    ack.PlayerId = req.PlayerId;
    ack.EnemyTeam = teamOf(needOther(player, req.PlayerId));
}

SERVE(GS_Friends_FightStart) {
    ack.PlayerId = req.PlayerId;
    ack.BattleInfo = openBattle(player, {.type = EFuncType::FriendsCombat,
                                         .subject = req.PlayerId,
                                         .enemy = {teamOf(needOther(player, req.PlayerId))}});
}

// Taking part is enough for the task; the outcome isn't looked at.
SERVE_RESULT(GS_Friends_FightResult, EFuncType::FriendsCombat) { did(player, ETaskType::FriendsCombat); }

// ---- A role's life

// The recommended players walk about the player's city.
ENTERS(friends) {
    constexpr std::int64_t Absence = 5 * Minute;
    if (hasFunction(player, EFuncType::Friends) && player.read(FriendsRecommendList).empty()) recommend(player);
    // Somebody who was away for less than five minutes isn't announced again.
    if (serverTime() - lastSeen(player) < Absence) return;
    for (Player* other : player.world().online())
        if (holds(other->read(FriendsList), player.id()))
            announceTo(*other, EScrollTemplate::FriendOnline, {nameOf(player)});
}

RICH_ROLE(friends) {
    auto at = [&](int place) -> Player& { return *player.world().find(inventedId(place)); };
    // Gives the role something of each kind: two friends, one waiting request and two
    // recommendations.
    for (int place : {121, 640}) accept(player, at(place));
    applyTo(player, at(903));
    player[FriendsRecommendList] = {detailOf(at(77)), detailOf(at(1205))};
}
