// The square cell that shows anything a player can own: its frame tells the quality, a tap explains it. As a tag:
// <item scale="0.7"/>, and in a window
//
//     slots("awards").fill(awards);                    // a row or grid of them; see panel.h
//     part<tzItem>("cost").refreshAward(type, id, "3/10", {.name = false});
//
// A cell is created once and filled many times. `grey` marks things that are claimed or locked.
#pragma once
#include "engine/scene/button.h"
#include "game/common/tables/hero_tables.h"
#include "game/common/window/openers.h"
#include "game/common/window/stars.h"

struct ItemShow {
    bool name = true, count = true, rarity = false;
    bool effect = false;  // rare things shine
};
struct EGetWayType {
    static constexpr int NormalItem = 1, Hero = 2;
};

class tzItem : public Button {
public:
    tzItem();

    void refreshAward(int type, int id, const FormatValue& count, ItemShow show = {});
    void refreshAward(const AwardInfo& award, ItemShow show = {}) {
        refreshAward(award.Type, award.Id, award.Count, show);
    }
    void refreshHero(const HeroBaseInfo& hero, bool rarity = false, bool type = false);
    void refreshBalanceHero(const HeroInfo& hero, double factor);  // after a battle; `factor` scales the attributes
    void refreshNpc(const HeroRow& hero, int level);
    void refreshHeroFrag(int type, int id, bool stars, bool name = true);  // a tap shows where to get the hero
    void refreshEquip(const EquipTip& equip);
    void refreshSkill(int skillId);
    void refreshOther(std::string_view icon, std::string_view text);

    // Makes taps show where to get more of it, instead of explaining it. `need` is the total needed.
    void setShowGetWay(int id, int getWayType = EGetWayType::NormalItem, std::optional<AwardInfo> need = {});
    void setItemNumber(std::string_view text);
    void setItemLevel(std::string_view text);
    void fadeOut(float seconds);  // after a moment to read it

    bool needTip = true;                       // a tap explains the thing, unless the cell has an onTap of its own
    static bool needScroll(int type, int id);  // rare enough to shine

    // Created when first needed.
    Sprite* spriteIcon;
    Label *lbNum = nullptr, *lbName = nullptr, *lbLv = nullptr;
    Sprite *spriteRarity = nullptr, *spriteHeroType = nullptr, *spriteFrag = nullptr;
    Stars* nodeStar = nullptr;
    Node* scrollEffect = nullptr;

    bool onTouchBegan(const Touch&) override;

protected:
    std::function<void()> action() override;
    Size measure() const override;
    Rect body() const override;

private:
    void clear(const std::string& frame, std::string_view icon, float iconSize);
    void write(Label*& label, std::string_view text, Point place, Point anchor, Size room);
    void mark(Sprite*& sprite, std::string_view picture, Point place, float scale);
    void showStars(int lit, int all = 5);
    void shine();

    std::function<void()> explain_, getWay_;
};
