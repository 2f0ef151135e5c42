// What events offer for money, as game and server both need it.
#pragma once

#include "Classes/public/names/EventType.h"
#include "protocol/activity.h"

struct ActivityTeHuiGiftTableData;
namespace protocol {
struct LimitTimeGiftData;
}

inline constexpr CHONGZHI_TYPE growthFundKind{27};

inline constexpr struct {
    int recharge, drop;
} openingRebate[] = {{10, 8001}, {50, 8002}, {100, 8003}, {300, 8004}, {800, 8005}, {1500, 8006}};

struct DoubleOffer {
    ActivityType event;
    CHONGZHI_TYPE kind;
    bool ROLE_ACTIVITY_INFO::* buyable;
};
inline constexpr DoubleOffer doubleOffers[] = {{EventType::RechargeDouble, 10, &ROLE_ACTIVITY_INFO::offer1Buyable},
                                               {EventType::RechargeDouble50, 13, &ROLE_ACTIVITY_INFO::offer2Buyable},
                                               {EventType::RechargeDouble100, 14, &ROLE_ACTIVITY_INFO::offer3Buyable}};

namespace superCard {
inline constexpr CHONGZHI_TYPE kind{22};
inline constexpr int token = 133, tokens = 30, ingots = 680;    // at once
inline constexpr int dailyDrop = 9200001;
}    // namespace superCard

inline constexpr int hundredGiftsNeed = 100;    // recharged
int hundredGiftDrop(int day);                   // from 1; 0: there is none

// The month card and the lifetime card are offered to a new player for some days.
int64_t monthCardOfferEnd();
int64_t lifeCardOfferEnd();

int64_t onlineGiftTime();    // at which it is due, if the player stays

// ---- Special offers

namespace SalePeriod {
inline constexpr int Day = 1, Week = 2, Month = 3;
}
bool isSalePackListed(const ActivityTeHuiGiftTableData&);

// ---- Packs that are offered for some time

namespace PackKind {
inline constexpr int Level = 0, Limited = 1, Hero = 2, Growth = 3, count = 4;
}
namespace PackCondition {
inline constexpr int Level = 0, HeroWon = 1, ArenaWon = 7, ArenaFight = 8, Weekend = 11, Stars = 12, Awakening = 13,
                     BreakThrough = 14;
}
inline constexpr int paidWithMoney = 1;    // the `payKind` of a tier; all others cost ingots

bool isPackOnSale(int pack, int kind);                     // offered, of this kind, and neither bought nor over
const protocol::LimitTimeGiftData* limitPack(int kind);    // the one that the city shows; null for none
