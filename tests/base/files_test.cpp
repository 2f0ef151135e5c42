/*
 * Tries how files are found and how they are written. A relative name is looked up in the search
 * folders in order, and a full path is taken as it is. A write also removes unfinished pieces of
 * the same file whose process is gone. Both tests put real files under the writable path.
 */
#include "base/Files.h"
#include "base/Format.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

TEST(Files, ComeFromTheFirstFolderThatHasThem) {
    const std::string home = files::writablePath();
    ASSERT_TRUE(home.ends_with('/'));
    for (const char* name : {"first/both.txt", "second/both.txt", "second/UI/one.txt"}) {
        std::filesystem::create_directories(std::filesystem::path(home + name).parent_path());
        // The zero byte and the line end show that reading neither stops early nor converts
        // anything. That is why the expected strings carry their lengths: 14 + 1 + 2 = 17.
        std::ofstream(home + name) << name << '\0' << "\r\n";
    }
    // The search paths are shared by the whole process, so they are put back at the end for the
    // tests that follow.
    const std::vector<std::string> before = files::searchPaths();
    files::setSearchPaths({home + "first", home + "missing/", home + "second"});
    EXPECT_EQ(files::read("both.txt"), std::string("first/both.txt\0\r\n", 17));
    EXPECT_EQ(files::fullPath("UI/one.txt"), home + "second/UI/one.txt");
    EXPECT_EQ(files::read(files::fullPath("UI/one.txt")), std::string("second/UI/one.txt\0\r\n", 20));
    // A name found nowhere comes back unchanged, so only exists or read can tell that it is
    // missing.
    EXPECT_EQ(files::fullPath("none.txt"), "none.txt");
    for (const char* name : {"none.txt", "UI", "", "/"}) {    // a folder is no file
        EXPECT_FALSE(files::exists(name)) << name;
        EXPECT_FALSE(files::read(name)) << name;
    }
    EXPECT_EQ(files::beside("UI/a/list.plist", "one.png"), "UI/a/one.png");
    EXPECT_EQ(files::beside("list.plist", "one.png"), "one.png");
    files::setSearchPaths(before);
}

TEST(Files, AWriteClearsWhatDeadGamesLeftOfTheSameFile) {
    const std::string home = files::writablePath() + "pieces/";
    std::filesystem::create_directories(home);
    const int dead = 999999999, alive = 1;    // more than any process has, and the machine's first one
    const std::string left = format("world.db.%d.new", dead);
    // Each of these misses the pattern in one point: a living process, another file, another
    // ending, a number too many.
    const std::vector<std::string> kept = {format("world.db.%d.new", alive), format("world.%d.new", dead),
                                           format("world.db.%d.old", dead), format("world.db.%d.%d.new", dead, alive)};
    for (const std::string& name : kept) std::ofstream(home + name) << "half";
    std::ofstream(home + left) << "half";
    ASSERT_TRUE(files::write("pieces/world.db", "whole"));
    EXPECT_EQ(files::read(home + "world.db"), "whole");
    EXPECT_FALSE(std::filesystem::exists(home + left));
    for (const std::string& name : kept) EXPECT_TRUE(std::filesystem::exists(home + name)) << name;
}
