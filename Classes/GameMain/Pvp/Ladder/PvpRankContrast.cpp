// Before a rank fight between servers: the player beside the opponent who was found for him. He may put his heroes in another
// order, fight, or give up. No button leads here.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleMansion.h"
#include "Classes/GameMain/Pvp/Ladder/ladder.h"
#include "Classes/GameMain/kit/Heroes/PVPHeroContrastListItem.h"
#include "Classes/GameMain/kit/Heroes/ZhenFaChange.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Pvp.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/CrossLadderTables.h"
#include "Classes/public/StaticData/MansionTables.h"
#include "Classes/public/names/Page.h"
#include "base/CountOn.h"
#include "protocol/hero.h"
#include "protocol/rankfight.h"

// Sets the player and his opponent side by side and sends his reordering, fight or give-up to the
// server. setData fills both sides from the summary, and updateSelf redraws his own line-up, then
// and again when a swap has been answered. chosen_ links two taps: the first marks a hero, the
// second on another place asks for the swap. setGiveUpTimes has to run before the give-up button
// is used, which relies on giveUps_ and price_.
constexpr int giveUpsADay = 5;

class PvpRankContrast : public Screen<PvpRankContrast, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("gongfengBtnClick", &Self::gongfengBtnClick)
            .click("changeBtnClick", &Self::changeBtnClick)
            .click("menuCallbackClose", &Self::menuCallbackClose)
            .reply(&Self::swapped);
    }
    void setData(const STRUCT_NCS_ROLE_CROSS_RANK_SUMMARY_RESPONSE&);
    void setGiveUpTimes(int used);

private:
    void loaded() override;
    void updateSelf();
    void showLooks();
    void adjustHandler(PVPHeroContrastListItem*);
    void touchLayer() override { choose(0); }    // a tap beside it only ends the choice
    void choose(int place);
    void gongfengBtnClick();
    void changeBtnClick();
    void menuCallbackClose();
    void swapped(const STRUCT_NS_ROLE_HERO_SWAP_FIGHTPOS_RESPONSE&) { updateSelf(); }

    int chosen_ = 0;    // a place of the line-up, from 1
    int giveUps_ = 0, price_ = 0;
    // Both sides carry the same set of nodes, and the opponent's node names end in 1. So the
    // drawing helpers serve either side.
    struct Lord {
        Bound<Label> level, name, score, server, power;
        Bound<Sprite> division;
        Bound<Node> figure;
    };
    Lord own_{{*this, "LV"},     {*this, "Name"},   {*this, "jifen"},     {*this, "lblServer"},
              {*this, "lblZDL"}, {*this, "spRank"}, {*this, "PlayerNode"}};
    Lord rival_{{*this, "LV1"},     {*this, "Name1"},   {*this, "jifen1"},     {*this, "lblServer1"},
                {*this, "lblZDL1"}, {*this, "spRank1"}, {*this, "PlayerNode1"}};
    BoundList<PVPHeroContrastListItem> heroes{*this, "jifang%d", 1, 8};
    BIND(ZhenFaChange, Change)
    BIND(Label, giveuptimes, lblcost, lblfree, myfightpoint)
    BIND(Node, nodecost)
};
SCREEN(PvpRankContrast)

void GameMainScene::enterPvpRankContrast(const STRUCT_NCS_ROLE_CROSS_RANK_SUMMARY_RESPONSE& summary, int giveUps) {
    if (auto* s = pop<PvpRankContrast>(1)) {
        s->setData(summary);
        s->setGiveUpTimes(giveUps);
        s->setVisible(true);
    }
}

void PvpRankContrast::loaded() {
    setOperatorState();
    Change->refreshData();
}

// ---- How it draws itself

static void showFigure(Node& place, int masterId) {
    const MasterTableData* master = MasterTableData::getById(masterId);
    // The old figure goes even when the master is unknown, so the place may end up empty. setData
    // tests for that on the player's own side and draws his head's figure instead.
    place.removeAllChildren();
    if (master) addFigure(place, master->figure);
}

static void showDivision(Sprite& shield, int score) {
    // A score without a division leaves the picture as it was.
    if (const auto* division = RoleAssist::getDuanWeiTableDataByScore(score)) shield.initWithFile(division->icon);
}

void PvpRankContrast::setData(const STRUCT_NCS_ROLE_CROSS_RANK_SUMMARY_RESPONSE& summary) {
    const CrossRankMatchEnemyInfoClient& enemy = summary.enemy;
    rival_.level->setString("%d", enemy.level);
    rival_.name->setString(enemy.name);
    rival_.score->setString("%d", enemy.score);
    rival_.server->setString(enemy.serverName);
    rival_.power->setString(textOf("RANK_LIST_PLAYER_TOTAL_FIGHT_POINT_FORMAT", enemy.power));
    showDivision(*rival_.division, enemy.score);
    showFigure(*rival_.figure, enemy.figureId);

    own_.name->setString(Role::self()->name);
    own_.score->setString("%d", summary.score);
    own_.server->setString(ladder::ownServer());
    showDivision(*own_.division, summary.score);
    showFigure(*own_.figure, role<RoleMansion>().chosenMaster);
    if (own_.figure->getChildren().empty())    // no master yet
        showRoleSpineByHeadId(own_.figure.get(), own_.figure.get(), Role::self()->GetRoleValue(RV_HEAD));
    // Cleared before updateSelf, which ends in showLooks and would otherwise mark a hero from an
    // earlier choice. His own level and power are filled there too.
    chosen_ = 0;
    updateSelf();
}

void PvpRankContrast::updateSelf() {
    const PVP_LIST_INFO lineUp = Role::self()->getPvpListInfo(false);
    // A temporary object fills the eight cells, the level and the fight points from the line-up,
    // and hands the cells their tap handler.
    PVPHeroContrastItem{.cells = heroes, .level = &*own_.level, .fightPoint = &*myfightpoint}.setData(
        lineUp, {this, &Self::adjustHandler});
    own_.power->setString(textOf("RANK_LIST_PLAYER_TOTAL_FIGHT_POINT_FORMAT", lineUp.power));
    showLooks();
}

void PvpRankContrast::showLooks() {
    for (const auto& hero : heroes) {
        // With place 3 chosen, the hero there gets yixuanze and the other seven daixuanze. With 0
        // they return to their default look.
        if (!chosen_) hero->restoreDefault();
        else if (hero->index() == chosen_) hero->yixuanze();
        else hero->daixuanze();
    }
}

void PvpRankContrast::setGiveUpTimes(int used) {
    giveUps_ = used;
    // The table is asked for the coming give-up: after 2 used, for row 3. Without such a row the
    // price is 0, which shows as free while there are give-ups left.
    const CrossRankGiveUpTableData* next = CrossRankGiveUpTableData::getById(plus(used, 1));
    const bool usedUp = used >= giveUpsADay;
    price_ = next ? next->price : 0;
    giveuptimes->setString("%d/%d", leftOf(giveUpsADay, used), giveUpsADay);
    giveuptimes->setVisible(!usedUp);
    // The cost and lblfree exclude each other. lblfree covers both remaining cases, a free give-up
    // and none left today, and its text tells them apart.
    nodecost->setVisible(!usedUp && price_ > 0);
    lblcost->setString("%d", price_);
    lblfree->setVisible(!nodecost->isVisible());
    lblfree->setString(textOf(usedUp ? "ZHENGSHOU_NO_TIMES" : "PVP_RANK_FREE_TIME"));
}

// ---- What each tap does

void PvpRankContrast::choose(int place) {
    chosen_ = place;
    showLooks();
}

void PvpRankContrast::adjustHandler(PVPHeroContrastListItem* hero) {
    // The earlier choice is copied, because choose(0) clears chosen_ before the request needs it.
    // Tapping 2 and then 5 asks to swap those places; tapping 2 twice just ends the choice.
    const int place = hero->index(), first = chosen_;
    if (!first) return choose(place);
    choose(0);
    if (place == first) return;
    request(STRUCT_NC_ROLE_HERO_SWAP_FIGHTPOS_REQUEST{uint8_t(first), uint8_t(place)},
            {.wait = true, .log = "SendData NCS_ROLE_HERO_SWAP_FIGHTPOS Error!"});
}

void PvpRankContrast::changeBtnClick() {
    request(STRUCT_NCS_ROLE_CROSS_RANK_FIGHT_REQUEST{},
            {.wait = true, .once = true, .log = "SendData NCS_ROLE_CROSS_RANK_SUMMARY Error!"});
    // Closes at once, without waiting for the reply to the fight request.
    dismiss();
}

void PvpRankContrast::gongfengBtnClick() {
    // The limit comes before the price, so after five give-ups he hears about the limit and not
    // about missing yuanbao. Unlike the fight button, this one leaves the dialog open.
    if (giveUps_ >= giveUpsADay) return toast("PVP_RANK_GIVEUP_NO_TIMES");
    if (!holds(RV_YUANBAO, price_, "PVP_TOWER_NO_YUANBAO")) return;
    request(STRUCT_NCS_ROLE_CROSS_RANK_GIVEUP_RESPONSE{}, {.log = "SendData NCS_ROLE_CROSS_RANK_SUMMARY Error!"});
}

void PvpRankContrast::menuCallbackClose() { dismiss(); }
