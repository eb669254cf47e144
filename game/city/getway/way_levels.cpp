// Rows for places that drop the thing: levels of the campaign and the elite campaign, boss layers and boards. Whatever
// the player has mastered can be swept from here.
#include "game/city/getway/way_rows.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/tables/function_tables.h"
#include "game/common/tables/journey_tables.h"
#include "game/common/window/item.h"
#include "game/common/window/link.h"
#include "game/modes/campaign/force_elite_handler.h"
#include "game/modes/campaign/force_handler.h"
#include "game/modes/campaign/force_level_wnd.h"
#include "game/modes/trials/trial_boss_handler.h"
#include "game/offers/events/operate_handler.h"
#include "protocol/force_fights.h"

// Bounds the drops of boss and board rows, which are put together from several lists. Campaign and
// elite rows show their award list as it is.
constexpr std::size_t MostDrops = 5;
using Drops = std::vector<DropInfo>;

// Function 0 stands for a row that no event can double, and it ends the test before the event
// handler is asked.
static bool isDoubled(const AwardInfo& drop, int function) {
    return function && canBeDoubled(drop) && g_Self::kOperateHandler->isOperateDoubleDrop(function);
}

// `function`: the function whose events may double the drops
static void showDrops(Panel row, const Drops& drops, int function = 0) {
    row.slots("drops").fill(drops, [=](Panel place, const DropInfo& drop) {
        place.item("drop").refreshAward(drop, {.name = false});
        // Chances are shown for the campaign alone. The other rows write an empty text, so no
        // chance stands in the slot.
        place.text("chance", function == EFuncType::Force ? drop.chanceLabel() : "");
        place.show("double", isDoubled(drop, function));
    });
}

// `most` limits the whole list, not the number added: with three drops present and a limit of
// four, one more goes in. A list that is already full stays unchanged.
static void append(Drops& drops, const AwardList& awards, std::size_t most) {
    for (auto& award : awards)
        if (drops.size() < most) drops.push_back({award});
}

static bool shows(const Drops& drops, const Wanted& wanted) {
    return std::ranges::any_of(drops,
                               [&](auto& drop) { return drop.Type == wanted.type && drop.Id == wanted.templateId; });
}

static void showSweeps(Panel row, int stamina, int many, std::function<void(int count)> sweep) {
    row.state("", "sweep");
    for (auto [button, count] : {std::pair("sweep", 1), std::pair("sweepMany", many)}) {
        row.cost(button, EMoneyType::Tili, stamina * count);
        // Stamina is compared at the tap, since it may have changed after the row was drawn. At 5
        // a sweep, the button for ten needs 50; with less, the tap opens the ways to get stamina
        // and sends nothing.
        onFreeTap(row, button, [=] {
            if (getResourceMoneyByType(EMoneyType::Tili) >= stamina * count) sweep(count);
            else showGetWayWnd(EResourceType::Money, EMoneyType::Tili, 0);
        });
    }
    row.panel("sweepMany").text("label", "x%d", many);
}

static void showPlace(Panel row, std::string_view name, std::function<void()> go) {
    // An empty `go` means the place is locked, and then no tap is set. The state has to be chosen
    // before `go` is moved into the handler.
    row.state("", go ? "go" : "locked");
    row.text("place", name);
    row.part("goTo").grey = false;
    if (go) onFreeTap(row, "goTo", std::move(go));
}

static void showClosedPlace(Panel row, std::string_view name) {
    // The layout is that of an open place, but the tap only explains that it is closed.
    row.state("", "go");
    row.text("place", name);
    row.onTap("goTo", 11252, {});  // "This isn't open yet."
}

// ---- The campaign

static ForceLevelState getLevelState(int levelId) {
    auto access = g_Self::kForceHandler->getForceCanFightSweep(levelId);
    // Being able to sweep counts as three stars only together with a passed level.
    return {.passed = access.isPassed, .threeStars = access.isPassed && access.canSweep};
}

static void goToLevel(const ForceLevelRow& level) {
    auto& campaign = g_Self::kForceHandler;
    // A level that can't be fought yet opens the player's current chapter instead, so the tap
    // still leads somewhere useful.
    if (campaign->getForceCanFightSweep(level.id).canFight) showForceLevelWnd(level.fid, level.index);
    else showForceLevelWnd(campaign->getCurForceId());
}

static void showCampaignRow(Panel row, const ForceLevelRow& level) {
    constexpr int Stamina = 5, Many = 10;
    row.say("title", 10141, level.fid, level.index);  // "Stage %d-%d"
    showDrops(row, level.awardList, EFuncType::Force);
    // A level with three stars is swept from the row. Any other gets a button to go there, which
    // works once its chapter is unlocked.
    if (getLevelState(level.id).threeStars) {
        showSweeps(row, Stamina, Many, [id = level.id](int count) {
            send(GS_Force_SaoDang_Req{.LevelId = id, .Count = count, .fromGetWay = true});
        });
        // This must follow showSweeps, which has just written "x10" on the same button.
        return row.panel("sweepMany").say("label", 11454);  // "Quick fight x10"
    }
    std::function<void()> go;
    // The level is captured by reference; it is a row of the level table, so it is still there
    // when the button is tapped.
    if (g_Self::kForceHandler->isForceUnLock(level.fid)) go = [&level] { goToLevel(level); };
    showPlace(row, getStringTable(10089, level.fid, level.index), go);  // "Stage %d-%d"
}

void addCampaignRow(WayRows& rows, const Wanted& wanted) {
    // The search picks one level at most, using getLevelState to learn how far the player is. An
    // id without a record adds no row.
    if (auto level = qnForceLevelTable.getRecord(getWaysMaxForce(wanted.type, wanted.templateId, getLevelState)))
        rows.push_back({"level", [=](Panel row) { showCampaignRow(row, *level); }});
}

// ---- The elite campaign and the bosses of the trials

constexpr int HardSweeps = 5;

static void showEliteRow(Panel row, const ForceEliteLevelRow& level) {
    // The last fighter in the list is taken as the boss and gives the row its name. Without
    // fighters, hero 0 is looked up.
    int boss = level.npcList.empty() ? 0 : qnForceEliteNpcTable[level.npcList.back()].bossHero();
    row.say("title", 10090, level.index, qnHeroTable[boss].name());  // "%d. %s"
    showDrops(row, level.awardList, EFuncType::ForceElite);
    // Levels up to and including the saved LevelId can be swept: at 12, level 12 offers sweeps and
    // level 13 is shown as closed.
    if (level.id > g_GameData::ForceEliteInfo->LevelId)
        return showClosedPlace(row, getStringTable(11677, level.index));  // "Stage %d"
    showSweeps(row, kForceEliteBaseTable->constTili, HardSweeps,
               [id = level.id](int count) { send(GS_ForceElite_SaoDang_Req{.LevelId = id, .Count = count}); });
}

void addEliteRow(WayRows& rows, const Wanted& wanted) {
    int id = g_Self::kForceEliteHandler->getWaysForceElite(wanted.type, wanted.templateId);
    if (auto level = qnForceEliteLevelTable.getRecord(id))
        rows.push_back({"level", [=](Panel row) { showEliteRow(row, *level); }});
}

static void showTrialBossRow(Panel row, const TrialBossAwardRow& layer, const Wanted& wanted) {
    auto& bosses = g_Self::kTrialBossHandler;
    const TrialBossRow& boss = qnTrialBossTable[layer.id];
    row.text("title", "%s - %d", qnHeroTable[boss.heroId()].name(), layer.layer);
    Drops drops;
    append(drops, layer.awardList, MostDrops);
    // If the awards already show the thing, others from awardshow fill the list up to four in all:
    // two awards leave room for two more. If not, the thing itself comes next, provided there is
    // room under five.
    if (shows(drops, wanted)) append(drops, layer.awardshow, MostDrops - 1);
    else append(drops, {{wanted.type, wanted.templateId, 1}}, MostDrops);
    showDrops(row, drops);

    // The open days are tested before the layer, so a boss who is away today shows his days even
    // if the layer has been beaten.
    if (!bosses->isTrialBossOpen(boss.id)) return showClosedPlace(row, boss.getOpenDays());
    if (layer.layer > bosses->getTrialBossLevel(boss.id))
        return showClosedPlace(row, getStringTable(11677, layer.layer));  // "Stage %d"
    showSweeps(row, bosses->getTrialBossCostTili(boss.id), HardSweeps,
               [&layer](int count) { sweepTrialBoss(layer.id, layer.layer, count); });
}

void addTrialBossRows(WayRows& rows, const Wanted& wanted) {
    if (!g_VersionMgr::isOpen_Mowen()) return;
    // Unlike the campaign and the elite levels, this can add several rows, one for each layer that
    // has a record.
    for (auto& way : g_Self::kTrialBossHandler->getWaysTrialBosss(wanted.type, wanted.templateId))
        if (auto layer = qnTrialBossAwardTable.getRecord(way.forceId, way.levelId))
            rows.push_back({"level", [=](Panel row) { showTrialBossRow(row, *layer, wanted); }});
}

// ---- The board game

static void showBoardRow(Panel row, int boardId, const Wanted& wanted) {
    auto& board = qnMonopolyTable[boardId];
    row.text("title", "%s - %d", getFuncNameAndDesc(EFuncType::Monopoly).first, boardId);
    Drops drops;
    // At most four elite awards go in, which leaves the fifth place for the thing if they don't
    // include it. The boss awards come last and take what remains: after two elite awards that
    // include the thing, up to three of them fit.
    append(drops, board.eliteAwardShow, MostDrops - 1);
    if (!shows(drops, wanted)) append(drops, {{wanted.type, wanted.templateId, 1}}, MostDrops);
    append(drops, board.bossAwardShow, MostDrops);
    showDrops(row, drops);
    showPlace(row, "", [boardId] { execLink("monopoly", boardId); });
}

void addBoardRow(WayRows& rows, const Wanted& wanted) {
    // The record is checked here because showBoardRow looks the board up again by number when the
    // row is drawn.
    if (int board = getWaysMaxMonopoly(wanted.type, wanted.templateId); qnMonopolyTable.getRecord(board))
        rows.push_back({"level", [=](Panel row) { showBoardRow(row, board, wanted); }});
}
