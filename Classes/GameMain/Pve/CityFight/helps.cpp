// What the city fights explain.
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Screen.h"

// These types are empty on purpose: each gives Help and SCREEN a type of its own, and so its own
// layout.
struct PveNewCityHelp : Help<PveNewCityHelp> {};    // the ten cities
SCREEN(PveNewCityHelp)
struct PveDailyHelp : Help<PveDailyHelp> {};    // the cities of the day
SCREEN(PveDailyHelp)
struct PveNewHelp : Help<PveNewHelp> {};    // the line-up
SCREEN(PveNewHelp)
struct PveNewRankHelp : Help<PveNewRankHelp> {};
SCREEN(PveNewRankHelp)
struct PveDailyRankHelp : Help<PveDailyRankHelp> {};
SCREEN(PveDailyRankHelp)

template<class S> static void openHelp(int layer, int mark) {
    // pop can give nothing, hence the test before the page is made visible.
    if (auto* s = mainScene().pop<S>(layer, mark)) s->setVisible(true);
}
void GameMainScene::OpenNewPveCityHelp() { openHelp<PveNewCityHelp>(2, 1045); }
void GameMainScene::OpenPveDailyHelp() { openHelp<PveDailyHelp>(2, 1047); }
void GameMainScene::OpenNewPveBuZhenHelp() { openHelp<PveNewHelp>(2, 1042); }
// Both line-ups share PveNewHelp and differ only in the mark, 1042 there and 145 here, so a change
// to that page shows in both fights.
void GameMainScene::OpenFightPveBuZhenHelp() { openHelp<PveNewHelp>(2, 145); }
void GameMainScene::OpenPveNewRankHelp() { openHelp<PveNewRankHelp>(1, 137); }
void GameMainScene::enterPvpeDailyRankHelp() { openHelp<PveDailyRankHelp>(2, 1033); }
