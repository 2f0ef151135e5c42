// A tap on somebody in the city's streets, as far as our server.
#include "tests/Game.h"

#include "Classes/Core/role/RoleDrawEvents.h"
#include "Classes/Core/role/RoleGuild.h"
#include "Classes/NS_Library/ObjectMaker.h"
#include "Classes/NS_Library/People.h"

// Each person is built from a description like those of the streets and then spoken to directly.
// The waiting layer appears at once if a question went out, and is gone 0.2 seconds later only if
// the server answered.
TEST_F(Game, PeopleInTheStreetsAskTheServer) {
    role<RoleGuild>().guild.common.guildId = 7;
    for (const char* name : {"TreasureMapTanHao", "wumingshangren", "shenmishangren"}) {
        NS::ObjectCD cd{.type = "Npc", .items = {{"name", name}, {"say", ""}, {"tanhao", "0"}}};
        auto* who = dynamic_cast<NS::Npc*>(NS::ObjectMaker::createObject(cd));
        ASSERT_TRUE(who);
        who->sayHi();
        EXPECT_TRUE(mainScene().isWaittingLayerOn()) << name;
        play::wait(0.2f);
        EXPECT_FALSE(mainScene().isWaittingLayerOn()) << name;
    }
}
