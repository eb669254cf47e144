// Filters of lists. Within a group anything that is ticked passes; a group in which nothing is ticked lets all pass.
#pragma once
#include "game/common/tables/skill_tables.h"

using Ticked = std::set<int>;  // the options of a group, from 1

struct HeroFilter {
    Ticked filterRartList, filterTypeList;
    Ticked filterOtheList;  // its one option: the fragments are enough for the next step

    bool isSet() const { return !filterRartList.empty() || !filterTypeList.empty() || !filterOtheList.empty(); }
    bool passes(const HeroRow& hero) const;  // by rarity and type
    bool isFIt(const HeroBaseInfo& hero) const;
    bool isFragFIt(const StackInfo& fragments) const;
};

struct SkillFilter {
    Ticked filterTypeList, filterEffectList;  // the two kinds that can be learned, and ESkillTag

    bool isSet() const { return !filterTypeList.empty() || !filterEffectList.empty(); }
    bool isFIt(const HeroSkillRow& skill) const;
};

std::string getFilterPicture(bool set);  // of the button that opens a filter
std::string getSkillTypeName(int type);

// Only their confirm button hands the new choice back.
void showHeroFilterWnd(const HeroFilter& now, std::function<void(const HeroFilter&)> refreshFilter,
                       bool hideOther = false);
void showSkillFilterWnd(const SkillFilter& now, std::function<void(const SkillFilter&)> refreshFilter);
