// What the screens of the profession books share.
#pragma once

#include "Classes/Core/role/RoleBooks.h"
#include "Classes/GameMain/Heroes/ProfessionalBook/merging.h"
#include "Classes/public/BookRules.h"

struct DoubleDutchTableData;
namespace stage {
class Label;
class Sprite;
}    // namespace stage

// How he came here, and what he is doing.
struct BookShelf {
    enum Way { Heroes, FromPalace, City } back = Heroes;    // where the shelf, or from `City` on the palace, leads back to
    int profession = 0, position = 0;                       // of the hole that was tapped last
    Meal meal;                                              // about which he is being asked
};

const DoubleDutch* bookOf(int64_t uuid);    // null: the bag doesn't hold it
const Hole* holeAt(int profession, int position);

// A book in a hole above whose grade it is: it counts as less, and its level shows in red.
struct LevelInHole {
    int level;
    bool isHeldDown;
};
LevelInHole levelInHole(const DoubleDutch&, int position, int grade);

std::string bookAttribute(int kind);
enum class BonusText { Plain, Growth, Bracket };
std::string bonusText(const DoubleDutchTableData&, int value,
                      BonusText = BonusText::Plain);    // "Attack +12", "Critical +1.5%"

std::string gradeName(int grade);
std::string sealPicture(int grade);
void showProfession(stage::Sprite&, int profession);

bool bookRefused(int error);       // toasts why, unless it is 0
bool hasRoomForBook(int error);    // in the bag; else he reads this
void askToMerge(const Meal&);      // or tells why nobody may eat
