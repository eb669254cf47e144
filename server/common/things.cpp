/*
 * Builds heroes, equipment, runes and flags from their table rows, and works out the values that
 * follow from them. The functions that make a thing first fill in what the tables give, then call
 * openSlots or workOut for the rest. These can run again on a thing that has changed, since they
 * overwrite what they derived before and leave other fields alone. Chance comes in with the extra
 * attributes of runes and the draws from boxes.
 */
#include "server/common/things.h"

#include "engine/base/random.h"
#include "game/common/foundation/any_of.h"
#include "game/common/tables/equip_rules.h"
#include "game/common/tables/formation_tables.h"
#include "game/common/tables/hero_growth_tables.h"
#include "game/common/tables/skill_tables.h"
#include "protocol/skill.h"
#include "server/common/hero_values.h"
#include "server/common/lottery.h"

// Each hero has one permanent ability, in the grade of its arms.
static std::vector<int> abilitiesOf(const HeroRow& hero) {
    static const Group ofGrade{qnHeroAbilityOtherTable, &HeroAbilityRow::quality};
    auto& abilities = ofGrade[EQuality::Blue + hero.armsLevel];
    // Without this, the remainder below would divide by zero.
    if (abilities.empty()) return {};
    // The choice depends on the avatar alone, so a hero gets the same ability each time: avatar 7
    // with three abilities takes index 1, the second.
    return {abilities[std::size_t(hero.avatarId) % abilities.size()]->id};
}

HeroInfo makeHero(GivenId id, int templateId) {
    const HeroRow& row = qnHeroTable[templateId];
    const HeroRarityRow& start = qnHeroRarityTable[row.rarity];
    HeroInfo hero;
    hero.HeroBaseInfo = {.HeroId = std::move(id),
                         .TemplateId = templateId,
                         .AvatarId = row.avatarId,
                         .QualityLevel = start.qualityLvl,
                         .Star = start.star,
                         .Arms = {.Type = row.armsType, .Level = row.armsLevel, .AbilityList = abilitiesOf(row)}};
    for (int attr : {EAttrType::AGI, EAttrType::INT, EAttrType::STR})
        hero.Xiulian.AttrList.push_back({attr, EAttrAdditionType::Fixed, 0});
    // Comes last, because it reads the template, quality level and stars set above.
    openSlots(hero);
    return hero;
}

void openSlots(HeroInfo& hero) {
    HeroBaseInfo& base = hero.HeroBaseInfo;
    const HeroRow& row = qnHeroTable[base.TemplateId];
    base.Quality = qnHeroQualityTable(row.qualityId, base.QualityLevel).quality;
    // Keeps the slots that are already there, with their states, and adds blank ones if the row
    // has more.
    hero.SkillList.resize(row.skillId.size());
    for (std::size_t i = 0; i < row.skillId.size(); ++i) {
        HeroSkillInfo& slot = hero.SkillList[i];
        bool open = base.QualityLevel >= row.skillLvl[i];
        // An open slot in this state keeps its skill. All others are written anew from the row,
        // also when this runs again.
        if (open && slot.State == ESkillState::ActiveSet) continue;
        slot.Index = int(i) + 1;
        slot.SkillId = row.skillId[i];
        // With quality level 3 and required levels 1, 3 and 5, the first two slots are open. An
        // open slot whose row has skill 0 stays unset.
        slot.State = !open          ? ESkillState::UnActive
                     : slot.SkillId ? ESkillState::ActiveDefault
                                    : ESkillState::ActiveUnset;
    }
    auto inherit = heroSkillInherits.getRecord(base.TemplateId);
    // END is final and is left as it is. A hero without an inheritance row gets NO.
    if (hero.SkillInherit != ECommonState::END)
        hero.SkillInherit = inherit && base.Star >= inherit->star ? ECommonState::YES : ECommonState::NO;
}

EquipInfo makeEquip(std::string id, int templateId) {
    EquipInfo piece{.EquipId = std::move(id), .TemplateId = templateId, .Quality = qnEquipTable[templateId].quality};
    workOut(piece);
    return piece;
}

// Fixed values become whole numbers, so 12.5 gives 13. Other kinds of addition keep their
// fraction.
static AttrTriple grown(const AttrGrowth& growth, int level) {
    double value = growth.at(level);
    return {growth.attr, growth.add, growth.add == EAttrAdditionType::Fixed ? double(roundHalfUp(value)) : value};
}

void workOut(EquipInfo& piece) {
    // Assigning a new AttrInfo also empties the main attributes, which would otherwise pile up
    // with each run.
    piece.AttrInfo = {.Addition = SharePerLink * isAddition(piece.GemList)};
    for (auto [attr, value] : calEquipMainList(piece, piece.Level, piece.Star))
        piece.AttrInfo.MAttr.push_back({attr, EAttrAdditionType::Fixed, double(roundedUp(value))});
    // The fight value is taken last, from the piece with its new attributes.
    HeroValues values;
    values.add(piece);
    piece.FV = values.fightValue();
}

MowenInfo makeRune(std::string id, int templateId) {
    MowenInfo rune{.MowenId = std::move(id), .TemplateId = templateId, .New = true};
    workOut(rune);
    // One extra attribute for each step of quality from Purple up: none below Purple, two for one
    // step above it. Each roll sees the earlier ones, so no attribute comes twice.
    for (int quality = EQuality::Purple; quality <= qnMowenTable[templateId].quality; ++quality)
        rune.SubAttrList.push_back(rollSubAttr(rune));
    return rune;
}

void workOut(MowenInfo& rune) {
    auto& main = qnMowenTable[rune.TemplateId].mainAttr;
    if (!main.empty()) rune.MainAttr = grown(main.front(), rune.Level);
}

SubAttrInfo rollSubAttr(const MowenInfo& rune) {
    constexpr int Worth = 15, ExcellentOneIn = 5;  // Worth: fight value per step of the rune's quality
    std::vector<int> free;
    for (int attr = EAttrType::HP; attr <= EAttrType::MaxNum; ++attr)
        if (std::ranges::none_of(rune.SubAttrList, [&](auto& has) { return has.SubAttr.Attr == attr; }))
            free.push_back(attr);
    need(!free.empty());
    SubAttrInfo sub;
    sub.Excellence = random(1, ExcellentOneIn) == 1;
    int attr = anyOf(free);
    double worth = Worth * qnMowenTable[rune.TemplateId].quality * (sub.Excellence ? 1.5 : 1);
    // The worth is turned into points and rounded up. An excellent attribute on a rune of quality
    // 4 is worth 15 * 4 * 1.5 = 90, so at 4 per point it gets 22.5, rounded to 23.
    sub.SubAttr = {attr, EAttrAdditionType::Fixed, std::ceil(worth / fightValueOfPoint(attr))};
    return sub;
}

AwardInfo drawFromBox(int pid) {
    // The draw gives a pointer to a row, from which the award is copied.
    auto pool = getRandBoxPool(pid);
    auto* drawn = drawLot(pool, &RandBoxRow::weight);
    return {drawn->type, drawn->id, drawn->count};
}

FlagInfo makeFlag(std::string id, int templateId) {
    return {.FlagId = GivenId(std::move(id), true),
            .TemplateId = templateId,
            .Star = qnFlagTable[templateId].initStar,
            .New = true};
}

void workOut(FormationInfo& legends) {
    constexpr double SharePerLevel = 0.001;
    // The total is built anew on each run, or it would grow every time.
    legends.AttrPct = 0;
    for (auto& legend : legends.FormationList) {
        for (int skill : qnFormationCsvTable[legend.FormationId].pasSkill) {
            // Skills are only added, and one already in the list is not added twice.
            bool known = std::ranges::count(legend.SkillList, skill, &FormationSkillEntry::SkillId);
            if (!known && qnFormationSkillCsvTable[skill].unlock <= legend.Level)
                legend.SkillList.push_back({.SkillId = skill, .Type = ESkillType::Passive});
        }
        // Level 1 adds nothing. Legends of level 11 and 21 add 0.01 and 0.02, together 0.03.
        legend.AttrPct = SharePerLevel * (legend.Level - 1);
        legends.AttrPct += legend.AttrPct;
    }
}
