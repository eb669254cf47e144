// Mail from the game to a player, online or not.
//
//     sendMail(player, {.templateId = EMailTemplate::ArenaRank, .params = {"12"}, .awards = awards});
#pragma once
#include "protocol/mail.h"
#include "server/common/player.h"

struct EMailTemplate {  // the texts of config/language/*/mailTemp.txt
    static constexpr int Reservation = 1, ArenaRank = 3, WorldBossRank = 7, SeasonRank = 8, EliteHelp = 9,
                         PreRegistration = 10, BloodyRank = 26, ExpiredItems = 27, SpendingRank = 31, SoulRank = 32,
                         PeerageRank = 33, PowerRank = 34, WorldRank = 35, FaithfulPlayer = 40, Unclaimed = 41;
};

struct Mail {
    int templateId = 0;
    std::vector<std::string> params;  // fill the gaps in its text
    AwardList awards;
    bool important = false;
    std::string link;
};
void sendMail(Player& to, const Mail& mail);

// At the end of a round, before its record is dropped: what the player had earned and not claimed. If there is nothing,
// no mail is sent.
//
//     sendUnclaimed(player, unclaimed(mine));
void sendUnclaimed(Player& to, const AwardList& awards);
template <class Round>
AwardList unclaimed(const Round& round) {
    AwardList awards;
    if constexpr (requires { round.TargetList.front().AwardList; })
        for (auto& target : round.TargetList)
            if (target.State == ECommonState::YES) std::ranges::copy(target.AwardList, std::back_inserter(awards));
    return awards;
}

MailBody mailBody(const Player& player, std::int64_t mailId);  // which MailList doesn't contain
