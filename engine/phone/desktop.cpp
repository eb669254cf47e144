/*
 * Plays the part of a shop: the player's answers to dialogs become the flags and texts that the
 * game polls. What the phone knows lies in g_phone and is lost when playChannel restarts it, while
 * logins and purchases are written to shop.json after each change and read back on demand. A
 * purchase runs from payOrderInfoSend through buy into the stored list, is reported by polling or,
 * on iOS, by the callback, and counts as open until it is marked finished. playChannel belongs
 * before other calls, since it wipes g_phone, including a registered callback.
 */
#include "engine/phone/desktop.h"

#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/base/record.h"
#include "engine/base/secret.h"
#include "engine/phone/channel.h"
#include "engine/phone/device.h"

namespace {

struct Login {
    std::string token, userId, channel;
};

// Stays in the list after it is finished, so hasStoreSold can still confirm it; only the reports
// skip it.
struct StorePurchase {
    std::string number, token;   // assigned by the shop
    std::string order, product;  // assigned by the game
    bool finished = false;       // if not, the shop reports it again
    FIELDS(StorePurchase, number, token, order, product, finished)
};

struct Shop {                                   // kept on the shop's servers
    // One token per account: a new login replaces the old token, which isChannelLogin then
    // refuses.
    std::map<std::string, std::string> logins;  // the last token of each account
    std::vector<StorePurchase> purchases;
    FIELDS(Shop, logins, purchases)
};

struct Phone {
    // Kept apart, so linking an account leaves the current login as it is.
    Login login, bound;
    bool loggedIn = false, bindingDone = false;
    int payState = EPayState::None;
    StorePurchase reported;           // described by getPayOrderId and getPayOrderInfo
    std::deque<StorePurchase> found;  // by queryPurchase; reported one at a time
    std::function<void(const std::string&)> bought;
    std::optional<Shop> shop;  // read when first needed
};

std::string g_channel;
Phone g_phone;

std::string shopFile() { return userPath("shop.json"); }

Shop& shop() {
    if (!g_phone.shop) {
        // Created before the file is read, so a missing file simply means an empty shop.
        g_phone.shop.emplace();
        if (auto text = readFile(shopFile())) readJson(*g_phone.shop, *text, {.file = shopFile()});
    }
    return *g_phone.shop;
}
void saveShop() { writeFile(shopFile(), toJson(shop())); }

// Without a dialog the answer arrives before this returns, so callers must have their state ready
// beforehand.
void ask(const ChannelQuestion& question, std::function<void(int)> answer) {
    if (g_askPlayer) g_askPlayer(question, std::move(answer));
    else answer(0);
}

// Two accounts, so that switching between them can be tried out.
void askForAccount(std::string title, std::string channel, std::function<void(const Login*)> chosen) {
    ask({"glyph/👤", std::move(title), "Choose an account", {"Ann", "Ben"}}, [=](int answer) {
        if (answer < 0) return chosen(nullptr);
        // Answer 0 on "googleplay" gives the user "googleplay_ann", any higher one
        // "googleplay_ben". The id is the same at each login, only the token is new.
        Login login{randomToken(), channel + (answer ? "_ben" : "_ann"), channel};
        // Stored before the game hears of the login, so the token can be checked at once.
        shop().logins[login.userId] = login.token;
        saveShop();
        // Points to a local variable: whoever receives it has to copy it during the call.
        chosen(&login);
    });
}

std::string kindOfLogin(std::string_view kind) {
    if (kind == "2") return "huawei";
    if (g_channel == "qooapp") return g_channel;
    return getTargetPlatform() == "ios" ? "iOS" : "googleplay";
}

// iOS reports purchases by itself, and only once; those that the game hasn't heard of come at the next start.
void callBack() {
    // Without a callback the purchases stay unfinished, and registering one delivers them.
    if (!g_phone.bought) return;
    // Goes by index and works on a copy, because the callback may buy something and so move the
    // elements of the list.
    for (std::size_t i = 0; i < shop().purchases.size(); ++i)
        if (auto purchase = shop().purchases[i]; !purchase.finished) {
            g_phone.bought(purchase.product + ";" + purchase.token + ";" + purchase.number);
            // Marked only after the callback has returned: if the game dies inside it, the
            // purchase is reported again at the next start.
            shop().purchases[i].finished = true;
            saveShop();
        }
}

void buy(const std::string& order, const std::string& product, const std::string& price) {
    auto done = [=](int answer) {
        // Closing the dialog gives -1 and ends here too, with no purchase stored.
        if (answer != 0) return setPayOrderState(EPayState::None);
        StorePurchase purchase{randomToken(6), randomToken(), order, product};
        shop().purchases.push_back(purchase);
        // Saved before the game learns of it, so a crash from here on can't lose the purchase.
        saveShop();
        if (g_channel == "iOS") return callBack();
        g_phone.reported = purchase;
        g_phone.payState = EPayState::Bought;
    };
    ask({"glyph/🛍️", "Shop", product + (price.empty() ? "" : "\n$" + price), {"Buy"}}, done);
}

void gameOption(std::string_view option, std::string_view order) {
    if (option == "queryPurchase") {
        // A repeated query starts afresh instead of queueing the same purchases twice.
        g_phone.found.clear();
        std::ranges::copy_if(shop().purchases, std::back_inserter(g_phone.found),
                             [](auto& purchase) { return !purchase.finished; });
    } else if (option == "deleteOrder") {
        finishStorePurchase(order);
    } else if (option == "req_permmisions" || option == "gotoappsetting") {
        ask({"glyph/📱", "Permissions", "Allow this game to keep files on the phone?", {"Allow", "Not now", "Never"}},
            [](int answer) {
                // Closing the dialog (-1) counts as "Not now": only answer 2 says that the phone
                // won't ask again.
                setStringValueByKey("permmision_ret", answer == 0 ? "agree" : answer == 2 ? "deny|0" : "deny|1");
            });
    } else {
        warning("the channel knows no game option %s", option);
    }
}

}

void playChannel(std::string_view key) {
    g_channel = key;
    g_targetPlatform = key.empty() ? "win32" : key == "iOS" ? "ios" : "android";
    // Also forgets the shop that was read, so the next use loads it from the file again.
    g_phone = {};
}

std::string getChannelType() { return g_channel; }

bool getLoginState() { return g_phone.loggedIn; }
void setLoginState(bool on) { g_phone.loggedIn = on; }
std::string getUserId() { return g_phone.login.userId; }
std::string getUserToken() { return g_phone.login.token; }
std::string getLoginChannel() { return g_phone.login.channel; }
// Changes neither the login state nor the shop's list of tokens.
void setLoginUserData(std::string_view token, std::string_view userId, std::string_view channel) {
    g_phone.login = {std::string(token), std::string(userId), std::string(channel)};
}

void loginGame(std::string_view kind) {
    // Only the flag goes off; user id, token and channel can still be read.
    if (kind == "logout") return setLoginState(false);
    askForAccount("Log in", kindOfLogin(kind), [](const Login* login) {
        if (!login) return setStringValueByKey("LOGIN_ERROR", "Login cancelled");
        g_phone.login = *login;
        g_phone.loggedIn = true;
    });
}

void bindAccount(std::string_view kind) {
    askForAccount("Link your account", kindOfLogin(kind), [](const Login* login) {
        // Cancelling leaves no trace: no error text is set and getBindState stays as it was.
        if (!login) return;
        g_phone.bound = *login;
        g_phone.bindingDone = true;
    });
}
bool getBindState() { return g_phone.bindingDone; }
void setBindState(bool on) { g_phone.bindingDone = on; }
std::string getBindId() { return g_phone.bound.userId; }
std::string getBindToken() { return g_phone.bound.token; }
std::string getBindChannel() { return g_phone.bound.channel; }

// Asking has an effect: when the state is None, the next purchase found moves into `reported`. The
// game therefore reads one purchase, sets the state back to None and gets the next one with its
// following call. Until then the texts keep describing the same purchase.
int getPayOrderState() {
    if (g_phone.payState == EPayState::None && !g_phone.found.empty()) {
        g_phone.reported = std::move(g_phone.found.front());
        g_phone.found.pop_front();
        g_phone.payState = EPayState::Bought;
    }
    return g_phone.payState;
}
void setPayOrderState(int state) { g_phone.payState = state; }
std::string getPayOrderId() { return g_phone.reported.order; }
std::string getPayOrderInfo() {
    auto& purchase = g_phone.reported;
    return purchase.number + "|" + purchase.product + "|" + purchase.token + "|1|" + purchase.order;
}

void payOrderInfoSend(std::string_view first, std::string_view second) {
    if (g_channel == "iOS") return buy("", std::string(first), "");
    // Google Play gets "order;price;product", the other channels "price;product;order". So
    // "A7;4.99;gems" on Google Play buys gems for order A7 at 4.99.
    auto parts = split(second, ";");
    if (parts.size() < 3) return warning("the store was handed no purchase: %s", second);
    if (g_channel == "googleplay" || g_channel.empty()) return buy(parts[0], parts[2], parts[1]);
    buy(parts[2], parts[1], parts[0]);
}

void RegisterIapCreateOrderCallback(std::function<void(const std::string&)> bought) {
    g_phone.bought = std::move(bought);
    // May call back before this returns, so the receiver must be ready when it registers.
    callBack();
}

void submitRoleData(std::string_view first, std::string_view second) {
    echoInfo("reported to the channel: %s %s", first, second);
    if (g_onRoleData) g_onRoleData(first, second);
}

void GameCallSDKFunction(std::string_view name, std::string_view first, std::string_view second) {
    if (name == "gameoption") gameOption(first, second);
    else if (name == "openurl" && !first.empty()) openUrl(std::string(first));
    else if (name == "openurl" || name == "appreview") echoInfo("%s: there is no shop on a desktop", name);
    else if (name != "hideNavigation") warning("the channel has no function %s", name);
}

bool isChannelLogin(std::string_view userId, std::string_view token) {
    auto found = shop().logins.find(std::string(userId));
    return found != shop().logins.end() && found->second == token;
}

// Looks for the product together with the token, or with the order if there is no token. The first
// match decides.
bool hasStoreSold(std::string_view product, std::string_view order, std::string_view token) {
    for (auto& purchase : shop().purchases) {
        if (purchase.product != product || (token.empty() ? purchase.order != order : purchase.token != token))
            continue;
        // The first order that asks claims the purchase. If A7 has asked with a token, A8 with the
        // same token gets false from then on, even after a restart.
        if (purchase.order.empty()) {
            purchase.order = order;
            saveShop();
        }
        return purchase.order == order;
    }
    return false;
}

void finishStorePurchase(std::string_view order) {
    for (auto& purchase : shop().purchases)
        if (purchase.order == order) purchase.finished = true;
    saveShop();
}
