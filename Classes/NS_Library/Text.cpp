/*
 * Cuts and cleans the texts that scene files are made of: numbers, lists, paths, "key = value"
 * lines and names turned into hashes. The functions keep no state between calls, and the path
 * functions first bring backslashes to slashes through standardFilePath, except splitFileExtName,
 * which takes the path as it is.
 */
#include "Classes/NS_Library/Text.h"

namespace NS {

constexpr size_t longestPath = 1023;

float StrUtil::convertToFloat(std::string_view text) {
    const float value = csv::toFloat(text);
    return std::isfinite(value) ? value : 0;
}

std::string_view StrUtil::trim(std::string_view text, bool left, bool right) {
    constexpr std::string_view blanks = " \t\r";
    if (left) text.remove_prefix(std::min(text.find_first_not_of(blanks), text.size()));
    // When nothing but blanks is left, the search gives npos, and npos + 1 is 0, so the result is
    // empty.
    if (right) text = text.substr(0, text.find_last_not_of(blanks) + 1);
    return text;
}

std::vector<std::string> StrUtil::split(std::string_view text, std::string_view delimiters, int maxSplits) {
    std::vector<std::string> parts;
    // An empty text starts at 0 and gives one empty part, while a text of delimiters alone gives
    // none.
    size_t start = text.empty() ? 0 : text.find_first_not_of(delimiters);
    for (int cuts = start > 0 ? 1 : 0; start != text.npos; ++cuts) {    // delimiters at the start count as a cut
        // With "," and a limit of 1, "a,b,c" gives "a" and "b,c", but ",a,b" gives "a,b" whole, as
        // its start has used up the cut.
        const size_t end = maxSplits > 0 && cuts >= maxSplits ? text.npos : text.find_first_of(delimiters, start);
        parts.emplace_back(text.substr(start, end - start));
        start = text.find_first_not_of(delimiters, end);
    }
    return parts;
}

// ---- Paths

std::string StrUtil::standardFilePath(std::string path, bool addSlash) {
    std::ranges::replace(path, '\\', '/');
    if (addSlash && !path.ends_with('/')) path += '/';
    return path;
}

void StrUtil::splitFileName(std::string path, std::string* name, std::string* folder) {
    path = standardFilePath(std::move(path), false);
    const size_t start = path.rfind('/') + 1;
    if (name) *name = path.substr(start);
    if (folder) *folder = path.substr(0, start);
}

void StrUtil::splitFileExtName(std::string_view path, std::string& base, std::string& ending) {
    const size_t dot = path.rfind('.');
    ending = dot == path.npos ? "" : path.substr(dot + 1);
    base = path.substr(0, dot);
}

std::string transPath(std::string_view given) {
    if (given.size() > longestPath) return {};
    std::string path = StrUtil::standardFilePath(std::string(given), false);
    for (size_t up; (up = path.find("../")) != path.npos;) {
        if (up == 0 || path[up - 1] != '/') return {};
        size_t end = up - 1;    // of the folder that it leaves
        if (path.substr(0, end).ends_with("/.")) end -= 2;
        if (end == 0) return {};
        // In "a/b/../c", up is 4 and end is 3, so the folder starts at 2; erasing five characters
        // from there leaves "a/c". The loop then searches from the front again.
        const size_t start = path.rfind('/', end - 1) + 1;
        path.erase(start, up + 3 - start);
    }
    path.erase(0, path.find_first_not_of('/'));
    return path;
}

// ---- Lines of scene files

std::string_view removeNote(std::string_view line) { return line.substr(0, line.find(';')); }

bool readItem(std::string_view line, std::string& key, std::string& value) {
    // The note goes first, so that an "=" inside it doesn't count. On false, key and value stay as
    // they were.
    line = removeNote(line);
    const size_t equals = line.find('=');
    if (equals == line.npos || line.find('=', equals + 1) != line.npos) return false;
    key = StrUtil::trim(line.substr(0, equals));
    value = StrUtil::trim(line.substr(equals + 1));
    return true;
}

// ---- Numbers for names, and other alphabets

uint32_t HashIDMaker::makeHash(std::string_view name) {
    if (name.empty()) return none;
    uint32_t hash = 2166136261;
    // The cast keeps bytes above 127 from being widened as negative numbers, which would make the
    // hash depend on whether char is signed.
    for (const char c : name) hash = hash * 16777619 ^ uint8_t(c == '\\' ? '/' : c);
    return hash;
}

}    // namespace NS
