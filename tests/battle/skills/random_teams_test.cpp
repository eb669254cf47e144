// Battles between randomly dealt teams, which use every skill, buff, legend and flag. BATTLES=5000 plays more of them.
#include "game/battle/skills/acting_skill.h"
#include "game/common/tables/hero_growth_tables.h"
#include "game/common/tables/resource_tables.h"
#include "tests/battle/sparring.h"

namespace {

// Deals each case once before any comes again.
class Deck {
public:
    // Keeps only the ids of the rows that fit, so each table can be dealt by the same class. At
    // least one row must fit, or draw() has nothing to give.
    template <class Rows, class Test>
    Deck(const Rows& rows, Test fits) {
        for (auto& row : rows)
            if (fits(row)) cards.push_back(row.id);
    }
    // The first left cards are still to come and the rest are out. A random one of them is swapped
    // to the end of that part, which then shrinks by one: with cards 7, 8, 9 and index 0 chosen,
    // the order becomes 9, 8, 7 and 7 is out of reach until left is 0 again.
    int draw(RandomStream& chance) {
        if (left == 0) left = int(cards.size());
        std::swap(cards[chance.between(0, left - 1)], cards[left - 1]);
        return cards[--left];
    }
    std::vector<int> cards;

private:
    int left = 0;
};

// One stream of chance and one set of decks serve all battles of a run. The deals therefore depend
// on the order of the calls: another draw in between changes every deal after it.
class Dealer {
public:
    // The seed goes only into the battle. The teams come from where the decks stand, so a battle
    // cannot be dealt again from its seed without those before it.
    BattleInfo deal(int seed, int boss) {
        BattleInfo info{.RandomSeed = seed, .MaxRound = 12, .Self = {team()}, .Enemy = {team()}};
        // The lair replaces a team that has already been dealt, whose cards count as drawn.
        if (boss) info.Enemy[0].HeroList = lair(boss);
        return info;
    }
    bool toss(int outOf) { return chance.between(1, outOf) == 1; }

private:
    // A unit with its template's own skills and random attributes. The ids count on over all
    // battles, so no two units share one.
    BattleHeroDetail unit(int slot, int templateId, double hp) {
        auto& own = qnHeroTable[templateId].skillId;
        BattleHeroDetail detail = plain(slot, {}, {own.begin(), own.end()});
        detail.HeroId = ++units;
        detail.TemplateId = templateId;
        for (auto& attr : detail.AttrList) attr.Value = chance.between(100, 500);
        // Lifts both attacks from 100 to 500 up to 800 to 1200, so that battles end. Health is
        // written last, over the random value that the loop gave it.
        for (int type : {EAttrType::PhysicAttack, EAttrType::MagicAttack}) detail.AttrList[type - 1].Value += 700;
        detail.AttrList[EAttrType::HP - 1].Value = hp;
        return detail;
    }

    // Most passives are of the hero's own element, or they would rarely act.
    BattleHeroDetail hero(int slot) {
        int templateId = heroes.draw(chance);  // on its own line: compilers evaluate arguments in different orders
        BattleHeroDetail detail = unit(slot, templateId, chance.between(4000, 16000));
        // Keeps the normal attack and the big skill, so that the learned ones follow from index 3.
        detail.SkillList.resize(2);
        int element = qnHeroSkillTable[detail.SkillList[0].SkillId].element;
        for (int index = 3; index <= 6; ++index) {
            // The first learned skill may be of any element. Those at 4 to 6 are drawn again until
            // the element fits, and the cards passed over on the way count as dealt.
            int skillId = learned.draw(chance);
            while (index > 3 && qnHeroSkillTable[skillId].element != element) skillId = learned.draw(chance);
            detail.SkillList.push_back({index, skillId});
        }
        detail.Arms.AbilityList = {abilities.draw(chance)};
        int buffId = worn.draw(chance);
        detail.BuffList = {{buffId, qnHeroBuffTable[buffId].param1}};
        return detail;
    }

    BattleTeam team() {
        BattleTeam team;
        team.RoleBaseInfo.FV = chance.between(20000, 80000);
        // Slot 2 is always filled, so no team is empty; each other slot is left out about once in
        // eight times.
        for (int slot = 1; slot <= SlotCount; ++slot)
            if (slot == 2 || !toss(8)) team.HeroList.push_back(hero(slot));
        int legend = chance.between(1, 6);
        team.Formation = {.FormationId = legend, .Energy = 80};
        for (int place = 1; place <= 9; ++place)
            team.Formation.SkillList.push_back(
                {legend * 100 + place, place == 1 ? ESkillType::Active : ESkillType::Passive, 5});
        team.Flag = {flags.draw(chance), 10};
        return team;
    }

    // The boss must come first in lairOf(), because the first unit gets the boss state.
    Wave lair(int boss) {
        Wave wave;
        for (auto& one : lairOf(boss)) wave.push_back(unit(one.slot, one.templateId, chance.between(6000, 24000)));
        wave[0].State = EBattleHeroState::Boss;
        return wave;
    }

    int units = 0;
    // The fixed seed makes each run deal the same battles.
    RandomStream chance{1};
    Deck heroes{qnHeroTable, [](auto& row) { return row.id < 10000; }};
    Deck learned{qnHeroSkillTable, [](auto& row) { return row.propsId; }};
    Deck abilities{qnHeroAbilityOtherTable, [](auto&) { return true; }};
    Deck worn{qnHeroBuffTable, [](auto& row) { return row.buffType != EBuffType::Normal; }};
    Deck flags{qnFlagTable, [](auto& row) { return !row.change; }};
};

// Collects what has acted over all battles. The test asks missing() after the planned number to
// decide whether to play on, and once more at the end for its verdict.
class Seen {
public:
    // A hundred battles use almost everything. No hero has the generic attacks, and the other exceptions never act by
    // themselves: they have their own tests.
    std::vector<std::string> missing() const {
        const std::set<int> silentSkills = {10001, 10002, 10003, 409, 900123, 900133, 900141, 900142};
        const std::set<int> silentBuffs = {BuffId::InvincibleAfterRebirth, BuffId::HealthDown, 20058,
                                           20059};  // no ability gives these two: no normal attack heals
        std::vector<std::string> names;
        auto want = [&](const std::set<int>& seen, const char* kind, int id) {
            if (!seen.contains(id)) names.push_back(format("%s %d", kind, id));
        };
        for (auto& skill : qnHeroSkillTable)
            if (!silentSkills.contains(skill.id)) want(skills, "skill", skill.id);
        // Buffs without a maker are passed over, since the code cannot create them.
        for (auto& buff : qnHeroBuffTable)
            if (findBuffMaker(buff.id) && !silentBuffs.contains(buff.id)) want(buffs, "buff", buff.id);
        for (int legend = 1; legend <= 6; ++legend) want(legends, "legend", legend);
        for (int skill = 10; skill <= 14; ++skill) want(flagSkills, "flag skill", skill);
        return names;
    }

    // Reads two sources, the call counters of the units and the log, because either may hold what
    // the other does not. Units are asked for by serial until there is none.
    void add(const Battle& battle) {
        for (int serial = 0; const qnHero* hero = battle.unit(serial); ++serial)
            for (auto& skill : hero->skillList)
                if (skill->callNumber) skills.insert(skill->skillId);
        for (auto& line : battle.log.lines()) {
            // In the kinds of line below, the first value is the id that is sought. A flag's line
            // is different: its second value names the flag, and the table gives the skill.
            int first = int(line.values[0]);
            if (line.type == REPORT_TYPE_SKILL || line.type == REPORT_TYPE_MPFULL) skills.insert(first);
            if (line.type == REPORT_TYPE_BUFFENTER || line.type == REPORT_TYPE_GEMBUFF ||
                line.type == REPORT_TYPE_MOWENBUFF)
                buffs.insert(first);
            if (line.type == REPORT_TYPE_LEGENDLEFT || line.type == REPORT_TYPE_LEGENDRIGHT) legends.insert(first);
            if (line.type == REPORT_TYPE_FLAGSKILL) flagSkills.insert(qnFlagTable[int(line.values[1])].skillid);
        }
    }

private:
    std::set<int> skills, buffs, legends, flagSkills;
};

// Checks the battle several times a second.
class Referee {
public:
    explicit Referee(const Battle& battle) : battle(battle) {}

    void look() {
        // Stores the present waves and compares those of the last look with them. When a side has
        // moved on to its next wave, big skills are not judged at this look.
        bool sameWaves = battle.isFighting() && std::exchange(waves, wavesNow()) == wavesNow();
        for (qnHero* hero : battle.everybody()) {
            SCOPED_TRACE(format("hero %s, round %d", hero->getHeroId(), battle.rounds.getAccumRound()));
            EXPECT_TRUE(hero->curHp >= 0 && hero->curHp <= hero->maxHp) << hero->curHp;
            // Units that are dead, running or moving have a reason to be away from their place;
            // the others have none.
            if (battle.isFighting() && !hero->isDie() && !hero->isRunning() && !hero->isMoving()) {
                EXPECT_EQ(hero->position(), hero->fixPosition);
            }
            if (sameWaves) watchBigSkill(*hero);
        }
    }

private:
    std::pair<int, int> wavesNow() const { return {battle.left.curSection, battle.right.curSection}; }

    // A skill that has found a target must strike, unless it first hides its hero.
    void watchBigSkill(const qnHero& hero) {
        auto* skill = dynamic_cast<const ActingSkill*>(hero.bigSkill);
        // True at the look where a big skill that was running has stopped. The exchange stands
        // first so that the state is stored each time, even when nothing ends.
        bool ends = std::exchange(firing[&hero], hero.isExecBigSkilling()) && !hero.isExecBigSkilling();
        if (ends && skill && !skill->targets.empty() && !hero.hasVanished) {
            EXPECT_GT(skill->blows, 0) << "skill " << skill->skillId << " was lost";
        }
    }

    const Battle& battle;
    std::pair<int, int> waves;
    std::map<const qnHero*, bool> firing;
};

}

// In some battles a player taps at random, so that big skills and the legend can interrupt anything.
static void play(Battle& battle, bool byHand) {
    BattleDriver driver(battle, 3600);
    // The taps have their own stream, so they repeat with the seed and leave the dealer's order
    // alone.
    RandomStream finger(battle.info.RandomSeed);
    Referee referee(battle);
    while (!battle.isFinished()) {
        driver.update(0.2);
        // A tap comes at about one step in four and picks one of the serials 0 to 5; it may well
        // be refused.
        if (byHand && finger.between(0, 3) == 0) battle.command(Command::BigSkill, finger.between(0, SlotCount - 1));
        // The legend is ordered at each step, also in battles that play themselves.
        battle.command(Command::Legend);
        referee.look();
    }
}

TEST(RandomTeams, EverythingActsAndEveryBattleRepeats) {
    constexpr std::array Bosses = {90001, 90002, 90003, BossTemplate::Hydra, BossTemplate::Fox, BossTemplate::Dragon};
    const char* asked = std::getenv("BATTLES");
    Dealer dealer;
    Seen seen;
    // By default 120 battles, and up to 1200 as long as something is missing.
    const int battles = asked ? std::atoi(asked) : 120, most = battles * 10;
    // New skills change the deal, so allow more battles for whatever comes late.
    for (int seed = 0; seed < battles || (seed < most && !seen.missing().empty()); ++seed) {
        SCOPED_TRACE(format("seed %d", seed));
        // Every second battle has a boss, in turn: seeds 1, 3 and 5 take the first three, and seed
        // 13 starts over. The default 120 battles meet each of the six ten times.
        int boss = seed % 2 ? Bosses[seed / 2 % Bosses.size()] : 0;
        // Tossed before deal() and from the same stream, so moving this line changes the teams.
        bool byHand = dealer.toss(3);
        int type = boss ? COMBAT_TYPE_TRIALBOSS1 : byHand ? COMBAT_TYPE_PATA : COMBAT_TYPE_ARENA;
        Battle battle(dealer.deal(seed, boss), {.combatType = type, .autoCombat = !byHand});
        play(battle, byHand);
        EXPECT_EQ(battle.timeouts, 0);
        EXPECT_FALSE(battle.rounds.timeIsUp);
        // The checksum taken from the recording must match that of the battle just played, or a
        // recorded battle would not repeat.
        EXPECT_EQ(checksumOf(battle.recording()), battle.checksum());
        seen.add(battle);
    }

    // On failure this prints the names of what never acted.
    EXPECT_THAT(seen.missing(), testing::IsEmpty());
}
