/*
 * Holds the rules of a battle that game and server reckon alike: stars, time, war books, and the
 * digest that goes with a result. The digests join the fields of a request in a fixed order and
 * hash them with the key, so a change to that order or format must reach both sides together.
 */
#include "Classes/public/BattleRules.h"

#include "Classes/Core/role/Role.h"
#include "Classes/public/RoleAssist.h"
#include "base/Format.h"
#include "base/Md5.h"
#include "protocol/campaign.h"
#include "protocol/guildcampaign.h"

// With 21 grain at the start, 21 left gives 3 stars, 10 to 20 give 2, and 9 or fewer give 1: the
// half is rounded down.
int starsFor(int grainLeft, int grainAtStart) { return grainLeft == grainAtStart ? 3 : grainLeft < grainAtStart / 2 ? 1 : 2; }

int starsAtGate(int campaign, bool elite, int grainLeft, int grainAtStart) {
    return campaign == 1 && !elite ? 3 : starsFor(grainLeft, grainAtStart);
}

bool leavesTimeForWaves(int seconds, float lastWaveTime) { return float(seconds) >= lastWaveTime / Role::pveSpeedFactor4; }

// Three dungeons of six levels each: 1000 to 1005, 1010 to 1015 and 1020 to 1025.
bool isDungeonCampaign(int campaign) { return campaign >= 1000 && campaign <= 1025 && campaign % 10 <= 5; }

// ---- War books

int bookUsesLeft(int book, int usedToday) { return std::max((book == juniorWarBook ? 5 : 1) - std::max(usedToday, 0), 0); }
bool isFreeBookUse(int book, int usedToday) { return book == juniorWarBook && usedToday < 1; }

// The day's uses are tested first, so held books don't help once they are gone. The first junior
// use of a day needs no book.
BookUse mayUseBook(int book, int usedToday, int held) {
    if (bookUsesLeft(book, usedToday) < 1) return BookUse::NoUsesLeft;
    return held > 0 || isFreeBookUse(book, usedToday) ? BookUse::Allowed : BookUse::NoBook;
}

// ---- Digests

std::string signedDigest(const std::string& fields) { return md5Of(fields + RoleAssist::MD5_KEY()); }

static std::string inARow(const std::map<int64_t, int32_t>& powers) {
    std::string text;
    for (const auto& [hero, power] : powers) text += std::to_string(power);
    return text;
}

// Gate and stars count as raw bytes, also when they are 0.
std::string generatePveMd5(const protocol::STRUCT_NCS_PVE_RESULT_REQUEST& r) {
    // Built from a list of characters, the string keeps bytes that are 0.
    const std::string bytes{char(r.gate), char(r.stars), r.elite ? '1' : '0', r.sweep ? '1' : '0'};
    return signedDigest(std::to_string(r.campaignId) + bytes + inARow(r.powers));
}

std::string generateFamilyPveMd5(const protocol::STRUCT_NCS_FAMILY_END_FAMILY_FIGHT_REQUEST& r) {
    std::string fields = std::to_string(r.gateId) + inARow(r.powers);
    for (const protocol::SCFamilyFightEnemyInfo& enemy : r.enemies) fields += format("%d%d", enemy.npcId, enemy.health);
    return signedDigest(fields);
}
