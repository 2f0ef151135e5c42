// Profession books: their holes, and how they learn by eating others.
#include "server/books.h"

#include "Classes/public/BagItems.h"
#include "Classes/public/BookRules.h"
#include "Classes/public/HeroRules.h"
#include "Classes/public/StaticData/BookTables.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/DropKind.h"
#include "base/Lookup.h"
#include "server/goods.h"

namespace server {

// Zero isn't among them: eat and setLock return it for success.
enum : int32_t {
    BagFull = 72,
    LearnsNoMore = 74,
    BookIsLocked = 80,
    AnotherFirst = 110,
    NotHere = 1,
    TooFewStones = 749001,
    LevelTooLow = 749002,
    TaughtAlready = 749003
};

// Null for no thing and for a thing that is no book, so callers use it to test for both at once.
static const DoubleDutchTableData* bookRow(const ROLE_ITEM_INFO* thing) {
    return thing ? DoubleDutchTableData::getById(thing->itemId) : nullptr;
}

// ---- The stock always holds all holes

static void completeStock(Player& p, Answer&) {
    // try_emplace leaves the holes he has untouched and only adds those still missing, so a new
    // row in the table reaches old players at their next login.
    for (const auto& [id, row] : HoleOpenTableData::dataMap)
        p.kept<BookStock>().groups[row->profession].holes.try_emplace(id, Hole{.id = id});
}

// Sends the whole stock, whichever part of it has changed.
void tellShelf(const Player& p, Answer& a) { a.to(p).push(STRUCT_NS_BOOKHOLE_GOlDPALACE{p.kept<BookStock>()}); }

static int64_t heldLuck(const Player& p) { return p.kept<BookStock>().luck; }
static int64_t heldJade(const Player& p) { return p.kept<BookStock>().jade; }
static void addLuck(Player& p, int32_t count, Answer& a) {
    p.kept<BookStock>().luck += count;
    tellShelf(p, a);
}
static void addJade(Player& p, int32_t count, Answer& a) {
    p.kept<BookStock>().jade += count;
    tellShelf(p, a);
}

// ---- Holes

static Hole* holeOf(Player& p, int32_t id) {
    // The groups go by profession, which only the row knows, so an unknown id ends in null. The
    // pointer leads into the kept stock, and changes through it last.
    const auto* row = HoleOpenTableData::getById(id);
    HoleGroup* group = row ? findIn(p.kept<BookStock>().groups, row->profession) : nullptr;
    return group ? findIn(group->holes, id) : nullptr;
}
// Takes null, so that callers can ask before they have checked the hole.
static const HoleLevelTableData* costsOf(const Hole* hole) {
    return hole ? HoleLevelTableData::getById(HoleAssist::GetHoleType(hole->id)) : nullptr;
}

static void openHole(Player& p, const STRUCT_NCS_BOOKHOLE_OPENHOLE& ask, Answer& a) {
    using Reply = STRUCT_NCS_BOOKHOLE_OPENHOLE_RETURN;
    Hole* hole = holeOf(p, ask.holeId);
    const auto* row = HoleOpenTableData::getById(ask.holeId);
    const auto* costs = costsOf(hole);
    if (!hole || !row || !costs || hole->open) return a.refuse(Reply{NotHere});
    if (p.level() < row->level) return a.refuse(Reply{LevelTooLow});
    if (HoleAssist::GetHoleFrontIsOpen(p.kept<BookStock>(), ask.holeId)) return a.refuse(Reply{AnotherFirst});
    // The last check, so the refusals above cost no stones.
    if (!pay(p, {inBag(books::openingStone, costs->openStones)}, a)) return a.refuse(Reply{TooFewStones});
    hole->open = true;
    tellShelf(p, a);
    a.reply(Reply{});
}

static void raiseHole(Player& p, const STRUCT_NCS_BOOKHOLE_HOLEUP& ask, Answer& a) {
    using Reply = STRUCT_NCS_BOOKHOLE_HOLEUP_RETURN;
    Hole* hole = holeOf(p, ask.holeId);
    const auto* costs = costsOf(hole);
    // The grade asked for must be the very next one. A request that arrives twice names a grade
    // already reached, and the second is refused instead of paid.
    if (!hole || !costs || !hole->open || hole->level >= books::topGrade || ask.grade != hole->level + 1)
        return a.refuse(Reply{NotHere});
    // The costs are indexed by the level he leaves: from 2 to 3 he pays entry 2. The check against
    // topGrade above keeps the index from running on.
    if (!pay(p, {inBag(books::gradeStone, costs->gradeStones.at(size_t(hole->level)))}, a)) return a.refuse(Reply{TooFewStones});
    ++hole->level;
    tellShelf(p, a);
    a.reply(Reply{});
}

// Whether another hole of the profession has a book about the same.
static bool isTaught(const Player& p, const Hole& hole, int attribute) {
    // The hole itself doesn't count, so its book can be exchanged for another about the same. A
    // filled hole whose book no longer exists teaches nothing.
    const HoleGroup* group = findIn(p.kept<BookStock>().groups, HoleAssist::GetHoleProfession(hole.id));
    return group && std::ranges::any_of(group->holes, [&](const auto& other) {
               const auto* row = other.second.filled ? bookRow(p.item(other.second.bookUuid)) : nullptr;
               return other.first != hole.id && row && row->attribute == attribute;
           });
}

static void empty(Player& p, Hole& hole) {
    // Hole and book point at each other, and both ends are undone here. The book may be gone
    // already; the hole is cleared all the same.
    if (hole.filled && p.item(hole.bookUuid)) p.change(hole.bookUuid)->ownerUuid = 0;
    hole.filled = false;
    hole.bookUuid = 0;
}

static void fillHole(Player& p, const STRUCT_NCS_BOOKHOLE_FILLHOLE& ask, Answer& a) {
    using Reply = STRUCT_NCS_BOOKHOLE_FILLHOLE_RETURN;
    Hole* hole = holeOf(p, ask.holeId);
    const ROLE_ITEM_INFO* book = p.item(ask.uuid);
    const auto* row = bookRow(book);
    // A missing book has no row either, so testing the row first is what allows the book to be
    // read after it.
    if (!hole || !hole->open || !row || !isFree(*book) || book->bookInPalace || row->id == books::blankBook)
        return a.refuse(Reply{NotHere});
    if (isTaught(p, *hole, row->attribute)) return a.refuse(Reply{TaughtAlready});
    // The old book is let go only after all checks, so a refusal leaves the hole as it was.
    empty(p, *hole);
    hole->filled = true;
    hole->bookUuid = ask.uuid;
    // The owner of a book in a hole is the number of that hole.
    p.change(ask.uuid)->ownerUuid = hole->id;
    tellShelf(p, a);
    a.reply(Reply{});
}

static void unload(Player& p, const STRUCT_NCS_BOOKHOLE_UNLOAD& ask, Answer& a) {
    using Reply = STRUCT_NCS_BOOKHOLE_UNLOAD_RETURN;
    Hole* hole = holeOf(p, ask.holeId);
    // The book must be the one lying there, so a belated request can't take out its successor.
    if (!hole || !hole->filled || hole->bookUuid != ask.uuid) return a.refuse(Reply{NotHere});
    // The book goes back among the others and needs a place there.
    if (roomForBooks(p, false) < 1) return a.refuse(Reply{BagFull});
    empty(p, *hole);
    tellShelf(p, a);
    a.reply(Reply{});
}

// ---- Books that eat books. They lie in the same place, and what is eaten isn't locked.

static int32_t eat(Player& p, int64_t eater, const std::vector<int64_t>& eaten, Answer& a) {
    // Returns 0 or the reason for refusing. The whole meal is checked before anything is paid, so
    // one bad book among many leaves all of them uneaten.
    const ROLE_ITEM_INFO* own = p.item(eater);
    if (!bookRow(own) || !isFree(*own) || own->itemId == books::blankBook || eaten.empty()) return NotHere;
    // The learning is worked out on this object; the player's own book changes only at the end,
    // when the meal is paid.
    DoubleDutch book(*own, nullptr);
    if (!book.canUpLevel()) return LearnsNoMore;
    Amounts meal;
    // Wider than the exp of a book, so that a long list can't overflow the sum.
    int64_t exp = 0;
    for (const int64_t uuid : eaten) {
        const ROLE_ITEM_INFO* other = p.item(uuid);
        // The eater may not be on its own plate, and must lie where the others lie, in the palace
        // or outside it.
        if (!bookRow(other) || uuid == eater || other->bookInPalace != own->bookInPalace) return NotHere;
        if (other->bookLocked) return BookIsLocked;
        exp += DoubleDutch(*other, nullptr).getEatenExp();
        meal.push_back(piece(uuid));
    }
    if (!pay(p, meal, a)) return NotHere;
    // Capped at 1073741823, half of what the type holds, which leaves room to add it to the exp
    // the book already has.
    book.addExp(int32_t(std::min<int64_t>(exp, INT32_MAX / 2)));
    // Fetched by its id after paying, as the things of the player have changed since own was
    // looked up. Only level and exp are taken over.
    ROLE_ITEM_INFO& learned = *p.change(eater);
    learned.level = book.info.level;
    learned.exp = book.info.exp;
    return 0;
}

static void eatOne(Player& p, const STRUCT_NCS_BOOKHOLE_BOOKUP& ask, Answer& a) {
    // A meal of one, so both requests follow the same rules.
    if (const int32_t refusal = eat(p, ask.eater, {ask.eaten}, a)) return a.refuse(STRUCT_NCS_BOOKHOLE_BOOKUP_RETURN{refusal});
    a.reply(STRUCT_NCS_BOOKHOLE_BOOKUP_RETURN{});
}

static void eatMany(Player& p, const STRUCT_NCS_BOOKHOLE_BOOKUP_ALL& ask, Answer& a) {
    if (const int32_t refusal = eat(p, ask.eater, ask.eaten, a)) return a.refuse(STRUCT_NCS_BOOKHOLE_BOOKUP_ALL_RETURN{refusal});
    a.reply(STRUCT_NCS_BOOKHOLE_BOOKUP_ALL_RETURN{});
}

// ---- Locks

static int32_t setLock(Player& p, int64_t uuid, int32_t locked) {
    // Any book he has can be locked, wherever it lies; other things are refused.
    if (!bookRow(p.item(uuid))) return NotHere;
    p.change(uuid)->bookLocked = locked;
    return 0;
}
static void lock(Player& p, const STRUCT_NSC_BOOKHOLE_GOlDPALACE_DDITEMLOCK& ask, Answer& a) {
    // A failure is answered in the same record, with its code beside the state asked for.
    a.reply(STRUCT_NSC_BOOKHOLE_GOlDPALACE_DDITEMLOCK_RETURN{setLock(p, ask.uuid, 1), 1});
}
static void unlock(Player& p, const STRUCT_NSC_BOOKHOLE_GOlDPALACE_DDITEMNOLOCK& ask, Answer& a) {
    a.reply(STRUCT_NSC_BOOKHOLE_GOlDPALACE_DDITEMNOLOCK_RETURN{setLock(p, ask.uuid, 0), 0});
}

ANSWERS(openHole, raiseHole, fillHole, unload, eatOne, eatMany, lock, unlock)
HOOKS(onLogin(completeStock), afterRoleSync(tellShelf), currency(DropKind::Luck, {heldLuck, addLuck}),
      currency(DropKind::Jade, {heldJade, addJade}))

}    // namespace server
