// The line-up for one city, of either fight: heroes and tactics within a cost limit. The server has the last word on each.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Pve/CityFight/cityfights.h"
#include "Classes/GameMain/Pve/CityFight/heroCells.h"
#include "Classes/GameMain/Pve/CityFight/tacticCells.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Pve.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "base/CountOn.h"

// Lets the player fill the hero and tactic places of one city and keeps the total cost in view.
// InitWith fixes the mode and the city, and from then on the draw methods read the shared record
// through recordToChange. A tap on a filled place only sends a request; the record changes when
// the reply arrives, and upDataPre then redraws places, cost and list rows from it. More cost is
// bought in a second popup, whose reply also comes back to this screen.
class PveNewPlayer : public Screen<PveNewPlayer, PopLayerInterface> {
public:
    static void describe(Spec&);
    void InitWith(const CityMode&, int city);

private:
    enum Tab { Heroes, Tactics };
    void loaded() override;
    void showTab(int tab);
    // Tapping the open tab again does nothing, so its list is not rebuilt. InitWith calls showTab
    // directly, because a fresh start must build the list even when tab_ already has that value.
    void chooseTab(int tab) {
        if (tab != tab_) showTab(tab);
    }
    void upDataWuJiang();
    void upDataZhanFa();
    void upDataPre();
    bool checkNewHeroShow(int heroId) const;

    void toggle(int mark);
    void addCostNum();
    void menuCallbackHelp();
    void menuCallbackBack();
    void WuJiangDown(int heroId);
    void ZhanFaDown(int tacticId);

    // The two fights answer with separate message types that carry the same fields, so one body
    // serves both. describe names each instance, and mode_ says which fight's record is changed.
    template<class Reply> void heroMoved(const Reply&);
    template<class Reply> void tacticMoved(const Reply&);
    template<class Reply> void costBought(const Reply&);

    // Holds the address of a mode, not a copy, so the mode must outlive the screen; the openers
    // pass newCities or dailyCities.
    const CityMode* mode_ = &newCities;
    int city_ = 0, tab_ = Heroes;
    Gauge cost_;
    BIND(Label, guanqianum, costnum)
    BIND(Sprite, expProgressSprite)
    BIND(MenuBiaoQianV2, biaoqian)
    BIND(Node, gouxuannode, SelectedPurpurple, SelectedGold, SelectedWuShuang, SelectedJueXing)
    BIND(NewScrollViewV2, listRelation)
    HeroPlaces hero{*this, "hero%d", 1, cityfight::heroPlaces};
    BoundList<PveNewZhanfaSkillCCB> zhanfa{*this, "zhanfa%d", 1, cityfight::tacticPlaces};
    // The order must match the numbers 0 to 3 that describe gives to toggle, and checkNewHeroShow
    // turns a quality into an index of this array.
    const Slot<Node>* marks_[4] = {&SelectedPurpurple, &SelectedGold, &SelectedWuShuang, &SelectedJueXing};    // qualities 3 to 6
};
SCREEN(PveNewPlayer, "PveNewPlayer", "PveDailyPlayer")

void PveNewPlayer::describe(Spec& s) {
    s.click("menuCallbackBack", &Self::menuCallbackBack)
        .click("menuCallbackHelp", &Self::menuCallbackHelp)
        .click("addCostNum", &Self::addCostNum)
        .click("wujiangClick", &Self::chooseTab, {}, Heroes)
        .click("zhanfaClick", &Self::chooseTab, {}, Tactics)
        .click("PurpleClick", &Self::toggle, {}, 0)
        .click("GoldClick", &Self::toggle, {}, 1)
        .click("OrangeClick", &Self::toggle, {}, 2)
        .click("BlueClick", &Self::toggle, {}, 3)
        .hear(citySeasonBegan, &Self::dismiss)
        .reply(&Self::heroMoved<STRUCT_NCS_ROLE_NEW_PVE_HERO_UPDOWN_RESPONSE>)
        .reply(&Self::heroMoved<STRUCT_NCS_ROLE_FIGHT_PVE_HERO_UPDOWN_RESPONSE>)
        .reply(&Self::tacticMoved<STRUCT_NCS_ROLE_NEW_PVE_BUFF_UPDOWN_RESPONSE>)
        .reply(&Self::tacticMoved<STRUCT_NCS_ROLE_FIGHT_PVE_BUFF_UPDOWN_RESPONSE>)
        .reply(&Self::costBought<STRUCT_NCS_ROLE_NEW_PVE_BUY_COST_RESPONSE>)
        .reply(&Self::costBought<STRUCT_NCS_ROLE_FIGHT_PVE_BUY_COST_RESPONSE>);
}

static void openLineUp(const CityMode& mode, int city) {
    if (auto* s = mainScene().pop<PveNewPlayer>(1, mode.daily ? 143 : 134)) {
        s->m_bPopAction = false;
        s->InitWith(mode, city);
        s->setVisible(true);
    }
}
void GameMainScene::OpenNewPveBuZhen(int gate) { openLineUp(newCities, gate); }
void GameMainScene::OpenFightPveBuZhen(int, int city) { openLineUp(dailyCities, city); }

void PveNewPlayer::loaded() {
    setOperatorState();
    cost_ = gauge(*expProgressSprite, Grow::Right);
    // A mark's visibility is itself the state of the filter, so hiding the four starts with no
    // filter.
    for (const auto* mark : marks_) (*mark)->setVisible(false);
}

void PveNewPlayer::InitWith(const CityMode& mode, int city) {
    // Mode and city must be set before showTab, which builds rows from both. upDataPre comes last,
    // since it also goes over the rows that showTab has just added.
    mode_ = &mode;
    city_ = city;
    const std::optional<City> row = cityOf(mode, city);
    if (row) guanqianum->setString(row->name);
    else toast("PVE_NEW_TWO_DATGA_ERROR");
    biaoqian->defaultSelect(Heroes, false);
    showTab(Heroes);
    upDataPre();
}

// ---- How it draws itself

void PveNewPlayer::showTab(int tab) {
    tab_ = tab;
    gouxuannode->setVisible(tab == Heroes);
    if (tab == Heroes) upDataWuJiang();
    else upDataZhanFa();
}

// All marks mean as much as none.
bool PveNewPlayer::checkNewHeroShow(int heroId) const {
    constexpr int lowest = 3;
    const auto isOn = [](const Slot<Node>* mark) { return (*mark)->isVisible(); };
    const auto chosen = std::ranges::count_if(marks_, isOn);
    if (chosen == 0 || chosen == std::ssize(marks_)) return true;
    const ItemTableData* item = ItemTableData::getById(heroId);
    // Quality 5 gives index 2. A quality below 3 or an unknown item goes negative, which as size_t
    // becomes a huge number, so the one bounds check on the next line turns away both ends.
    const auto mark = size_t(item ? item->quality - lowest : -1);
    return mark < std::size(marks_) && isOn(marks_[mark]);
}

template<class Row>
static void fillRows(NewScrollViewV2& list, const CityMode& mode, int city, std::span<const int> ids, size_t perRow) {
    // Five ids at two to a row give rows of 2, 2 and 1. The span looks into a vector local to the
    // caller, which is gone once the list is built, so a row has to copy the ids it wants to keep.
    list.clearItem();
    for (size_t i = 0; i < ids.size(); i += perRow)
        addCell<Row>(list).setData(mode, city, ids.subspan(i, std::min(perRow, ids.size() - i)));
    list.align({});
}

void PveNewPlayer::upDataWuJiang() {
    std::vector<int> heroes = mode_->heroes();
    std::erase_if(heroes, [this](int id) { return !checkNewHeroShow(id); });
    fillRows<PveNewHeroInfoCCB>(*listRelation, *mode_, city_, heroes, 2);
}

void PveNewPlayer::upDataZhanFa() {
    constexpr size_t levels = 3;
    std::vector<int> tactics = mode_->tactics();
    // Tactics come in groups of three levels, one group to a row. Rounding down drops an
    // incomplete last group: 11 ids become 9, so no row is short of a level.
    tactics.resize(tactics.size() / levels * levels);
    fillRows<PveNewZhanfaCCB>(*listRelation, *mode_, city_, tactics, levels);
}

void PveNewPlayer::upDataPre() {
    // This is a copy to read from; the reply handlers write to the record itself. Its lists may be
    // shorter than the places on screen, and a place past the end gets id 0, meaning empty.
    const CityRecord record = recordToChange(*mode_, city_);
    for (int i = 0; i < hero.size(); ++i)
        hero[i]->setData(*mode_, size_t(i) < record.heroes.size() ? record.heroes[size_t(i)] : 0, {this, &Self::WuJiangDown});
    for (int i = 0; i < zhanfa.size(); ++i)
        zhanfa[i]->setData(*mode_, size_t(i) < record.tactics.size() ? record.tactics[size_t(i)] : 0, {this, &Self::ZhanFaDown});
    const int cost = mode_->costOf(Role::self()->bag, record), most = cityfight::capacityOf(record);
    cost_.set(cost, most);
    costnum->setString("%d/%d", cost, most);
    // The rows present are updated in place, so a move does not rebuild the list. It holds hero
    // rows or tactic rows depending on the tab, hence the two casts.
    for (const auto& row : listRelation->getNodeContainer()->getChildren()) {
        if (auto* heroes = dynamic_cast<PveNewHeroInfoCCB*>(row.get())) heroes->showPlaces();
        if (auto* tactic = dynamic_cast<PveNewZhanfaCCB*>(row.get())) tactic->showPlaces();
    }
}

// ---- What each tap does

void PveNewPlayer::toggle(int mark) {
    (*marks_[mark])->setVisible(!(*marks_[mark])->isVisible());
    // Only the list depends on the marks; places and cost stay as they are.
    upDataWuJiang();
}

void PveNewPlayer::addCostNum() {
    // The limit is checked before the popup opens, and again in menuCallbackOK before the request
    // goes out.
    if (recordToChange(*mode_, city_).costBuys >= cityfight::costBuysAllowed) return toast(textsOf(*mode_).costSoldOut);
    if (mode_->daily) mainScene().OpenFightPveBuyCost(city_);
    else mainScene().OpenNewPveBuyCost(city_);
}

void PveNewPlayer::menuCallbackHelp() {
    if (mode_->daily) mainScene().OpenFightPveBuZhenHelp();
    else mainScene().OpenNewPveBuZhenHelp();
}

void PveNewPlayer::menuCallbackBack() {
    const CityRecord record = recordToChange(*mode_, city_);
    // A line-up may go over its limit while it is being edited, but Back refuses to leave with it:
    // a cost of 52 against 50 gives a toast and the screen stays, while exactly 50 passes.
    if (mode_->costOf(Role::self()->bag, record) > cityfight::capacityOf(record)) return toast(textsOf(*mode_).tooDear);
    dismiss();
    showCityReview(*mode_, city_);
}

void PveNewPlayer::WuJiangDown(int heroId) {
    const CityRecord record = recordToChange(*mode_, city_);
    // The position found is the place number sent to the server, counted from 0: the hero at the
    // third place goes out as place 2. An id no longer in the record is answered with a toast and
    // no request.
    const auto there = std::ranges::find(record.heroes, heroId);
    if (there == record.heroes.end()) return toast(textsOf(*mode_).notThere);
    askForHero(*mode_, city_, CityMove::Down, int(there - record.heroes.begin()), heroId);
}

void PveNewPlayer::ZhanFaDown(int tacticId) {
    const CityRecord record = recordToChange(*mode_, city_);
    const auto there = std::ranges::find(record.tactics, tacticId);
    if (there == record.tactics.end()) return toast("PVE_NEW_HERO_UNFIGHT_ERROR_NO_BUFF");
    askForTactic(*mode_, city_, CityMove::Down, int(there - record.tactics.begin()), tacticId);
}

// ---- What each reply does

template<class Reply> void PveNewPlayer::heroMoved(const Reply& r) {
    const bool up = CityMove(r.operation) == CityMove::Up;
    // Taking a hero down writes 0 into the place named by the reply. A refusal leaves the record
    // alone, and the redraw below then shows the record unchanged.
    if (r.result == 0) cityfight::put(recordToChange(*mode_, city_).heroes, cityfight::heroPlaces, r.place, up ? r.heroId : 0);
    else toast(up ? "PVE_NEW_HERO_FIGHT_ERROR" : "PVE_NEW_HERO_UNFIGHT_ERROR");
    upDataPre();
}

template<class Reply> void PveNewPlayer::tacticMoved(const Reply& r) {
    const bool up = CityMove(r.operation) == CityMove::Up;
    if (r.result == 0)
        cityfight::put(recordToChange(*mode_, city_).tactics, cityfight::tacticPlaces, r.place, up ? r.tacticId : 0);
    else toast(textsOf(*mode_).tacticRefused);
    upDataPre();
}

template<class Reply> void PveNewPlayer::costBought(const Reply& r) {
    if (!passed(r.result, {otherwise("PVE_NEW_BUGCOST_ERROR")})) return;
    // The purchase is counted before upDataPre, so the redraw works from the new record. A refused
    // purchase has already returned above, with the count untouched.
    countOn(recordToChange(*mode_, city_).costBuys);
    upDataPre();
    toast("PVE_NEW_BUGCOST_OK");
}

// ================================================================ More cost for silver

class PveNewCostTip : public Screen<PveNewCostTip, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("menuCallbackOK", &Self::menuCallbackOK, "miOK")
            .click("menuCallbackquxiao", &Self::dismiss, "miquxiao")
            .click("closeC", &Self::dismiss, "close");
    }
    void setData(const CityMode& mode, int city) {
        mode_ = &mode;
        city_ = city;
        JinBiCount->setString("%d", cityfight::moreCostPrice);
        CostNum->setString("%d", cityfight::moreCost);
    }

private:
    void loaded() override { setOperatorState(); }
    void menuCallbackOK();

    const CityMode* mode_ = &newCities;
    int city_ = 0;
    BIND(Label, JinBiCount, CostNum)
    BIND(MenuItem, miOK, miquxiao, close)
};
SCREEN(PveNewCostTip)

static void openCostTip(const CityMode& mode, int city) {
    if (auto* s = mainScene().pop<PveNewCostTip>(2, mode.daily ? 146 : 1043)) {
        s->setData(mode, city);
        s->setVisible(true);
    }
}
void GameMainScene::OpenNewPveBuyCost(int city) { openCostTip(newCities, city); }
void GameMainScene::OpenFightPveBuyCost(int city) { openCostTip(dailyCities, city); }

void PveNewCostTip::menuCallbackOK() {
    constexpr Ask once{.wait = true, .once = true};
    // These checks spare a request that is bound to fail. Silver is not taken here, and the
    // purchase is counted in PveNewPlayer::costBought once the server agrees.
    if (Role::self()->GetRoleValue(RV_SILVER) < cityfight::moreCostPrice) return toast("PVE_NEW_NO_JINBI");
    if (recordToChange(*mode_, city_).costBuys >= cityfight::costBuysAllowed) return toast("PVE_NEW_COST_BUY_MAX_TIME");
    if (mode_->daily) mainScene().request(STRUCT_NCS_ROLE_FIGHT_PVE_BUY_COST_REQUEST{city_}, once);
    else mainScene().request(STRUCT_NCS_ROLE_NEW_PVE_BUY_COST_REQUEST{city_}, once);
    dismiss();
}
