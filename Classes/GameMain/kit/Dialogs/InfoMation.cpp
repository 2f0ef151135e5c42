/*
 * Puts a line of text in a layer of its own; when the line's timeline ends, the layer removes
 * itself from its parent. Without a timeline it stays until somebody removes it.
 */
#include "Classes/GameMain/kit/Dialogs/InfoMation.h"

#include "Classes/GameMain/widgets/Screen.h"
#include "stage/Timeline.h"

class InfoMationCCB : public Screen<InfoMationCCB> {
public:
    BIND(Label, InfoMation)
};
SCREEN(InfoMationCCB)

InfoMationLayer* InfoMationLayer::create(const std::string& text) {
    auto* layer = stage::create<InfoMationLayer>();
    InfoMationCCB* line = InfoMationCCB::createInstance();
    line->InfoMation->setString(text);
    if (auto* timeline = stage::timelineOf(line)) timeline->setDelegate({layer, [](Node* ended) { ended->removeFromParent(); }});
    layer->addChild(line);
    return layer;
}
