#include "Classes/public/Hero.h"

#include "Classes/public/PVPFightAttr.h"

int Hero::getAttack() const { return getPvpFightAttr().getAttack(); }
int Hero::getArmor() const { return getPvpFightAttr().getArmor(); }
int Hero::getSpeed() const { return int(getPvpFightAttr().getSpeed()); }
int Hero::getHp() const { return int(getPvpFightAttr().m_maxHp); }

bool Hero::inLineup() const { return info.fightPos != 0; }
bool Hero::inRelation() const { return info.relationSlot > 0; }
