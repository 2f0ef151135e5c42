// The step that tries every button of some screens, for whoever wants to know what they do:
//
//     tapAll GameMainLayer RoleInfoLayer MenuButtonLayer
//
// The player begins each time in the city, and must find back to it. The log says at the end which buttons did nothing, and
// which led to screens that nobody has built yet.
#include "Classes/Core/net/ClientNetwork.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/Unbuilt.h"
#include "app/play/OwnServer.h"
#include "app/play/WayHome.h"
#include "base/Machine.h"
#include "platform/PlayScript.h"
#include "server/Server.h"
#include "stage/Director.h"
#include "stage/Menu.h"
#include "stage/Skeleton.h"

#include <algorithm>
#include <set>

using namespace play;
using stage::Node;

// What a tap can change: which nodes there are, what they say, and where buttons stand. The city's ground lives by itself, and so
// do clocks.
static void describe(const Node& node, std::string& looks) {
    if (!node.isVisible() || dynamic_cast<const stage::ParallaxNode*>(&node) || dynamic_cast<const stage::SkeletonNode*>(&node))
        return;
    looks += '(';
    if (dynamic_cast<const stage::MenuItem*>(&node)) {
        const stage::Point at = node.convertToWorldSpace({});
        looks += format("%.0f %.0f", at.x, at.y);
    }
    if (const auto* text = dynamic_cast<const stage::TextNode*>(&node))
        std::ranges::copy_if(text->getString(), std::back_inserter(looks), [](char c) { return c < '0' || c > '9'; });
    for (const auto& child : node.getChildren()) describe(*child, looks);
    looks += ')';
}

static std::string look() {
    std::string looks;
    describe(*stage::director().running(), looks);
    return looks;
}

namespace {

struct Findings {
    std::vector<std::string> idle, faults;
    std::set<std::string> unbuilt;
};

struct AtOnce {
    const float usual = std::exchange(rest, 0);
    ~AtOnce() { rest = usual; }
};

}    // namespace

static void tryOut(Node& button, Findings& found) {
    const std::string name = nameOf(button);
    const auto noteUnbuilt = [&] {
        const std::vector<std::string> unbuilt = takeUnbuiltOpeners();
        found.unbuilt.insert(unbuilt.begin(), unbuilt.end());
        return !unbuilt.empty();
    };
    try {
        constexpr int nothing = -5;
        ClientNetwork::lastSendPtl = nothing;
        takeUnbuiltOpeners();
        const std::string before = look();
        {
            const AtOnce atOnce;    // what happens with this very frame is the button's work
            tap(button);
        }
        if (look() == before && ClientNetwork::lastSendPtl == nothing && !noteUnbuilt()) found.idle.push_back(name);
        wait(rest);
        noteUnbuilt();    // by the answer
        if (mainScene().isWaittingLayerOn()) throw Trouble("the game still waits for an answer");
        if (const auto faults = OwnServer::get()->faults(); !faults.empty()) throw Trouble(faults.front());
        goHome();
    } catch (const Trouble& trouble) {
        found.faults.push_back(format("%s: %s", name, trouble.what()));
    }
}

static std::string joined(const auto& names, const char* between) {
    std::string line;
    for (const std::string& name : names) line += (line.empty() ? "" : between) + name;
    return line.empty() ? "none" : line;
}

static void tapAll(const Words& w) {
    if (!OwnServer::get()) throw Trouble("our server doesn't run");
    Findings found;
    std::vector<Ref<Node>> tried;
    const auto next = [&](const std::string& place) -> Node* {    // a tap can bring further ones
        for (Node* button : buttons(place))
            if (std::ranges::find(tried, button, &Ref<Node>::get) == tried.end()) return button;
        return nullptr;
    };
    goHome();
    for (size_t i = 0; i < w.count(); ++i) {
        if (!next(w.text(i))) throw Trouble(format("%s has no buttons", w.text(i)));
        while (Node* button = next(w.text(i))) {
            tried.emplace_back(button);
            tryOut(*button, found);
            if (found.faults.size() > 3) break;    // whatever is wrong, the rest will have it, too
        }
    }
    logInfo("play", "%d buttons tapped. Did nothing: %s", int(tried.size()), joined(found.idle, ", "));
    logInfo("play", "Not built yet: %s", joined(found.unbuilt, ", "));
    if (!found.faults.empty()) throw Trouble(joined(found.faults, "\n    "));
}

static const Steps steps{{"tapAll", "SCREEN...", tapAll}};
