// The server's rules without a client:
//
//     TestPlayer player;  // a new role, in a world of its own; TestPlayer player(Rich);
//     auto ack = ask<GS_Bar_Draw_Ack>(player, GS_Bar_Draw_Req{.Count = 10});
//     EXPECT_EQ(refusal(player, GS_Bar_Draw_Req{.Count = 10}), EErrorCode::MoneyNotEnough);
#pragma once
#include "engine/base/clock.h"
#include "server/common/players.h"
#include "server/common/serve.h"
#include "server/common/world.h"
#include "tests/expect.h"

inline constexpr bool Rich = true;
struct TestPlayer : Player {
    explicit TestPlayer(bool rich = false) {
        makeRole(*this, "Tester", rich);
        enterGame(*this);
    }
};

template <class Req>
Message served(Player& player, const Req& request) {
    return serveRequest(player, msgId<Req>(), fromJson<Json>(toJson(request)));
}

// Fails the test if the answer is of another kind.
template <class Ack, class Req>
Ack ask(Player& player, const Req& request) {
    Message answer = served(player, request);
    EXPECT_EQ(answer.name, msgName<Ack>()) << msgName<Req>() << ": " << answer.text;
    return fromJson<Ack>(answer.text);
}

// The EErrorCode of the refusal; 0: not refused.
template <class Req>
int refusal(Player& player, const Req& request) {
    Message answer = served(player, request);
    return answer.name == msgName<ErrorCode_Ack>() ? fromJson<ErrorCode_Ack>(answer.text).RetCode : 0;
}
