// The main function of every test program. Each run gets an empty writable folder of its own, so that programs
// which run side by side, and runs that follow each other, don't disturb one another.
#include "app/heap.h"
#include "base/UserDefaults.h"

#include <fcntl.h>
#include <gtest/gtest.h>
#include <sys/prctl.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>
#include <csignal>
#include <cstdlib>
#include <filesystem>

extern "C" __attribute__((weak)) const char* __asan_default_options() { return SANITIZED_HEAP; }

namespace {

// No test finds what an earlier one has written on the device.
class NewDevice : public testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo&) override {
        for (const auto& entry : std::filesystem::directory_iterator(std::getenv("WRUX_HOME")))
            std::filesystem::remove_all(entry);
        userDefaults() = UserDefaults("defaults.txt");
    }
};

}    // namespace

static int run() {
    std::string folder = (std::filesystem::temp_directory_path() / "wrux-test-XXXXXX").string();
    if (!mkdtemp(folder.data())) return perror(folder.c_str()), 1;
    setenv("WRUX_HOME", folder.c_str(), 1);
    testing::UnitTest::GetInstance()->listeners().Append(new NewDevice);
    const int status = RUN_ALL_TESTS();
    std::filesystem::remove_all(folder);
    return status;
}

// ---- A crash takes no other test with it: ctest's runs go on behind it, in a new process

// A loop without end is a crash after ten minutes of the processor's time, which a busy machine doesn't stretch. Threads that
// wait for each other take none: they end with the whole program, at ctest's limit.
static void limitWork() {
    constexpr time_t most = 600;
    rusage used{};
    rlimit limit{};
    getrusage(RUSAGE_SELF, &used);
    getrlimit(RLIMIT_CPU, &limit);
    limit.rlim_cur = rlim_t(used.ru_utime.tv_sec + used.ru_stime.tv_sec + most);
    setrlimit(RLIMIT_CPU, &limit);
}

namespace {

enum Progress : char { Planned = 'p', Begun = 'b', Passed = 'o', Failed = 'f', Over = 'e' };

class Reporter : public testing::EmptyTestEventListener {
public:
    explicit Reporter(int to) : to_(fdopen(to, "w")) {}

private:
    void say(Progress progress, const testing::TestInfo& test) {
        std::fprintf(to_, "%c%s.%s\n", progress, test.test_suite_name(), test.name());
        std::fflush(to_);
    }
    void OnTestIterationStart(const testing::UnitTest& all, int) override {
        for (int i = 0; i < all.total_test_suite_count(); ++i)
            for (int j = 0; j < all.GetTestSuite(i)->total_test_count(); ++j)
                if (const auto& test = *all.GetTestSuite(i)->GetTestInfo(j); test.should_run()) say(Planned, test);
    }
    void OnTestStart(const testing::TestInfo& test) override { say(Begun, test), limitWork(); }
    void OnTestEnd(const testing::TestInfo& test) override { say(test.result()->Failed() ? Failed : Passed, test); }
    void OnTestProgramEnd(const testing::UnitTest&) override {
        std::fprintf(to_, "%c\n", Over);
        std::fflush(to_);
    }

    std::FILE* const to_;
};

}    // namespace

static int runBehindCrashes() {
    for (bool crashed = false;; crashed = true) {
        int ends[2];
        if (pipe2(ends, O_CLOEXEC) != 0) return std::perror("pipe"), 1;
        const pid_t child = fork();
        if (child == 0) {
            prctl(PR_SET_PDEATHSIG, SIGKILL);
            testing::UnitTest::GetInstance()->listeners().Append(new Reporter(ends[1]));
            std::exit(run());
        }
        close(ends[1]);

        std::vector<std::string> left;
        std::string last;
        int passed = 0, failed = 1;
        bool over = false;
        std::FILE* const reports = fdopen(ends[0], "r");
        for (char line[1000]; std::fgets(line, sizeof line, reports);) {
            const std::string name(line + 1, std::strcspn(line + 1, "\n"));
            if (line[0] == Planned) left.push_back(name);
            if (line[0] == Begun) std::erase(left, last = name);
            passed += line[0] == Passed;
            failed += line[0] == Failed;
            over |= line[0] == Over;
        }
        std::fclose(reports);
        int status = 0;
        waitpid(child, &status, 0);
        if (over) return crashed || !WIFEXITED(status) ? 1 : WEXITSTATUS(status);

        const char* what = WIFSIGNALED(status) && WTERMSIG(status) == SIGXCPU ? "never ends" : "has crashed";
        std::printf("\n%s %s.\n[  PASSED  ] %d tests.\n[  FAILED  ] %d tests, with this one.\n", last.c_str(), what, passed,
                    failed);
        std::fflush(stdout);
        if (left.empty() || last.empty()) return 1;    // before any test: it would do so again
        std::string names;
        for (const std::string& name : left) names += name + ':';
        GTEST_FLAG_SET(filter, names);
        for (const char* shard : {"GTEST_TOTAL_SHARDS", "GTEST_SHARD_INDEX"}) unsetenv(shard);    // these are its own
    }
}

int main(int argc, char** argv) {
    testing::InitGoogleTest(&argc, argv);
    setenv("SDL_VIDEODRIVER", "dummy", 0);
    setenv("SDL_AUDIODRIVER", "dummy", 0);
    return std::getenv("GTEST_TOTAL_SHARDS") ? runBehindCrashes() : run();
}
