/*
 * Every path, be it a redraw, a tap or letting go, ends in mark, so the highlights match picks_. A
 * swap is only requested here; the cells are filled anew when the reply calls swapped.
 */
#include "Classes/GameMain/kit/Heroes/SwapBoard.h"

#include "Classes/Core/role/Role.h"

void SwapBoard::showLineUp() {
    PVPHeroContrastItem{own}.setData(Role::self()->getPvpListInfo(false), {this, &SwapBoard::choose});
    mark();
}

void SwapBoard::mark() {
    for (const auto& cell : own) {
        if (!picks_.first()) cell->restoreDefault();
        else if (*picks_.first() == cell->index()) cell->yixuanze();
        else cell->daixuanze();
    }
}

void SwapBoard::choose(PVPHeroContrastListItem* cell) {
    // No value from tap means that nothing is sent yet.
    if (const std::optional<int> other = picks_.tap(cell->index())) {
        request(STRUCT_NC_ROLE_HERO_SWAP_FIGHTPOS_REQUEST{uint8_t(*other), uint8_t(cell->index())}, {.wait = true, .once = true});
        picks_.clear();
    }
    mark();
}

void SwapBoard::letGo() {
    picks_.clear();
    mark();
}
