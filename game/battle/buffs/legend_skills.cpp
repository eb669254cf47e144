// What each of the six legends does when it fires. Times are in frames, chances per mille.
#include "game/battle/buffs/legend.h"

namespace {

// Waves of arrows at every enemy alive at the start.
class tzFormationJianpo1 : public Legend {
public:
    using Legend::Legend;
    // Rise goes to open() for the legend's own side, Arrows over the middle of the enemy's, and
    // Wound on each hero as it is struck.
    static constexpr int Rise = 711, Arrows = 712, Wound = 713;  // effects

    // Returning before open() leaves the field unfrozen and actioning unset.
    void action() override {
        Heroes targets = side.other().living();
        if (targets.empty()) return;
        std::vector<int> waves = {40, 50, 60};
        // Drawn once per attack, one chance in ten. The extra wave at 70 still falls before the
        // close at 97.
        if (succeeds(Crown, 100)) waves.push_back(70);

        TimedSteps steps = open(Rise);
        int enemy = side.other().forceType;
        steps.then([this, enemy] { battle.createBombEffect(enemy, getFormationCenterPos(enemy), Arrows); });
        // Each step takes its own copy of the list, because action() has returned long before the
        // waves come. Later waves thus go at the same heroes as the first.
        for (int frame : waves) steps.at(frames(frame)).then([this, targets] { wave(targets); });
        close(steps, 97);
    }

private:
    // Torn is drawn separately for each target in each wave, and only after a blow that did
    // damage.
    void wave(const Heroes& targets) {
        battle.playSound("audio/sound/tz_attack_quantou.mp3");
        battle.numberSpread = Battle::NumberSpread;
        for (qnHero* target : targets)
            if (strike(*target, Wound, EAttackType::Physic) && succeeds(Sign, 100)) give(*target, BuffId::Torn);
    }
};

// Bolts, each at a random enemy.
class tzFormationJianpo2 : public Legend {
public:
    using Legend::Legend;
    static constexpr int Rise = 721, Clouds = 722, Bolt = 723;

    // No targets are gathered here, since each bolt picks its own when it falls.
    void action() override {
        std::vector<int> bolts = {40, 50, 55, 60, 65};
        // Makes seven bolts instead of five; the last, at 75, still precedes the close at 85.
        if (succeeds(Crown, 100)) bolts.insert(bolts.end(), {70, 75});

        TimedSteps steps = open(Rise);
        int enemy = side.other().forceType;
        steps.then([this, enemy] { battle.createBombEffect(enemy, getFormationCenterPos(enemy), Clouds); });
        for (int frame : bolts) steps.at(frames(frame)).then([this] { bolt(); });
        close(steps, 85);
    }

private:
    // The enemy is drawn afresh, so one hero may be struck several times. A bolt that does no
    // damage has neither sound nor debuff.
    void bolt() {
        battle.numberSpread = Battle::NumberSpread;
        for (qnHero* target : selectTargetComm(actingHero(), ESideType::Enemy, ETargetType::Random_1)) {
            if (!strike(*target, Bolt, EAttackType::Magic)) continue;
            battle.playSound("audio/sound/tz_attack_dian.mp3");
            // Asks has() and not succeeds(): with this passive, each bolt that does damage brings
            // the debuff without a further chance.
            if (has(Sign)) give(*target, BuffId::Dazed);
        }
    }
};

// A shield for every friend.
class tzFormationJianpo3 : public Legend {
public:
    using Legend::Legend;
    static constexpr int Rise = 731, Shielded = 732;

    // The friends are fixed at the start, 38 frames before they get their shields.
    void action() override {
        Heroes friends = side.living();
        if (friends.empty()) return;
        TimedSteps steps = open(Rise);
        steps.at(frames(38)).then([this, friends] {
            battle.playSound("audio/sound/tz_rise_normal.mp3");
            for (qnHero* hero : friends) shield(*hero);
            battle.playSound("audio/sound/tz_cure.mp3");
        });
        close(steps, 70);
    }

private:
    // Both chances are drawn anew for each friend: 300 of 1000 for the ice shield in place of the
    // plain one, then 250 for the cleansing. Either shield gets the full amount(), which is not
    // divided among the friends.
    void shield(qnHero& hero) {
        give(hero, succeeds(Crown, 300) ? BuffId::IceShield : BuffId::PlainShield, {.param1 = amount()});
        hero.showEffect(Shielded);
        if (!succeeds(Sign, 250)) return;
        // Goes through buffsOf because this is a method of qnBuffSystem. Debuffs that can't be
        // cleared stay.
        buffsOf(battle).removeHeroAllDebuff(hero);
        give(hero, BuffId::Strengthened);
    }
};

// Fire runs along both sides: a blow for each enemy, a shield for each friend.
class tzFormationJianpo4 : public Legend {
public:
    using Legend::Legend;
    static constexpr int Rise = 741, Blaze = 742, Shielded = 743, Scorched = 744;

    void action() override {
        Heroes enemies = side.other().living(), friends = side.living();
        TimedSteps steps = open(Rise);
        steps.then([this] { battle.createBombEffect(side.forceType, getCombatCenterPos(), Blaze); });
        // k counts the living, not the slots, so gaps left by the fallen close up. The third enemy
        // and the third friend share frame 50 + 10 x 2 = 70; the shorter list simply runs out
        // first.
        for (std::size_t k = 0; k < SlotCount; ++k) {
            steps.at(frames(50 + 10 * k));
            if (k < enemies.size()) steps.then([this, enemy = enemies[k]] { scorch(*enemy); });
            if (k < friends.size()) steps.then([this, hero = friends[k]] { shield(*hero); });
        }
        close(steps, 155);
    }

private:
    // The two debuffs are drawn independently, so one blow can bring both, but a blow without
    // damage brings neither.
    void scorch(qnHero& target) {
        if (!strike(target, Scorched, EAttackType::Magic)) return;
        battle.playSound("audio/sound/tz_attack_quantou.mp3");
        if (succeeds(Sign, 300)) give(target, BuffId::Burning);
        if (succeeds(Crown, 300)) give(target, BuffId::Melting);
    }
    // Given without values, unlike the shields of the third legend, which carry amount().
    void shield(qnHero& hero) {
        give(hero, BuffId::FireShield);
        hero.showEffect(Shielded);
    }
};

// A ray at one enemy in the back, through shields and immunity.
class tzFormationJianpo5 : public Legend {
public:
    using Legend::Legend;
    static constexpr int Rise = 751, Aimed = 752, Pierced = 1;
    static constexpr double OnTheWounded = 1.3;

    // The target is settled before the field freezes, and the aim and the ray both use it.
    void action() override {
        Heroes targets = selectTargetComm(actingHero(), ESideType::Enemy, ETargetType::BackRondom);
        if (targets.empty()) return;
        qnHero* target = targets.front();
        TimedSteps steps = open(Rise);
        steps.then([target] { target->showEffect(Aimed); });
        steps.at(frames(45)).then([this, target] { pierce(*target); });
        close(steps, 70);
    }

private:
    // Takes the health directly and not through strike(), so it has to resume the target and count
    // the damage itself.
    void pierce(qnHero& target) {
        target.resume();
        target.playBehitAnimation(Pierced);
        // Health is read before the loss. With an amount of 1000 and the Crown passive, a target
        // at 49 percent loses 1300, one at exactly 50 loses 1000.
        double loss = amount() * (has(Crown) && target.getHpPercent() < 50 ? OnTheWounded : 1);
        target.addHp(nullptr, -loss, {.delay = 0});
        damageStat += std::int64_t(loss);
        if (succeeds(Sign, 500)) give(target, BuffId::LockedOn);
    }
};

// Four heals, for the fallen first.
class tzFormationJianpo6 : public Legend {
public:
    using Legend::Legend;
    static constexpr int Rise = 761, Healed = 762;
    // The number of entries also divides the healing: an amount of 1000 makes four heals of 250.
    // Adding a frame keeps the total, but it must come before the close at 100.
    static constexpr std::array Heals = {50, 60, 70, 80};

    // The targets are chosen once and get all four heals. Two of them don't share: each receives
    // the whole amount.
    void action() override {
        Heroes targets = succeeds(Sign, 300) ? twoInNeed() : oneInNeed();
        if (targets.empty()) return;
        TimedSteps steps = open(Rise);
        for (int frame : Heals)
            for (qnHero* target : targets) steps.at(frames(frame)).then([this, target] { heal(*target); });
        close(steps, 100);
    }

private:
    Heroes friends(ETargetType rule) { return selectTargetComm(actingHero(), ESideType::Self, rule); }
    // The friend with the lowest share of health is chosen only if nobody has fallen.
    Heroes oneInNeed() {
        Heroes fallen = friends(ETargetType::Random_1_Died);
        return fallen.empty() ? friends(ETargetType::Condition_MinHpPercent) : fallen;
    }
    // Two fallen are taken as they are, and none means two random friends. A single one is joined
    // by the friend with the least health.
    Heroes twoInNeed() {
        Heroes chosen = friends(ETargetType::Random_2_Died);
        if (chosen.empty()) return friends(ETargetType::Random_2);
        if (chosen.size() == 1)
            for (qnHero* weakest : friends(ETargetType::Condition_MinHpPercent)) chosen.push_back(weakest);
        return chosen;
    }
    void heal(qnHero& target) {
        battle.numberSpread = Battle::NumberSpread;
        // Must be read before the cure, which may bring the hero back. Later heals then find it
        // alive and don't give Invincible again.
        bool wasDead = target.isDie();
        target.resume();
        calcCure2(nullptr, target, nullptr, amount() / Heals.size());
        target.showEffect(Healed);
        if (wasDead && has(Crown)) give(target, BuffId::Invincible);
    }
};

}

// Any other formation id gives null, which leaves the side without a legend.
std::unique_ptr<qnBaseLegendSkill> createLegender(qnCombatPlayer& side, const BattleFormation& battleGod) {
    switch (battleGod.FormationId) {
        case 1: return std::make_unique<tzFormationJianpo1>(side, battleGod);
        case 2: return std::make_unique<tzFormationJianpo2>(side, battleGod);
        case 3: return std::make_unique<tzFormationJianpo3>(side, battleGod);
        case 4: return std::make_unique<tzFormationJianpo4>(side, battleGod);
        case 5: return std::make_unique<tzFormationJianpo5>(side, battleGod);
        case 6: return std::make_unique<tzFormationJianpo6>(side, battleGod);
        default: return nullptr;
    }
}
