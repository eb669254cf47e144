/*
 * Works out the attributes and fight value of heroes, and from these the fight value of the
 * player's team. Features register functions in two lists, one asked per hero type for the whole
 * team and one asked per hero. A hero's values start from the team's, take in growth and the
 * hero's own shares, and only then yield health, attack and defence. For a whole player, changed
 * pieces come first, then the heroes, then the team's sum, since each step reads what the one
 * before has stored.
 */
#include "server/common/hero_values.h"

#include "game/common/tables/formation_tables.h"
#include "game/common/tables/hero_growth_tables.h"
#include "protocol/formation.h"
#include "protocol/skill.h"
#include "server/common/things.h"

using Attr = EAttrType;

// Compared as a whole with the last known shares, to tell whether heroes that haven't changed
// themselves need new values.
struct TeamShares {
    std::map<int, HeroValues> ofType;
    bool operator==(const TeamShares&) const = default;
};

template <class Share>
static std::vector<Share>& shares() {
    // Inside the function, so that the list exists as soon as the first static initializer of any
    // file adds to it, whatever the order of the files.
    static std::vector<Share> all;
    return all;
}
// The stored function pointer converts to true. The result only gives the macros a static variable
// to initialize.
bool addShare(HeroShare share) { return shares<HeroShare>().emplace_back(share); }
bool addShare(TeamShare share) { return shares<TeamShare>().emplace_back(share); }

// Guards the array index: add() and raise() ignore a number outside the range, while total()
// throws for one beyond the arrays.
static bool isAttr(int attr) { return attr >= Attr::MinNum && attr <= Attr::MaxNum; }

void HeroValues::add(int attr, double points) {
    if (isAttr(attr)) points_[attr] += points;
}
void HeroValues::raise(int attr, double share) {
    if (isAttr(attr)) shares_[attr] += share;
}
void HeroValues::raiseAll(double share) {
    for (int attr = Attr::HP; attr <= Attr::MagicDefend; ++attr) raise(attr, share);
}
// A percent value is a share, so 0.1 goes to raise() and adds a tenth, while a fixed value adds
// points.
void HeroValues::add(const AttrTriple& attr) {
    if (attr.Add == EAttrAdditionType::Percent) raise(attr.Attr, attr.Value);
    else add(attr.Attr, attr.Value);
}
void HeroValues::add(const std::vector<AttrTriple>& attrs) {
    for (auto& attr : attrs) add(attr);
}
// Reads the piece's stored MAttr, so the piece must have been worked out before its hero.
void HeroValues::add(const EquipInfo& piece) {
    add(piece.AttrInfo.MAttr);
    for (auto& hole : piece.GemList) add(qnGemTable[hole.GemTid].attr);
}

// Shares add up before they multiply: 200 points with shares of 0.1 and 0.05 give 200 * 1.15 =
// 230.
double HeroValues::total(int attr) const { return points_.at(attr) * (1 + shares_.at(attr)); }

// Attributes without points are listed too, in the order of their numbers, so two such lists can
// be compared place by place.
std::vector<AttrTriple> HeroValues::list() const {
    std::vector<AttrTriple> list;
    for (int attr = Attr::MinNum; attr <= Attr::MaxNum; ++attr)
        list.push_back({attr, EAttrAdditionType::Fixed, double(roundHalfUp(total(attr)))});
    return list;
}

double fightValueOfPoint(int attr) {
    if (attr < Attr::HP) return 0;  // they count through the attributes that follow from them
    return attr == Attr::HP ? 0.5 : attr <= Attr::MagicDefend ? 4 : 5;
}

// Sums the unrounded totals and rounds once, so the result can differ slightly from a sum over
// list().
std::int64_t HeroValues::fightValue() const {
    double sum = extra_;
    for (int attr = Attr::MinNum; attr <= Attr::MaxNum; ++attr) sum += total(attr) * fightValueOfPoint(attr);
    return roundHalfUp(sum);
}

// Each level adds the growth that the hero's window shows.
static void addGrowth(const HeroRow& row, const HeroBaseInfo& hero, HeroValues& values) {
    // The three rates multiply: with rates 1.5, 1.2 and 1, a growth of 2 at level 10 gives 2 * 1.8
    // * 10 = 36 points.
    double rate = qnHeroQualityTable(row.qualityId, hero.QualityLevel).mainAttrRate *
                  qnHeroStarUpgradeTable(hero.Star, 0).mainAttrRate * qnHeroRarityTable[row.rarity].rate;
    values.add(Attr::AGI, row.agiGrowth * rate * hero.Level);
    values.add(Attr::INT, row.intGrowth * rate * hero.Level);
    values.add(Attr::STR, row.strGrowth * rate * hero.Level);
}

// The same measures as in tools/content/hero_growth.py, which makes the enemies.
static void addWhatFollows(int heroType, int level, HeroValues& values) {
    constexpr double OwnPerRise = 12, AllPerRise = 22, Quick = 20;
    constexpr double FirstAttack = 120;  // above the enemies', or a beginner's few heroes would run out of rounds
    const double sturdy = heroType == EHeroType::STR ? 1.35 : heroType == EHeroType::INT ? 0.85 : 1;
    // These are totals with shares included, so whatever adds to the three main attributes must
    // have run before. An AGI hero with AGI 120, INT 50 and STR 50 has a rise of 220 / 22 = 10 and
    // an own rise of 120 / 12 = 10. That gives 120 + 110 = 230 attack, 400 + 950 = 1350 health and
    // 8 + 45 = 53 physical defence, before shares.
    const double rise = (values.total(Attr::AGI) + values.total(Attr::INT) + values.total(Attr::STR)) / AllPerRise;
    const double ownRise = values.total(heroType) / OwnPerRise;  // a hero type has the same number as its attribute
    values.add(heroType == EHeroType::INT ? Attr::MagicAttack : Attr::PhysicAttack, FirstAttack + ownRise * 11);
    values.add(Attr::HP, (400 + rise * 95) * sturdy);
    values.add(Attr::PhysicDefend, (8 + rise * 4.5) * sturdy);
    values.add(Attr::MagicDefend, (8 + rise * 4.2) * sturdy);
    values.add(Attr::Speed, 100 + (heroType == EHeroType::AGI ? Quick : 0));

    constexpr std::pair<int, double> PerLevel[] = {{Attr::Violent, 2}, {Attr::Tough, 1.5},      {Attr::Hit, 2},
                                                   {Attr::Dodge, 1.2}, {Attr::PierceDamage, 1}, {Attr::Block, 1},
                                                   {Attr::Speed, 2}};
    // Speed gets a second part here: an AGI hero at level 10 has 120 + 20 = 140 points.
    for (auto [attr, points] : PerLevel) values.add(attr, points * level);
}

static TeamShares teamSharesOf(const Player& player) {
    TeamShares team;
    for (int type : {EHeroType::AGI, EHeroType::INT, EHeroType::STR})
        for (TeamShare share : shares<TeamShare>()) share(player, type, team.ofType[type]);
    return team;
}

// Opens the slots and works out the worn pieces first, because the shares below may read them.
// Writes only to the hero it is given and marks nothing as changed; that is left to the caller.
static void workOut(HeroInfo& hero, const TeamShares& team) {
    const HeroRow& row = qnHeroTable[hero.HeroBaseInfo.TemplateId];
    openSlots(hero);
    for (auto& worn : hero.EquipList)
        if (worn.Equip) workOut(*worn.Equip);
    for (auto& worn : hero.MowenList)
        if (worn.Mowen) workOut(*worn.Mowen);

    // A copy, so that what this hero adds doesn't reach the next one of its type.
    HeroValues values = team.ofType.at(row.heroType);
    addGrowth(row, hero.HeroBaseInfo, values);
    // Has to stay between growth and what follows from it: a share that raises agility, say, then
    // also raises the health and attack derived from it.
    for (HeroShare share : shares<HeroShare>()) share(hero, values);
    addWhatFollows(row.heroType, hero.HeroBaseInfo.Level, values);
    hero.AttrList = values.list();
    hero.HeroBaseInfo.FV = values.fightValue();
}

// Works out the team's shares anew on each call and leaves the player as it is.
void workOut(const Player& player, HeroInfo& hero) { workOut(hero, teamSharesOf(player)); }

// A legend counts only once it has learned something.
static double legendValue(const Player& player) {
    double value = 0;
    for (auto& legend : player.read(g_GameData::FormationInfo).FormationList) {
        // Only the legend chosen in the battle layout counts.
        if (legend.FormationId != player.read(g_GameData::BattleLayout).FormationId) continue;
        for (auto& skill : legend.SkillList) {
            bool active = skill.Type == ESkillType::Active;
            // An active skill counts by its level and not at all at level 0; others count with
            // their full base. A base of 100 for a passive skill and 200 for an active one with
            // factor 1.5 make 100 + 300 = 400.
            double factor = !active ? 1 : skill.Level ? qnFormationActSkillUpgradeTable[skill.Level].fvFactor : 0;
            value += qnFormationSkillCsvTable[skill.SkillId].fvBase * factor;
        }
    }
    return value;
}

static std::int64_t teamValue(const Player& player) {
    std::int64_t value = roundHalfUp(legendValue(player));
    // Uses the stored FV, so the heroes must be up to date. An id in the layout without an owned
    // hero adds nothing.
    for (int id : player.read(g_GameData::BattleLayout).Layout)
        if (auto hero = player.findHero(id)) value += hero->HeroBaseInfo.FV;
    return value;
}

// Lists of different length are unequal, so a hero whose list is still empty gets its values.
static bool sameValues(const HeroInfo& a, const HeroInfo& b) {
    return a.HeroBaseInfo.FV == b.HeroBaseInfo.FV &&
           std::ranges::equal(a.AttrList, b.AttrList, {}, &AttrTriple::Value, &AttrTriple::Value);
}

void workOut(Player& player) {
    if (!player.data.touched()) return;
    // The lookup gives null for a piece that has been removed. For one that is now worn it marks
    // the wearer, which is why this loop comes before the one over heroes.
    for (auto& [type, id] : player.changed_.pieces) {
        if (auto piece = type == EResourceType::Equip ? player.equip(id) : nullptr) workOut(*piece);
        if (auto rune = type == EResourceType::Mowen ? player.rune(id) : nullptr) workOut(*rune);
    }

    TeamShares team = teamSharesOf(player);
    // Nothing to compare with yet, or a team share has changed: then unmarked heroes are checked
    // as well.
    bool forAll = !player.shares_ || *player.shares_ != team;
    for (auto& hero : player.read(g_GameData::HeroList)) {
        int id = hero->HeroBaseInfo.TemplateId;
        if (player.changed_.heroes.contains(id)) {
            workOut(*player.hero(id), team);
        } else if (forAll) {
            // Tried out on a copy, since hero() would mark the hero as changed and send it even if
            // its values stay the same.
            HeroInfo anew = *hero;
            workOut(anew, team);
            if (!sameValues(anew, *hero)) *player.hero(id) = std::move(anew);
        }
    }
    if (forAll) player.shares_ = std::make_shared<TeamShares>(std::move(team));
    // Compared through read() first, because role() marks the role as changed by the mere call.
    if (auto value = teamValue(player); value != player.read(g_GameData::RoleBaseInfo).FV) player.role().FV = value;
}
