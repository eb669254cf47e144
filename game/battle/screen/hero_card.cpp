/*
 * Fills the card of one hero and keeps it in step with the battle. refresh() binds the hero and
 * sets what stays fixed, such as portrait and skill icons; update() then reads health, energy,
 * waiting times and readiness anew on each call. flash() hands the card's scale over to an
 * animated bone until rest() puts everything back, either after FlashTime or when refresh() binds
 * a hero again.
 */
#include "game/battle/screen/hero_card.h"

#include "engine/scene/layout/layout.h"
#include "game/battle/field/gauges.h"
#include "game/battle/rules/battle.h"
#include "game/battle/rules/skill.h"
#include "game/battle/system/combat_system.h"
#include "game/common/foundation/audio.h"
#include "game/common/foundation/audio_define.h"
#include "game/common/window/item_icon.h"
#include "game/common/window/panel.h"
#include "game/common/window/quality.h"
#include "game/common/window/stars.h"

constexpr int LowHealth = 30;          // percent
constexpr int FirstLearned = 2;        // place in the list, after the normal attack and the big skill
constexpr float FlashTime = 11 / 6.f;  // seconds, at SPEED_SKILL_FLASH
constexpr float TipAfter = 1;          // real seconds of holding

// The handbook picture without its margins, so that a small card shows a large hero.
static void showPortrait(Sprite& sprite, const qnHero& hero) {
    sprite.setPicture(getHeroHandbookPath(hero.getAvatarId()));
    auto [width, height] = sprite.texture()->size;
    // A texture of 200 by 200 gives a part of 152 by 144 that begins at 24, 24.
    sprite.setPart({width * 0.12f, height * 0.12f, width * 0.76f, height * 0.72f});
}

qnCombatHeroUI::qnCombatHeroUI(int index)
    : face_(adopt(loadLayout("battle/tb_combatheroui"))),
      card_(Panel(face_).part("card")),
      btnFrame(Panel(face_).part("frame")),
      bigCard_(Panel(face_).part("bigCard")),
      flash_(Panel(face_).part<qnUIAnimation>("flash")),
      skills_(Panel(face_).part("skills").children()) {
    id = format("hero%d", index);
    face_.anchor = {0.5f, 0};
    auto& frame = Panel(face_).part<Button>("frame");
    frame.id = format("card%d", index);
    frame.onTap = [this] { onTouch(); };
    frame.onLongPress = [this] { showSkillTip(); };
    frame.longPressTime = TipAfter;

    // The card's lights look the same at every battle speed.
    Node &full = Panel(face_).part("mpFull"), &rays = Panel(face_).part("rays");
    flash_.realTime = rays.realTime = full.realTime = Panel(face_).part("counter").realTime = true;
    flash_.speed = rays.speed = float(SPEED_SKILL_FLASH);
    full.speed = float(SPEED_MP_HALO);
    full.run(forever(sequence(fadeTo(0.4f, 1), fadeTo(0.4f, 0.08f))));
}

void qnCombatHeroUI::refresh(const qnHero* shown) {
    hero = shown;
    visible = hero != nullptr;
    // Comes before the null check, so that a card hidden or rebound in the middle of a flash does
    // not keep its enlarged state.
    rest();
    if (!hero) return;
    Panel face(face_);
    const BattleHeroDetail& detail = hero->battleHeroDetail;
    // The ids are read from the nodes because the constructor has renamed "frame" to "card1" and
    // so on.
    for (Node* frame : {&btnFrame, &bigCard_})
        face.picture(frame->id, format("image/tz_frame/heroframe_%d.png", qnColor::getHeroBand(detail.QualityLevel)));
    for (const char* portrait : {"portrait", "bigPortrait"}) showPortrait(face.part<Sprite>(portrait), *hero);
    face.text("level", "Lv.%d", hero->getLevel());
    face.stars("stars", detail.Star);
    face.part<Stars>("stars").appear();
    // The first place shows skill 2 of the sequence, the second skill 3, and so on. A place
    // without a skill is hidden, and the count still moves on.
    for (int i = 0; Node * place : skills_) {
        const qnBaseSkill* skill = hero->getSkillBySequence(FirstLearned + i++);
        place->visible = skill != nullptr;
        if (!skill) continue;
        Panel(*place).picture("skillIcon", getSkillIconPath(skill->skillId));
        Panel(*place).picture("skillFrame", qnColor::getSkillFrameByQuality(skill->skillRecord.quality));
    }
    update();
}

void qnCombatHeroUI::update() {
    if (!hero) return;
    Panel face(face_);
    // The grey left by the previous update tells that the hero was dead, so this test must come
    // before grey is set again.
    if (face_.grey && !hero->isDie()) face.part<Stars>("stars").appear();  // the hero has revived
    face_.grey = hero->isDie();
    updateHealth();
    slideTo(face.part<ProgressBar>("mp"), hero->getMpPercent());
    updateSkills();
    updateCounter();
    updateGlow();
}

void qnCombatHeroUI::updateHealth() {
    Panel face(face_);
    int percent = hero->getHpPercent();
    bool two = hero->battle.isPvP();
    auto [upper, lower] = healthLayers(percent, two);
    slideTo(face.part<ProgressBar>("hp"), upper);
    slideTo(face.part<ProgressBar>("hpSecond"), lower);
    // The low bar follows the lower layer in a PvP battle and the upper one otherwise. It shows at
    // 29 percent but not at 30.
    slideTo(face.part<ProgressBar>("hpLow"), two ? lower : upper);
    face.show("hpLow", percent < LowHealth);
    face.show("sections", two && upper > 0);
}

void qnCombatHeroUI::updateSkills() {
    for (int i = 0; Node * place : skills_) {
        const qnBaseSkill* skill = hero->getSkillBySequence(FirstLearned + i++);
        if (!skill) continue;
        // skillCD is compared with the rounds fought so far: a skillCD of 5 in round 3 leaves 2 to
        // wait. At zero or below the number disappears and the icon regains its colour.
        int rounds = skill->skillCD - hero->battle.rounds.getAccumRound();
        Panel slot(*place);
        slot.text("wait", rounds > 0 ? std::to_string(rounds) : "");
        slot.part("skillIcon").grey = slot.part("skillFrame").grey = rounds > 0;
    }
}

void qnCombatHeroUI::lightSkill(int skillSeqIndex) {
    // Skill 3 lights the second place. The normal attack and the big skill give a negative index
    // and are ignored.
    int index = skillSeqIndex - FirstLearned;
    if (index < 0 || index >= std::ssize(skills_)) return;
    auto& glint = Panel(*skills_[index]).part<qnUIAnimation>("glint");
    glint.visible = true;
    glint.setAnimation("animation");
}

void qnCombatHeroUI::updateCounter() {
    Panel counter = Panel(face_).panel("counter");
    counter.show("", energy.visible);
    if (!energy.visible) return;
    // A maximum of 3 shows three pips and greys those not yet collected. A maximum of 1000 shows a
    // single pip beside a number such as "X12".
    bool pips = energy.maxCount <= qnHeroEnergy::MostPips;
    counter.show("count", !pips);
    counter.text("count", "X%d", energy.count);
    for (int number = 0; Node * place : counter.part("pips").children()) {
        Panel pip(*place);
        ++number;
        pip.show("", number <= (pips ? energy.maxCount : 1));
        pip.picture("pip", energy.texturePath);
        pip.part("pip").grey = pips && energy.count < number;
        // Rising from 1 to 3 blinks the second and third pips. In number form any rise counts as a
        // gain, and only the first pip is shown to blink.
        bool gained = pips ? lastEnergy < number && number <= energy.count : lastEnergy < energy.count;
        if (!gained) continue;
        pip.picture("halo", energy.textureHaloPath);
        pip.part("halo").run(sequence(fadeTo(0.5f, 1), fadeTo(0.5f, 0)), "blink");
    }
    // Set after the loop, since each pip is compared with the count of the previous update.
    lastEnergy = energy.count;
}

void qnCombatHeroUI::updateGlow() {
    // While the card flashes, the bone alone decides its size, and the readiness test is skipped:
    // it would hide the flash as soon as canTouch() is false.
    if (flashing_) {
        auto bone = flash_.skeleton ? flash_.skeleton->bone("ui_kapai") : std::nullopt;
        if (!bone) return;
        card_.scale = bigCard_.scale = bone->scale;
        // Shifts the card towards the middle by half of what its distance grows: at x = 200 and
        // scale 1.2 that is -20, and a card at 0 stays put.
        face_.position.x = -position.x * (bone->scale.x - 1) / 2;  // an outer card must not grow off the screen
        bigCard_.position = bigCard_.parent()->rect().center() + Point{0, bone->position.y};
        return;
    }
    bool ready = canTouch();
    // flash_.visible remembers the previous answer, so the sound plays once when the hero becomes
    // ready and not on every update.
    if (ready && !flash_.visible) {
        g_Audio->playSound(AudioDefine::UI_BATTLE_MPFULL);
        flash_.setAnimation("keep", true);
    }
    flash_.visible = Panel(face_).part("mpFull").visible = ready;
}

void qnCombatHeroUI::flash() {
    flashing_ = true;
    setOrder(1);  // over its neighbours
    Panel(face_).state("", "casting");
    flash_.visible = true;
    flash_.setAnimation("act");
    // rest() ends the flash and clears flashing_, after which updateGlow() decides about the light
    // again.
    flash_.run(sequence(delay(FlashTime), call([this] { rest(); })), "flash");
}

// Undoes everything that flash() and the flashing branch of updateGlow() change; a property added
// there must be reset here too.
void qnCombatHeroUI::rest() {
    flashing_ = flash_.visible = false;
    setOrder(0);
    Panel(face_).state("", "");
    card_.scale = bigCard_.scale = {1, 1};
    face_.position.x = 0;
}

// Decides both the glow and whether a tap counts, so a lit card is one that can cast. The hero
// must be alive, at full energy and free to act, the enemies must have health left, and no timed
// tap may be busy. In a PvP battle the answer is always no.
bool qnCombatHeroUI::canTouch() const {
    if (!hero || hero->isDie() || hero->getMpPercent() < 100) return false;
    if (hero->isMirror(Mirror::Held) || hero->has(BuffId::Silenced) || !hero->isCanAction()) return false;
    const Battle& battle = hero->battle;
    return !battle.isPvP() && battle.isFighting() && battle.right.getCurTotalHp() > 0 && !battle.qte.isBusy();
}

void qnCombatHeroUI::onTouch() {
    // The flash is tested here and not in canTouch(), so that a second tap during the enlargement
    // sends no second command.
    if (!flashing_ && canTouch()) g_CombatSystem->command(Command::BigSkill, hero->serial);
}

void qnCombatHeroUI::showSkillTip() const {
    if (!hero) return;
    std::vector<int> skills;
    for (const BattleSkill& skill : hero->battleHeroDetail.SkillList)
        if (skill.Index > 1 && skill.SkillId) skills.push_back(skill.SkillId);  // all but the normal attack
    showTipSkillCommWnd(skills);
}
