#include "app/play/explorer/Glimpses.h"

#include "Classes/GameMain/widgets/Screen.h"
#include "app/play/explorer/Openings.h"
#include "platform/Driver.h"
#include "stage/Director.h"

#include <typeindex>
#include <unordered_map>

using namespace explorer;

// It looks at each frame: one that passed some over would see a flash or not, as the frames before it happened to fall.
Glimpses::Glimpses() : frame_(play::nextFrame) {
    if (Openings::wanted) return;    // it would be part of what they take
    play::nextFrame = [this] {
        frame_();
        look();
    };
}

Glimpses::~Glimpses() { play::nextFrame = frame_; }

std::vector<std::string> Glimpses::names() const {
    std::vector<std::string> names;
    for (const ScreenClass* screen : seen_) names.emplace_back(screen->name);
    return names;
}

// Null for what is no screen. A cast for each node would take as long as the frame.
static const ScreenClass* screenClassOf(const stage::Node& node) {
    static std::unordered_map<std::type_index, const ScreenClass*> known;
    const auto [entry, isNew] = known.try_emplace(typeid(node));
    if (isNew)
        if (const auto* screen = dynamic_cast<const ScreenCore*>(&node)) entry->second = &screen->classOfScreen();
    return entry->second;
}

static void noteScreens(const stage::Node& node, std::set<const ScreenClass*>& seen) {
    if (!node.isVisible()) return;
    if (const ScreenClass* screen = screenClassOf(node)) seen.insert(screen);
    for (const auto& child : node.getChildren()) noteScreens(*child, seen);
}

void Glimpses::look() {
    if (const stage::Scene* scene = stage::director().running()) noteScreens(*scene, seen_);
}
