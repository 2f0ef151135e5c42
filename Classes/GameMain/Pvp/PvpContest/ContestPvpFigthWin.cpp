// After the replay of a won contest: whom the player has beaten, and a chest that he opens for its booty.
#include "Classes/Core/role/RoleContest.h"
#include "Classes/Core/role/RolePvp.h"
#include "Classes/GameMain/kit/Results/BestHero.h"
#include "Classes/GameMain/kit/Results/DuelResult.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/NodeContainer.h"
#include "Classes/public/DoubledModes.h"
#include "Classes/public/EventRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/DropKind.h"
#include "stage/Skeleton.h"
#include "stage/Timeline.h"

class ContestBooty : public Screen<ContestBooty> {
public:
    void setData(const ItemTableData& item, int count, bool doubled) {
        initItemIconWithID(*icon, item.id, {.awakening = 1});
        name->setString(item.name);
        num->setString("%d", count);
        mark_double->setVisible(doubled);
    }

private:
    BIND(Sprite, icon, mark_double)
    BIND(Label, name, num)
};
SCREEN(ContestBooty)

class ContestPvpFigthWin : public Screen<ContestPvpFigthWin> {
public:
    static void describe(Spec& s) {
        s.click("menuCallbackOpen", &Self::menuCallbackOpen, "miOpen")
            .click("menuCallbackOk", &Self::menuCallbackOk, "miOK")
            .timelines("begin", "end")
            .modal(-640);
    }
    void show(const DuelResult&);

private:
    void runIdle();
    void setBooties(const std::vector<FightBooties>&);
    void run(const char* timeline);
    void menuCallbackOpen();
    void menuCallbackOk();

    std::string metal_;    // begins the names of the chest's animations
    Weak<stage::SkeletonNode> chest_;
    bool opened_ = false;
    Callback<ResourceType> leave_;
    BIND(BestHero, bestHero)
    BIND(Label, LoserName, LoserNum)
    BIND(Node, nodeBooties, NodeSpineBox)
};
SCREEN(ContestPvpFigthWin)

static Node* makeChest(const DuelResult& result) {
    auto* s = ContestPvpFigthWin::createInstance();
    s->show(result);
    return s;
}
static const ResultScreens ofDuels{{ResultScreen::ContestChest, makeChest}};

// ---- How it draws itself

void ContestPvpFigthWin::show(const DuelResult& result) {
    constexpr int silverChest = 1;
    metal_ = role<RolePvp>().contestWinMode == silverChest ? "yinxiang" : "jinxiang";
    leave_ = result.leave;
    runIdle();
    setBooties(result.fight.booties);
    bestHero->setUIData(result.bestHero);
    LoserName->setString(role<RoleContest>().beatenName);
    LoserNum->setString("%d", role<RoleContest>().coinsWon);
}

void ContestPvpFigthWin::run(const char* timeline) {
    if (stage::TimelinePlayer* player = stage::timelineOf(this)) player->run(timeline);
}

void ContestPvpFigthWin::runIdle() {
    constexpr int chests = 412;
    run("begin");
    chest_ = SpineMaker::createSpine(chests, SpineMaker::Idle::None);
    if (!chest_) return;
    chest_->setAnimation(0, metal_ + "1loop", true);
    NodeSpineBox->addChild(chest_.get());
}

void ContestPvpFigthWin::setBooties(const std::vector<FightBooties>& booties) {
    constexpr DROP_TYPE shownKinds[] = {DropKind::Silver, DropKind::Item, DropKind::Ingots, DropKind::ContestCoins};
    NodeContainer* row = NodeContainer::create();
    for (const FightBooties& booty : booties) {
        const DROP_TYPE kind{booty.kind};
        const ItemTableData* item = RoleAssist::getItemDataByDropType(kind, booty.itemId);
        if (!item || !std::ranges::count(shownKinds, kind)) continue;
        auto* cell = ContestBooty::createInstance();
        cell->setData(*item, booty.count, kind == DropKind::ContestCoins && openOneOf(doublesContest) != 0);
        row->addChild(cell);
    }
    row->alignItemsHorizontallyWithPadding(45);
    const Size room = nodeBooties->getContentSize(), size = row->getContentSize();
    row->setPosition((room.width - size.width) / 2, (room.height - size.height) / 2 + 10);
    if (size.width > room.width) nodeBooties->setScale(room.width / size.width);
    nodeBooties->addChild(row);
}

// ---- What each tap does

void ContestPvpFigthWin::menuCallbackOpen() {
    if (std::exchange(opened_, true)) return;
    run("end");
    nodeBooties->setVisible(true);
    if (!chest_) return;
    const std::string opens = metal_ + "1dakai", gapes = metal_ + "2loop";
    chest_->clearTracks();
    chest_->setToSetupPose();
    chest_->setMix(opens, gapes, 0.02f);
    chest_->setAnimation(0, opens, false);
    chest_->addAnimation(0, gapes, true);
}

void ContestPvpFigthWin::menuCallbackOk() {
    if (!opened_) return;
    setVisible(false);
    std::exchange(leave_, {})(backFromDuel);
}
