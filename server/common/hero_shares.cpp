// What each way to grow adds to a hero: exactly what its screen promises.
#include "game/common/tables/equip_tables.h"
#include "game/common/tables/hero_rules.h"
#include "game/common/tables/player_tables.h"
#include "game/common/tables/relic_tables.h"
#include "protocol/artifact.h"
#include "protocol/formation.h"
#include "protocol/hero_soul.h"
#include "server/common/hero_values.h"

using Attr = EAttrType;

// Adds up all steps that the hero has passed, not just the last. Pairs compare the star first: a
// hero at star 3, level 2 gets every step of the lower stars and 3/1 and 3/2, but not 3/3. The
// rarity's rate scales each of them.
HERO_SHARE(starLevels) {
    const HeroBaseInfo& base = hero.HeroBaseInfo;
    double rate = qnHeroRarityTable[qnHeroTable[base.TemplateId].rarity].rate;
    for (auto& step : qnHeroStarUpgradeTable)
        if (std::pair(step.star, step.starLvl) <= std::pair(base.Star, base.StarLevel))
            values.add(step.attr[0], step.attr[1] * rate);
}

HERO_SHARE(fates) {
    for (auto& fate : hero.FateHeroList) values.raise(qnFateHeroTable[fate.FateId].attrType, getFateGrowth(fate.Star));
}

HERO_SHARE(training) { values.add(hero.Xiulian.AttrList); }

HERO_SHARE(skills) {
    constexpr int PerQuality = 20;
    // Slots that are locked or empty add nothing. A skill of quality 3 adds 60.
    for (auto& skill : hero.SkillList)
        if (skill.State == ESkillState::ActiveDefault || skill.State == ESkillState::ActiveSet)
            values.addFightValue(PerQuality * qnHeroSkillTable[skill.SkillId].quality);
}

// Six pieces make a suit, which has the quality of its poorest piece.
HERO_SHARE(equipment) {
    const int id = hero.HeroBaseInfo.TemplateId;
    // Starts at Max so that the first piece worn sets it.
    int pieces = 0, poorest = EQuality::Max;
    for (auto& worn : hero.EquipList) {
        if (!worn.Equip) continue;
        values.add(*worn.Equip);
        auto& row = qnEquipTable[worn.Equip->TemplateId];
        // A piece has an extra attribute for the heroes listed in its row, whatever else they
        // wear.
        if (std::ranges::count(row.fateHero, id)) values.add(row.fateAttr);
        ++pieces;
        poorest = std::min(poorest, worn.Equip->Quality);
    }
    // Boots, the last type, stands for the count of six. By now `poorest` is the quality of a real
    // piece; with five pieces there is no suit at all.
    if (pieces == EEquipType::Boots) values.add(qnEquipSuitTable(qnHeroTable[id].heroType, poorest).effect);
}

HERO_SHARE(runes) {
    for (auto& worn : hero.MowenList) {
        // An entry can be without a rune, which then adds nothing.
        if (!worn.Mowen) continue;
        values.add(worn.Mowen->MainAttr);
        for (auto& sub : worn.Mowen->SubAttrList) values.add(sub.SubAttr);
    }
}

TEAM_SHARE(souls) {
    for (auto& hall : player.read(g_GameData::HeroSoulInfo).HallList) {
        if (hall.HallType != heroType) continue;
        for (auto& soul : hall.HeroList) {
            // The table lists its points without naming attributes: the first is for HP, and the
            // others follow in the order of EAttrType. Reordering either would credit the wrong
            // ones.
            int attr = Attr::HP;
            for (int points : qnHeroSoulUpgradeTable(heroType, soul.Level).attr) values.add(attr++, points);
        }
    }
}

// The attribute that is raised by the buff of an artifact or of an artifacts' fate.
static int raisedBy(int buffId) {
    static const std::map<int, int> attrs{
        {31101, Attr::HP},           {31201, Attr::PhysicAttack}, {31202, Attr::MagicAttack},
        {31301, Attr::PhysicDefend}, {31302, Attr::MagicDefend},  {31303, Attr::Speed},
        {31304, Attr::Tough},        {31401, Attr::Violent},      {31402, Attr::PierceDamage},
        {31403, Attr::Block},        {50001, Attr::HP},           {50002, Attr::PhysicAttack},
        {50003, Attr::MagicAttack},  {50004, Attr::PhysicDefend}, {50005, Attr::MagicDefend},
        {50006, Attr::Speed},        {50007, Attr::Tough}};
    // 0 stands for a buff that isn't listed. A new artifact or fate with another buff needs an
    // entry above.
    return attrs.contains(buffId) ? attrs.at(buffId) : 0;
}

TEAM_SHARE(artifacts) {
    // The attributes for the points below, by position. `getArtifactAttributes` must keep to this
    // order and return no more than these five.
    constexpr int Order[] = {Attr::PhysicAttack, Attr::PhysicDefend, Attr::MagicAttack, Attr::MagicDefend, Attr::HP};
    auto& owned = player.read(g_GameData::ArtifactInfo);
    for (auto& artifact : owned.ArtifactList) {
        auto& row = qnArtifactTable[artifact.Id];
        auto points = getArtifactAttributes(row, artifact.Level, artifact.Star);
        for (std::size_t i = 0; i < points.size(); ++i) values.add(Order[i], points[i]);
        // Owning an artifact is enough: both its points and its buff count for the team.
        values.raise(raisedBy(row.buffId), row.bonusAt(artifact.Level));
    }
    // Fates give no points of their own, just the buff at their level.
    for (auto& fate : owned.FateList) {
        auto& row = qnArtifactFateTable[fate.FateId];
        values.raise(raisedBy(row.buffId), row.bonusAt(fate.Level));
    }
}

TEAM_SHARE(tech) { values.raiseAll(player.read(g_GameData::FormationInfo).AttrPct); }

TEAM_SHARE(frames) {
    // Every frame the player owns counts, not just one in use.
    for (int frame : player.read(g_GameData::HeadFrameList)) values.raiseAll(qnHeadFrameTable[frame].rate);
}

// Only fight value: the flag itself acts in battle.
TEAM_SHARE(flag) {
    // Only the flag in the battle layout counts, so three stars on it add 150 and other flags
    // nothing.
    constexpr int PerStar = 50;
    for (auto& flag : player.read(g_GameData::FlagList))
        if (flag->FlagId == player.read(g_GameData::BattleLayout).FlagId) values.addFightValue(PerStar * flag->Star);
}
