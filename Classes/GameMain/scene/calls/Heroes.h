// What others may call of the room Heroes. Each is defined beside its feature, as `calls::name`.
#pragma once

#include <cstdint>

namespace stage {
class Node;
}

namespace calls {

// ---- LineUp
void refreshLineUp();                    // when it is up
void enableLineUpGuide();                // likewise
int64_t heroShownInLineUp();             // 0 unless it is up
void returnToLineUp();                   // on the place that it showed last
void openAssistants();                   // or tells from which level
void goRecruiting();                     // or tells why he can't yet
void promptFightPoint(int64_t delta);    // floats over whatever is up

// ---- Details
stage::Node* makeHeroTypeBonusesOverBattle();    // a battle or duel adds and shows it; it removes itself

// ---- Growth
void showHeroSkillTip(stage::Node& over, int heroId, int kind);    // HeroTransformSkill as its child 100000, at z 1000
void refreshHeroUpgrade();    // when that screen is up: after a purchase, or a step on another screen
void openHeroStars();         // likewise: its floor, or it tells from which level
void openHeroAwakening();
void showHeroTransformed();          // an awakening has succeeded on the assistant's screen
void showHeroAwakeLayerSuccess();    // or on the old screen of awakening, if that is up

// ---- Assistant
void placeBesideLineUp(int64_t hero, bool asGuard);    // asks for the slot that RoleHeroes::relationPos names
void refreshHeroDetail();                              // the hero that its details show, when they are open

// ---- Ascension
void fillHeroJobUp(stage::Node& panel, int64_t hero);    // the HeroJobUpLayer that a layout embeds

// ---- Handbook
void enableHandbookGuide();            // when it is open
bool isAllHeroCanActive();             // a hero can be entered there
bool isCanAddLoveNum(int heroType);    // a hero of this type can be given a present

// ---- Pet
stage::Node* makePetChoiceRow(int64_t pet, int64_t hero);    // for the list from which a hero gets his pet
void playPetAnimation();                                     // on the pets' screen, when pieces have become one

}    // namespace calls
