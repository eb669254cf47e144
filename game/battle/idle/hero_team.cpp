// What the heroes of the idle battle do together: choose a pack, lead the camera, use big skills, talk, and sweep.
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "game/battle/idle/idle_skills.h"
#include "game/battle/idle/idle_system.h"
#include "game/common/foundation/any_of.h"
#include "game/common/foundation/holdings.h"
#include "game/common/window/tip_talk.h"
#include "game/heroes/collection/formation_handler.h"

constexpr Point Least{360, 840}, Most{1800, 1680};  // limits of the team's position
constexpr float BigSkillsEvery = 10, TalkLasts = 5, TalkPause = 10;

// Hero and avatar ids. An avatar of 0: the player doesn't own the hero.
static std::vector<std::pair<int, int>> currentLineUp() {
    std::vector<std::pair<int, int>> lineUp;
    for (int id : g_Self::kFormation->field()) {
        auto* row = qnHeroTable.getRecord(id);
        if (!row) continue;
        auto own = getHeroByTemplateId(id);
        // An owned hero whose AvatarId is 0 wears the default avatar of its table row.
        int avatar = !own ? 0 : own->HeroBaseInfo.AvatarId ? own->HeroBaseInfo.AvatarId : row->avatarId;
        lineUp.emplace_back(id, avatar);
    }
    return lineUp;
}

tzHeroTeam::tzHeroTeam(tzGuajiSystem& system)
    : system(system), tipTalk(system.dummyMapLayer.adopt(std::make_unique<tzTipTalk>(), IdleDepth::Talk)) {}

void tzHeroTeam::refreshHeros() {
    // The speaker is one of the heroes about to be freed, so the bubble has to let go of it first.
    if (speaker_) hideBubble();
    for (auto* hero : std::exchange(heros, {})) hero->free();
    lineUp_ = currentLineUp();
    // The index is the number of heroes made so far, so one that is skipped leaves no gap in the
    // formation.
    for (auto [id, avatar] : lineUp_)
        if (!qnHeroAvatarTable.getRecord(avatar)) warning("hero avatar not exist: %d, of hero %d", avatar, id);
        else heros.push_back(&system.dummyMapLayer.add<tzGuajiHero>(*this, qnHeroTable[id], avatar, int(heros.size())));
    state = {};  // the new heroes have to make their entrance, even if the old ones were making theirs
}

// lineUp_ also holds heroes that couldn't be shown for want of an avatar, so such a hero doesn't
// make the line-up look changed forever.
bool tzHeroTeam::isLineUpShown() const { return lineUp_ == currentLineUp(); }
// True for an empty team, which therefore passes from Show to Search without waiting.
bool tzHeroTeam::isHeroTeamShowOk() const { return std::ranges::all_of(heros, &tzGuajiHero::isShowOk); }

void tzHeroTeam::requestAll(GuajiHeroState wanted) const {
    for (auto* hero : heros) hero->state.request(wanted);
}

void tzHeroTeam::setPosition(Point place) {
    position = {std::clamp(place.x, Least.x, Most.x), std::clamp(place.y, Least.y, Most.y)};
}

void tzHeroTeam::update(float dt) {
    // The heroes are updated before the team acts, so what enter requests from them is taken up in
    // the next frame.
    for (auto* hero : heros) hero->update();
    updateBubble(dt);
    if (state.change()) enter();
    else if (state.current() == HeroTeamState::Search) search(dt);
    else if (state.current() == HeroTeamState::Show && isHeroTeamShowOk()) state.request(HeroTeamState::Search);
}

void tzHeroTeam::enter() {
    switch (state.current()) {
        case HeroTeamState::Show:
            attackTarget = nullptr;
            // The heroes take their places around this position when they appear, so it is set
            // before their next update.
            setPosition(system.camera);
            return requestAll(GuajiHeroState::Show);
        case HeroTeamState::Search: return choosePack();
        case HeroTeamState::Sweep: requestAll(GuajiHeroState::Sweep); return playSweep();
        case HeroTeamState::Invalid: return;
    }
}

void tzHeroTeam::choosePack() {
    auto wayTo = [this](const tzMonsterTeam& pack) { return (pack.position - position).length(); };
    attackTarget = nullptr;
    // The target stays null when every pack is dead; search then tries again each frame.
    for (auto& pack : system.listMonsterTeam)
        if (!pack.isAllRealDied() && (!attackTarget || wayTo(pack) < wayTo(*attackTarget))) attackTarget = &pack;
    requestAll(GuajiHeroState::Search);
}

void tzHeroTeam::search(float dt) {
    // The average below divides by the number of heroes.
    if (heros.empty()) return;
    if (!attackTarget || attackTarget->isAllRealDied()) choosePack();
    Point sum;
    for (auto* hero : heros) sum += hero->position;
    system.camera = sum * (1 / float(heros.size()));
    // The camera is set to the plain average, the team's position to the clamped one: for an
    // average x of 300, the camera gets 300 and the team 360.
    setPosition(system.camera);
    fightTime += dt;  // runs on from pack to pack, as most fall before big skills are due
    if (fightTime >= BigSkillsEvery) fireBigSkills();
}

// Picks two random heroes among those who have reached their monsters; they may be the same one.
void tzHeroTeam::fireBigSkills() {
    std::vector<tzGuajiHero*> fighting;
    std::ranges::copy_if(heros, std::back_inserter(fighting),
                         [](auto* hero) { return hero->state.current() == GuajiHeroState::Fight; });
    // fightTime isn't reset here, so the big skills go off as soon as a hero is fighting.
    if (fighting.empty()) return;
    tzGuajiHero *first = anyOf(fighting), *second = anyOf(fighting);
    startBigSkill(*first);
    if (second != first) startBigSkill(*second);
    fightTime = 0;
}

void tzHeroTeam::playSweep() {
    constexpr float Gathering = 1, BurstEvery = 0.2f, Ending = 1.f / 3;
    constexpr int Bursts = 10, Spread = 200;
    static constexpr Point Below{0, -200}, Fall{0, 100};
    auto burst = [this] {
        // The same number moves x and y, so the bursts lie on a diagonal: 150 puts the ground at
        // position + (150, -50).
        float away = float(random(-Spread, Spread));
        Point ground = position + Below + Point{away, away};
        system.guajiGoldBatch.emitNpcFallGold(ground + Fall, ground);
    };
    // All this takes 1 + 10 * 0.2 + 1/3, about 3.3 seconds, before the system is asked to return
    // to Ready.
    system.showSweepEffect(position + Below)
        .run(sequence(delay(Gathering), repeat(sequence(delay(BurstEvery), call(burst)), Bursts), delay(Ending),
                      call([this] { system.state.request(GuajiState::Ready); })));
}

// After a pause, a random hero says a line if it is fighting.
void tzHeroTeam::updateBubble(float dt) {
    talkWait_ -= dt;
    if (speaker_ && talkWait_ <= 0) hideBubble();
    if (!speaker_ && talkWait_ <= 0 && !heros.empty()) {
        const tzGuajiHero* drawn = anyOf(heros);
        // No wait is set here, so a hero is drawn again in each following frame until a fighting
        // one comes up.
        if (drawn->state.current() != GuajiHeroState::Fight) return;
        speaker_ = drawn;
        talkWait_ = TalkLasts;
        tipTalk.refresh(drawn->heroRecord->id, ETalkType::Click);
    }
    if (speaker_) tipTalk.position = speaker_->position + Point{0, speaker_->getHudHpHeight()};
}

void tzHeroTeam::hideBubble() {
    tipTalk.resetBubbleState();
    speaker_ = nullptr;
    talkWait_ = TalkPause;
}
