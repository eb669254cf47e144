// The contest, season after season.
#pragma once
#include "game/common/window/new_tag.h"
#include "protocol/activity.h"

class qnBloodyHandler : public Handler {
public:
    void onAfterEnterGame() override { read.load(); }
    bool isBloodyShow() const;  // it runs, and the player may take part
    bool hasBloodyNewTag() const { return isBloodyShow() && read.hasUnread(); }

    ReadList read{"_bloodyUUIDList", [] { return std::vector{std::to_string(g_GameData::BloodyBaseInfo->StartTm)}; }};
};
HANDLER(49, kBloodyHandler, qnBloodyHandler)
