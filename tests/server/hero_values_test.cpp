// A hero's attributes must grow as the screens promise.
#include "server/common/hero_values.h"

#include "game/common/tables/equip_tables.h"
#include "game/common/tables/hero_growth_tables.h"
#include "protocol/artifact.h"
#include "protocol/formation.h"
#include "protocol/hero_soul.h"
#include "protocol/treasure.h"
#include "server/common/things.h"
#include "tests/server/ask.h"

using Attr = EAttrType;
constexpr int Own = 1092;  // a strength hero of the lowest rarity

// AttrList is ordered by type and types start at 1, so type n stands at n - 1. This is the stored
// value: it follows a change of the hero only when workOut or an answer has worked it out.
static double attrOf(const Player& player, int attr) { return player.findHero(Own)->AttrList.at(attr - 1).Value; }

// Puts a new piece straight on the hero, past the bag, and adds it to those worn instead of
// replacing one.
static void wear(Player& player, int templateId) {
    EquipInfo piece = makeEquip(player.newId(), templateId);
    player.hero(Own)->EquipList.push_back({.EquipType = qnEquipTable[templateId].type, .Equip = makeRef(piece)});
}

TEST(HeroValues, EachWayToGrowGivesWhatItPromises) {
    struct Case {
        const char* way;
        int attr;
        // The expected value is before * (1 + share) + points: a share of 0.1 turns 200 into 220,
        // and with 10 points it would be 230.
        double points, share;
        void (*grow)(Player&);
    } cases[] = {
        {"ten levels", Attr::STR, 94, 0, [](Player& p) { p.hero(Own)->HeroBaseInfo.Level += 10; }},
        {"quality", Attr::STR, 0, qnHeroQualityTable(3, 3).mainAttrRate - 1,
         [](Player& p) { p.hero(Own)->HeroBaseInfo.QualityLevel = 3; }},
        {"star", Attr::AGI, 0, 0.1, [](Player& p) { p.hero(Own)->HeroBaseInfo.Star = 2; }},
        {"star level", Attr::Violent, 10, 0, [](Player& p) { p.hero(Own)->HeroBaseInfo.StarLevel = 1; }},
        {"fate", Attr::INT, 0, 0.1, [](Player& p) { p.hero(Own)->FateHeroList = {{2, 3}}; }},
        {"training", Attr::AGI, 25, 0, [](Player& p) { p.hero(Own)->Xiulian.AttrList[0].Value = 25; }},
        {"a weapon of level 11 with two stars and a gem", Attr::PhysicAttack, 40 * 1.1 + 30, 0,
         [](Player& p) {
             // EquipList[0] must be this weapon, so the hero has to start with nothing on.
             // Expected are 40 * 1.1 + 30 = 74 points.
             wear(p, 120001);
             EquipInfo& weapon = *p.hero(Own)->EquipList[0].Equip;
             weapon.Level = 11;
             weapon.Star = 2;
             weapon.GemList = {{1, 1, 110000}};
         }},
        {"rune", Attr::HP, 180, 0,
         [](Player& p) { p.hero(Own)->MowenList = {{.Mowen = makeRef(MowenInfo{.TemplateId = 40103})}}; }},
        {"soul", Attr::HP, 300, 0, [](Player& p) { p[g_GameData::HeroSoulInfo].HallList = {{3, {{1001, 2}}}}; }},
        {"treasure", Attr::PhysicDefend, 18 + 5, 0,
         [](Player& p) { p[g_GameData::TreasureInfo].HallList = {{3, {{3, 2}}}}; }},
        {"artifacts' fate", Attr::HP, 0, 0.008, [](Player& p) { p[g_GameData::ArtifactInfo].FateList = {{1, 2}}; }},
        {"tech", Attr::MagicDefend, 0, 0.2, [](Player& p) { p[g_GameData::FormationInfo].AttrPct = 0.2; }},
        {"frame", Attr::HP, 0, 0.01, [](Player& p) { p[g_GameData::HeadFrameList] = {3}; }},
    };
    for (auto& [way, attr, points, share, grow] : cases) {
        SCOPED_TRACE(way);
        // A new player for each case, so that the ways to grow do not add up.
        TestPlayer player;
        player.hero(Own)->HeroBaseInfo.Level = 50;
        // Works out the values for level 50 and hands out that change, so that the second answer
        // tells just what grow brought.
        answer(player, Changed{});
        const double before = attrOf(player, attr);
        const auto value = player.read(g_GameData::RoleBaseInfo).FV;
        // This writes plain data; the attributes follow when the next answer is made.
        grow(player);
        auto change = fromJson<Changed>(answer(player, Changed{}).text).DataChange.value();
        EXPECT_NEAR(attrOf(player, attr), before * (1 + share) + points, 1);
        ASSERT_TRUE(change.Hero && change.RoleBaseInfo) << "the answer tells it";
        EXPECT_GT(change.RoleBaseInfo->FV, value);
    }
}

TEST(HeroValues, ASuitNeedsAllSixAndAHallServesItsOwnType) {
    TestPlayer player;
    auto suitShare = [&] {  // the physical defence that the pieces don't account for
        HeroValues pieces;
        for (auto& worn : player.findHero(Own)->EquipList) pieces.add(*worn.Equip);
        workOut(player);
        return attrOf(player, Attr::PhysicDefend) - pieces.total(Attr::PhysicDefend);
    };
    const double bare = suitShare();
    // The share is checked before each piece goes on, so with none to five worn it must still be
    // the bare one, and the sixth brings the effect. The types from Weapon to Boots have to be
    // consecutive numbers.
    for (int type = EEquipType::Weapon; type <= EEquipType::Boots; ++type) {
        EXPECT_EQ(suitShare(), bare);
        wear(player, std::ranges::find_if(qnEquipTable, [&](auto& row) {
                         return row.type == type && row.quality == EQuality::Green && row.fits(EHeroType::STR);
                     })->id);
    }
    EXPECT_EQ(suitShare(), bare + qnEquipSuitTable(EHeroType::STR, EQuality::Green).effect.at(1).Value);

    // Forgets the new equipment, which would otherwise show up as a change of the hero.
    player.forgetChange();
    // This hall is for agility heroes and Own is a strength hero, so nothing about him may change.
    player[g_GameData::HeroSoulInfo].HallList = {{EHeroType::AGI, {{1010, 5}}}};
    EXPECT_FALSE(fromJson<Changed>(answer(player, Changed{}).text).DataChange->Hero);
}

TEST(HeroValues, APlainHeroIsAMatchForTheEnemiesOfHisLevel) {
    TestPlayer player;
    for (int id : {1011, 1010, 1012})
        for (int level : {1, 10, 40, 80}) {
            // This hero is never given to the player; workOut fills in his values where he is.
            HeroInfo hero = makeHero("", id);
            hero.HeroBaseInfo.Level = level;
            hero.HeroBaseInfo.QualityLevel = qnNpcShowTable[level].qualityLvl;
            workOut(player, hero);
            // Against an enemy with 1000 HP, the hero must have more than 900 and less than 2000.
            double ratio = hero.AttrList[Attr::HP - 1].Value / getNpcAttr(id, level)->a[Attr::HP - 1];
            EXPECT_TRUE(ratio > 0.9 && ratio < 2) << id << " at level " << level << ": " << ratio;
            // The stars that the table gives for this hero's FV must not exceed his own.
            EXPECT_LE(qnNpcShowTable[level].getStar(hero.HeroBaseInfo.FV), hero.HeroBaseInfo.Star)
                << "at level " << level;
        }
}
