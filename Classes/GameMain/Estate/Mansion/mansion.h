// What the pages of the mansion have in common: its grade, its masters, and when something waits behind a tab.
#pragma once

#include "Classes/public/MansionRules.h"

#include <vector>

namespace stage {
class Node;
class Sprite;
struct Color;
}    // namespace stage
struct MasterTableData;
struct ZhuGongLevelTableData;
struct ZhuGongQualityTableData;

namespace mansion {

enum Tab : int { Foreyard, Renovation, Statues, Guards, Patrol, NoTab };

// ---- The building. Before the renovation it looks like the first level.
const ZhuGongLevelTableData* levelRow();
const ZhuGongQualityTableData* gradeOf(const ZhuGongLevelTableData*);    // null without a row
stage::Color colorOf(const ZhuGongQualityTableData&);
bool showYard(stage::Sprite&);    // behind a page; false without rows

// ---- Masters
std::vector<const MasterTableData*> listedMasters();    // new ones first, then owned ones
bool owns(int master);
bool isNew(const MasterTableData&);    // owned, but not bought, and never shown
bool wasShown(int master);
void noteShown(int master);

// ---- Red dots
bool hasNewMaster();
bool canRenovate();
bool canOpenStatue();
bool hasFreePost();    // for a guard
bool isPatrolBack();

int lastOpenStatue();    // 0: none

// ---- The pages, for the frame of the main page
stage::Node* makeForeyard();
stage::Node* makeRenovation();
stage::Node* makeStatues();
stage::Node* makeGuards();
stage::Node* makePatrol();

}    // namespace mansion
