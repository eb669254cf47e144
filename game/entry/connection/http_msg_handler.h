// The connection to the services in front of the game server: the directory, with signed packets, and the account
// service, with signed forms. Every reply goes to the request that it answers.
#pragma once
#include "game/common/foundation/message.h"
#include "game/entry/connection/net_tip.h"

// Their addresses. The secret that signs our messages is a setting of the device, and is never logged.
inline std::string g_apiServer_url;      // the directory, up to the query
inline std::string g_accountServer_url;  // followed by its pages: "login", "refresh"...
std::string appSecret();

class qnHttpMsgHandler {
public:
    ~qnHttpMsgHandler();
    void packMsg(Request request);  // to the directory; game code calls send()

    // Signs and sends a form. Without `done`, nobody waits for the reply; otherwise the player is told if none comes.
    void sendPostMsg(const std::string& address, const std::map<std::string, std::string>& fields,
                     std::function<void(const Json& reply)> done = {});

    void update();
    bool waiting() const { return !open_.empty(); }

private:
    struct Call {
        Request request;
        std::string address;
        int tries = 0;
        double due = 0;  // time-out
        double at = 0;   // time of the next try
    };
    void get(Call call);
    bool handlerMsg(const Request& request, const std::string& text);  // false: not from a directory

    qnNetTipConnecting wndCircle{true};
    int sequenceId = 1;
    std::set<int> open_;       // numbers of the unanswered requests
    std::vector<Call> again_;  // calls that found no network
};
inline std::unique_ptr<qnHttpMsgHandler> g_HttpMsgHandler;
std::unique_ptr<qnHttpMsgHandler> createHttpMsgHandler();  // and routes all requests to the directory through it
