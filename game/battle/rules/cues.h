// What a battle tells its view: the moments. Anything that lasts, the view reads from the battle each frame: a unit's
// position, look, health and buffs, the darkness, missiles, energy balls, ring and focus. The view never answers.
//
//     for (const Cue& cue : g_CombatSystem->takeCues()) std::visit([this](auto& one) { show(one); }, cue);
//
// Units live as long as their battle, so a cue's pointer stays valid even after its unit has left the field.
#pragma once
#include "game/battle/rules/defines.h"

namespace cue {

// ---- A unit

struct Join {  // the unit is now on the field; always its first cue
    const qnHero* hero;
};
struct Leave {  // the unit leaves with its wave, and takes its effects along
    const qnHero* hero;
};
struct Animation {
    const qnHero* hero;
    std::string name;
    bool loop = false;
    std::string then{};          // loops afterwards; empty: the last pose is held
    std::vector<float> blows{};  // for an action: seconds until each of its hits and launches
};
struct Move {  // the unit sets out; `position()` tells where it is
    const qnHero* hero;
    Point to;
    float seconds;
};
struct Fade {  // the figure fades out at the end of a death, and in at a revival
    const qnHero* hero;
    bool in;
    float seconds;
};
struct Number {
    const qnHero* hero;
    ECombatBubble kind;
    std::int64_t value;  // below 0: a loss
    int pieces;          // how many numbers the view splits it into
    float delay, interval;
    int spread;  // how far the numbers scatter to either side
};
struct Text {
    const qnHero* hero;
    ECombatBubble kind;
    float delay = 0, duration = 1;
};
struct Died {  // the word for it appears a second later
    const qnHero* hero;
};
struct Revived {
    const qnHero* hero;
};
struct PassiveIcon {  // pops up over the unit
    const qnHero* hero;
    int skillId;
    float delay = 0;
};
struct SkillUsed {  // only on the player's side: the hero's card lights up the skill
    const qnHero* hero;
    int skillSeqIndex;
};
struct BigSkillFlash {  // the hero's card flashes
    const qnHero* hero;
};
struct Rune {  // one of the unit's runes takes effect; joins its queue of rune effects
    const qnHero* hero;
    int buffId;
};
struct BuffLoop {  // loops for as long as the unit has the buff
    const qnHero* hero;
    int buffId;
    BuffPos anchor;
    std::string_view name;
};

// ---- Effects and sounds

struct Effect {  // plays a row of qnHeroEffectTable on a unit; never id 0
    const qnHero* hero;
    int effectId;
    std::string_view sequence{};  // replaces the row's
    float delay = 0;
    float turn = 0;  // degrees around the vertical axis
};
struct EffectEnd {  // stops a looping effect
    const qnHero* hero;
    int effectId;
};
struct Bomb {  // an effect at a fixed place on the field
    int side;  // the effect faces the way this side does
    Point place;
    int effectId;
    float delay = 0;
};
struct Sound {
    std::string path;
};

// ---- The battle

struct Wave {  // a side's first or next wave runs in, and its flag drops from the sky
    int side;
    bool first;
};
struct ReadyGo {};    // everybody is in place; the announcement lasts for BattleDriver::ReadyGoTime
struct RevealHud {};  // the announcement is over; round 1 starts 0.7 s later
struct Round {
    int round;  // within its wave
};
struct FlagActs {  // a side's flag plays "phyattack"
    int side;
};
struct RingGraded {
    EQTEEval grade;
};
struct BallGathered {  // the ball plays "exit" and shows its energy; the battle has already dropped it
    int ball;
    Point place;
    int energy;
};
struct GuardsFlee {};  // their boss is dead: the camera shakes; the units' own cues show the rest
struct Finished {
    int result;  // EBattleResult
};

}

using Cue = std::variant<cue::Join, cue::Leave, cue::Animation, cue::Move, cue::Fade, cue::Number, cue::Text, cue::Died,
                         cue::Revived, cue::PassiveIcon, cue::SkillUsed, cue::BigSkillFlash, cue::Rune, cue::BuffLoop,
                         cue::Effect, cue::EffectEnd, cue::Bomb, cue::Sound, cue::Wave, cue::ReadyGo, cue::RevealHud,
                         cue::Round, cue::FlagActs, cue::RingGraded, cue::BallGathered, cue::GuardsFlee, cue::Finished>;
