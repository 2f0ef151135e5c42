/*
 * Checks how the game finds, names and unbinds the chat group of a guild, and what it tells its
 * screens on the way. A listener writes each local message it hears into one string, so a test
 * compares the messages and their order at once. Every step goes through after(), which empties
 * the string, asks and waits a second for the answer. The group data is one shared instance, so
 * what a step leaves in it is the start of the next.
 */
#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/net/MessageHandlerInterface.h"
#include "Classes/Core/role/RoleGuild.h"
#include "Classes/GameMain/services/QQGroupData.h"
#include "platform/Phone.h"
#include "tests/Game.h"

// What the screens of the guild hear.
struct GroupScreen : MessageHandlerInterface {
    void onLocalMessage(LOCAL_MESSAGE id, const void* payload) override {
        if (id == chatGroupChanged.id) heard += format("state %d, ", payloadOf(chatGroupChanged, payload));
        if (id == joinKeyAnswered.id) heard += format("key %d, ", int(payloadOf(joinKeyAnswered, payload)));
        if (id == unbindAnswered.id) heard += "unbound, ";
    }
    std::string after(const std::function<void()>& ask) {
        heard.clear();
        ask();
        play::wait(1);
        return heard;
    }
    std::string heard;
};

TEST_F(Game, AGuildsChatGroupIsFoundNamedAndUnbound) {
    GroupScreen screen;
    auto* group = QQGroupData::getInstance();
    auto& guild = role<RoleGuild>().guild.common;
    guild.groupId = 5;
    role<RoleGuild>().guildJob = 0;
    EXPECT_EQ(screen.after([&] { group->getGroupOpenId(5); }), "state 3, ");
    EXPECT_EQ(group->groupName(), "Round the fire");
    EXPECT_EQ(guild.groupKey, "group-5");
    EXPECT_EQ(screen.after([&] { group->getJoinKey("group-5"); }), "key 1, ");
    EXPECT_EQ(screen.after([&] { group->unbindGroup("group-5", 5); }),
              "state 1, state 1, unbound, state 1, ");    // and asked anew
    EXPECT_EQ(group->groupName() + group->joinKey(), "");
    EXPECT_EQ(screen.after([&] { group->getGroupInfo("group-5"); }), "state 0, ");
    EXPECT_EQ(screen.after([&] { group->unbindGroup("group-5", 5); }), "unbound, ");

    simulatedPhone().metaData["OPEN_API_KEY"] = "another key";    // the service knows us by it
    EXPECT_EQ(screen.after([&] { group->getGroupOpenId(6); }), "state 0, ");
    EXPECT_EQ(screen.after([&] { group->getJoinKey("group-6"); }), "key 0, ");
}

// The account is removed between question and answer. The late answer must neither be announced
// nor bind the next account to the old group: the state falls from 3 to 0.
TEST_F(Game, AChatGroupDoesntPassOnToTheNextAccount) {
    GroupScreen screen;
    screen.after([] { QQGroupData::getInstance()->getGroupOpenId(7); });
    EXPECT_EQ(QQGroupData::getInstance()->bindState(), 3);
    EXPECT_EQ(screen.after([] {
        QQGroupData::getInstance()->getGroupInfo("group-7");
        Role::delSelf();    // before the answer comes
    }),
              "");
    EXPECT_EQ(QQGroupData::getInstance()->bindState(), 0);
}
