// SHA-1, and what signs a text with it.
#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

namespace CryptoPP {
class SHA1;
}

using Sha1Digest = std::array<uint8_t, 20>;

class CSHA1 {
public:
    CSHA1();
    ~CSHA1();
    void Reset();
    void Update(std::string_view bytes);
    void Final();
    const Sha1Digest& GetHash() const { return digest_; }
    void ReportHash(std::string& text, int kind) const;    // appended: 0 as "A9 99 3E", 1 in decimals

private:
    std::unique_ptr<CryptoPP::SHA1> state_;
    Sha1Digest digest_{};
};

struct CHMAC_SHA1 {
    static Sha1Digest HMAC_SHA1(std::string_view text, std::string_view key);
};
