// The eight slots of one set of a pet's skills.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"
#include "protocol/fight.h"

class Pet;
struct PetTableData;

class Pet_MainPanel_SkillCCD : public Screen<Pet_MainPanel_SkillCCD> {
public:
    static void describe(Spec& s) { s.click("pvpskilliconBtn", &Self::explain, "pvpskillicon"); }
    void setData(const PetTableData&, const Pet*, int set, int index, bool readOnly);    // without one: when it will open

private:
    void explain();

    SPetSkill skill_;
    int set_ = 0;
    BIND(MenuItem, pvpskillicon)
    BIND(Node, Lock)
    BIND(Sprite, picture)
    BIND(Label, pvpskilldetail, pvpskillname, pvpskillnameU)
};

class PetSkillSlots {
public:
    PetSkillSlots(ScreenCore& screen, bool readOnly) : slots_{screen, "skill%d", 1, 8}, readOnly_(readOnly) {}
    void show(const PetTableData& row, const Pet* pet, int set) {
        for (int i = 0; i < slots_.size(); ++i) slots_[i]->setData(row, pet, set, i, readOnly_);
    }

private:
    BoundList<Pet_MainPanel_SkillCCD> slots_;
    const bool readOnly_;    // no locks, and no taps
};
