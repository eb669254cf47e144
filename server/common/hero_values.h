// What a hero is worth. His level, quality and stars give him agility, intelligence and strength, from which health,
// attack and defence follow as they do for the enemies of the tables. Everything else is a share that a feature adds:
//
//     HERO_SHARE(training) { values.add(hero.Xiulian.AttrList); }          // of what he himself has
//     TEAM_SHARE(tech) { values.raiseAll(player.read(FormationInfo).AttrPct); }  // for all heroes of `heroType`
//
// No rule has to ask for it: after each one, whatever it has changed is worked out anew and goes into the answer.
#pragma once
#include "server/common/player.h"

class HeroValues {
public:
    void add(int attr, double points);
    void raise(int attr, double share);  // 0.1: by a tenth of all points; shares add up
    void raiseAll(double share);         // health, attacks and defences
    void add(const AttrTriple& attr);
    void add(const std::vector<AttrTriple>& attrs);
    void add(const EquipInfo& piece);                      // with its stars and gems
    void addFightValue(double value) { extra_ += value; }  // of what no attribute shows

    double total(int attr) const;
    std::vector<AttrTriple> list() const;  // all attributes, as whole numbers
    std::int64_t fightValue() const;
    bool operator==(const HeroValues&) const = default;

private:
    std::array<double, EAttrType::MaxNum + 1> points_{}, shares_{};
    double extra_ = 0;
};
double fightValueOfPoint(int attr);

// Brings the player's changed things, his heroes and his role's fight value up to date. For a rule that needs the new
// values before it ends.
void workOut(Player& player);
// For a hero who is not his, or not yet like that: a preview, a hired one.
void workOut(const Player& player, HeroInfo& hero);

using HeroShare = void (*)(const HeroInfo& hero, HeroValues& values);
using TeamShare = void (*)(const Player& player, int heroType, HeroValues& values);
bool addShare(HeroShare share);
bool addShare(TeamShare share);

#define HERO_SHARE(name)                                                              \
    static void heroShare_##name(const HeroInfo&, HeroValues&);                       \
    [[maybe_unused]] static const bool addedHeroShare_##name = addShare(heroShare_##name); \
    static void heroShare_##name(const HeroInfo& hero, HeroValues& values)
#define TEAM_SHARE(name)                                                              \
    static void teamShare_##name(const Player&, int, HeroValues&);                    \
    [[maybe_unused]] static const bool addedTeamShare_##name = addShare(teamShare_##name); \
    static void teamShare_##name(const Player& player, [[maybe_unused]] int heroType, HeroValues& values)
