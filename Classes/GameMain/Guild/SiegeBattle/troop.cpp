// The player's own troop: the provisions that it takes along, and the order of its heroes.
#include "Classes/GameMain/Guild/SiegeBattle/strongholds.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Guild/PvpSiegelord/citywar.h"
#include "Classes/GameMain/kit/Heroes/SwapBoard.h"
#include "Classes/GameMain/kit/Heroes/ZhenFaChange.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/CityFightAssist.h"
#include "Classes/public/SiegeRules.h"
#include "Classes/public/StaticData/CityWarGuildTables.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "protocol/citywarcamp.h"
#include "protocol/hero.h"

// Asks how many more provisions the troop shall take. count_ is what would be added now and
// carried_ what it already has, so the player sees both the old total and the total that he would
// reach.
class Siegelord_FightingSet_FodderPlus : public Screen<Siegelord_FightingSet_FodderPlus, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        // All four step buttons lead to add, with the signed step as their argument, so the limits
        // are checked in one place.
        s.click("guanbi", &Self::dismiss).click("quxiao", &Self::dismiss).click("queding", &Self::take);
        s.click("addBuyNumOne", &Self::add, {}, 1).click("addBuyNumTen", &Self::add, {}, 10);
        s.click("decBuyNumOne", &Self::add, {}, -1).click("decBuyNumTen", &Self::add, {}, -10);
    }
    // Must run before the player taps anything, as most_ is 0 until then.
    void show(int atlasId, int most, int carried, int stock);

private:
    void refresh();
    void add(int count);
    void take();

    // count_ is the addition and not the total; the total is carried_ + count_ wherever it is
    // shown or checked.
    int count_ = 1, most_ = 0, carried_ = 0;
    // hasCount1 and shiqiCount1 are written once, for what is carried now; hasCount and shiqiCount
    // follow count_ in refresh.
    BIND(Label, where, foddernum, Xienum, hasCount1, shiqiCount1, buyNum, hasCount, shiqiCount)
};
SCREEN(Siegelord_FightingSet_FodderPlus)

class Siegelord_FightingSet_ZhenrongSet : public Screen<Siegelord_FightingSet_ZhenrongSet, SwapBoard> {
public:
    static void describe(Spec& s) {
        // The board's own taps and replies come first; without this call the swapping that
        // SwapBoard declares would be lost.
        SwapBoard::describe(s);
        s.click("menuCallbackClose", &Self::close).reply(&Self::told);
    }
    void showLineUp() override;

private:
    // The request has no fields: it says only that the line-up has changed, not how.
    void tellServer() { request(STRUCT_NCS_FAMILY_CITY_FIGHT_MODIFY_LINEUP_REQUEST{}); }
    void close();
    void swapped(const STRUCT_NS_ROLE_HERO_SWAP_FIGHTPOS_RESPONSE&) override;
    // Nothing to redraw, because the board is already drawn anew when the swap itself is answered.
    void told(const STRUCT_NCS_FAMILY_CITY_FIGHT_MODIFY_LINEUP_RESPONSE&) {}

    BIND(ZhenFaChange, Change)
};
SCREEN(Siegelord_FightingSet_ZhenrongSet)

// An older cell, which no screen shows.
class Siegelord_FightingSet_ZhenrongSetCCD : public Screen<Siegelord_FightingSet_ZhenrongSetCCD> {
public:
    static void describe(Spec& s) { s.click("buttonClick", &Self::nothing, "button"); }
    void show(const PVP_LIST_INFO_HERO_INFO& hero) {
        if (const auto* head = RoleHeadTableData::getById(hero.heroId)) icon->initWithFile(head->picture);
    }

private:
    void nothing() {}
    BIND(Sprite, icon)
};
SCREEN(Siegelord_FightingSet_ZhenrongSetCCD)

void GameMainScene::enterSiegelordFightingSetFodderPlus(int atlasId, int most, int carried, int stock) {
    if (auto* s = showLocked<Siegelord_FightingSet_FodderPlus>(1, 1115)) s->show(atlasId, most, carried, stock);
}

void GameMainScene::enterSiegelordFightingSetZhenrongSet() {
    if (auto* s = pop<Siegelord_FightingSet_ZhenrongSet>(1, 1118)) {
        // The line-up is filled in before the window is made visible.
        s->showLineUp();
        s->setVisible(true);
    }
}

// ---- Provisions

static int soldiersPower(int provisions) {
    // The rank follows from the player's stock of rank experience and weighs in the power of the
    // soldiers. Without a rank the power is 0.
    const auto* rank = CityFightAssist::getFamilyerTitleDataByExp(warStock(citywar::RankExperience));
    return rank ? CityFightAssist::calcCityFightSoldierFightPoint(Role::self()->bag, float(provisions), rank->id, 1) : 0;
}

void Siegelord_FightingSet_FodderPlus::show(int atlasId, int most, int carried, int stock) {
    count_ = 1;
    most_ = most;
    // A negative count becomes 0 here, so that it can't lower the totals that refresh works out.
    carried_ = std::max(carried, 0);
    hasCount1->setString("%d", carried);
    shiqiCount1->setString("%d", soldiersPower(carried));
    where->setString(strongholds::placeOf(atlasId));
    foddernum->setString("%d", most);
    Xienum->setString("%d", stock);
    refresh();
}

void Siegelord_FightingSet_FodderPlus::refresh() {
    buyNum->setString("%d", count_);
    hasCount->setString("%d", carried_ + count_);
    shiqiCount->setString("%d", soldiersPower(carried_ + count_));
}

// A limit is checked only in the direction of the step. The limit of the place comes before the
// limit of the troop, and the second works on the result of the first, so the tighter one wins. If
// mostCarried were 100, with 95 carried and 30 here, a step of 10 from 1 gives 11, which passes
// the first check and is cut to 5 by the second.
void Siegelord_FightingSet_FodderPlus::add(int count) {
    enum { NoMoreHere = 271, NoMoreCarried = 272, AtLeastOne = 273 };
    count_ += count;
    if (count < 0 && count_ < 1) {
        toastError(AtLeastOne);
        count_ = 1;
    }
    if (count > 0 && count_ > most_) {
        toastError(NoMoreHere);
        count_ = most_;
    }
    if (count > 0 && carried_ + count_ > siege::mostCarried) {
        toastError(NoMoreCarried);
        count_ = siege::mostCarried - carried_;
    }
    refresh();
}

void Siegelord_FightingSet_FodderPlus::take() {
    // Sends the addition alone, not the new total. The window closes at once and doesn't wait for
    // the answer.
    mainScene().request(STRUCT_NCS_FAMILY_CITY_FIGHT_ADD_CARRY_LIANGCAO_REQUEST{count_}, {.wait = true, .once = true});
    dismiss();
}

// ---- The line-up

void Siegelord_FightingSet_ZhenrongSet::showLineUp() {
    // Change gets its new data before the board draws the heroes.
    Change->refreshData();
    SwapBoard::showLineUp();
}

void Siegelord_FightingSet_ZhenrongSet::close() {
    // Closing tells the server even if no hero was moved.
    tellServer();
    dismiss();
}

void Siegelord_FightingSet_ZhenrongSet::swapped(const STRUCT_NS_ROLE_HERO_SWAP_FIGHTPOS_RESPONSE&) {
    // The reply itself isn't read: the board is drawn anew from the data at hand, and then the
    // server hears that the war line-up has changed too.
    showLineUp();
    tellServer();
}
