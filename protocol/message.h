// Messages are records, each sent in an Envelope. A message's name says who handles it: GS_, GL_, RS_, HB_, CS_ and PS_
// go through the game gate, US_ and AS_ to the directory.
#pragma once
#include "engine/base/format.h"
#include "engine/base/record.h"

// A message's number follows from its name, so no list of all messages is kept anywhere.
constexpr int MSG_ID(std::string_view name) {
    std::uint32_t hash = 2166136261u;
    for (char c : name) hash = (hash ^ std::uint8_t(c)) * 16777619u;
    return int(hash & 0x7fffffff);
}
template <class Message>
const std::string& msgName() {
    return recordType<Message>().name;
}
template <class Message>
int msgId() {
    static const int id = MSG_ID(msgName<Message>());
    return id;
}

struct Envelope {
    int MsgID = 0;
    int Seq = 0;  // the request's number, which its answer repeats; 0: a notice
    int No = 0;   // counts the server's messages; in a request: the last one the client received
    Json Msg;     // the record
    FIELDS(Envelope, MsgID, Seq, No, Msg)
};
inline std::string envelope(int id, int seq, int no, std::string_view record) {
    return format("{\"MsgID\":%d,\"Seq\":%d,\"No\":%d,\"Msg\":%s}", id, seq, no, record);
}

// The refusal of a request
struct ErrorCode_Ack {
    int RetCode = 0;
    std::optional<int> SyncId;  // a data request that the client should send again
    FIELDS(ErrorCode_Ack, RetCode, SyncId)
};
