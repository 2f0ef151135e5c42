// What a box for stars holds.
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/RewardCell.h"
#include "Classes/public/StaticData/ItemTables.h"

// Lists the contents of one drop in a popup, one cell for each reward with its icon, name, count
// and description. enterNewPvePreview fetches the popup and hands the drop's id to setData, which
// fills the list through show.
class PveNewGoodCheckInfo : public Screen<PveNewGoodCheckInfo> {
public:
    void show(const RewardItem& reward) {
        const ItemTableData* item = itemOf(reward);
        if (!item) return;
        initItemIconWithID(*icon, item->id);
        name->setString(item->name);
        num->setString("%d", reward.count);
        desc->setString(item->description);
    }

private:
    BIND(Sprite, icon)
    BIND(Label, name, num, desc)
};
SCREEN(PveNewGoodCheckInfo)

class PveNewGoodCheck : public Screen<PveNewGoodCheck, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("closeHandler", &Self::dismiss); }
    void setData(int dropId) {
        std::vector<RewardItem> things = drops(dropId);
        // Rewards without a known item are taken out first, since show returns early for them and
        // would leave a cell with nothing filled in.
        std::erase_if(things, [](const RewardItem& reward) { return !itemOf(reward); });
        fillList<PveNewGoodCheckInfo>(*list, things, &PveNewGoodCheckInfo::show);
    }

private:
    BIND(NewScrollViewV2, list)
};
SCREEN(PveNewGoodCheck)

void GameMainScene::enterNewPvePreview(int dropId) {
    if (auto* s = pop<PveNewGoodCheck>(1)) {
        s->setVisible(true);
        s->setData(dropId);
    }
}
