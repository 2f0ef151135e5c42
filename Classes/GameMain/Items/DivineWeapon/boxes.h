// The boxes of divine weapons. What they cost stands in public/WeaponRules.h.
#pragma once

void openWeaponBoxes(int count);    // one or ten: asks whether ingots shall pay for missing embers. The tab gets the reply
void tellWhereToGetEmbers();
