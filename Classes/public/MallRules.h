// What the mall lists and what it asks. Prices and limits of a row stand in RoleAssist.
#pragma once

#include "Classes/public/Kinds.h"
#include "Classes/public/names/TaskType.h"

#include <vector>

struct MallTableData;
namespace protocol {
struct RewardItem;
struct sMallSaleData;
}    // namespace protocol

namespace mall {

enum MallItemType : int {    // its tabs
    Cards = 1,
    Props = 2,
    Vip = 5,
    Sale = 6,
    Packs = 7,
    OwnPacks = 8,    // those that the server offers this player, each once; they stand among the others
    Recharge = 9,
    Welfare = 10,
};
enum Currency : int { Silver = 0, Ingots = 1, Money = 5 };

inline constexpr int mostAtOnce = 99;
inline constexpr int ingotsForMoney = 10;    // for each unit of it

ROLE_ATTR_VALUES purseOf(int currency);
bool isForMoney(const MallTableData&);
bool holdsForEver(const MallTableData&);    // its limit; else that is the day's
bool isEndless(const MallTableData&);       // sold one at a time, however often
bool fitsLevel(const MallTableData&, int level);

// The player's purchases of an item: today's, or all where the limit holds for ever.
int getBuyCountPerDay(int itemId);
bool endsWithTheDay(int itemId);    // that count
int nextPrice(const MallTableData&);

std::vector<const MallTableData*> rowsOf(int tab);          // those that the player is shown
std::vector<const MallTableData*> boxesOf(int vipLevel);    // the free one, then the one with a price
std::vector<protocol::RewardItem> contentsOf(int giftItemId);

// ---- The timed sale

enum class SaleState { Available, OutOfReach, SoldOut };    // in the order of the list
SaleState stateOf(const protocol::sMallSaleData&, int level, int vipLevel);
std::vector<protocol::sMallSaleData> saleEntries();    // as the player is shown them

// ---- Cards

struct Card {
    CHONGZHI_TYPE kind;
    int taskType;    // of the task that pays once a day
};
inline constexpr Card weekCard{CHONGZHI_TYPE{0}, TaskType::WeekCard}, monthCard{CHONGZHI_TYPE{1}, TaskType::MonthCard},
    lifetimeCard{CHONGZHI_TYPE{23}, TaskType::LifetimeCard};
inline constexpr Card cards[] = {weekCard, monthCard, lifetimeCard};

inline constexpr CHONGZHI_TYPE weaponCard{34};    // sold beside the divine weapons
inline constexpr int weaponCardDays = 30;
int weaponCardDaysLeft();    // with today
bool weaponCardGiftWaits();

int daysLeft(CHONGZHI_TYPE card);
int taskOf(const Card&);
const Card* cardOfTask(int taskType);    // null: it pays for none
bool isPaidToday(const Card&);
bool cardGiftWaits();

}    // namespace mall
