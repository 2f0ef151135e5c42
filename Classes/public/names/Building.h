// What opens to the player as he grows, a building or not: the rows of BuildingOpenTableData.
#pragma once

#include "Classes/public/Kinds.h"

namespace Building {

// Names the numbers by which the game asks whether something is open to the player, as the tribute
// and weapon rules do through FunctionInterface::isFunctionOpened. The values are row ids and not
// positions in a list, so a constant must keep its number even when others are added or removed.
// They stand in rising order with gaps, and a number in a gap simply has no name here.
inline constexpr BuildingType None{0};
inline constexpr BuildingType Heroes{1};
inline constexpr BuildingType Bag{2};
inline constexpr BuildingType Campaign{3};
inline constexpr BuildingType Contest{4};    // and runes
inline constexpr BuildingType Mall{5};
// Drawing heroes has more than one entry: RecruitAgain and PurpleRecruitment have rows of their
// own and can open separately.
inline constexpr BuildingType Recruitment{6};
inline constexpr BuildingType DrillGround{7};    // the towers' strengthening
inline constexpr BuildingType Levy{8};
inline constexpr BuildingType StarTerrace{9};
// The later climbs are 78, 104 and 105, so they can't be reached by counting up from here: 10 + 1
// is already Guild.
inline constexpr BuildingType TowerClimb{10};
inline constexpr BuildingType Guild{11};
inline constexpr BuildingType Jeweller{12};
inline constexpr BuildingType HeroJob{16};
inline constexpr BuildingType HeroTransform{17};
inline constexpr BuildingType Arena{23};
inline constexpr BuildingType Strengthening{25};
// Its second level is 71, not 27, which belongs to FastDuel.
inline constexpr BuildingType BattleSpeed1{26};
inline constexpr BuildingType FastDuel{27};
inline constexpr BuildingType EliteCampaign{28};
inline constexpr BuildingType OneTapEquipment{30};
inline constexpr BuildingType RecruitAgain{31};    // from the result of a draw
inline constexpr BuildingType Events{32};
inline constexpr BuildingType Tasks{33};
inline constexpr BuildingType BattleButtons{34};    // the side buttons of a battle
inline constexpr BuildingType PurpleRecruitment{36};
inline constexpr BuildingType Handbook{37};
inline constexpr BuildingType Tribute{38};
inline constexpr BuildingType Mail{39};
inline constexpr BuildingType Smith{40};
inline constexpr BuildingType Friends{43};
// From here to 50 come parts of the guild, each with its own row beside Guild itself; GuildWar,
// GuildMessages and GuildChat follow further down.
inline constexpr BuildingType GuildWorship{44};
inline constexpr BuildingType GuildStarStage{45};
inline constexpr BuildingType GuildRanking{46};
inline constexpr BuildingType GuildMall{47};
inline constexpr BuildingType GuildCampaign{48};
inline constexpr BuildingType GuildBeastPrayer{49};
inline constexpr BuildingType GuildBeastChallenge{50};
inline constexpr BuildingType FriendWorkers{52};
inline constexpr BuildingType DemonGod{53};
inline constexpr BuildingType GuessingGame{54};
inline constexpr BuildingType GuildWar{55};
inline constexpr BuildingType WarFlag{58};
inline constexpr BuildingType DemonBoss{61};
inline constexpr BuildingType Ladder{62};
inline constexpr BuildingType Dungeons{63};
inline constexpr BuildingType SevenDays{65};
inline constexpr BuildingType RegistrationGift{66};
inline constexpr BuildingType StepHero{67};
inline constexpr BuildingType Celebration{68};
inline constexpr BuildingType QuickBuild{69};
inline constexpr BuildingType BattleReport{70};
inline constexpr BuildingType BattleSpeed2{71};
inline constexpr BuildingType DailyTasksTab{73};
inline constexpr BuildingType Artifacts{75};
// Stars of heroes and of equipment open by separate rows, so a check for one says nothing about
// the other.
inline constexpr BuildingType HeroStars{76};
inline constexpr BuildingType EquipStars{77};
inline constexpr BuildingType TowerClimb2{78};
inline constexpr BuildingType TreasureRaid{79};
inline constexpr BuildingType Treasures{80};
// The weapon rules check this one before they report that ten boxes can be opened.
inline constexpr BuildingType DivineWeapons{81};    // and the hero stories that give them
inline constexpr BuildingType SalePacks{82};
inline constexpr BuildingType Awakening{83};
inline constexpr BuildingType StarBoxes{84};
inline constexpr BuildingType Peak{85};
inline constexpr BuildingType TypeBonuses{86};
inline constexpr BuildingType HandbookLove{87};
inline constexpr BuildingType Championship{88};
inline constexpr BuildingType SuperMonthOffer{89};    // pops up on the chapter map
inline constexpr BuildingType ChallengeHub{91};
inline constexpr BuildingType Exploration{92};
inline constexpr BuildingType ExplorationOnMap{93};
inline constexpr BuildingType GuildMessages{94};    // the notice, and mail to all members
// Each chat channel has its own number, so one can open without the others.
inline constexpr BuildingType GuildChat{95};
inline constexpr BuildingType WorldChat{96};
inline constexpr BuildingType PrivateChat{97};
inline constexpr BuildingType WorldBoss{98};
inline constexpr BuildingType Melee{99};
// Reading this channel and writing in it are two rows; a screen that offers both has to ask for
// each.
inline constexpr BuildingType CrossServerChannel{100};    // to read it
inline constexpr BuildingType CrossServerChat{101};
inline constexpr BuildingType IdleReward{102};
inline constexpr BuildingType HeroTrial{103};
inline constexpr BuildingType TowerClimb3{104};
inline constexpr BuildingType TowerClimb4{105};
inline constexpr BuildingType Breakthrough{106};
inline constexpr BuildingType WeaponForging{107};
inline constexpr BuildingType GodKing{108};

}    // namespace Building
