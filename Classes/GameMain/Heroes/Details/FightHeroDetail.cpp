/*
 * Opens the dialog only for a uuid found among the player's heroes, then hands that uuid to both
 * embedded pages, which take it from there.
 */
#include "Classes/GameMain/Heroes/Details/FightHeroDetail.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/scene/GameMainScene.h"

SCREEN(FightHeroDetail)

void GameMainScene::enterFightHeroDetail(int64_t hero) {
    if (auto* s = Role::self()->getHeroByUUID(hero) ? pop<FightHeroDetail>(1, 1) : nullptr) {
        s->setData(hero);
        s->setVisible(true);
    }
}

void FightHeroDetail::setData(int64_t uuid) {
    heroDetail1->setData(uuid, true);
    heroDetail3->setData(uuid);
}
