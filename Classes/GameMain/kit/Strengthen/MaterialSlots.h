// Up to four slots for the heroes or divine weapons that a step consumes. A tap on one opens the picker, and nothing stands in
// two of them. Panels embed them, 560 x 130 on a dark ground: <include file="UI/MaterialSlots"/>.
#pragma once

#include "Classes/GameMain/kit/Strengthen/MaterialPicker.h"
#include "Classes/GameMain/widgets/Screen.h"

struct MaterialNeed {
    int itemId = 0, awakening = 0;    // what the slot shows
    int count = 0;
    Uuids candidates;
    Uuids obvious;           // of them: the slot is filled with these by itself, but for those that have grown
    bool isStack = false;    // so many pieces of the item, of which nothing is chosen
};

class MaterialSlots : public Screen<MaterialSlots> {
public:
    static constexpr int slots = 4;
    static void describe(Spec& s) { s.clickEach("ItemBg%dClick", 1, slots, &Self::pick); }

    void setNeeds(ITEM_SELECT_TYPE, std::vector<MaterialNeed>);    // what was chosen before is forgotten
    bool isFilled() const;                                         // never with more needs than slots
    Uuids chosen() const;                                          // slot by slot
    Uuids chosen(size_t slot) const;                               // only in this one, if there is one
    std::map<int64_t, int32_t> counted() const;                    // these, and what the stacks give
    std::map<int64_t, int32_t> counted(size_t slot) const;

    Callback<int> stackTapped;    // gets its item

private:
    int filling(size_t slot) const;
    void refresh();
    Uuids freeFor(size_t slot, Uuids) const;
    void pick(int number);

    ITEM_SELECT_TYPE type_;
    std::vector<MaterialNeed> needs_;
    std::vector<Uuids> chosen_;    // for each need
    BoundList<MenuItem> button_{*this, "ItemBg%d", 1, slots};
    BoundList<Sprite> icon_{*this, "UseHeroHeadImage%d", 0, slots - 1}, sign_{*this, "sign%d", 0, slots - 1};
    BoundList<Label> count_{*this, "UseHeroHeadNum%d", 0, slots - 1}, name_{*this, "UseHeroHeadName%d", 0, slots - 1};
};
