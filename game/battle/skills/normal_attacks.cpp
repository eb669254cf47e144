// The heroes' normal attacks: one of the three basic attacks, with each hero's own timing. Times are in frames.
#include "game/battle/rules/attacks.h"
#include "game/battle/skills/acting_skill.h"

namespace {

struct Rhythm {
    int id;  // ten times the hero's id
    double hit = 20;
    double run = 20;   // for melee: how long the run-up takes
    double shown = 0;  // for casters: when the effect appears on the target
};

}

template <class Attack>
static bool registerAttacks(std::initializer_list<Rhythm> rhythms) {
    for (Rhythm rhythm : rhythms)
        registerSkill(rhythm.id, [rhythm](const SkillSeat& seat) {
            auto attack = std::make_unique<Attack>(seat);
            attack->hitFrame = frames(rhythm.hit);
            attack->runFrame = frames(rhythm.run);
            attack->targetFrame = frames(rhythm.shown);
            return attack;
        });
    return true;
}

// clang-format off
static const bool melee = registerAttacks<qnBaseNormalAttack>({
    {10010, 42},      // Caesar
    {10030, 38},      // Scipio
    {10100, 45},      // Spartacus
    {10110, 42, 18},  // Crixus
    {10130, 40},      // Mark Antony
    {10920, 42, 23},  // Gladiator
    {11010, 42},      // Alexander
    {11020, 44},      // Leonidas
    {11120, 49},      // Miltiades
    {12030, 55},      // Bai Qi
    {12110, 39},      // Lu Bu
    {12120, 44},      // Cao Cao
    {12130, 41},      // Hua Mulan
    {12920, 32},      // Heavy Infantry
    {14010, 42},      // Vercingetorix
    {14910, 35},      // Gallic Warrior
    {15010, 40},      // Arminius
    {15910, 43},      // Axeman
    {16010, 44},      // Hannibal
    {16020, 56},      // Hamilcar
    {16040, 45},      // Hasdrubal
    {18030, 33},      // Hojo Tokimune
    {18910, 35, 18},  // Ninja
    {18930, 36, 18},  // Samurai
    {19010, 44},      // Yi Sun-sin
    {19020, 41},      // Eulji Mundeok
    {21010, 40},      // Ashoka
    {23910, 41},      // Cataphract
});

static const bool missiles = registerAttacks<qnBaseMissileAttack>({
    {10120},      // Crassus
    {10910, 23},  // Javelin Thrower
    {11130, 29},  // Cynane
    {11910},      // Stargazer
    {11920, 27},  // Catapulter
    {12010, 41},  // Qin Shi Huang
    {12910},      // Crossbowman
    {13040, 29},  // Artemisia
    {14020},      // Ambiorix
    {16030},      // Dido
    {17910, 28},  // Temple Priest
    {18020, 25},  // Oda Nobunaga
    {18040, 29},  // Tomoe Gozen
    {18050},      // Abe no Seimei
    {20010, 50},  // Attila
    {20910},      // Horse Archer
    {22010, 29},  // Tomyris
    {23010},      // Surena
    {24010},      // Semiramis
});

static const bool spells = registerAttacks<qnBaseMagicAttack>({
    {11060},                                // Pythagoras
    {11070, 28},                            // Archimedes
    {11110},                                // Pericles
    {12040},                                // Wu Zetian
    {12100, 33},                            // Zhuge Liang
    {12930},                                // Taoist
    {13020, 26},                            // Darius
    {.id = 17010, .hit = 30, .shown = 30},  // Ramesses
    {17020},                                // Cleopatra
    {18010, 34.5},                          // Himiko
    {18920},                                // Shrine Maiden
    {19030},                                // Queen Seondeok
});

static const bool cyrus = registerSkill(13010, [](const SkillSeat& seat) {
    return std::make_unique<Lunge>(seat, ActionRow{.at = {11}, .length = 32},
        Lunge::Poses{.windUp = 45, .strike = "attack_normal_2", .landing = "attack_normal_3", .landingLength = 17});
});
// clang-format on
