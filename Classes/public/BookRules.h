// Profession books, their holes and the gold palace: what the game and its server reckon alike.
#pragma once

#include "protocol/bookhole.h"

namespace books {

inline constexpr int blankBook = 1933333;    // only good to be eaten
inline constexpr int openingStone = 1911111, gradeStone = 1955555, secretKey = 1966666;
inline constexpr int room = 28;    // for free books in the bag, and for those that lie in the palace
inline constexpr int topGrade = 4, openLevel = 50;

// ---- Holes. A hole's key is also the id of its row in HoleOpenTableData.

constexpr int holeKey(int profession, int position) { return position + 6 * profession; }
const protocol::Hole* holeAt(const protocol::HoleDBBlob&, int profession, int position);    // null: there is none
int highestLevel(int position, int grade);                                                  // up to which a book counts there

// ---- Draws for jade, by the five lights. While the discount runs, they cost less, and more jade may go.

int priceOfLight(int light, bool discount);
int jadeQuota(bool discount);               // of a day
int discountTenths();                       // 7: 70 per cent
int lightAt(int sequence, int position);    // 1 to 5; 0: the sequence isn't there
int lightAfter(int position);               // the next position: after the last one, the first

}    // namespace books
