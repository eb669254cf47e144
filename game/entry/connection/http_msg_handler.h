// The road to the services that stand before the game server: the directory, in signed packets, and the account service,
// by signed forms. Every reply comes back to the request that it answers.
#pragma once
#include "game/common/foundation/message.h"
#include "game/entry/connection/net_tip.h"

// Where they are. What signs our messages to them is a setting of the device, and appears in no log.
inline std::string g_apiServer_url;      // the directory; ends where the query begins
inline std::string g_accountServer_url;  // its pages follow: "login", "refresh"...
std::string appSecret();

class qnHttpMsgHandler {
public:
    ~qnHttpMsgHandler();
    void packMsg(Request request);  // to the directory; game code calls send()

    // A form, signed and sent. Without `done` nobody waits for the reply; else the player is told when it doesn't come.
    void sendPostMsg(const std::string& address, const std::map<std::string, std::string>& fields,
                     std::function<void(const Json& reply)> done = {});

    void update();
    bool waiting() const { return !open_.empty(); }

private:
    struct Call {
        Request request;
        std::string address;
        int tries = 0;
        double due = 0;  // when its time is up
        double at = 0;   // when it is tried again
    };
    void get(Call call);
    bool handlerMsg(const Request& request, const std::string& text);  // false: it comes from no directory

    qnNetTipConnecting wndCircle{true};
    int sequenceId = 1;
    std::set<int> open_;       // what the services have to answer
    std::vector<Call> again_;  // what found no network
};
inline std::unique_ptr<qnHttpMsgHandler> g_HttpMsgHandler;
std::unique_ptr<qnHttpMsgHandler> createHttpMsgHandler();  // and leads all requests to the directory there
