// Every red point lights up, and goes out when the player does what it stands for.
#include "game/common/tables/contest_tables.h"
#include "game/common/tables/legion_tables.h"
#include "game/common/tables/wild_tables.h"
#include "game/common/window/link.h"
#include "game/common/window/red_point.h"
#include "game/heroes/artifacts/artifact_handler.h"
#include "game/heroes/bag/bag_entry.h"
#include "game/heroes/bag/item_handler.h"
#include "game/heroes/collection/formation_handler.h"
#include "game/heroes/collection/hero_card.h"
#include "game/heroes/souls/soul_handler.h"
#include "game/heroes/tech/tech_handler.h"
#include "game/heroes/treasure/treasure_handler.h"
#include "game/homeland/state/home_handler.h"
#include "game/modes/campaign/force_handler.h"
#include "game/modes/expedition/bgz_handler.h"
#include "game/modes/mirage/mirage_handler.h"
#include "game/modes/monopoly/monopoly_handler.h"
#include "game/modes/tower/pata_handler.h"
#include "game/modes/trials/trial_handler.h"
#include "game/modes/world/boss_handler.h"
#include "game/modes/world/world_handler.h"
#include "game/offers/draw/bar_handler.h"
#include "game/offers/events/operate_handler.h"
#include "game/offers/first_weeks/novice_task_handler.h"
#include "game/offers/overlord/overlord_handler.h"
#include "game/offers/season/season_handler.h"
#include "game/offers/shops/shop_handler.h"
#include "game/offers/tasks/task_handler.h"
#include "game/offers/vip/vip_handler.h"
#include "game/social/arena/arena_handler.h"
#include "game/social/bloody_contest/bloody_handler.h"
#include "game/social/chat/chat_handler.h"
#include "game/social/friends/friend_handler.h"
#include "game/social/grade_race/grade_handler.h"
#include "game/social/guild/legion_handler.h"
#include "game/social/mail/mail_handler.h"
#include "game/social/ranks/rank_handler.h"
#include "protocol/activity.h"
#include "protocol/arena.h"
#include "protocol/bloody.h"
#include "protocol/expedition.h"
#include "protocol/grade_race.h"
#include "protocol/legion.h"
#include "protocol/operate.h"
#include "protocol/tower.h"
#include "protocol/trial.h"
#include "protocol/world_boss.h"
#include "server/common/calendar.h"
#include "server/common/things.h"
#include "server/homeland/land.h"
#include "tests/whole/chores.h"
#include "tests/whole/dots.h"

namespace Red = ERedPointType;
using R = EResourceType;
namespace M = EMoneyType;
namespace F = EFuncType;

// Record ids that the preparations and the rows of allPoints share. Supplies stands twice in the
// Bag row, as the box that is given and as the cell that is tapped, so both must name the same
// record.
constexpr int Gladiator = 1092, Supplies = 1006001, BaronsFrame = 20001, SleepingTreasure = 35016, AgilityCrystal = 38;

// ---- What the rich player has left: only a little to do

static void ownOnly(Player& player, const AwardList& owned) {
    // Stacks are emptied by setting their counts to zero, while the two lists below are really
    // cleared. The loop runs over a copy, so writing through player.stack can't disturb the
    // iteration.
    for (int type : {R::Money, R::Props, R::Item, R::EquipFrag, R::HeroFrag, R::Box, R::Gem})
        for (auto& stack : std::vector(player.read(*stacksOf(type)))) player.stack(type, stack.Id).Count = 0;
    player[g_GameData::EquipList].clear();
    player[g_GameData::MowenList].clear();
    // Giving comes last, or the clearing above would take it away again. With an empty list the
    // player keeps nothing of these kinds.
    player.give(owned, false);
}

// CombatCount rises to DailyCount as attempts are used: with a DailyCount of 5 it becomes 4, and
// one attempt is left.
static void leaveOne(auto& attempts) { attempts.CombatCount = attempts.DailyCount - 1; }

// The section is a template argument because Waiting::prepare is a plain function pointer, which
// can't carry a captured value.
template <const auto& Section>
static void oneAttempt(Player& player) {
    leaveOne(player[Section]);
}

static void oneTrial(Player& player) {
    // Uses up all trials, then gives one attempt back to the first, so a single one remains among
    // them. The list must not be empty, since front() needs an element.
    auto& trials = player[g_GameData::TrialInfo].TrialList;
    for (auto& trial : trials) trial.CombatCount = trial.DailyCount;
    leaveOne(trials.front());
}

static void oneRace(Player& player) {
    auto& self = player[g_GameData::GradeRaceInfo].SelfInfo;
    // One selection short of the maximum: a SelectMax of 3 gives a SelectNum of 2.
    self.SelectNum = self.SelectMax - 1;
    self.TargetAward.GradeId = int(qnGradeTable.size());
}

// One win beyond BloodyPassWins, so the mark is passed whether it is compared with "at least" or
// with "more than".
static void contestWon(Player& player) { player[g_GameData::BloodyBaseInfo].WinBest = BloodyPassWins + 1; }

// Uses up the boss attempts and the rolls and ends the dinners, so that they don't light the same
// point, and stops one short of the daily donations. The gold to donate comes from the row's owned
// list.
static void oneDonation(Player& player) {
    constexpr int AllRolls = 100;
    auto& own = player[g_GameData::LegionInfo];
    own.BossInfo.CombatCount = own.BossInfo.DailyCount;
    own.RollingInfo.RollingCount = AllRolls;
    own.Donate.DailyCount = kLegionBaseTable->donate.dailyCount - 1;
    for (auto& dish : own.DinnerList) dish.State = ECommonState::END;
}

// Leaves one village to trade with. The buildings get an end a day ahead, so none of them finishes
// while the test runs, and the wild events are removed.
static void oneTrade(Player& player) {
    HomelandInfo& land = openLand(player);
    for (auto& building : land.MapInfo.BuildList) building.EndTm = serverTime() + Day;
    land.WildEvent.FightList.clear();
    land.WildEvent.EventList.clear();
    // All villages are set to 1 and the first back to 0, which leaves enterVillage a single one to
    // find by its dot.
    for (auto& village : land.WildVillage.VillageList) village.TaskState = 1;
    auto& first = land.WildVillage.VillageList.front();
    first.TaskState = 0;
    // Hands over the cost that the table holds for this village at its present level. It survives
    // because ownOnly has already run when a preparation is called.
    player.give({wildVillageUpgradeRecords(first.VillageId, first.Level).cost}, false);
    withHomeland([] {});  // its red point waits until the client knows the land
}

static void noStories(Player& player) {  // and no skills to teach
    for (auto& hero : std::vector(player.read(g_GameData::HeroList)))
        player.hero(hero->HeroBaseInfo.TemplateId)->HeroBaseInfo.Star = 1;
}

// noStories goes first because it rewrites the star of all heroes; the Gladiator then gets the
// base data of a newly made hero. He stands alone in the saved formation, and the row's steps open
// his card and raise him.
static void oneRecruit(Player& player) {
    noStories(player);
    player.hero(Gladiator)->HeroBaseInfo = makeHero("", Gladiator).HeroBaseInfo;
    g_Self::kFormation->slots = {Gladiator};
    g_Self::kFormation->save();
}

static void noDrawScore(Player& player) {
    for (auto& event : player[g_GameData::OperateInfo].LimitTimeHeroList) event.BaseData.LeftScore = 0;
}

// Otherwise claimed awards would pay for exchanges, and these for more.
static void onlyGifts(Player& player) {
    auto& events = player[g_GameData::OperateInfo];
    for (auto& barter : events.ResourceExchangeList) barter.ExchangeList.clear();
    for (auto& draw : events.LimitTimeHeroList) {
        draw.ScoreList.clear();
        // The next free draw comes at the end of the day, so none is due while the row is played.
        draw.BaseData.NextFreeTm = today().end;
    }
    player[g_GameData::ActivityInfo].DepositInfo->EndTm = today().end;
}

static void gamesPlayed(Player& player) {
    auto& events = player[g_GameData::OperateInfo];
    for (auto& box : events.CipherBoxList) box.Count = box.LimitNum;
    for (auto& lanterns : events.PrayLanternList) lanterns.DailyFree = 1;
    for (auto& logins : events.LoginSumList)  // their awards include scratch tickets
        for (auto& day : logins.TargetList) day.State = ECommonState::END;
}

// ---- What the player does

using Play = std::function<void(Regular&)>;

// Builds a step without performing it: the touches happen when the test calls the returned
// function. A path that isn't found is passed over, since the result of touch is not looked at.
static Play taps(Buttons paths) {
    return [=](Regular& game) {
        for (auto path : paths) game.touch(path);
    };
}
static Play dots(Buttons buttons = {}) {
    return [=](Regular& game) { followDots(game, buttons); };
}
// Ends with the first touch that the server grants nothing for, or after Patience touches.
static Play again(const char* path) {
    return [=](Regular& game) { game.repeat(path); };
}
// Starts from the main window, so the link works the same wherever the step before ended. The
// pointer is kept, not the text, so the keyword must be a literal or live as long as the step.
static Play follow(const char* keyword) {
    return [=](Regular& game) {
        game.goHome();
        execLink(keyword);
        game.wait(3);
    };
}
// Searches the three lists in this order and takes the first chore with that function. The play is
// returned by value, because the lists are gone after the loop.
static Play chore(int function) {  // one of the regular player's chores
    for (auto& chores : {awardChores(), heroChores(), fightChores()})
        if (auto found = std::ranges::find(chores, function, &Chore::function); found != chores.end())
            return found->play;
    // Calling this empty step throws std::bad_function_call, so a row that names a function
    // without a chore fails when it is played.
    return {};
}
static void fight(Regular& game) { game.fight(); }
static void agree(Regular& game) { game.agree(); }
// Goes through attempt rather than touch, so that whatever the draw opens is closed again and the
// next step finds the same window.
static void drawTen(Regular& game) { game.attempt("btnTen"); }
static void takeWelcome(Regular& game) { game.press("claim"); }
static void enterVillage(Regular& game) { game.touch("body", wearsDot); }
static void backToDungeon(Regular& game) { game.backTo("tzWorldDungeonWnd"); }
// Turns to the next pack and follows its dots, until there is no higher one on offer or the new
// page wears no dot. The path "*" has an empty prefix and so matches any id.
static void leafThroughPacks(Regular& game) {
    while (game.touch("higher", isOffered) && game.seek("*", wearsDot)) followDots(game);
}

namespace {
// One row of the table. The test gives the player what is owned, calls prepare if there is one,
// expects the point to be lit, and plays putOut in order. The last two fields have defaults, so a
// simple row can end after its steps.
struct Waiting {
    const RedPoint& point;
    std::vector<Play> putOut;
    AwardList owned = {};  // everything that the player has
    void (*prepare)(Player&) = nullptr;
};
}

// The keys must match the names in the INSTANTIATE_TEST_SUITE_P list below. The rows of a group
// are played one after another in the same game, so a row meets whatever the earlier ones left
// behind, apart from the goods that ownOnly takes away.
static std::map<std::string, std::vector<Waiting>> allPoints() {
    const Play goHome = &Regular::goHome;
    const Play eventGifts = dots({"days/sign", "getAll", "get", "daily", "goods1/take", "goods2/take"});
    // clang-format off
    return {
        {"Awards", {
            {Red::Mail,         {taps({"mail", "takeAll"})}},
            {Red::Friend,       {taps({"friend", "applies", "acceptAll", "friends", "giveAll"})}},
            {Red::Shop,         {follow("shop"), dots()}},
            {Red::Overlord,     {taps({"menu", "overlord", "claimAll"})}},
            {Red::Task,         {follow("task"), dots()}},
            {Red::Miji,         {follow("miji"), dots()}},
            {Red::NoviceTask7,  {taps({"noviceTask7"}), dots()}},
            {Red::NoviceTask14, {taps({"noviceTask14"}), dots()}},
            {Red::Chat,         {follow("chat"), dots()}},  // earlier awards were announced in the guild
        }},
        {"Offers", {
            {Red::Vip,     {follow("vip"), dots({"get"}), leafThroughPacks}},
            {Red::Season,  {follow("season"), dots(), follow("season"), taps({"draw"}), drawTen, taps({"btnScore"}),
                            dots({"deal/buy"}), follow("season"), dots({"deal/buy"})}},
            {Red::Operate, {taps({"operate"}), eventGifts, goHome, taps({"operate"}), eventGifts}, {}, onlyGifts},
            {Red::Holiday, {taps({"menu", "holiday"}), dots()}, {}, gamesPlayed},
        }},
        {"Heroes", {
            {Red::Bag,       {taps({"bag", "items", "boxes", bagCellId(R::Box, Supplies), "btnOpen"})}, {{R::Box, Supplies, 1}}},
            {Red::HeadFrame, {taps({"face"}), dots()}, {{R::Props, BaronsFrame, 1}}},
            {Red::Bar,       {follow("bar"), dots({"btnExchange"})}, {}, noDrawScore},
            {Red::Treasure,  {chore(F::Treasure)}, {{R::Item, SleepingTreasure, 1}}},
            {Red::Tech,      {follow("tech"), dots({"upgrade"})}, {{R::Money, M::FormationExp, 500}}},
            {Red::Artifact,  {taps({"menu", "artifact", "fate1/up", "up"})}},
            {Red::Handbook,  {taps({"menu", "handbook"}), again("hero*/notice"), again("claim")}, {}, noStories},
            {Red::Hero,      {taps({"hero", "heroes", heroCardId(Gladiator), "levelTab"}), again("levelTen"),
                              taps({"growTab", "fateTab"}), dots()}, {{R::Money, M::HeroExp, 500}}, oneRecruit},
        }},
        {"Fights", {
            {Red::Rank,      {follow("rank"), dots()}},
            {Red::HeroSoul,  {follow("herosoul"), dots()}, {{R::Money, AgilityCrystal, 100}}},
            {Red::Pata,      {chore(F::Pata)}, {}, oneAttempt<g_GameData::PataInfo>},
            {Red::Bgz,       {chore(F::Bgz), taps({"box"})}, {}, oneAttempt<g_GameData::BgzInfo>},
            {Red::Trial,     {chore(F::TrialRoundKill)}, {}, oneTrial},
            {Red::WorldBoss, {chore(F::WorldBoss)}, {}, oneAttempt<g_GameData::WorldBossInfo>},
            {Red::Arena,     {chore(F::Arena), dots()}, {}, oneAttempt<g_GameData::ArenaInfo>},
            {Red::Grade,     {follow("grade"), takeWelcome, goHome, chore(F::CrossGradeRace)}, {}, oneRace},
        }},
        {"Journeys", {
            {Red::Force,    {taps({"force"}), again("btnAward"), taps({"btnElite", "btnBigFight"}), fight},
                            {{R::Money, M::Tili, 21}}},
            {Red::World,    {chore(F::Idle), backToDungeon, taps({"btnSweep", "btnUse"})}},
            {Red::Monopoly, {chore(F::Monopoly), follow("monopoly"), taps({"giveUp"}), agree}, {{R::Money, M::Dice, 5}}},
            {Red::Mirage,   {chore(F::Mirage), again("chest1"), again("chest2")}},
            {Red::Bloody,   {taps({"bloody"})}, {}, contestWon},
            {Red::Legion,   {follow("legion"), dots({"gold/give", "acceptAll"})}, {{R::Money, M::Gold, 100'000}}, oneDonation},
            {Red::Homeland, {follow("homeland"), taps({"wild"}), enterVillage, taps({"villages", "exchange"})}, {}, oneTrade},
        }},
    };
    // clang-format on
}

namespace {
struct RedPoints : testing::TestWithParam<const char*> {};
}

// Plays one group in a single game. For each row it changes the player on the server, looks
// whether the point is lit, performs the steps, goes home and looks again.
TEST_P(RedPoints, AreLitAndPutOut) {
    constexpr double NextLook = 1.2;  // seconds
    Regular game({.start = Start::InGame});
    // Kept in a variable because the loop and the trace refer to rows inside it. A name without a
    // group makes at() throw.
    const auto groups = allPoints();
    for (const Waiting& waiting : groups.at(GetParam())) {
        // The rows lie side by side in a vector, so the distance from the first one gives the
        // position: the third row is 2 away and is reported as 3.
        SCOPED_TRACE(format("red point %d of the group", &waiting - &groups.at(GetParam())[0] + 1));
        game.changeOnServer([&](Player& player) {
            ownOnly(player, waiting.owned);
            // Runs after ownOnly, or the goods that a preparation gives would be taken away.
            if (waiting.prepare) waiting.prepare(player);
        });
        game.wait(NextLook);
        // An expectation, not an assertion, so the remaining rows of the group are still played
        // after a failure.
        EXPECT_TRUE(hasRedPoint(waiting.point));
        for (auto& step : waiting.putOut) step(game);
        game.goHome();
        game.wait(NextLook);
        EXPECT_FALSE(hasRedPoint(waiting.point));
    }
}
// A new group needs its name here, or its rows are not played; LeaveNoneOut goes through all
// groups and would not notice. The last argument names each test after its group.
INSTANTIATE_TEST_SUITE_P(Of, RedPoints, testing::Values("Awards", "Offers", "Heroes", "Fights", "Journeys"),
                         [](auto& group) { return std::string(group.param); });

// Points are told apart by address, so two rows for the same point count once and can't hide a
// missing one.
TEST(RedPointCases, LeaveNoneOut) {
    std::set<const RedPoint*> points;
    for (auto& [name, group] : allPoints())
        for (auto& waiting : group) points.insert(&waiting.point);
    EXPECT_EQ(points.size(), qnRedPointHandler::questions().size()) << "a new red point wants a row above";
}
