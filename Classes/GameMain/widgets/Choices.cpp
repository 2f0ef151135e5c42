#include "Classes/GameMain/widgets/Choices.h"

#include "stage/Menu.h"

void allowTaps(stage::Node& node, bool on) {
    if (auto* button = dynamic_cast<stage::MenuItem*>(&node)) button->setEnabled(on);
    for (const auto& child : node.getChildren()) allowTaps(*child, on);
}
