// The way back to the city, as a player finds it from wherever he is: dialogs, other pages, a cut line, the login.
#pragma once

namespace play {

void goHome();    // Trouble: from there the city can't be reached, or it takes no touches

}    // namespace play
