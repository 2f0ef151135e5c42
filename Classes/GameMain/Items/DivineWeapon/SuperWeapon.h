// The main view of a divine weapon is opened by `mainScene().enterSuperWeapon(uuid)`.
#pragma once

void showCollectionHint();    // on it, when it is open: a hand points at the collection, or no longer
