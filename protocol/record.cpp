/*
 * Defines the walk of the empty record, which visits no field.
 */
#include "protocol/record.h"

void None::walk(wire::Walk&) {}
