// What several screens of equipment show or do alike.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

class Equip;

std::string mainValueName(int attribute);    // "Attack"; empty for an unknown one
std::string propertyName(int kind);          // of the ten that refining knows
void showPromotionOf(Sprite& badge, const Equip&);
void showStars(const BoundList<Sprite>& stars, int count);
void placeBehind(Node&, const Node& left);    // in one line, with a small gap

void refreshPageBelow(const Equip*);    // when a pop-up that has changed it closes

Equip sampleOf(int itemId);       // a new one that nobody owns
void openForge(int64_t equip);    // or tells why not
bool mayForge();                  // by his level; else he reads why not
