/*
 * Copies a message for the log with its secret values masked, also in maps within maps.
 */
#include "game/common/foundation/message_log.h"

std::function<void(std::string_view)> g_onMessage;

Json withoutSecrets(const Json& message) {
    if (!message.isMap()) return message;
    Json shown = Json::map();
    for (auto& key : message.keys()) {
        // The key alone decides, so a secret that is itself a map is masked whole.
        bool secret = key.ends_with("Token") || key == "Ticket" || key == "Session" || key == "token" ||
                      key == "password" || key.starts_with("bind_") || key == "fast_name";
        shown.set(key, secret ? Json("***") : withoutSecrets(message[key]));
    }
    return shown;
}
