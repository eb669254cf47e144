// The grade race: seasons in which players of all servers climb from grade to grade.
#pragma once
#include "game/common/foundation/handler.h"
#include "protocol/arena.h"

class qnGradeHandler : public Handler {
public:
    bool isGradeRaceOpen() const;
    bool hasGradeNotify() const;  // an award waits, or a fight is left
};
HANDLER(44, kGradeHandler, qnGradeHandler)
