// What heroes and monsters of the idle battle share: a figure with a shadow and a health bar, and ways to move.
// Whatever a unit does over time is an action of its node, and each one starts by stopping the last.
#pragma once
#include "engine/scene/progress.h"
#include "game/battle/field/hero_animation.h"

class tzGuajiSystem;
struct HeroRow;

inline constexpr float Thirtieth = 1.f / 30;  // seconds; the unit of the skills' timings
int idleDepth(Point place);                   // the lower on the map, the further in front
Point randomOffset(int most);                 // on both axes

class IdleUnit : public Node {
public:
    IdleUnit(tzGuajiSystem& system, float scale, std::string_view barFill);
    void free();  // leaves the map, with its shadow

    float distanceTo(const IdleUnit& other) const { return (other.position - position).length(); }
    float getHudHpHeight() const;
    bool facesRight() const { return anim->skeleton.mirrored; }
    void face(Point place) { anim->skeleton.mirrored = place.x > position.x; }

    tzGuajiSystem& system;
    const float figureScale;
    const HeroRow* heroRecord = nullptr;
    qnHeroAnimation* anim = nullptr;
    double curHp = 0, maxHp = 0;
    bool isShowOk = false;  // it has made its entrance

protected:
    void dress(const HeroRow& hero, int avatarId);
    void appear(Point place);  // fades in and cheers
    void runTowards(const IdleUnit& target, Point offset, float speed);
    void afterAMoment(std::function<void()> deed);  // so that a team doesn't move as one
    float getAnimDuration(std::string_view name) const;
    void follow();  // each frame: depth, shadow and bar

    // Steps back from the first team mate who stands too close.
    template <class Unit>
    void keepApart(const std::vector<Unit*>& team) {
        constexpr float Room = 50;
        for (const IdleUnit* other : team)
            if (float distance = distanceTo(*other); distance > 0 && distance < Room) {
                position = other->position + (position - other->position) * (Room / distance);
                return;
            }
    }

    ProgressBar& hud;

private:
    Sprite& spriteShadow;
};
