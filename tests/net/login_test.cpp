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
        EXPECT_TRUE(client.request(request));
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
        client.request(STRUCT_NC_ROLE_LOGIN_READY{});
        settle();
        EXPECT_GE(client.order.size(), 3u);    // bag, role, what else there is to tell, and that it was all
        const auto place = [&](int message) { return std::ranges::find(client.order, message) - client.order.begin(); };
        EXPECT_EQ(place(5000585), 0);    // then what the role's values need
        EXPECT_LT(place(5000001), place(5000203));
        EXPECT_EQ(std::ranges::count(client.order, 5000203), 1);    // what is for the open city may follow it
        return id;
    }
    Client client;
};

}    // namespace

TEST_F(Login, LeadsToARoleWhoseMailStaysRead) {
    const int32_t id = enter("somebody", "Zhao Yun");
    auto role = client.got<STRUCT_NS_ROLE_SELF_SYNC>();
    EXPECT_EQ(role.base.values[25], 0);
    EXPECT_EQ(role.base.values[32], 7);
    ASSERT_FALSE(role.mails.empty());
    EXPECT_EQ(role.mails[0].flags, 0);
    EXPECT_TRUE(client.request(STRUCT_NC_ROLE_MAIL_READ{role.mails[0].id}));
    settle();
    EXPECT_TRUE(client.last.contains(5000071));

    start();    // another process, as far as anybody can tell
    EXPECT_EQ(enter("somebody", "another name"), id);
    role = client.got<STRUCT_NS_ROLE_SELF_SYNC>();
    EXPECT_EQ(role.mails[0].flags, 1);

    const int32_t silver = role.base.values[2];
    EXPECT_EQ(ask<STRUCT_NS_ROLE_MAIL_TAKE>(STRUCT_NC_ROLE_MAIL_TAKE{role.mails[0].id}).result, 0);
    EXPECT_EQ(ask<STRUCT_NS_ROLE_MAIL_TAKE>(STRUCT_NC_ROLE_MAIL_TAKE{role.mails[0].id}).result, 0);    // gives nothing more
    enter("somebody", "");
    role = client.got<STRUCT_NS_ROLE_SELF_SYNC>();
    EXPECT_EQ(role.mails[0].flags, 3);
    EXPECT_EQ(role.base.values[2], silver + role.mails[0].annexes[0].count);

    EXPECT_NEAR(double(ask<STRUCT_NCS_ROLE_PFOOF_TIME_RESULT>(STRUCT_NCS_ROLE_PFOOF_TIME{}).time), double(nowSeconds()), 10);

    // Neither end's log holds what the messages say.
    for (const char* text : {"secret word", "Zhao Yun", "somebody"}) EXPECT_FALSE(log.has(text)) << text;
    EXPECT_TRUE(log.has("client SendData nptl[2000001]"));
}

// The reply to a login may be read after its line has ended. Neither its key nor its heartbeat may reach the next one.
TEST_F(Login, BeginsAnewAfterOneThatBrokeOff) {
    struct Entrance : MessageHandlerInterface {
        bool onMessage(NetworkMsg& m) override {
            if (STRUCT_NS_LOGIN_VALIDATE r; m.id == 2000001 && m.read(r))
                ClientNetwork::setKey(SOCKET_GAME, r.maskKey), ++replies;
            return true;
        }
        int replies = 0;
    } entrance;
    const auto closed = [] { return ClientNetwork::GetSocketStatus(SOCKET_GAME) == 0; };

    connect();
    constexpr size_t reply = 14;
    server->cut(reply);
    server->push(STRUCT_NS_LOGIN_VALIDATE{true, 0, 99});
    while (!closed()) std::this_thread::yield();
    pump.update(0);
    EXPECT_EQ(entrance.replies, 1);
    pump.update(60);
    connect();
    EXPECT_EQ(ClientNetwork::traffic(SOCKET_GAME).sent, 0u);    // no ping
    entrance.request(STRUCT_NC_LOGIN_VALIDATE{"somebody"});
    settle();
    EXPECT_EQ(entrance.replies, 2);

    // The player logs out while the reply is on its way.
    entrance.request(STRUCT_NC_LOGIN_VALIDATE{"somebody"});
    while (ClientNetwork::queued() == 0) std::this_thread::yield();
    ClientNetwork::disconnectServer(SOCKET_GAME);
    pump.update(0);
    EXPECT_EQ(entrance.replies, 2);

    // Another try on the same line brings another key, which this ping can't have yet.
    connect();
    entrance.request(STRUCT_NC_LOGIN_VALIDATE{"somebody"});
    settle();
    entrance.request(STRUCT_NC_LOGIN_VALIDATE{"somebody"});
    ClientNetwork::SendPing();
    settle();
    entrance.request(STRUCT_NCS_LOGIN_REQUEST_ROLE{});
    settle();
    EXPECT_FALSE(closed());
}

TEST_F(Login, RefusesTakenNamesAndRequestsTooEarly) {
    enter("first", "Zhao Yun");
    connect();
    client.request(STRUCT_NC_ROLE_MAIL_READ{1});    // nobody has logged in on this line
    ClientNetwork::setKey(SOCKET_GAME, ask<STRUCT_NS_LOGIN_VALIDATE>(STRUCT_NC_LOGIN_VALIDATE{"second"}).maskKey);
    for (const auto& [name, result] : {std::pair("Zhao Yun", -1), std::pair("", 1), std::pair("   ", 1),
                                       std::pair("Zhao Yun ", 1), std::pair("Thirteen ones", 1), std::pair("Guan Yu", 0)})
        EXPECT_EQ(ask<STRUCT_NCS_LOGIN_CREATE_ROLE_RESULT>(STRUCT_NCS_LOGIN_CREATE_ROLE{name}).result, result) << name;
}
