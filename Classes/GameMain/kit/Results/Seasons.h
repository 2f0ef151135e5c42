// Past seasons, of which a page shows one at a time. It opens with the newest. Say which one it is before the list is filled.
#pragma once

#include "Classes/GameMain/widgets/NewScrollView.h"
#include "Classes/GameMain/widgets/Screen.h"

struct Seasons {
    Bound<Label> number;
    Bound<MenuItem> previous, next;
    int shown = 0, newest = 0;

    void show(int season) {
        if (season != shown) startListsAnew(*number);
        shown = season;
        newest = std::max(newest, season);
        number->setString("%d", season);
        previous->setEnabled(season > 1);
        next->setEnabled(season < newest);
    }
};
