// Play scripts: what a person would do, a line a step.
//
//     wait 2                               # seconds of game time
//     tap loginBtn
//     type edtName "Zhao Yun"
//     see EmailOpenLayer.biaoti "Welcome"
//
// An error in the log fails the line in which it came, unless an earlier one says `expect "words of it"`.
// A line that begins with `try` may fail.
// A step is a row. Features add theirs in their own files:
//
//     static const play::Steps steps{{"open", "OPENER [ARGUMENT...]", [](const Words& w) { ... }}};
#pragma once

#include "platform/Driver.h"

#include <initializer_list>
#include <vector>

namespace stage {
struct Image;
}

namespace play {

// What stands behind the name of a step. A missing word is trouble, and so is one that the step leaves unread.
class Words {
public:
    explicit Words(std::vector<std::string> words) : words_(std::move(words)) {}
    size_t count() const { return words_.size(); }
    const std::string& text(size_t i) const;
    float number(size_t i) const;
    float number(size_t i, float absent) const { return i < count() ? number(i) : absent; }
    bool isNumber(size_t i) const;
    bool unread() const { return read_ < count(); }

private:
    std::vector<std::string> words_;
    mutable size_t read_ = 0;
};

struct Step {
    const char* name;
    const char* words;            // how they go, for whoever got them wrong
    void (*run)(const Words&);    // Trouble: what stood there instead
};

struct Steps {
    Steps(std::initializer_list<Step>);
};

void savePicture(const stage::Image&, const std::string& file);    // with its folder; Trouble when it can't

void playLine(const std::string&);    // Trouble: what stood there instead

// Empty when every line held; else the line, and what stood there instead.
std::string playScript(const std::string& file);

}    // namespace play
