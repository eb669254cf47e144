/*
 * Puts the gate on a local port: WebSocket lines to /gate are handed to it, and plain HTTP
 * requests get an empty 404.
 */
#include "server/local_server.h"

LocalServer::LocalServer(int port)
    : net_(port, [](const HttpRequest&, HttpReply reply) { reply(404, ""); },
           {{"/gate", [this](WebSocket line) { return gate.accept(std::move(line)); }}}) {}
