// One of the three pages of the pets' screen. All are about the pet that is selected in the screen's list.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

class Pet;
struct PetTableData;

class PetPage : public NodeNameLayer {
public:
    void showPet(int petId) {
        petId_ = petId;
        refresh();
    }
    virtual bool knowsAll() const { return false; }       // it also tells of pets that he hasn't got
    virtual bool hidesFigure() const { return false; }    // it shows figures of its own

    Callback<int> petChanged;    // it has grown, perhaps into this other kind

protected:
    virtual void refresh() = 0;
    const PetTableData* row() const;
    const Pet* pet() const;    // null: he hasn't got it

    int petId_ = 0;
};

// The six attributes, wherever a layout shows them.
struct PetAttributes {
    using Names = std::array<const char*, 6>;
    explicit PetAttributes(ScreenCore& s,
                           const Names& n = {"HeroAttack", "HeroDefend", "HeroHp", "HeroSpeed", "pojia", "renxing"})
        : labels{{s, n[0]}, {s, n[1]}, {s, n[2]}, {s, n[3]}, {s, n[4]}, {s, n[5]}} {}
    void show(const PetTableData&, int level);

    Bound<Label> labels[6];
};

void showPetLevel(Label&, int level);    // "+3" beside its name, and nothing at level 0
void showHeldAndNeeded(Label& held, Label& needed, int itemId, int count);
std::string petStageText(int form, int level);    // "Youth, level 3"
int piecesToSummon(const PetTableData&);          // 0: it has none
