// Steps of play scripts that reach into the whole game.
#include "Classes/GameMain/widgets/NodeLoaderLibrary.h"
#include "platform/PlayScript.h"
#include "stage/Director.h"
#include "stage/Layer.h"

using namespace play;

// Any layout file on an empty stage, to look at it.
static void layout(const Words& w) {
    stage::Node* root = stage::LayoutReader(*NodeLoaderLibrary::getInstance()).read(w.text(0));
    if (!root) throw Trouble("there is no such layout");
    stage::director().replace(stage::Scene::create(root));
    wait(rest);
}

static const Steps steps{{"layout", "UI/NAME", layout}};
