// Skeletons become pictures: each animation a row of frames, for what is too many or too small to need joints.
#pragma once

#include "stage/Rig.h"
#include "tools/pack/Draw.h"

// A rig with its pictures, which have `density` pixels for each of its units.
struct Actor {
    stage::Rig rig;
    std::vector<Frame> pictures;
    float density = 1;
};

// As the game would show it at that time, held by the skeleton's 0 0.
Frame shoot(const Actor&, const stage::Timeline&, float time);

struct Scene {
    std::string name;
    bool loops = false;
    float length = 0;
    std::vector<Frame> frames;
};
Scene film(const Actor&, const stage::Timeline&, float framesPerSecond, bool loops);

// STEM.plist has the animations, STEM_frames.plist their frames in STEM_frames.png. All frames have one size, with the
// skeleton's 0 0 in its middle. Their names begin with `family`, since all frames of the game share one cache.
void saveFilm(std::vector<Scene>, const std::string& family, const std::filesystem::path& stem);

// A grid of a missile that points up: a row for each direction in which it may be shot, against the clock from straight
// up, and a column for each moment of its arc.
Bitmap arrowGrid(const Frame& missile, float density, int directions, int moments);
