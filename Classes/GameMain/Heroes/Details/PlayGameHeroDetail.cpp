// One of the player's heroes in brief: his card, what it says, and his bonds. Growth screens show it at a tap on the hero.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Heroes/Details/HeroPages.h"
#include "Classes/GameMain/Heroes/Details/HeroTexts.h"
#include "Classes/GameMain/Heroes/Details/RelationRows.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/public/Hero.h"
#include "Classes/public/StaticData/HeroTable.h"

class PlayGameHeroDetail : public Screen<PlayGameHeroDetail, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("guanbi", &Self::dismiss); }
    void show(int heroId, const Hero& owned);

private:
    void loaded() override { setOperatorState(); }

    BIND(NewScrollViewV2, wjxiangqing)
};
SCREEN(PlayGameHeroDetail)

void GameMainScene::enterCaiQuanHeroDetail(int heroId) {
    const Hero* owned = Role::self()->getHeroByUUID(Role::self()->getUUIDbyStaticId(heroId));
    // Checked before the dialog is opened, so that no empty one appears, and because show() reads
    // owned.row without asking again.
    if (!owned || !owned->row) return;
    if (auto* s = pop<PlayGameHeroDetail>(1, 48)) {
        s->show(heroId, *owned);
        s->setVisible(true);
    }
}

void PlayGameHeroDetail::show(int heroId, const Hero& owned) {
    // Empties the list first, so that a second call replaces the rows instead of adding to them.
    wjxiangqing->clearItem();
    addCell<FightHeroDetail2>(*wjxiangqing).setStaticData(heroId);
    addCell<FightHeroDetail4>(*wjxiangqing).setData(heroId);
    // The bonds are looked up under the base hero, which variants share, while the two cells above
    // use the id that was asked for.
    for (Node* row : relationRows(owned.row->baseHero, &owned)) wjxiangqing->addItem(row);
    // Comes last, because the text cell has grown while it was filled and the rows are placed by
    // their final heights.
    wjxiangqing->align({});
}
