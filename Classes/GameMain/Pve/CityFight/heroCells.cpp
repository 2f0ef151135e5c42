/*
 * Fills the cells that show heroes for hire and turns taps on them into requests to the server.
 * setData comes first, as it stores the mode, city and hero that the later calls rely on. A tap is
 * checked against the city's record, and then either a toast names the refusal or askForHero sends
 * the move. The cells do not change the line-up themselves: showPlace reads the record again and
 * shows what it says by then.
 */
#include "Classes/GameMain/Pve/CityFight/heroCells.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Pve/CityFight/cityfights.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/HeroRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/PveFightTables.h"
#include "base/Whole.h"

SCREEN(PveNewHeroCostCCB)
SCREEN(PveNewHeroCCB)
SCREEN(PveNewHeroInfoCCB)

using cityfight::Refusal;

// Each fight has its own message with the same four fields in the same order. The place counts
// from 0, and the move is sent as the number that the enum fixes.
void askForHero(const CityMode& mode, int city, CityMove move, int place, int heroId) {
    constexpr Ask once{.wait = true, .once = true};
    if (mode.daily) mainScene().request(STRUCT_NCS_ROLE_FIGHT_PVE_HERO_UPDOWN_REQUEST{city, int(move), place, heroId}, once);
    else mainScene().request(STRUCT_NCS_ROLE_NEW_PVE_HERO_UPDOWN_REQUEST{city, int(move), place, heroId}, once);
}

void askForTactic(const CityMode& mode, int city, CityMove move, int place, int tacticId) {
    constexpr Ask once{.wait = true, .once = true};
    if (mode.daily) mainScene().request(STRUCT_NCS_ROLE_FIGHT_PVE_BUFF_UPDOWN_REQUEST{city, int(move), place, tacticId}, once);
    else mainScene().request(STRUCT_NCS_ROLE_NEW_PVE_BUFF_UPDOWN_REQUEST{city, int(move), place, tacticId}, once);
}

// ================================================================ A place of the line-up

void PveNewHeroCostCCB::setData(const CityMode& mode, int heroId, const Callback<int>& tapped) {
    heroId_ = heroId;
    tapped_ = tapped;
    // The button works only with both a hero and a callback, because buttonClick calls the
    // callback without testing it.
    button->setEnabled(heroId != 0 && tapped);
    heropronode->setVisible(heroId != 0);
    lblNoHero->setVisible(heroId == 0);
    if (heroId == 0) return;
    initItemIconWithID(*icon, heroId);
    heroPro->initWithFile(HeroJobManager::getHeroJobIcon(heroId));
    CostNum->setString("%d", mode.costOf(Role::self()->bag, heroId));
}

// The callback is taken out before it is called. If it fills this cell again through setData, the
// new callback is not lost.
void PveNewHeroCostCCB::buttonClick() { std::exchange(tapped_, {})(heroId_); }

// ================================================================ A hero who can be hired

void PveNewHeroCCB::setData(const CityMode& mode, int city, int heroId) {
    // Only the address is kept, so the mode has to outlive the cell.
    mode_ = &mode;
    city_ = city;
    heroId_ = heroId;
    const HeroTableData* hero = HeroTableData::getById(heroId);
    const CityFightHero* offer = mode.hero(heroId);
    if (!hero || !offer) return;
    heroname->setString(hero->name);
    heroname->setColor(getItemColorByItemId(heroId));
    heroPro->initWithFile(HeroJobManager::getHeroJobIcon(heroId));
    initItemIconWithID(*icon, heroId);
    zhandouli->setString("%d", RoleAssist::calculateFightPoint_hero_By_Id(heroId));

    const int price = mode.costOf(Role::self()->bag, heroId);
    const bool cheaper = price != offer->cost, onSale = offer->costPercent != 0;
    // The price for everybody in the sale: a cost of 200 at 80 percent gives 160, with the 0.5 for
    // rounding. The player's own price comes from costOf, which also looks at his bag.
    const int salePrice = toInt(double(offer->cost) * offer->costPercent / 100 + 0.5);
    zhengchangcost->setVisible(!cheaper);
    onsalecost->setVisible(cheaper);
    CostNum->setString("%d", price);
    nosalecostnum->setString("%d", offer->cost);
    salecost->setString("%d", price);
    // At most one of the three badges shows. With a cost of 200 and a sale price of 160, a price
    // of 140 shows pvenewsale2 and 160 shows pvenewsale. Without a sale, a price of 150 shows
    // pvenewhave and 200 shows none.
    pvenewsale2->setVisible(onSale && price < salePrice);
    pvenewsale->setVisible(onSale && price >= salePrice);
    pvenewhave->setVisible(!onSale && cheaper);
    showPlace();
}

// Touches only what depends on the line-up, so it can be repeated after each move without working
// out prices again. A city without a record counts as an empty line-up.
void PveNewHeroCCB::showPlace() {
    const std::optional<CityRecord> record = recordOf(*mode_, city_);
    const bool placed = record && std::ranges::count(record->heroes, heroId_);
    spFight->setVisible(placed);
    NodeDown->setVisible(placed);
    NodeUp->setVisible(!placed);
}

void PveNewHeroCCB::shangxiazhenClick() {
    const CityRecord record = recordToChange(*mode_, city_);
    const CityTexts& texts = textsOf(*mode_);
    // Both buttons lead here, and the record decides the direction, not the button. A hero found
    // at index 3 is sent down from place 3.
    if (const auto there = std::ranges::find(record.heroes, heroId_); there != record.heroes.end())
        return askForHero(*mode_, city_, CityMove::Down, int(there - record.heroes.begin()), heroId_);
    const auto [place, refusal] = cityfight::placeForHero(*mode_, Role::self()->bag, record, heroId_);
    // Rules are checked before asking, so a refused move costs no request. There is no default: a
    // new Refusal needs its own case, or the tap would do nothing.
    switch (refusal) {
        case Refusal::None: return askForHero(*mode_, city_, CityMove::Up, place, heroId_);
        case Refusal::Full: return toast(texts.full);
        case Refusal::TooDear: return toast(texts.noCost);
        case Refusal::There: return toast(texts.there);
        case Refusal::SameHero: return toast(texts.sameHero);
    }
}

void PveNewHeroCCB::wujiangClick() {
    if (mode_->daily) mainScene().OpenFightPveHeroDetail(heroId_);
    else mainScene().OpenNewPveHeroDetail(heroId_);
}

void PveNewHeroInfoCCB::setData(const CityMode& mode, int city, std::span<const int> heroIds) {
    for (int i = 0; i < hero.size(); ++i) {
        // With an odd number of heroes the last row has one id left, so its second cell is hidden.
        const bool filled = size_t(i) < heroIds.size();
        hero[i]->setVisible(filled);
        if (filled) hero[i]->setData(mode, city, heroIds[size_t(i)]);
    }
}

void PveNewHeroInfoCCB::showPlaces() {
    // Hidden cells are skipped because they were given no hero in the latest setData.
    for (const auto& cell : hero)
        if (cell->isVisible()) cell->showPlace();
}
