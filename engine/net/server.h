// A small HTTP and WebSocket server for this machine only (127.0.0.1), used by the local game server. It runs inside
// netPoll(), beside the client.
#pragma once
#include "engine/net/websocket.h"

struct HttpRequest {
    std::string method, path;                    // "GET", "/login"
    std::map<std::string, std::string> query;    // decoded
    std::map<std::string, std::string> headers;  // names in lower case
    std::string body;
};

// Call it once, now or later. If it is destroyed uncalled, the connection is closed.
using HttpReply = std::function<void(int status, const std::string& body)>;

using HttpHandler = std::function<void(const HttpRequest&, HttpReply)>;

// Takes over the WebSocket of a new client and returns the handlers of its events.
using SocketHandler = std::function<WebSocketEvents(WebSocket)>;

class NetServer {
public:
    // Port 0 lets the system choose one. WebSockets are accepted at the paths in `sockets`. Requests that are
    // malformed, larger than 1 MB or slower than 30 seconds are cut off. With nothing to serve, it refuses everybody,
    // and the system gives its port to nobody else.
    NetServer(int port, HttpHandler handler, std::map<std::string, SocketHandler> sockets = {});
    ~NetServer();  // no handler is called any more; WebSockets stay with their owners

    int port() const;  // 0 if the requested one is taken

private:
    struct Door;
    std::shared_ptr<Door> door;
};
