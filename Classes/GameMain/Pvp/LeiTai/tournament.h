// What the screens of the arena tournament share.
#pragma once

#include "Classes/public/TournamentRules.h"

#include <cstdint>

struct CrossLeitaiBtnTypeTableData;

namespace tournament {

const CrossLeitaiBtnTypeTableData* captionsNow();    // null: the state has none

void askForLineUp(int32_t roleId);
void askForTeam(int32_t teamId);
void askForHistory(Stage, int edition);    // 0: the newest

}    // namespace tournament
