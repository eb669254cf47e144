// What each event of the board does.
#include "engine/base/random.h"
#include "server/common/battles.h"
#include "server/common/things.h"
#include "server/modes/monopoly/voyage.h"

// Carries out what a landing on the board causes, with happen as the way in. If drawSubject finds
// something to decide, the event and its subject are stored in the voyage and offerLanding sends
// the offer. Otherwise the voyage is settled and the effect applied at once, by the first branch
// that knows the event. offerLanding and enemiesOf work from the stored event and subject without
// drawing anew, so an offer can be repeated with the same enemies, ability or surprise.
TABLE(LineUpRow, qnMonopolyNpcTable, "config/server/monopolyNpcs")

using Kind = EMonopolyEventType;

namespace {
// The order matters. Values count up from Kind::Random1, drawSubject draws between the first and
// the last, happen treats the three chests as a range, and Shrine must stay last so that it can be
// left out.
enum Surprise {  // behind the doors
    KindStranger = Kind::Random1,
    HotSpring,
    OldMaster,
    LuckyDeal,
    WoodenChest,
    SilverChest,
    GoldenChest,
    LostPurse,
    GlitteringDust,
    ForgottenBook,
    StrangeStone,
    ColdRain,
    Ambush,
    WrongTurn,
    Shortcut,
    DicePlayer,
    Pickpocket,
    QuietPlace,
    Shrine
};
struct Gift {
    int money, count;  // on the first board; multiplied on later ones
};
}
constexpr int RebornHealth = 50, TrapDamage = 30, ShortcutSteps = 3, StolenGold = 1000;

static const std::map<int, int> HealthOfAll{
    {Kind::Level2, -15}, {Kind::Level5, -8}, {Kind::Level7, -12}, {HotSpring, 30}, {ColdRain, -5}};
static const std::map<int, Gift> Gifts{{LuckyDeal, {EMoneyType::Gold, 1500}},
                                       {LostPurse, {EMoneyType::Gold, 5000}},
                                       {GlitteringDust, {EMoneyType::Mochen, 30}},
                                       {ForgottenBook, {EMoneyType::HeroExp, 500}},
                                       {StrangeStone, {EMoneyType::Darksteel, 15}}};

// ---- Fights

bool isFightEvent(int event) {
    // Ambush is the one surprise that leads to a fight.
    constexpr int Fights[] = {Kind::Fight, Kind::Level3, Kind::Level4, Kind::FightElite, Kind::FightBoss, Ambush};
    return std::ranges::count(Fights, event);
}

static int drawEnemies(int board, int event) {
    constexpr int IdsPerBoard = 100, Roaming = 4, Elite = 5, Guardian = 6;
    // On board 3 the guardian is 306, the elite 305 and the others 301 to 304. Level3, Level4 and
    // Ambush also draw from the roaming four.
    return board * IdsPerBoard + (event == Kind::FightBoss    ? Guardian
                                  : event == Kind::FightElite ? Elite
                                                              : random(1, Roaming));
}

BattleTeam enemiesOf(const Voyage& voyage) {
    constexpr double EachLap = 0.05, Strong = 1.3;
    LineUpRow row = need(qnMonopolyNpcTable.getRecord(voyage.subject));
    row.lv = voyage.party.level();
    row.brisk = true;  // a journey has many fights
    // Each lap adds 5 percent of the base: with diff 1, two laps and a Level4 event, the share is
    // 1.1 * 1.3 = 1.43. The event is read from voyage.waiting, so it must be stored before enemies
    // are built.
    double share = row.diff * (1 + EachLap * voyage.laps) * (voyage.waiting == Kind::Level4 ? Strong : 1);
    return teamWorth(row, double(voyage.party.power()) * share);
}

template <class Ack>
static Message offerFight(Player& player, const Voyage& voyage) {
    Ack ack;
    ack.SelfTeam = voyage.party.team(player);
    ack.EnemyTeam = enemiesOf(voyage);
    return landing(player, voyage.waiting, ack);
}

Message whiskToFight(Player& player, Voyage& voyage, int cell, int event) {
    voyage.walker().Index = cell;
    // Stored before the offer is made, because offerFight reads both the event and the enemies
    // from the voyage.
    voyage.await(event, drawEnemies(voyage.id(), event));
    return offerFight<GS_Monopoly_EventFlashFight_Ack>(player, voyage);
}

// The walker can't hop backwards, so they are moved at once to the last battle cell behind them.
static Message turnBack(Player& player, Voyage& voyage) {
    // The search begins at the current cell and stops at cell 1 without examining it. Getting
    // there means that no battle cell was found, so the walker meets an Ambush on cell 1 instead.
    int cell = voyage.walker().Index;
    while (cell > 1 && voyage.land(cell).LandType != EMonopolyLandType::Fight) --cell;
    return whiskToFight(player, voyage, cell, cell > 1 ? voyage.land(cell).EventType : int(Ambush));
}

// ---- Events that wait for an answer

Message offerLanding(Player& player, Voyage& voyage) {
    int event = voyage.waiting;
    if (isFightEvent(event)) return offerFight<GS_Monopoly_EventFight_Ack>(player, voyage);
    if (event == Kind::Recover) return landing<GS_Monopoly_EventRecover_Ack>(player, event);
    if (event == Kind::Random) {
        GS_Monopoly_EventRandom_Ack ack;
        ack.EventType = voyage.subject;
        return landing(player, event, ack);
    }
    // What remains are the two events that offer an ability, whose id is the subject.
    GS_Monopoly_EventAbility_Ack ack;
    ack.AbilityId = voyage.subject;
    return landing(player, event, ack);
}

// What the event is about, or nothing if it needs no answer.
static std::optional<int> drawSubject(const Voyage& voyage, int event) {
    if (isFightEvent(event)) return drawEnemies(voyage.id(), event);
    switch (event) {
        case Kind::Ability:
        case OldMaster: return drawAbilities(1, EQuality::Purple, EQuality::Red).front();
        case Kind::Random: {  // the shrine, which comes last, needs somebody to bring back
            const bool allLive = voyage.party.livingCount() == std::ssize(voyage.party.heroes);
            // When all heroes live, the upper bound drops by one, which excludes Shrine.
            return random(KindStranger, Shrine - int(allLive));
        }
        // The 0 is a value, not an absence: the event waits for an answer though it is about
        // nothing in particular.
        case Kind::Recover: return 0;
        default: return {};
    }
}

// ---- Events that need no answer

static bool changesHeroes(Voyage& voyage, int event) {
    // Tries the event as one that affects heroes and tells whether it was. Level1 counts only if
    // freezeOne succeeds; otherwise happen goes on and ends with the plain trigger answer.
    Party& party = voyage.party;
    if (HealthOfAll.contains(event)) party.changeHealth(HealthOfAll.at(event));
    else if (event == Kind::Level6) changeHealth(party.anyLiving(), -TrapDamage);
    else if (event == Kind::Level8) voyage.blinded = true;
    else if (event == KindStranger) party.restore(need(party.weakest()));
    else return event == Kind::Level1 && party.freezeOne();
    return true;
}

// Returns false for events that have nothing to do with money, so happen can try the next kind.
// Pickpocket takes no more than the player holds: with 400 gold, 400 are lost instead of 1000.
static bool changesMoney(Player& player, const Voyage& voyage, int event) {
    constexpr int Money = EResourceType::Money, Gold = EMoneyType::Gold;
    // The board's id is the multiplier: LuckyDeal gives 1500 gold on board 1 and 4500 on board 3.
    if (auto gift = Gifts.find(event); gift != Gifts.end())
        player.give(Money, gift->second.money, gift->second.count * voyage.id());
    else if (event == DicePlayer) player.give(Money, EMoneyType::Dice, 1);
    else if (event == Pickpocket) player.pay(Gold, std::min<std::int64_t>(StolenGold, player.count(Money, Gold)));
    else return false;
    return true;
}

// Expects one of the three chests, as anything that is neither wooden nor silver is treated as
// golden. Wooden chests depend on the cell, the others on the board.
static int poolOfChest(Voyage& voyage, int chest) {
    auto& board = qnMonopolyTable[voyage.id()];
    if (chest == WoodenChest) return qnMonopolyLandMapTable[voyage.here().LandId].npcAwardRandid;
    return chest == SilverChest ? board.eliteAwardRandid : board.bossAwardRandid;
}

Message happen(Player& player, Voyage& voyage, int event) {
    // Tests whether there is a subject, not whether it differs from 0, so Recover waits too.
    if (auto subject = drawSubject(voyage, event)) {
        voyage.await(event, *subject);
        return offerLanding(player, voyage);
    }
    if (event == Shortcut) voyage.walker().Step = ShortcutSteps;
    // Closes the current event before turnBack, which makes the voyage wait for a new fight;
    // settling afterwards would end that fight as well.
    voyage.settle();
    if (event == WrongTurn) return turnBack(player, voyage);
    if (changesHeroes(voyage, event)) return landing<GS_Monopoly_ChangeHero_Ack>(player, event);
    if (changesMoney(player, voyage, event)) return landing<GS_Monopoly_ChangeRes_Ack>(player, event);
    if (event == Kind::Res) {
        auto& land = qnMonopolyLandMapTable[voyage.here().LandId];
        player.give(land.resOut[0], land.resOut[1], land.amount(voyage.here().LandStar));
        return landing<GS_Monopoly_EventRes_Ack>(player, event);
    }
    if (event >= WoodenChest && event <= GoldenChest) {
        player.give({drawFromBox(poolOfChest(voyage, event))});
        return landing<GS_Monopoly_EventBoxAward_Ack>(player, event);
    }
    // Without a fallen hero, a Rebirth cell has no effect and gets the plain trigger answer.
    // Shrine is reported as Rebirth, since both do the same.
    if (EventHeroInfo* fallen = voyage.party.fallen(); fallen && (event == Kind::Rebirth || event == Shrine)) {
        voyage.party.restore(*fallen, RebornHealth);
        return landing<GS_Monopoly_RebirthHero_Ack>(player, Kind::Rebirth);
    }
    return landing<GS_Monopoly_EventTrigger_Ack>(player, event);
}
