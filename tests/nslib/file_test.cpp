// The text of scene files: what is read, and what voids a file.
#include "tests/nslib/Scene.h"

#include <random>

using namespace NS;

TEST_F(SceneLibrary, FilesSayWhatIsInThem) {
    const Description cd = parse(
        "lost = 1\n"
        "  \t<begin=Group> ; opens\r\n"
        "name = street ; not = this\n"
        "=empty key\n"
        "x = 5\nx = 12.5 apples\n"
        "<begin=Sprite>\n<end>\n"
        "<begin=Sprite>\n<end>\n"
        "<end>\n"
        "<begin=Nonsense\n");
    ASSERT_TRUE(cd);
    EXPECT_EQ(logged("Some attribute will be pass!"), 1);
    EXPECT_EQ(cd->type, "Group");
    EXPECT_EQ(cd->line, 2);
    EXPECT_EQ(cd->items.at("name"), "street");
    EXPECT_EQ(cd->items.at(""), "empty key");
    int whole = 0;
    float number = 7;
    EXPECT_TRUE(cd->getValue("x", whole));
    EXPECT_EQ(whole, 12);
    EXPECT_FALSE(cd->getValue("y", number));
    EXPECT_EQ(number, 7);
    EXPECT_EQ(cd->getFullPath("../lamp.png"), "lamp.png");

    ASSERT_EQ(cd->children.size(), 2u);
    const auto numberOf = [&](size_t child) {
        return std::stoi(cd->children[child].items.at("name").substr(8));
    };    // "_Object_7"
    EXPECT_EQ(numberOf(1), numberOf(0) + 1);
}

TEST_F(SceneLibrary, OneFaultVoidsTheWholeFile) {
    std::string nested;
    for (int i = 0; i < 17; ++i) nested += "<begin=Group>\n";
    const struct {
        std::string text;
        int line;
        std::string message;
    } cases[] = {
        {"<begin=Group>\n<begin=Tree>\n<end>\n<end>\n", 2, "Tree"},
        {"<begin=Group\n<end>\n", 1, "Grou"},
        {"<begin=>\n<end>\n", 1, ""},
        {"<begin=\n<end>\n", 1, ""},
        {"<begin=Group=Root>\n<end>\n", 1, "<begin=Group=Root>"},
        {"<begin=Group>\na = b = c\n<end>\n", 2, "a = b = c"},
        {"<begin=Group>\n\n; remark\nword\n<end>\n", 4, "word"},
        {"<begin=Group>\n<begin=Group>\n<end>\n", 3, " Lost The <end> "},
        {nested, 17, " Too Many Blocks In Each Other "},
    };
    for (const auto& c : cases) {
        device.lines.clear();
        EXPECT_FALSE(parse(c.text)) << c.text;
        ASSERT_FALSE(device.lines.empty()) << c.text;
        EXPECT_NE(device.lines.front().find(format("\nFile:[test/scene]\nLine:[%d]\nMsg:\"%s\"\n", c.line, c.message)),
                  std::string::npos)
            << device.lines.front();
    }
    EXPECT_FALSE(parse(""));
}

// Whatever stands in a file, the loader comes back, and what it built runs and goes.
TEST_F(SceneLibrary, NoBytesBreakTheLoader) {
    const std::vector<std::string> words{"<begin=Group>\n",
                                         "<begin=Sprite>\n",
                                         "<begin=ActionGroup>\n",
                                         "<begin=Action>\n",
                                         "<begin=Particle>\n",
                                         "<begin=Include>\n",
                                         "<begin=Trigger>\n",
                                         "<begin=UIWindow>\n",
                                         "<begin=UIButton>\n",
                                         "<begin=UIEvent>\n",
                                         "<begin=Npc>\n",
                                         "<begin=Button>\n",
                                         "<end>\n",
                                         "<end>\n",
                                         "<end>\n",
                                         "<end>\n",
                                         "name=a\n",
                                         "name=b\n",
                                         "target=a\n",
                                         "enable=0\n",
                                         "action_type=move\n",
                                         "action_type=visible\n",
                                         "action_type=jump\n",
                                         "action_type=remove\n",
                                         "action_type=anim\n",
                                         "action_type=event\nevent_id=1\nevent_target=x\n",
                                         "dst_x=nan\ndst_y=-1e99\nduration=0\n",
                                         "duration=inf\n",
                                         "times=-5\nheight=1e30\n",
                                         "repeat=-1\n",
                                         "repeat=99999999999\n",
                                         "include=scene\n",
                                         "include=../../x\n",
                                         "path=UI/button.png\n",
                                         "src_x=1e38\n",
                                         "scale_x=0\n",
                                         "effect=1\n",
                                         "effect_mode=repeat\n",
                                         "count=-9\n",
                                         "frame_count=2147483647\nframe_begin_num=2147483646\nframe_name=x\n",
                                         "say=\ntanhao=1\n",
                                         "click_width=-1\nclick_height=5\n",
                                         "action_aud=0\n",
                                         "=\n",
                                         ";",
                                         "<begin=",
                                         "\r",
                                         "\xff\xfe"};
    std::mt19937 random(20261226);
    int built = 0;
    for (int round = 0; round < 3000; ++round) {
        std::string text = round % 3 ? "<begin=Group>\n" : "";
        for (unsigned i = unsigned(random() % 40); i > 0; --i)
            text += random() % 12 ? words[random() % words.size()] : std::string(1, char(random()));
        if (round % 2) text += "\n<end>\n<end>\n<end>\n<end>\n<end>\n";
        SCOPED_TRACE(text);
        const Description cd = parse(text);
        Object* object = cd ? ObjectMaker::createObject(*cd) : nullptr;
        if (!object) continue;
        ++built;
        scene->addChild(object);
        object->applyAction();
        object->applyTrigger();
        pass(0.05f);
        scene->removeAllChildren();
        device.lines.clear();
    }
    EXPECT_GT(built, 100);
    stage::director().step(0);
    EXPECT_EQ(ObjectNameSpaceMgr::count(), 0u);
}
