#include "game/common/foundation/sync.h"

#include "game/common/foundation/server_clock.h"
#include "protocol/numbers.h"

static std::map<int, void (*)()>& requests() {
    static std::map<int, void (*)()> map;
    return map;
}

bool addSync(int requestId, void (*ask)()) { return requests().emplace(requestId, ask).second; }

bool hasSync(int requestId) { return requests().contains(requestId); }

void SyncMsg(int requestNumber) {
    if (auto found = requests().find(idOf(requestNumber)); found != requests().end()) found->second();
}

ON_NTF(GS_Game_SyncMsg, [](auto& ntf) {
    for (int id : ntf.IdList) SyncMsg(id);
})

ON_NTF(GS_Game_Change, change)

// A day that has begun there has begun here, too.
static void keepUp() {
    g_Self::kTimeHandler->hearServerTime(g_GameData::RoleCommonInfo->NextRefresh - SecondsOfADay, -INFINITY);
}

SYNC(GS_Game_Data)
ON_ACK(GS_Game_Data, [](auto& ack) { g_GameData::own.read(ack.GameData); }, keepUp, Event_Game_Data)
