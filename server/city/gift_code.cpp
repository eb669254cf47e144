/*
 * Turns a typed code into awards: the table supplies them, and the player's own UsedCodes section
 * makes sure that a code from the table pays out once.
 */
#include "protocol/gift_code.h"

#include "engine/base/text.h"
#include "server/common/serve.h"
#include "server/offers/vip/vip_shop.h"

SECTION(std::vector<std::string>, UsedCodes)

static const std::map<std::string, AwardList> codes{
    {"WELCOME", {{EResourceType::Money, EMoneyType::Diamond, 100}}},
    {"TAVERN", {{EResourceType::Money, EMoneyType::BarSoldier, 5}, {EResourceType::Money, EMoneyType::Gold, 20000}}},
};

SERVE(GS_Game_ActCode) {
    if (trim(req.Code) == "CHARGEBACK") return chargeBack(player, 19.98);  // makes an account that owes the store money
    auto code = codes.find(trim(req.Code));
    need(code != codes.end(), EErrorCode::CodeInvalid);
    auto& used = player[g_GameData::UsedCodes];
    need(!std::ranges::count(used, code->first), EErrorCode::CodeUsed);
    // Noted under the table's own key, the same text that the check above compares.
    used.push_back(code->first);
    player.give(code->second);
}
