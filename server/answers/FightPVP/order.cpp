// The order in which a player's heroes enter a duel.
#include "protocol/hero.h"
#include "server/heroes.h"

namespace server {

// The game counts the heroes of the line-up from 1, without its gaps. A mount stands in its rider's place, and goes with him.
static void swapHeroes(Player& p, const STRUCT_NC_ROLE_HERO_SWAP_FIGHTPOS_REQUEST& ask, Answer& a) {
    const std::vector<int64_t> lineUp = lineUpOf(p);
    const auto placeOf = [&](size_t n) { return n >= 1 && n <= lineUp.size() ? p.item(lineUp[n - 1])->fightPos : uint8_t(0); };
    if (const uint8_t first = placeOf(ask.pos1), second = placeOf(ask.pos2); first && second)
        for (const auto& [uuid, thing] : p.items())
            if (const uint8_t place = thing.fightPos; place == first || place == second)
                p.change(uuid)->fightPos = place == first ? second : first;
    a.reply(STRUCT_NS_ROLE_HERO_SWAP_FIGHTPOS_RESPONSE{});
}
ANSWERS(swapHeroes)

}    // namespace server
