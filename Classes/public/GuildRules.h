// What the screens of a guild and its server agree on.
#pragma once

#include "protocol/guild.h"

struct FamilyKeJiAttr;

namespace GuildPost {
enum : int32_t { Leader, Strategist, Elite, Member };    // the lower number is the higher post
}

namespace JoinMode {
enum : int32_t { Open, ByApplication, Closed };
}

// The red dots that come with the guild's data.
namespace GuildNews {
enum : int { Worship, Stage, Campaign, BeastPrayer, War, WarOnceADay, WarRewards, Count };
}

// The kinds of entries in the log. Most begin with the member's name; behind each stands what follows.
namespace GuildEvent {
enum : int32_t {
    Joined = 1,
    Left,
    Expelled,
    Promoted,    // the post
    Demoted,     // the post
    BecameLeader,
    ResetCampaign,    // its name
    WroteNotice,
    LevelReached,     // only the level
    MemberRenamed,    // his new name
    NameChanged,      // only the guild's new one
    FlagChanged,      // only the new word
};
}

namespace guilds {

inline constexpr int foundingPrice = 200, lowestJoinLevel = 12, levelForWar = 2, listPage = 10, noDonation = -1;
inline constexpr size_t longestNotice = 66, longestMail = 300;    // in characters

inline bool isOfficer(int post) { return post == GuildPost::Leader || post == GuildPost::Strategist; }
bool isFlagWord(std::string_view);     // one character, and no blank
bool isShortName(std::string_view);    // up to 21 letters, or 7 Chinese characters

// ---- Worship

inline constexpr int vipForIngotWorship = 2;
inline int worshipCoins(bool withSilver) { return withSilver ? 50 : 150; }

// Whom a member may worship: the leader, and all who have reached his own level. A leader who alone has the highest level
// would have nobody, so he may worship the level below.
class Worshipable {
public:
    Worshipable(const std::vector<protocol::CSFamilyerData>& members, int ownId, int ownLevel);
    bool operator()(const protocol::CSFamilyerData&) const;

private:
    int ownId_, ownLevel_;
    int levelBelow_ = -1;
};

// ---- The sign-in stage

inline constexpr int stagePlaces = 3;
struct StagePay {
    int coins, silver, exp;
};
StagePay stagePay(int highestPower, int ownPower);

// ---- Sciences

const FamilyKeJiAttr* scienceAt(int kind, int level);    // null without a row, such as at level 0
int scienceCap(int guildExp);                            // the highest level that the guild allows
int levelForSciences();                                  // of the guild

// ---- The mall

enum MallCurrency : int { Ingots, Silver, Coins };

}    // namespace guilds
