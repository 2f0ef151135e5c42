// Friends, the friends who work for the player, and the logs and gifts of visits.
#pragma once

#include "protocol/reward.h"

namespace protocol {

// The common entry for a person: friends, recommended people, search results and a newly added
// friend are all sent in this form, so a change here reaches each of those messages.
struct CSFriendRoleBase {
    int32_t roleId{}, level{}, power{};
    std::string name;
    int32_t headId{}, headFrameId{};
    bool online{};
    std::string value1;
    bool visiting{};
    int32_t titleId{};
    RECORD
};

struct STRUCT_NC_FRIEND_GET_FRIENDS { MESSAGE(11000006) };

struct STRUCT_NS_FRIEND_GET_FRIENDS {
    std::vector<CSFriendRoleBase> friends, recommended;
    std::vector<int32_t> friendIds;
    MESSAGE(11000006)
};

struct STRUCT_NC_FRIEND_FIND_FRIEND { std::string name; MESSAGE(11000007) };
// The search gives back a list, so none or several people may be found.
struct STRUCT_NS_FRIEND_FIND_FRIEND { std::vector<CSFriendRoleBase> found; MESSAGE(11000007) };
struct STRUCT_NC_FRIEND_ADD_FRIEDN { int32_t roleId{}; MESSAGE(11000004) };

// friendAdded has a meaning only with result 0; after a failure a fresh object has role id 0
// there.
struct STRUCT_NS_FRIEND_ADD_FRIEDN {
    int32_t result{};
    CSFriendRoleBase friendAdded;
    std::vector<CSFriendRoleBase> recommended;
    MESSAGE(11000004)
};

struct STRUCT_NC_FRIEND_DEL_FRIEND { int32_t roleId{}; MESSAGE(11000005) };
struct STRUCT_NS_FRIEND_DEL_FRIEND { int32_t result{}, roleId{}; std::vector<CSFriendRoleBase> recommended; MESSAGE(11000005) };

struct CSFriendWorker {
    int32_t value1{};
    int32_t startTime{};    // 0: not at work
    int32_t dropItemId{}, dropCount{};
    // Four 32-bit fields give the 16 of FIXED(16), which has to follow any change to them.
    RECORD FIXED(16)
};

// A farm where the player's workers can go: a friend's, or that of the system's worker, whose role id is 1.
struct CSFriendRoleWorkData {
    int32_t roleId{}, level{};
    std::string name;
    int32_t headId{}, headFrameId{}, freePlaces{}, titleId{};
    RECORD
};

struct STRUCT_NC_FRIEND_ASK_WORK { MESSAGE(11000008) };

// The whole state of the work. It is also part of three other answers, those to using a worker and
// to taking one gift or all of them, so a field added here lengthens four messages.
struct STRUCT_NS_FRIEND_ASK_WORK {
    // With the farm's role id as the key, the map holds at most one of the player's workers for
    // each farm.
    std::map<int32_t, CSFriendWorker> workers;    // those away, by the farm's role id
    std::map<int32_t, CSFriendRoleWorkData> farms;
    std::vector<CSFriendRoleBase> recommended;
    int32_t workUsesToday{};
    MESSAGE(11000008)
};

struct STRUCT_NC_FRIEND_USE_WORKER { int32_t roleId{}; MESSAGE(11000009) };
struct STRUCT_NS_FRIEND_USE_WORKER { int32_t result{}; STRUCT_NS_FRIEND_ASK_WORK work; MESSAGE(11000009) };

// One request with two possible answers: a farm's role id asks for the gift of that farm, 0 for
// all gifts, which cannot clash with the system's farm, since that has 1. The struct has no number
// of its own, while the answers have 11000010 and 11000012.
struct STURCT_NC_FRIEND_TAKE_WORK_GIFT {
    int32_t roleId{};    // 0 when all gifts are taken
    RECORD
};

struct STURCT_NS_FRIEND_TAKE_WORK_GIFT {
    int32_t result{}, silver{};
    STRUCT_NS_FRIEND_ASK_WORK work;
    RewardItem reward;
    int32_t itemId{};    // 0 or less: none
    MESSAGE(11000010)
};

// Rewards and item ids are two lists of their own, and nothing here ties their lengths together,
// so one index must not be used for both without a check.
struct STURCT_NS_FRIEND_TAKE_ALL_WORK_GIFT {
    int32_t result{}, silver{};
    STRUCT_NS_FRIEND_ASK_WORK work;
    std::vector<RewardItem> rewards;
    std::vector<int32_t> itemIds;
    MESSAGE(11000012)
};

// kind is a bool, so it can tell just two sorts of entry apart.
struct WorkLogProtocol { bool kind{}; std::string name; int32_t gold{}, time{}, diamonds{}, itemId{}, itemCount{}; RECORD };
struct STRUCT_NC_FRIEND_ASK_WORK_LOG { MESSAGE(11000011) };
struct STRUCT_NS_FRIEND_ASK_WORK_LOG { std::vector<WorkLogProtocol> logs; MESSAGE(11000011) };

struct CSVisitLog {
    bool kind{};    // true: the player went there
    std::string name;
    int32_t time{}, roleId{};
    RECORD
};

struct STRUCT_NCS_FRIEND_ASK_VISIT_LOG { MESSAGE(11000013) };
struct STRUCT_NCS_FRIEND_ASK_VISIT_LOG_RTN { std::vector<CSVisitLog> logs; MESSAGE(11000013) };

// Red signs, set by the server and cleared by the client.
struct STRUCT_NCS_FRIEND_SEND_REDSIGN { bool flowerLogSign{}, visitLogSign{}; MESSAGE(11000014) };
// The sign for the work log has a message of its own, so it can change without the other two being
// sent.
struct STRUCT_NCS_FRIEND_VISIT_REWARD_LOG_REDSIGN { bool workLogSign{}; MESSAGE(11000017) };

// Bubbles that visiting friends leave. The kind of reward is 2 for coins and 6 for diamonds.
struct CSFriendVisitRewardData { int32_t entryId{}, rewardKind{}, count{}; std::string name; RECORD };
struct STRUCT_NCS_FRIEND_SEND_FRIEND_VISIT_REWARD { std::vector<CSFriendVisitRewardData> visitRewards; MESSAGE(11000016) };
struct STRUCT_NCS_FRIEND_TAKE_FRIEND_VISIT_REWARD { int32_t entryId{}, bubbleIndex{}; MESSAGE(11000015) };
struct STRUCT_NCS_FRIEND_TAKE_FRIEND_VISIT_REWARD_RTN { int32_t entryId{}, bubbleIndex{}; RewardItem reward; MESSAGE(11000015) };

// Invited friends and presents.
struct FriendsInfo { std::string name; int32_t value1{}, value2{}, value3{}; RECORD };
struct FriendsPresentInfo { std::string name1, name2; int32_t value1{}; RECORD };
// From here on friends go by name instead of role id, and apart from the bonus answer these
// structs have no message number.
struct STRUCT_NCS_ROLE_GET_FRIENDS_BONUS_REQUEST { int32_t value1{}; std::vector<std::string> names; RECORD };
struct STRUCT_NCS_ROLE_GET_FRIENDS_BONUS_RESPONSE { int32_t result{}, bonusIndex{}; MESSAGE(5000132) };
struct STRUCT_NCS_ROLE_GET_FRIENDS_PVE_INFO_REQUEST { std::vector<std::string> names; RECORD };
struct STRUCT_NCS_ROLE_GET_FRIENDS_PVE_INFO_RESPONSE { std::vector<FriendsInfo> friends; std::vector<std::string> names; RECORD };
struct STRUCT_NCS_ROLE_FRIENDS_SEND_PRESENT_REQUEST { std::vector<std::string> names; RECORD };
struct STRUCT_NCS_ROLE_FRIENDS_SEND_PRESENT_RESPONSE { int32_t value1{}; std::vector<std::string> names; RECORD };
struct STRUCT_NCS_ROLE_FRIENDS_OPEN_PRESENT_REQUEST { std::vector<std::string> names; RECORD };
struct STRUCT_NCS_ROLE_FRIENDS_OPEN_PRESENT_RESPONSE { int32_t value1{}; std::vector<std::string> names1, names2; RECORD };
struct STRUCT_NCS_ROLE_FRIENDS_INQUIRE_PRESENT_REQUEST { RECORD };
struct STRUCT_NCS_ROLE_FRIENDS_INQUIRE_PRESENT_RESPONSE { std::vector<FriendsPresentInfo> presents; RECORD };

}        // namespace protocol
