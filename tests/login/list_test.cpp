// Which servers there are, and how the device remembers them.
#include "Classes/Login/ServerList.h"

#include "Classes/public/AccountData.h"

#include <gtest/gtest.h>

TEST(ServerList, RecommendsTheEmptiestOfTheBest) {
    // A higher status wins first, and fewer players decide among equals: 20 beats 50, while the
    // server of status 1 loses although nobody is on it. The result is an index, and for an empty
    // list it is 0, which points at nothing.
    const struct {
        std::vector<ServerInfo> servers;
        int best;
    } cases[] = {
        {{{.status = 3, .online_num = 50}, {.status = 3, .online_num = 20}, {.status = 1}}, 1},
        {{{.status = 1}, {.status = 2, .online_num = 7}, {.status = 2, .online_num = 7}}, 1},    // the first of equal ones
        {{}, 0},
    };
    for (const auto& c : cases) {
        Servers::s_vecInfo = c.servers;
        EXPECT_EQ(recommendedServer(), c.best);
    }
}

TEST(ServerList, HasBlocksOfTwentyFromItsEnd) {
    // Block 0 holds servers 25 to 44, block 1 holds 5 to 24, and the five left over make up block
    // 2.
    Servers::s_vecInfo.assign(45, {});
    EXPECT_EQ(serversOfBlock(2), (std::vector{0, 1, 2, 3, 4}));
    EXPECT_EQ(serversOfBlock(1).front(), 5);
    EXPECT_EQ(serversOfBlock(0).size(), 20u);
    EXPECT_EQ(serversOfBlock(0).back(), 44);
    Servers::s_vecInfo.clear();
    EXPECT_TRUE(serversOfBlock(0).empty());
}

TEST(ServerList, KeepsTheLastTwentyThatAnAccountEntered) {
    AccountData::setAccountName("traveller");
    // Entering a zone again moves it to the end instead of listing it twice.
    for (const int zone : {1, 2, 1}) rememberServer(zone);
    EXPECT_EQ(recentServers(), (std::vector<std::string>{"2", "1"}));
    // Nineteen more zones make 21, so the oldest, 2, drops out and 1 becomes the first.
    for (int zone = 3; zone <= 21; ++zone) rememberServer(zone);
    EXPECT_EQ(recentServers().size(), 20u);
    EXPECT_EQ(recentServers().front(), "1");
    EXPECT_EQ(recentServers().back(), "21");
    AccountData::setAccountName("another");
    EXPECT_TRUE(recentServers().empty());
}

TEST(ServerList, ReadsWhatTheServiceSays) {
    const std::string whole =
        R"({"prename":"S1","name":"Luoyang","ip":"10.0.0.1","newzoneid":"5003","zone":"7","status":"3","is_stop":"2","online_num":"4","max_online":"9"})";
    // Text that is no JSON gives no list at all, while a readable refusal gives an empty one. A
    // ret of "0" as text counts as a refusal, too.
    EXPECT_FALSE(readServerList("<html>"));
    EXPECT_FALSE(readServerList(""));
    for (const char* refusal :
         {"[]", "{}", R"({"ret":"0","servers":[]})", R"({"ret":1,"servers":[]})", R"({"ret":0,"servers":5})"})
        EXPECT_TRUE(readServerList(refusal)->empty()) << refusal;

    // Incomplete or misshapen entries are skipped without losing the complete one.
    const auto servers = readServerList(R"({"ret":0,"servers":[5,{"zone":"8"},{"zone":7},)" + whole + "]}");
    ASSERT_EQ(servers->size(), 1u);
    const ServerInfo& s = servers->front();
    EXPECT_EQ(s.name + s.ip, "Luoyang10.0.0.1");
    EXPECT_EQ(s.zone, 7);
    EXPECT_TRUE(s.is_stop);
    // 5003 loses its 5000 before 8100 is added, while 12 is added as it is.
    EXPECT_EQ(portOf(s), 8103);
    EXPECT_EQ(portOf({.newzoneid = "12"}), 8112);
    portOf({.newzoneid = "99999999999"});    // leads nowhere
}
