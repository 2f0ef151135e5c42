// Bosses whom everybody attacks at once, against the clock: the demon god, the god-king and the five demon bosses. Accounts
// strike by duels. Thirty rivals strike each boss all the while: what they have done follows from the time alone.
//
// All damage and HP count in thousands.
#pragma once

#include "Classes/public/Kinds.h"
#include "Classes/public/StaticData/VipTables.h"
#include "protocol/demongod.h"
#include "server/Clock.h"
#include "server/Fight.h"
#include "server/goods.h"

#include <climits>
#include <optional>

namespace server {

enum class Since : uint8_t { Round, Day, Week };

struct Boss {
    int32_t hero;    // in the table of heroes, and by which he is known here
    BuildingType building;
    const Mode& rounds;      // with a phase "fight", behind which another one follows
    const char* settings;    // the phase in which automatic fighting is set and cancelled
    int32_t fightType;
    int32_t booty;                  // a drop for each fight
    Since ranked;                   // the ranking in which a fight moves its player
    int32_t fightsADay{INT_MAX};    // free ones
    double rivalFights;             // of each rival, in a round
    int32_t autoFee;                // for automatic fighting, beside what it may buy
    int (*inspirePrice)(int done, int kind);
    float (*inspireBonus)(int own, int ofGuild);
    int VipTableData::* guildInspires;    // the most
    std::optional<Deed> deed;             // a fight
    void (*tellAll)(Answer&);             // how he stands by now
    const Alarm& nextMinute;              // of a fight in which accounts are. It calls fightForAll(), and its key is the hero
};
bool isOpen(const Player&, const Boss&);
inline constexpr int32_t firstDemonBoss = 160001, demonBosses = 5;

// ---- Who fights, and what each has done

enum Inspired : int32_t { Himself, HisGuild };

struct BossFighter {    // an account, against one boss
    int32_t round{-1}, struck{}, inspires{}, guildInspires{}, deadUntil{}, autoFights{};
    int32_t day{-1}, today{}, fights{}, bought{};
    int32_t week{-1}, total{};
    int32_t autoRound{-1}, autoInspires{}, autoGuildInspires{}, autoRelives{};    // the round in which the server fights for him
    int32_t supportDay{-1}, supported{};
    int32_t lastLook{};
    bool struckLast{};    // the blow that ended the round
    FIELDS(round, struck, inspires, guildInspires, deadUntil, autoFights, day, today, fights, bought, week, total, autoRound,
           autoInspires, autoGuildInspires, autoRelives, supportDay, supported, lastLook, struckLast)
};
BossFighter fighterOf(const Player&, const Boss&);       // as he stands now
BossFighter& fighterToChange(Player&, const Boss&);      // the same, kept
int32_t guildInspiresFor(const Player&, const Boss&);    // of all members, in this round
int32_t bonusOf(const Player&, const Boss&);             // in percent

// A guild in a ranking. Those of other servers are mere names.
struct GuildName {
    int64_t id{};
    std::string name;
    int32_t server{};
};

struct BossRank {
    const Player* who;
    GuildName guild;
    int64_t damage;
};
struct BossGuildRank {
    GuildName guild;
    int64_t damage;
};
// The best first, up to a time.
std::vector<BossRank> ranking(const World&, const Boss&, Since, int32_t until = now());
bool hasPlayers(const World&, const Boss&, Since, int32_t until = now());    // accounts that have struck. Rankings cost much more
std::vector<BossGuildRank> guildRanking(const std::vector<BossRank>&);
int32_t rankIn(const std::vector<BossRank>&, const Player&);    // from 1 on; 0: none
int64_t sumOf(const std::vector<BossRank>&);
int32_t shareOf(int64_t damage, int64_t whole);    // in hundredths of a percent

// ---- The boss

struct BossHealth {
    int32_t ofBar{}, inBar{}, bars{}, allBars{};
};
BossHealth healthOf(const World&, const Boss&);
bool hasFallen(const World&, const Boss&);     // in this round
bool isFighting(const World&, const Boss&);    // and still stands
// His last bar may have gone since somebody last looked, or by the blow of this player.
void noteFall(const Boss&, Answer&, Player* striker = nullptr);

int32_t holderOf(const World&, const Boss&);    // who can't attack, since the seat is his; 0: he is a monster
std::string nameOf(const World&, const Boss&);
int32_t addedBars(const World&, const Boss&);

// ---- Fights

struct Blow {
    PVPFightInfo fight;
    PVP_LIST_INFO_HERO_INFO enemy;
    int32_t rankBefore{}, rankAfter{};
};
Blow strike(Player&, const Boss&, Answer&);
void wound(Player&, const Boss&, int32_t damage);    // without a duel

// Automatic fighting: one fight a minute of death, and one for each revival. Whose officers have struck no blow by the end of a
// fight gets back what he has paid, by mail.
bool isAutomatic(const Player&, const Boss&);
// Strikes the blows that are due by now in a phase, and notes whether he has fallen. Each begin and end of a phase calls it, too.
std::vector<const Player*> fightForAll(const Boss&, const Period&, Answer&);    // for whom it has struck

enum InspireResult : int32_t { Inspires, CannotInspire = -1, FightsByItself = -7 };
int32_t inspire(Player&, const Boss&, int32_t kind, Answer&);

struct AutoFight {
    int32_t inspires{}, guildInspires{}, relives{};
};
enum SetResult : int32_t { IsSet, NoGold, WrongTime, WrongInspires, WrongRelives, SetAlready, HoldsSeat, NoChallenges };
int32_t setAutomatic(Player&, const Boss&, const AutoFight&, Answer&);
enum CancelResult : int32_t { IsCancelled, TooLate, NotSet };
int32_t cancelAutomatic(Player&, const Boss&, int32_t& refund, Answer&);
constexpr int32_t relivePrice = 20;
bool revive(Player&, const Boss&, Answer&);

// ---- For his page

void look(Player&, const Boss&);                                             // notes that the page is up
std::optional<MoShenHarmData> blowFor(const Player&, const Boss&, Dice&);    // of a rival, if it is
// Mails each account what its rank has earned, and that of its guild. Nothing where no account has struck.
struct BossPrizes {
    const char* title;    // of the mail
    Amounts (*ofRank)(int32_t rank);
    Amounts (*ofGuild)(int32_t rank);
};
void payRanks(const Boss&, Since, int32_t until, const BossPrizes&, Answer&);

}    // namespace server
