/*
 * Turns a hero, a drawn card list, a battle and the like into a chat line, posts it, and later
 * answers players who open it. The builders end in shareLine, which stores a JSON copy of the
 * thing together with an id. The sharing handlers first check that the thing can be shown, then
 * build its line and hand it to share. When a line is opened, its kind and id come back in
 * CS_Chat_ActionData, which looks the thing up again, so the id a builder writes must match what
 * that handler reads.
 */
#include "server/social/chat_shares.h"

#include "game/common/tables/equip_tables.h"
#include "game/common/tables/season_tables.h"
#include "protocol/bar.h"
#include "server/common/battles.h"
#include "server/common/tasks.h"
#include "server/heroes/heroes.h"
#include "server/heroes/line_up.h"
#include "server/heroes/opinions.h"
#include "server/social/guild/guild.h"
#include "server/social/replays.h"
#include "server/social/world_chat.h"

// ---- The lines

static ChatInfo shareLine(const Player& sender, int kind, int templateId, const auto& thing, std::string uuid = {},
                          std::vector<std::string> params = {}) {
    ChatInfo line = lineBy(sender, std::to_string(templateId));
    line.Content.Params = std::move(params);
    // Going through JSON lets one Action field hold things of quite different types.
    line.Action = {kind, GivenId(std::move(uuid)), fromJson<Json>(toJson(thing))};
    return line;
}

ChatInfo drawLine(const Player& sender, const AwardList& cards, bool ofSeason) {
    if (ofSeason) return shareLine(sender, EChatId::SeasonHero, EChatTemplate::SeasonDraw, cards);
    return shareLine(sender, EChatId::BarShare, EChatTemplate::Draw, cards);
}
ChatInfo lineUpLine(const Player& sender) {
    return shareLine(sender, EChatId::FormationShare, EChatTemplate::LineUp, lineUpOf(sender));
}
ChatInfo heroLine(const Player& sender, const HeroBaseInfo& hero) {
    // The id is "player:template", so hero 12 of player 1001 becomes "1001:12". sharedHero splits
    // it again, and both places must change together.
    return shareLine(sender, EChatId::HeroShare, EChatTemplate::Hero, hero,
                     format("%d:%d", sender.id(), hero.TemplateId), {qnHeroTable[hero.TemplateId].name.key});
}
ChatInfo pieceLine(const Player& sender, const EquipInfo& piece) {
    return shareLine(sender, EChatId::EquipShare, EChatTemplate::Piece, piece, "",
                     {qnEquipTable[piece.TemplateId].name.key});
}
ChatInfo commentLine(const Player& sender, const IntroComment& comment) {
    return shareLine(sender, EChatId::HeroComment, EChatTemplate::Comment, comment, std::to_string(comment.CommentId),
                     {qnHeroTable[comment.TemplateId].name.key});
}
ChatInfo battleLine(const Player& sender, const ResultInfo& battle, bool isSaved) {
    return shareLine(sender, isSaved ? EChatId::BattleCollect : EChatId::BattleResult,
                     isSaved ? EChatTemplate::SavedBattle : EChatTemplate::Fight, ChatBattle::of(battle), battle.UUID);
}
// The guild's id travels as text in the UUID, from which the answer to LegionInvite reads it back
// to build the guild's card.
ChatInfo recruitingLine(Player& sender) {
    auto& base = need(guildOf(sender), EErrorCode::NotInLegion).LegionBaseInfo;
    ChatLegion guild{base.LegionId, base.LegionName, base.Icon, base.Level, base.MemberCount, base.MemberMax};
    return shareLine(sender, EChatId::LegionInvite, EChatTemplate::Recruiting, guild, std::to_string(guild.LegionId),
                     {guild.LegionName});
}

// ---- Sharing

static void share(Player& player, int channel, const ChatInfo& line) {
    // Things can be shown in the world channel alone. The line is an argument and thus already
    // built here, so a missing hero or guild is reported before a wrong channel.
    need(channel == EChatType::EWorld);
    needToWrite(player, channel);
    post(player, line);
}

// Accepts between one and ManyDraws cards. Fragments are looked up by the same hero table as whole
// heroes, so an id without a row there refuses the whole list.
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

SERVE(CS_Chat_BarShare) { share(player, req.ChatType, drawLine(player, cardsOf(req), false)); }
SERVE(CS_Chat_SeasonHero) { share(player, req.ChatType, drawLine(player, cardsOf(req), true)); }
SERVE(CS_Chat_EquipShare) { share(player, req.ChatType, pieceLine(player, needPiece(player, req.SrcSlot))); }
SERVE(CS_Chat_FormationShare) { share(player, req.ChatType, lineUpLine(player)); }
SERVE(CS_Chat_LegionInvite) { share(player, req.ChatType, recruitingLine(player)); }
SERVE(CS_Chat_HeroShare) {
    share(player, req.ChatType, heroLine(player, needHero(player, req.TemplateId).HeroBaseInfo));
    // Comes after share, so that a refused line doesn't count for the challenge.
    didChallenge(player, ESeasonChallengeType::HeroShared, req.TemplateId);
}

// ---- A closer look

static std::int64_t numberIn(std::string_view text) {
    std::int64_t number = 0;
    need(readNumber(text, number));
    return number;
}

static const HeroInfo& sharedHero(World& world, std::string_view uuid) {  // as the hero is now
    auto ids = split(uuid, ":");
    // Exactly two parts are needed, since both are read by index below.
    need(ids.size() == 2);
    Player& owner = need(world.find(numberIn(ids[0])), EErrorCode::PlayerNotFound);
    return need(owner.findHero(int(numberIn(ids[1]))), EErrorCode::Expired);
}

// The reply's type depends on the kind, and so does the meaning of the UUID: a guild's id, a
// hero's "player:template", a comment's id or a battle's UUID. Draws, line-ups and equipment have
// no case and are refused.
SERVE_CHOOSING(CS_Chat_ActionData) {
    World& world = player.world();
    switch (req.Type) {
        case EChatId::LegionInvite:
            return answer(player, CS_Chat_ActionLegion_Ack{guildCard(world, numberIn(req.UUID))});
        case EChatId::HeroShare: return answer(player, CS_Chat_ActionHero_Ack{sharedHero(world, req.UUID)});
        case EChatId::HeroComment:
            return answer(player, CS_Chat_ActionHeroComment_Ack{readComment(player, numberIn(req.UUID))});
        case EChatId::BattleResult:
            return answer(player,
                          CS_Chat_ActionBattleResult_Ack{need(findResult(world, req.UUID), EErrorCode::Expired)});
        case EChatId::BattleCollect: {
            auto& saved = need(findShare(world, req.UUID), EErrorCode::Expired);
            // The saved result is kept in its JSON form and must be parsed, while the replay is
            // passed on as it is.
            return answer(
                player, CS_Chat_ActionBattleCollect_Ack{{fromJson<ResultInfo>(saved.ResultInfo), saved.BattleReplay}});
        }
        default: refuse(EErrorCode::ParamError);
    }
}
