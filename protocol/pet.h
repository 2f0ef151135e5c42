// Pets: growth, owner, skills, training and the tasks of the collection.
#pragma once

#include "protocol/record.h"

namespace protocol {

// Pairs pet requests with answers that hold nothing but a result code. The pet is named by uuid in
// the request and is not repeated in the answer, so the caller has to remember which pet it asked
// about. Training counts and task states travel in records of their own, apart from those results.
struct STRUCT_NCS_ROLE_PET_UPLEVEL { int64_t petUuid{}; MESSAGE(5000343) };
struct STRUCT_NCS_ROLE_PET_UPLEVEL_RESULT { int32_t result{}; MESSAGE(5000343) };
struct STRUCT_NCS_ROLE_PET_EVOLVE { int64_t petUuid{}; MESSAGE(5000344) };
struct STRUCT_NCS_ROLE_PET_EVOLVE_RESULT { int32_t result{}; MESSAGE(5000344) };
struct STRUCT_NCS_ROLE_PET_ADD_ENERGY { int64_t petUuid{}; int32_t count{}; MESSAGE(5000345) };
// The request has a message number but this answer has none, unlike the pairs around it.
struct STRUCT_NCS_ROLE_PET_ADD_ENERGY_RESULT { int32_t result{}; RECORD };
struct STRUCT_NCS_ROLE_PET_MODIFY_OWNER { int64_t petUuid{}, heroUuid{}; MESSAGE(5000346) };
struct STRUCT_NCS_ROLE_PET_MODIFY_OWNER_RESULT { int32_t result{}; MESSAGE(5000346) };

struct STRUCT_NCS_ROLE_PET_SKILL_GET {
    int64_t petUuid{};
    uint32_t mode{};    // 0 or 1
    MESSAGE(5000347)
};

struct STRUCT_NCS_ROLE_PET_SKILL_GET_RESULT { int32_t result{}; MESSAGE(5000347) };
struct STRUCT_NCS_ROLE_PET_SKILL_UPLEVEL { int64_t petUuid{}; int32_t skillId{}; uint32_t index{}; MESSAGE(5000348) };
struct STRUCT_NCS_ROLE_PET_SKILL_UPLEVEL_RESULT { int32_t result{}; MESSAGE(5000348) };
struct STRUCT_NCS_ROLE_PET_SKILL_LOCK { int64_t petUuid{}; int32_t skillId{}; uint32_t index{}; MESSAGE(5000349) };
struct STRUCT_NCS_ROLE_PET_SKILL_LOCK_RESULT { int32_t result{}; MESSAGE(5000349) };
// Locking names the skill by id and index, unlocking by id alone.
struct STRUCT_NCS_ROLE_PET_SKILL_UNLOCK { int64_t petUuid{}; int32_t skillId{}; MESSAGE(5000350) };
struct STRUCT_NCS_ROLE_PET_SKILL_UNLOCK_RESULT { int32_t result{}; MESSAGE(5000350) };
struct STRUCT_NCS_ROLE_PET_SKILL_LIST { int64_t petUuid{}; RECORD };
struct STRUCT_NCS_ROLE_PET_SKILL_LIST_RESULT { int32_t result{}; RECORD };

struct STRUCT_NCS_ROLE_PET_PET_TRAIN {
    int64_t petUuid{};
    // Counted from 1, so the default 0 is no valid kind and the field has to be set before
    // sending.
    uint32_t kind{};    // 1 to 4
    MESSAGE(5000351)
};

struct STRUCT_NCS_ROLE_PET_PET_TRAIN_RESULT { int32_t result{}; MESSAGE(5000351) };

struct STRUCT_NS_ROLE_PET_PET_TRAIN_DATA {
    int32_t trainings{};    // done today
    MESSAGE(5000352)
};

struct STRUCT_NCS_ROLE_PET_TASK_DATA {
    // The map holds one state for each task id.
    std::map<int32_t, int32_t> tasks;    // states by id
    MESSAGE(5000372)
};

struct STRUCT_NCS_ROLE_PET_TASK_ACTIVATE_REQUEST { int32_t taskId{}; MESSAGE(5000373) };
struct STRUCT_NCS_ROLE_PET_TASK_ACTIVATE_RESPONSE { int32_t result{}; MESSAGE(5000373) };

}        // namespace protocol
