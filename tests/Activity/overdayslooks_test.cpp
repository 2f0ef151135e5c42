// The pages of events that set goals, with the widest dates, prices and counts that they can show.
#include "tests/Activity/Events.h"

#include "Classes/public/names/EventType.h"

namespace {

// Opens the pages and dialogs of goal events one after another and hands each to lookAt by its
// name. The fixture passes its base the ids of the events concerned. Orders push progress and
// counts to very large numbers before the pages that depend on them are opened.
struct OverDaysLooks : WidestEvents {
    OverDaysLooks() : WidestEvents({151, 364, 370, 371, 751004, 751019, 751065, 751069, 751080, 301}) {}
};

TEST_F(OverDaysLooks, FullPages) {
    for (int track = 0; track < 4; ++track) {
        mainScene().enterKaiFuQingDianInfoUI(track);
        lookAt("ActOpenInfoLayer");
    }
    mainScene().enterKaiFuQingDian();
    lookAt("ActOpenLayer");
    // The number has ten digits and still fits a signed 32-bit integer, which ends at 2147483647.
    for (const int task : {45111, 45117, 45121, 45700, 45707}) order(format("task %d 1999999999", task));
    mainScene().enterActicityMissionMain();
    lookAt("Activity_Mission");
    for (const char* tab : {"Task", "Tab_week", "Tab_final"}) {
        tap(tab);
        lookAt("Activity_Mission");
    }
    for (const ActivityType gifts : {EventType::HeroDevelopment, EventType::WeaponDevelopment}) {
        mainScene().enterActivity_GreatGift(gifts);
        lookAt("Activity_GreatGift");
    }
    mainScene().enterActivityHoliday();
    lookAt("Activity_Holiday");
}

TEST_F(OverDaysLooks, Dialogs) {
    order("give 751004 99999");
    order("task 45104 1999999999");
    // The lambdas capture nothing, which lets them turn into plain function pointers, so a new
    // entry has to reach whatever it needs from inside. A name may stand twice, as for the two
    // calls with 1 and 2.
    const std::pair<const char*, void (*)()> dialogs[] = {
        {"NationalDay", [] { mainScene().enterNationalDay(); }},
        {"StandardLayer", [] { mainScene().enterStandardLayer(); }},
        {"Activity_Mission_BuyStep", [] { mainScene().enterActicityMissionBuyLV(); }},
        {"Activity_Mission_UPStep", [] { mainScene().enterActicityMissionGiveGift(); }},
        {"Activity_Mission_LvUP", [] { mainScene().enterActivityMissionUpSuc(29); }},
        {"Activity_MissionHelp", [] { mainScene().enterActivityMissionHelp(); }},
        {"ActOpenHelpLayer", [] { mainScene().enterKaiFuQingDianHelpUI(); }},
        {"Activity_ForceUp", [] { mainScene().enterActivity_ForceUp(1); }},
        {"Activity_ForceUp", [] { mainScene().enterActivity_ForceUp(2); }},
        {"ActBigBannerLayer", [] { mainScene().enterActBigBannerLayer(13); }},
        {"7DayLoginLayer", [] { mainScene().enter7DayLogin(); }},
        {"Accreditation", [] { mainScene().OpenAccreditation(0); }},
        {"AccreditationTips", [] { mainScene().OpenAccreditationTips(); }},
    };
    for (const auto& [name, open] : dialogs) {
        // Each dialog starts from the main page, not from the dialog looked at before it.
        mainScene().enterMainPage(false, true);
        open();
        lookAt(name);
    }
}

}    // namespace
