// A series of sweeps in the arena: each result adds a row and sends the next, until five are done or one can't be.
#include "Classes/FightPVP/Arena/arena.h"

#include "Classes/Core/net/CrashFuncTracer.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleArena.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/NewScrollView.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/DoubledModes.h"
#include "Classes/public/EventRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "stage/Timeline.h"

static void showBooty(Sprite& icon, Label& count, const FightBooties& booty) {
    // The count is shown even if no item is found for the booty; the icon then stays as the layout
    // has it.
    count.setString("%d", booty.count);
    if (const ItemTableData* item = RoleAssist::getItemDataByDropType(DROP_TYPE{booty.kind}, booty.itemId))
        initItemIconWithID(icon, item->id);
}

// One result, or the last row with its button.
class ContestPvpManyTimesCCB : public Screen<ContestPvpManyTimesCCB> {
public:
    static void describe(Spec& s) { s.click("finishCallBack", &Self::finishCallBack, "finish").timelines("Default Timeline"); }

    // Needs at least one booty, since at(0) throws on an empty list; addResult turns empty replies
    // away before this. A second booty fills the card's part of the row, which is hidden
    // otherwise.
    void initData(int number, const std::vector<FightBooties>& booties) {
        finish->setVisible(false);
        times->setString("%d", number);
        showBooty(*icon, *num, booties.at(0));
        mark_double->setVisible(openOneOf(doublesArena) != 0);
        NodeForeverCard->setVisible(booties.size() > 1);
        if (booties.size() > 1) showBooty(*iconCard, *numCard, booties[1]);
    }
    // Makes this the last row. Such a row never goes through initData, which would hide the finish
    // button, and the callback has to be set before that button can be tapped.
    void setFinish(const Callback<>& close) {
        tiaozhan->setVisible(false);
        close_ = close;
    }

private:
    void finishCallBack() { close_(); }

    Callback<> close_;
    BIND(Node, tiaozhan, finish, mark_double, NodeForeverCard)
    BIND(Label, times, num, numCard)
    BIND(Sprite, icon, iconCard)
};
SCREEN(ContestPvpManyTimesCCB)

class ContestPvpManyTimes : public Screen<ContestPvpManyTimes, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("guanbi", &Self::guanbi); }
    void addResult(const STRUCT_NCS_ROLE_PVP_SWEEP_RTN&);

private:
    void loaded() override;
    void addRow(ContestPvpManyTimesCCB*);
    void sendQuickPvp();
    void onEnd();
    void guanbi();

    // Whom the next sweep is sent against, taken from the latest result.
    int32_t nextTarget_ = 0;
    BIND(NewScrollViewV2, list)
};
SCREEN(ContestPvpManyTimes)

void GameMainScene::addPvp5TimesResult(const STRUCT_NCS_ROLE_PVP_SWEEP_RTN& reply) {
    const CrashFuncTracer trace("GameMainScene::addPvp5TimesResult");
    // Without a window an empty reply would open one just to say that it is over, so only the
    // count is cleared. With the window open it goes on to addResult, which ends the series there.
    if (reply.booties.empty() && !live<ContestPvpManyTimes>()) {    // the first was refused
        role<RoleArena>().sweepCount = 0;
    } else if (auto* s = pop<ContestPvpManyTimes>(2, 1022)) {
        s->setVisible(true);
        s->addResult(reply);
    }
}

void ContestPvpManyTimes::loaded() {
    m_bPopAction = false;
    setOperatorState();
}

void ContestPvpManyTimes::addResult(const STRUCT_NCS_ROLE_PVP_SWEEP_RTN& reply) {
    const CrashFuncTracer trace("ContestPvpManyTimes::addResult");
    if (reply.booties.empty()) return onEnd();
    // The count is only read here, and it numbers the row.
    const int done = role<RoleArena>().sweepCount;
    auto* row = ContestPvpManyTimesCCB::createInstance();
    row->initData(done, reply.booties);
    addRow(row);
    nextTarget_ = reply.roleId;
    // With five in a series, results 1 to 4 each send the next sweep after half a second, and the
    // fifth adds the last row instead.
    if (done < arena::sweepsInASeries) later(0.5f, &Self::sendQuickPvp);
    else onEnd();
}

void ContestPvpManyTimes::addRow(ContestPvpManyTimesCCB* row) {
    list->addItem(row);
    // The rows are laid out first, so that the height compared next takes in the new one. A list
    // that still fits isn't scrolled.
    list->align({});
    if (list->getNodeContainer()->getContentSize().height > list->getViewSize().height) list->scrollContainerToBottom();
    if (stage::TimelinePlayer* player = stage::timelineOf(row)) player->run("Default Timeline");
}

void ContestPvpManyTimes::sendQuickPvp() {
    if (!arena::hasRoomForCoins()) return;
    const int counter = Role::self()->GetRoleValue(RV_ARENA_CHALLENGES);
    const bool usedUp = arena::challengesLeft(counter) < 1;
    // The message appears only if the challenges are used up while a reset is still to be had at
    // the player's VIP level.
    if (usedUp && arena::resetsLeft(counter, Role::self()->GetRoleValue(RV_VIP)) > 0) toast("PVP_NOFIGHT_TIMES");
    // The order matters: sendSweep is reached only with a challenge left and the cool-down over.
    // Whichever of the three fails ends the series.
    if (usedUp || !arena::isCoolDownOver() || !arena::sendSweep(nextTarget_)) onEnd();
}

void ContestPvpManyTimes::onEnd() {
    auto* row = ContestPvpManyTimesCCB::createInstance();
    row->setFinish({this, &Self::guanbi});
    addRow(row);
    // At 0, PVPTargetSelector::swept passes no further replies to this window.
    role<RoleArena>().sweepCount = 0;
}

void ContestPvpManyTimes::guanbi() {
    // A sweep may still be waiting for its half second, and would be sent after the window has
    // closed.
    stop(&Self::sendQuickPvp);
    role<RoleArena>().sweepCount = 0;
    dismiss();
    list->clearItem();
    // Opens the arena again without the slide, which also asks for the opponents and challenges as
    // they are after the sweeps.
    mainScene().selectPvp(false);
}
