#include "engine/net/line.h"
#include "engine/net/poll_time.h"

#include <boost/asio/connect.hpp>
#include <boost/asio/ssl.hpp>
#include <boost/beast/websocket/error.hpp>

#include "engine/base/log.h"

namespace websocket = beast::websocket;

struct NetLine::Tls : asio::ssl::stream<tcp::socket&> {
    using stream::stream;
};

// Never destroyed, so that whatever the program still holds at its end can close in any order.
asio::io_context& netLoop() {
    static auto& loop = *[] {
        auto made = new asio::io_context(1);
        made->get_executor().on_work_started();  // never ends, or the loop would stop whenever nothing is open
        return made;
    }();
    return loop;
}

void netPoll(double wait) {
    using std::chrono::steady_clock;
    auto end = steady_clock::now() + netTime(wait + g_netPollTime);
    for (bool ran = true; ran && steady_clock::now() < end; wait = 0) {
        try {
            ran = wait > 0 ? netLoop().run_one_for(netTime(wait)) : netLoop().poll_one();
        } catch (const std::exception& error) {
            warning("a network callback failed: %s", error.what());
        }
    }
}

NetError netError(error_code error) {
    namespace e = asio::error;
    auto is = [&](auto... kinds) { return ((error == kinds) || ...); };
    auto from = [&](auto&... categories) { return ((error.category() == categories) || ...); };
    if (!error) return NetError::None;
    echo("network:", error.message());
    if (is(http::error::body_limit, http::error::header_limit, websocket::error::message_too_big))
        return NetError::TooLarge;
    if (is(beast::error::timeout, e::timed_out)) return NetError::TimeOut;
    if (is(e::connection_refused, e::host_unreachable, e::network_unreachable, e::network_down) ||
        from(e::get_netdb_category(), e::get_addrinfo_category()))
        return NetError::Unreachable;
    if (from(e::get_ssl_category()) && ERR_GET_REASON(error.value()) == SSL_R_CERTIFICATE_VERIFY_FAILED)
        return NetError::BadCertificate;
    if (is(e::eof, http::error::end_of_stream, http::error::partial_message, asio::ssl::error::stream_truncated) ||
        from(e::get_system_category()))
        return NetError::Lost;
    return NetError::BadAnswer;
}

void NetLine::connect(const Url& url, std::function<void(error_code)> done) {
    auto connected = [this, url, done](error_code error, const tcp::endpoint& = {}) {
        if (error || closed) return done(error ? error : asio::error::operation_aborted);
        sendAtOnce();
        if (url.secure()) encrypt(url.host, done);
        else done({});
    };
    error_code isName;
    auto address = asio::ip::make_address(url.host, isName);
    if (!isName && address.is_loopback()) return socket.async_connect({address, std::uint16_t(url.port)}, connected);

    // Looking up a name can take half a minute and can't be cancelled. Asio calls getaddrinfo() on a thread of its own
    // and brings the answer back into the loop. Where a mobile network has only IPv6, an iPhone has to look up a plain
    // IPv4 address as well, to get one that leads there.
    auto resolver = std::make_shared<tcp::resolver>(netLoop());
    resolver->async_resolve(url.host, std::to_string(url.port),
                            [this, connected, resolver](error_code error, const auto& found) {
                                if (error || closed) return connected(error);
                                // A phone's IPv6 may lead nowhere, and waiting for it takes all the time there is.
                                // On a network without IPv4, its addresses fail at once.
                                std::vector<tcp::endpoint> places(found.begin(), found.end());
                                std::ranges::stable_partition(places, [](auto& p) { return p.address().is_v4(); });
                                asio::async_connect(socket, places, connected);
                            });
}

void NetLine::sendAtOnce() {
    error_code error;
    socket.set_option(tcp::no_delay(true), error);
}

void NetLine::encrypt(const std::string& host, std::function<void(error_code)> done) {
    namespace ssl = asio::ssl;
    static auto& settings = *[] {
        auto made = new ssl::context(ssl::context::tls_client);
        SSL_CTX_set_min_proto_version(made->native_handle(), TLS1_2_VERSION);
        SSL_CTX_set_default_verify_dir(made->native_handle());  // read as needed; a whole bundle takes a frame or two
        made->set_verify_mode(ssl::verify_peer);
        return made;
    }();
    tls = std::make_shared<Tls>(socket, settings);
    tls->set_verify_callback(ssl::host_name_verification(host));
    SSL_set_tlsext_host_name(tls->native_handle(), host.c_str());
    tls->async_handshake(ssl::stream_base::client, std::move(done));
}

void NetLine::read(const std::vector<asio::mutable_buffer>& buffers, Done done) {
    if (tls) tls->async_read_some(buffers, std::move(done));
    else socket.async_read_some(buffers, std::move(done));
}

void NetLine::write(const std::vector<asio::const_buffer>& buffers, Done done) {
    if (tls) tls->async_write_some(buffers, std::move(done));
    else socket.async_write_some(buffers, std::move(done));
}

void NetLine::close() {
    error_code error;
    closed = true;
    socket.close(error);
}
