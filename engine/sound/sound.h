// Music and sound effects, by name: "audio/music/tz_boss.mp3". If there is a file of that name it is played, downloaded
// ones first; otherwise our own instruments play a recipe from assets/sound/recipes.json. Everything is loaded in the
// background, so no frame ever waits. Without a sound device everything is silent.
#pragma once
#include "engine/std.h"

void prepareMusic(std::string_view name, bool loop = true);  // makes the beginning while another piece still plays
void startMusic(float volume);  // what was prepared replaces what plays as soon as it can; an empty name ends the music
bool isMusicHeard();            // whether it has done so
bool isMusicOver();             // nothing plays, or what doesn't loop has ended
void setMusicVolume(float volume);  // 0 to 1
float musicVolume();

int playEffect(std::string_view name, bool loop = false);  // returns the id to stop it with
void stopEffect(int id);
void stopAllEffects();
void setEffectVolume(float volume);

void replaceLostDevice();  // call about once a second, so that the sound goes on when headphones are pulled out

void preloadSound(std::string_view name);  // for effects that must be heard at once when first played
void waitForSounds();                      // until everything is loaded: for measuring memory
void listenToMusic(float seconds);         // takes the music as a device would: for measuring without one
