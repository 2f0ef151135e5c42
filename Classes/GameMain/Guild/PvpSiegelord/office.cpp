// The office of the war: the city that the guild attacks, and all that it holds, each with what the player can do there now.
#include "Classes/GameMain/Guild/PvpSiegelord/citywar.h"

#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/RoleGuild.h"
#include "Classes/GameMain/Guild/PvpSiegelord/SwipeStrip.h"
#include "Classes/GameMain/kit/Results/RankRows.h"
#include "Classes/GameMain/scene/messages/Guild.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/CityWarMapTables.h"
#include "base/Lookup.h"
#include "protocol/MessageId.h"
#include "protocol/citywarcamp.h"
#include "protocol/citywarmap.h"
#include "protocol/citywarreport.h"

using City = CFamilyJunjiChuCityInfo;

namespace {

// The order counts: the office sorts its cities by this value, highest first, so held cities lead,
// then attacked ones, then those at peace.
enum FightSide { Peace, Attacks, Defends };
enum FightResult { Undecided, Held, Taken };    // the holder's fortune

// What can be done about a city. One of these shows at a time.
enum class Deed { None, Look, Build, SignUp, Enter, LineUp, Wait, Watch, Won, Lost };

// The tests run from the general to the particular, and the comparisons rely on the phases being
// numbered in their order of play. A city without an id gets None. A peaceful one can be looked at
// while sieges are declared, but gets None once the phase has passed Declared.
Deed deedFor(const City& city) {
    using enum Deed;
    using citywar::Phase;
    const int phase = war().cityFightPhase;
    // Both ids may be 0, which would make signedUp true for no city; the next line returns before
    // that can matter.
    const bool officer = guilds::isOfficer(role<RoleGuild>().guildJob), signedUp = war().cityFightSignedCityId == city.cityId;
    if (!city.cityId || (city.fightSide == Peace && phase > Phase::Declared)) return None;
    if (phase >= Phase::Declare && phase <= Phase::Declared) return Look;
    // Only officers of the defending guild may build; attackers and plain members see no button in
    // this phase.
    if (phase == Phase::Build) return city.fightSide == Defends && officer ? Build : None;
    if (phase == Phase::SignUp) return signedUp ? Enter : Deed::SignUp;
    if (phase == Phase::LineUp) return officer ? Deed::LineUp : Wait;
    if (!citywar::isBattle(phase)) return None;
    // While the fight is open, a player signed up for this very city may go in, and others can
    // only watch.
    if (city.fightResult == Undecided) return signedUp ? Enter : Watch;
    // The result is told from the holder's side, so it has to be turned for attackers. Held and
    // Defends give true == true, Won; Taken and Attacks give false == false, also Won; Held and
    // Attacks differ, Lost.
    return (city.fightResult == Held) == (city.fightSide == Defends) ? Won : Lost;
}

// The buttons and marks of a layout, by deed.
struct Deeds {
    // The nodes must stand in the order of Deed after None, since show matches them by position.
    // The first two go by different names in each layout, so the caller passes them.
    explicit Deeds(ScreenCore& s, const char* look, const char* build)
        : nodes{{s, look},    {s, build},      {s, "Baoming"}, {s, "Enter"}, {s, "ZhenrongChange"},
                {s, "Start"}, {s, "FightIng"}, {s, "Win"},     {s, "Failed"}} {}
    void show(Deed deed) const {
        // The counter is raised before it is compared, so the first node answers to 1, Look, and
        // the fourth to 4, Enter. None is 0 and matches no node, which hides them all.
        for (int i = 0; const auto& node : nodes) node->setVisible(++i == int(deed));
    }
    Bound<Node> nodes[9];
};

// Texts are asked for levels 1 to 3 only: level 0 reads as 1, and level 5 as 3.
std::string levelName(int level) { return textOf(format("SIEGELORD_CITY_LV_NAME_%d_1", std::clamp(level, 1, 3))); }

void enter(int city) { mainScene().request(STRUCT_NCS_FAMILY_CITY_FIGHT_ENTER_CITY_REQUEST{city}, {.once = true}); }

void signUp(int city) {
    constexpr int changeOfMind = 3;
    // Whoever has signed up for a city already isn't signed up again at once: the consume screen
    // opens in its changeOfMind mode, and no join request goes out from here.
    if (war().cityFightSignedCityId > 0) mainScene().enterSiegelordCityXuanZhanConsume(city, false, 0, 0, changeOfMind);
    else mainScene().request(STRUCT_NCS_FAMILY_CITY_FIGHT_JOIN_FIGHT_REQUEST{city}, {.once = true});
}

}    // namespace

// One place in the strip of the office: a city, or a free place. It keeps a copy of its city, so
// that refresh can redraw it after a change of phase without new data.
class Siegelord_Camp_JunjichuCCB : public Screen<Siegelord_Camp_JunjichuCCB> {
public:
    static void describe(Spec& s) {
        s.click("iconBtn", &Self::nothing, "icon").click("BaomingBtn", &Self::BaomingBtn, "Baoming");
        // Four buttons share one handler, as each of them leads into the city; deeds_ decides
        // which one can be seen.
        for (const auto& [selector, item] : {std::pair("EnterBtn", "Enter"), std::pair("ZhenrongChangeBtn", "ZhenrongChange"),
                                             std::pair("ChengfangSetBtn", "ChengfangSet"), std::pair("CheckBtn", "Check")})
            s.click(selector, &Self::enterCity, item);
    }
    void show(const City&);    // none: a free place
    void refresh();

private:
    void nothing() {}
    void BaomingBtn() { signUp(city_.cityId); }
    void enterCity() { enter(city_.cityId); }

    City city_;
    Deeds deeds_{*this, "Check", "ChengfangSet"};
    BIND(MenuItemImage, icon)
    BIND(Label, name, num, chengwei, JuntuanName)
    BIND(Node, NoFight, shoucheng, otherNode, Nocity)
};
SCREEN(Siegelord_Camp_JunjichuCCB)

class Siegelord_Camp_Junjichu : public Screen<Siegelord_Camp_Junjichu, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("closeBtnClick", &Self::dismiss)
            .click("closeBtn_handler", &Self::lookAtTarget, "closeBtn")
            .click("zhanbaoBtnClick", &Self::zhanbaoBtnClick)
            .click("gotoBtnClick", &Self::gotoBtnClick)
            .click("leftBtn", &Self::turn, "next", 1)
            .click("rightBtn", &Self::turn, "previous", -1)
            .click("EnterBtn", &Self::enterTarget, "Enter")
            .click("ZhenrongChangeBtn", &Self::enterTarget, "ZhenrongChange")
            .click("BaomingBtn", &Self::BaomingBtn, "Baoming")
            .reply(&Self::signedUp)
            .hear(warClockChanged, &Self::phaseChanged)
            .hear(declaredByAnother, &Self::askAnew);
    }
    void show(const std::vector<City>&, const City& target, int cities, int rank, int attack);

private:
    void showTarget();
    void refresh();
    void turn(int by) { list->turn(by); }
    void lookAtTarget();
    void zhanbaoBtnClick();
    void gotoBtnClick() { returnToWarMap(); }
    void enterTarget() { enter(target_.cityId); }
    void BaomingBtn() { signUp(target_.cityId); }
    void signedUp(const STRUCT_NCS_FAMILY_CITY_FIGHT_JOIN_FIGHT_RESPONSE&);
    void phaseChanged();
    // The reply comes back through entered, which stores phase and sign-up, and showOffice, which
    // fills the screen anew.
    void askAnew() { request(STRUCT_NCS_FAMILY_CITY_FIGHT_ENTER_JUNJICHU_REQUEST{}, {.wait = true, .once = true}); }

    City target_;
    // The pages in the list hold the cells; these weak references only serve to redraw them, and
    // are tested before use.
    std::vector<Weak<Siegelord_Camp_JunjichuCCB>> cells_;
    Deeds deeds_{*this, "closeBtn", nullptr};
    BIND(SwipeStrip, list)
    BIND(MenuItem, previous, next)
    BIND(Node, xuanzhanAllInfo, Noxuanzhan)
    BIND(Sprite, spPlayerIcon)
    BIND(Label, CityName, chengwei, lblPlayerLv, FodderNum, WoodNum, IronNum, StoneNum, renshuname, renshuNum, Num1, Num2, ATKNum,
         Rank)
};
SCREEN(Siegelord_Camp_Junjichu)

// Three cities, as the strip shows them at a time.
class SiegeOfficePage : public Screen<SiegeOfficePage> {
public:
    BoundList<Siegelord_Camp_JunjichuCCB> cities{*this, "city%d", 1, 3};
};
SCREEN(SiegeOfficePage)

void GameMainScene::enterSiegelordCampJunjichu(const std::vector<City>& cities, const City& target, int count, int rank,
                                               int attack) {
    if (auto* s = showLocked<Siegelord_Camp_Junjichu>(1, 1101)) s->show(cities, target, count, rank, attack);
}

// ---- How it draws itself

void Siegelord_Camp_Junjichu::show(const std::vector<City>& all, const City& target, int count, int rank, int attack) {
    // Kept as a copy, because refresh and the taps need the target long after the reply is gone.
    target_ = target;
    // The labels don't match their names: Num1 takes the rank of the guild, while Rank below takes
    // its funds.
    Num1->setString(rankText(rank));
    Num2->setString("%d/%d", count, citywar::mostCities);
    ATKNum->setString("%d", attack);
    // If no funds are stored, the label stays as it was.
    if (const int* funds = findIn(war().cityFightResources, citywar::Funds)) Rank->setString("%d", *funds);

    std::vector<City> cities = all;
    // Stable, so that cities on the same side keep the order in which the server sent them.
    std::ranges::stable_sort(cities, std::greater<>(), &City::fightSide);
    const size_t perPage = 3;
    cells_.clear();
    list->clearItem();
    // At least one page is made, so a guild without cities still sees three free places. Four
    // cities make two pages, the second with one city and two free places.
    for (size_t i = 0; i < std::max<size_t>(cities.size(), 1); i += perPage) {
        auto& page = addCell<SiegeOfficePage>(*list);
        for (size_t k = 0; k < perPage; ++k) {
            Siegelord_Camp_JunjichuCCB* cell = page.cities[int(k)].get();
            if (!cell) continue;
            cell->show(i + k < cities.size() ? cities[i + k] : City());
            cells_.emplace_back(cell);
        }
    }
    list->align({.flow = Flow::Across});
    list->setArrows(*previous, *next);
    refresh();
}

// Draws from what is stored and sends nothing. It is enough when only the phase or the sign-up has
// changed, since the cells and target_ keep their cities.
void Siegelord_Camp_Junjichu::refresh() {
    showTarget();
    deeds_.show(deedFor(target_));
    for (const auto& cell : cells_)
        if (cell) cell->refresh();
}

void Siegelord_Camp_Junjichu::showTarget() {
    // After the war, or when the table has no such city, the sign for no target takes the place of
    // the details.
    const auto* row = war().cityFightPhase == citywar::Over ? nullptr : CityFightCityTableData::getById(target_.cityId);
    xuanzhanAllInfo->setVisible(row);
    Noxuanzhan->setVisible(!row);
    if (!row) return;
    spPlayerIcon->initWithFile(row->picture);
    CityName->setString(row->name);
    chengwei->setString(levelName(row->level));
    lblPlayerLv->setString("%d", row->level);
    // Only the first bonus of the row is shown. An empty list has no front, so a default one
    // stands in for it.
    const CityToResBuff bonus = row->resources.empty() ? CityToResBuff() : row->resources.front();
    WoodNum->setString("%d%%", bonus.wood);
    IronNum->setString("%d%%", bonus.iron);
    StoneNum->setString("%d%%", bonus.stone);
    FodderNum->setString("%d%%", bonus.fodder);
    renshuname->setString(target_.guildName);
    renshuNum->setString("%d", target_.peopleCount);
}

// A free place has no row in the table and shows Nocity. It must still reach refresh, which hides
// the marks and buttons that belong to a city.
void Siegelord_Camp_JunjichuCCB::show(const City& city) {
    city_ = city;
    const auto* row = CityFightCityTableData::getById(city.cityId);
    otherNode->setVisible(row);
    Nocity->setVisible(!row);
    if (row) {
        icon->setNormalImage(Sprite::create(row->picture));
        name->setString(row->name);
        num->setString(textOf("SIEGELORD_CITY_LV_WENZI", row->level));
        chengwei->setString(levelName(row->level));
    }
    refresh();
}

void Siegelord_Camp_JunjichuCCB::refresh() {
    // The id is tested too, because a free place also counts as Peace and would otherwise be
    // marked as a city without a fight.
    NoFight->setVisible(city_.cityId && city_.fightSide == Peace);
    shoucheng->setVisible(city_.fightSide == Defends);
    JuntuanName->setString(city_.fightSide == Defends ? city_.guildName : "");
    // Peace is caught before deedFor, which would answer Look for a peaceful city in the declaring
    // phases; in the strip such a city offers no button.
    deeds_.show(city_.fightSide == Peace ? Deed::None : deedFor(city_));
}

// ---- What each tap does

void Siegelord_Camp_Junjichu::lookAtTarget() {
    // Without a target there is nothing to ask about.
    if (target_.cityId)
        request(STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_CITY_DETAILS_REQUEST{target_.cityId},
                {.wait = true, .id = MessageId::CityWarCity});
}

void Siegelord_Camp_Junjichu::zhanbaoBtnClick() {
    constexpr int afterTheBattle = 257;
    // While the battle lasts, the tap gives an error and no request for the log is sent.
    if (citywar::isBattle(war().cityFightPhase)) return toastError(afterTheBattle);
    request(STRUCT_NCS_FAMILY_CITY_FIGHT_LOOK_FAMILY_CITY_LOG_REQUEST{}, {.wait = true});
}

// ---- What the server says

// The model has stored it by now.
void Siegelord_Camp_Junjichu::signedUp(const STRUCT_NCS_FAMILY_CITY_FIGHT_JOIN_FIGHT_RESPONSE& r) {
    if (!passed(r.result)) return;
    toast("SIEGELORD_CITY_BAOMING_OK");
    refresh();
}

// Troops sign up and cities change hands, but not in the middle of a round.
void Siegelord_Camp_Junjichu::phaseChanged() {
    const int phase = war().cityFightPhase;
    // Within a battle the stored data will do, except at Orders, where a new round begins. There,
    // and in phases outside the battle, the lists may be out of date and the server is asked.
    if (citywar::isBattle(phase) && phase != citywar::Orders) refresh();
    else askAnew();
}

static void entered(const STRUCT_NCS_FAMILY_CITY_FIGHT_ENTER_JUNJICHU_RESPONSE& r) {
    if (r.result != 0) return;
    war().cityFightPhase = r.phase;
    // Negative ids become 0, so that one value stands for not signed up: -1 is stored as 0, and
    // the test for > 0 in signUp fails as it should.
    war().cityFightSignedCityId = std::max(r.signedUpCityId, 0);
}
static const ModelRows stored{entered};

// Relies on entered having stored the phase and the sign-up from this same reply, as deedFor reads
// them from war() while the screen is drawn.
static void showOffice(const STRUCT_NCS_FAMILY_CITY_FIGHT_ENTER_JUNJICHU_RESPONSE& r) {
    if (passed(r.result)) mainScene().enterSiegelordCampJunjichu(r.cities, r.targetCity, r.cityCount, r.rank, r.attack);
}
static const SceneRows shown{showOffice};
