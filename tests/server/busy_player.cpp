/*
 * Brings a test player into states in which many rules have something to do, and teaches a
 * SeenRecords the values that requests to them need. giveMuchToDo fills the player's data once;
 * haveSomethingHappen then makes three random changes, lets time pass and moves the voyage on.
 * learnWhatFits reads the data that result, so by then the player must wear a helmet and armor
 * with gem places. Apart from the player and their world, the functions share the applicant, whom
 * one puts on the guild's list and another names as a value for requests.
 */
#include "tests/server/busy_player.h"

#include "game/common/tables/equip_tables.h"
#include "game/common/tables/formation_tables.h"
#include "game/common/tables/hero_rules.h"
#include "game/common/tables/relic_tables.h"
#include "game/common/tables/sale.h"
#include "protocol/activity.h"
#include "protocol/artifact.h"
#include "protocol/mine.h"
#include "protocol/monopoly.h"
#include "protocol/operate.h"
#include "protocol/overlord.h"
#include "protocol/season.h"
#include "protocol/shop.h"
#include "protocol/task_lists.h"
#include "server/common/goods.h"
#include "server/common/players.h"
#include "server/common/population.h"
#include "server/common/tasks.h"
#include "server/homeland/land.h"
#include "server/modes/monopoly/voyage.h"
#include "server/social/guild/guild.h"
#include "tests/offers/task_types.h"

constexpr int Applicant = 903;  // to the player's guild; their place among the invented players

void giveMuchToDo(Player& player) {
    player.guest = false;
    for (auto& goods : qnVipShopTable)
        if (isOnOffer(player, goods)) deliver(player, goods);
    for (auto& box : qnBoxTable) player.give(EResourceType::Box, box.id, 100);
    for (auto [type, count, kind] : tasksOfAllLists()) did(player, type, count, kind);
    for (ShopDetail& shop : player[g_GameData::ShopList]) shop.TargetCount = 1'000'000;
    for (int relic : {4, 5, 6}) player[g_GameData::ArtifactInfo].ArtifactList.push_back({.Id = relic, .Level = 1});
    player[g_GameData::FuncAwardInfo].FuncList.clear();
    player[g_GameData::OpenServerInfo].OpsRankHeirloom = {.WinCount = 1};
    openLand(player).BaseInfo.BuyBuildQueue = 0;
}

// Works on the record's JSON text: a State of 0 becomes 1 at whatever depth it lies. The opening
// quote in the pattern keeps out fields such as ActiveState, and the writer must put no space
// after the colon. Both texts are equally long, and the replaced place no longer matches, so the
// search moves on.
static void reachTargets(auto& record) {  // whatever their type
    std::string text = toJson(record);
    constexpr std::string_view Waits = "\"State\":0", Reached = "\"State\":1";
    for (std::size_t at = 0; (at = text.find(Waits, at)) != text.npos;) text.replace(at, Waits.size(), Reached);
    readJson(record, text);
}

static void reachAllTargets(Player& player) {
    OperateInfo& events = player[g_GameData::OperateInfo];
    reachTargets(events);
    // reachTargets does not touch these, as their progress lies in other fields than State.
    for (HolidayTaskEvent& event : events.HolidayTaskList) {
        event.ActiveState = 1;
        event.Level = event.TotalScore = 1000;
    }
    for (CatcherEvent& machine : events.LimitTimeCatcherList)
        for (CatcherPiece& piece : machine.TargetList) piece.Count = 1;
    reachTargets(player[g_GameData::EndlessMineBaseInfo]);
    player[g_GameData::DailyTaskInfo].TaskTarget.Active = 1000;
    player[g_GameData::MonthTaskInfo].TaskTarget.Active = 1000;
    player[g_GameData::SeasonNewerTaskInfo].TaskTarget.Active = 1000;
    player[g_GameData::NoviceTask14Info].TaskTarget.Score = 1000;
}

static void becomeNewcomer(Player& player) {
    player[Kept<bool>("WasNewcomer")] = false;
    player[g_GameData::SeasonInfo] = {};
}

static void workAtHome(Player& player) {
    HomelandInfo& land = openLand(player);
    // An hour ahead, so this work is still going on, while the events below end now.
    for (HomeBuild& build : land.MapInfo.BuildList) build.EndTm = serverTime() + Hour;
    for (HomeTech& tech : land.TechInfo.TechList) tech.EndTm = serverTime() + Hour;
    for (WildEventNode& event : land.WildEvent.EventList) {  // the scouts have arrived
        event.HeroTid = qnHeroTable.begin()->id;
        event.EndTm = serverTime();
    }
}

static void raiseLegends(Player& player) {  // until only the next grade is missing
    // The level becomes the one that the table gives for the present grade; a legend without such
    // a row stays as it is.
    for (FormationEntry& legend : player[g_GameData::FormationInfo].FormationList)
        if (auto grade = qnFormationGradeCsvTable.getRecord(legend.FormationId, legend.Grade))
            legend.Level = grade->lvl;
}

// Uses the player's own guild or else the first of all. A member is not admitted again, so this
// may happen more than once.
static void leadGuild(Player& player) {
    World& world = player.world();
    Guild& guild = editGuild(world, (guildOf(player) ? guildOf(player) : allGuilds(world).front())->id());
    if (!guild.findMember(player.id())) admit(guild, player);
    appoint(guild, player, ELegionOfficial::Leader);
}

static void stepDown(Player& player) {
    Guild& guild = ownGuild(player);
    appoint(guild, need(anyInventedMember(player.world(), guild)), ELegionOfficial::Leader);
}

static void sailOn(Player& player) {
    // Both go out with an empty message and their answers are not looked at, so it does not matter
    // if one of them does not apply at the moment.
    serveRequest(player, msgId<GS_Monopoly_GoStart_Req>(), Json::map());
    serveRequest(player, msgId<GS_Monopoly_GoContinue_Req>(), Json::map());
}

void haveSomethingHappen(Player& player) {
    const std::vector<std::function<void()>> things{
        [&] { leadGuild(player); },
        [&] { stepDown(player); },
        [&] { addApplication(ownGuild(player), *player.world().find(inventedId(Applicant))); },
        [&] { player[g_GameData::OverlordInfo].BaseInfo.HeroTid = 0; },
        [&] { player[g_GameData::SeasonInfo].StartTm = serverTime() - 25 * Day; },
        [&] { becomeNewcomer(player); },
        [&] { reachAllTargets(player); },
        [&] { workAtHome(player); },
        [&] { openLand(player).ForceInfo.EnemyList.clear(); },
        [&] { raiseLegends(player); },
    };
    // Each draw is a transaction of its own and may repeat an earlier one. The code that transact
    // returns is ignored, so a change that is refused at present simply does not happen.
    for (int i = 0; i < 3; ++i) player.world().transact(anyOf(things));
    player.world().transact([&] { passTime(player); });
    sailOn(player);
    // Drops the messages collected so far, so that they are not taken for those of the next
    // request.
    player.takePushes();
}

// The first argument of learn decides which requests draw on a record: its words, such as Equip
// and Gem, are compared with those in the request's name. Values that must match belong in one
// record.
void learnWhatFits(SeenRecords& seen, Player& player) {
    auto& hero = *player.findHero(qnHeroTable.begin()->id);
    for (int type : {EEquipType::Helmet, EEquipType::Armor}) {  // the best pieces
        const EquipInfo& piece = *getWornEquip(hero, type);
        // The gem must have the shape of the place it goes to: GemList.at(0) is the place that
        // Index 1 names below.
        auto gem = std::ranges::find(qnGemTable, piece.GemList.at(0).Shape, &GemRow::gemShape);
        seen.learn("EquipGem", Json()
                                   .set("SlotType", EEquipSlotType::Hero)
                                   .set("HeroTid", hero.HeroBaseInfo.TemplateId)
                                   .set("EquipId", piece.EquipId)
                                   .set("Index", 1)
                                   .set("GemTid", gem->id)
                                   .set("GemList", gem->id));
    }
    for (auto& member : ownGuild(player).members)
        seen.learn("LegionOfficial", Json().set("PlayerId", member.roleId).set("Official", ELegionOfficial::Adviser));
    seen.learn("LegionApply", Json().set("PlayerId", inventedId(Applicant)));
    auto sellable =
        std::ranges::find_if(qnItemTable, [](auto& item) { return isSellable(EResourceType::Item, item.id); });
    seen.learn("BagItemSale", Json().set("Type", EResourceType::Item).set("Id", sellable->id).set("Count", 1));
    for (auto& box : qnBoxTable)
        if (box.type == EBoxType::SelectBox || box.type == EBoxType::ComposeBox)
            seen.learn("Box", Json().set("TemplateId", box.id).set("OpenId", 1).set("Count", 1));
    seen.learn("SmeltTreasure", Json().set("ItemId", qnTreasureTable[1].itemId).set("Count", 1));
    seen.learn("GemCompose", Json().set("GemId", qnGemTable.begin()->id).set("Count", 5));
    constexpr int MirageNodes = 20;  // near the start
    // One record per node, so that a request draws a single Index from 1 to 20.
    for (int node = 1; node <= MirageNodes; ++node) seen.learn("MirageEvent", Json().set("Index", node));
    seen.learn("CipherBox", Json().set("Cipher", "1234"));
    seen.learn("GameActCode", Json().set("Code", "WELCOME"));

    const HomelandInfo& land = openLand(player);
    // Pairs each worker with each event, so that one record holds a hero who works at home and a
    // node and event that belong together. Three workers and four events give twelve records.
    for (auto& place : land.MapInfo.ProduceList)
        for (auto& worker : place.HeroList)
            for (auto& event : land.WildEvent.EventList)
                seen.learn(
                    "HomelandWildEvent",
                    Json().set("NodeId", event.NodeId).set("EventId", event.EventId).set("HeroTid", worker.HeroTid));
}
