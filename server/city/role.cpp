// The role itself: created, and sent to the client as a whole.
#include "engine/base/clock.h"
#include "game/common/tables/vip_tables.h"
#include "protocol/formation.h"
#include "protocol/login.h"
#include "protocol/sync.h"
#include "server/common/grown_team.h"
#include "server/common/names.h"
#include "server/common/players.h"
#include "server/common/population.h"
#include "server/common/serve.h"
#include "server/social/guild/guild.h"

// A guild is shared by its members, so the player's copy of it is made when it is sent.
static Json wholeData(Player& player) {
    player[g_GameData::LegionDetail] = guildOf(player) ? LegionDetail(ownGuild(player)) : LegionDetail{};
    return fromJson<Json>(player.data.write());
}

SERVE(RS_Role_Create) {
    need(!player.data.present());
    if (!req.RoleName.empty()) {
        needName(req.RoleName);
        need(!playerNamed(player.world(), req.RoleName), EErrorCode::NameTaken);
    }
    makeRole(player, req.RoleName.empty() ? "Player" + std::to_string(int(os_timenow()) % 100000) : req.RoleName);
    enterGame(player);
    ack.GameData = wholeData(player);
}

SERVE(RS_Role_Ready) {
    need(player.data.present());
    enterGame(player);
    ack.GameData = wholeData(player);
}

// Also leads back into the game after a lost connection.
SERVE(GS_Game_Data) {
    if (!player.online) enterGame(player);
    ack.GameData = wholeData(player);
}

void giveFirstThings(Player& player) {
    constexpr int FirstHero = 1092;  // the tutorial expects this hero in the second slot, and the first one free
    auto& role = player.role();
    role.Level = 1;
    role.AvatarId = role.HeadId = 1001;
    player.vip().NextExp = qnVipTable[1].exp;
    player[g_GameData::CapacityInfo] = {.Equip = 200, .Mowen = 200};
    player.give(EResourceType::Money, EMoneyType::Gold, 10000);
    player.give(EResourceType::Money, EMoneyType::Diamond, 300);
    player.give(EResourceType::Money, EMoneyType::Tili, 100);
    player.give(EResourceType::Hero, FirstHero, 1);
    player[g_GameData::BattleLayout].Layout = {0, FirstHero, 0, 0, 0, 0};
    giveLegend(player, FirstFormation, 1);
}
