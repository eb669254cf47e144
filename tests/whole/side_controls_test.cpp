// Controls that no feature's own journey uses. Each sends its request, and the server must serve it.
#include "game/common/tables/season_tables.h"
#include "protocol/friends.h"
#include "protocol/mine.h"
#include "protocol/season_shop.h"
#include "protocol/trial.h"
#include "server/common/population.h"
#include "server/social/guild/guild.h"
#include "tests/server/ask.h"
#include "tests/whole/regular.h"

namespace {
// A row gives the request without its "_Req" ending, which the test adds, and the paths to tap in
// order from the sample window. The last tap is expected to have sent the request.
struct SideControl {
    const char* request;
    const char* sample;  // the window to start in
    std::vector<const char*> taps;
    void (*prepare)(Player&) = nullptr;
};
}

static void becomeLeader(Player& player) { appoint(ownGuild(player), player, ELegionOfficial::Leader); }

// Empties the season first and has its data served again before a hero is chosen, so the choice
// meets a season that has been set up anew. It takes the hero of the table's first row.
static void becomeNewcomer(Player& player) {
    player[Kept<bool>("WasNewcomer")] = false;
    player[g_GameData::SeasonInfo] = {};
    served(player, GS_Season_Data_Req{});
    served(player, GS_SeasonNewer_PoolSet_Req{qnSeasonHeroTable.begin()->seasonHero});
}

static void reachTopShelf(Player& player) {
    constexpr int Top = 4;
    // The comparison gives 1 for the layers below Top and 0 from Top on: layer 3 counts as bought,
    // layer 4 is still to be had.
    for (auto& entry : player[g_GameData::SeasonInfo].SeasonShop.RecordList)
        entry.State = qnSeasonShopTable[entry.Id].layer < Top;
}

// With no attempts left, "sweep" has to offer new ones for sale, which the row then confirms.
static void useUpTrials(Player& player) {
    for (auto& trial : player[g_GameData::TrialInfo].TrialList) trial.CombatCount = trial.DailyCount;
}

static void useUpBombs(Player& player) { player.stack(EResourceType::Props, MineBomb).Count = 0; }

static void beAskedForFriendship(Player& player) {
    // The application is sent in the name of another player and addressed to this one, so that
    // there is something to refuse.
    served(*playersNear(player.world(), 30, 1).front(), GS_Friends_Apply_Req{{player.id()}});
}

// clang-format off
static const SideControl controls[] = {
    {"CS_Chat_HeroShare",            "tzHeroDetailWnd",       {"share", "confirm"}},
    {"GS_Artifact_FateUpgrade",      "tzArtifaceFateWnd",     {"fate1/up", "up"}},
    {"GS_Treasure_Activate",         "tzTreasureUpWnd",       {"activate"}},
    {"GS_Bgz_BuyCombat",             "tzBgzWnd",              {"add", "confirm"}},
    {"GS_Trial_BuyCombat",           "tzTrialDetailWnd",      {"sweep", "confirm"}, useUpTrials},
    {"GS_EndlessMine_PropsBuy",      "tzEndlessMineWnd",      {"tool10005/buy"}, useUpBombs},
    {"GS_Bloody_ShopHeroTips",       "tzBloodyMainWnd",       {"offer1", "info"}},
    {"GS_Bloody_ShopItemUnlock",     "tzBloodyMainWnd",       {"offer1", "lock", "lock"}},
    {"GS_Friends_ApplyRefuse",       "tzFriendWnd",           {"applies", "refuse"}},
    {"GS_Friends_ApplyRefuseAll",    "tzFriendWnd",           {"applies", "refuseAll"}, beAskedForFriendship},
    {"GS_LegionBoss_BuyCombat",      "tzLegionBossWnd",       {"add", "confirm"}},
    {"GS_Legion_ApplyRefuse",        "tzLegionWnd",           {"applications", "refuse"}},
    {"GS_Legion_ApplyRefuseAll",     "tzLegionWnd",           {"applications", "refuseAll"}},
    {"GS_Legion_JoinSet",            "tzLegionWnd",           {"menu", "terms", "confirm"}, becomeLeader},
    {"GS_HomelandVisit_VisitorList", "tzHomeLandVisitListWnd", {"visitors"}},
    {"GS_HomelandTech_BuyQueue",     "tzHomeLandTechUpgradeWnd", {"begin", "buy", "confirm"}},
    {"GS_HomelandTech_SpeedItem",    "tzHomeLandTechUpgradeWnd__Running", {"speedUp", "item", "use"}},
    {"GS_HomelandTech_SpeedDiamond", "tzHomeLandTechUpgradeWnd__Running", {"speedUp", "diamonds"}},
    {"GS_Operate_ResourceExchange",  "tzOperateWnd_ResourceExchange", {"exchange", "confirm"}},
    {"GS_Season_ShopBuy",            "tzSeasonWnd__Shop",     {"offers/buy", "deal/buy"}, reachTopShelf},
    {"GS_SeasonNewer_HeroScore",     "tzSeasonScoreWnd",      {"exchange", "buy"}, becomeNewcomer},
};
// clang-format on

TEST(SideControls, EachSendsItsRequestAndIsServed) {
    // All rows share this game, so what one row changes is still there for the next.
    Regular game({.start = Start::InGame});
    for (auto& [request, sample, taps, prepare] : controls) {
        SCOPED_TRACE(request);
        game.closeWindows();
        // Comes before the window is opened, so that it is built from the changed data.
        if (prepare) game.changeOnServer(prepare);
        game.wait(2);
        // The name must be that of an existing sample exactly, as the result of the search is used
        // unchecked.
        std::ranges::find(windowSamples(), sample, &WindowSample::name)->open();
        game.wait(2);
        // isWindowsOwn keeps a path such as "add" from landing in the money bar or the main menu.
        for (auto path : taps) EXPECT_TRUE(game.touch(path, isWindowsOwn)) << game.top() << " has no " << path;
        // The count runs from the start of the game, not of the row, so the request must not be
        // sent by another row either. A refused request is taken off again and leaves 0.
        EXPECT_EQ(game.count(std::string(request) + "_Req"), 1) << game.top() << ": " << game.notice();
    }
}
