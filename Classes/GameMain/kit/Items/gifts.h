// What is asked and played when the player opens a gift, wherever he does it.
#pragma once

class GiftBag;

// False when he has been told why not, or led to the screen on which this gift is used.
bool passesGiftChecks(const GiftBag&);
bool hasAppetite(int itemId, int count);    // true for what isn't food
bool hasRoomFor(const GiftBag&);
void openAtSmithy();    // its boxes and keys
void playOpeningSound(int itemId);
