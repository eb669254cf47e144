// The account service and its store, as seen by a client.
#include "server/entry/account.h"

#include "engine/base/clock.h"
#include "engine/base/digest.h"
#include "engine/base/files.h"
#include "engine/base/secret.h"
#include "engine/base/settings.h"
#include "protocol/account.h"
#include "protocol/channel.h"
#include "protocol/error_code.h"
#include "tests/expect.h"

namespace {
// Drives the account service directly against one store, building a new Accounts object for each
// call, so whatever a later call remembers must have come through the store. post signs a form and
// parses the reply, and enroll chains two posts to get a named account. The tests go from password
// hashes through naming, login and token refresh to refusals, and end with a guest's login being
// bound to a named account. Time comes from the TestClock, so expiry is tested by advancing it.
struct AccountsTest : testing::Test {
    static void SetUpTestSuite() { std::filesystem::remove_all(userPath("server")); }
    // The braces matter: as a statement, Accounts(store); would declare a new variable called
    // store instead of building a temporary from the member. post reads app_secret, so this has to
    // come before the first post.
    AccountsTest() { Accounts{store}; }  // creates the secret
    // Empties the table that all tests share, so that each can enroll "Ann" again. The body runs
    // before the members are destroyed, so the store is still open.
    ~AccountsTest() override { store.write({{"accounts", "all", "{}"}}); }

    AccountReply post(std::string page, std::string form) {
        // For "a=1&b=2" the signed text is "a=1#b=2#" followed by the secret. Escapes stay as they
        // were sent, so the "%26" of a password is not taken for a separator.
        std::string sign = md5(replaceAll(form, "&", "#") + "#" + qnGameCore::getConfigValue("app_secret"));
        return fromJson<AccountReply>(
            Accounts(store).post("/account/" + page, form + "&sign=" + sign));  // as after a restart
    }
    // The inner post makes a nameless account first, and its userid is what register then names.
    // The arguments go into the form unescaped, so they must not contain "&", "%" or "#".
    AccountReply enroll(std::string name, std::string password) {
        return post("register",
                    "account=" + name + "&password=" + password + "&userid=" + post("visitor", "os=x").data.userid);
    }
    TestClock clock;
    // Declared after the clock, so the store is built and destroyed while the test's time is in
    // force.
    Store store;
};
}

TEST(Secret, PasswordsAreCheckedAgainstSaltedHashes) {
    std::string hash = hashPassword("pass word");
    EXPECT_TRUE(isPassword("pass word", hash));
    EXPECT_FALSE(isPassword("pass Word", hash));
    EXPECT_NE(hash, hashPassword("pass word"));
    // Broken entries are tried with the empty password: a missing hash or impossible numbers must
    // neither match it nor crash.
    for (auto broken : {"", "pass word", "scrypt$16384$5$salt$", "scrypt$0$0$salt$", "scrypt$-1$1e9$$"})
        EXPECT_FALSE(isPassword("", broken)) << broken;
}

TEST_F(AccountsTest, AQuickAccountIsNamedAndLogsIn) {
    auto quick = post("visitor", "os=x");
    EXPECT_FALSE(quick.data.fast_name.empty());
    // The password decodes to "p&ss#1", which holds the separators of both the form and the signed
    // text.
    auto made = post("register", "account=Ann%20Lee&password=p%26ss%231&userid=" + quick.data.userid);
    EXPECT_EQ(post("register", "account=Ann%20Lee&password=p%26ss%231&userid=" + quick.data.userid).status, 0)
        << "a lost answer";
    EXPECT_EQ(made.data.bind_name, "Ann Lee");
    // Names ignore case, while the Secret test above shows that passwords don't.
    auto login = post("login", "account=ann%20lee&password=p%26ss%231");
    EXPECT_EQ(login.data.userid, quick.data.userid);
    EXPECT_EQ(post("refresh", "token=" + login.data.token + "&userid=" + login.data.userid).data.token,
              login.data.token);
    // The token from the registration has to survive the login, which gave out its own.
    EXPECT_EQ(post("refresh", "token=" + made.data.token + "&userid=" + login.data.userid).status, 0)
        << "another device";

    std::string stored = store.read("accounts").at("all");
    for (auto& secret : {std::string("p&ss#1"), login.data.token, made.data.token})
        EXPECT_EQ(stored.find(secret), stored.npos);
    // The refreshes come 20, 40 and 71 days after the login. The second succeeds only because the
    // first renewed the token; the third follows 31 idle days and is refused.
    for (int status : {0, 0, EErrorCode::SDKTokenError}) {
        clock.advance((status ? 31 : 20) * 86400);
        EXPECT_EQ(post("refresh", "token=" + login.data.token + "&userid=" + login.data.userid).status, status);
    }
}

TEST_F(AccountsTest, RefusesWithAReason) {
    auto ann = enroll("Ann", "secret");
    // An unknown name gets the same code as a wrong password, so the answer doesn't tell which
    // names exist. The refused names each come with a new visitor's userid, so only the name can
    // be at fault.
    struct Case {
        std::string page, form;
        int code;
    } cases[] = {
        {"login", "account=Ann&password=Secret", EErrorCode::WrongPassword},
        {"login", "account=Bob&password=", EErrorCode::WrongPassword},
        {"login", "account=&password=", EErrorCode::WrongPassword},
        {"refresh", "token=&userid=" + ann.data.userid, EErrorCode::SDKTokenError},
        {"register", "account=Eve&password=x&userid=" + ann.data.userid, EErrorCode::Expired},  // it has a name already
        {"register", "account=ANN&password=x&userid=" + post("visitor", "os=x").data.userid, EErrorCode::AccountExists},
        {"register", "account=%20&password=x&userid=" + post("visitor", "os=x").data.userid, EErrorCode::ParamError},
        {"nowhere", "a=1", EErrorCode::NoService},
    };
    for (auto& [page, form, code] : cases) {
        auto reply = post(page, form);
        EXPECT_EQ(reply.status, code) << page << " " << form;
        EXPECT_FALSE(reply.message.empty());
    }
    // Goes round post, which would add a valid sign. The first two forms have the right password,
    // so only the sign can be the reason.
    for (auto form : {"account=Ann&password=secret", "account=Ann&password=secret&sign=0123", ""})
        EXPECT_EQ(fromJson<AccountReply>(Accounts(store).post("/account/login", form)).status, EErrorCode::SignError)
            << form;
}

TEST_F(AccountsTest, AGuestWhoBindsAnAccountKeepsTheirPlayer) {
    auto guest = Accounts(store).makeGuest();
    std::string login = guest.id + ";" + guest.token;
    auto pass = Accounts(store).enter(EChannelType::visitor, login);
    ASSERT_TRUE(pass);
    EXPECT_TRUE(Accounts(store).isTicket(pass->guid, pass->ticket));
    EXPECT_FALSE(Accounts(store).isTicket(pass->guid, "other"));
    EXPECT_FALSE(Accounts(store).enter(EChannelType::visitor, guest.id + ";guessed"));
    EXPECT_FALSE(Accounts(store).enter(EChannelType::googleplay, login)) << "the shop has never heard of them";

    auto ann = enroll("Ann", "secret");
    std::string own = ann.data.userid + ";" + ann.data.token;
    EXPECT_FALSE(Accounts(store).bind(guest.id + ";guessed", EChannelType::qn, own));
    ASSERT_TRUE(Accounts(store).bind(login, EChannelType::qn, own));
    // Binding leads the account to the guest's player, so both logins now give the same guid.
    EXPECT_EQ(Accounts(store).enter(EChannelType::qn, own)->guid, pass->guid);
    EXPECT_TRUE(Accounts(store).bind(login, EChannelType::qn, own)) << "asked again after a lost answer";

    auto other = Accounts(store).makeGuest();
    // This guest's login is valid, so the refusal below can only come from the account being bound
    // already.
    Accounts(store).enter(EChannelType::visitor, other.id + ";" + other.token);
    EXPECT_FALSE(Accounts(store).bind(other.id + ";" + other.token, EChannelType::qn, own)) << "taken";
}
