#include "Classes/GameMain/Pvp/rankPages.h"

#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/TopItemPage.h"

constexpr int perPage = 10;

int rankPageOf(int rank) { return rank > 0 ? (rank - 1) / perPage + 1 : 0; }

bool showRankPage(NewScrollViewV2& list, int page, size_t places, const std::function<void(size_t, size_t)>& addPlaces,
                  const Callback<int>& turn, size_t withoutBar) {
    const int pages = std::max(rankPageOf(int(places)), 1);
    if (page < 1 || page > pages) return false;
    list.clearItem();
    const size_t from = size_t(page - 1) * perPage;
    addPlaces(from, std::min(from + perPage, places));
    if (withoutBar == 0 || places > withoutBar) {
        TopItemPage* pager = TopItemPage::createOneInstance(turn);
        pager->PageUp->setEnabled(page > 1);
        pager->PageDown->setEnabled(page < pages);
        pager->Page->setString("%d/%d", page, pages);
        list.addItem(pager);
    }
    list.align({});
    return true;
}
