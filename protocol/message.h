// Messages are records. On the wire each is {"MsgID": its number, "Seq": the request it belongs to, "Msg": the record};
// its name says who handles it: GS_, GL_, RS_, HB_, CS_ and PS_ go through the game gate, US_ and AS_ to the directory.
#pragma once
#include "engine/base/record.h"

// A message's number follows from its name, so no list of all messages is kept anywhere.
constexpr int MSG_ID(std::string_view name) {
    std::uint32_t hash = 2166136261u;
    for (char c : name) hash = (hash ^ std::uint8_t(c)) * 16777619u;
    return int(hash & 0x7fffffff);
}
template <class Message>
const std::string& msgName() { return recordType<Message>().name; }
template <class Message>
int msgId() {
    static const int id = MSG_ID(msgName<Message>());
    return id;
}

// The refusal of a request.
struct ErrorCode_Ack {
    int RetCode = 0;
    int SyncId = 0;  // a data request that the client should send again
    FIELDS(ErrorCode_Ack, RetCode, SyncId)
};
