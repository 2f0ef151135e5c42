// A stage of a raid: whom the player fights there, and what that can bring. Once he has won, the buffs of which he takes one.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Pvp/TreasureFight/BuffChoice.h"
#include "Classes/GameMain/Pvp/TreasureFight/PvpCityDropCCB.h"
#include "Classes/GameMain/kit/Dialogs/AssociationBeastTalk.h"
#include "Classes/GameMain/kit/Dialogs/ConsumeTip.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/kit/Items/PvpCityDropCCB1.h"
#include "Classes/GameMain/scene/messages/Shop.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/RaidTables.h"
#include "base/UserDefaults.h"
#include "protocol/mall.h"

// Shows one stage of a raid with one of two faces: the opponent while the stage is not conquered,
// the choice of a buff afterwards. setData notes the city and stage and draws the face; all else
// is read from the shared raidState(), so it has to run before any tap is handled. The taps on
// start, refresh and confirm send requests and change nothing in the raid themselves. The replies
// are stored first, and then setData runs again through enterPvpCityFightChoose or
// refillRaidStage.
constexpr ConsumeTipsType changeBuff = 39;
static const ConsumeKinds questions{{.kind = changeBuff, .group = "RaidQuestions.changeduobaobuff"}};

class PvpCityFightChoose : public Screen<PvpCityFightChoose, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("menuCallbackStart", &Self::menuCallbackStart, "miStart")
            .click("menuCallbackRefresh", &Self::menuCallbackRefresh, "miRefresh")
            .click("menuCallbacksure", &Self::menuCallbacksure)
            .click("menuCallbackSkipFight", &Self::menuCallbackSkipFight)
            .click("menuCallbackClose", &Self::dismiss)
            .hear(mallChanged, &Self::showTokens);
    }
    void setData(int city, int stage);
    bool shows(int city, int stage) const { return city == city_ && stage == stage_; }

private:
    void loaded() override;
    // The stage is looked up at each call, so a tap sees what the last reply stored. It depends on
    // city_ and stage_ being set.
    const raid::Stage& state() const { return raid::stageOf(raidState(), city_, stage_); }
    void showOpponent(const TreasureHero&);
    void setBeforeFight(const TreasureHero&);
    void setAfridFight();
    void showTokens() { CZLNum->setString("%d", tokensHeld()); }

    void menuCallbackStart();
    void menuCallbackRefresh();
    void menuCallbackSkipFight();
    void menuCallbacksure();
    void chooseBuff();

    int city_ = 0, stage_ = 0;
    BIND(Node, nodeFight, nodeBuff, nodeRefreshFree, nodeRefreshBuy, spHero, boss_node, NodeSkip, spSkipFight)
    BIND(Label, lblHero, lblCampName, lblCost, lblFree, CZLNum)
    BIND(Sprite, spType)
    BIND(PvpCityDropCCB, dropnode)
    BIND(PvpCityDropCCB1, difficultyCCB)
    BIND(AssociationBeastTalk, talk)
    BIND(BuffChoice, buffs)
};
SCREEN(PvpCityFightChoose)

void GameMainScene::enterPvpCityFightChoose(int city, int stage) {
    if (auto* s = showLocked<PvpCityFightChoose>(1, 110)) s->setData(city, stage);
}

void refillRaidStage(int cityId, int stage) {
    // A reply can arrive when the player has already opened another stage; that one must not be
    // overwritten.
    if (auto* s = shownScreen<PvpCityFightChoose>(); s && s->shows(cityId, stage)) s->setData(cityId, stage);
}

// ---- How it draws itself

void PvpCityFightChoose::loaded() { role<RoleRaid>().treasureFightSkip = userDefaults().getInt(Role::getIsSkipFight()) != 0; }

void PvpCityFightChoose::setData(int city, int stage) {
    city_ = city;
    stage_ = stage;
    lblCampName->setString(nameOfStage(city, stage));
    spSkipFight->setVisible(role<RoleRaid>().treasureFightSkip);
    const TreasureHero* opponent = raid::opponentOf(raidState(), city, stage);
    if (opponent) showOpponent(*opponent);
    // A lost fight leaves conquered false, so the player sees the opponent again and can retry.
    const bool won = state().conquered;
    nodeFight->setVisible(!won);
    nodeBuff->setVisible(won);
    NodeSkip->setVisible(!won && raidState().canSkip);
    // Hidden first, because setBeforeFight shows it only for an opponent with a saying. Otherwise
    // the words of the previous opponent would stay after a refresh.
    talk->setVisible(false);
    if (won) setAfridFight();
    else if (opponent) setBeforeFight(*opponent);
}

void PvpCityFightChoose::showOpponent(const TreasureHero& opponent) {
    // The rim begins above this difficulty: 4 has none, 5 has it.
    constexpr int rim = 307, worstWithoutRim = 4;
    const HeroTableData* hero = HeroTableData::getById(opponent.heroId);
    if (!hero) return;
    lblHero->setString(hero->name);
    // The pop-up is refilled when an opponent is exchanged, and figures would pile up without
    // this.
    spHero->removeAllChildren();
    addFigure(*spHero, hero->figure);
    spType->initWithFile(hero->jobIcon);
    difficultyCCB->setDifficultyData(opponent.difficulty);
    if (opponent.difficulty > worstWithoutRim) loopIn(*boss_node, rim, "guaji_kuang");
    else boss_node->removeAllChildren();
}

void PvpCityFightChoose::setBeforeFight(const TreasureHero& opponent) {
    showTokens();
    dropnode->setData(opponent.dropId, "");
    if (const auto* say = TreasureFightSayTableData::getById(opponent.sayId)) {
        talk->setVisible(true);
        talk->setSay(say->text);
    }
    const TreasureFightTableData* map = TreasureFightTableData::getById(raidState().zhangId);
    // With 3 free refreshes and 1 used, 2 are left. A negative count is taken as none used, so it
    // can't add free ones.
    const int free = map ? map->freeRefreshes - std::max(raidState().zhang.refreshCount, 0) : 0;
    // With a row for the map exactly one of the two nodes is shown, the free one or the one with
    // the price; without a row neither is.
    nodeRefreshFree->setVisible(map && free > 0);
    nodeRefreshBuy->setVisible(map && free <= 0);
    lblFree->setString("%d", free);
    if (map) lblCost->setString("%d", map->refreshPrice);
}

// The first one is picked, until he has chosen.
void PvpCityFightChoose::setAfridFight() {
    // The buffs have to be filled from the stage before picked() is asked, since a negative answer
    // means that nothing is chosen yet. The choice reaches the server only through
    // menuCallbacksure.
    buffs->show(state());
    if (buffs->picked() < 0) buffs->pick(1);
}

// ---- What each tap does

void PvpCityFightChoose::menuCallbackStart() {
    if (!bagRoom(0)) return;
    // A stage that was fought and lost can be tried again without a token in hand; only the first
    // fight there needs one.
    if (state().fought || tokensHeld() > 0) mainScene().NCAskDuoBaoFight(raidState().zhangId, city_, stage_, false);
    else mainScene().enterPvpCityNeedCZL();
}

void PvpCityFightChoose::menuCallbackRefresh() {
    const TreasureFightTableData* map = TreasureFightTableData::getById(raidState().zhangId);
    if (!map) return;
    // The count is the number of refreshes already used, so with 3 free ones the counts 0 to 2 are
    // free, and from 3 on the player must hold the price.
    const bool free = raidState().zhang.refreshCount < map->freeRefreshes;
    if (free || holds(RV_YUANBAO, map->refreshPrice))
        mainScene().NCAskDuoBaoChangeHero(raidState().zhangId, city_, stage_, false);
}

void PvpCityFightChoose::menuCallbackSkipFight() {
    // A reference into the role's data, so the flip counts at once for the next fight. It is also
    // saved below, and loaded() reads it back.
    bool& skips = role<RoleRaid>().treasureFightSkip;
    skips = !skips;
    spSkipFight->setVisible(skips);
    userDefaults().setInt(Role::getIsSkipFight(), skips);
}

void PvpCityFightChoose::menuCallbacksure() {
    const int before = state().buffChoice;
    if (buffs->picked() < 0) return toast("DUOBAO_CHOOSE_BUFF");
    // Confirming the buff he already has costs nothing and sends nothing.
    if (buffs->picked() == before) return dismiss();
    // A buff confirmed earlier can be exchanged for a price. The request is left to pay, and the
    // pop-up stays open for the reply to refill it.
    if (before >= 0) return pay({.kind = changeBuff, .amount = raid::otherBuffPrice}, {this, &Self::chooseBuff});
    // The first choice is free. The two steps after this still read the picked buff, the city and
    // the stage, so this object must outlive its dismissal.
    dismiss();
    chooseBuff();
    // No road leads on from the last city, so there the effect on the map is left out.
    if (!raid::isLastCity(raidState().zhangId, city_)) mainScene().setDuoBaoPassEffect(city_, stage_);
}

void PvpCityFightChoose::chooseBuff() {
    mainScene().NCAskDuoBaoChangeBuff(raidState().zhangId, city_, stage_, buffs->picked(), false, -1, -1, -1);
}
