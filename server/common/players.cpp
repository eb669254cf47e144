/*
 * Keeps the rules that features register for the moments of a role's life, and takes a role
 * through those moments: creation, entry, a new day and the passing of time. The rules change the
 * Player directly, and workOut then brings the heroes up to date. Creation and entry end by
 * forgetting the changes, as the client gets its whole data anyway.
 */
#include "server/common/players.h"

#include "game/common/tables/vip_tables.h"
#include "protocol/force_fights.h"
#include "protocol/sync.h"
#include "server/common/calendar.h"
#include "server/common/hero_values.h"
#include "server/common/tasks.h"
#include "server/common/world.h"

// The map is a static inside a function because rules register while the globals of other files
// are being initialised, in no fixed order.
static std::vector<void (*)(Player&)>& rulesOf(Moment when) {
    static std::map<Moment, std::vector<void (*)(Player&)>> all;
    return all[when];
}
bool addRoleRule(Moment when, void (*rule)(Player&)) { return rulesOf(when).emplace_back(rule); }

void runRoleRules(Moment when, Player& player) {
    for (auto rule : rulesOf(when)) rule(player);
}

void makeRole(Player& player, std::string name, bool rich) {
    player.world().enrol(player);
    player.role().RoleName = std::move(name);
    giveFirstThings(player);
    runRoleRules(Moment::NewRole, player);
    if (rich) {
        giveRiches(player);
        runRoleRules(Moment::RichRole, player);
    }
    workOut(player);
    refreshDay(player);
    player.forgetChange();
    player.forgetPushes();
}

// NextRefresh is the end of the last day handled. After five days away NEW_DAY runs once, and
// NEW_WEEK only if this week doesn't hold `lastHere`, the last moment of that day.
bool refreshDay(Player& player) {
    std::int64_t next = player.read(g_GameData::RoleCommonInfo).NextRefresh;
    if (serverTime() < next && next <= today().end) return false;  // a later time was set while the clock was wrong
    std::int64_t lastHere = next - 1;
    player.common().NextRefresh = today().end;
    did(player, ETaskType::Login);
    runRoleRules(Moment::NewDay, player);
    if (!thisWeek().holds(lastHere)) runRoleRules(Moment::NewWeek, player);
    if (!thisMonth().holds(lastHere)) runRoleRules(Moment::NewMonth, player);
    if (player.online) {
        runRoleRules(Moment::Enters, player);
        player.sync<GS_Game_Data_Req>();
    }
    return true;
}

void passTime(Player& player) {
    refreshDay(player);
    runRoleRules(Moment::TimePasses, player);
}

void enterGame(Player& player) {
    // Offline for now, so that refreshDay doesn't run the ENTERS rules too: they follow below,
    // once.
    player.online = false;
    player.role();  // marks the heroes to be worked out again: the tables may have changed since the last visit
    workOut(player);
    passTime(player);
    runRoleRules(Moment::Enters, player);
    workOut(player);
    player.forgetChange();
    player.online = true;
}

TIME_PASSES(stamina) {
    static const Kept<Refill> refill{"StaminaRefill"};
    int cap = qnVipTable[player.read(g_GameData::RoleBaseInfo).VipLevel].tiliMax;
    Refill wait = player.read(refill);
    std::int64_t due = wait.take(player.count(EResourceType::Money, EMoneyType::Tili), cap, StaminaEvery);
    // This runs each second, so the record is written only when `since` has moved: a write marks
    // it for comparison and saving.
    if (wait.since != player.read(refill).since) player[refill] = wait;
    player.give({{EResourceType::Money, EMoneyType::Tili, due}}, false);
}
