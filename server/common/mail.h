// Mail from the game to a player, online or not.
//
//     sendMail(player, {.templateId = EMailTemplate::ArenaRank, .params = {"12"}, .awards = awards});
#pragma once
#include "protocol/mail.h"
#include "server/common/player.h"

struct EMailTemplate {  // the texts of config/language/*/mailTemp.txt
    static constexpr int Reservation = 1, ArenaRank = 3, WorldBossRank = 7, SeasonRank = 8, EliteHelp = 9,
                         PreRegistration = 10, BloodyRank = 26, ExpiredItems = 27, SpendingRank = 31, SoulRank = 32,
                         PeerageRank = 33, PowerRank = 34, WorldRank = 35, FaithfulPlayer = 40;
};

struct Mail {
    int templateId = 0;
    std::vector<std::string> params;  // fill the gaps in its text
    AwardList awards;
    bool important = false;
    std::string link;
};
void sendMail(Player& to, const Mail& mail);
MailBody mailBody(const Player& player, std::int64_t mailId);  // which MailList doesn't contain
