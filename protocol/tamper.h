// How a client that was tampered with shows: by its own report, and by fights whose records were changed on the way.
#pragma once
#include "engine/base/digest.h"
#include "protocol/message.h"

struct EZuobiType {
    static constexpr int Clock = 1;      // it runs faster than the server's
    static constexpr int HeroValue = 2;  // a fighter's attribute was changed from outside
    static constexpr int LegendValue = 3;
    static constexpr int FightSign = 4;
};

struct GS_Game_ReportZuobi_Req {
    int Type = 0;  // EZuobiType
    std::string Detail;
    FIELDS(GS_Game_ReportZuobi_Req, Type, Detail)
};
struct GS_Game_ReportZuobi_Ack {
    FIELDS(GS_Game_ReportZuobi_Ack)
};

// Each signs a record that has a field `Sign`, whatever stands there. They hold no secret, which a client could not
// keep: they show a record that was edited, and a result that belongs to another fight.
template <class Ready>
std::string fightReqAckSign(Ready ready) {
    ready.Sign.clear();
    return sha256(toJson(ready));
}
template <class Result>
std::string fightResultReqSign(Result result, std::string_view readySign) {
    result.Sign.clear();
    return hmac(readySign, toJson(result));
}
template <class Result, class Ready>
Result signedResult(Result result, const Ready& ready) {
    result.Sign = fightResultReqSign(result, ready.Sign);
    return result;
}
