// What others may call of the room Shop. Each is defined beside its feature, as `calls::name`;
// until then a stand-in logs the name.
#pragma once

namespace calls {

// ---- Mall

// ---- Vip

// ---- Recruit
void enableTavernGuide();    // lets the tutorial look at the tavern again
void enterPlainTavern();     // the form to which no button leads

// ---- Recommend

}    // namespace calls
