// A pack of the idle battle: where it appears, and when it returns as another kind.
#include "engine/base/random.h"
#include "game/battle/idle/idle_system.h"
#include "game/common/foundation/any_of.h"

constexpr Point Least{100, 840}, Most{1000, 1680};   // limits of the pack's position
constexpr int LowestDraw = 740, HighestDraw = 1688;  // beyond the limits, so that the edges are a little likelier
constexpr float ReturnsAfter = 5;

// The six are created once and then reused for later kinds. Without a kind the pack stays empty.
tzMonsterTeam::tzMonsterTeam(tzGuajiSystem& system) : system(system) {
    if (const HeroRow* kind = drawKind())
        while (heros.size() < Size) heros.push_back(&system.dummyMapLayer.add<tzMonster>(*this, *kind));
}

const HeroRow* tzMonsterTeam::drawKind() const {
    auto& kinds = system.monsterKinds;
    return kinds.empty() ? nullptr : anyOf(kinds);
}

void tzMonsterTeam::setPosition(Point place) {
    position = {std::clamp(place.x, Least.x, Most.x), std::clamp(place.y, Least.y, Most.y)};
}

void tzMonsterTeam::requestAll(MonsterState wanted) const {
    for (auto* monster : heros) monster->state.request(wanted);
}

std::vector<tzMonster*> tzMonsterTeam::living() const {
    auto alive = heros;
    std::erase_if(alive, [](const tzMonster* monster) { return monster->isDie(); });
    return alive;
}

// Expects one call per fallen monster, as it counts calls and doesn't look at hit points.
void tzMonsterTeam::countDeath() {
    if (++dieHeroNum >= Size) state.request(MonsterTeamState::Die);
}

void tzMonsterTeam::update(float dt) {
    if (auto left = state.change()) enter(*left);
    else step(dt);
    // Updated after the pack's own change of state, so that monsters see its requests in the same
    // frame.
    for (auto* monster : heros) monster->update();
    auto alive = living();
    Point sum;
    for (auto* monster : alive) sum += monster->position;
    // The pack's position follows the middle of its living monsters, within the limits. With none
    // left it stays where it was.
    if (!alive.empty()) setPosition(sum * (1 / float(alive.size())));
}

void tzMonsterTeam::enter(MonsterTeamState left) {
    // The new kind is put on before the monsters are asked to show themselves, and only after a
    // death: a pack that comes back from a sweep stays the same.
    if (const HeroRow* kind = left == MonsterTeamState::Die ? drawKind() : nullptr)
        for (auto* monster : heros) monster->refreshNewId(*kind);
    switch (state.current()) {
        case MonsterTeamState::Show:
            setPosition({float(random(int(Least.x), int(Most.x))), float(random(LowestDraw, HighestDraw))});
            return requestAll(MonsterState::Show);
        case MonsterTeamState::Search: return requestAll(MonsterState::Search);
        case MonsterTeamState::Sweep: return requestAll(MonsterState::Sweep);
        case MonsterTeamState::Die: lastAllDieTime = 0; return;
        case MonsterTeamState::Invalid: return;
    }
}

void tzMonsterTeam::step(float dt) {
    // An empty pack passes this at once.
    if (state.current() == MonsterTeamState::Show && std::ranges::all_of(heros, &tzMonster::isShowOk))
        state.request(MonsterTeamState::Search);
    // The time adds up only in Die, because the state is tested first. At 5 s the pack is shown
    // again, and the count restarts for its next life.
    if (state.current() == MonsterTeamState::Die && (lastAllDieTime += dt) >= ReturnsAfter) {
        state.request(MonsterTeamState::Show);
        dieHeroNum = 0;
    }
}
