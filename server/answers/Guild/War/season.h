// The war between guilds: fourteen evenings and a day of truce. Guilds of about the same score meet.
#pragma once

#include "Classes/public/GuildWarRules.h"
#include "server/Clock.h"
#include "server/guilds.h"

namespace server {

extern const Mode guildWar;       // a day: "signup", "closed", "vanguard", "beasts", "generals", "commander", "over"
extern const Mode guildSeason;    // "war", "truce"

inline bool isTruce() { return guildSeason.at(now()).is("truce"); }
inline int32_t warSeason() { return guildSeason.at(now()).season; }
int32_t tonight();    // when the fights of this day begin

bool takesPart(const Guild&);                           // it is great and old enough
const Guild* opponentOf(const Guild&, const World&);    // of today; null: there is none
// Unless it has one: it may take part since midnight only, or its own has dissolved. Nobody who plays loses his.
void findOpponentFor(const Guild&, World&);
std::vector<const Guild*> warRanking(const World&);     // the best first
int32_t warScoreOf(const Guild&, const World&);         // of this season
int32_t prestigeOf(const Player&);                      // the same, of anybody
bool prestigeWaits(const Player&);                      // a reward for it
void addPrestige(Player&, int32_t amount, Answer&);     // and as much merit
std::vector<int32_t> prestigeTakenBy(const Player&);    // which rewards he has had for it
void notePrestigeTaken(Player&, int32_t reward);

inline constinit Hook<std::map<int64_t, int32_t>& /* scores by guild */, Answer&> onGuildWarEnds;    // each evening

}    // namespace server
