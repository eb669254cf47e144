// The award for a guest who binds his account to one of the phone's shop.
#pragma once
#include "game/common/foundation/event.h"
#include "protocol/account.h"

EVENT(Event_BindAward_Ack)

void showAccountAwardWnd();
