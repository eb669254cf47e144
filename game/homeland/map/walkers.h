// The walkers on the streets of the homeland: the heroes who live there and, during an invasion, the invaders and
// their boss. Each comes out of a building, walks from corner to corner, and disappears for a while now and then.
#pragma once
#include "game/common/window/hero_avatar.h"
#include "game/common/window/tip_talk.h"
#include "game/homeland/map/map_view.h"
#include "game/homeland/map/streets.h"

class HomeWalker : public Node {
public:
    explicit HomeWalker(HomeMapView& map);
    bool covers(Point onMap) const { return visible && body_.contains(onMap - position); }
    void onTick(float dt) override;

protected:
    virtual bool pick() = 0;                  // chooses a hero or an invader to be; false if there is none
    virtual void onCorner(bool arrived) = 0;  // decides whether to go on, rest or hide
    virtual void forget() = 0;
    void walk(int cells);
    void restAndWalk(int cells);
    void hide();
    // All walkers of that kind.
    template <class Kind>
    std::vector<Kind*> all() const {
        std::vector<Kind*> found;
        for (Node* node : map_.content().children())
            if (auto* walker = dynamic_cast<Kind*>(node)) found.push_back(walker);
        return found;
    }

    HomeMapView& map_;
    qnHeroAvatar& avatar_;
    Rect body_{-25, 0, 50, 100};  // the area that a tap has to hit

private:
    void comeOut();
    void later(float seconds, std::function<void()> next);

    HomeCell corner_{};
    Heading heading_ = Heading::None;
};

class tzHomeHero : public HomeWalker {
public:
    static constexpr int Most = 10;
    explicit tzHomeHero(HomeMapView& map);
    int heroId = 0;  // 0 while the walker is hidden

private:
    bool pick() override;
    void onCorner(bool arrived) override;
    void forget() override;
    bool isOutOfSight() const;

    Node& effectHanzhu;  // sweat, while the land is under attack
    tzTipTalk& tipTalk;
};

class tzHomeEnemy : public HomeWalker {
public:
    tzHomeEnemy(HomeMapView& map, bool isBoss);
    void challenge() const;
    void onTick(float dt) override;
    std::int64_t roleId = 0;  // the invader's player, 0 if there is none

private:
    bool pick() override;
    bool pickInvader();
    void onCorner(bool arrived) override;
    void forget() override { roleId = 0; }

    const bool isBoss_;
    Button& challenge_;
};
