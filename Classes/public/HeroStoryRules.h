// The bosses of the hero stories: when they come, how strong they are, and what a player may still do today.
#pragma once

#include <cstdint>
#include <vector>

struct HeroStoryNewTableData;
struct PVPFightAttr;
namespace protocol {
struct ClientHeroStoryZhangData;
}

namespace stories {

inline constexpr int columns = 5, bossesADay = 4;    // Monday to Friday; at the weekend all of them are open

const std::vector<int>& bossesOf(int column);    // from 0
int columnOf(int boss);                          // the first that has him, or -1
bool isOpenToday(int column);                    // by the server's time

protocol::ClientHeroStoryZhangData recordOf(int boss);    // of somebody who hasn't met him: level 0, no damage

int fightsPerBoss();     // a day
int bossesPerDay();      // different ones
int challengesLeft();    // today, of all of them together
int purchasesLeft();     // by the player's VIP level
int purchasePrice();     // of the next one; -1: there is none

// As he stands at a level, from 1; false when the table has none.
bool makeFighter(const HeroStoryNewTableData&, int level, PVPFightAttr&);
int64_t maxHp(const HeroStoryNewTableData&, int level);

bool paysDouble(int boss);                 // the player owns him, or his higher form
int bandOf(int boss, int rank);            // of the rewards by rank, or -1
int damageBonus(int inspirations);         // in per cent, of all together
int inspirationPrice(int inspirations);    // of the next one; -1: there is none

}    // namespace stories
