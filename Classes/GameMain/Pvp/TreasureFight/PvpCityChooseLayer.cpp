// The entrance of the raids: the maps, the tokens, the strongest treasure of the server, and the ways to all other treasures.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Pvp/TreasureFight/BaoWuPowerful.h"
#include "Classes/GameMain/Pvp/TreasureFight/treasureraid.h"
#include "Classes/GameMain/kit/Guide/GuideLayers.h"
#include "Classes/GameMain/kit/Guide/GuideMark.h"
#include "Classes/GameMain/scene/calls/Pvp.h"
#include "Classes/GameMain/scene/messages/Shop.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/RaidTables.h"
#include "Classes/public/names/Building.h"
#include "Classes/public/names/Page.h"
#include "protocol/mall.h"

// Shows the way into the raids, with the strongest treasure and the token counts. Opening starts
// with a request: enterPvpCityChooseLayer only asks for the treasure, and openPvpCityChooseLayer
// builds the page from the reply. It hands the reply to the treasure cell first, then show() fills
// the token labels and offers the introduction. A tap on a map goes through the level check in
// enterMap before the map's data is asked for. The token labels are drawn again whenever
// mallChanged is heard.
class PvpCityChooseLayer : public Screen<PvpCityChooseLayer> {
public:
    static void describe(Spec& s) {
        // The number that closes each of these four rows is the map id that enterMap receives.
        s.click("menuCallbackChangAn", &Self::enterMap, "miChangAn", 1)
            .click("menuCallbackZhongyuan", &Self::enterMap, "miZhongyuan", 2)
            .click("menuCallbackMap3", &Self::enterMap, "miMap3", 3)
            .click("menuCallbackMap4", &Self::enterMap, "miMap4", 4)
            .click("menuCallbackBack", &Self::menuCallbackBack)
            .click("menuCallbackHelp", &Self::menuCallbackHelp)
            .click("menuCallbackTreasureRoute", &Self::menuCallbackTreasureRoute)
            .click("menuCallbackBestTreasure", &Self::menuCallbackBestTreasure)
            .click("menuCallbackMyTreasure", &Self::menuCallbackMyTreasure)
            .hear(mallChanged, &Self::showTokens);
    }
    void setData(const STRUCT_NCS_GET_ZUIQIANGBAOWU_RESPONSE& r) { BaoWuPowerfulCCB->setData(r); }
    void show();
    void enterMap(int map);

private:
    void loaded() override;
    void showTokens();
    void menuCallbackBack() { mainScene().enterContestPvpChooseLayer(); }
    void menuCallbackHelp() { mainScene().enterPvpCityHelp(); }
    void menuCallbackTreasureRoute() { mainScene().enterBaoWuMysteryLayer(); }
    void menuCallbackBestTreasure() { mainScene().enterBaoWuPowerful(); }
    void menuCallbackMyTreasure();

    BIND(Label, CZLNum, BuyTimes)
    BIND(MenuItem, miChangAn, miMap3, miMap4)
    BIND(Node, NodeSpine_door)
    BIND(BaoWuPowerful, BaoWuPowerfulCCB)
};
SCREEN(PvpCityChooseLayer)

void GameMainScene::enterPvpCityChooseLayer() { NCAskBestBaoWu(); }    // it opens with the answer

void GameMainScene::openPvpCityChooseLayer(const STRUCT_NCS_GET_ZUIQIANGBAOWU_RESPONSE& reply) {
    // The same reply also serves BaoWuPowerful: while that is shown it takes the data, and the
    // page is neither switched nor refilled.
    if (auto* popUp = shownScreen<BaoWuPowerful>()) return popUp->setData(reply);
    if (auto* s = page<PvpCityChooseLayer>()) {
        setCurrentLayerState(Page::RaidChoice);
        s->setVisible(true);
        s->setData(reply);
        s->show();
        showBar(true);
    }
}

// The entrance may still be on its way: its answer comes first.
void calls::enterRaidMap(int map) {
    // Unlike enterMap this gives no message: an unknown map or too low a level ends quietly here.
    // A level equal to the row's is enough.
    const TreasureFightTableData* row = TreasureFightTableData::getById(map);
    if (row && Role::self()->GetRoleValue(RV_LEVEL) >= row->level) mainScene().NCAskDuoBaoZhangData(map);
}

void PvpCityChooseLayer::loaded() {
    // These two are wired in describe like the others, but hidden here, so they can't be tapped.
    miMap3->setVisible(false);
    miMap4->setVisible(false);
    BaoWuPowerfulCCB->embed();
    for (const int light : {331, 332}) addFigure(*NodeSpine_door, light);
}

void PvpCityChooseLayer::show() {
    showTokens();
    const auto point = [](Self* s) { pointAt(*s->miChangAn); };
    showIntroductionOnce("PvpCityChooseLayerIntrPic", "newHandUI/instruction/intrPic_baowu1.png", {this, point});
}

void PvpCityChooseLayer::showTokens() {
    CZLNum->setString("%d/%d", tokensHeld(), raid::tokensADay);
    // Without a daily limit there is no number worth showing, so the label stays empty. With a
    // limit of 5 and 2 bought today it reads "3/5": what is left, then the limit.
    if (tokensForSale() == endless) BuyTimes->setString("");
    else BuyTimes->setString("%d/%d", tokensOnSale(), tokensForSale());
}

void PvpCityChooseLayer::enterMap(int map) {
    const TreasureFightTableData* row = TreasureFightTableData::getById(map);
    // The row's level is the lowest that gets in: if it is 30, a role of level 29 gets the toast
    // with the level and the map's name, and one of level 30 goes on to the request.
    if (row && Role::self()->GetRoleValue(RV_LEVEL) < row->level) return toast("DUOBAO_KAIQI", row->level, row->name);
    mainScene().NCAskDuoBaoZhangData(map);
}

void PvpCityChooseLayer::menuCallbackMyTreasure() {
    if (functionOpen(Building::Treasures)) mainScene().selectBaowuBag();
}
