// The handbook of famous heroes, who are fed with love items, and the comments on each hero.
#pragma once

#include "protocol/reward.h"
#include "protocol/reward.h"

namespace protocol {

struct STRUCT_NCS_ROLE_HEROTUJIAN_DATA {
    std::map<int32_t, int32_t> lovePoints;    // by hero id
    MESSAGE(5000511)
};

struct STRUCT_NCS_ROLE_HEROTUJIAN_OPEN { int32_t heroId{}; MESSAGE(5000508) };
struct STRUCT_NCS_ROLE_HEROTUJIAN_OPEN_RTN { int32_t heroId{}, result{}; std::vector<RewardItem> rewards; MESSAGE(5000508) };
struct STRUCT_NCS_ROLE_HEROTUJIAN_USEITEM { int32_t heroId{}, itemId{}, count{}; MESSAGE(5000509) };

struct STRUCT_NCS_ROLE_HEROTUJIAN_USEITEM_RTN {
    int32_t result{}, heroId{};
    int32_t lovePoints{};    // gained
    MESSAGE(5000509)
};

struct STRUCT_NCS_ROLE_HEROTUJIAN_GETGIFT_RTN {
    int32_t heroId{}, titleStage{};
    std::vector<RewardItem> rewards;
    MESSAGE(5000510)
};

struct STRUCT_NSC_HERO_COMMENT_ONE {
    int64_t commentUuid{};
    int32_t likes{};
    std::string name, text;
    int32_t time{};
    bool liked{};    // by the player
    RECORD
};

struct STRUCT_NCS_HERO_COMMENT_HERO { int32_t heroId{}; MESSAGE(5000399) };

struct STRUCT_NSC_HERO_COMMENT_INFO {
    int32_t heroId{}, commentCount{}, likes{}, ownComments{};
    bool liked{};
    std::vector<STRUCT_NSC_HERO_COMMENT_ONE> comments;
    MESSAGE(5000399)
};

struct STRUCT_NCS_HERO_COMMENT_NEW { int32_t heroId{}; std::string text; MESSAGE(5000402) };
struct STRUCT_NSC_HERO_COMMENT_NEW { int32_t value1{}; STRUCT_NSC_HERO_COMMENT_ONE comment; MESSAGE(5000402) };
struct STRUCT_NCS_HERO_COMMENT_ZAN_HERO { int32_t heroId{}; MESSAGE(5000401) };

struct STRUCT_NSC_HERO_COMMENT_RTN_CODE {
    int32_t value1{};
    int32_t result{};    // 6: the like for a hero is counted; all else refuses it, or a comment
    MESSAGE(5000403)
};

struct STRUCT_NCS_HERO_COMMENT_ZAN_COMMENT { int32_t heroId{}; int64_t commentUuid{}; MESSAGE(5000400) };

struct STRUCT_NSC_HERO_COMMENT_ZAN_COMMENT {
    int32_t heroId{};
    int64_t commentUuid{};
    int32_t result{};    // 9: counted
    MESSAGE(5000400)
};

struct STRUCT_NS_HERO_COMMENT_DELETE { int32_t heroId{}; int64_t commentUuid{}; MESSAGE(5000404) };

}        // namespace protocol
