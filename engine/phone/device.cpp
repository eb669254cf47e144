#include "engine/phone/device.h"

#include <spawn.h>
#include <unistd.h>

#include "engine/base/log.h"

static std::map<std::string, std::string, std::less<>> mailbox;

std::string_view getTargetPlatform() { return g_targetPlatform; }

std::string getPhoneLanguage() {
    if (!g_phoneLanguage.empty()) return g_phoneLanguage;
    for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"})
        if (const char* value = std::getenv(name); value && *value && std::string_view(value) != "C") {
            std::string locale = value;
            locale = locale.substr(0, locale.find('.'));
            return locale.substr(0, locale.find('_')) + "|" + locale;
        }
    return "en|en_US";
}

void openUrl(const std::string& address) {
    if (!address.starts_with("http://") && !address.starts_with("https://"))
        return warning("openUrl: not a web page: %s", address);
    if (g_openUrl) return g_openUrl(address);
    std::string program = "xdg-open", page = address;
    char* arguments[] = {program.data(), page.data(), nullptr};
    pid_t child;  // started without a shell, so the address stays one argument whatever it contains
    if (posix_spawnp(&child, program.c_str(), nullptr, nullptr, arguments, environ) != 0)
        echoInfo("no browser for %s", address);
}

void setStringValueByKey(std::string_view key, std::string value) { mailbox[std::string(key)] = std::move(value); }

std::string getStringValueByKey(std::string_view key) {
    auto found = mailbox.find(key);
    return found == mailbox.end() ? "" : found->second;
}

void delStringValueByKey(std::string_view key) {
    if (auto found = mailbox.find(key); found != mailbox.end()) mailbox.erase(found);
}
