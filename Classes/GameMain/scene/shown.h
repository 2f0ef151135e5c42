// Screens that may be up already, as they are when a reply comes for them.
#pragma once

#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Screen.h"

#include <functional>

// For what opens by itself, and not because the player has just tapped something. It waits until he neither fights nor writes,
// and no dialog stands in this pop layer or above it, or is on its way. What waits comes one after the other, and ends with a
// log-out.
void showWhenFree(int layer, std::function<void()> show);

// Null unless it is up, and not closing.
template<class S> S* shownScreen() {
    S* screen = mainScene().live<S>();
    return screen && screen->isShown() && !screen->isDeaf() ? screen : nullptr;
}

// A dialog that only its own buttons close. One that is up already doesn't pop in again.
template<class S> S* showLocked(int layer, int mark) {
    if (S* dialog = shownScreen<S>()) return dialog;
    S* dialog = mainScene().pop<S>(layer, mark);
    if (!dialog) return nullptr;
    dialog->setOperatorState();
    dialog->setVisible(true);
    return dialog;
}
template<class S> S* showLocked(int layer) { return showLocked<S>(layer, -layer); }

template<class S> void closeIfShown() {
    if (S* dialog = shownScreen<S>()) dismiss(*dialog);
}
