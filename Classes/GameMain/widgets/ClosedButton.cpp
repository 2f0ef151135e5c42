/*
 * Makes a button look disabled by swapping its two pictures, so that it stays enabled and still
 * takes taps.
 */
#include "Classes/GameMain/widgets/ClosedButton.h"

#include "stage/Menu.h"

constexpr int standsIn = 1;    // the tag of the disabled picture while it has the normal one's place

static void exchangePictures(stage::MenuItemImage& button) {
    // These references keep both pictures alive while the button lets go of them.
    const Ref<Node> normal(button.getNormalImage()), disabled(button.getDisabledImage());
    button.setDisabledImage(nullptr);
    button.setNormalImage(disabled.get());
    button.setDisabledImage(normal.get());
}

void showAsClosed(stage::MenuItemImage& button, bool closed) {
    constexpr stage::Color dull{120, 120, 120};
    Node* disabled = button.getDisabledImage();
    // Without a disabled picture there is nothing to swap, so the button is tinted instead.
    if (!disabled) return button.setColor(closed ? dull : stage::white);
    Node& normal = *button.getNormalImage();
    // The tag shows whether the pictures are swapped already; a second exchange would undo the
    // first.
    if ((normal.getTag() == standsIn) == closed) return;
    (closed ? *disabled : normal).setTag(closed ? standsIn : 0);
    exchangePictures(button);
}
