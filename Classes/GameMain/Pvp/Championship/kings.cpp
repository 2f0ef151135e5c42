// Champions of the championship: the cell of one, the hall with those of past seasons, and their red envelopes.
#include "Classes/Core/role/RoleChampionship.h"
#include "Classes/GameMain/Pvp/Championship/PvpTopBattleKingCCB.h"
#include "Classes/GameMain/Pvp/Championship/championship.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"

using namespace championship;

// ---- A champion

SCREEN(PvpTopBattleKingCCB)

void PvpTopBattleKingCCB::showParts(bool hasChampion) {
    name->setVisible(hasChampion);
    server->setVisible(hasChampion);
    NodeInfo->setVisible(hasChampion);
    NodeNULL->setVisible(!hasChampion);
    // Reads champion_, so whoever calls showParts must set champion_ first. Otherwise the button
    // would go by the champion who was here before.
    redPackBtn->setVisible(hasChampion && !champion_.taken);
}

void PvpTopBattleKingCCB::clearData(int division) {
    constexpr int firstSign = 100;
    champion_ = {};
    showParts(false);
    // The figure of an earlier champion would otherwise stay in a cell that is now empty.
    SpineNode->removeAllChildren();
    QNode->removeAllChildren();
    // Division 1 loops 100, division 4 loops 103.
    loopIn(*NodeTitle, firstSign + division - 1);
}

void PvpTopBattleKingCCB::setData(const CrossZhengBaGuanJunInfoClient& champion) {
    champion_ = champion;
    showParts(true);
    showPlayer(*name, champion.zoneId, champion.name);
    server->setString(champion.guildName.empty() ? textOf("PANGHANGBANG_ZANWU")
                                                 : textOf("PANGHANGBANG_GONGHUI") + champion.guildName);
    showRoleSpineByHeadId(SpineNode.get(), QNode.get(), champion.headId);
}

// askForPlayer drops a role of 0 or less, and answers with a toast if the champion is the player
// himself.
void PvpTopBattleKingCCB::InfoBtnClick() { askForPlayer(champion_.zoneId, champion_.roleId, 1); }
void PvpTopBattleKingCCB::redPackBtnClick() {
    if (champion_.area > 0) mainScene().enterPvpTopBattleRedPack(champion_.area);
}

// ---- The hall

static void askForSeason(int season) {
    // The reply goes to showHall, which fills the whole page again. So a row of the list has
    // nothing more to do than ask.
    mainScene().request(STRUCT_NCS_ROLE_ZHENGBA_HISTORY_REQUEST{.edition = season}, {.wait = true});
}

class PvpTopBattleKingLayerCCB : public Screen<PvpTopBattleKingLayerCCB> {
public:
    static void describe(Spec& s) { s.click("clickSelector", &Self::clickSelector, "click"); }
    void setData(int season, bool enabled);

private:
    void clickSelector() { askForSeason(season_); }

    // Set by setData; a tap on the row asks for this season.
    int season_ = 0;
    BIND(MenuItemImage, click)
    BIND(Label, seasonName)
};
SCREEN(PvpTopBattleKingLayerCCB)

void PvpTopBattleKingLayerCCB::setData(int season, bool enabled) {
    season_ = season;
    seasonName->setString(textOf("PVPTOPBATTLE_KINGLAYER", season));
    click->setEnabled(enabled);
}

class PvpTopBattleKingLayer : public Screen<PvpTopBattleKingLayer> {
public:
    static void describe(Spec& s) {
        s.click("menuCallbackBack", &Self::menuCallbackBack, "miBack")
            .click("selectSeasonClick", &Self::selectSeasonClick, "selectSeason");
    }
    void setData(const STRUCT_NCS_ROLE_ZHENGBA_HISTORY_RESPONSE&);

private:
    void showSeasons(int chosen);
    // Goes by way of the summary request, so the gate opens with fresh data from the server.
    void menuCallbackBack() { mainScene().enterPvpTopBattleLayerReq(); }
    void selectSeasonClick();

    // Nodes King1 to King4 become King[0] to King[3], hence the - 1 where an area is the index.
    BoundList<PvpTopBattleKingCCB> King{*this, "King%d", 1, divisions};
    BIND(NineSlice, Bg_seasonNameList)
    BIND(NewScrollViewV2, gameSeasonList)
    BIND(Sprite, arrow_seasonNameList)
    BIND(Label, seasonName)
};
SCREEN(PvpTopBattleKingLayer)

void GameMainScene::enterPvpTopBattleKingLayer(const STRUCT_NCS_ROLE_ZHENGBA_HISTORY_RESPONSE& reply) {
    if (auto* s = page<PvpTopBattleKingLayer>()) {
        s->setVisible(true);
        s->setData(reply);
    }
}

void PvpTopBattleKingLayer::setData(const STRUCT_NCS_ROLE_ZHENGBA_HISTORY_RESPONSE& r) {
    // The reply may have no champion for some division, so the cells are emptied first. Otherwise
    // one from the season shown before would remain. Champions with an area outside the divisions
    // are skipped below, as they have no cell.
    for (int i = 0; i < divisions; ++i) King[i]->clearData(i + 1);
    for (const CrossZhengBaGuanJunInfoClient& champion : r.champions)
        if (champion.area >= 1 && champion.area <= divisions) King[champion.area - 1]->setData(champion);
    // Edition 0 gets the title of season 1.
    seasonName->setString(textOf("PVPTOPBATTLE_KINGLAYER", r.edition == 0 ? 1 : r.edition));
    Bg_seasonNameList->setVisible(false);
    gameSeasonList->setVisible(false);
    showSeasons(r.edition);
}

// The running one counts once it has its champions. From seven on they can be scrolled.
void PvpTopBattleKingLayer::showSeasons(int chosen) {
    constexpr int mostSeasons = 7;
    constexpr float mostRows = 7.5f;
    // During season 5 this gives 4 rows, and 5 once the status is Resting, or Over or beyond.
    // During the first season it gives 0, and the loop adds nothing.
    const int status = model().status, seasons = model().season - (status >= Over || status == Resting ? 0 : 1);
    // The list is built anew for each reply; without this the rows would pile up.
    gameSeasonList->clearItem();
    Size size;
    for (int season = 1; season <= seasons; ++season) {
        auto& row = addCell<PvpTopBattleKingLayerCCB>(*gameSeasonList);
        // The season on show can't be tapped, as it would just be asked for again.
        row.setData(season, season != chosen);
        size = row.getContentSize();
    }
    gameSeasonList->align({});
    // The background is one row taller than a short list: 6 seasons give 7 rows. With 7 seasons or
    // more it stays at 7.5 rows, whatever their number.
    const float rows = seasons < mostSeasons ? float(seasons + 1) : mostRows;
    Bg_seasonNameList->setContentSize({size.width, size.height * rows});
}

void PvpTopBattleKingLayer::selectSeasonClick() {
    // The background tells whether the list is open. It and the list are switched together, here
    // and in setData.
    const bool open = !Bg_seasonNameList->isVisible();
    // Changing the sign turns the arrow over and keeps its size.
    arrow_seasonNameList->setScaleY(-arrow_seasonNameList->getScaleY());
    gameSeasonList->setVisible(open);
    Bg_seasonNameList->setVisible(open);
}

// ---- His red envelope

class PvpTopBattleKing_redPack : public Screen<PvpTopBattleKing_redPack, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("openBtnClick", &Self::openBtnClick, "openBtn").click("closeBtnClick", &Self::closeBtnClick, "closeBtn");
    }
    void setData(int division) { division_ = division; }

private:
    void loaded() override { setOperatorState(); }
    void openBtnClick();
    void closeBtnClick() { dismiss(); }

    int division_ = 0;
};
SCREEN(PvpTopBattleKing_redPack)

void GameMainScene::enterPvpTopBattleRedPack(int division) {
    if (auto* s = pop<PvpTopBattleKing_redPack>(1)) {
        s->setVisible(true);
        s->setData(division);
    }
}

void PvpTopBattleKing_redPack::openBtnClick() {
    // The pop-up closes without waiting for the reply. When that comes, noteEnvelope marks the
    // envelope as taken and showEnvelope brings up the rewards.
    mainScene().request(STRUCT_NCS_ROLE_ZHENGBA_GET_ENVELOPE_REQUEST{division_}, {.wait = true, .once = true});
    dismiss();
}
