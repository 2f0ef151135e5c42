// Buying from a row of the shops for coins, for the dialogs that offer one.
#pragma once

struct ExchangeTableData;

// By level, limit and room in the bag, then by the price. The player reads why he can't.
enum class Purchase { Refused, TooDear, Asked };
Purchase buyInShop(const ExchangeTableData&, int count);
