// Music and sound effects, by name: "audio/music/tz_boss.mp3". A file of that name is played, downloaded ones first;
// where there is none, a recipe of assets/sound/recipes.json is played by our own instruments. All is loaded aside, so no
// frame ever waits, and without a sound device all is silent.
#pragma once
#include "engine/std.h"

void prepareMusic(std::string_view name, bool loop = true);  // its beginning is made while another piece still plays
void startMusic(float volume);  // the one prepared replaces what plays, as soon as it can; an empty name ends the music
bool isMusicHeard();            // it has done so
void setMusicVolume(float volume);  // 0 to 1
float musicVolume();

int playEffect(std::string_view name, bool loop = false);  // the number by which to stop it
void stopEffect(int id);
void stopAllEffects();
void setEffectVolume(float volume);
float effectVolume();

void preloadSound(std::string_view name);  // an effect that must be heard at once when it is first played
void waitForSounds();                      // until all is loaded: for those who measure memory
void listenToMusic(float seconds);         // as a device would: for those who measure without one
