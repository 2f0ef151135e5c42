// Later growth of heroes: fly-up with its skills, ascension with its training, and variants.
#pragma once

#include "protocol/record.h"

namespace protocol {

struct STRUCT_NC_ROLE_HERO_FLYUP_STAR_UPGRADE { int64_t heroUuid{}; MESSAGE(5000571) };
struct STRUCT_NS_ROLE_HERO_FLYUP_STAR_UPGRADE_RESULT { int64_t heroUuid{}; int32_t result{}; MESSAGE(5000571) };

struct STRUCT_NC_ROLE_HERO_FLYUP_CLASS_UPGRADE {
    int64_t heroUuid{};
    std::map<int64_t, int32_t> materials;    // counts by uuid
    MESSAGE(5000572)
};

struct STRUCT_NS_ROLE_HERO_FLYUP_CLASS_UPGRADE_RESULT { int64_t heroUuid{}; int32_t result{}; MESSAGE(5000572) };

// Both are answered by the same.
struct STRUCT_NCS_ROLE_HERO_FLYUP_SKILL_UP { int64_t heroUuid{}, skillUuid{}; int32_t slot{}; MESSAGE(5000573) };
struct STRUCT_NCS_ROLE_HERO_FLYUP_SKILL_DOWN { int64_t heroUuid{}; int32_t slot{}; MESSAGE(5000574) };

// What training added to a hero.
struct Sitem_special {
    int64_t heroUuid{};
    int32_t attack{}, armor{}, hp{};
    int32_t speed{};    // in hundredths
    RECORD FIXED(24)
};

struct STRUCT_NS_ROLE_HERO_FEISHENG_DATA {
    std::map<int64_t, Sitem_special> heroes;    // by uuid
    MESSAGE(5000309)
};

struct STRUCT_NCS_ROLE_HERO_FEISHENG { int64_t heroUuid{}; std::vector<int64_t> materials; RECORD };
struct STRUCT_NCS_ROLE_HERO_FEISHENG_RESPONSE { int32_t result{}; MESSAGE(5000310) };

struct STRUCT_NCS_ROLE_HERO_FEISHENG_XIULIAN {
    int64_t heroUuid{};
    int32_t mode{};    // 1 or 2
    MESSAGE(5000311)
};

struct STRUCT_NCS_ROLE_HERO_FEISHENG_XIULIAN_RESPONSE {
    int32_t result{};
    Sitem_special training;    // not saved yet
    MESSAGE(5000311)
};

struct STRUCT_NCS_ROLE_HERO_FEISHENG_XIULIAN_SAVE { int64_t heroUuid{}; MESSAGE(5000312) };

struct STRUCT_NCS_ROLE_HERO_FEISHENG_XIULIAN_SAVE_RESPONSE {
    int32_t result{};
    std::map<int64_t, Sitem_special> heroes;    // all of them, by uuid
    MESSAGE(5000312)
};

struct STRUCT_NC_ROLE_HERO_FEISHENG_XIULIAN_DROP { MESSAGE(5000592) };    // the last one, unsaved

struct STRUCT_NCS_USE_QIANZHI_ITEM { int32_t itemId{}; MESSAGE(5000396) };

struct STRUCT_NSC_USE_QIANZHI_ITEM {
    int32_t variantId{};    // below 1: none was gained
    MESSAGE(5000396)
};

struct STRUCT_NCS_ROLE_QIANZHI_HERO_ZHUHUN { int32_t variantId{}; MESSAGE(5000432) };

struct STRUCT_NCS_ROLE_QIANZHI_HERO_ZHUHUN_RTN {
    int32_t value1{};
    int32_t level{};    // as before: it failed
    MESSAGE(5000432)
};

}        // namespace protocol
