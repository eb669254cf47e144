// An event's hero with his wounds and his ability: as a cell, <eventHero/>, or alive on a pedestal.
#pragma once
#include "game/battle/line_up/team_field.h"
#include "protocol/event_team.h"

// The cell is named after its hero, "hero1092". Without `onTap` a tap does nothing.
void showEventHero(Panel cell, const EventHeroInfo& hero, std::function<void()> onTap = {});
void showOnPedestal(tzFormationSlot& pedestal, const EventHeroInfo* hero);  // null: nobody
void showVitals(Panel place, const EventHeroInfo& hero);                    // a <vitals/>
void explainHero(const BattleHeroDetail& hero);

// Fills an <abilityCard/>; without such an ability it is hidden.
void showAbility(Panel card, int abilityId);
// Runs `learn`, after a question if he would lose an ability by it.
void confirmAbility(const EventHeroInfo& hero, std::function<void()> learn);
