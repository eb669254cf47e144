/*
 * Signs messages and forms with an MD5 over their fields and a secret, and converts a SignedPacket
 * to and from a query. Both ends must build the signed text in exactly the same way.
 */
#include "protocol/packet.h"

#include "engine/base/digest.h"
#include "engine/base/format.h"

std::string packetSign(const SignedPacket& packet, std::string_view secret) {
    // Takes the raw values, before URL encoding, and leaves out `sign` itself.
    return md5(format("cmd=%s#seq=%s#ver=%s#tm=%s#data=%s#%s", packet.cmd, packet.seq, packet.ver, packet.tm,
                      packet.data, secret));
}

// One table drives both directions, so they can't disagree on names.
constexpr std::pair<const char*, std::string SignedPacket::*> Parts[] = {
    {"cmd", &SignedPacket::cmd}, {"seq", &SignedPacket::seq},   {"ver", &SignedPacket::ver},
    {"tm", &SignedPacket::tm},   {"data", &SignedPacket::data}, {"sign", &SignedPacket::sign}};

std::string toQuery(const SignedPacket& packet) {
    std::string query;
    for (auto [name, part] : Parts)
        query += (query.empty() ? "" : "&") + format("%s=%s", name, urlencode(packet.*part));
    return query;
}

SignedPacket fromQuery(const std::map<std::string, std::string>& query) {
    SignedPacket packet;
    for (auto [name, part] : Parts) {
        // Values are copied as they are, so the map must hold them decoded.
        auto found = query.find(name);
        if (found == query.end()) return {};
        packet.*part = found->second;
    }
    return packet;
}

std::string getPostData(const std::map<std::string, std::string>& fields, std::string_view secret) {
    std::string body, text;
    // The map iterates in key order, which fixes the order of the signed text.
    for (auto& [name, value] : fields) {
        std::string pair = name + "=" + urlencode(value);
        body += pair + "&";
        text += pair + "#";
    }
    // For a=1 and b="x y" the signed text is "a=1#b=x%20y#" and then the secret, here with encoded
    // values.
    return body + "sign=" + md5(text + std::string(secret));
}
