// What game and server agree on about the guilds' war for cities. CityFightAssist has its other rules.
#pragma once

#include <cstdint>

namespace citywar {

// A day's war. From March to Reckoning is one round of its battles; they repeat.
enum Phase : int32_t {
    NoWar,
    Declare,         // on any city
    DeclareGreat,    // only on those of the third level
    Declared,
    Build,
    SignUp,
    LineUp,
    Orders,    // each troop chooses where to go
    Moves,
    FirstMarch,
    RoadFights,
    SecondMarch,
    Sieges,
    Reckoning,
    Over,
};
inline constexpr bool isBattle(int phase) { return phase >= Orders && phase <= Reckoning; }
inline constexpr bool isRunning(int phase) { return phase != NoWar && phase != Over; }

// Up to the funds they are the guild's, all others the player's own.
enum Resource : int32_t {
    GuildWood = 1,
    GuildIron,
    GuildStone,
    Funds = 5,    // for declarations
    Wood = 100,
    Iron,
    Stone,
    Fodder,
    CarriedFodder,    // by his troop
    RankExperience = 107,
};
inline constexpr int32_t allResources[] = {GuildWood, GuildIron, GuildStone, Funds,         Wood,
                                           Iron,      Stone,     Fodder,     CarriedFodder, RankExperience};
inline constexpr bool isOfGuild(int32_t resource) { return resource <= Funds; }

enum Owner : int32_t { Nobody, OwnGuild, OtherGuild };

// Why something can't be done: ids of ErrorCodeTableData.
enum Refusal : int32_t {
    DeclaredElsewhere = 230,
    FundsTooLow = 233,
    BidTooLow = 234,
    NoWarNow = 248,
    NoOfficer = 249,
    NotDeclared = 250,
    OnlyOfficersEnter = 255,
    BelowMinimum = 259,
    NoMoreFunds = 262,
    BidsHaveRisen = 263,
    GuildTooLow = 266,
    NoGuild = 738006,
    NotNow = 746001,
    OwnCity = 746002,
    TooManyCities = 746003,
    NotYourFight = 746004,
    NoChallengesLeft = 746005,
    BanditsGone = 746006,
    NobodyThere = 746007,
    NotOpenYet = 746008,
};

inline constexpr int bidStep = 1000, mostCities = 8, greatCity = 3, challengesADay = 5;
inline constexpr int siegeCoin = 2000000;    // an item

}    // namespace citywar
