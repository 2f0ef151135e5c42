// What an event is: the column `type` of ActivityTableData.
#pragma once

#include "Classes/public/Kinds.h"

namespace EventType {

// Puts names to the numbers from 1 to 85 that tell one kind of event from another, as compile-time
// constants. Nothing here runs: the `type` of an event's row is what these are to be compared
// with, so a changed number would match other rows. HubEntry numbers the events anew, and no name
// found in both has the same number in both: TimeHero is 3 here and 0 there. A type must therefore
// be translated before it can pick an entry.
inline constexpr ActivityType ExpDungeon{1};
inline constexpr ActivityType CoinDungeon{2};
inline constexpr ActivityType TimeHero{3};
inline constexpr ActivityType NationalDay{4};
// 5 is also the number of HubEntry::GrowthPlan, while the entry with this name is 51. A type used
// directly as an entry would land on that other plan.
inline constexpr ActivityType RechargeGrowthPlan{5};
inline constexpr ActivityType ValueMonthCard{6};
inline constexpr ActivityType RechargeDouble{7};
inline constexpr ActivityType GodOfWealth{8};
inline constexpr ActivityType MysteryMerchant{9};
inline constexpr ActivityType GoldenEggs{10};
inline constexpr ActivityType LimitedBoxes{11};
inline constexpr ActivityType BoxDiscount{12};
inline constexpr ActivityType RechargeRebate{13};
inline constexpr ActivityType DoubleMoneyTree{14};
inline constexpr ActivityType DoubleCampaign{15};
inline constexpr ActivityType DoubleOther{16};    // has no entry of its own in the hubs
inline constexpr ActivityType RechargeDouble50{17};
inline constexpr ActivityType RechargeDouble100{18};
inline constexpr ActivityType DailyFirstRecharge{19};
// 20 is the type; the event's own row is EventId::Quiz, 211. The one belongs in a test of the
// column `type`, the other in a test of the row's id.
inline constexpr ActivityType Quiz{20};
inline constexpr ActivityType HolidayQuiz{21};
inline constexpr ActivityType StrawBoats{22};
inline constexpr ActivityType HeroExchange{23};
inline constexpr ActivityType GodOfWealthOpening{24};
inline constexpr ActivityType IceGift{25};
inline constexpr ActivityType MonthSignIn{26};
inline constexpr ActivityType Anniversary{27};
inline constexpr ActivityType CardCollection{28};
inline constexpr ActivityType OldFriends{29};
inline constexpr ActivityType Fund{30};
inline constexpr ActivityType FundClaim{31};
inline constexpr ActivityType RedEnvelopes{32};
inline constexpr ActivityType TreasureHunt{33};
inline constexpr ActivityType MoneyTree{34};
// 35 has no name, and neither has 54, so a loop from 1 to 85 meets two values that are none of
// these kinds.
inline constexpr ActivityType ContinuousLogin{36};
inline constexpr ActivityType DoublePvp{37};
inline constexpr ActivityType OldMerchant{38};
inline constexpr ActivityType SevenStars{39};
inline constexpr ActivityType Divination{40};
inline constexpr ActivityType PlayerRush{41};
inline constexpr ActivityType InviteCode{42};
inline constexpr ActivityType EnterInviteCode{43};
inline constexpr ActivityType CoinShop{44};
inline constexpr ActivityType LuckyRun{45};
inline constexpr ActivityType GoldPalace{46};
inline constexpr ActivityType SkyGift{47};
inline constexpr ActivityType MoneyGoHome{48};
inline constexpr ActivityType MallSale{49};
inline constexpr ActivityType Balloons{50};
inline constexpr ActivityType HappyPoints{51};
inline constexpr ActivityType BirthdayGift{52};
inline constexpr ActivityType HeroesReturn{53};
inline constexpr ActivityType Share{55};
inline constexpr ActivityType DiamondDungeon{56};
inline constexpr ActivityType Duels{57};
inline constexpr ActivityType DoubleArena{58};
inline constexpr ActivityType DoubleThieves{59};
inline constexpr ActivityType TotalSpending{60};
inline constexpr ActivityType RechargeDays{61};
inline constexpr ActivityType LimitedDrop{62};
inline constexpr ActivityType LimitedExchange{63};
inline constexpr ActivityType Mission{64};
inline constexpr ActivityType Carnival{65};
inline constexpr ActivityType TotalLogin{66};
inline constexpr ActivityType LevelRush{67};
inline constexpr ActivityType CampaignStars{68};
// HeroSurge2 is 82, not 70, which is HeroDevelopment. Only the two WeaponSurge types are
// neighbours, 80 and 81.
inline constexpr ActivityType HeroSurge1{69};
inline constexpr ActivityType HeroDevelopment{70};
inline constexpr ActivityType WeaponDevelopment{71};
// The four trials form one run, 72 to 75: trial n has the number 71 + n, and a range test covers
// them.
inline constexpr ActivityType HeroTrial1{72};
inline constexpr ActivityType HeroTrial2{73};
inline constexpr ActivityType HeroTrial3{74};
inline constexpr ActivityType HeroTrial4{75};
inline constexpr ActivityType WeaponDiscount{76};
inline constexpr ActivityType WeaponExchange{77};
inline constexpr ActivityType GodOfWealthLimit{78};
inline constexpr ActivityType DailyRebate{79};
inline constexpr ActivityType WeaponSurge1{80};
inline constexpr ActivityType WeaponSurge2{81};
inline constexpr ActivityType HeroSurge2{82};
inline constexpr ActivityType LuckyRoll{83};
inline constexpr ActivityType LoveGod{84};
inline constexpr ActivityType HolidayRoll{85};

}    // namespace EventType
