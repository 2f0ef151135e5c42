// One cell of the treasure hunt, 76 x 76: its number, and a picture for what it holds.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"
#include "protocol/treasurehunt.h"

struct ItemTableData;

class Activity_FindTreasureStep : public Screen<Activity_FindTreasureStep> {
public:
    void setData(const activity_th_cell_tabledata&);

private:
    BoundList<Node> news{*this, "news%d", 1, 7};
    BIND(Node, spStart, spEnd)
    BIND(Label, step)
};

void nameFind(Label&, const ItemTableData&, int count);    // "Training Book x2", in the colour of its quality

// The player's own figure, in the place of what stood there. Null when it has no picture.
Sprite* placeLord(Node& at);
