// What shows when the server says something new about the player. The model has stored it already.
#include "Classes/GameMain/scene/Interface.h"
#include "Classes/GameMain/scene/calls/Fund.h"
#include "Classes/GameMain/scene/calls/Heroes.h"

#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/Core/role/RoleTreasureMap.h"
#include "Classes/GameMain/scene/messages/Activity.h"
#include "Classes/GameMain/scene/messages/Guild.h"
#include "Classes/GameMain/scene/messages/Player.h"
#include "Classes/GameMain/scene/messages/Pve.h"
#include "Classes/GameMain/services/GameUtils.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/GameHooks.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/names/Page.h"
#include "protocol/MessageId.h"
#include "protocol/account.h"
#include "protocol/bag.h"
#include "protocol/event.h"
#include "protocol/login.h"
#include "protocol/mount.h"
#include "protocol/role.h"
#include "protocol/rolesync.h"

static void showSync(const STRUCT_NS_ROLE_SELF_SYNC&) {
    GameMainScene::recvRoleSync = true;
    GameUtils::exitGameSave();
    GameMainScene::Interface& ui = *mainScene().ui;
    // The test for a waiting treasure comes first on purpose: && stops there when none waits, so
    // the news flag is cleared only when the toast really shows and otherwise stays set for a
    // later sync.
    if (role<RoleTreasureMap>().treasureWaits && std::exchange(ui.treasureMapNews, false)) toast("TREASUREMAP_END");
    if (Node* friends = ui.at(Piece::Friends)) friends->setVisible(false);
}

// The offset is added before the days are counted, so shortly before midnight an offset of 60 can
// already give the next day where 0 still gives the old one.
static int dayIn(int seconds) { return RoleAssist::getSpanDays(TimeOffSetManager::getServerUTCSecond() + seconds, 0); }

// Below a battle no page hears it.
static void showNewDay(const STRUCT_NS_ROLE_SERVER_ZERO&) {
    constexpr int clocksDiffer = 60;    // his may not have reached midnight yet
    // beginMissedDay compares with this number, so storing it here keeps the same midnight from
    // being begun twice. With day 100 ending, a clock at 23:59:30 gives 101 here; a bag that
    // arrives after midnight also gets 101, finds it not later than the stored one and does
    // nothing.
    mainScene().ui->day = dayIn(clocksDiffer);
    mainScene().hideWaittingLayer();
    mainScene().ui->dayBeganInBattle = mainScene().bFighting;
    broadcast(dayChanged);
}

// Nobody has told him of it when his line was cut at midnight. All else that a login brings comes after the bag.
static void beginMissedDay(const STRUCT_NS_ROLE_SELF_SYNC_ITEM&) {
    GameMainScene::Interface& ui = *mainScene().ui;
    const int before = std::exchange(ui.day, dayIn(0));
    // Today's number has been stored by now in any case. A former 0 means that there is no earlier
    // day to compare with, so a first login begins nothing; 100 before and 101 now is a missed
    // midnight.
    if (before == 0 || before >= ui.day) return;
    // The row is made up here and carries nothing but the id of the midnight message, whose other
    // fields keep their defaults.
    ModelRows::call({.id = STRUCT_NS_ROLE_SERVER_ZERO::message_id_});
    ui.dayBeganInBattle = mainScene().bFighting;
}

// ---- The bag

static void showItems() {
    mainScene().updateUIWithItem();
    broadcast(roleChanged);
}
static void showAdded(const STRUCT_NS_ROLE_ITEM_ADD&) { showItems(); }
static void showManyAdded(const STRUCT_NS_ROLE_ITEM_ADD_EXT&) { showItems(); }
static void showDeleted(const STRUCT_NS_ROLE_ITEM_DEL&) { showItems(); }

// After a change of equipment the player sees the hero again for whom he asked for it, unless he has gone on meanwhile.
static void showUpdated(const STRUCT_NS_ROLE_ITEM_UPDATE& r) {
    GameMainScene& scene = mainScene();
    // The request is used up by the first update that comes, even if the player has left the page
    // by then, so a later update can't bring him back to that hero. The value -1 means that nobody
    // asked.
    if (const int64_t hero = std::exchange(role<RoleScreens>().lastOperHeroUUID, -1); hero != -1) {
        if (scene.m_nLayerState == Page::HeroInfo) {
            if (calls::heroShownInLineUp() == hero) scene.enterFightHeroInfo(hero, scene.getHeroInfoShakeType(r.items));
            else calls::refreshLineUp();    // the one whom he sees now may have worn it
        }
        if (scene.m_nLayerState == Page::City) scene.showCityPage();
    }
    constexpr int lastGuide = 98;
    // Strictly greater: at guide value 98 the details stay as they are, from 99 on they are
    // refreshed.
    if (scene.m_nLayerState == Page::HeroDetail && Role::self()->GetRoleValue(RV_GUIDE) > lastGuide) calls::refreshHeroDetail();
    showItems();
}

static void warnOfFullBag(const None&) { toast("BAG_NEAR_FULL"); }
static void tellOfFullBag(const None&) { toast("BAG_FULL"); }

static void showMountUse(const STRUCT_NS_ROLE_USE_ITEM_HORSE& r) {
    constexpr int refused = 34;    // whatever the result says
    if (r.result != 0) toastError(refused);
}

// ---- Single values

static void showValue(const STRUCT_NS_ROLE_VALUE& r) {
    GameMainScene& scene = mainScene();
    const ROLE_ATTR_VALUES index{r.kind};
    if (index == RV_SEX) broadcast(sexChanged);
    // The role already holds the new value, and valueBefore is what it replaced. A level that is
    // sent again unchanged, or a lower one, therefore refreshes no building.
    if (index == RV_LEVEL && r.value > Role::self()->valueBefore) {
        scene.refreshOpenBuilding();
        game.roleKnown(true);
    }
    scene.RefreshRoleInfoLayer();
    broadcast(roleValueChanged, r);
    // The fund wants the increase and not the total: 600 before and 1600 now reports 1000. The
    // subtraction is done in 64 bits, and only its result is narrowed to int.
    if (index == RV_RECHARGED) calls::fundRecharged(int(int64_t{r.value} - Role::self()->valueBefore));
    if (index == RV_NEW_PVE_ENERGY) broadcast(newPveEnergyChanged);
    if (index == RV_YUANBAO) broadcast(guildYuanbaoChanged, r);
    if (index == RV_PVE_ENERGY) broadcast(pveEnergyChanged);
}

static void showName(const STRUCT_NCS_ROLE_CHANGE_NAME_RESPONSE& r) {
    if (r.result == 0) {
        // A new name has no value record to hand on, so listeners to roleValueChanged get an empty
        // optional here and must not count on a record.
        push(roleValueChanged, std::nullopt);
        mainScene().RefreshRoleInfoLayer();
    }
    // Goes out for a refusal as well, so that whoever asked for the new name can read the result.
    broadcast(renameAnswered, r);
}

static void showTime(const STRUCT_NCS_ROLE_PFOOF_TIME_RESULT&) {
    if (mainScene().m_nLayerState == Page::City) mainScene().showCityPage();
}

static void showForbidden(const STRUCT_NS_GAME_PROTOCOL_FORBID&) {
    // The wait has to go first: while its layer is up it swallows the touches, and the player
    // couldn't act on what he is told.
    mainScene().hideWaittingLayer();
    toast("GAME_PROTOCOL_FORBIDDEN");
    broadcast(protocolForbidden);
}

static void showActivity(const STRUCT_NS_ROLE_ACTIVITY_UPDATE&) { broadcast(activityRecordChanged); }
static void showMeals(const STRUCT_NS_ROLE_ACTIVITY_REMIND_CHIBAOZI&) { broadcast(mealsChanged); }

// Handlers that take a message are listed bare, since their parameter type tells which one they
// are for. The two that take None have no such type and need their id beside them. A new handler
// has no effect until it is entered here.
static const SceneRows shown{showSync,
                             showAdded,
                             showManyAdded,
                             showDeleted,
                             showUpdated,
                             {warnOfFullBag, MessageId::BagNearFull},
                             {tellOfFullBag, MessageId::BagFull},
                             showMountUse,
                             showValue,
                             showName,
                             showTime,
                             showNewDay,
                             beginMissedDay,
                             showForbidden,
                             showActivity,
                             showMeals};
