// Texts, paths and names for the scene files.
#pragma once

#include "base/Cells.h"
#include "base/Format.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace NS {

struct StrUtil {
    static inline const std::string BLANK;

    template<class... A> static std::string format(std::string_view form, const A&... a) { return ::format(form, a...); }

    static int convertToInt(std::string_view text) { return csv::toInt(text); }
    static float convertToFloat(std::string_view text);    // always a finite one
    static bool convertToBool(std::string_view text) { return text != "false"; }
    static std::string convertToString(bool v) { return v ? "true" : "false"; }
    static std::string convertToString(int v) { return ::format("%d", v); }
    static std::string convertToString(unsigned v) { return ::format("%u", v); }
    static std::string convertToString(float v) { return ::format("%7f", v); }

    static std::string_view trim(std::string_view text, bool left = true, bool right = true);    // blanks, tabs, carriage returns
    // Runs of delimiters make no empty parts. After so many cuts, the rest is the last part; 0: no limit.
    static std::vector<std::string> split(std::string_view text, std::string_view delimiters, int maxSplits = 0);

    static std::string standardFilePath(std::string path, bool addSlash);
    static void splitFileName(std::string path, std::string* name, std::string* folder);    // "a/b/c" into "c" and "a/b/"
    static void splitFileExtName(std::string_view path, std::string& base, std::string& ending);
};

// A path from the package's root, with every "../" resolved. Empty when it would lead out of it, or is too long.
std::string transPath(std::string_view path);

// "key = value", up to a ";". False unless there is exactly one "=".
bool readItem(std::string_view line, std::string& key, std::string& value);
std::string_view removeNote(std::string_view line);    // what stands before a ";"

// A name as a number. A backslash counts as a slash.
class HashIDMaker {
public:
    static constexpr uint32_t none = 0xffffffff;
    HashIDMaker() = default;
    explicit HashIDMaker(uint32_t h) : hash(h) {}
    explicit HashIDMaker(std::string_view name) : hash(makeHash(name)) {}
    static uint32_t makeHash(std::string_view name);
    bool isValid() const { return hash != none; }
    void setHash(uint32_t h) { hash = h; }
    auto operator<=>(const HashIDMaker&) const = default;

    uint32_t hash = none;
};

}    // namespace NS
