// Chooses the music: five times a second, by the game's state and the windows on the screen.
#pragma once
#include "engine/std.h"

class qnMusicState {
public:
    qnMusicState();
    void update(float dt);

    // The city, the campaign and battles have several tracks: each visit may bring another.
    void randomCityMusic();
    void randomForceMusic();
    void randomCombatMusic(bool boss, bool usual);  // usual: the battle's own draw

private:
    std::string choose() const;
    float accumTime = 0;
    std::string city_, force_, fight_;
};
inline std::unique_ptr<qnMusicState> g_MusicState;
