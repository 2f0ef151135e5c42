// What the progress of a task counts: the `type` of its row. The server counts what is done; what the player is or has,
// Role::getAchievementProgress works out. A type that only one feature counts is a constant there.
#pragma once

namespace TaskType {

// ---- The player
inline constexpr int Stage = 0;    // of a row of tasks, of which only the next is listed
inline constexpr int LoginDays = 1;
inline constexpr int Recharge = 3;
inline constexpr int RoleLevel = 4;
inline constexpr int WeekCard = 21;
inline constexpr int MonthCard = 22;
inline constexpr int LifetimeCard = 48;
inline constexpr int NeverDone = 42;    // no "go" button, and no banner
inline constexpr int TaskClaimed = 49;
inline constexpr int Spending = 66;
inline constexpr int LeadsNowhere = 68;    // no "go" button
inline constexpr int HeadsUnlocked = 89;
inline constexpr int DayOfLogin = 130;    // the task names which

// ---- Estate, friends and guild
inline constexpr int LeviesToday = 7;
inline constexpr int Levies = 30;
inline constexpr int FlowersSent = 31;
inline constexpr int GuildFightsToday = 24;
inline constexpr int GuildDonations = 25;
inline constexpr int GuildWorships = 26;
inline constexpr int GuildBeastFights = 27;
inline constexpr int GuildCampaignFights = 39;
inline constexpr int GuildBeastOffers = 40;
inline constexpr int GuildJoined = 57;

// ---- Battles against the game
inline constexpr int CampaignStars = 2;    // so many at each gate of a campaign
inline constexpr int GatesWon = 13;
inline constexpr int GateStars = 15;
inline constexpr int EliteGatesWon = 16;
inline constexpr int EliteGateStars = 17;
inline constexpr int GateStarsToo = 64;    // its "go" leads only to the campaign
inline constexpr int DungeonsWon = 34;
inline constexpr int DemonGodFights = 44;
inline constexpr int DemonGodRank = 108;
inline constexpr int DemonGodRankToo = 113;
inline constexpr int HeroStoryFights = 82;
inline constexpr int HeroStoryRank = 103;
inline constexpr int HeroStoriesOfLevel = 115;

// ---- Battles against players
inline constexpr int ContestFights = 20;
inline constexpr int ArenaFights = 23;
inline constexpr int ArenaWins = 69;
inline constexpr int ArenaRank = 97;
inline constexpr int TowerClimbFights = 33;
inline constexpr int TowerFloor = 55;
inline constexpr int Tower2Floor = 76;
inline constexpr int Tower2FloorToo = 86;    // without a "go"
inline constexpr int TreasureRaidFights = 84;

// ---- Heroes. With One: of the hero whom the task names
inline constexpr int HeroesOfRarity = 5;
inline constexpr int TavernGifts = 6;    // recruits, too. Each task is listed, and not only the next
inline constexpr int HighestHeroLevel = 8;
inline constexpr int Recruits = 12;
inline constexpr int HeroesHeld = 14;
inline constexpr int HeroesOfStar = 51;
inline constexpr int HeroesAwakened = 58;
inline constexpr int HeroesLinedUp = 61;
inline constexpr int HeroLevelUps = 78;
inline constexpr int HeroStarUps = 79;
inline constexpr int HeroesOfLevel = 87;
inline constexpr int HandbookHeroes = 88;
inline constexpr int OneHeroOfLevel = 90;
inline constexpr int OneHeroOfStar = 91;
inline constexpr int OneHeroAwakened = 92;
inline constexpr int OneHeroUncounted = 93;
inline constexpr int HeroesLoved = 104;
inline constexpr int TowersOfStep = 18;    // of the drill ground
inline constexpr int TowerLevelUps = 19;

// ---- Items
inline constexpr int HighestEquipLevel = 9;
inline constexpr int ItemsSold = 11;
inline constexpr int EquipLevelUps = 29;
inline constexpr int MallPurchases = 37;
inline constexpr int EquipBoxesOpened = 38;
inline constexpr int EquipsOfLevel = 50;
inline constexpr int EquipsOfStar = 52;
inline constexpr int EquipsOfQuality = 60;
inline constexpr int SuitPieces = 63;
inline constexpr int RunesOfGrade = 75;
inline constexpr int ArtifactLevel = 77;
inline constexpr int GiftsOpened = 81;
inline constexpr int SecretPathSearches = 106;
inline constexpr int TreasuresOfQuality = 109;
inline constexpr int TreasuresOfLevel = 110;
inline constexpr int TreasureLevelUps = 111;

// ---- Divine weapons. A kind is how they are bound to heroes; UpTo: also of the lower ones
inline constexpr int WeaponBoxesOpened = 85;
inline constexpr int OneWeaponOfLevel = 94;
inline constexpr int WeaponsOfKind = 98;
inline constexpr int WeaponsUpToKind = 99;
inline constexpr int WeaponsOfKindOfLevel = 100;
inline constexpr int WeaponsUpToKindOfLevel = 101;
inline constexpr int WeaponSteps = 102;    // of any growth
inline constexpr int OneWeaponAwakened = 116;
inline constexpr int WeaponsOfKindAwakened = 117;
inline constexpr int WeaponsUpToKindAwakened = 118;

}    // namespace TaskType
