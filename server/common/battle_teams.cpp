// Creates the teams of a battle's record, from players and from the enemies' tables.
#include "engine/base/text.h"
#include "game/battle/buffs/buff_ids.h"
#include "game/battle/rules/targets.h"
#include "game/common/tables/hero_growth_tables.h"
#include "game/common/tables/skill_tables.h"
#include "protocol/formation.h"
#include "server/common/battles.h"
#include "server/common/hero_values.h"
#include "server/common/things.h"

// Each gem with a buff adds its own entry, so two equal gems give the buff twice. Empty equipment
// slots and gems without a buff add nothing.
static void addGemBuffs(const HeroInfo& hero, std::vector<BattleBuff>& buffs) {
    for (auto& worn : hero.EquipList) {
        if (!worn.Equip) continue;
        for (auto& hole : worn.Equip->GemList)
            if (int buff = qnGemTable[hole.GemTid].buffId) buffs.push_back({buff, qnHeroBuffTable[buff].param1});
    }
}

// Counts the worn runes of each suit first, then adds the suit's buffs. Three runes of a suit give
// buff2 alone, four give buff2 and buff4 together.
static void addRuneSuits(const HeroInfo& hero, std::vector<BattleBuff>& buffs) {
    std::map<int, int> runesOfSuit;
    for (auto& worn : hero.MowenList)
        if (worn.Mowen) ++runesOfSuit[qnMowenTable[worn.Mowen->TemplateId].suitId];
    for (auto [id, runes] : runesOfSuit) {
        const MowenSuitRow& suit = mowenSuitRecords[id];
        for (auto [needs, buff] : {std::pair(2, suit.buff2), std::pair(4, suit.buff4)})
            if (buff && runes >= needs)
                buffs.push_back({buff, qnHeroBuffTable[buff].param1, qnHeroBuffTable[buff].param2});
    }
}

// Copies a hero into the form that a battle record holds. Players' heroes and table enemies both
// pass through here. HeroId is only provisional, as numberHeroes replaces it when the battle is
// built.
static BattleHeroDetail fighterOf(const HeroInfo& hero, int slot) {
    const HeroBaseInfo& base = hero.HeroBaseInfo;
    BattleHeroDetail fighter{.HeroId = base.HeroId,
                             .TemplateId = base.TemplateId,
                             .AvatarId = base.AvatarId,
                             .Index = slot,
                             .Level = base.Level,
                             .Star = base.Star,
                             .QualityLevel = base.QualityLevel,
                             .FV = base.FV,
                             .Arms = {base.Arms.Type, base.Arms.Level, base.Arms.AbilityList},
                             .AttrList = hero.AttrList};
    for (auto& skill : hero.SkillList)
        fighter.SkillList.push_back({.Index = skill.Index, .SkillId = skill.SkillId, .State = skill.State});
    addGemBuffs(hero, fighter.BuffList);
    addRuneSuits(hero, fighter.BuffList);
    return fighter;
}

// A skill that isn't active counts as passive. ActSkill holds a single skill, so if several were
// active, the last would stay.
BattleFormation legendOf(const Player& player, int formationId) {
    auto& owned = player.read(g_GameData::FormationInfo).FormationList;
    auto used = std::ranges::find(owned, formationId, &FormationEntry::FormationId);
    if (used == owned.end()) return {};
    BattleFormation legend{.FormationId = used->FormationId, .Level = used->Level};
    for (auto& skill : used->SkillList) {
        LegendSkillInfo info{skill.SkillId, skill.Type, skill.Level};
        legend.SkillList.push_back(info);
        if (skill.Type == ESkillType::Active) legend.ActSkill = info;
        else legend.PasSkill.push_back(info);
    }
    return legend;
}

// The flag itself comes from the player's list, but ChangeTid comes from the line-up. Without a
// matching flag the result is an empty one.
static BattleFlag flagOf(const Player& player) {
    const BattleLayout& lineUp = player.read(g_GameData::BattleLayout);
    for (auto& flag : player.read(g_GameData::FlagList))
        if (flag->FlagId == lineUp.FlagId) return {flag->TemplateId, flag->Star, lineUp.ChangeTid};
    return {};
}

BattleTeam teamOf(const Player& player) { return teamOf(player, player.read(g_GameData::BattleLayout).Layout); }

BattleTeam teamOf(const Player& player, const std::vector<int>& layout) {
    BattleTeam team{.RoleBaseInfo = player.read(g_GameData::RoleBaseInfo),
                    .Formation = legendOf(player, player.read(g_GameData::BattleLayout).FormationId),
                    .Flag = flagOf(player)};
    // The position in the layout, counted from 1, becomes the hero's slot, and gaps stay gaps: {0,
    // 1092, 0} puts hero 1092 in slot 2. Entries beyond FieldSlots are ignored.
    for (int slot = 1; slot <= std::min(int(layout.size()), FieldSlots); ++slot) {
        const HeroInfo* hero = player.findHero(layout[slot - 1]);
        // A hero named twice in the layout fights only once, in the first of his slots.
        if (hero && !std::ranges::count(team.HeroList, layout[slot - 1], &BattleHeroDetail::TemplateId))
            team.HeroList.push_back(fighterOf(*hero, slot));
    }
    return team;
}

// `strength` doesn't affect speed and chances.
static HeroValues enemyValues(int templateId, int level, double strength) {
    HeroValues values;
    // Levels outside the table use its first or last row. A template without attributes is
    // refused.
    auto& row = need(getNpcAttr(templateId, std::clamp(level, 1, int(npcAttrRecords1.size()))));
    // Attribute numbers run one ahead of the row's array. Those up to MagicDefend are multiplied
    // by the strength, the later ones are taken as they are.
    for (int attr = EAttrType::MinNum; attr <= EAttrType::MaxNum; ++attr)
        values.add(attr, row.a[attr - 1] * (attr <= EAttrType::MagicDefend ? strength : 1));
    return values;
}

// Builds the enemy as an ordinary hero first, so that fighterOf can treat it like a player's. Its
// power is the one at strength 1 times the strength: 1000 at strength 1.2 shows as 1200.
static BattleHeroDetail enemyOf(int templateId, int slot, int level, double strength) {
    const HeroValues values = enemyValues(templateId, level, strength);
    // Only the lookup is clamped. The enemy still carries the level that was asked for.
    const NpcShowRow& show = qnNpcShowTable[std::clamp(level, 1, int(qnNpcShowTable.size()))];
    HeroInfo hero = makeHero("", templateId);
    HeroBaseInfo& base = hero.HeroBaseInfo;
    base.Level = level;
    base.QualityLevel = show.qualityLvl;
    // Speed and chances alone would make a crowd of weaklings look mighty.
    base.FV = roundHalfUp(double(enemyValues(templateId, level, 1).fightValue()) * strength);
    // Needs the power from the line above. The stars can only rise over what makeHero gave.
    base.Star = std::max(base.Star, show.getStar(base.FV));
    // Emptied before fighterOf copies the arms into the record.
    base.Arms.AbilityList.clear();
    hero.AttrList = values.list();
    openSlots(hero);
    return fighterOf(hero, slot);
}

// In half the time, players lose as many heroes and fights to them as to others, and see as many of their big skills.
static void makeBrisk(BattleTeam& team) {
    // An HP of 1000 becomes 400 and an attack of 200 becomes 300. Defence and the shown power stay
    // as they are.
    constexpr double Health = 0.4, Attack = 1.5, Morale = 40;
    for (BattleHeroDetail& enemy : team.HeroList)
        for (AttrTriple& attr : enemy.AttrList) {
            if (attr.Attr == EAttrType::HP) attr.Value = std::round(attr.Value * Health);
            if (attr.Attr == EAttrType::PhysicAttack || attr.Attr == EAttrType::MagicAttack)
                attr.Value = std::round(attr.Value * Attack);
        }
    team.BuffList.push_back({SideBuff::Morale, double(ETargetType::All), Morale});
}

BattleTeam enemyTeam(const LineUpRow& row) {
    BattleTeam team;
    RoleBaseInfo& leader = team.RoleBaseInfo;  // the boss, or else the last hero, as the line-up shows it
    for (int slot = 1; slot <= FieldSlots; ++slot) {
        // An empty place is skipped without moving the others up, so the later enemies keep their
        // slots.
        if (row.p[slot - 1] <= 0) continue;
        // The boss has a level of its own if bossLvl isn't 0, otherwise he shares the level of the
        // row.
        bool isBoss = slot == row.boss;
        auto& enemy = team.HeroList.emplace_back(
            enemyOf(row.p[slot - 1], slot, isBoss && row.bossLvl ? row.bossLvl : row.lv, row.diff));
        if (isBoss) enemy.State = EBattleHeroState::Boss;
        if (isBoss || !row.bossHero()) {
            leader.HeadId = leader.AvatarId = enemy.AvatarId;
            leader.Level = enemy.Level;
        }
        // The plain sum, which a diff above 1 raises further below. With half of the slots filled
        // the factor is the cube root of 2, so 10000 becomes 12599.
        leader.FV += enemy.FV;
    }
    // A few strong enemies are harder to beat than the sum of their powers tells.
    if (row.diff > 1) leader.FV = roundHalfUp(double(leader.FV) * std::cbrt(FieldSlots / double(team.HeroList.size())));
    if (row.brisk) makeBrisk(team);
    return team;
}

std::vector<BattleTeam> enemyWaves(const Table<LineUpRow>& table, const std::vector<int>& ids) {
    std::vector<BattleTeam> waves;
    for (int id : ids) waves.push_back(enemyTeam(table[id]));
    return waves;
}
