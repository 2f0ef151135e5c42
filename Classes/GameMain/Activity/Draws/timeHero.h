// The heroes for a limited time: what several of their screens ask.
#pragma once

struct ActivityTableData;

namespace timeHero {

const ActivityTableData* event();    // the latest; null: none has come yet
bool giftWaits();                    // for the points that he has

}    // namespace timeHero
