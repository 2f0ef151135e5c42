// The desktop program as a person starts and ends it.
#include "base/DataFile.h"
#include "base/Files.h"

#include <gtest/gtest.h>
#include <sys/wait.h>
#include <csignal>
#include <filesystem>

namespace {

// A program beside this one, with a home of its own, and all that it prints.
class Running {
public:
    // popen doesn't tell the process id. The shell prints its own first, and exec then puts the
    // program in its place under the same id, so a signal reaches the program and not a shell
    // around it.
    Running(const std::string& home, const std::string& command) {
        const std::string programs = std::filesystem::read_symlink("/proc/self/exe").parent_path();
        const std::string line = "echo $$; WRUX_HOME='" + files::writablePath() + home + "' exec '" + programs + "'/" + command;
        pipe_ = popen((line + " 2>&1").c_str(), "r");
        id_ = std::stoi(lineWith(""));
    }
    // The pipe is still there when a test has stopped early. Killing the program keeps pclose from
    // waiting for it and frees its home for others.
    ~Running() {
        if (pipe_) endBy(SIGKILL);
    }

    // The next one with these words; empty when the program ends without.
    std::string lineWith(std::string_view words) {
        // Waits until a line arrives. What is passed over goes into output, and a later call reads
        // on from there, so words must be asked for in the order in which they are printed. Lines
        // of 1000 characters or more come in pieces.
        for (char line[1000]; fgets(line, sizeof line, pipe_);) {
            output += line;
            if (std::string_view(line).find(words) != std::string::npos) return {line, std::strcspn(line, "\n")};
        }
        return {};
    }
    // Reads to the end first, so the program can't hang on a full pipe and output is complete. It
    // gives up the pipe, so neither this nor lineWith may be called afterwards.
    int status() {    // once it has ended; -1 when it was killed
        while (!feof(pipe_)) lineWith("");
        const int status = pclose(std::exchange(pipe_, nullptr));
        return WIFEXITED(status) ? WEXITSTATUS(status) : -1;
    }
    int endBy(int signal) { return kill(id_, signal), status(); }

    std::string output;

private:
    FILE* pipe_;
    pid_t id_;
};

// There is one such file for all calls: the next one overwrites it, so a script must have been
// played before another is written.
std::string script(const char* text) { return files::write("script", text), files::writablePath() + "script"; }

}    // namespace

TEST(Program, EndsInOrderOnASignal) {
    for (const int signal : {SIGINT, SIGTERM}) {
        Running waiting("waiting", "wrux --log --headless --frames 45000 --server 127.0.0.1:1");
        ASSERT_NE(waiting.lineWith("Request Server Failed"), "");    // by now the game has set its own handlers
        const auto asked = std::chrono::steady_clock::now();
        // A program that the signal itself had killed would give -1, so 0 proves that it ended by
        // its own way out.
        EXPECT_EQ(waiting.endBy(signal), 0) << waiting.output;
        EXPECT_LT(std::chrono::steady_clock::now() - asked,
                  std::chrono::minutes(5));    // its frames would take a thousand seconds
    }
}

// Newcomers ask ./run and ./test first. Without their tools these can install and build nothing before they answer.
TEST(Program, ExplainsItsArgumentsAlsoBeforeItIsBuilt) {
    namespace fs = std::filesystem;
    const fs::path programs = fs::read_symlink("/proc/self/exe").parent_path(), here = programs / "unbuilt";
    // Only the two scripts and the text of the help are brought here, so there is nothing built
    // that could answer for them.
    fs::create_directories(here / "app");
    for (const char* file : {"run", "test", "app/help.inc"})
        fs::copy_file(programs / "../.." / file, here / file, fs::copy_options::overwrite_existing);
    for (const auto& [program, words] :
         {std::pair("wrux", "--server ADDRESS"), {"unbuilt/run", "--server ADDRESS"}, {"unbuilt/test", "./test -R"}}) {
        Running help("help", std::string(program) + " --help");
        EXPECT_NE(help.lineWith(words), "") << program;
        EXPECT_EQ(help.status(), 0) << program;
    }
    fs::remove_all(here);
}

// Its clock would take his world to another time, and a new lord is new only once.
TEST(Program, AScriptLeavesThePlayersOwnGameAloneAndBeginsAnew) {
    namespace fs = std::filesystem;
    const fs::path home = files::writablePath() + "lord", program = fs::read_symlink("/proc/self/exe").parent_path() / "wrux";
    struct Home {
        const char* variable;
        fs::path own, ofScripts;
    };
    // With HOME the folder for scripts stands beside the player's own, with WRUX_HOME it lies
    // inside the one that was named.
    for (const Home& each : {Home{"HOME", home / ".local/share/wrux", home / ".local/share/wrux-scripts"},
                             {"WRUX_HOME", home / "named", home / "named/scripts"}}) {
        // HOME names the folder above, from which the program finds its own; WRUX_HOME names that
        // folder directly.
        const std::string named = each.variable == std::string("HOME") ? home : each.own;
        const auto play = [&](const char* steps) {
            const std::string command =
                format("env -u WRUX_HOME %s='%s' '%s' --account lady --headless --play %s >/dev/null 2>&1", each.variable, named,
                       program.string(), script(steps));
            return std::system(command.c_str());
        };
        // The first round leaves the lady with 7, and the second must find 100 again: nothing
        // passes from one script to the next.
        for (int time = 0; time < 2; ++time) EXPECT_EQ(play("enter\nsee YuanBao 100\ndo value 3 7\n"), 0) << time;
        EXPECT_FALSE(exists(each.own / "players.db") || exists(each.own / "defaults.txt"));
        EXPECT_TRUE(is_empty(each.ofScripts));

        // With "again" a script keeps what the last one left. Nothing was left so far, so this one
        // still starts at 100, and the next one sees the 7.
        EXPECT_EQ(play("again\nenter\nsee YuanBao 100\ndo value 3 7\n"), 0);
        EXPECT_EQ(play("again\nenter\nsee YuanBao 7\n"), 0);
    }
}

TEST(Program, PlaysAScriptThatComesThroughAPipe) {
    // The line break after the last "end" is needed: the constructor adds more to the command, and
    // the shell only knows the end of the text when the word stands alone on its line.
    Running piped("piped", "wrux --headless --play /dev/stdin <<end\ntap nowhere\nend\n");
    EXPECT_EQ(piped.status(), 1);
}

TEST(Program, SaysWhichNameTheServerRefuses) {
    Running game("refused", "wrux --headless --play " + script("enter \"A lord whose name is much too long\"\n"));
    EXPECT_NE(game.lineWith("refuses a lord of the name"), "") << game.output;
    EXPECT_EQ(game.status(), 1);
}

TEST(Program, PlaysOnAServerThatRunsByItself) {
    Running server("server", "wrux-server 0 0");
    const std::string line = server.lineWith("http://");
    ASSERT_NE(line, "") << server.output;
    Running game("guest", "wrux --headless --server " + line.substr(line.find("http://")) + " --play " +
                              script("enter veteran\nwait 1\nsee RoleName \"Huang Zhong\"\n"));
    EXPECT_EQ(game.status(), 0) << game.output;
}

TEST(Program, TheServerExplainsItselfAndTakesOnlyRealPorts) {
    // The highest port is 65535, so this is the first number beyond.
    Running help("help", "wrux-server --help"), tooHigh("help", "wrux-server 65536");
    EXPECT_NE(help.lineWith("GAME PORT"), "");
    EXPECT_EQ(help.status(), 0);
    EXPECT_NE(tooHigh.lineWith("is no port"), "");
    EXPECT_EQ(tooHigh.status(), 2);
}

TEST(Program, ASecondOneOnTheSameHomeEndsAndSaysWhy) {
    Running first("shared", "wrux-server 0 0");
    // Once the address is printed the server holds the home, so it is certain which of the two
    // comes second. The game is refused though the other is a server.
    ASSERT_NE(first.lineWith("http://"), "") << first.output;
    Running second("shared", "wrux --headless");
    EXPECT_NE(second.lineWith("Another game is already running"), "");
    EXPECT_EQ(second.status(), 1);
}

TEST(Program, DoesNotStartWithoutItsFont) {
    // What lies in the home's updates goes before the package, so the font is damaged for this
    // home alone.
    files::write("damaged/updates/assets/fonts/FZCuHeiSongS-B-GB.ttf", "no font");
    Running game("damaged", "wrux --headless");
    EXPECT_NE(game.lineWith("can't start without its font"), "");
    EXPECT_EQ(game.status(), 1);
}

TEST(Program, SaysThatItsDataIsMissing) {
    namespace fs = std::filesystem;
    const fs::path programs = fs::read_symlink("/proc/self/exe").parent_path(), here = programs / "incomplete";
    for (const auto& [missing, what] : {std::pair{"StaticData", "tables"}, {"config", "texts"}}) {
        // Clears what the round before, or a run that broke off, has left; the links couldn't be
        // made over old ones.
        fs::remove_all(here);
        fs::create_directories(here / "package");
        // A symbolic link could lead back to the real folder with its whole package. A hard link
        // has a path of its own, with the incomplete package beside it.
        fs::create_hard_link(programs / "wrux", here / "wrux");
        for (const auto& entry : fs::directory_iterator(programs / "package"))
            if (entry.path().filename() != missing) fs::create_symlink(entry.path(), here / "package" / entry.path().filename());
        const std::string words = format("Its %s can't be read. Please install the game again.", what);
        Running game("incomplete", "incomplete/wrux --headless --play " + script(format("read \"%s\"\n", words).c_str()));
        EXPECT_NE(game.lineWith("incomplete. " + words), "") << "in the terminal";
        // lineWith reads on behind the line found above, so the complaint has to come after the
        // words in the terminal.
        EXPECT_NE(game.lineWith("the log complains"), "") << "not in the window, where the script reads it first";
    }
    fs::remove_all(here);
}

TEST(Program, OpensPagesWhoseLayoutsAreEmptyOrBroken) {
    struct Page {
        std::string layout, opener;
        bool broken = false;
    };
    // The layouts are written into the folder of the scripts, and it takes "again" for a script to
    // keep what is there.
    std::string steps = "again\nenter veteran\nexpect \"\"\n";
    for (const Page& page :
         {Page{"CollectLayer", "enterCollectLayer 0"}, Page{"FindChooseCCB", "enterFindChooseLayer"},
          Page{"PlayerChangeTitle_tip", "enterChangeHeadImage"}, Page{"ContestPvpRoleCCB", "enterPvpContest 0"},
          Page{"PvpTopLayerCCB", "enterPvpPeakFight", true}, Page{"PeachGarden_Word", "enterPeachGardenEffect"},
          Page{"FriendFlowerLayer", "selectRoleFlower 1"}}) {
        // An empty page is a layer of the right class without any of the nodes that its code may
        // look for. A broken one ends within its first tag, so it can't be read at all.
        files::write("empty/scripts/updates/assets/UI/" + page.layout + ".xml",
                     page.broken ? "<layer" : "<layer class=\"" + page.layout + "\"/>");
        // The second of waiting lets each page run for a while, so that it also meets its missing
        // nodes after opening.
        steps += "open " + page.opener + "\nwait 1\n";
    }
    Running game("empty", "wrux --headless --play " + script(steps.c_str()));
    EXPECT_EQ(game.status(), 0) << game.output;
}

TEST(Program, WritesTheFightThatAFileAsksForInsteadOfStarting) {
    files::write(std::string("harness/updates/assets/PvpFight") + sceneExtension,
                 "<begin=Config>\nfightTimes = 3\nredHeroID = 25001\nblackHeroID = 25002\n"
                 "redLevel = 60\nblackLevel = 5\nbLog = 1\n<end>\n");
    Running harness("harness", "wrux --log --headless");
    // Here 1 is the expected end, though the fights are written. By now the output has been read
    // whole, so the next check searches it instead of calling lineWith.
    EXPECT_EQ(harness.status(), 1);
    EXPECT_NE(harness.output.find("Error redSkillId"), std::string::npos) << harness.output;
    const std::string log = files::read(files::writablePath() + "harness/fightResult.txt").value_or("");
    // Three fights are asked for, so a single line for each wouldn't be enough.
    EXPECT_GT(std::ranges::count(log, '\n'), 3) << log;
}
