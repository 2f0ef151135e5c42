#include "app/play/explorer/Glimpses.h"

#include "Classes/GameMain/widgets/Screen.h"
#include "platform/Driver.h"
#include "stage/Director.h"

using namespace explorer;

// A look costs as much as a frame.
static constexpr int framesBetweenLooks = 6;

Glimpses::Glimpses() : frame_(play::nextFrame) {
    play::nextFrame = [this] {
        frame_();
        if (++frames_ % framesBetweenLooks == 0) look();
    };
}

Glimpses::~Glimpses() { play::nextFrame = frame_; }

static void noteScreens(const stage::Node& node, std::set<std::string>& seen) {
    if (!node.isVisible()) return;
    if (const auto* screen = dynamic_cast<const ScreenCore*>(&node)) seen.insert(screen->classOfScreen().name);
    for (const auto& child : node.getChildren()) noteScreens(*child, seen);
}

void Glimpses::look() {
    if (const stage::Scene* scene = stage::director().running()) noteScreens(*scene, seen_);
}
