// Leads a tower-defence battle, for scripts and tests. What can't be done throws Trouble.
#pragma once

namespace play {

void enterGuildBattle(int gate, int healthPercent = 100);    // from the city; its enemies are the waves of its file

// Does what the lesson shows at the moment: ends a dialogue or a card, drags as the hand does, or taps into the ring. False when
// it shows nothing.
bool followLessonOnce();

}    // namespace play
