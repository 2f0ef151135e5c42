// Every play script of this folder, played by the program itself.
#include "base/Files.h"

#include <gtest/gtest.h>
#include <sys/wait.h>
#include <filesystem>
#include <fstream>
#include <regex>
#include <sstream>

namespace fs = std::filesystem;

// The test program's own directory, then the directory two levels above it: a test at
// /w/build/bin/t gives programs = /w/build/bin and source = /w. The order counts, as source is
// computed from programs.
static const fs::path programs = fs::read_symlink("/proc/self/exe").parent_path(), source = programs.parent_path().parent_path();

struct Outcome {
    int status;
    std::string output;
};

// As a player who has never played before.
static Outcome wrux(const std::string& arguments) {
    // Each call gets a directory name of its own, ending in 1, 2, 3 and so on, so no run finds
    // what an earlier call in this process left behind.
    static int count = 0;
    const std::string home = files::writablePath() + std::to_string(++count);
    // The program starts in the source directory, because scripts are named relative to it. The
    // arguments go to the shell unquoted, so a caller can pass several and must quote those with
    // spaces. Errors join the normal output, where the tests look for them.
    const std::string command =
        "cd '" + source.string() + "' && WRUX_HOME='" + home + "' '" + (programs / "wrux").string() + "' " + arguments + " 2>&1";
    FILE* child = popen(command.c_str(), "r");
    Outcome outcome{-1, {}};
    // c is an int so that the byte 0xFF isn't taken for EOF. The pipe is read to its end before
    // pclose() waits for the child.
    for (int c; (c = fgetc(child)) != EOF;) outcome.output += char(c);
    outcome.status = WEXITSTATUS(pclose(child));
    return outcome;
}

class Scripts : public testing::TestWithParam<std::string> {};

TEST_P(Scripts, Holds) {
    const Outcome outcome = wrux("--headless --play 'tests/play/" + GetParam() + "'");
    EXPECT_EQ(outcome.status, 0) << outcome.output;
    // No line may hold what logs an account in, the device's id, or what stands behind the question mark of an address.
    std::istringstream lines(outcome.output);
    // The last alternative needs a name and an equals sign: "?id=5" is caught, a plain question
    // mark in a sentence is not.
    const std::regex secret("simulated ticket|wrux-desktop|[?&]\\w+=");
    for (std::string line; std::getline(lines, line);) EXPECT_FALSE(std::regex_search(line, secret)) << line;
}

static std::vector<std::string> scripts() {
    std::vector<std::string> names;
    // Files with an extension are passed over. The order of a directory is unspecified, hence the
    // sorting.
    for (const auto& entry : fs::directory_iterator(source / "tests/play"))
        if (!entry.path().has_extension()) names.push_back(entry.path().filename());
    std::ranges::sort(names);
    return names;
}
// The file name becomes part of the test's name, so a script may be named with letters, digits and
// underscores only.
INSTANTIATE_TEST_SUITE_P(Play, Scripts, testing::ValuesIn(scripts()), [](const auto& info) { return info.param; });

TEST(Program, TellsWhatDidNotHold) {
    const std::string script = files::writablePath() + "script", picture = files::writablePath() + "last.png";
    // The temporary stream closes at the end of the statement, so the script is on disk before the
    // program starts. Its second line is the one that must be reported, as "script:2".
    std::ofstream(script) << "wait 1\ntap nowhere\n";
    const Outcome outcome = wrux("--headless --play " + script + " --shot " + picture);
    EXPECT_EQ(outcome.status, 1);
    EXPECT_NE(outcome.output.find("script:2: tap nowhere\n    nowhere: there is none on stage"), std::string::npos)
        << outcome.output;
    // The picture is written even though the script failed.
    EXPECT_TRUE(fs::exists(picture));
}

TEST(Program, FailsForAnErrorThatTheScriptDoesNotExpect) {
    const std::string script = files::writablePath() + "script", layout = files::writablePath() + "Torn";
    // The file on disk ends in .xml, while the script names the layout without it.
    std::ofstream(layout + ".xml") << R"(<layer><sprite file="UI/nowhere.png"/></layer>)";
    std::ofstream(script) << "layout " << layout << '\n';
    const Outcome outcome = wrux("--headless --play " + script);
    EXPECT_EQ(outcome.status, 1);
    EXPECT_NE(outcome.output.find("the log complains"), std::string::npos) << outcome.output;

    // Opening the stream again empties the old script. The same layout is loaded, but the
    // complaint is now announced beforehand, so the run ends with 0.
    std::ofstream(script) << "expect nowhere.png\nlayout " << layout << '\n';
    EXPECT_EQ(wrux("--headless --play " + script).status, 0);
}

TEST(Program, EndsAfterItsFrames) {
    EXPECT_EQ(wrux("--headless --frames 3").status, 0);
    // A wrong command line ends with 2, unlike a script or an order that fails, which ends with 1.
    for (const char* wrong : {"--frames", "--frames many", "--nonsense"}) EXPECT_EQ(wrux(wrong).status, 2) << wrong;
}

TEST(Program, TakesOrdersThatWaitForTheLogin) {
    const std::string script = files::writablePath() + "script";
    std::ofstream(script) << "enter\nowns 7 99\n";
    // Both orders are on the command line before the script's "enter" has run; "owns" then checks
    // that the gift arrived.
    const Outcome outcome = wrux("--headless --do 'give 99 7' --do 'skip 1d' --play " + script);
    EXPECT_EQ(outcome.status, 0) << outcome.output;

    const Outcome unknown = wrux("--headless --frames 1 --do dance");
    EXPECT_EQ(unknown.status, 1);
    EXPECT_NE(unknown.output.find("phase MODE NAME"), std::string::npos) << unknown.output;
}
