// Everything that lies in the bag, heroes too, and what the player does with it there.
#pragma once

#include "protocol/fight.h"
#include "protocol/reward.h"

namespace protocol {

struct TreasureRefineClientData { int32_t level{}, exp{}; RECORD FIXED(8) };

struct TreasureClientData {
    int32_t buffId{}, strengthLevel{};
    std::vector<TreasureRefineClientData> refines;    // by property
    RECORD
};

struct PetSkillBlob { std::vector<SPetSkill> skills; RECORD };

struct GemHoleBlob {
    std::vector<int64_t> gems;    // uuids
    RECORD
};

// A hero's variants, and beside each its soul-forging level; a level that is missing is 0.
struct HeroQianZhiBlob { std::vector<int32_t> ids, levels; RECORD };

struct HeroFlyUpBlob {
    int32_t star{};
    int32_t flyUpClass{};              // 0: never flown up
    std::vector<int64_t> skills;       // uuids, 0 for an empty slot
    std::map<int32_t, int32_t> fed;    // hero id to count
    RECORD
};

// One entry of the bag. Most fields belong to some kinds of item only.
struct ROLE_ITEM_INFO {
    int64_t uuid{};
    int32_t itemId{};
    int64_t ownerUuid{};                      // who wears or holds it; 0: nobody
    uint8_t level{};
    int32_t count{};
    uint8_t fightPos{};                       // 1 to 8 in the line-up; 0: not in it
    int32_t exp{};
    uint8_t value1{};
    int32_t value2{};
    uint8_t value3{};
    int32_t starExp{};
    int32_t relationSlot{};                   // 1 to 14 for a supporting hero
    TreasureClientData treasure;
    int32_t value4{}, mountRankExp{}, mountAttribute{}, bookLocked{}, bookInPalace{};
    int64_t bookOrder{};
    PetSkillBlob petSkills;
    int32_t refineExp{};                      // of red equipment
    GemHoleBlob gemHoles;
    int32_t jueXingLevel{};                   // awakening; 0 stands for 1
    HeroQianZhiBlob qianZhi;
    std::vector<int64_t> runes;               // uuids, 0 for an empty slot
    int32_t heroStar{};                       // a row of the hero stars
    std::map<int32_t, int32_t> fedHeroes;     // hero id to count
    std::map<int32_t, int32_t> fedWeapons;    // weapon id to count
    HeroFlyUpBlob flyUp;
    std::map<int32_t, int32_t> value5;
    int32_t tuPoLevel{};                      // break-through
    int32_t forgingStar{}, forgingStage{};
    RECORD
};

struct ItemData { int64_t uuid{}; int32_t count{}; RECORD FIXED(12) };

struct STRUCT_NS_ROLE_SELF_SYNC_ITEM { std::vector<ROLE_ITEM_INFO> items; MESSAGE(5000585) };
struct STRUCT_NS_ROLE_ITEM_ADD { ROLE_ITEM_INFO item; MESSAGE(5000002) };
struct STRUCT_NS_ROLE_ITEM_ADD_EXT { std::vector<ROLE_ITEM_INFO> items; MESSAGE(5000197) };

struct STRUCT_NS_ROLE_ITEM_UPDATE {
    std::vector<ROLE_ITEM_INFO> items;
    bool showPower{};    // the change of fight power, whatever is on screen
    bool value1{};
    MESSAGE(5000004)
};

struct STRUCT_NS_ROLE_ITEM_DEL { std::vector<int64_t> uuids; MESSAGE(5000003) };
struct STRUCT_NS_ROLE_ITEM_NEAR_FULL { RECORD };
struct STRUCT_NS_ROLE_ITEM_FULL { RECORD };

struct STRUCT_NC_ROLE_ITEM_SELL { int64_t uuid{}; int32_t count{}; MESSAGE(5000035) };
struct STRUCT_NS_ROLE_ITEM_SELL_RESULT { bool success{}; std::vector<RewardItem> rewards; RECORD };
struct STRUCT_NCS_ROLE_ITEM_SELL_QUICK { std::vector<ItemData> items; MESSAGE(5000439) };
struct STRUCT_NCS_ROLE_ITEM_COMPOUND_QUICK { std::vector<ItemData> items; MESSAGE(5000440) };

// Equipment: put on, taken off, given stars.
struct STRUCT_NC_ROLE_ITEM_EQUIP { int64_t heroUuid{}, uuid{}; MESSAGE(5000007) };
struct STRUCT_NC_ROLE_CANCEL_EQUIP_REQUEST { int64_t uuid{}; MESSAGE(5000065) };
struct STRUCT_NC_ROLE_CANCEL_ALL_EQUIP { int64_t heroUuid{}; MESSAGE(5000484) };
struct STRUCT_NC_ROLE_CANCEL_ALL_EQUIP_RTN { int64_t heroUuid{}; int32_t result{}; MESSAGE(5000484) };

struct STRUCT_NCS_ROLE_QUICK_EQUIP_REQUEST {
    int64_t heroUuid{};
    std::vector<int64_t> equips;
    int64_t value1{};
    int64_t treasureUuid{};    // 0: none
    MESSAGE(5000066)
};

struct STRUCT_NCS_ROLE_QUICK_EQUIP_RESPONSE {
    int64_t heroUuid{};
    std::vector<int64_t> value1;
    std::vector<int64_t> equips;    // no longer new
    int64_t value2{}, value3{}, value4{}, value5{};
    MESSAGE(5000066)
};

struct STRUCT_NC_ROLE_ITEM_UP_STAR { int64_t uuid{}; std::map<int64_t, int32_t> materials; MESSAGE(5000079) };
struct STRUCT_NS_ROLE_ITEM_UP_STAR { uint8_t result{}; MESSAGE(5000079) };

}        // namespace protocol
