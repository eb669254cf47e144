// A place where heroes stroll about, rest, keep out of each other's way and talk. In a layout
// <stroll id="pool" width="fill" height="300" figures="0.65"/>, and
//
//     part<Stroll>("pool").refresh(heroIds);
//     part<Stroll>("pool").talkNowAndThen();
#pragma once
#include "engine/scene/layout/check.h"
#include "engine/scene/node.h"

struct Stroller {
    int hero = 0;                   // or an avatar
    std::string name{}, badge{};    // over his head, where they aren't empty
    std::function<void()> onTap{};  // none: he shows off
};

class Stroll : public Node, public Roaming {
public:
    float figures = 1;    // their scale
    bool pinned = false;  // they stand still in the middle
    float apart = 50;     // how near they come to each other

    void refresh(const std::vector<Stroller>& strollers);
    void refresh(const std::vector<int>& heroes);
    void refreshNamed(const std::vector<int>& heroes);  // a tap leads to the hero's introduction

    void refreshTalk(int index);  // he says who he is
    void say(int index, const std::string& words);
    void talkNowAndThen(Stroll* others = nullptr);  // one of them, or of those beside them, about twice a minute

private:
    class tzBarWalkHero;
    std::vector<tzBarWalkHero*> randHero;
};
