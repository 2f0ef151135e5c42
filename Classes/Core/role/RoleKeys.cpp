/*
 * Builds the names of stored settings by putting numbers into fixed texts. Most keys take the
 * role's id alone through one helper, those for daily tips add the day of the year through
 * another, and the rest format a slot, city, tab or similar number themselves. Nothing is cached:
 * each call reads the current role's id, and two of the tower keys also read the fight that
 * RoleCityFight holds at that moment. The role, and for those towers the fight, must therefore be
 * set before a key is asked for. The texts are the link to values already stored, so a changed
 * text no longer finds them.
 */
#include "Classes/Core/role/RoleKeys.h"

#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/RoleCityFight.h"
#include "Classes/public/AccountData.h"
#include "base/Machine.h"

// Read anew at each call, so a key that is kept across a change of role would still name the
// former one.
static int roleId() { return AccountData::s_iRoleID; }
// The pattern must hold exactly one %d, as only the role's id is passed.
static std::string ofRole(const char* pattern) { return format(pattern, roleId()); }

// Changes at midnight, so that what was seen today is new again.
static std::string ofToday(const char* pattern) {
    // The day comes from the server's second, not from the device's own time. The pattern needs
    // two %d, first the role, then the day. tm_yday counts from 0 on January 1: role 7 on February
    // 1 has day 31, and "fightpvetips%d%d" becomes "fightpvetips731".
    std::tm day{};
    machine->local(TimeOffSetManager::getServerUTCSecond(), day);
    return format(pattern, roleId(), day.tm_yday);
}

std::string RoleKeys::getPVPSpeedKey() { return ofRole("pvpSpeed%d"); }
std::string RoleKeys::getPVESpeedKey() { return ofRole("pveSpeed%d"); }
std::string RoleKeys::getIsSkipFight() { return ofRole("IsSkipFight%d"); }
// Here the tower comes before the role: tower 3 of role 7 gives "IsSkipTowerFight3_7". Swapping
// the two would miss the stored settings.
std::string RoleKeys::getIsSkipTowerFight(int tower) { return format("IsSkipTowerFight%d_%d", tower, roleId()); }
std::string RoleKeys::getIsDianFengTiaoguo() { return ofRole("IsDianFengTiaoguo%d"); }
std::string RoleKeys::getWorldBossSkipBattle() { return ofRole("WorldBossSkipBattle%d"); }
std::string RoleKeys::getSkepBuguaState() { return ofRole("buguaskep%d"); }
// The slot follows the role's id directly: role 7, slot 2 gives "towerState72".
std::string RoleKeys::getTowerStateKey(int slot) { return format("towerState%d%d", roleId(), slot); }
// The city isn't a parameter but the one in RoleCityFight at the time of the call. For role 7 and
// slot 2, city 4 gives "newfightpvetower742" and city 5 "newfightpvetower752", so writing and
// reading a tower need the same fightPveCityId.
std::string RoleKeys::getFightPveTowerStateKey(int slot) {
    return format("newfightpvetower%d%d%d", roleId(), role<RoleCityFight>().fightPveCityId, slot);
}
// As above, but with newPveId, which must likewise be the same when a tower is stored and when it
// is looked up.
std::string RoleKeys::getNewPveTowerStateKey(int slot) {
    return format("newpvetower%d%d%d", roleId(), role<RoleCityFight>().newPveId, slot);
}
std::string RoleKeys::getFightPveTipsKey() { return ofToday("fightpvetips%d%d"); }
// City and gate come from the caller, so this key can be asked for a gate other than the one being
// fought.
std::string RoleKeys::getFightPveKey(int city, int gate) { return format("fightpvekey%d%d%d", roleId(), city, gate); }
// Holds neither city nor gate, so a role has one such entry for all of them.
std::string RoleKeys::getFightPveOpenKey() { return ofRole("fightpveopenkey%d"); }
std::string RoleKeys::getFightPveOpenTimeKey() { return ofRole("fightpveopentimekey%d"); }
std::string RoleKeys::getNewPveKey(int id) { return format("newpvekey%d%d", roleId(), id); }
std::string RoleKeys::getNewPveTipsKey() { return ofToday("newpvetips%d%d"); }
std::string RoleKeys::getChengzhangjihuaTimeKey() { return ofRole("czjh%d"); }
// A separate entry from the one above: "cz_czjh7" and "czjh7" for role 7 don't affect each other.
std::string RoleKeys::getChongzhi_ChengzhangjihuaKey() { return ofRole("cz_czjh%d"); }
std::string RoleKeys::getchaozhiyuekaKey() { return ofRole("chaozhiyueka%d"); }
std::string RoleKeys::getxianshidoubleKey() { return ofRole("xs_double%d"); }
// The 50 belongs to the fixed text and the role's id follows it: role 7 gets "xs_double_507". It
// is an entry of its own beside the plain one and the one for 100.
std::string RoleKeys::getxianshidoubleKey_50() { return ofRole("xs_double_50%d"); }
std::string RoleKeys::getxianshidoubleKey_100() { return ofRole("xs_double_100%d"); }
std::string RoleKeys::getcaishenlaileKey() { return ofRole("csll%d"); }
std::string RoleKeys::getcaishenlaileCostLimitKey() { return ofRole("csllCostLimit%d"); }
std::string RoleKeys::getkaifucaishenlaileKey() { return ofRole("kfcsll%d"); }
std::string RoleKeys::getShenBingDiscountKey() { return ofRole("shenbingdis%d"); }
std::string RoleKeys::getZJDKey() { return ofRole("zjd%d"); }
std::string RoleKeys::getChongjiTimeKey() { return ofRole("cjqjb%d"); }
std::string RoleKeys::getChongZhiHuiKuiKey() { return ofRole("chongzhihuikui%d"); }
std::string RoleKeys::getChongZhiHuiEveryDayKuiKey() { return ofRole("chongzhihuikuieveryday%d"); }
std::string RoleKeys::getJijinKey() { return ofRole("jijinchongzhi%d"); }
std::string RoleKeys::getJijinGetKey() { return ofRole("jijinlingqu%d"); }
// The key names no month, so it stays the same all year; only the stored second can tell when the
// visit was.
std::string RoleKeys::getMonthSign() { return ofRole("monthSign%d"); }
std::string RoleKeys::getPKPvpKey() { return ofRole("pkPvpKey%d"); }
std::string RoleKeys::getDoubleTreeKey() { return ofRole("doubleTreeKey%d"); }
std::string RoleKeys::getDoublePveKey() { return ofRole("doublePveKey%d"); }
std::string RoleKeys::getDoublePvpKey() { return ofRole("doublePvpKey%d"); }
std::string RoleKeys::getDoubleThiefKey() { return ofRole("doubleThiefKey%d"); }
std::string RoleKeys::getTotalCostKey() { return ofRole("totalCost%d"); }
std::string RoleKeys::getTotalRMBDaysKey() { return ofRole("TotalRMBDays%d"); }
std::string RoleKeys::getLimitDropKey() { return ofRole("LimitDrop%d"); }
std::string RoleKeys::getLimitExchangeKey() { return ofRole("LimitExchange%d"); }
std::string RoleKeys::getActivityDoubleKey() { return ofRole("activityDoubleKey%d"); }
// The "get" is part of the stored text here, so renaming the method must leave it as it is.
std::string RoleKeys::getCollectCard() { return ofRole("getCollectCard%d"); }
std::string RoleKeys::getQuanMinChongjiKey() { return ofRole("QuanMinChongJi%d"); }
std::string RoleKeys::getCangJingGe() { return ofRole("CangJingGe%d"); }
std::string RoleKeys::getSkyGift() { return ofRole("SkyGift%d"); }
std::string RoleKeys::getActivityQiXingXuYuanKey() { return ofRole("cz_qxxy%d"); }
std::string RoleKeys::getActivityPveStar() { return ofRole("cz_pvestar%d"); }
std::string RoleKeys::getTotalLoginKey() { return ofRole("totallogin%d"); }
std::string RoleKeys::getPvpLogKey() { return ofRole("pvplog%d"); }
std::string RoleKeys::getShareLayerKey() { return ofRole("shareLayer%d"); }
std::string RoleKeys::getAssociationWarMainBtnKey() { return ofRole("associationwarmainbtnkey%d"); }
std::string RoleKeys::getBirthdayLayerOpenTime() { return ofRole("birthdayopentime%d"); }
std::string RoleKeys::getHeroStoryKey() { return ofRole("pvpherostory%d"); }
std::string RoleKeys::getPvpTopBattleClickKey() { return ofRole("TopBattleBtn%d"); }
std::string RoleKeys::getshenxiangshowid() { return ofRole("shenxiangshowid%d"); }
std::string RoleKeys::getPvpJJCKey() { return ofRole("pvpjjc%d"); }
std::string RoleKeys::getKaiXiangZiKey() { return ofRole("kxz%d"); }
std::string RoleKeys::getZhuceJiangliKey() { return ofRole("zhucejiangli%d"); }
std::string RoleKeys::getJijinAnimationKey() { return ofRole("jijinanimation%d"); }
std::string RoleKeys::getIceGiftKey() { return ofRole("icegift%d"); }
// The letters of the text count as they stand: spelling them like the method's name would lose the
// mark already stored.
std::string RoleKeys::getQiXingXuYuan() { return ofRole("qixignxuyuan%d"); }
std::string RoleKeys::getIsClickBahuang() { return ofRole("bahuangjieshu%d"); }
std::string RoleKeys::getActivityBuGua() { return ofRole("jiangxingbugua%d"); }
// One entry for each id, which follows the role: role 7 with id 3 gives "luckyrunindex73".
std::string RoleKeys::getLuckyRunIndexKey(int id) { return format("luckyrunindex%d%d", roleId(), id); }
std::string RoleKeys::getShouChongKey() { return ofRole("shouchong_%d"); }
std::string RoleKeys::getDailyShouCiChongZhi() { return ofRole("dailyshourichongzhi%d"); }
std::string RoleKeys::getPvpCityKey() { return ofRole("pvpcity%d"); }
std::string RoleKeys::getPvpcsScoreKey() { return ofRole("pvpcsscore%d"); }
std::string RoleKeys::getSalePackVipLevel() { return ofRole("salePackVipLevel%d"); }
std::string RoleKeys::getSalePackPlayerLevel() { return ofRole("salePackPlayerLevel%d"); }
// The tab comes first and an underscore parts it from the role: tab 2 of role 7 gives
// "CombatPowerSoared2_7".
std::string RoleKeys::getCombatPowerSoared(int tab) { return format("CombatPowerSoared%d_%d", tab, roleId()); }
std::string RoleKeys::getStandardLayerStr() { return ofRole("StandardLayerStr%d"); }
std::string RoleKeys::getActLuckyRollStr() { return ofRole("ActLuckyRollStr%d"); }
std::string RoleKeys::getActLoveGodStr() { return ofRole("getActLoveGodStr%d"); }
// Unlike the keys for daily tips, this one doesn't change at midnight. Whether the gift was seen
// today has to be worked out from the stored second.
std::string RoleKeys::vipDayGiftKey() { return ofRole("vipdaygift_%d"); }
std::string RoleKeys::superMonthKey() { return ofRole("supermonth_%d"); }
std::string RoleKeys::redEnvelopeKey() { return ofRole("redenvelope_%d"); }
