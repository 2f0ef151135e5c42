// What the game says: texts by key, the texts of refusals, banned words, and notices that float over the screen.
#pragma once

#include "base/Format.h"
#include "stage/Geometry.h"

#include <climits>
#include <initializer_list>
#include <string>
#include <string_view>

namespace stage {
class Label;
class Node;
}    // namespace stage

// Of a notice that fades in, stays, fades out and goes.
struct NoticeStyle {
    const char* font = "font_white_22";
    float fade = 0.5f, stay = 2;
    int z = 1;
};

class StringManager {
public:
    static void init();    // the model's texts and notices come from here, too; tests that took them away call it

    static const std::string& getString(std::string_view key);    // a missing one is empty, and logged once
    static bool hasString(std::string_view key);
    static std::string getErrorCodeDec(int code);    // what a result of the server means
    static std::string getChineseNum(int number);    // 1 to 10 as a numeral, else empty

    static bool checkStringByKey(std::string_view text);        // false when a banned word is in it
    static std::string replaceStringByKey(std::string text);    // with "**" in the place of each

    static void PopString(const std::string& text, const char* font = "font_white_22");    // on the scene to come, or this one
    static void PopString(const std::string& text, stage::Node* parent, int z);            // in the middle of the window
    static void PopString(const std::string& text, stage::Node* parent, stage::Point at, const NoticeStyle& = {});

    static void PopStringOnce(const std::string& text);    // stays until it is ended, or replaced by the next
    static void PopStringOnceEnd();
};

// The text behind a key, with its arguments.
template<class... A> std::string textOf(std::string_view key, const A&... a) {
    if constexpr (sizeof...(A) == 0) return StringManager::getString(key);
    else return format(StringManager::getString(key), a...);
}
// For a text that language files need not have: `own` stands where the key is missing.
template<class... A> std::string textOr(std::string_view key, std::string_view own, const A&... a) {
    if (StringManager::hasString(key)) return textOf(key, a...);
    if constexpr (sizeof...(A) == 0) return std::string(own);
    else return format(own, a...);
}
template<class... A> void toast(std::string_view key, const A&... a) { StringManager::PopString(textOf(key, a...)); }
inline void toastError(int code) { StringManager::PopString(StringManager::getErrorCodeDec(code)); }

// What a result says, where the table of errors says nothing fitting: one code or a range of them. Null: nothing.
struct Code {
    constexpr Code(int code, const char* k) : from(code), to(code), key(k) {}
    constexpr Code(int first, int last, const char* k) : from(first), to(last), key(k) {}
    int from, to;
    const char* key;
};
constexpr Code otherwise(const char* key) { return {INT_MIN, INT_MAX, key}; }    // behind the codes with a text of their own
// True for 0. Else the player reads why not.
bool passed(int result, std::initializer_list<Code> = {});

int getUTF8Length(std::string_view);    // as wide as a name seems: a Chinese character counts as two letters
