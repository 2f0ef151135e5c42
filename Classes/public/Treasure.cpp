#include "Classes/public/Treasure.h"

int Treasure::getAttack() const { return int(getAttr().attack); }
int Treasure::getArmor() const { return int(getAttr().armor); }
int Treasure::getSpeed() const { return int(getAttr().speed); }
int Treasure::getHp() const { return int(getAttr().hp); }
