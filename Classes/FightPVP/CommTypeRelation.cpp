/*
 * Registers the hero type chart as a screen; its behaviour is in the class declaration.
 */
#include "Classes/FightPVP/CommTypeRelation.h"

SCREEN(CommTypeRelation)
