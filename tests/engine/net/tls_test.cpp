/*
 * Checks the client's https and wss connections against a Peer that speaks TLS through OpenSSL.
 * Trusted writes one certificate to a folder that OpenSSL is told to search, which has to happen
 * before the first connection. The tests then present either that certificate or a fresh one, and
 * expect success only if it is trusted and made out to the host name in the URL.
 */
#include <openssl/pem.h>
#include <openssl/ssl.h>

#include "engine/base/format.h"
#include "engine/net/http.h"
#include "engine/net/websocket.h"
#include "tests/engine/net/peer.h"

namespace {

// A self-signed certificate for "localhost".
struct Certificate {
    EVP_PKEY* key = EVP_EC_gen("P-256");
    X509* text = X509_new();

    Certificate() {
        ASN1_INTEGER_set(X509_get_serialNumber(text), 1);
        // Starts a minute in the past, so that it is already valid when a test uses it right away.
        X509_gmtime_adj(X509_getm_notBefore(text), -60);
        X509_gmtime_adj(X509_getm_notAfter(text), 3600);
        X509_set_pubkey(text, key);
        auto name = reinterpret_cast<const unsigned char*>("localhost");
        X509_NAME_add_entry_by_txt(X509_get_subject_name(text), "CN", MBSTRING_ASC, name, -1, -1, 0);
        X509_set_issuer_name(text, X509_get_subject_name(text));
        // Comes last, because the signature covers the fields set above.
        X509_sign(text, key, EVP_sha256());
    }
    ~Certificate() {
        X509_free(text);
        EVP_PKEY_free(key);
    }
};

// A certificate that the client trusts. OpenSSL reads from the environment where to find it, before its first use.
struct Trusted : testing::Environment {
    static inline std::unique_ptr<Certificate> certificate;
    std::string folder = testing::TempDir() + "net_test_" + std::to_string(getpid());

    void SetUp() override {
        certificate = std::make_unique<Certificate>();
        std::filesystem::create_directories(folder);
        // OpenSSL finds a trusted certificate by its file name: the hash of the subject in eight
        // hexadecimal digits, a dot and a counter that starts at 0.
        FILE* out = fopen(format("%s/%08x.0", folder, X509_subject_name_hash(certificate->text)).c_str(), "w");
        PEM_write_X509(out, certificate->text);
        fclose(out);
        setenv("SSL_CERT_DIR", folder.c_str(), 1);
    }
    void TearDown() override {
        certificate.reset();
        std::filesystem::remove_all(folder);
    }
};
const auto* trusted = testing::AddGlobalTestEnvironment(new Trusted);

// Presents `certificate`, reads one request and sends what `answer` returns for it.
std::function<void(int)> secure(const Certificate& certificate, std::function<std::string(std::string)> answer) {
    // Holds only a reference to the certificate, which must therefore outlive the Peer that runs
    // this.
    return [&certificate, answer](int client) {
        std::unique_ptr<SSL_CTX, void (*)(SSL_CTX*)> settings(SSL_CTX_new(TLS_server_method()), SSL_CTX_free);
        SSL_CTX_use_certificate(settings.get(), certificate.text);
        SSL_CTX_use_PrivateKey(settings.get(), certificate.key);
        std::unique_ptr<SSL, void (*)(SSL*)> line(SSL_new(settings.get()), SSL_free);
        SSL_set_fd(line.get(), client);
        // A client that refuses the certificate breaks off the handshake, so some tests are meant
        // to end here.
        if (SSL_accept(line.get()) != 1) return;
        std::string request;
        for (char c; !request.ends_with("\r\n\r\n") && SSL_read(line.get(), &c, 1) == 1;) request += c;
        std::string text = answer(request);
        // No SSL_shutdown follows, so the client sees the line close without a TLS goodbye. An
        // answer with a Content-Length is complete all the same, but one without, as for /cut,
        // can't be told from a truncated one and must count as Lost.
        SSL_write(line.get(), text.data(), static_cast<int>(text.size()));
    };
}

HttpResult await(const std::string& url) {
    std::optional<HttpResult> answer;
    httpGet(url, [&](HttpResult result) { answer = std::move(result); });
    EXPECT_TRUE(pollUntil([&] { return answer.has_value(); }));
    return answer.value_or(HttpResult());
}

}

TEST(Tls, TrustsOnlyTheRightCertificate) {
    auto answer = [](std::string request) {
        if (request.starts_with("GET /cut")) return "HTTP/1.1 200 OK\r\n\r\nhalf of i";
        if (request.starts_with("GET /away"))
            return "HTTP/1.1 302 \r\nLocation: http://localhost/\r\nContent-Length: 0\r\n\r\n";
        return "HTTP/1.1 200 OK\r\nContent-Length: 6\r\n\r\nsecret";
    };
    Peer peer(secure(*Trusted::certificate, answer));
    std::string localhost = "https://localhost:" + std::to_string(peer.port);
    EXPECT_EQ(await(localhost).body, "secret");
    EXPECT_EQ(await(localhost + "/cut").error, NetError::Lost);
    EXPECT_EQ(await(localhost + "/away").error, NetError::BadUrl) << "must not go on in the clear";
    EXPECT_EQ(await(peer.url("https")).error, NetError::BadCertificate) << "made out to another name";

    // Has the same subject as the trusted certificate, so its hash leads to the same file, but its
    // key is another.
    Certificate other;
    Peer stranger(secure(other, answer));
    EXPECT_EQ(await("https://localhost:" + std::to_string(stranger.port)).error, NetError::BadCertificate);
}

TEST(Tls, CarriesWebSockets) {
    // The bytes 81 02 head a final text frame of length 2. It travels in one write with the
    // handshake's answer, so the client must keep what follows the headers and read it as frames.
    Peer peer(secure(*Trusted::certificate,
                     [](std::string request) { return Peer::webSocketAnswer(request) + "\x81\x02hi"; }));
    std::string got;
    WebSocket socket("wss://localhost:" + std::to_string(peer.port),
                     {.message = [&](std::string text, bool) { got = text; }});
    EXPECT_TRUE(pollUntil([&] { return got == "hi"; }));

    Certificate other;
    Peer stranger(secure(other, Peer::webSocketAnswer));
    std::optional<NetError> refused;
    WebSocket wrong("wss://localhost:" + std::to_string(stranger.port),
                    {.close = [&](NetError why) { refused = why; }});
    EXPECT_TRUE(pollUntil([&] { return refused.has_value(); }));
    EXPECT_EQ(refused, NetError::BadCertificate);
}
