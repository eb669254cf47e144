// What a hero is worth. Level, quality and stars give agility, intelligence and strength, from which health, attack and
// defence follow as they do for the enemies in the tables. Everything else is a share that a feature adds:
//
//     HERO_SHARE(training) { values.add(hero.Xiulian.AttrList); }          // from what this hero has
//     TEAM_SHARE(tech) { values.raiseAll(player.read(FormationInfo).AttrPct); }  // for all heroes of `heroType`
//
// No rule has to ask for it: after each one, whatever it has changed is worked out again and goes into the answer.
#pragma once
#include "server/common/player.h"

class HeroValues {
public:
    void add(int attr, double points);
    void raise(int attr, double share);  // 0.1 adds a tenth of all points; shares add up
    void raiseAll(double share);         // health, attacks and defences
    void add(const AttrTriple& attr);
    void add(const std::vector<AttrTriple>& attrs);
    void add(const EquipInfo& piece);                      // including its stars and gems
    void addFightValue(double value) { extra_ += value; }  // for what no attribute shows

    double total(int attr) const;
    std::vector<AttrTriple> list() const;  // all attributes, rounded
    std::int64_t fightValue() const;
    bool operator==(const HeroValues&) const = default;

private:
    std::array<double, EAttrType::MaxNum + 1> points_{}, shares_{};
    double extra_ = 0;
};
double fightValueOfPoint(int attr);

// Updates the player's changed things, heroes and fight value, for a rule that needs them before it ends.
void workOut(Player& player);
// For heroes that the player doesn't own, or not in this state: a preview, a hired one.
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
