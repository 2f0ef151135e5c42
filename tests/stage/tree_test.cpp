/*
 * Checks how the tree of nodes and what hangs on it behave: who is asked about a touch, where a
 * point of a nested node lies, and in which order nodes and scenes enter and leave. Several tests
 * let small node types write their calls into a log and compare the whole text, so a missing,
 * doubled or misplaced call shows alike. The logs of Finger and Logged are shared by all their
 * objects, which makes the order between objects visible but means that they have to be emptied
 * before a new look.
 */
#include "stage/ScrollView.h"
#include "stage/scrolling.h"
#include "tests/stage/Stage.h"

using namespace stage;

namespace {

// A touch that begins logs the bare name, one that ends the name with "!", a cancelled one the
// name with "x". A full tap on 'a' thus reads "aa!", and a cancelled one "aax".
struct Finger : Layer {
    static Finger* create() { return stage::create<Finger>(); }
    bool ccTouchBegan(Touch&) override {
        log() += name;
        // Runs before the claim is returned, so a test can change the tree in the middle of the
        // question.
        if (onBegan) onBegan(this);
        return claims;
    }
    void ccTouchEnded(Touch&) override { log() += name + std::string("!"); }
    void ccTouchCancelled(Touch&) override { log() += name + std::string("x"); }
    static std::string& log() {
        static std::string text;
        return text;
    }
    char name = '?';
    bool claims = true;
    void (*onBegan)(Finger*) = nullptr;
};

// The pointer returned is the parent's to keep: it is good as long as the finger stays in the tree
// or someone holds a reference.
Finger* finger(Node* parent, char name, int priority, bool claims, bool swallows, int z = 0) {
    Finger* f = Finger::create();
    f->name = name;
    f->claims = claims;
    f->setTouchPriority(priority);
    f->setTouchSwallow(swallows);
    f->setTouchEnabled(true);
    parent->addChild(f, z);
    return f;
}

std::string tapLog() {
    Finger::log().clear();
    touches().tap(0, {10, 10});
    return Finger::log();
}

}    // namespace

TEST_F(Stage, TouchesGoByPriorityThenByWhatLiesOnTop) {
    Finger* low = finger(scene.get(), 'a', 0, true, true, 5);
    Finger* under = finger(scene.get(), 'b', -10, true, false, -1);
    Finger* over = finger(scene.get(), 'c', -10, false, true, 2);
    // Lower numbers are asked first, so a comes last although it has the highest z. c and b share
    // -10, and there the higher z goes first. Those who claimed, b and a, then hear the end in the
    // same order.
    EXPECT_EQ(tapLog(), "cbab!a!");    // c doesn't claim, b doesn't swallow
    over->claims = true;
    // c now claims and swallows, so nobody after it is asked.
    EXPECT_EQ(tapLog(), "cc!");
    over->setVisible(false);    // hidden handlers are asked all the same
    EXPECT_EQ(tapLog(), "cc!");
    over->setDeaf(true);
    under->setTouchEnabled(false);
    EXPECT_EQ(tapLog(), "aa!");
    // The finger leaves the tree while it is being asked and still claims the touch; it then hears
    // a cancel in place of an end.
    low->onBegan = [](Finger* f) { f->removeFromParent(); };
    EXPECT_EQ(tapLog(), "aax");    // who claims always hears an end
    EXPECT_EQ(tapLog(), "");
}

TEST_F(Stage, TheWheelMovesTheListOnTopAndTellsNobodyElse) {
    auto* list = ScrollView::create({200, 200});
    list->setContentSize({200, 2000});
    list->toTop();
    scene->addChild(list);
    // Gives the change of the offset, not the offset itself, so each check stands apart from where
    // the list was before.
    const auto turn = [&](float notches = -1) {
        const float before = list->getContentOffset().y;
        turnWheel({100, 100}, notches);
        return list->getContentOffset().y - before;
    };
    finger(scene.get(), 'p', 0, true, true, -1);    // its page
    EXPECT_EQ(turn(), 90);
    // Five notches back would go further than one came, but the list stops at its top, so it gives
    // back just the 90.
    EXPECT_EQ(turn(5), -90);
    // Parts of a notch count in proportion: 0.1 of 90 is 9, twice that is 18.
    EXPECT_EQ(turn(-0.1f) + turn(-0.1f), 18) << "a touchpad moves it by less at a time";

    // At priority -10 it is asked before the list and swallows. Its size decides: a full layer
    // blocks the wheel, so does one without any size, but 50 by 50 doesn't reach the wheel at
    // (100, 100).
    Finger* other = finger(scene.get(), 'd', -10, true, true);
    Finger::log().clear();
    EXPECT_EQ(turn(), 0) << "a dialog";
    other->setContentSize({});
    EXPECT_EQ(turn(), 0) << "a mask";
    other->setContentSize({50, 50});
    EXPECT_EQ(turn(), 90) << "something in the corner";
    other->setVisible(false);
    // While this touch is under way the wheel has to leave the list alone.
    touches().began(0, {150, 150});
    Finger::log().clear();
    EXPECT_EQ(turn(), 0) << "a finger draws it";
    touches().cancelAll();
    const TouchLock lock(scene.get());
    // cancelAll may have written to the log, so it is emptied again before the check that the
    // wheel told nobody.
    Finger::log().clear();
    EXPECT_EQ(turn(), 0) << "all touches are locked";
    EXPECT_EQ(Finger::log(), "");
}

TEST_F(Stage, LocksHaveAnOwnerAndEnd) {
    finger(scene.get(), 'a', 0, true, true);
    // Held by the test, since the last case takes the owner out of the tree and it is still used
    // after that.
    const Ref<Node> owner = add();
    // Ways in which a lock ends. "left the stage" has to stay last, because nothing puts the owner
    // back for a further case.
    const std::pair<const char*, void (*)(Node*, TouchLock&)> ends[] = {
        {"released", [](Node*, TouchLock& l) { l.release(); }},
        {"hidden", [](Node* n, TouchLock&) { n->setVisible(false); }},
        {"time", [](Node*, TouchLock&) { director().step(2); }},
        {"line lost", [](Node*, TouchLock&) { TouchLock::endAll(); }},
        {"left the stage", [](Node* n, TouchLock&) { n->removeFromParent(); }},
    };
    for (const auto& [what, end] : ends) {
        touches().began(0, {1, 1});
        Finger::log().clear();
        // Ends by itself after 1.5 s, which the "time" case passes with a step of 2. In the other
        // cases no time goes by.
        TouchLock lock(owner.get(), 1.5f);
        EXPECT_EQ(Finger::log(), "ax") << what;    // the touch under way
        EXPECT_EQ(tapLog(), "") << what;
        end(owner.get(), lock);
        EXPECT_EQ(tapLog(), "aa!") << what;
        // Undoes the "hidden" case for the next pass, and shows that a lock ended by hiding stays
        // ended.
        owner->setVisible(true);
        EXPECT_FALSE(lock.isOn()) << what;    // never comes back
    }
}

TEST_F(Stage, PlacesFollowAnchorScaleAndRotation) {
    Node* parent = add();
    parent->setPosition(100, 100);
    parent->setScaleX(-2);
    Node* child = Node::create();
    parent->addChild(child);
    child->setContentSize({10, 20});
    child->setAnchorPoint({0.5f, 1});
    child->setPosition(5, 0);
    child->setRotation(90);    // clockwise: what pointed up points right
    // The anchor is at (5, 20) in the child, so (5, 0) lies 20 below it. Turned clockwise by 90
    // degrees that is 20 to the left: x = 5 - 20 = -15 in the parent. The parent's scale of -2
    // makes it 100 + 30 = 130 in the world.
    const Point tip = child->convertToWorldSpace({5, 0});
    EXPECT_NEAR(tip.x, 100 - 2 * (5 - 20), 1e-3);
    EXPECT_NEAR(tip.y, 100, 1e-3);
    const Point back = child->convertToNodeSpace(tip);
    EXPECT_NEAR(back.x, 5, 1e-3);
    EXPECT_NEAR(back.y, 0, 1e-3);
    // Back through scale and rotation (128, 101) is (4, 1) in the child, inside its 10 by 20.
    EXPECT_TRUE(child->isUnder({128, 101}));
    // A scale of 0 can't be undone, so no point may count as lying on the child.
    parent->setScale(0);
    EXPECT_FALSE(child->isUnder({100, 100}));

    auto* layer = add<Layer>();    // its position is its lower left corner, whatever the anchor
    layer->setPosition(3, 4);
    EXPECT_EQ(layer->convertToWorldSpace({0, 0}), (Point{3, 4}));
    layer->ignoreAnchorPointForPosition(false);
    // With the anchor in force the position is that of the layer's middle, 320 by 568 from its
    // corner.
    EXPECT_EQ(layer->convertToWorldSpace({0, 0}), (Point{3 - 320, 4 - 568}));
}

TEST_F(Stage, HooksMayRebuildTheTree) {
    // Changes its parent's children in the two moments when the parent is walking through them: on
    // entering and while drawing.
    struct Restless : Node {
        static Restless* create() { return stage::create<Restless>(); }
        void onEnter() override {
            Node::onEnter();
            getParent()->removeChildByTag(1);
            getParent()->addChild(Node::create(), 0, 2);
        }
        void visit(Canvas& c) override {
            Node::visit(c);
            // Comes last in visit, because the parent may hold the only reference to this node.
            removeFromParent();
        }
    };
    const Ref<Node> page = Node::create();
    page->addChild(Restless::create());
    page->addChild(Node::create(), 0, 1);
    scene->addChild(page.get());
    // Restless and the node tagged 2; the one tagged 1 is gone, and the newcomer has entered
    // although the walk was already under way.
    EXPECT_EQ(page->getChildrenCount(), 2);
    EXPECT_TRUE(page->getChildByTag(2)->isOnStage());
    director().step(0.1f);
    EXPECT_EQ(page->getChildrenCount(), 1);
    // Neither a node as its own child nor a null child changes anything.
    page->addChild(page.get());
    scene->addChild(nullptr);
    EXPECT_EQ(page->getParent(), scene.get());
}

TEST_F(Stage, HooksMayActWhileAllChildrenGo) {
    struct Leaver : Node {
        static Leaver* create() { return stage::create<Leaver>(); }
        void onExit() override {
            Node::onExit();
            // Empties lastWill before calling it, so a later exit finds nothing to run and can't
            // reach the test's locals through it.
            if (lastWill) std::exchange(lastWill, {})();
        }
        std::function<void()> lastWill;
    };
    Node *list = add(), *elsewhere = add();
    const Ref<Leaver> first = Leaver::create(), second = Leaver::create(), third = Leaver::create();
    for (const auto& child : {first, second, third}) list->addChild(child.get());
    // Acts in the middle of removeAllChildren: brings back first, which stands before second in
    // the list, and gives third, which stands after it, to another parent. Both must stay where
    // they were put.
    second->lastWill = [&] {
        list->addChild(first.get());
        elsewhere->addChild(third.get());
    };
    list->removeAllChildren();
    EXPECT_EQ(list->getChildren(), std::vector<Ref<Node>>{first});
    EXPECT_EQ(second->getParent(), nullptr);
    EXPECT_EQ(third->getParent(), elsewhere);
    EXPECT_TRUE(first->isOnStage() && third->isOnStage());
}

// A node's hooks come in this order, and never twice, whenever it is added.
TEST_F(Stage, EveryoneEntersOnce) {
    struct Guest : Node {
        static Guest* create() { return stage::create<Guest>(); }
        void onEnter() override { log += "in ", Node::onEnter(); }
        void onEnterTransitionDidFinish() override { log += "done ", Node::onEnterTransitionDidFinish(); }
        void onExit() override { log += "out ", Node::onExit(); }
        std::string log;
    };
    const Ref<Guest> early = Guest::create(), late = Guest::create();
    const Ref<Node> page = Node::create();
    page->addChild(early.get());
    // The page is not on the stage yet, so adding a child to it calls no hook.
    EXPECT_EQ(early->log, "");
    const Ref<Scene> next = Scene::create(page.get());
    director().replace(next.get(), 0.5f);
    director().step(0.1f);
    EXPECT_EQ(early->log, "in ");
    page->addChild(late.get());    // while the scene fades in
    // Added to a page that has entered, late gets both hooks at once, while early still waits for
    // the end of the fade. When the fade ends, late must not hear "done" again.
    EXPECT_EQ(late->log, "in done ");
    director().step(0.5f);
    EXPECT_EQ(early->log, "in done ");
    EXPECT_EQ(late->log, "in done ");
    page->removeFromParent();
    EXPECT_EQ(late->log, "in done out ");
}

TEST_F(Stage, ScenesSwitchInTheirPlaceOfTheFrame) {
    // Logs before it hands on to Scene, so the text shows the order in which the scenes are
    // called.
    struct Logged : Scene {
        explicit Logged(char c) : name(c) {}
        void say(const char* what) { log() += std::string(1, name) + what + " "; }
        void onEnter() override { say("in"), Scene::onEnter(); }
        void onEnterTransitionDidFinish() override { say("done"), Scene::onEnterTransitionDidFinish(); }
        void onExit() override { say("out"), Scene::onExit(); }
        void cleanup() override { say("clean"), Scene::cleanup(); }
        static std::string& log() {
            static std::string text;
            return text;
        }
        char name;
    };
    // Plays one frame and gives what was logged in it, leaving the log empty for the next look.
    const auto take = [] {
        director().step(0.1f);
        return std::exchange(Logged::log(), {});
    };
    const Ref<Scene> a = Ref<Scene>(make<Logged>('a').get()), b = Ref<Scene>(make<Logged>('b').get()),
                     c = Ref<Scene>(make<Logged>('c').get());
    Logged::log().clear();
    director().replace(a.get());
    // A switch is just noted here; the running scene stays until the next step.
    EXPECT_EQ(director().running(), scene.get());
    EXPECT_EQ(director().next(), a.get());
    EXPECT_EQ(take(), "ain adone ");
    director().push(b.get());
    // a has no "clean": it stays below b and is to come back with what it had.
    EXPECT_EQ(take(), "aout bin bdone ");
    EXPECT_EQ(director().below(), a.get());
    director().pop();
    EXPECT_EQ(director().next(), a.get());
    EXPECT_EQ(take(), "bout bclean ain adone ");
    director().replace(c.get(), 0.5f);    // both live until the end of the fade
    EXPECT_EQ(take(), "cin ");
    EXPECT_EQ(take() + take() + take(), "");
    // The fifth step of 0.1 s, counting the one that began the fade, completes its 0.5 s.
    EXPECT_EQ(take(), "aout aclean cdone ");
    director().replace(a.get());
    director().replace(c.get());    // back before the switch: nothing happens to it
    // a was waiting and is dropped before it ever entered, so it is cleaned without "in" or "out".
    EXPECT_EQ(take(), "aclean ");
    director().push(a.get());
    take();
    director().pop();
    director().push(a.get());
    // Pop and push of the same scene within one frame cancel out.
    EXPECT_EQ(take(), "");
    director().push(b.get());
    take();
    director().popToRoot();
    // a had left the stage when b was pushed, so it is only cleaned; b is running and has to leave
    // first.
    EXPECT_EQ(take(), "aclean bout bclean cin cdone ");
}
