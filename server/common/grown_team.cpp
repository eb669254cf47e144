/*
 * Builds a believable team without any play behind it. `pickHeroes` draws a line-up; `growTeam`
 * then takes its heroes one by one through `raise`, `teach`, `dress` and, from a certain level,
 * `giveRunes`, and finishes with a flag and a legend. The player's level sets what is possible,
 * and `polish` how much of it has been done. `raise` has to come first, because it sets the hero's
 * level that `dress` reads.
 */
#include "server/common/grown_team.h"

#include "engine/base/random.h"
#include "game/common/foundation/any_of.h"
#include "game/common/tables/equip_tables.h"
#include "game/common/tables/formation_tables.h"
#include "game/common/tables/function_tables.h"
#include "game/common/tables/hero_growth_tables.h"
#include "game/common/tables/skill_tables.h"
#include "protocol/formation.h"
#include "server/common/things.h"

constexpr int RunesFrom = 25, LegendsFrom = 8;  // role levels at which the campaign usually unlocks them

// Draws one of the rows that fit, or returns null if there is none.
template <class Row, class Fits>
static const Row* pickRow(const Table<Row>& table, Fits fits) {
    std::vector<const Row*> rows;
    for (const Row& row : table)
        if (fits(row)) rows.push_back(&row);
    return rows.empty() ? nullptr : anyOf(rows);
}

// Takes `unlockVal` as a role level, so it suits only functions that are unlocked that way.
static bool opensBy(int function, int level) { return level >= qnFunctionUnlockTable[function].unlockVal; }
// Rounds down: half of 5 is 2. Callers that need at least 1 see to it themselves.
static int partOf(int whole, double polish) { return int(whole * polish); }

std::vector<int> pickHeroes(int level) {
    constexpr int LevelsPerRarity = 25;
    static const Group ofRarity{qnHeroTable, &HeroRow::rarity};
    std::vector<int> lineUp(FieldSlots);
    int count = std::min(level, FieldSlots);
    // Low levels fill the slots in this order: a level 3 team has heroes in slots 2, 5 and 1, and
    // 0 in the others.
    for (int slot : {2, 5, 1, 3, 4, 6}) {
        if (count-- == 0) break;
        // At level 60 the heroes are two steps above R, and those in slots 2 and 5 three, but
        // never above SSR.
        int rarity = std::min(ERarityType::R + level / LevelsPerRarity + (slot == 2 || slot == 5), ERarityType::SSR);
        auto& heroes = ofRarity[rarity];
        const HeroRow* hero;
        // Draws again until the hero is released and not yet in the line-up. Each rarity therefore
        // needs enough released heroes, or this wouldn't end.
        do hero = anyOf(heroes);
        while (!hero->released() || std::ranges::count(lineUp, hero->id));
        lineUp[slot - 1] = hero->id;
    }
    return lineUp;
}

static void raise(HeroInfo& hero, int level, double polish) {
    HeroBaseInfo& base = hero.HeroBaseInfo;
    const HeroRow& row = qnHeroTable[base.TemplateId];
    const HeroRarityRow& rarity = qnHeroRarityTable[row.rarity];
    base.Level = level;
    // Climbs to the highest quality whose required hero level has been reached, and stops at the
    // first that asks for more.
    int allowed = 1;
    while (allowed < rarity.qualityMax && qnHeroQualityTable(row.qualityId, allowed + 1).heroLvl <= level) ++allowed;
    // Even with no polish, three quarters are done: of 8 allowed steps, 6 at polish 0 and all 8 at
    // 1.
    base.QualityLevel = std::max(partOf(allowed, (3 + polish) / 4), 1);
    // Squaring makes stars rarer than the rest: with 4 steps between the first and the highest
    // star, a polish of 0.5 adds just 1.
    base.Star = rarity.star + partOf(rarity.starMax - rarity.star, polish * polish);
    if (opensBy(EFuncType::HeroXiulian, level)) {
        // At most half the hero's level: level 60 with a polish of 0.5 gives 15.
        hero.Xiulian.Level = std::max(partOf(level / 2, polish), 1);
        for (auto& attr : hero.Xiulian.AttrList)
            attr.Value = qnHeroXiulianUpgradeTable(row.rarity, hero.Xiulian.Level).attrMax / 2;
    }
    openSlots(hero);
}

// Leaves the last slot free.
static void teach(HeroInfo& hero) {
    static const auto skills = getSkillList();
    auto slot = std::ranges::find(hero.SkillList, ESkillState::ActiveUnset, &HeroSkillInfo::State);
    if (slot == hero.SkillList.end() || slot + 1 == hero.SkillList.end()) return;
    const HeroSkillRow& skill = *anyOf(skills);
    bool known = std::ranges::count(hero.SkillList, skill.id, &HeroSkillInfo::SkillId);
    // There is a single draw. If the skill is known already, has no `propsId` or doesn't fit the
    // hero, the slot stays empty, so teams differ in this too.
    if (known || !skill.propsId || !skill.fits(qnHeroTable[hero.HeroBaseInfo.TemplateId].heroType)) return;
    slot->SkillId = skill.id;
    slot->State = ESkillState::ActiveSet;
}

static void setGems(EquipInfo& piece, int gemLevel) {
    constexpr int Holes = 2;
    // Holes open in order, so the first one that asks for a higher piece level ends the loop.
    for (int index = 1; index <= Holes && qnEquipHoleTable(1, index).lvl <= piece.Level; ++index)
        if (auto gem = pickRow(qnGemTable, [&](auto& row) { return row.type == gemLevel; }))
            piece.GemList.push_back({.Index = index, .Shape = gem->gemShape, .GemTid = gem->id});
}

static void dress(Player& player, HeroInfo& hero, int late, double polish) {
    constexpr int FirstSuit = 24, LevelsPerQuality = 22, MostStars = 5;
    const int level = hero.HeroBaseInfo.Level, heroType = qnHeroTable[hero.HeroBaseInfo.TemplateId].heroType;
    // Level 70 with `late` at 4 gives three steps above Green, with 5 only two. If `late` exceeds
    // the level by less than 22, the division still gives 0, hence Green.
    const int quality = EQuality::Green + (level - late) / LevelsPerQuality;
    // Boots is the last of the six types, so it also serves as their count. At level 12 the hero
    // has 3 pieces, or 2 if 12 levels late; all six come at level 24 plus `late`.
    const int pieces = std::min(EEquipType::Boots * level / (FirstSuit + late), EEquipType::Boots);
    for (int type = EEquipType::Weapon; type <= pieces; ++type) {
        auto row = pickRow(qnEquipTable,
                           [&](auto& row) { return row.type == type && row.quality == quality && row.fits(heroType); });
        // A type without a fitting row is left bare.
        if (!row) continue;
        EquipInfo piece = makeEquip(player.newId(), row->id);
        piece.Level = std::max(partOf(level, (3 + polish) / 4), 1);
        if (quality >= EQuality::Red && piece.Level >= getStarUpLimitLevel()) piece.Star = partOf(MostStars, polish);
        if (type == EEquipType::Weapon) setGems(piece, 1 + partOf(EGemType::MaxNum - 1, polish + 0.15));
        hero.EquipList.push_back({.EquipType = type, .EquipId = piece.EquipId, .Equip = makeRef(piece)});
    }
}

// Four runes of one suit, as far as the hero can wear them.
static void giveRunes(Player& player, HeroInfo& hero, double polish) {
    constexpr int MostLevels = 15, Suits = 9;
    // The suit is drawn once for each hero. While a `Seeded` exists the draw comes from its seed,
    // so adding or moving one changes the teams that follow.
    const int heroType = qnHeroTable[hero.HeroBaseInfo.TemplateId].heroType, suit = random(1, Suits);
    // A polish of 0.5 gives one step above Purple and, below, level 8; full polish gives two steps
    // and level 16.
    const int quality = EQuality::Purple + partOf(2, polish);
    for (auto& row : qnMowenTable) {
        if (row.suitId != suit || row.quality != quality || !row.fits(heroType) || hero.MowenList.size() == 4) continue;
        MowenInfo rune = makeRune(player.newId(), row.id);
        rune.Level = 1 + partOf(MostLevels, polish);
        rune.New = false;
        hero.MowenList.push_back({.MowenType = row.type, .MowenId = rune.MowenId, .Mowen = makeRef(rune)});
    }
}

static void giveFlag(Player& player) {
    auto row = pickRow(qnFlagTable, [](auto& row) { return !row.change; });
    player.give({{EResourceType::Flag, row->id, 1}}, false);
    // The new flag is expected at the end of the list, so this must follow the gift. FlagId is the
    // player's own piece, while FlagTid is its row in the table.
    player[g_GameData::BattleLayout].FlagId = player.read(g_GameData::FlagList).back()->FlagId;
    player.role().FlagTid = row->id;
}

void giveLegend(Player& player, int formationId, int level) {
    constexpr int LevelsPerSkillLevel = 8;
    const FormationRow& row = qnFormationCsvTable[formationId];
    FormationInfo& info = player[g_GameData::FormationInfo];
    // An existing legend of this formation is replaced, not raised.
    std::erase_if(info.FormationList, [&](auto& legend) { return legend.FormationId == formationId; });
    auto& legend = info.FormationList.emplace_back();
    legend.FormationId = formationId;
    legend.Level = level;
    legend.Grade = 1;
    while (auto grade = qnFormationGradeCsvTable.getRecord(formationId, legend.Grade + 1)) {
        // The grade rises while its own `lvl` is below the legend's level. If grades 1 and 2 have
        // 10 and 20, a level 20 legend stops at grade 2.
        if (qnFormationGradeCsvTable(formationId, legend.Grade).lvl >= level) break;
        legend.Grade = grade->grade;
    }
    legend.SkillList.push_back(
        {.SkillId = row.actSkill, .Type = ESkillType::Active, .Level = level / LevelsPerSkillLevel});
    // Comes after the list is complete, since it works on the whole record.
    workOut(info);
    player[g_GameData::BattleLayout].FormationId = formationId;
}

// `late` is either empty or at least as long as `lineUp`, as it is read by slot. Heroes that the
// player already has are raised too, not given again.
void growTeam(Player& player, const std::vector<int>& lineUp, double polish, const std::vector<int>& late) {
    const int level = player.level();
    player[g_GameData::BattleLayout].Layout = lineUp;
    for (std::size_t slot = 0; slot < lineUp.size(); ++slot) {
        const int id = lineUp[slot];
        if (!id) continue;
        if (!player.findHero(id)) player.give({{EResourceType::Hero, id, 1}}, false);
        HeroInfo& hero = *player.hero(id);
        raise(hero, level, polish);
        teach(hero);
        dress(player, hero, late.empty() ? 0 : late[slot], polish);
        if (level >= RunesFrom) giveRunes(player, hero, polish);
    }
    if (opensBy(EFuncType::Flag, level)) giveFlag(player);
    int legend = level < LegendsFrom ? FirstFormation : pickRow(qnFormationCsvTable, [](auto&) { return true; })->id;
    // At least 1, even without polish; level 40 with a polish of 0.5 gives 20.
    giveLegend(player, legend, std::max(partOf(level, polish), 1));
}
