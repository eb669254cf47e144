// Where a regular player fights, and how the stamina is spent.
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/self_role.h"
#include "game/common/tables/force_tables.h"
#include "game/common/tables/hero_growth_tables.h"
#include "game/common/window/function_lock.h"
#include "game/heroes/collection/formation_handler.h"
#include "game/modes/campaign/force_handler.h"
#include "game/modes/mirage/mirage_handler.h"
#include "game/modes/world/world_handler.h"
#include "game/modes/world/world_windows.h"
#include "protocol/bloody.h"
#include "protocol/expedition.h"
#include "protocol/force_fights.h"
#include "protocol/tower.h"
#include "tests/whole/chores.h"

// A reference to the handler variable itself, so it still holds if that is assigned after this
// line has run.
static auto& campaign = g_Self::kForceHandler;
static bool hasStamina(int count) { return getResourceMoneyByType(EMoneyType::Tili) >= count; }

// ---- The campaign

static bool winNextLevel(Regular& game) {
    auto [level, chapter] = campaign->getCurForceLevelId();
    // Ends the advance for lack of stamina, for a locked chapter and for one that is already
    // passed.
    if (!hasStamina(ForceTili) || !campaign->isForceUnLock(chapter) || campaign->isForcePass(chapter)) return false;
    // Takes the long way from home only when the level window isn't on top or a chapter begins;
    // otherwise btnFight is already at hand.
    if (game.top() != "tzForceLevelWnd" || campaign->isAtChapterStart()) {
        game.goHome();
        game.walk({"force", "btnChapter"});
    }
    game.touch("btnFight");
    // A big level needs a second press, on the fight button inside "buttons".
    if (qnForceLevelTable[level].isBig()) game.touch("buttons/btnFight");
    return game.fight();
}
static void advanceInCampaign(Regular& game) {
    while (winNextLevel(game)) {
    }
}

static void claimPerfectChapters(Regular& game) {
    if (campaign->hasForceTargetNotify() && game.touch("force")) game.repeat("btnAward");
}

// Keeps the last row that has a wanted drop and may be swept, or null if none does. The pointer
// leads into the table itself, so nobody has to free it.
static const ForceLevelRow* lastSweepable(const std::function<bool(const DropInfo&)>& drops) {
    const ForceLevelRow* last = nullptr;
    for (auto& level : qnForceLevelTable)
        if (level.isBig() && std::ranges::any_of(level.awardList, drops) &&
            campaign->getForceCanFightSweep(level.id).canSweep)
            last = &level;
    return last;
}

static void sweep(Regular& game, const ForceLevelRow* level, int tens) {
    auto hasEnough = [] { return hasStamina(ForceTili * MostForceSweeps); };
    // Both tests come before goHome(), so a missing level or too little stamina costs no walk.
    // Null is an accepted argument, which lets callers pass on the result of lastSweepable()
    // directly.
    if (!level || !hasEnough()) return;
    game.goHome();
    game.walk({"force", format("chapter%d/card", level->fid)});
    game.wait(3);  // for the walk there
    game.walk({"btnChapter", format("stage%d/go", level->index), "btnFight"});
    // Each round is one press of sweepMany, and needs stamina for MostForceSweeps levels. With
    // tens at 1 there is at most one press.
    while (tens-- > 0 && hasEnough() && game.attempt("sweepMany")) {
    }
}

static void sweepForQualities(Regular& game) {
    // A set, so a cost shared by several heroes leads to one sweep. Heroes below the level for
    // their next quality add nothing: with heroLvl 40, one at 39 is left out.
    std::set<int> lacking;
    for (auto& hero : g_Self::kFormation->getWorkingHero()) {
        auto& base = hero->HeroBaseInfo;
        auto& next = qnHeroQualityTable(qnHeroTable[base.TemplateId].qualityId, base.QualityLevel + 1);
        for (auto& cost : next.costList)
            if (next.heroLvl <= base.Level && getResourceByType(cost.Type, cost.Id) < cost.Count)
                lacking.insert(cost.Id);
    }
    for (int item : lacking) sweep(game, lastSweepable([=](auto& drop) { return drop.Id == item; }), 1);
}
static void sweepForExperience(Regular& game) {
    constexpr int All = 100;
    sweep(game, lastSweepable([](auto&) { return true; }), All);
}

static void fightElite(Regular& game) {
    constexpr int FightsADay = 3;
    if (!game.walk({"force", "btnElite"})) return;
    // The button comes before fight() in the condition, so no fight is awaited when it couldn't be
    // pressed. Any failure ends the series.
    for (int fights = 0; fights < FightsADay && game.touch("btnBigFight") && game.fight(); ++fights) {
    }
}

static void practise(Regular& game) {
    game.enterBuilding(EFuncType::Train);
    game.touch("hero1001");  // Caesar
    // Each hero that stands on a slot is dragged to the same enemy, one after the other; empty
    // slots are skipped.
    for (auto slot : {"slot1", "slot2", "slot3", "slot4", "slot5", "slot6"})
        if (game.heroOn(slot)) game.drag(slot, "enemy2");
    if (game.walk({"hero1011", "fight"})) game.fight();  // Crixus
}

// Only opens the fight and tells whether that worked. The caller must go on with game.fight(), as
// saveReport() and fightInArena() do.
static bool challengeRival(Regular& game) {
    game.enterBuilding(EFuncType::Arena);
    return game.touch("rival4/btnFightSweep");  // slightly above the player
}

static void saveReport(Regular& game) {
    if (!challengeRival(game)) return;
    // Collecting is handed to fight() as a callback; the saved report is opened afterwards, from
    // the menu at home.
    game.fight([&] {
        game.wait(2);
        game.walk({"statistics", "collect"});
    });
    game.goHome();
    game.walk({"menu", "reports", "battle1/open"});
}

// ---- Challenges

template <int Type>
static void passTrial(Regular& game) {
    // Type is a template parameter, so each trial is a plain function that fits into the table of
    // chores; passTrial<3> touches trial3/btnTrials.
    game.enterBuilding(EFuncType::TrialImageFight);
    game.backTo("tzTrialWnd");
    if (game.walk({format("trial%d/btnTrials", Type), "btnFight"})) game.fight();
}
static void climbTower(Regular& game) {
    constexpr int FightsADay = 3;
    game.enterBuilding(EFuncType::Pata);
    // The floor to touch alternates with the level: level 7 gives 7 % 2 + 2 = 3, so floor3, and
    // level 8 gives floor2.
    for (int fights = 0; fights < FightsADay; ++fights)
        if (!game.touch(format("floor%d/btnTouch", g_GameData::PataInfo->Level % 2 + 2)) || !game.fight()) return;
}
static bool openDoor(Regular& game) {
    // The count of defeats is kept so that a lost fight ends the search: if it rises from 4 to 5,
    // the other doors aren't touched. A door that can't be touched is simply passed over.
    const int lost = game.fights.lost;
    game.touch("box");  // waits behind the right one of the last three doors
    for (auto door : {"door1/btnDoor", "door2/btnDoor", "door3/btnDoor"})
        if (game.fights.lost == lost && game.touch(door) && game.fight()) return true;
    return false;
}
static void goOnExpedition(Regular& game) {
    constexpr int FightsADay = 3;
    game.enterBuilding(EFuncType::Bgz);
    // The attempts left are checked before each door, and one unsuccessful openDoor() ends the
    // visit.
    for (int fights = 0; fights < FightsADay && g_GameData::BgzInfo->left() > 0 && openDoor(game); ++fights) {
    }
}
static void huntTrialBoss(Regular& game) {
    if (!game.walk({"force", "btnTrialBoss"})) return;
    game.wait(1);
    if (game.walk({"btnFight", "btnFight"})) game.fight();
}
static void fightWorldBoss(Regular& game) {
    game.enterBuilding(EFuncType::WorldBoss);
    if (game.touch("btnFight")) game.fight();
}

// ---- Against other players

static void fightInArena(Regular& game) {
    if (challengeRival(game)) game.fight();
}
static void raceForGrade(Regular& game) {
    game.enterBuilding(EFuncType::CrossGradeRace);
    if (!game.walk({"btnSelect", "rival1/fight", "confirm"})) return;
    game.wait(3);  // while both sides are shown
    game.fight();
}
static void joinBloodyContest(Regular& game) {
    if (!game.touch("bloody")) return;
    // The level is either begun or resumed: continue is tried only when start can't be touched.
    if (!game.touch("level1/start")) game.touch("level1/continue");
    game.backTo("tzBloodyMainWnd");
    game.walk({"offer1", "own2", "fight"});
    if (game.top() == "tzBloodyConfirmWnd") game.touch("waste");  // unspent food
    game.fight();
}

static void joinGuild(Regular& game) {
    game.enterBuilding(EFuncType::Legion);
    game.touch("quick");
    game.wait(1);
    game.walk({"donate", "gold/give"});
}
static void fightGuildBoss(Regular& game) {
    game.enterBuilding(EFuncType::Legion);
    if (game.walk({"boss", "fight", "btnFight", "buff1", "buff2", "fight"})) game.fight();
}

// ---- Journeys with their own team

static void throwDice(Regular& game) {
    game.enterBuilding(EFuncType::Monopoly);
    game.touch("fight");
    game.wait(2);
    // Agreement is given only if there was something to confirm; "go" is touched either way.
    if (game.touch("confirm")) game.agree();
    game.touch("go");
    game.wait(4);  // for the walk
}
static void enterMirage(Regular& game) {
    game.enterBuilding(EFuncType::Mirage);
    if (game.top() == "tzRuleCommonWnd") game.touch("close");
    game.agree();
    if (game.touch("confirm")) game.agree();
    game.backTo("tzMirageWnd");
    auto& mirage = g_Self::kMirageHandler;
    // Works on a copy of the map, since a fight may change the original. The return after the
    // first fight is needed, as the remaining nodes were judged by the place before it.
    for (const auto& node : std::vector(mirage->MirageMapInfo.MapInfo))
        if (mirage->isNextStep(node) && node.isFight() && game.touch(format("node%d", node.Index))) {
            game.fight();
            return;
        }
}

// ---- The world

static bool visitNode(Regular& game, int node) { return game.touch(format("node%d/go", node)); }
static bool openWorld(Regular& game) {
    // The lock is asked about first, so a locked world isn't touched at all. Callers go on only
    // after true, when the fog is gone and the map is on top.
    if (isLockNoTip(EFuncType::World) || !game.touch("menuPanel/world")) return false;
    game.wait(2);  // until the fog has lifted
    game.backTo("tzWorldWnd");
    return true;
}
// The order matters: a node can be touched only once openWorld() has brought up the map.
static bool openDungeon(Regular& game) { return openWorld(game) && visitNode(game, currentChapter().bigMapId); }

static void advanceInDungeon(Regular& game) {
    constexpr int FightsADay = 3;
    if (!openDungeon(game)) return;
    for (int fights = 0; fights < FightsADay && game.touch("btnFight") && game.fight(); ++fights) {
    }
}
static void collectIdleGain(Regular& game) {
    if (openDungeon(game)) game.walk({"btnGain", "btnGet"});
}
static void takeMine(Regular& game) {
    constexpr int FirstMine = 2020;
    if (openWorld(game) && visitNode(game, FirstMine) && game.touch("btnFight")) game.fight();
}
static void stopRider(Regular& game) {
    if (!openWorld(game)) return;
    auto riders = g_GameData::WorldInfo->EventInfo.HorseList;
    // The empty check has to precede front(). Of several riders, just the first is stopped.
    if (!riders.empty() && visitNode(game, riders.front().NodeId) && game.touch("btnFight")) game.fight();
}

static void buildAtHome(Regular& game) {
    if (!game.touch("homeland")) return;
    game.wait(3);  // for the clouds
    game.walk({"build", "typeCards/card", "confirmMove", "build"});
}

std::vector<Chore> fightChores() {
    namespace F = EFuncType;
    using enum Habit;
    // Each row joins a function type, the name of a message or window, a habit and the chore
    // itself. Both sweeps stand last, qualities before experience, as they draw on the same
    // stamina as the campaign, and the experience sweep may use up to 100 rounds of it.
    return {
        {F::Force, "GS_Force_FightResult_Req", Always, advanceInCampaign},
        {0, "", Always, [](Regular& game) { game.raiseBuildings(); }},
        {0, "", Daily, claimPerfectChapters},
        {F::ForceElite, "GS_ForceElite_FightResult_Req", Daily, fightElite},
        {F::Train, "qnCombatWnd", Once, practise},
        {F::TrialRoundKill, "GS_Trial_FightResult_Req", Daily, passTrial<1>},
        {F::TrialRoundLive, "GS_Trial_FightResult_Req", Daily, passTrial<2>},
        {F::TrialImageFight, "GS_Trial_FightResult_Req", Daily, passTrial<3>},
        {F::TrialGoldFarming, "GS_Trial_FightResult_Req", Daily, passTrial<4>},
        {F::Pata, "GS_Pata_FightResult_Req", Daily, climbTower},
        {F::Bgz, "GS_Bgz_FightResult_Req", Daily, goOnExpedition},
        {F::TrialBoss, "GS_TrialBoss_FightResult_Req", Daily, huntTrialBoss},
        {F::WorldBoss, "GS_WorldBoss_FightResult_Req", Weekly, fightWorldBoss},
        {F::Arena, "GS_Arena_FightResult_Req", Daily, fightInArena},
        {F::BattleResult, "tzComBalanceDataWnd", Once, saveReport},
        {F::CrossGradeRace, "GS_GradeRace_SelectFightResult_Req", Once, raceForGrade},
        {F::Bloody, "GS_Bloody_FightResult_Req", Once, joinBloodyContest},
        {F::Legion, "GS_LegionAux_Donate_Req", Once, joinGuild},
        {F::LegionBoss, "GS_LegionBoss_FightResult_Req", Once, fightGuildBoss},
        {F::Monopoly, "GS_Monopoly_GoStart_Req", Once, throwDice},
        {F::Mirage, "GS_Mirage_FightResult_Req", Once, enterMirage},
        {F::World, "GS_WorldDungeon_FightResult_Req", Daily, advanceInDungeon},
        {F::Idle, "GS_World_IdleGain_Req", Daily, collectIdleGain},
        {F::WorldRes, "GS_WorldRes_FightResult_Req", Once, takeMine},
        {F::WorldHorse, "GS_WorldEvent_HorseFightResult_Req", Once, stopRider},
        {F::Homeland, "GS_Homeland_BuildCreate_Req", Once, buildAtHome},
        {0, "", Always, sweepForQualities},
        {0, "", Always, sweepForExperience},
    };
}
