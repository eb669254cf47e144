// What a player's card tells others.
#include "server/common/population.h"
#include "server/heroes/line_up.h"
#include "server/social/guild/guild.h"

SERVE(GS_Formation_TipsInfo) {
    Player& other = need(player.world().find(req.PlayerId), EErrorCode::PlayerNotFound);
    auto& card = ack.TipsInfo.emplace(lineUpOf(other));
    // Replaces RoleAuxInfo as a whole, so HomeScore has to be filled in afterwards. Players
    // without a guild keep the default guild fields.
    if (auto* guild = guildOf(other)) card.RoleAuxInfo = {guild->id(), guild->LegionBaseInfo.LegionName};
    card.RoleAuxInfo.HomeScore = lookAtLand(other).HomeScore;
    card.RoleStateInfo = stateOf(other);
}
