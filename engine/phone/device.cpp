/*
 * Answers what the game wants to know about its platform and opens web pages in the desktop's
 * browser. The mailbox keeps one text per key; reading doesn't remove it, so it stays until it is
 * deleted or overwritten.
 */
#include "engine/phone/device.h"

#include <fcntl.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <thread>

#include "engine/base/log.h"

static std::map<std::string, std::string, std::less<>> mailbox;

std::string_view getTargetPlatform() { return g_targetPlatform; }

std::string getPhoneLanguage() {
    if (!g_phoneLanguage.empty()) return g_phoneLanguage;
    for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"})
        if (const char* value = std::getenv(name); value && *value && std::string_view(value) != "C") {
            std::string locale = value;
            // "de_AT.UTF-8" becomes "de_AT" and then "de|de_AT"; a plain "de" gives "de|de".
            locale = locale.substr(0, locale.find('.'));
            return locale.substr(0, locale.find('_')) + "|" + locale;
        }
    return "en|en_US";
}

void openUrl(const std::string& address) {
    if (g_openUrl) return g_openUrl(address);
    constexpr int MostFiles = 4096;
    // Starts after input, output and error output, which the browser may share. For numbers that
    // aren't open the call just fails.
    for (int file = 3; file < MostFiles; ++file) fcntl(file, F_SETFD, FD_CLOEXEC);  // the browser would keep them open
    std::string program = "xdg-open", page = address;
    char* arguments[] = {program.data(), page.data(), nullptr};
    pid_t child;  // started without a shell, so the address stays one argument whatever it contains
    if (posix_spawnp(&child, program.c_str(), nullptr, nullptr, arguments, environ) != 0)
        return echoInfo("no browser for %s", address);
    std::thread([child] { waitpid(child, nullptr, 0); }).detach();  // or it would stay in the list of processes
}

void setStringValueByKey(std::string_view key, std::string value) { mailbox[std::string(key)] = std::move(value); }

std::string getStringValueByKey(std::string_view key) {
    auto found = mailbox.find(key);
    // A missing key and an empty text look the same to the caller.
    return found == mailbox.end() ? "" : found->second;
}

void delStringValueByKey(std::string_view key) {
    if (auto found = mailbox.find(key); found != mailbox.end()) mailbox.erase(found);
}
