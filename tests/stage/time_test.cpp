/*
 * Checks the timers, the actions and the clock of the stage by playing frames by hand:
 * director().step(dt) stands for one frame of dt seconds, so no test waits for real time. Ticker
 * writes a letter to its log per timer call, and the tests compare that log, or a node's position
 * and opacity, with what the frames should have brought. The larger tests walk through a table of
 * cases with a new node for each one. An action shows progress 0 in its first frame, which is why
 * many frame lists begin with a 0.
 */
#include "tests/stage/Stage.h"

using namespace stage;

namespace {

struct Ticker : Node {
    static Ticker* create() { return stage::create<Ticker>(); }
    // The seconds are kept beside the letters so that a test can also ask how much time the call
    // was told of.
    void a(float dt) { log += "a", seconds.push_back(dt); }
    void b(float) { log += "b"; }
    void stopsA(float) { log += "s", unschedule(&Ticker::a); }
    void again(float) {
        log += "g";
        // Sets itself anew until the log has three letters, whoever wrote them. Alone it gives
        // "ggg"; called after b and a it finds "bag", already three long, and stops there.
        if (log.size() < 3) scheduleOnce(&Ticker::again, 0);
    }
    std::string log;
    std::vector<float> seconds;
};

}    // namespace

TEST_F(Stage, TimersKeepTheirBeat) {
    // `set` gets a node that is on the stage already and may step the director itself; `frames`
    // are played after it, and `log` is the whole text at the end.
    struct Case {
        const char* what;
        void (*set)(Ticker&);
        std::vector<float> frames;
        const char* log;
    };
    // With interval 0.1 a frame of 0.35 s owes three calls, and the 0.05 left over counts on, so
    // the next 0.05 brings the fourth. With a delay of 0.5 the calls fall due at 0.5 and 0.6:
    // frames that end at 0.45, 0.55 and 0.65 bring none, one and one. A repeat of 2 stops at three
    // calls although two frames of 1 s have room for many more.
    const Case cases[] = {
        {"every frame", [](Ticker& t) { t.schedule(&Ticker::a); }, {0.1f, 0.1f}, "aa"},
        {"first call after one interval",
         [](Ticker& t) { t.schedule(&Ticker::a, {.interval = 0.3f}); },
         {0.1f, 0.1f, 0.1f, 0.2f, 0.1f},
         "aa"},
        {"a long frame gives a call per interval",
         [](Ticker& t) { t.schedule(&Ticker::a, {.interval = 0.1f}); },
         {0.35f, 0.05f},
         "aaaa"},
        {"repeat n is n + 1 calls", [](Ticker& t) { t.schedule(&Ticker::a, {.interval = 0.1f, .repeat = 2}); }, {1, 1}, "aaa"},
        {"after the delay, then the interval",
         [](Ticker& t) { t.schedule(&Ticker::a, {.interval = 0.1f, .delay = 0.5f}); },
         {0.45f, 0.1f, 0.1f},
         "aa"},
        {"once after 0 s is the next frame", [](Ticker& t) { t.scheduleOnce(&Ticker::a, 0); }, {0.1f, 0.1f}, "a"},
        {"set again: no second timer, keeps what has passed",
         [](Ticker& t) {
             // The 0.4 s stay counted when the interval changes to 0.5: 0.1 s more brings the
             // first call and another 0.5 s the second. Starting from zero would leave just one
             // "a", and a second timer would add letters.
             t.schedule(&Ticker::a, {.interval = 1});
             director().step(0.4f);
             t.schedule(&Ticker::a, {.interval = 0.5f});
         },
         {0.1f, 0.5f},
         "aa"},
        {"a pending one-shot starts anew",
         [](Ticker& t) {
             // Unlike the repeating timer above, the second scheduleOnce starts from zero: 1.8 s
             // have passed in all, but only 0.9 s of the new second, so the log stays empty.
             t.scheduleOnce(&Ticker::a, 1);
             director().step(0.9f);
             t.scheduleOnce(&Ticker::a, 1);
         },
         {0.9f},
         ""},
        {"earlier times first, equal ones as they were set",
         [](Ticker& t) {
             // All three fall due within one frame of 1 s. b is set second but due first; a and
             // again share 0.3 s and keep the order in which they were set.
             t.scheduleOnce(&Ticker::a, 0.3f);
             t.scheduleOnce(&Ticker::b, 0.2f);
             t.scheduleOnce(&Ticker::again, 0.3f);
         },
         {1},
         "bag"},
        {"one cancels another inside",
         [](Ticker& t) {
             // stopsA is set first and so runs first; a is cancelled in the same frame before its
             // turn comes, and not even one "a" is logged.
             t.schedule(&Ticker::stopsA);
             t.schedule(&Ticker::a);
         },
         {0.1f, 0.1f},
         "ss"},
        {"one sets itself again inside", [](Ticker& t) { t.scheduleOnce(&Ticker::again, 0); }, {0.1f, 0.1f, 0.1f, 0.1f}, "ggg"},
    };
    for (const Case& c : cases) {
        auto* t = add<Ticker>();
        // A reference of its own keeps the node valid to the end of the pass, also after it has
        // left its parent.
        const Ref<Ticker> held(t);
        c.set(*t);
        for (const float dt : c.frames) director().step(dt);
        EXPECT_EQ(t->log, c.log) << c.what;
        // Leaving with clean-up drops the timers, so that they don't run on through the frames of
        // the next case.
        t->removeFromParent();
    }
}

TEST_F(Stage, OthersHaveTimersToo) {
    // Not a Node: the director's own scheduleCall takes any such target, together with a key that
    // names the call.
    struct Clock : Counted {
        void tick(float) { ++ticks; }
        int ticks = 0;
    };
    auto clock = make<Clock>();
    // Target and key together tell one timer from another. The same pair set again replaces the
    // first, and unscheduleCall needs the same pair to find it.
    const CallKey key(&Clock::tick);
    for (int i = 0; i < 2; ++i) director().scheduleCall(clock.get(), key, {clock.get(), &Clock::tick}, {});
    director().step(0.1f);
    EXPECT_EQ(clock->ticks, 1);    // set twice, called once
    director().unscheduleCall(clock.get(), key);
    director().step(0.1f);
    EXPECT_EQ(clock->ticks, 1);
    director().scheduleCall(clock.get(), key, {clock.get(), &Clock::tick}, {});
    // The test lets go of the clock while its timer is still set. No expectation follows: the last
    // step just has to run through.
    clock = nullptr;
    director().step(0.1f);
}

TEST_F(Stage, TimersAndActionsWaitForTheStage) {
    const Ref<Ticker> t = Ticker::create();
    // Off the stage neither timer nor action counts time, so the full second below uses up nothing
    // of their 0.5 s.
    t->scheduleOnce(&Ticker::a, 0.5f);
    t->runAction(MoveTo::create(0.5f, {100, 0}));
    director().step(1);
    EXPECT_EQ(t->log, "");
    scene->addChild(t.get());
    t->setVisible(false);    // hidden nodes tick on
    director().step(0.4f);
    // Without clean-up the timer and the action stay with the node and stand still until it is
    // back on the stage.
    t->removeFromParent(false);
    director().step(1);
    EXPECT_EQ(t->log, "");
    scene->addChild(t.get());
    director().step(0.2f);
    EXPECT_EQ(t->log, "a");
    // The timer has counted 0.4 + 0.2 s and is past its 0.5. The move spent its first frame, the
    // 0.4, on progress 0, so it has 0.2 of 0.5 s behind it: 40 of 100.
    EXPECT_FLOAT_EQ(t->getPositionX(), 40);
    t->removeFromParent();    // with clean-up nothing is left
    scene->addChild(t.get());
    // Had the move outlived the removal, this second would take it on to 100.
    director().step(1);
    EXPECT_FLOAT_EQ(t->getPositionX(), 40);
}

TEST_F(Stage, PausingStopsOnlyWhatRunsNow) {
    auto* t = add<Ticker>();
    t->schedule(&Ticker::a);
    t->runAction(MoveBy::create(1, {10, 0}));
    // Holds a and the move along x, which exist by now. What is set after this call, b and the
    // move along y, runs as usual.
    t->pauseSchedulerAndActions();
    t->schedule(&Ticker::b);
    t->runAction(MoveBy::create(1, {0, 10}));
    // The frame of 0 s shows the new move at progress 0, so that the next one can play its whole
    // second. It calls b as well, hence two letters.
    director().step(0);
    director().step(1);
    EXPECT_EQ(t->log, "bb");
    EXPECT_EQ(t->getPosition(), (Point{0, 10}));
    t->resumeSchedulerAndActions();
    // The held move never had its first frame, so it too needs one at progress 0 before its second
    // counts.
    director().step(0);
    director().step(1);
    EXPECT_EQ(t->getPosition(), (Point{10, 10}));
}

TEST_F(Stage, TimeScaleAndPauseLeaveTheFrameItself) {
    auto* t = add<Ticker>();
    t->schedule(&Ticker::a);
    director().setTimeScale(1.3f);
    director().step(0.5f);
    // Timers are told scaled time, 0.5 * 1.3 = 0.65, while deltaTime() and now() keep to the
    // unscaled frame.
    EXPECT_FLOAT_EQ(t->seconds.back(), 0.65f);
    EXPECT_EQ(director().getTimeScale(), 1.3f);
    EXPECT_FLOAT_EQ(director().deltaTime(), 0.5f);
    director().pause();
    director().step(0.5f);
    EXPECT_EQ(t->log, "a");
    // The clock goes on through a pause, and unscaled: 0.5 + 0.5 = 1. Scaled time would have put
    // it past that.
    EXPECT_FLOAT_EQ(float(director().now()), 1);
    director().resume();
    director().stopAnimation();    // nothing at all goes on
    director().step(0.5f);
    EXPECT_EQ(t->log, "a");
    EXPECT_FLOAT_EQ(float(director().now()), 1);
    director().startAnimation();
    director().step(0.5f);
    EXPECT_EQ(t->log, "aa");
}

TEST_F(Stage, ActionsEndWhereTheyShould) {
    struct Case {
        const char* what;
        // Makes a new action for the node of its case instead of sharing one across cases.
        Action* (*make)();
        std::vector<float> frames;    // the first shows progress 0
        Point at;
        int running;
    };
    const auto step = [](float x) { return MoveBy::create(0.1f, {x, 0}); };
    // Static, so that the lambdas in the table can use it without a capture; with a capture they
    // would not convert to the plain function pointer `make`.
    static const auto move = step;
    // Time left over by one part goes into the next. At 0.25 s the sequence of three parts of 0.1
    // s has moved 1, waited, and is half way through 10: x is 6. The jump reaches 50 at 0.25 s,
    // since two jumps in 1 s put the first peak there. Three nested repeats of 1000 get 998 turns
    // in one frame, so the limit is shared and not granted to each level.
    const Case cases[] = {
        {"progress 0 first", []() -> Action* { return MoveTo::create(1, {10, 0}); }, {5}, {0, 0}, 1},
        {"half way", []() -> Action* { return MoveTo::create(1, {10, 0}); }, {5, 0.5f}, {5, 0}, 1},
        {"no duration ends in one step", []() -> Action* { return MoveTo::create(-1, {10, 0}); }, {0.1f}, {10, 0}, 0},
        {"left-over time goes on",
         []() -> Action* { return Sequence::create({move(1), DelayTime::create(0.1f), move(10), Place::create({7, 7})}); },
         {0, 1},
         {7, 7},
         0},
        {"within the third part",
         []() -> Action* { return Sequence::create({move(1), DelayTime::create(0.1f), move(10)}); },
         {0, 0.25f},
         {6, 0},
         1},
        {"together, relative moves add up",
         []() -> Action* { return Spawn::create({move(1), MoveBy::create(0.2f, {10, 0})}); },
         {0, 0.1f},
         {6, 0},
         1},
        {"repeated", []() -> Action* { return Repeat::create(move(1), 3); }, {0, 0.25f}, {2.5f, 0}, 1},
        {"repeated to the end", []() -> Action* { return Repeat::create(move(1), 3); }, {0, 9}, {3, 0}, 0},
        {"for ever", []() -> Action* { return RepeatForever::create(move(1)); }, {0, 0.95f}, {9.5f, 0}, 1},
        {"for ever without length: a turn a frame",
         []() -> Action* { return RepeatForever::create(MoveBy::create(0, {1, 0})); },
         {0, 1, 1},
         {3, 0},
         1},
        {"cycles in each other share the turns of a frame",
         []() -> Action* { return Repeat::create(Repeat::create(Repeat::create(MoveBy::create(0, {1, 0}), 1000), 1000), 1000); },
         {0},
         {998, 0},
         1},
        {"faster", []() -> Action* { return Speed::create(MoveBy::create(1, {10, 0}), 2); }, {0, 0.25f}, {5, 0}, 1},
        {"an ease over a sequence, its last call included",
         []() -> Action* { return Ease::create(Sequence::create({move(1), Place::create({7, 7})}), Ease::Out, 2); },
         {0, 0.05f, 0.06f},
         {7, 7},
         0},
        {"a jump lands", []() -> Action* { return JumpBy::create(1, {10, 0}, 50, 2); }, {0, 0.25f}, {2.5f, 50}, 1},
        {"a curve ends at its end",
         []() -> Action* { return BezierTo::create(1, {{0, 50}, {10, 50}, {10, 3}}); },
         {0, 2},
         {10, 3},
         0},
    };
    for (const Case& c : cases) {
        Node* node = add();
        node->runAction(c.make());
        // Even an action without length waits for the next step, so a caller can go on setting up
        // the node after runAction.
        EXPECT_EQ(node->getPosition(), Point{}) << c.what;    // never inside the call
        for (const float dt : c.frames) director().step(dt);
        EXPECT_NEAR(node->getPositionX(), c.at.x, 1e-3) << c.what;
        EXPECT_NEAR(node->getPositionY(), c.at.y, 1e-3) << c.what;
        // Zero shows that the action has ended and has been taken off the node, not merely that it
        // arrived.
        EXPECT_EQ(node->numberOfRunningActions(), c.running) << c.what;
        node->removeFromParent();
    }
}

TEST_F(Stage, ActionsOnLooks) {
    struct Case {
        const char* what;
        Action* (*make)();
        std::vector<int> opacities;    // from 100 on, frame by frame; -1: hidden
    };
    // The steps of 0.1 s show progress 0, a half and the end. FadeIn and FadeOut ignore the 100
    // they find, FadeTo starts from it: 100, 50, 0. At speed 0 the fade in stays at its first
    // value for good.
    const Case cases[] = {
        {"a fade in begins at nothing", []() -> Action* { return FadeIn::create(0.2f); }, {0, 127, 255}},
        {"a fade out begins at all", []() -> Action* { return FadeOut::create(0.2f); }, {255, 128, 0}},
        {"a fade to begins where it is", []() -> Action* { return FadeTo::create(0.2f, 0); }, {100, 50, 0}},
        {"who has blinked is shown", []() -> Action* { return Blink::create(0.2f, 1); }, {-1, -1, 100}},
        {"stopped half way it stays as it is", []() -> Action* { return Speed::create(FadeIn::create(0.2f), 0); }, {0, 0, 0}},
    };
    for (const Case& c : cases) {
        Node* node = add();
        node->setOpacity(100);
        node->runAction(c.make());
        std::vector<int> seen;
        for (size_t i = 0; i < c.opacities.size(); ++i) {
            director().step(0.1f);
            seen.push_back(node->isVisible() ? node->getOpacity() : -1);
        }
        EXPECT_EQ(seen, c.opacities) << c.what;
        // Stopping neither finishes an action nor puts back the opacity from before it: the fade
        // in at speed 0 stays at 0, not 100.
        node->stopAllActions();
        EXPECT_EQ(node->getOpacity(), c.opacities.back() < 0 ? 100 : c.opacities.back()) << c.what;
    }
}

TEST_F(Stage, AnActionMayStopItselfStartAgainOrRemoveItsNode) {
    Node* node = add();
    // Static, so that the lambda reaches it without a capture; it is set to 0 below because it
    // would outlive a repeated run of the test.
    static int turns;
    turns = 0;
    // Runs as the first part of the action tagged 5, stops that very action and starts another
    // under the same tag. The count keeps a faulty restart from going round for ever.
    const auto restart = [](Node* n) {
        ++turns;
        n->stopActionByTag(5);
        if (turns < 3)
            n->runAction(Sequence::create({CallFunc::create(n, [](Node* m) { m->setUserData(m->getUserData() + 1); }),
                                           DelayTime::create(0.1f)})
                             ->setTag(5));
    };
    node->runAction(Sequence::create({CallFunc::create(node, restart), MoveBy::create(1, {9, 9})})->setTag(5));
    director().step(0.1f);
    director().step(0.1f);
    // The MoveBy behind the restart never got its turn, and the new action ran its call once and
    // is still in its delay.
    EXPECT_EQ(node->getPosition(), Point{});
    EXPECT_EQ(node->getUserData(), 1);
    EXPECT_NE(node->getActionByTag(5), nullptr);

    // A weak handle, because the test holds no reference: once the parent lets go, nothing here
    // keeps the node.
    Weak<Node> gone = node;
    // RemoveSelf comes first on purpose: the sequence has to cope with its node leaving while a
    // further part, which names that node, is still to come.
    node->runAction(Sequence::create({RemoveSelf::create(), CallFunc::create(node, [](Node* n) { n->setUserData(-1); })}));
    director().step(0.1f);
    EXPECT_FALSE(gone);
}
