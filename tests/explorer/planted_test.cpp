// The explorer finds what is planted in a small dialog (plot/Plot.cpp), and nothing in the sound one.
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "app/play/explorer/Explorer.h"
#include "base/Files.h"
#include "platform/PlayScript.h"

#include <gtest/gtest.h>

namespace {

// It stands outside the folder that is explored, and is only a step on the way there.
class Door : public Screen<Door, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("enter", &Self::enter); }

private:
    // Plot puts up its waiting layer while it loads, so this fault appears with the tap on the
    // door and not with one inside the explored dialog.
    void enter() { play::playLine("plant opening"); }
};

}    // namespace

SCREEN(Door)

static void door(const play::Words&) {
    files::write("updates/assets/UI/Door.xml", R"(<layer class="Door" size="640 1136">
        <menu class="Menu"><item tap="enter" size="100 60" at="320 500"/></menu></layer>)");
    if (auto* door = mainScene().pop<Door>(1, 0)) door->setVisible(true);
}
static const play::Steps steps{{"door", "", door}};

namespace {

struct Case {
    // Follows the word plant in the start line, and names the test.
    const char* planted;
    // Above 0 for the faults that show only with a certain answer or a certain moment: a short
    // list, a refused mail, a dialog closed while its answer is due.
    int twists;
    // A part of the summary under which the explorer files the fault.
    const char* fault;
    const char* step;    // that its script holds
};
// Take lock: Plot.take locks the touches, an answer with a result other than 0 leaves them locked,
// and the explorer must report that with a script in which a line starts with "tap Plot.take".
const Case cases[] = {
    {"overflow", 6, "AddressSanitizer", "twist"},
    {"lock", 1, "all touches stay locked", "tap Plot.take"},
    {"wait", 0, "the waiting layer stays", "tap Plot.ask"},
    {"cut", 0, "look: Plot.best", "look"},
    {"key", 0, "a raw key", "tap Plot.ask"},
    {"placeholder", 0, "a left-over placeholder", "tap Plot.ask"},
    {"chinese", 0, "Chinese in a fixed text", "tap Plot.ask"},
    {"text", 0, "no text \"NOBODY_WROTE_THIS\"", "tap Plot.ask"},
    {"twice", 0, "ended by signal", "tapTwice Plot.ask"},
    {"interruption", 12, "closed too early", "hold"},
    {"leak", 0, "leaked", "tap Plot.ask"},
    {"dead", 0, "Plot.ask does nothing", "tap Plot.ask"},
    {"opening", 0, "the waiting layer stays", "tap Door.enter"},
    {"trap", 0, "the city can't be reached", "home"},
};

explorer::Findings explore(const std::string& fault, int twists) {
    // This outlives the call, so it is set anew for each exploration. Dead taps count for the
    // planted one and for the sound dialog, which must have none.
    explorer::deadTapsCount = fault == "dead" || fault == "nothing";
    // For lock the line reads "plant lock"; opening has to go through the Door first.
    const std::string start = fault == "opening" ? "door" : "plant " + fault;
    return explorer::explore(
        {.choice = {{"plot"}}, .starts = {{.name = "the plot", .lines = {start}}}, .twists = twists, .jobs = {1}});
}

class Explorer : public testing::TestWithParam<Case> {};

}    // namespace

TEST_P(Explorer, Finds) {
    const Case& c = GetParam();
    const explorer::Findings found = explore(c.planted, c.twists);
    // Further faults may turn up beside the planted one. The first whose summary holds the words
    // is judged.
    const auto fault =
        std::ranges::find_if(found.faults, [&](const auto& f) { return f.first.find(c.fault) != std::string::npos; });
    ASSERT_NE(fault, found.faults.end()) << found.faults.size() << " other faults";
    const explorer::Script& script = fault->second.script;
    EXPECT_TRUE(std::ranges::any_of(script, [&](const std::string& line) { return line.starts_with(c.step); }))
        << testing::PrintToString(script);
}
INSTANTIATE_TEST_SUITE_P(Planted, Explorer, testing::ValuesIn(cases), [](const auto& info) { return info.param.planted; });

TEST(Sound, HasNoFaults) {
    // No branch in Plot.cpp asks for this word, so the dialog behaves.
    const explorer::Findings found = explore("nothing", 12);
    for (const auto& [summary, fault] : found.faults) ADD_FAILURE() << fault.text;
    // An explorer that never got to the dialog would find no faults either.
    EXPECT_TRUE(found.reached.contains("Plot"));
    EXPECT_TRUE(found.untapped.empty());
    EXPECT_TRUE(found.unconfirmed.empty());
}

TEST(EarlierPlayer, CausesNoFaultButIsTold) {
    // This fault depends on who played before in the same process, so it belongs among the
    // unconfirmed and not among the faults.
    const explorer::Findings found = explore("static", 4);
    for (const auto& [summary, fault] : found.faults) ADD_FAILURE() << fault.text;
    EXPECT_EQ(found.unconfirmed, std::set<std::string>{"plot: somebody else was here"});
}

// The Spark goes 0.2 seconds after the tap that lights it.
TEST(Sight, MissesNothingThatIsGoneAtOnce) { EXPECT_TRUE(explore("spark", 0).reached.contains("Spark")); }
