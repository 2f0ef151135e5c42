// What ctest's runs do behind a crash (tests/main.cpp), tried on this program itself.
#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>

TEST(Crash, DISABLED_Passes) {}
// _Exit ends the process before gtest can report on this test.
TEST(Crash, DISABLED_Crashes) { std::_Exit(3); }
TEST(Crash, DISABLED_Fails) { FAIL(); }
TEST(Crash, DISABLED_PassesToo) {}

TEST(Crash, TakesNoOtherTestWithIt) {
    const std::string program = std::filesystem::read_symlink("/proc/self/exe");
    // The two settings in front override a shard inherited from the environment, which could leave
    // some of the four tests out.
    const std::string command = "GTEST_TOTAL_SHARDS=1 GTEST_SHARD_INDEX=0 '" + program +
                                "' --gtest_also_run_disabled_tests --gtest_filter='Crash.DISABLED_*' 2>&1";
    std::FILE* const run = popen(command.c_str(), "r");
    std::string output(1 << 16, 0);
    output.resize(std::fread(output.data(), 1, output.size(), run));
    EXPECT_NE(pclose(run), 0);
    // PassesToo is declared after the test that crashes, so its OK line shows that the run went on
    // behind the crash.
    for (const char* said : {"Crash.DISABLED_Crashes has crashed", "[  PASSED  ] 1 tests", "[  FAILED  ] 1 tests, with",
                             "[  FAILED  ] Crash.DISABLED_Fails", "[       OK ] Crash.DISABLED_PassesToo"})
        EXPECT_NE(output.find(said), output.npos) << said << output;
}
