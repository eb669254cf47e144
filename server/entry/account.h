// The accounts of the local server: who may log in, and which player each login belongs to. The store holds hashes,
// neither passwords nor tokens.
#pragma once
#include "engine/base/record.h"
#include "server/common/store.h"

class Accounts {
public:
    explicit Accounts(Store& store);

    // The account service: signed forms, posted to these pages and answered with an AccountReply.
    //     /account/login      account, password
    //     /account/refresh    userid, token
    //     /account/visitor    nothing: makes a quick account, which has no name and password yet
    //     /account/register   userid of the quick account, account, password
    std::string post(std::string_view page, std::string_view form);

    // For the directory. `login` is the text that the client sends: the user's id, ";" and the token.
    struct Guest {
        std::string id, token;
    };
    struct Pass {
        std::string guid, ticket;  // the player, and the secret that lets them in from now on
    };
    Guest makeGuest();
    std::optional<Pass> enter(int channel, std::string_view login);
    std::optional<Pass> bind(std::string_view guest, int channel,
                             std::string_view login);  // gives the guest's player a second login
    bool isGuest(std::string_view guid) const;         // no other account leads to the player
    bool isPlayer(const std::string& guid) const { return data_.tickets.contains(guid); }
    bool isTicket(std::string_view guid, std::string_view ticket) const;

private:
    struct Token {
        std::string digest;
        std::int64_t expires = 0;
        FIELDS(Token, digest, expires)
    };
    struct Account {
        std::string name, password;  // empty: a guest, or a quick account without a name yet
        std::vector<Token> tokens;   // for the player's last few devices
        FIELDS(Account, name, password, tokens)
    };
    struct Data {
        std::map<std::string, Account> accounts;     // by user id
        std::map<std::string, std::string> players;  // guids, by channel and user id
        std::map<std::string, std::string> tickets;  // digests, by guid
        FIELDS(Data, accounts, players, tickets)
    };
    using Form = std::map<std::string, std::string>;
    std::string login(const Form&), refresh(const Form&), visitor(const Form&), enroll(const Form&);
    std::string welcome(const std::string& id, std::string token = {});
    void keepToken(Account&, const std::string& token);
    bool isLogin(int channel, std::string_view login) const;
    bool isToken(std::string_view id, std::string_view token) const;
    Pass pass(const std::string& guid);
    std::map<std::string, Account>::iterator byName(std::string_view name);
    void load();
    void save();  // on an error, undoes the change and throws a StoreError

    Store& store_;
    Data data_;
};
