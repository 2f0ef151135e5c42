// The secret path, where the player searches for treasures and meets events and a merchant.
#pragma once

#include "protocol/reward.h"

namespace protocol {

struct STRUCT_NC_ROLE_BAOWU_MIDAO_ASK_DATA { MESSAGE(5000189) };

// Nests whole in the answers 5000190 to 5000192, so a success there brings the new state without
// another request.
struct STRUCT_NS_ROLE_BAOWU_MIDAO_ASK_DATA {
    int32_t points{};                 // 0 to 10
    int32_t searchesLeft{}, merchantSecondsLeft{};
    std::map<int32_t, bool> boxes;    // those taken: 5 and 10
    // The default has to be -1: with 0 the walk would take itemId and count as present.
    int32_t event{-1};                // -1 none, 0 box, 1 find, 2 secret room, 3 immortal, 4 merchant
    int32_t itemId{}, count{};
    bool merchantAppeared{};
    MESSAGE(5000189)
};

struct STRUCT_NC_ROLE_BAOWU_MIDAO_SOUSUO { MESSAGE(5000190) };

struct STRUCT_NS_ROLE_BAOWU_MIDAO_SOUSUO {
    int32_t result{};
    // Filled when result is 0; otherwise it is a default state without an event and mustn't
    // replace the one already held.
    STRUCT_NS_ROLE_BAOWU_MIDAO_ASK_DATA state;
    int32_t value1{};
    MESSAGE(5000190)
};

struct STRUCT_NC_ROLE_BAOWU_MIDAO_TAKE_SHIJIAN { MESSAGE(5000191) };

struct STRUCT_NS_ROLE_BAOWU_MIDAO_TAKE_SHIJIAN {
    // value1 stays at -1 on failure, since the walk leaves it out then.
    int32_t result{}, value1{-1};
    STRUCT_NS_ROLE_BAOWU_MIDAO_ASK_DATA state;
    MESSAGE(5000191)
};

struct STRUCT_NC_ROLE_BAOWU_MIDAO_TAKE_BOX { int32_t box{}; MESSAGE(5000192) };

struct STRUCT_NS_ROLE_BAOWU_MIDAO_TAKE_BOX {
    int32_t value1{}, result{};
    std::vector<RewardItem> rewards;
    STRUCT_NS_ROLE_BAOWU_MIDAO_ASK_DATA state;
    MESSAGE(5000192)
};

struct CSDuoBaoShopData { int32_t id{}, discount{}; bool bought{}; RECORD FIXED(9) };

struct STRUCT_NC_ROLE_BAOWU_MIDAO_SHOP_ASK { MESSAGE(5000193) };
struct STRUCT_NS_ROLE_BAOWU_MIDAO_SHOP_ASK { std::vector<CSDuoBaoShopData> goods; MESSAGE(5000193) };
// Goods also have an id of their own; slot and id aren't interchangeable.
struct STRUCT_NC_ROLE_BAOWU_MIDAO_SHOP_BUY { int32_t slot{}; MESSAGE(5000194) };

struct STRUCT_NS_ROLE_BAOWU_MIDAO_SHOP_BUY {
    int32_t value1{}, result{};
    // The goods answer as a field: a purchase brings the list anew along with the reward, without
    // another 5000193.
    STRUCT_NS_ROLE_BAOWU_MIDAO_SHOP_ASK shop;
    RewardItem reward;
    MESSAGE(5000194)
};

// event starts at -1, as in the state above, where 0 already means a box.
struct CSDuoBaoLogData { int32_t itemId{-1}, count{-1}, event{-1}, time{}; RECORD FIXED(16) };

struct STURCT_NC_ROLE_BAOWU_MIDAO_LOG_ASK { MESSAGE(5000195) };
struct STURCT_NS_ROLE_BAOWU_MIDAO_LOG_ASK { std::vector<CSDuoBaoLogData> log; MESSAGE(5000195) };

}        // namespace protocol
