/*
 * Reads typed values out of a parsed block and reports what is missing with file and line.
 */
#include "Classes/NS_Library/ObjectCD.h"

#include "Classes/NS_Library/Log.h"
#include "Classes/NS_Library/Text.h"

namespace NS {

template<class T> static bool read(const ObjectCD& cd, std::string_view key, T& value, T (*convert)(std::string_view)) {
    const auto item = cd.items.find(key);
    if (item == cd.items.end()) return false;
    // True tells that the key exists, not that its text was a proper number.
    value = convert(item->second);
    return true;
}

bool ObjectCD::getValue(std::string_view key, std::string& value) const {
    return read<std::string>(*this, key, value, [](std::string_view text) { return std::string(text); });
}
bool ObjectCD::getValue(std::string_view key, int& value) const { return read(*this, key, value, StrUtil::convertToInt); }
bool ObjectCD::getValue(std::string_view key, float& value) const { return read(*this, key, value, StrUtil::convertToFloat); }

std::string ObjectCD::getFullPath(std::string_view name) const { return transPath(dir + std::string(name)); }

void ObjectCD::error(const std::string& message) const { locatedError(file, line, message); }

void locatedError(const std::string& file, int line, const std::string& message) {
    DebugSpewer::error(format("\nFile:[%s]\nLine:[%d]\nMsg:\"%s\"\n\n\n", file, line, message), "object.maker");
}

template<class T> T Needed::take(std::string_view key) {
    T value{};
    // Once a key was missing, later ones return an empty text or 0 without a look or a report, so
    // a caller can take all keys and test the whole once.
    if (good_ && !cd_.getValue(key, value)) {
        cd_.error(format("Cannot Find The Value:[%s]", key));
        good_ = false;
    }
    return value;
}
// The template's body is in this file, so the inline methods of the header can link only against
// these three.
template std::string Needed::take(std::string_view);
template float Needed::take(std::string_view);
template int Needed::take(std::string_view);

}    // namespace NS
