// The endless mine, an event that comes back.
#pragma once
#include "game/common/window/new_tag.h"
#include "protocol/challenge.h"

class tzEndlessMineHandler : public Handler {
public:
    void onAfterEnterGame() override { read.load(); }
    bool hasEndlessMineNewTag() const { return read.hasUnread(); }

    ReadList read{"_endlessMineUUIDList", [] { return shown(); }};

private:
    static std::vector<std::string> shown();
};
HANDLER(52, kEndlessMineHandler, tzEndlessMineHandler)
