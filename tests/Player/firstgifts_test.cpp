// The gifts for seven days, and for a real name.
#include "tests/Shop/Shopping.h"

#include "Classes/Core/role/RoleEquipment.h"
#include "protocol/MessageId.h"
#include "protocol/profile.h"
#include "tests/Hands.h"

namespace {

// Plays the gifts of the first days and the thanks for a real name by taps and typing, while
// orders let days pass or confirm the name. What the screen shows is set against what the role
// holds. The page of days closes when a gift is paid, so it is opened anew before its marks are
// read again.
struct FirstGifts : Shopping {
    static void openDays() {
        mainScene().enter7DayLogin();
        play::wait(0.5f);
    }
    // Looks for the mark with each day's number behind it: "x......" means that day 1 alone has
    // it.
    static std::string days(const char* mark) {
        std::string all;
        for (int day = 1; day <= 7; ++day) all += shown(format("%s%d", mark, day)) ? 'x' : '.';
        return all;
    }
};

TEST_F(FirstGifts, EachOfSevenDaysPaysOnce) {
    constexpr int steamedBun = 98;
    openDays();
    EXPECT_EQ(days("gaoliang"), "x......");
    EXPECT_EQ(days("yilingqu"), ".......");
    const int before = ingots();
    // Two taps may pay only once: 30 more, not 60.
    play::tapTwice("7DayLoginLayer.lingqu");
    play::wait(1);
    EXPECT_EQ(ingots(), before + 30);
    EXPECT_TRUE(shown("GameMainLayer") && !shown("gaoliang1"));

    openDays();
    EXPECT_EQ(days("gaoliang") + days("yilingqu"), "..............") << "nothing waits";
    play::tap(stage::Point{320, 40});    // outside
    play::wait(1);
    EXPECT_TRUE(shown("GameMainLayer") && !shown("nodeGameCenter"));

    // Two days pass, yet day 2 alone is marked as ready, not day 3 as well.
    order("skip 1d");
    order("skip 1d");
    openDays();
    EXPECT_EQ(days("gaoliang"), ".x.....");
    EXPECT_EQ(days("yilingqu"), "x......");
    const auto buns = held(steamedBun);
    tap("lingqu");
    play::wait(1);
    EXPECT_EQ(held(steamedBun), buns + 3);
}

TEST_F(FirstGifts, ARealNameIsThankedForOnce) {
    const int before = ingots();
    mainScene().request(STRUCT_NCS_ROLE_ACCREDITATION_GET{0, 2});
    EXPECT_FALSE(takeGifts()) << "he hasn't passed";
    order("identify");
    play::wait(0.5f);
    EXPECT_TRUE(shown("GetGray") && !shown("AccreditationBtn"));
    play::tapTwice("GetGray");
    EXPECT_TRUE(takeGifts());
    EXPECT_EQ(ingots(), before + 500);
    // The same request as at the start: then the name hadn't passed, now the gift is already
    // taken.
    mainScene().request(STRUCT_NCS_ROLE_ACCREDITATION_GET{0, 2});
    EXPECT_FALSE(takeGifts());
    EXPECT_EQ(role<RoleEquipment>().accreditation, 2);
}

TEST_F(FirstGifts, TheFormChecksWhatIsTyped) {
    mainScene().OpenAccreditation(0);
    play::wait(0.5f);
    tap("AccreditationBtn");
    play::wait(0.5f);
    tap("CreatU");
    EXPECT_TRUE(says("Accreditation_NULL_NAME"));
    play::type("shurukuangName", "Zhao Yun");
    // A number stays if it has 17 digits and then a digit or an X of either case. The first and
    // third differ only in their last place and both stay, so no check digit is reckoned. The
    // others are too short, have a letter inside, end in Y or are too long.
    const struct {
        const char* number;
        bool stays;
    } cases[] = {{"11010519491231002X", true},  {"11010519491231002x", true},  {"110105194912310021", true},
                 {"11010519491231002", false},  {"1101A5194912310021", false}, {"11010519491231002Y", false},
                 {"1101051949123100211", false}};
    for (const auto& c : cases) {
        play::type("shurukuangName2", c.number);
        EXPECT_EQ(says("Accreditation_NUM_ERR"), !c.stays) << c.number;
        tap("CreatU");
        EXPECT_EQ(says("Accreditation_NULL_NUM"), !c.stays) << c.number;
        play::wait(4);    // until the notices have gone
    }

    const auto answer = [&](int result, int state) {
        STRUCT_NCS_ROLE_ACCREDITATION_PASS_RESPONSE verdict{result, state};
        server().push(MessageId::RealNameCheck, wire::field(verdict));
        play::wait(0.5f);
    };
    // A result of 5 leaves the form open under a notice; 0 with state 1 closes it and offers the
    // gift.
    answer(5, 0);
    EXPECT_TRUE(says("Accreditation_Pass_ALREADY") && shown("AccreditationTips"));
    answer(0, 1);
    EXPECT_TRUE(!shown("AccreditationTips") && shown("GetGray"));
}

}    // namespace
