/*
 * Signs texts with HMAC-SHA-256 in lower-case hexadecimal, and checks a signature by making it
 * again and comparing the two.
 */
#include "base/Signature.h"

#include "base/Format.h"

#include <cryptopp/hmac.h>
#include <cryptopp/misc.h>
#include <cryptopp/sha.h>

static const CryptoPP::byte* bytesOf(std::string_view text) { return reinterpret_cast<const CryptoPP::byte*>(text.data()); }

std::string signatureOf(std::string_view text, std::string_view key) {
    CryptoPP::byte digest[CryptoPP::SHA256::DIGESTSIZE];
    CryptoPP::HMAC<CryptoPP::SHA256>(bytesOf(key), key.size()).CalculateDigest(digest, bytesOf(text), text.size());
    std::string digits;
    for (const int byte : digest) digits += format("%02x", byte);
    return digits;
}

bool isSigned(std::string_view text, std::string_view signature, std::string_view key) {
    // Anybody could sign with an empty key.
    if (key.empty()) return false;
    const std::string right = signatureOf(text, key);
    // VerifyBufsEqual takes one length for both, so a signature of other than 64 digits must fail
    // first.
    return signature.size() == right.size() && CryptoPP::VerifyBufsEqual(bytesOf(signature), bytesOf(right), right.size());
}
