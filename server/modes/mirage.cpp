// The mirage. Each kind of node has its own request to enter it, and leaves an empty node behind.
#include "engine/base/random.h"
#include "game/common/tables/journey_tables.h"
#include "server/common/battles.h"
#include "server/common/calendar.h"
#include "server/common/function.h"
#include "server/common/mail.h"
#include "server/common/players.h"
#include "server/modes/party.h"

// Plays a climb through layers of nodes, which starts anew with each weekly round. Requests reach
// the kept climb through climbOf, which renews the season and builds a missing map. nextNode then
// checks that the team may move to the requested node, and stepOnto gives the node's award,
// empties it and moves the team there. A portal replaces the whole map instead. The layer and the
// claimed awards live in MirageBaseInfo, apart from the climb, and both are reset together.
TABLE(LineUpRow, qnMirageNpcTable, "config/server/mirageNpcs")

using Kind = EMirageEventType;

constexpr Cycle MirageRounds{.every = Week, .begins = 3 * Day};  // from Thursday
constexpr int BuffsOffered = 3, RecruitsOffered = 4, SpringHealth = 50;

namespace {
struct Climb {
    MirageMapInfo map;
    Party party;
    int level = 1;                        // average of the player's best heroes at the start,
    std::int64_t power = 0;               // and their total fight value: enemies and recruits match these
    std::map<int, EventHeroes> recruits;  // by barrack
    FIELDS(Climb, map, party, level, power, recruits)
};
}
static const Kept<Climb> kept{"MirageClimb"};

static void renewSeason(Player& player) {
    const std::int64_t end = MirageRounds.current().end;
    // The end of the round identifies the season, so repeated calls within one round do nothing.
    if (player.read(g_GameData::MirageBaseInfo).RestTm == end) return;
    MirageBaseInfo& season = player[g_GameData::MirageBaseInfo];
    AwardList left;
    // Finished layers whose award wasn't claimed are collected before the season is overwritten,
    // as both the progress and the list of claims are lost then.
    for (auto& row : qnMirageLayerTable)
        if (isLayerDone(season, row.layer) && !std::ranges::count(season.LayerAward, row.layer))
            std::ranges::copy(row.awardList, std::back_inserter(left));
    sendUnclaimed(player, left);
    season = {.RestTm = end};
    // An empty party lets the player choose heroes again, and an empty map makes climbOf build a
    // new one.
    player[kept] = {};
}
ENTERS(mirage) { renewSeason(player); }
RICH_ROLE(mirage) {
    // Must come first: a renewal after the layer is set would throw it away.
    renewSeason(player);
    player[g_GameData::MirageBaseInfo].Layer = 2;
}

static int layerOf(const Player& player) { return player.read(g_GameData::MirageBaseInfo).Layer; }

static std::vector<int> drawBuffs(const MirageNode& node) {
    int quality = node.Event == Kind::Buff1 ? EQuality::Purple : EQuality::Golden;
    return drawAbilities(BuffsOffered, quality, quality + 1);
}

// Buff offers are drawn along with the map and stored in its nodes, so looking at the map again
// doesn't change them.
static void enterLayer(Climb& climb, int layer) {
    climb.map = makeMirageMap(layer);
    // Recruits are kept by node index, and indexes repeat on each layer. Old offers would
    // otherwise turn up in the new layer's barracks.
    climb.recruits.clear();
    for (auto& node : climb.map.MapInfo)
        if (node.isBuff()) node.Extra.AbilityList = drawBuffs(node);
}

static Climb& climbOf(Player& player) {
    needFunction(player, EFuncType::Mirage);
    renewSeason(player);
    Climb& climb = player[kept];
    // Must follow renewSeason, which may just have emptied the climb.
    if (climb.map.MapInfo.empty()) enterLayer(climb, layerOf(player));
    return climb;
}

static void tell(Player& player, auto& ack) {
    const Climb& climb = climbOf(player);
    ack.MirageInfo = MirageInfo{climb.map, player.read(g_GameData::MirageBaseInfo)};
    ack.MirageHeroList = climb.party.heroes;
}

// Refuses unless the team can step onto it. It may have gone on, on another device.
static MirageNode& nextNode(Player& player, int index) {
    Climb& climb = climbOf(player);
    auto& nodes = climb.map.MapInfo;
    // Indexes count from 1, hence the -1 below. A party without heroes means that the climb hasn't
    // begun, or that the season changed since the client last asked.
    need(!climb.party.heroes.empty() && index >= 1 && index <= std::ssize(nodes), EErrorCode::DataChanged);
    auto [row, column] = nodes[climb.map.RoleSite - 1].XY;
    MirageNode& node = nodes[index - 1];
    // A step leads to the next row, one column to the left or right: from row 3, column 4 only
    // columns 3 and 5 of row 4 can be reached.
    need(node.XY[0] == row + 1 && std::abs(node.XY[1] - column) == 1, EErrorCode::DataChanged);
    return node;
}
// The kind is either an event number, compared directly, or a test such as &MirageNode::isBuff,
// called on the node.
static MirageNode& nextNode(Player& player, int index, auto isKind) {
    MirageNode& node = nextNode(player, index);
    if constexpr (std::is_integral_v<decltype(isKind)>) need(node.Event == isKind, EErrorCode::DataChanged);
    else need(std::invoke(isKind, node), EErrorCode::DataChanged);
    return node;
}

static void stepOnto(Player& player, MirageNode& node) {
    MirageMapInfo& map = player[kept].map;
    // The award depends on the node's event, so it must be given before the event is emptied.
    // Events without a row give nothing.
    if (auto find = qnMirageEventAwardTable.getRecord(layerOf(player), node.Event)) player.give(find->awardList);
    node.Event = Kind::Empty;
    node.Extra = {};
    map.RoleSite = node.Index;
    // The season counts as passed once the last node of the last layer is taken.
    if (layerOf(player) == MirageLayers && node.Index == std::ssize(map.MapInfo))
        player[g_GameData::MirageBaseInfo].Pass = ETrueORFalse::True;
}

// ---- The team

// By the player's best heroes, not the chosen ones: a weak choice doesn't make the enemies weaker.
static void measure(const Player& player, Climb& climb) {
    auto best = player.read(g_GameData::HeroList);
    std::ranges::sort(best, std::greater{}, [](auto& hero) { return hero->HeroBaseInfo.FV; });
    // With fewer heroes than slots, all of them count. There must be at least one, as the average
    // below divides by their number.
    best.resize(std::min<std::size_t>(best.size(), FieldSlots));
    int levels = 0;
    for (auto& hero : best) {
        levels += hero->HeroBaseInfo.Level;
        // Adds to what is there, so it must run once per climb. ChooseHero ensures that by
        // refusing a second choice.
        climb.power += hero->HeroBaseInfo.FV;
    }
    // Whole numbers only: levels 50, 51, 52 and 52 make 205 / 4 = 51.
    climb.level = levels / int(best.size());
}

SERVE(GS_Mirage_Data) { tell(player, ack); }

SERVE(GS_Mirage_ChooseHero) {
    Climb& climb = climbOf(player);
    need(climb.party.heroes.empty(), EErrorCode::DataChanged);
    climb.party = Party::chosenBy(player, req);
    measure(player, climb);
    tell(player, ack);
}

SERVE(GS_Mirage_SetLayout) {
    Party& party = climbOf(player).party;
    party.lineUp(req.Layout);
    ack.SelfTeam = party.team(player);
}

SERVE(GS_Mirage_Revive) {
    Party& party = climbOf(player).party;
    // Refuses when nobody is hurt, so the item isn't used up for nothing.
    need(std::ranges::any_of(party.heroes, [](auto& hero) { return hero.HPPct < FullPct; }));
    player.pay({{EResourceType::Item, reviveItemId(), 1}});
    for (auto& hero : party.heroes) party.restore(hero);
    tell(player, ack);
}

SERVE(GS_Mirage_LayerAward) {
    // Called for its checks and the renewal, so that the season read next is the current one.
    climbOf(player);
    MirageBaseInfo& season = player[g_GameData::MirageBaseInfo];
    auto& layer = need(qnMirageLayerTable.getRecord(req.Layer));
    need(isLayerDone(season, req.Layer), EErrorCode::TargetNotReached);
    need(!std::ranges::count(season.LayerAward, req.Layer), EErrorCode::AwardTaken);
    season.LayerAward.push_back(req.Layer);
    player.give(layer.awardList);
    tell(player, ack);
}

// ---- Peaceful nodes

SERVE(GS_Mirage_EventBuff) {
    MirageNode& node = nextNode(player, req.Index, &MirageNode::isBuff);
    auto& offer = node.Extra.AbilityList;
    need(req.BuffIndex >= 1 && req.BuffIndex <= std::ssize(offer));
    // Teaching comes before stepOnto, which clears the node's Extra and with it the offer being
    // read. BuffIndex counts from 1.
    teach(need(player[kept].party.find(req.HeroTid)), offer[req.BuffIndex - 1]);
    stepOnto(player, node);
    tell(player, ack);
}

SERVE(GS_Mirage_RefreshBuff) {
    MirageNode& node = nextNode(player, req.Index, &MirageNode::isBuff);
    need(!node.Extra.Redrawn, EErrorCode::LimitReached);
    player.pay(EMoneyType::Diamond, kMirageBaseTable->refreshAbilityDiamond);
    // The 1 marks the node as redrawn, which allows one paid redraw per node.
    node.Extra = {drawBuffs(node), 1};
    tell(player, ack);
}

SERVE(GS_Mirage_EventBox) {
    stepOnto(player, nextNode(player, req.Index, &MirageNode::isBox));
    tell(player, ack);
}

SERVE(GS_Mirage_EventPortal) {
    // Only the check matters. The node isn't stepped onto, because enterLayer replaces the map it
    // belongs to; the party and its wounds are carried over.
    nextNode(player, req.Index, Kind::Portal);
    enterLayer(player[kept], ++player[g_GameData::MirageBaseInfo].Layer);
    tell(player, ack);
}

SERVE(GS_Mirage_EventSpring) {
    stepOnto(player, nextNode(player, req.Index, Kind::Spring));
    player[kept].party.changeHealth(SpringHealth);
    tell(player, ack);
}

SERVE(GS_Mirage_EventAltar) {
    stepOnto(player, nextNode(player, req.Index, Kind::Altar));
    Party& party = player[kept].party;
    // A fallen hero comes first; the weakest is taken only if nobody has fallen.
    EventHeroInfo& hero = need(party.fallen() ? party.fallen() : party.weakest());
    party.restore(hero);
    ack.RecoverHero = hero.TemplateId;
    tell(player, ack);
}

// Candidates are released heroes of rarity SR or higher that aren't in the party, so a recruit
// never doubles a member.
static EventHeroes drawRecruits(Climb& climb) {
    std::vector<int> strangers;
    for (auto& hero : qnHeroTable)
        if (hero.rarity >= ERarityType::SR && hero.released() && !climb.party.find(hero.id))
            strangers.push_back(hero.id);
    EventHeroes recruits;
    for (int place : getRandomIndex(int(strangers.size()), RecruitsOffered)) {
        // Each recruit is built as a team of one, worth an average slot of the measured team: its
        // power divided by FieldSlots. Places count from 1.
        auto alone = teamWorth({.lv = climb.level, .p = {strangers[place - 1]}}, double(climb.power) / FieldSlots);
        recruits.push_back({alone.HeroList.front()});
    }
    return recruits;
}

SERVE(GS_Mirage_EventBarrack) {  // the offer stays until the player decides
    // Asking doesn't move the team, so the player can still turn to another node.
    ack.Index = nextNode(player, req.Index, Kind::Barrack).Index;
    Climb& climb = player[kept];
    if (!climb.recruits.contains(ack.Index)) climb.recruits[ack.Index] = drawRecruits(climb);
    ack.BarrackHeroList = climb.recruits[ack.Index];
}

SERVE(GS_Mirage_ChooseBarrackHero) {
    MirageNode& node = nextNode(player, req.Index, Kind::Barrack);
    Climb& climb = player[kept];
    // If the offer was never drawn, this creates an empty one, in which no hero is found, and the
    // request is refused.
    auto& offer = climb.recruits[node.Index];
    auto chosen = std::ranges::find(offer, req.HeroTid, &EventHeroInfo::TemplateId);
    need(chosen != offer.end());
    climb.party.add(*chosen);
    stepOnto(player, node);
    tell(player, ack);
}

// ---- Fights

static BattleTeam enemiesAt(Player& player, int index) {
    constexpr int IdsPerLayer = 100, GuardianSlot = 2;
    constexpr double Harder = 1.3, Guardian = 1.6;
    int kind = nextNode(player, index, &MirageNode::isFight).Event;
    // Rows are numbered by layer and node: node 7 of layer 2 uses row 207. The row is copied,
    // since its level and boss slot are changed below.
    LineUpRow row = need(qnMirageNpcTable.getRecord(layerOf(player) * IdsPerLayer + index));
    const Climb& climb = player.read(kept);
    row.lv = climb.level;
    if (kind == Kind::Boss) row.boss = GuardianSlot;
    // With power 50000 and diff 0.9, an Enemy2 node gets 0.9 * 1.3 = 1.17 of the power, or 58500.
    double share = row.diff * (kind == Kind::Boss ? Guardian : kind == Kind::Enemy2 ? Harder : 1);
    return teamWorth(row, double(climb.power) * share);
}

SERVE(GS_Mirage_FightPreview) {
    ack.Index = req.Index;
    ack.EnemyTeam = enemiesAt(player, req.Index);
    // The climb can be read directly here, because enemiesAt has already renewed the season and
    // checked the node.
    ack.SelfTeam = player.read(kept).party.team(player);
}

SERVE(GS_Mirage_FightStart) {
    BattleTeam enemies = enemiesAt(player, req.Index);
    ack.Index = req.Index;
    ack.BattleInfo = openBattle(player, {.type = EFuncType::Mirage,
                                         .subject = req.Index,
                                         .enemy = {enemies},
                                         .self = {player.read(kept).party.team(player)}});
}

SERVE_RESULT(GS_Mirage_FightResult, EFuncType::Mirage) {
    Party& party = climbOf(player).party;
    // If the season was renewed during the fight, the party is empty and nextNode would refuse.
    // The step is then left out, and the player is simply told the new state.
    bool seasonGoesOn = !party.heroes.empty();
    // Wounds are carried over from lost fights too; only a win moves the team.
    party.carryWounds(battle.info, req.BattleResult);
    if (battle.won() && seasonGoesOn) stepOnto(player, nextNode(player, int(battle.subject), &MirageNode::isFight));
    tell(player, ack);
}
