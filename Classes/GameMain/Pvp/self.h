// How the player himself shows in the modes: as a line below a ranking, and as a figure.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

struct OwnEntry {
    Bound<Label> name, level, server;
    Bound<Sprite> head;
    Bound<Node> title;
    void show() const;
};

enum class OwnFigure { Fighting, Posing };
void showOwnFigure(Node& holder, OwnFigure);    // by his head
