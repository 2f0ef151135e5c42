/*
 * Keeps running counts in the user defaults, and sends them to the analytics as events. The TD_Add
 * functions turn a quality or item id into a name; count then raises the stored number and reports
 * the new total. toldByServer and hooked are statics, so the handlers for server messages and the
 * game hooks are put in place when statics are initialised. The role hook also passes the player's
 * level and server on to tovuSDK.
 */
#include "Classes/GameMain/services/TalkingData.h"

#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/net/Servers.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/public/AccountData.h"
#include "Classes/public/GameHooks.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/names/ItemType.h"
#include "base/CountOn.h"
#include "base/Machine.h"
#include "base/UserDefaults.h"
#include "platform/Analytics.h"
#include "platform/tovuSDK.h"
#include "protocol/analytics.h"

// ---- Counts

static std::string key(const std::string& name) {
    // "HeroGreen_count" for account abc and role 7 becomes "HeroGreen_count_abc_7", so roles on
    // one phone don't share counts.
    return format("%s_%s_%d", name, AccountData::s_AccountName, AccountData::s_iRoleID);
}
std::string TalkingDataAssist::TD_GetKey(const std::string& name) { return key(name); }

int TalkingDataAssist::TD_AddCount(const std::string& name, bool daily, int n) {
    const std::string count = key(name + "_count"), stamp = key(name + "_time");
    // The stamp is written only when a daily count starts anew. If yesterday ended at 5, a call
    // with n = 1 today stores 1, and a later one with n = 2 adds up to 3. Counts that aren't daily
    // never touch the stamp.
    if (daily && RoleAssist::getSpanDays(nowSeconds(), userDefaults().getInt(stamp)) != 0) {
        userDefaults().setInt(stamp, int(nowSeconds()));
        userDefaults().setInt(count, n);
        logInfo("analytics", "TalkingData: AddCount Reset %s %d", name, n);
        return n;
    }
    const int sum = plus(userDefaults().getInt(count), n);
    userDefaults().setInt(count, sum);
    logInfo("analytics", "TalkingData: AddCount %s %d", name, sum);
    return sum;
}

// ---- Events that carry a count

static void count(const char* event, const char* name, bool daily, int n) {
    // The event carries the new total and not n. TD_AddCount has already stored it by then, so
    // calling this twice counts twice.
    TDCCTalkingDataGA::onEvent(event, {{name, std::to_string(TalkingDataAssist::TD_AddCount(name, daily, n))}});
}

void TalkingDataAssist::TD_AddHero(int quality, int n) {
    constexpr const char* names[] = {"HeroGreen", "HeroBlue", "HeroPurple", "HeroYellow", "HeroGod", "HeroRed"};
    // Quality 1 is names[0], "HeroGreen", and 6 is "HeroRed". Other qualities are not counted; the
    // range must grow along with the list.
    if (quality >= 1 && quality <= 6) count("Hero", names[quality - 1], false, n);
}

void TalkingDataAssist::TD_AddEquip(int quality, int n) {
    constexpr const char* names[] = {"EquipGreen", "EquipBlue", "EquipPurple", "EquipYellow", "EquipGod"};
    // Equipment has five names where heroes have six, so quality 6 is not counted here.
    if (quality >= 1 && quality <= 5) count("Equip", names[quality - 1], false, n);
}

void TalkingDataAssist::TD_AddTreasureBox(int itemId, int n) {
    constexpr const char* names[] = {"KeyCuprum", "KeySilver", "KeyGold", "BoxCuprum", "BoxSilver", "BoxGold"};
    // Ids 2 to 4 are keys and 5 to 7 boxes: id 5 gives names[3], "BoxCuprum". The range check also
    // filters out the other items that the itemGained hook passes on.
    if (itemId >= 2 && itemId <= 7) count("TreasureBox", names[itemId - 2], true, n);
}

void TalkingDataAssist::TD_Zhaoxian(int kind, bool paid) {
    // The first kind has no separate name for free use, so paid makes no difference to it.
    if (kind == 1) count("ZhaoXian", "zxJunior", true, 1);
    if (kind == 2) count("ZhaoXian", paid ? "zxIntermediate" : "zxIntermediateFree", true, 1);
    if (kind == 3) count("ZhaoXian", paid ? "zxSenior" : "zxSeniorFree", true, 1);
}

// ---- What the server and the player's bag tell

static void purchased(const STRUCT_NS_TALKINGDATA_ONPURCHASE& r) {
    for (const TalkingDataPurchase& p : r.purchases) {
        // Keeps a count of zero out of the division below.
        if (p.count <= 0) continue;
        logInfo("analytics", "TalkingData: onPurchase id:%s %d %d", p.item, p.count, p.price);
        // p.price is for the whole purchase, and the call gets the price of one: 30 for 4 pieces
        // gives 7.5, which integer division would cut to 7.
        TDCCItem::onPurchase(p.item, p.count, double(p.price) / p.count);
    }
}

static void rewarded(const STRUCT_NS_TALKINGDATA_ONREWARD& r) {
    logInfo("analytics", "TalkingData: onReward %d %s", r.amount, r.reason);
    TDCCVirtualCurrency::onReward(r.amount, r.reason);
}

static const ModelRows toldByServer{purchased, rewarded};

// The distribution firm wants to know, too.
static void tellOfRole(bool newLevel) {
    // Role::self() is dereferenced without a test, so the hook may run only when there is a role.
    const Role& player = *Role::self();
    const int level = player.GetRoleValue(RV_LEVEL);
    if (TDCCAccount::current) TDCCAccount::current->setLevel(level);
    logInfo("analytics", "TalkingData: level=%d", level);
    const ServerInfo* server = Servers::getCurrentServer();
    tovuSDK::recordUserRole(
        newLevel ? 4 : 5,
        {server ? std::to_string(server->zone) : "", server ? server->prename : "", std::to_string(AccountData::s_iRoleID),
         AccountData::s_strRoleName, std::to_string(level), std::to_string(role<RoleEvents>().roleStartTime),
         std::to_string(TimeOffSetManager::getServerUTCSecond()), std::to_string(player.GetRoleValue(RV_VIP))});
}

static const bool hooked = [] {
    game.roleKnown = tellOfRole;
    game.itemUsed = TDCCItem::onUse;
    // The second argument is a quality for heroes and equipment, but an item id for everything
    // else.
    game.itemGained = [](int itemType, int qualityOrId, int n) {
        if (itemType == ItemType::Hero) TalkingDataAssist::TD_AddHero(qualityOrId, n);
        else if (itemType == ItemType::Equipment) TalkingDataAssist::TD_AddEquip(qualityOrId, n);
        else TalkingDataAssist::TD_AddTreasureBox(qualityOrId, n);
    };
    return true;
}();
