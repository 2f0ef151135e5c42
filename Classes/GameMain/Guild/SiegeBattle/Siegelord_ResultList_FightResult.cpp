// The duels of one fight, each with a replay.
#include "Classes/GameMain/Guild/SiegeBattle/duelsides.h"

#include "Classes/GameMain/Guild/Hall/GuildFlag.h"
#include "Classes/GameMain/Guild/PvpSiegelord/citywar.h"
#include "Classes/GameMain/kit/duels.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/SpineMaker.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/names/FightType.h"
#include "stage/Skeleton.h"

using Records = STRUCT_NCS_FAMILY_CITY_FIGHT_LOOK_FIGHT_CAMERA_RESPONSE;
using Fighter = STRUCT_FAMILY_CITY_FIGHT_DETAILS_ONE_SIDE;

// Lists the duels of one fight and lets each be played back. A records reply goes from
// showRecords() to the list screen's show(), which walks the duels once in order, because each
// winning run depends on the duel before. Each cell gets the records, its index and both runs,
// looks up its duel again and keeps a ready request for the replay button. The answer to that
// request comes back to replay(), which starts the duel.
class Siegelord_ResultList_FightResultCCB : public Screen<Siegelord_ResultList_FightResultCCB> {
public:
    static void describe(Spec& s) { s.click("playBackBtn", &Self::playBackBtn); }
    void show(const Records&, int index, int leftRun, int rightRun);

private:
    void playBackBtn() { mainScene().request(asked_, {.once = true}); }

    // All that the layout has for a fighter.
    struct Place {
        // left_ and right_ fill these fields by position, so the layout names there must keep this
        // order: name, power, run, figure, empty, win, lose, runGround.
        Bound<Label> name, power, run;
        Bound<Node> figure, empty, win, lose, runGround;
        void show(const Fighter&, bool won, bool lost, int wins, bool left) const;
    };

    // Filled in show(), which must run before the button can ask for the right duel.
    STRUCT_NCS_FAMILY_CITY_FIGHT_WATCh_FIGHT_REQUEST asked_;
    Place left_{{*this, "lblNameL"}, {*this, "ATKnumberL"}, {*this, "Num1"},  {*this, "LeftPlayer"},
                {*this, "emptyL"},   {*this, "winL"},       {*this, "loseL"}, {*this, "killbg1"}};
    Place right_{{*this, "lblNameR"}, {*this, "ATKnumberR"}, {*this, "Num2"},  {*this, "RightPlayer"},
                 {*this, "emptyR"},   {*this, "winR"},       {*this, "loseR"}, {*this, "killbg2"}};
    BIND(Node, playbacknode)
};
SCREEN(Siegelord_ResultList_FightResultCCB)

class Siegelord_ResultList_FightResult : public Screen<Siegelord_ResultList_FightResult> {
public:
    static void describe(Spec& s) { s.click("quitBtn", &Self::close, "quit").click("ReturnClick", &Self::close); }
    void show(const Records&);

private:
    void close() { dismiss(); }

    BIND(Label, JuntuanNameSelf, JuntuanNameOther, memberLeft, memberRight, winNumL, winNumR)
    BIND(GuildFlag, flagL, flagR)
    BIND(NewScrollViewV2, scrollview)
};
SCREEN(Siegelord_ResultList_FightResult)

void GameMainScene::enterSiegelordFightResultList(const Records& reply, int) {
    if (auto* s = pop<Siegelord_ResultList_FightResult>(1, 1117)) {
        s->show(reply);
        s->setVisible(true);
    }
}

// ---- How it draws itself

// Who fights on after a duel that he has won, and how often he had won before.
static int runOf(const Fighter& now, const Fighter* before, const Fighter& opponent, int run) {
    // Having stayed on is what counts as having won. A fighter who meets three opponents in a row
    // gets runs of 0, 1 and 2. The roleId test keeps two empty places in a row from passing as one
    // fighter, and an empty opponent sets the run back to 0.
    const bool stayed = before && now.roleId && now.roleId == before->roleId;
    return stayed && opponent.roleId ? run + 1 : 0;
}

void Siegelord_ResultList_FightResult::show(const Records& r) {
    const Legion ours = legionOf(r.fight, true), theirs = legionOf(r.fight, false);
    JuntuanNameSelf->setString(ours.name);
    JuntuanNameOther->setString(theirs.name);
    flagL->show(ours.flagWord, ours.exp);
    flagR->show(theirs.flagWord, theirs.exp);

    // In all these pairs index 0 is the left side and 1 the right.
    int runs[2] = {}, wins[2] = {};
    // Sets, so a fighter with several duels counts once.
    std::set<int> fighters[2];
    // Null until the first duel is done. They outlast duel, which ends with each turn of the loop,
    // so left and right must refer to records that live on in r.fight.
    const Fighter* before[2] = {};
    scrollview->clearItem();
    for (size_t i = 0; i < r.fight.duels.size(); ++i) {
        const DuelSides duel = duelOf(r.fight, i);
        const auto& [left, right, leftWon] = duel;
        // Both runs are worked out before runs and before are overwritten, since they need the
        // values of the previous duel.
        const int leftRun = runOf(left, before[0], right, runs[0]), rightRun = runOf(right, before[1], left, runs[1]);
        runs[0] = leftRun, runs[1] = rightRun;
        before[0] = &left, before[1] = &right;
        if (left.roleId) fighters[0].insert(left.roleId);
        if (right.roleId) fighters[1].insert(right.roleId);
        // A duel that wasn't fought adds a win to neither side but still gets its cell.
        if (duel.isFought()) ++wins[leftWon ? 0 : 1];
        addCell<Siegelord_ResultList_FightResultCCB>(*scrollview).show(r, int(i), leftRun, rightRun);
    }
    scrollview->align({});
    winNumL->setString("%d", wins[0]);
    winNumR->setString("%d", wins[1]);
    memberLeft->setString("%d/%d", fighters[0].size(), fighters[0].size());
    memberRight->setString("%d/%d", fighters[1].size(), fighters[1].size());
}

void Siegelord_ResultList_FightResultCCB::show(const Records& r, int index, int leftRun, int rightRun) {
    // The index is the duel's position in r.fight.duels, so cells must be numbered in that order
    // with none skipped.
    asked_ = {r.cityId, r.round, r.firstPart, index};
    const DuelSides duel = duelOf(r.fight, size_t(index));
    const auto& [left, right, leftWon] = duel;
    // Without a fight the replay button is hidden, and neither side is marked as winner or loser.
    const bool fought = duel.isFought();
    playbacknode->setVisible(fought);
    left_.show(left, fought && leftWon, fought && !leftWon, leftRun, true);
    right_.show(right, fought && !leftWon, fought && leftWon, rightRun, false);
}

void Siegelord_ResultList_FightResultCCB::Place::show(const Fighter& fighter, bool won, bool lost, int wins, bool isLeft) const {
    constexpr float scale = 0.45f;
    const bool there = fighter.roleId;
    empty->setVisible(!there);
    name->setString(there ? fighter.name : "");
    power->setString(there ? std::to_string(fighter.power) : "");
    win->setVisible(won);
    lose->setVisible(lost);
    // Shows only earlier wins, and only on a winner: his first win shows no number, his second
    // shows 1. If he loses the third duel, his run of 2 stays hidden.
    for (Node* node : {&*runGround, static_cast<Node*>(&*run)}) node->setVisible(won && wins > 0);
    run->setString("%d", wins);
    // Takes away the old figure first, so drawing the cell again doesn't stack two of them.
    figure->removeAllChildren();
    stage::SkeletonNode* body = there ? SpineMaker::createSpine(fighter.figureId) : nullptr;
    // Reached with no body for an empty place or when no figure could be made; the labels and
    // marks are already set by then.
    if (!body) return;
    // A negative x scale mirrors the left figure, so the two sides are turned opposite ways.
    body->setScaleX(isLeft ? -scale : scale);
    body->setScaleY(scale);
    if (lost) body->setColor({130, 130, 130});
    figure->addChild(body);
}

// ---- What each reply does

static void showRecords(const Records& r) {
    // The list opens only for a reply that passed; otherwise its data isn't touched.
    if (passed(r.result)) mainScene().enterSiegelordFightResultList(r, 0);
}

static void replay(const STRUCT_NCS_FAMILY_CITY_FIGHT_WATCh_FIGHT_RESPONSE& r) {
    if (r.result == 0) watchDuel(r.fight, FightType::Siege);
}
// Both handlers are local to this file, so this object is what makes them known to the scene.
static const SceneRows shown{showRecords, replay};
