// Every request, opener, getter and forwarder can be called with whatever comes: here with nothing.
#include "tests/Game.h"

#include "Classes/public/StaticData/Elements.h"
#include "Classes/public/StaticData/SettingTables.h"
#include "protocol/arena.h"
#include "protocol/bag.h"
#include "protocol/bookhole.h"
#include "protocol/brotherhood.h"
#include "protocol/championship.h"
#include "protocol/citywar.h"
#include "protocol/citywarcamp.h"
#include "protocol/citywarmap.h"
#include "protocol/citywarreport.h"
#include "protocol/contest.h"
#include "protocol/crossladder.h"
#include "protocol/crossmelee.h"
#include "protocol/crossscore.h"
#include "protocol/demongod.h"
#include "protocol/divination.h"
#include "protocol/equipment.h"
#include "protocol/exchange.h"
#include "protocol/fight.h"
#include "protocol/finalladder.h"
#include "protocol/gift.h"
#include "protocol/godking.h"
#include "protocol/guessing.h"
#include "protocol/guild.h"
#include "protocol/guildcampaign.h"
#include "protocol/guildfight.h"
#include "protocol/guildmall.h"
#include "protocol/handbook.h"
#include "protocol/heropoints.h"
#include "protocol/limitedevents.h"
#include "protocol/luckywheel.h"
#include "protocol/mail.h"
#include "protocol/mallsale.h"
#include "protocol/master.h"
#include "protocol/mining.h"
#include "protocol/mount.h"
#include "protocol/playerdetails.h"
#include "protocol/rankfight.h"
#include "protocol/redenvelope.h"
#include "protocol/reward.h"
#include "protocol/rolestate.h"
#include "protocol/strongesttreasure.h"
#include "protocol/timehero.h"
#include "protocol/tournament.h"
#include "protocol/tower.h"
#include "protocol/towerrank.h"
#include "protocol/treasuremap.h"
#include "protocol/treasureraid.h"

#define CALL(...)
#include "generated/Calls.inc"    // their headers
#undef CALL

namespace {

template<class F> struct Member;
template<class R, class... A> struct Member<R(A...)> {
    static void call(R (GameMainScene::*f)(A...)) { (mainScene().*f)(std::remove_cvref_t<A>()...); }
};

}    // namespace

TEST_F(Game, EveryMemberOfTheMainSceneCanBeCalled) {
    expectError("");    // no table has a row for nothing
#define REQUEST(Result, name, ...) Member<Result(__VA_ARGS__)>::call(&GameMainScene::name);
#define OPENER REQUEST
#include "generated/Openers.inc"
    play::wait(1);
    EXPECT_EQ(log.take().find("doesn't go out under it"), std::string::npos);
    EXPECT_EQ(server().faults(), std::vector<std::string>());
}

// What rooms may call of each other is there: else this program wouldn't link.
TEST_F(Game, EveryCallBetweenRoomsIsDefined) {
#define CALL(name, parameters, ...)                         \
    {                                                       \
        auto(*call) parameters->__VA_ARGS__ = &calls::name; \
        EXPECT_TRUE(call) << #name;                         \
    }
#include "generated/Calls.inc"
}
