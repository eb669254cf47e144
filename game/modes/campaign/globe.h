// The globe of the campaign, the elite campaign and the trial bosses: <globe id="globe"/>. The player's figure stays on
// top while the world turns under its feet, with 24 places that each stand for a step of the way. Seven markers stand
// on a ring around the figure. A drag turns the globe a little, and it springs back.
#pragma once
#include "game/common/window/hero_avatar.h"
#include "game/common/window/panel.h"

class Globe : public Node, public Roaming {
public:
    static constexpr int Places = 24, Markers = 7;
    static constexpr float StepAngle = 360.f / Places;

    struct Stand {
        int step = 1;         // a chapter or a level, from 1
        bool before = false;  // half a step short of it, where a boss bars the way
        float groundAngle() const;
        float ringAngle() const { return before ? StepAngle / 2 : 0; }
    };
    struct Look {
        std::string ground, landmark;  // pictures
    };
    struct World {
        std::string sea;           // the globe's picture
        std::string markerLayout;  // the middle of this layout lies on the road
        std::function<Look(int step)> lookOf;
        std::function<void(Panel marker, int step)> showMarker;  // hides it for steps that don't exist
        std::function<void()> onFarWalk;                         // covers the shortcut with clouds
    };

    Globe();
    void setWorld(World world);
    qnHeroAvatar& traveller() const { return *traveller_; }
    void face(bool forward);

    void standAt(Stand stand);                               // at once; ends a walk or a chase
    void walkTo(Stand goal, std::function<void()> arrived);  // blocks touches until the player arrives
    void chase(int bossHero);                                // runs without end, and hides the markers
    bool isMoving() const { return isMoving_; }
    bool isChasing() const { return pursuer_->visible; }
    float angle() const { return ground_->rotation; }

    bool onTouchBegan(const Touch&) override { return !isMoving_ && !isChasing(); }
    void onTouchMoved(const Touch&) override;
    void onTouchEnded(const Touch&) override;
    void onTouchCancelled(const Touch& touch) override { onTouchEnded(touch); }
    void onExit() override { endWalk(); }
    void arrange() override;

private:
    void showPlaces(Color tint);
    void turnAll(float by, float seconds);  // relative to their resting angles
    void endWalk();
    void idleSecond();

    World world_;
    Stand stand_;
    Node *middle_, *ground_, *ring_, *holder_, *pursuer_;
    Sprite* sea_;
    qnHeroAvatar *traveller_, *boss_;
    qnUIAnimation* sweat_;
    struct Place {
        Sprite *ground, *landmark;
    };
    std::array<Place, Places> places_;
    std::vector<Node*> markers_;
    bool isMoving_ = false;
    int idleSeconds_ = 0;
};

// Plays the window's "clouds" over all of it: "enter" closes them, "exit" opens them, "enterexit" does both.
void blowClouds(const Panel& window, std::string_view animation);
void clearClouds(const Panel& window);
