// The role itself: made, and handed to the client as a whole.
#include "engine/base/clock.h"
#include "game/common/tables/hero_tables.h"
#include "protocol/login.h"
#include "protocol/sync.h"
#include "server/common/players.h"
#include "server/common/serve.h"

SERVE(RS_Role_Create) {
    // A second creation is refused, or it would overwrite the role that is there.
    need(!player.data.present());
    // A request without a name gets one from the clock: at 1234567 it is "Player34567", and at
    // 1200042 just "Player42", since leading zeros drop out.
    makeRole(player, req.RoleName.empty() ? "Player" + std::to_string(int(os_timenow()) % 100000) : req.RoleName);
    ack.GameData = fromJson<Json>(player.data.write());
}

SERVE(RS_Role_Ready) {
    need(player.data.present());
    enterGame(player);
    // Written after enterGame(), so that whatever entering changes is already in the answer.
    ack.GameData = fromJson<Json>(player.data.write());
}

SERVE(GS_Game_Data) { ack.GameData = fromJson<Json>(player.data.write()); }

NEW_ROLE(role) {
    auto& role = player.role();
    role.Level = 1;
    role.AvatarId = role.HeadId = 1001;
    player[g_GameData::CapacityInfo] = {.Equip = 200, .Mowen = 200};
    player.give(EResourceType::Money, EMoneyType::Gold, 10000);
    player.give(EResourceType::Money, EMoneyType::Diamond, 300);
    player.give(EResourceType::Money, EMoneyType::Tili, 100);
}
