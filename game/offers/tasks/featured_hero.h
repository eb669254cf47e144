// The hero whom a track or a season is about: his figure, his name and the player's fragments of him.
#pragma once
#include "game/common/window/panel.h"

bool showFeaturedHero(Panel place, int templateId);  // fills a <featuredHero/>; false: the tables don't know him
void showCandidateCard(Panel card, int templateId, bool chosen);  // a <heroCard/> of one who could become it
