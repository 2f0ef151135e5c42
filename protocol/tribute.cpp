/*
 * Sets the field order of the tribute messages; the info pairs each good with its count.
 */
#include "protocol/tribute.h"

#include "protocol/Catalogue.h"

WALK(STRUCT_NCS_CHAOGONG_JINGONG) { w(times, good1, good2); }
WALK(STRUCT_NCS_CHAOGONG_REFRESH_GONGPIN) {}
WALK(STRUCT_NCS_CHAOGONG_INFO) { w(times, good1, count1, good2, count2, refreshes, reward); }
WALK(STRUCT_NS_CHAOGONG_JINGONG_SUCCESS) {}

#include "protocol/tribute.ids"
