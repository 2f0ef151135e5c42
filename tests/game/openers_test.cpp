// Every request, opener, getter and forwarder can be called with whatever comes: here with nothing.
#include "tests/Game.h"

#include "Classes/GameMain/scene/openers/Records.h"
#include "Classes/public/StaticData/Elements.h"
#include "Classes/public/StaticData/SettingTables.h"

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
