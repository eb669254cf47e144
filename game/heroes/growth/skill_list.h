// Lists of skills, in the layout "heroes/skill_list": the hero window's third tab, the choice for a slot, and a page of
// the encyclopedia. A tap expands a skill and collapses the one expanded before.
#pragma once
#include "game/common/window/panel.h"
#include "game/heroes/collection/filters.h"

struct SkillLine {
    int skillId = 0;
    int heading = 0;    // text id of a heading that takes the place of a skill
    std::string share;  // shown instead of the number of books while collapsed
};
std::vector<SkillLine> getAllSkillLines(const SkillFilter& filter);  // owned skills first

struct SkillListUse {
    bool offersInherit = false;            // shows the hero who teaches a skill
    Ref<HeroInfo> hero;                    // the hero to choose a skill for
    std::function<void(int skillId)> use;  // called with the chosen skill
};

class tzHeroSkillList {
public:
    tzHeroSkillList(Panel page, SkillListUse use = {});
    tzHeroSkillList(const tzHeroSkillList&) = delete;
    SkillListUse use;

    void fill(std::vector<SkillLine> lines, bool keepOpen = false);
    void viewTableCell(int skillId);  // expands it

private:
    void show();
    void showSmall(Panel cell, const HeroSkillRow& skill, const std::string& share);
    void showOpen(Panel cell, const HeroSkillRow& skill) const;
    void showHead(Panel cell, const HeroSkillRow& skill) const;
    void showButtons(Panel cell, const HeroSkillRow& skill) const;
    void showTeacher(Panel cell, const HeroSkillRow& skill) const;
    const SkillInheritRow* offerFor(int skillId) const;
    bool canLearn(int skillId) const;

    Panel page_;
    std::vector<SkillLine> lines_;
    int open_ = 0;
};

std::string getSkillCooldown(const HeroSkillRow& skill);  // empty without one
std::string getSkillTagNames(const HeroSkillRow& skill);
void showBuffButton(Panel button, int buff);                 // the buff's icon; a tap explains it
void showSkillFacts(Panel cell, const HeroSkillRow& skill);  // fills "limit", "desc", "cd", "tags" and "buffs"

void showHeroSkillSelectWnd(Ref<HeroInfo> hero, int slotIndex);

// Skills the player has a book of, activated or still in the bag
std::vector<const HeroSkillRow*> getOwnedSkills(const SkillFilter& filter);
