// Maps out of files that aren't as the sample's are.
#include "Classes/GameMain/Pve/Campaign/ChapterCCB.h"
#include "Classes/GameMain/widgets/NodeLoaderLibrary.h"
#include "base/DataFile.h"
#include "base/Files.h"
#include "tests/Game.h"

namespace {

// Writes chapter files of its own and lets ChapterCCB read them, so that a test can show the map
// one odd file at a time. The tests then ask where the hero stands and how large a city's button
// is, without opening the map's screen.
struct Road : Game {
    // The path comes back without its extension: the layout reader is given it that way, while
    // mapOf() adds ".xml" itself.
    static std::string written(const std::string& name, const std::string& text) {
        files::write(name + ".xml", text);
        return files::writablePath() + name;
    }
    static Ref<ChapterCCB> mapOf(const std::string& inside) {
        const Ref<ChapterCCB> map = ChapterCCB::createInstance();
        map->initWithXml(written("land", encipher("<Chapter>" + inside + "</Chapter>")) + ".xml");
        return map;
    }
};

TEST_F(Road, AStrayPathIsLeftOutAndTheLastCityEndsIt) {
    // Path 7 has no city to lead to, as there are just two, so it is reported and dropped while
    // path 1 stays.
    expectError("Uknown path id=7, city count=2");
    const Ref<ChapterCCB> map = mapOf(R"(<Background>Chapter/ch001.png</Background>
        <PathInfo><Path id="1"><Point x="10" y="80"/><Point x="50" y="80"/></Path><Path id="7"><Point x="99" y="99"/></Path></PathInfo>
        <TowerInfo><Tower view="-1" x="10" y="0"/><Tower view="99" x="50" y="0"/></TowerInfo>)");
    map->placeAt(1);
    // Path 1 ends at x=50, y=80. The file counts y from the top and the map from the bottom, hence
    // height - 80.
    EXPECT_EQ(map->getHeroPosition(), (Point{50, map->getContentSize().height - 80}));
    EXPECT_GT(map->cityButton(1)->getContentSize().width, 0);
}

TEST_F(Road, AnEmptyFileGivesAMapOnWhichNobodyRides) {
    expectError("");
    const Ref<ChapterCCB> map = mapOf("");
    // Without cities there is no point to ride to, so these three calls must return and leave the
    // map idle.
    map->walk(0);
    map->walkShowPath(0);
    map->placeAt(0);
    EXPECT_EQ(map->state(), RoadMap::State::Idle);
}

TEST_F(Road, ALayoutMayBringLandAndCities) {
    expectError("onAssignMember");    // it has nothing else
    const std::string layout = written("Land", R"(<layer class="ChapterCCB"><sprite name="spBG" file="Chapter/ch001.png"/>
        <menu><item name="miCity" size="9 9"/><item name="miCity" size="9 9"/><item name="miCity" size="9 9"/></menu></layer>)");
    const Ref<ChapterCCB> map = dynamic_cast<ChapterCCB*>(stage::LayoutReader(*NodeLoaderLibrary::getInstance()).read(layout));
    const Ref<ChapterCCB> fromFile = ChapterCCB::loadChapterMap(1, true);
    ASSERT_TRUE(map);
    // The layout brings no path of its own, yet the hero must stand at city 2 just where chapter
    // 1's file puts him.
    for (ChapterCCB* one : {map.get(), fromFile.get()}) one->placeAt(2);
    EXPECT_EQ(map->getHeroPosition(), fromFile->getHeroPosition());
}

TEST_F(Road, ACitysPictureMayBeAFrameOfAList) {
    const std::vector<std::string> package = files::searchPaths();
    std::vector<std::string> paths = package;
    // The first path wins, so the CityConfig written below hides the package's own.
    paths.insert(paths.begin(), files::writablePath() + "framed/");
    written("framed/config/chapter/CityConfig",
            encipher(R"(<Cities><City normalCity="comm_mark_double" plist="UI/Common_Other.plist"/></Cities>)"));
    files::setSearchPaths(paths);
    const Ref<ChapterCCB> map = ChapterCCB::loadChapterMap(1, true);
    // Put back as soon as the map is loaded, or later tests would read the framed config too.
    files::setSearchPaths(package);
    EXPECT_EQ(map->cityButton(2)->getContentSize(), Sprite::createWithFrame("comm_mark_double")->getContentSize());
}

}    // namespace
