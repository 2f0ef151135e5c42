// What the scene library brings along: texts, streams, log, reflection, pictures in memory, maps.
#include "tests/nslib/Scene.h"

#include "Classes/NS_Library/FileUtil.h"
#include "Classes/NS_Library/Image.h"
#include "Classes/NS_Library/Log.h"
#include "Classes/NS_Library/Reflection.h"
#include "Classes/NS_Library/TMXLayerPoly.h"
#include "Classes/NS_Library/Text.h"
#include "base/Files.h"

using namespace NS;

// Backslashes count as slashes, a slash in front is dropped, and "." and ".." are worked out.
// Whoever climbs above the root gets an empty text: in "a/../../b" the first ".." takes away "a"
// and the second finds nothing left. A name that merely ends in two dots and a path of 1024
// characters are refused the same way.
TEST(SceneTexts, PathsStayInThePackage) {
    const std::pair<std::string, std::string> cases[] = {
        {"x/y/../z", "x/z"},
        {"x/../z", "z"},
        {"a/b/./../c", "a/c"},
        {"/a/b", "a/b"},
        {"a\\b", "a/b"},
        {"a../b", ""},
        {"../b", ""},
        {"a/../../b", ""},
        {"/../b", ""},
        {"//b", "b"},
        {std::string(1024, 'a'), ""},
    };
    for (const auto& [from, to] : cases) EXPECT_EQ(transPath(from), to) << from;
}

TEST(SceneTexts, AreCutAndNumbered) {
    // Empty pieces are dropped, at both ends as well as between two separators.
    EXPECT_EQ(StrUtil::split(",a,,b,", ","), (Texts{"a", "b"}));
    // The third argument limits the cuts, not the length: after one cut the rest, "b,c", stays
    // whole.
    EXPECT_EQ(StrUtil::split("a,b,c", ",", 1), (Texts{"a", "b,c"}));
    EXPECT_EQ(StrUtil::format("%s", std::string(1025, 'x')).size(), 1025u);
    // A "0" counts as true here, so this is no way to read a flag that is kept as a number.
    EXPECT_TRUE(StrUtil::convertToBool("0"));
    // NaN equals nothing, not even itself, so this holds only when "nan" comes back as a real
    // zero.
    EXPECT_EQ(StrUtil::convertToFloat("nan"), 0);
    EXPECT_EQ(HashIDMaker("a\\b"), HashIDMaker("a/b"));
    EXPECT_EQ(HashIDMaker("a").hash, 0x050c5d7eu);    // of the published test values
    EXPECT_FALSE(HashIDMaker("").isValid());
    std::string name, folder;
    // The folder keeps its last slash, and its backslash is turned. The bar joins both results, so
    // that one comparison shows where the cut was made.
    StrUtil::splitFileName("a\\b/c", &name, &folder);
    EXPECT_EQ(folder + "|" + name, "a/b/|c");
}

TEST(SceneStreams, MemoryGrowsAndGivesLines) {
    MemFile file;
    ASSERT_TRUE(file.createMemFile("m", FileStream::Write, 4, 4));
    EXPECT_FALSE(file.createMemFile("m", FileStream::Write, 4, 4));
    EXPECT_EQ(file.printf("a\r\n%s", "b"), 4u);
    // Four bytes for the length come before the five letters, hence 9.
    EXPECT_EQ(file.writeStr("hello"), 9u);
    // Only 4 + 9 = 13 bytes were written. The memory grows in steps of 4, and the size is that of
    // the whole room, 16.
    EXPECT_EQ(file.getFileSize(), 16u);
    file.setCurPos(0, Stream::FromStart);
    std::string line;
    // The count includes the line end, "a\r\n", while the text that is handed out comes without
    // it.
    EXPECT_EQ(file.readLine(line), 3);
    EXPECT_EQ(line, "a");
    // The first text, "a\r\nb", takes bytes 0 to 3, so the length of "hello" begins at 4.
    file.setCurPos(4, Stream::FromStart);
    EXPECT_EQ(file.readStr(line), 9u);
    EXPECT_EQ(line, "hello");

    // The first four of these bytes are taken for a length below, which leaves a single byte of
    // text.
    char fixed[5] = {'x', '\n', 'y', 'z', 'w'};
    MemFile borrowed;
    ASSERT_TRUE(borrowed.createMemFile("b", FileStream::Write, 5, 4, fixed));
    borrowed.setCurPos(0, Stream::FromStart);
    // It counts 5, the four bytes of the length and the one that is left: the read ends with the
    // memory, whatever length stands there. The next readLine then finds nothing.
    EXPECT_EQ(borrowed.readStr(line), 5u);    // the length that it reads is far too large
    EXPECT_EQ(borrowed.readLine(line), 0);
    borrowed.setCurPos(4, Stream::FromStart);
    // Borrowed memory doesn't grow as the file's own does above. At position 4 of 5 there is room
    // for one byte, and the count tells the caller that two were left out.
    EXPECT_EQ(borrowed.write("123", 3), 1u);
}

TEST(SceneStreams, DiskFilesAndFolders) {
    const std::string folder = files::writablePath() + "a/b/c", path = folder + "/file", other = folder + "/other";
    ASSERT_TRUE(FileUtil::createFolder(folder));
    StdFile file;
    // Without an open file the position has all bits set, so it can't be mistaken for the
    // beginning, which is 0.
    EXPECT_EQ(file.getCurPos(), 0xffffffff);
    // Binary keeps the line ends as they are written: 3 + 2 + 1 + 3 makes the 9 bytes expected
    // below.
    ASSERT_TRUE(file.openFile(path, FileStream::Write | FileStream::Binary));
    file.printf("one\r\n\ntwo");
    file.close();
    ASSERT_TRUE(FileUtil::moveFile(path, other));
    ASSERT_TRUE(file.openFile(other, FileStream::Read));
    EXPECT_EQ(file.getFileSize(), 9u);
    Texts lines(3);
    for (std::string& line : lines) file.readLine(line);
    // Both kinds of line ends are taken off, and the blank line keeps its place instead of being
    // skipped.
    EXPECT_EQ(lines, (Texts{"one", "", "two"}));
    EXPECT_TRUE(file.isEnd());
    file.close();
    EXPECT_FALSE(FileUtil::deleteFolder(folder));    // it isn't empty
    EXPECT_TRUE(FileUtil::deleteFile(other));
    EXPECT_TRUE(FileUtil::deleteFolder(folder));
    EXPECT_FALSE(FileUtil::isFolderExist(folder));
}

// The same fault again and again must not bury the game under notices.
TEST_F(SceneLibrary, LogLinesTellTimeAndPlace) {
    device.second = 1425373507;    // 2015-03-03 09:05:07
    const auto boxes = [&] { return scene->getChildrenCount(); };
    DebugSpewer::error("It broke %s", "object.maker", "File", "function", 7);
    // The "%s" is still there: a message is no format, so a percent sign in it can't reach for
    // arguments that nobody gave. The hour is filled up with a blank, not with a zero.
    EXPECT_EQ(device.lines.back(), "2015-03-03  9:05:07>>ERR:It broke %s ([object.maker]File:7<function>)");
    DebugSpewer::error("Another fault", "object.maker");
    // Two different faults leave one box, and a single tap clears the scene, so no second box
    // waits behind the first.
    EXPECT_EQ(boxes(), 1);
    stage::touches().tap(0, {1, 1});    // closes it
    EXPECT_EQ(boxes(), 0);
    // This text was shown before, so it opens no box again, and an info doesn't open one either.
    DebugSpewer::error("It broke %s", "object.maker");
    DebugSpewer::info("Just so", "object.maker");
    EXPECT_EQ(boxes(), 0);

    // With this switch on, the patterns wouldn't decide alone. It is static, so it has to be set
    // back at the end for the tests that follow.
    DebugSpewer::enable_logging_all = false;
    DebugSpewer::enableLogMode("object.*");
    EXPECT_TRUE(DebugSpewer::isEnableLogMode("object.maker"));
    EXPECT_FALSE(DebugSpewer::isEnableLogMode("ui.generic"));
    DebugSpewer::disableLogMode("object.*");
    EXPECT_FALSE(DebugSpewer::isEnableLogMode("object.maker"));
    DebugSpewer::enable_logging_all = true;
}

namespace {
class Lamp : public RttiClass<Lamp, ClrObject> {
public:
    // A name can be taken once: the second "power" is refused though its getter is another one,
    // and the first stays in force, as the test below sets it.
    static void _onRegisterReflection() {
        EXPECT_TRUE(registerProperty("power", &Lamp::power, &Lamp::setPower));
        EXPECT_FALSE(registerProperty("power", &Lamp::age));
        registerProperty("age", &Lamp::age);
    }
    int power() const { return power_; }
    void setPower(int p) { power_ = p; }
    int age() const { return 3; }

private:
    int power_ = 1;
};
// Registers nothing of its own, so whatever is found by name on a Lantern comes from Lamp.
class Lantern : public RttiClass<Lantern, Lamp> {
public:
    static void _onRegisterReflection() {}
};
}    // namespace

TEST(Reflection, PropertiesByName) {
    Lantern lantern;
    EXPECT_TRUE(setValueTP(lantern, "power", 5));
    EXPECT_EQ(lantern.power(), 5);
    // True says that the property was found, not that a value was stored: age() gives 3 before and
    // after.
    EXPECT_TRUE(setValueTP(lantern, "age", 5));    // it can only be read
    EXPECT_FALSE(setValueTP(lantern, "size", 5));
    // The type must fit exactly. A float isn't turned into the int that setPower takes.
    EXPECT_FALSE(setValueTP(lantern, "power", 5.f));
    EXPECT_EQ(lantern.getRtti()->name, "Lantern");
    EXPECT_TRUE(lantern.getRtti()->isDerived(Lamp::classRtti()));
    EXPECT_FALSE(Lamp::classRtti()->isDerived(lantern.getRtti()));
}

static NS::Image filled(int width, int height, const NS::Image::Pixel& p) {
    NS::Image image(width, height);
    image.clear(p);
    return image;
}
static int redAt(const stage::Image& image, int x, int y) { return image.at(x, y)[0]; }

TEST(SceneImages, StampsAreCutAtBothPictures) {
    // They differ in alpha only: faint mixes with what lies under it or falls below a limit, solid
    // covers.
    const NS::Image faint = filled(4, 4, {200, 0, 0, 100}), solid = filled(4, 4, {200, 0, 0, 255});
    NS::Image ground = filled(6, 6, {100, 0, 0, 255});
    ground.blitImage(faint, -2, 4, true);    // hangs over two edges
    // Mixed by alpha: 100 + (200 - 100) * 100 / 255 = 139. Placed at -2, the stamp reaches columns
    // 0 and 1 only, so column 2 keeps its 100.
    EXPECT_EQ(redAt(ground, 1, 5), 139);
    EXPECT_EQ(redAt(ground, 2, 5), 100);
    // The alpha of 100 is below the limit of 150, so nothing is drawn.
    ground.blitImage(faint, 0, 0, true, 150);
    EXPECT_EQ(redAt(ground, 0, 0), 100);
    ground.blitImageMask(solid, 4, 0, 250);
    EXPECT_EQ(redAt(ground, 5, 0), 200);
    ground.blitSubImage(solid, {.sourceX = 3, .sourceY = 3, .width = 9, .height = 9}, false);    // beyond the source
    EXPECT_EQ(redAt(ground, 0, 0), 200);
    // Of the 9 by 9 pixels asked for, only 3, 3 lies within the 4 by 4 source. It lands on 0, 0,
    // and the neighbour stays as it was.
    EXPECT_EQ(redAt(ground, 1, 0), 100);
    ground.blitImageMaskEx(filled(4, 4, {}), faint, 1, -1, 250);
    EXPECT_EQ(redAt(ground, 1, 0), 100);
    // The full 200 shows a copy. Mixed by faint's alpha, it would be 139.
    EXPECT_EQ(redAt(ground, 1, 1), 200);
}

TEST_F(SceneLibrary, DecalsShowOnTheirTarget) {
    files::setSearchPaths({files::writablePath()});
    filled(8, 8, {10, 0, 0, 255}).save(files::writablePath() + "wall.png");
    filled(4, 4, {250, 0, 0, 255}).save(files::writablePath() + "seal.png");
    DecalTarget wall;
    Decal seal;
    ASSERT_TRUE(wall.initWithFile("wall.png") && seal.initWithFile("seal.png"));
    // The place is that of the seal's corner, not of its middle: from 6 on, two of its four
    // columns and rows fit on the wall, so 5, 7 stays 10.
    seal.drawDecal(wall, 6, 6, true);    // over the corner
    seal.drawDecal_BlitMask(wall, -2, -2);
    // The wall has its picture twice, in the texture that is shown and in memory. A decal must
    // reach both, so each point is looked up in both.
    const auto seen = wall.texture->pixels();
    for (const auto& [x, y, red] : {std::array{7, 7, 250}, {5, 7, 10}, {1, 1, 250}, {2, 2, 10}}) {
        EXPECT_EQ(redAt(*seen, x, y), red) << x;
        EXPECT_EQ(redAt(wall.image, x, y), red) << x;
    }
    files::setSearchPaths({});
}

TEST_F(SceneLibrary, MapsGiveTheirPolygons) {
    files::setSearchPaths({files::writablePath()});
    files::write("map.tmx", R"(<map height="10" tileheight="16"><objectgroup name="walls">
        <object name="yard" x="8" y="32"><polygon points="0,0 16,0 16,16"/></object>
        <object name="way" x="0" y="0"><polyline points="0,0 5,160"/></object>
        <object name="dot" x="0" y="0"><polygon points="1,1"/></object>
        <object name="box" x="0" y="0" width="5" height="5"/></objectgroup></map>)");
    const TMXLayerPoly map("map.tmx", "walls");
    // The box has no points and isn't counted. The dot is counted, but its single point makes no
    // polygon, so its list stays empty.
    EXPECT_EQ(map.polys().size(), 3u);
    // The map measures y from the top, the stage from the bottom: 10 rows of 16 are 160, and 160 -
    // 32 = 128. A polygon is closed by repeating its first point, while the polyline below stays
    // open.
    EXPECT_EQ(map.getPolyFromName("yard")->points, (std::vector<stage::Point>{{8, 128}, {24, 128}, {24, 112}, {8, 128}}));
    EXPECT_EQ(map.getPolyFromName("way")->points, (std::vector<stage::Point>{{0, 160}, {5, 0}}));
    EXPECT_TRUE(map.getPolyFromName("dot")->points.empty());
    EXPECT_FALSE(map.getPolyFromName(""));
    // A map that isn't there is logged once, and the constructor still returns.
    TMXLayerPoly("none.tmx", "walls");
    EXPECT_EQ(logged("TMXLayerPoly loadPolyFromTMX error!"), 1);
    files::setSearchPaths({});
}
