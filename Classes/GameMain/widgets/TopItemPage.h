// The bar that turns the pages of a list, as the last of its items. A list that is filled anew for each page says
//
//     addPageBar(*list, pages_, entries, {this, &Self::turn});        // turn(-1) or turn(1)
//
// Whoever keeps his bar creates it once. He calls setPageInfo for each page, or writes the text and keeps both buttons himself. A
// screen with arrows of its own greys those that lead nowhere by showArrows.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

class NewScrollViewV2;
class Pages;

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

void addPageBar(NewScrollViewV2&, int page, int count, const Callback<int>& turn);    // from 1
void addPageBar(NewScrollViewV2&, const Pages&, size_t entries, const Callback<int>& turn);
void showArrows(const Pages&, size_t entries, stage::MenuItem& back, stage::MenuItem& on);
