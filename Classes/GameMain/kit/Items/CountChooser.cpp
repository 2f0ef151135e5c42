#include "Classes/GameMain/kit/Items/CountChooser.h"

#include "Classes/GameMain/widgets/Screen.h"
#include "stage/Menu.h"

static void allow(Node& node, const char* selector, bool on) {
    constexpr stage::Color dull{120, 120, 120};
    const Node::Origin* origin = node.getOrigin();
    if (auto* button = dynamic_cast<MenuItem*>(&node); button && origin && origin->selector.starts_with(selector)) {
        button->setEnabled(on);
        button->setColor(on ? stage::white : dull);
    }
    for (const auto& child : node.getChildren()) allow(*child, selector, on);
}

void showCount(stage::TextNode& text, int count, CountRange range) {
    text.setString(format("%d", count));
    Node* dialog = &text;
    while (dialog->getParent() && !dynamic_cast<ScreenCore*>(dialog)) dialog = dialog->getParent();
    allow(*dialog, "decBuyNum", count > range.least);
    allow(*dialog, "addBuyNum", count < range.most);
}
