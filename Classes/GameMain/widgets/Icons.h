// How items, heroes and players look: icons with frames and marks, the colours of qualities, heads and titles.
//
// A sprite that is dressed again loses what it wore. Stars don't show on icons. Grey ones: Sprite::setGrey.
#pragma once

#include "Classes/GameMain/widgets/SpineMaker.h"
#include "Classes/public/Kinds.h"
#include "stage/Geometry.h"

#include <string>

class Item;
namespace stage {
class Label;
class Sprite;
}    // namespace stage

namespace ItemQualityColorManager {

// ---- Icons. False, with a line in the log, when a row is missing.
struct IconStyle {
    int awakening = 0;    // of a hero: changes frame and marks
    bool plainFrame = false;
};
bool initItemIconWithID(stage::Sprite&, int itemId, const IconStyle& = {});
bool initITemIconWithIDRound(stage::Sprite&, int itemId);    // doubles the sprite's scale, each time
bool initHorseIconWithID(stage::Sprite&, int flagId);
bool initShenBingIconWithUUID(stage::Sprite&, int64_t uuid, int extraAwakening = 0);    // of the player's divine weapon
void addTreasureSkillIconWithUUID(stage::Sprite& icon, const Item*);                    // on top of the icon
void initRechargeIconWithRechargeType(stage::Sprite&, CHONGZHI_TYPE);                   // some kinds have no picture of their own

// ---- Heroes. What isn't given stays as it is.
bool initHeroIconWithID(stage::Sprite&, int heroId);
bool initHeroIconAndQuiltlyWithID(stage::Sprite* ground, stage::Sprite* head, int heroId);
bool initHeroIconAndQuiltlyWithID(stage::Sprite* ground, stage::Sprite* head, stage::Sprite* job, int heroId,
                                  int awakening);    // the card
bool initHeroQuiltlyIconWithID(stage::Sprite&, int heroId);
struct BadgeStyle {
    int awakening = 0;
    bool large = false;
    stage::Point anchor{0.5f, 0.5f};
};
void getHeroNToURByItemId(stage::Sprite&, int heroId, const BadgeStyle& = {});    // the badge of his rarity
void getHeroTaiZiByItemId(stage::Sprite&, int heroId, int awakening = 0);         // what he stands on
void initHeroFlyIconWithFlyClass(stage::Sprite&, int flyClass);

// ---- Colours, names and marks
stage::Color getItemColorByQuality(int quality);
stage::Color getItemColorByItemId(int itemId, int awakening = 0);
std::string getItemQualityNameByQuality(int quality);
std::string getTransformQulityIcon(int quality);                            // a picture
std::string getItemNameWithStarByStarNum(int itemId, int awakening = 0);    // a hero's with his marks: "Guan Yu++"
std::string getStarSpliter(int marks);
void initHeroNameColorByItemId(stage::Label&, int itemId, int awakening = 0);
void getItemStarSpliter(int starLevel, int& tier, int& stars);    // five stars fill a tier
int getStarShowNum(int starLevel);
int getHeroStarNum(int starLevel, int tier);

// ---- Effects that lie over equipment of a suit
stage::Node* getSuitIconEffect(int quality);
stage::Node* getGoldSuitIconEffect(int quality);

// ---- Players
void showHeadById(stage::Sprite&, int headId, int frameItemId);    // stays as it is without a row
void addHeadFrameToHead(stage::Node&, int frameItemId);            // round the picture of a head, in the place of an earlier one
void showTitleById(stage::Node&, int titleId);                     // in the place of an earlier one
bool addFigure(stage::Node&, int spineId);                         // moves at its place; false when there is none
void showRoleSpineByHeadId(stage::Node* hero, stage::Node* head, int headId);

}    // namespace ItemQualityColorManager
using namespace ItemQualityColorManager;
