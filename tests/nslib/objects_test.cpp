// Objects that find each other by name, move, fade and go.
#include "tests/nslib/Scene.h"

#include "Classes/NS_Library/Event.h"
#include "base/DataFile.h"
#include "base/Files.h"
#include "stage/Particles.h"
#include "stage/Sprite.h"

using namespace NS;

static stage::Sprite& pictureOf(Object& object) {
    for (const auto& child : object.getChildren())
        if (auto* sprite = dynamic_cast<stage::Sprite*>(child.get())) return *sprite;
    throw std::runtime_error("no picture");
}

// ---- Names

TEST_F(SceneLibrary, NamesAreOfOneTree) {
    const std::string deep = block("Group", "name=_hidden\n" + block("Sprite", "name=lamp\nsrc_x=1"));
    const std::string tree = block("Group", "name=street\n" + deep + block("Sprite", "name=lamp\nsrc_x=2"));
    Object &first = play(tree), &second = play(tree);
    EXPECT_EQ(first.findObjectByName("lamp", false)->getPositionX(), 1);    // deep inside the first child
    EXPECT_EQ(first.findObjectByName("lamp", true)->getPositionX(), 2);     // the later one has taken the name
    EXPECT_NE(first.findObjectByName("lamp", true), second.findObjectByName("lamp", true));
    EXPECT_TRUE(first.findObjectByName("_hidden", false));
    EXPECT_FALSE(first.findObjectByName("_hidden", true));
    first.setName("other");
    EXPECT_EQ(first.getName(), "street");

    play(block("Group", "name=_nameless"));
    scene->removeAllChildren();
    stage::director().step(0);    // what was lent to the frame goes, too
    EXPECT_EQ(ObjectNameSpaceMgr::count(), 0u);
}

TEST_F(SceneLibrary, FilesLieInFilesButNotInThemselves) {
    files::setSearchPaths({files::writablePath()});
    const auto save = [](const std::string& name, const std::string& text) {
        ASSERT_TRUE(files::write(name + sceneExtension, text));
    };
    save("town", block("Group", "name=town\n" + block("Include", "include=suburb") + block("Sprite", "name=gate")));
    save("suburb", block("Group", "name=street\n" + block("Include", "include=lamp")));
    save("lamp", block("Sprite", "name=lamp"));
    save("circle",
         block("Group", block("Include", "include=circle") + block("Include", "include=circle") + block("Sprite", "name=after")));

    Object* town = ObjectMaker::createObject("town", false);
    ASSERT_TRUE(town);
    EXPECT_TRUE(town->findObjectByName("lamp", false));
    EXPECT_FALSE(town->findObjectByName("lamp", true));    // a file has its own names
    EXPECT_TRUE(town->findObjectByName("gate", true));

    Object* circle = ObjectMaker::createObject("circle", false);
    ASSERT_TRUE(circle);
    EXPECT_EQ(circle->getChildrenCount(), 0);    // what fails keeps its later siblings away
    EXPECT_EQ(logged(" A File Cannot Include Itself "), 1);

    EXPECT_EQ(ObjectMaker::loadCD("lamp", true), ObjectMaker::loadCD("lamp", true));
    EXPECT_NE(ObjectMaker::loadCD("lamp", false), ObjectMaker::loadCD("lamp", true));
    EXPECT_FALSE(ObjectMaker::createObject("../lamp", false));
    ObjectMaker::clearCache();
    files::setSearchPaths({});
}

// ---- Actions

TEST_F(SceneLibrary, GroupsRunSideBySideAndCount) {
    Object& object = play(
        block("Sprite", block("ActionGroup", "repeat=3\n" + act("action_type=move\ndst_x=10\ndst_y=0\nduration=1")) +
                            block("ActionGroup", act("action_type=idle\nduration=1") + act("action_type=flip_x\nenable=1"))));
    EXPECT_TRUE(object.getActionByTag(9999));
    EXPECT_TRUE(object.getActionByTag(10000));
    EXPECT_FALSE(object.getActionByTag(10001));
    EXPECT_EQ(object.getChildrenCount(), 1);    // used groups are gone
    pass(0.9f);
    EXPECT_FALSE(pictureOf(object).isFlipX());
    pass(1.6f);
    EXPECT_TRUE(pictureOf(object).isFlipX());
    EXPECT_NEAR(object.getPositionX(), 25, 0.5f);
    object.setActionSpeed(0);
    pass(1);
    EXPECT_NEAR(object.getPositionX(), 25, 0.5f);
    object.setActionSpeed(1);
    pass(2);
    EXPECT_NEAR(object.getPositionX(), 30, 0.01f);
    EXPECT_EQ(object.numberOfRunningActions(), 0);
}

TEST_F(SceneLibrary, FadesReachAllPicturesBelow) {
    Object& object = play(block("Group", block("Sprite", "name=near\n" + block("Group", block("Sprite", "name=deep"))) +
                                             block("ActionGroup", act("action_type=fade_out\nduration=1"))));
    pass(0.5f);
    for (const char* name : {"near", "deep"}) EXPECT_NEAR(pictureOf(*object.findObjectByName(name, true)).getOpacity(), 127, 8);
    pass(0.6f);
    for (const char* name : {"near", "deep"}) EXPECT_EQ(pictureOf(*object.findObjectByName(name, true)).getOpacity(), 0);
}

TEST_F(SceneLibrary, ActionsReachOthersByName) {
    const std::string lampBlock = block(
        "Sprite", "name=lamp\n" + block("ActionGroup", "repeat=-1\n" + act("action_type=move\ndst_x=10\ndst_y=0\nduration=1")));
    const std::string story = act("action_type=idle\nduration=1") + act("action_type=stop\ntarget=lamp") +
                              act("action_type=visible\nenable=0\ntarget=door") + act("action_type=idle\nduration=1") +
                              act("action_type=remove\ntarget=door") + act("action_type=remove");
    Object& object = play(block("Group", lampBlock + block("Sprite", "name=door") + block("ActionGroup", story)));
    const Weak<Object> self(&object), lamp(object.findObjectByName("lamp", true)), door(object.findObjectByName("door", true));
    pass(1.5f);
    EXPECT_NEAR(lamp->getPositionX(), 10, 0.5f);
    EXPECT_FALSE(door->isVisible());
    pass(1);
    EXPECT_FALSE(door);
    EXPECT_FALSE(self);
}

// A group with a fault runs nothing, and says why.
TEST_F(SceneLibrary, FaultyActionsAreReported) {
    const std::pair<std::string, std::string> cases[] = {
        {"action_type=move\ndst_x=1\nduration=1", "Cannot Find The Value:[dst_y]"},
        {"action_type=dance", " Error action_type : [dance] "},
        {"duration=1", "Cannot Find The Value:[action_type]"},
        {"action_type=anim\npath=none\nframe_name=x\nframe_count=2\nframe_begin_num=-1\nduration=1", "Error action_begin_num"},
        {"action_type=anim\npath=none\nframe_name=x\nframe_count=2\nframe_begin_num=1\nduration=1",
         "Can't find the name[x1.png] which was previously added!"},
    };
    for (const auto& [items, message] : cases) {
        device.lines.clear();
        const Object& object = play(block("Sprite", block("ActionGroup", act("action_type=idle\nduration=1") + act(items))));
        EXPECT_EQ(object.numberOfRunningActions(), 0);
        EXPECT_EQ(logged(message), 1) << message;
    }
    const Object& empty = play(block("Sprite", block("ActionGroup") + block("Sprite")));
    EXPECT_EQ(logged(" ActionGroup Must Include Actions "), 1);
    EXPECT_EQ(empty.getChildrenCount(), 1);
}

TEST_F(SceneLibrary, FramesBeginAnywhereAndWrap) {
    stage::Texture* texture = stage::textures().add("UI/button.png");
    for (int i = 0; i < 4; ++i)
        stage::frames().add(format("step%d.png", i),
                            stage::lend<stage::SpriteFrame>(texture, stage::Rect{{float(i), 0}, {1, 1}}));
    Object& object = play(block("Sprite", block("ActionGroup", act("action_type=anim\npath=none\nframe_name=step\nframe_count=4\n"
                                                                   "frame_begin_num=2\nduration=0.1"))));
    std::vector<float> shown;
    pass(0.05f);
    for (int i = 0; i < 4; ++i, pass(0.1f)) shown.push_back(pictureOf(object).getTextureRect().origin.x);
    EXPECT_EQ(shown, (std::vector<float>{2, 3, 0, 1}));
    for (int i = 0; i < 4; ++i) stage::frames().remove(format("step%d.png", i));
}

// ---- Particles

class Sparks : public SceneLibrary {
protected:
    Sparks() {
        files::setSearchPaths({files::writablePath()});
        files::write("sparks.plist",
                     "<plist><dict><key>life</key><real>0.5</real><key>particle_life</key><real>0.1</real></dict></plist>");
    }
    ~Sparks() override { files::setSearchPaths({}); }

    Object& sparks(const std::string& items) {
        return play(block("Group", block("Particle", "path=../sparks.plist\nname=sparks\n" + items)));
    }
    static stage::ParticleSystem* systemOf(Object& tree) {
        const Object* object = tree.findObjectByName("sparks", true);
        return object && object->getChildrenCount() ? dynamic_cast<stage::ParticleSystem*>(object->getChildren().front().get())
                                                    : nullptr;
    }
};

TEST_F(Sparks, PlayForAWhileOrSoManyTimes) {
    const struct {
        const char* items;
        float alive, gone;
    } cases[] = {{"effect_mode=time\nduration=2", 1.9f, 2.1f},
                 {"effect_mode=repeat\nrepeat=1", 0.45f, 0.7f},
                 {"effect_mode=repeat\nrepeat=0", 0.45f, 0.7f},
                 {"effect_mode=repeat\nrepeat=3", 1.4f, 1.8f}};
    for (const auto& c : cases) {
        Object& tree = sparks(c.items);
        pass(c.alive);
        EXPECT_TRUE(tree.findObjectByName("sparks", true)) << c.items;
        pass(c.gone - c.alive);
        EXPECT_FALSE(tree.findObjectByName("sparks", true)) << c.items;
    }
}

TEST_F(Sparks, TheSixthTakesOverTheFirst) {
    std::vector<Object*> trees;
    for (int i = 1; i <= 6; ++i) trees.push_back(&sparks(format("effect_mode=time\nduration=%d\nstart_size=%d", i, 10 * i)));
    EXPECT_FALSE(systemOf(*trees[0]));
    for (size_t i = 1; i < 6; ++i) EXPECT_EQ(systemOf(*trees[i])->settings.startSize.value, float(10 * (i + 1)));
    pass(1.1f);
    EXPECT_FALSE(trees[0]->findObjectByName("sparks", true));    // it goes in time all the same
    pass(6);
    EXPECT_EQ(systemOf(sparks("effect_mode=time\nduration=1"))->settings.startSize.value,
              10);    // as the file says, not as the last one had it
}

// ---- Triggers, events and buttons

namespace {
struct Bell : IEventReceiver {
    std::vector<std::string> heard;
    bool receiveEvent(uint32_t, const stEvent& e) override {
        return heard.push_back(format("%d %s", e.id, e.params.at("name"))), true;
    }
};
}    // namespace

TEST_F(SceneLibrary, EventsReachTheirReceiver) {
    Bell bell, second;
    EXPECT_TRUE(bell.registerER("bell"));
    EXPECT_FALSE(second.registerER("bell"));
    const std::string ring = "name=ring\naction_type=event\nevent_target=bell\nevent_id=";
    play(block("Group",
               block("ActionGroup", "repeat=2\n" + act(ring + "7") + act("action_type=idle\nduration=0.1") + act(ring + "0"))));
    pass(0.5f);
    EXPECT_EQ(bell.heard, (Texts{"7 ring", "7 ring"}));
    bell.unregisterER();
    play(block("Group", block("ActionGroup", act(ring + "7"))));
    pass(0.1f);
    EXPECT_EQ(logged("The ER not found! bell"), 1);
}

TEST_F(SceneLibrary, TriggersRunOnDemand) {
    const std::string step = "action_type=move\ndst_x=1\ndst_y=0\nduration=0\n";
    Object& object =
        play(block("Group", block("Trigger", "trigger_name=once\n" + block("ActionGroup", act(step))) +
                                block("Trigger", "trigger_name=often\n" + block("ActionGroup", act(step + "action_aud=0")))));
    EXPECT_FALSE(object.callTrigger("often"));
    object.applyTrigger();
    for (int i = 0; i < 3; ++i) EXPECT_TRUE(TriggerManager::triggerObject(object.getNumber(), "often"));
    for (int i = 0; i < 3; ++i) EXPECT_TRUE(object.callTrigger("once"));
    EXPECT_FALSE(object.callTrigger("never"));
    pass(0.1f);
    EXPECT_EQ(object.getPositionX(), 4);
}

TEST_F(SceneLibrary, ButtonsOfAWindowSendTheirClick) {
    Bell bell;
    bell.registerER("bell");
    const std::string pictures =
        "button_normal=../UI/button.png\nbutton_selected=../UI/pressed.png\nbutton_disable=../UI/button.png\n";
    const std::string click = block("UIEvent", "name=ring\nui_event=click\nevent_id=3\nevent_target=bell");
    play(block("UIWindow", block("UIButton", "src_x=100\nsrc_y=200\n" + pictures + click)));
    pass(0.1f);
    stage::touches().tap(0, {100, 200});
    EXPECT_EQ(bell.heard, Texts{"3 ring"});
    EXPECT_THROW(play(block("UIButton", pictures + click + click)), std::runtime_error);
}
