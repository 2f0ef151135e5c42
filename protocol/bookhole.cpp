/*
 * Gives the book holes their field order; secretCount goes last, through since.
 */
#include "protocol/bookhole.h"

#include "protocol/Catalogue.h"

WALK(Hole) { w(id, level, open, filled, bookUuid); }
WALK(HoleGroup) { w(holes); }
WALK(HoleDBBlob) { w(jade, luck, jadeSpent, groups, lightId, lightPos); w.since(66, secretCount); }
