/*
 * Runs one network server and splits its traffic three ways: POST requests go to the accounts,
 * other HTTP requests get a site page or else the directory's answer, and WebSockets on "/gate" go
 * to the gate. The constructor opens the server before it tells the directory the port, because
 * port 0 is replaced by a real one on opening. update() also ends the pause that away() begins.
 */
#include "server/entry/local_server.h"

#include "engine/base/clock.h"
#include "engine/base/files.h"

// Stands in for the game's website: "/community/", "/privacy", "/terms" and "/terms_ios".
static std::optional<std::string> sitePage(std::string_view path) {
    // The match is by prefix, so "/terms_ios" gets the page of "/terms".
    for (std::string page : {"community", "privacy", "terms"})
        if (path.starts_with("/" + page)) return readFile(findAsset("site/" + page + ".html"));
    return {};
}

LocalServer::LocalServer(int port) : port_(port) {
    open();
    directory.gate = {"127.0.0.1", port_};
}

void LocalServer::open() {
    net_.emplace(
        port_,
        [this](const HttpRequest& request, HttpReply reply) {
            if (request.method == "POST") reply(200, accounts.post(request.path, request.body));
            else if (auto page = sitePage(request.path)) reply(200, *page);
            else directory.answer(request, std::move(reply));
        },
        std::map<std::string, SocketHandler>{
            {"/gate", [this](WebSocket line) { return gate.accept(std::move(line)); }}});
    // Kept so that away() and the reopening after it use the same port, and the address given to
    // clients still holds.
    port_ = net_->port();
}

void LocalServer::away(double seconds) {
    backAt_ = getGlobalTime() + seconds;
    net_.emplace(port_, nullptr);  // keeps the port, but refuses everybody
    gate.hangUp();
}

void LocalServer::update() {
    double now = getGlobalTime();
    if (backAt_ && now >= backAt_) {
        backAt_ = 0;
        open();
    }
    directory.update();
    gate.update();
}
