/*
 * Changes a player's name, head frame and style. Each request is checked before the role is
 * written, and only a rename can cost something. Frame and style answer with the updated role.
 */
#include "game/tables/player_tables.h"
#include "game/text/markup.h"
#include "protocol/looks.h"
#include "server/serve.h"

// The first new name is free; then a card pays for it, or diamonds where there is none.
SERVE(GS_Reset_RoleName) {
    std::string name = trim(req.RoleName);
    // The minimum of 4 counts bytes, not characters, and applies after trimming.
    need(name.size() >= 4 && !filter_spec_chars(name).removed && isValidText(filter_spec_chars_2(name)),
         EErrorCode::NameIllegal);
    if (player.common().RolenameChange > 0) {
        auto& cards = itemsOfType[EItemType::RoleNameCard];
        auto card = std::ranges::find_if(cards, [&](auto row) { return player.count(EResourceType::Item, row->id) > 0; });
        if (card != cards.end()) player.pay({{EResourceType::Item, (*card)->id, 1}});
        else player.pay(EMoneyType::Diamond, RenameDiamonds);
    }
    // The free rename counts too, which is what makes the next one cost.
    ++player.common().RolenameChange;
    player.role().RoleName = name;
}

SERVE(GS_Reset_HeadFrameId) {
    auto row = qnHeadFrameTable.getRecord(req.HeadFrameId);
    // A negative propsId marks a frame that needs no ownership. An unknown id fails before the row
    // is read.
    need(row && (row->propsId < 0 || std::ranges::count(player[g_GameData::HeadFrameList], req.HeadFrameId)),
         EErrorCode::NotOwned);
    player.role().HeadFrameId = req.HeadFrameId;
    ack.RoleBaseInfo = player.role();
}

SERVE(GS_Reset_StyleId) {
    // Style 1 is open to everyone and needn't be in the list.
    need(req.StyleId == 1 || std::ranges::count(player[g_GameData::PlayerStyleList], req.StyleId), EErrorCode::NotOwned);
    player.role().StyleId = req.StyleId;
    ack.RoleBaseInfo = player.role();
}
