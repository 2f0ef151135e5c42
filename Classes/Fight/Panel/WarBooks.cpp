/*
 * Shows both war books with the number held and the uses left today, and lets the player pick one.
 * A pick must pass the check against the book in use, then the rules for uses and stock. Only then
 * does the callback get the id; taking the book from the bag is left to the receiver.
 */
#include "Classes/Fight/Panel/WarBooks.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleCampaign.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/BattleRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/ItemTables.h"

SCREEN(WarBooks, "PveWarBooks")

void WarBooks::describe(Spec& s) {
    s.file("PveWarBooks")
        .modal(-513)
        .click("menuCallbckBookJunior", &Self::choose, "miBookJunior", juniorWarBook)
        .click("menuCallbackBookSenior", &Self::choose, "miBookSenior", seniorWarBook)
        .click("menuCallbackBookClose", &Self::menuCallbackBookClose, "miBookClose");
}

static int usedToday(int book) {
    return book == juniorWarBook ? role<RoleCampaign>().juniorWarBooks : role<RoleCampaign>().seniorWarBooks;
}
static int held(int book) { return RoleAssist::getItemCountByItemId(book, Role::self()->bag); }

// The numbers are read here once, so a change in the bag shows at the next call.
void WarBooks::show(int bookInUse, const Callback<int>& chosen) {
    bookInUse_ = bookInUse;
    chosen_ = chosen;
    setVisible(true);
    const auto fill = [](int book, Sprite& icon, Label& count, Label& times) {
        initItemIconWithID(icon, book);
        count.setString("%d", held(book));
        times.setString("%d", bookUsesLeft(book, usedToday(book)));
    };
    fill(juniorWarBook, *spJunior, *lblJuniorCount, *lblJuniorTimes);
    fill(seniorWarBook, *spSenior, *lblSeniorCount, *lblSeniorTimes);
    lblFreeTip->setVisible(isFreeBookUse(juniorWarBook, usedToday(juniorWarBook)));
}

// The senior book may take the junior one's place.
void WarBooks::choose(int book) {
    // The junior book is refused while any book is in use, the senior one only while it is itself
    // in use; 0 means none.
    if (book == juniorWarBook ? bookInUse_ != 0 : bookInUse_ == book) return toast("PVE_BOOK_USED");
    if (const BookUse use = mayUseBook(book, usedToday(book), held(book)); use != BookUse::Allowed) return refuse(use, book);
    // Hidden before the callback, which may then show the panel again.
    setVisible(false);
    chosen_(book);
}

void WarBooks::refuse(BookUse why, int book) {
    const ItemTableData* row = ItemTableData::getById(book);
    // This message needs the book's name, so an id without a table row stays silent.
    if (why == BookUse::NoUsesLeft && row) toast("PVE_BOOK_NO_TIMES", row->name);
    if (why == BookUse::NoBook) toast("PVE_BOOK_NO_COUNT");
}
