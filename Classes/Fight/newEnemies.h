// A gate can introduce a kind of enemy, until the player has won it on this device.
#pragma once

int unmetEnemyOfGate();    // of the model's gate; 0 for none
void markEnemyOfGateMet();
