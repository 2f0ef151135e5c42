/*
 * Checks that players saved to a folder come back unchanged, that a file with a mistake in it
 * shuts out its own player but nobody else, and that HTTP requests are taken apart. The first test
 * closes one Players before it opens another on the same folder, so whatever the second one knows
 * has come from the disk. The lines that are logged meanwhile are collected, and the tests compare
 * them too.
 */
#include "base/Files.h"
#include "server/Player.h"
#include "server/Web.h"
#include "tests/Quiet.h"

#include <gtest/gtest.h>
#include <filesystem>
#include <fstream>

using namespace server;

TEST(Players, KeepEverythingInTheirFiles) {
    Quiet log;
    const std::string folder = "players", path = files::writablePath() + folder;
    // Used as a file name as it stands, this would lead out of the folder, and the quotes and the
    // line break would upset a text format.
    const std::string account = "../Zhao \"Yun\"/\n";
    {
        Players players(folder);
        Player* p = players.open(account);
        ASSERT_TRUE(p);
        EXPECT_FALSE(p->mails.empty());    // from the sample
        players.giveRole(*p, "Zhao \"Yun\"\n");
        p->items[5] = {.uuid = 5, .itemId = 1001, .count = 3};
        p->role.activity.growthPlanTaken = {1, 2};
        EXPECT_TRUE(players.save(*p));
    }
    // A single entry, directly in the folder: the slashes led neither out of it nor further down.
    EXPECT_EQ(std::distance(std::filesystem::directory_iterator(path), {}), 1);
    Players players(folder);
    Player* p = players.open(account);
    ASSERT_TRUE(p);
    EXPECT_EQ(players.withRoleName("Zhao \"Yun\"\n"), p);
    EXPECT_EQ(p->items[5].count, 3);
    EXPECT_EQ(p->role.activity.growthPlanTaken, (std::vector{1, 2}));

    Player* other = players.open("other");
    players.giveRole(*other, "Guan Yu");
    EXPECT_GT(other->id, p->id);
    EXPECT_TRUE(log.lines.empty());
}

// Somebody edits a file and makes a mistake: the player can't enter, and nothing overwrites the file.
TEST(Players, LeaveFilesAloneThatTheyCannotRead) {
    Quiet log;
    const std::string folder = "edited", path = files::writablePath() + folder;
    std::filesystem::create_directories(path);
    std::ofstream(path + "/somebody.txt") << "id 100007\nitems [1 {]\n";
    Players players(folder);
    EXPECT_EQ(players.open("somebody"), nullptr);
    ASSERT_EQ(log.lines.size(), 1u);
    EXPECT_TRUE(log.lines[0].ends_with("somebody.txt: can't read \"items\"")) << log.lines[0];
    Player* next = players.open("next");
    players.giveRole(*next, "Guan Yu");
    // An id counts as given away even when the rest of its file can't be read.
    EXPECT_GT(next->id, 100007);
    EXPECT_EQ(players.open(""), nullptr);
    EXPECT_EQ(players.open(std::string(300, 'x')), nullptr);
}

TEST(Web, TakesRequestsApart) {
    Query q;
    const std::string get = "GET /servers?platform=19&name=Zhao%20Yun+1&empty HTTP/1.1\r\nHost: x\r\n\r\n";
    // 0 means that the request isn't complete yet, which holds for each shorter beginning of it.
    for (size_t i = 0; i < get.size(); ++i) EXPECT_EQ(parse(get.substr(0, i), q), 0u) << i;
    EXPECT_EQ(parse(get + "next", q), get.size());
    EXPECT_EQ(q.path, "/servers");
    EXPECT_EQ(q.values, (std::map<std::string, std::string>{{"platform", "19"}, {"name", "Zhao Yun 1"}, {"empty", ""}}));

    const std::string post = "POST / HTTP/1.1\r\ncontent-LENGTH: 5\r\n\r\nhello";
    EXPECT_EQ(parse(post.substr(0, post.size() - 1), q), 0u);
    EXPECT_EQ(parse(post, q), post.size());
    EXPECT_EQ(q.body, "hello");
}
