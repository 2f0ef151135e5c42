/*
 * Stores the divination replies in RoleDrawEvents and decides which screen follows. The handlers
 * in stored write the role first; those in shown then open a layer, show a toast or broadcast
 * divinationChanged, so that screens read fresh state. The queries at the top read that same
 * state. The request at the end asks for the board left from before: boardCame keeps it, and
 * showBoard opens the old board if one was stored, else the hero layer.
 */
#include "Classes/GameMain/Activity/Draws/Divination/divination.h"

#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleDrawEvents.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Activity.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/EventType.h"
#include "protocol/MessageId.h"

namespace divination {

static RoleDrawEvents& state() { return role<RoleDrawEvents>(); }

// ================================================================ Rules

const ItemTableData* itemOfCard(int code) {
    // Codes -1 and -2 are swapped for the ids of silver and hero souls, so -2 looks up item 14;
    // the other codes but 0 are item ids as they stand.
    constexpr int silver = 16, heroSouls = 14;
    return code == 0 ? nullptr : ItemTableData::getById(code == -1 ? silver : code == -2 ? heroSouls : code);
}

const HeroTableData* hero() { return HeroTableData::getById(state().divineHeroId); }

// State 0 means closed. The dealt flag is asked first, so cards kept from an earlier reply do not
// count while nothing is dealt.
bool hasClosedCards() {
    return state().divineDealt &&
           std::ranges::any_of(state().divineCardStates, [](const auto& card) { return card.second == 0; });
}

// Has a side effect: when the event is over the player has already been sent to the hub, so a
// caller must stop on false.
bool stillRuns() {
    const bool runs = Role::self()->activities.checkActivityOpenByType(EventType::Divination);
    if (!runs) {
        mainScene().enterActivityLayer();
        toast("ACTIVITY_CLOSED");
    }
    return runs;
}

// ================================================================ What the server says: first stored,

static void keepTiers(const std::map<int32_t, int32_t>& states) {
    state().divineTierStates = {states.begin(), states.end()};
    Role::self()->updateChengzhangjihua();
}

static void stateCame(const STRUCT_NS_ACTIVITY_BUGUA_STATE& r) {
    if (!r.hasState) return;
    state().divineDealCount = r.dealCount;
    state().divineRecharge = r.recharged;
    keepTiers(r.tierStates);
}

static void tiersCame(const STRUCT_NCS_ACTIVITY_BUGUA_STATE& r) {
    // Here 0 is success, whereas dealt, turned and opened wait for a positive result.
    if (r.result == 0) keepTiers(r.tierStates);
}

template<class Reply> static void cardsCame(const Reply& r) {
    state().divineHeroId = r.heroId;
    state().divineOpenCost = r.openCost;
    // Both maps are replaced whole, so a reply has to carry the full board; a card missing from it
    // is gone from the role.
    state().divineCardStates = {r.cardStates.begin(), r.cardStates.end()};
    state().divineCardItems = {r.cardItems.begin(), r.cardItems.end()};
}

static void boardCame(const STRUCT_NCS_ACTIVITY_BUGUA_OLD_DATA_RES& r) {
    state().divineHeroId = r.heroId;
    // Without a stored board only the hero is taken over, and the flags and cards in the role stay
    // as they were.
    if (!r.stored) return;
    cardsCame(r);
    state().divineDealt = r.dealt;
    state().divineTurnedOver = r.turnedOver;
}

static void heroChosen(const STRUCT_NCS_ACTIVITY_BUGUA_CHOOSEHERO_RES& r) {
    if (r.heroId != -1) state().divineDealt = r.dealt;
}

static void dealt(const STRUCT_NCS_ACTIVITY_BUGUA_HERO_INFO& r) {
    if (r.result <= 0) return;
    cardsCame(r);
    state().divineDealt = r.dealt;
    state().divineTurnedOver = r.turnedOver;
    state().divineDealCount = r.dealCount;
}

static void turned(const STRUE_NCS_ACTIVITY_BUGUA_OPEN_INIT_RES& r) {
    if (r.result > 0) state().divineTurnedOver = true;
}

static void opened(const STRUCT_NCS_ACTIVITY_BUGUA_OPENCARD_RES& r) {
    if (r.result > 0) cardsCame(r);
}

// opened stands under two ids because opening one card and opening all are answered with the same
// struct.
static const ModelRows stored{stateCame,
                              {tiersCame, MessageId::DivinationTiers},
                              boardCame,
                              heroChosen,
                              dealt,
                              turned,
                              {opened, MessageId::DivinationOpenCard},
                              {opened, MessageId::DivinationOpenAll}};

// ================================================================ then shown

static void showState(const STRUCT_NS_ACTIVITY_BUGUA_STATE& r) {
    if (!r.hasState) return;
    mainScene().hideWaittingLayer();
    broadcast(divinationChanged);
}

static void showBoard(const STRUCT_NCS_ACTIVITY_BUGUA_OLD_DATA_RES& r) {
    if (r.stored) mainScene().enterActivity_HeroDivineLayerOld();
    else mainScene().enterActivity_HeroDivineLayer(r.heroId);
}

static void showHero(const STRUCT_NCS_ACTIVITY_BUGUA_CHOOSEHERO_RES& r) {
    if (r.heroId == -1) toast("ACTIVITY_CLOSED");
    else mainScene().enterActivity_HeroDivineLayer(r.heroId);
}
static const SceneRows shown{showState, showBoard, showHero};

}    // namespace divination

void GameMainScene::enterActivityHeroDivineLayer() { request(STRUCT_NCS_ACTIVITY_BUGUA_OLD_DATA{}, {.wait = true}); }
