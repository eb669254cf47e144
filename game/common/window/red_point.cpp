#include "game/common/window/red_point.h"

#include "game/common/foundation/state_machine.h"
#include "game/common/window/openers.h"
#include "protocol/section.h"

static auto& questions() {
    static std::array<std::vector<RedPointQuestion>, std::size_t(ERedPointType::Count)> all;
    return all;
}

bool qnRedPointHandler::add(ERedPointType point, RedPointQuestion question) {
    questions()[std::size_t(point)].push_back(question);
    return true;
}

void qnRedPointHandler::update(float) {
    if (!g_GameData::present() || !g_GameStateMachine->isOneSecondPassed() || g_isFighting()) return;
    for (std::size_t point = 0; point < lit_.size(); ++point) {
        std::optional<bool> answer;
        for (RedPointQuestion question : questions()[point]) {
            answer = question();
            if (answer.value_or(false)) break;
        }
        if (answer) lit_[point] = *answer;
    }
}
