// Rivals are players who are never logged in. Each zone has its own, made from a seed when somebody first asks for one:
//
//     for (const int32_t id : rivalsOf(a.world)) ladder.push_back(id);        // makes none of them
//     const Player& rival = *a.world.player(id);
//
// A feature gives them their share of its state:
//
//     static void outfit(Player& p, const Rival& rival, Dice& dice) { p.kept<Tower>().floor = rival.upTo(30); }
//     HOOKS(onRivalMade(outfit))
#pragma once

#include "base/Dice.h"
#include "server/Hooks.h"

#include <optional>

namespace server {

// What follows from a rival's id.
struct Rival {
    int32_t zone;      // whose world holds him
    int32_t number;    // there, from 0: first the zone's own, then those of other servers
    float strength;    // from 0, a newcomer's, to 1, the best there is
    int32_t upTo(int32_t most) const { return int32_t(float(most) * strength + 0.5f); }
    // He again, for all that makes heroes stronger. That rises slowly, and steeply among the best dozen: so `veteran` is a
    // match for the 25th.
    Rival inArms() const;
};
std::optional<Rival> rivalWithId(int32_t roleId);
inline bool isRobot(int32_t roleId) { return roleId < 100000; }    // the game offers no chat or friendship with these

// Role ids. Strength falls along the lists; power does so roughly, since line-ups differ.
std::vector<int32_t> rivalsOf(const World&);                // 200
std::vector<int32_t> rivalsOfOtherServers(const World&);    // 150, on the servers with which the zone plays
std::vector<int32_t> otherServers(const World&);            // 14 zone numbers
int32_t serverOf(const Player&);                            // the zone number that the game shows with his name
std::string serverNameOf(const Player&);

// Without making him. Empty or 0 when there is no such rival.
std::string nameOfRival(int32_t roleId);
int32_t levelOfRival(int32_t roleId);
int32_t starsOfRival(int32_t roleId);    // of all campaigns

Player* anybodyNamed(const World&, const std::string& name);    // an account's role or a rival of this zone, or null
std::vector<const Player*> everybodyIn(const World&);           // its accounts and its 200 rivals

inline constinit Hook<Player&, const Rival&, Dice&> onRivalMade;    // he has his level and line-up by then

}    // namespace server
