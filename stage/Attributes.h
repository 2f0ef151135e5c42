// Values of attributes in layout and skeleton files. What is wrong with one goes to the log with file and line.
// Inside of the 2D layer.
#pragma once

#include "stage/Geometry.h"

#include "base/Format.h"

#include <span>
#include <string>

namespace tinyxml2 {
class XMLElement;
}

namespace stage {

// Says which file is being read, as long as it lives.
class FileUnderHand {
public:
    explicit FileUnderHand(const std::string& name);
    ~FileUnderHand();
    static void at(int line);
    template<class... A> static void fault(std::string_view form, const A&... a) { report(format(form, a...)); }

private:
    static void report(const std::string& text);
    const std::string& name_;
    int line_ = 0;
    FileUnderHand* outer_;
};

struct Value {
    const std::string& name;
    const std::string& text;

    float number() const;
    int integer() const;
    bool flag() const;    // 0, 1, true or false
    Point point() const;
    Point pair() const;    // one number stands for both
    Size size() const;
    Rect rect() const;
    Color color() const;
    int oneOf(std::initializer_list<std::string_view> words) const;    // its place in the list; 0 for any other

private:
    int read(std::span<float>, int atLeast) const;
};

std::string attributeOf(const tinyxml2::XMLElement&, const char* name);    // empty when it has none

}    // namespace stage
