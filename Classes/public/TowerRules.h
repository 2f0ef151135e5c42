// Rules about towers that battles and screens share.
#pragma once

// The seconds between two attacks of a hero whose job has this speed.
inline float getCDIntervalSecond(float speed) { return 1000 / (speed + 100); }
