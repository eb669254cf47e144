// Awards that wait to be claimed.
#pragma once
#include "protocol/enums.h"
#include "server/common/serve.h"

// For an award's ECommonState. Refuses if the award doesn't wait yet, or no longer.
inline void claimOnce(int& state) {
    need(state != ECommonState::END, EErrorCode::AwardTaken);
    need(state == ECommonState::YES, EErrorCode::TargetNotReached);
    state = ECommonState::END;
}
