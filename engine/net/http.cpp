/*
 * Runs each request as a chain of asynchronous steps: start, send, receive, answered, and back to
 * start for a redirect. Being listed in `fetches` is what keeps a request alive: end() and
 * httpCancel() take it out, and a step or timeout that fires later finds its number gone and does
 * nothing. Pending handlers share ownership, so a Fetch stays in memory until the last of them has
 * run.
 */
#include "engine/net/http.h"

#include <boost/asio/write.hpp>
#include <boost/beast/http/read.hpp>

#include "engine/base/log.h"
#include "engine/net/line.h"

namespace {

using std::chrono::steady_clock;

struct Fetch;
auto& fetches = *new std::map<int, std::shared_ptr<Fetch>>;  // requests that still wait for their answer

struct Fetch : std::enable_shared_from_this<Fetch> {
    int id;
    bool post;
    std::string body;
    Url url;
    std::string request;
    HttpCallback callback;
    HttpOptions options;

    std::optional<NetLine> line;
    std::optional<http::response_parser<http::string_body>> parser;
    beast::flat_buffer buffer;
    asio::steady_timer timer{netLoop()};
    steady_clock::time_point deadline = steady_clock::now() + netTime(options.timeout);

    Fetch(int id, bool post, std::string body, HttpCallback callback, const HttpOptions& options)
        : id(id), post(post), body(std::move(body)), callback(std::move(callback)), options(options) {}

    // Continues with the next step, unless this one failed or the request is over.
    auto then(void (Fetch::*next)()) {
        // The list is checked before the error, so steps that httpCancel() made fail neither log
        // anything nor reach end().
        return [self = shared_from_this(), next](error_code error, size_t = 0) {
            if (!fetches.contains(self->id)) return;
            if (error) self->end({.error = netError(error)});
            else (self.get()->*next)();
        };
    }

    void start(const std::string& address) {
        auto next = readUrl(address);
        // `url` is still empty on the first call, so http and https both pass; after that it holds
        // the previous address, and https may not lead to http.
        bool allowed = next && next->scheme.starts_with("http") && (next->secure() || !url.secure());
        // Posted, not called directly, so that the callback can't run before httpGet() has
        // returned the number.
        if (!allowed)
            return asio::post(netLoop(), [self = shared_from_this()] { self->end({.error = NetError::BadUrl}); });
        url = *next;
        request = post ? "POST " : "GET ";
        request += url.target + " HTTP/1.1\r\nHost: " + url.authority() + "\r\nConnection: close\r\n";
        if (post) request += format("Content-Type: %s\r\nContent-Length: %d\r\n", options.contentType, body.size());
        request += "\r\n" + body;
        line.emplace();
        buffer.clear();
        // With the defaults a first connection gets 10 seconds, but one redirected after 25 gets
        // only the 5 that are left.
        allowUntil(std::min(deadline, steady_clock::now() + netTime(options.connectTimeout)));
        line->connect(url, then(&Fetch::send));
    }

    void send() {
        allowUntil(deadline);
        asio::async_write(*line, asio::buffer(request), then(&Fetch::receive));
    }

    void receive() {
        // A parser reads one message only. The buffer is kept, as it may already hold the start of
        // the next one.
        parser.emplace();
        parser->body_limit(options.maxAnswer);
        http::async_read(*line, buffer, *parser, then(&Fetch::answered));
    }

    void answered() {
        auto& answer = parser->get();
        int status = answer.result_int();
        if (status < 200) return receive();  // only announces that the answer will follow
        std::string link = answer[http::field::location];
        if (status / 100 == 3 && !link.empty()) return redirect(status, link);
        if (status / 100 != 2) echo("network:", "HTTP status", status);
        end({.status = status, .body = std::move(answer.body())});
    }

    void redirect(int status, const std::string& link) {
        // With 4 allowed, the fifth redirect finds 0 and fails.
        if (!options.redirects--) return end({.error = NetError::BadAnswer});
        if (status < 307) {  // these redirects switch to GET, later ones repeat the request
            post = false;
            body.clear();
        }
        start(followLink(url, link));
    }

    void allowUntil(steady_clock::time_point time) {
        // Setting a new time cancels the previous wait, whose handler then gets an error and does
        // nothing.
        timer.expires_at(time);
        timer.async_wait([self = shared_from_this()](error_code stopped) {
            if (!stopped) self->end({.error = NetError::TimeOut});
        });
    }

    void end(HttpResult result) {
        if (!fetches.contains(id)) return;
        // Out of the list before the callback runs, so nothing the callback does or throws can
        // lead to a second call.
        httpCancel(id);
        callback(std::move(result));
    }
};

int start(bool post, const std::string& url, std::string body, HttpCallback callback, const HttpOptions& options) {
    static int lastId = 0;
    auto fetch = std::make_shared<Fetch>(++lastId, post, std::move(body), std::move(callback), options);
    fetches[fetch->id] = fetch;
    fetch->start(url);
    return fetch->id;
}

}

int httpGet(const std::string& url, HttpCallback callback, HttpOptions options) {
    return start(false, url, "", std::move(callback), options);
}

int httpPost(const std::string& url, std::string body, HttpCallback callback, HttpOptions options) {
    return start(true, url, std::move(body), std::move(callback), options);
}

void httpCancel(int request) {
    auto found = fetches.extract(request);
    if (!found) return;
    found.mapped()->timer.cancel();
    if (found.mapped()->line) found.mapped()->line->close();
}
