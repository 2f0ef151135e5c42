// What the server can switch off.
#pragma once

#include "Classes/public/Kinds.h"

namespace Module {

// Numbers the features, from 0 to 71, that have a switch on the server, so that client code can
// ask about one by name. Both sides have to agree on the number: a changed value would ask about
// another feature's switch. No name shared with Page or HubEntry has the same number there: Arena
// is 0 here and 9 in Page. As 0 is a real module, it can't stand for none.
inline constexpr ClientModule Arena{0};
inline constexpr ClientModule Contest{1};
inline constexpr ClientModule Recruitment{2};
inline constexpr ClientModule Towers{3};
inline constexpr ClientModule Levy{4};
inline constexpr ClientModule TowerClimb{5};
inline constexpr ClientModule Mall{6};
inline constexpr ClientModule ExpDungeon{8};
inline constexpr ClientModule CoinDungeon{9};
inline constexpr ClientModule Buns{10};
inline constexpr ClientModule Recharge{11};
inline constexpr ClientModule Mail{12};
inline constexpr ClientModule Handbook{14};
inline constexpr ClientModule Tribute{15};
inline constexpr ClientModule GuessingGame{17};
inline constexpr ClientModule GuildBeast{18};
inline constexpr ClientModule GuildBeastChallenge{19};
inline constexpr ClientModule ChangeName{20};
inline constexpr ClientModule Flowers{23};
inline constexpr ClientModule HeroStars{24};
inline constexpr ClientModule HeroTransform{25};
inline constexpr ClientModule Strengthening{26};
inline constexpr ClientModule EquipStars{27};
inline constexpr ClientModule GuildWorship{28};
inline constexpr ClientModule Assistant{29};
inline constexpr ClientModule MonthSignIn{32};
inline constexpr ClientModule CardCollection{33};
inline constexpr ClientModule OldFriends{34};
inline constexpr ClientModule SuperMonthCard{35};
inline constexpr ClientModule Fund{36};
// 36 is followed by 50, and there are smaller gaps, too: the 44 modules need 72 places in a table
// indexed by number.
inline constexpr ClientModule DivineWeapons{50};
inline constexpr ClientModule InviteCode{53};
inline constexpr ClientModule EnterInviteCode{54};
inline constexpr ClientModule PlayerRush{56};
inline constexpr ClientModule LuckyRun{57};
inline constexpr ClientModule Books{59};
inline constexpr ClientModule Balloons{61};
inline constexpr ClientModule IdentityCheck{62};
inline constexpr ClientModule HappyPoints{64};
inline constexpr ClientModule Ascension{66};
inline constexpr ClientModule Pets{68};
// The boss and RedForge have switches of their own, 69 and 70.
inline constexpr ClientModule DemonBoss{69};
inline constexpr ClientModule RedForge{70};
inline constexpr ClientModule TreasureDeify{71};

}    // namespace Module
