/*
 * Reads tracks from XML and evaluates them at a point in time. readTimelines() looks up each
 * property's name in the kinds table and hands the key text to readKeys(), which cuts it up and
 * sorts the keys by time. Evaluation rests on that order: keyAt() searches it, and valueAt() mixes
 * the key it finds with the next one. A track with an unknown target, an unknown property or no
 * keys is reported and left out, while the rest of its timeline is still read.
 */
#include "stage/Track.h"

#include "stage/Attributes.h"

#include <tinyxml2.h>
#include <algorithm>

namespace stage {

size_t Track::keyAt(float time) const {
    const auto after = std::ranges::upper_bound(keys, time, {}, &Key::time);
    return after == keys.begin() ? 0 : size_t(after - keys.begin()) - 1;
}

std::array<float, 3> Track::valueAt(float time) const {
    const size_t i = keyAt(time);
    const Key& from = keys[i];
    // Past this line the next key lies strictly after `time`, and this one before it, so the
    // division below never meets a zero span, even if two keys share a time.
    if (jumps() || i + 1 == keys.size() || time <= from.time) return from.value;
    const Key& to = keys[i + 1];
    float share = (time - from.time) / (to.time - from.time);
    // Flat at both ends: a share of 0.25 becomes 0.15625, while 0, 0.5 and 1 stay as they are.
    if (eased) share = share * share * (3 - 2 * share);
    std::array<float, 3> value;
    for (size_t n = 0; n < value.size(); ++n) value[n] = from.value[n] + (to.value[n] - from.value[n]) * share;
    return value;
}

namespace {

struct Kind {
    const char* name;
    int numbers;
};
// The rows must keep the order of Track::Property, as a row's index is cast to it and the enum is
// used as an index here.
constexpr Kind kinds[] = {{"at", 2}, {"scale", 2}, {"rotation", 1}, {"opacity", 1}, {"color", 3}, {"visible", 1}, {"file", 0}};

// "0:60,20 0.5:80,20"
std::vector<Track::Key> readKeys(const std::string& text, Track::Property property) {
    static const std::string time = "time", key = "key";
    std::vector<Track::Key> keys;
    for (size_t at = 0; (at = text.find_first_not_of(' ', at)) != std::string::npos;) {
        const size_t end = std::min(text.find(' ', at), text.size()), colon = text.find(':', at);
        // The colon found may belong to a later key: in "60,20 0.5:80,20" the first key ends at 5,
        // but the colon stands at 9. No colon at all is npos, which lands here too.
        if (colon >= end) {
            FileUnderHand::fault("the key \"%s\" has no time", text.substr(at, end - at));
        } else {
            const std::string when = text.substr(at, colon - at), what = text.substr(colon + 1, end - colon - 1);
            const Value value{key, what};
            Track::Key k{Value{time, when}.number(), {}, {}};
            if (property == Track::File) k.file = what;
            else if (property == Track::Tint) {
                const Color c = value.color();
                k.value = {float(c.r), float(c.g), float(c.b)};
            } else if (kinds[property].numbers == 1) k.value[0] = value.number();
            else {
                const Point p = property == Track::Scale ? value.pair() : value.point();
                k.value = {p.x, p.y, 0};
            }
            keys.push_back(std::move(k));
        }
        at = end;
    }
    // Stable, so of keys with the same time the one written last stays last, and that is the one
    // keyAt() picks.
    std::ranges::stable_sort(keys, {}, &Track::Key::time);
    return keys;
}

}    // namespace

std::vector<Timeline> readTimelines(const tinyxml2::XMLElement& parent, const char* element,
                                    const std::function<int(const std::string&)>& number) {
    std::vector<Timeline> list;
    for (const auto* e = parent.FirstChildElement(element); e; e = e->NextSiblingElement(element)) {
        FileUnderHand::at(e->GetLineNum());
        Timeline t;
        t.name = attributeOf(*e, "name");
        t.length = std::max(0.f, e->FloatAttribute("length"));
        t.autoplay = e->BoolAttribute("auto");
        t.next = attributeOf(*e, "next");
        for (const auto* child = e->FirstChildElement("track"); child; child = child->NextSiblingElement("track")) {
            FileUnderHand::at(child->GetLineNum());
            const std::string of = attributeOf(*child, "of"), property = attributeOf(*child, "prop");
            const auto kind = std::ranges::find(kinds, property, &Kind::name);
            Track track;
            track.target = number(of);
            if (track.target < 0) FileUnderHand::fault("nothing here is called \"%s\"", of);
            else if (kind == std::end(kinds)) FileUnderHand::fault("a track can't move \"%s\"", property);
            else {
                // The row's index is the property.
                track.property = Track::Property(kind - kinds);
                track.eased = child->BoolAttribute("ease");
                track.keys = readKeys(attributeOf(*child, "keys"), track.property);
                if (track.keys.empty()) FileUnderHand::fault("a track without keys");
                else t.tracks.push_back(std::move(track));
            }
        }
        list.push_back(std::move(t));
    }
    // Only now are all names known, since `next` may name a timeline further down, or its own. An
    // unknown name is cleared, as if none had been given.
    for (Timeline& t : list) {
        if (t.next.empty() || std::ranges::find(list, t.next, &Timeline::name) != list.end()) continue;
        FileUnderHand::fault("\"%s\" goes on with \"%s\", which is missing", t.name, t.next);
        t.next.clear();
    }
    return list;
}

}    // namespace stage
