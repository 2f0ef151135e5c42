#include "Classes/public/ShenBing.h"

int ShenBing::getAttack() const { return int(getAttr().attack); }
int ShenBing::getArmor() const { return int(getAttr().armor); }
int ShenBing::getSpeed() const { return int(getAttr().speed); }
int ShenBing::getHp() const { return int(getAttr().hp); }
