// What leads a new player through the first chapter.
#pragma once
#include "game/common/foundation/event.h"

EVENT(Event_StarAward_Ack)

void reportProcess(const std::string& step);  // a row of qnProcessTable: only what lies further on is sent
