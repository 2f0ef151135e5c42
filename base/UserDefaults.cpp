/*
 * Keeps settings and secrets as maps in memory and as escaped lines in files. Both stores load in
 * their constructors through readOwn() and parse(), and write through written(). UserDefaults only
 * marks a change and leaves the writing to save(), while CredentialStore enciphers and writes its
 * whole map in set(). A file that can't be used is renamed before a later write could replace it.
 */
#include "base/UserDefaults.h"

#include "base/Files.h"
#include "base/Lookup.h"
#include "base/Machine.h"
#include "base/Sandbox.h"

#include <sys/random.h>
#include <cerrno>
#include <charconv>
#include <cstdio>
#include <cstring>
#include <filesystem>

namespace {

using Values = std::map<std::string, std::string, std::less<>>;

// One "key=value" a line; "=", "\" and line ends of a text stand behind a "\".
std::string written(const Values& values) {
    // The key "a=b" with the value "x", line end, "y" becomes a\=b=x\ny, so a bare "=" or line end
    // always belongs to the format.
    std::string text;
    const auto add = [&](const std::string& part) {
        for (const char c : part) {
            if (c == '\\' || c == '=' || c == '\n') text += '\\';
            text += c == '\n' ? 'n' : c;
        }
    };
    for (const auto& [key, value] : values) add(key), text += '=', add(value), text += '\n';
    return text;
}

// False when lines were left out that make no sense.
bool parse(std::string_view text, Values& values) {
    // A text that doesn't end with a line end was cut off; its last line is never stored, since
    // only a line end stores one.
    bool whole = text.empty() || text.back() == '\n';
    std::string parts[2];
    int part = 0;
    for (size_t i = 0; i < text.size(); ++i) {
        // Must come before the tests for "=" and line ends, or escaped ones would split the line.
        if (text[i] == '\\' && i + 1 < text.size()) {
            ++i;
            parts[part] += text[i] == 'n' ? '\n' : text[i];
        } else if (text[i] == '=') {
            part = 1;
        } else if (text[i] == '\n') {
            // A line without "=" is dropped, even a blank one. Of a key that comes twice, the
            // later value stays.
            if (part == 1) values[parts[0]] = parts[1];
            else whole = false;
            parts[0].clear(), parts[1].clear();
            part = 0;
        } else {
            parts[part] += text[i];
        }
    }
    return whole;
}

// The next save writes over what can't be read, so that is first put where somebody may still mend it.
void setAside(const std::string& name) {
    const std::string path = files::writablePath() + name, aside = path + ".damaged";
    // On POSIX systems this replaces an earlier .damaged file.
    if (std::rename(path.c_str(), aside.c_str()) == 0) logError("files", "can't read %s: it is now called %s", path, aside);
    else logError("files", "can't read %s, nor rename it: %s", path, std::strerror(errno));
}

std::optional<std::string> readOwn(const std::string& name) {
    const std::string path = files::writablePath() + name;
    std::optional<std::string> bytes = files::read(path);
    std::error_code ignored;
    // No file at all is a normal first run; only one that exists and gives no bytes is put aside.
    if (!bytes && std::filesystem::exists(path, ignored)) setAside(name);
    return bytes;
}

template<class T> T numberOr(const Values& values, const std::string& key, T absent) {
    const auto found = values.find(key);
    if (found == values.end()) return absent;
    const std::string& text = found->second;
    T value = absent;
    // Takes the number the text begins with: "12px" gives 12. Without one, or when it is out of
    // range, from_chars leaves value alone and the caller's default is returned.
    return std::from_chars(text.data(), text.data() + text.size(), value).ec == std::errc() ? value : absent;
}

std::string textOf(float value) {
    char text[64];
    return {text, std::to_chars(text, text + sizeof text, value).ptr};    // the shortest that reads back the same
}

}    // namespace

// ---- Defaults

UserDefaults::UserDefaults(std::string file) : file_(std::move(file)) {
    const std::optional<std::string> text = readOwn(file_);
    // Nothing is left to do without a text: readOwn() has already put an unreadable file aside.
    if (!text || parse(*text, values_)) return;
    setAside(file_);
    changed_ = true;    // the rest of it is saved at once
}

UserDefaults& userDefaults() {
    // A default-constructed UserDefaults has an empty file_, which keeps save() from writing.
    // Neither object is ever destroyed, so both can still be used while the program ends.
    static auto& unsaved = *new Sandboxed<UserDefaults>;
    if (Sandbox::active()) return unsaved;
    static auto& one = *new UserDefaults("defaults.txt");
    return one;
}

// Reads a number, as setBool() stores 1 or 0; the text "true" would give the default.
bool UserDefaults::getBool(const std::string& key, bool absent) const { return numberOr(values_, key, int(absent)) != 0; }
int UserDefaults::getInt(const std::string& key, int absent) const { return numberOr(values_, key, absent); }
float UserDefaults::getFloat(const std::string& key, float absent) const { return numberOr(values_, key, absent); }

std::string UserDefaults::getText(const std::string& key, const std::string& absent) const {
    return valueIn(values_, key, absent);
}

void UserDefaults::setBool(const std::string& key, bool value) { setInt(key, value); }
void UserDefaults::setInt(const std::string& key, int value) { setText(key, std::to_string(value)); }
void UserDefaults::setFloat(const std::string& key, float value) { setText(key, textOf(value)); }

void UserDefaults::setText(const std::string& key, std::string_view value) {
    const auto found = values_.find(key);
    // Setting the same value again must not set changed_, or the next save would write the file
    // for nothing.
    if (found != values_.end() && found->second == value) return;
    values_[key] = value;
    changed_ = true;
}

void UserDefaults::remove(const std::string& key) { changed_ |= values_.erase(key) > 0; }

void UserDefaults::save() {
    if (std::exchange(changed_, false) && !file_.empty()) files::write(file_, written(values_));
}

// ---- Credentials

namespace {
constexpr const char *keyFile = "device.key", *secretFile = "credentials";
constexpr size_t keySize = 32;
}    // namespace

CredentialStore::CredentialStore(Cipher cipher) : cipher_(std::move(cipher)) {
    key_ = readOwn(keyFile).value_or("");
    // A key of the wrong size counts as none, so set() will make a new one.
    if (key_.size() != keySize) key_.clear();
    const auto bytes = readOwn(secretFile);
    if (!bytes) return;
    // Without a key, or when decipher refuses, secrets_ stays empty. The next set() would then
    // write over the old file, hence the renaming.
    if (const auto text = key_.empty() ? std::nullopt : cipher_.decipher(*bytes, key_)) parse(*text, secrets_);
    else setAside(secretFile);
}

std::string CredentialStore::get(const std::string& name) const { return valueIn(secrets_, name); }

bool CredentialStore::set(const std::string& name, std::string_view secret) {
    if (key_.empty()) {
        std::string fresh(keySize, 0);
        // key_ is set only once the key is on the disk. Otherwise secrets could be enciphered
        // under a key that is gone after a restart.
        if (getrandom(fresh.data(), keySize, 0) != ssize_t(keySize) || !files::write(keyFile, fresh)) return false;
        key_ = fresh;
    }
    if (secret.empty()) secrets_.erase(name);
    else secrets_[name] = secret;
    return files::write(secretFile, cipher_.encipher(written(secrets_), key_));
}
