// A WebSocket, from either side: the client opens one by its address, the local server gets one for each client.
// Messages are compressed if the server agrees. The local one doesn't, as they never leave the machine.
#pragma once
#include "engine/net/net.h"
#include "engine/std.h"

// Called inside netPoll(). A callback may destroy the WebSocket it belongs to.
struct WebSocketEvents {
    std::function<void()> open;
    std::function<void(std::string message, bool binary)> message;
    // Always the last event, even if the connection never opened. NetError::None if the server ended it properly.
    std::function<void(NetError why)> close;
};

struct WebSocketOptions {
    double openTimeout = 10;       // seconds
    double silence = 30;           // seconds until a silent line counts as lost; pinged after half of them
    size_t maxMessage = 16 << 20;  // bytes, uncompressed
};

class WebSocket {
public:
    WebSocket() = default;  // closed
    WebSocket(const std::string& url, WebSocketEvents events, WebSocketOptions options = {});
    WebSocket(WebSocket&&) = default;
    WebSocket& operator=(WebSocket&& other);
    ~WebSocket();  // closes it; no more events

    // Messages sent before it is open wait until then.
    void send(std::string message, bool binary = false);
    void close();  // once everything is sent
    void drop();   // at once and without a goodbye, like a lost network

    bool isOpen() const;
    size_t arriving() const;  // bytes of a message whose end is still to come
    int id() const;           // unique; 0 if default-constructed

    struct Link;
    explicit WebSocket(std::shared_ptr<Link> link) : link(std::move(link)) {}

private:
    std::shared_ptr<Link> link;
};
