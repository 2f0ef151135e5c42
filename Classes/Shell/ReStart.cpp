/*
 * Connects the RestartClick button to a method that ends the program.
 */
#include "Classes/Shell/ReStart.h"

#include "stage/Director.h"

SCREEN(ReStart)

void ReStart::describe(Spec& s) { s.click("RestartClick", &Self::RestartClick).modal(-1000); }
void ReStart::RestartClick() { stage::director().end(); }
