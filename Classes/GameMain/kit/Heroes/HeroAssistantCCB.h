// The cell of a slot beside the line-up, an assistant's or a guard's, 137 x 132. Its tag is the number of the slot. A tap stores
// that in RoleHeroes::relationPos, and opens its hero's pages or the list from which he is chosen.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/GameMain/widgets/Star.h"
#include "Classes/public/ItemRef.h"

struct HeroAssistantTableData;

class HeroAssistantCCB : public Screen<HeroAssistantCCB> {
public:
    static constexpr int lastAssistantSlot = 14, lastGuardSlot = 18;

    static void describe(Spec& s) {
        s.click("iconClick", &Self::iconClick, "icon").click("formsClick", &Self::openForms, "formsBtn");
    }
    void setAssistantOpen(const HeroAssistantTableData&);    // empty, and tagged as this slot
    void setGuardPost(int slot, bool open);                  // likewise; a closed one names the mansion's level
    void initData(const Hero&);                              // he holds it
    void initChosedHeroData(const Hero&);                    // a hero of the line-up: the cell is no slot
    void offerForms() { formsBtn->setVisible(true); }        // a button to the page on which he changes his variant

private:
    void vacate(int slot, bool open);
    void showVacancy(bool);
    void showLock(const HeroAssistantTableData*);    // null: none
    void setCommonShow(const Hero&);
    void iconClick();
    void openForms();

    HeroRef hero_;
    BIND(Node, node_heroinfo, Node_heroName, node_lvopen, node_VIPopen, node_PVEopen, clothSign, lbl_tips, formsBtn)
    BIND(MenuItem, icon)
    BIND(Sprite, heroicon, heroPro)
    BIND(Label, lv, lbl_heroname, lbl_lv, lbl_VIPlv, lbl_PVElv)
    BIND(Star, xingxing)
};

// The first six slots as a panel, 411 x 264.
class HeroAssistant12CCB : public Screen<HeroAssistant12CCB> {
public:
    void flesh();
    void initData(int slot, int64_t hero);

private:
    BoundList<HeroAssistantCCB> cells_{*this, "Item%d", 0, 5};
};
