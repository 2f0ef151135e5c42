// Maps seen from above, drawn from the files that the game walks on: battlefields (Classes/public/GateFile.h) and chapters.
// A file asks for its picture by naming a terrain of sample/art/maps, and may add what the game doesn't read:
//
//     <Background terrain="meadow" width="640" height="1136">Battlefield/zhuo.png</Background>
//     <Stream><Point x="0" y="900"/>...</Stream>                 water, with a bridge where a road crosses it
//     <Landmark piece="granary" x="500" y="920" room="70"/>      nothing else grows so near it
//     <Region terrain="snow" x="900" y="200" room="400"/>        another land around that point
//
// A great land comes in tiles, named "Land%d" and numbered by rows from 1: <Background columns="5" rows="2" zoom="0.5" ...>.
#pragma once

#include "tools/pack/Recipes.h"

struct MapDrawing {
    std::string name, svg;    // with {names}
};
std::vector<MapDrawing> drawMap(const std::string& xml, const Recipes&);    // nothing for a file without a terrain
