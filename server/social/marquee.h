// News that scrolls across the screens of all players who are online.
//
//     announce(player.world(), EScrollTemplate::ArenaRank, {nameOf(player), "1"});
#pragma once
#include "server/common/world.h"

struct EScrollTemplate {  // the texts of config/language/*/scrollTemp.txt
    static constexpr int BossIsHere = 4, LuckyCat = 11, ArenaRank = 12, DrawnHero = 21, LegionLevel = 41, HeroStar = 45,
                         Grade = 85;
    static constexpr int FriendOnline = 201, MemberOnline = 202;  // greetings
};

// `params` fill the gaps in its text; text keys are translated.
void announce(World& world, int templateId, const std::vector<std::string>& params = {});
void announceTo(Player& player, int templateId, const std::vector<std::string>& params = {});  // only to this player
inline const std::string& nameOf(const Player& player) { return player.read(g_GameData::RoleBaseInfo).RoleName; }
