// A model in a sandbox, as our server uses it beside the game's.
#include "base/Sandbox.h"
#include "Classes/Core/net/MessageHandlerInterface.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/Core/role/RoleState.h"
#include "Classes/public/AccountData.h"
#include "Classes/public/FunctionInterface.h"
#include "base/Dice.h"
#include "base/UserDefaults.h"
#include "tests/model/Model.h"

#include <thread>

namespace {

// The account, the clock offset and the stored setting are global, so they are put back here;
// otherwise this test's numbers would be left for the next one.
struct Sandboxes : Model {
    ~Sandboxes() override {
        AccountData::reset();
        TimeOffSetManager::s_ServerClientTimeOffset = 0;
        userDefaults().remove("sandbox");
    }

    // Puts n into six places of different kinds. The name becomes n letters long, so that its size
    // reads back as n.
    static void setAll(int n) {
        Role::self()->SetRoleValue(RV_LEVEL, n);
        role<RoleEvents>().openServerTime = n;
        AccountData::s_iRoleID = n;
        AccountData::s_strRoleName = std::string(size_t(n), 'x');
        userDefaults().setInt("sandbox", n);
        TimeOffSetManager::s_ServerClientTimeOffset = n;
    }
    // Reads the six back in the order of setAll. The offset shows as server time less local time,
    // so an untouched state gives 0.
    static std::string all() {
        return format("%d %d %d %d %d %d", Role::self()->GetRoleValue(RV_LEVEL), role<RoleEvents>().openServerTime,
                      AccountData::s_iRoleID, AccountData::s_strRoleName->size(), userDefaults().getInt("sandbox"),
                      TimeOffSetManager::getServerUTCSecond() - nowSeconds());
    }
};

}    // namespace

TEST_F(Sandboxes, BelongToTheirThreadWhileTheyLive) {
    setAll(1);
    {
        const Sandbox outer;
        EXPECT_EQ(all(), "0 0 0 0 0 0");
        setAll(2);
        {
            const Sandbox inner;
            EXPECT_EQ(all(), "0 0 0 0 0 0");
            setAll(3);
            // Deletes the role while the inner sandbox is in force. The level of 2 expected
            // afterwards shows that the outer one's role is another object.
            Role::delSelf();
        }
        EXPECT_EQ(all(), "2 2 2 2 2 2");
        // A new thread sees the numbers from before both sandboxes. Joining at once makes it look
        // while the outer one still lives.
        std::jthread([] { EXPECT_EQ(all(), "1 1 1 1 1 1"); }).join();
    }
    EXPECT_EQ(all(), "1 1 1 1 1 1");
}

TEST_F(Sandboxes, TellTheGameNothing) {
    struct Listener : MessageHandlerInterface {
        void onLocalMessage(LOCAL_MESSAGE, const void*) override { ++heard; }
        int heard = 0;
    } listener;
    const auto speak = [] {
        broadcast(LocalMessage<>(1));
        game.refuse("NO");
    };
    {
        const Sandbox apart;
        speak();
    }
    // Neither count can fall below 0, so a sum of 0 means that both stayed silent.
    EXPECT_EQ(listener.heard + toasts.size(), 0u);
    speak();
    EXPECT_EQ(listener.heard + toasts.size(), 2u);
}

TEST_F(Sandboxes, RulesDrawFromTheDiceInUse) {
    device.draws = {7};
    Dice dice(5), same(5);
    {
        // Two dice with seed 5 draw alike, so the second foretells what the first gives while it
        // is in use. After the block, the 7 laid out for the device comes.
        const Dice::Use use(dice);
        EXPECT_EQ(FunctionInterface::getRand(1000000), same.below(1000000));
    }
    EXPECT_EQ(FunctionInterface::getRand(1000000), 7);
}
