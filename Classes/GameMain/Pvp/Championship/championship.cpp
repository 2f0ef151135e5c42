/*
 * Handles the server's messages about the championship and offers its screens some common helpers.
 * The handlers listed in stored copy replies into the role's RoleChampionship; those listed in
 * shown open pages and pop-ups or broadcast that something has changed. A reply with a failing
 * result leaves the model as it was. The marks of the divisions read the model at the moment they
 * are refreshed, so a screen has to refresh them again after a change.
 */
#include "Classes/GameMain/Pvp/Championship/championship.h"

#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleChampionship.h"
#include "Classes/GameMain/Pvp/Ladder/ladder.h"
#include "Classes/GameMain/kit/Heroes/HeroBoard.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Player.h"
#include "Classes/GameMain/scene/messages/Pvp.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "protocol/login.h"

namespace championship {

RoleChampionship& model() { return role<RoleChampionship>(); }

std::string roundTitle(int round) {
    static constexpr const char* titles[] = {
        "PVPTOPBATTLE_STEP_64_State", "PVPTOPBATTLE_STEP_32_State", "PVPTOPBATTLE_STEP_16_State", "PVPTOPBATTLE_STEP_8_State",
        "PVPTOPBATTLE_STEP_4_State",  "PVPTOPBATTLE_STEP_2_State",  "PVPTOPBATTLE_STEP_1_State"};
    return round >= 0 && round < int(std::size(titles)) ? textOf(titles[round]) : "";
}

// Divisions count from 1, unlike the rounds above: division 1 reads names[0], and a number out of
// range gives an empty text.
std::string divisionName(int division) {
    static constexpr const char* names[] = {"PVPTOPBATTLE_NAME_1", "PVPTOPBATTLE_NAME_2", "PVPTOPBATTLE_NAME_3",
                                            "PVPTOPBATTLE_NAME_4"};
    return division >= 1 && division <= divisions ? textOf(names[division - 1]) : "";
}

// ---- Players

void showPlayer(Label& label, int zoneId, const std::string& name) {
    if (const ZoneNameTableData* zone = ZoneNameTableData::getById(zoneId)) label.setString("[%s]%s", zone->name, name);
}

void askForPlayer(int zoneId, int roleId, int popLayer) {
    // Without a role there is nobody to ask about. A tap on the player's own entry gets a toast in
    // place of a request.
    if (roleId <= 0) return;
    if (ladder::isOwn(zoneId, roleId)) toast("PVPTOPBATTLE_MYSELF");
    else calls::askForCrossPlayer(zoneId, roleId, popLayer);
}

void askForReplay(int fightId) {
    if (fightId > 0) mainScene().request(STRUCT_NCS_ROLE_ZHENGBA_LOOK_CAMERA_REQUEST{.fightId = fightId}, {.wait = true});
}

OwnHeroes ownHeroes() {
    const std::vector<int64_t> lineUp = lineUpUuids();
    const std::vector<PVP_LIST_INFO_HERO_INFO> heroes = Role::self()->getPvpListInfo(false).heroes;
    OwnHeroes own;
    // The two lists are matched by position, so they must be in the same order. The shorter one
    // sets the end, and what the longer one has beyond it is left out.
    for (size_t i = 0; i < std::min(lineUp.size(), heroes.size()); ++i) own[lineUp[i]] = heroes[i];
    return own;
}

// ---- The marks

DivisionMarks::OfDivision::OfDivision(ScreenCore& s, const std::string& letter)
    : bet(s, "NodeMark_Guess" + letter), missing(s, "NodeMark_LoginNO" + letter), signedUp(s, "NodeMark_LoginOK" + letter),
      update(s, "NodeMark_Update" + letter), goesOn(s, "NodeMark_pass" + letter), closed(s, "NodeMark_forbidden" + letter) {}

// Letters A to D stand for divisions 1 to 4. refresh relies on this order when it passes i + 1.
DivisionMarks::DivisionMarks(ScreenCore& s) : divisions_{{s, "A"}, {s, "B"}, {s, "C"}, {s, "D"}} {}

void DivisionMarks::startBobbing() const {
    for (const OfDivision& division : divisions_) {
        bob(*division.update);
        bob(*division.bet);
    }
}

void DivisionMarks::refresh(bool withBets) const {
    for (int i = 0; i < divisions; ++i) divisions_[i].show(i + 1, withBets);
}

void DivisionMarks::OfDivision::show(int division, bool withBets) const {
    const RoleChampionship& now = model();
    // Whether pairOf gives anything decides between the two marks of the qualifying stage. Both
    // vanish in the knock-out.
    const bool qualifying = !isKnockOut(now.status), has = !pairOf(division).empty();
    signedUp->setVisible(qualifying && has);
    missing->setVisible(qualifying && !has);

    // There may be fewer areas than divisions, for instance before a summary has come. The check
    // keeps the index below in range, and a division without an area shows no mark of the
    // knock-out.
    const bool known = !qualifying && size_t(division) <= now.areas.size();
    const auto area = known ? now.areas[size_t(division) - 1] : CrossZhengBaZhengBaSaiQuInfoClient{};
    // The update mark is for a player in the bracket whose line-up hasn't changed yet, and just
    // while the round is being prepared. It goes before the bet mark, so the two don't show
    // together.
    const bool prepares = known && isPreparation(now.status), mayUpdate = prepares && area.inBracket && !area.lineUpChanged;
    update->setVisible(mayUpdate);
    bet->setVisible(withBets && prepares && !mayUpdate && now.news.bet);
    goesOn->setVisible(known && area.open && !area.inBracket);
    closed->setVisible(known && !area.open);
}

// ---- What is stored

static void noteStatus(const STRUCT_NS_ROLE_ZHENGBA_PUSH_TIME_STATUS& r) {
    model().status = r.step;
    if (!isKnockOut(r.step)) return;
    // With each status of the knock-out the line-up counts as unchanged again, which lets the
    // update mark come back.
    for (CrossZhengBaZhengBaSaiQuInfoClient& area : model().areas) area.lineUpChanged = area.value1 = false;
}

constexpr int mostSeasons = 999;    // each has a row in the list of champions

static void noteSummary(const STRUCT_NCS_ROLE_ZHENGBA_GET_SUMMARY_RESPONSE& r) {
    if (r.result != 0) return;
    RoleChampionship& now = model();
    now.status = r.step;
    // A negative edition becomes 0 and 1200 becomes 999, which bounds the loop that builds the
    // hall's list.
    now.season = std::clamp(r.edition, 0, mostSeasons);
    now.lineUps = r.lineUps;
    now.areas = r.areas;
    now.champions = r.champions;
}

static void noteBracket(const STRUCT_NCS_ROLE_ZHENGBA_ENTER_SAIQU_64_RESPONSE& r) {
    if (r.result != 0) return;
    model().bracket = r;
    // The flags go into areas that a summary has brought. A division without one is skipped, not
    // added.
    for (const auto& [division, isIn] : r.inBracket)
        if (division >= 1 && size_t(division) <= model().areas.size()) model().areas[size_t(division) - 1].inBracket = isIn;
}

static void noteEnvelope(const STRUCT_NCS_ROLE_ZHENGBA_GET_ENVELOPE_RESPONSE& r) {
    if (r.result != 0) return;
    // The |= keeps an envelope marked that was taken earlier, when this reply is about another
    // division.
    for (CrossZhengBaGuanJunInfoClient& champion : model().champions) champion.taken |= champion.area == r.area;
}

static void noteNews(const STRUCT_NS_ROLE_ZHENGBA_REDSIGN& r) { model().news = r; }

static void beginDay(const STRUCT_NS_ROLE_SERVER_ZERO&) {
    // Once a champion's cell is filled anew from the model, it offers the envelope again.
    for (CrossZhengBaGuanJunInfoClient& champion : model().champions) champion.taken = false;
}

static const ModelRows stored{noteStatus, noteSummary, noteBracket, noteEnvelope, noteNews, beginDay};

// ---- What is shown

static bool succeeded(int result) {
    if (result != 0) toast("OPERATION_FAILED");
    return result == 0;
}

// noteStatus stores the status from the same message. Here the listeners are told to redraw, among
// them the hub of challenges.
static void tellStatus(const STRUCT_NS_ROLE_ZHENGBA_PUSH_TIME_STATUS&) {
    broadcast(tipsChanged);
    broadcast(championshipChanged);
}

static void showGate(const STRUCT_NCS_ROLE_ZHENGBA_GET_SUMMARY_RESPONSE& r) {
    constexpr int unreachable = 2;
    // This code has its own text and is tested first, since succeeded would show the general
    // failure for it.
    if (r.result == unreachable) toast("NOT_CONNECTED_CENTER_SERVER");
    else if (succeeded(r.result)) mainScene().enterPvpTopBattleLayer(r.edition);
}

static void showQualifying(const STRUCT_NCS_ROLE_ZHENGBA_YUXUAN_ENTER_SAIQU_RESPONSE& r) {
    if (succeeded(r.result)) mainScene().enterPvpTopBattleFightLayer(r);
}
// Unlike the qualifying page, this one is handed no reply: noteBracket puts the same message into
// the model.
static void showBracket(const STRUCT_NCS_ROLE_ZHENGBA_ENTER_SAIQU_64_RESPONSE& r) {
    if (succeeded(r.result)) mainScene().enterPvpTopBattleFight64Layer();
}
static void showReplay(const STRUCT_NCS_ROLE_ZHENGBA_LOOK_CAMERA_RESPONSE& r) {
    if (succeeded(r.result)) mainScene().enterPvpTopBattleReplayLayer(r);
}

// The hall offers no envelopes.
static void showHall(const STRUCT_NCS_ROLE_ZHENGBA_HISTORY_RESPONSE& r) {
    STRUCT_NCS_ROLE_ZHENGBA_HISTORY_RESPONSE season = r;
    // Marked in a copy, so the reply and the model stay as they are. A cell hides its envelope
    // button when taken is set.
    for (CrossZhengBaGuanJunInfoClient& champion : season.champions) champion.taken = true;
    mainScene().enterPvpTopBattleKingLayer(season);
}

static void showEnvelope(const STRUCT_NCS_ROLE_ZHENGBA_GET_ENVELOPE_RESPONSE& r) {
    if (!passed(r.result)) return;
    mainScene().enterGiftBagPrompt(r.rewards);
    broadcast(championshipEnvelopeTaken);
}

static void showBets(const STRUCT_NCS_ROLE_ZHENGBA_GETGUESSDATA_RESPONSE& r) { mainScene().enterPvpTopBattleGuessLayer(r); }

static const SceneRows shown{tellStatus, showGate, showQualifying, showBracket, showReplay, showHall, showEnvelope, showBets};

}    // namespace championship

// The gate doesn't open here but in showGate, when the summary arrives. noteSummary stores that
// same reply.
void GameMainScene::enterPvpTopBattleLayerReq() { request(STRUCT_NCS_ROLE_ZHENGBA_GET_SUMMARY_REQUEST{}, {.wait = true}); }
