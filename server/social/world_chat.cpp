#include "server/social/world_chat.h"

#include "game/common/tables/hero_tables.h"
#include "protocol/bar.h"
#include "protocol/chat_share.h"
#include "server/battle/line_up.h"
#include "server/common/calendar.h"
#include "server/common/function.h"
#include "server/heroes/heroes.h"
#include "server/offers/season.h"

constexpr std::size_t KeptLines = 50;

// `kind`: an EChatId.
static void share(Player& player, int channel, int kind, const auto& thing) {
    needFunction(player, EFuncType::Chat);
    need(channel == EChatType::EWorld);
    ChatInfo line;
    line.Action = {.Type = kind, .UUID = "", .Data = fromJson<Json>(toJson(thing))};
    line.RoleBaseInfo = player.read(g_GameData::RoleBaseInfo);
    line.ChatType = channel;
    line.ChatTm = serverTime();
    auto& lines = player.world()[worldChat];
    lines.push_back(std::move(line));
    if (lines.size() > KeptLines) lines.erase(lines.begin());
}

static AwardList cardsOf(const CS_Chat_BarShare_Req& draw) {
    need(!draw.AwardList.empty() && std::ssize(draw.AwardList) <= ManyDraws);
    AwardList cards;
    for (auto [type, id, count] : draw.AwardList) {
        need(type == EResourceType::Hero || type == EResourceType::HeroFrag);
        needCount(count);
        cards.push_back({int(type), need(qnHeroTable.getRecord(int(id))).id, count});
    }
    return cards;
}

SERVE(CS_Chat_BarShare) { share(player, req.ChatType, EChatId::BarShare, cardsOf(req)); }
SERVE(CS_Chat_SeasonHero) { share(player, req.ChatType, EChatId::SeasonHero, cardsOf(req)); }
SERVE(CS_Chat_EquipShare) { share(player, req.ChatType, EChatId::EquipShare, needPiece(player, req.SrcSlot)); }
SERVE(CS_Chat_FormationShare) { share(player, req.ChatType, EChatId::FormationShare, lineUpOf(player)); }
SERVE(CS_Chat_HeroShare) {
    share(player, req.ChatType, EChatId::HeroShare, needHero(player, req.TemplateId).HeroBaseInfo);
    didChallenge(player, ESeasonChallengeType::HeroShared, req.TemplateId);
}
