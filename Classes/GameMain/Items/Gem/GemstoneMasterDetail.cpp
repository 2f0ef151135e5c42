// What the levels of all set gems together give, step by step, and the help of the gems' page.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/ItemTables.h"

// Shows one level of the gem master next to the one after it. The arrows only page through the
// table; the level the role has really reached is not changed by them.
class GemstoneMasterDetail : public Screen<GemstoneMasterDetail, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("closeSelector", &Self::close, "close")
            .click("leftBtnSelector", &Self::turn, "leftBtn", -1)
            .click("rightBtnSelector", &Self::turn, "rightBtn", 1);
    }
    void initWithData(int level);

private:
    struct Step {
        Bound<Label> level, need, values[4];
        void show(const GemMasterTableData&);
    };
    void close() { dismiss(); }
    // A step past either end does nothing, because initWithData returns before it changes level_
    // when the table has no such row.
    void turn(int by) { initWithData(level_ + by); }

    int level_ = 0;
    Step now_{{*this, "masterLv1"},
              {*this, "conditionLv1"},
              {{*this, "attack1"}, {*this, "defend1"}, {*this, "blood1"}, {*this, "speed1"}}};
    Step next_{{*this, "masterLv2"},
               {*this, "conditionLv2"},
               {{*this, "attack2"}, {*this, "defend2"}, {*this, "blood2"}, {*this, "speed2"}}};
    BIND(Label, gemStoneLv)
    BIND(Node, masterUpgradeInfo, masterUpgradeMax, leftBtn, rightBtn)
};
SCREEN(GemstoneMasterDetail)

struct GemstoneMainHelp : Help<GemstoneMainHelp> {
    GemstoneMainHelp() { m_bPopAction = false; }
};
SCREEN(GemstoneMainHelp)

// Its text.
class GemstoneMainHelpWords : public Screen<GemstoneMainHelpWords> {};
SCREEN(GemstoneMainHelpWords)

void GameMainScene::enterGemMaster(int level) {
    if (auto* s = showLocked<GemstoneMasterDetail>(1)) s->initWithData(level);
}

void GameMainScene::enterGemMainUIHelpLayer() { showLocked<GemstoneMainHelp>(1); }

void GemstoneMasterDetail::Step::show(const GemMasterTableData& master) {
    level->setString("%d", master.id);
    need->setString("%d", master.need);
    // Goes by the position in the list, not by the kind as GemstoneMainUi::updateGemMaster does,
    // so the order of the labels in now_ and next_ has to match the order of the attributes. The
    // smaller size bounds the loop; labels beyond a shorter list keep their text.
    for (size_t i = 0; i < std::min(std::size(values), master.attributes.size()); ++i)
        values[i]->setString("%d", master.attributes[i].value);
}

void GemstoneMasterDetail::initWithData(int level) {
    const GemMasterTableData *master = GemMasterTableData::getById(level), *next = GemMasterTableData::getById(level + 1);
    if (!master) return;
    level_ = level;
    // An arrow shows only if the table has a row on that side; at level 1 this asks for level 0.
    leftBtn->setVisible(GemMasterTableData::getById(level - 1));
    rightBtn->setVisible(next);
    masterUpgradeInfo->setVisible(next);
    masterUpgradeMax->setVisible(!next);
    now_.show(*master);
    if (next) next_.show(*next);
    // The sum of the role's own gems, the same on whatever level is being looked at.
    gemStoneLv->setString("%d", Role::self()->bag.GetAllGemLevel());
}
