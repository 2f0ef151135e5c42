// Tests of events and offers: a player of level 60 on a new device, and the ways to the hubs.
#pragma once

#include "Classes/GameMain/scene/messages/Activity.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/public/names/HubEntry.h"
#include "base/UserDefaults.h"
#include "tests/Hands.h"
#include "tests/Shop/Shopping.h"

class Events : public Shopping {
protected:
    static constexpr int fund = 729005, valueCard = 729006, double30 = 729007, double50 = 729017, double100 = 729018,
                         rebate = 729013, dailyRebate = 729079, rechargeDays = 729061, skyGifts = 729047, goldPalace = 252;
    static constexpr int pay6 = 5, pay30 = 8, pay98 = 6;    // kinds of recharge
    static constexpr int purpleToken = 133, greenToken = 10;

    Events() {
        userDefaults() = {};
        logInAgain();
    }

    void open(int event) { order(format("event open %d", event)); }
    void close(int event) { order(format("event close %d", event)); }
    void recharge(int kind) {
        order(format("pay %d", kind));
        settle();
    }
    void logInAgain(const char* account = "comrade") {
        mainScene().dealLoginOut();
        Role::delSelf();
        enter(account);
    }

    static void toHub() { mainScene().enterActivityLayer(), play::wait(1); }
    static void toLimitedHub() { mainScene().enterActivityLayer_limit(), play::wait(1); }
    // From the city, as a hub shows the entry at which it was left.
    static void toEntry(void (*hub)(), const char* entry) {
        mainScene().enterMainPage();
        play::wait(0.5f);
        hub();
        tap(entry);
        play::wait(0.5f);
    }
    static void choose(ActivityChooseCCB_Type entry) { broadcast(hubEntryChosen, entry), play::wait(0.1f); }

    // He closes what shows a gift, and the new VIP level that may follow it.
    static bool gotAGift() {
        const bool got = takeGifts();
        if (shown("Mall_VIPLevelUP")) dismiss(play::find("Mall_VIPLevelUP")), play::wait(0.5f);
        return got;
    }
    static void settle() { gotAGift(); }
    static void confirm() { play::wait(0.5f), tap("OKButton"), play::wait(0.5f); }

    static int count(const play::Target& target) {
        int found = 0;
        try {
            while (true) play::find(target, found + 1), ++found;
        } catch (const play::Trouble&) {
            return found;
        }
    }

    // Nothing in it may be cut, too small, or under something else.
    static void lookAt(const char* screen, float settled = 1) {
        play::wait(settled);
        ASSERT_TRUE(shown(screen)) << screen;
        EXPECT_EQ(play::misplaced(play::find(screen)), "") << screen;
    }
    template<class R> void tell(const R& record) { server().push(record), play::wait(0.1f); }
};

// Events whose pages shall hold the widest texts: from December to January, for a rich player.
class WidestEvents : public Events {
protected:
    explicit WidestEvents(std::initializer_list<int> events) {
        order("skip 352d");
        logInAgain("veteran");
        setValue(RV_YUANBAO, 99999999);
        for (const int event : events) order(format("event open %d 30d", event));
        settle();
    }
};
