// The pages of events that reward coming and inviting, with the widest dates, names and numbers that they can show.
#include "tests/Activity/Events.h"

#include "Classes/Core/role/RoleRechargeEvents.h"

namespace {

// Goes through the pages that reward coming and inviting, and has lookAt() judge each of them. The
// fixture names the events behind the pages, so that their entries are in the hubs. One test walks
// through the hubs by tapping entries, the other enters dialogs directly, so it doesn't depend on
// the way that leads to them. Both work from tables that pair a way in with the name of the page
// expected there.
struct WelcomeLooks : WidestEvents {
    WelcomeLooks() : WidestEvents({752026, 752027, 752029, 752032, 752036, 752042, 752043, 752052, 752055, 752066, 341}) {}
};

TEST_F(WelcomeLooks, PagesOfTheHubs) {
    const std::pair<const char*, const char*> pages[] = {
        {"qiandao", "Activity_month"},
        {"ContinuousLogin", "Activity_ContinuousLoginLayer"},
        {"ActivityChooseCCB.SendRedPacket", "Activity_RedPacket"},
        {"ActivityCode", "ActivationCodeSendPanel"},
        {"ActivityCodeAccept", "ActivationCodeSendPanel"},
        {"BirthdayGift", "Activity_BirthdayGift"},
        {"Share", "Activity_Share"},
        {"AllMalesReturn", "Activity_AllMalesReturn"},
    };
    toHub();
    for (const auto& [entry, page] : pages) {
        tap(entry);
        lookAt(page);
        // The last page stays open, because the tabs below belong to it. It has to remain the last
        // row of the table. Comparing with a string_view compares the text and not the pointers.
        if (page != std::string_view("Activity_AllMalesReturn")) tap(entry), play::wait(0.5f);    // back to the list
    }
    for (const char* tab : {"tabs2", "tabs3", "tabs4", "tabs5"}) {
        tap(tab);
        lookAt("Activity_AllMalesReturn");
    }
    toLimitedHub();
    tap("TotalLogin");
    lookAt("Activity_TotalDayMoney");
}

TEST_F(WelcomeLooks, Dialogs) {
    auto& envelopes = role<RoleRechargeEvents>().redEnvelope;
    // Written straight into the client's state before any dialog opens, so that the red envelope
    // dialogs find numbers of full width there.
    envelopes.totalSent = envelopes.totalOpened = 999, envelopes.totalGold = 99999;
    // Lambdas without captures convert to plain function pointers, so a row can't use a local
    // variable of the test. Some names stand more than once, as the same dialog looks different
    // with other arguments.
    const std::pair<const char*, void (*)()> dialogs[] = {
        {"BirthdayLayer", [] { mainScene().enterZhouNianQing(); }},
        {"Activity_SuperWeek", [] { mainScene().enterSongWeekLayer_Card(); }},
        {"ContinuousLoginLayer", [] { mainScene().enter7DayLayer(); }},
        {"ContinuousLoginLayerPreview", [] { mainScene().enterContinuousLoginLayerPreview(1002); }},
        {"ContinuousLoginLayerPreview", [] { mainScene().enterContinuousLoginLayerPreview(1011); }},
        {"Activity_month_advanced", [] { mainScene().enterActivity_month_advanced(); }},
        {"Activity_RedPacket_Open", [] { mainScene().enterRedEnvelopeOpen(); }},
        {"Activity_RedPacket_Log", [] { mainScene().enterRedEnvelopeLog(true); }},
        {"Activity_RedPacket_Send", [] { mainScene().enterRedEnvelopeSend(1, "GONGSUN ZHAO"); }},
        {"ShareLayer", [] { mainScene().enterRedEnvelopeShare(true); }},
        {"ShareLayer", [] { mainScene().enterRedEnvelopeShare(false); }},
        {"ShareLayer", [] { mainScene().enterOldPlayerShareUI(); }},
        {"ShareLayer", [] { mainScene().enterActivitionCodeShare("WWWWWWWW"); }},
        {"Activity_gratitudeComic", [] { mainScene().enterOldPlayerBackUI(); }},
        {"Activity_MonthHelp", [] { mainScene().openMonthHelp(); }},
        {"Activity_BirthdayGiftHelp", [] { mainScene().enterBirthHelp(); }},
        {"Activity_RedPacket_Help", [] { mainScene().enterRedEnvelopeHelp(); }},
        {"Activity_AllMalesReturnHelp", [] { mainScene().enterActivity_AllMalesReturnHelp(); }},
        {"ActivationCodeHelp", [] { mainScene().enterActivitionCodeHelp(true); }},
    };
    for (const auto& [name, open] : dialogs) {
        // Every dialog starts from the main page. ShareLayer comes four times in a row, and one
        // left open could be taken for the next.
        mainScene().enterMainPage(false, true);
        open();
        lookAt(name);
    }
}

}    // namespace
