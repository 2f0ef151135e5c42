/*
 * Parses an XML property list into a tree of values that stays usable when parts are missing. The
 * parser recurses through arrays and dictionaries, and keeps numbers and truths as text, which the
 * accessors convert when asked. A failed parse and a missing key both give an empty value, so
 * look-ups can be chained without checks.
 */
#include "base/PropertyList.h"

#include "base/Files.h"
#include "base/Machine.h"

#include <tinyxml2.h>
#include <algorithm>
#include <cstdlib>
#include <limits>
#include <numeric>
#include <unordered_map>

using tinyxml2::XMLElement;

struct PropertyListParser {
    static PropertyList value(const XMLElement& element) {
        PropertyList v;
        const std::string_view name = element.Name();
        if (name == "dict") return dictionary(element);
        if (name == "array") {
            v.kind_ = PropertyList::List;
            for (const XMLElement* e = element.FirstChildElement(); e; e = e->NextSiblingElement()) v.items_.push_back(value(*e));
            return v;
        }
        if (name == "true" || name == "false") {
            v.kind_ = PropertyList::Bool;
            // The element's name serves as the text, which truth() compares later.
            v.text_ = name;
            return v;
        }
        v.kind_ = name == "integer" || name == "real" ? PropertyList::Number : PropertyList::Text;
        // GetText() is null for an element without text, whose value then stays empty.
        if (const char* text = element.GetText()) v.text_ = text;
        return v;
    }

    // Of two items under one key the later one counts, in the place of the first.
    static PropertyList dictionary(const XMLElement& element) {
        PropertyList all;
        all.kind_ = PropertyList::Dictionary;
        auto& items = all.items_;
        std::unordered_map<std::string, size_t> places;
        for (const XMLElement* key = element.FirstChildElement("key"); key; key = key->NextSiblingElement("key")) {
            const XMLElement* e = key->NextSiblingElement();
            // A key directly followed by another key has no value and is skipped.
            if (!e || std::string_view(e->Name()) == "key") continue;
            const std::string name = key->GetText() ? key->GetText() : "";
            // emplace leaves a known key's place as it is. With keys a, b, a, the third finds
            // place 0 and replaces that item, while a new key gets the place behind the last.
            const size_t place = places.emplace(name, items.size()).first->second;
            if (place == items.size()) items.emplace_back();
            items[place] = value(*e);
            // Set after the value, because the assignment above replaces the whole item, its key
            // included.
            items[place].key_ = name;
        }
        // The items stay in the order of the file, and byKey_ lists their indices sorted by key:
        // for b, a it holds 1, 0. The binary search in operator[] depends on this order.
        all.byKey_.resize(items.size());
        std::iota(all.byKey_.begin(), all.byKey_.end(), 0u);
        std::ranges::sort(all.byKey_, {}, [&](uint32_t i) -> const std::string& { return items[i].key_; });
        return all;
    }
};

PropertyList PropertyList::parse(std::string_view xml) {
    tinyxml2::XMLDocument document;
    if (document.Parse(xml.data(), xml.size()) != tinyxml2::XML_SUCCESS) return {};
    const XMLElement* root = document.FirstChildElement("plist");
    const XMLElement* first = root ? root->FirstChildElement() : nullptr;
    return first ? PropertyListParser::value(*first) : PropertyList();
}

PropertyList PropertyList::read(const std::string& file) {
    const std::optional<std::string> bytes = files::read(file);
    PropertyList list = bytes ? parse(*bytes) : PropertyList();
    if (!list) logError("files", bytes ? "%s is no property list" : "%s is missing", file);
    return list;
}

const PropertyList& PropertyList::operator[](std::string_view key) const {
    // Never deleted, so references to it stay valid even while the program exits.
    static const auto& nothing = *new PropertyList;
    const auto keyOf = [&](uint32_t i) -> std::string_view { return items_[i].key_; };
    // The search gives the first key that isn't less than the wanted one, so equality must still
    // be tested. Values other than dictionaries have an empty byKey_ and end at nothing.
    const auto found = std::ranges::lower_bound(byKey_, key, {}, keyOf);
    return found != byKey_.end() && keyOf(*found) == key ? items_[*found] : nothing;
}

int PropertyList::integer() const {
    // Reading stops at the first character that doesn't fit: "12.7" gives 12, and a text without a
    // number 0. "3000000000" ends at the largest int.
    return int(std::clamp<long>(std::strtol(text_.c_str(), nullptr, 10), std::numeric_limits<int>::min(),
                                std::numeric_limits<int>::max()));
}

float PropertyList::real() const {
    const float value = std::strtof(text_.c_str(), nullptr);
    // A text such as "nan", or a number too large for a float, gives 0, so callers needn't expect
    // either.
    return std::isfinite(value) ? value : 0;
}

// Any number but 0 counts as true. The words must be in lower case, so "TRUE" is false.
bool PropertyList::truth() const { return text_ == "true" || text_ == "yes" || integer() != 0; }
