// A fight of a battle as a chain of duels: two queues, of which the front fighters meet. The winner stays, and tires; for the
// loser the next one steps up, until a queue is at its end.
#include "Classes/GameMain/Guild/SiegeBattle/SiegeState.h"
#include "Classes/GameMain/Guild/SiegeBattle/duelsides.h"

#include "Classes/GameMain/Guild/Hall/GuildFlag.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/SpineMaker.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/GameMain/widgets/Timelines.h"
#include "stage/Skeleton.h"
#include "stage/Timeline.h"

using Fighter = STRUCT_FAMILY_CITY_FIGHT_DETAILS_ONE_SIDE;

// A fighter with his figure: 300 x 130.
class Siegelord_FightiongSet_FightCCB : public Screen<Siegelord_FightiongSet_FightCCB> {
public:
    static void describe(Spec& s) { s.timelines("HHHH"); }
    void show(const Fighter&, bool left);
    void play(const char* animation, bool loop);
    void teleport(Point to);
    void walk(Point to, float seconds);
    void lunge(float way);
    void celebrate();

private:
    void arrive();

    Point goal_;
    // Weak, as the node tree holds the figure. It is empty if none could be made, and play checks
    // for that.
    Weak<stage::SkeletonNode> figure_;
    BIND(Node, xingxiang, leftwin, leftwin2)
    BIND(Label, PlayerName, ATKnumber)
    bool left_ = false;
};
SCREEN(Siegelord_FightiongSet_FightCCB)

class Siegelord_FightiongSet_Fight : public Screen<Siegelord_FightiongSet_Fight, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("ReturnClick", &Self::leave).click("LeaveBtnClick", &Self::leave, "Leave").timelines("start", "end");
    }
    void show(const STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_FIGHT_DETAILS&);

private:
    static constexpr int onStage = 1, waiting = 4;    // cells of each side

    // One of the two legions.
    struct Side {
        // cells[i] shows queue[i] for the front of the queue, up to five of them. advance takes
        // the first off both lists; a change to just one would put figures beside the wrong
        // fighters.
        std::vector<Fighter> queue;
        std::vector<Weak<Siegelord_FightiongSet_FightCCB>> cells;    // the first stands on the stage
        // total stays at the length the queue began with, while the queue shrinks. streak counts
        // the wins of the fighter in front since he came up.
        int total = 0, streak = 0;
        Gauge fatigue;
    };

    void loaded() override;
    void fillQueues();
    void addWaiting(int side);
    void stepUp(int side);
    void showCounts();
    void showStreak(int side);

    // ---- The duels, step by step
    void enter();
    void attack();
    void endDuel();
    void advance();
    void finish();
    void leave();

    STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_FIGHT_DETAILS fight_;
    Side sides_[2];
    size_t duel_ = 0;
    BIND(Label, JuntuanNameL, JuntuanNameR, memberLeft, memberRight, Num, Num2)
    BIND(GuildFlag, flagL, flagR)
    BIND(Sprite, spProgress, spProgress2)
    BIND(Node, pilao, pilao2)
};
SCREEN(Siegelord_FightiongSet_Fight)

enum { Left, Right };

void GameMainScene::enterSiegelordFightiongSetFight(const STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_FIGHT_DETAILS& fight) {
    if (auto* s = showLocked<Siegelord_FightiongSet_Fight>(1, 1115)) s->show(fight);
}

void Siegelord_FightiongSet_Fight::loaded() {
    sides_[Left].fatigue = gauge(*spProgress, Grow::Right);
    sides_[Right].fatigue = gauge(*spProgress2, Grow::Right);
}

// ---- Two queues

static constexpr Point waitingPlaces[2][4] = {{{30, 330}, {20, 196}, {10, 72}, {-160, 72}},
                                              {{280, 330}, {290, 196}, {300, 72}, {460, 72}}};
static constexpr Point stagePlaces[2] = {{40, 464}, {270, 464}};

void Siegelord_FightiongSet_Fight::show(const STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_FIGHT_DETAILS& fight) {
    // Steps still due from a fight shown before would work on queues that are being replaced.
    for (auto step : {&Self::attack, &Self::endDuel, &Self::advance, &Self::finish}) stop(step);
    fight_ = fight;
    duel_ = 0;
    for (Side& side : sides_) {
        for (const auto& cell : side.cells)
            if (const Ref<Node> old = cell.get()) old->removeFromParent();
        // Clearing a side would lose the gauge too, which is made in loaded and not here, so it is
        // carried over.
        const Gauge bar = side.fatigue;
        side = {};
        side.fatigue = bar;
    }
    const Legion left = legionOf(fight, true), right = legionOf(fight, false);
    JuntuanNameL->setString(left.name);
    JuntuanNameR->setString(right.name);
    flagL->show(left.flagWord, left.exp);
    flagR->show(right.flagWord, right.exp);
    fillQueues();
    for (int side : {Left, Right}) {
        // addWaiting works out the drawing order from total, so this has to come first.
        sides_[side].total = int(sides_[side].queue.size());
        for (int i = 0; i < waiting; ++i) addWaiting(side);
        showStreak(side);
    }
    showCounts();
    runTimeline(*this, "start", {this, [](Self* s) {
                                     // The completion is taken off before enter, so that it serves
                                     // the opening and not a later timeline of this screen.
                                     if (auto* opening = stage::timelineOf(s)) opening->setCompletion({});
                                     s->enter();
                                 }});
}

// Whoever fights several duels stands in his queue once.
void Siegelord_FightiongSet_Fight::fillQueues() {
    const auto queued = [](const std::vector<Fighter>& queue, const Fighter& f) {
        return std::ranges::count(queue, f.roleId, &Fighter::roleId) > 0;
    };
    // Fighters queue in the order they first appear: duels of A with X, A with Y and B with Y give
    // A, B on one side and X, Y on the other. advance relies on it, as it takes the loser off the
    // front.
    for (size_t i = 0; i < fight_.duels.size(); ++i) {
        const auto [left, right, leftWon] = duelOf(fight_, i);
        std::vector<Fighter>&ours = sides_[Left].queue, &theirs = sides_[Right].queue;
        if (left.roleId && !queued(ours, left)) ours.push_back(left);
        if (right.roleId && !queued(theirs, right)) theirs.push_back(right);
    }
}

// The next of the queue who isn't to be seen yet.
void Siegelord_FightiongSet_Fight::addWaiting(int number) {
    Side& side = sides_[number];
    const size_t place = side.cells.size();
    // One on the stage and four waiting make five cells, places 0 to 4.
    if (place >= side.queue.size() || place > waiting) return;
    auto* cell = Siegelord_FightiongSet_FightCCB::createInstance();
    cell->show(side.queue[place], number == Left);
    // Place 4 shares the last spot with place 3: when a fifth is added, stepUp has already told
    // the fourth to walk on from there.
    cell->setPosition(waitingPlaces[number][std::min<size_t>(place, waiting - 1)]);
    // Counts whoever came before him in the whole fight, gone or not. Of 10 with 8 left, the one
    // at place 4 has 2 + 4 = 6 before him and gets order 994, so he is drawn behind them.
    const int before = side.total - int(side.queue.size()) + int(place);
    addChild(cell, 1000 - before);    // nobody hides who stands before him
    side.cells.emplace_back(cell);
}

// The first comes onto the stage, and the others move on.
void Siegelord_FightiongSet_Fight::stepUp(int number) {
    Side& side = sides_[number];
    for (size_t i = 0; i < side.cells.size(); ++i)
        if (auto* cell = side.cells[i].get()) {
            if (i == 0) cell->teleport(stagePlaces[number]);
            else cell->walk(waitingPlaces[number][i - 1], 0.7f);
        }
    // Added after the loop, or the newcomer would be sent on at once.
    addWaiting(number);
}

void Siegelord_FightiongSet_Fight::showCounts() {
    memberLeft->setString("%d/%d", sides_[Left].queue.size(), sides_[Left].total);
    memberRight->setString("%d/%d", sides_[Right].queue.size(), sides_[Right].total);
}

void Siegelord_FightiongSet_Fight::showStreak(int number) {
    constexpr int exhausted = 6;    // wins in a row
    const Side& side = sides_[number];
    (number == Left ? pilao : pilao2)->setVisible(side.streak > 0);
    (number == Left ? Num : Num2)->setString("%d", side.streak);
    // Three wins in a row fill half the gauge, six fill it.
    side.fatigue.timer()->setPercentage(100.f * float(side.streak) / exhausted);
}

// ---- A fighter

void Siegelord_FightiongSet_FightCCB::show(const Fighter& fighter, bool left) {
    constexpr float scale = 0.5f;
    left_ = left;
    xingxiang->removeAllChildren();
    figure_ = SpineMaker::createSpine(fighter.figureId);
    if (figure_) {
        figure_->setScaleX(left ? -scale : scale);    // figures look to the left
        figure_->setScaleY(scale);
        xingxiang->addChild(figure_.get());
    }
    PlayerName->setString(fighter.name);
    ATKnumber->setString(textOf("SIEGELORD_CITY_ROLE_ZHANLI", fighter.power));
    leftwin->setVisible(false);
    leftwin2->setVisible(false);
    // Lets the opacity of the cell reach figure and texts; without it the fades of teleport
    // wouldn't.
    setEnableRecursiveCascading(this, true);
}

void Siegelord_FightiongSet_FightCCB::play(const char* animation, bool loop) {
    if (!figure_) return;
    figure_->setAnimation(0, animation, loop);
    // Queued behind on the same track, so the figure goes back to idling and doesn't freeze at the
    // end of an attack.
    if (!loop) figure_->addAnimation(0, "idle", true);
}

void Siegelord_FightiongSet_FightCCB::teleport(Point to) {
    constexpr int whirl = 960008;
    constexpr float fade = 0.4f;
    goal_ = to;
    if (Node* effect = SpineMaker::createSpine(whirl, SpineMaker::Idle::Once)) {
        effect->setScale(0.75f);
        effect->setPosition(getContentSize().width / 2 - 10, getContentSize().height / 2);
        addChild(effect);
        effect->runAction(
            Sequence::create({DelayTime::create(1), CallFunc::create({effect, [](Node* n) { n->removeFromParent(); }})}));
    }
    // The jump happens between the two fades, 0.4 s in, while he can't be seen.
    runAction(Sequence::create({FadeOut::create(fade), CallFunc::create(this, &Self::arrive), FadeIn::create(fade)}));
}
void Siegelord_FightiongSet_FightCCB::arrive() { setPosition(goal_); }

void Siegelord_FightiongSet_FightCCB::walk(Point to, float seconds) {
    play("walk", true);
    // With the 0.7 s that stepUp gives, waiting and walking take 1.2 s. That is over before the
    // next attack, which comes 1.5 s or 2 s after the stepping up.
    runAction(Sequence::create(
        {DelayTime::create(0.5f), MoveTo::create(seconds, to), CallFunc::create(this, [](Self* s) { s->play("idle", true); })}));
}

void Siegelord_FightiongSet_FightCCB::lunge(float way) {
    play("attack", false);
    // The two moves cancel each other, so he ends where he stood. It takes 0.6 s in all, done
    // before endDuel comes after 1 s.
    runAction(Sequence::create({MoveBy::create(0.1f, {way, 0}), DelayTime::create(0.4f), MoveBy::create(0.1f, {-way, 0})}));
}

// The names don't tell which mark belongs to which side: the left fighter has leftwin2, the right
// one leftwin.
void Siegelord_FightiongSet_FightCCB::celebrate() {
    (left_ ? leftwin2 : leftwin)->setVisible(true);
    runTimeline(*this, "HHHH");    // which ends by hiding the mark
    play("victory", false);
}

// ---- The duels, step by step

void Siegelord_FightiongSet_Fight::enter() {
    stepUp(Left);
    stepUp(Right);
    if (!sides_[Left].cells.empty()) later(2, &Self::attack);
}

// The fight is a chain of delayed steps: attack, endDuel after 1 s, advance after another 0.5 s,
// and attack again 1.5 s later. A queue that has run out leads to finish instead.
void Siegelord_FightiongSet_Fight::attack() {
    if (sides_[Left].cells.empty() || sides_[Right].cells.empty()) return later(1, &Self::finish);
    constexpr float way = 70;
    for (int side : {Left, Right})
        if (auto* cell = sides_[side].cells.front().get()) cell->lunge(side == Left ? way : -way);
    // endDuel and advance use duel_ and the two front cells without a check of their own, so both
    // are made certain in this step.
    if (duel_ < fight_.duels.size() && duelOf(fight_, duel_).isFought()) later(1, &Self::endDuel);
}

void Siegelord_FightiongSet_Fight::endDuel() {
    const int winner = duelOf(fight_, duel_).leftWon ? Left : Right;
    if (auto* cell = sides_[winner].cells.front().get()) cell->celebrate();
    // The loser is just hidden for now; advance takes him out of cells and queue together.
    if (auto* cell = sides_[1 - winner].cells.front().get()) cell->setVisible(false);
    later(0.5f, &Self::advance);
}

void Siegelord_FightiongSet_Fight::advance() {
    // Read before duel_ moves on, or the winner would be that of the next duel.
    const int winner = duelOf(fight_, duel_).leftWon ? Left : Right, loser = 1 - winner;
    Side& beaten = sides_[loser];
    if (const Ref<Node> cell = beaten.cells.front().get()) cell->removeFromParent();
    beaten.cells.erase(beaten.cells.begin());
    beaten.queue.erase(beaten.queue.begin());
    showCounts();
    ++duel_;
    // addWaiting refills the cells while the queue lasts, so no cells means nobody is left.
    if (beaten.cells.empty()) return later(1, &Self::finish);
    ++sides_[winner].streak;
    // The newcomer starts rested, and just his side steps up; the winner keeps his place on the
    // stage.
    beaten.streak = 0;
    showStreak(winner);
    showStreak(loser);
    stepUp(loser);
    later(1.5f, &Self::attack);
}

void Siegelord_FightiongSet_Fight::finish() { runTimeline(*this, "end"); }

void Siegelord_FightiongSet_Fight::leave() {
    // A step still due would otherwise run on a screen that is being dismissed.
    for (auto step : {&Self::attack, &Self::endDuel, &Self::advance, &Self::finish}) stop(step);
    dismiss();
}
