/*
 * Plays small skeletons, written as XML into the writable folder, and checks what they report and
 * where their parts end up. The fixture writes a picture, its frame list and the skeletons; nodes
 * are then created under .json and .atlas names, which lead to the .skel.xml and .plist files.
 * Time passes only through director().step() or tick(), so ends, mixes and eased positions can be
 * worked out by hand. What the listeners hear gathers in one global string, which has to be
 * cleared before each case.
 */
#include "stage/Skeleton.h"
#include "stage/Layout.h"
#include "stage/Sprite.h"
#include "stage/Texture.h"
#include "tests/Quiet.h"
#include "tests/stage/Stage.h"

#include "base/Files.h"

#include <fstream>

using namespace stage;

namespace {

class Skeletons : public Stage {
protected:
    Skeletons() {
        // The search path has to point to the writable folder, since the skeletons, frame lists
        // and pictures are written there and looked up by bare name.
        files::setSearchPaths({files::writablePath()});
        Image(30, 20).save(files::writablePath() + "hero.png");
        write("hero.plist", R"(<plist><dict><key>metadata</key><dict><key>textureFileName</key><string>hero.png</string></dict>
            <key>frames</key><dict>
                <key>body</key><dict><key>rect</key><string>0 0 20 20</string></dict>
                <key>head</key><dict><key>rect</key><string>20 0 10 10</string></dict></dict></dict></plist>)");
        // The head rests 20 above the body's pivot. "one" lifts it from 20 to 40 within a second;
        // "two" has a single key, which holds it 50 to the right for half a second.
        write(
            "hero.skel.xml",
            R"(<skeleton><part name="body" frame="body" pivot="0.5 0"><part name="head" frame="head" at="0 20" pivot="0 0"/></part>
            <animation name="one" length="1"><track of="head" prop="at" keys="0:0,20 1:0,40"/></animation>
            <animation name="two" length="0.5"><track of="head" prop="at" keys="0:50,20"/></animation></skeleton>)");
        // The name * stands for whatever animation is asked for.
        write("any.skel.xml", R"(<skeleton><animation name="*" length="1"/></skeleton>)");
    }
    ~Skeletons() override { files::setSearchPaths({}); }
    // The temporary stream is closed at the end of its statement, so the text is on disk before
    // the reader forgets what it has read. Without forgetFiles a file written again under the same
    // name could still be answered with its old content.
    static void write(const std::string& name, const char* text) {
        std::ofstream(files::writablePath() + name) << text;
        LayoutReader::forgetFiles();
    }
};

// Global because the listener's lambda captures nothing. An entry is the animation's name, its
// track and a space, such as "one0 ".
std::string ends;
void hear(SkeletonNode& n) {
    n.setCompletion({&n, [](SkeletonNode*, int track, const std::string& name) { ends += format("%s%d ", name, track); }});
}

}    // namespace

TEST_F(Skeletons, ReportTheirEnds) {
    struct Case {
        const char* what;
        void (*start)(SkeletonNode&);
        std::vector<float> frames;
        const char* ends;
    };
    // An end is reported on a frame after the one that just reaches it: "one" lasts 1 s, so 0.5 +
    // 0.5 is silent and a further 0.1 reports it. The looped "two" of 0.5 s stands at 0.5, 0.9,
    // 1.0 and 1.1 after its frames, which makes two ends.
    const Case cases[] = {
        {"not on the frame of the end", [](SkeletonNode& n) { n.setAnimation(0, "one", false); }, {0.5f, 0.5f}, ""},
        {"but on the next, once", [](SkeletonNode& n) { n.setAnimation(0, "one", false); }, {0.5f, 0.5f, 0.1f, 5}, "one0 "},
        {"each pass of a loop", [](SkeletonNode& n) { n.setAnimation(1, "two", true); }, {0.5f, 0.4f, 0.1f, 0.1f}, "two1 two1 "},
        {"an unknown one once, looping or not, and the queue goes on",
         [](SkeletonNode& n) {
             // The call returns false, yet the unknown name takes its place on the track: its end
             // is heard once in spite of the loop, and then the queued "two" plays.
             EXPECT_FALSE(n.setAnimation(0, "none", true));
             EXPECT_TRUE(n.addAnimation(0, "two", false));
         },
         {0.1f, 0.5f, 0.1f},
         "none0 two0 "},
        {"a loop goes on to the next at the end of its pass",
         [](SkeletonNode& n) {
             // The loop ends at 1.0 and the second frame stands at 1.1. "two" has to begin with
             // the 0.1 left over, or it would only just reach its 0.5 on the last frame and stay
             // unreported.
             n.setAnimation(0, "one", true);
             n.addAnimation(0, "two", false);
         },
         {0.9f, 0.2f, 0.4f, 0.1f},
         "one0 two0 "},
        {"one after a time, the first still plays",
         [](SkeletonNode& n) {
             n.setAnimation(0, "one", true);
             // With a delay of 0.2 the change comes in the middle of the first pass, so "one" has
             // no end to report. "two" stands at 0.1, 0.5 and 0.6 after the three frames.
             n.addAnimation(0, "two", false, 0.2f);
         },
         {0.3f, 0.4f, 0.1f},
         "two0 "},
        {"a replaced one never, even when it has just ended",
         [](SkeletonNode& n) {
             n.setAnimation(0, "one", false);
             // Stops exactly at the end of "one", whose report would be due on the next frame; the
             // replacement comes before that and drops it.
             director().step(1);
             n.setAnimation(0, "two", false);
         },
         {0.4f, 0.1f, 0.1f},
         "two0 "},
        {"a listener set while it plays",
         [](SkeletonNode& n) {
             // The listener is looked up when the end is due, not when the animation starts: it is
             // set at 0.9 s and still hears of the end at 1 s.
             n.setCompletion({});
             n.setAnimation(0, "one", false);
             director().step(0.9f);
             hear(n);
         },
         {0.1f, 0.1f},
         "one0 "},
        {"frozen, slower",
         [](SkeletonNode& n) {
             // The 5 s pass while the node is frozen and count for nothing. The frames after it
             // add up to 2.2 s, at half speed 1.1 s of the animation, which is just past its end.
             n.setAnimation(0, "one", false), n.setTimeScale(0.5f), n.setFrozen(true), director().step(5), n.setFrozen(false);
         },
         {1, 0.9f, 0.2f, 0.1f},
         "one0 "},
    };
    for (const Case& c : cases) {
        ends.clear();
        SkeletonNode* node = SkeletonNode::create("hero.json", "hero.atlas", 1, 17);
        ASSERT_TRUE(node);
        scene->addChild(node);
        hear(*node);
        c.start(*node);
        for (const float dt : c.frames) director().step(dt);
        EXPECT_EQ(ends, c.ends) << c.what;
        node->removeFromParent();
    }
    // The nodes above were created with the tag 17; once they are off the scene, none may be
    // counted any more.
    EXPECT_EQ(SkeletonNode::getSpineRefCount(17), 0);
}

TEST_F(Skeletons, MoveTheirPartsAndMix) {
    // Read at twice the size: the body is 40 x 40 and centred on x 100, the head 20 x 20 with its
    // corner at (100, 40). Together they span x 80 to 120 and y 0 to 60.
    const auto data = readSkeleton("hero.json", "hero.atlas", 2);
    const Ref<SkeletonNode> node(SkeletonNode::create(data, 1));
    scene->addChild(node.get());
    node->setPosition(100, 0);
    EXPECT_EQ(node->boundingBox(), (Rect{{80, 0}, {40, 60}}));
    node->setMix("one", "two", 0.4f);
    node->setAnimation(0, "one", false);
    director().step(1);
    // The head has risen to 2 * 40, and its own height of 20 makes 100.
    EXPECT_FLOAT_EQ(node->boundingBox().top(), 100);
    node->setAnimation(0, "two", false);
    // Half of the mix of 0.4 s has passed, so the head is between (0, 40) and (50, 20), at (25,
    // 30). Doubled and with its 10 x 10 picture, the top is 2 * (30 + 10) = 80.
    director().step(0.2f);    // half way between both
    EXPECT_FLOAT_EQ(node->boundingBox().top(), 80);
    EXPECT_FLOAT_EQ(node->boundingBox().right(), 100 + 2 * (25 + 10));
    director().step(0.2f);
    EXPECT_FLOAT_EQ(node->boundingBox().top(), 60);
    // The Ref keeps the node alive off the scene. After the clean-up it has to play again as
    // before.
    node->removeFromParent();    // with clean-up
    scene->addChild(node.get());
    node->setAnimation(0, "one", false);
    director().step(1);
    EXPECT_FLOAT_EQ(node->boundingBox().top(), 100);
}

TEST_F(Skeletons, HaveDensePicturesAndEasedTracks) {
    // Density 2 halves the picture of 20 to 10 units but leaves the track's positions alone. At t
    // = 0.25 the ease gives 3t² - 2t³ = 0.15625, and 64 times that is 10; an even motion would be
    // at 16.
    write("dense.skel.xml", R"(<skeleton density="2"><part name="body" frame="body" pivot="0 0"/>
        <animation name="go" length="1"><track of="body" prop="at" ease="1" keys="0:0,0 1:64,0"/></animation></skeleton>)");
    const Ref<SkeletonNode> node(SkeletonNode::create("dense.json", "hero.atlas", 1, 1));
    node->setAnimation(0, "go", false);
    // The node isn't on the scene, so it is moved on by hand.
    node->tick(0.25f);
    EXPECT_EQ(node->boundingBox(), (Rect{{10, 0}, {10, 10}}));
}

TEST_F(Skeletons, BlendTintAndLightUp) {
    Image grey(30, 20);
    // Each fourth byte is alpha and stays opaque; the colours are 90.
    for (size_t i = 0; i < grey.pixels.size(); ++i) grey.pixels[i] = i % 4 == 3 ? 255 : 90;
    grey.save(files::writablePath() + "grey.png");
    write("grey.plist", R"(<plist><dict><key>metadata</key><dict><key>textureFileName</key><string>grey.png</string></dict>
        <key>frames</key><dict><key>a</key><dict><key>rect</key><string>0 0 20 20</string></dict></dict></dict></plist>)");
    // Two opaque layers give 90, an additive one 90 + 90 = 180. A tint of 85 on the parent reaches
    // its child: 90 * 85 / 255 = 30.
    const struct {
        const char* parts;
        bool lit;
        int red;
    } cases[] = {
        {R"(<part frame="a"/><part frame="a"/>)", false, 90},
        {R"(<part frame="a"/><part frame="a" blend="additive"/>)", false, 180},
        {R"(<part color="85 255 255"><part frame="a"/></part>)", false, 30},
        {R"(<part frame="a"/><part frame="a"/>)", true, 150},    // what is covered doesn't shine through
    };
    for (const auto& c : cases) {
        // The same file name is used for each case, which relies on write making the reader forget
        // the one before.
        write("grey.skel.xml", format("<skeleton>%s</skeleton>", c.parts).c_str());
        SkeletonNode* node = SkeletonNode::create("grey.json", "grey.atlas", 1, 1);
        node->setPosition(10, 10);
        node->setLit(c.lit);
        RenderTexture* picture = RenderTexture::create(20, 20);
        picture->begin();
        picture->render(node);
        picture->end();
        // The tolerance of 2 leaves room for rounding in the blending.
        EXPECT_NEAR(picture->image()->at(4, 8)[0], c.red, 2) << c.parts;
    }
}

TEST_F(Skeletons, OfMissingFilesAreNull) {
    Quiet quiet;
    EXPECT_FALSE(SkeletonNode::create("none.json", "hero.atlas", 1, 1));
    EXPECT_FALSE(SkeletonNode::create("hero.json", "none.atlas", 1, 1));
    const SkeletonNode* any = SkeletonNode::create("any.json", "hero.atlas", 1, 1);
    EXPECT_EQ(any->getDuration("whatever"), 1);
}
