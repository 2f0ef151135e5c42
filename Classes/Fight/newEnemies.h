// A gate can introduce a kind of enemy, once on this device.
#pragma once

int meetEnemyOfGate();    // he whom the player hasn't met yet at the model's gate; 0 for none
