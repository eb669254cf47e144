// The hero featured by a track or a season: figure, name, and the player's fragments of that hero.
#pragma once
#include "game/common/window/panel.h"

bool showFeaturedHero(Panel place, int templateId);  // fills a <featuredHero/>; false if the tables don't have the hero
void showCandidateCard(Panel card, int templateId, bool chosen);  // a <heroCard/> for one of the heroes to choose from
