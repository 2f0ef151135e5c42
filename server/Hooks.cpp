/*
 * Passes deeds with a positive count to the onDeed listeners, answering the player concerned.
 */
#include "server/Hooks.h"

namespace server {

void did(Player& p, Deed deed, int32_t count, Answer& a, int32_t subject) {
    Answer his = a.to(p);
    if (count > 0) onDeed.run(p, {deed, count, subject}, his);
}

}    // namespace server
