// Messages to and from the directory, and posts to the account service. They are signed against changes on the way.
#pragma once
#include "engine/base/record.h"

constexpr int PROTO_VERSION = 1;

struct SignedPacket {
    std::string cmd, seq, ver, tm, data, sign;  // cmd: the message's number; data: an Envelope; tm: the sender's clock
    FIELDS(SignedPacket, cmd, seq, ver, tm, data, sign)
};
std::string packetSign(const SignedPacket& packet, std::string_view secret);

// The same as a query string: "cmd=12&seq=2&...". If one of the six is missing, the packet is empty.
std::string toQuery(const SignedPacket& packet);
SignedPacket fromQuery(const std::map<std::string, std::string>& query);

// A signed form: "a=1&b=x%20y&sign=...".
std::string getPostData(const std::map<std::string, std::string>& fields, std::string_view secret);
