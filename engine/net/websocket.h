// A WebSocket, from either side: the client opens one by its address, the local server is handed one for each client.
#pragma once
#include "engine/net/net.h"
#include "engine/std.h"

// Called inside netPoll(). A callback may destroy the WebSocket it belongs to.
struct WebSocketEvents {
    std::function<void()> open;
    std::function<void(std::string message, bool binary)> message;
    std::function<void(NetError why)> close;  // the last one, also when it never opened; None after a proper goodbye
};

struct WebSocketOptions {
    double openTimeout = 10;       // seconds
    double silence = 30;           // seconds until a silent line counts as lost; after half of them it is pinged
    size_t maxMessage = 16 << 20;  // bytes
};

class WebSocket {
public:
    WebSocket() = default;  // a closed one
    WebSocket(const std::string& url, WebSocketEvents events, WebSocketOptions options = {});
    WebSocket(WebSocket&&) = default;
    WebSocket& operator=(WebSocket&& other);
    ~WebSocket();  // closes, and no event comes any more

    // What is sent before it is open waits until then.
    void send(std::string message, bool binary = false);
    void close();  // once all is sent
    void drop();   // at once and without a goodbye, as a lost network does

    bool isOpen() const;
    int id() const;  // different for each, 0 for a default one

    struct Link;
    explicit WebSocket(std::shared_ptr<Link> link) : link(std::move(link)) {}

private:
    std::shared_ptr<Link> link;
};
