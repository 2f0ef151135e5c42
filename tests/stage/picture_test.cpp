// What the layer draws, read back from pictures in memory.
#include "stage/Canvas.h"
#include "stage/Label.h"
#include "stage/Sprite.h"
#include "stage/Window.h"
#include "tests/Quiet.h"
#include "tests/stage/Stage.h"

#include "base/Files.h"

#include <filesystem>
#include <fstream>

using namespace stage;

namespace {

// Red, green over blue, black: a quarter each.
Image quarters(int size = 40) {
    Image image(size, size);
    for (int y = 0; y < size; ++y)
        for (int x = 0; x < size; ++x) {
            const bool right = x >= size / 2, low = y >= size / 2;
            const uint8_t pixel[] = {uint8_t(!right && !low ? 255 : 0), uint8_t(right && !low ? 255 : 0),
                                     uint8_t(!right && low ? 255 : 0), 255};
            std::copy_n(pixel, 4, image.at(x, y));
        }
    return image;
}
Texture* picture() { return textures().add("quarters", quarters()); }

// Each channel may be off by up to 3, which allows for rounding in the blending. The dot is the
// grey that one test lays behind its pictures, so there it means that nothing was drawn; a
// question mark is a colour that isn't in the list.
char letterOf(const uint8_t* p) {
    const std::pair<char, Color> names[] = {{'r', red},   {'g', green},           {'b', blue}, {'y', yellow},
                                            {'w', white}, {'.', {128, 128, 128}}, {'k', black}};
    for (const auto& [letter, c] : names)
        if (std::abs(p[0] - c.r) < 4 && std::abs(p[1] - c.g) < 4 && std::abs(p[2] - c.b) < 4) return letter;
    return '?';
}

// The colours at these points from the node's place on.
std::string look(const std::vector<Point>& at) {
    const auto shot = takeShot();
    std::string colors;
    // The stage counts y upwards and the rows of the picture go downwards: {-10, 10} is column 90
    // and row height - 111. The node has to stand at (100, 100) for this.
    for (const Point p : at) colors += letterOf(shot->at(100 + int(p.x), shot->height - 1 - (100 + int(p.y))));
    return colors;
}

}    // namespace

// The software renderer used to read far outside such a texture.
TEST_F(Stage, ATurnedPictureMayBeMuchLargerThanTheWindow) {
    Sprite* sprite = Sprite::createWithTexture(textures().add("large quarters", quarters(1024)));
    sprite->setPosition(100, 100);
    sprite->setScale(8);
    sprite->setRotation(45);
    director().running()->addChild(sprite);
    // Turned clockwise by 45 degrees, red comes to the top, green to the right, blue to the left
    // and black to the bottom. 900 up is still red, as half the diagonal of 8192 pixels is about
    // 5793.
    EXPECT_EQ(look({{0, 90}, {90, 0}, {-90, 0}, {0, -90}, {0, 900}}), "rgbkr");
}

TEST_F(Stage, PicturesLookAsTheyShould) {
    const std::vector<Point> corners{{-10, 10}, {10, 10}, {-10, -10}, {10, -10}};    // of a sprite, as one reads
    const auto sprite = [] { return Sprite::createWithTexture(picture()); };
    // The functions below are plain pointers and capture nothing, so they reach the maker through
    // a static.
    static const auto make = sprite;
    struct Case {
        const char* what;
        Node* (*make)();
        std::vector<Point> at;
        const char* colors;
    };
    const Case cases[] = {
        {"plain", []() -> Node* { return make(); }, corners, "rgbk"},
        {"clockwise",
         []() -> Node* {
             // Each quarter moves on by one corner: red from the upper left to the upper right,
             // and blue from below into its place.
             Node* n = make();
             n->setRotation(90);
             return n;
         },
         corners, "brkg"},
        {"mirrored",
         []() -> Node* {
             Node* n = make();
             n->setScaleX(-1);
             return n;
         },
         corners, "grkb"},
        {"flipped",
         []() -> Node* {
             Sprite* s = make();
             s->setFlipY(true);
             return s;
         },
         corners, "bkrg"},
        {"lying in its texture", []() -> Node* { return Sprite::createWithTexture(picture(), {{}, {40, 40}}, true); }, corners,
         "gkrb"},
        {"lying in its texture, and turned",
         []() -> Node* {
             // Such a picture is drawn a quarter turn against the clock, gkrb, and a turn with the
             // clock undoes it.
             Node* n = Sprite::createWithTexture(picture(), {{}, {40, 40}}, true);
             n->setRotation(90);
             return n;
         },
         corners, "rgbk"},
        {"a piece", []() -> Node* { return Sprite::createWithTexture(picture(), {{20, 0}, {20, 20}}); }, {{0, 0}, {12, 0}}, "g."},
        {"a piece that reaches beyond the picture",
         []() -> Node* { return Sprite::createWithTexture(picture(), {{20, 0}, {30, 20}}); },
         {{-10, 0}},
         "g"},
        {"the same, lying in its texture",
         []() -> Node* { return Sprite::createWithTexture(picture(), {{20, 0}, {20, 30}}, true); },
         {{0, 10}},
         "g"},
        {"half there",
         []() -> Node* {
             Node* n = make();
             n->setColor(black);
             n->setOpacity(0);
             return n;
         },
         corners, "...."},
        {"grey whatever its colour",
         []() -> Node* {
             Sprite* s = make();
             s->setGrey(true), s->setColor(red);
             return s;
         },
         corners, "???k"},
        {"added to the light",
         []() -> Node* {
             // Looked at in the black quarter, which adds nothing to the grey behind.
             Sprite* s = make();
             s->setBlend(Blend::Additive);
             return s;
         },
         {{10, -10}},
         "."},
        {"filled",
         []() -> Node* {
             Sprite* s = Sprite::create();
             s->setTextureRect({{}, {30, 30}}), s->setColor(yellow);
             return s;
         },
         {{0, 0}, {14, 14}, {16, 0}},
         "yy."},
        {"colour passed on or not",
         []() -> Node* {
             // Green times each quarter: red and blue turn black, and green stays.
             Node* outer = Node::create();
             outer->setColor(green);
             outer->addChild(make());
             outer->setCascadeColorEnabled(true);
             return outer;
         },
         corners, "kgkk"},
        {"below the parent's own picture",
         []() -> Node* {
             // The child starts at the middle of the picture and reaches 30 up and right. At (10,
             // 10) the picture covers it, and at (25, 25), beyond the picture's edge at 20, it
             // shows.
             Node* s = make();
             Node* child = ColorLayer::create(yellow, 255, {30, 30});
             child->setPosition(20, 20);
             s->addChild(child, -1);
             return s;
         },
         {{10, 10}, {25, 25}},
         "gy"},
        {"clips meet",
         []() -> Node* {
             // Just the 20 by 20 that both have in common stays. (30, 10) lies in the inner one
             // alone and (10, 30) in the outer one alone.
             Node *outer = Node::create(), *inner = Node::create();
             outer->setContentSize({20, 50}), inner->setContentSize({50, 20});
             outer->setClipping(true), inner->setClipping(true);
             outer->addChild(inner);
             inner->addChild(ColorLayer::create(yellow));
             return outer;
         },
         {{10, 10}, {30, 10}, {10, 30}},
         "y.."},
        {"corners of a nine-slice keep their size",
         []() -> Node* {
             // The corners keep their 15 pixels and the middle 10 are stretched to 70. Point -10
             // is 40 from the left edge, 25 into the middle, which is pixel 15 + 25 / 7 = 18.6 and
             // red; point 10 comes to 21.4 and is green.
             NineSlice* n = NineSlice::createWithTexture(picture(), {{}, {40, 40}});
             n->setInset({{15, 15}, {10, 10}});
             n->setContentSize({100, 40});
             return n;
         },
         {{-48, 10}, {-10, 10}, {10, 10}, {48, -10}},
         "rrgk"},
        {"a bar from the left",
         []() -> Node* {
             // 40% of 40 pixels are 16, from -20 to -4, so -5 is there and -3 isn't.
             auto* p = ProgressTimer::create(make());
             p->setType(ProgressTimer::Bar), p->setMidpoint({0, 0}), p->setBarChangeRate({1, 0}), p->setPercentage(40);
             return p;
         },
         {{-10, 10}, {-5, 10}, {-3, 10}, {10, 10}},
         "rr.."},
        {"most of the right half",
         []() -> Node* {
             // Without a type it is a pie that opens clockwise from the top: 40% are 144 degrees,
             // past the points at 45 and 135 on the right.
             auto* p = ProgressTimer::create(make());
             p->setPercentage(40);
             return p;
         },
         corners, ".g.k"},
        {"the other way round",
         []() -> Node* {
             auto* p = ProgressTimer::create(make());
             p->setReverseDirection(true), p->setPercentage(40);
             return p;
         },
         corners, "r.b."},
    };
    scene->addChild(ColorLayer::create({128, 128, 128}));
    for (const Case& c : cases) {
        Node* node = c.make();
        node->setPosition(100, 100);
        scene->addChild(node);
        EXPECT_EQ(look(c.at), c.colors) << c.what;
        node->removeFromParent();
    }
}

TEST_F(Stage, AShotIsNoFrame) {
    // Counts its visits instead of drawing. The step makes one, and the shot must not add another.
    struct Counter : Node {
        void visit(Canvas&) override { ++visits; }
        int visits = 0;
    };
    const auto last = make<Counter>();    // the game takes its messages here
    director().setNotificationNode(last.get());
    director().step(0);
    takeShot();
    EXPECT_EQ(last->visits, 1);
    director().setNotificationNode(nullptr);
}

TEST_F(Stage, ABackgroundLiesBehindEveryScene) {
    picture();
    director().setBackgroundImage("quarters");
    // From (100, 100) on these are (310, 578) and (330, 558), on either side of (320, 568), where
    // the four quarters meet.
    const std::vector<Point> middle{{210, 478}, {230, 458}};
    EXPECT_EQ(look(middle), "rk");
    scene->addChild(ColorLayer::create(yellow));
    EXPECT_EQ(look(middle), "yy");
    director().replace(Scene::create());
    director().step(0);
    EXPECT_EQ(look(middle), "rk");
}

TEST_F(Stage, EveryPixelComesThrough) {
    Image image(20, 20);
    for (int y = 0; y < 20; ++y)
        for (int x = 0; x < 20; ++x) {
            // The colour of a pixel tells its own column and row, ten for each; 19 * 10 still fits
            // a byte.
            const uint8_t pixel[] = {uint8_t(x * 10), uint8_t(y * 10), 0, 255};
            std::copy_n(pixel, 4, image.at(x, y));
        }
    Sprite* sprite = Sprite::createWithTexture(Texture::create(image), {{5, 5}, {10, 10}});
    sprite->setPosition(105, 105);
    scene->addChild(sprite);
    for (const bool mirrored : {false, true}) {
        sprite->setScaleX(mirrored ? -1 : 1);
        const auto shot = takeShot();
        for (int i = 0; i < 10; ++i) {
            const uint8_t* p = shot->at(100 + i, shot->height - 110 + i);
            // The piece has the columns 5 to 14. Unmirrored, i = 0 shows column 5 and a red of 50;
            // mirrored, column 14 and 140. There is no tolerance, as no pixel may mix with its
            // neighbours.
            EXPECT_EQ(p[0], (mirrored ? 14 - i : 5 + i) * 10) << i;
            EXPECT_EQ(p[1], (5 + i) * 10) << i;
        }
    }
}

TEST_F(Stage, TextIsDrawnAndCanBeShownByOthers) {
    const auto ink = [](const Image& image) { return std::ranges::count_if(image.pixels, [](uint8_t b) { return b > 128; }); };
    const Ref<Label> label = Label::create("曹操", {.size = 30});
    Texture* texture = label->getTexture();
    EXPECT_EQ(texture->getSize(), label->getContentSize());
    const auto image = texture->pixels();
    EXPECT_GT(ink(*image), 500);
    label->setString("  ");
    EXPECT_EQ(label->getTexture(), nullptr);
    EXPECT_EQ(ink(*image), ink(*texture->pixels()));    // a copy keeps the text it was made of
}

TEST_F(Stage, PicturesThatAreMissingOrBroken) {
    const Quiet quiet;
    const std::string home = files::writablePath();
    std::filesystem::create_directories(home + "UI");
    ASSERT_TRUE(quarters().save(home + "UI/good.png"));
    std::string bytes = *files::read(home + "UI/good.png");
    // A PNG starts with 8 bytes of signature and 25 of the header chunk, which holds the size. 40
    // bytes keep that and lose the pixels.
    std::ofstream(home + "UI/cut.png", std::ios::binary) << bytes.substr(0, 40);
    std::ofstream(home + "UI/noise.png") << "no picture at all, but long enough to have a size";
    // The width stands in bytes 16 to 19, highest first, so this one counts in steps of 256: 32 *
    // 256 + 40 = 8232.
    bytes[18] = 0x20;    // a width of 8,192 and more
    std::ofstream(home + "UI/huge.png", std::ios::binary) << bytes;
    files::setSearchPaths({home});

    Sprite* sprite = Sprite::create("UI/good.pvr.ccz");    // leads to our own file
    ASSERT_TRUE(sprite);
    EXPECT_EQ(sprite->getContentSize(), (Size{40, 40}));
    // Tells a failed init from a good one: failing leaves this anchor alone, and a good one puts
    // it back to the middle.
    sprite->setAnchorPoint({0, 0});
    EXPECT_EQ(Sprite::create("UI/none.png"), nullptr);
    for (const char* file : {"UI/none.png", "UI/noise.png", "UI/huge.png", "UI", ""})
        EXPECT_FALSE(sprite->initWithFile(file)) << file;
    EXPECT_FALSE(sprite->initWithFrame("none"));
    EXPECT_EQ(sprite->getAnchorPoint(), Point{});
    EXPECT_TRUE(sprite->initWithFile("UI/good.png"));
    EXPECT_EQ(sprite->getAnchorPoint(), (Point{0.5f, 0.5f}));

    Sprite* cut = Sprite::create("UI/cut.png");    // only its size has been read; it shows nothing
    ASSERT_TRUE(cut);
    EXPECT_EQ(cut->getContentSize(), (Size{40, 40}));
    cut->setPosition(100, 100);
    scene->addChild(cut);
    EXPECT_EQ(look({{-10, 10}}), "k");
    EXPECT_EQ(quiet.lines.back(), "the picture UI/cut.png of 40 x 40 can't be read");
    files::setSearchPaths({});
}

TEST_F(Stage, WhatLiesOutsideTheViewIsNotSent) {
    // Its texture makes the pixels when asked for them, and notes that it was. That tells whether
    // the triangle got as far as a batch.
    struct Corner : Node {
        void draw(Canvas& canvas) override {
            const Vertex corners[] = {{{0, 0}}, {{40, 0}}, {{0, 40}}};
            canvas.triangles(texture.get(), corners);
        }
        bool asked = false;    // for its pixels, which a batch needs
        Ref<Texture> texture = Texture::create({40, 40}, [this] { return asked = true, std::make_shared<Image>(40, 40); });
    };
    Node* window = add();
    window->setContentSize({200, 200});
    window->setClipping(true);
    // The window covers 0 to 200, and the triangle reaches 40 right and up from its place. From
    // -41 it ends at -1, just outside; from -39 it ends at 1, just inside.
    const std::pair<Point, bool> cases[] = {{{-41, 50}, false}, {{201, 50}, false}, {{50, -41}, false}, {{50, 201}, false},
                                            {{-39, 50}, true},  {{199, 50}, true},  {{50, -39}, true},  {{50, 199}, true}};
    for (const auto& [at, seen] : cases) {
        const Ref<Corner> corner = make<Corner>();
        corner->setPosition(at);
        window->addChild(corner.get());
        takeShot();
        EXPECT_EQ(corner->asked, seen) << at.x << ' ' << at.y;
    }
}

TEST_F(Stage, ChangedTexturesChangeWhatShowsThem) {
    Image spot(20, 20);
    std::ranges::fill(spot.pixels, uint8_t(255));
    const Ref<Texture> texture = Texture::create(quarters());
    // Both show the same texture, one of them in grey, so a change has to reach the grey version
    // as well.
    Sprite *plain = Sprite::createWithTexture(texture.get()), *grey = Sprite::createWithTexture(texture.get());
    grey->setGrey(true);
    plain->setPosition(100, 100);
    grey->setPosition(200, 100);
    scene->addChild(plain);
    scene->addChild(grey);
    EXPECT_EQ(look({{-10, 10}, {10, -10}, {110, -10}}), "rkk");
    // The spot covers columns 30 to 49, and the picture has 40. Point 15 is column 35 and turns
    // white; point 5 is column 25 and stays black.
    texture->upload(spot, 30, 20);    // half of it lies outside
    EXPECT_EQ(look({{-10, 10}, {5, -10}, {15, -10}, {105, -10}, {115, -10}}), "rkwkw");
    texture->upload(spot, -25, -5);
    texture->upload(spot, 90, -90);
    EXPECT_EQ(look({{-10, 10}}), "r");
}

TEST_F(Stage, FramesComeFromLists) {
    const std::string home = files::writablePath();
    quarters().save(home + "sheet.png");
    std::ofstream(home + "sheet.plist") << R"(<plist><dict>
        <key>metadata</key><dict><key>textureFileName</key><string>sheet.pvr.ccz</string></dict>
        <key>frames</key><dict>
            <key>green</key><dict><key>rect</key><string>20 0 20 20</string></dict>
            <key>tall</key><dict><key>rect</key><string>0 0 20 40</string><key>rotated</key><true/></dict>
            <key>trimmed</key><dict><key>rect</key><string>0 20 20 20</string><key>offset</key><string>10 -5</string><key>size</key><string>60 40</string></dict>
        </dict></dict></plist>)";
    files::setSearchPaths({home});
    ASSERT_TRUE(frames().addFile("sheet.plist"));
    EXPECT_TRUE(frames().has("sheet.plist"));
    Sprite* sprite = Sprite::createWithFrame("tall");    // its top lies to the right
    sprite->setPosition(100, 100);
    scene->addChild(sprite);
    // The tall frame lies across the upper half of the sheet, red on the left and green on the
    // right; set upright, its right end is the top.
    EXPECT_EQ(look({{0, 10}, {0, -10}}), "gr");
    ASSERT_TRUE(sprite->initWithFrame("trimmed"));
    EXPECT_EQ(sprite->getContentSize(), (Size{60, 40}));
    // 20 by 20 pixels, moved 10 right and 5 down from the middle of the sprite. They cover 0 to 20
    // across and -15 to 5 in height, so the last three points just miss them.
    EXPECT_EQ(look({{1, 4}, {19, -14}, {-1, 0}, {21, 0}, {10, 6}}), "bbkkk");
    frames().removeFile("sheet.plist");
    EXPECT_FALSE(frames().find("green"));
    EXPECT_FALSE(frames().has("sheet.plist"));
    EXPECT_TRUE(textures().find("sheet.png"));    // the sprite shows it still
    // The order matters: the sprite goes, the step lets go of it, and then the texture has no user
    // left to keep it.
    sprite->removeFromParent();
    director().step(0);
    textures().removeUnused();
    EXPECT_FALSE(textures().find("sheet.png"));
    files::setSearchPaths({});
}

TEST_F(Stage, NodesAreDrawnIntoPicturesToo) {
    RenderTexture* picture = RenderTexture::create(60, 60);
    // The colons are needed, as the local picture hides the function of that name.
    Sprite* sprite = Sprite::createWithTexture(::picture());
    sprite->setPosition(30, 30);
    sprite->setOpacity(128);
    picture->begin();
    picture->render(sprite);
    picture->end();
    // The sprite covers 10 to 50, so 5 is beside it. A place outside the picture, such as (-1,
    // 99), gives 0 too.
    EXPECT_EQ(picture->alphaAt(5, 30), 0);
    EXPECT_NEAR(picture->alphaAt(20, 30), 128, 1);
    EXPECT_EQ(picture->alphaAt(-1, 99), 0);
    // The colours are given back without the opacity worked in: red reads as 255, not as 128.
    EXPECT_EQ(letterOf(picture->image()->at(20, 20)), 'r');    // full colours, though half there
}
