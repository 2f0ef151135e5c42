// The three meals of a day. Each brings stamina once.
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Has.h"
#include "Classes/public/MealRules.h"
#include "protocol/event.h"
#include "server/Clock.h"
#include "server/payments.h"

namespace server {

using meals::State;

// The same for a meal eaten in time and for one bought later.
static constexpr int32_t staminaOfMeal = 50;

// At each of these hours turn tells the players anew. The meals themselves are judged by
// meals::stateOf from the hour, so both must agree, or the reminder would stay old until something
// else renews it.
static const Mode mealTimes{
    "meals", 24h, {{"morning", 0h}, {"noon", 11h}, {"afternoon", 15h}, {"evening", 17h}, {"dusk", 20h}, {"night", 21h}}};

// A meal found in either list counts as eaten, so one that was bought can be neither eaten nor
// bought again.
static State stateOf(const Player& p, int32_t meal) {
    const EatBaoZiData& buns = p.role().activity.buns;
    return meals::stateOf(meal, TimeOffSetManager::getHour(), has(buns.eaten, meal) || has(buns.eatenToo, meal));
}

static void tell(const Player& p, Answer& a) {
    int32_t served = 0;
    // Counts the meals that he could eat right now.
    for (int32_t meal = 1; meal <= meals::count; ++meal) served += stateOf(p, meal) == State::Served;
    a.push(STRUCT_NS_ROLE_ACTIVITY_REMIND_CHIBAOZI{served});
}
static void turn(const Period&, const Period&, Answer& a) {
    for (const Player* p : a.world.online()) {
        Answer his = a.to(*p);
        tell(*p, his);
    }
}

// Callers have checked the state and taken any price. The meal is noted first, so that both
// messages at the end already show it as eaten.
static void serve(Player& p, std::vector<int32_t>& list, int32_t meal, Answer& a) {
    list.push_back(meal);
    give(p, {points(RV_STAMINA, staminaOfMeal)}, a);
    pushActivityInfo(p, a);
    tell(p, a);
}

static void eat(Player& p, const STRUCT_NCS_ROLE_ACTIVITY_CHIBAOZI_REQUEST& ask, Answer& a) {
    constexpr int32_t already = 0, wrongTime = -1;
    const State state = stateOf(p, ask.meal);
    // The second number is the stamina on success, 0 if he has had the meal, and -1 in any other
    // state.
    if (state != State::Served)
        return a.refuse(STRUCT_NCS_ROLE_ACTIVITY_CHIBAOZI_RESPONSE{ask.meal, state == State::Eaten ? already : wrongTime});
    serve(p, p.role().activity.buns.eaten, ask.meal, a);
    a.reply(STRUCT_NCS_ROLE_ACTIVITY_CHIBAOZI_RESPONSE{ask.meal, staminaOfMeal});
}

static void buy(Player& p, const STRUCT_NCS_ROLE_ACTIVITY_CHIBAOZI_BUY& ask, Answer& a) {
    constexpr int32_t refused = 1;
    // Only a missed meal is for sale, and the ingots are asked for last, so a refusal for the
    // wrong state costs nothing.
    if (stateOf(p, ask.meal) != State::Missed || !pay(p, {ingots(meals::priceOfMissed())}, a))
        return a.refuse(STRUCT_NCS_ROLE_ACTIVITY_CHIBAOZI_BUY_RTN{ask.meal, refused});
    serve(p, p.role().activity.buns.eatenToo, ask.meal, a);
    a.reply(STRUCT_NCS_ROLE_ACTIVITY_CHIBAOZI_BUY_RTN{ask.meal});
}

static void beginDay(Player& p, Answer& a) {
    // Empties both lists, the eaten and the bought, before the player is told.
    p.role().activity.buns = {};
    pushActivityInfo(p, a);
    tell(p, a);
}

ANSWERS(eat, buy)
HOOKS(afterRoleSync(tell), onNewDay(beginDay), onPhase(mealTimes, turn))

}    // namespace server
