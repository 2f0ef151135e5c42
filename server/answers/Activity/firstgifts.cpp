// Heroes for newcomers: those of the first two days, and one for who has signed up, a day later.
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/StaticData/TaskTables.h"
#include "Classes/public/StepHeroRules.h"
#include "protocol/event.h"
#include "protocol/offer.h"
#include "server/AsRole.h"
#include "server/Clock.h"
#include "server/payments.h"
#include "server/tasks.h"

namespace server {

// ---- The first two days

static constexpr int32_t stepHeroTasks = 62;

static bool firstDays(const Player& p, const AchievementTableData&) {
    const AsRole model = asRole(p);
    return now() < stepHero::endTime();
}

static void lastGift(Player& p, const STRUCT_NCS_ROLE_GET_GIVEHERO_ENDGIFT&, Answer& a) {
    constexpr int32_t given = 1;
    const bool earned = [&] {
        const AsRole model = asRole(p);
        return now() < stepHero::endTime() && stepHero::goalsDone() == int(std::size(stepHero::goals));
    }();
    int32_t& state = p.role().activity.stepGift;
    if (!earned || state == stepHero::lastGiftTaken) return a.refuse(STRUCT_NCS_ROLE_GET_GIVEHERO_ENDGIFT_RTN{});
    state = stepHero::lastGiftTaken;
    const Rewards hero = give(p, {items(CMakeConfigInt::GetValueToInt("giveHeroEndGift"), 1)}, a);
    pushActivityInfo(p, a);
    a.reply(STRUCT_NCS_ROLE_GET_GIVEHERO_ENDGIFT_RTN{given, hero});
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
HOOKS(onFirstLogin(promise), taskGroup(stepHeroTasks, {.runs = firstDays}))

}    // namespace server
