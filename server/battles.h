// Tower-defence battles are fought in the game. The server hears their start, and judges their result.
#pragma once

#include "base/Md5.h"
#include "base/WalkText.h"
#include "server/goods.h"

struct CampaignLevel;

namespace server {

// ---- Gates of the campaign and of dungeons

struct Gate {
    int32_t campaignId, index;
    bool elite = false;
};

const CampaignLevel* entryOf(const Gate&);    // null when there is no such
bool isOpen(const Player&, const Gate&);
bool canAfford(const Player&, const Gate&);     // its stamina, and an attempt if it is elite
bool isMastered(const Player&, const Gate&);    // with three stars, so that it can be swept

// The most in each dungeon, by its campaign. Those of the campaign's own gates stand in its record.
struct DungeonStars : std::map<int32_t, int32_t> {};
KEPT(DungeonStars, "dungeonstars")

// Charges stamina and attempt, keeps the stars, and pays: drops, and experience for player and line-up.
std::vector<FightBooties> winGate(Player&, const Gate&, int32_t stars, Answer&);

inline constinit Hook<const Player&, Answer&> onStarsChanged;
inline constinit Hook<const Player&, const Gate&, Amounts&> onGateDrops;    // for events that add to what a victory brings
inline constinit Hook<Player&, const Gate&, Answer&> onBattleBegins;        // at a gate that the game has named: look it up

// ---- Judging. Each gives one of BattleVerdict.

// That its start was noted, which a result uses up; and of a victory, that the time was enough for the waves.
int32_t judgeTime(Player&, const Gate&, bool won);

// A result that is sent again, since its reply was lost, gets the same reply and nothing more.
struct LastResult {
    std::string request, reply;    // its digest, and as text
    FIELDS(request, reply)
};
KEPT(LastResult, "lastBattleResult")

template<class Request, class Decide> void replyOnce(Player& p, const Request& ask, Answer& a, Decide decide) {
    const std::string request = md5Of(wire::print(ask));
    decltype(decide()) reply;
    const LastResult last = p.kept<LastResult>();
    if (last.request != request || !wire::scanStored(last.reply, wire::field(reply))) {
        reply = decide();
        p.kept<LastResult>() = {request, wire::print(reply)};
    }
    a.reply(reply);
}

}    // namespace server
