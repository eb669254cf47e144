/*
 * Answers one request per connection. NetServer shares a Door, which owns the listening socket and
 * the handlers; each accepted client becomes a Visit, which reads the request and then replies or
 * gives its socket to acceptWebSocket(). An open acceptor is the sign that the server still
 * exists: once it is closed, accepting ends and requests still being read never reach a handler.
 * Pending handlers keep Door and Visit alive.
 */
#include "engine/net/server.h"

#include <boost/asio/write.hpp>
#include <boost/beast/http/read.hpp>
#include <boost/beast/websocket/rfc6455.hpp>

#include "engine/base/format.h"
#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/net/line.h"

struct NetServer::Door : std::enable_shared_from_this<Door> {
    tcp::acceptor acceptor{netLoop()};
    HttpHandler handler;
    std::map<std::string, SocketHandler> sockets;

    void open(int port) {
        tcp::endpoint place(asio::ip::address_v4::loopback(), static_cast<unsigned short>(port));
        acceptor.open(place.protocol());
        acceptor.set_option(tcp::acceptor::reuse_address(true));
        acceptor.bind(place);
        if (!handler && sockets.empty()) return;
        acceptor.listen();
        accept();
    }

    void accept();

    struct Visit;
};

// One request and its answer.
struct NetServer::Door::Visit : std::enable_shared_from_this<Visit> {
    std::shared_ptr<Door> door;
    NetLine client;
    asio::steady_timer timer{netLoop()};
    beast::flat_buffer buffer;
    http::request_parser<http::string_body> parser;
    std::string answer;

    Visit(std::shared_ptr<Door> door, tcp::socket socket) : door(std::move(door)), client(std::move(socket)) {
        parser.header_limit(64 << 10);  // queries may contain long texts
        parser.body_limit(1 << 20);
    }

    void receive() {
        hurry();
        http::async_read(client, buffer, parser, [self = shared_from_this()](error_code error, size_t) {
            // The handler may take as long as it likes; reply() starts a new limit for sending.
            // After an error nothing holds the Visit any more, and its end closes the connection.
            self->timer.cancel();
            if (!error && self->door->acceptor.is_open()) self->serve();
        });
    }

    void serve() {
        auto& asked = parser.get();
        std::string target = asked.target();
        // For "/login?id=7" this is 6, so the path is "/login" and the query "id=7"; without a
        // question mark it is the whole length.
        size_t query = std::min(target.find('?'), target.size());
        HttpRequest request{.method = asked.method_string(), .path = urldecode(target.substr(0, query))};
        if (beast::websocket::is_upgrade(asked)) {
            auto socket = door->sockets.find(request.path);
            if (socket == door->sockets.end()) return reply(404, "");
            return acceptWebSocket(std::move(client.socket), asked, socket->second);
        }
        if (query < target.size()) request.query = readForm(target.substr(query + 1));
        for (auto& field : asked) request.headers[lowerCase(field.name_string())] = field.value();
        request.body = std::move(asked.body());
        // The reply function holds the Visit, so the connection stays open until the handler has
        // called or dropped it.
        door->handler(request,
                      [self = shared_from_this()](int status, const std::string& body) { self->reply(status, body); });
    }

    void reply(int status, const std::string& body) {
        const char* type = body.starts_with("<!doctype html>") ? "text/html; charset=utf-8" : "application/json";
        // A second reply would overwrite the text that is still being sent, so only the first
        // counts.
        if (!answer.empty()) return;
        answer = format("HTTP/1.1 %d \r\nContent-Type: %s\r\nContent-Length: %d\r\n", status, type, body.size()) +
                 "Connection: close\r\n\r\n" + body;
        hurry();
        asio::async_write(client, asio::buffer(answer),
                          [self = shared_from_this()](error_code, size_t) { self->timer.cancel(); });
    }

    // Cuts off a client that is slower than this.
    void hurry() {
        timer.expires_after(std::chrono::seconds(30));
        timer.async_wait([self = shared_from_this()](error_code stopped) {
            if (!stopped) self->client.close();
        });
    }
};

void NetServer::Door::accept() {
    acceptor.async_accept([self = shared_from_this()](error_code error, tcp::socket client) {
        // Without this, accepting on a closed socket would fail and start again forever.
        if (!self->acceptor.is_open()) return;
        if (!error) std::make_shared<Visit>(self, std::move(client))->receive();
        self->accept();
    });
}

NetServer::NetServer(int port, HttpHandler handler, std::map<std::string, SocketHandler> sockets)
    : door(std::make_shared<Door>()) {
    // open() listens only if there is something to serve, so the handlers have to be in place
    // first.
    door->handler = std::move(handler);
    door->sockets = std::move(sockets);
    try {
        door->open(port);
    } catch (const std::exception& error) {
        warning("no server on port %d: %s", port, error.what());
        // The socket may be open already when bind() fails, and port() takes an open one for a
        // running server.
        door->acceptor.close();
    }
}

NetServer::~NetServer() { door->acceptor.close(); }

int NetServer::port() const { return door->acceptor.is_open() ? door->acceptor.local_endpoint().port() : 0; }
