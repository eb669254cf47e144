// The expedition. Its only state is the server's BgzInfo.
#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"
#include "game/common/tables/challenge_tables.h"
#include "game/common/window/red_point.h"
#include "protocol/expedition.h"

EVENT(Event_Update_BgzInfo)
EVENT(Event_Update_BgzPassAward)
EVENT(Event_Bgz_FightResult_Ack)

class qnBgzHandler : public Handler {
public:
    bool hasRedPoint() const;
    std::vector<BgzBox> getBoxes() const;  // those that this step may bring
};
HANDLER(kBgzHandler, qnBgzHandler)

namespace ERedPointType {
inline RedPoint Bgz;
}

inline std::string cluePicture(int road) { return format("image/tz_bgz/bgz_num%d.png", road); }  // 0 if unknown

void showBgzWnd();
void showBgzXiansuoWnd();  // the clues
void showBgzPreviewWnd();
void showBgzPassWnd();  // ends with Event_BalanceOver_Win
