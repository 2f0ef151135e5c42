/*
 * Saves and reads the account password through a CredentialStore, which is handed the two cipher
 * functions below. Reading also moves a password that still lies readable in the user defaults
 * into the store. The readable copy goes only once the store holds a password.
 */
#include "Classes/Login/Passwords.h"

#include "base/UserDefaults.h"

#include <cryptopp/aes.h>
#include <cryptopp/gcm.h>
#include <cryptopp/osrng.h>

// ---- AES in GCM: what was tampered with can't be read

using Bytes = CryptoPP::byte;
static constexpr size_t nonceSize = 12, macSize = 16;

static const Bytes* bytes(std::string_view text) { return reinterpret_cast<const Bytes*>(text.data()); }
static Bytes* bytes(std::string& text, size_t from = 0) { return reinterpret_cast<Bytes*>(text.data() + from); }

// Nonce, proof of origin, text.
static std::string encipher(std::string_view text, std::string_view key) {
    std::string out(nonceSize + macSize + text.size(), '\0');
    // GCM needs a fresh nonce for each text under the same key, so it is drawn anew here and
    // travels in front. "abc" becomes 12 + 16 + 3 = 31 bytes.
    CryptoPP::AutoSeededRandomPool().GenerateBlock(bytes(out), nonceSize);
    CryptoPP::GCM<CryptoPP::AES>::Encryption gcm;
    gcm.SetKeyWithIV(bytes(key), key.size(), bytes(out), nonceSize);
    gcm.EncryptAndAuthenticate(bytes(out, nonceSize + macSize), bytes(out, nonceSize), macSize, bytes(out), nonceSize, nullptr, 0,
                               bytes(text), text.size());
    return out;
}

static std::optional<std::string> decipher(std::string_view enciphered, std::string_view key) {
    // Without this check the subtraction below would wrap around to a huge size for anything under
    // 28 bytes.
    if (enciphered.size() < nonceSize + macSize) return {};
    std::string text(enciphered.size() - nonceSize - macSize, '\0');
    const Bytes* in = bytes(enciphered);
    CryptoPP::GCM<CryptoPP::AES>::Decryption gcm;
    gcm.SetKeyWithIV(bytes(key), key.size(), in, nonceSize);
    // False when key, nonce, proof or text don't match; what was deciphered until then is dropped.
    if (!gcm.DecryptAndVerify(bytes(text), in + nonceSize, macSize, in, nonceSize, nullptr, 0, in + nonceSize + macSize,
                              text.size()))
        return {};
    return text;
}

// ---- The password

static const char* const name = "accountPasswd";

bool savePassword(const std::string& password) { return CredentialStore({encipher, decipher}).set(name, password); }

std::string savedPassword() {
    const CredentialStore store({encipher, decipher});
    // Older versions kept it among the defaults.
    const std::string readable = userDefaults().getText(name), kept = store.get(name);
    // From here on a readable copy exists. If the store has a password too, that one wins and the
    // readable one is just removed.
    if (readable.empty()) return kept;
    if (kept.empty() && !savePassword(readable)) return readable;    // the disk is full: next time
    userDefaults().remove(name);
    userDefaults().save();
    return kept.empty() ? readable : kept;
}
