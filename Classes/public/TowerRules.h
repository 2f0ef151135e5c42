// Rules about towers that battles and screens share.
#pragma once

struct HeroJobTableData;
namespace protocol {
struct TowerLvInfo;
}

// The seconds between two attacks of a hero whose job has this speed.
inline float getCDIntervalSecond(float speed) { return 1000 / (speed + 100); }

// ---- Strengthening. Each class has two towers, which count together up to the top of one. All three attributes of one must
// end a tier before it rises to the next.

enum TowerAttribute : int { TowerRange, TowerSpeed, TowerDamage };
inline constexpr int towerMaterials[] = {91, 90, 92};    // by attribute
inline constexpr int towerTypes = 4;
inline constexpr int towerTierLevels = 5, towerLastStep = towerTierLevels - 1;
inline constexpr int towerTopTier = 3, towerTopLevel = towerTopTier * towerTierLevels;

const HeroJobTableData* towerJob();            // name, picture and values of every tower; null without the row
float towerGain(TowerAttribute, int level);    // what it adds to each hero of its class
void addTowerGains(int battleClass, float& speed, float& range, float& damage);    // of the player's own

int towerTier(const protocol::TowerLvInfo&);    // of both together. At the top nothing strengthens them any more
bool canStrengthenTower(const protocol::TowerLvInfo&, int slot, TowerAttribute);
