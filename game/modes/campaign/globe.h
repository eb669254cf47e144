// The globe of the campaign, the elite campaign and the trial bosses: <globe id="globe"/>. The player's figure stays on
// top while the world turns under his feet, one of its 24 places for each step of the way. Seven markers stand on a ring
// around him. A finger turns it a little, and it springs back.
#pragma once
#include "engine/scene/layout/check.h"
#include "game/common/window/hero_avatar.h"
#include "game/common/window/panel.h"

class Globe : public Node, public Roaming {
public:
    static constexpr int Places = 24, Markers = 7;
    static constexpr float StepAngle = 360.f / Places;

    struct Stand {
        int step = 1;         // a chapter or a level, from 1
        bool before = false;  // half a step before it: somebody bars the way
        float groundAngle() const;
        float ringAngle() const { return before ? StepAngle / 2 : 0; }
    };
    struct Look {
        std::string ground, landmark;  // pictures
    };
    struct World {
        std::string sea;           // the ball's picture
        std::string markerLayout;  // its middle lies on the road
        std::function<Look(int step)> lookOf;
        std::function<void(Panel marker, int step)> showMarker;  // also for steps that aren't there: it hides them
        std::function<void()> onFarWalk;                         // clouds have to hide that he arrives so soon
    };

    Globe();
    void setWorld(World world);
    qnHeroAvatar& traveller() const { return *traveller_; }
    void face(bool forward);

    void standAt(Stand stand);                               // at once; ends a walk or a chase
    void walkTo(Stand goal, std::function<void()> arrived);  // no touch gets through meanwhile
    void chase(int bossHero);                                // round and round, without markers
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
    void turnAll(float by, float seconds);  // from where they rest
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

// Over the whole window, in its "clouds": "enter" closes them, "exit" opens them, "enterexit" does both.
void blowClouds(const Panel& window, std::string_view animation);
void clearClouds(const Panel& window);
