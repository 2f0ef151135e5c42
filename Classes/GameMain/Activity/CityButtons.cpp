// The buttons of events in the city: where each leads, and what it counts down to.
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleBosses.h"
#include "Classes/Core/role/RoleChampionship.h"
#include "Classes/Core/role/RoleDrawEvents.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/Core/role/RoleHeroEvents.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/Core/role/RoleShops.h"
#include "Classes/Core/role/StoredMarks.h"
#include "Classes/GameMain/Activity/CityButton.h"
#include "Classes/GameMain/Activity/eventTexts.h"
#include "Classes/GameMain/kit/CitySigns.h"
#include "Classes/GameMain/kit/Dialogs/mall.h"
#include "Classes/GameMain/scene/calls/Activity.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/RingOfLight.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/AccountData.h"
#include "Classes/public/EventRules.h"
#include "Classes/public/FinalLadderRules.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/GodKingRules.h"
#include "Classes/public/HeroTrialRules.h"
#include "Classes/public/OfferRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/GoalEventTables.h"
#include "Classes/public/StepHeroRules.h"
#include "Classes/public/names/EventType.h"
#include "Classes/public/names/HubEntry.h"
#include "base/Lookup.h"
#include "base/UserDefaults.h"
#include "base/Whole.h"
#include "stage/Timeline.h"

using Scene = GameMainScene;
constexpr int day = 86400, week = 7 * day;

static int64_t serverTime() { return TimeOffSetManager::getServerUTCSecond(); }
// Negative once the time has passed. Callers that must not show less than zero clamp it
// themselves, as offerLeft() does.
static int until(int64_t time) { return toInt(double(time - serverTime())); }
static ActivityCommonInfo::Notice openEvent(ActivityType type) { return Role::self()->activities.getOpenActivityInfo(type); }

// The beginning is widened before the length is added, so that the sum is made in 64 bits.
static int untilEndOf(ActivityType type) {
    const ActivityCommonInfo::Notice event = openEvent(type);
    return until(int64_t(event.beginTime) + event.lengthSeconds);
}

// ================================================================ The first days

// Which week since the server opened it is, from 1, and the midnight at which it began.
static std::pair<int, int64_t> celebrationWeek() {
    // The call hands back its results through these two variables.
    int number = 0, begin = 0;
    RoleAssist::getKaiFuQingDianTime(role<RoleEvents>().openServerTime, number, begin);
    return {number, begin};
}

// There are three cases. While the function is closed, the text names the level that opens it. A
// negative openServerTime gives an empty text, so the label isn't touched. Otherwise the clock
// runs to the last second of the week, which is its beginning plus 604799.
static std::string celebrationLeft() {
    if (!functionOpen(Building::Celebration, nullptr))
        return textOf("KAIFUQINGDIAN_NEEDLV", FunctionInterface::getFunctionOpenLevel(Building::Celebration));
    return role<RoleEvents>().openServerTime < 0 ? "" : clockText(until(celebrationWeek().second + week - 1));
}
// The tap only asks for the data; no screen is opened here.
static void openCelebration() {
    if (functionOpen(Building::Celebration)) mainScene().request(STRUCT_NCS_ROLE_QINGDIAN_GET_DATA{}, {.wait = true});
}
// A kind holds the selector in the layout, what a tap does, and the text of the clock. Without the
// third part CityButton names no daojishi label and writes no text.
static constexpr ButtonKind celebrationButton{"zhenjiClick", openCelebration, celebrationLeft};
// The kind is a template argument taken by reference, so it has to be an object with static
// storage and not a temporary or a local one.
class Activity_ActOpen_btn : public CityButton<Activity_ActOpen_btn, celebrationButton> {};
SCREEN(Activity_ActOpen_btn)

static std::string stepHeroLeft() { return clockText(until(stepHero::endTime())); }
static void openStepHero() {
    role<RoleScreens>().seen.stepHero = true;
    mainScene().enterStepHeroGiftUI();
}
static constexpr ButtonKind stepHeroButton{"StepHeroClick", openStepHero, stepHeroLeft};
class Activity_StepHero_btn : public CityButton<Activity_StepHero_btn, stepHeroButton> {};
SCREEN(Activity_StepHero_btn)

static int registrationEnd() { return Role::self()->GetRoleValue(RV_REGISTRATION); }
// The tap leaves two marks: seen in the role's data, and a 1 in the user defaults. The second lies
// under the key that refresh() below reads to choose its timeline.
static void openRegistrationGift() {
    role<RoleScreens>().seen.heroines = true;
    userDefaults().setInt(Role::getZhuceJiangliKey(), 1);
    mainScene().enterActivityZhenJi();
}
static constexpr ButtonKind registrationButton{"zhenjiClick", openRegistrationGift};

// It rocks until it is opened, and again when its gift is due.
class Activity_zhenji_btn : public CityButton<Activity_zhenji_btn, registrationButton> {
public:
    static void describe(Spec& s) {
        // This describe() hides the one of CityButton, so it has to call it; otherwise the click
        // on zhenjiClick would not be tied.
        CityButton::describe(s);
        s.timelines("donghua", "moren");
    }

private:
    void refresh() override {
        const int rest = until(registrationEnd());
        clock->setVisible(rest > 0);
        Bg_cd->setVisible(rest > 0);
        // Without a registration time there is neither a text nor a timeline to choose, and the
        // clock is hidden already.
        if (registrationEnd() < 1) return;
        clock->setString(clockText(rest));
        // moren needs both time left and the stored mark. With 500 seconds left and no mark the
        // choice is donghua, after the tap it is moren, and at 0 seconds it is donghua again.
        const std::string timeline = rest > 0 && storedMark(Role::getZhuceJiangliKey, 0) != 0 ? "moren" : "donghua";
        // refresh() comes once a second, so the timeline is run only when its name changes;
        // otherwise it would start anew each second. The empty name at the beginning makes the
        // first choice count as a change.
        if (std::exchange(timeline_, timeline) != timeline && stage::timelineOf(this)) stage::timelineOf(this)->run(timeline);
    }

    std::string timeline_;
    // The kind has no timeLeft, so CityButton binds no label. refresh() writes this one itself,
    // because it also has to hide it.
    Bound<Label> clock{*this, "daojishi"};
    BIND(Node, Bg_cd)
};
SCREEN(Activity_zhenji_btn)

// ================================================================ Offers

static std::string offerLeft(int64_t end) { return clockText(std::max(until(end), 0)); }

// A lambda without captures turns into the plain function pointer that ButtonKind holds. It asks
// for the end at each tick, so a changed end shows at the next one, and offerLeft() stops the
// clock at 0.
static constexpr ButtonKind monthCardButton{"superMonthClick", opens<&Scene::enterActivity_SuperMonthNew>,
                                            [] { return offerLeft(monthCardOfferEnd()); }};
class Activity_superMonth_btn : public CityButton<Activity_superMonth_btn, monthCardButton> {};
SCREEN(Activity_superMonth_btn)

static constexpr ButtonKind lifeCardButton{"superKindClick", opens<&Scene::enterActivity_SuperKind>,
                                           [] { return offerLeft(lifeCardOfferEnd()); }};
class Activity_superKind_btn : public CityButton<Activity_superKind_btn, lifeCardButton> {};
SCREEN(Activity_superKind_btn)

static std::string rebateLeft() {
    // While the event is closed the text is empty, so the tick doesn't count from an event that
    // isn't running.
    return openEvent(EventType::DailyRebate).open ? clockText(std::max(untilEndOf(EventType::DailyRebate), 0)) : "";
}
// The tap leads into the limited hub at this entry instead of to a screen of its own.
static constexpr ButtonKind rebateButton{"AmassRechargeClick",
                                         [] { openLimitedHubAt(HubEntry::DailyRebate, EventType::DailyRebate); }, rebateLeft};
class Activity_AmassRecharge_btn : public CityButton<Activity_AmassRecharge_btn, rebateButton> {};
SCREEN(Activity_AmassRecharge_btn)

// ================================================================ Holidays and games

static constexpr ButtonKind carnivalButton{"ActHolidayBtnClick", opens<&Scene::enterActivityHoliday>,
                                           [] { return clockText(untilEndOf(EventType::Carnival)); }};
class Activity_Holiday_btn : public CityButton<Activity_Holiday_btn, carnivalButton> {};
SCREEN(Activity_Holiday_btn)

static constexpr ButtonKind luckyRunButton{"OnLuckyRunClick", opens<&Scene::enterLuckyRun>};
class Activity_LuckyRun_btn : public CityButton<Activity_LuckyRun_btn, luckyRunButton> {};
SCREEN(Activity_LuckyRun_btn)

static constexpr ButtonKind strawBoatsButton{"OnLuckyRunClick",
                                             [] { openLimitedHubAt(HubEntry::StrawBoats, EventType::StrawBoats); }};
class Activity_caochuan_btn : public CityButton<Activity_caochuan_btn, strawBoatsButton> {};
SCREEN(Activity_caochuan_btn)

static constexpr ButtonKind birthdayButton{"click", opens<&Scene::openZhouNianQing>};
class BirthdayBtn : public CityButton<BirthdayBtn, birthdayButton> {};
SCREEN(BirthdayBtn)

static std::string holidayWheelKey() { return format("Activity_HolidayRoll_%d", AccountData::s_iRoleID); }
// The mark is the beginning of the event, not a plain yes. An edition that begins at another time
// doesn't match it. The key holds the role's id, so roles on one device keep separate marks.
static void openHolidayWheel() {
    mainScene().enterHolidayRoll();
    userDefaults().setInt(holidayWheelKey(), openEvent(EventType::HolidayRoll).beginTime);
}
static constexpr ButtonKind holidayWheelButton{"OnHolidayRunClick", openHolidayWheel};
class Activity_HolidayRoll_btn : public CityButton<Activity_HolidayRoll_btn, holidayWheelButton> {};
SCREEN(Activity_HolidayRoll_btn)

static const CitySigns signs{
    {.node = "HolidayRollBtn",
     .shown = [] { return Role::self()->activities.checkActivityOpenByType(EventType::HolidayRoll); },
     .waits = [] { return isNewEvent(holidayWheelKey, EventType::HolidayRoll) || role<RoleDrawEvents>().holidayWheelDot; },
     .isRed = [] { return !isNewEvent(holidayWheelKey, EventType::HolidayRoll); }}};

// Here too the beginning of the event serves as the mark, and it is written before the screen
// opens.
static void openLoveGod() {
    userDefaults().setInt(Role::getActLoveGodStr(), openEvent(EventType::LoveGod).beginTime);
    mainScene().enterActivity_LoveGod();
}
// Three kinds here use OnLuckyRunClick. Each class ties it in its own layout, so the taps still
// lead to different places.
static constexpr ButtonKind loveGodButton{"OnLuckyRunClick", openLoveGod};

// Each edition has its own picture.
class Activity_LoveGod_btn : public CityButton<Activity_LoveGod_btn, loveGodButton> {
    void refresh() override {
        const int event = openEvent(EventType::LoveGod).activityId;
        // The pictures are set only when the event's id changes, and not in each second. An event
        // without a row keeps the pictures that are there, and its id is noted all the same, so it
        // isn't tried again.
        if (const auto* row = ActivityGodStringTableData::getById(event); std::exchange(event_, event) != event && row)
            setPictures(*LuckyRun, row->buttonPicture, row->selectedPicture);
    }

    int event_ = 0;
    BIND(MenuItemImage, LuckyRun)
};
SCREEN(Activity_LoveGod_btn)

void setPictures(MenuItemImage& button, const std::string& normal, const std::string& selected) {
    if (Sprite* picture = normal.empty() ? nullptr : Sprite::create(normal)) button.setNormalImage(picture);
    if (Sprite* picture = selected.empty() ? nullptr : Sprite::create(selected)) button.setSelectedImage(picture);
}

// ================================================================ The trials of heroes

static std::string trialKey(int type) { return format("Activity_herotrial_btn%d_%d", type, AccountData::s_iRoleID); }

// Between a fight and its victory the next gate doesn't count.
static bool trialWaits(ActivityType type) {
    const ActivityCommonInfo::Notice event = openEvent(type);
    const RoleHeroEvents& events = role<RoleHeroEvents>();
    const HeroShiLianClientData* trial = findIn(events.heroTrials, event.activityId);
    // A gate was tried, but its victory hasn't come in: tried 4 with lastGate 3 counts as
    // fighting, and once lastGate is 4 it doesn't. With nothing stored both sides are -1, so there
    // is no fight.
    const bool fighting = (trial ? trial->lastGate : -1) < valueIn(events.heroTrialsTried, int(type), -1);
    // A box that can be taken waits even during a fight; only the next gate is held back by it.
    return heroTrial::getHeroShiLianBoxCanGet(event.activityId) ||
           (!fighting && heroTrial::getHeroShiLianCurrGateCanFight(event.activityId));
}
// New means that the stored mark differs from the beginning of the event. open() writes that
// beginning, which ends it until an event with another one comes.
static bool isTrialNew(ActivityType type) { return storedMark(trialKey, type, 0) != openEvent(type).beginTime; }

// An empty kind, without selector, tap or clock. The classes that use it tie their clicks in a
// describe() of their own.
static constexpr ButtonKind ownSelectors{};

// One class serves four heroes. Its layout has a node for each, and setData() shows the one that
// belongs to the type of the event.
class Activity_herotrial_btn : public CityButton<Activity_herotrial_btn, ownSelectors> {
public:
    static void describe(Spec& s) {
        s.click("OnHouyiBtnClick", &Self::open, "houyi_btn", EventType::HeroTrial1)
            .click("OnNezhaBtnClick", &Self::open, "nezha_btn", EventType::HeroTrial2)
            .click("OnXishiBtnClick", &Self::open, "xishi_btn", EventType::HeroTrial3)
            .click("OnXuannvBtnClick", &Self::open, "xuannv_btn", EventType::HeroTrial4);
    }

    void setData(ActivityType type) {
        type_ = type;
        // Relies on the four types being consecutive numbers in the order of the nodes below:
        // HeroTrial1 is compared for houyi_btn, the next number for nezha_btn, and so on.
        int each = EventType::HeroTrial1;
        for (const auto* hero : {&houyi_btn, &nezha_btn, &xishi_btn, &xuannv_btn}) (*hero)->setVisible(each++ == type);
    }

private:
    void refresh() override {
        waits->setVisible(trialWaits(type_));
        // Reads waits, which the line above has just set, so the two must stay in this order. A
        // new trial shows tips without waits.
        tips->setVisible(waits->isVisible() || isTrialNew(type_));
    }

    // The type comes from the picture that was tapped, as describe() ties it, and not from type_.
    void open(int type) {
        const ActivityCommonInfo::Notice event = openEvent(ActivityType{type});
        mainScene().enterHeroShiLian(event.activityId);
        userDefaults().setInt(trialKey(type), event.beginTime);
    }

    ActivityType type_{0};
    BIND(Node, houyi_btn, nezha_btn, xishi_btn, xuannv_btn, tips, waits)
};
SCREEN(Activity_herotrial_btn)

void calls::setHeroTrialButton(Node& button, int eventType) {
    // A node of another class is left as it is.
    if (auto* trial = dynamic_cast<Activity_herotrial_btn*>(&button)) trial->setData(ActivityType{eventType});
}

// ================================================================ Bosses, and fights across servers

static int demonGodWakes() { return role<RoleBosses>().demonGodStatus.openTime; }
static void openDemonGod() {
    if (const int days = RoleAssist::getSpanDays(std::max(demonGodWakes(), 0), serverTime()); days > 0)
        toast("MOSHEN_WILL_OPEN_IN_DAYS", days);
    // This test is separate from the toast: the layer opens only when the time has come and the
    // function is open as well.
    if (until(demonGodWakes()) <= 0 && functionOpen(Building::DemonGod)) mainScene().enterMonsterLayer();
}
static constexpr ButtonKind demonGodButton{"click", openDemonGod, [] { return hoursText(until(demonGodWakes())); }};

class Activity_Monster_btn : public CityButton<Activity_Monster_btn, demonGodButton> {
public:
    static void describe(Spec& s) {
        CityButton::describe(s);
        // The clock itself is declared as a dot, so refreshDots() in the tick hides it once the
        // demon god's time has come.
        s.dot("daojishi", [] { return until(demonGodWakes()) > 0; });
    }
};
SCREEN(Activity_Monster_btn)

static constexpr ButtonKind godKingButton{"PvpPeakClick", opens<&Scene::enterCrossMonsterLayer>};

class Activity_MonsterCross_btn : public CityButton<Activity_MonsterCross_btn, godKingButton> {
public:
    static void describe(Spec& s) {
        CityButton::describe(s);
        s.dot("spine_node", [] { return crossMonster::IsCanFight() || crossMonster::IsHaveFreeReliveTimes(); });
    }

private:
    void loaded() override {
        // The base starts the tick here. Without this call the dot of spine_node would not be
        // refreshed each second.
        CityButton::loaded();
        // The ring hangs on spine_node and so appears and goes with it, by the condition in
        // describe().
        addRingOfLight(*spine_node);
    }

    BIND(Node, spine_node)
};
SCREEN(Activity_MonsterCross_btn)

static void openPeak() {
    // Two states lead to different places: Eve to a layer, Fights to a request for the data. In
    // any other state the tap does nothing.
    const int state = finalLadder::CheckTopPeakState();
    if (state == finalLadder::Eve) mainScene().enterPvpPeakPreLayer();
    if (state == finalLadder::Fights) mainScene().GetPvpPeakInfo(0);
}
static constexpr ButtonKind peakButton{"PvpPeakClick", openPeak};

class Activity_Peak_btn : public CityButton<Activity_Peak_btn, peakButton> {
    void loaded() override { bob(*battle_bubble); }

    BIND(Node, battle_bubble)
};
SCREEN(Activity_Peak_btn)

// It shows the most urgent of three marks.
class Activity_PvpTB_btn : public CityButton<Activity_PvpTB_btn, ownSelectors> {
public:
    static void describe(Spec& s) {
        // Each condition shuts out the marks before it: with update and bet both set,
        // NodeMark_Update shows and NodeMark_Guess doesn't.
        s.click("PvpTopBattleClick", &Self::open, "PvpTopBattle")
            .dot("NodeMark_canCheck", [] { return news().canCheck; })
            .dot("NodeMark_Update", [] { return !news().canCheck && news().update; })
            .dot("NodeMark_Guess", [] { return !news().canCheck && !news().update && news().bet; });
    }

private:
    static const STRUCT_NS_ROLE_ZHENGBA_REDSIGN& news() { return role<RoleChampionship>().news; }

    void loaded() override {
        CityButton::loaded();
        // All three marks bob from the start, seen or not; the dots decide which one shows.
        for (const auto* mark : {&NodeMark_canCheck, &NodeMark_Update, &NodeMark_Guess}) bob(**mark);
    }

    void open() {    // its ring of light goes out for today
        // The whole division gives the number of the day: the seconds 172800 to 259199 all give 2,
        // and the next one gives 3, which no longer matches the mark.
        userDefaults().setInt(Role::getPvpTopBattleClickKey(), int(now() / day));
        mainScene().enterPvpTopBattleLayerReq();
    }

    BIND(Node, NodeMark_canCheck, NodeMark_Update, NodeMark_Guess)
};
SCREEN(Activity_PvpTB_btn)
