// XML property lists: dictionaries in the order of the file, lists, texts, numbers and switches. On any thread.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

// One value, with all that it holds. What a file doesn't have reads as an empty one, so look-ups can be chained.
class PropertyList {
public:
    enum Kind : uint8_t { Nothing, Text, Number, Bool, List, Dictionary };

    static PropertyList read(const std::string& file);    // Nothing, and a log line, without a usable file
    static PropertyList parse(std::string_view xml);      // Nothing when it is broken

    Kind kind() const { return kind_; }
    explicit operator bool() const { return kind_ != Nothing; }

    const PropertyList& operator[](std::string_view key) const;          // in a dictionary
    const std::vector<PropertyList>& items() const { return items_; }    // of a list or dictionary
    const std::string& key() const { return key_; }                      // the name of a dictionary's item

    const std::string& text() const { return text_; }    // as written; of a switch "true" or "false"
    int integer() const;                                 // what the text begins with, else 0
    float real() const;
    bool truth() const;    // a true switch, "true", "yes", or a number that isn't 0

private:
    friend struct PropertyListParser;
    Kind kind_ = Nothing;
    std::string key_, text_;
    std::vector<PropertyList> items_;
    std::vector<uint32_t> byKey_;    // the items of a dictionary, sorted
};
