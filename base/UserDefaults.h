// What the player's device remembers between two runs of the game.
#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <string_view>

// Values under any key. What is absent reads as the caller says. The end of each frame saves what has changed.
class UserDefaults {
public:
    bool getBool(const std::string& key, bool absent = false) const;
    int getInt(const std::string& key, int absent = 0) const;
    float getFloat(const std::string& key, float absent = 0) const;    // bit for bit as it was set
    std::string getText(const std::string& key, const std::string& absent = {}) const;
    bool has(const std::string& key) const { return values_.contains(key); }

    void setBool(const std::string& key, bool);
    void setInt(const std::string& key, int);
    void setFloat(const std::string& key, float);
    void setText(const std::string& key, std::string_view);
    void remove(const std::string& key);
    void save();

    UserDefaults() = default;                   // without a file
    explicit UserDefaults(std::string file);    // in the writable folder

private:
    std::string file_;
    bool changed_ = false;
    std::map<std::string, std::string, std::less<>> values_;
};
UserDefaults& userDefaults();    // in a Sandbox: empty ones, which are never saved

// Passwords and the like. They lie on the disk enciphered under a random key of this device.
class CredentialStore {
public:
    struct Cipher {
        std::function<std::string(std::string_view text, std::string_view key)> encipher;
        std::function<std::optional<std::string>(std::string_view enciphered, std::string_view key)>
            decipher;    // nothing when it was tampered with
    };
    // The key has 32 bytes.
    explicit CredentialStore(Cipher);
    std::string get(const std::string& name) const;                // empty when there is none
    bool set(const std::string& name, std::string_view secret);    // an empty one is removed; false when it can't be kept

private:
    Cipher cipher_;
    std::string key_;
    std::map<std::string, std::string, std::less<>> secrets_;
};
