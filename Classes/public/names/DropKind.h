// What a reward is. Only items have an id; currencies are shown as an item (RoleAssist::getItemDataByDropType).
#pragma once

#include "Classes/public/Kinds.h"

namespace DropKind {

inline constexpr DROP_TYPE Experience{1};
inline constexpr DROP_TYPE Silver{2};
inline constexpr DROP_TYPE GongXun{3};    // the second currency of the mall
inline constexpr DROP_TYPE SkillStars{4};
inline constexpr DROP_TYPE Item{5};
inline constexpr DROP_TYPE Ingots{6};
inline constexpr DROP_TYPE Stamina{7};
inline constexpr DROP_TYPE HeroExperience{8};    // for each of the line-up, after a battle
inline constexpr DROP_TYPE Endurance{9};
inline constexpr DROP_TYPE ContestCoins{10};
inline constexpr DROP_TYPE HeroSouls{11};    // what a dismissed hero leaves
inline constexpr DROP_TYPE GuildCoins{12};
inline constexpr DROP_TYPE Merit{13};    // won across servers
inline constexpr DROP_TYPE PeakCoins{14};
inline constexpr DROP_TYPE Jade{15};
inline constexpr DROP_TYPE Luck{16};
inline constexpr DROP_TYPE Prestige{17};    // among sworn brothers
inline constexpr DROP_TYPE LadderCoins{18};
inline constexpr DROP_TYPE QianZhiCoins{19};
inline constexpr DROP_TYPE RecruitLetters{20};
inline constexpr DROP_TYPE Liveness{21};    // of daily tasks
inline constexpr DROP_TYPE OtherItem1{22};    // these two have an item's id, too
inline constexpr DROP_TYPE OtherItem2{23};

}    // namespace DropKind
