// Steps for handling the homeland's answers (message.h).
#pragma once
#include "engine/base/log.h"
#include "game/common/foundation/message.h"
#include "game/homeland/state/home_handler.h"

// Replaces a section of the land with the answer's member of that name, if the answer has one.
#define PUT_HOME(Name)                                                     \
    [](auto& ack) {                                                        \
        if (ack.Name) home->HomelandInfo.Name = std::move(*ack.Name);      \
        else warning("an answer of the homeland lacks its %s", #Name);     \
    }
