/*
 * Fills one cell of the hunt from its table row, and offers two helpers: one writes an item's name
 * and count in the colour of its quality, the other puts the player's figure into a node.
 */
#include "Classes/GameMain/Activity/Hunt/Activity_FindTreasureStep.h"

#include "Classes/Core/role/RoleMansion.h"
#include "Classes/GameMain/Activity/Hunt/hunt.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/public/StaticData/ItemTables.h"

SCREEN(Activity_FindTreasureStep)

void Activity_FindTreasureStep::setData(const activity_th_cell_tabledata& cell) {
    constexpr int start = 1, end = 20;
    step->setString("%d", cell.cellNumber);
    step->setVisible(cell.cellType != hunt::Blank);
    // Kinds count from 1 and the list from 0: a Box (2) shows news[1], and Nothing (0) shows none.
    for (int i = 0; i < news.size(); ++i) news[i]->setVisible(cell.cellType == i + 1);
    spStart->setVisible(cell.cellNumber == start);
    spEnd->setVisible(cell.cellNumber == end);
}

void nameFind(Label& label, const ItemTableData& item, int count) {
    label.setString("%s x%d", item.name, count);
    label.setColor(getItemColorByQuality(item.quality));
}

Sprite* placeLord(Node& at) {
    // Clearing comes first, so a missing table row or picture leaves the node empty.
    at.removeAllChildren();
    const ItemTableData* master = ItemTableData::getById(role<RoleMansion>().chosenMaster);
    Sprite* figure = master ? Sprite::create(master->icon) : nullptr;
    if (figure) at.addChild(figure);
    return figure;
}
