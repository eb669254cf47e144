// A place where heroes stroll about, rest, keep out of each other's way and talk. In a layout
// <stroll id="pool" width="fill" height="300" figures="0.65"/>, and
//
//     part<Stroll>("pool").refresh(heroIds);
//     part<Stroll>("pool").talkNowAndThen();
#pragma once
#include "engine/scene/node.h"

struct Stroller {
    int hero = 0;                   // hero or avatar id
    std::string name{}, badge{};    // shown overhead, unless empty
    std::function<void()> onTap{};  // none: the hero plays an animation
};

class Stroll : public Node, public Roaming {
public:
    float figures = 1;    // scale of the figures
    bool pinned = false;  // they stand still in the middle
    float apart = 50;     // least distance between them

    void refresh(const std::vector<Stroller>& strollers);
    void refresh(const std::vector<int>& heroes);
    void refreshNamed(const std::vector<int>& heroes);  // a tap leads to the hero's introduction

    void refreshTalk(int index);  // plays the hero's introduction
    void say(int index, const std::string& words);
    void talkNowAndThen(Stroll* others = nullptr);  // every half a minute or so, one of them or of `others` speaks

private:
    class tzBarWalkHero;
    std::vector<tzBarWalkHero*> randHero;
};
