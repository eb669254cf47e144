#include "protocol/gift_code.h"

#include "game/common/foundation/message.h"
#include "game/offers/activity/activity_handler.h"

ON_ACK(GS_Game_ActCode, change, Event_Activity_Ack)
