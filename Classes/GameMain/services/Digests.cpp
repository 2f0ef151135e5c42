/*
 * Hashes text with Crypto++'s SHA-1, piece by piece through CSHA1, or signs it with a key in one
 * HMAC call. After the last Update, Final must run before the digest is read.
 */
#include "Classes/GameMain/services/Digests.h"

#include "base/Format.h"

#include <cryptopp/hmac.h>
#include <cryptopp/sha.h>

static const uint8_t* bytesOf(std::string_view text) { return reinterpret_cast<const uint8_t*>(text.data()); }

CSHA1::CSHA1() : state_(std::make_unique<CryptoPP::SHA1>()) {}
CSHA1::~CSHA1() = default;
void CSHA1::Reset() { state_->Restart(); }
void CSHA1::Update(std::string_view bytes) { state_->Update(bytesOf(bytes), bytes.size()); }
void CSHA1::Final() { state_->Final(digest_.data()); }

// Appends to text, but an unknown kind overwrites it with the error. Bytes 10 and 255 give "0A FF"
// for kind 0, "10 255" for kind 1.
void CSHA1::ReportHash(std::string& text, int kind) const {
    if (kind != 0 && kind != 1) return void(text = "Error: Unknown report type!");
    for (size_t i = 0; i < digest_.size(); ++i) text += format(kind == 0 ? "%s%02X" : "%s%u", i ? " " : "", digest_[i]);
}

Sha1Digest CHMAC_SHA1::HMAC_SHA1(std::string_view text, std::string_view key) {
    CryptoPP::HMAC<CryptoPP::SHA1> hmac(bytesOf(key), key.size());
    hmac.Update(bytesOf(text), text.size());
    Sha1Digest digest;
    hmac.Final(digest.data());
    return digest;
}
