// The figures in the city's streets: the player's heroes, a friend, a stranger, and an elf that offers gifts. Each
// follows a street to its end, disappears for a while and comes back in another one.
#pragma once
#include "game/city/map/map_nodes.h"
#include "game/common/window/hero_avatar.h"
#include "game/common/window/openers.h"
#include "game/common/window/tip_talk.h"
#include "protocol/role.h"

enum CityHeroState { CityHeroState_Invalid, CityHeroState_IdleWalk, CityHeroState_Disappear, CityHeroState_Stand };

class tzCityHeroMgr;

class tzCityHero : public CityObject {
public:
    tzCityHero(tzCityHeroMgr& manager, int heroId, Size tapArea = {90, 120});
    void SetState(CityHeroState state);  // from the next frame on
    CityHeroState getCurrStateId() const { return state_; }
    bool pickTest(Point onMap) const override;
    void doClickAction() override;
    void onTick(float dt) override;

    int heroId;  // 0: a player
    tzTipTalk& tipTalk;

protected:
    virtual void onTouch();
    virtual void tipTalkIntroduce();
    virtual void changeFace();  // while out of sight

    void wear(int heroOrAvatarId);
    tzCityHeroMgr& manager_;
    qnHeroAvatar& avatar_;
    const Size tapArea_;

private:
    void enter(CityHeroState state);
    void walk();
    void leave();

    CityHeroState state_ = CityHeroState_Invalid, next_ = CityHeroState_IdleWalk;
    const std::vector<int>* route_ = nullptr;
    std::size_t reached_ = 0;  // index of the route's last point reached
    float talkLift_ = 0;       // lifts the bubble above the names of buildings
};

class tzCityElf : public tzCityHero {
public:
    explicit tzCityElf(tzCityHeroMgr& manager);
    bool pickTest(Point onMap) const override;
    void onTick(float dt) override;

protected:
    void onTouch() override;
    void tipTalkIntroduce() override;
    void changeFace() override {}

private:
    double offered_ = 0;  // end of the gift in the bubble; another may follow while the city is covered
};

class tzCityPlayer : public tzCityHero {
public:
    tzCityPlayer(tzCityHeroMgr& manager, bool isFriend, const RoleBaseInfo& info);
    void onTick(float dt) override;

protected:
    void onTouch() override;
    void tipTalkIntroduce() override;
    void changeFace() override;

private:
    void refresh(const RoleBaseInfo& info);
    bool canBeRead() const;
    const bool isFriend;
    RoleBaseInfo rolebaseInfo;
    Label& name_;
};

class tzCityHeroMgr {
public:
    explicit tzCityHeroMgr(tzMainMap& map);
    void refreshMoveHeroList();           // adds missing figures
    std::vector<int> freeHeroes() const;  // the player's heroes who are not in the streets

    tzMainMap& map;
    std::vector<tzCityHero*> cityHeroList;
    tzCityElf* bubbleGiftHero;
    tzCityPlayer *playerHeroF = nullptr, *playerHeroR = nullptr;  // a friend; a suggested friend

private:
    template <class T, class... Args>
    T* let(Args... args);  // adds a figure to the streets
};
