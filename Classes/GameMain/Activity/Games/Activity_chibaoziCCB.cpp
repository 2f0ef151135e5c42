// Three meals a day bring stamina. A bun is free while its meal is served, and costs ingots afterwards.
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Has.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/kit/HubPanels.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Activity.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/MealRules.h"
#include "Classes/public/names/HubEntry.h"
#include "Classes/public/names/Module.h"
#include "protocol/event.h"

// Shows the day's meals and lets the player eat one that is served or buy one that was missed.
// refreshShowByData() works out the state of each meal from the server's hour and the role's
// records, and shows the nodes that fit. eat() and buy() both pass mayAsk() before they send a
// request, and their replies come to eaten() and bought(), which tell the result and draw again.
// Clicks, requests and rules count meals from 1, while meals_ counts from 0.
class Activity_chibaoziCCB : public Screen<Activity_chibaoziCCB>, public HubPanel {
public:
    static void describe(Spec& s) {
        s.clickEach("menuCallbackEat%d", 1, meals::count, &Self::eat)
            .clickEach("BtnBuy%dClick", 1, meals::count, &Self::buy)
            .hear(mealsChanged, &Self::refreshShowByData)
            .reply(&Self::eaten)
            .reply(&Self::bought);
    }

private:
    struct Meal {
        Bound<Node> eating, steam, taken, offer;
        Bound<Label> price;
    };

    void loaded() override;
    void open(ActivityChooseCCB_Type) override { refreshShowByData(); }
    void redraw() override { refreshShowByData(); }
    void refreshShowByData();

    void eat(int meal) {
        if (mayAsk(meal)) request(STRUCT_NCS_ROLE_ACTIVITY_CHIBAOZI_REQUEST{meal}, {.wait = true, .once = true});
    }
    void buy(int meal) {
        // The price is checked last, so a meal that has not begun is answered with the time and
        // not with a lack of ingots.
        if (mayAsk(meal) && holds(RV_YUANBAO, meals::priceOfMissed()))
            request(STRUCT_NCS_ROLE_ACTIVITY_CHIBAOZI_BUY{meal}, {.wait = true, .once = true});
    }
    static bool mayAsk(int meal);
    void eaten(const STRUCT_NCS_ROLE_ACTIVITY_CHIBAOZI_RESPONSE&);
    void bought(const STRUCT_NCS_ROLE_ACTIVITY_CHIBAOZI_BUY_RTN&);

    // The entries must follow the order of the fields in Meal, as the layout's names differ: steam
    // is "NodeEffect1", taken is "Out1" and offer is "Buy1".
    Meal meals_[meals::count]{{{*this, "eating1"}, {*this, "NodeEffect1"}, {*this, "Out1"}, {*this, "Buy1"}, {*this, "Cost1"}},
                              {{*this, "eating2"}, {*this, "NodeEffect2"}, {*this, "Out2"}, {*this, "Buy2"}, {*this, "Cost2"}},
                              {{*this, "eating3"}, {*this, "NodeEffect3"}, {*this, "Out3"}, {*this, "Buy3"}, {*this, "Cost3"}}};
};
SCREEN(Activity_chibaoziCCB, "ActivityChibaoziCCB")

static const HubPanels panels{{HubEntry::Buns, newPanel<Activity_chibaoziCCB>}};

void Activity_chibaoziCCB::loaded() {
    constexpr int steam = 214;
    for (const Meal& meal : meals_) {
        // The steam loops from the start, seen or not. refreshShowByData() only shows or hides its
        // node.
        loopIn(*meal.steam, steam);
        meal.price->setString("%d", meals::priceOfMissed());
    }
}

void Activity_chibaoziCCB::refreshShowByData() {
    using meals::State;
    const EatBaoZiData& buns = role<RoleEvents>().activityBlock.buns;
    for (int meal = 1; meal <= meals::count; ++meal) {
        // Either of the two lists is enough to make a meal count as eaten.
        const State state = meals::stateOf(meal, TimeOffSetManager::getHour(), has(buns.eaten, meal) || has(buns.eatenToo, meal));
        const Meal& shown = meals_[meal - 1];
        // A meal to come and one being served share this node, and the steam tells them apart.
        shown.eating->setVisible(state == State::Later || state == State::Served);
        shown.steam->setVisible(state == State::Served);
        shown.taken->setVisible(state == State::Eaten);
        shown.offer->setVisible(state == State::Missed);
    }
}

bool Activity_chibaoziCCB::mayAsk(int meal) {
    if (!serverAllows(Module::Buns)) return false;
    // Only the beginning is checked, not the end. With a first hour of 12, a request at 15 still
    // passes, and it must, because buy() is meant for meals that are over.
    const bool hasBegun = TimeOffSetManager::getHour() >= meals::firstHour(meal);
    if (!hasBegun) toast("ACTIVITY_WRONG_TIME");
    return hasBegun;
}

void Activity_chibaoziCCB::eaten(const STRUCT_NCS_ROLE_ACTIVITY_CHIBAOZI_RESPONSE& r) {
    // The one number carries both gain and result: above 0 it is the stamina won, 0 means that the
    // meal was already eaten, and below 0 the time was wrong.
    if (r.stamina > 0) {
        toast("USE_TILI_ITEM", r.stamina);
        Sound::playSound("Sound/chibaozi.ogg");
    } else {
        toast(r.stamina == 0 ? "ACTIVITY_CHIBAOZI_DONE" : "ACTIVITY_WRONG_TIME");
    }
    refreshShowByData();
}

void Activity_chibaoziCCB::bought(const STRUCT_NCS_ROLE_ACTIVITY_CHIBAOZI_BUY_RTN& r) {
    if (r.result == 0) Sound::playSound("Sound/chibaozi.ogg");
    else toast("ACTIVITY_WRONG_TIME");
    refreshShowByData();
}
