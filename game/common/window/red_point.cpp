/*
 * Asks the registered questions and keeps the lit points in a set, which setStateValue can also
 * change from outside.
 */
#include "game/common/window/red_point.h"

#include "game/common/foundation/state_machine.h"
#include "game/common/window/openers.h"
#include "protocol/section.h"

std::map<const RedPoint*, std::vector<RedPointQuestion>>& qnRedPointHandler::questions() {
    // Local to the function, so that it exists when RED_POINT calls add during static
    // initialisation, whatever the order of the source files.
    static std::map<const RedPoint*, std::vector<RedPointQuestion>> all;
    return all;
}

bool qnRedPointHandler::add(const RedPoint& point, RedPointQuestion question) {
    questions()[&point].push_back(question);
    return true;
}

void qnRedPointHandler::setStateValue(const RedPoint& point, bool lit) {
    if (lit) lit_.insert(&point);
    else lit_.erase(&point);
}

void qnRedPointHandler::update(float) {
    if (!g_GameData::present() || !g_GameStateMachine->isOneSecondPassed() || g_isFighting()) return;
    for (auto& [point, asked] : questions()) {
        std::optional<bool> answer;
        for (RedPointQuestion question : asked) {
            answer = question();
            // One yes is enough.
            if (answer.value_or(false)) break;
        }
        // Without an answer, the point keeps its state.
        if (answer) setStateValue(*point, *answer);
    }
}
