// What every screen would compile anew if it stood in the header.
#include "Classes/GameMain/widgets/Spec.h"

// The three constructors let a row name no item, one item or a braced list.
Spec::Items::Items() = default;
Spec::Items::Items(const char* one) : vector{one} {}
Spec::Items::Items(std::initializer_list<const char*> all) : vector(all.begin(), all.end()) {}

// Rows are appended in the order of the calls, on which lookups for the last match depend.
Spec& Spec::add(const Click& c) { return clicks.push_back(c), *this; }
Spec& Spec::add(const Reply& r) { return replies.push_back(r), *this; }
Spec& Spec::add(const Hear& h) { return hears.push_back(h), *this; }
Spec& Spec::add(const Property& p) { return properties.push_back(p), *this; }
Spec& Spec::add(const Items& timelines) {
    return timelineNames.insert(timelineNames.end(), timelines.begin(), timelines.end()), *this;
}

Spec& Spec::dot(const char* member, bool (*holds)()) { return dots.push_back({member, holds}), *this; }
// A later call replaces the name; while it is empty, the class's own name is used.
Spec& Spec::file(const char* layout) { return layoutFile = layout, *this; }
