// Sciences. Their levels are the player's own, and come with the role sync.
#include "Classes/public/StaticData/GuildTables.h"
#include "base/Lookup.h"
#include "protocol/guildmall.h"
#include "server/answers/Guild/Hall/coins.h"
#include "server/guilds.h"

namespace server {

static void list(const Player& p, const STRUCT_NCS_FAMILY_KEJI_REQ_ALL_DATA&, Answer& a) {
    a.reply(STRUCT_NCS_FAMILY_KEJI_REQ_ALL_DATA_RTN{guildCoinsOf(p), p.role().guildSciences});
}

static void study(Player& p, const STRUCT_NCS_FAMILY_KEJI_UPLVL_ATTR& ask, Answer& a) {
    constexpr int32_t refused = -1;
    using Reply = STRUCT_NCS_FAMILY_KEJI_UPLVL_ATTR_RTN;
    const Guild* guild = guildOf(p);
    // A science that he has never studied counts as level 0, so his first step asks for level 1.
    const int32_t level = valueIn(p.role().guildSciences, ask.science) + 1;
    const FamilyKeJiAttr* next = guilds::scienceAt(ask.science, level);
    // There is no next entry beyond the last level of a science, and none for an unknown one. The
    // guild only sets the bounds, by its level and its exp; the level reached is stored with the
    // player.
    const bool may = next && guild && guild->level().id >= guilds::levelForSciences() && level <= guilds::scienceCap(guild->exp);
    // Paying comes last in the condition, so coins go only when all else allows the step.
    if (!may || !pay(p, {guildCoins(next->cost)}, a)) return a.refuse(Reply{refused, guildCoinsOf(p)});
    p.role().guildSciences[ask.science] = level;
    a.reply(Reply{0, guildCoinsOf(p)});
}

ANSWERS(list, study)

}    // namespace server
