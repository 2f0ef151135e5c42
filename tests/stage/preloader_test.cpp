// Pictures that are decoded beside the game.
#include "stage/Preloader.h"
#include "stage/Sprite.h"
#include "stage/TextureKeeper.h"
#include "tests/Quiet.h"
#include "tests/stage/Stage.h"

#include "base/Files.h"

using namespace stage;

namespace {

// As the graphics card of a window.
struct Card : TextureKeeper {
    bool loadsAhead() const override { return true; }
    // One byte of the pixels is enough to tell two shades apart. A texture without a name lands
    // under the empty string.
    void keep(const Texture& texture, const Image& image) override { firstBytes[textures().nameOf(&texture)] = image.pixels[0]; }
    void changed(const Texture&, const Image&, int, int) override {}
    void gone(const Texture&) override {}
    std::map<std::string, int> firstBytes;
};

// The card is a member, so it exists before the constructor's body runs and still does while the
// destructor's body removes textures.
struct Preloading : Stage {
    Preloading() {
        files::setSearchPaths({files::writablePath()});
        textures().removeUnused();    // those of the last test, whose scene has just gone
    }
    ~Preloading() override {
        files::setSearchPaths({});
        textures().removeUnused();
    }
    // Alpha gets the shade too, so whichever byte comes first tells which painting of the file was
    // decoded.
    static void paint(const std::string& file, uint8_t shade, int side = 8) {
        Image image(side, side);
        std::ranges::fill(image.pixels, shade);
        ASSERT_TRUE(image.save(files::writablePath() + file));
    }
    Card card;
};

}    // namespace

TEST_F(Preloading, DecodesBesideTheGameAndNamesDamage) {
    const Quiet quiet;
    paint("good.png", 200);
    // A PNG's signature (8 bytes) and its whole IHDR chunk (25) fit into 40 bytes, so the size can
    // still be read, but not the pixels.
    files::write("cut.png", files::read("good.png")->substr(0, 40));
    Preloader preloader;
    EXPECT_EQ(Sprite::create("good.png")->getContentSize(), (Size{8, 8}));
    textures().add("cut.png");
    EXPECT_TRUE(card.firstBytes.empty());
    EXPECT_FALSE(preloader.isDone());

    const Ref<Texture> good = textures().find("good.png"), grey = good->grey();
    // The comma operator paints first and then returns an empty function as the job's second half.
    // A 100 on the card would mean that the file was read again after this job.
    preloader.add([] { return paint("good.png", 100), [] {}; });    // what the main thread would find, if it read the file itself
    for (int frame = 0; frame < 2; ++frame) director().step(0);
    EXPECT_TRUE(preloader.isDone());
    EXPECT_EQ(card.firstBytes["good.png"], 200);
    EXPECT_EQ(card.firstBytes[""], 200);    // the grey one, which has no name
    EXPECT_EQ(quiet.lines, std::vector<std::string>{"the picture cut.png of 8 x 8 can't be read"});
}

TEST_F(Preloading, LargePicturesReachTheWindowOneAFrame) {
    const char* const files[] = {"a.png", "b.png", "c.png"};
    // 700 x 700 pixels of four bytes make nearly two million bytes a picture.
    for (const char* file : files) paint(file, 200, 700);
    Preloader preloader;
    for (const char* file : files) textures().add(file);
    for (int frame = 0; frame < 4; ++frame) {
        const size_t before = card.firstBytes.size();
        director().step(0);
        EXPECT_LE(card.firstBytes.size(), before + 1);
    }
    EXPECT_EQ(card.firstBytes.size(), 3u);
    EXPECT_TRUE(preloader.isDone());
}

TEST_F(Preloading, LeavesNothingBehind) {
    const Quiet quiet;
    paint("good.png", 200);
    {
        Preloader preloader;
        // The comma drops the loaded image and returns a function that fails the test whenever it
        // runs, so destroying the preloader has to discard these as well.
        for (int i = 0; i < 100; ++i) preloader.add([] { return Image::load("good.png"), [] { FAIL() << "too late"; }; });
    }
    director().step(0);
    EXPECT_TRUE(quiet.lines.empty());    // no frame waits for what was dropped
    // Without a preloader the card has the pixels as soon as add returns, with no frame in
    // between.
    textures().add("good.png");
    EXPECT_EQ(card.firstBytes["good.png"], 200);
}
