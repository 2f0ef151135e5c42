/*
 * Computes which page a rank is on and fills a list with the rows of one page.
 */
#include "Classes/GameMain/Pvp/rankPages.h"

#include "Classes/GameMain/widgets/TopItemPage.h"

// Ranks 1 to 10 are on page 1, and 11 begins page 2.
int rankPageOf(int rank) { return rank > 0 ? (rank - 1) / ranksPerPage + 1 : 0; }

bool showRankPage(NewScrollViewV2& list, int page, size_t places, const std::function<void(size_t, size_t)>& addPlaces,
                  const Callback<int>& turn, size_t withoutBar) {
    // An empty ranking still has page 1, so its list is cleared rather than refused.
    const int pages = std::max(rankPageOf(int(places)), 1);
    if (page < 1 || page > pages) return false;
    startListsAnew(list);
    list.clearItem();
    const size_t from = size_t(page - 1) * ranksPerPage;
    // The last page may be short: page 3 of 25 places takes 20 up to before 25.
    addPlaces(from, std::min(from + ranksPerPage, places));
    if (withoutBar == 0 || places > withoutBar) addPageBar(list, page, pages, turn);
    list.align({});
    return true;
}
