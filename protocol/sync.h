// Data that the server has changed on its own: it names the requests that the client should repeat.
#pragma once
#include "protocol/data_change.h"

struct GS_Game_SyncMsg_Ntf {
    std::vector<int> IdList;
    FIELDS(GS_Game_SyncMsg_Ntf, IdList)
};

struct GS_Game_Change_Ntf : Changed {  // changes to the player's holdings that no answer could carry
    FIELDS_OF(Changed, GS_Game_Change_Ntf)
};

struct GS_Game_Data_Req {  // reloads all of the player's data
    FIELDS(GS_Game_Data_Req)
    bool tellsGains = false;  // as the answer to a tap was lost
    bool newLogin = false;    // so the server's notices since the last connection are lost, too
};
struct GS_Game_Data_Ack {
    Json GameData;
    FIELDS(GS_Game_Data_Ack, GameData)
};
