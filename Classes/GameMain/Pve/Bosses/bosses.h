// What the three great bosses have in common: the demon god, the god-king and the demon boss. Each is a descriptor here.
#pragma once

#include <cstdint>
#include <string>

namespace protocol {
struct PVPFightInfo;
struct PVP_LIST_INFO_HERO_INFO;
}    // namespace protocol
struct VipTableData;

// How often the player has inspired himself and his guild, and how often all members have.
struct BossCheers {
    int own = 0, ofGuild = 0, guildTotal = 0;
};

struct BossSupport {    // a candidate's, who is now the player's
    int roleId = 0, serverId = 0, supporters = 0;
};

namespace bosses {

enum Inspired { Himself, HisGuild };

// What is asked before ingots go: kinds of the shared dialog.
enum Question { Relive = 34, AddBars = 35, CancelFight = 37, SignUp = 83, CancelHunt = 84 };

struct Kind {
    int figure;                                 // a skeleton
    int (*inspirePrice)(int done, int kind);    // -1: there is no more
    float (*inspireBonus)(int own, int guildTotal);
    int (*ownInspires)();    // the most
    int VipTableData::* guildInspires;
    int autoFee;
    int (*allBars)(int stepsAdded);
};
extern const Kind demonGod, godKing, demonBoss;

int64_t priceOf(const Kind&, int count, int kind);    // of the first so many inspirations, as far as there are steps
int bonusOf(const Kind&, const BossCheers&);          // in percent
int vipForGuildInspire(const Kind&, int done);        // the first that allows another one; -1: none does
constexpr int relivePrice = 20;

std::string damageText(int64_t thousands);
std::string guildDamageText(int64_t thousands);
std::string shareText(int hundredths);    // of a percent

void startFight(const std::string& boss, const protocol::PVPFightInfo&, const protocol::PVP_LIST_INFO_HERO_INFO&);

// The notice that the server fights for the player, and the settings for that. Each boss has one of either.
void closeNotices();
void closeSettings();

}    // namespace bosses
