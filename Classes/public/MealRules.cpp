/*
 * Turns a meal's number and the hour into its state.
 */
#include "Classes/public/MealRules.h"

#include "Classes/public/CMakeConfigInt.h"

namespace meals {

struct Hours {
    int first, last;
};
static constexpr Hours hours[count] = {{11, 14}, {17, 19}, {21, 23}};

// No hour of a day reaches 24, so an unknown meal stays Later.
static Hours hoursOf(int meal) { return meal >= 1 && meal <= count ? hours[meal - 1] : Hours{24, 24}; }

int firstHour(int meal) { return hoursOf(meal).first; }
int lastHour(int meal) { return hoursOf(meal).last; }

State stateOf(int meal, int hour, bool eaten) {
    if (hour < firstHour(meal)) return State::Later;
    if (eaten) return State::Eaten;
    // The last hour counts whole: the first meal is Served at 14:59 and Missed from 15:00.
    return hour <= lastHour(meal) ? State::Served : State::Missed;
}

int priceOfMissed() { return CMakeConfigInt::GetValueToInt("chibaozi_needZuan", 20); }

}    // namespace meals
