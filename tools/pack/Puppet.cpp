/*
 * Rewrites a skeleton from its short form into plain parts and tracks, in one XML document that is
 * changed in place. Poses right under the root go into the parts' attributes first, because the
 * poses of animations fall back on these; then those become tracks, and swarms are handed to
 * addSwarm. Printing and collecting the frames come last, so that they see what the earlier steps
 * added.
 */
#include "tools/pack/Puppet.h"

#include "base/Format.h"
#include "tools/pack/Recipes.h"
#include "tools/pack/Swarm.h"

#include <tinyxml2.h>
#include <algorithm>
#include <stdexcept>

using tinyxml2::XMLElement;

namespace {

// The list is complete before it is used, so callers may delete or add children while they go
// through it. Only direct children count.
std::vector<XMLElement*> childrenOf(XMLElement& parent, const char* name) {
    std::vector<XMLElement*> all;
    for (auto* child = parent.FirstChildElement(name); child; child = child->NextSiblingElement(name)) all.push_back(child);
    return all;
}

// Parts may be nested; an outer one comes before those in it.
void collectParts(XMLElement& outer, std::vector<XMLElement*>& parts) {
    for (XMLElement* part : childrenOf(outer, "part")) parts.push_back(part), collectParts(*part, parts);
}

std::vector<XMLElement*> partsOf(XMLElement& skeleton) {
    std::vector<XMLElement*> parts;
    collectParts(skeleton, parts);
    return parts;
}

XMLElement& partCalled(const std::string& name, XMLElement& skeleton) {
    for (XMLElement* part : partsOf(skeleton))
        if (part->Attribute("name", name.c_str())) return *part;
    throw std::runtime_error("no part is called " + name);
}

// ---- Poses

struct Joint {
    // Part and property together are the key of a Stance, so a pose holds one value for each such
    // pair.
    std::string part, property;
    auto operator<=>(const Joint&) const = default;
    // A track calls the picture "file", but the part keeps it in its attribute "frame".
    const char* attribute() const { return property == "file" ? "frame" : property.c_str(); }
};
using Stance = std::map<Joint, std::string>;

// "arm=120 body.at=0,3"
Stance readStance(const XMLElement& pose) {
    Stance stance;
    for (const std::string& word : words(pose.GetText() ? pose.GetText() : "")) {
        // A dot after the equal sign belongs to the value: "arm=1.5" is the rotation of arm, while
        // "body.at=0,3" gives part "body", property "at" and value "0,3".
        const size_t equal = word.find('='), dot = std::min(word.find('.'), equal);
        if (equal == word.npos) throw std::runtime_error(format("%s in a pose has no value", word));
        stance[{word.substr(0, dot), dot < equal ? word.substr(dot + 1, equal - dot - 1) : "rotation"}] = word.substr(equal + 1);
    }
    return stance;
}

// What a joint has when a pose is silent about it: the part's attribute, else a default. A picture
// has no default, so a part without a frame can't have one in a pose.
std::string atRest(const Joint& joint, XMLElement& skeleton) {
    static const Values unsaid{{"at", "0,0"},      {"scale", "1"},           {"rotation", "0"},
                               {"opacity", "255"}, {"color", "255,255,255"}, {"visible", "1"}};
    const char* said = partCalled(joint.part, skeleton).Attribute(joint.attribute());
    if (!said && !unsaid.contains(joint.property)) throw std::runtime_error(format("%s has no %s", joint.part, joint.property));
    std::string value = said ? said : unsaid.at(joint.property);
    // Keys are parted by blanks, so "0 3" must become "0,3" to stay in one key.
    std::ranges::replace(value, ' ', ',');
    return value;
}

void takeRestPose(XMLElement& skeleton) {
    for (XMLElement* pose : childrenOf(skeleton, "pose")) {
        // Poses are taken in the order of the file, so a later one wins where two set the same
        // attribute.
        for (const auto& [joint, value] : readStance(*pose))
            partCalled(joint.part, skeleton).SetAttribute(joint.attribute(), value.c_str());
        skeleton.DeleteChild(pose);
    }
}

// One track for all that any of its poses moves.
void takePoses(XMLElement& animation, XMLElement& skeleton) {
    std::vector<std::pair<float, Stance>> stances;
    Stance moved;
    for (XMLElement* pose : childrenOf(animation, "pose")) {
        // The reference is good only until the next emplace_back, which may move the stances.
        const Stance& stance = stances.emplace_back(pose->FloatAttribute("time"), readStance(*pose)).second;
        // Only the joints matter here; the values are looked up again in each stance.
        moved.insert(stance.begin(), stance.end());
        animation.DeleteChild(pose);
    }
    // Each moved joint gets a key at each pose. With "arm=10" at 0 and a pose at 1 that leaves out
    // the arm, its keys are "0:10 1:0 " if it rests at 0.
    for (const auto& [joint, any] : moved) {
        const std::string rest = atRest(joint, skeleton);
        std::string keys;
        for (const auto& [time, stance] : stances)
            keys += format("%g:%s ", time, stance.contains(joint) ? stance.at(joint) : rest);
        addTrack(animation, joint.part, joint.property, keys).SetAttribute("ease", 1);
    }
}

// ---- Frames

std::vector<std::string> framesOf(XMLElement& skeleton) {
    std::vector<std::string> frames;
    const auto add = [&](const std::string& frame) {
        // Keeps the order in which the frames first appear.
        if (std::ranges::find(frames, frame) == frames.end()) frames.push_back(frame);
    };
    for (const XMLElement* part : partsOf(skeleton))
        if (const char* frame = part->Attribute("frame")) add(frame);
    // Pictures that appear only in tracks count too: "0.5:flame" gives "flame". A key without a
    // colon is taken whole, as npos + 1 is 0.
    for (XMLElement* animation : childrenOf(skeleton, "animation"))
        for (const XMLElement* track : childrenOf(*animation, "track"))
            if (track->Attribute("prop", "file") && track->Attribute("keys"))
                for (const std::string& key : words(track->Attribute("keys"))) add(key.substr(key.find(':') + 1));
    return frames;
}

}    // namespace

Puppet readPuppet(const std::string& xml) {
    tinyxml2::XMLDocument document;
    if (document.Parse(xml.data(), xml.size()) != tinyxml2::XML_SUCCESS) throw std::runtime_error(document.ErrorStr());
    XMLElement& skeleton = *document.RootElement();
    takeRestPose(skeleton);
    for (XMLElement* animation : childrenOf(skeleton, "animation")) takePoses(*animation, skeleton);
    // Stands outside the loops, so it isn't started anew for each animation or swarm.
    int bits = 0;
    for (XMLElement* animation : childrenOf(skeleton, "animation"))
        for (XMLElement* swarm : childrenOf(*animation, "swarm")) {
            // Names the part that the swarm belongs to; without it, that is the skeleton itself.
            const char* host = swarm->Attribute("in");
            addSwarm(*swarm, *animation, host ? partCalled(host, skeleton) : skeleton, bits);
            animation->DeleteChild(swarm);
        }
    tinyxml2::XMLPrinter printer;
    document.Print(&printer);
    return {printer.CStr(), framesOf(skeleton)};
}
