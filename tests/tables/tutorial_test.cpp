// The tutorial is data. A step that names something wrong would be passed over with a line in the log.
#include "Classes/public/StaticData/CampaignTables.h"
#include "Classes/public/StaticData/GuideTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/TableLoader.h"
#include "Classes/public/names/StepKind.h"
#include "tests/Quiet.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <regex>

namespace {

// The highest group number allowed for the tutorial's steps; the test of their order holds the
// last group to it.
constexpr int lastTutorialGroup = 98;

struct TutorialRows : testing::Test {
    TutorialRows() {
        loadStaticData();
        const auto root = std::filesystem::canonical("/proc/self/exe").parent_path().parent_path().parent_path();
        // Subfolders are searched too, and the root is found from the program's place, two folders
        // below it.
        for (const auto& entry : std::filesystem::recursive_directory_iterator(root / "sample/layouts"))
            if (entry.path().extension() == ".xml") {
                // All layouts become one long text that is searched for attributes. The files'
                // names are kept separately, because a screen may be named by its file or by a
                // class attribute.
                layouts += std::string(std::istreambuf_iterator<char>(std::ifstream(entry.path()).rdbuf()), {});
                files.insert(entry.path().stem());
            }
    }
    ~TutorialRows() override {
        // The tables are global, so they are emptied for the next test.
        for (TableInfo* table : TableInfo::all()) table->clear();
    }

    bool isScreen(const std::string& name) const {
        return files.contains(name) || layouts.find("class=\"" + name + '"') != layouts.npos;
    }

    // Part of the name may come from a template, and the cities of the map from its file.
    bool isNode(const std::string& name) const {
        // Matches names with one placeholder and some fixed text before or after it. A bare
        // "{name}" is left out, since its pattern would accept every word.
        static const std::regex named("name=\"(\\w*\\{\\w+\\}\\w+|\\w+\\{\\w+\\})\""), part("\\{\\w+\\}");
        if (layouts.find("name=\"" + name + '"') != layouts.npos || name.starts_with("menuCity")) return true;
        // The placeholder becomes "\w+": a layout's "item{i}" accepts "item3", but not "item"
        // alone.
        for (std::sregex_iterator at(layouts.begin(), layouts.end(), named), end; at != end; ++at)
            if (std::regex_match(name, std::regex(std::regex_replace((*at)[1].str(), part, "\\w+")))) return true;
        return false;
    }
    // A plot must have a first line that isn't empty.
    static bool isPlot(int id) {
        const auto* plot = GuidePlotTableData::getById(id);
        return plot && !plot->lines.empty() && !plot->lines.front().empty();
    }
    // Gates count from 0, so a campaign with three gates accepts 0 to 2.
    static bool isGate(int campaign, int gate) {
        const auto* row = PveCampaignTableData::getById(campaign);
        return row && gate >= 0 && gate < std::ssize(row->gates);
    }

    std::string layouts;
    std::set<std::string> files;
};

}    // namespace

TEST_F(TutorialRows, NameWhatThereIs) {
    using namespace ::StepKind;
    for (const auto& [id, step] : GuideTableData::dataMap) {
        // Adds the step's id to each failure below, the helpers' included.
        SCOPED_TRACE(format("step %d", id));
        EXPECT_TRUE(isScreen(step->screen)) << step->screen;
        EXPECT_TRUE(step->finishScreen.empty() || isScreen(step->finishScreen)) << step->finishScreen;
        const int kind = step->kind;
        if (kind == Mark || kind == SecondMark || kind == MarkDialogue || kind == ScreensOwnMark)
            EXPECT_TRUE(isNode(step->target)) << step->target;
        if (kind == Dialogue || kind == MarkDialogue || kind == CityDialogue || kind == BranchStory)
            EXPECT_TRUE(isPlot(step->plotId));
        if (kind == AwaitGate || kind == EnterGate) EXPECT_TRUE(isGate(step->enterCampaign, step->enterGate));
        if (kind == ShowHero) EXPECT_TRUE(HeroTableData::getById(step->heroId));
        if (kind == BranchStory) EXPECT_EQ(step->branches.size(), 2u);
        for (const int branch : step->branches) {
            const auto* row = GuideBranchTableData::getById(branch);
            // Stops the test, because the row's plots are read next.
            ASSERT_TRUE(row && !row->plots.empty()) << "the choice would never end";
            EXPECT_TRUE(std::ranges::all_of(row->plots, isPlot));
        }
    }
}

// A gap would rest the tutorial, and what speaks after a victory must end the battle, too.
TEST_F(TutorialRows, FollowEachOtherToTheEnd) {
    // Steps keep the table's order within their group, which the search from the back relies on.
    std::map<int, std::vector<const GuideTableData*>> groups;
    for (const auto& [id, step] : GuideTableData::dataMap) groups[step->group].push_back(step);
    ASSERT_FALSE(groups.empty());
    EXPECT_EQ(groups.begin()->first, 1);
    // With the first group at 1, the highest number equals the count only if none is missing:
    // groups 1, 2 and 4 give 4 against 3.
    EXPECT_EQ(groups.rbegin()->first, std::ssize(groups));
    EXPECT_LE(groups.rbegin()->first, lastTutorialGroup);
    for (const auto& [group, steps] : groups) {
        const auto speaks = [](const auto* step) {
            return step->screen == "PveRoleSkillLayer" && (step->kind == StepKind::Dialogue || step->kind == StepKind::ShowHero);
        };
        // Searches backwards for the last step that speaks on the battle screen; groups without
        // one are passed over.
        const auto last = std::find_if(steps.rbegin(), steps.rend(), speaks);
        if (last == steps.rend()) continue;
        // A speaking step may not close its group, or there would be no following step to look at.
        ASSERT_NE(last, steps.rbegin()) << group;
        // In a reverse walk, prev() is the step that comes after the speaking one.
        EXPECT_EQ((*std::prev(last))->kind, int(StepKind::WinBattle)) << group;
    }
}
