// HTTP requests. Each callback is called exactly once, inside netPoll(), whatever happens to the request.
#pragma once
#include "engine/net/net.h"
#include "engine/std.h"

struct HttpResult {
    int status = 0;
    std::string body;
    NetError error = NetError::None;
    bool ok() const { return error == NetError::None && status / 100 == 2; }
};

struct HttpOptions {
    double connectTimeout = 10;                                     // seconds
    double timeout = 30;                                            // for the whole request, redirects included
    size_t maxAnswer = 8 << 20;                                     // bytes
    int redirects = 4;                                              // followed from http to https, never back
    std::string contentType = "application/x-www-form-urlencoded";  // for posts
};

using HttpCallback = std::function<void(HttpResult)>;

// Both return a number for httpCancel().
int httpGet(const std::string& url, HttpCallback callback, HttpOptions options = {});
int httpPost(const std::string& url, std::string body, HttpCallback callback, HttpOptions options = {});

// The callback is not called any more. Cancelling a finished request does nothing.
void httpCancel(int request);
