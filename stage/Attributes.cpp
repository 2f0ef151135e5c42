/*
 * Turns the text of attributes into numbers, points, colours and flags. The methods of Value for
 * decimals share read, which fills an array that already holds the defaults, so a bad attribute
 * still gives a usable value. Faults go through FileUnderHand, which knows the innermost file
 * being read and its last reported line.
 */
#include "stage/Attributes.h"

#include "base/Machine.h"

#include <tinyxml2.h>
#include <algorithm>
#include <charconv>
#include <cmath>

namespace stage {

namespace {
// The innermost reader. Each one remembers the one before and puts it back when it goes, so they
// must end in the reverse order of their making.
FileUnderHand* now = nullptr;
}

// Keeps a reference to the name, so the string must outlive this object.
FileUnderHand::FileUnderHand(const std::string& name) : name_(name), outer_(std::exchange(now, this)) {}
FileUnderHand::~FileUnderHand() { now = outer_; }

void FileUnderHand::at(int line) {
    if (now) now->line_ = line;
}

void FileUnderHand::report(const std::string& text) {
    if (now) logError("layout", "%s:%d: %s", now->name_, now->line_, text);
    else logError("layout", "%s", text);
}

// How many numbers there are; what is missing or wrong stays as it was.
int Value::read(std::span<float> numbers, int atLeast) const {
    const char *at = text.data(), *end = at + text.size();
    int count = 0;
    const auto skipBlanks = [&] {
        while (at != end && (*at == ' ' || *at == ',')) ++at;
    };
    for (skipBlanks(); at != end; skipBlanks()) {
        float value;
        const auto [next, error] = std::from_chars(at, end, value);
        // One number too many is a fault as well, but those before it stay: "1,2,3" read as a
        // point gives (1, 2).
        if (error != std::errc() || !std::isfinite(value) || count == int(numbers.size())) {
            FileUnderHand::fault("%s=\"%s\" is no such value", name, text);
            return count;
        }
        numbers[size_t(count++)] = value;
        at = next;
    }
    if (count < atLeast) FileUnderHand::fault("%s=\"%s\" needs %d numbers", name, text, atLeast);
    return count;
}

float Value::number() const {
    float n = 0;
    read({&n, 1}, 1);
    return n;
}

int Value::integer() const {
    // A float holds whole numbers exactly only up to 16777216; 16777217 would come out changed.
    int n = 0;    // not by way of a float: tags can be ids
    const char* end = text.data() + text.size();
    if (std::from_chars(text.data(), end, n).ptr != end) FileUnderHand::fault("%s=\"%s\" is no whole number", name, text);
    return n;
}

bool Value::flag() const {
    if (text == "1" || text == "true") return true;
    if (text != "0" && text != "false") FileUnderHand::fault("%s=\"%s\" is neither 0 nor 1", name, text);
    return false;
}

Point Value::point() const {
    float n[2] = {};
    read(n, 2);
    return {n[0], n[1]};
}

Point Value::pair() const {
    float n[2] = {};
    // "2" gives (2, 2) and "2 3" gives (2, 3).
    return read(n, 1) == 1 ? Point{n[0], n[0]} : Point{n[0], n[1]};
}

Size Value::size() const {
    const Point p = point();
    return {p.x, p.y};
}

Rect Value::rect() const {
    float n[4] = {};
    read(n, 4);
    return {{n[0], n[1]}, {n[2], n[3]}};
}

Color Value::color() const {
    // White is the default for each part: "128" alone is logged and gives (128, 255, 255).
    float n[3] = {255, 255, 255};
    read(n, 3);
    const auto part = [](float f) { return uint8_t(std::clamp(f, 0.f, 255.f)); };
    return {part(n[0]), part(n[1]), part(n[2])};
}

int Value::oneOf(std::initializer_list<std::string_view> words) const {
    const auto found = std::ranges::find(words, std::string_view(text));
    if (found != words.end()) return int(found - words.begin());
    FileUnderHand::fault("%s=\"%s\" is no such value", name, text);
    return 0;
}

std::string attributeOf(const tinyxml2::XMLElement& e, const char* name) {
    const char* text = e.Attribute(name);
    return text ? text : "";
}

}    // namespace stage
