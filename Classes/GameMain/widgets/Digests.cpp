/*
 * Computes SHA-1 over pieces of bytes or a file, writes the digest as text, and builds the keyed
 * HMAC digest from two such hashes. Update may be called repeatedly; Final stores the digest that
 * ReportHash prints.
 */
#include "Classes/GameMain/widgets/Digests.h"

#include "base/Files.h"
#include "base/Format.h"

#include <cryptopp/sha.h>

CSHA1::CSHA1() : state_(std::make_unique<CryptoPP::SHA1>()) {}
CSHA1::~CSHA1() = default;
void CSHA1::Reset() { state_->Restart(); }
void CSHA1::Update(std::string_view bytes) { state_->Update(reinterpret_cast<const uint8_t*>(bytes.data()), bytes.size()); }
void CSHA1::Final() { state_->Final(digest_.data()); }

// Feeds the content into the running hash, so Final must still follow. A file that can't be read
// adds nothing.
bool CSHA1::HashFile(const std::string& name) {
    const auto bytes = files::read(name);
    if (bytes) Update(*bytes);
    return bytes.has_value();
}

// Appends to what the text holds: bytes 10 and 255 add "0A FF" for kind 0, "10 255" for kind 1.
void CSHA1::ReportHash(std::string& text, int kind) const {
    if (kind != 0 && kind != 1) return void(text = "Error: Unknown report type!");
    for (size_t i = 0; i < digest_.size(); ++i) text += format(kind == 0 ? "%s%02X" : "%s%u", i ? " " : "", digest_[i]);
}

static std::string_view textOf(const Sha1Digest& d) { return {reinterpret_cast<const char*>(d.data()), d.size()}; }

Sha1Digest CHMAC_SHA1::HMAC_SHA1(std::string_view text, std::string_view key) {
    constexpr size_t block = 64;
    CSHA1 hash;
    if (key.size() > block) {
        hash.Update(key);
        hash.Final();
        key = textOf(hash.GetHash());
    }
    std::string padded(key);
    // Zeros fill the key up to the block.
    padded.resize(block);
    const auto keyed = [&](char pad, std::string_view rest) {
        std::string first = padded;
        for (char& c : first) c ^= pad;
        CSHA1 one;
        one.Update(first);
        one.Update(rest);
        one.Final();
        return one.GetHash();
    };
    return keyed(0x5c, textOf(keyed(0x36, text)));
}
