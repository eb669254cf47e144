// How messages travel to the directory and back, and posts to the account service: signed, so that nobody on the way can
// change them.
#pragma once
#include "engine/base/record.h"

constexpr int PROTO_VERSION = 1;

struct SignedPacket {
    std::string cmd, seq, ver, tm, data, sign;  // cmd: the message's number; data: an Envelope; tm: the sender's clock
    FIELDS(SignedPacket, cmd, seq, ver, tm, data, sign)
};
std::string packetSign(const SignedPacket& packet, std::string_view secret);

// The same as a query: "cmd=12&seq=2&...". What doesn't hold all six gives an empty packet.
std::string toQuery(const SignedPacket& packet);
SignedPacket fromQuery(const std::map<std::string, std::string>& query);

// A signed form: "a=1&b=x%20y&sign=...".
std::string getPostData(const std::map<std::string, std::string>& fields, std::string_view secret);
