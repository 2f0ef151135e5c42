// The file of a battlefield: its picture, roads, tower slots and granary, and the waves of every gate that is fought on it.
//
//     <Gate>
//       <Background>Battlefield/1.png</Background>
//       <PathInfo><Path id="1"><Point x="0" y="200"/>...</Path></PathInfo>
//       <GateLvInfo><GateLv id="1"><TimeLine time="2" type="1" enemyid="1" pathid="1"/>...</GateLv></GateLvInfo>
//       <TowerInfo><Tower id="1" x="220" y="300" dir="0"/>...</TowerInfo>
//       <GuidepostInfo><Guidepost x="40" y="-136" dir="0"/></GuidepostInfo>
//       <BarnInfo x="320" y="900" num="10"/>
//     </Gate>
//
// <Gate like="config/gates/hulao.xml"> has waves of its own, on the battlefield of that file.
//
// Places are kept as the file has them: in pixels of the picture, y down. Only guideposts count from 800 above its foot.
#pragma once

#include "stage/Geometry.h"

#include <map>
#include <optional>
#include <string>
#include <vector>

namespace tinyxml2 {
class XMLElement;
}

struct GateFile {
    struct Release {
        float time = 0;    // seconds after the start
        int enemyId = 0, pathId = 0;
    };
    struct Spot {
        stage::Point at;
        int dir = 0;    // a slot's hero looks to the right from 1 on; a guidepost points right, up, left or down
    };
    struct Barn {
        stage::Point at;
        int grain = 0;
    };

    std::optional<std::string> background;
    std::optional<std::map<int, std::vector<stage::Point>>> paths;
    std::optional<std::map<int, std::vector<Release>>> levels;    // each in the order of the file
    std::optional<std::map<int, Spot>> slots;
    std::vector<Spot> guideposts;
    std::optional<Barn> barn;

    // What is missing stays unset: not every battle needs all of it.
    static GateFile read(const std::string& name);    // enciphered, from the package
    static GateFile parse(const tinyxml2::XMLElement* root);

    const std::vector<Release>* releases(int level) const;    // null when the file has no such gate
};

float lastReleaseTime(const std::vector<GateFile::Release>&);

// For other files in this format.
std::vector<const tinyxml2::XMLElement*> childrenOf(const tinyxml2::XMLElement* parent, const char* name);    // none of null
stage::Point pointOf(const tinyxml2::XMLElement&);
std::vector<stage::Point> pathOf(const tinyxml2::XMLElement&);    // its points
