// Before a run, in which cave it will be; during one, what it will bring.
#include "Classes/GameMain/Estate/CollectStone/mining.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/kit/Dialogs/ConsumeTip.h"
#include "Classes/GameMain/scene/messages/Estate.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Texts.h"

using mining::priceOfTheBest;
// Cave ids run from 1 to this number, the best one last; the lists below count from 0, so cave id
// i + 1 stands at index i.
static constexpr int caves = mining::bestCave;
constexpr ConsumeTipsType openBestCave{86};
static const ConsumeKinds questions{{.kind = openBestCave, .group = "MiningQuestions.openCollectCave"}};

// Draws the caves from MiningState, not from the replies. The new cave must therefore be stored in
// the state before a reply reaches this screen, or refresh would draw the old one.
class CollectStoneChoose : public Screen<CollectStoneChoose, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("close", &Self::close)
            .click("refresh", &Self::refreshCave)
            .click("start", &Self::start)
            .click("open", &Self::askToOpen)
            .reply(&Self::refreshed)
            .reply(&Self::bought)
            .reply(&Self::started)
            .hear(miningChanged, &Self::showRuns);
    }
    void refresh();

private:
    void showRuns();
    void close() { dismiss(); }
    void refreshCave();
    void start() { mainScene().startMining(role<MiningState>().cave); }
    // Only puts the question. Whether the player can pay is tested in open, after the answer.
    void askToOpen() { pay({.kind = openBestCave, .amount = priceOfTheBest, .of = noPrice}, {this, &Self::open}); }
    void open();
    void refreshed(const STRUCT_NCS_ROLE_CROSS_MINING_REFRESH_MINI_RESPONSE&);
    void bought(const STRUCT_NCS_ROLE_CROSS_MINING_VIP_SELECT_MINI_RESPONSE&) { refresh(); }
    void started(const STRUCT_NCS_ROLE_CROSS_MINING_START_RESPONSE&);

    // The cave as last drawn. Only refresh writes it, so until then it still tells refreshed what
    // the player saw before the reply.
    int shown_ = 0;    // the cave
    BoundList<Sprite> cave_{*this, "cave%d", 1, caves};
    BoundList<Node> marker_{*this, "choose%d", 1, caves};
    BoundList<Label> time_{*this, "cave%d_time", 1, caves}, yield_{*this, "cave%d_num", 1, caves},
        name_{*this, "name%d", 1, caves};
    BIND(Label, caveName, num, time, remainingNum, moneynum)
    BIND(Node, openBtn)
};
SCREEN(CollectStoneChoose)

class CollectStonedoing : public Screen<CollectStonedoing, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("close", &Self::close).hear(miningChanged, &Self::refresh); }
    void show();

private:
    void refresh();    // it goes when the miners are back
    void close() { dismiss(); }
    BIND(Sprite, mine)
    BIND(Label, caveName, num, time, times)
};
SCREEN(CollectStonedoing)

void GameMainScene::openMiningSelectLayer() {
    if (auto* s = showLocked<CollectStoneChoose>(1)) s->refresh();
}

void GameMainScene::openMiningInfoLayer() {
    if (auto* s = showLocked<CollectStonedoing>(1)) s->show();
}

// ---- How they draw themselves

void CollectStoneChoose::refresh() {
    constexpr Color grey{100, 100, 100};
    const auto& mining = role<MiningState>();
    shown_ = mining.cave;
    for (int i = 0; i < caves; ++i) {
        const auto* row = CrossMiningTableData::getById(i + 1);
        const bool chosen = mining.cave == i + 1;
        cave_[i]->setColor(chosen ? white : grey);
        marker_[i]->setVisible(chosen);
        // Without a row the cave still gets its colour and marker; its texts stay as they were.
        if (!row) continue;
        time_[i]->setString("%d", row->time);
        yield_[i]->setString("%d", mining::yieldOf(i + 1));
        name_[i]->setString(row->name);
        if (!chosen) continue;
        caveName->setString(row->name);
        time->setString("%d", row->time);
        num->setString("%d", mining::yieldOf(i + 1));
    }
    // The price shown belongs to the cave after the present one: in cave 2 it is read from row 3.
    // The best cave has none after it, so the min makes it read its own row instead of one past
    // the end.
    if (const auto* next = CrossMiningTableData::getById(std::min(mining.cave, caves - 1) + 1))
        moneynum->setString("%d", next->refreshPrice);
    showRuns();
    // Gone once the best cave is reached, since there is nothing left to buy.
    openBtn->setVisible(Role::self()->GetRoleValue(RV_VIP) >= mining::vipOfTheBest && mining.cave != caves);
}

// Apart from refresh, so that news of the mining changes the number alone and leaves shown_
// untouched.
void CollectStoneChoose::showRuns() { remainingNum->setString("%d", role<MiningState>().runsLeft); }

void CollectStonedoing::refresh() {
    // Each change of the mining comes through here, and one that leaves no time on the run closes
    // the screen.
    if (role<MiningState>().secondsLeft() > 0) show();
    else close();
}

void CollectStonedoing::show() {
    const auto& mining = role<MiningState>();
    if (const auto* cave = CrossMiningTableData::getById(mining.cave)) {
        mine->initWithFile(cave->picture);
        caveName->setString(cave->name);
        // With a yield of 100 and a loot of 10, three robberies leave 70. From the tenth on the
        // clamp holds the result at 0, while the label of robberies below shows the full count.
        num->setString("%d", mining::yieldOf(mining.cave) -
                                 mining::lootOf(mining.cave) * std::clamp(mining.timesRobbed, 0, 10));    // a tenth each
    }
    time->setString(minutesOf(mining.secondsLeft()));
    times->setString("%d", mining.timesRobbed);
}

// ---- Taps and replies

void CollectStoneChoose::refreshCave() {
    // In the best cave no request is sent, only a word to the player.
    if (role<MiningState>().cave >= caves) toast("CAVE_UPDATE_MAX");
    else mainScene().refreshCave();
}

void CollectStoneChoose::open() {
    // The request names the wanted cave by its id, and caves is the id of the best.
    if (holds(RV_YUANBAO, priceOfTheBest, "PVP_TOWER_NO_YUANBAO"))
        request(STRUCT_NCS_ROLE_CROSS_MINING_VIP_SELECT_MINI_REQUEST{caves}, {.wait = true, .once = true});
}

void CollectStoneChoose::refreshed(const STRUCT_NCS_ROLE_CROSS_MINING_REFRESH_MINI_RESPONSE& r) {
    if (!passed(r.result)) return;
    // Must come before refresh, which overwrites shown_. If cave 2 was on show, a reply with 2 is
    // a failed try and one with 3 a success; both are passed results.
    toast(r.caveId == shown_ ? "CAVE_NEXT_FAIL" : "CAVE_NEXT_SUCCESS");
    refresh();
}

void CollectStoneChoose::started(const STRUCT_NCS_ROLE_CROSS_MINING_START_RESPONSE& r) {
    if (!passed(r.result)) return;
    // Lets the mining page draw the new run and its countdown, which it reads from the state.
    broadcast(miningChanged);
    dismiss();
}
