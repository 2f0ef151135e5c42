/*
 * Decides which book eats which and changes none of them: the outcome is a Meal with uuids, or one
 * with a refusal number. For two dragged books, bag and palace run their own checks and then share
 * mealOf, which picks the eater. mealByColours finds the eater in one pass over the collection,
 * sorts the rest into groups and takes from these until the eater's need is met.
 */
#include "Classes/GameMain/Heroes/ProfessionalBook/merging.h"

#include "Classes/public/BagItems.h"
#include "Classes/public/BookRules.h"
#include "Classes/public/StaticData/BookTables.h"

#include <algorithm>
#include <array>

enum { LearnsNoMore = 74, TooFewBooks = 76, NothingToEat = 77, TwoBlankBooks = 79, BookIsLocked = 80 };

static bool isBlank(const DoubleDutch& book) { return book.info.itemId == books::blankBook; }
static int colourOf(const DoubleDutch& book) { return book.row ? book.row->colour : 0; }

// ---- One onto another

// Whether it can learn no more, and isn't to be wasted on this one either.
static bool standsApart(const DoubleDutch& book, const DoubleDutch& other) {
    constexpr int beyondCompare = 6;
    // A full book of colour 3 may still be eaten by a written one of colour 4, but with one of
    // colour 3 or lower it is refused.
    return !book.canUpLevel() && (colourOf(book) == beyondCompare || isBlank(other) || colourOf(book) >= colourOf(other));
}

static Meal refused(int why) {
    Meal meal;
    meal.refusal = why;
    return meal;
}

// Blank books are eaten, and else the poorer colour; of two equal ones the dragged book.
static Meal mealOf(const DoubleDutch& dragged, const DoubleDutch& onto) {
    const bool isEaten = isBlank(dragged) || (!isBlank(onto) && colourOf(dragged) <= colourOf(onto));
    const DoubleDutch &eater = isEaten ? onto : dragged, &eaten = isEaten ? dragged : onto;
    // Just two gold books from the bag can fail here; for other pairs standsApart has already
    // refused a full eater.
    if (!eater.canUpLevel()) return refused(LearnsNoMore);
    Meal meal;
    meal.eater = eater.info.uuid;
    meal.eaten = {eaten.info.uuid};
    return meal;
}

Meal mealInBag(const DoubleDutch& dragged, const DoubleDutch& onto) {
    constexpr int gold = 5;
    if (dragged.info.bookLocked || onto.info.bookLocked) return refused(BookIsLocked);
    if (isBlank(dragged) && isBlank(onto)) return refused(TwoBlankBooks);
    // Two gold books skip standsApart, so a full one dragged onto one that can still learn is
    // eaten. The palace refuses that.
    const bool bothGold = colourOf(dragged) == gold && colourOf(onto) == gold;
    if (!bothGold && (standsApart(dragged, onto) || standsApart(onto, dragged))) return refused(LearnsNoMore);
    return mealOf(dragged, onto);
}

Meal mealInPalace(const DoubleDutch& dragged, const DoubleDutch& onto) {
    if (isBlank(dragged) && isBlank(onto)) return refused(TwoBlankBooks);
    if (standsApart(dragged, onto) || standsApart(onto, dragged)) return refused(LearnsNoMore);
    return mealOf(dragged, onto);
}

// ---- By colours

static bool isBetter(const DoubleDutch& a, const DoubleDutch& b) {
    return std::pair(colourOf(a), a.info.level) > std::pair(colourOf(b), b.info.level);
}

Meal mealByColours(const std::map<int64_t, DoubleDutch*>& books, const std::set<int>& colours, bool sparesLocked) {
    if (books.size() < 2) return refused(TooFewBooks);
    constexpr size_t eatable = 4;                                       // white, green, blue and purple
    std::array<std::vector<const DoubleDutch*>, 1 + eatable> groups;    // the blank ones come first
    const auto putAside = [&](const DoubleDutch& book) {
        // Written books of colour 4 and above are dropped here, so they are not eaten. A negative
        // colour turns huge as size_t and is dropped too.
        if (size_t(colourOf(book)) < eatable) groups[1 + size_t(colourOf(book))].push_back(&book);
    };

    Meal meal;
    meal.byColours = true;
    const DoubleDutch* eater = nullptr;
    std::vector<const DoubleDutch*> learned;
    for (const auto& [uuid, book] : books) {
        if (!colours.contains(colourOf(*book)) || (sparesLocked && book->info.bookLocked)) continue;
        // The first book that can learn becomes the eater, and a better one later pushes it back
        // among the eatable. On a tie the earlier one stays.
        if (isBlank(*book)) groups[0].push_back(book);
        else if (!book->canUpLevel()) learned.push_back(book);
        else if (eater && !isBetter(*book, *eater)) putAside(*book);
        else if (const DoubleDutch* former = std::exchange(eater, book)) putAside(*former);
    }
    if (!eater) return refused(NothingToEat);
    // Full books wait until the eater is known, as they are given up just for one of a strictly
    // higher colour.
    for (const DoubleDutch* book : learned)
        if (colourOf(*book) < colourOf(*eater)) putAside(*book);

    int64_t need = eater->getExpMax();
    for (auto& group : groups) {
        std::ranges::stable_sort(group, std::greater<>(), [](const DoubleDutch* book) { return book->info.level; });
        for (const DoubleDutch* book : group) {
            // The last book may overshoot: with a need of 100 and books worth 60 each, two are
            // eaten and need ends at -20.
            if (need < 1) break;
            meal.eaten.push_back(book->info.uuid);
            need -= book->getEatenExp();
        }
    }
    if (meal.eaten.empty()) return refused(NothingToEat);
    meal.eater = eater->info.uuid;
    return meal;
}
