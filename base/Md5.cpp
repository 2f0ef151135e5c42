/*
 * Hashes a text in one call and spells the digest in hexadecimal.
 */
#include "base/Md5.h"

#include "base/Format.h"

// Must precede the include, since it makes the library's Weak namespace available.
#define CRYPTOPP_ENABLE_NAMESPACE_WEAK 1
#include <cryptopp/md5.h>

std::string md5Of(std::string_view text) {
    CryptoPP::byte digest[CryptoPP::Weak::MD5::DIGESTSIZE];
    CryptoPP::Weak::MD5().CalculateDigest(digest, reinterpret_cast<const CryptoPP::byte*>(text.data()), text.size());
    std::string hex;
    // Two digits each: 10 becomes "0a".
    for (const int byte : digest) hex += format("%02x", byte);
    return hex;
}
