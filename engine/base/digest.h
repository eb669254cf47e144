// Digests, as lower-case hexadecimal texts, and text encodings of bytes.
#pragma once
#include "engine/std.h"

std::string md5(std::string_view text);
std::string sha256(std::string_view text);
std::string hmac(std::string_view key, std::string_view text);  // over SHA-256
std::string hexText(std::string_view bytes);                    // "\x1f" gives "1f"

// Standard Base64: padded, without line breaks. Malformed text decodes to nothing.
struct qnScriptBase64 {
    static std::string encodeBase64(std::string_view bytes);
    static std::optional<std::string> decodeBase64(std::string_view text);  // ignores line breaks and the like
};
struct qnBase64Encode {
    static std::string encode(std::string_view bytes);
    static std::optional<std::string> decode(std::string_view text);
    static void test();  // logs an encoded text, and "yes" if it decodes correctly
};
