#include "Classes/GameMain/Activity/ActivityChooseCCB.h"
#include "Classes/Core/role/StoredMarks.h"

#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleDrawEvents.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/Core/role/RoleGameEvents.h"
#include "Classes/Core/role/RoleHeroEvents.h"
#include "Classes/Core/role/RoleLoginEvents.h"
#include "Classes/GameMain/Activity/eventTexts.h"
#include "Classes/GameMain/scene/messages/Activity.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/EventRules.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/StaticData/BookTables.h"
#include "Classes/public/names/EventType.h"
#include "Classes/public/names/HubEntry.h"
#include "Classes/public/names/Module.h"
#include "base/Lookup.h"
#include "base/UserDefaults.h"

SCREEN(ActivityChooseCCB)

// ================================================================ What a tap asks first

static const ActivityCommonInfo& events() { return Role::self()->activities; }

static bool reachesEvent(int event) {
    const ActivityTableData* row = ActivityTableData::getById(event);
    return levelFrom(row ? row->level : 0);
}

template<ActivityType type> static bool runs() { return orClosed(events().checkActivityOpenByType(type)); }
static bool anybody() { return true; }
static bool reachesTimeHero() { return reachesEvent(role<RoleHeroEvents>().timeHeroActivityId); }
static bool welcomesOldFriends() { return orClosed(isNoticedOpen(EventType::OldFriends)); }

static bool reachesStrawBoats() {
    constexpr int event = 213;
    return reachesEvent(event);
}
static bool mayBorrowArrows() {
    return runs<EventType::StrawBoats>() && reachesEvent(events().getOpenActivityIdByType(EventType::StrawBoats));
}

static bool mayBreakIce() {
    constexpr int event = 216;
    return runs<EventType::IceGift>() && reachesEvent(event);
}

static bool fundSells() { return events().checkActivityOpenByType(EventType::Fund); }
static bool mayUseFund() { return (fundSells() || runs<EventType::FundClaim>()) && serverAllows(Module::Fund); }

static bool opensHeroExchange() {
    if (!runs<EventType::HeroExchange>()) return false;
    noteVisit(heroExchangeSeenKey());
    return true;
}

static bool notesFirstRecharge() {
    if (Role::self()->hasActivityNotification(HubEntry::FirstRecharge)) userDefaults().setBool(Role::getShouChongKey(), true);
    return true;
}

// ================================================================ The buttons

constexpr ActivityType timeless{0};

static constexpr struct {
    ActivityChooseCCB_Type entry;
    const char* member;
    const char* selector;
    ActivityType period = timeless;
    bool (*passes)() = nullptr;    // a tap that does also puts the red dot out
} buttons[] = {
    {HubEntry::TimeHero, nullptr, "menuCallbackxianshishenjiang", EventType::TimeHero, reachesTimeHero},
    {HubEntry::MonthSignIn, "qiandao", "qiandao_BNT"},
    {HubEntry::Buns, "Chibaozi", "menuCallbackChibaozi"},
    {HubEntry::SevenStars, "miStarWish", "menuCallbackStarWish"},
    {HubEntry::SuperMonthCard, "supermonth", "supermonthBtn"},
    {HubEntry::GrowthPlan, "Chengzhangjihua", "menuCallbackChengzhangjihua"},
    {HubEntry::MoneyTree, "MoneyTree", "MoneyTreeBtn", EventType::MoneyTree},
    {HubEntry::LevelRush, "Chongjilibao", "menuCallbackChongjilibao", EventType::LevelRush},
    {HubEntry::CampaignStars, "LimitPVEStar", "menuCallbackLimitPVEStar", EventType::CampaignStars},
    {HubEntry::Duels, "PKpvp", "menuCallbackPKpvp", EventType::Duels},
    {HubEntry::HeroExchange, "miRecruitExchange", "menuCallbackRecruitExchange", EventType::HeroExchange, opensHeroExchange},
    {HubEntry::WeaponExchange, "SongWeapon", "menuCallbackSongWeapon", EventType::WeaponExchange,
     runs<EventType::WeaponExchange>},
    {HubEntry::GodOfWealth, "caishenlaile", "menuCallbackcaishenlaile", EventType::GodOfWealth},
    {HubEntry::GodOfWealthOpening, "kf_caishenlaile", "menukf_caishenlaile", EventType::GodOfWealthOpening},
    {HubEntry::GodOfWealthLimit, "CaishenlaileV3", "menuCallbackCaishenlaileV3", EventType::GodOfWealthLimit},
    {HubEntry::MysteryMerchant, "MysteryMall", "menuCallbackMysteryMall", EventType::MysteryMerchant,
     runs<EventType::MysteryMerchant>},
    {HubEntry::StrawBoats, "caochuanjiejian", "caochuan_BNT", EventType::StrawBoats, mayBorrowArrows},
    {HubEntry::StrawBoats, nullptr, "caochuanjiejianHandler", timeless, reachesStrawBoats},
    {HubEntry::TotalLogin, "TotalLogin", "menuCallbackTotalLogin", EventType::TotalLogin},
    {HubEntry::WeaponDiscount, "WeaponDiscount", "menuCallbackWeaponDiscount", EventType::WeaponDiscount},
    {HubEntry::GoldenEggs, "zajindan", "menuCallbackzjd", EventType::GoldenEggs},
    {HubEntry::RechargeDays, "TotalRMBDays", "menuCallbackTotalRMBDays"},
    {HubEntry::DailyFirstRecharge, "meirishouchong", "meirishouchongBtn", EventType::DailyFirstRecharge,
     runs<EventType::DailyFirstRecharge>},
    {HubEntry::RechargeRebate, "chongzhihuikui", "menuCallbackCZHK", EventType::RechargeRebate},
    {HubEntry::DailyRebate, "AmassRecharge", "menuCallbackAmassRecharge", EventType::DailyRebate},
    {HubEntry::TotalSpending, "totalCost", "menuCallbacktotalCost", EventType::TotalSpending},
    {HubEntry::LimitedDrop, "LimitDrop", "menuCallbackLimitDrop", EventType::LimitedDrop},
    {HubEntry::LimitedExchange, "LimitExchange", "menuCallbackLimitExchange", EventType::LimitedExchange},
    {HubEntry::DoubleCampaign, "doublePVE", "menuCallbackdoublePVE", EventType::DoubleCampaign},
    {HubEntry::DoubleArena, "doublePVP", "menuCallbackdoublePVP", EventType::DoubleArena},
    {HubEntry::DoubleThieves, "doubleThief", "menuCallbackdoubleThief", EventType::DoubleThieves},
    {HubEntry::DoubleMoneyTree, "doubleTree", "menuCallbackdoubleTree", EventType::DoubleMoneyTree},
    {HubEntry::Boxes, "Kaixiangzi", "menuCallbackKaixiangzi"},
    {HubEntry::NewCities, "miPveNew", "miPveNewBtn"},
    {HubEntry::DailyCities, "miPVEDaily", "menuCallbackPVEDaily"},
    {HubEntry::OldFriends, "gratitude", "gratitudeBtn", timeless, welcomesOldFriends},
    {HubEntry::Fund, "jijin", "jijinBtn", timeless, mayUseFund},
    {HubEntry::LimitedBoxes, "xianshikaixiang", "menuCallbackXSKXZ"},
    {HubEntry::TreasureHunt, "findtreasure", "findtreasureBtn"},
    {HubEntry::RedEnvelopes, "SendRedPacket", "SendRedPacketBtn"},
    {HubEntry::ContinuousLogin, "ContinuousLogin", "ContinuousLoginBtn"},
    {HubEntry::CardCollection, "chouka", "menuCallbackCollectCard"},
    {HubEntry::IceGift, "IceGift", "IceGift_BNT", timeless, mayBreakIce},
    {HubEntry::RechargeDouble, "shuangbei", "menuCallbackshuangbei"},
    {HubEntry::RechargeDouble50, "shuangbei_50", "menuCallbackshuangbei_50"},
    {HubEntry::RechargeDouble100, "shuangbei_100", "menuCallbackshuangbei_100"},
    {HubEntry::FirstRecharge, nullptr, "menuCallbackshouchong", timeless, notesFirstRecharge},
    {HubEntry::VipDayGift, "VipDayGift", "menuCallBackVipDayGift"},
    {HubEntry::InviteCode, "ActivityCode", "menuActivityCode"},
    {HubEntry::RechargeGrowthPlan, "kaifufanli", "menuCallbackkaifufanli"},
    {HubEntry::Quiz, "Contest", "ContesBtn", timeless, anybody},
    {HubEntry::HolidayQuiz, "Contestjieri", "ContesjieriBtn", timeless, anybody},
    {HubEntry::ValueMonthCard, "chaozhiyueka", "menuCallbackchaozhiyueka"},
    {HubEntry::DoubleRewards, "miDouble", "miDoubleBtn"},
    {HubEntry::Divination, "miHeroDivine", "menuCallbackHeroDivine"},
    {HubEntry::PlayerRush, "miPlayerRush", "menuPlayerRush"},
    {HubEntry::EnterInviteCode, "ActivityCodeAccept", "menuActivityCodeAccept"},
    {HubEntry::LuckyRun, "LuckyRun", "menuLuckyRun"},
    {HubEntry::OldMerchant, "OldBusinessman", "menuOldBusinessman"},
    {HubEntry::GoldPalace, "GoldPalace", "menuGoldPalace"},
    {HubEntry::SkyGift, "TianGift", "menuTianGift"},
    {HubEntry::MoneyGoHome, "MoneyGoHome", "menuMoneyGoHome"},
    {HubEntry::Balloons, "BallonShoot", "menuBallonShoot"},
    {HubEntry::HappyPoints, "HappyPoint", "menuHappyPoint"},
    {HubEntry::BirthdayGift, "BirthdayGift", "menuBirthdayGift"},
    {HubEntry::HeroesReturn, "AllMalesReturn", "menuAllMalesReturn"},
    {HubEntry::Share, "Share", "menuCallbackShare"},
};

void ActivityChooseCCB::describe(Spec& s) {
    for (int i = 0; i < std::ssize(buttons); ++i)
        s.click(buttons[i].selector, &Self::choose, buttons[i].member ? Spec::Items(buttons[i].member) : Spec::Items(), i);
}

void ActivityChooseCCB::setActivityType(ActivityChooseCCB_Type entry) {
    entry_ = entry;
    for (const auto& child : biaoqian->getChildren()) child->setVisible(false);
    activityTime->setString("");
    const int shown = entry == HubEntry::FundClaim ? HubEntry::Fund : entry;
    const auto button = std::ranges::find_if(buttons, [&](const auto& b) { return b.entry == shown; });
    if (button == std::end(buttons)) return;
    if (const auto node = getMapNode().find(button->member ? button->member : ""); node != getMapNode().end() && node->second)
        node->second->setVisible(true);
    if (const auto event = events().getOpenActivityInfo(button->period); button->period != timeless && event.activityId > 0)
        activityTime->setString(periodText(event));
}

// The draw of a hero and the fund keep their dots.
void ActivityChooseCCB::choose(int index) {
    const auto& button = buttons[index];
    if (button.passes && !button.passes()) return;
    if (button.entry == HubEntry::Fund) return broadcast(hubEntryChosen, fundSells() ? HubEntry::Fund : HubEntry::FundClaim);
    if (button.passes && button.entry != HubEntry::TimeHero) Role::self()->setActivityNotification(button.entry, false);
    broadcast(hubEntryChosen, button.entry);
}

// ================================================================ The red dot

static bool hasDice() {
    return firstWhere<LuckyRunModelTableData>(
        [](const auto& board) { return Role::self()->GetItemCountByItemId(board.itemId) > 0; });
}

static bool moneyHasComeHome() {
    const RoleGameEvents& game = role<RoleGameEvents>();
    const auto canTake = [&](const sXiaoXiaoLeData& gift) { return !gift.claimed && game.moneyHomeValue >= gift.requiredScore; };
    return role<RoleEvents>().hubTipFlag || std::ranges::any_of(game.moneyHomeList, canTake);
}

static bool returnHasGifts() {
    constexpr int claimable = 1;
    const STRUCT_NS_ACTIVITY_QUNXIONGHUIGUI_DATA& state = role<RoleLoginEvents>().heroesReturn;
    for (int tab = 1; tab < std::ssize(state.tabDots); ++tab)
        if (valueIn(state.tabDots, tab, false)) return true;
    return std::ranges::any_of(state.rechargeGiftStates, [](const auto& gift) { return gift.second == claimable; }) ||
           state.dailyGiftState == claimable || state.activeGiftState == claimable;
}

static bool hasDot(ActivityChooseCCB_Type entry) {
    const bool flagged = Role::self()->hasActivityNotification(entry);
    switch (entry) {
        case HubEntry::LimitedBoxes: return flagged && levelFrom(45, nullptr);
        case HubEntry::Divination: return flagged && levelFrom(75, nullptr);
        case HubEntry::LuckyRun: return hasDice() && role<RoleEvents>().happyPointFlag;
        case HubEntry::OldMerchant: return role<RoleDrawEvents>().oldMerchantFlag;
        case HubEntry::MoneyGoHome: return role<RoleGameEvents>().moneyHomeList.empty() ? flagged : moneyHasComeHome();
        case HubEntry::HeroesReturn: return flagged || returnHasGifts();
        default: return flagged;
    }
}

void ActivityChooseCCB::updateTips() { tips->setVisible(hasDot(entry_)); }
