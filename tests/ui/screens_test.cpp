// The base of all screens: members, dialogs and what happens to them while they are hidden.
#include "Classes/Core/role/RoleTasks.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "tests/ui/Ui.h"

using stage::director, stage::touches;

namespace {

// Writes what happens to it into told, so that a test can check the callbacks and their order in
// one string.
class TestDialog : public Screen<TestDialog, PopLayerInterface> {
public:
    // "close" is tied to the item named button and to leave, and clickEach hands buy the number
    // that stands for %d. The dot at tip is shown while tipped is true.
    static void describe(Spec& s) {
        s.click("close", &Self::leave, "button")
            .clickEach("buy%d", 1, 2, &Self::buy)
            .dot("tip", [] { return tipped; })
            .timelines("moren");
    }
    static inline bool tipped = false;
    // The layout in make() has no node named missing, and its wrong is a text, not a Sprite.
    BIND(Label, title, missing)
    BIND(Sprite, wrong)
    BoundList<Label> same{*this, "same", 2};
    // Goes by the number in the name, while same goes by the order in the layout.
    BoundList<Label> numbered{*this, "number%d", 1, 2};
    std::string told;

private:
    // Members are bound before this is called, so title can be read here.
    void loaded() override { told += title->getString() + "! "; }
    void leave() { dismiss(); }
    void buy(int n) { told += format("buy%d ", n); }
    void onClose() override { told += "closed "; }
    void actionFinished() override { told += "here "; }
};

class Dialogs : public Ui {
protected:
    // layer and dialog are made before this body runs, by their initializers below. The tests
    // start with both in the tree and call open to show them.
    Dialogs() {
        layer.m_nTouchPriority = -640;
        scene->addChild(&layer);
        layer.resetNode();
        dialog.setContentSize({200, 100});
        layer.addChild(&dialog);
    }
    void open(TestDialog& d) {
        layer.setVisible(true);
        d.setVisible(true);
    }
    TestDialog& make() {
        Node* root = stage::LayoutReader(*NodeLoaderLibrary::getInstance())
                         .readText(R"(
            <layer class="TestDialog" size="200 100"><text name="title" text="Hello"/><text name="wrong"/><sprite name="tip"/>
                <text name="same" text="a"/><text name="same" text="b"/><text name="number2" text="c"/><text name="number1" text="d"/>
                <menu><item name="button" tap="close" size="40 40" at="20 20"/><item tap="buy2" size="40 40" at="80 20"/></menu>
                <timeline name="moren" length="1"/></layer>)",
                                   "test");
        // The cast throws if the reader made another class, so TestDialog has to be registered
        // under its name, which SCREEN does below.
        return dynamic_cast<TestDialog&>(*root);
    }
    PopNodeLayer& layer = *PopNodeLayer::create();
    TestDialog& dialog = make();
};

}    // namespace
SCREEN(TestDialog)

TEST_F(Dialogs, MembersAreBoundByName) {
    // loaded ran while the layout was read, before the dialog was first opened.
    EXPECT_EQ(dialog.told, "Hello! ");
    open(dialog);
    // number2 stands before number1 in the layout, yet numbered[0] is number1, the d.
    EXPECT_EQ(dialog.same[0]->getString() + dialog.same[1]->getString() + dialog.numbered[0]->getString() +
                  dialog.numbered[1]->getString(),
              "abdc");
    EXPECT_FALSE(dialog.missing);
    dialog.missing->setString("nobody sees it");    // a bare object stands in
    // Index 7 lies beyond the two nodes there are, and can be used all the same.
    dialog.same[7]->setString("nor this");
    EXPECT_EQ(
        std::ranges::count_if(device.lines, [](const auto& line) { return line.find("onAssignMember(missing)") != line.npos; }),
        1);
    // The number tells which node of that name is wanted, counted from 1. One dialog has no second
    // title; two have one, but no third. second is set anew for the later search, so it doesn't
    // matter what the first search left in it.
    int second = 2, third = 3;
    EXPECT_EQ(NodeNameLayer::getNodeByName(scene.get(), "title", second), nullptr);
    scene->addChild(&make());
    EXPECT_NE(NodeNameLayer::getNodeByName(scene.get(), "title", second = 2), dialog.title.get());
    EXPECT_EQ(NodeNameLayer::getNodeByName(scene.get(), "title", third), nullptr);
}

TEST_F(Dialogs, ADialogPopsInAndATapOutsideClosesIt) {
    open(dialog);
    // The dialog grows from 0 to 1, and until that is over a tap outside doesn't close it.
    EXPECT_EQ(dialog.getScale(), 0);
    touch({{500, 500}});    // a double tap on what opened it
    director().advance(0.4f);
    EXPECT_TRUE(dialog.isVisible());
    EXPECT_EQ(dialog.getScale(), 1);
    // In this state a tap outside leaves the dialog open; setCheeckState lets such a tap close it
    // again.
    dialog.setOperatorState();
    touch({{500, 500}});
    director().advance(0.4f);
    EXPECT_TRUE(dialog.isVisible());
    dialog.setCheeckState();
    touch({{80, 20}});    // its own button
    touch({{500, 500}});
    touch({{80, 20}});    // a closing dialog is deaf
    touch({{500, 500}});
    EXPECT_EQ(stage::audio().played, Texts{"effect Sound/btnOver.ogg"});
    director().advance(0.4f);
    // buy2 and closed stand here once each, though both were tapped for twice: the second pair
    // came while the dialog was closing.
    EXPECT_EQ(dialog.told, "Hello! here buy2 closed ");
    EXPECT_FALSE(layer.isVisible());
    role<RoleTasks>().taskHintState = 5;
    touch({{500, 500}});
    EXPECT_EQ(role<RoleTasks>().taskHintState, -1);    // though it is hidden
}

TEST_F(Dialogs, AnotherDialogEndsTheClosingOfTheFirst) {
    TestDialog& next = make();
    layer.addChild(&next);
    open(dialog);
    director().advance(0.4f);
    // The first dialog closes by its button, and 0.1 s later the next one opens in the same layer.
    // If the first closing ran on to its end, it would hide the layer under the second.
    touch({{20, 20}});
    director().advance(0.1f);
    open(next);
    director().advance(1);
    EXPECT_TRUE(layer.isVisible() && next.isVisible());
    touch({{500, 500}});
    director().advance(0.4f);
    EXPECT_FALSE(layer.isVisible());
    EXPECT_EQ(next.told, "Hello! here closed ");
}

TEST_F(Dialogs, ADialogCanSlideIn) {
    dialog.m_bPopAction = false;
    dialog.m_bMoveFromLeft = true;
    open(dialog);
    // It starts its own width, 200, left of the layer and comes to rest with its right edge at
    // that of the layer. Opening it again on the way must not change this end.
    EXPECT_EQ(dialog.getPositionX(), -200);
    director().advance(0.1f);
    open(dialog);    // once more on its way
    director().advance(0.4f);
    EXPECT_EQ(dialog.getPositionX(), layer.getContentSize().width - 200);
}

TEST_F(Dialogs, AnOutsideTapClosesADialogWithAList) {
    auto* list = NewScrollViewV2::create();
    list->setViewSize({100, 50});
    // The list must not swallow a tap that lies outside both it and the dialog.
    dialog.addChild(list);
    open(dialog);
    list->addItem(stage::Layer::create());
    list->align({});
    director().advance(0.4f);
    touch({{500, 500}});
    director().advance(0.4f);
    EXPECT_FALSE(dialog.isVisible());
}

TEST_F(Dialogs, AHiddenScreenShowsNoTextsAndMayBeDeleted) {
    // Keeps the dialog alive once its parent has let it go, so that the last line can still ask
    // it.
    Ref<Node> held(&dialog);
    open(dialog);
    dialog.setVisible(false);
    EXPECT_EQ(dialog.title->getString(), "");
    // A text set while the screen is hidden isn't lost: it shows when the screen returns, and the
    // untouched texts come back as they were.
    dialog.same[0]->setString("new");
    dialog.setVisible(true);
    EXPECT_EQ(dialog.title->getString() + dialog.same[0]->getString() + dialog.same[1]->getString(), "Hellonewb");

    dialog.enableDelByHide();
    // Hiding alone deletes nothing, and a screen shown again before deleteHidden is spared.
    dialog.setVisible(false);
    dialog.setVisible(true);
    AutoCleanLayer::deleteHidden();
    EXPECT_TRUE(dialog.getParent());
    dialog.setVisible(false);
    AutoCleanLayer::deleteHidden();
    EXPECT_FALSE(dialog.getParent());
}

TEST_F(Dialogs, RedDotsFollowTheirRule) {
    Node& tip = *dialog.getMapNode()["tip"];
    for (const bool on : {false, true}) {
        TestDialog::tipped = on;
        // In the second round the dialog is open already; showing it once more has the rule asked
        // again.
        open(dialog);
        EXPECT_EQ(tip.isVisible(), on);
    }
    TestDialog::tipped = false;
    // The dialog isn't shown anew here, so this call alone has to ask the rule.
    ScreenCore::refreshAllDots();
    EXPECT_FALSE(tip.isVisible());
}

TEST_F(Ui, LayoutsFindTheirClasses) {
    auto& library = *NodeLoaderLibrary::getInstance();
    // A name without a loader gives a null Ref, and a cast of it gives null too.
    const auto made = [&](const char* name) -> const Ref<Node> {
        stage::NodeLoader* loader = library.find(name);
        return Ref<Node>(loader ? loader->createNode() : nullptr);
    };
    EXPECT_TRUE(dynamic_cast<NewScrollViewV2*>(made("NewScrollViewV2").get()));
    library.registerLoader("NewScrollView", ScreenClass::find("NewScrollViewV2")->makeLoader());    // the first stays
    EXPECT_FALSE(dynamic_cast<NewScrollViewV2*>(made("NewScrollView").get()));
    EXPECT_TRUE(dynamic_cast<NodeNameLayer*>(made("CommBg1").get()));
    EXPECT_TRUE(dynamic_cast<NodeNameLayer*>(made("7DayLoginLayer").get()));    // of a feature that may not be there yet
    EXPECT_FALSE(dynamic_cast<stage::Layer*>(made("TipChooseHeroCCB").get()));
    // Upper and lower case count: CommBg1 is found, commbg1 isn't.
    EXPECT_FALSE(made("commbg1"));
}

// In a child process: classes stay registered for the whole run.
TEST_F(Ui, TwoClassesForOneNameMustBeTwins) {
    // Two classes claim the name Both, and twins lists those that may share it. The library is
    // asked after all three are declared. The exit code tells which class made the node: 1 for the
    // menu, 0 for the plain one.
    const auto nameIsForMenus = [](std::initializer_list<const char*> declared) {
        const ScreenClass node{"Plain", "a.cpp", 1, ScreenClass::OfNode, []() -> Node* { return Node::create(); },
                               nullptr, {"Both"}};
        const ScreenClass menu{"Bar",   "b.cpp", 1, ScreenClass::OfMenu, []() -> Node* { return stage::Menu::create(); },
                               nullptr, {"Both"}};
        const LayoutTwins twins{"Both", declared};
        const Ref<Node> made(NodeLoaderLibrary::ofAllClasses()->find("Both")->createNode());
        _exit(dynamic_cast<stage::Menu*>(made.get()) != nullptr);
    };
    EXPECT_EXIT(nameIsForMenus({}), testing::KilledBySignal(SIGABRT), "");
    // This list leaves out Plain, one of the two claimants, so it ends like no list at all.
    EXPECT_EXIT(nameIsForMenus({"Bar", "Third"}), testing::KilledBySignal(SIGABRT), "");
    // The order decides: the class named first in the list makes the node.
    EXPECT_EXIT(nameIsForMenus({"Plain", "Bar"}), testing::ExitedWithCode(0), "");
    EXPECT_EXIT(nameIsForMenus({"Bar", "Plain"}), testing::ExitedWithCode(1), "");
}
