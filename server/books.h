// What a player has of profession books besides the books themselves: holes, jade, luck and the lights of the gold palace.
#pragma once

#include "protocol/professionbook.h"
#include "server/Hooks.h"

namespace server {

constexpr int32_t jadeADay = 1000;

struct BookStock : HoleDBBlob {
    BookStock() { jade = jadeADay, lightId = 1; }
};
KEPT(BookStock, "books")

void tellShelf(const Player&, Answer&);    // after each change, before the reply
int32_t roomForBooks(const Player&, bool inPalace);

}    // namespace server
