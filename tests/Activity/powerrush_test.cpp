// Heroes and divine weapons whose rewards come over three days.
#include "tests/Activity/Events.h"

#include "protocol/powersurge.h"

namespace {

// Follows offers that are paid for once and then hand out their reward in three daily parts. Two
// heroes' events are open from the start and share a button and a page, with a tab for each. The
// tests pay, take a part, move the clock by a day or close the event, and check what the page, the
// bag and the mail then hold.
struct PowerRush : Events {
    static constexpr int maChao = 751069, dianWei = 751082, halberd = 751080;
    static constexpr int dianWeiHimself = 25023;

    PowerRush() { open(maChao), open(dianWei); }

    static void openPage() {
        tap("ForceUpHeroBtn");
        play::wait(0.5f);
    }
    bool taken() {
        tap("get_btn");
        // The answer is kept first, because a new hero may then cover the page and has to be
        // tapped away before the test goes on.
        const bool got = gotAGift();
        if (play::reads("Tap to go on")) play::tap(stage::Point{320, 40});    // a new hero shows himself
        play::wait(0.5f);
        return got;
    }
};

TEST_F(PowerRush, PaysAPartOnEachOfThreeDays) {
    EXPECT_TRUE(shown("ForceUpBtn.Tip"));
    openPage();
    EXPECT_EQ(text("tag1_txt"), "¥98");
    EXPECT_EQ(text("tag2_txt"), "¥198");
    EXPECT_EQ(text("heroname_txt"), "Dian Wei");
    EXPECT_TRUE(shown("tips2") && !shown("tips1"));
    // The same button first pays and afterwards hands out the day's part, so the order of the taps
    // matters.
    tap("get_btn");
    settle();
    EXPECT_EQ(moneyTaken(), 98);
    EXPECT_TRUE(shown("tips1"));
    EXPECT_NE(server().order("pay 36"), "") << "once in a run";

    EXPECT_TRUE(taken());
    EXPECT_EQ(held(dianWeiHimself), 1);
    EXPECT_TRUE(shown("itemget_1") && !shown("itemget_2"));
    EXPECT_FALSE(taken());
    EXPECT_TRUE(says("FORCE_UP_GET_REWARD"));
    for (int day = 2; day <= 3; ++day) {
        order("skip 1d");
        EXPECT_TRUE(taken()) << day;
    }
    EXPECT_TRUE(shown("itemget_3") && !shown("get_btn"));
    tap("OnCloseBtnClick");
    play::wait(1);
    EXPECT_TRUE(shown("ForceUpBtn")) << "Ma Chao is left";
}

TEST_F(PowerRush, SendsWhatIsPaidWhenItEnds) {
    openPage();
    tap("tag2");
    EXPECT_EQ(text("heroname_txt"), "Ma Chao");
    tap("get_btn");
    settle();
    EXPECT_EQ(moneyTaken(), 198);
    EXPECT_TRUE(taken());
    const size_t mails = Role::self()->mails.size();
    // Nothing was paid for Dian Wei, so his end sends no mail. The one counted below is for the
    // two parts of Ma Chao's that are left.
    close(dianWei);
    play::wait(1);
    EXPECT_EQ(text("heroname_txt"), "Ma Chao") << "his tab is the only one now";
    EXPECT_FALSE(shown("tag2"));
    close(maChao);
    play::wait(2);
    EXPECT_EQ(Role::self()->mails.size(), mails + 1);
    EXPECT_FALSE(shown("Activity_ForceUp") || shown("ForceUpBtn"));
    EXPECT_TRUE(says("WALKMALL_CLOSED"));
    mainScene().request(STRUCT_NCS_ROLE_COMBAT_POWER_SOARED_GET{0, maChao});
    EXPECT_FALSE(gotAGift());

    open(maChao);
    play::wait(1);
    EXPECT_TRUE(shown("ForceUpBtn"));
    openPage();
    EXPECT_FALSE(shown("itemget_1")) << "a new run";
}

TEST_F(PowerRush, WeaponsHaveAButtonOfTheirOwn) {
    EXPECT_FALSE(shown("ForceUpWeaponBtn"));
    open(halberd);
    play::wait(1);
    tap("ForceUpBladeBtn");
    play::wait(0.5f);
    EXPECT_EQ(text("spWeaponName"), "Sky Piercer");
    EXPECT_EQ(text("spHeroName"), "Lu Bu");
    // Neither 0 nor -1 is an event, and the other two are open but not paid for.
    for (const int refused : {0, -1, halberd, maChao}) {
        mainScene().request(STRUCT_NCS_ROLE_COMBAT_POWER_SOARED_GET{0, refused});
        EXPECT_FALSE(gotAGift()) << refused;
    }
}

}    // namespace
