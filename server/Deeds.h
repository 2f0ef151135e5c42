// What players do that tasks and events may count. A feature reports its own by did(), in Hooks.h. Deeds are never stored.
#pragma once

namespace server {

// Behind each stands its subject, where it has one.
enum class Deed : int {
    // ---- The player
    LoginDay,      // the first login of a day, or a midnight online
    Spend,         // a role value, by pay()
    UseItem,       // the item, by pay()
    OpenGift,      // the item
    Sell,          // the item
    Compose,       // the item that is made
    FinishTask,    // the task
    SignIn,
    Share,

    // ---- Heroes
    Recruit,      // the kind of draw
    HeroLevel,    // the hero, here and in the next five
    HeroStar,
    HeroAwaken,
    HeroBreakThrough,
    HeroFlyUp,
    HeroTrain,
    HeroLove,       // the hero
    HeroVariant,    // the new form of a hero
    TowerStrengthen,
    SkillStar,
    PetLevel,
    PetTrain,

    // ---- Items
    EquipStrengthen,    // the item, here and in all of this group
    EquipWear,          // without a subject
    EquipStar,
    EquipRefine,
    EquipForge,
    OpenEquipBox,
    OpenWeaponBox,
    WeaponGrow,
    TreasureStrengthen,
    TreasureForge,
    MountFeed,
    RuneCompose,
    GemCompose,
    ArtifactLevel,
    SecretPathSearch,    // without a subject

    // ---- Shops
    Buy,         // the row of the mall
    Exchange,    // the shop
    Recharge,    // the kind; the count is the money

    // ---- The estate and friends
    Levy,    // its kind
    Explore,
    Patrol,
    Mine,
    RaidGrave,
    DrawBook,
    Chat,    // the channel
    AddFriend,
    SendFlowers,

    // ---- The guild
    GuildJoin,
    GuildDonate,
    GuildWorship,
    GuildBeastOffer,
    GuildBeastFight,
    GuildCampaignFight,
    GuildWarFight,
    TreasureMapJoin,

    // ---- Against the game
    GateWon,         // the gate's code; sweeps count too
    EliteGateWon,    // the same
    BattleTrain,     // the levels that a won gate brings to the heroes; without a subject
    OpenStarBox,     // the campaign
    DungeonWon,      // the same
    TrialWon,
    CityFightWon,
    HeroStoryFight,
    WorldBossFight,
    DemonGodFight,
    CollectIdleReward,

    // ---- Against players
    ArenaFight,
    ArenaWon,
    ContestFight,
    ContestWon,
    LadderFight,
    LadderWon,
    TowerClimbFight,
    TreasureRaidFight,
    CrossServerFight,
    MeleeFight,
};

}    // namespace server
