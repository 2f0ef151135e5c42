#include "Classes/public/Equip.h"

int Equip::getAttack() const { return int(getAttr().attack); }
int Equip::getArmor() const { return int(getAttr().armor); }
int Equip::getSpeed() const { return int(getAttr().speed); }
int Equip::getHp() const { return int(getAttr().hp); }

int Jewel::getAttack() const { return int(getAttr().attack); }
int Jewel::getArmor() const { return int(getAttr().armor); }
int Jewel::getSpeed() const { return int(getAttr().speed); }
int Jewel::getHp() const { return int(getAttr().hp); }
