/*
 * Checks where fillNode puts reward cells in a box: centred, in rows, and with none left from the
 * call before.
 */
#include "Classes/GameMain/widgets/RewardCell.h"
#include "Classes/public/names/DropKind.h"
#include "tests/ui/Ui.h"

TEST_F(Ui, RewardsStandInAGrid) {
    row<ItemTableData>(7);
    row<ItemQualityColorTableData>(1);
    Node& box = *Node::create();
    box.setContentSize({700, 400});
    scene->addChild(&box);
    const auto places = [&](int count, float scale) {
        fillNode(box, std::vector<RewardItem>(size_t(count), {.kind = DropKind::Item, .id = 7}), scale);
        std::string text;
        for (const auto& cell : box.getChildren()) text += format("%.0f,%.0f ", cell->getPositionX(), cell->getPositionY());
        return text;
    };
    // Cells are 120 x 150; all gaps are 10.
    EXPECT_EQ(places(3, 1), "160,125 290,125 420,125 ");
    // Five cells of 60 and four gaps make 340, so a row starts at (700 - 340) / 2 = 180. The rows
    // are 150 + 10 = 160 apart, as if unscaled.
    EXPECT_EQ(places(6, 0.5f), "180,45 250,45 320,45 390,45 460,45 180,205 ");    // the rows keep their distance
    EXPECT_EQ(places(0, 1), "");
}
