// The gold palace. Jade, which fills up each day, draws at the light that is lit; keys draw from the secret treasure.
#include "Classes/public/BookRules.h"
#include "Classes/public/StaticData/BookTables.h"
#include "Classes/public/StaticData/EventTables.h"
#include "Classes/public/names/DropKind.h"
#include "Classes/public/names/EventType.h"
#include "server/Deeds.h"
#include "server/books.h"
#include "server/events.h"
#include "server/goods.h"

namespace server {

// Sells draws for jade or keys and trades luck for goods. Books that are drawn lie in the palace
// until they are packed up, which merely clears bookInPalace on the same item; palace and bag have
// the same limit. BookStock holds the jade, what was spent today, the light, the luck and the
// countdown of the key draws. A draw for jade has to be cleared by whyNoDraw first, since draw
// itself checks nothing, and tellShelf follows once the stock has changed. A new day and the start
// of the discount both end in fillUp.
enum : int32_t {
    TooLittleJade = 70,
    PalaceFull = 71,
    BagFull = 72,
    TooLittleLuck = 75,
    NoRoomForGoods = 81,
    QuotaSpent = 82,
    NothingToPack = 83,
    NoKey = 749004,
    NotHere = 1
};

// ---- Room for books

static std::vector<int64_t> booksIn(const Player& p, bool palace) {
    // Books that aren't free don't count, so they take up no room in either place.
    std::vector<int64_t> found;
    for (const auto& [uuid, thing] : p.items())
        if (DoubleDutchTableData::getById(thing.itemId) && isFree(thing) && bool(thing.bookInPalace) == palace)
            found.push_back(uuid);
    return found;
}
int32_t roomForBooks(const Player& p, bool inPalace) { return books::room - int32_t(booksIn(p, inPalace).size()); }

// ---- What a draw brings

static RewardItem layDown(Player& p, int32_t bookId) {
    // Doesn't look for room: callers ask roomForBooks for the palace first. The uuid comes from
    // the added item, so that the reward points at the very book that now lies there.
    ROLE_ITEM_INFO book = newItem(bookId);
    book.bookInPalace = 1;
    const int64_t uuid = p.add(book).uuid;
    return {.kind = uint8_t(DropKind::Item), .id = bookId, .count = 1, .uuid = uuid};
}

static int32_t anyBookOf(int32_t colour, Dice& dice) {
    std::vector<int32_t> ids;
    // The blank book is left out, as drawAt gives it a chance of its own. It is still the fallback
    // for a colour without any books.
    for (const auto& [id, row] : DoubleDutchTableData::dataMap)
        if (row->colour == colour && id != books::blankBook) ids.push_back(id);
    return ids.empty() ? books::blankBook : dice.oneOf(ids);
}

// Of a hundred, by light: books from white to gold.
static int32_t colourAt(int32_t light, Dice& dice) {
    // A row is a light, a column a colour, and each row adds up to 100. Shorter rows are filled
    // with zeros.
    static constexpr int32_t chances[5][6] = {{70, 30}, {40, 40, 20}, {0, 50, 40, 10}, {0, 0, 55, 40, 5}, {0, 0, 0, 60, 30, 10}};
    int32_t lot = dice.below(100), colour = 0;
    // Walks along the row and takes off the chances passed. At light 3 a lot of 65 passes 0, then
    // 50, which leaves 15; that is below 40, so the colour is 2. Lights outside 1 to 5 use the
    // nearest row.
    for (const int32_t chance : chances[std::clamp(light, 1, 5) - 1]) {
        if (lot < chance) return colour;
        lot -= chance;
        ++colour;
    }
    return 0;
}

static RewardItem drawAt(Player& p, int32_t light, Answer& a) {
    // Lots 0 to 54 bring a book, 55 to 59 the blank one, 60 to 81 stones, and the remaining 82 to
    // 99 luck. Stones come in one of two kinds, as many as the number of the light.
    constexpr int32_t bookChance = 55, blankChance = 5, stoneChance = 22;
    const int32_t lot = a.dice.below(100);
    if (lot < bookChance) return layDown(p, anyBookOf(colourAt(light, a.dice), a.dice));
    if (lot < bookChance + blankChance) return layDown(p, books::blankBook);
    if (lot < bookChance + blankChance + stoneChance)
        return give(p, {inBag(a.dice.below(2) ? books::openingStone : books::gradeStone, light)}, a).front();
    constexpr int32_t luck = 2;
    // Luck is added to the stock directly; the returned item merely reports it.
    p.kept<BookStock>().luck += luck;
    return {.kind = uint8_t(DropKind::Luck), .count = luck};
}

// ---- Draws for jade

static int32_t whyNoDraw(const Player& p) {
    // Changes nothing and returns 0 when a draw may go ahead. Price and quota are asked with the
    // same discount, so that they fit each other.
    const BookStock& shelf = p.kept<BookStock>();
    const bool discount = eventRuns(p, EventType::GoldPalace);
    const int32_t price = books::priceOfLight(books::lightAt(shelf.lightId, shelf.lightPos), discount);
    if (price > shelf.jade) return TooLittleJade;
    if (price > books::jadeQuota(discount) - shelf.jadeSpent) return QuotaSpent;
    // Room is demanded although the lot may bring no book, because the lot is cast after payment
    // and layDown doesn't check.
    return roomForBooks(p, true) > 0 ? 0 : PalaceFull;
}

static RewardItem draw(Player& p, Answer& a) {
    BookStock& shelf = p.kept<BookStock>();
    // Read before the light moves on: the price and the lot belong to the light that was lit when
    // the player drew.
    const int32_t light = books::lightAt(shelf.lightId, shelf.lightPos);
    const int32_t price = books::priceOfLight(light, eventRuns(p, EventType::GoldPalace));
    shelf.jade -= price;
    shelf.jadeSpent += price;
    shelf.lightPos = books::lightAfter(shelf.lightPos);
    did(p, Deed::DrawBook, 1, a);
    return drawAt(p, light, a);
}

static void drawOne(Player& p, const STRUCT_NSC_BOOKHOLE_GOlDPALACE_GAIN&, Answer& a) {
    using Reply = STRUCT_NSC_BOOKHOLE_GOlDPALACE_GAIN_RETURN;
    if (const int32_t refusal = whyNoDraw(p)) return a.refuse(Reply{refusal});
    // Drawn before tellShelf, so that the shelf is told with the jade and light as they are
    // afterwards.
    const Reply reply{0, draw(p, a)};
    tellShelf(p, a);
    a.reply(reply);
}

// Until something runs out. The result says what.
static void drawAll(Player& p, const STRUCT_NSC_BOOKHOLE_GOlDPALACE_GAIN_ALL&, Answer& a) {
    constexpr int32_t most = 100;
    STRUCT_NSC_BOOKHOLE_GOlDPALACE_GAIN_ALL_RETURN reply;
    // Asked anew before each draw, as the price follows the light and the light moves. After 100
    // draws the result is 0 even if jade is left. Otherwise it holds the reason for stopping, also
    // when nothing could be drawn.
    for (int32_t i = 0; i < most && !(reply.result = whyNoDraw(p)); ++i) reply.found[i] = draw(p, a);
    tellShelf(p, a);
    a.reply(reply);
}

static void discountTime(Player& p, const STRUCT_NCS_BOOKHOLE_GOlDPALACE_ACTIVITY_TIME&, Answer& a) {
    const Run run = runOf(p, EventType::GoldPalace);
    // The time that is left, not the moment of the end; 0 when no discount runs.
    a.reply(STRUCT_NCS_BOOKHOLE_GOlDPALACE_ACTIVITY_TIME_RETURN{run ? run.end() - now() : 0});
}

// ---- Draws with keys: the third brings one of the best books

static void drawSecret(Player& p, const STRUCT_NSC_BOOKHOLE_GOlDPALACE_CHOICE&, Answer& a) {
    constexpr int32_t orange = 4, everyThird = 3, best = 5;
    using Reply = STRUCT_NSC_BOOKHOLE_GOlDPALACE_CHOICE_RETURN;
    BookStock& shelf = p.kept<BookStock>();
    // Asked before the key is paid, so that a full palace costs no key.
    if (roomForBooks(p, true) < 1) return a.refuse(Reply{PalaceFull});
    if (!pay(p, {inBag(books::secretKey, 1)}, a)) return a.refuse(Reply{NoKey});
    // Counts down 3, 2, 1: the draw that brings it to 0 is the third and sets it back to 3.
    const bool isThird = --shelf.secretCount <= 0;
    if (isThird) shelf.secretCount = everyThird;
    // The third draw gives colour 4, or 5 by a chance of 25 percent. The others are drawn as at
    // light 4, which gives colours 2 to 4.
    const int32_t colour = isThird ? orange + a.dice.percent(25) : colourAt(best - 1, a.dice);
    const RewardItem book = layDown(p, anyBookOf(colour, a.dice));
    did(p, Deed::DrawBook, 1, a);
    tellShelf(p, a);
    a.reply(Reply{0, {book}, shelf.secretCount});
}

// ---- Packing up

static void packUp(Player& p, const STRUCT_NSC_BOOKHOLE_GOlDPALACE_PACKUP_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NSC_BOOKHOLE_GOlDPALACE_PACKUP_RESPONSE;
    // A book that is packed already is refused here as well.
    if (!p.item(ask.uuid) || !p.item(ask.uuid)->bookInPalace) return a.refuse(Reply{NotHere});
    if (roomForBooks(p, false) < 1) return a.refuse(Reply{BagFull});
    p.change(ask.uuid)->bookInPalace = 0;
    a.reply(Reply{});
}

// As many as the bag has room for.
static void packUpAll(Player& p, const STRUCT_NSC_BOOKHOLE_GOlDPALACE_PACKUP_All_REQUEST&, Answer& a) {
    using Reply = STRUCT_NSC_BOOKHOLE_GOlDPALACE_PACKUP_All_RESPONSE;
    const std::vector<int64_t> lying = booksIn(p, true);
    // Room is read once and counted down. With 5 books lying and room for 3, the first 3 are
    // packed, 2 stay, and the reply is still a success.
    int32_t room = roomForBooks(p, false);
    if (lying.empty()) return a.refuse(Reply{NothingToPack});
    if (room < 1) return a.refuse(Reply{BagFull});
    for (const int64_t uuid : lying)
        if (room-- > 0) p.change(uuid)->bookInPalace = 0;
    a.reply(Reply{});
}

// ---- The shop

static void buy(Player& p, const STRUCT_NSC_BOOKHOLE_GOlDPALACE_EXCHANGE_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NSC_BOOKHOLE_GOlDPALACE_EXCHANGE_RESPONSE;
    const auto* row = ProfessionalBookShopTableData::getById(ask.rowId);
    // The upper limit also keeps the number of rolls bounded, whatever count the request names.
    if (!row || ask.count < 1 || ask.count > books::room) return a.refuse(Reply{NotHere});
    // Rolled before the payment, so that a row which yields nothing costs no luck. The empty test
    // also makes the calls of front() below valid.
    const Amounts goods = roll(row->dropId, ask.count);
    if (goods.empty()) return a.refuse(Reply{NotHere});
    // Only books need this room, and the first of the goods decides whether they are books.
    if (DoubleDutchTableData::getById(int32_t(goods.front().id)) && roomForBooks(p, false) < ask.count)
        return a.refuse(Reply{NoRoomForGoods});
    // Widened before the multiplication, so that price times count can't overflow 32 bits.
    if (!pay(p, {Amount(DropKind::Luck, 0, int64_t(row->price) * ask.count)}, a)) return a.refuse(Reply{TooLittleLuck});
    a.reply(Reply{0, give(p, goods, a).front()});
}

// ---- The day

// As much as the palace takes today.
static void fillUp(Player& p, Answer& a) {
    BookStock& shelf = p.kept<BookStock>();
    // Never takes jade away. With a quota of 100 and 30 spent it fills up to 70, and a player who
    // holds 90 keeps 90.
    shelf.jade = std::max(shelf.jade, books::jadeQuota(eventRuns(p, EventType::GoldPalace)) - shelf.jadeSpent);
    tellShelf(p, a);
}
static void beginDay(Player& p, Answer& a) {
    // Must come before fillUp, which would otherwise take yesterday's spending off today's quota.
    p.kept<BookStock>().jadeSpent = 0;
    fillUp(p, a);
}
// What was spent earlier in the day still counts, as jadeSpent isn't reset here.
static void beginDiscount(Player& p, const Run&, Answer& a) { fillUp(p, a); }

ANSWERS(drawOne, drawAll, discountTime, drawSecret, packUp, packUpAll, buy)
HOOKS(onNewDay(beginDay), onRunBegins(EventType::GoldPalace, beginDiscount))

}    // namespace server
