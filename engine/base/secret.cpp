/*
 * Draws random tokens and derives scrypt keys from passwords. A password hash is a text that
 * carries its own salt and costs, so a check repeats the derivation with them and compares the
 * results.
 */
#include "engine/base/secret.h"

#include <openssl/crypto.h>
#include <openssl/evp.h>
#include <openssl/rand.h>

#include "engine/base/digest.h"
#include "engine/base/format.h"
#include "engine/base/text.h"

std::string randomToken(std::size_t bytes) {
    std::string token(bytes, '\0');
    const bool made = RAND_bytes(reinterpret_cast<unsigned char*>(token.data()), int(bytes)) == 1;
    if (!made) std::abort();  // rather than return a weak one
    return hexText(token);
}

static std::string scrypt(std::string_view password, std::string_view salt, std::int64_t rounds, std::int64_t lanes) {
    std::string key(32, '\0');
    // Needs 128 * 8 * rounds bytes, 16 MiB for 1 << 14 rounds. Costs that go beyond the limit of
    // 64 << 20 bytes make it fail.
    bool made = EVP_PBE_scrypt(password.data(), password.size(), reinterpret_cast<const unsigned char*>(salt.data()),
                               salt.size(), std::uint64_t(rounds), 8, std::uint64_t(lanes), 64 << 20,
                               reinterpret_cast<unsigned char*>(key.data()), key.size());
    return made ? hexText(key) : "";
}

std::string hashPassword(std::string_view password) {
    constexpr int Rounds = 1 << 14, Lanes = 5;
    // The digits themselves are the salt, not the bytes they stand for, so isPassword can pass on
    // the part it splits out.
    std::string salt = randomToken();
    return format("scrypt$%d$%d$%s$%s", Rounds, Lanes, salt, scrypt(password, salt, Rounds, Lanes));
}

bool isPassword(std::string_view password, std::string_view hash) {
    auto parts = split(hash, "$");
    if (parts.size() != 5 || parts[0] != "scrypt") return false;
    std::string made = scrypt(password, parts[3], std::int64_t(tonumber(parts[1])), std::int64_t(tonumber(parts[2])));
    // A failed derivation gives an empty text, which must not equal an empty last part.
    return !made.empty() && made.size() == parts[4].size() &&
           CRYPTO_memcmp(made.data(), parts[4].data(), made.size()) == 0;
}
