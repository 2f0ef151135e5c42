/*
 * Sets the order in which a walker visits the fields of the mansion and patrol messages. What
 * follows a result or a patrol state depends on its value, so that field is visited first.
 */
#include "protocol/mansion.h"

#include "protocol/Catalogue.h"

WALK(STRUCT_NS_ROLE_ZHUGONGFU_DATA) { w(level); }
WALK(STRUCT_NCS_ROLE_ZHUGONGFU_UPLEVEL) {}
WALK(STRUCT_NCS_ROLE_ZHUGONGFU_UPLEVEL_RESPONSE) { w(result); if (result == 0) w(level); }
WALK(STRUCT_NCS_ROLE_ZHUGONGFU_UNLOCK) {}
WALK(STRUCT_NCS_ROLE_ZHUGONGFU_UNLOCK_RESPONSE) { w(result); if (result == 0) w(level); }

WALK(STRUCT_NS_ROLE_PARTROL_DATA) {
    w(patrolsLeft, patrolsDone, state);
    // State 1 brings the kind and the time left, state 2 the find and its rewards, any other state
    // nothing more. Fields of the other states are not reset.
    if (state == 1) w(kind, secondsLeft);
    else if (state == 2) w(dropId, boxKind, rewards);
}

WALK(STRUCT_NCS_ROLE_PARTROL_START) { w(kind); }
// The patrol brings its own branch on state along.
WALK(STRUCT_NCS_ROLE_PARTROL_START_RESPONSE) { w(result); if (result == 0) w(patrol); }
WALK(STRUCT_NCS_ROLE_PARTROL_OPEN_BOX) {}
WALK(STRUCT_NS_ROLE_PARTROL_OPEN_BOX_RESPONSE) { w(result); }
WALK(PatrolData) { w(value1, rewards, value2, value3); }
WALK(PatrolBlob) { w(patrol, value1, value2, value3); }

#include "protocol/mansion.ids"
