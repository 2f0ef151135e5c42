// What the screens of gems share.
#pragma once

#include "Classes/Core/role/RoleState.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/GemRules.h"

class Equip;
struct GemTableData;

// The hole that the player has chosen last: the dialogs work on it.
struct GemAssist {
    int64_t equip = 0;
    int hole = -1;

    Gem* getGemByEquipAndHolepos() const;    // null: none is chosen, or it is empty
};

Gem* gemOf(int64_t uuid);    // null when the bag doesn't hold it
Gem* gemIn(const Equip&, int hole);
int getGemCountByTemplate(const GemTableData&);    // in the bag

// Those of the bag: the highest levels first, and of one level the lower ids.
std::vector<Gem*> freeGems();

// ---- Words and pictures
std::string gemKindName(int kind);    // of a gem or a hole; empty for any other number
void showGemName(Label&, const GemTableData&);

// A gem in picture and words: a member of the screen whose layout has these names.
class GemFace {
public:
    explicit GemFace(ScreenCore& screen) : screen_(screen) {}
    void show(const GemTableData&);

private:
    ScreenCore& screen_;
    Bound<Sprite> icon_{screen_, "gemStoneIcon"};
    Bound<Label> name_{screen_, "GemName"}, attribute_{screen_, "GemAttributeName"}, value_{screen_, "GemAttributeNum"};
};
std::string gemValueText(const GemTableData&);
