#include "Classes/GameMain/widgets/TopItemPage.h"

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
    if (curPage_ != -1) setPageInfo(curPage_ + by, pageCount_);
    turned_(by);
}
