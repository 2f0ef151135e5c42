// A climb without fights, which reveals its booty row by row.
#pragma once

void climbTower(int tower);           // from the choice of towers, with the sum of the booty; it leads back there
void climbFloorByFloor(int tower);    // a row for each floor
