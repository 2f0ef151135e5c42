// The entries of the two hubs of events. Each also names its red dot.
#pragma once

#include "Classes/public/Kinds.h"

namespace HubEntry {

// Puts names to the places in the event hubs, from 0 to 70. The red dots go by the same numbers,
// so a changed value moves both the entry and its dot. Entries and event types don't pair up
// completely: Buns has no type of its name, and EventType::DoubleOther has no entry, so a
// translation between them must allow for no match. Zero is a real entry, TimeHero, and can't
// serve as a sign for none.
inline constexpr ActivityChooseCCB_Type TimeHero{0};
inline constexpr ActivityChooseCCB_Type MonthSignIn{1};
inline constexpr ActivityChooseCCB_Type Buns{2};
inline constexpr ActivityChooseCCB_Type SevenStars{3};
inline constexpr ActivityChooseCCB_Type SuperMonthCard{4};
inline constexpr ActivityChooseCCB_Type GrowthPlan{5};
// 6 has no name, nor have 32, 54 and 55. There are 67 entries, but a table indexed by them needs
// 71 places, four of which stay empty.
inline constexpr ActivityChooseCCB_Type MoneyTree{7};
inline constexpr ActivityChooseCCB_Type LevelRush{8};
inline constexpr ActivityChooseCCB_Type CampaignStars{9};
inline constexpr ActivityChooseCCB_Type Duels{10};
inline constexpr ActivityChooseCCB_Type HeroExchange{11};
inline constexpr ActivityChooseCCB_Type WeaponExchange{12};
inline constexpr ActivityChooseCCB_Type GodOfWealth{13};
inline constexpr ActivityChooseCCB_Type GodOfWealthOpening{14};
inline constexpr ActivityChooseCCB_Type GodOfWealthLimit{15};
inline constexpr ActivityChooseCCB_Type MysteryMerchant{16};
inline constexpr ActivityChooseCCB_Type StrawBoats{17};
inline constexpr ActivityChooseCCB_Type TotalLogin{18};
inline constexpr ActivityChooseCCB_Type WeaponDiscount{19};
inline constexpr ActivityChooseCCB_Type GoldenEggs{20};
inline constexpr ActivityChooseCCB_Type RechargeDays{21};
inline constexpr ActivityChooseCCB_Type DailyFirstRecharge{22};
inline constexpr ActivityChooseCCB_Type RechargeRebate{23};
inline constexpr ActivityChooseCCB_Type DailyRebate{24};
inline constexpr ActivityChooseCCB_Type TotalSpending{25};
inline constexpr ActivityChooseCCB_Type LimitedDrop{26};
inline constexpr ActivityChooseCCB_Type LimitedExchange{27};
// Entries 28 to 31 belong to the types 15, 58, 59 and 14, in this order. Neighbours here are not
// neighbours there, so adding an offset can't turn a type into an entry; each pair has to be
// written out.
inline constexpr ActivityChooseCCB_Type DoubleCampaign{28};
inline constexpr ActivityChooseCCB_Type DoubleArena{29};
inline constexpr ActivityChooseCCB_Type DoubleThieves{30};
inline constexpr ActivityChooseCCB_Type DoubleMoneyTree{31};
inline constexpr ActivityChooseCCB_Type Boxes{33};
inline constexpr ActivityChooseCCB_Type NewCities{34};
inline constexpr ActivityChooseCCB_Type DailyCities{35};
inline constexpr ActivityChooseCCB_Type OldFriends{36};
inline constexpr ActivityChooseCCB_Type Fund{37};
inline constexpr ActivityChooseCCB_Type LimitedBoxes{38};
inline constexpr ActivityChooseCCB_Type TreasureHunt{39};
inline constexpr ActivityChooseCCB_Type RedEnvelopes{40};
inline constexpr ActivityChooseCCB_Type ContinuousLogin{41};
inline constexpr ActivityChooseCCB_Type CardCollection{42};
inline constexpr ActivityChooseCCB_Type IceGift{43};
inline constexpr ActivityChooseCCB_Type RechargeDouble{44};
inline constexpr ActivityChooseCCB_Type RechargeDouble50{45};
inline constexpr ActivityChooseCCB_Type RechargeDouble100{46};
// DailyFirstRecharge is another entry, 22, and has an event type of its name, 19. This one has
// none, so no type of the same name leads to it.
inline constexpr ActivityChooseCCB_Type FirstRecharge{47};
inline constexpr ActivityChooseCCB_Type FundClaim{48};
inline constexpr ActivityChooseCCB_Type VipDayGift{49};
inline constexpr ActivityChooseCCB_Type InviteCode{50};
inline constexpr ActivityChooseCCB_Type RechargeGrowthPlan{51};
inline constexpr ActivityChooseCCB_Type Quiz{52};
inline constexpr ActivityChooseCCB_Type HolidayQuiz{53};
inline constexpr ActivityChooseCCB_Type ValueMonthCard{56};
// EventType has no DoubleRewards either; the doubling events with a type of the same name are the
// entries 28 to 31.
inline constexpr ActivityChooseCCB_Type DoubleRewards{57};
inline constexpr ActivityChooseCCB_Type Divination{58};
inline constexpr ActivityChooseCCB_Type PlayerRush{59};
inline constexpr ActivityChooseCCB_Type EnterInviteCode{60};
inline constexpr ActivityChooseCCB_Type LuckyRun{61};
inline constexpr ActivityChooseCCB_Type OldMerchant{62};
inline constexpr ActivityChooseCCB_Type GoldPalace{63};
inline constexpr ActivityChooseCCB_Type SkyGift{64};
inline constexpr ActivityChooseCCB_Type MoneyGoHome{65};
inline constexpr ActivityChooseCCB_Type Balloons{66};
inline constexpr ActivityChooseCCB_Type HappyPoints{67};
inline constexpr ActivityChooseCCB_Type BirthdayGift{68};
inline constexpr ActivityChooseCCB_Type HeroesReturn{69};
inline constexpr ActivityChooseCCB_Type Share{70};

}    // namespace HubEntry
