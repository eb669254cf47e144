// Data that the server has changed on its own: it names the requests that the client should send again.
#pragma once
#include "protocol/message.h"

struct GS_Game_SyncMsg_Ntf {
    std::vector<int> IdList;
    FIELDS(GS_Game_SyncMsg_Ntf, IdList)
};
