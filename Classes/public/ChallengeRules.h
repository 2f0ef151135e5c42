// The modes behind the hub of challenges: whether something waits for the player in each. The bottom menu and the hub light
// their red dots by these. Whether a mode is open at all is another question.
#pragma once

namespace challenges {

bool contestWaits(), heroStoryWaits(), raidWaits(), championshipWaits(), peakWaits(), worldBossWaits(), meleeWaits(),
    godKingWaits(), cityWarWaits();

}    // namespace challenges
