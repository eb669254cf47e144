// What a battle tells its view: the moments. What lasts, the view reads from the battle each frame: a unit's position,
// look, health and buffs, the darkness, the missiles, the balls, the ring, the focus. It never answers.
//
//     for (const Cue& cue : g_CombatSystem->takeCues()) std::visit([this](auto& one) { show(one); }, cue);
//
// Units live as long as their battle, so a cue's pointer is good even when its unit has left the field.
#pragma once
#include "game/battle/rules/defines.h"

namespace cue {

// ---- A unit

struct Join {  // it is on the field from now on; always its first cue
    const qnHero* hero;
};
struct Leave {  // with its wave; its effects go with it
    const qnHero* hero;
};
struct Animation {
    const qnHero* hero;
    std::string name;
    bool loop = false;
    std::string then{};          // loops after it; none: it holds its last pose
    std::vector<float> blows{};  // of an action: in how many seconds its hits and launches come
};
struct Move {  // it sets out; where it is, is `position()`
    const qnHero* hero;
    Point to;
    float seconds;
};
struct Fade {  // its figure: out at the end of a death, in at a revival
    const qnHero* hero;
    bool in;
    float seconds;
};
struct Number {
    const qnHero* hero;
    ECombatBubble kind;
    std::int64_t value;  // below 0: a loss
    int pieces;          // the view splits it into so many
    float delay, interval;
    int spread;  // how far they may stand to either side
};
struct Text {
    const qnHero* hero;
    ECombatBubble kind;
    float delay = 0, duration = 1;
};
struct Died {  // the word, a second later
    const qnHero* hero;
};
struct Revived {
    const qnHero* hero;
};
struct PassiveIcon {  // pops up over it
    const qnHero* hero;
    int skillId;
    float delay = 0;
};
struct SkillUsed {  // on the player's side: the card lights the skill's place
    const qnHero* hero;
    int skillSeqIndex;
};
struct BigSkillFlash {  // of its card
    const qnHero* hero;
};
struct Rune {  // one of its runes acts: for its queue of rune effects
    const qnHero* hero;
    int buffId;
};
struct BuffLoop {  // shows as long as it has that buff
    const qnHero* hero;
    int buffId;
    BuffPos anchor;
    std::string_view name;
};

// ---- Effects and sounds

struct Effect {  // a row of qnHeroEffectTable on a unit; never id 0
    const qnHero* hero;
    int effectId;
    std::string_view sequence{};  // in place of the row's
    float delay = 0;
    float turn = 0;  // degrees about its upright axis
};
struct EffectEnd {  // of one that loops
    const qnHero* hero;
    int effectId;
};
struct Bomb {  // an effect at a place of the field
    int side;  // whose way it faces
    Point place;
    int effectId;
    float delay = 0;
};
struct Sound {
    std::string path;
};

// ---- The battle

struct Wave {  // a side's first or next wave runs in, and its flag drops
    int side;
    bool first;
};
struct ReadyGo {};    // all stand in their places: play it, for BattleDriver::ReadyGoTime
struct RevealHud {};  // it is over; round 1 comes 0.7 s later
struct Round {
    int round;  // within its wave
};
struct FlagActs {  // a side's flag plays "phyattack"
    int side;
};
struct RingGraded {
    EQTEEval grade;
};
struct BallGathered {  // it plays "exit", shows its energy, and is no longer among the battle's balls
    int ball;
    Point place;
    int energy;
};
struct GuardsFlee {};  // their boss is dead: the camera shakes; all else comes as for any unit
struct Finished {
    int result;  // EBattleResult
};

}

using Cue = std::variant<cue::Join, cue::Leave, cue::Animation, cue::Move, cue::Fade, cue::Number, cue::Text, cue::Died,
                         cue::Revived, cue::PassiveIcon, cue::SkillUsed, cue::BigSkillFlash, cue::Rune, cue::BuffLoop,
                         cue::Effect, cue::EffectEnd, cue::Bomb, cue::Sound, cue::Wave, cue::ReadyGo, cue::RevealHud,
                         cue::Round, cue::FlagActs, cue::RingGraded, cue::BallGathered, cue::GuardsFlee, cue::Finished>;
