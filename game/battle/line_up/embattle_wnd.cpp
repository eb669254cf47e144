/*
 * Prepares a battle: the player's line-up, edited through LineUpEditor, faces the enemy team from
 * g_GameData, which is drawn here. A mode opens the window with a Fight. It is kept in fightAhead,
 * outside the window, and its combatType selects the mode's hooks for enemy, scene and start.
 * Events about data, line-up or enemy redraw the sides. A tap on the fight button passes through
 * onFight(), start() and followsLesson() before the mode's fight hook is fired, and the window
 * hides only when Event_CommFight_Ack arrives.
 */
#include "game/battle/line_up/embattle_wnd.h"

#include "game/battle/line_up/legend_picker.h"
#include "game/battle/line_up/player_head.h"
#include "game/battle/screen/team_tips.h"
#include "game/battle/system/combat_system.h"
#include "game/battle/system/test_battle.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/self_role.h"
#include "game/common/tables/player_tables.h"
#include "game/common/tables/scene_tables.h"
#include "game/common/window/backdrop.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/link.h"
#include "game/common/window/message_box.h"
#include "game/heroes/collection/formation_handler.h"
#include "game/heroes/collection/hero_handler.h"
#include "game/heroes/flags/flag_figure.h"

using g_Self::kFormation;

constexpr int AutoAndLegendLevel = 1005,
              CloseLevel = 1009;   // campaign levels: controls appear as the tutorial explains them
constexpr int LessonLevel = 1003;  // teaches the line-up
// Slot to hero: 1092 belongs in slot 2 and 1192 in slot 5.
static const std::map<int, int> LessonTeam{{2, 1092}, {5, 1192}};
constexpr double FightTapPause = 1.5;
constexpr float OwnSloganDelay = 4.5f, FlagWidth = 165;
// Slots 1 to 3 form the front row. Giants placed behind it step forward in showEnemy().
constexpr int FrontSlots = 3, PlainScene = 1;
constexpr int Giants[] = {90001, 90002, 90003, 90011, 90012, 90013, 90016};

// Outlives the window, so that the same fight can be opened again without passing it. Until a mode
// sets one, it is an arena fight.
static Fight fightAhead{.combatType = COMBAT_TYPE_ARENA};
const Fight& lastFight() { return fightAhead; }

static bool isAgainstPlayer() { return isCombatTypePvP(fightAhead.combatType); }

// Bosses without a row in the hero table are passed over, so callers may index the table with the
// result. The pointer leads into the team's own list and is valid only while that list is
// unchanged.
static const BattleHeroDetail* findBoss(const BattleTeam& team) {
    for (auto& hero : team.HeroList)
        if (hero.State == EBattleHeroState::Boss && qnHeroTable.getRecord(hero.TemplateId)) return &hero;
    return nullptr;
}

// Monsters have no player, so their leader's face is shown.
static RoleBaseInfo enemyRole() {
    auto& team = *g_GameData::EnemyTeam;
    auto boss = findBoss(team);
    // A copy, so the changes below don't reach the game data.
    RoleBaseInfo role = team.RoleBaseInfo;
    if (isAgainstPlayer() && !role.RoleName.empty()) return role;
    role.FlagTid = 0;
    // An opponent without a name borrows his boss's, if he has one, and otherwise stays nameless.
    // His head is left as it was.
    if (isAgainstPlayer()) {
        if (boss) role.RoleName = qnHeroTable[boss->TemplateId].name;
        return role;
    }
    role.RoleName =
        getStringTable(fightAhead.combatType == COMBAT_TYPE_TRIAL3 ? 11984 : 13067);  // "Your mirror image", "Enemy"
    // Without a boss the last hero of the list lends his face. With an empty list the head stays
    // as it came.
    if (!team.HeroList.empty()) role.HeadId = (boss ? *boss : team.HeroList.back()).TemplateId;
    return role;
}

static bool refusesEmptyTeam() {
    if (kFormation->isEmpty()) g_Bubble.bubbleInfo(10703);  // "Place at least one hero in your squad."
    return kFormation->isEmpty();
}

tzEmbattleWnd::tzEmbattleWnd()
    : qnBaseWnd("battle/embattle", {.full = true, .retain = Retain::Lv3, .outside = "", .begins = true}),
      editor_(*this, true) {
    onTap("btnFight", [this] { onFight(); });
    onTap("spriteLegendIcon", [this] { onTechTouch(); });
    onTap("toHeroes", [] { execLink("hero_levelup"); });
    badge("toHeroes", ERedPointType::Hero);
    for (auto* slogan : {"ownSlogan", "enemySlogan"}) part<tzTipTalk>(slogan).margin = FlagWidth;
    onTap("enemyFlag", [] {
        if (auto& flag = g_GameData::EnemyTeam->Flag; flag.TemplateId > 0) showTipFlagWnd(flag);
    });
    for (auto* changed : {&Event_Update_Data, &Event_Update_Formation}) onEvent(*changed, [this] { showSides(); });
    // Runs in addition to showSides(), because the enemy may depend on the player's line-up.
    onEvent(Event_Update_Formation, [] { fire(battleMode(fightAhead.combatType).renewEnemy, fightAhead); });
    onEvent(Event_Update_EnemyTeam, [this] { showEnemy(); });
    onEvent(Event_CommFight_Ack, [this] { hide(); });
}

void tzEmbattleWnd::refresh(const Fight& fight) {
    // Has to come first: refresh() and everything it calls read the fight from here.
    fightAhead = fight;
    editor_.field.free();  // the last fight's teams stayed until the battle came into view
    refresh();
    list("heroes").scrollTo(0);  // begins with the team and the strongest
    showPlayers();
    showSlogans();
    int level = g_Progress.getCurForceLevel();
    show("toHeroes", g_Progress.isChapterPass(1));
    show("layerLegend", level >= AutoAndLegendLevel);
    show("btnAuto", level >= AutoAndLegendLevel);
    // Comes after refresh(), which shows the button unconditionally. At level 1006, for example,
    // legend and auto button are visible while this one is hidden again.
    show("close", level >= CloseLevel);
}

// Leaves the list's position, the players and their slogans alone, as the fight is still the same.
void tzEmbattleWnd::refresh() {
    editor_.refresh();
    showEnemy();
    chooseScene();
    show("close");
}

void tzEmbattleWnd::showSides() {
    // The order matters: onFormationChanged() fills the list from what sortHeroes() has just put
    // together. The enemy follows because his arrows depend on the player's heroes.
    editor_.sortHeroes();
    editor_.onFormationChanged();
    showEnemy();
}

void tzEmbattleWnd::showEnemy() {
    auto& team = *g_GameData::EnemyTeam;
    auto onlyBoss = battleMode(fightAhead.combatType).onlyBoss;
    std::map<int, FieldHero> enemies;
    for (auto& hero : team.HeroList) {
        // Where the mode names a single boss, the rest of the team is left out.
        if (onlyBoss && hero.TemplateId != onlyBoss(fightAhead)) continue;
        enemies[hero.Index] = FieldHero::of(hero);
        enemies[hero.Index].boss = hero.State == EBattleHeroState::Boss;
    }
    std::map<int, int> own;
    for (int slot = 1; slot <= FieldSlots; ++slot) own[slot] = kFormation->heroAt(slot);
    for (int slot = 1; slot <= FieldSlots; ++slot) {
        auto& pedestal = editor_.field.enemy(slot);
        // Indexing creates an empty hero for a vacant slot. Refreshing with him clears whoever
        // stood there in the last fight, and the pedestal then hides.
        auto& enemy = enemies[slot];
        pedestal.refresh(enemy);
        pedestal.visible = pedestal.getSlotTemplateId();
        // A giant in slot 5 steps forward, the same one in slot 2 doesn't.
        pedestal.stepForward(slot > FrontSlots && std::ranges::count(Giants, enemy.templateId));
        if (pedestal.visible) pedestal.showArrows(getArmsScore(own, enemy.armsType, slot));
    }
    text("enemyPower", team.RoleBaseInfo.FV);
    part<FlagFigure>("enemyFlagFigure").show(team.Flag.TemplateId, team.Flag.ChangeTid, team.Flag.Star);
}

void tzEmbattleWnd::showPlayers() const {
    showPlayer(panel("own"), *g_GameData::RoleBaseInfo);
    showPlayer(panel("enemy"), enemyRole());
}

void tzEmbattleWnd::showSlogans() const {
    auto &own = part<tzTipTalk>("ownSlogan"), &enemy = part<tzTipTalk>("enemySlogan");
    own.resetBubbleState();
    enemy.resetBubbleState();
    // Started before the check below, so it runs in every fight. Only the slogans are reserved for
    // fights between players.
    auto& slogans = run("players");
    if (!isAgainstPlayer()) return;
    enemy.refreshSlogan(qnSloganTable[g_GameData::EnemyTeam->RoleBaseInfo.SloganId].desc);
    // The player's own slogan follows 4.5 seconds later, so that the two don't speak at once.
    slogans.wait(OwnSloganDelay).then([&own] { own.refreshSlogan(qnSloganTable[g_Self::getSloganId()].desc); });
}

// The battle will use the same scene.
void tzEmbattleWnd::chooseScene() const {
    auto& mode = battleMode(fightAhead.combatType);
    // Three steps, the later ones winning: PlainScene or the mode's base, then a pick from the
    // random table, which is given that base, and above both the mode's own scene hook. With
    // neither hook nor row, the result is 1.
    int scene = mode.baseScene ? mode.baseScene(fightAhead) : PlainScene;
    if (mode.scene) scene = mode.scene(fightAhead);
    else if (auto row = qnRandomSceneTable.getRecord(fightAhead.combatType)) scene = row->pick(scene);
    g_CombatSystem->combatSceneId = scene;
    g_CombatSystem->fromEmbattle = fightAhead.combatType;
    part<qnCombatScene>("scene").load(scene);
}

void tzEmbattleWnd::onAutoFormation() const { kFormation->onAutoFormation(); }
void tzEmbattleWnd::onTechTouch() const { showTechChangeWnd(); }

void tzEmbattleWnd::onFight() {
    if (refusesEmptyTeam()) return;
    // Asks only if the player could do better. With 5 placed and 8 owned he is asked; with 4
    // placed and 4 owned the fight starts at once.
    bool couldFill = kFormation->getWorkingHeroCount() < FieldSlots && g_GameData::HeroList->size() >= FieldSlots;
    if (!couldFill) return start();
    // "There is still room in your squad. Start anyway?"
    showMessageNewBoxWnd(
        getStringTable(11669), {}, [this] { start(); }, getStringTable(10442), {}, getStringTable(10443));
}

void tzEmbattleWnd::start() {
    // The team is checked again because start() may run later, from the message box. The first tap
    // always passes, since the last time begins at minus infinity. The absolute value lets a clock
    // that was set back by more than the pause through, where a plain difference would block the
    // button until it caught up.
    if (refusesEmptyTeam() || std::abs(getGlobalTime() - lastFightClickTime) < FightTapPause) return;
    // Noted before the lesson is checked, so a tap that the lesson refuses also starts the pause.
    lastFightClickTime = getGlobalTime();
    if (followsLesson()) fire(battleMode(fightAhead.combatType).fight, fightAhead);
}

bool tzEmbattleWnd::isGuideHeros_10003() const {
    return std::ranges::all_of(LessonTeam, [](auto place) { return kFormation->heroAt(place.first) == place.second; });
}

// In the line-up lesson, two heroes anywhere on the field are moved to the right slots; one alone may not fight.
bool tzEmbattleWnd::followsLesson() const {
    bool lesson =
        Windows::isGuiding() && fightAhead.combatType == COMBAT_TYPE_FORCE && fightAhead.param1 == LessonLevel;
    // True means that the fight may go on: there is no lesson, or its heroes already stand right.
    if (!lesson || isGuideHeros_10003()) return true;
    auto isOwned = [](int hero) { return getHeroByTemplateId(hero) != nullptr; };
    if (std::ranges::count_if(kFormation->field(), isOwned) < std::ssize(LessonTeam)) {
        g_Bubble.bubbleInfo(12109);  // "Place your heroes as the arrows show."
        return false;
    }
    // Clearing first removes heroes from all other slots. Whichever two were placed, the line-up
    // ends as 1092 in slot 2 and 1192 in slot 5, and the fight starts with the same tap.
    kFormation->reset();
    kFormation->replaceSlots(LessonTeam);
    kFormation->save();
    return true;
}

void showEmbattleNormal(int combatType, std::int64_t param1, std::int64_t param2) {
    openWnd<tzEmbattleWnd>(Fight{combatType, param1, param2});
}
void showEmbattleReplay() { openWnd<tzEmbattleWnd>(); }

WINDOW(tzEmbattleWnd, [] {
    // The enemy has to be in place before the window opens, because refreshing reads him.
    g_GameData::EnemyTeam.edit() = qnCombatTest().levelBattleReadyAck.BattleInfo.Enemy.front();
    showEmbattleNormal(COMBAT_TYPE_FORCE, LessonLevel);
})
