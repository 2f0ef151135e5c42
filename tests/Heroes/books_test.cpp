// Profession books: how they learn from each other, the holes that they teach from, and the gold palace that they come from.
#include "Classes/GameMain/Heroes/ProfessionalBook/books.h"
#include "Classes/GameMain/Heroes/ProfessionalBook/BookCell.h"
#include "Classes/GameMain/Heroes/ProfessionalBook/BookGrid.h"
#include "Classes/GameMain/scene/messages/Heroes.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/StaticData/BookTables.h"
#include "server/Profile.h"
#include "server/books.h"
#include "tests/Heroes/Veteran.h"

namespace {

constexpr int flawlessRites = 749125, fineWar = 749104, dance = 749153, rites = 21002, blank = books::blankBook;

// Most tests here work as a player would: they open a page, drag a book from its cell onto a hole
// or another book, confirm, and look at both the screen and the player's data. The rules for who
// eats whom are also asked directly, with books made up for the purpose.
class Books : public Veteran {
protected:
    // The middle is taken in the node's own space and then converted to world space, so it holds
    // wherever the node's parents have been moved.
    static Point middle(Node& node) {
        const Size size = node.getContentSize();
        return node.convertToWorldSpace({size.width / 2, size.height / 2});
    }
    // Works only while the shelf is open and a spare book of this kind lies on the grid, since the
    // cell is used without asking whether it was found.
    static Point placeOf(int book) { return middle(*dynamic_cast<BookGrid&>(play::find("grid")).cellWith(spare(book))); }
    // The gesture takes a starting point and an offset, hence the difference of the two places.
    // Dropping onto a hole and dropping onto another book both end here.
    static void drag(int book, Point onto) {
        play::drag(placeOf(book), onto - placeOf(book));
        play::wait(0.5f);
    }
    static void drag(int book, const char* hole) { drag(book, middle(play::find(hole))); }
    static const DoubleDutch& book(int itemId) { return *bookOf(spare(itemId)); }
    // Profession 0 is the one that openShelf() starts with, whose holes are named Gong_Kong on the
    // page.
    static const Hole& hole(int position) { return *holeAt(0, position); }
    static void openShelf() {
        mainScene().enterProfesionalBook(0);
        play::wait(1);
    }
    static void openPalace() {
        mainScene().enterGoldPalaceLayer();
        play::wait(1);
    }
    // Books in the palace are in the same bag as the rest and are told apart by their flag alone.
    static int lying() {
        return int(std::ranges::count_if(player().bag.getAllItems(), [](const Item* item) { return item->info.bookInPalace; }));
    }
};

}    // namespace

TEST_F(Books, TeachTheirProfessionFromTheHoleThatTheyWereDraggedInto) {
    openShelf();
    const int64_t taught = spare(flawlessRites);
    const int power = player().getFightPoint();
    drag(flawlessRites, "Gong_Kong1");
    EXPECT_EQ(hole(1).bookUuid, taught);
    EXPECT_GT(player().getFightPoint(), power);
    int known = 0;
    // The server's figure is fetched because a rise on the client alone wouldn't show that both
    // reckon alike.
    happen([&](server::Player& p) { known = server::powerOf(p); });
    EXPECT_EQ(player().getFightPoint(), known);

    drag(rites, "Gong_Kong2");    // about the same
    EXPECT_TRUE(play::reads("This class has a book about that already"));
    EXPECT_FALSE(hole(2).filled);
    drag(blank, "Gong_Kong2");
    EXPECT_TRUE(says("EXPERIENCE_NO_PUTIN"));

    drag(fineWar, "Gong_Kong3");    // of level 14, where only 5 count
    // Putting in a book that is above what the hole lets count has to be confirmed. The book keeps
    // its level 14, and levelInHole() cuts it to 5.
    press("OKButton");
    EXPECT_TRUE(hole(3).filled);
    EXPECT_EQ(levelInHole(*bookOf(hole(3).bookUuid), 3, hole(3).level).level, 5);

    const int taughtPower = player().getFightPoint();
    press("Gong_Kong1");
    press("RemoveBtn");
    EXPECT_FALSE(hole(1).filled);
    EXPECT_LT(player().getFightPoint(), taughtPower);
    // Fills the bag, so that the book taken out of the third hole would have nowhere to go.
    gain(rites, books::room);
    press("Gong_Kong3");
    press("RemoveBtn");    // the bag has no room for it
    const int before = player().getFightPoint();
    // Logging in again brings the state back from the server. Had the client emptied the hole by
    // itself, the book or the power would differ now.
    logInAnew();
    EXPECT_TRUE(hole(3).filled);
    EXPECT_EQ(player().getFightPoint(), before);
}

TEST_F(Books, HolesAreOpenedInTheirOrderAndRaised) {
    openShelf();
    press("Gong_Kong4");
    press("OpenBtn");    // the third one of all professions comes first
    EXPECT_FALSE(hole(4).open);
    press("close");
    // Three steps to the right reach the three other professions in turn. A fourth one, after the
    // loop, comes round to the first, whose third hole needs no opening here.
    for (const char* third : {"Fa_Kong3", "Jun_Kong3", "Pao_Kong3"}) {
        press("RightBtn");
        press(third);
        press("OpenBtn");
    }
    press("RightBtn");
    press("Gong_Kong4");
    press("OpenBtn");
    EXPECT_TRUE(hole(4).open);
    EXPECT_FALSE(shown("ProfessionalBook_KongOpen"));

    press("Gong_Kong4");
    press("LvUpBtn");
    // The text reads 10 while the hole is at level 0 and 15 once it is at level 1.
    EXPECT_EQ(play::shownText("whatlv2"), "10");
    press("ProfessionalBook_KongOpen.LvUpBtn");
    EXPECT_EQ(hole(4).level, 1);
    EXPECT_EQ(play::shownText("whatlv2"), "15");
}

TEST_F(Books, WhatNobodyAskedAboutAHoleChangesNothing) {
    openShelf();
    broadcast(holeOpened);    // none has been tapped yet
    // A level below zero must be shown like level 0, so the text is the same 10 that a newly
    // opened hole has.
    Hole odd{.id = 1, .level = -5, .open = true};
    mainScene().enterProfesionalHole(1, odd);
    play::wait(0.5f);
    EXPECT_EQ(play::shownText("whatlv2"), "10");
}

TEST_F(Books, TheBetterOneEatsTheOther) {
    openShelf();
    const int64_t eater = spare(dance), eaten = spare(rites);
    const int level = book(dance).info.level;
    // The book that is dragged isn't always the one that is eaten: here it eats the one it was
    // dropped onto.
    drag(dance, placeOf(rites));
    press("OKButton");
    EXPECT_FALSE(bookOf(eaten));
    EXPECT_GT(bookOf(eater)->info.level, level);

    press("tianshu", 1);
    press("LockBtn");
    press("ProfessionalBook_Info.close");
    EXPECT_TRUE(book(flawlessRites).info.bookLocked);
    // A locked book takes no part in this, so nothing is eaten and the player isn't even asked to
    // confirm.
    drag(fineWar, placeOf(flawlessRites));
    EXPECT_TRUE(bookOf(spare(fineWar)));
    EXPECT_FALSE(shown("CommonConsumeTip"));
}

TEST_F(Books, AbsorbingSparesTheBestOnesAndStopsWhenTheEaterIsFull) {
    const auto all = player().bag.bagBooks;
    // The last argument tells whether the meal is for the bag or for the palace. It decides below
    // whether a locked book is spared.
    const Meal poor = mealByColours(all, {0, 1}, true);
    EXPECT_EQ(poor.refusal, 0);
    EXPECT_EQ(poor.eater, spare(21003));    // the highest level of the better colour
    EXPECT_EQ(std::ranges::count(poor.eaten, poor.eater), 0);
    EXPECT_GE(std::ranges::count(poor.eaten, spare(blank)), 1);
    EXPECT_NE(mealByColours(all, {}, true).refusal, 0);
    EXPECT_EQ(mealInBag(book(blank), book(dance)).eater, spare(dance));
    EXPECT_EQ(mealInBag(book(rites), book(dance)).eater, spare(dance));
    EXPECT_NE(mealInBag(book(blank), book(blank)).refusal, 0);

    // Of two books alike, the second argument eats the first as long as it can still learn. At
    // level 24 it can, so book 2 is the eater; with the full one of level 25 in second place the
    // meal is refused.
    const DoubleDutch learned({.uuid = 1, .itemId = flawlessRites, .level = 25}, nullptr);    // golden, and full
    const DoubleDutch learning({.uuid = 2, .itemId = flawlessRites, .level = 24}, nullptr);
    EXPECT_EQ(mealInBag(learned, learning).eater, 2);
    EXPECT_NE(mealInBag(learning, learned).refusal, 0);

    // One that lacks 50 points to its last level, one that has reached it, and four poorer ones that are worth 30 each.
    constexpr int green = 749101, white = 749100;
    // The map keeps pointers to the books, and adding at the end of a deque leaves its elements
    // where they are. A vector would move them as it grows.
    std::deque<DoubleDutch> shelf;
    std::map<int64_t, DoubleDutch*> books;
    const auto add = [&](int itemId, int level, int exp, bool locked) {
        // Numbers run from 1 in the order of adding: the two green books are 1 and 2, the locked
        // white one is 3 and the free white ones are 4 to 6.
        const int64_t uuid = std::ssize(books) + 1;
        books[uuid] = &shelf.emplace_back(
            ROLE_ITEM_INFO{.uuid = uuid, .itemId = itemId, .level = uint8_t(level), .exp = exp, .bookLocked = locked}, nullptr);
    };
    add(green, 9, 350, false), add(green, 10, 0, false);
    for (const bool locked : {true, false, false, false}) add(white, 1, 0, locked);
    // Book 2 is full, so book 1 eats, and as an equal in colour book 2 isn't eaten either. One
    // white book gives 30 of the 50 points and two give 60, so two are enough. In the bag the
    // locked book 3 is passed over, which leaves 4 and 5; in the palace the lock doesn't count and
    // 3 and 4 go.
    const Meal inBag = mealByColours(books, {0, 1}, true), inPalace = mealByColours(books, {0, 1}, false);
    EXPECT_EQ(inBag.eater, 1);
    EXPECT_EQ(inBag.eaten, (std::vector<int64_t>{4, 5}));
    EXPECT_EQ(inPalace.eaten, (std::vector<int64_t>{3, 4}));
    EXPECT_NE(mealByColours(books, {1}, true).refusal, 0) << "an equal isn't eaten";

    // With enough blank books about, the white ones are spared altogether.
    for (int i = 0; i < 60; ++i) add(blank, 1, 0, false);
    const std::vector<int64_t> eaten = mealByColours(books, {0, 1}, true).eaten;
    EXPECT_TRUE(std::ranges::all_of(eaten, [&](int64_t uuid) { return books[uuid]->info.itemId == blank; }));
    // This is 50 divided by the worth of one blank book, rounded up. Were each worth 10, it would
    // be 49 / 10 + 1 = 5, and 50 / 10 + 1 would ask for one too many.
    EXPECT_EQ(eaten.size(), size_t(49 / books[eaten.at(0)]->getEatenExp() + 1)) << "no more than it needs";
}

TEST_F(Books, AreDrawnForJadeAndWithKeysAndPackedUp) {
    happen([](server::Player& p) { p.kept<server::BookStock>().secretCount = 1; });
    openPalace();
    const RoleBooks& shelf = role<RoleBooks>();
    tap("firstLightClick");
    play::wait(2);
    EXPECT_EQ(shelf.jade, 990);
    EXPECT_EQ(play::shownText("JadeNowShuliang"), "990");
    EXPECT_TRUE(shown("Guyu2"));

    // After one confirmation the draws go on by themselves until little jade is left, so the long
    // wait covers the whole row of them.
    tap("tansuoBtn");
    press("OKButton");
    play::wait(100);    // one after the other
    EXPECT_LT(shelf.jade, 150);
    EXPECT_EQ(play::shownText("JadeNowShuliang"), std::to_string(shelf.jade));
    EXPECT_GT(lying(), 3);

    const int before = lying();
    tap("MibaoBtn");
    play::wait(3);
    EXPECT_EQ(lying(), before + 1);
    // The highest colour among the books that still lie in the palace, or 0 when none does.
    const auto best = [] {
        int colour = 0;
        for (const Item* item : player().bag.getAllItems())
            if (item->info.bookInPalace) colour = std::max(colour, DoubleDutchTableData::getById(item->info.itemId)->colour);
        return colour;
    };
    EXPECT_GE(best(), 4);

    tap("tianshu");
    play::wait(0.5f);
    EXPECT_EQ(lying(), before);
    // Must be read before packing, which fills this room. With 20 books lying and room for 15, 5
    // stay behind; with room for 30 the difference is negative and 0 is expected.
    const int room = books::room - int(player().bag.bagBooks.size());
    press("shouquBtn");
    EXPECT_EQ(lying(), std::max(before - room, 0));
    order("skip 1d");
    // The next day the jade is full again, whatever was spent before.
    EXPECT_EQ(shelf.jade, 1000);
}

TEST_F(Books, ThePalaceKnowsWhenTheDiscountIsOver) {
    openPalace();
    tap("firstLightClick");
    play::wait(2);
    // The event raises the most he can have from 1000 to 1500 and lowers the price from 10 to 7.
    // The 10 that he has already spent stay spent, so he sees 1490.
    order("event open 252 5d");
    openPalace();
    EXPECT_EQ(play::shownText("yuanjia1"), "7");
    EXPECT_EQ(play::shownText("JadeNowShuliang"), "1490") << "he has all that it takes, but for what he has spent";
    EXPECT_EQ(play::shownText("JadeMaxShuliang"), "1490/1500");
    order("skip 1d");
    EXPECT_EQ(play::shownText("JadeNowShuliang"), "1500");
    // The palace stays open while the event ends, so the price has to go back to 10 without the
    // page being entered again.
    order("event close 252");
    play::wait(0.5f);
    EXPECT_EQ(play::shownText("yuanjia1"), "10");
    EXPECT_FALSE(shown("MainPageBtn"));
    press("addDemondBtn");
    EXPECT_TRUE(shown("MainPageBtn"));    // the next page has the menu again
}

TEST_F(Books, TheShopTakesLuck) {
    openPalace();
    press("DuihuanBtn");
    const int keys = player().GetItemCountByItemId(books::secretKey);
    press("BuyBtn");
    // The shop may or may not ask for confirmation, so the button is pressed only if it is there.
    if (shown("OKButton")) press("OKButton");
    EXPECT_EQ(player().GetItemCountByItemId(books::secretKey), keys + 1);
    EXPECT_EQ(role<RoleBooks>().luck, 248);
    EXPECT_EQ(play::shownText("Name", 2), "Opening Stone x5");
    // Counts like the name above it, so this is the button of the second article. The purchase is
    // only looked at and then cancelled.
    press("BuyBtn", 2);
    EXPECT_TRUE(play::shownText("daojuName").starts_with("Opening Stone x5"));
    press("CancelButton");

    // No screen opens the pop-up that buys several.
    mainScene().enterGoldPalaceShopExchangeLayer(1, books::secretKey, 12, "Secret Key");
    play::wait(0.5f);
    // The pop-up starts with one key, so one press makes two, for 2 x 12 = 24 luck. With the key
    // bought before, that makes three more than at the start.
    press("addBuyNumOne");
    EXPECT_EQ(play::shownText("ProfessionalBook_ShopExchange.Price"), "24");
    press("queding");
    EXPECT_EQ(player().GetItemCountByItemId(books::secretKey), keys + 3);
    mainScene().enterGoldPalaceShopExchangeLayer(1, books::secretKey, 1000, "Secret Key");
    play::wait(0.5f);
    // At 1000 for one key he can't pay even once after starting this part with 248 luck, so the
    // number stays at none and the price at 0.
    press("addBuyNumOne");    // too little luck for one
    EXPECT_EQ(play::shownText("ProfessionalBook_ShopExchange.Price"), "0");
}

// The steps build on each other: the second picture of the panel needs the books that were dragged
// in, and the two pop-ups need the filled hole.
TEST_F(Books, Look) {
    becomeGreat(longName);
    openShelf();
    look("ProfessionalBook_Panel");
    drag(flawlessRites, "Gong_Kong1");
    drag(fineWar, "Gong_Kong3");
    press("OKButton");
    look("ProfessionalBook_Panel", 4);
    press("Gong_Kong3");    // more than counts
    look("ProfessionalBook_Info");
    // The panel is named because ProfessionalBook_KongOpen has a button of the same name.
    press("ProfessionalBook_Info.LvUpBtn");
    look("ProfessionalBook_KongOpen");
    press("close");
    press("BookGrid.tianshu");
    look("ProfessionalBook_Info");
    press("close");
    openPalace();
    look("ProfessionalBook_GoldPalace");
    press("DuihuanBtn");
    look("ProfessionalBook_Shop");
}
