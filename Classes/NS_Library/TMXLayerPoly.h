// Polygons and lines out of an object group of a tiled map (.tmx), with y up.
#pragma once

#include "stage/Geometry.h"

#include <string>
#include <vector>

namespace NS {

class TMXLayerPoly {
public:
    struct Poly {
        std::string name;
        bool closed = false;
        std::vector<stage::Point> points;    // a closed one ends where it begins
    };

    TMXLayerPoly(const std::string& mapFile, const std::string& groupName);
    const Poly* getPolyFromName(const std::string& name) const;    // or null
    const std::vector<Poly>& polys() const { return polys_; }

private:
    std::vector<Poly> polys_;
};

}    // namespace NS
