// The shops in which the coins of each mode are spent: the rows of ExchangeTableData.
#pragma once

#include "Classes/public/Kinds.h"

#include <optional>
#include <vector>

struct ExchangeTableData;

namespace shops {

enum Kind : int {
    Heroes = 0,
    Arena = 1,
    DemonGod = 2,
    Guild = 3,
    Contest = 4,
    Ladder = 6,
    Ingots = 7,    // the mall's props
    CrossServer = 8,
    Championship = 9,
    Peak = 10,
    GodKing = 11,
};

// The role value with which a page is paid; none: with its cost item out of the bag.
std::optional<ROLE_ATTR_VALUES> purseOf(int shop, int page);
int coinsFor(int shop, int page, int costItemId);    // that the player has

std::vector<const ExchangeTableData*> goodsOf(int shop, int page);    // in the order of its list
int boughtToday(const ExchangeTableData&);
bool hasAlready(int itemId);    // the pet or the hero's form to which it leads: another one does nothing
int heroWeeks();                // after so many the goods of the hero shop come round again

}    // namespace shops
