/*
 * Checks logins and remembers which player belongs to them. A posted form has its signature tested
 * and goes to the method for its page; logging in, refreshing and registering end in welcome,
 * which keeps a token and saves. The directory uses enter and bind instead, which test a login,
 * find the player's guid and get a new ticket from pass. Both ways work on data_, which is held in
 * memory and written back as one record, so a change has to go through save before it is answered.
 */
#include "server/entry/account.h"

#include "engine/base/clock.h"
#include "engine/base/digest.h"
#include "engine/base/log.h"
#include "engine/base/secret.h"
#include "engine/base/settings.h"
#include "engine/net/url.h"
#include "engine/phone/desktop.h"
#include "game/common/text/language.h"
#include "protocol/account.h"
#include "protocol/channel.h"
#include "protocol/error_code.h"

constexpr std::int64_t TokenLife = 30 * 86400;
constexpr std::size_t Devices = 5, LongestName = 24;

static std::string refusal(int code) { return toJson(AccountReply{.status = code, .message = getErrorCodeMap(code)}); }

// The signature covers the pairs as they stand, joined by "#", with the secret last.
static bool isSigned(std::string_view form) {
    // The last "&sign=" counts, so the signature must end the form: "a=1&b=2&sign=X" is hashed as
    // "a=1#b=2#" and the secret.
    auto end = form.rfind("&sign=");
    std::string secret = qnGameCore::getConfigValue("app_secret");
    return end != form.npos &&
           lowerCase(form.substr(end + 6)) == md5(replaceAll(form.substr(0, end), "&", "#") + "#" + secret);
}

Accounts::Accounts(Store& store) : store_(store) {
    // A secret that is set already is kept, because isSigned and the directory's packets both read
    // this setting.
    if (qnGameCore::getConfigValue("app_secret").empty()) qnGameCore::setConfigValue("app_secret", randomToken());
    load();
}

void Accounts::load() {
    // Emptied first, since save also calls this to discard a change that could not be written.
    data_ = {};
    for (auto& [name, text] : store_.read("accounts")) readJson(data_, text);
}

void Accounts::save() {
    try {
        store_.write({{"accounts", "all", toJson(data_)}});
    } catch (const StoreError&) {
        // Memory must not run ahead of the store. References and iterators into data_ are dead
        // after this, so callers have to let the exception pass without using them.
        load();
        throw;
    }
}

std::string Accounts::post(std::string_view page, std::string_view text) {
    if (!isSigned(text)) return refusal(EErrorCode::SignError);
    static const std::map<std::string_view, std::string (Accounts::*)(const Form&)> pages{
        {"/account/login", &Accounts::login},
        {"/account/refresh", &Accounts::refresh},
        {"/account/visitor", &Accounts::visitor},
        {"/account/register", &Accounts::enroll}};
    auto found = pages.find(page);
    if (found == pages.end()) return refusal(EErrorCode::NoService);
    try {
        return (this->*found->second)(readForm(text));
    } catch (const StoreError& fault) {
        warning("the account service has failed: %s", fault.what());
        return refusal(EErrorCode::ServerError);
    }
}

std::map<std::string, Accounts::Account>::iterator Accounts::byName(std::string_view name) {
    // Names match without regard to case, "Ann" like "ann". An empty name finds nothing, or it
    // would find the accounts that have no name yet.
    return std::ranges::find_if(
        data_.accounts, [&](auto& entry) { return !name.empty() && lowerCase(entry.second.name) == lowerCase(name); });
}

static std::string field(const std::map<std::string, std::string>& form, const std::string& name) {
    auto found = form.find(name);
    return found == form.end() ? "" : found->second;
}

std::string Accounts::login(const Form& form) {
    static const std::string nobody = hashPassword("");  // so that an unknown name takes as long as a wrong password
    auto account = byName(field(form, "account"));
    bool known = account != data_.accounts.end();
    // isPassword comes first so that it runs for unknown names too. The test of known is still
    // needed: an empty password fits the hash in nobody.
    if (!isPassword(field(form, "password"), known ? account->second.password : nobody) || !known)
        return refusal(EErrorCode::WrongPassword);
    return welcome(account->first);
}

std::string Accounts::refresh(const Form& form) {
    std::string id = field(form, "userid"), token = field(form, "token");
    return isToken(id, token) ? welcome(id, token) : refusal(EErrorCode::SDKTokenError);
}

std::string Accounts::visitor(const Form&) {
    std::string id = randomToken(), name;
    // The name is a suggestion and isn't stored, so two visitors may be offered the same one;
    // enroll tests it again.
    do name = "player" + randomToken(3);
    while (byName(name) != data_.accounts.end());
    data_.accounts[id];
    save();
    return toJson(AccountReply{.data = {.userid = id, .fast_name = name}});
}

std::string Accounts::enroll(const Form& form) {
    std::string name = trim(field(form, "account")), password = field(form, "password");
    auto account = data_.accounts.find(field(form, "userid"));
    if (account == data_.accounts.end()) return refusal(EErrorCode::Expired);
    if (!name.empty() && account->second.name == name && isPassword(password, account->second.password))
        return welcome(account->first);  // a repeated request, after a lost answer
    // A guest from makeGuest has a token from the start and is refused here, unlike the quick
    // account of visitor.
    if (!account->second.name.empty() || !account->second.tokens.empty()) return refusal(EErrorCode::Expired);
    if (name.empty() || letterCount(name) > LongestName || password.empty()) return refusal(EErrorCode::ParamError);
    if (byName(name) != data_.accounts.end()) return refusal(EErrorCode::AccountExists);
    // Name, password and first token reach the store together, in the save behind welcome; if that
    // fails, load takes them back.
    account->second.name = name;
    account->second.password = hashPassword(password);
    return welcome(account->first);
}

std::string Accounts::welcome(const std::string& id, std::string token) {
    Account& account = data_.accounts[id];
    if (token.empty()) token = randomToken();
    keepToken(account, token);
    return toJson(AccountReply{.data = {.token = token,
                                        .userid = id,
                                        .expire = std::to_string(account.tokens.back().expires),
                                        .bind_name = account.name}});
}

// A token that is used again lasts longer, and counts as the newest.
void Accounts::keepToken(Account& account, const std::string& token) {
    const std::string digest = sha256(token);
    // The old entry goes before the count is tested, so using a known token again pushes out no
    // other device. With five tokens kept, a sixth replaces the one used longest ago.
    std::erase_if(account.tokens, [&](auto& known) { return known.digest == digest; });
    if (account.tokens.size() == Devices) account.tokens.erase(account.tokens.begin());
    account.tokens.push_back({digest, std::int64_t(os_timenow()) + TokenLife});
    save();
}

bool Accounts::isToken(std::string_view id, std::string_view token) const {
    auto account = data_.accounts.find(std::string(id));
    return account != data_.accounts.end() && std::ranges::any_of(account->second.tokens, [&](auto& known) {
               return known.digest == sha256(token) &&
                      (known.expires > os_timenow() || account->second.name.empty());  // guests have no other way back
           });
}

Accounts::Guest Accounts::makeGuest() {
    Guest guest{randomToken(), randomToken()};
    keepToken(data_.accounts[guest.id], guest.token);
    return guest;
}

bool Accounts::isLogin(int channel, std::string_view login) const {
    // "ab;cd" splits into "ab" and "cd". Without a ";" the whole text is the id and the token is
    // empty; the two min calls keep substr from throwing.
    auto cut = std::min(login.find(';'), login.size());
    auto id = login.substr(0, cut), token = login.substr(std::min(cut + 1, login.size()));
    if (channel == EChannelType::qn || channel == EChannelType::visitor) return isToken(id, token);
    return isChannelLogin(id, token);
}

static std::string playerKey(int channel, std::string_view login) {
    // The token is left out, so a player is found again after it changes: channel 3 with "ab;cd"
    // gives "3_ab".
    return std::to_string(channel) + "_" + std::string(login.substr(0, login.find(';')));
}

Accounts::Pass Accounts::pass(const std::string& guid) {
    std::string ticket = randomToken();
    // The new ticket replaces the former one, which stops working for this player.
    data_.tickets[guid] = sha256(ticket);
    save();
    return {guid, ticket};
}

std::optional<Accounts::Pass> Accounts::enter(int channel, std::string_view login) {
    if (!isLogin(channel, login)) return {};
    // A first login creates an empty entry here, which the next line takes as the sign to make a
    // guid.
    std::string& guid = data_.players[playerKey(channel, login)];
    if (guid.empty()) guid = randomToken(8);
    return pass(guid);
}

std::optional<Accounts::Pass> Accounts::bind(std::string_view guest, int channel, std::string_view login) {
    auto player = data_.players.find(playerKey(EChannelType::visitor, guest));
    if (player == data_.players.end() || !isLogin(EChannelType::visitor, guest) || !isLogin(channel, login)) return {};
    std::string& guid = data_.players[playerKey(channel, login)];
    // Binding the same pair again passes this test and just yields a new ticket.
    if (!guid.empty() && guid != player->second) return {};  // that account has a player already
    guid = player->second;
    return pass(guid);
}

bool Accounts::isGuest(std::string_view guid) const {
    // The "_" at the end of this prefix keeps a channel 1 from matching the keys of a channel 11.
    std::string guests = playerKey(EChannelType::visitor, "");
    return std::ranges::all_of(data_.players,
                               [&](auto& login) { return login.second != guid || login.first.starts_with(guests); });
}

bool Accounts::isTicket(std::string_view guid, std::string_view ticket) const {
    auto known = data_.tickets.find(std::string(guid));
    return known != data_.tickets.end() && known->second == sha256(ticket);
}
