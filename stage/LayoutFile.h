// A layout file, read once and built many times. Inside of the 2D layer.
#pragma once

#include "stage/Node.h"
#include "stage/Track.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace stage {

struct LayoutElement : Node::Origin {
    struct Attribute {
        std::string name, value;
    };
    std::string kind;                     // whose loader makes the node: its class, else the name of the element
    std::string id;                       // for timelines only
    std::string included;                 // the file that an "include" puts here
    int target = -1;                      // what tracks call it
    std::vector<Attribute> attributes;    // in the order in which they apply
    std::vector<LayoutElement> children;
};

struct LayoutFile {
    std::string name;
    LayoutElement root;
    std::vector<Timeline> timelines;

    // From memory, after the first time. Null with a log line for a missing or broken file.
    static std::shared_ptr<const LayoutFile> open(const std::string& name);
    static std::shared_ptr<const LayoutFile> parse(std::string_view xml, const std::string& name);
    static void forgetAll();
};

}    // namespace stage
