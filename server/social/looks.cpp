/*
 * Changes how a player appears to others: name, frame, style, portrait and slogan. The reset
 * handlers check the choice, mostly against what the player owns, and write it to the role. Looks
 * that come as items pass through use(), which turns an item into an entry of the owned list that
 * those handlers check. The daily rule mails such items to players who stay, so a mailed frame
 * takes the same path through the bag.
 */
#include "protocol/looks.h"
#include "game/common/tables/player_tables.h"
#include "server/common/mail.h"
#include "server/common/names.h"
#include "server/common/players.h"
#include "server/common/population.h"
#include "server/common/serve.h"

// The first rename is free. Later ones cost a card, or diamonds if the player has none.
SERVE(GS_Reset_RoleName) {
    std::string name = trim(req.RoleName);
    needName(name);
    Player* namesake = playerNamed(player.world(), name);
    // The player's own name is let through, for instance to write it with other capitals, if
    // playerNamed() finds it.
    need(!namesake || namesake == &player, EErrorCode::NameTaken);
    // RolenameChange counts the renames so far, so at 0 nothing is charged.
    if (player.common().RolenameChange > 0) {
        auto& cards = itemsOfType[EItemType::RoleNameCard];
        // There may be several kinds of card; the first one the player holds is used.
        auto card =
            std::ranges::find_if(cards, [&](auto row) { return player.count(EResourceType::Item, row->id) > 0; });
        if (card != cards.end()) player.pay({{EResourceType::Item, (*card)->id, 1}});
        else player.pay(EMoneyType::Diamond, RenameDiamonds);
    }
    ++player.common().RolenameChange;
    player.role().RoleName = name;
}

SERVE(GS_Reset_HeadFrameId) {
    auto row = qnHeadFrameTable.getRecord(req.HeadFrameId);
    // An unknown frame is refused. Frames with a negative propsId belong to no item and are open
    // to everybody; others must be in the player's list.
    need(row && (row->propsId < 0 || std::ranges::count(player[g_GameData::HeadFrameList], req.HeadFrameId)),
         EErrorCode::NotOwned);
    player.role().HeadFrameId = req.HeadFrameId;
    ack.RoleBaseInfo = player.role();
}

SERVE(GS_Reset_StyleId) {
    // Style 1 needs no entry in the list.
    need(req.StyleId == 1 || std::ranges::count(player[g_GameData::PlayerStyleList], req.StyleId),
         EErrorCode::NotOwned);
    player.role().StyleId = req.StyleId;
    ack.RoleBaseInfo = player.role();
}

SERVE(GS_Reset_HeadId) {
    // The portrait may be that of any hero the player has, or the role's own avatar.
    need(std::ranges::any_of(player[g_GameData::HeroList],
                             [&](auto& hero) { return hero->HeroBaseInfo.TemplateId == req.HeadId; }) ||
             req.HeadId == player.role().AvatarId,
         EErrorCode::NotOwned);
    player.role().HeadId = req.HeadId;
    ack.RoleBaseInfo = player.role();
}

SERVE(GS_Reset_SloganId) {
    need(qnSloganTable.getRecord(req.SloganId));
    player.role().SloganId = req.SloganId;
    ack.RoleBaseInfo = player.role();
}

// An owned look is just put on, and the copy stays in the bag.
static void use(Player& player, int props, std::vector<int>& owned, int look, int RoleBaseInfo::* worn) {
    if (std::ranges::count(owned, look)) {
        player.role().*worn = look;
        return;
    }
    // The first use takes the item and adds the look to the list without putting it on. A second
    // use, or the matching reset handler, does that.
    player.pay({{EResourceType::Props, props, 1}});
    owned.push_back(look);
}
SERVE(GS_Bag_HeadFrameActive) {
    auto& frames = headFrameOfProps[req.TemplateId];
    // Empty when the item doesn't stand for a frame, so frames[0] below has something to read.
    need(!frames.empty());
    use(player, req.TemplateId, player[g_GameData::HeadFrameList], frames[0]->id, &RoleBaseInfo::HeadFrameId);
    ack.HeadFrameList = player[g_GameData::HeadFrameList];
}
SERVE(GS_Bag_PlayerStyleActive) {
    auto& styles = playerStyleOfProps[req.TemplateId];
    need(!styles.empty());
    use(player, req.TemplateId, player[g_GameData::PlayerStyleList], styles[0]->id, &RoleBaseInfo::StyleId);
    ack.PlayerStyleList = player[g_GameData::PlayerStyleList];
}

// Frames for loyal players. Nobody can pre-register here, so all who come back have that gift.
static const Kept<int> daysPlayed{"DaysPlayed"};
static const Kept<bool> cameBack{"CameBack"};

// Gives the item that stands for the frame, not the frame itself: the player still has to activate
// it with GS_Bag_HeadFrameActive.
static AwardList frameAward(int frame) { return {{EResourceType::Props, qnHeadFrameTable[frame].propsId, 1}}; }

NEW_DAY(looks) {
    constexpr int FirstFriend = 7;
    static const std::map<int, int> frameOfDay{{30, 11}, {100, 12}, {365, 13}};
    const int days = ++player[daysPlayed];
    // The stored flag makes this a single gift. It tests for more than one day, not for day 2, so
    // a player with a higher count and no flag gets it as well.
    if (days > 1 && !std::exchange(player[cameBack], true))
        sendMail(player, {.templateId = EMailTemplate::PreRegistration, .awards = frameAward(FirstFriend)});
    // Only the exact day matches: 30 finds frame 11, while 31 finds nothing.
    if (auto due = frameOfDay.find(days); due != frameOfDay.end())
        sendMail(player, {EMailTemplate::FaithfulPlayer, {std::to_string(days)}, frameAward(due->second)});
}

RICH_ROLE(looks) {  // the other looks are in the bag
    constexpr int Marquis = 4, OrangeStyle = 2;
    player[g_GameData::HeadFrameList].push_back(Marquis);
    player[g_GameData::PlayerStyleList].push_back(OrangeStyle);
}
