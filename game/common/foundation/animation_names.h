// The names of a figure's animations and bones, shared by windows and battle rules.
#pragma once

// Every hero has these. Skills may name others, such as "attack_special_2".
inline constexpr const char *ANIMATION_SEQUENCE_IDLE = "idle", *ANIMATION_SEQUENCE_CHARGE = "idle_charge",
                            *ANIMATION_SEQUENCE_MOVE = "run", *ANIMATION_SEQUENCE_RUN = "run",
                            *ANIMATION_SEQUENCE_RUNCRY = "run_cry", *ANIMATION_SEQUENCE_PICKUP = "pickup",
                            *ANIMATION_SEQUENCE_SHOW = "show", *ANIMATION_SEQUENCE_IDLEATTACK = "idle_attack",
                            *ANIMATION_SEQUENCE_PHYATTACK = "attack_normal",
                            *ANIMATION_SEQUENCE_SKILL1 = "attack_special", *ANIMATION_SEQUENCE_MELEE = "attack_melee",
                            *ANIMATION_SEQUENCE_CAST = "attack_cast", *ANIMATION_SEQUENCE_SONG = "attack_song",
                            *ANIMATION_SEQUENCE_DODGE = "dodge", *ANIMATION_SEQUENCE_WEAK = "idle_weak",
                            *ANIMATION_SEQUENCE_WIN = "win", *ANIMATION_SEQUENCE_DIE = "die",
                            *ANIMATION_SEQUENCE_BEHIT = "behit", *ANIMATION_SEQUENCE_BLOCK = "block",
                            *ANIMATION_FXDUMMY_BEHIT = "fxdummy_behit", *ANIMATION_FXDUMMY_HEAD = "fxdummy_Head",
                            *ANIMATION_FXDUMMY_HAND = "fxdummy_hand";
