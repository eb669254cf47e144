// The other end of the connection in network tests: a thread that does to its clients what no decent server would.
#pragma once
#include <netinet/in.h>
#include <openssl/sha.h>
#include <sys/socket.h>
#include <unistd.h>

#include <thread>

#include "engine/base/digest.h"
#include "engine/net/net.h"
#include "tests/expect.h"

// Runs the network until `done`; false if that takes too long.
inline bool pollUntil(std::function<bool()> done, double seconds = 10) {
    auto end = std::chrono::steady_clock::now() + std::chrono::duration<double>(seconds);
    while (!done() && std::chrono::steady_clock::now() < end) netPoll(0.01);
    return done();
}

class Peer {
public:
    // `serve` gets one client at a time. The connection is closed when it returns.
    explicit Peer(std::function<void(int client)> serve) {
        sockaddr_in place{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
        socklen_t size = sizeof place;
        bind(door, reinterpret_cast<sockaddr*>(&place), size);
        getsockname(door, reinterpret_cast<sockaddr*>(&place), &size);
        listen(door, 8);
        port = ntohs(place.sin_port);
        thread = std::thread([this, serve] {
            while ((client = accept(door, nullptr, nullptr)) >= 0) {
                if (!leaving) serve(client);
                shutdown(client, SHUT_WR);
                for (char c[4096]; recv(client, c, sizeof c, 0) > 0;) {
                }  // otherwise the last data sent would be lost
                close(client.exchange(-1));
            }
        });
    }
    ~Peer() {
        leaving = true;
        shutdown(door, SHUT_RDWR);
        shutdown(client, SHUT_RDWR);  // wakes `serve` if it is still running
        thread.join();
        close(door);
    }

    std::string url(const std::string& scheme, const std::string& path = "/") const {
        return scheme + "://127.0.0.1:" + std::to_string(port) + path;
    }

    static std::string receive(int client) {  // reads up to the empty line after the headers
        std::string text;
        for (char c; !text.ends_with("\r\n\r\n") && recv(client, &c, 1, 0) == 1;) text += c;
        return text;
    }
    static bool send(int client, std::string_view text) {  // false if the client has gone
        while (!text.empty()) {
            ssize_t sent = ::send(client, text.data(), text.size(), MSG_NOSIGNAL);
            if (sent <= 0) return false;
            text.remove_prefix(sent);
        }
        return true;
    }

    // The answer that accepts a WebSocket.
    static std::string webSocketAnswer(const std::string& request) {
        std::string key = request.substr(request.find("Sec-WebSocket-Key: ") + 19, 24), digest(20, 0);
        key += "258EAFA5-E914-47DA-95CA-C5AB0DC85B11";
        SHA1(reinterpret_cast<const unsigned char*>(key.data()), key.size(),
             reinterpret_cast<unsigned char*>(digest.data()));
        return "HTTP/1.1 101 \r\nUpgrade: websocket\r\nConnection: Upgrade\r\nSec-WebSocket-Accept: " +
               qnScriptBase64::encodeBase64(digest) + "\r\n\r\n";
    }

    int port = 0;

private:
    int door = socket(AF_INET, SOCK_STREAM, 0);
    std::atomic<int> client = -1;
    std::atomic<bool> leaving = false;
    std::thread thread;
};
