// Somebody at work in a mine, and the player's heroes, who may rob him.
#include "Classes/GameMain/Estate/CollectStone/mining.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/kit/Heroes/SwapBoard.h"
#include "Classes/GameMain/kit/Heroes/ZhenFaChange.h"
#include "Classes/GameMain/kit/duels.h"
#include "Classes/GameMain/scene/messages/Estate.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/names/FightType.h"

// A line-up board with the miner's data above it. The miner is read from MiningState, which is
// filled by the same reply that opens this screen.
class CollectStoneDetail : public Screen<CollectStoneDetail, SwapBoard> {
public:
    static void describe(Spec& s) {
        SwapBoard::describe(s);
        s.click("menuCallbackClose", &Self::close).click("changeBtnClick", &Self::rob).reply(&Self::fought);
    }
    void show();

private:
    void showLineUp() override;
    void close() { dismiss(); }
    void rob();
    void fought(const STRUCT_NCS_ROLE_CROSS_MINING_FIGHT_RESPONSE&);

    BIND(ZhenFaChange, Change)
    BIND(Label, LV, Name, robnum, Time, caveName, lblServer, lblZDL, myfightpoint, num)
    BIND(Node, PlayerNode)
};
SCREEN(CollectStoneDetail)

void GameMainScene::openFighterLayer() {
    if (auto* s = showLocked<CollectStoneDetail>(1)) s->show();
}

// ---- How it draws itself

void CollectStoneDetail::show() {
    const CrossMiningEnemyMoreData& enemy = role<MiningState>().enemy;
    Name->setString(enemy.name);
    LV->setString("%d", enemy.level);
    // With no row for the cave, its name and the loot keep their former texts.
    if (const auto* cave = CrossMiningTableData::getById(enemy.caveId)) {
        caveName->setString(cave->name);
        // What a single robbery brings, not the whole yield of the cave.
        num->setString("%d", mining::lootOf(enemy.caveId));
    }
    lblZDL->setString(textOf("RANK_LIST_PLAYER_TOTAL_FIGHT_POINT_FORMAT", enemy.power));
    lblServer->setString(textOf("CROSS_MINING_SERVER_NAME", enemy.serverName));
    Time->setString(minutesOf(enemy.secondsLeft));
    robnum->setString("%d", enemy.robbableLeft);
    showMinerFigure(*PlayerNode, enemy.figureId);
    showLineUp();
}

// Widens the board's own redraw, so that fight points and formation are renewed whenever the
// line-up is drawn through it.
void CollectStoneDetail::showLineUp() {
    myfightpoint->setString("%d", Role::self()->getFightPoint());
    Change->refreshData();
    SwapBoard::showLineUp();
}

// ---- Taps and replies

void CollectStoneDetail::rob() {
    const CrossMiningEnemyMoreData& enemy = role<MiningState>().enemy;
    // Uses the count from when the miner was looked up. Others may have robbed him since, so the
    // result in the reply is tested as well.
    if (enemy.robbableLeft <= 0) return toast("CollectRefresh_Robbed");
    // The miner is named by role id and server key together, as in the list of the mining page.
    request(STRUCT_NCS_ROLE_CROSS_MINING_FIGHT_REQUEST{enemy.roleId, enemy.crossKey}, {.wait = true, .once = true});
}

void CollectStoneDetail::fought(const STRUCT_NCS_ROLE_CROSS_MINING_FIGHT_RESPONSE& r) {
    if (!passed(r.result)) return;
    // The robbery has its row in mining.cpp, which lowers the number left; this makes the page
    // show it.
    broadcast(miningChanged);
    // This screen goes before the fight is shown.
    dismiss();
    watchDuel(r.fight, FightType::Mining);
}
