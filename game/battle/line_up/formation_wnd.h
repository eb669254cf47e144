// The line-up as a page inside other windows: <formation id="formation"/>. Call refresh() whenever it comes into view.
#pragma once
#include "engine/scene/layout/box.h"
#include "game/battle/line_up/line_up_editor.h"
#include "protocol/player_card.h"

class tzFormationWnd : public Box {
public:
    tzFormationWnd();
    void refresh() { editor_.refresh(); }
    void doDestroy() { editor_.field.free(); }  // when its window hides

private:
    TipsInfo shownTeam() const;

    const Panel page_;
    LineUpEditor editor_;
};

BattleHeroDetail asTeamHero(const HeroInfo& hero, int slot);  // the hero as shown to others

// Any player's team in a window of its own, which the chat defines. `share`: offers to share the team
void showChatFormationInfoWnd(TipsInfo info, bool share);
