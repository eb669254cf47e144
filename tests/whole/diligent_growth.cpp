// How the player strengthens the heroes, and everything that supports all of them.
#include "game/common/tables/equip_tables.h"
#include "game/common/tables/formation_tables.h"
#include "game/common/tables/hero_growth_tables.h"
#include "game/common/tables/relic_tables.h"
#include "protocol/artifact.h"
#include "protocol/bar.h"
#include "protocol/compose.h"
#include "protocol/entry_of.h"
#include "protocol/equip.h"
#include "protocol/flag.h"
#include "protocol/hero_growth.h"
#include "protocol/hero_soul.h"
#include "protocol/legend.h"
#include "protocol/rune.h"
#include "protocol/smelt.h"
#include "protocol/treasure.h"
#include "tests/whole/diligent.h"

constexpr int Ten = 10;

// The order matters: a hero recruited now can join the team at once, and only the heroes of the
// team just chosen are raised.
void Diligent::grow() {
    recruit();
    chooseTeam();
    for (int hero : team_) raise(hero);
}

// Everything that supports the whole team.
void Diligent::raiseOthers() {
    raiseLegend();
    raiseRelics();
    raiseFlag();
    clearBags();
}

void Diligent::recruit() {
    // Parts of heroes the player already owns are left alone here.
    for (auto& part : std::vector(read(*stacksOf(EResourceType::HeroFrag))))
        if (!findHero(part.Id)) may(GS_Hero_Compose_Req{part.Id});
    may(GS_Bar_Draw_Req{EBarType::Normal, 1});  // the free draw
    repeat(GS_Bar_Draw_Req{EBarType::Normal, Ten});
    repeat(GS_Bar_Draw_Req{EBarType::Special, Ten});
    for (int bar : {EBarType::Normal, EBarType::Special}) repeat(GS_Bar_TargetAward_Req{bar});
}

// The six rarest heroes, preferring those that have been raised already.
void Diligent::chooseTeam() {
    std::vector<HeroBaseInfo> heroes;
    for (auto& hero : read(g_GameData::HeroList)) heroes.push_back(hero->HeroBaseInfo);
    // Compares rarity first, then membership in the present team, then stars and level. Among
    // equally rare heroes, a member with 3 stars beats a newcomer with 5, but a rarer newcomer
    // beats both. The negated id puts the lower one first, so that equal heroes always come out in
    // the same order. team_ is read here and may be cleared only after the sort.
    std::ranges::sort(heroes, std::greater(), [&](const HeroBaseInfo& hero) {
        int known = int(std::ranges::count(team_, hero.TemplateId));
        return std::tuple(qnHeroTable[hero.TemplateId].rarity, known, hero.Star, hero.Level, -hero.TemplateId);
    });
    // Also bounds the copy into the layout below. With fewer heroes than slots, the remaining
    // slots keep their initial value.
    heroes.resize(std::min<std::size_t>(heroes.size(), FieldSlots));
    team_.clear();
    for (auto& hero : heroes) team_.push_back(hero.TemplateId);

    std::vector<int> order = team_;  // heroes of strength in front
    // Stable, so that the ranking survives within both groups. team_ itself stays in order of
    // rank, which is also the order in which grow() spends on the heroes.
    std::ranges::stable_partition(order, [](int hero) { return qnHeroTable[hero].heroType == EHeroType::STR; });
    GS_Formation_SetLayout_Req line;
    std::ranges::copy(order, line.Layout.begin());
    may(line);
}

// ---- One hero

void Diligent::raise(int hero) {
    constexpr int AllLevels = 200, MostBreakthroughs = 5;
    const int pearl = itemsOfType[EItemType::HeroXiulian].front()->id;
    may(GS_Hero_LevelUpgrade_Req{hero, AllLevels});
    // Has to come before the quality upgrade, which uses up what is made here. It provides for the
    // next quality only; any further step of the repeat must be paid from stock.
    makeStones(hero);
    repeat(GS_Hero_QualityUpgrade_Req{hero});
    repeat(GS_Hero_StarUpgrade_Req{hero, 1});
    may(GS_Hero_EquipTakeon_Req{hero});
    may(GS_Hero_EquipUpgrade_Req{hero});
    may(GS_Hero_EquipGemSet_Req{hero, EGemSetType::Empty});
    // Each round puts in all the pearls there are and then tries to break through, even with no
    // pearls left. The first refusal ends it, and five rounds are the most.
    for (int times = 0; times < MostBreakthroughs; ++times) {
        if (int pearls = int(count(EResourceType::Item, pearl))) may(GS_Hero_XiulianUpgrade_Req{hero, pearls});
        if (!may(GS_Hero_XiulianTupo_Req{hero})) break;
    }
    for (auto& fate : qnFateHeroTable)
        if (fate.hid == hero) may(GS_Hero_FateActive_Req{hero, fate.id});
    // The hero must be owned, as findHero() is used unchecked; team_ holds only heroes from the
    // player's own list. Slots with nothing in them are skipped.
    for (auto& worn : std::vector(findHero(hero)->EquipList))
        if (worn.Equip) {
            EquipSlot slot{.SlotType = EEquipSlotType::Hero, .HeroTid = hero, .EquipId = worn.Equip->EquipId};
            repeat(GS_Equip_HoleOpen_Req{slot});
            repeat(GS_Equip_StarUpgrade_Req{slot});
        }
    wearRunes(hero);
}

// Three stones of one grade make one of the next.
void Diligent::makeStones(int hero) {
    constexpr int Tries = 3;
    // Never negative: with 5 needed, 3 in stock give 2, and 8 in stock give 0.
    auto lacks = [&](int item, std::int64_t count) {
        return std::max<std::int64_t>(count - this->count(EResourceType::Item, item), 0);
    };
    // A count of 0 sends no request and yields false.
    auto make = [&](int item, std::int64_t count) { return count && may(GS_Bag_ItemCompose_Req{item, int(count)}); };
    auto& next = qnHeroQualityTable(qnHeroTable[hero].qualityId, findHero(hero)->HeroBaseInfo.QualityLevel + 1);
    // Only costs of type Item can be made. If 4 are needed and 1 is there, 3 are asked for; once
    // they are made nothing is lacking and the tries end. Lower stones that are short are composed
    // first, but nothing is prepared below those.
    for (auto& part : next.costList)
        for (int tries = 0; part.Type == EResourceType::Item && tries < Tries && lacks(part.Id, part.Count); ++tries) {
            for (auto& lower : qnItemTable[part.Id].itemCompose) make(lower[0], lacks(lower[0], lower[1]));
            if (!make(part.Id, lacks(part.Id, part.Count))) break;
        }
}

void Diligent::wearRunes(int hero) {
    // An empty place counts as quality 0, so that any rune of a higher quality replaces it.
    auto qualityOf = [](const Ref<MowenInfo>& rune) { return rune ? qnMowenTable[rune->TemplateId].quality : 0; };
    const MowenSlot on{.SlotType = EEquipSlotType::Hero, .HeroTid = hero};
    for (auto& rune : std::vector(read(g_GameData::MowenList))) {
        auto& row = qnMowenTable[rune->TemplateId];
        // Looked up again for each rune, as the one before may just have been put on. Of three
        // runes of one type with qualities 3, 5 and 4, the first two are worn in turn and the last
        // is passed over. Equal quality doesn't replace.
        auto* worn = entryOf(findHero(hero)->MowenList, &HeroMowenInfo::MowenType, row.type);
        if (row.fits(qnHeroTable[hero].heroType) && (!worn || qualityOf(worn->Mowen) < row.quality))
            may(GS_Hero_MowenWear_Req{{.SlotType = EEquipSlotType::Bag, .MowenId = rune->MowenId}, on});
    }
    // Read again after the changes above, so that only runes that stay on are upgraded.
    for (auto& worn : std::vector(findHero(hero)->MowenList))
        if (worn.Mowen)
            repeat(GS_Mowen_LevelUpgrade_Req{
                {.SlotType = EEquipSlotType::Hero, .HeroTid = hero, .MowenId = worn.MowenId}});
}

// Turns what nobody wears into souls and dust.
void Diligent::clearBags() {
    constexpr std::size_t FewPieces = 20, FewRunes = 60, MostAtOnce = 100;
    // Comes first, so that pieces composed here are already among those looked through for
    // melting.
    for (auto& part : std::vector(read(*stacksOf(EResourceType::EquipFrag))))
        if (part.Count >= qnEquipQualityTable[qnEquipTable[part.Id].quality].composeFragNum)
            repeat(GS_Equip_Compose_Req{part.Id});
    // Red and better pieces are kept. With 20 or fewer others nothing is melted, with 21 all of
    // them are, and beyond 100 the rest waits for another call.
    GS_Smelt_EquipMeltConfirm_Req pieces;
    for (auto& piece : read(g_GameData::EquipList))
        if (piece->Quality < EQuality::Red && pieces.EquipList.size() < MostAtOnce)
            pieces.EquipList.push_back(piece->EquipId);
    if (pieces.EquipList.size() > FewPieces) may(pieces);
    GS_Bag_MowenDecompose_Req runes;
    // Takes runes of every quality, so wearRunes() must have had its pick before. visit() ensures
    // that by calling grow() ahead of raiseOthers().
    for (auto& rune : read(g_GameData::MowenList)) runes.MowenList.push_back(rune->MowenId);
    if (runes.MowenList.size() > FewRunes) may(runes);
}

// ---- For the whole team

void Diligent::raiseLegend() {
    for (auto& legend : qnFormationCsvTable) may(GS_Formation_Activate_Req{legend.id});
    // Levels are raised until refused, then one grade is tried, and if that works the levels go
    // on. Both must be refused in the same round to end this.
    while (may(GS_Formation_LevelUpgrade_Req{FirstFormation}) || may(GS_Formation_GradeUpgrade_Req{FirstFormation})) {
    }
    repeat(GS_Formation_ActSkillLevel_Req{FirstFormation});
}

void Diligent::raiseRelics() {
    for (auto& hero : std::vector(read(g_GameData::HeroList)))
        may(GS_HeroSoul_Activate_Req{hero->HeroBaseInfo.TemplateId});
    for (int hall : {EHeroType::AGI, EHeroType::INT, EHeroType::STR}) may(GS_HeroSoul_UpgradeAll_Req{hall});
    may(GS_Treasure_ActivateAll_Req{});
    may(GS_Treasure_LevelUpgradeAll_Req{});
    for (auto& props : std::vector(read(*stacksOf(EResourceType::Props))))
        if (std::ranges::count(qnArtifactTable, props.Id, &ArtifactRow::propsId))
            may(GS_Bag_ArtifactActive_Req{props.Id});
    // Read after the activations above, so that a new artifact is raised in the same call.
    for (auto& own : std::vector(read(g_GameData::ArtifactInfo).ArtifactList)) {
        repeat(GS_Artifact_LevelUpgrade_Req{own.Id});
        repeat(GS_Artifact_StarUpgrade_Req{own.Id});
    }
    for (auto& fate : qnArtifactFateTable) {
        may(GS_Artifact_FateActive_Req{fate.id});
        repeat(GS_Artifact_FateUpgrade_Req{fate.id});
    }
}

// Feeds other flags to the best one, if there are enough for its next star.
void Diligent::raiseFlag() {
    auto flags = read(g_GameData::FlagList);
    if (flags.empty()) return;
    // Among flags with equally many stars, the first in the list is the one to be fed.
    auto best = std::ranges::max_element(flags, {}, [](auto& flag) { return flag->Star; });
    auto* step = flagStarRecords.getRecord((*best)->Star);
    GS_Flag_StarUpgrade_Req request{(*best)->FlagId};
    // With a costNum of 3 and five flags that fit, the first three in list order are given.
    // Without a record for the present star none are. The request is sent even if the list is
    // short or empty.
    for (auto& other : flags)
        if (step && other != *best && step->takes(**best, *other) && std::ssize(request.CostList) < step->costNum)
            request.CostList.push_back(other->FlagId);
    may(request);
}
