// Nodes whose hooks do anything to anybody, at any time. Nothing may crash, and the tree must stay a tree.
#include "stage/Animation.h"
#include "stage/EditBox.h"
#include "stage/Layout.h"
#include "stage/Menu.h"
#include "stage/Particles.h"
#include "stage/ScrollView.h"
#include "stage/Skeleton.h"
#include "stage/Sprite.h"
#include "stage/Timeline.h"
#include "stage/Window.h"
#include "tests/Quiet.h"
#include "tests/stage/Stage.h"

#include <random>
#include <set>

using namespace stage;

namespace {

// The one source of chance here, seeded anew for each game, so that a game that fails can be
// played again from its number.
std::mt19937 dice;
int roll(int sides) { return int(dice() % uint32_t(sides)); }

// Weak, so that the list keeps nobody alive. The dead stay in it as empty entries, and whoever
// reads it has to check for them.
std::vector<Weak<Node>> nodes;    // all that were ever made
// Without a limit, a hook that changes the tree would call further hooks, and these would go on
// without end. At 0 the hooks do nothing more.
int budget;                       // what hooks may still do in this frame

void doAnything();
void maybe() {
    // One call in five acts. The budget is paid before acting, so that the hooks called meanwhile
    // draw on what is left.
    if (budget <= 0 || roll(5) != 0) return;
    --budget;
    doAnything();
}

// Puts a chance to act around the hooks of any node class. Some act before the base has done its
// part, some after it and some on both sides, so the base meets a changed tree in the middle of
// its own work.
template<class Base> struct Wild : Base {
    void onEnter() override { maybe(), Base::onEnter(), maybe(); }
    void onEnterTransitionDidFinish() override { Base::onEnterTransitionDidFinish(), maybe(); }
    void onExit() override { maybe(), Base::onExit(), maybe(); }
    void cleanup() override { Base::cleanup(), maybe(); }
    void setVisible(bool on) override { Base::setVisible(on), maybe(); }
    void setPosition(Point p) override { Base::setPosition(p), maybe(); }
    void draw(Canvas& c) override { maybe(), Base::draw(c); }
    void visit(Canvas& c) override { Base::visit(c), maybe(); }
    void tick(float) { maybe(); }
};

template<class Base> struct Touched : Wild<Base> {
    bool ccTouchBegan(Touch& t) override {
        maybe();
        const bool claims = Base::ccTouchBegan(t);
        maybe();
        // Now and then claims a touch that the base didn't want, so that moves and ends also reach
        // nodes that aren't prepared for them.
        return claims || roll(3) == 0;
    }
    void ccTouchMoved(Touch& t) override { Base::ccTouchMoved(t), maybe(); }
    void ccTouchEnded(Touch& t) override { Base::ccTouchEnded(t), maybe(); }
    void ccTouchCancelled(Touch& t) override { Base::ccTouchCancelled(t), maybe(); }
};

// Opens the protected state to the test, which wants to see at the end that no menu still believes
// a finger is on it.
struct WildMenu : Wild<Menu> {
    bool isWaiting() const { return state_ == Waiting; }
};

// With a timeline that goes round, and hooks of its nodes that run meanwhile.
Node* fromLayout() {
    static NodeLoaderLibrary library;
    library.registerDefaults();
    library.registerLoader("wild", make<LoaderOf<Wild<Node>, NodeLoader>>());
    Node* root = LayoutReader(library).readText(R"(<node class="wild"><node class="wild" id="a"/><text id="b"/>
        <timeline name="on" length="0.03" auto="1" next="off"><track of="a" prop="visible" keys="0:0 0.01:1"/></timeline>
        <timeline name="off" length="0.02" next="on"><track of="a" prop="at" keys="0:0,0 0.02:9,9"/><track of="b" prop="opacity" keys="0:0 1:255"/></timeline>
        </node>)",
                                                "t");
    // The reader makes these children itself, so they have to be entered here for others to find
    // them. The root is entered by fresh(), like the other new nodes.
    for (const auto& child : root->getChildren()) nodes.emplace_back(child.get());
    timelineOf(root)->setCompletion({root, [](Node* r) {
                                         maybe();
                                         if (roll(4) == 0) timelineOf(r)->run(roll(3));
                                     }});
    return root;
}

Node* skeleton() {
    // Read once and shared by the skeletons of all the games.
    static const auto data = readSkeleton("UI/Showcase/soldier.json", "UI/Showcase/soldier.atlas", 1);
    SkeletonNode* made = SkeletonNode::create(data, roll(3));
    made->setAnimation(roll(2), "attack", roll(2));
    // A game lasts 60 frames of 1/45 second, about 1.3 seconds. Twenty times as fast, that is over
    // 26 seconds of animation, time enough for completions to come.
    made->setTimeScale(20);
    made->setCompletion({made, [](SkeletonNode* s) {
                             maybe();
                             if (roll(3) == 0) s->setAnimation(roll(2), "none", true);
                             if (roll(3) == 0) s->clearTracks();
                         }});
    return made;
}

Node* fresh() {
    Node* made = nullptr;
    // The numbers 10 to 12 have no case of their own, so three nodes in thirteen are menus.
    switch (roll(13)) {
        case 0: made = create<Wild<Node>>(); break;
        case 1: made = create<Touched<Layer>>(); break;
        case 2: made = create<Touched<ScrollView>>(); break;
        case 3: made = lend<Wild<Sprite>>(); break;
        // Broken UTF-8 on purpose: a byte that never occurs in it, and a character of three bytes
        // that lacks its last one.
        case 4: made = Label::create("text \xff \xe4\xb8"); break;
        case 5: made = EditBox::create({100, 40}, nullptr); break;
        case 6: made = ParticleSystem::createGalaxy(10); break;
        case 7: made = create<Wild<MenuItemImage>>(); break;
        case 8: made = fromLayout(); break;
        case 9: made = skeleton(); break;
        default: made = create<WildMenu>(); break;
    }
    made->setContentSize({float(roll(300)), float(roll(300))});
    if (auto* item = dynamic_cast<MenuItem*>(made)) item->setTarget({item, [](MenuItem*) { maybe(); }});
    if (auto* layer = dynamic_cast<Layer*>(made)) layer->setTouchEnabled(roll(2));
    nodes.emplace_back(made);
    return made;
}

// Picks among the living, and makes a new node if twenty tries meet only dead ones. So it never
// returns null.
Node* any() {
    for (int tries = 0; tries < 20 && !nodes.empty(); ++tries)
        if (Node* node = nodes[size_t(roll(int(nodes.size())))].get()) return node;
    return fresh();
}

// For places where a node becomes a child: a scene isn't put below another node, and a new node
// takes its place.
Node* anyButScenes() {
    Node* node = any();
    return dynamic_cast<Scene*>(node) ? fresh() : node;
}

FiniteTimeAction* action(int deep = 0) {
    // Nothing to three frames long. With 0 an action has to end in the step in which it begins.
    const float time = float(roll(4)) / 45;
    Node* target = any();
    // From the fourth level of nesting on, only the cases 0 to 6 can come up. These contain no
    // further actions, so the recursion ends.
    switch (roll(deep > 3 ? 7 : 11)) {
        case 0: return MoveBy::create(time, {1, 1});
        case 1: return FadeTo::create(time, roll(256));
        case 2: return CallFunc::create(target, [](Node*) { maybe(); });
        case 3: return RemoveSelf::create(roll(2));
        case 4: return Blink::create(time, 3);
        case 5: return Hide::create();
        case 6: return JumpTo::create(time, {float(roll(640)), float(roll(1136))}, 10, 2);
        case 7: return Sequence::create({action(deep + 1), action(deep + 1), action(deep + 1)});
        case 8: return Spawn::create({action(deep + 1), action(deep + 1)});
        case 9: return Repeat::create(action(deep + 1), uint32_t(roll(4)));
        default: return Ease::create(action(deep + 1), Ease::Curve(roll(5)));
    }
}

void touchAnything() {
    const Point at{float(roll(640)), float(roll(1136))};
    // The order is left to chance: a finger may move or end without having begun, or begin twice.
    switch (roll(6)) {
        case 0: return touches().began(roll(3), at);
        case 1: return touches().moved(roll(3), at);
        case 2: return touches().ended(roll(3), at);
        case 3: return touches().cancelled(roll(3));
        case 4: return touches().tap(roll(3), at);
        default: return touches().cancelAll();
    }
}

void switchScenes() {
    Scene* scene = lend<Wild<Scene>>();
    nodes.emplace_back(scene);
    // This may find the running scene or one that waits below it, so the director is also asked
    // for a scene it already has.
    if (roll(3) == 0)
        if (auto* other = dynamic_cast<Scene*>(any())) scene = other;
    scene->addChild(anyButScenes());
    switch (roll(5)) {
        case 0: return director().replace(scene, float(roll(2)) * 0.1f);
        case 1: return director().push(scene);
        case 2: return director().pop();
        case 3: return director().popToRoot();
        default: return director().replace(scene);
    }
}

void doAnything() {
    // Holds the node until the call is over, since its own hooks may remove it and let go of the
    // last other reference.
    const Ref<Node> held = any();
    Node* node = held.get();
    auto* layer = dynamic_cast<Layer*>(node);
    // Finds only plain wild nodes: Wild<Sprite> or Wild<Layer> isn't derived from Wild<Node>, and
    // so isn't scheduled below.
    auto* wild = dynamic_cast<Wild<Node>*>(node);
    switch (roll(20)) {
        case 0:
        case 1:
        case 2: return node->addChild(fresh(), roll(3) - 1, roll(5));
        // Tags from 0 to 4 only, so that removing by a tag often finds somebody.
        case 3:
        case 4: return node->addChild(anyButScenes());
        case 5: return node->removeFromParent(roll(2));
        case 6: return node->removeChildByTag(roll(5), roll(2));
        // Emptying a node is rarer than sorting it, otherwise little would be left of the tree.
        case 7: return roll(4) == 0 ? node->removeAllChildren(roll(2)) : node->sortAllChildren();
        case 8:
        case 9:
            node->runAction(roll(4) == 0 ? static_cast<Action*>(RepeatForever::create(action())) : action())->setTag(roll(3));
            return;
        case 10: return roll(2) ? node->stopAllActions() : node->stopActionByTag(roll(3));
        case 11: return node->setVisible(roll(3) > 0);
        case 12: return node->setZOrder(roll(5) - 2);
        case 13:
        case 14: return touchAnything();
        case 15:
            if (layer) layer->setTouchEnabled(roll(2)), layer->setTouchPriority(roll(3));
            return;
        case 16:
            if (wild)
                roll(2) ? wild->schedule(&Wild<Node>::tick, {.interval = float(roll(3)) / 45, .repeat = uint32_t(roll(3))})
                        : wild->unschedule(&Wild<Node>::tick);
            return;
        case 17:
            if (roll(4) == 0) switchScenes();
            return;
        case 18:
            // A whole character of three bytes, and then a stray byte that can't begin one.
            if (auto* box = dynamic_cast<EditBox*>(node)) box->openKeyboard(), keyboard().type("\xe4\xb8\xad\x80");
            else if (auto* view = dynamic_cast<ScrollView*>(node)) view->setContainer(create<Wild<Node>>());
            else if (auto* item = dynamic_cast<MenuItemImage*>(node))
                roll(2) ? item->setNormalImage(create<Wild<Node>>()) : item->activate();
            return;
        default: return roll(2) ? node->pauseSchedulerAndActions() : node->resumeSchedulerAndActions();
    }
}

// Every node stands once, below the parent that it names, and is on stage with it.
void checkTree(const Node* node, bool onStage, std::set<const Node*>& seen) {
    // A node that is met a second time has two parents or stands in a ring. Stopping here also
    // keeps a ring from being followed forever.
    ASSERT_TRUE(seen.insert(node).second);
    ASSERT_EQ(node->isOnStage(), onStage);
    for (const auto& child : node->getChildren()) {
        ASSERT_EQ(child->getParent(), node);
        checkTree(child.get(), onStage, seen);
        // A failed ASSERT leaves only the function in which it stands, so each level has to ask
        // whether the one below has failed.
        if (testing::Test::HasFatalFailure()) return;
    }
}

}    // namespace

TEST_F(Stage, NothingThatHooksDoBreaksTheTree) {
    const Quiet quiet;
    constexpr int games = 15;    // others: --gtest_random_seed=N
    // Each N has fifteen games to itself: 0 plays the seeds 0 to 14, and 2 plays 30 to 44.
    const int first = games * GTEST_FLAG_GET(random_seed);
    for (int seed = first; seed < first + games; ++seed) {
        SCOPED_TRACE(seed);
        dice.seed(uint32_t(seed));
        nodes.assign({scene.get()});
        for (int frame = 0; frame < 60; ++frame) {
            // A frame has ten deeds of the test itself and at most thirty more by hooks, those
            // during the step included.
            budget = 30;
            for (int i = 0; i < 10; ++i) doAnything();
            director().step(1.f / 45);
            if (roll(20) == 0) takeShot();
        }
        // The hooks have to be quiet before the checks, or they would start new touches and
        // changes while the old ones are brought to an end.
        budget = 0;
        touches().cancelAll();
        TouchLock::endAll();
        director().step(1);    // ends a fade
        // Shared by the trees of one game, so that a node standing in two of them is noticed as
        // well.
        std::set<const Node*> seen;
        for (const auto& weak : nodes) {
            const Ref<Node> node = weak.get();
            // Each check starts at a node without a parent; the others are reached from there.
            // Only the tree of the running scene may be on stage.
            if (!node || node->getParent()) continue;
            checkTree(node.get(), node.get() == director().running(), seen);
            if (HasFatalFailure()) return;
        }
        for (const auto& weak : nodes)
            if (auto* menu = dynamic_cast<WildMenu*>(weak.get())) {
                // With the touches cancelled and the locks ended, a menu in another state would
                // have missed the end of its touch.
                ASSERT_TRUE(menu->isWaiting());
            }
        // The same steps as before each test, so that the next seed doesn't depend on what this
        // game has left behind.
        director().reset();
        touches().reset();
        scene = Scene::create();
        director().run(scene.get());
        director().step(0);
    }
}
