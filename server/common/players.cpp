#include "server/common/players.h"

#include "engine/base/clock.h"
#include "engine/base/files.h"
#include "engine/base/random.h"
#include "protocol/message.h"

constexpr std::int64_t Day = 86400;

static RoleRules& rules() {
    static RoleRules all;
    return all;
}
bool RoleRules::add(std::vector<void (*)(Player&)> RoleRules::* when, void (*rule)(Player&)) {
    (rules().*when).push_back(rule);
    return true;
}
static void run(const std::vector<void (*)(Player&)>& list, Player& player) {
    for (auto rule : list) rule(player);
}

void makeRole(Player& player, std::string name, bool rich) {
    player.role().RoleId = random(10'000'000, 99'999'999);
    player.role().RoleName = std::move(name);
    run(rules().begin, player);
    if (rich) run(rules().rich, player);
    refreshDay(player);
    player.forgetChange();
}

bool refreshDay(Player& player) {
    auto now = std::int64_t(os_timenow());
    std::int64_t next = player.data[g_GameData::RoleCommonInfo].NextRefresh;
    if (now < next) return false;
    std::int64_t today = now / Day, before = next / Day - 1;  // days since 1970, which began on a Thursday
    player.common().NextRefresh = (today + 1) * Day;
    run(rules().daily, player);
    if ((today + 3) / 7 != (before + 3) / 7) run(rules().weekly, player);
    return true;
}

void enterGame(Player& player) {
    refreshDay(player);
    run(rules().enters, player);
    player.forgetChange();
}

static std::string fileOf(int server, const std::string& guid) {
    return userPath(format("server/players/%d_%s.json", server, urlencode(guid)));
}

Players::Entry& Players::operator()(int server, const std::string& guid) {
    auto& entry = entries_[{server, guid}];
    if (!entry) {
        entry = std::make_unique<Entry>();
        entry->file = fileOf(server, guid);
        if (auto text = readFile(entry->file)) entry->player.data.read(fromJson<Json>(*text));
    }
    return *entry;
}

const RoleBaseInfo* Players::find(int server, const std::string& guid) {
    if (!entries_.contains({server, guid}) && !std::filesystem::exists(fileOf(server, guid))) return nullptr;
    return (*this)(server, guid).player.data.find(g_GameData::RoleBaseInfo);
}

void Players::save() {
    for (auto& [role, entry] : entries_)
        if (std::exchange(entry->changed, false)) writeFile(entry->file, entry->player.data.write());
}
