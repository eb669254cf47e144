// A speech bubble; its position is where its tail ends. It stays for four seconds, then fades.
//
//     <talk id="talk" follow="hero.overHead"/>
//     talk.refreshTouchTalk(heroId, ETalkType::Click);  // the hero's line and voice
#pragma once
#include "game/common/tables/hero_tables.h"
#include "game/common/window/panel.h"

class tzTipTalk : public Node {
public:
    tzTipTalk();
    void refresh(int heroId, int kind);  // the hero's own line
    void refreshTouchTalk(int heroId, int kind);
    void refreshElfTalk(int kind);  // a random line of the city
    void refreshElfTouchTalk(int heroId, int kind);
    void refreshSlogan(const std::string& text);
    void refreshBubbleGift(double end);  // counts down to `end`
    void resetBubbleState();

    Rect bubble() const;  // its current place, relative to the figure's head
    bool talking() const { return talkType.has_value(); }
    bool offersGift() const { return talkType == ETalkType::BubbleGift; }
    std::optional<int> talkType;  // ETalkType
    float margin = 0;             // least distance to the screen's sides

    static inline std::function<bool()> isOn = [] { return true; };  // the player may switch all talk off

    void onTick(float) override;

private:
    void say(int kind, const std::string& text);
    Panel panel_;
};
