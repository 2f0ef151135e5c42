// What the server tells of the war for cities, whichever screen is up.
#include "Classes/GameMain/Guild/PvpSiegelord/citywar.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleGuild.h"
#include "Classes/GameMain/kit/duels.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Guild.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/CityFightAssist.h"
#include "Classes/public/StaticData/CityWarMapTables.h"
#include "Classes/public/names/FightType.h"
#include "Classes/public/names/Page.h"
#include "base/Lookup.h"
#include "protocol/citywarcamp.h"

// ---- Rules

int warStock(citywar::Resource resource) { return valueIn(war().cityFightResources, resource); }

// Null as long as no rank experience is in the map, which isn't the same as an experience of 0:
// that one is looked up. Callers have to test the result.
const CityFightTitleLvTableData* ownMilitaryRank() {
    const int* experience = findIn(war().cityFightResources, citywar::RankExperience);
    return experience ? CityFightAssist::getFamilyerTitleDataByExp(*experience) : nullptr;
}

// More than a question: outside a war it also shows the error, so callers just stop on false and
// shouldn't add a message.
bool warRuns() {
    if (war().cityFightPhase != citywar::NoWar) return true;
    toastError(citywar::NoWarNow);
    return false;
}

bool isTaskDone() { return war().cityFightTaskTip; }

std::string titleOf(const CityFightCityTableData& city) {
    static constexpr const char* levels[] = {"SIEGELORD_CITY_LV_NAME_1", "SIEGELORD_CITY_LV_NAME_2", "SIEGELORD_CITY_LV_NAME_3"};
    // Level 1 becomes index 0. Level 0 wraps to a huge index, so it fails the check below like a
    // level of 4, and the city's name stands alone.
    const size_t level = size_t(city.level) - 1;
    return level < std::size(levels) ? textOf(levels[level]) + city.name : city.name;
}

std::string guildOn(const std::string& server, const std::string& guild) {
    // A guild without a server name is shown plain, without the dot between.
    return server.empty() ? guild : format("%s · %s", server, guild);
}

// ---- Ways

void returnToWarMap() {
    // Without a guild there is no war map to ask for, so the way leads to the main page. Otherwise
    // showMap opens the map once the answer is there.
    if (role<RoleGuild>().guild.common.guildId == 0) return mainScene().enterMainPage(false, true);
    mainScene().request(STRUCT_NCS_FAMILY_CITY_FIGHT_GET_SUMMARY_REQUEST{}, {.wait = true});
}

// ---- The phase

void PhaseSigns::show(bool timeInPeace) const {
    using namespace citywar;
    // The values are indexes into signs_, so their order must match it. None is no sign but their
    // number, and ends the loop below.
    enum Sign { Declarations, Defences, SignUps, LineUps, Battle, Reports, None };
    static constexpr struct {
        int first, last;
        Sign sign;
        bool timed = true;
    } rows[] = {{Declare, DeclareGreat, Declarations},
                {Build, Build, Defences},
                {citywar::SignUp, citywar::SignUp, SignUps},
                {LineUp, LineUp, LineUps},
                {Orders, Sieges, Battle, false},
                {Reckoning, Reckoning, Reports, false}};
    const int phase = war().cityFightPhase;
    // Both ends of a row belong to it, so a phase anywhere from Orders to Sieges finds the row of
    // Battle. A phase in no row, such as Declared or NoWar, gives the end of the array, which must
    // not be dereferenced.
    const auto* row = std::ranges::find_if(rows, [=](const auto& r) { return phase >= r.first && phase <= r.last; });
    const bool known = row != std::end(rows);
    for (int i = 0; i < None; ++i) signs_[i]->setVisible(known && i == row->sign);
    // A phase with a sign follows its row, so Battle and Reports hide the time. One without a sign
    // shows it, except that peace does so only if timeInPeace is set.
    time_->setVisible(known ? row->timed : phase != NoWar || timeInPeace);
    ends_->setVisible(!known);
    // Written even while hidden; it is seen only when the phase has no sign.
    ends_->setString(textOf(phase == Declared ? "CITY_WAR_BEFORE_DEFENCES"
                            : phase != NoWar  ? "CITY_WAR_OVER"
                            : timeInPeace     ? "CITY_WAR_IN_PEACE"
                                              : "CITY_WAR_PEACE"));
    countdown(*time_, war().cityFightPhaseEndTime, clockText);
}

// ---- What is shown

static void showPhase(const STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_TIME_STATUS&) {
    // The message itself isn't read here: listeners such as the camp's signs take the phase and
    // its end from war().
    broadcast(warPhaseChanged);
    broadcast(warClockChanged, false);
}

static void showStock(const STRUCT_NS_FAMILY_CITY_FIGHT_RESOURCE_UPDATE& r) {
    broadcast(warResourcesChanged);
    // Only this kind can change the military rank, so the other stocks spare the redraw.
    if (r.kind == citywar::RankExperience) mainScene().RefreshRoleInfoLayer();
}

static void showMap(const STRUCT_NCS_FAMILY_CITY_FIGHT_GET_SUMMARY_RESPONSE& r) {
    if (!passed(r.result)) return;
    mainScene().enterSiegelordInfo(r);
    // Follows the map, so that a bar which loaded with it and drew the older details is redrawn by
    // the broadcast inside.
    mainScene().enterSiegelordRoleInfo(r.roleDetails);
    if (r.bandits > 0) mainScene().enterSiegelordLiuKou(r.bandits);
    mainScene().RefreshRoleInfoLayer();    // his rank raises the power
}

static void showCity(const STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_CITY_DETAILS_RESPONSE& r) {
    if (passed(r.result)) mainScene().enterSiegelordCityInfo(r);
}

static void showBids(const STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_APPLYDATA& r) { broadcast(warBidsChanged, r); }

static void showDeclaration(const STRUCT_NCS_FAMILY_CITY_FIGHT_APPLY_CITY_RESPONSE& r) {
    if (passed(r.result)) broadcast(declaredByPlayer);
}
static void showWithdrawal(const STRUCT_NCS_FAMILY_CITY_FIGHT_CANCEL_APPLY_CITY_RESPONSE& r) {
    // The same signal as for a declaration, so a listener can't tell from it which of the two
    // happened.
    if (passed(r.result)) broadcast(declaredByPlayer);
}
static void showTarget(const STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_MEMBER_FAMILY_APPLY&) { broadcast(declaredByAnother); }

static void showGovernor(const STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_TAISHOU_INFO& r) {
    // Whoever isn't the governor named gets an empty value instead of another player's city.
    // warGovernorChanged goes out in both cases.
    if (r.governor.roleId == Role::self()->roleId) broadcast(ownCityChanged, r);
    else broadcast(ownCityChanged, std::nullopt);
    broadcast(warGovernorChanged, r);
}

static void showChallenge(const STRUCT_NCS_FAMILY_CITY_FIGHT_PK_TAISHOU_RESPONSE& r) {
    if (!passed(r.result)) return;
    broadcast(governorChallenged);    // before the battle hides the page
    watchDuel(r.fight, FightType::Governor);
}

static void showSpoils(const STRUCT_NCS_FAMILY_CITY_FIGHT_WIPEOUT_LIUKOU_RESPONSE& r) {
    // The page with the animation hears this reply as well and closes itself on a failure; here a
    // failure opens no loot.
    if (passed(r.result)) mainScene().enterSiegelordLiuKouRward(r.rewards, r.resources);
}

static void showBandits(const STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_TASK_STATUS& r) {
    // A count of 0 does nothing: this handler only puts up the sign and doesn't take one down.
    if (r.bandits > 0) mainScene().enterSiegelordLiuKou(r.bandits);
}

static void leaveForTheCity(const STRUCT_NS_FAMILY_CITY_FIGHT_BE_KICKED_FROM_FAMILY&) {
    if (mainScene().m_nLayerState != Page::City) toast("FAMILY_REMOVE");    // the hall has said so already
    // Stands outside the check, so the main page is entered even when no toast is shown.
    mainScene().enterMainPage();
}

// The handlers are static and reached through this table; one left out would not be called.
static const SceneRows shown{showPhase,  showStock,    showMap,       showCity,   showBids,    showDeclaration, showWithdrawal,
                             showTarget, showGovernor, showChallenge, showSpoils, showBandits, leaveForTheCity};
