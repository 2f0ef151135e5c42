// What the screens of the handbook share. An activated hero has love, though perhaps none yet.
#pragma once

#include "Classes/public/HandbookRules.h"
#include "Classes/public/names/HeroClass.h"

#include <string>
#include <vector>

namespace handbook {

// The tabs of the list, by the type of hero that each shows.
inline constexpr int everyType = 5;
inline constexpr int tabTypes[] = {everyType,          HeroClass::Archer, HeroClass::Magician, HeroClass::Warlock,
                                   HeroClass::Warrior, HeroClass::God,    HeroClass::Dark,     HeroClass::Light};

bool isActivated(int heroId);
bool canActivate(int heroId);    // he was owned once
Love loveOf(int heroId);
std::string loveTitle(int heroId, int stage);      // empty without a row
const std::vector<int>& giftsFor(int heroType);    // items
bool loveIsOpen();

// Those who can be activated come first, then the rarer ones.
std::vector<int> heroesOf(int tab);
// What the page of a hero turns through. Opened from elsewhere, it has no other order than rarity.
std::vector<int> pagesOf(int tab, bool fromList);

}    // namespace handbook

void refreshHandbookList();    // when it is up
void showInHandbook(int heroId);
