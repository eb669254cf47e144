// An event's hero with its wounds and its ability: as a cell, <eventHero/>, or animated on a pedestal.
#pragma once
#include "game/battle/line_up/team_field.h"
#include "protocol/event_team.h"

// The cell is named after its hero: "hero1092". Without `onTap` it ignores taps.
void showEventHero(Panel cell, const EventHeroInfo& hero, std::function<void()> onTap = {});
void showOnPedestal(tzFormationSlot& pedestal, const EventHeroInfo* hero);  // null: nobody
void showVitals(Panel place, const EventHeroInfo& hero);                    // a <vitals/>
void explainHero(const BattleHeroDetail& hero);

// Fills an <abilityCard/>, or hides it if the ability doesn't exist.
void showAbility(Panel card, int abilityId);
// Runs `learn`, but asks first if the hero would lose an ability.
void confirmAbility(const EventHeroInfo& hero, std::function<void()> learn);
