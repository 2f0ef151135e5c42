// How many of an item the player has, also when it stands for a currency that isn't in the bag.
#pragma once

int heldOf(int itemId);
