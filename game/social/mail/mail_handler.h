#pragma once
#include "game/common/foundation/handler.h"
#include "protocol/mail.h"

class qnMailHandler : public Handler {
public:
    bool hasRedPoint() const;  // a mail is unread, or its awards still wait
};
HANDLER(15, kMailHandler, qnMailHandler)
