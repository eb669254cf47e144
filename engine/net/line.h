// Shared by the files of this folder: the event loop and connections to servers. Asio and Beast take seconds to
// compile, so only .cpp files of this folder include this.
#pragma once
#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/post.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/beast/core/flat_buffer.hpp>
#include <boost/beast/core/role.hpp>
#include <boost/beast/http/message.hpp>
#include <boost/beast/http/string_body.hpp>

#include "engine/net/net.h"
#include "engine/net/server.h"
#include "engine/net/url.h"

namespace asio = boost::asio;
namespace beast = boost::beast;
namespace http = boost::beast::http;
using boost::asio::ip::tcp;
using boost::system::error_code;

asio::io_context& netLoop();

inline std::chrono::steady_clock::duration netTime(double seconds) {
    return std::chrono::round<std::chrono::steady_clock::duration>(std::chrono::duration<double>(seconds));
}

NetError netError(error_code error);  // also writes a line to the log

// A TCP connection, encrypted if the address asks for it. HTTP and WebSocket use it without knowing which.
class NetLine {
public:
    using executor_type = asio::io_context::executor_type;

    tcp::socket socket;

    NetLine() : socket(netLoop()) {}
    explicit NetLine(tcp::socket accepted) : socket(std::move(accepted)) { sendAtOnce(); }

    // `done` must keep the line alive.
    void connect(const Url& url, std::function<void(error_code)> done);
    void close();  // everything that waits on the line fails

    executor_type get_executor() { return netLoop().get_executor(); }

    template <class Handler>
    void async_read_some(const auto& buffers, Handler&& handler) {
        read({asio::buffer_sequence_begin(buffers), asio::buffer_sequence_end(buffers)}, plain(std::move(handler)));
    }
    template <class Handler>
    void async_write_some(const auto& buffers, Handler&& handler) {
        write({asio::buffer_sequence_begin(buffers), asio::buffer_sequence_end(buffers)}, plain(std::move(handler)));
    }

    // Called by Beast to close a WebSocket's line. Both sides have said goodbye by then, so there is nothing to wait
    // for.
    friend void beast_close_socket(NetLine& line) { line.close(); }
    template <class Handler>
    friend void async_teardown(beast::role_type, NetLine& line, Handler&& handler) {
        error_code error;
        line.socket.shutdown(tcp::socket::shutdown_both, error);
        asio::post(line.get_executor(),
                   [handler = std::forward<Handler>(handler)]() mutable { handler(error_code()); });
    }

private:
    using Done = std::function<void(error_code, size_t)>;

    // Each of Beast's handlers has its own type and can't be copied. With one plain type, the rest compiles only once.
    template <class Handler>
    static Done plain(Handler handler) {
        return [own = std::make_shared<Handler>(std::move(handler))](error_code error, size_t size) {
            Handler(std::move(*own))(error, size);
        };
    }
    void read(const std::vector<asio::mutable_buffer>& buffers, Done done);
    void write(const std::vector<asio::const_buffer>& buffers, Done done);
    void sendAtOnce();  // without waiting for more data to send
    void encrypt(const std::string& host, std::function<void(error_code)> done);

    struct Tls;
    std::shared_ptr<Tls> tls;
    bool closed = false;
};

// Accepts a client's request to switch to a WebSocket.
void acceptWebSocket(tcp::socket line, const http::request<http::string_body>& request, const SocketHandler& handler);
