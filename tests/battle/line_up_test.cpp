// The line-up: its model, and the window where it is changed before a fight.
#include "game/battle/line_up/embattle_wnd.h"

#include "engine/scene/layout/check.h"
#include "game/battle/system/combat_system.h"
#include "game/common/foundation/holdings.h"
#include "game/common/tables/player_tables.h"
#include "game/common/window/tip_talk.h"
#include "game/heroes/collection/formation_handler.h"
#include "game/heroes/collection/hero_wnd.h"
#include "protocol/force.h"
#include "protocol/player_card.h"
#include "server/common/population.h"
#include "tests/battle/line_up_game.h"
#include "tests/sent.h"

using g_Self::kFormation;
using Slots = qnFormationHandler::Slots;

constexpr int Caesar = 1001, FirstHero = 1092, SecondHero = 1192;
constexpr int Drill = 990, BossDrill = 991;  // battle types of these tests
static std::vector<Fight> fights;
// A drill is recorded instead of fought, so a test can count the fights and read their parameters.
// Its base scene 7 is the number that the fight button's test looks for in combatSceneId.
BATTLE_MODE(drill, {Drill},
            {.fight = [](const Fight& fight) { fights.push_back(fight); }, .baseScene = [](const Fight&) { return 7; }})
BATTLE_MODE(bossDrill, {BossDrill}, {.onlyBoss = [](const Fight& fight) { return int(fight.param1); }})

static int heroWithArms(int armsType) {
    for (auto& row : qnHeroTable)
        if (row.released() && row.armsType == armsType) return row.id;
    // 0 is also what an empty slot holds, so a type without a released hero gives an empty slot.
    return 0;
}

// The arms type is read from the hero's own table row, the same field by which heroWithArms
// searches.
static BattleHeroDetail enemy(int hero, int slot, int state = EBattleHeroState::Normal) {
    return {.TemplateId = hero, .Index = slot, .State = state, .Arms = {qnHeroTable[hero].armsType}};
}

namespace {
// The game member is built before the constructor's body runs, so the enemy team is written into
// the data of a game that has already started. Tests that need other enemies replace the list
// before they open the window.
class LineUp : public testing::Test {
protected:
    LineUp() {
        fights.clear();
        g_GameData::EnemyTeam.edit() = {.RoleBaseInfo = {.RoleName = "Rival", .Level = 9, .FV = 77},
                                        .HeroList = {enemy(Caesar, 1)}};
    }
    // The parameters 5 and 6 come back as param1 and param2 of the recorded fight. The half second
    // lets the window open before a test reads it.
    void open(int combatType = Drill, int param = 5) {
        showEmbattleNormal(combatType, param, 6);
        game.run(0.5);
    }
    // The player must own at least this many heroes, since first() doesn't check the count.
    std::vector<int> heroes(int count) {
        std::vector<int> ids;
        for (auto& hero : std::span(*g_GameData::HeroList).first(count)) ids.push_back(hero->HeroBaseInfo.TemplateId);
        return ids;
    }
    // Cells are named after their hero, as in "hero1001", and not after their position, so a name
    // stays usable when the list changes its order.
    std::string cellOf(int index) { return dynamic_cast<ListView&>(game.part("heroes")).cell(index)->id; }
    // Hidden arrows are skipped, because a slot may keep nodes that it doesn't show at the moment.
    int arrows(std::string_view slot, std::string_view picture) {
        auto all = Panel(game.part(slot)).part("arrows").children();
        return int(std::ranges::count_if(all, [&](Node* arrow) {
            return arrow->visible && dynamic_cast<Sprite&>(*arrow).texture() == findTexture(picture);
        }));
    }
    LineUpGame game;
};
}

TEST_F(LineUp, TapsPlaceAndRemoveHeroesAndScoresAndPowerFollow) {
    // Index 0 is slot 1, so this leaves slot 1 free and puts Caesar on slot 2.
    game.lineUp({0, Caesar});
    open();
    auto power = game.text("ownPower"), score = game.textIn("score1", "value");
    // Caesar is the only hero in the line-up, so the tap that would remove him brings a notice and
    // he stays.
    game.press("slot2");
    EXPECT_EQ(game.notice(), getStringTable(10198));
    EXPECT_EQ(game.heroOn("slot2"), Caesar);

    std::string newcomer = cellOf(1);
    game.press(newcomer);
    // The newcomer takes the first free slot, which is slot 1 because Caesar stands on slot 2.
    EXPECT_EQ(format("hero%d", game.heroOn("slot1")), newcomer);
    EXPECT_EQ(game.speakers(), std::vector{1});
    EXPECT_NE(game.text("ownPower"), power);
    Node* rise = Windows::layer()->find("tzFightPowerUpWnd");
    ASSERT_TRUE(rise);
    EXPECT_LT(rise->find("power")->screenRect().top(), Windows::top()->part("players").screenRect().y)
        << "both powers stay in sight";
    EXPECT_NE(game.textIn("score1", "value"), score);
    game.shot("line_up_placed");

    game.press("slot1");
    EXPECT_EQ(game.heroOn("slot1"), 0);
    // With the newcomer gone the power must return to exactly the text remembered at the start.
    EXPECT_EQ(game.text("ownPower"), power);

    // Caesar and these FieldSlots - 1 heroes fill the field, so the tap on one more cell after the
    // loop finds no room and brings a notice.
    for (int i = 1; i < FieldSlots; ++i) {
        game.press(cellOf(i));
        EXPECT_EQ(game.speakers().size(), 1u) << "one falls silent when the next speaks";
    }
    game.press(cellOf(FieldSlots));
    EXPECT_EQ(game.notice(), getStringTable(10704));
    game.hold(cellOf(0));  // only shows the hero's tooltip
    EXPECT_EQ(game.top(), "tzTipHeroWnd");
    EXPECT_EQ(kFormation->getWorkingHeroCount(), FieldSlots);
}

TEST_F(LineUp, DragsMoveAndSwapAndALittleOneIsATap) {
    game.lineUp({Caesar, FirstHero});
    open();
    // Caesar moves to the empty slot 6. The next drag drops FirstHero on him, and the two change
    // places: Caesar goes to slot 2, where FirstHero came from.
    game.drag("slot1", "slot6");
    game.drag("slot2", "slot6");
    EXPECT_EQ(kFormation->slots, (Slots{0, Caesar, 0, 0, 0, FirstHero}));
    // An enemy's slot takes no hero here, so the drag leaves Caesar where he was.
    game.drag("slot2", "enemy1");
    EXPECT_EQ(game.heroOn("slot2"), Caesar);

    // Slot 5 is the one place this lesson allows, so the drop on slot 4 is refused.
    g_DragLesson.mayDropOn = [](int slot) { return slot == 5; };
    game.drag("slot2", "slot4");
    EXPECT_EQ(game.heroOn("slot2"), Caesar);
    // Replacing the whole lesson also clears mayDropOn, so what stops this drag is the refusal to
    // lift.
    g_DragLesson = {.mayLift = [](int) { return false; }};
    game.drag("slot2", "slot4");
    EXPECT_EQ(game.heroOn("slot2"), Caesar);
    // The lesson is global and would otherwise restrict drags in the tests that follow.
    g_DragLesson = {};

    // A move of 18 points still counts as a tap, and a tap on a placed hero removes him.
    game.drag("slot2", game.middle("slot2") + Point{18, 0});
    EXPECT_EQ(game.heroOn("slot2"), 0);
}

TEST(LineUpRestart, TheAutomaticLineUpSurvivesIt) {
    Slots chosen;
    {
        // The first game must be gone before the second starts on the same device, hence the
        // block; the chosen slots are kept outside it for the comparison.
        LineUpGame game;
        game.lineUp({Caesar});
        showHeroWndTab(EHeroWndTab::Formation);
        game.run(0.5);
        game.press("btnAuto");
        game.shot("formation_page");
        chosen = kFormation->slots;
        EXPECT_TRUE(kFormation->isWorking(kFormation->getSortedHeros().front()->HeroBaseInfo.TemplateId));
        EXPECT_GT(kFormation->getWorkingHeroCount(), 3);
        EXPECT_EQ(game.heroOn("slot1"), chosen[0]);
    }
    LineUpGame again({.start = Start::InGame, .sameDevice = true});
    EXPECT_EQ(kFormation->slots, chosen);
}

TEST_F(LineUp, ArrowsCountWhoBeatsWhomInARow) {
    int agile = heroWithArms(EHeroType::AGI), wise = heroWithArms(EHeroType::INT);
    // Enemy slots 1 and 4 lie in one row, slot 2 in another. From slot 1 the agile hero beats both
    // wise ones: two arrows up for him, one down on enemy 4. Moved to slot 2, he faces his own
    // type and no arrow remains.
    g_GameData::EnemyTeam.edit().HeroList = {enemy(wise, 1), enemy(wise, 4), enemy(agile, 2)};
    game.lineUp({agile});
    open();
    EXPECT_EQ(arrows("slot1", "image/tz_formation/awakeup.png"), 2);
    EXPECT_EQ(arrows("enemy4", "image/tz_formation/awakedown.png"), 1);
    game.drag("slot1", "slot2");
    EXPECT_EQ(arrows("slot2", "image/tz_formation/awakeup.png"), 0);
    EXPECT_EQ(arrows("enemy4", "image/tz_formation/awakedown.png"), 0);
}

TEST_F(LineUp, TheFightButtonAsksWhenThereIsRoomAndIgnoresHastyTaps) {
    game.lineUp({Caesar});
    open();
    EXPECT_EQ(g_CombatSystem->combatSceneId, 7);
    // One hero leaves room on the field, so another window opens first. Going back from it must
    // not start the fight.
    game.press("btnFight");
    ASSERT_NE(game.top(), "tzEmbattleWnd");
    game.back();
    game.run(0.5);
    EXPECT_TRUE(fights.empty());

    auto six = heroes(FieldSlots);
    game.lineUp({six[0], six[1], six[2], six[3], six[4], six[5]});
    // Of these three taps one is dropped as too hasty, so two fights are recorded.
    for (double pause : {1., 1., 0.}) {
        game.tap("btnFight");
        game.run(pause);
    }
    ASSERT_EQ(fights.size(), 2);
    EXPECT_EQ(std::pair(fights[0].param1, fights[0].param2), std::pair(5l, 6l));

    // With nobody lined up the button answers with a notice instead of a fight.
    kFormation->reset();
    game.tap("btnFight");
    EXPECT_EQ(game.notice(), getStringTable(10703));
    // The acknowledged fight is what closes the window; the taps above left it open.
    Event_CommFight_Ack.send();
    EXPECT_NE(game.top(), "tzEmbattleWnd");
}

TEST_F(LineUp, EachKindOfBattleShowsItsEnemy) {
    constexpr int Boss = 90001;
    g_GameData::EnemyTeam.edit().HeroList = {enemy(Caesar, 1), enemy(Boss, 5, EBattleHeroState::Boss),
                                             enemy(Caesar, 8)};
    // The arena comes first on purpose: its own slogan is still due when the next windows replace
    // it, which is checked after the loop.
    for (auto [type, name] :
         {std::pair(COMBAT_TYPE_ARENA, "Rival"), {COMBAT_TYPE_TRIAL3, "Your mirror image"}, {Drill, "Enemy"}}) {
        open(type);
        EXPECT_EQ(game.textIn("enemy", "name"), name);
        EXPECT_EQ(game.shown("enemySlogan"), type == COMBAT_TYPE_ARENA);
        game.shot(format("line_up_%d", type));
    }
    game.run(5);
    EXPECT_FALSE(game.shown("ownSlogan"));  // the one due in the arena mustn't appear any more
    EXPECT_TRUE(game.shown("enemy1"));
    open(BossDrill, Boss);
    // This mode's onlyBoss returns param1, so of the three enemies just the one with template
    // 90001 is shown, on slot 5.
    EXPECT_FALSE(game.shown("enemy1"));
    EXPECT_TRUE(Panel(game.part("enemy5")).part("halo").shown());
}

TEST_F(LineUp, ControlsComeWithTheCampaign) {
    struct Case {
        int passed;
        bool autoAndLegend, close;
    };
    for (auto [passed, autoAndLegend, close] : {Case{1003, false, false}, {1004, true, false}, {1008, true, true}}) {
        g_GameData::ForceInfo.edit().LevelId = passed;
        open();
        EXPECT_EQ(game.shown("btnAuto"), autoAndLegend) << passed;
        EXPECT_EQ(game.shown("layerLegend"), autoAndLegend) << passed;
        EXPECT_EQ(game.shown("close"), close) << passed;
        // A replay can be closed however far the campaign has come, even after 1003, where the
        // ordinary window has no close button.
        showEmbattleReplay();
        EXPECT_TRUE(game.shown("close"));
    }
}

TEST_F(LineUp, TheLessonPutsTheTwoFirstHeroesRight) {
    g_GameData::HeroList.edit() = {getHeroByTemplateId(FirstHero), getHeroByTemplateId(SecondHero)};
    game.lineUp({FirstHero});
    open(COMBAT_TYPE_FORCE, 1003);
    // The hook is global and is put back below. An ASSERT in between could leave the test early
    // and keep the later ones in a lesson.
    auto before = std::exchange(Windows::isGuiding, [] { return true; });
    // SecondHero isn't lined up yet, so the lesson refuses to start the fight.
    game.press("btnFight");
    EXPECT_EQ(game.notice(), getStringTable(12109));
    game.lineUp({FirstHero, 0, SecondHero});
    game.press("slot1");  // no hero can be removed during a lesson
    game.run(1.5);
    game.tap("btnFight");
    Windows::isGuiding = before;
    // The fight button itself has moved the two: FirstHero from slot 1 to 2, SecondHero from slot
    // 3 to 5.
    EXPECT_EQ(kFormation->slots, (Slots{0, FirstHero, 0, 0, SecondHero}));
}

TEST_F(LineUp, OnlyChangesAreSentAndARefusedOneIsSentAgain) {
    game.lineUp({Caesar});
    // Counting starts here, after the first line-up was saved, so saving the same slots again must
    // send nothing.
    Sent<GS_Formation_SetLayout_Req> sent;
    kFormation->save();
    EXPECT_TRUE(sent.empty());
    // The unknown hero is sent once by lineUp and again by the next save, because the refused
    // layout never became the saved one. He stays in his slot but doesn't count as working.
    game.lineUp({Caesar, 999'999});
    EXPECT_EQ(kFormation->heroAt(2), 999'999);
    kFormation->save();
    EXPECT_EQ(sent.size(), 2);
    EXPECT_EQ(kFormation->getWorkingHeroCount(), 1);
}

TEST_F(LineUp, AHeroBesideTheFieldIsPlacedButDoesNotFight) {
    kFormation->reset();
    kFormation->replace(1, Caesar);
    // Slot 8 lies beyond the field. Caesar leaves slot 1 for it, so he is still working but no
    // longer in the formation.
    kFormation->replace(8, Caesar);
    EXPECT_TRUE(kFormation->isWorking(Caesar));
    EXPECT_FALSE(kFormation->isInFormation(Caesar));
    EXPECT_FALSE(kFormation->isEmpty());
    EXPECT_TRUE(kFormation->hasRedPoint());
}

TEST_F(LineUp, EachPlayersCardOpensWithWhatItsOwnRequestSaid) {
    // No time runs between the two requests, and the card of the later one must end on top. The
    // second half swaps their order, so neither kind can pass by always winning.
    send(GS_Formation_TipsInfo_Req{inventedId(1), EFormationTip::Arena, 12});
    send(GS_Formation_TipsInfo_Req{inventedId(2), EFormationTip::Friend});
    game.run(0.5);
    EXPECT_TRUE(game.shown("unfriend") && !game.shown("arena"));
    send(GS_Formation_TipsInfo_Req{inventedId(2), EFormationTip::Friend});
    send(GS_Formation_TipsInfo_Req{inventedId(1), EFormationTip::Arena, 12});
    game.run(0.5);
    EXPECT_TRUE(game.shown("arena") && !game.shown("unfriend"));
}

TEST_F(LineUp, BothSlogansCanBeReadBeforeAFightAgainstAPlayer) {
    // The longest slogan is the hardest to fit, so the layout check below covers the shorter ones
    // too.
    auto longest = std::ranges::max_element(qnSloganTable, {}, [](auto& row) { return row.desc().size(); });
    g_GameData::EnemyTeam.edit().RoleBaseInfo.SloganId = longest->id;
    g_GameData::EnemyTeam.edit().Flag = {.TemplateId = 1};
    open(COMBAT_TYPE_ARENA);
    for (auto* slogan : {"enemySlogan", "ownSlogan"}) {
        // The slogans are spoken one after the other, so each is waited for before its picture is
        // taken.
        ASSERT_TRUE(game.until([&] { return dynamic_cast<tzTipTalk&>(game.part(slogan)).talking(); }));
        game.run(0.5);
        game.shot(slogan);
        EXPECT_EQ(layoutProblems(Windows::top()->root()), std::vector<std::string>{});
    }
}
