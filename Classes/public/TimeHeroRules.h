// The event that offers heroes for a limited time: what its row says.
#pragma once

struct ActivityTableData;

namespace timeHero {

int priceOf(const ActivityTableData&);    // in ingots, for each missing ticket
int dropForRank(const ActivityTableData&, int rank);

}    // namespace timeHero
