// The grade race: seasons in which players from all servers climb from grade to grade.
#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"
#include "game/common/window/red_point.h"
#include "protocol/grade_race.h"

EVENT(Event_Update_GradeRaceInfo)
EVENT(Event_Grade_SeasonInit_Ack)
EVENT(Event_SelectCombatList_Ack)
EVENT(Event_RandomFightStart_Ack)
EVENT(Event_UpgradeFightStart_Ack)
EVENT(Event_SelectFightResult_Ack)
EVENT(Event_RandomFightResult_Ack)
EVENT(Event_UpgradeFightResult_Ack)
EVENT(Event_UpgradeBuff_Ack)

class qnGradeHandler : public Handler {
public:
    void updateGradeRaceInfo(const std::optional<GradeRaceInfo>& info);

    bool isGradeRaceOpen() const;
    bool isTargetGetted(int gradeId) const;
    bool hasGradeAwardNotify() const;
    bool hasGradeNotify() const;  // an award can be claimed, or a fight is left
    GradeRaceFightInfo fightInfo() const { return g_GameData::GradeRaceInfo->FightInfo.value_or(GradeRaceFightInfo{}); }

    std::vector<GradeRaceOpponent> combatList;        // the opponents to choose from
    GradeMatchReply matchFightData;                   // the opponent found by the server
    std::optional<GradeFightChange> resultFightInfo;  // of the last fight outside a series
    bool isUpResultAck = false;  // the result windows have taken over confirming the end of a series
};
HANDLER(kGradeHandler, qnGradeHandler)

namespace ERedPointType {
inline RedPoint Grade;
}
