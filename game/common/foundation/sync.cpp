/*
 * Repeats requests when the server asks for it, and applies a complete reload of the player's
 * data. SYNC fills a map from request number to function, in which SyncMsg() looks up what the
 * server names. An answer to GS_Game_Data goes to renewAll(), which has gains shown, lets
 * takeAll() replace the data and report what differs, and then sends Event_Game_Data. If no answer
 * comes, Refetch asks again.
 */
#include "game/common/foundation/sync.h"

#include "engine/base/log.h"
#include "game/common/foundation/handler.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/self_role.h"
#include "game/common/foundation/server_clock.h"
#include "protocol/numbers.h"

static std::map<int, void (*)()>& requests() {
    // Made on first use, because SYNC adds to it from static initializers in several files, whose
    // order C++ leaves open.
    static std::map<int, void (*)()> map;
    return map;
}

// The first function for a number stays; adding another returns false and changes nothing.
bool addSync(int requestId, void (*ask)()) { return requests().emplace(requestId, ask).second; }

bool hasSync(int requestId) { return requests().contains(requestId); }

void SyncMsg(int requestNumber) {
    auto found = requests().find(idOf(requestNumber));
    if (found != requests().end()) found->second();
    else echoInfo("the server asks for message %d, which no feature repeats", requestNumber);
}

ON_NTF(GS_Game_SyncMsg, [](auto& ntf) {
    for (int id : ntf.IdList) SyncMsg(id);
})

ON_NTF(GS_Game_Change, change)

SYNC(GS_Game_Data)

template <const auto& section>
static std::string textOf() {
    // As text, sections of different types can be compared by one loop.
    return toJson(*section);
}
// Windows that show these holdings hear when they have changed, as after any other answer.
static const std::pair<std::string (*)(), Event<>&> holdings[] = {
    {textOf<g_GameData::MoneyList>, Event_Update_Money},       {textOf<g_GameData::PropsList>, Event_Update_Item},
    {textOf<g_GameData::ItemList>, Event_Update_Item},         {textOf<g_GameData::BoxList>, Event_Update_Item},
    {textOf<g_GameData::GemList>, Event_Update_Item},          {textOf<g_GameData::HeroList>, Event_Update_Hero},
    {textOf<g_GameData::EquipList>, Event_Update_Equip},       {textOf<g_GameData::EquipFragList>, Event_Update_Equip},
    {textOf<g_GameData::HeroFragList>, Event_Update_FragHero}, {textOf<g_GameData::MowenList>, Event_Update_Mowen},
    {textOf<g_GameData::FlagList>, Event_Update_Flag}};

static void takeAll(const GS_Game_Data_Ack& ack) {
    // A copy, since reading the new data overwrites the record.
    const RoleBaseInfo role = *g_GameData::RoleBaseInfo;
    std::vector<std::string> before;
    for (auto& [text, event] : holdings) before.push_back(text());
    const std::int64_t dayEnd = g_GameData::RoleCommonInfo->NextRefresh;
    g_GameData::own.read(ack.GameData);
    // With -INFINITY as the time of asking, there is no upper limit: a clock short of dayEnd jumps
    // to it, and one beyond it stays.
    if (g_GameData::RoleCommonInfo->NextRefresh > dayEnd)  // a day has ended on the server, so it has here, too
        g_Self::kTimeHandler->hearServerTime(dayEnd, -INFINITY);

    // The old record goes back in for a moment, so that updateBaseInfo() can compare the levels.
    // Otherwise it would find the new level on both sides and send no level-up.
    RoleBaseInfo risen = std::exchange(g_GameData::RoleBaseInfo.edit(), role);
    g_Self::updateBaseInfo(risen);  // also celebrates a new level
    bool news = false;
    for (std::size_t i = 0; i < before.size(); ++i)
        if (holdings[i].first() != before[i]) {
            news = true;
            // By now all sections are new, so a listener may read any of them. An event shared by
            // several sections is sent once for each that differs: twice if both gems and boxes
            // did.
            holdings[i].second.send();
        }
    if (!news) return;
    for (const StackInfo& props : *g_GameData::PropsList) Event_Props_Updated.send(props);
    Event_Update_Data.send();
}

namespace {
struct Refetch : Handler {  // until the data comes, the player goes on with what was before
    Refetch() {
        listeners.on(Event_Failed<GS_Game_Data_Req>, [this](auto& req, int code) {
            if (code != NoAnswer) return;
            // The repeated request doesn't carry this wish, so it's remembered here until data
            // arrives.
            tellsGains |= req.tellsGains;
            send(GS_Game_Data_Req{.newLogin = req.newLogin}, Quiet{});
        });
    }
    bool tellsGains = false;  // with the next data, whoever has asked for that
    Listeners listeners;
};
HandlerSlot<Refetch> refetch;
}

static void renewAll(const GS_Game_Data_Ack& ack, const GS_Game_Data_Req& req) {
    Arrival how = Taking::now();
    how.unasked = true;  // whoever asked for it: it's not what the player is looking at
    Taking taking(how);
    // The exchange stands first so that it runs in any case; behind the ||, a request with
    // tellsGains would leave the flag set for a later reload. Gains are told before takeAll(),
    // while the old holdings are still there to compare with.
    if (std::exchange(refetch->tellsGains, false) || req.tellsGains) g_tellGains(ack.GameData);
    takeAll(ack);
    Event_Game_Data.send();
    if (req.newLogin) Event_Notices_Lost.send();
}
ON_ACK(GS_Game_Data, renewAll)
