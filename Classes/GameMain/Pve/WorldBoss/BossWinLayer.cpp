// The end of a fight against the world boss: the best hero, the damage, and the booty.
#include "Classes/Core/role/RolePvp.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/kit/Results/BestHero.h"
#include "Classes/GameMain/kit/Results/DuelResult.h"
#include "Classes/GameMain/kit/Results/booty.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/ItemTables.h"

// Fills the screen that ends a world boss fight from one DuelResult, and leaves it through the
// callback that came with that result. The table at the end ties ResultScreen::WorldBossEnd to
// makeEnd, which creates the screen and fills it before handing it back. The damage is not part of
// the result: it is read from pvpResultExtra in RolePvp, which must be set by then.
class BossWinLayer : public Screen<BossWinLayer> {
public:
    static void describe(Spec& s) { s.click("menuCallbackOk", &Self::menuCallbackOk, "OkBtn"); }
    void setData(const DuelResult&);

private:
    void SetItems(const std::vector<FightBooties>&);
    void enterItemInfo(MenuItem*, int itemId) { showBootyInfo(*this, itemId); }
    // The callback is moved out of the member before it runs, so the call does not depend on this
    // screen staying alive.
    void menuCallbackOk() { std::exchange(leave_, {})(backFromDuel); }

    Callback<ResourceType> leave_;
    BIND(BestHero, bestHero)
    BIND(Label, lblDamage)
    BIND(Node, nodeBooties)
};
SCREEN(BossWinLayer)

void BossWinLayer::setData(const DuelResult& result) {
    leave_ = result.leave;
    bestHero->setUIData(result.bestHero);
    lblDamage->setString("%d", role<RolePvp>().pvpResultExtra);
    SetItems(result.fight.booties);
}

void BossWinLayer::SetItems(const std::vector<FightBooties>& booties) {
    constexpr float width = 100;
    // Centres the row on x = 0: three booties start at (1 - 3) / 2 * 100 = -100 and go on at 0 and
    // 100. The cast matters, as the size is unsigned and 1 - 3 would wrap around.
    float x = (1 - float(booties.size())) / 2 * width;
    for (const FightBooties& booty : booties) {
        if (const ItemTableData* item = RoleAssist::getItemDataByDropType(DROP_TYPE{booty.kind}, booty.itemId)) {
            auto* cell = CommItemCCB::createInstance();
            cell->setData(item->id, booty.count, false, true);
            cell->clickHandler = {this, &Self::enterItemInfo};
            cell->setPosition(x, 0);
            nodeBooties->addChild(cell);
        }
        // Stands outside the test, so a booty without item data leaves a gap and the others keep
        // their places.
        x += width;
    }
}

static Node* makeEnd(const DuelResult& result) {
    auto* s = BossWinLayer::createInstance();
    s->setData(result);
    return s;
}
static const ResultScreens ofDuels{{ResultScreen::WorldBossEnd, makeEnd}};
