#include "engine/net/line.h"

#include <boost/asio/connect.hpp>
#include <boost/asio/ssl.hpp>
#include <boost/beast/websocket/error.hpp>

#include "engine/base/log.h"

struct NetLine::Tls : asio::ssl::stream<tcp::socket&> {
    using stream::stream;
};

// Never destroyed, so that whatever the program still holds at its end can close in any order.
asio::io_context& netLoop() {
    static auto& loop = *new asio::io_context(1);
    static auto& running = *new auto(asio::make_work_guard(loop));
    (void)running;
    return loop;
}

void netPoll(double wait) {
    using std::chrono::steady_clock;
    auto end = steady_clock::now() + netTime(wait + 0.005);
    for (bool ran = true; ran && steady_clock::now() < end; wait = 0) {
        try {
            ran = netLoop().run_one_for(netTime(wait));
        } catch (const std::exception& error) {
            warning("a network callback failed: %s", error.what());
        }
    }
}

NetError netError(error_code error) {
    using asio::error::get_ssl_category;
    auto is = [&](auto... kinds) { return ((error == kinds) || ...); };
    if (!error) return NetError::None;
    if (is(http::error::body_limit, http::error::header_limit, http::error::buffer_overflow,
           beast::websocket::error::message_too_big, beast::websocket::error::buffer_overflow))
        return NetError::TooLarge;
    if (is(beast::error::timeout, asio::error::timed_out)) return NetError::TimeOut;
    if (is(asio::error::connection_refused, asio::error::host_unreachable, asio::error::network_unreachable,
           asio::error::network_down) ||
        error.category() == asio::error::get_netdb_category() ||
        error.category() == asio::error::get_addrinfo_category())
        return NetError::Unreachable;
    if (error.category() == get_ssl_category() && ERR_GET_REASON(error.value()) == SSL_R_CERTIFICATE_VERIFY_FAILED)
        return NetError::BadCertificate;
    if (error.category() == asio::error::get_system_category() || is(asio::error::eof, http::error::end_of_stream))
        return NetError::Lost;
    return NetError::BadAnswer;
}

void NetLine::connect(const Url& url, std::function<void(error_code)> done) {
    // Looking a name up can take half a minute and cannot be broken off. Asio does it with getaddrinfo() on a thread
    // that it keeps for nothing else, and brings the answer back into the loop.
    auto resolver = std::make_shared<tcp::resolver>(netLoop());
    resolver->async_resolve(url.host, std::to_string(url.port), [this, url, done, resolver](error_code error, const auto& places) {
        if (error || closed) return done(error ? error : asio::error::operation_aborted);
        asio::async_connect(socket, places, [this, url, done](error_code error, const tcp::endpoint&) {
            if (error || closed) return done(error ? error : asio::error::operation_aborted);
            socket.set_option(tcp::no_delay(true), error);
            if (url.secure()) encrypt(url.host, done);
            else done({});
        });
    });
}

void NetLine::encrypt(const std::string& host, std::function<void(error_code)> done) {
    namespace ssl = asio::ssl;
    static auto& settings = *[] {
        auto made = new ssl::context(ssl::context::tls_client);
        SSL_CTX_set_min_proto_version(made->native_handle(), TLS1_2_VERSION);
        made->set_default_verify_paths();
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
