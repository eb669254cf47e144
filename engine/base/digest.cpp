/*
 * Turns bytes into texts. OpenSSL computes the digests, and hexText writes two hexadecimal digits
 * for each byte of their result. The Base64 pair works by hand on groups of 24 bits, which are
 * three bytes or four symbols. The strict decoder refuses foreign characters; the lenient one
 * drops them first and hands the rest to the strict one.
 */
#include "engine/base/digest.h"

#include <openssl/evp.h>
#include <openssl/hmac.h>

#include "engine/base/format.h"
#include "engine/base/log.h"

static std::string digest(const EVP_MD* kind, std::string_view text) {
    unsigned char bytes[EVP_MAX_MD_SIZE];
    unsigned size = 0;
    if (!EVP_Digest(text.data(), text.size(), bytes, &size, kind, nullptr)) warning("this machine lacks a digest");
    return hexText({reinterpret_cast<char*>(bytes), size});
}

std::string md5(std::string_view text) { return digest(EVP_md5(), text); }
std::string sha256(std::string_view text) { return digest(EVP_sha256(), text); }
std::string hmac(std::string_view key, std::string_view text) {
    unsigned char bytes[EVP_MAX_MD_SIZE];
    unsigned size = 0;
    HMAC(EVP_sha256(), key.data(), int(key.size()), reinterpret_cast<const unsigned char*>(text.data()), text.size(),
         bytes, &size);
    return hexText({reinterpret_cast<char*>(bytes), size});
}

std::string hexText(std::string_view bytes) {
    std::string made;
    // Unsigned, because a negative char would be widened to 64 bits and print as ffffffffffffffc1
    // instead of c1.
    for (unsigned char byte : bytes) made += format("%02x", byte);
    return made;
}

static const std::string_view Symbols = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

std::string qnBase64Encode::encode(std::string_view bytes) {
    std::string made;
    for (std::size_t at = 0; at < bytes.size(); at += 3) {
        auto byte = [&](std::size_t i) { return i < bytes.size() ? static_cast<unsigned char>(bytes[i]) : 0u; };
        unsigned group = byte(at) << 16 | byte(at + 1) << 8 | byte(at + 2);
        for (int shift : {18, 12, 6, 0}) made += Symbols[group >> shift & 63];
    }
    // One leftover byte needs two "=", two need one: "a" is filled up with zero bits to "YQAA" and
    // becomes "YQ==".
    auto missing = (3 - bytes.size() % 3) % 3;
    return made.replace(made.size() - missing, missing, missing, '=');
}

std::optional<std::string> qnBase64Encode::decode(std::string_view text) {
    if (text.size() % 4) return {};
    std::size_t missing = text.ends_with("==") ? 2 : text.ends_with('=') ? 1 : 0;
    std::string made;
    unsigned group = 0;
    for (std::size_t at = 0; at < text.size(); ++at) {
        // Padding counts as zero bits; a "=" anywhere else isn't among the symbols, so the text is
        // refused.
        auto symbol = at < text.size() - missing ? Symbols.find(text[at]) : 0;
        if (symbol == Symbols.npos) return {};
        // Needs no reset: older bits move up beyond the 24 that are read below.
        group = group << 6 | unsigned(symbol);
        if (at % 4 == 3)
            for (int shift : {16, 8, 0}) made += char(group >> shift);
    }
    // "YQ==" gives "a" and two zero bytes, which are cut here.
    return made.substr(0, made.size() - missing);
}

void qnBase64Encode::test() {
    const std::string_view sample = "a\xC1\xCF=";
    auto coded = encode(sample);
    echo(coded);
    if (decode(coded) == sample) echo("yes");
}

std::string qnScriptBase64::encodeBase64(std::string_view bytes) { return qnBase64Encode::encode(bytes); }
std::optional<std::string> qnScriptBase64::decodeBase64(std::string_view text) {
    std::string symbols;
    std::copy_if(text.begin(), text.end(), std::back_inserter(symbols),
                 [](char c) { return c == '=' || Symbols.find(c) != Symbols.npos; });
    return qnBase64Encode::decode(symbols);
}
