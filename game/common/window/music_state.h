// Chooses the music five times a second, by the game's state and the open windows.
#pragma once
#include "engine/std.h"

class qnMusicState {
public:
    qnMusicState();
    void update(float dt);

    // The city, the campaign and battles have several tracks. These pick one for the next visit.
    void randomCityMusic();
    void randomForceMusic();
    void randomCombatMusic(bool boss, bool usual);  // usual: a random track, unless there is a boss

private:
    std::string choose() const;
    float accumTime = 0;
    std::string city_, force_, fight_;
};
inline std::unique_ptr<qnMusicState> g_MusicState;
