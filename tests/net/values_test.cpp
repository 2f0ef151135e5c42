/*
 * Checks the small helpers of the net code by their values alone, without a server or a
 * connection. The time test replaces the machine's clock with one set by hand, so offsets, hours
 * and weekdays come out exactly. Server time and server list live in static members, which the
 * tests set themselves and clear at the end.
 */
#include "Classes/Core/net/Encryptor.h"
#include "Classes/Core/net/Servers.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "base/Machine.h"

#include <gtest/gtest.h>
#include <climits>

namespace {

struct Clock : Machine {
    // Puts itself in place of the current machine and remembers that one, which the destructor
    // brings back.
    Machine* before = std::exchange(machine, this);
    ~Clock() override { machine = before; }
    int64_t microseconds() override { return second * 1000000; }
    bool local(int64_t s, std::tm& out) override {
        const time_t t = s;
        gmtime_r(&t, &out);
        return convertible;
    }
    int64_t second = 0;
    bool convertible = true;
};

}    // namespace

TEST(ServerTime, KeepsTheLargestOffsetItHasLearned) {
    Clock clock;
    TimeOffSetManager::s_ServerClientTimeOffset = 0;
    clock.second = 900;
    EXPECT_EQ(TimeOffSetManager::getServerUTCSecond(), 900);
    TimeOffSetManager::ProofTime(1000);
    // 1000 at 900 gave an offset of 100. 1050 at 1000 gives only 50 and is ignored, hence 1100;
    // 1200 then raises it to 200.
    clock.second = 1000;
    TimeOffSetManager::ProofTime(1050);
    EXPECT_EQ(TimeOffSetManager::getServerUTCSecond(), 1100);
    TimeOffSetManager::ProofTime(1200);
    EXPECT_EQ(TimeOffSetManager::getServerUTCSecond(), 1200);

    clock.second = 4 * 86400 + 3 * 3600 - 200;    // 1970-01-05, a Monday, 3 o'clock by the server
    EXPECT_EQ(TimeOffSetManager::getHour(), 3);
    EXPECT_EQ(TimeOffSetManager::getWeekday(), 1);
    clock.convertible = false;
    EXPECT_EQ(TimeOffSetManager::getHour(), 0);
    EXPECT_EQ(TimeOffSetManager::getWeekday(), 0);

    TimeOffSetManager::ProofTime(INT32_MAX);    // what is added to it must still fit
    EXPECT_LT(TimeOffSetManager::getServerUTCSecond(), INT32_MAX - 300 * 86400);
    TimeOffSetManager::s_ServerClientTimeOffset = 0;
}

TEST(MaskedValue, ReadsPlainAndLiesMasked) {
    EncryptorType<int> a(12345), b = a;
    // 12345 is 0x3039, stored lowest byte first as 39 30. These two bytes must not appear side by
    // side.
    EXPECT_EQ(std::string_view(reinterpret_cast<char*>(&a), sizeof a).find("\x39\x30"), std::string_view::npos);
    b = 7;
    b *= 1.5f;
    EXPECT_EQ(a.read(), 12345);
    // 7 * 1.5 is 10.5, cut to 10. The next product lies far below the range of int and stops at
    // INT_MIN.
    EXPECT_EQ(b.read(), 10);
    b *= -1e20f;
    EXPECT_EQ(b.read(), INT_MIN);
    EXPECT_EQ(EncryptorType<float>(2.5f).read(), 2.5f);
}

TEST(ServerList, FindsZonesAndTheChosenServer) {
    Servers::s_vecInfo = {{.zone = 3}, {.zone = 5}, {.zone = 5}};
    // Two servers share zone 5, and the first one's index is returned.
    EXPECT_EQ(Servers::getServerIndexByZone("5"), 1);
    EXPECT_EQ(Servers::getServerIndexByZone("7"), -1);
    EXPECT_EQ(Servers::getServerIndexByZone("none"), -1);
    Servers::s_iCurrentIndex = 2;
    EXPECT_EQ(Servers::getCurrentServer(), &Servers::s_vecInfo[2]);
    // One past the last index and one below the first.
    for (const int index : {3, -1}) {
        Servers::s_iCurrentIndex = index;
        EXPECT_EQ(Servers::getCurrentServer(), nullptr);
    }
    Servers::clear();
}
