// A phone's Java side and the game: see Phone.java. tests/jni/build makes the library and the classes.
#include "base/Files.h"

#include <gtest/gtest.h>
#include <sys/wait.h>
#include <filesystem>

// Runs our server and the Java program against it in a shell, and judges the login by the exit
// status and the printed lines. The path starts from this program: /a/b/test looks in /a/release.
static const std::filesystem::path built =
    std::filesystem::read_symlink("/proc/self/exe").parent_path().parent_path() / "release";

// Waits until the server has printed its address, and gives up with 8 if it has died. Java's
// status is kept first, since kill and wait would overwrite it.
static const char* const play = R"sh(
    ./wrux-server 0 0 >"$WRUX_HOME/server" & server=$!
    until grep -q http "$WRUX_HOME/server"; do kill -0 $server || exit 8; sleep 0.05; done
    java -Xcheck:jni -cp java com.brenlow.quor.Phone "$PWD/libwrux.so" "$(grep -o 'http.*' "$WRUX_HOME/server")" 2>&1
    status=$?; kill $server; wait $server; exit $status)sh";

TEST(Java, LogsIn) {
    const std::string command = "cd '" + built.string() + "' || exit 9" + play;
    FILE* child = popen(command.c_str(), "r");
    std::string output;
    for (int c; (c = fgetc(child)) != EOF;) output += char(c);
    EXPECT_EQ(WEXITSTATUS(pclose(child)), 0) << output;
    for (const char* line : {"userId=刘备 🐉", "role report 1 on server ", "getKpid Exception"})
        EXPECT_NE(output.find(line), std::string::npos) << line << "\n" << output;
    for (const char* secret : {"ticket", "token", "expiry"}) EXPECT_EQ(output.find(secret), std::string::npos) << output;
    EXPECT_EQ(output.find("WARNING in native method"), std::string::npos) << output;
}
