// Who hears a message, and what handlers may do meanwhile.
#include "tests/net/Line.h"

#include "Classes/Core/net/ModelRows.h"
#include "protocol/Catalogue.h"
#include "protocol/login.h"
#include "stage/Director.h"

namespace {

struct Question {
    int32_t number{};
    MESSAGE(81)
};
struct Reply {
    int32_t number{};
    MESSAGE(82)
};
WALK(Question) { w(number); }
WALK(Reply) { w(number); }
// The last number names the reply: asking 81 makes 82 due, and the two are kept together until it
// arrives.
ID(TestQuestion, 81, Question, None, 82)
ID(TestReply, 82, None, Reply)
ID(TestPush, 83, None, None)
ID(TestLost, 84, None, None)    // the model has no row for it

std::string heard;    // in which order, and what

// Gets the question along with its reply, so "model:10/1 " means that 10 came in answer to 1.
void store(const Reply& r, const Question& asked) { heard += format("model:%d/%d ", r.number, asked.number); }
void storePush(const None&) { heard += "model "; }
// None has no id of its own, so the row for storePush has to name 83.
const ModelRows stored{store, {storePush, 83}};

struct Screen : Counted, MessageHandlerInterface {
    explicit Screen(std::string n, Standing s = Standing::Shown) : name(std::move(n)), standing_(s) {}
    Standing standing() const override { return standing_; }
    bool onMessage(NetworkMsg& m) override {
        heard += name + ' ';
        // Becomes 0 for a reply that nobody asked for, as an empty Question is handed out then.
        // The initial -1 means that no reply was heard at all.
        if (Reply r; m.id == 82 && m.read(r)) asked = m.asked<Question>().number;
        // Without act the message is left to the next handler. With it, the test decides who takes
        // the message.
        return act && act(m);
    }
    // Counts as handled only if the test has set act; otherwise the end of the line is left to the
    // hook closedUnhandled.
    bool onSocketClose(SOCKET_TAG) override { return heard += name + ":closed ", act != nullptr; }
    void onLocalMessage(LOCAL_MESSAGE id, const void* payload) override {
        heard += format("%s:%d ", name, uint32_t(id));
        if (local) local(id, payload);
    }

    const std::string name;
    Standing standing_;
    int asked = -1;
    std::function<bool(NetworkMsg&)> act;
    std::function<void(LOCAL_MESSAGE, const void*)> local;
};

class Pump : public Line {
protected:
    Pump() {
        // The string is shared by all tests of the file, so each has to start with an empty one.
        heard.clear();
        connect();
    }
    void push(uint32_t id) {
        None nothing;
        server->push(id, wire::field(nothing));
        settle();
    }
};

constexpr LocalMessage<> plain{9000901};
constexpr LocalMessage<const std::string&> text{9000902};

}    // namespace

TEST_F(Pump, OffersByStandingAndTheNewestFirst) {
    // Made in another order than they hear: first the Shown ones from the newest back, then Kept,
    // then Last. Leaving hears nothing.
    Screen last("last", Standing::Last), first("first"), second("second");
    Screen kept("kept", Standing::Kept), leaving("leaving", Standing::Leaving);
    push(83);
    EXPECT_EQ(heard, "model second first kept last ");

    heard.clear();
    // The gate holds messages back from the model only; the screens still hear them.
    pump.hooks.gate = [](const NetworkMsg&) { return false; };
    push(83);
    EXPECT_EQ(heard, "second first kept last ");
    pump.hooks.gate = {};

    heard.clear();
    second.act = [](NetworkMsg&) { return true; };
    push(83);
    EXPECT_EQ(heard, "model second ");
    // Local messages go to the Shown and Last screens, not to Kept or Leaving. Nobody can take one
    // away from the others, so first and last hear it although second takes network messages.
    broadcast(plain);
    EXPECT_EQ(heard, "model second second:9000901 first:9000901 last:9000901 ");
}

TEST_F(Pump, ComplainsOfAMessageThatNobodyTakes) {
    pump.hooks.gate = [](const NetworkMsg&) { return false; };
    push(84);    // before the player is known
    pump.hooks.gate = {};
    // No screen exists here, but the model has a row for 83, which is enough for the message to
    // count as taken.
    push(83);
    EXPECT_FALSE(log.has("Escaped"));
    push(84);
    EXPECT_TRUE(log.has("update : Messsage Escaped : 84 !!!"));
}

TEST_F(Pump, BringsRepliesToWhoAskedWithWhatWasSent) {
    server->answer([](const Question& q, server::Answer& a) {
        // Question 2 stays without an answer, for the case of the lost reply below.
        if (q.number != 2) a.reply(Reply{q.number * 10});
    });
    Screen older("older"), newer("newer"), main("main", Standing::Last);
    older.act = newer.act = [](NetworkMsg&) { return true; };
    std::string hooks;
    pump.hooks.playerWaits = [&] { hooks += "waits "; };
    pump.hooks.replied = [&](const Awaited& a) { hooks += a.wait ? "over " : "replied "; };

    EXPECT_TRUE(older.request(Question{1}, {.wait = true, .once = true}));
    // With once, a second request is refused while reply 82 is due. The hooks confirm it:
    // playerWaits is called a single time.
    EXPECT_FALSE(older.request(Question{9}, {.wait = true, .once = true}));    // due already
    settle();
    // The reply goes to older, who asked, although newer would be offered it first by age.
    EXPECT_EQ(heard, "model:10/1 older ");
    EXPECT_EQ(older.asked, 1);
    EXPECT_EQ(hooks, "waits over ");

    heard.clear();
    EXPECT_TRUE(main.request(Question{3}));    // what the main scene asks, a screen may still take
    settle();
    EXPECT_EQ(heard, "model:30/3 newer ");

    server->hold(81);
    EXPECT_TRUE(older.request(Question{5}));
    settle();
    // Only time that passes in frames counts towards giving up a reply. A minute without frames
    // must not drop question 5, whereas the 10.1 s stepped further down do drop question 2.
    log.skippedMs += 60000;    // in the background, without frames
    EXPECT_TRUE(pump.awaited.isDue(82));
    server->release();
    settle();
    EXPECT_EQ(older.asked, 5);

    // A reply that never comes must not shift the next pair.
    EXPECT_TRUE(older.request(Question{2}));
    settle();
    stage::director().step(10.1f);
    // If question 2 were still due, once would refuse this request, and otherwise reply 40 would
    // be paired with 2 instead of 4.
    EXPECT_TRUE(older.request(Question{4}, {.once = true}));
    settle();
    EXPECT_EQ(older.asked, 4);

    server->push(Reply{5});    // nobody asked
    settle();
    EXPECT_EQ(newer.asked, 0);
}

TEST_F(Pump, LetsHandlersDoAnythingInsideADelivery) {
    server->answer([](const Question&, server::Answer&) {});
    std::vector<Ref<Screen>> screens;
    for (int i = 0; i < 40; ++i) screens.push_back(make<Screen>(format("%d", i)));
    // Screen 39 is the newest and hears the message first. It needs self because screens[39] is
    // emptied below while the call still uses the object.
    screens[39]->act = [&, self = screens[39].get()](NetworkMsg&) {
        screens[38] = nullptr;                     // another one
        screens.push_back(make<Screen>("new"));    // hears the next message
        for (int i = 0; i < 100; ++i) screens.push_back(make<Screen>("n"));
        // Keeps the 39 places that matter, its own and "new" at index 40, and destroys the hundred
        // others while the delivery is running.
        screens.resize(41);
        broadcast(plain);
        screens[37]->detachLater();
        screens[37] = nullptr;    // stays until the next frame
        screens[36]->detachLater();
        screens[36]->detach();    // takes it back
        // Attached again, it counts as a newcomer: it hears the broadcasts from now on, but not
        // the message being delivered. That is why 36 is missing between 37 and 35 below.
        screens[36]->attach();
        screens[39] = nullptr;    // itself: lives to the end of this call
        heard += self->name + "! ";
        return false;
    };
    screens[35]->act = [&](NetworkMsg&) {
        // Asks, closes the line and destroys the screens, all within one call. Nobody after 35 may
        // be offered the message, so the order ends with it.
        screens[35]->request(Question{1});
        ClientNetwork::disconnectServer(SOCKET_GAME);
        screens.clear();
        return false;
    };
    push(83);
    EXPECT_TRUE(heard.starts_with("model 39 new:9000901 39:9000901 37:9000901 36:9000901 ")) << heard;
    EXPECT_TRUE(heard.ends_with(" 0:9000901 39! 37 35 ")) << heard;
    pump.update(0);    // who asked to leave later has left
    heard.clear();
    broadcast(plain);
    EXPECT_EQ(heard, "");
}

TEST_F(Pump, DeliversWhatAnyThreadPushed) {
    Screen screen("s"), kept("kept", Standing::Kept);
    std::string got;
    screen.local = [&](LOCAL_MESSAGE id, const void* payload) {
        if (id != text.id) return;
        got += payloadOf(text, payload);
        // The fixture has a push() of its own, hence the "::". The text grows from 3 to 6 to 12
        // characters; at 12 nothing more is pushed, and one step has delivered all three.
        if (got.size() < 10) ::push(text, got);    // in the same frame step
    };
    std::thread([] { ::push(text, std::string("abc")); }).join();
    EXPECT_EQ(got, "");
    stage::director().step(0.02f);
    EXPECT_EQ(got, "abcabcabcabc");
    EXPECT_EQ(heard.find("kept"), std::string::npos);
}

// However fast the server sends, the frame step ends, and the queue has one.
TEST_F(Pump, IsNotStoppedByAFlood) {
    Screen screen("s");
    int heardCount = 0;
    screen.act = [&](NetworkMsg&) {
        // The first nine calls each bring one more message and wait until it is queued; the tenth
        // ends the chain. A step that went on until the queue was empty would hear all ten, but
        // the first update may hear only one.
        if (++heardCount > 9) return true;
        const size_t waiting = ClientNetwork::queued();
        None nothing;
        server->push(83, wire::field(nothing));
        while (ClientNetwork::queued() == waiting) std::this_thread::yield();
        return true;
    };
    None nothing;
    server->push(83, wire::field(nothing));
    while (ClientNetwork::queued() == 0) std::this_thread::yield();
    pump.update(0);
    EXPECT_EQ(heardCount, 1);

    EXPECT_TRUE(until([&] { return heardCount == 10; }));
    log.least = Level::Error;
    constexpr int many = 40000;
    std::string messages;
    // A whole frame without a body: length 8, then id 0x53, which is 83.
    for (int i = 0; i < many; ++i) messages += std::string("\x8\0\0\0\x53\0\0\0", 8);
    server->send(messages);
    // Nothing is taken out meanwhile, so the queue grows until two looks 5 ms apart find the same
    // number. It must stop below 20,000 of the 40,000, and the rest may come only as room is made,
    // with none lost.
    for (size_t before = 1, now = 0; now == 0 || now != before; std::this_thread::sleep_for(std::chrono::milliseconds(5)))
        before = std::exchange(now, ClientNetwork::queued());
    EXPECT_LT(ClientNetwork::queued(), many / 2);
    EXPECT_TRUE(until([&] { return heardCount == 10 + many; }));
}

TEST_F(Pump, CutsALineThatNoLongerAnswersPings) {
    Screen screen("s");
    int unhandled = 0;
    pump.hooks.closedUnhandled = [&](SOCKET_TAG) { ++unhandled; };
    pump.update(60);    // no login, no ping
    EXPECT_EQ(ClientNetwork::traffic(SOCKET_GAME).sent, 0u);

    const auto login = [&] {
        // A successful login starts the heartbeat; the 60 s before it brought no ping.
        server->push(STRUCT_NS_LOGIN_VALIDATE{true});
        settle();
    };
    login();
    // Exactly 25 s is not yet enough for a ping; the next 0.1 s is what sends it.
    pump.update(25);
    EXPECT_EQ(ClientNetwork::traffic(SOCKET_GAME).sent, 0u);
    pump.update(0.1f);
    settle();
    EXPECT_EQ(ClientNetwork::traffic(SOCKET_GAME).sent, 1u);
    server->setSilent(true);
    // This second ping gets no answer. When the next one would be due, the line is cut instead,
    // and since the screen has no act, the hook counts the end as unhandled.
    pump.update(25.1f);
    EXPECT_EQ(ClientNetwork::traffic(SOCKET_GAME).sent, 2u);
    heard.clear();
    pump.update(25.1f);
    EXPECT_EQ(heard, "s:closed ");
    EXPECT_EQ(unhandled, 1);

    server->setSilent(false);
    connect();
    pump.update(60);    // the old heartbeat has ended with its line
    login();
    // Closed by the game itself, so neither the hook nor another ping may follow, however much
    // time passes.
    ClientNetwork::disconnectServer(SOCKET_GAME);
    pump.update(60);
    connect();
    EXPECT_EQ(ClientNetwork::traffic(SOCKET_GAME).sent, 0u);
    EXPECT_EQ(unhandled, 1);
}
