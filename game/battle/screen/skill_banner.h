// As the field darkens for a big skill or a legend, a band across the sky says who strikes, and with what.
#pragma once
#include "game/battle/rules/battle.h"
#include "game/common/window/panel.h"

class SkillBanner : public Panel {
public:
    using Panel::Panel;
    void clear();
    void update(const Battle& battle);

private:
    void sweep(int side, std::string_view face, std::string_view who, std::string_view what);

    const qnHero* caster_ = nullptr;
    const qnCombatPlayer* legendSide_ = nullptr;
};
