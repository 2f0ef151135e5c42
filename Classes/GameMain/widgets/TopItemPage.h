// The bar that turns the pages of a list, as the last of its items:
//
//     pager = TopItemPage::createOneInstance({this, &Self::turn});        // turn(-1) or turn(1)
//     pager->setPageInfo(1, 5);
//
// Whoever never calls setPageInfo writes the text and keeps both buttons himself.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

class TopItemPage : public Screen<TopItemPage> {
public:
    static void describe(Spec&);
    static TopItemPage* createOneInstance(const Callback<int>& turned);
    void setPageInfo(int page, int count);    // from 1; then a tap changes them, too
    void setInfoNodePositionX(int x) { InfoNode->setPositionX(float(x)); }

    BIND(Node, InfoNode)
    BIND(Label, Page)
    BIND(MenuItemImage, PageUp, PageDown)

private:
    void turn(int by);

    Callback<int> turned_;
    int curPage_ = -1, pageCount_ = -1;
};
