// What game and server must agree on about a tower-defence battle: its stars, its time, war books, and the signed result.
#pragma once

#include <string>

namespace protocol {
struct STRUCT_NCS_FAMILY_END_FAMILY_FIGHT_REQUEST;
struct STRUCT_NCS_PVE_RESULT_REQUEST;
}    // namespace protocol

// ---- Stars of a victory

int starsFor(int grainLeft, int grainAtStart);
int starsAtGate(int campaign, bool elite, int grainLeft, int grainAtStart);    // the first campaign is generous

// ---- Time

// Whether so many real seconds are enough for the last wave to come, at the highest speed.
bool leavesTimeForWaves(int seconds, float lastWaveTime);

// ---- Dungeons are campaigns of their own

bool isDungeonCampaign(int campaign);

// ---- War books

inline constexpr int juniorWarBook = 260, seniorWarBook = 261;

enum class BookUse { Allowed = 0, NoUsesLeft = -1, NoBook = -2 };    // as the server says it

int bookUsesLeft(int book, int usedToday);
bool isFreeBookUse(int book, int usedToday);
BookUse mayUseBook(int book, int usedToday, int held);

// ---- Digests. The text that they are made of holds a key, and is never logged.

std::string generatePveMd5(const protocol::STRUCT_NCS_PVE_RESULT_REQUEST&);
std::string generateFamilyPveMd5(const protocol::STRUCT_NCS_FAMILY_END_FAMILY_FIGHT_REQUEST&);
std::string signedDigest(const std::string& fields);    // for the results of further battles

enum BattleVerdict { ResultAccepted, ResultImpossible, StarsImpossible, DigestWrong, GuildTimeOver, GuildLost };    // in replies
