/*
 * Turns a text into DES blocks and back, in memory, with one key for both directions. A padding
 * whose bytes each hold its own length fills the last block, and deciphering checks it before
 * cutting it off. Reading a file runs through the same check, so a wrong key shows up as no
 * result.
 */
#include "base/DataFile.h"

#include "base/Files.h"

#include <cryptopp/des.h>
#include <cryptopp/modes.h>
#include <algorithm>

extern const unsigned char dataFileKey[8];    // written by the build

namespace {

constexpr size_t block = CryptoPP::DES::BLOCKSIZE;

template<class Cipher> void process(std::string& bytes) {
    Cipher cipher(dataFileKey, sizeof dataFileKey);
    auto* at = reinterpret_cast<unsigned char*>(bytes.data());
    cipher.ProcessData(at, at, bytes.size());
}

}    // namespace

std::string encipher(std::string_view text) {
    // A text of 5 bytes gets 3 bytes of value 3. One of 8 gets a further block of eights, so the
    // last byte tells the padding's length in either case.
    const size_t padding = block - text.size() % block;
    std::string bytes = std::string(text).append(padding, char(padding));
    process<CryptoPP::ECB_Mode<CryptoPP::DES>::Encryption>(bytes);
    return bytes;
}

std::optional<std::string> decipher(std::string bytes) {
    if (bytes.empty() || bytes.size() % block != 0) return {};
    process<CryptoPP::ECB_Mode<CryptoPP::DES>::Decryption>(bytes);
    const size_t padding = static_cast<unsigned char>(bytes.back());
    if (padding < 1 || padding > block) return {};
    if (!std::all_of(bytes.end() - ptrdiff_t(padding), bytes.end(), [&](char c) { return c == bytes.back(); })) return {};
    bytes.resize(bytes.size() - padding);
    // Noise has a fitting end once in 256 files, but no text has a zero in it.
    if (bytes.find('\0') != std::string::npos) return {};
    return bytes;
}

std::optional<std::string> getFileDataCrypto(const std::string& path) {
    std::optional<std::string> bytes = files::read(path);
    if (bytes) bytes = decipher(std::move(*bytes));
    // An enciphered empty text deciphers to an empty string, which counts as nothing here.
    if (bytes && bytes->empty()) bytes.reset();
    return bytes;
}
