// Heroes for newcomers: those of the first two days, and one for who has signed up, a day later.
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/StaticData/TaskTables.h"
#include "Classes/public/StepHeroRules.h"
#include "protocol/event.h"
#include "protocol/offer.h"
#include "server/AsRole.h"
#include "server/Clock.h"
#include "server/Timetable.h"
#include "server/leftovers.h"
#include "server/payments.h"
#include "server/tasks.h"

namespace server {

namespace {

struct FirstDays {
    bool over{};
    FIELDS(over)
};

}    // namespace

KEPT(FirstDays, "firstdays")

// ---- The first two days

static constexpr int32_t stepHeroTasks = 62;

static bool areFirstDays(const Player& p, const AchievementTableData&) {
    const AsRole model = asRole(p);
    return now() < stepHero::endTime();
}

static int32_t lastHero() { return CMakeConfigInt::GetValueToInt("giveHeroEndGift"); }

static void lastGift(Player& p, const STRUCT_NCS_ROLE_GET_GIVEHERO_ENDGIFT&, Answer& a) {
    constexpr int32_t given = 1;
    const bool earned = [&] {
        const AsRole model = asRole(p);
        return now() < stepHero::endTime() && stepHero::goalsDone() == int(std::size(stepHero::goals));
    }();
    int32_t& state = p.role().activity.stepGift;
    if (!earned || state == stepHero::lastGiftTaken) return a.refuse(STRUCT_NCS_ROLE_GET_GIVEHERO_ENDGIFT_RTN{});
    state = stepHero::lastGiftTaken;
    const Rewards hero = give(p, {items(lastHero(), 1)}, a);
    pushActivityInfo(p, a);
    a.reply(STRUCT_NCS_ROLE_GET_GIVEHERO_ENDGIFT_RTN{given, hero});
}

// Once they are over, what he has reached by then and not taken comes by mail.
static void endFirstDays(Player& p, Answer& a) {
    constexpr int32_t day = 86400;
    if (std::as_const(p).kept<FirstDays>().over) return;
    std::vector<const AchievementTableData*> waiting;
    bool reachedAll = false;
    {
        const AsRole model = asRole(p);
        const int64_t end = stepHero::endTime();
        if (now() < end) return;
        // He may have reached more, too late. Who only came on the day of the end counts as in time: when the clocks change or he
        // travels, it is no midnight.
        const bool cameSince = !isBehind(p, int32_t(end) + day);
        for (const int goal : stepHero::goals)
            if (!cameSince && model->canTakeAchievementReward(goal)) waiting.push_back(AchievementTableData::getById(goal));
        reachedAll = !cameSince && stepHero::goalsDone() == int(std::size(stepHero::goals));
    }
    p.kept<FirstDays>().over = true;
    Amounts rest;
    for (const AchievementTableData* goal : waiting) std::ranges::move(claimForMail(p, *goal, a), std::back_inserter(rest));
    if (int32_t& state = p.role().activity.stepGift; reachedAll && state != stepHero::lastGiftTaken) {
        state = stepHero::lastGiftTaken;
        rest.push_back(items(lastHero(), 1));
        pushActivityInfo(p, a);
    }
    deliverRest(p, "Heroes of the first days", rest, a);
}

// ---- For signing up

static constexpr int32_t signedUpHero = 2400315, noGift = -1;

static void promise(Player& p, Answer&) {
    if (p.value(RV_REGISTRATION) == 0) p.value(RV_REGISTRATION) = now() + int32_t(Seconds(Days(1)).count());
}

static void signUpGift(Player& p, const STRUCT_NCS_ROLE_GET_ZHUCEJIANGLI_REQUEST&, Answer& a) {
    enum : int32_t { Given, Refused, TooEarly };
    int32_t& due = p.value(RV_REGISTRATION);
    if (due == noGift || now() < due)
        return a.refuse(STRUCT_NCS_ROLE_GET_ZHUCEJIANGLI_RESPONSE{due == noGift ? Refused : TooEarly});
    due = noGift;
    give(p, {items(signedUpHero, 1)}, a);
    a.reply(STRUCT_NCS_ROLE_GET_ZHUCEJIANGLI_RESPONSE{Given});
}

ANSWERS(lastGift, signUpGift)
HOOKS(onFirstLogin(promise), onNewDay(endFirstDays), taskGroup(stepHeroTasks, {.runs = areFirstDays}))

}    // namespace server
