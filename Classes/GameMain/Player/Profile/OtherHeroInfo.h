// The heroes of another player.
#pragma once

#include "Classes/GameMain/kit/Heroes/FightHeroUPAllCCB.h"
#include "Classes/GameMain/widgets/NewScrollView.h"
#include "protocol/playerdetails.h"

// A card for each hero of his line-up, tagged with the hero's id.
void fillHeroCards(NewScrollViewV2&, const Ranklist_Role_Details&, HERO_UP_CCB_TYPE, const Callback<int>& tapped);

void showOtherHero(const Ranklist_Role_Details&, int heroId, int popLayer);    // hero 0 is his first
