// Rank fights between servers are over, and no season of them is on record.
#include "protocol/rankfight.h"
#include "server/Answers.h"

namespace server {

// Answers each request with a fixed refusal or an empty reply, and neither reads nor changes
// anything of the player or the world. over is the result that fights, claims and purchases get.
constexpr int32_t over = 1;

static void fight(Player&, const STRUCT_NCS_ROLE_CROSS_RANK_FIGHT_REQUEST&, Answer& a) {
    a.reply(STRUCT_NCS_ROLE_CROSS_RANK_FIGHT_RESPONSE{.result = over});
}
// Gets no answer at all, as there is no fight to give up.
static void giveUp(Player&, const STRUCT_NCS_ROLE_CROSS_RANK_GIVEUP_RESPONSE&, Answer&) {}
// The id goes back with the refusal, so the game can tell which reward was meant.
static void claimWins(Player&, const STRUCT_NCS_ROLE_CROSS_RANK_GET_WINNUM_REWARD_REQUEST& ask, Answer& a) {
    a.reply(STRUCT_NCS_ROLE_CROSS_RANK_GET_WINNUM_REWARD_RESPONSE{over, ask.id});
}
static void claimDivision(Player&, const STRUCT_NCS_ROLE_CROSS_RANK_GET_DUANWEI_REWARD_REQUEST& ask, Answer& a) {
    a.reply(STRUCT_NCS_ROLE_CROSS_RANK_GET_DUANWEI_REWARD_RESPONSE{over, ask.id});
}
static void buyMatches(Player&, const STRUCT_NCS_ROLE_CROSS_RANK_BUY_MATCH_TIMES_REQUEST&, Answer& a) {
    a.reply(STRUCT_NCS_ROLE_CROSS_RANK_BUY_MATCH_TIMES_RESPONSE{over});
}
static void history(Player&, const STRUCT_NCS_ROLE_CROSS_RANK_HISTORY_RESPONSE&, Answer& a) {
    a.reply(STRUCT_NCS_ROLE_CROSS_RANK_HISTORY_RESPONSE{});
}
ANSWERS(fight, giveUp, claimWins, claimDivision, buyMatches, history)

}    // namespace server
