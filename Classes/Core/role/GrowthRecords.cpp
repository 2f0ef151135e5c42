// What the server tells about the training of heroes, and about pets beyond the bag.
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleHeroes.h"
#include "Classes/Core/role/RolePets.h"
#include "protocol/ascension.h"
#include "protocol/pet.h"

static void trainingsCame(const STRUCT_NS_ROLE_HERO_FEISHENG_DATA& r) {
    role<RoleHeroes>().flyUpSpecials = r.heroes;
    Role::self()->recaluateFightPoint();
}

static void trainingRolled(const STRUCT_NCS_ROLE_HERO_FEISHENG_XIULIAN_RESPONSE& r) {
    if (r.result == 0) role<RoleHeroes>().flyUpRoll = r.training;
}

// The screen that asked counts the fight points anew, when it has shown the gain.
static void trainingSaved(const STRUCT_NCS_ROLE_HERO_FEISHENG_XIULIAN_SAVE_RESPONSE& r) {
    role<RoleHeroes>().flyUpRoll = {};
    if (r.result == 0) role<RoleHeroes>().flyUpSpecials = r.heroes;
}

static void petTrainingsCame(const STRUCT_NS_ROLE_PET_PET_TRAIN_DATA& r) { role<RolePets>().trainingsToday = r.trainings; }

static void collectionsCame(const STRUCT_NCS_ROLE_PET_TASK_DATA& r) {
    role<RolePets>().petCollection = r.tasks;
    Role::self()->recaluateFightPoint();
}

static const ModelRows stored{trainingsCame, trainingRolled, trainingSaved, petTrainingsCame, collectionsCame};
