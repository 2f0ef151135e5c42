// The events that advertise themselves, in the order of their banners, and the entries of the hub to which these lead.
#pragma once

#include "Classes/public/names/EventType.h"
#include "Classes/public/names/HubEntry.h"

// Ties an event to the hub entry that its banner opens. The two come from separate sets of names,
// so neither can stand in for the other.
struct EventBanner {
    ActivityType event;
    ActivityChooseCCB_Type entry;
};
// The place in this list is the banner's number, counted from 1: Duels, at index 1, is number 2.
// An entry put in between moves the numbers of all that follow.
inline constexpr EventBanner eventBanners[] = {
    // the first is number 1
    {EventType::TimeHero, HubEntry::TimeHero},
    {EventType::Duels, HubEntry::Duels},
    {EventType::SevenStars, HubEntry::SevenStars},
    {EventType::GodOfWealth, HubEntry::GodOfWealth},
    {EventType::GodOfWealthLimit, HubEntry::GodOfWealthLimit},
    {EventType::GoldenEggs, HubEntry::GoldenEggs},
    {EventType::LevelRush, HubEntry::LevelRush},
    {EventType::HeroExchange, HubEntry::HeroExchange},
    {EventType::WeaponExchange, HubEntry::WeaponExchange},
    {EventType::LimitedDrop, HubEntry::LimitedDrop},
    {EventType::LimitedExchange, HubEntry::LimitedExchange},
    {EventType::DoubleMoneyTree, HubEntry::DoubleMoneyTree},
    {EventType::DoubleCampaign, HubEntry::DoubleCampaign},
    {EventType::DoubleArena, HubEntry::DoubleArena},
    {EventType::DoubleThieves, HubEntry::DoubleThieves},
    {EventType::DailyFirstRecharge, HubEntry::DailyFirstRecharge},
    {EventType::RechargeRebate, HubEntry::RechargeRebate},
    {EventType::TotalSpending, HubEntry::TotalSpending},
    {EventType::WeaponDiscount, HubEntry::WeaponDiscount},
    {EventType::DailyRebate, HubEntry::DailyRebate},
    {EventType::MysteryMerchant, HubEntry::MysteryMerchant},
    {EventType::StrawBoats, HubEntry::StrawBoats},
    {EventType::MoneyTree, HubEntry::MoneyTree},
};
// One past the last number, so it cannot meet a real banner: 23 entries make it 24. It grows with
// the list.
inline constexpr int noBanner = int(std::size(eventBanners)) + 1;
