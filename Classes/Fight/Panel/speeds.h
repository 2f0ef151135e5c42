// The four speeds of a battle, from 0, and who may choose them.
#pragma once

inline constexpr int speedCount = 4;
float timeScaleOf(int speed);

bool isSpeedOpen(int speed);    // its button shows, and but for the first it can be chosen
int rememberedSpeed();          // of this role; it holds also when it is no longer open
void rememberSpeed(int speed);
