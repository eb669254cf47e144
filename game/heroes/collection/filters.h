// Filters of lists. A group passes whatever matches one of its ticks, or everything while nothing is ticked.
#pragma once
#include "game/common/tables/skill_tables.h"

using Ticked = std::set<int>;  // ticked options of a group, counted from 1

struct HeroFilter {
    Ticked filterRartList, filterTypeList;
    Ticked filterOtheList;  // single option: enough fragments for the next step

    bool isSet() const { return !filterRartList.empty() || !filterTypeList.empty() || !filterOtheList.empty(); }
    bool passes(const HeroRow& hero) const;  // checks rarity and type only
    bool isFIt(const HeroBaseInfo& hero) const;
    bool isFragFIt(const StackInfo& fragments) const;
};

struct SkillFilter {
    Ticked filterTypeList, filterEffectList;  // the two learnable types; ESkillTag

    bool isSet() const { return !filterTypeList.empty() || !filterEffectList.empty(); }
    bool isFIt(const HeroSkillRow& skill) const;
};

std::string getFilterPicture(bool set);  // for the button that opens the filter
std::string getSkillTypeName(int type);

// Only the confirm button returns the new choice.
void showHeroFilterWnd(const HeroFilter& now, std::function<void(const HeroFilter&)> refreshFilter,
                       bool hideOther = false);
void showSkillFilterWnd(const SkillFilter& now, std::function<void(const SkillFilter&)> refreshFilter);
