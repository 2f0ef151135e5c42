/*
 * Unfolds one swarm element into ordinary parts and their tracks. For each bit, addSwarm has
 * drawBit read the attributes through Lots and addPart write the result. Up to there values are
 * courses over a share of the bit's life; addPart turns shares into times of the animation. All
 * bits of a swarm draw from one generator, so the order in which drawBit and wayOf read attributes
 * decides which numbers each bit gets.
 */
#include "tools/pack/Swarm.h"

#include "base/Format.h"
#include "tools/pack/Recipes.h"

#include <tinyxml2.h>
#include <algorithm>
#include <cmath>
#include <random>
#include <set>
#include <stdexcept>

using stage::Point;
using tinyxml2::XMLElement;

namespace {

// A value over the life of a bit, which goes from 0 to 1.
struct Stop {
    float share;
    Point value;
};
using Course = std::vector<Stop>;

Point valueAt(const Course& course, float share) {
    // Needs at least one stop, and stops in rising order of share. Before the first and after the
    // last one their values hold.
    const auto next = std::ranges::upper_bound(course, share, {}, &Stop::share);
    if (next == course.begin() || next == course.end()) return next == course.begin() ? next->value : course.back().value;
    const Stop& last = next[-1];
    // The next share is greater than the last one here, so nothing is divided by zero. "0:0
    // 0.1:255 1:0" at 0.55 is halfway from 255 to 0: 127.5.
    return last.value + (next->value - last.value) * ((share - last.share) / (next->share - last.share));
}

// Reads the attributes of a swarm for one of its bits.
class Lots {
public:
    Lots(const XMLElement& swarm, float place, std::minstd_rand& random) : swarm_(swarm), place_(place), random_(random) {}

    float number(const char* name, const char* unsaid) { return course(name, unsaid)[0].value.x; }

    // "0 255 0" has its stops evenly apart, "0:0 0.1:255 1:0" where it says. One number stands for both of "x,y".
    Course course(const char* name, const char* unsaid) {
        const std::vector<std::string> stops = words(swarm_.Attribute(name) ? swarm_.Attribute(name) : unsaid);
        if (stops.empty()) throw std::runtime_error(format("the %s of a swarm is empty", name));
        Course course;
        for (const std::string& stop : stops) {
            const size_t colon = stop.find(':'), comma = stop.find(',');
            // The course's size is the index of this stop: three stops get 0, 0.5 and 1. A single
            // one gets 0, as the divisor is at least 1.
            const float even = float(course.size()) / float(std::max<size_t>(1, stops.size() - 1));
            // Without a colon, npos + 1 wraps to 0 and the text is read from its start; without a
            // comma the length runs past the end and is cut there. A single number is drawn once
            // for x and y, so a random scale keeps the picture's proportions.
            const float x = draw(stop.substr(colon + 1, comma - colon - 1)),
                        y = comma == stop.npos ? x : draw(stop.substr(comma + 1));
            course.push_back({colon == stop.npos ? even : std::stof(stop), {x, y}});
        }
        return course;
    }

private:
    // "2~5" is any number between the two; with "2..5" the first bit has 2, the last one 5.
    float draw(const std::string& text) {
        // npos is the greatest size_t, so the smaller of the two is the mark that was found.
        const size_t any = text.find('~'), spread = text.find(".."), end = std::min(any, spread);
        const float from = std::stof(text.substr(0, end));
        if (end == text.npos) return from;
        const float to = std::stof(text.substr(end + (end == any ? 1 : 2)));
        // For the second of five bits, place_ is 0.25, and "10..50" gives 20.
        return from + (to - from) * (end == any ? float(random_() % 1001) / 1000 : place_);
    }

    const XMLElement& swarm_;
    const float place_;    // of the bit among the others, 0 to 1
    // Shared, not copied: a copy of Lots still moves the swarm's one generator on.
    std::minstd_rand& random_;
};

struct Bit {
    float start, life;
    Course at, scale, rotation, opacity;
};

Course wayOf(Lots& lots) {
    // Only the first stop of "at" counts; "path" is what moves over the life.
    const Point from = lots.course("at", "0")[0].value;
    const Course path = lots.course("path", "0"), reach = lots.course("reach", "0");
    const float angle = lots.number("angle", "0"), orbit = lots.number("orbit", "0");
    const float squash = lots.number("squash", "1"), fall = lots.number("fall", "0");

    // The stops of both courses, sorted and without doubles, so that no corner of either is lost.
    std::set<float> shares;
    for (const Course* course : {&path, &reach})
        for (const Stop& stop : *course) shares.insert(stop.share);
    // An orbit of 90 degrees gets 5 lines, a fall alone 6; a straight way needs none but its own
    // stops.
    const int steps = orbit != 0 ? int(std::abs(orbit) / 30) + 2 : fall != 0 ? 6 : 0;    // curves are made of lines
    for (int i = 1; i <= steps; ++i) shares.insert(float(i) / float(steps));

    Course way;
    for (const float share : shares) {
        const float turned = (angle + orbit * share) * stage::perDegree, far = valueAt(reach, share).x;
        // Angle 0 goes along y and 90 along x. Only the height is squashed. The fall grows with
        // the square of the share: of 40, 10 are reached at half the life.
        const Point out{std::sin(turned) * far, std::cos(turned) * far * squash - fall * share * share};
        way.push_back({share, from + valueAt(path, share) + out});
    }
    return way;
}

// Of a picture that points up, so that it points where it goes.
Course headings(const Course& way) {
    Course course;
    for (size_t i = 1; i < way.size(); ++i) {
        const Point step = way[i].value - way[i - 1].value;
        // Standing still has no direction, so the headings on either side just meet.
        if (step == Point{}) continue;
        float heading = std::atan2(step.x, step.y) / stage::perDegree;
        // Adds the full turns that bring it nearest to the last heading: after 170, -170 becomes
        // 190, so the picture turns by 20 and not back by 340.
        if (!course.empty()) heading += 360 * std::round((course.back().value.x - heading) / 360);
        // A heading belongs to the middle of its line, and the picture turns gradually between two
        // of them.
        course.push_back({(way[i - 1].share + way[i].share) / 2, {heading}});
    }
    // A bit that never moves gets one stop of 0, since a course mustn't be empty.
    return course.empty() ? Course{{}} : course;
}

Bit drawBit(Lots lots) {
    // The braces evaluate from left to right, which fixes the order of the draws.
    Bit bit{lots.number("delay", "0") + lots.number("start", "0"),
            lots.number("life", "1"),
            wayOf(lots),
            lots.course("scale", "1"),
            lots.course("rotation", "0"),
            lots.course("opacity", "255")};
    const float size = lots.number("size", "1"), tilt = lots.number("tilt", "0");
    for (Stop& stop : bit.scale) stop.value = stop.value * size;
    // Replaces the rotation only after it has been drawn, so switching this on leaves the bit's
    // other numbers alone. The tilt comes on top either way.
    if (lots.number("aim", "0") != 0) bit.rotation = headings(bit.at);
    for (Stop& stop : bit.rotation) stop.value.x += tilt;
    return bit;
}

void addPart(const Bit& bit, const XMLElement& swarm, XMLElement& animation, XMLElement& host, int& bits) {
    // The caller's counter goes on over several swarms, so names don't repeat.
    const std::string name = std::to_string(++bits);
    XMLElement& part = *host.InsertNewChildElement("part");
    part.SetAttribute("name", name.c_str());
    part.SetAttribute("visible", 0);
    for (const char* same : {"frame", "blend"})
        if (const char* value = swarm.Attribute(same)) part.SetAttribute(same, value);

    const float end = bit.start + bit.life;
    const bool stays = end >= animation.FloatAttribute("length") - 0.001f;    // the last picture isn't empty
    // In an animation of length 5, a bit that starts at 2 and lives for 1 gets "1:0 2:1 3:0".
    addTrack(animation, name, "visible",
             format("%.3g:0 %.3g:1", bit.start - 1, bit.start) + (stays ? "" : format(" %.3g:0", end)));
    const auto move = [&](const char* property, const Course& course, bool both) {
        const auto text = [&](Point p) { return both ? format("%.3g,%.3g", p.x, p.y) : format("%.4g", p.x); };
        // What doesn't change is an attribute of the part and needs no track.
        if (course.size() == 1) return part.SetAttribute(property, text(course[0].value).c_str());
        std::string keys;
        for (const Stop& stop : course) keys += format("%.3g:%s ", bit.start + stop.share * bit.life, text(stop.value));
        addTrack(animation, name, property, keys);
    };
    move("at", bit.at, true);
    move("scale", bit.scale, true);
    move("rotation", bit.rotation, false);
    move("opacity", bit.opacity, false);
}

}    // namespace

void addSwarm(const XMLElement& swarm, XMLElement& animation, XMLElement& host, int& bits) {
    std::string said;    // the same line is the same swarm, wherever it stands
    // Only the values count, so changing any of them deals out all the bits anew.
    for (const auto* attribute = swarm.FirstAttribute(); attribute; attribute = attribute->Next()) said += attribute->Value();
    std::minstd_rand random(uint32_t(hashOf(said)));
    const int count = swarm.IntAttribute("count", 1);
    const float length = animation.FloatAttribute("length");
    for (int i = 0; i < count; ++i) {
        Bit bit = drawBit({swarm, float(i) / float(std::max(1, count - 1)), random});
        addPart(bit, swarm, animation, host, bits);
        // In a loop of length 2, a bit from 1.8 to 2.3 gets a second part from -0.2 to 0.3. It is
        // made from the same Bit, so it goes on exactly where the first one is cut.
        if (!animation.BoolAttribute("loop") || bit.start + bit.life <= length + 0.001f) continue;
        bit.start -= length;    // the rest of its life, in the next pass
        addPart(bit, swarm, animation, host, bits);
    }
}

XMLElement& addTrack(XMLElement& animation, const std::string& part, const std::string& property, const std::string& keys) {
    XMLElement& track = *animation.InsertNewChildElement("track");
    track.SetAttribute("of", part.c_str());
    track.SetAttribute("prop", property.c_str());
    track.SetAttribute("keys", keys.c_str());
    return track;
}
