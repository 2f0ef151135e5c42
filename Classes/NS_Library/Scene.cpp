/*
 * Loads a scene description and hangs the layers it names into a parallax node, in the file's
 * order.
 */
#include "Classes/NS_Library/Scene.h"

#include "Classes/NS_Library/Log.h"
#include "Classes/NS_Library/Object.h"
#include "Classes/NS_Library/ObjectMaker.h"

namespace NS {

float addSceneLayers(stage::ParallaxNode& parent, const std::string& path, const std::function<void(float share)>& addBuildings) {
    const Description scene = ObjectMaker::loadCD(path, false);
    float width = 0;
    if (!scene) return width;
    scene->getValue("width", width);
    for (const ObjectCD& layer : scene->children) {
        std::string file;
        float share = 0;
        int button;
        layer.getValue("path", file), layer.getValue("move", share);
        if (Object* object = ObjectMaker::createObject(file, false)) {
            object->applyAction();
            // The layers share the order 1, so a later one is drawn over an earlier one. The share
            // acts only on the way across: at 0.5 a layer goes half as far.
            parent.addChild(object, 1, {share, 1}, {});
            DebugSpewer::info(format("$$$$$$$$$$$$$$$$ X: [%f] Y: [%f] scafX: [%f] scafY: [%f]", object->getPositionX(),
                                     object->getPositionY(), object->getScaleX(), object->getScaleY()),
                              "");
        } else {
            layer.error(format(" No Layer By Path [%s] ", file));
        }
        // Only the presence of a number counts, not its value. This doesn't depend on whether the
        // layer itself could be built.
        if (addBuildings && layer.getValue("button", button)) addBuildings(share);
    }
    return width;
}

}    // namespace NS
