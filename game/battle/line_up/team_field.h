// The field for putting teams together: six pedestals on each side, with animated heroes. A window has <use
// layout="battle/team_field"/> and a TeamField, and defines what taps on heroes and drops on pedestals do.
#pragma once
#include "game/common/window/hero_avatar.h"
#include "game/common/window/tip_talk.h"
#include "protocol/formation.h"
#include "protocol/hero.h"

struct FieldHero {
    int templateId = 0, avatarId = 0;  // no avatar: the template's own looks
    int qualityLevel = 0, armsType = 0, armsLevel = 0;
    std::string caption;
    bool boss = false;

    template <class Hero>  // an owned hero, or one of a battle
    static FieldHero of(const Hero& hero) {
        return {hero.TemplateId, hero.AvatarId,   hero.QualityLevel,
                hero.Arms.Type,  hero.Arms.Level, format("Lv.%d", hero.Level)};
    }
    static FieldHero owned(int templateId);  // empty if the player doesn't own the hero
};

class tzFormationSlot : public Node {
public:
    tzFormationSlot();

    void refresh(const FieldHero& hero);  // an unknown hero leaves the pedestal empty
    void free() { refresh({}); }
    void showArrows(int armsScore);  // up to two: up if the hero's arms beat those across the field, else down
    void stepForward(bool on);       // giants need more room behind them
    int getSlotTemplateId() const { return hero_.templateId; }
    tzTipTalk& talk() const { return parts.part<tzTipTalk>("talk"); }

    const Panel parts;

private:
    friend class TeamField;
    void dress(qnHeroAvatar& figure) const;
    std::unique_ptr<Node> pickUp() const;

    bool facesRight_ = true;
    std::string vacant_ = "image/tz_formation/hero_on.png";
    FieldHero hero_;
};

// Slots 1 to 6 are those of the left side, 7 to 12 those of the right.
class TeamField {
public:
    enum Sides { Alone, AgainstEnemy, BothEdited };
    TeamField(Panel window, Sides sides);
    TeamField(const TeamField&) = delete;

    tzFormationSlot& slot(int index) const { return *slots_.at(index - 1); }
    tzFormationSlot& enemy(int index) const { return slot(FieldSlots + index); }
    void free() const;
    void speak(int index) const;  // makes the hero there say something, and silences everybody else

    std::function<void(int slot)> onTap;
    std::function<void(int from, int to)> onDrop;
    std::function<bool(int slot)> mayLift, mayDropOn;  // not set: always

private:
    void bind(int index);
    std::vector<tzFormationSlot*> slots_;
};
