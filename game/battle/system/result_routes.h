// How a battle's result reaches the server, and which window the player then sees. Each mode defines its own:
//
//     static const ResultRoute route({COMBAT_TYPE_PATA}, Event_GS_Pata_FightResult_Ack, showBalance,
//                                    [](const GS_Pata_FightStart_Ack& start, const BattleResult& result) {
//                                        return GS_Pata_FightResult_Req{.Level = start.Level, .BattleResult = result};
//                                    });
//
// The request is built once. It is sent at the end of the battle and every eight seconds until the event arrives; each
// fourth time, the player is asked whether to leave instead. The window opens two seconds after the end at the
// earliest. The function may return a `ResultSender` instead.
#pragma once
#include "game/battle/system/combat_system.h"
#include "game/common/foundation/message.h"

using ResultSender = std::function<void()>;

struct ResultRoute {
    template <class Make>
    ResultRoute(std::initializer_list<int> combatTypes, Event<>& answered, std::function<void()> window, Make make)
        : answered(answered), window(std::move(window)), prepare(senderOf(std::function{make})) {
        enlist(combatTypes);
    }

    Event<>& answered;
    const std::function<void()> window;
    const std::function<ResultSender(const BattleResult&)> prepare;

    static const ResultRoute* of(int combatType);

private:
    void enlist(std::initializer_list<int> combatTypes);

    template <class Req, class Ack>
    static auto senderOf(std::function<Req(const Ack&, const BattleResult&)> make) {
        return [make](const BattleResult& result) -> ResultSender {
            const Ack* start = g_CombatSystem->fightReadyAckData<Ack>();
            Req request = make(start ? *start : Ack{}, result);
            if constexpr (std::is_same_v<Req, ResultSender>) return request;
            else return [request] { send(request); };
        };
    }
};

// One result on its way to the server.
class ResultDelivery {
public:
    ResultDelivery(int combatType, const BattleResult& result, double windowDelay);
    void start();  // sends it and resets the count of resends
    void update(double dt);

private:
    void sendServerResult();

    const ResultRoute* route_;
    ResultSender sender_;
    const std::string uuid_;
    const double windowDelay_;
    Listeners listeners_;
    bool answered_ = false, opened_ = false;
    double sinceEnd_ = 0, sinceSent_ = 0;
    int resends_ = 0;
};
