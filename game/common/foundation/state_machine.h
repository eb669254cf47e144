// The client's main loop: frame after frame, in one of three states.
//
// A frame advances the clock, sets the tick flags, changes the state if requested, and updates the state and then the
// managers, in the order in which they were added. Last, it handles the phone's back key. Code that acts about once a
// second checks isOneSecondPassed() instead of keeping a timer.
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
    void SetState(GameStateId id);  // takes effect at the start of the next frame
    GameStateId getCurrStateId() const { return m_eState; }

    void addManager(std::function<void(float)> update) { managers_.push_back(std::move(update)); }
    void update();
    void free();  // leaves the current state

    bool isOneSecondPassed() const { return one_.passed; }
    bool isFiveSecondPassed() const { return five_.passed; }
    bool isTenSecondPassed() const { return ten_.passed; }
    float secondPart() const { return one_.time; }  // seconds since the last one-second tick

    // The battle speed, applied to every action and animation on the stage. dt stays real time.
    void setTimeScale(float scale);
    float getTimeScale() const;

    void appDidEnterBackground();
    void appWillEnterForeground();
    bool backgroundState = false;

private:
    struct Tick {
        float period, time = 0;
        bool passed = false;
        // Restarts from 0, so that a long frame causes only one tick.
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
// If false, a window that opens in this frame neither springs into view nor fades in.
inline bool g_EnableWndScaleAnim = true, g_EnableWndInEffect = true;
inline std::function<void()> clickBackSDK;  // handles the back key; set by the windows
