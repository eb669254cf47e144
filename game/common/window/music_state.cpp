/*
 * Decides again and again which music fits the moment and hands it to g_Audio. update calls choose
 * at most every 0.2 seconds; choose looks at the game state, then at the windows on show, and
 * falls back on the city's track. The random methods only store a track, which is heard once
 * choose returns it.
 */
#include "game/common/window/music_state.h"

#include "engine/base/format.h"
#include "engine/base/random.h"
#include "game/common/foundation/audio.h"
#include "game/common/foundation/audio_define.h"
#include "game/common/foundation/state_machine.h"
#include "game/common/window/base_wnd.h"

constexpr float Period = 0.2f;

qnMusicState::qnMusicState() : fight_(format(AudioDefine::BGM_FIGHT, 1)) {
    randomCityMusic();
    randomForceMusic();
}

void qnMusicState::update(float dt) {
    accumTime += dt;
    if (accumTime < Period) return;
    accumTime = 0;
    // An empty track, as in states other than login and main, leaves the music as it is.
    if (auto track = choose(); !track.empty()) g_Audio->playMusic(track);
}

std::string qnMusicState::choose() const {
    GameStateId state = g_GameStateMachine->getCurrStateId();
    if (state == GameState_Login) return AudioDefine::BGM_LOGIN;
    if (state != GameState_Main) return "";

    const std::string& now = g_Audio->currentMusic();
    // A cheer that is already playing goes on while the combat window decides, instead of giving
    // way to fight_ at the next check.
    bool cheering = now == AudioDefine::BGM_FIGHT_CHEER_WIN || now == AudioDefine::BGM_FIGHT_CHEER_LOSE;
    const std::pair<std::string_view, std::string> tracks[] = {
        // the first of these windows that is open decides
        {"tzLoadingWnd", AudioDefine::BGM_LOGIN},
        {"tzGuideLabelWnd", format(AudioDefine::BGM_FIGHT, 2)},
        {"tzBalanceWinWnd", AudioDefine::BGM_FIGHT_BALANCE_WIN},
        {"tzBalanceLoseWnd", AudioDefine::BGM_FIGHT_BALANCE_LOSE},
        {"qnCombatWnd", cheering ? now : fight_},
        {"tzForceWnd", force_},
        {"tzWorldWnd", AudioDefine::BGM_WORLD},
        {"tzMonopolyForceWnd", AudioDefine::BGM_MONOPOLY},
        {"tzMonopolyWnd", AudioDefine::BGM_MONOPOLY},
        {"tzMirageWnd", AudioDefine::BGM_MONOPOLY},
        {"tzPataWnd", AudioDefine::BGM_PATA},
        {"tzBgzWnd", AudioDefine::BGM_PATA},
    };
    for (auto& [name, track] : tracks)
        if (qnBaseWnd* wnd = Windows::shown(name); wnd && wnd->root().visible && !wnd->isFading()) return track;
    return city_;
}

void qnMusicState::randomCityMusic() { city_ = format(AudioDefine::BGM_CITY, random(1, 2)); }
void qnMusicState::randomForceMusic() { force_ = format(AudioDefine::BGM_FORCE, random(1, 4)); }

void qnMusicState::randomCombatMusic(bool boss, bool usual) {
    // Only a usual fight without a boss gets one of the three random tracks; one that is neither
    // usual nor against a boss gets the fixed track too.
    fight_ = usual && !boss ? format(AudioDefine::BGM_FIGHT, random(1, 3)) : "audio/music/tz_boss.mp3";
}
