/*
 * Turns pages for a list. A tap first moves the bar's own numbers, if it keeps them, then calls
 * startListsAnew, and last tells the owner the step, -1 or 1, so that he can fill the new page.
 */
#include "Classes/GameMain/widgets/TopItemPage.h"

#include "Classes/GameMain/widgets/Lists.h"

SCREEN(TopItemPage)

void TopItemPage::describe(Spec& s) {
    s.file("TopZgzlCCB3").click("PageUpClick", &Self::turn, "PageUp", -1).click("PageDownClick", &Self::turn, "PageDown", 1);
}

TopItemPage* TopItemPage::createOneInstance(const Callback<int>& turned) {
    TopItemPage* bar = createInstance();
    bar->turned_ = turned;
    return bar;
}

void TopItemPage::setPageInfo(int page, int count) {
    curPage_ = page;
    pageCount_ = count;
    PageUp->setEnabled(page != 1);
    PageDown->setEnabled(page != count);
    Page->setString("%d/%d", page, count);
}

void TopItemPage::turn(int by) {
    // Still -1 when setPageInfo was never called, as with bars from addPageBar. Those are written
    // once, and the owner adds a new one when he fills the list again.
    if (curPage_ != -1) setPageInfo(curPage_ + by, pageCount_);
    startListsAnew(*this);
    turned_(by);
}

void addPageBar(NewScrollViewV2& list, int page, int count, const Callback<int>& turn) {
    TopItemPage* bar = TopItemPage::createOneInstance(turn);
    bar->PageUp->setEnabled(page > 1);
    bar->PageDown->setEnabled(page < count);
    bar->Page->setString("%d/%d", page, count);
    list.addItem(bar);
}

void addPageBar(NewScrollViewV2& list, const Pages& pages, size_t entries, const Callback<int>& turn) {
    // The index of the first entry counts from 0: with 10 to a page, 20 / 10 + 1 gives page 3.
    addPageBar(list, int(pages.first(entries)) / pages.perPage + 1, pages.count(entries), turn);
}

void showArrows(const Pages& pages, size_t entries, MenuItem& back, MenuItem& on) {
    back.setEnabled(pages.first(entries) > 0);
    on.setEnabled(pages.end(entries) < entries);
}
