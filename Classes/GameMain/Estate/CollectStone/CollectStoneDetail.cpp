// Somebody at work in a mine, and the player's heroes, who may rob him.
#include "Classes/GameMain/Estate/CollectStone/mining.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RolePvp.h"
#include "Classes/GameMain/kit/Heroes/PVPHeroContrastListItem.h"
#include "Classes/GameMain/kit/Heroes/ZhenFaChange.h"
#include "Classes/GameMain/kit/TwoPicks.h"
#include "Classes/GameMain/scene/messages/Estate.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/names/FightType.h"
#include "protocol/hero.h"

class CollectStoneDetail : public Screen<CollectStoneDetail, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("menuCallbackClose", &Self::close).click("changeBtnClick", &Self::rob).reply(&Self::swapped).reply(&Self::fought);
    }
    void show();
    void touchLayer() override;

private:
    void updateSelf();
    void setItemsHighlight();
    void adjustHandler(PVPHeroContrastListItem*);
    void close() { dismiss(); }
    void rob();
    void swapped(const STRUCT_NS_ROLE_HERO_SWAP_FIGHTPOS_RESPONSE&) { updateSelf(); }
    void fought(const STRUCT_NCS_ROLE_CROSS_MINING_FIGHT_RESPONSE&);

    TwoPicks picks_;
    BoundList<PVPHeroContrastListItem> heroes{*this, "jifang%d", 1, 8};
    BIND(ZhenFaChange, Change)
    BIND(Label, LV, Name, robnum, Time, caveName, lblServer, lblZDL, myfightpoint, num)
    BIND(Node, PlayerNode)
};
SCREEN(CollectStoneDetail)

void GameMainScene::openFighterLayer() {
    if (auto* s = showLocked<CollectStoneDetail>(1, -1)) s->show();
}

// ---- How it draws itself

void CollectStoneDetail::show() {
    const CrossMiningEnemyMoreData& enemy = role<MiningState>().enemy;
    Name->setString(enemy.name);
    LV->setString("%d", enemy.level);
    if (const auto* cave = CrossMiningTableData::getById(enemy.caveId)) {
        caveName->setString(cave->name);
        num->setString("%d", yieldOf(*cave) / 10);
    }
    lblZDL->setString(textOf("RANK_LIST_PLAYER_TOTAL_FIGHT_POINT_FORMAT", enemy.power));
    lblServer->setString(textOf("CROSS_MINING_SERVER_NAME", enemy.serverName));
    Time->setString(minutesOf(enemy.secondsLeft));
    robnum->setString("%d", enemy.robbableLeft);
    showMinerFigure(*PlayerNode, enemy.figureId);
    updateSelf();
}

void CollectStoneDetail::updateSelf() {
    myfightpoint->setString("%d", Role::self()->getFightPoint());
    Change->refreshData();
    const std::vector<PVP_LIST_INFO_HERO_INFO> lineUp = Role::self()->getPvpListInfo(false).heroes;
    for (int i = 0; i < heroes.size(); ++i) {
        heroes[i]->setVisible(size_t(i) < lineUp.size());
        if (size_t(i) >= lineUp.size()) continue;
        heroes[i]->setData(lineUp[size_t(i)], i + 1);
        heroes[i]->setTapped({this, &Self::adjustHandler});
    }
    setItemsHighlight();
}

void CollectStoneDetail::setItemsHighlight() {
    for (const auto& hero : heroes) picks_.dress(*hero, hero->index());
}

// ---- Taps and replies

void CollectStoneDetail::adjustHandler(PVPHeroContrastListItem* hero) {
    if (const std::optional<int> first = picks_.tap(hero->index())) {
        request(STRUCT_NC_ROLE_HERO_SWAP_FIGHTPOS_REQUEST{uint8_t(*first), uint8_t(hero->index())}, {.wait = true, .once = true});
        picks_.clear();
    }
    setItemsHighlight();
}

// A tap outside lets go, and doesn't close.
void CollectStoneDetail::touchLayer() {
    picks_.clear();
    setItemsHighlight();
}

void CollectStoneDetail::rob() {
    const CrossMiningEnemyMoreData& enemy = role<MiningState>().enemy;
    if (enemy.robbableLeft <= 0) return toast("CollectRefresh_Robbed");
    request(STRUCT_NCS_ROLE_CROSS_MINING_FIGHT_REQUEST{enemy.roleId, enemy.crossKey}, {.wait = true, .once = true});
}

void CollectStoneDetail::fought(const STRUCT_NCS_ROLE_CROSS_MINING_FIGHT_RESPONSE& r) {
    if (!passed(r.result)) return;
    PVPFightInfo fight = r.fight;
    fight.fightType = FightType::Mining;
    Role::self()->resetPvp();
    RolePvp& duel = role<RolePvp>();
    duel.opponentName = fight.enemyName;
    duel.opponentLevel = fight.enemyLevel;
    duel.opponentFightPoint = fight.enemyPower;
    Role::self()->setPvpResult(fight);
    broadcast(miningChanged);
    dismiss();
    mainScene().startPvp();
}
