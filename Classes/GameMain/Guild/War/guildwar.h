// What the screens of the guild war share, and the ways between them.
#pragma once

#include "Classes/Core/role/RoleGuildWar.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/public/GuildWarRules.h"
#include "protocol/guild.h"

inline RoleGuildWar& warState() { return role<RoleGuildWar>(); }

void askForWar();    // its main data
bool isWarSeasonOver();
bool runsWar();                 // the player is an officer
int daysSince(int64_t time);    // by the calendar; 0 for no time
int beastStar(int exp);         // 0: none yet
std::string warFightName(int kind);

// ---- Screens

void enterWarReport();
void enterWarFights(int kind);    // they play one after the other
void enterWarDuels(int kind);     // a list of them
void enterWarRanking();
void enterWarExchange();
void enterWarHelp();
void enterWarLineup();
void enterBeastChoice(int slot);
void enterPlacement(int kind, int position, const guildwar::Fighter&);
void enterVanguardSwap();

// ---- Watching one duel: the screens that list them take the reply

void watchWarDuel(MessageHandlerInterface& asker, int kind, int index);
void showWarDuel(const STRUCT_NCS_FAMILY_WAR_FIGHT_WATCH_FIGHT_RESPONSE&);

CSFamilyerData memberOf(const guildwar::Fighter&);    // as a MemberHead shows him
