// What pack draws from a small sample/art, and what it leaves alone.
#include "base/Format.h"
#include "base/PropertyList.h"
#include "tests/tools/Tree.h"

#include <gtest/gtest.h>
#include <set>

namespace fs = std::filesystem;

namespace {

using Names = std::set<std::string>;

struct Pack : testing::Test {
    const fs::path package = files::writablePath() + "package";
    // Tests change entries between runs, and pack() writes the whole tree anew each time. The
    // table has three heading rows before its data.
    std::map<std::string, std::string> tree{
        {"StaticData/Things.csv",
         "id,name,files\n,,\n,,\n1,Red Thing,red.png Spine/a.json Avatar/b.plist\n2,Blue Thing,blue.png\n"},
        {"texts/none.xml", "<dict/>"},
        {"UI/none.xml", "<layer/>"},
        {"layouts/Other.xml", "<layer/>"},
        {"art/pictures", "*.png: box\n*.json: mover\nAvatar/*.plist: mover prefix={name}_ views=\"0 6\" endless=1\n"},
        {"art/subjects", "red: color=#ff0000\nblue: color=#0000ff\n"},
        {"art/look", "wide: 10\ncolor: #00ff00\n"},
        {"art/frames", "UI/list.plist, plain: box\nUI/list.plist, broad: box wide=30\n"},
        {"art/shapes.svg", "\n== box 0 -20 40 20\n<rect y=\"-20\" width=\"{wide}\" height=\"20\" fill=\"{color}\"/>"},
        {"art/mover.skel.xml", R"(<skeleton rate="2"><part name="p" frame="box"/><animation name="walk" length="1" loop="1">
            <pose time="0"/><pose time="0.5">p.at=50,0 p.file=box,wide=20</pose></animation></skeleton>)"},
    };
    // What the program wrote to its error output in the latest run.
    std::string said;

    // Each test starts without a package, while several runs within one test build on the same
    // one.
    Pack() { fs::remove_all(package); }

    // The pictures that it has drawn this time.
    Names pack() {
        // Everything already in the package is dated back an hour, so a picture with a recent time
        // must have been written by this run.
        const auto longAgo = fs::file_time_type::clock::now() - std::chrono::hours(1);
        if (fs::exists(package))
            for (const auto& file : fs::recursive_directory_iterator(package)) fs::last_write_time(file, longAgo);
        const fs::path sample = sampleOf(tree), program = fs::read_symlink("/proc/self/exe").parent_path() / "pack";
        // The real program, lying beside the test's own, runs as a separate process with its error
        // output sent to a file.
        const std::string command = format("'%s' '%s' '%s/UI' '%s' 2>'%ssaid'", program.string(), sample.string(),
                                           sample.string(), package.string(), files::writablePath());
        // Success is expected even with faulty recipes, since that test calls this method too.
        EXPECT_EQ(std::system(command.c_str()), 0);
        said = files::read(files::writablePath() + "said").value();
        Names drawn;
        // The minute's margin keeps rounded file times from passing for new ones.
        for (const auto& file : fs::recursive_directory_iterator(package))
            if (file.path().extension() == ".png" && file.last_write_time() > longAgo + std::chrono::minutes(1))
                drawn.insert(file.path().lexically_relative(package));
        return drawn;
    }

    PropertyList list(const std::string& name) const { return PropertyList::read(package / name); }
};

}    // namespace

TEST_F(Pack, DrawsOnlyWhatHasChanged) {
    EXPECT_EQ(pack(), (Names{"red.png", "blue.png", "Spine/a.png", "Avatar/b_frames.png", "UI/list.png"}));
    EXPECT_EQ(said, "");
    // A second run on the same tree draws nothing.
    EXPECT_EQ(pack(), Names{});

    tree["art/subjects"] = "red: color=#ff0000\nblue: color=#000080\n";
    EXPECT_EQ(pack(), Names{"blue.png"});
    // A missing companion file is enough for its picture to be drawn again.
    fs::remove(package / "Spine/a.plist");
    EXPECT_EQ(pack(), Names{"Spine/a.png"});

    // The first row now has the blue subject, so red.png must change, and what no row lists any
    // longer leaves the package.
    tree["StaticData/Things.csv"] = "id,name,files\n,,\n,,\n1,Blue Thing,red.png\n";
    EXPECT_EQ(pack(), Names{"red.png"});
    EXPECT_FALSE(fs::exists(package / "Spine/a.skel.xml"));
}

TEST_F(Pack, WhoSaysMoreAboutAThingIsHeard) {
    tree["art/subjects"] = "red: color=#ff0000\nthing: color=#0000ff\n";
    pack();
    // Two matching words outweigh one, so "red thing" now decides for the first row. The blue
    // thing still matches only "thing", and its picture stays.
    tree["art/subjects"] = "red: color=#ff0000\nred thing: color=#00ff00\nthing: color=#0000ff\n";
    EXPECT_EQ(pack(), (Names{"red.png", "Spine/a.png", "Avatar/b_frames.png"}));    // all of the red thing
}

TEST_F(Pack, AFaultyRecipeCostsOnlyItsOwnFiles) {
    // In turn: an unknown placeholder, a recipe that includes itself, broken XML, an unknown
    // frame, an unknown track and a value that is no number.
    for (const char* skeleton :
         {"<skeleton>{nobody}</skeleton>", "<skeleton>{mover.skel}</skeleton>", "<skeleton><part",
          R"(<skeleton><part frame="none"/></skeleton>)", R"(<skeleton><animation><pose>none=1</pose></animation></skeleton>)",
          R"(<skeleton><animation><swarm life="long"/></animation></skeleton>)"}) {
        tree["art/mover.skel.xml"] = skeleton;
        pack();
        // The message must name the file that failed, while the other pictures are still there.
        EXPECT_NE(said.find("pack: Spine/a.json: "), said.npos) << skeleton;
        EXPECT_FALSE(fs::exists(package / "Spine/a.skel.xml")) << skeleton;
        EXPECT_TRUE(fs::exists(package / "red.png")) << skeleton;
    }
}

TEST_F(Pack, FramesHaveValuesOfTheirOwnAndKeepTheirPlace) {
    pack();
    // Each has an empty pixel all round.
    const PropertyList frames = list("UI/list.plist"), parts = list("Spine/a.plist");
    // The box is 10 by 20, and a pixel on each side makes 12 by 22. With wide=30 it becomes 32 by
    // 22.
    EXPECT_TRUE(frames["frames"]["plain"]["rect"].text().ends_with(" 12 22"));
    EXPECT_TRUE(frames["frames"]["broad"]["rect"].text().ends_with(" 32 22"));
    // The offset is the middle of the box: half of 10 across and half of 20 up. At a width of 20
    // it moves to 10 across.
    EXPECT_EQ(parts["frames"]["box"]["offset"].text(), "5 10");
    EXPECT_EQ(parts["frames"]["box,wide=20"]["offset"].text(), "10 10");    // only a track names it

    const PropertyList film = list("Avatar/b.plist"), shots = list("Avatar/b_frames.plist");
    const PropertyList& walk = film["animations"]["b_walk_6"];
    EXPECT_TRUE(walk["loop"].truth());
    // One second at a rate of 2 gives two frames.
    ASSERT_EQ(walk["frames"].items().size(), 2u);
    const PropertyList &first = shots["frames"][walk["frames"].items()[0]["spriteframe"].text()],
                       &second = shots["frames"][walk["frames"].items()[1]["spriteframe"].text()];
    EXPECT_EQ(first["offset"].text(), "5 10");
    // At half a second the part stands at 50 and is 20 wide, so its middle lies at 60.
    EXPECT_EQ(second["offset"].text(), "60 10");
    // The frames share one size although the box is wider in the second; only the offset tells
    // where each belongs.
    EXPECT_EQ(first["size"].text(), second["size"].text());
}
