// What the server says about friends, the guild and explorations.
#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/RoleChat.h"
#include "Classes/Core/role/RoleFriends.h"
#include "Classes/Core/role/RoleGuild.h"
#include "Classes/Core/role/RoleGuildBeast.h"
#include "Classes/Core/role/RoleLevy.h"
#include "Classes/Core/role/keep.h"
#include "Classes/public/ChatRules.h"
#include "protocol/exploration.h"
#include "protocol/friend.h"
#include "protocol/guild.h"

static void visitsCame(const STRUCT_NCS_FRIEND_SEND_FRIEND_VISIT_REWARD& r) { role<RoleLevy>().visitRewards = r.visitRewards; }
// The sign is stored before the broadcast, so that whoever listens already reads the new one.
static void visitLogged(const STRUCT_NCS_FRIEND_VISIT_REWARD_LOG_REDSIGN& r) {
    role<RoleLevy>().workLogSign = r.workLogSign;
    broadcast(visitLogChanged);
}
static void explored(const STRUCT_NS_ROLE_EXPOLRE_DATA& r) { role<RoleLevy>().explorations = r.explorations; }

// The coins also come with the whole guild in guildCame(); both write the same field, and the
// later message wins.
static void guildCoinsCame(const NS_ROLE_FAMILY_JUNTUANBI_CHANGE_RESPON& r) { role<RoleGuild>().guildCoins = r.guildCoins; }
static void guildCame(const STRUCT_NS_FAMILY_ASK_FAMILY_DATA& r) {
    RoleGuild& own = role<RoleGuild>();
    // This must run before own.guild is overwritten, or the two ids would always be equal and the
    // old chat would stay. Messages and unread marks go together, so that no mark is left for
    // lines that are gone.
    if (own.guild.common.guildId != r.guild.common.guildId) {    // what the old one has said is not for the new one
        role<RoleChat>().chatMessages.erase(ChatChannel::Guild);
        role<RoleChat>().chatUnread.channels.erase(ChatChannel::Guild);
    }
    own.guild = r.guild;
    own.guildJob = r.post;
    own.worshipsDone = r.prayers;
    own.guildCoins = r.guildCoins;
    // The flags are copied by position, so their order in the message has to match the GuildNews
    // indices, and own.news needs room for all of them.
    std::ranges::copy(r.flags, own.news);
    own.secondsToWar = r.warSeconds;
    own.donationToday = r.donationToday;
    own.boxesTaken = r.activityTaken;
}

static void beastsCame(const STRUCT_NS_FAMILY_SS_ASK_DATA& r) {
    role<RoleGuildBeast>().guildBeast = r;
    // The message gives a remaining time, which is kept as a moment on the server's clock: at
    // second 1000 with 60 left it is 1060. A negative rest counts as 0 and gives 1000.
    role<RoleGuildBeast>().freeOfferingAt = TimeOffSetManager::getServerUTCSecond() + std::max(r.freeSeconds, 0);
}

static const ModelRows stored{
    explored,
    visitsCame,
    visitLogged,
    guildCame,
    guildCoinsCame,
    beastsCame,
    keep<&RoleGuildBeast::guildBeastCallTimes>,
    keep<&RoleFriends::friendRedSign>,
};
