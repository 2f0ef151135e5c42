// Steps that open dialogs whose openers take more than numbers and texts.
#include "Classes/GameMain/kit/Guide/GuideLayers.h"
#include "Classes/GameMain/kit/Guide/GuidePlot.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/public/StaticData/MallTables.h"
#include "platform/PlayScript.h"

using namespace play;

// The consume tip with the question of this kind. Nobody hears the answer.
static void ask(const Words& w) {
    pay({.kind = ConsumeTipsType(int(w.number(0))), .amount = int64_t(w.number(1, 0))});
    wait(rest);
}

static void notice(const Words& w) {
    mainScene().enterCommonConsumeTips1(int(w.number(0)), nullptr, w.count() > 1 ? w.text(1) : "");
    wait(rest);
}

// The exchange pop-up for an entry that is in no shop.
static void exchange(const Words& w) {
    ExchangeTableData entry;
    entry.shop = entry.count = 1;
    entry.itemId = int(w.number(0));
    entry.costItemId = int(w.number(1));
    entry.price = int(w.number(2));
    mainScene().enterPvpExchangeBuy(&entry, 0, true);
    wait(rest);
}

static void showAsInTheTutorial(GuideCallBack* overlay) {
    GameMainScene::scene()->addChild(overlay, 0, GuideCallBack::Dialogue);
    wait(rest);
}
static void speech(const Words& w) { showAsInTheTutorial(GuidePlot::create(int(w.number(0)))); }
static void present(const Words& w) { showAsInTheTutorial(GuideShowHeroLayer::create(int(w.number(0)))); }

static const Steps steps{
    {"ask", "KIND [AMOUNT]", ask}, {"notice", "KIND [HEROES]", notice}, {"exchange", "ITEM CURRENCY PRICE", exchange},
    {"speech", "PLOT", speech},    {"present", "HERO", present},
};
