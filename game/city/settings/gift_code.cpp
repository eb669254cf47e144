#include "protocol/gift_code.h"

#include "game/offers/activity/activity_handler.h"
#include "game/common/foundation/message.h"

ON_ACK(GS_Game_ActCode, change, Event_Activity_Ack)
