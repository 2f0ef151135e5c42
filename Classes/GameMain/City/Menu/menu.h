// What the signs of the bottom menu say.
#pragma once

bool hubWaits();                 // somewhere in the hub of fights something can be done
bool canMakeArtifact(int id);    // its tasks are done, and a reward of them still waits
