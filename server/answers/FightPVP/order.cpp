// The order in which a player's heroes enter a duel.
#include "protocol/hero.h"
#include "server/Answers.h"

namespace server {

// The game counts the heroes of the line-up from 1, without its gaps.
static void swapHeroes(Player& p, const STRUCT_NC_ROLE_HERO_SWAP_FIGHTPOS_REQUEST& ask, Answer& a) {
    std::map<int, int64_t> byPlace;
    for (const auto& [uuid, item] : p.items())
        if (item.fightPos > 0) byPlace[item.fightPos] = uuid;
    const auto nth = [&](size_t n) {
        return n >= 1 && n <= byPlace.size() ? std::next(byPlace.begin(), long(n - 1))->second : 0;
    };
    if (const int64_t first = nth(ask.pos1), second = nth(ask.pos2); first && second)
        std::swap(p.change(first)->fightPos, p.change(second)->fightPos);
    a.reply(STRUCT_NS_ROLE_HERO_SWAP_FIGHTPOS_RESPONSE{});
}
ANSWERS(swapHeroes)

}    // namespace server
