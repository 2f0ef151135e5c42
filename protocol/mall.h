// The mall, VIP gifts, cards and payments. A recharge kind is a CHONGZHI_TYPE.
#pragma once

#include "protocol/reward.h"

namespace protocol {

// Ups and downs are ids of goods.
struct RoleShangcheng {
    std::map<int32_t, uint8_t> bought;    // today, by item
    std::vector<int32_t> ups, downs;
    RECORD
};

struct STRUCT_NCS_ROLE_UPDOWN_DATA { std::vector<int32_t> ups, downs; MESSAGE(5000433) };

struct STRUCT_NC_MALL_BUY_ITEM { int32_t mallItemId{}, count{}; bool quiet{}; MESSAGE(7000000) };

struct STRUCT_NS_MALL_BUY_ITEM_RES {
    int32_t mallItemId{}, count{};
    bool success{};
    int32_t boughtToday{};
    bool quiet{};
    MESSAGE(7000000)
};

struct STRUCT_NS_ROLE_CLEAR_MALL_DATA { RECORD };

// The free and the paid gift of the day.
struct STRUCT_NC_ROLE_VIP_DAY_GIFT_GET {
    int32_t gift{};    // 0 free, 1 paid
    MESSAGE(5000098)
};

struct STRUCT_NS_ROLE_VIP_DAY_GIFT_UPDATE { bool paidTaken{}, freeTaken{}; MESSAGE(5000098) };
struct STRUCT_NCS_ROLE_VIPUP { int32_t oldLevel{}, newLevel{}; std::vector<RewardItem> rewards; MESSAGE(5000490) };

struct STRUCT_NS_ROLE_MONTH_CARD_DATA { int32_t offerTime{}; bool bought{}; MESSAGE(5000530) };
struct STRUCT_NS_ROLE_LIFE_CARD_DATA { int32_t offerTime{}; bool bought{}; MESSAGE(5000531) };

// The super month card was bought.
struct STRUCT_NCS_ROLE_CHARGE_MONTH { MESSAGE(5000441) };

struct STRUCT_NCS_ROLE_PREPARE_PAY_REQUEST { int32_t kind{}; MESSAGE(5000106) };
struct STRUCT_NCS_ROLE_PREPARE_PAY_RESPONSE { bool success{}; MESSAGE(5000106) };
struct STRUCT_NC_ROLE_CANCEL_PAY { int32_t kind{}; MESSAGE(5000107) };
struct STRUCT_NCS_ROLE_PAY_MONEY_REQUEST { std::string value1, value2, value3, value4; int32_t value5{}; RECORD };
struct STRUCT_NCS_ROLE_PAY_MONEY_RESPONSE { bool success{}; int32_t value1{}; MESSAGE(5000087) };

struct STRUCT_NS_ROLE_CHANNEL11_PAY_MONEY {
    bool success{};
    std::string value1;
    int32_t value2{};
    std::string value3;
    MESSAGE(5000428)
};

struct STRUCT_NCS_ROLE_TEST_ADD_CHONGZHI { int32_t value1{}, value2{}; RECORD };

}        // namespace protocol
