// The Nine-Tailed Fox fights with mirror images of the player's heroes. While any of them stands, nothing can hit her,
// and each one makes her hit harder. The mirror itself is a pair of buffs.
#include "game/battle/skills/bosses/phase_skill.h"

using enum ETargetType;

static constexpr int MirrorMirror = 900124;  // its ratio is what each image adds

static double strengthInCompany(const qnHero& fox) {
    const qnBaseSkill* mirror = fox.getSkillById(MirrorMirror);
    int company = std::max(fox.side.getLivedHeroCount() - 1, 0);
    return mirror ? 1 + mirror->getDamageRatioBase() * company : 1;
}

namespace {

struct IceVolley : Volley {
    using Volley::Volley;
    double getDamageRatio(const qnHero&) override { return getDamageRatioBase() * strengthInCompany(hero); }
};

// Heartbreaker: if the weakest enemy falls, all others are hit.
class Heartbreaker : public Strike {
public:
    explicit Heartbreaker(const SkillSeat& seat)
        : Strike(seat, {.sequence = "skill3",
                        .rule = Condition_MinHpPercent,
                        .at = {33},
                        .marks = shows(&HeroSkillRow::riseAttackEffectId)}) {}
    double getDamageRatio(const qnHero&) override {
        return (exploding ? 1 : getDamageRatioBase()) * strengthInCompany(hero);
    }

private:
    void blow() override {
        exploding = false;
        if (!strike(*targets.front()).killed) return;
        exploding = true;
        Point place = getFormationRowCenterPos(hero.side.other().forceType, MiddleOfTheBack);
        battle.createBombEffect(hero.forceType, place, skillRecord.targetEffectId);
        targets = selectTarget(hero, *this, sideType, All);
        Strike::blow();
    }
    bool exploding = false;
};

// Untouchable: the formula checks for it.
struct Untouchable : qnBaseSkill {
    explicit Untouchable(const SkillSeat& seat) : qnBaseSkill(seat) { hero.untouchable = this; }
};

// Mirror, Mirror
class EnchantedMirror : public PhaseSkill {
public:
    explicit EnchantedMirror(const SkillSeat& seat) : PhaseSkill(seat, EPassiveTriggerType::ActionBegin, "skill4") {}

private:
    static constexpr std::array Rounds = {1, 4, 7, 11, 15, 19};

    // An image stands in its model's slot, and a broken one isn't replaced. Souls can't be models or images.
    bool canBeMirrored(const qnHero& candidate) const {
        auto isSolid = [](const qnHero& unit) { return !unit.isDie() && !unit.has(BuffId::Soul); };
        const qnHero* opposite = hero.side.getHeroByIndex(candidate.slot);
        return candidate.slot != hero.slot && isSolid(candidate) && (!opposite || isSolid(*opposite));
    }
    bool isDue() override {
        if (!std::ranges::count(Rounds, battle.rounds.getCurRound())) return false;
        Heroes candidates = hero.side.other().living();
        std::erase_if(candidates, [this](qnHero* candidate) { return !canBeMirrored(*candidate); });
        model = candidates.empty() ? nullptr : candidates[battle.pick(0, int(candidates.size()) - 1)];
        return model;
    }
    void start() override {
        hero.setAnimation(sequenceName);
        hero.showEffect(skillRecord.riseEffectId);
        model->showEffect(skillRecord.targetEffectId);
    }
    void play(TimedSteps& steps) override {
        steps.at(frames(14)).blow([this] { mirror(); });
    }
    void mirror() {
        if (!canBeMirrored(*model)) return;
        qnHero* image = hero.side.getHeroByIndex(model->slot);
        if (!image) {
            image = hero.side.summon(model->battleHeroDetail, model->attrFactor);
            if (!image) return;
            image->setCurrState(HeroState_Show);
        }
        image->isHaveDamageStat = false;
        image->curHp /= 2;
        image->setPosition(image->fixPosition);
        give(*this, *model, BuffId::MirrorModel);
        give(*this, *image, BuffId::MirrorImage);
        reorder(hero.side);
    }
    qnHero* model = nullptr;
};

}

// clang-format off
static const bool ice = registerRows<IceVolley>({
    // Frozen Breath
    {.id = 900120, .sequence = "skill1", .at = {38}, .uncounted = true, .unguarded = true, .rider = leaves(BuffId::Slowed)},
    // Snow in Summer
    {.id = 900121, .sequence = "skill2", .rule = Random_1, .at = {44, 56, 68, 80, 97}, .length = 116, .aimsAnew = true,
     .spreads = true, .rider = leaves(BuffId::Slowed)},
});
// clang-format on

static const bool registered[] = {
    registerSkill<Heartbreaker>(900122),
    registerSkill<Untouchable>(900123),
    registerSkill<EnchantedMirror>(MirrorMirror),
};
