// The whole way into the game, without a screen.
#include "tests/net/Line.h"

#include "protocol/event.h"
#include "protocol/login.h"
#include "protocol/mail.h"
#include "protocol/rolesync.h"

namespace {

// Asks, and keeps the last message of each id.
struct Client : MessageHandlerInterface {
    bool onMessage(NetworkMsg& m) override {
        order.push_back(m.id);
        last.insert_or_assign(m.id, m);
        return true;
    }
    template<class R> R got() {
        R r;
        const auto at = last.find(R::message_id_);
        EXPECT_TRUE(at != last.end() && at->second.read(r)) << R::message_id_;
        return r;
    }
    std::map<int, NetworkMsg> last;
    std::vector<int> order;
};

class Login : public Line {
protected:
    template<class Reply, class R> Reply ask(const R& request) {
        EXPECT_TRUE(client.request(request, nullptr));
        settle();
        return client.got<Reply>();
    }
    // Returns the role's id.
    int32_t enter(const std::string& account, const std::string& name) {
        connect();
        const auto entry = ask<STRUCT_NS_LOGIN_VALIDATE>(STRUCT_NC_LOGIN_VALIDATE{account, "secret word"});
        EXPECT_TRUE(entry.success);
        EXPECT_NE(entry.maskKey, 0);
        ClientNetwork::setKey(SOCKET_GAME, entry.maskKey);
        int32_t id = ask<STRUCT_NCS_LOGIN_REQUEST_ROLE_RESULT>(STRUCT_NCS_LOGIN_REQUEST_ROLE{}).roleId;
        if (id == 0) id = ask<STRUCT_NCS_LOGIN_CREATE_ROLE_RESULT>(STRUCT_NCS_LOGIN_CREATE_ROLE{name, true, 7}).roleId;
        EXPECT_TRUE(ask<STRUCT_NCS_LOGIN_CHOOSE_ROLE_RESULT>(STRUCT_NCS_LOGIN_CHOOSE_ROLE{id}).success);
        client.order.clear();
        client.request(STRUCT_NC_ROLE_LOGIN_READY{}, nullptr);
        settle();
        EXPECT_EQ(client.order, (std::vector{5000585, 5000001, 5000541, 5000203}));
        return id;
    }
    Client client;
};

}        // namespace

TEST_F(Login, LeadsToARoleWhoseMailStaysRead) {
    const int32_t id = enter("somebody", "Zhao Yun");
    auto role = client.got<STRUCT_NS_ROLE_SELF_SYNC>();
    EXPECT_EQ(role.base.values[25], 99);
    EXPECT_EQ(role.base.values[32], 7);
    ASSERT_FALSE(role.mails.empty());
    EXPECT_EQ(role.mails[0].flags, 0);
    EXPECT_TRUE(client.request(STRUCT_NC_ROLE_MAIL_READ{role.mails[0].id}, nullptr));
    settle();
    EXPECT_TRUE(client.last.contains(5000071));

    start();        // another process, as far as anybody can tell
    EXPECT_EQ(enter("somebody", "another name"), id);
    role = client.got<STRUCT_NS_ROLE_SELF_SYNC>();
    EXPECT_EQ(role.mails[0].flags, 1);

    const int32_t silver = role.base.values[2];
    EXPECT_EQ(ask<STRUCT_NS_ROLE_MAIL_TAKE>(STRUCT_NC_ROLE_MAIL_TAKE{role.mails[0].id}).result, 0);
    EXPECT_EQ(ask<STRUCT_NS_ROLE_MAIL_TAKE>(STRUCT_NC_ROLE_MAIL_TAKE{role.mails[0].id}).result, 0);        // gives nothing more
    enter("somebody", "");
    role = client.got<STRUCT_NS_ROLE_SELF_SYNC>();
    EXPECT_EQ(role.mails[0].flags, 3);
    EXPECT_EQ(role.base.values[2], silver + role.mails[0].annexes[0].count);

    EXPECT_NEAR(double(ask<STRUCT_NCS_ROLE_PFOOF_TIME_RESULT>(STRUCT_NCS_ROLE_PFOOF_TIME{}).time), double(nowSeconds()), 10);

    // Neither end's log holds what the messages say.
    for (const char* text : {"secret word", "Zhao Yun", "somebody"}) EXPECT_FALSE(log.has(text)) << text;
    EXPECT_TRUE(log.has("client SendData nptl[2000001]"));
}

TEST_F(Login, RefusesTakenNamesAndRequestsTooEarly) {
    enter("first", "Zhao Yun");
    connect();
    client.request(STRUCT_NC_ROLE_MAIL_READ{1}, nullptr);        // nobody has logged in on this line
    ClientNetwork::setKey(SOCKET_GAME, ask<STRUCT_NS_LOGIN_VALIDATE>(STRUCT_NC_LOGIN_VALIDATE{"second"}).maskKey);
    for (const auto& [name, result] : {std::pair("Zhao Yun", -1), std::pair("", 1), std::pair("Guan Yu", 0)})
        EXPECT_EQ(ask<STRUCT_NCS_LOGIN_CREATE_ROLE_RESULT>(STRUCT_NCS_LOGIN_CREATE_ROLE{name}).result, result) << name;
}
