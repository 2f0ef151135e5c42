// The lucky wheel: draws with keys, and boxes for the number of draws.
#pragma once

#include "protocol/reward.h"

namespace protocol {

struct LuckyProReward {
    int32_t threshold{};                // number of draws
    int32_t dropId{};
    // Two fields of 4 bytes each make the 8. A new field has to change this number too.
    RECORD FIXED(8)
};

struct LuckyItem {
    uint8_t kind{};
    int32_t itemId{}, count{};
    int32_t mark{};                     // 1 scarce, 2 rare
    // The sum of the field widths, 1 + 4 + 4 + 4 = 13. It is not sizeof, which is usually 16
    // because of the padding after kind.
    RECORD FIXED(13)
};

struct STRUCT_NS_ACTIVITY_LUCKY_DATA_RTN {
    std::vector<LuckyProReward> boxes;
    std::vector<LuckyItem> items;
    std::vector<int32_t> achievements;
    int32_t rareAfter{}, keyItemId{};
    MESSAGE(8000196) EVENT
};

struct STRUCT_NS_ACTIVITY_LUCKY_INFO_RTN {
    int32_t draws{}, sinceRare{};
    std::vector<int32_t> takenBoxes;        // by threshold
    MESSAGE(8000197) EVENT
};

struct STRUCT_NCS_ACTIVITY_LUCKYTURNTABLE_START {
    // Starts at 1, not 0, here and in the answer, so a message that leaves it alone carries 1.
    int32_t value1{1};
    int32_t count{};                    // 1 or 10
    bool animate{};
    MESSAGE(8000198)
};

struct STRUCT_NCS_ACTIVITY_LUCKYTURNTABLE_START_RTN {
    // Starts at 0, which the walk takes for success. A refusal has to set it, or all the other
    // fields are visited as well.
    int32_t result{}, value1{1}, count{};
    bool animate{};
    int32_t sinceRare{}, bonus{};
    std::vector<int32_t> slots;
    std::vector<RewardItem> rewards;
    // The request has the number 8000198 too, so the number alone does not tell the two apart.
    MESSAGE(8000198) EVENT
};

struct STRUCT_NC_AVTIVITY_TAKE_LUCKYTURNTABLE_BOX { int32_t threshold{}; MESSAGE(8000201) };

struct STRUCT_NS_AVTIVITY_TAKE_LUCKYTURNTABLE_BOX_RESULT {
    // The threshold comes back with the answer, so the box is known without remembering the
    // request.
    int32_t result{}, threshold{};
    std::vector<RewardItem> rewards;
    MESSAGE(8000201) EVENT
};

// Shared by the logs of the wheel and of the run: a field added here changes both answers.
struct luckyrun_log {
    std::string name;
    int32_t rowId{};                    // the prize
    int32_t time{};
    RECORD
};

struct STRUCT_NCS_ACTIVITY_LUCKYTURNTABLE_LOG { MESSAGE(8000200) };
struct STRUCT_NCS_ACTIVITY_LUCKYTURNTABLE_LOG_RTN { std::vector<luckyrun_log> entries; MESSAGE(8000200) EVENT };

// Like a log entry but without the time. The broadcasts of the wheel and of the run share it.
struct STRUCT_LUCKYRUN_BROADCAST_ITEM {
    std::string name;
    int32_t rowId{};                    // the prize
    RECORD
};

struct STRUCT_NCS_ACTIVITY_LUCKYTURNTABLE_BROADCAST { RECORD };

struct STRUCT_NCS_ACTIVITY_LUCKYTURNTABLE_BROADCAST_RTN {
    std::vector<STRUCT_LUCKYRUN_BROADCAST_ITEM> entries;
    RECORD EVENT
};

// The lucky run: dice on a board, in one of three modes.
enum class LuckyRunModelType { Ordinary = 1, Deluxe, Supreme };

struct STRUCT_NCS_ACTIVITY_LUCKYRUN_START_REQUEST {
    // A plain integer holding a LuckyRunModelType, 1 to 3. The starting value 0 is none of the
    // modes.
    int32_t mode{};
    int32_t count{};                    // 1 or 10
    MESSAGE(8000144)
};

struct STRUCT_NCS_ACTIVITY_LUCKYRUN_START_RESPONSE {
    int32_t result{}, mode{}, count{}, rareProgress{}, bonus{};
    // Cell 7 in mode 2 is 207. Dividing by 100 gives the mode and the remainder the cell, as long
    // as cells stay below 100.
    std::vector<int32_t> cells;         // 100 times the mode, and the cell
    std::vector<RewardItem> rewards;
    MESSAGE(8000144) EVENT
};

struct STRUCT_NCS_ACTIVITY_LUCKYRUN_BROADCAST_REQUEST { MESSAGE(8000145) };

struct STRUCT_NCS_ACTIVITY_LUCKYRUN_BROADCAST_RESPONSE {
    std::vector<STRUCT_LUCKYRUN_BROADCAST_ITEM> entries;
    MESSAGE(8000145) EVENT
};

// Unlike the wheel's log request, this one names the activity.
struct STRUCT_NC_ACTIVITY_LUCKYRUN_LOG { int32_t activityId{}; MESSAGE(8000146) };
struct STRUCT_NS_ACTIVITY_LUCKYRUN_LOG { std::vector<luckyrun_log> entries; MESSAGE(8000146) EVENT };

}        // namespace protocol
