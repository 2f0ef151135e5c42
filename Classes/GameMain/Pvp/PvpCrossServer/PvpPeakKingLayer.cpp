// The champion of the last final ladder, whom everybody may worship once a day.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/GameMain/Pvp/PvpCrossServer/crossserver.h"
#include "Classes/GameMain/kit/Items/sources.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Player.h"
#include "Classes/GameMain/scene/messages/Pvp.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/CrossLadderTables.h"
#include "protocol/crossscore.h"
#include "protocol/finalladder.h"

// Shows the champion, or a page without one, and lets the player worship him. A reply from the
// server fills the page through setData. The worship button opens the dialog PvpPeakRespect, which
// takes costs and gains from CrossWorshipTableData and sends the level chosen. When the server
// agrees, the dialog broadcasts championWorshipped; the page then locks its button and counts one
// more by itself, without asking for the champion again. A new day unlocks the button.
class PvpPeakKingLayer : public Screen<PvpPeakKingLayer> {
public:
    static void describe(Spec& s) {
        s.click("menuCallbackWorship", &Self::menuCallbackWorship, "miWorship")
            .click("ShopBtnClick", &Self::ShopBtnClick, "ShopBtn")
            .click("menuCallbackBack", &Self::menuCallbackBack, "miBack")
            .hear(championWorshipped, &Self::worshipped)
            .hear(dayChanged, &Self::allowWorship);
    }
    void setData(const STRUCT_NCS_ROLE_CROSS_FINAL_ASKLASTCHAMPION_RTN&);

private:
    void showCount(int count);
    // The visible node serves as the record of whether there is a champion: on a page without one,
    // a new day must not unlock the button.
    void allowWorship() { miWorship->setEnabled(nodeChampion->isVisible()); }
    void worshipped();
    void menuCallbackWorship() { mainScene().enterPvpPeakRespect(); }
    void ShopBtnClick();
    void menuCallbackBack() { mainScene().enterContestPvpChooseLayer(); }

    // The number behind the label, kept because the label holds a finished sentence and
    // worshipped() has to count on from it.
    int count_ = 0;
    BIND(Node, NodeQ1, NodeKing1, NodeTitle1, nodeChampion, nodeNoChampion)
    BIND(Label, lblChampionName, lblChampionSvr, lblWorshipCount)
    BIND(MenuItem, miWorship)
};
SCREEN(PvpPeakKingLayer)

void GameMainScene::enterPvpPeakKingLayer(const STRUCT_NCS_ROLE_CROSS_FINAL_ASKLASTCHAMPION_RTN& champion) {
    if (auto* s = page<PvpPeakKingLayer>()) {
        s->setVisible(true);
        s->setData(champion);
    }
}

void PvpPeakKingLayer::setData(const STRUCT_NCS_ROLE_CROSS_FINAL_ASKLASTCHAMPION_RTN& champion) {
    const bool some = champion.hasChampion;
    nodeChampion->setVisible(some);
    nodeNoChampion->setVisible(!some);
    lblChampionName->setString(some ? champion.name : "???");
    // Blanked first, so that no server name stands there when there is no champion; showZone below
    // fills it otherwise.
    lblChampionSvr->setString(" ");
    showCount(some ? champion.worshipTotal : 0);
    // Takes both a champion and a worship left today. From here on the button follows the
    // broadcasts until the next reply.
    miWorship->setEnabled(some && champion.worshipsLeft > 0);
    // Zone, figure and title are meaningless without a champion, so they are not drawn.
    if (!some) return;
    crossServer::showZone(*lblChampionSvr, champion.zoneId);
    showRoleSpineByHeadId(NodeQ1.get(), NodeKing1.get(), champion.headId);
    showTitleById(*NodeTitle1, champion.titleId);
}

void PvpPeakKingLayer::showCount(int count) {
    count_ = count;
    lblWorshipCount->setString(textOf("PVPCS_WORSHIP_TOTAL_COUNT", count));
}

void PvpPeakKingLayer::worshipped() {
    miWorship->setEnabled(false);
    // Counts from 41 to 42, but stays at INT32_MAX, where one more would overflow.
    showCount(count_ < INT32_MAX ? count_ + 1 : count_);
}

void PvpPeakKingLayer::ShopBtnClick() {
    constexpr int peakShop = 8;
    mainScene().enterShopLayer(peakShop);
    role<RoleScreens>().returnTarget = ToPeak;
}

// ---- Three ways to worship, each dearer than the last

class PvpPeakRespect : public Screen<PvpPeakRespect, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        // Binds menuCallbackLv1 to menuCallbackLv3 to one handler, which gets the number as its
        // level. The same number is the id in the table.
        s.clickEach("menuCallbackLv%d", 1, 3, &Self::sureWorship)
            .click("menuCallbackClose", &Self::menuCallbackClose)
            .reply(&Self::answered);
    }

private:
    void loaded() override;
    void sureWorship(int level);
    void menuCallbackClose() { dismiss(); }
    // The request comes back along with the reply, so the dialog need not remember which level was
    // tapped.
    void answered(const STRUCT_NCS_ROLE_PVPCS_WORSHIP_RESPONSE&, const STRUCT_NCS_ROLE_PVPCS_WORSHIP_REQUEST& asked);

    BoundList<Label> lblCost{*this, "lblCost%d", 1, 3}, lblAdd{*this, "lblAdd%d", 1, 3};
};
SCREEN(PvpPeakRespect)

void GameMainScene::enterPvpPeakRespect() {
    if (auto* s = pop<PvpPeakRespect>(1, 119)) s->setVisible(true);
}

void PvpPeakRespect::loaded() {
    setOperatorState();
    for (const auto& [level, row] : CrossWorshipTableData::dataMap) {
        // Levels start at 1 and the label lists at 0: level 1 goes to index 0, which is lblCost1.
        // The table must therefore keep to the levels 1 to 3, for which there are labels.
        lblCost[level - 1]->setString("%d", row->cost);
        lblAdd[level - 1]->setString(textOf("PVPCS_WORSHIP_ADD", row->gain));
    }
}

void PvpPeakRespect::sureWorship(int level) {
    const CrossWorshipTableData* row = CrossWorshipTableData::getById(level);
    // An unknown level, or a purse below the cost, sends nothing and leaves the dialog open for
    // another choice.
    if (row && holds(RV_YUANBAO, row->cost, "FAMILY_MAIL_JINBIBUZU"))
        request(STRUCT_NCS_ROLE_PVPCS_WORSHIP_REQUEST{level}, {.wait = true, .once = true});
}

void PvpPeakRespect::answered(const STRUCT_NCS_ROLE_PVPCS_WORSHIP_RESPONSE& r,
                              const STRUCT_NCS_ROLE_PVPCS_WORSHIP_REQUEST& asked) {
    // The gain shown is that of the table for the level asked for. If the row is missing, the
    // message names 0.
    const CrossWorshipTableData* row = CrossWorshipTableData::getById(asked.level);
    if (r.success) toast("PVPCS_SCORE_FIGHT_WORSHIP", row ? row->gain : 0);
    else toast("PVPCS_WORSHIP_FAILED");
    dismiss();
    // Sent after a success alone. A failed attempt closes the dialog too, but leaves the button of
    // the page unlocked and its count unchanged.
    if (r.success) broadcast(championWorshipped);
}
