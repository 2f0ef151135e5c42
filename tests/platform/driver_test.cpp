// The driver on small layouts: what it finds, what it touches, and what it says when it can't.
#include "platform/Driver.h"
#include "platform/PlayScript.h"

#include "stage/EditBox.h"
#include "stage/Layout.h"
#include "stage/Menu.h"
#include "stage/ScrollView.h"
#include "stage/Sprite.h"
#include "tests/stage/Stage.h"

#include "base/Files.h"
#include "base/Machine.h"

#include <fstream>

using namespace play;
using namespace stage;

namespace {

// Notes which of its buttons were pressed.
class Panel : public Layer, public LayoutOwner {
public:
    static Panel* create() { return stage::create<Panel>(); }
    bool onAssignMember(const std::string&, Node*) override { return true; }
    // The name of the tap in the layout becomes the callback itself. It is captured as a copy,
    // because the press comes long after this call has returned.
    Callback<MenuItem*> onResolveSelector(const std::string& name, MenuItem*) override {
        return {this, [name](Panel*) { pressed.push_back(name); }};
    }
    // One list for all panels and dialogs, so the order of presses shows across them. It outlives
    // a test, and the fixture empties it.
    static inline std::vector<std::string> pressed;
};
// Takes each touch that gets to it, so nothing behind it in the order of touches hears of it.
class Dialog : public Panel {
public:
    static Dialog* create() { return stage::create<Dialog>(); }
    bool ccTouchBegan(Touch&) override { return true; }
};

class Driver : public Stage {
protected:
    Driver() {
        touches().reset();
        Panel::pressed.clear();
        library->registerDefaults();
        library->registerLoader("Panel", make<LoaderOf<Panel>>());
        library->registerLoader("Dialog", make<LoaderOf<Dialog>>());
    }
    // Reads the layout from the text; the path is only a name for it. The step of no length gives
    // the scene one frame before a test touches it.
    Node* show(const char* xml) {
        Node* root = LayoutReader(*library).readText(xml, "UI/Test.xml");
        scene->addChild(root);
        director().step(0);
        return root;
    }
    // Gives "none" when nothing is thrown, so a search for the reason fails with a text that can
    // be read. Other exceptions pass through.
    template<class F> static std::string troubleOf(F f) {
        try {
            f();
        } catch (const Trouble& t) {
            return t.what();
        }
        return "none";
    }

    Ref<NodeLoaderLibrary> library = make<NodeLoaderLibrary>();
};

// Apart from the two called visit, the buttons of the menu are there for the reasons why a tap can
// fail. So under and over stand 10 apart at a width of 80, and over covers the middle of under.
constexpr char page[] = R"(
    <layer class="Panel">
      <menu name="menu">
        <item name="visit" tap="visitClick" size="80 40" at="100 700"/>
        <item name="visit" tap="secondClick" size="80 40" at="100 600"/>
        <item name="off" tap="offClick" size="80 40" at="100 500" enabled="0"/>
        <item name="under" tap="underClick" size="80 40" at="100 400"/>
        <item name="over" tap="overClick" size="80 40" at="110 400"/>
        <item name="outside" tap="outsideClick" size="80 40" at="-300 400"/>
        <item name="flat" tap="flatClick" at="300 400"/>
      </menu>
      <node name="folded" visible="0"><text name="secret" text="nobody reads this"/></node>
      <text name="title" text="Mail 邮件" at="320 900"/>
      <scroll name="list" size="200 300" at="400 100" dir="vertical">
        <node size="200 2000">
          <menu><item name="far" tap="farClick" size="80 40" at="100 30"/></menu>
        </node>
      </scroll>
    </layer>)";

}    // namespace

TEST_F(Driver, TheClockFollowsTheGame) {
    const int64_t before = nowSeconds();
    wait(3600);
    // The clock gives whole seconds, so what was cut off at the start may cost one second of the
    // hour.
    EXPECT_GE(nowSeconds(), before + 3599);
}

TEST_F(Driver, TouchesWhatAPlayerCouldTouch) {
    show(page);
    tap("visit");
    // Numbers count from 1, and without one the first is meant.
    tap("visit", 2);
    // A button answers to the name of its tap as well as to its own, which is visit here.
    tap("Panel.secondClick");
    auto* list = dynamic_cast<ScrollView*>(&find("list"));
    list->setContentSize({200, 2000});
    // A window of 300 now shows the top of 2000, while the button stands at 30 from the bottom.
    // The tap has to scroll before it can touch.
    list->toTop();
    tap("far");    // far below
    EXPECT_EQ(Panel::pressed, (std::vector<std::string>{"visitClick", "secondClick", "secondClick", "farClick"}));
    EXPECT_EQ(shownText("title"), "Mail 邮件");
    Sprite* head = Sprite::createWithTexture(textures().add("UI/head.png", Image(20, 20)));
    scene->addChild(head);
    EXPECT_EQ(picture("Sprite"), "UI/head.png");
    // The frame lies on the same texture, so picture has to look for a frame's name first and fall
    // back on the file's.
    frames().add("frame of the head", make<SpriteFrame>(head->getTexture(), Rect{{5, 5}, {10, 10}}).get());
    head->initWithFrame("frame of the head");
    EXPECT_EQ(picture("Sprite"), "frame of the head");
    EXPECT_TRUE(shown("Panel"));
    // The text itself is visible, but its parent isn't: what counts is the whole way up.
    EXPECT_FALSE(shown("secret"));
}

TEST_F(Driver, SaysWhatStandsThereInstead) {
    show(page);
    const struct {
        const char *target, *reason;
    } cases[] = {
        {"nowhere", "there is none on stage; its buttons: Panel.visit, Panel.off, Panel.under"},
        {"secret", "it is hidden with Panel.folded"},
        {"off", "it is disabled"},
        {"under", "Panel.over takes the touch"},
        {"outside", "it is out of sight"},
        {"flat", "it has no size"},
    };
    for (const auto& c : cases) {
        const std::string trouble = troubleOf([&] { tap(c.target); });
        EXPECT_NE(trouble.find(c.reason), std::string::npos) << c.target << " gave: " << trouble;
        // The message names the line of the test that asked, not one inside the driver.
        EXPECT_NE(trouble.find("driver_test.cpp:"), std::string::npos) << trouble;
    }
    EXPECT_NE(troubleOf([] { tap("visit", 3); }).find("there are only 2"), std::string::npos);
    {
        // This lock has no end, so the driver reports it rather than waiting. The block ends it
        // before the next one, which runs out by itself.
        const TouchLock lock(scene.get());
        EXPECT_NE(troubleOf([] { tap("visit"); }).find("a lock of all touches"), std::string::npos);
    }
    // A tap that is refused must not press anything on its way, neither the target nor what covers
    // it.
    EXPECT_TRUE(Panel::pressed.empty());
    const TouchLock animation(scene.get(), 1);    // a player waits for its end
    tap("visit");
    EXPECT_EQ(Panel::pressed.size(), 1u);
}

TEST_F(Driver, ADialogTakesTouchesAndNeedsItsName) {
    show(page);
    auto* dialog = dynamic_cast<Dialog*>(show(
        R"(<layer class="Dialog" touch="1"><menu priority="-300"><item name="visit" tap="close" size="80 40" at="300 300"/></menu></layer>)"));
    // Lower numbers come first: the dialog's menu at -300, then the dialog, then the page behind
    // it. Were the dialog ahead of its own menu, its button would be out of reach, too.
    dialog->setTouchPriority(-200);
    // Two of one name in the same class go by number, but across classes the driver doesn't
    // choose.
    EXPECT_NE(troubleOf([] { tap("visit"); }).find("Panel.visit or Dialog.visit: name the class, too"), std::string::npos);
    EXPECT_NE(troubleOf([] { tap("Panel.visit"); }).find("Dialog takes the touch"), std::string::npos);
    tap("Dialog.visit");
    EXPECT_EQ(Panel::pressed, std::vector<std::string>{"close"});
}

TEST_F(Driver, TypesInPlaceOfWhatStoodThere) {
    EditBox* box = EditBox::create({200, 40}, nullptr);
    box->setPosition(300, 300);
    box->setString("Liu Bei");
    box->setMaxLength(8);
    scene->addChild(box);
    type("EditBox", "赵云 of Changshan");
    // The limit counts characters, not bytes: two Chinese ones, a blank, "of", a blank and "Ch"
    // make 8.
    EXPECT_EQ(shownText("EditBox"), "赵云 of Ch");
    EXPECT_FALSE(keyboard().isOpen());
}

TEST_F(Driver, ScriptsNameTheLineThatDoesNotHold) {
    show(page);
    // A fault begins with the path of the script, which is cut off here. The smaller of both sizes
    // is taken because substr throws beyond the end, and a script that holds gives an empty text.
    // The stream is a temporary, so the file is closed before it is played.
    const auto play = [](const char* text) {
        const std::string file = files::writablePath() + "script";
        std::ofstream(file) << text;
        const std::string fault = playScript(file);
        return fault.substr(std::min(fault.size(), file.size()));
    };
    EXPECT_EQ(play("# a remark\n\n  tap visit 2   # the second\nsee title \"Mail 邮件\"\ntap 100 700\ngone secret\n"), "");
    // The second visit comes first, by its number. Then 100 700 is a place, not a name, and the
    // first visit stands there.
    EXPECT_EQ(Panel::pressed, (std::vector<std::string>{"secondClick", "visitClick"}));
    const std::pair<const char*, const char*> cases[] = {
        {"wait 0.1\nsee title Post", ":2: see title Post\n    it reads \"Mail 邮件\""},
        {"tap off", ":1: tap off\n    off: it is disabled"},
        {"dance", ":1: dance\n    there is no such step"},
        {"tap", ":1: tap\n    too few words: tap TARGET [NUMBER], or tap X Y"},
        {"wait 1 2", ":1: wait 1 2\n    too many words: wait SECONDS"},
        {"wait long", ":1: wait long\n    long is no number: wait SECONDS"},
        {"gone title", ":1: gone title\n    it is still shown"},
        {"shown secret", ":1: shown secret\n    secret: it is hidden with Panel.folded"},
    };
    for (const auto& [script, fault] : cases) EXPECT_EQ(play(script), fault);
}
