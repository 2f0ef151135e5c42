/*
 * Marks a choice by disabling the buttons in its tree, and later reads from that same state
 * whether it had been made.
 */
#include "Classes/GameMain/widgets/Choices.h"

#include "Classes/GameMain/widgets/NewScrollView.h"
#include "stage/Menu.h"

void allowTaps(stage::Node& node, bool on) {
    if (auto* button = dynamic_cast<stage::MenuItem*>(&node)) button->setEnabled(on);
    for (const auto& child : node.getChildren()) allowTaps(*child, on);
}

static bool wasMade(const stage::Node& node) {
    const auto* button = dynamic_cast<const stage::MenuItem*>(&node);
    return (button && !button->isEnabled()) ||
           std::ranges::any_of(node.getChildren(), [](const auto& child) { return wasMade(*child); });
}

void markChoice(stage::Node& choice, bool made) {
    // This test must come before allowTaps, which overwrites the enabled state that wasMade looks
    // at.
    if (!made && wasMade(choice)) startListsAnew(choice);
    allowTaps(choice, !made);
}
