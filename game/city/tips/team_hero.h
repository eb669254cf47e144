// What a player's card and the view of his line-up both show.
#pragma once
#include "game/common/window/panel.h"
#include "protocol/player_card.h"

void showTeamHero(Panel place, const BattleHeroDetail& detail);  // in a <teamHero/>; a tap explains him
std::string getStylePicture(const RoleBaseInfo& role);           // what he has chosen to stand behind him
