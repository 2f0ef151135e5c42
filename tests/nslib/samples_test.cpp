// The package's own scenes: one that uses everything, in pictures, and the city.
#include "tests/nslib/Scene.h"

#include "Classes/NS_Library/Event.h"
#include "Classes/NS_Library/Scene.h"
#include "Classes/public/StaticData/SkillTables.h"
#include "base/DataFile.h"
#include "base/Files.h"
#include "stage/Sprite.h"
#include "stage/Window.h"

using namespace NS;

class Samples : public SceneLibrary {
protected:
    Samples() {
        for (int id = 9101; id <= 9105; ++id)
            row<SpineTableData>(id) = {
                .id = id, .atlas = format("Spine/%d.atlas", id), .skeleton = "Spine/townsfolk.json", .loadScale = 1};
    }
};

// The tile's corners are red, green, blue and yellow. A plus stands for any other picture, a dot for none.
static char colorAt(const stage::Image& shot, int x, int y) {
    const uint8_t* p = shot.at(x, shot.height - 1 - y);
    const int bits = (p[0] > 200) | (p[1] > 200) << 1 | (p[2] > 200) << 2;
    if (p[0] < 8 && p[1] < 8 && p[2] < 8) return '.';
    return bits == 1 ? 'R' : bits == 2 ? 'G' : bits == 4 ? 'B' : bits == 3 ? 'Y' : '+';
}

TEST_F(Samples, TheExampleShowsWhatItSays) {
    const Description file = ObjectMaker::loadCD("Scene/Example", false);
    ASSERT_TRUE(file && file->children.size() == 2) << device.lines.back();
    float seconds = 0;
    EXPECT_TRUE(file->children[0].getValue("seconds", seconds));
    EXPECT_EQ(seconds, 4);

    struct Bell : IEventReceiver {
        std::vector<uint32_t> heard;
        bool receiveEvent(uint32_t, const stEvent& e) override { return heard.push_back(e.id), true; }
    } bell;
    bell.registerER("example");
    Object* all = ObjectMaker::createObject(file->children[1]);
    ASSERT_TRUE(all);
    scene->addChild(all);
    all->applyAction();
    Object* lift = all->findObjectByName("lift", true);
    ASSERT_TRUE(lift);
    lift->applyTrigger();

    const struct {
        float time;
        const char* what;
        int x, y;
        char color;
    } cases[] = {
        {0.25f, "film", 30, 250, 'G'},   {0.5f, "climber", 20, 60, 'R'},  {0.5f, "mirror", 140, 40, 'R'},
        {0.5f, "lamp", 460, 40, 'R'},    {0.5f, "leaf", 520, 40, 'R'},    {0.5f, "included", 5, 5, 'G'},
        {0.5f, "button", 140, 260, 'R'}, {0.5f, "npc", 200, 260, 'R'},    {0.5f, "figure", 290, 235, '+'},
        {0.5f, "widget", 490, 260, 'R'}, {0.75f, "film", 30, 250, 'B'},   {1, "frog", 340, 100, 'R'},
        {1, "ghost", 400, 40, '.'},      {1.25f, "film", 30, 250, 'Y'},   {1.5f, "flyer", 80, 110, 'R'},
        {1.5f, "mirror", 140, 40, 'G'},  {1.5f, "wheel", 200, 40, 'B'},   {1.5f, "balloon", 250, 80, 'R'},
        {1.5f, "lamp", 460, 40, '.'},    {1.5f, "leaf", 520, 40, '.'},    {1.75f, "film", 30, 250, 'R'},
        {2.2f, "sparks", 90, 250, '.'},  {2.2f, "ghost", 400, 40, 'R'},   {2.2f, "frog", 340, 40, 'R'},
        {2.5f, "mirror", 140, 40, 'Y'},  {2.5f, "lamp", 460, 40, 'R'},    {2.5f, "walker", 430, 235, '+'},
        {3, "runner", 580, 80, 'R'},     {3.2f, "climber", 20, 160, 'R'}, {3.2f, "climber", 20, 120, '.'},
        {3.2f, "lift", 560, 210, 'R'},
    };
    float now = 0;
    for (const auto& c : cases) {
        if (c.time > now) pass(c.time - now);
        now = c.time;
        EXPECT_EQ(colorAt(*stage::takeShot(), c.x, c.y), c.color) << c.what << " after " << c.time;
        if (c.time == 1) EXPECT_NE(colorAt(*stage::takeShot(), 90, 250), '.') << "sparks";
    }
    EXPECT_EQ(bell.heard, std::vector<uint32_t>{1});
    stage::touches().tap(0, {500, 250});
    EXPECT_EQ(bell.heard, (std::vector<uint32_t>{1, 2}));
    EXPECT_TRUE(lift->callTrigger("up"));
    pass(1.1f);
    EXPECT_EQ(colorAt(*stage::takeShot(), 560, 270), 'R') << "lift";
}

// How far pictures reach from left to right, at least: the widest one counts.
static stage::Rect widest(const stage::Node& node) {
    stage::Rect box;
    if (dynamic_cast<const stage::Sprite*>(&node))
        box = node.nodeToWorldTransform().apply(stage::Rect{{}, node.getContentSize()});
    for (const auto& child : node.getChildren())
        if (const stage::Rect other = widest(*child); other.size.width > box.size.width) box = other;
    return box;
}

TEST_F(Samples, TheCityFillsTheViewFromEndToEnd) {
    stage::ParallaxNode* city = stage::ParallaxNode::create();
    scene->addChild(city);
    int buildings = 0;
    const float width = addSceneLayers(*city, "MainMoveNode/Main", [&](float share) { buildings += share == 1; });
    EXPECT_EQ(width, 1272);
    EXPECT_EQ(buildings, 1);
    EXPECT_EQ(logged(">>ERR"), 0);
    ASSERT_EQ(city->getChildrenCount(), 7);

    constexpr size_t ground = 4;     // the layers up to this one must have no end
    constexpr float bounce = 100;    // that a finger can pull further
    std::vector<float> before;
    for (const float x : {bounce, 640 - width - bounce}) {
        city->setPositionX(x);
        stage::takeShot();
        for (size_t i = 0; i <= ground; ++i) {
            const stage::Rect box = widest(*city->getChildren()[i]);
            EXPECT_LE(box.origin.x, 0) << i;
            EXPECT_GE(box.right(), 640) << i;
        }
        for (const auto& layer : city->getChildren()) before.push_back(layer->convertToWorldSpace({}).x);
    }
    for (size_t i = 1; i < 7; ++i)
        EXPECT_GE(before[i] - before[i + 7], before[i - 1] - before[i + 6]) << "a nearer layer passes no slower";
}

TEST_F(Samples, ABrokenLayerStaysAway) {
    stage::ParallaxNode* view = stage::ParallaxNode::create();
    files::write(std::string("broken") + sceneExtension, "<begin=Group>\n");
    files::write(std::string("town") + sceneExtension,
                 block("Root", "width=700\n" + block("Config", "path=broken\nmove=1") + block("Config", "path=lost\nmove=1") +
                                   block("Config", "path=Scene/Part\nmove=1")));
    files::setSearchPaths({files::writablePath()});
    EXPECT_EQ(addSceneLayers(*view, "town"), 700);
    files::setSearchPaths({});
    EXPECT_EQ(view->getChildrenCount(), 1);
    EXPECT_EQ(logged("File:[broken]\nLine:[1]\nMsg:\" Lost The <end> \""), 1);
    EXPECT_EQ(logged("File:[town]\nLine:[7]\nMsg:\" No Layer By Path [lost] \""), 1);
}
