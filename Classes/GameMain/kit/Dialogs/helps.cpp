// The helps of the lucky run, of the money that goes home, and of the collection of divine weapons.
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/public/names/EventType.h"

struct LuckyRunHelp : Help<LuckyRunHelp> {};
SCREEN(LuckyRunHelp)

struct MoneyGoHomeHelp : Help<MoneyGoHomeHelp> {};
SCREEN(MoneyGoHomeHelp)

struct SuperWeaponCollectHelp : Help<SuperWeaponCollectHelp> {};
SCREEN(SuperWeaponCollectHelp)

void GameMainScene::OpenLuckyRunHelp() {
    if (auto* s = pop<LuckyRunHelp>(2, 147)) s->setVisible(true);
}

void GameMainScene::enterMoneyHelp() {
    if (!activityOpen(EventType::MoneyGoHome)) return;
    if (auto* s = pop<MoneyGoHomeHelp>(1)) s->setVisible(true);
}

void GameMainScene::OpenSuperWeaponCollectHelp() {
    if (auto* s = pop<SuperWeaponCollectHelp>(2, 149)) s->setVisible(true);
}
