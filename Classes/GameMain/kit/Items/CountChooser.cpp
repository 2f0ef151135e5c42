/*
 * Writes a count and greys the buttons that could not change it. showCount climbs from the text to
 * the screen around it, then searches that whole tree for the buttons by their layout names.
 */
#include "Classes/GameMain/kit/Items/CountChooser.h"

#include "Classes/GameMain/widgets/Screen.h"
#include "stage/Menu.h"

// As the template <chooser> names them.
using Names = std::initializer_list<std::string_view>;
static constexpr Names fewer{"oneFewer", "tenFewer"}, more{"oneMore", "tenMore"};

static void allow(Node& node, Names names, bool on) {
    constexpr stage::Color dull{120, 120, 120};
    const Node::Origin* origin = node.getOrigin();
    if (auto* button = dynamic_cast<MenuItem*>(&node); button && origin && std::ranges::count(names, origin->name)) {
        button->setEnabled(on);
        button->setColor(on ? stage::white : dull);
    }
    for (const auto& child : node.getChildren()) allow(*child, names, on);
}

void showCount(stage::TextNode& text, int count, CountRange range) {
    text.setString(format("%d", count));
    // Ends at the nearest screen, or at the topmost node if there is none.
    Node* dialog = &text;
    while (dialog->getParent() && !dynamic_cast<ScreenCore*>(dialog)) dialog = dialog->getParent();
    // With a count of 1 and a least of 1, both buttons for fewer go grey.
    allow(*dialog, fewer, count > range.least);
    allow(*dialog, more, count < range.most);
}
