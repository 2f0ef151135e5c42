/*
 * Builds node trees from layout texts and checks what comes of them: values, members bound to
 * their screens, styles, templates, z orders and timelines. The screens write what they are told
 * into one shared string, and faults are gathered as lines, so a test can compare both, order
 * included. Each test starts with its own library of loaders, a few small files in the writable
 * folder and an empty string. The timeline tests put a layout on the stage and pass the time by
 * hand.
 */
#include "stage/Layout.h"
#include "stage/Label.h"
#include "stage/Menu.h"
#include "stage/ScrollView.h"
#include "stage/Sprite.h"
#include "stage/Timeline.h"
#include "tests/Quiet.h"
#include "tests/stage/Stage.h"

#include "base/Files.h"

#include <filesystem>
#include <fstream>

using namespace stage;

namespace {

// What every screen of a test was told, in order: "Outer.head" for a member, "Outer!" for the end.
std::string told;

// Two names give two classes, each with its own loader, that write into the same string. A refused
// member or an empty function ends up as a fault line.
template<class Name> struct Screen : Layer, LayoutOwner {
    static Screen* create() { return stage::create<Screen>(); }
    Callback<MenuItem*> onResolveSelector(const std::string& name, MenuItem*) override {
        if (name != "tapped") return {};
        return {this, [](Screen*) {}};
    }
    bool onAssignMember(const std::string& name, Node* node) override {
        // A head must also be a sprite. Whatever else comes is refused, but for "star", which is
        // taken without a word in the string.
        if (name != "head" || !dynamic_cast<Sprite*>(node)) return name == "star";
        told += format("%s.%s%d ", Name::text, name, node->getTag());
        return true;
    }
    bool onCustomProperty(const std::string& name, const std::string& value) override {
        if (name != "sound") return false;
        told += format("%s:%s ", Name::text, value);
        return true;
    }
    void onNodeLoaded() override { told += format("%s! ", Name::text); }
};
struct OuterName {
    static constexpr const char* text = "Outer";
};
struct InnerName {
    static constexpr const char* text = "Inner";
};
using Outer = Screen<OuterName>;
using Inner = Screen<InnerName>;

class Layouts : public Stage {
protected:
    Layouts() {
        files::setSearchPaths({files::writablePath()});
        library.registerDefaults();
        library.registerLoader("Outer", make<LoaderOf<Outer>>());
        library.registerLoader(" Inner", make<LoaderOf<Inner>>());    // some names begin with a blank
        write("UI/Star", R"(<layer class=" Inner" sound="x"><sprite name="head" tag="7"/></layer>)");
        // Includes itself twice, so without a limit the nodes would double at each depth and never
        // end.
        write("UI/Self", R"(<layer class="Outer"><include file="UI/Self"/><include file="UI/Self"/></layer>)");
        told.clear();
    }
    ~Layouts() override {
        files::setSearchPaths({});
        // The kept files belong to the class, not to one reader, and would still be there for the
        // next test.
        LayoutReader::forgetFiles();
    }

    static void write(const std::string& name, const std::string& text) {
        const std::filesystem::path path = files::writablePath() + name + ".xml";
        std::filesystem::create_directories(path.parent_path());
        std::ofstream(path) << text;
    }
    // "t" takes the place of a file name and shows up at the head of the fault lines, as in
    // "t:2:".
    Node* read(const std::string& xml) { return LayoutReader(library).readText(xml, "t"); }

    NodeLoaderLibrary library;
    Quiet quiet;
};

}    // namespace

TEST_F(Layouts, BindToTheRootOfTheirFile) {
    struct Case {
        const char *what, *xml, *told;
        std::vector<std::string> faults;
    };
    // In the embedded case the include makes an Inner. The attributes in its own file come first
    // (sound x), then its head 7, then those of the include (sound y), and after that the Outer's
    // next head. The ends wait until the whole tree is there, inner before outer. Where a class
    // has no loader, its children are skipped too, hence no word of the head inside "None".
    const Case cases[] = {
        {"repeated names in layout order",
         R"(<layer class="Outer"><node><sprite name="head" tag="1"/></node><sprite name="head" tag="2"><sprite name="head" tag="3"/></sprite></layer>)",
         "Outer.head1 Outer.head2 Outer.head3 Outer! ",
         {}},
        {"an embedded file keeps its own, repeated outside or not",
         R"(<layer class="Outer"><sprite name="head" tag="1"/><include name="star" file="UI/Star.ccbi" sound="y"/><sprite name="head" tag="2"/></layer>)",
         "Outer.head1 Inner:x Inner.head7 Inner:y Outer.head2 Inner! Outer! ",
         {}},
        {"a member of the wrong class, and one that nobody has",
         "<layer class=\"Outer\">\n<text name=\"head\"/>\n<sprite name=\"hat\"/><sprite name=\"head\" tag=\"1\"/></layer>",
         "Outer.head1 Outer! ",
         {"t:2: nobody has the member head", "t:3: nobody has the member hat"}},
        {"a class, a value, an attribute and a selector that don't exist",
         "<layer class=\"Outer\">\n<sprite class=\"None\"><sprite name=\"head\"/></sprite>\n<sprite name=\"head\" tag=\"1\" "
         "at=\"5\" speed=\"1\"/>"
         "\n<menu><item tap=\"none\"/><item tap=\"tapped\"/></menu></layer>",
         "Outer.head1 Outer! ",
         {"t:2: no loader for the class \"None\"", "t:3: at=\"5\" needs 2 numbers", "t:3: sprite takes no speed",
          "t:4: no function behind none"}},
        {"a missing file inside",
         "<layer class=\"Outer\"><include file=\"UI/None\"/><sprite name=\"head\" tag=\"1\"/></layer>",
         "Outer.head1 Outer! ",
         {"no layout file UI/None.xml", "t:1: nothing came of \"UI/None\""}},
        {"no XML", "<layer", "", {"t:1: no layout: XML_ERROR_PARSING_ELEMENT"}},
    };
    for (const Case& c : cases) {
        told.clear();
        quiet.lines.clear();
        read(c.xml);
        EXPECT_EQ(told, c.told) << c.what;
        EXPECT_EQ(quiet.lines, c.faults) << c.what;
    }
    EXPECT_TRUE(read(R"(<layer class="Outer"><include file="UI/Self"/></layer>)"));    // ends
}

TEST_F(Layouts, BuildWhatTheySay) {
    Node* root = read(R"(<node size="600 120">
        <sprite file="UI/none.png" size="30 20" anchor="0 0.5" at="60 60" rotation="90" z="3" tag="-2147483648" visible="0"/>
        <text text="Name&#10;two" px="22" size="200 0" align="left" color="90 70 60" at="130 80" z="4"/>
        <scroll size="300 100" dir="vertical" z="5"><node at="1 2"/></scroll>
        <menu priority="-640" z="6"><item tag="1" enabled="0" opacity="0" at="520 60"/></menu></node>)");
    ASSERT_EQ(root->getChildrenCount(), 4);
    const Node* sprite = root->getChildren()[0].get();
    EXPECT_EQ(sprite->getTag(), INT32_MIN);
    EXPECT_EQ(sprite->getContentSize(), (Size{30, 20}));    // though the picture has one of its own
    EXPECT_EQ(sprite->getAnchorPoint(), (Point{0, 0.5f}));
    EXPECT_FALSE(sprite->isVisible());
    const auto* text = dynamic_cast<Label*>(root->getChildren()[1].get());
    EXPECT_EQ(text->getString(), "Name\ntwo");
    EXPECT_EQ(text->getDimensions().width, 200);
    EXPECT_EQ(text->getHorizontalAlignment(), Align::Left);
    EXPECT_EQ(text->getColor(), (Color{90, 70, 60}));
    const auto* scroll = dynamic_cast<ScrollView*>(root->getChildren()[2].get());
    EXPECT_EQ(scroll->getViewSize(), (Size{300, 100}));
    EXPECT_EQ(scroll->getContainer()->getChildrenCount(), 1);
    const auto* menu = dynamic_cast<Menu*>(root->getChildren()[3].get());
    EXPECT_EQ(menu->getTouchPriority(), -640);
    EXPECT_FALSE(dynamic_cast<MenuItemImage*>(menu->getChildByTag(1))->isEnabled());
}

TEST_F(Layouts, TheWordsOfAChosenTabHaveAnotherColour) {
    const std::string xml = R"(<tabItem chosen="255 0 0"><text text="A" color="0 255 0"/></tabItem>)";
    const Ref<Node> root(LayoutReader(library).readText(xml, "test"));
    auto& tab = dynamic_cast<MenuItem&>(*root);
    const Node& words = *root->getChildren()[0];
    tab.selected();
    // The words are red already this time. If that were kept as their old colour, unselected()
    // could not bring back the green.
    tab.selected();
    EXPECT_EQ(words.getColor(), red);
    tab.unselected();
    EXPECT_EQ(words.getColor(), green);
    tab.setEnabled(false);    // it has no picture for that
    EXPECT_EQ(words.getColor(), green);
}

TEST_F(Layouts, OrderedReadersNumberTheirNodes) {
    write(
        "UI/Order",
        R"(<layer z="5"><sprite tag="1"><sprite tag="2" z="9"/></sprite><include file="UI/Star" tag="3"/><sprite tag="4"/></layer>)");
    for (const bool ordered : {true, false}) {
        // Ordered numbering starts at -9999 and follows the text, nested nodes included: tags 1 to
        // 4 get -9999 to -9996, and the 9 of tag 2 is overruled. The root keeps its 5. The include
        // counts as one node, and what is inside its file is not numbered, so tag 7 stays at 0.
        const Node* root = LayoutReader(library, ordered).read("UI/Order");
        const auto z = [&](int tag) { return root->getChildByTag(tag)->getZOrder(); };
        EXPECT_EQ(root->getZOrder(), 5);
        EXPECT_EQ(z(1), ordered ? -9999 : 0);
        EXPECT_EQ(root->getChildByTag(1)->getChildByTag(2)->getZOrder(), ordered ? -9998 : 9);
        EXPECT_EQ(z(3), ordered ? -9997 : 0);
        EXPECT_EQ(root->getChildByTag(3)->getChildByTag(7)->getZOrder(), 0);
        EXPECT_EQ(z(4), ordered ? -9996 : 0);
    }
}

TEST_F(Layouts, TheFirstLoaderOfANameStays) {
    library.registerLoader("Outer", make<LoaderOf<Inner>>());
    read(R"(<layer class="Outer"/>)");
    EXPECT_EQ(told, "Outer! ");
}

// ---- Timelines

namespace {
// Two nodes share the id a, and "a#2" means the second. Keys are time and value, so the opacity
// goes from 0 to 250 in half a second. Timelines can also be started by number, counted from 0:
// moren, loop, first, second, none.
constexpr const char* moving = R"(<layer size="100 100"><node id="a"/><sprite id="a" opacity="9"/>
    <timeline name="moren" length="0.5" auto="1"><track of="a#2" prop="opacity" keys="0:0 0.5:250"/><track of="a" prop="visible" keys="0:0 0.3:1"/></timeline>
    <timeline name="loop" length="0.25" next="loop"/>
    <timeline name="first" length="0.1" next="second"/><timeline name="second" length="0.2"/>
    <timeline name="none" next="none"/>
</layer>)";
}    // namespace

TEST_F(Layouts, TimelinesReportTheirEnds) {
    struct Case {
        const char* what;
        void (*start)(TimelinePlayer&);
        std::vector<float> frames;
        const char* ends;
    };
    // Three passes of the loop fit into 0.2 + 0.1 + 0.5 = 0.8 seconds, at 0.25, 0.5 and 0.75. Of a
    // frame of 0.2, first uses 0.1 and second gets the rest, so it needs one more frame of 0.1.
    // The timeline none has no length and follows itself; if it went round as long as time is
    // left, the frame would not end.
    const Case cases[] = {
        {"begins by itself on entry", [](TimelinePlayer&) {}, {0.4f, 0.1f, 1}, "moren "},
        {"a missing one ends on the next frame, the running one goes on",
         [](TimelinePlayer& p) { EXPECT_FALSE(p.run("gone")); },
         {0.1f, 0.4f},
         "gone moren "},
        {"a new one replaces the running one", [](TimelinePlayer& p) { p.run("second"); }, {1, 1}, "second "},
        {"each pass of a loop", [](TimelinePlayer& p) { p.run("loop"); }, {0.2f, 0.1f, 0.5f}, "loop loop loop "},
        {"a chain hands on the time left over", [](TimelinePlayer& p) { p.run("first"); }, {0.2f, 0.1f}, "first second "},
        {"a circle without length takes one turn a frame", [](TimelinePlayer& p) { p.run("none"); }, {0.1f, 0.1f}, "none none "},
        {"by number", [](TimelinePlayer& p) { p.run(3); }, {0.2f}, "second "},
        {"stopped", [](TimelinePlayer& p) { p.stop(); }, {1}, ""},
        {"paused with its root, but not what is started afterwards",
         [](TimelinePlayer& p) {
             p.getRootNode()->pauseSchedulerAndActions();
             director().step(1);
             p.run("second");
         },
         {0.2f},
         "second "},
    };
    for (const Case& c : cases) {
        told.clear();
        const Ref<Node> root(read(moving));
        TimelinePlayer* player = timelineOf(root.get());
        player->setDelegate({root.get(), [](Node*, const std::string& name) { told += name + " "; }});
        director().step(1);    // off stage it waits
        scene->addChild(root.get());
        c.start(*player);
        for (const float dt : c.frames) director().step(dt);
        EXPECT_EQ(told, c.ends) << c.what;
        root->removeFromParent();
    }
}

TEST_F(Layouts, TimelinesMoveTheirNodes) {
    Node* root = read(moving);
    scene->addChild(root);
    Node *hidden = root->getChildren()[0].get(), *fading = root->getChildren()[1].get();
    // The first keys take hold on entry, before any time has passed: 0 instead of the 9 in the
    // layout.
    EXPECT_EQ(fading->getOpacity(), 0);
    EXPECT_FALSE(hidden->isVisible());
    director().step(0.25f);
    EXPECT_EQ(fading->getOpacity(), 125);
    fading->stopAllActions();    // also the track, not the timeline
    director().step(0.1f);
    EXPECT_EQ(fading->getOpacity(), 125);
    EXPECT_TRUE(hidden->isVisible());
    hidden->setVisible(false);    // what has come to its last key is left to others
    director().step(1);
    EXPECT_FALSE(hidden->isVisible());
    EXPECT_EQ(timelineOf(root)->lastCompleted(), "moren");
}

TEST_F(Layouts, TimelinesTakeTheTimeOfTheirRoot) {
    const Ref<Node> root(read(moving)), other = Node::create();
    const Ref<TimelinePlayer> player = timelineOf(root.get());
    // From here on the player goes by the time of the other node. The first step changes nothing,
    // as that node is not on the stage; once it is, one second is more than the 0.5 that moren
    // needs.
    player->setRootNode(other.get());
    scene->addChild(root.get());
    director().step(1);
    EXPECT_EQ(player->running(), "moren");
    scene->addChild(other.get());
    director().step(1);
    EXPECT_EQ(player->lastCompleted(), "moren");
}

// The end of a timeline starts it again, takes away who listened, and removes the root.
TEST_F(Layouts, AnythingMayHappenAtTheEnd) {
    Node* root = read(moving);
    scene->addChild(root);
    static int ends;
    ends = 0;
    timelineOf(root)->setCompletion({root, [](Node* n) {
                                         if (++ends < 3) timelineOf(n)->run("moren");
                                         else n->removeFromParent();
                                     }});
    // The first three steps each bring one end: two start moren again, and the third removes the
    // root in the middle of its own callback. The last two show that nothing comes after.
    for (int i = 0; i < 5; ++i) director().step(0.5f);
    EXPECT_EQ(ends, 3);
    EXPECT_EQ(scene->getChildrenCount(), 0);
}

TEST_F(Layouts, TakeStylesAndTemplatesOfTheHouseAndTheirOwn) {
    write("config/styles", R"(<styles>
        <style id="far" at="1 1" tag="1" z="1"/>
        <style id="farther" style="far" at="2 2" tag="2"/>
        <template id="box" size="200 100" head="" close="">
          <layer size="{size}">
            <sprite if="{head}" name="{head}" tag="5"/>
            <node tag="6"><content/></node>
            <item if="{close}" menu="menu" tap="{close}" at="100%-10 50%"/>
          </layer>
        </template></styles>)");
    LayoutReader::forgetFiles();
    const Node* root = read(R"(<box class="Outer" head="head" close="tapped" size="400 300">
        <style id="own" tag="3"/>
        <node style="farther own" z="4"/>
        <box at="25% 10%+5"/></box>)");
    ASSERT_TRUE(root);
    EXPECT_EQ(told, "Outer.head5 Outer! ");
    const auto& content = root->getChildByTag(6)->getChildren();
    ASSERT_EQ(content.size(), 2u);
    // Three sources for the tag: far says 1, farther 2, own 3, and the later style in the list
    // wins. The place comes from farther, and the z of 4 from the node itself, which goes before
    // the 1 of far.
    const Node* styled = root->getChildByTag(6)->getChildByTag(3);
    ASSERT_TRUE(styled);
    EXPECT_EQ(styled->getPosition(), (Point{2, 2}));
    EXPECT_EQ(styled->getZOrder(), 4);
    // Of the two children, the one that isn't styled, whichever comes first: the comparison gives
    // 0 or 1.
    const Node& inner = *content[content[0].get() == styled];
    // 25% of 400 is 100, and 10% of 300 plus 5 is 35: measured by the outer box, not by the node
    // in between, which is given no size.
    EXPECT_EQ(inner.getPosition(), (Point{100, 35}));
    EXPECT_EQ(inner.getContentSize(), (Size{200, 100}));
    // Without head and close both conditions are empty, so the sprite and the item drop out and
    // the node with tag 6 is left.
    EXPECT_EQ(inner.getChildrenCount(), 1);
    // The item asked for a menu, which is the last child of the root. Its place is 400 - 10 and
    // half of 300.
    const auto* menu = dynamic_cast<Menu*>(root->getChildren().back().get());
    ASSERT_TRUE(menu);
    EXPECT_EQ(menu->getChildren().front()->getPosition(), (Point{390, 150}));
    EXPECT_EQ(quiet.lines, std::vector<std::string>());
}

TEST_F(Layouts, ReportFaultyStylesAndStillOpen) {
    // The first entry spells out std::pair, because the type of the list is deduced from it; a
    // bare inner list gives nothing to deduce from.
    for (const auto& [inside, fault] :
         {std::pair{R"(<node style="none"/>)", "t:1: no style none"},
          {R"(<style id="a" style="a a"/><node style="a"/>)", "t:1: a style or template uses itself"},
          {R"(<template id="a"><node><a/><a/></node></template><a/>)", "t:1: a style or template uses itself"},
          {R"(<template id="a"/>)", "t:1: a template holds one element"},
          {R"(<node at="50%x 1"/>)", "t:1: at=\"50%x 1\" is no such value"}}) {
        quiet.lines.clear();
        EXPECT_TRUE(read(format("<layer>%s</layer>", inside))) << inside;
        // Just the first line is compared. With no line at all an empty text stands in, which
        // equals none of the faults.
        EXPECT_EQ(quiet.lines.empty() ? "" : quiet.lines.front(), fault);
    }
}
