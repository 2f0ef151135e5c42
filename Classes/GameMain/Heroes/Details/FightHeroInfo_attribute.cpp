// The dialog with all values of a hero, and with how he fights as a tower.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Heroes/Details/AttributeSheet.h"
#include "Classes/GameMain/Heroes/Details/HeroTexts.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/public/Hero.h"
#include "Classes/public/StaticData/HeroTable.h"

// The sheet and the tower part must describe the same hero, so both setters fill the two together:
// one from an owned hero with his present values, the other from a table row with those of the
// first level.
class FightHeroInfo_attribute : public Screen<FightHeroInfo_attribute, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("closeBtnClick", &Self::dismiss, "closeBtn"); }

    void setData(const Hero& hero) {
        sheet->showInPopUp(hero);
        job->setData(hero.info.itemId);
    }
    void setdefaultData(const HeroTableData& row) {
        sheet->showOfTable(row);
        job->setData(row.id);
    }

private:
    void loaded() override { setOperatorState(); }

    BIND(AttributeSheet, sheet)
    BIND(FightHeroDetail7, job)
};
SCREEN(FightHeroInfo_attribute)

void GameMainScene::enterFightHeroAttribute(int64_t uuid) {
    const Hero* hero = Role::self()->getHeroByUUID(uuid);
    // Both the hero and his table row must exist; otherwise no dialog is popped, rather than an
    // empty one.
    if (auto* s = hero && hero->row ? pop<FightHeroInfo_attribute>(1) : nullptr) {
        s->setData(*hero);
        s->setVisible(true);
    }
}

void GameMainScene::enterFarmousHeroAttribute(int heroId) {
    const HeroTableData* row = HeroTableData::getById(heroId);
    // The row is checked before popping, as setdefaultData takes it by reference. This one goes to
    // layer 2, that of an owned hero to layer 1.
    if (auto* s = row ? pop<FightHeroInfo_attribute>(2) : nullptr) {
        s->setdefaultData(*row);
        s->setVisible(true);
    }
}
