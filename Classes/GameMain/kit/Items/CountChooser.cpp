#include "Classes/GameMain/kit/Items/CountChooser.h"

#include "Classes/GameMain/widgets/Screen.h"
#include "stage/Menu.h"

// How the selectors of such buttons begin.
using Names = std::initializer_list<const char*>;
static const Names fewer{"decBuyNum", "cjian", "min", "menuCallbackRemove"},
    more{"addBuyNum", "cjia1", "plus", "max", "menuCallbackAdd"};

static void allow(Node& node, Names names, bool on) {
    constexpr stage::Color dull{120, 120, 120};
    const Node::Origin* origin = node.getOrigin();
    const auto isHis = [&](const char* name) { return origin && origin->selector.starts_with(name); };
    if (auto* button = dynamic_cast<MenuItem*>(&node); button && std::ranges::any_of(names, isHis)) {
        button->setEnabled(on);
        button->setColor(on ? stage::white : dull);
    }
    for (const auto& child : node.getChildren()) allow(*child, names, on);
}

void showCount(stage::TextNode& text, int count, CountRange range) {
    text.setString(format("%d", count));
    Node* dialog = &text;
    while (dialog->getParent() && !dynamic_cast<ScreenCore*>(dialog)) dialog = dialog->getParent();
    allow(*dialog, fewer, count > range.least);
    allow(*dialog, more, count < range.most);
}
