/*
 * Holds the state of the current login and keeps what must outlast a run: settings for the device
 * and account, one file for the accounts used and one for the notices read. The constructor fills
 * g_Login from the settings, so useLoginOf has to exchange them for those of the right server
 * beforehand. The account functions read and rewrite their whole file each time, while the read
 * notices are also held in memory, where setNotices puts them.
 */
#include "game/entry/login/login.h"

#include "engine/base/digest.h"
#include "engine/base/files.h"
#include "engine/base/settings.h"
#include "engine/phone/channel.h"
#include "engine/phone/device.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/settings_keys.h"
#include "protocol/channel.h"
#include "protocol/entry_of.h"

constexpr std::size_t RememberedAccounts = 5;
constexpr const char* LoginServerKey = "login_server";  // the server whose login the settings hold

static std::string newUuid() {  // version 4: random except for the version digits
    std::random_device chance;
    std::string uuid = "xxxxxxxx-xxxx-4xxx-yxxx-xxxxxxxxxxxx";
    // An x becomes any of the 16 hex digits. The y becomes 8 plus 0 to 3, thus 8, 9, a or b, which
    // marks the standard variant of a UUID. The dashes and the 4 stay.
    for (char& digit : uuid)
        if (digit == 'x' || digit == 'y') digit = "0123456789abcdef"[digit == 'x' ? chance() % 16 : 8 + chance() % 4];
    return uuid;
}

static int storedNumber(const std::string& key, int otherwise) {
    // The default is put in first and stands unless readNumber replaces it.
    std::int64_t number = otherwise;
    readNumber(qnGameCore::getConfigValue(key), number);
    return int(number);
}

qnLogin::qnLogin()
    : device_uuid(qnGameCore::getConfigValue(CONFIG_KEY_UUID)),
      appid(qnGameCore::getConfigValue("app_id")),
      channel(channelOfKey(getChannelType())),
      account(qnGameCore::getConfigValue(CONFIG_KEY_ACCOUNT)),
      username(qnGameCore::getConfigValue(CONFIG_KEY_USERNAME)),
      lastServerId(storedNumber(CONFIG_KEY_LAST_SERVERID, -1)) {
    // A new device id is stored at once, so that later starts find the same one. The file of read
    // notices is named after it, too.
    if (device_uuid.empty()) qnGameCore::setConfigValue(CONFIG_KEY_UUID, device_uuid = newUuid());
    bool phone = getTargetPlatform() != "win32";
    os = !phone ? "Win32" : getTargetPlatform() == "ios" ? "IOS" : "Android";
    loginChannel = storedNumber(CONFIG_KEY_CHANNEL, phone ? EChannelType::visitor : EChannelType::qn);
}

void qnLogin::logOut() {
    // Both flags become false together. The login window compares them every frame and asks the
    // directory when they differ, so this causes no request. The settings are left alone.
    setLoginState(bSendLoginServer = false);
    ticket.clear();
    guid.clear();
    asked.clear();
}

const ServerEntry* qnLogin::getServerById(int id) const {
    // There is no list between reqAreaList and its answer, so callers must expect null even for a
    // server that they have just used.
    if (!areaInfo) return nullptr;
    return entryOf(areaInfo->ServerList, &ServerEntry::ServerId, id);
}

void qnLogin::reqAreaList() {
    areaInfo.reset();
    send(AS_Server_List_Req{.ChannelId = channel, .Platform = platform, .Guid = guid});
}

static std::string accountsFile() {
    // Each server has its own list of accounts. The address goes into the file name as an MD5
    // digest, since it may contain characters that a file name can't.
    std::string server = qnGameCore::getConfigValue(LoginServerKey);
    return userPath(server.empty() ? "xxxac.txt" : "xxxac_" + md5(server) + ".txt");
}

std::vector<LocalAccount> qnLogin::getLocalAccount() const {
    auto text = readFile(accountsFile());
    return text ? fromJson<std::vector<LocalAccount>>(*text) : std::vector<LocalAccount>();
}

void qnLogin::saveLocalAccount(const LocalAccount& entry) {
    auto list = getLocalAccount();
    // Removing the account before putting it in front keeps it from appearing twice and refreshes
    // its token. With A B C D E stored, saving C gives C A B D E, and saving F gives F A B C D.
    std::erase_if(list, [&](auto& known) { return known.account == entry.account; });
    list.insert(list.begin(), entry);
    if (list.size() > RememberedAccounts) list.resize(RememberedAccounts);
    writeFile(accountsFile(), toJson(list) + "\n");
}

void qnLogin::delLocalAccount(const std::string& account) {
    auto list = getLocalAccount();
    std::erase_if(list, [&](auto& known) { return known.account == account; });
    writeFile(accountsFile(), toJson(list) + "\n");
    // The stored login is cleared only if it belongs to the account that was deleted.
    if (account != qnGameCore::getConfigValue(CONFIG_KEY_ACCOUNT)) return;
    username.clear();
    for (auto& key : {CONFIG_KEY_ACCOUNT, CONFIG_KEY_USERNAME, CONFIG_KEY_TICKET, CONFIG_KEY_TOKEN})
        qnGameCore::setConfigValue(key, "");  // else the next start would log in there
}

// The file holds the ids, each followed by a comma.
static std::string readList(const std::string& device) { return userPath(device + "_noticeIdList"); }

void qnLogin::setNotices(std::vector<NoticeEntry> notices) {
    noticeData = std::move(notices);
    // Only ids that are still among the notices are carried over. The next setNoticeRead writes
    // just these to the file, so the ids of withdrawn notices disappear from it.
    noticeIdReadList_.clear();
    auto read = split(readFile(readList(device_uuid)).value_or(""), ",");
    for (auto& notice : noticeData)
        if (!notice.Id.empty() && std::ranges::count(read, notice.Id)) noticeIdReadList_.push_back(notice.Id);
}

bool qnLogin::isNoticeUnRead(const std::string& id) const {
    // A notice without an id can't be remembered, so it stays unread. hasNoticeNewTag leaves such
    // notices out, or the badge would never go away.
    return id.empty() || !std::ranges::count(noticeIdReadList_, id);
}

void qnLogin::setNoticeRead(const std::string& id) {
    if (id.empty() || !isNoticeUnRead(id)) return;
    noticeIdReadList_.push_back(id);
    std::string text;
    for (auto& read : noticeIdReadList_) text += read + ",";
    writeFile(readList(device_uuid), text);
}

bool qnLogin::hasNoticeNewTag() const {
    return std::ranges::any_of(noticeData,
                               [this](auto& notice) { return !notice.Id.empty() && isNoticeUnRead(notice.Id); });
}

void useLoginOf(const std::string& server) {
    std::string before = qnGameCore::getConfigValue(LoginServerKey);
    if (before == server) return;
    for (auto& key : {CONFIG_KEY_USERID, CONFIG_KEY_TOKEN, CONFIG_KEY_TICKET, CONFIG_KEY_GUID, CONFIG_KEY_ACCOUNT,
                      CONFIG_KEY_USERNAME, CONFIG_KEY_CHANNEL, CONFIG_KEY_LAST_SERVERID}) {
        // For a change from A to B, the value moves from the plain key to key@A, then the one
        // under key@B takes its place. The old value must be saved first, because the second line
        // overwrites it.
        qnGameCore::setConfigValue(key + "@" + before, qnGameCore::getConfigValue(key));
        qnGameCore::setConfigValue(key, qnGameCore::getConfigValue(key + "@" + server));
        qnGameCore::setConfigValue(key + "@" + server, "");  // or it would outlive a forgotten account
    }
    // This comes last, as the loop still needs the old address. From here on, accountsFile also
    // picks the list of the new server.
    qnGameCore::setConfigValue(LoginServerKey, server);
}
