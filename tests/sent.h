// Records the client's requests of one kind, as long as this object lives.
#pragma once
#include "game/common/foundation/message.h"

template <class Req>
struct Sent : std::vector<Req> {
    Sent() {
        g_gameRoad = [this](Request request) {
            if (request.id == msgId<Req>()) this->push_back(fromJson<Req>(request.text));
            road(std::move(request));
        };
    }
    ~Sent() { g_gameRoad = road; }
    const std::function<void(Request)> road = g_gameRoad;
};
