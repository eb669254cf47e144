// The award for guests who bind their account to a store account.
#pragma once
#include "game/common/foundation/event.h"
#include "protocol/account.h"

EVENT(Event_BindAward_Ack)

void showAccountAwardWnd();
