// Which screen is up: picks the music, and leads back to it after a battle.
#pragma once

#include "Classes/public/Kinds.h"

namespace Page {

// Numbers the screens from 0 to 141, with -1 below them for a screen that needs no name. The
// values are for comparing, not for counting or indexing: they have gaps, -1 is no index, and 105
// and 106 each belong to two screens. Such a pair is one page to code that compares pages,
// whichever of the names it uses. The numbers are not those of Module or FightType, even where
// names agree: Arena is 9 here, 0 in Module and 1 in FightType.
inline constexpr GameMainLayerState Other{-1};    // one that nobody asks about
// As the city is 0, a zeroed value means the city and not Other. Where no particular screen is
// meant, -1 has to be set explicitly.
inline constexpr GameMainLayerState City{0};
inline constexpr GameMainLayerState HeroInfo{1};    // the line-up
inline constexpr GameMainLayerState HeroReplace{2};
inline constexpr GameMainLayerState Bag{3};
inline constexpr GameMainLayerState ItemPicker{4};
inline constexpr GameMainLayerState Campaign{5};
inline constexpr GameMainLayerState Arena{9};
inline constexpr GameMainLayerState BagSell{13};
// Module has a TowerClimb, 5, beside a Towers of its own, 3. Going by the equal name from this
// page to a module would ask about the wrong switch.
inline constexpr GameMainLayerState Towers{14};    // the tower climb
inline constexpr GameMainLayerState HeroDetail{16};
inline constexpr GameMainLayerState Levy{18};
inline constexpr GameMainLayerState Recruitment{20};
inline constexpr GameMainLayerState Mall{22};
inline constexpr GameMainLayerState Contest{23};
inline constexpr GameMainLayerState Leaderboards{25};
// Events have pages apart from this one, EventHub, 38, and LimitedEventHub, 117, so a test for a
// hub has to name the one it means.
inline constexpr GameMainLayerState Hub{26};    // of challenges
inline constexpr GameMainLayerState Settings{28};
inline constexpr GameMainLayerState Exchange{29};
inline constexpr GameMainLayerState TowerStrength{30};
inline constexpr GameMainLayerState Strengthen{31};
inline constexpr GameMainLayerState HeroTransform{33};
inline constexpr GameMainLayerState Mailbox{37};
inline constexpr GameMainLayerState EventHub{38};
inline constexpr GameMainLayerState DungeonLevels{40};
inline constexpr GameMainLayerState Handbook{42};
inline constexpr GameMainLayerState GuildHall{43};
inline constexpr GameMainLayerState GuildList{44};
inline constexpr GameMainLayerState EquipRecycle{45};
inline constexpr GameMainLayerState GuildMall{47};
inline constexpr GameMainLayerState GuildBeastChallenge{48};
inline constexpr GameMainLayerState GuildBeast{49};
inline constexpr GameMainLayerState Flowers{51};
inline constexpr GameMainLayerState Friends{52};
inline constexpr GameMainLayerState DemonGod{53};
inline constexpr GameMainLayerState DemonPalace{54};
inline constexpr GameMainLayerState Tasks{55};
inline constexpr GameMainLayerState FriendWorkers{56};
inline constexpr GameMainLayerState GuessingGame{57};
inline constexpr GameMainLayerState Assistant{58};
// Towers, Towers2, Towers3 and Towers4 are 14, 59, 80 and 102. They can't be tested as a range or
// reached by counting up: 59 + 1 is SuitPromotion.
inline constexpr GameMainLayerState Towers2{59};
inline constexpr GameMainLayerState SuitPromotion{60};
inline constexpr GameMainLayerState TreasureRefine{62};
inline constexpr GameMainLayerState RaidChoice{63};
inline constexpr GameMainLayerState RaidMap{64};
inline constexpr GameMainLayerState Peak{65};
inline constexpr GameMainLayerState ScoreFights{66};
inline constexpr GameMainLayerState PeakHistory{67};
inline constexpr GameMainLayerState PeakExchange{68};
inline constexpr GameMainLayerState ScoreRanking{69};
inline constexpr GameMainLayerState Awakening{70};
inline constexpr GameMainLayerState TreasureMystery{71};
inline constexpr GameMainLayerState WarFlag{72};
inline constexpr GameMainLayerState Mansion{73};
inline constexpr GameMainLayerState FinalLadderGuesses{74};
inline constexpr GameMainLayerState TreasureHunt{75};
inline constexpr GameMainLayerState Forging{76};
inline constexpr GameMainLayerState BuyBack{77};
inline constexpr GameMainLayerState WeaponSoul{79};
inline constexpr GameMainLayerState Towers3{80};
inline constexpr GameMainLayerState MountTransform{82};
inline constexpr GameMainLayerState Breakthrough{83};
inline constexpr GameMainLayerState DivineWeapon{84};
inline constexpr GameMainLayerState DivineWeaponStrengthen{86};
inline constexpr GameMainLayerState Divination{87};
inline constexpr GameMainLayerState HeroStories{88};
inline constexpr GameMainLayerState DailyCityFight{91};
inline constexpr GameMainLayerState PeachGarden{93};
inline constexpr GameMainLayerState SiegeMap{98};
inline constexpr GameMainLayerState Ascension{99};
inline constexpr GameMainLayerState AscensionPotential{100};
inline constexpr GameMainLayerState AscensionTraining{101};
inline constexpr GameMainLayerState Towers4{102};
inline constexpr GameMainLayerState Tournament{103};
inline constexpr GameMainLayerState SiegeDefence{104};
// A test for DemonBoss also holds for OrangeForge, and the two can't be separate case labels of
// one switch. Whatever must differ between these screens needs something besides the page to
// decide it.
inline constexpr GameMainLayerState DemonBoss{105};
inline constexpr GameMainLayerState OrangeForge{105};    // the same number
// While the page is 106, a comparison with Ladder is true in RedForge as well, so music picked by
// the page alone is the same for both.
inline constexpr GameMainLayerState Ladder{106};
inline constexpr GameMainLayerState RedForge{106};    // the same number
inline constexpr GameMainLayerState LadderRanking{107};
inline constexpr GameMainLayerState LadderHistory{108};
inline constexpr GameMainLayerState Gems{109};
inline constexpr GameMainLayerState ItemInfo{111};
inline constexpr GameMainLayerState Shop{112};
inline constexpr GameMainLayerState EquipInfo{113};
inline constexpr GameMainLayerState LadderStandby{114};
inline constexpr GameMainLayerState Celebration{115};
inline constexpr GameMainLayerState SalePacks{116};
inline constexpr GameMainLayerState LimitedEventHub{117};
inline constexpr GameMainLayerState CelebrationInfo{118};
// Carnival, like Mission, LuckyRoll, LoveGod and HolidayRoll, is an event type with a page of its
// name but no entry of that name in HubEntry.
inline constexpr GameMainLayerState Carnival{119};
inline constexpr GameMainLayerState Mission{120};
inline constexpr GameMainLayerState HeroUpAll{121};
inline constexpr GameMainLayerState HandbookDetail{122};
inline constexpr GameMainLayerState Dungeons{123};
inline constexpr GameMainLayerState Tribute{124};
inline constexpr GameMainLayerState Artifacts{125};
inline constexpr GameMainLayerState ArtifactsUp{126};
inline constexpr GameMainLayerState TimeHero{128};
inline constexpr GameMainLayerState ArenaTop{129};
inline constexpr GameMainLayerState Championship{130};
inline constexpr GameMainLayerState WorldBoss{133};
inline constexpr GameMainLayerState Runes{134};
// EventType has four trials, 72 to 75, but this is the only page of that name: the page doesn't
// tell which trial is meant.
inline constexpr GameMainLayerState HeroTrial{135};
inline constexpr GameMainLayerState GreatGift{136};
inline constexpr GameMainLayerState LuckyRun{137};
inline constexpr GameMainLayerState LuckyRoll{138};
inline constexpr GameMainLayerState LoveGod{139};
inline constexpr GameMainLayerState HolidayRoll{140};
// FightType::GodKing, 15, covers the demon boss, too, whose page is 105. After a battle of that
// mode, the mode alone can't tell which of the two screens to go back to; the page can.
inline constexpr GameMainLayerState GodKing{141};

}    // namespace Page
