// Detecting tampered clients: by their own reports, and by fight records that were changed on the way
#pragma once
#include "engine/base/digest.h"
#include "protocol/message.h"

struct EZuobiType {
    static constexpr int Clock = 1;      // runs faster than the server's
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

// Each signs a record with a field `Sign`, ignoring what that holds. There is no secret, since a client couldn't keep
// one: the signature only reveals an edited record, or a result that belongs to another fight.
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
