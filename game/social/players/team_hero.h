// A hero of any player's line-up, in a <teamHero/>. A tap explains the hero.
#pragma once
#include "game/common/window/panel.h"
#include "protocol/player_card.h"

void showTeamHero(Panel place, const BattleHeroDetail& detail);
