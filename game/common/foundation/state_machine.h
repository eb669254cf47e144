// The top of the client: one frame after the other, in one of three states.
//
// A frame advances the clock, raises the tick flags, changes the state when that was asked for, lets the state run, then
// the managers in the order in which they were added, and last serves the phone's back key. Code that acts about once a
// second asks isOneSecondPassed() instead of keeping a timer.
#pragma once
#include "engine/std.h"

enum GameStateId { GameState_Invalid, GameState_Logo, GameState_Login, GameState_Main, GameState_Max };

class GameState {
public:
    virtual ~GameState() = default;
    virtual void onEnter() {}
    virtual void onUpdate(float /*dt*/) {}
    virtual void onExit() {}
    virtual void onEnterBackground() {}
    virtual void onEnterForeground() {}
};

class qnGameStateMachine {
public:
    qnGameStateMachine();
    void RegisterState(GameStateId id, std::unique_ptr<GameState> state);
    void SetState(GameStateId id);  // at the start of the next frame
    GameStateId getCurrStateId() const { return m_eState; }

    void addManager(std::function<void(float)> update) { managers_.push_back(std::move(update)); }
    void update();
    void free();  // leaves the current state

    bool isOneSecondPassed() const { return one_.passed; }
    bool isFiveSecondPassed() const { return five_.passed; }
    bool isTenSecondPassed() const { return ten_.passed; }
    float secondPart() const { return one_.time; }  // seconds since the last one-second tick

    // Of every action and animation on the stage: the battle speed. dt stays real time.
    void setTimeScale(float scale);
    float getTimeScale() const;

    void appDidEnterBackground();
    void appWillEnterForeground();
    bool backgroundState = false;

private:
    struct Tick {
        float period, time = 0;
        bool passed = false;
        // Starts again from 0: a long frame gives one tick, however long it was.
        void add(float dt) {
            time += dt;
            passed = time >= period;
            if (passed) time = 0;
        }
    };

    GameStateId m_eState = GameState_Invalid, m_eNextState = GameState_Invalid;
    std::array<std::unique_ptr<GameState>, GameState_Max> m_kStates;
    std::vector<std::function<void(float)>> managers_;
    double lastTime = 0;
    Tick one_{1}, five_{5}, ten_{12};
};

inline std::unique_ptr<qnGameStateMachine> g_GameStateMachine;
// Cleared, a window that opens in this frame neither springs into view, nor fades in.
inline bool g_EnableWndScaleAnim = true, g_EnableWndInEffect = true;
inline std::function<void()> clickBackSDK;  // the back key: set by the windows
