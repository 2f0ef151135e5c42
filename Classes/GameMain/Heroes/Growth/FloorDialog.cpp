// The floors of stars and awakening as dialogs of their own. No button leads here.
#include "Classes/GameMain/Heroes/Growth/GrowthFloor.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/scene/GameMainScene.h"

// One layout holds both floors, and show leaves one of them visible.
class HeroFloorDialog : public Screen<HeroFloorDialog, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("close", &Self::dismiss); }

    void show(const Bound<Node>& floor, int64_t hero) {
        // Addresses are compared here, so the argument must be this dialog's own member; a copy
        // would hide both floors.
        stars->setVisible(&floor == &stars);
        awakening->setVisible(&floor == &awakening);
        // The floors are bound as plain nodes, hence the cast. A node that is no GrowthFloor is
        // shown without a hero.
        if (auto* shown = dynamic_cast<GrowthFloor*>(floor.get())) shown->setShowByUUID(hero);
        setVisible(true);
    }

    BIND(Node, stars, awakening)
};
SCREEN(HeroFloorDialog)

void GameMainScene::enterStarUpLayer(int64_t hero) {
    // Checked before the pop, so an unknown hero opens no dialog.
    if (!Role::self()->getHeroByUUID(hero)) return;
    if (auto* s = pop<HeroFloorDialog>(1)) {
        s->setCheeckState();
        s->show(s->stars, hero);
    }
}

void GameMainScene::enterAwakeLayer(int64_t hero) {
    if (!Role::self()->getHeroByUUID(hero)) return;
    if (auto* s = pop<HeroFloorDialog>(1)) {
        s->setOperatorState();
        s->show(s->awakening, hero);
    }
}
