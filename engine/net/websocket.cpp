/*
 * Drives a Beast WebSocket stream through a Link, whose state only moves forward from Opening to
 * Closed. connect() or accept() leads to opened(); from there a loop of reads and a queue of
 * writes run side by side, and a failure in either leads through then() to end(). WebSocket is
 * only the owner's handle: destroying it silences the events, while the Link still sends what is
 * queued and says goodbye.
 */
#include "engine/net/websocket.h"

#include <boost/beast/core/buffers_to_string.hpp>
#include <boost/beast/websocket.hpp>

#include "engine/net/line.h"

namespace websocket = boost::beast::websocket;

// Keeps itself alive until the line is closed, even if its WebSocket is gone.
struct WebSocket::Link : std::enable_shared_from_this<Link> {
    // The order counts: `state > Open` means that no more messages are accepted.
    enum State { Opening, Open, Closing, Closed };

    int id = ++lastId;
    State state = Opening;
    bool dropped = false;  // messages that have already arrived are no longer reported
    bool owned = true;
    bool writing = false;
    WebSocketEvents events;
    websocket::stream<NetLine> stream;
    asio::steady_timer timer{netLoop()};
    beast::flat_buffer incoming;
    // Text and whether it is binary. The front is written straight from here, and a deque leaves
    // it in place when more are added.
    std::deque<std::pair<std::string, bool>> outgoing;
    static inline int lastId = 0;

    template <class... Args>
    explicit Link(const WebSocketOptions& options, Args&&... line) : stream(std::forward<Args>(line)...) {
        stream.set_option(
            websocket::stream_base::timeout{netTime(options.openTimeout), netTime(options.silence), true});
        stream.read_message_max(options.maxMessage);
        stream.set_option(websocket::permessage_deflate{.client_enable = true});
        stream.auto_fragment(false);
    }

    // Continues with `next`, unless this step failed or the line is closed.
    auto then(auto next) {
        return [self = shared_from_this(), next](error_code error, size_t = 0) {
            if (self->state == Closed) return;
            if (!error) return next();
            // A proper goodbye, or any failure after close() was called, counts as a normal end
            // and isn't logged.
            self->end(error == websocket::error::closed || self->state == Closing ? NetError::None : netError(error));
        };
    }

    void connect(const std::string& address, double timeout) {
        // Covers the name lookup, the connection and its encryption too; Beast's own limit starts
        // only with the handshake.
        timer.expires_after(netTime(timeout));
        timer.async_wait([self = shared_from_this()](error_code stopped) {
            if (!stopped) self->end(NetError::TimeOut);
        });
        auto url = readUrl(address);
        if (!url || !url->scheme.starts_with("ws"))
            return asio::post(netLoop(), [self = shared_from_this()] { self->end(NetError::BadUrl); });
        auto greet = [this, url] { stream.async_handshake(url->authority(), url->target, then([this] { opened(); })); };
        stream.next_layer().connect(*url, then(greet));
    }

    void accept(const http::request<http::string_body>& request) {
        stream.async_accept(request, then([this] { opened(); }));
    }

    void opened() {
        timer.cancel();
        // Still Closing if close() was called early: then flush() sends what waits and says
        // goodbye, and `open` is not reported.
        if (state == Opening) state = Open;
        flush();
        receive();
        if (owned && state == Open && events.open) events.open();
    }

    void receive() {
        auto take = [this] {
            std::string message = beast::buffers_to_string(incoming.data());
            // Asked before receive() starts the next read, which could change it.
            bool binary = stream.got_binary();
            incoming.clear();
            receive();  // first, so that a callback that throws can't stop the line from receiving
            if (owned && state == Open && !dropped && events.message) events.message(std::move(message), binary);
        };
        stream.async_read(incoming, then(take));
    }

    // Writes one message at a time and runs again after each. With two waiting and close() called,
    // both are written, then comes the goodbye, then end() reports None.
    void flush() {
        if (writing || !stream.is_open()) return;
        if (!outgoing.empty()) {
            auto next = [this] {
                writing = false;
                outgoing.pop_front();
                flush();
            };
            writing = true;
            stream.binary(outgoing.front().second);
            stream.async_write(asio::buffer(outgoing.front().first), then(next));
        } else if (state == Closing) {
            writing = true;
            stream.async_close(websocket::close_code::normal, then([this] { end(NetError::None); }));
        }
    }

    void end(NetError why) {
        // Closed is set before the line is closed, so the steps that fail because of it stop in
        // then() and the close event comes only once.
        if (std::exchange(state, Closed) == Closed) return;
        timer.cancel();
        stream.next_layer().close();
        if (owned && events.close) events.close(why);
    }
};

WebSocket::WebSocket(const std::string& url, WebSocketEvents events, WebSocketOptions options)
    : link(std::make_shared<Link>(options)) {
    link->events = std::move(events);
    link->connect(url, options.openTimeout);
}

WebSocket& WebSocket::operator=(WebSocket&& other) {
    // The old link goes into a temporary, whose destructor closes it; just replacing the pointer
    // would leave it running and reporting, as a Link keeps itself alive. Assigning to itself
    // changes nothing.
    WebSocket old(std::exchange(link, std::exchange(other.link, nullptr)));
    return *this;
}

WebSocket::~WebSocket() {
    if (link) link->owned = false;
    close();
}

void WebSocket::send(std::string message, bool binary) {
    if (!link || link->state > Link::Open) return;
    link->outgoing.emplace_back(std::move(message), binary);
    link->flush();
}

void WebSocket::close() {
    if (!link || link->state > Link::Open) return;
    // While the line is still opening, flush() does nothing and opened() finishes the job.
    link->state = Link::Closing;
    link->flush();
}

void WebSocket::drop() {
    if (!link) return;
    link->dropped = true;
    // The state stays as it is; the pending step fails, and then() calls end().
    link->stream.next_layer().close();
}

bool WebSocket::isOpen() const { return link && link->state == Link::Open; }

// A complete message is taken out of the buffer at once, so what it holds is unfinished.
size_t WebSocket::arriving() const { return isOpen() ? link->incoming.size() : 0; }

int WebSocket::id() const { return link ? link->id : 0; }

void acceptWebSocket(tcp::socket line, const http::request<http::string_body>& request, const SocketHandler& handler) {
    auto link = std::make_shared<WebSocket::Link>(WebSocketOptions(), std::move(line));
    // The events have to be in place before accept(); whatever the handler sends already waits in
    // the queue.
    link->events = handler(WebSocket(link));
    link->accept(request);
}
