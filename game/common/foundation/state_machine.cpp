/*
 * Runs the client frame by frame and carries out changes of state. SetState() only notes a
 * request, so a state can ask to be left in the middle of its own onUpdate(); update() later calls
 * onExit() on the old state and onEnter() on the new one, before anything else is updated.
 */
#include "game/common/foundation/state_machine.h"

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/phone/device.h"
#include "engine/scene/stage.h"
#include "game/common/foundation/memory.h"

qnGameStateMachine::qnGameStateMachine() {
    seedRandom(std::uint64_t(os_timenow()) * 1000);
    lastTime = getGlobalTime();
    stage().frameInterval = 1 / 45.f;
}

void qnGameStateMachine::RegisterState(GameStateId id, std::unique_ptr<GameState> state) {
    if (id < GameState_Max && state) m_kStates[id] = std::move(state);
}

void qnGameStateMachine::SetState(GameStateId id) {
    // Asking for the current state does nothing; it doesn't cancel a change that is already noted.
    if (id != m_eState) m_eNextState = id;
}

void qnGameStateMachine::update() {
    updateGlobalTime();
    float dt = float(getGlobalTime() - lastTime);
    lastTime = getGlobalTime();
    for (Tick* tick : {&one_, &five_, &ten_}) tick->add(dt);
    g_EnableWndScaleAnim = g_EnableWndInEffect = true;

    // A request for a state that isn't registered yet stays noted, and is carried out once the
    // state is there.
    if (auto& next = m_kStates[m_eNextState]) {
        // Copied, so that m_eState names the state really entered even if onExit() or onEnter()
        // calls SetState().
        GameStateId id = m_eNextState;
        if (m_kStates[m_eState]) m_kStates[m_eState]->onExit();
        next->onEnter();
        m_eState = id;
        m_eNextState = GameState_Invalid;
        testUnusedMem();
        stage().touchEnabled = true;
    }
    // A state just entered gets its first onUpdate() in the same frame.
    if (m_kStates[m_eState]) m_kStates[m_eState]->onUpdate(dt);
    for (auto& manager : managers_) manager(dt);

    if (!getStringValueByKey("click_back").empty()) {
        // Deleted before the call, so that one press is handled once.
        delStringValueByKey("click_back");
        if (clickBackSDK) clickBackSDK();
    }
}

void qnGameStateMachine::free() {
    if (m_kStates[m_eState]) m_kStates[m_eState]->onExit();
    m_eState = GameState_Invalid;
}

void qnGameStateMachine::setTimeScale(float scale) { stage().timeScale = scale; }

float qnGameStateMachine::getTimeScale() const { return stage().timeScale; }

void qnGameStateMachine::appDidEnterBackground() {
    backgroundState = true;
    echoInfo("appDidEnterBackground");
    stage().cancelTouches();
    // m_eState is GameState_Main only after that state has been entered, so the pointer isn't null
    // here.
    if (m_eState == GameState_Main) m_kStates[m_eState]->onEnterBackground();
}

void qnGameStateMachine::appWillEnterForeground() {
    backgroundState = false;
    echoInfo("appWillEnterForeground");
    if (m_eState == GameState_Main) m_kStates[m_eState]->onEnterForeground();
}
