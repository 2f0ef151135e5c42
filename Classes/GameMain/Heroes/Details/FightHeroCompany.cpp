// The bonds of the whole line-up, and which of them work. Its tabs list the line-up's heroes of one type instead.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/Hero.h"
#include "Classes/public/HeroRules.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/PlayerTables.h"

// The hero whose bonds follow.
class HeroAssRelationCCB : public Screen<HeroAssRelationCCB> {
public:
    void setShow(const Hero& hero) {
        HeroName->setString(hero.itemRow ? hero.itemRow->name : "");
        HeroProIcon->initWithFile(HeroJobManager::getHeroJobIcon(hero.info.itemId));
    }

private:
    BIND(Label, HeroName)
    BIND(Sprite, HeroProIcon)
};
SCREEN(HeroAssRelationCCB)

// One of them.
class HeroAssRelationCCB1 : public Screen<HeroAssRelationCCB1> {
public:
    void setData(bool active, const RelationTableData& row, const Hero& hero) {
        NodeActive1->setVisible(active);
        openLimit1->setVisible(!active);
        // A bond can be idle for two reasons: his level is below the row's, which names the level
        // to reach, or the level is enough and something else is lacking. The text is set for a
        // working bond too, where the label is hidden.
        openLimit1->setString(hero.info.level < row.level ? textOf("UNLOCK_JIBAN", row.level) : textOf("LOCK_BUT_NOT_JIBAN"));
        lblCompany1->setString(textOf("HERO_ASSRELATION_DES", row.name, row.description));
        lblCompanyaAtt1->setString(row.briefBonus);
        // The bonus stands 5 to the right of the description, so this has to follow the
        // description's setString, which gives the label its width.
        lblCompanyaAtt1->setPositionX(lblCompany1->getPositionX() + lblCompany1->getContentSize().width + 5);
    }

private:
    BIND(Node, NodeActive1)
    BIND(Label, lblCompany1, lblCompanyaAtt1, openLimit1)
};
SCREEN(HeroAssRelationCCB1)

class FightHeroCompany : public Screen<FightHeroCompany, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        // The last value in the tab lines is the type that setShowByType receives; anyType stands
        // for the whole line-up.
        s.click("TotalBtnClick", &Self::setShowByType, {}, anyType)
            .click("HumanBtnClick", &Self::setShowByType, {}, 0)
            .click("GodBtnClick", &Self::setShowByType, {}, 1)
            .click("GoblinBtnClick", &Self::setShowByType, {}, 2)
            .click("type4BtnClick", &Self::setShowByType, {}, 3)
            .click("closeClick", &Self::dismiss);
    }
    // Draws nothing itself: the list is filled by setShowByType, which belongs to the tabs'
    // clicks.
    void showAll() { tabs->defaultSelect(0, true); }

private:
    // Has to differ from the types 0 to 3 of the other tabs, since setShowByType tests for it
    // before it compares types.
    static constexpr int anyType = 5;

    void loaded() override { setOperatorState(); }
    void setShowByType(int heroType);
    void initShowByData();

    BIND(MenuBiaoQian, tabs)
    BIND(NewScrollViewV2, List)
    BIND(BitmapLabel, lblPower)
    BIND(Label, lblSum)
};
SCREEN(FightHeroCompany)

void GameMainScene::enterFightHeroCompany() {
    if (auto* s = pop<FightHeroCompany>(1)) {
        s->showAll();
        s->setVisible(true);
    }
}

void FightHeroCompany::initShowByData() {
    size_t working = 0;
    List->clearItem();
    for (const Hero* hero : Role::self()->getChosedHeroArray()) {
        // All bonds of the hero are listed, and the active ones only decide how each is drawn.
        // They are compared as pointers, so both lists must point to the same table rows.
        const std::vector<RelationTableData*>& all = relationsOf(hero->info.itemId);
        const std::vector<RelationTableData*> active = hero->getRelation();
        // A hero without bonds gets no heading, as nothing would follow it.
        if (!all.empty()) addCell<HeroAssRelationCCB>(*List).setShow(*hero);
        for (const RelationTableData* row : all)
            addCell<HeroAssRelationCCB1>(*List).setData(std::ranges::count(active, row), *row, *hero);
        // Sums the working bonds over the line-up: heroes with 2, 0 and 3 of them give 5.
        working += active.size();
    }
    List->align({});
    lblSum->setString("%d", working);
    lblPower->setString("%d", Role::self()->getRelationFightPointAttr());
}

void FightHeroCompany::setShowByType(int heroType) {
    // Only this branch writes the sum and the power. The other tabs leave both labels as they are,
    // since they speak of the whole line-up.
    if (heroType == anyType) return initShowByData();
    List->clearItem();
    // A hero without a table row, or one whose row is kept out of the handbook, appears under none
    // of the types.
    for (const Hero* hero : Role::self()->getChosedHeroArray())
        if (hero->row && hero->row->inHandbook && hero->row->heroType == heroType)
            addCell<HeroAssRelationCCB>(*List).setShow(*hero);
    List->align({});
}
