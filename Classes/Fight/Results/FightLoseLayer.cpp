// A defeat: the best hero, and four ways to grow. In the arena a consolation comes with it.
#include "Classes/Fight/Results/ResultScreens.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleCampaign.h"
#include "Classes/GameMain/kit/Results/BestHero.h"
#include "Classes/GameMain/kit/Results/GetStronger.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/ItemTables.h"

namespace {

// Builds the screen for a lost campaign gate, dungeon, duel or arena fight and leads the player
// out of it. A maker creates the screen and calls show(), which stores the way back and the leave
// callback; it has to come first, because each button ends in doCallBack() and that needs both.
// The buttons differ only in the ResourceType they hand over: the plain way back, a way to grow,
// or the older gates.
class Defeat : public NodeNameLayer, public ScreenCore {
public:
    static void describe(Spec& s) { s.click("menuCallbackOk", &Defeat::menuCallbackOk, "OkBtn"); }
    void show(int heroId, ResourceType wayBack, const Callback<ResourceType>& leave);

protected:
    void doCallBack(ResourceType);

private:
    // Whether the player came from a duel is read from the way back that show() stored, so the
    // arena's screen counts as a duel here, too.
    void grow(Growth way) { doCallBack(loadingTypeOf(way, wayBack_ == backFromDuel)); }
    void menuCallbackOk() { doCallBack(wayBack_); }

    ResourceType wayBack_ = backFromCampaign;
    Callback<ResourceType> leave_;
    BIND(BestHero, bestHero)
    BIND(GetStronger, stronger)
};

}    // namespace

class FightLoseLayer : public Screen<FightLoseLayer, Defeat> {
public:
    static void describe(Spec& s) {
        Defeat::describe(s);
        s.click("olderGatesClick", &Self::sweepOlderGates, "olderGates");
    }
    void tellPowerAsked(int power) {
        // 0 means that power wasn't what he lacked, and the label keeps what it had.
        if (power) powerAsked->setString(textOf("PVE_POWER_ASKED", power, Role::self()->getFightPoint()));
    }
    // In campaign 1 there are no older gates to go to. Duels share this screen but never call
    // this.
    void offerOlderGates() { olderGates->setVisible(role<RoleCampaign>().pveCampaignId > 1); }

private:
    void sweepOlderGates() { doCallBack(toOlderGates); }

    BIND(Label, powerAsked)
    BIND(Node, olderGates)
};
SCREEN(FightLoseLayer)

class ContestPvpFightLose : public Screen<ContestPvpFightLose, Defeat> {
public:
    void setItem(const std::vector<FightBooties>& booties) {
        nodeBooty->setVisible(!booties.empty());
        // Only the first booty is shown; the node is hidden already when there is none.
        if (booties.empty()) return;
        num->setString("%d", booties.front().count);
        if (ItemTableData::getById(booties.front().itemId)) initItemIconWithID(*icon, booties.front().itemId);
    }

private:
    BIND(Node, nodeBooty)
    BIND(Sprite, icon)
    BIND(Label, num)
};
SCREEN(ContestPvpFightLose)

Node* makeDefeatScreen(const BattleResult& result) {
    auto* s = FightLoseLayer::createInstance();
    s->show(result.bestHero, result.inDungeon ? backFromDungeon : backFromCampaign, result.leave);
    s->tellPowerAsked(result.powerAsked);
    if (!result.inDungeon) s->offerOlderGates();
    return s;
}

static Node* makeDuelDefeat(const DuelResult& result) {
    auto* s = FightLoseLayer::createInstance();
    s->show(result.bestHero, backFromDuel, result.leave);
    return s;
}

static Node* makeArenaDefeat(const DuelResult& result) {
    auto* s = ContestPvpFightLose::createInstance();
    s->show(result.bestHero, backFromDuel, result.leave);
    s->setItem(result.fight.booties);
    return s;
}
static const ResultScreens ofDuels{{ResultScreen::Defeat, makeDuelDefeat}, {ResultScreen::ArenaDefeat, makeArenaDefeat}};

void Defeat::show(int heroId, ResourceType wayBack, const Callback<ResourceType>& leave) {
    wayBack_ = wayBack;
    leave_ = leave;
    bestHero->setUIData(heroId);
    stronger->chosen = {this, &Defeat::grow};
}

void Defeat::doCallBack(ResourceType type) {
    // Leaving the parent may drop the last reference to this screen, and leave_ is still read
    // after that. The callback is moved out before it runs, so the screen no longer holds it while
    // the next scene is being set up.
    const Ref<Node> held(this);
    removeFromParent();
    std::exchange(leave_, {})(type);
}
