/*
 * Takes addresses apart, joins links to them and decodes form data, without any shared state. What
 * readUrl() returns has a known scheme in lower case, a host, a port from 1 to 65535 and a target
 * that starts with a slash. followLink() only builds text, which its caller passes through
 * readUrl() again.
 */
#include "engine/net/url.h"

#include "engine/base/text.h"

std::string Url::authority() const { return port == (secure() ? 443 : 80) ? host : host + ":" + std::to_string(port); }

std::optional<Url> readUrl(std::string_view text) {
    Url url;
    size_t name = text.find("://");
    if (name == text.npos) return {};
    url.scheme = lowerCase(text.substr(0, name));
    if (url.scheme != "http" && url.scheme != "https" && url.scheme != "ws" && url.scheme != "wss") return {};
    text = text.substr(name + 3);
    text = text.substr(0, text.find('#'));

    size_t path = std::min(text.find_first_of("/?"), text.size());
    std::string_view place = text.substr(0, path);
    size_t colon = place.find(':');
    url.host = place.substr(0, colon);
    std::int64_t port = url.secure() ? 443 : 80;
    if (url.host.empty() || url.host != urlencode(url.host)) return {};
    if (colon != place.npos && !readNumber(place.substr(colon + 1), port)) return {};
    if (port < 1 || port > 65535) return {};
    url.port = static_cast<int>(port);

    if (!text.substr(path).starts_with('/')) url.target = "/";
    for (char c : text.substr(path)) {
        // A percent sign passes, so text that is already encoded isn't encoded twice.
        bool allowed = c > ' ' && c < 127 && !std::strchr("\"<>\\^`{|}", c);
        url.target += allowed ? std::string(1, c) : urlencode({&c, 1});
    }
    return url;
}

std::string followLink(const Url& base, const std::string& link) {
    if (link.find("://") < link.find_first_of("/?#")) return link;
    std::string origin = base.scheme + "://" + base.authority();
    if (link.starts_with("//")) return base.scheme + ":" + link;
    if (link.starts_with('/')) return origin + link;
    std::string path = base.target.substr(0, base.target.find('?'));
    // From "/a/b?x=1", "c" leads to "/a/c" and "?y=2" to "/a/b?y=2".
    return origin + (link.starts_with('?') ? path : path.substr(0, path.rfind('/') + 1)) + link;
}

std::map<std::string, std::string> readForm(std::string_view text) {
    std::map<std::string, std::string> form;
    for (auto& pair : split(text, "&")) {
        size_t equals = pair.find('=');
        // "a&&b=1=2" gives a an empty value and b "1=2"; of a repeated name the last value stays.
        if (!pair.empty())
            form[urldecode(pair.substr(0, equals))] = equals == pair.npos ? "" : urldecode(pair.substr(equals + 1));
    }
    return form;
}
