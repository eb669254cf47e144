// The climb up the tower: the next floor's guardian, the players on the floors, and the step under way.
#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"
#include "game/common/window/red_point.h"
#include "protocol/tower.h"

EVENT(Event_Update_Pata)
EVENT(Event_Update_PataPlay)  // the other players' data has arrived
EVENT(Event_GS_Pata_FightPreview_Ack, int floor)
EVENT(Event_GS_Pata_FightResult_Ack)
EVENT(Event_GS_Pata_Forward_Ack)
EVENT(Event_GS_Pata_AwardLevel_Req, AwardList found)  // already owned; the window shows it when it is time
EVENT(Event_GS_Pata_BuyCombat_Ack)

class qnPataHandler : public Handler {
public:
    qnPataHandler();
    std::vector<PataPlayer> getPlayers(int floor) const;  // without the player
    bool hasRedPoint() const;

    void goForward(bool fightOn);  // sends one request, however often it is called before the answer
    bool goonFight = false;        // the window starts the next fight after the climb

    std::vector<PataPlayer> PlayerList;
    std::optional<PataNpcInfo> NpcInfo;

private:
    bool isForwarding_ = false;
    Listeners listeners_;
};
HANDLER(kPataHandler, qnPataHandler)

namespace ERedPointType {
inline RedPoint Pata;
}

void showPataWnd();
void showPataPlayersWnd(const std::vector<PataPlayer>& players);
