/*
 * Checks what the hero, fragment, formation and flag handlers conclude from the player's data.
 * Each test fills the global g_GameData, either as JSON through enter() or list by list through
 * edit(), and then asks a handler reached through g_Self. Most limits are read from the game's
 * tables, so the cases lie just at and just below them and move along when a table changes. The
 * formation is filled only when it is told that the game has been entered, so a test of it has to
 * go through enter().
 */
#include "game/heroes/collection/hero_handler.h"

#include "engine/base/format.h"
#include "game/common/foundation/self_role.h"
#include "game/common/tables/equip_tables.h"
#include "game/common/tables/function_tables.h"
#include "game/common/tables/hero_growth_tables.h"
#include "game/common/tables/skill_tables.h"
#include "game/heroes/collection/formation_handler.h"
#include "game/heroes/flags/flag_handler.h"
#include "tests/expect.h"

namespace {
// The handlers and the data are global and outlive a test, so both are cleared away after each
// one. Otherwise heroes of one test would show up in the next.
class HeroTest : public testing::Test {
protected:
    HeroTest() { g_Self::create(); }
    ~HeroTest() override {
        g_GameData::own.clear();
        g_Self::free();
    }
    // Clears first, so that whatever the JSON leaves out is empty instead of left over from an
    // earlier call.
    void enter(const char* data) {
        g_GameData::own.clear();
        g_GameData::own.read(fromJson<Json>(data));
        g_Self::kFormation->onAfterEnterGame();
    }
};
}

TEST_F(HeroTest, TheLineUpIsTheServers) {
    int told = 0;
    Listeners listeners;
    listeners.on(Event_Update_Formation, [&] { ++told; });
    enter(R"({"BattleLayout": {"Layout": [1003, 0, 1001, 1002, 9999, 0, 1010]},
              "HeroList": [{"HeroBaseInfo": {"TemplateId": 1001, "FV": 5}}, {"HeroBaseInfo": {"TemplateId": 1002, "FV": 7}},
                           {"HeroBaseInfo": {"TemplateId": 1003, "FV": 5}}, {"HeroBaseInfo": {"TemplateId": 1010, "FV": 9}}]})");
    // The layout has seven entries but there are six slots, so 1010 falls away and is missing from
    // the team in spite of the highest FV. The unowned 9999 keeps its slot but isn't in the team
    // either.
    EXPECT_EQ(g_Self::kFormation->slots, (qnFormationHandler::Slots{1003, 0, 1001, 1002, 9999, 0}));
    std::vector<int> team;
    for (auto& hero : g_Self::kHeroHandler->getWorkHeros()) team.push_back(hero->HeroBaseInfo.TemplateId);
    // 1002 leads with FV 7; 1003 and 1001 both have 5.
    EXPECT_EQ(team, (std::vector{1002, 1003, 1001}));  // higher ids first among equals, and only owned heroes
    enter("{}");
    EXPECT_EQ(g_Self::kFormation->slots, qnFormationHandler::Slots{});
    // One event for each entry, the empty one included.
    EXPECT_EQ(told, 2);
}

TEST_F(HeroTest, ASkillCanBePassedOnOnce) {
    auto& offer = *heroSkillInherits.begin();
    auto& lock = qnFunctionUnlockTable[EFuncType::SkillInherit];
    // The cases use unlockVal as a role level, which is right only for this kind of lock.
    ASSERT_EQ(lock.unlockType, EUnlockType::RoleLevel);
    struct Case {
        int hero, star, state, level;
        bool can;
    };
    // The star must be at least the offer's, and the state may be NO or YES but not END. One role
    // level too few also forbids it, and the id -1 has no offer even with nine stars.
    for (auto [hero, star, state, level, can] : {Case{offer.id, offer.star, ECommonState::NO, lock.unlockVal, true},
                                                 {offer.id, offer.star + 1, ECommonState::YES, lock.unlockVal, true},
                                                 {offer.id, offer.star - 1, ECommonState::NO, lock.unlockVal, false},
                                                 {offer.id, offer.star, ECommonState::END, lock.unlockVal, false},
                                                 {offer.id, offer.star, ECommonState::NO, lock.unlockVal - 1, false},
                                                 {-1, 9, ECommonState::NO, lock.unlockVal, false}}) {
        g_GameData::RoleBaseInfo.edit().Level = level;
        g_GameData::HeroList.edit() = {
            makeRef(HeroInfo{.HeroBaseInfo = {.TemplateId = hero, .Star = star}, .SkillInherit = state})};
        EXPECT_EQ(g_Self::kHeroHandler->skillCanActive(), can)
            << hero << " with " << star << " stars, " << state << ", " << level;
    }
}

TEST_F(HeroTest, FragmentsAndSoulsSummonANewHero) {
    constexpr int Hero = 1003;
    auto [frag, soul] = getHeroComposeNeed(Hero);
    // Both needs must be above zero, so that one less is a real shortage and not a negative count.
    ASSERT_TRUE(frag > 0 && soul > 0);
    struct Case {
        int id, frag, soul;
        bool owned, can;
    };
    for (auto [id, frags, souls, owned, can] : {Case{Hero, frag, soul, false, true},
                                                {Hero, frag - 1, soul, false, false},
                                                {Hero, frag, soul - 1, false, false},
                                                {Hero, frag, soul, true, false},
                                                {-1, 999, soul, false, false}}) {
        g_GameData::HeroFragList.edit() = {{.Id = id, .Count = frags}};
        g_GameData::MoneyList.edit() = {{.Id = EMoneyType::HeroSoul, .Count = souls}};
        // Emptied on each round, or the hero owned in the fourth case would remain for the fifth.
        g_GameData::HeroList.edit().clear();
        if (owned) g_GameData::HeroList.edit().push_back(makeRef(HeroInfo{.HeroBaseInfo = {.TemplateId = id}}));
        EXPECT_EQ(g_Self::kHeroFragHandler->hasRedPoint(), can)
            << frags << " fragments, " << souls << " souls, owned " << owned;
    }
}

TEST_F(HeroTest, TheBestEquipmentMayBeAnywhere) {
    auto best = [] { return g_Self::kHeroHandler->getEquipMaxQuality(); };
    EXPECT_EQ(best(), 0);
    auto golden = std::ranges::max_element(qnEquipTable, {}, &EquipRow::quality);
    // Neither an entry with a count of 0 nor an unknown id may add a quality.
    g_GameData::EquipFragList.edit() = {{.Id = golden->id, .Count = 0}, {.Id = -1, .Count = 5}};
    EXPECT_EQ(best(), 0);
    g_GameData::EquipList.edit() = {makeRef(EquipInfo{.Quality = 2})};
    EXPECT_EQ(best(), 2);
    // The first slot has no equipment and must be passed over; the second raises the best from 2
    // to 3.
    g_GameData::HeroList.edit() = {makeRef(
        HeroInfo{.EquipList = {{.EquipType = 1}, {.EquipType = 2, .Equip = makeRef(EquipInfo{.Quality = 3})}}})};
    EXPECT_EQ(best(), 3);
    // A single fragment of the best piece is enough to count, even though the piece itself isn't
    // owned.
    g_GameData::EquipFragList.edit()[0].Count = 1;
    EXPECT_EQ(best(), golden->quality);
}

TEST_F(HeroTest, TheTeamsFlagMayLookLikeAnother) {
    struct Case {
        const char* team;
        int shown;  // 0: none
    };
    // The team's flag is found by its FlagId, and "a" is deliberately second in the list.
    // ChangeTid then replaces its look, so 7 is shown instead of 4. A flag that isn't owned shows
    // nothing, whatever look is asked for, and so does a look that isn't in the table.
    for (auto [team, shown] : {Case{R"({})", 0},
                               {R"({"FlagId": "a"})", 4},
                               {R"({"FlagId": "a", "ChangeTid": 7})", 7},
                               {R"({"FlagId": "gone", "ChangeTid": 7})", 0},
                               {R"({"FlagId": "a", "ChangeTid": 999})", 0}}) {
        enter(
            format(
                R"({"FlagList": [{"FlagId": "b", "TemplateId": 5}, {"FlagId": "a", "TemplateId": 4}], "BattleLayout": %s})",
                team)
                .c_str());
        auto flag = g_Self::kFlagHandler->getShownFlag();
        EXPECT_EQ(flag ? flag->id : 0, shown) << team;
    }
}
