// A battle set up by the test, in its window.
#pragma once
#include "game/battle/screen/combat_wnd.h"
#include "game/battle/system/test_battle.h"
#include "protocol/force.h"
#include "tests/game.h"

// A ready battle with the number of its level; tests that don't depend on a level leave it 0.
struct LevelReady : BattleReady {
    int LevelId = 0;
};

// A test fills mine() and theirs(), then calls start() or fight(). The static helpers below look
// into the running battle and its window, so they need one of these calls first.
class FightTest : public testing::Test {
protected:
    static constexpr int Swordsman = 1092, Archer = 1192;
    static constexpr double Tough = 1e6;

    FightTest() {
        // Each side begins with one empty team, as mine() and theirs() refer to a team that
        // exists. The fixed seed makes the battle repeat.
        ready.BattleInfo = {.RandomSeed = 7, .Self = {{}}, .Enemy = {{}}};
        g_CombatSystem->setSpeed(1);
    }
    BattleTeam& mine() { return ready.BattleInfo.Self[0]; }
    // The last wave, so it changes its meaning when a test adds one. References to teams and
    // heroes hold until their list grows.
    BattleTeam& theirs() { return ready.BattleInfo.Enemy.back(); }

    // The hero has a normal attack and a big skill.
    BattleHeroDetail& add(BattleTeam& team, int slot, double hp = Tough, double attack = 100, int hero = Swordsman) {
        // made_ counts up so that each hero gets a number of his own.
        BattleHeroDetail detail = makeTestHero(hero, slot, 10, ++made_);
        std::erase_if(detail.SkillList, [](const BattleSkill& skill) { return skill.Index > 2; });
        detail.AttrList.clear();
        // Lists all attributes and sets the rest to zero, so nothing but health and attack decides
        // a hit.
        for (int attr = EAttrType::MinNum; attr <= EAttrType::MaxNum; ++attr) {
            bool strikes = attr == EAttrType::PhysicAttack || attr == EAttrType::MagicAttack;
            detail.AttrList.push_back({.Attr = attr, .Value = attr == EAttrType::HP ? hp : strikes ? attack : 0});
        }
        return team.HeroList.emplace_back(std::move(detail));
    }
    void giveLegend(int energy) {
        mine().Formation = {.FormationId = 1, .SkillList = {{101, ESkillType::Active, 1}}, .Energy = energy};
    }

    void start(int combatType = COMBAT_TYPE_FORCE) { g_CombatSystem->startBattle(ready, combatType); }
    void fight(int combatType = COMBAT_TYPE_FORCE) {
        start(combatType);
        // A failed ASSERT leaves this function and not the test that called it.
        ASSERT_TRUE(untilRound(1));
    }
    bool untilRound(int round) {
        // At least, not exactly: the round may be past already.
        return game.until([=] { return battle().rounds.getCurRound() >= round; }, 120);
    }

    static const Battle& battle() { return g_CombatSystem->battle(); }
    static qnHero& hero(int index = 0) { return *battle().left.heros[index]; }
    static qnHero& enemy(int index = 0) { return *battle().right.heros[index]; }
    static qnCombatWnd& window() { return *findWnd<qnCombatWnd>(); }
    static HeroView& viewOf(const qnHero& unit) { return *window().field().viewOf(&unit); }
    // A node that doesn't exist and one that is hidden both count as not shown.
    static bool shows(std::string_view id) {
        Node* node = window().root().find(id);
        return node && node->shown();
    }
    static std::vector<std::string> bubbleTexts() {
        std::vector<std::string> texts;
        for (Node* bubble : window().field().bubbles.children())
            if (auto* label = bubble->findAs<Label>("text"); label && bubble->visible) texts.push_back(label->text());
        return texts;
    }

    Game game{{.start = Start::InGame}};
    LevelReady ready;

private:
    int made_ = 0;
};
