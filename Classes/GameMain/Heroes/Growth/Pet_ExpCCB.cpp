// A pet's row of the quick level-up: crystals give it energy.
#include "Classes/GameMain/Heroes/Growth/Pet_ExpCCB.h"

#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/ItemRef.h"
#include "Classes/public/PetRules.h"
#include "Classes/public/StaticData/PetTables.h"
#include "protocol/pet.h"

// A row with one pet, fed from a supply that the caller owns. A tap doesn't wait for the server:
// feed() raises energy_, lowers the supply and moves the bar at once, then sends the count.
// SetData() has to come first, and makePetFeedRow() sees to that.
class Pet_ExpCCB : public Screen<Pet_ExpCCB> {
public:
    static void describe(Spec& s) { s.click("TuFeiMengJin", &Self::feed, "TuFeiBtn"); }
    void SetData(FeedSupply&, int64_t uuid);

private:
    void loaded() override { bar_ = NewProgressTimer::inPlaceOf(*exp); }
    // Null if the pet is gone or has no table row, so callers may use row after this one test.
    const Pet* pet() const { return pet_ && pet_.get()->row ? pet_.get() : nullptr; }
    float showEnergy();
    void feed();

    ItemRef<Pet> pet_;
    // Held weakly, so the row doesn't keep the supply alive, and feed() has to test it at each
    // tap.
    Weak<FeedSupply> supply_;
    int energy_ = 0;    // ahead of the model
    FeedBurst burst_;
    Ref<NewProgressTimer> bar_;
    BIND(Label, HeroName, TufeiCount)
    BIND(Sprite, exp, touxiang)
    BIND(Node, yichuzheng)
};
SCREEN(Pet_ExpCCB)

Node* makePetFeedRow(FeedSupply& supply, int64_t pet) {
    Pet_ExpCCB* row = Pet_ExpCCB::createInstance();
    row->SetData(supply, pet);
    return row;
}

void Pet_ExpCCB::SetData(FeedSupply& supply, int64_t uuid) {
    // Stored before the pet is tested, but feed() does nothing for a pet that can't be resolved.
    supply_ = &supply;
    pet_ = uuid;
    if (!pet()) return;
    const ROLE_ITEM_INFO& info = pet()->info;
    energy_ = info.exp;
    initItemIconWithID(*touxiang, info.itemId);
    HeroName->setString(info.level ? textOf("SHUXING", pet()->row->name, info.level) : pet()->row->name);
    bar_->jumpTo(showEnergy());
    yichuzheng->setVisible(info.ownerUuid > 0);
}

// It answers how full the bar should be.
float Pet_ExpCCB::showEnergy() {
    // Needs a pet that resolves, so both callers test pet() first. 30 of 120 gives 25. At or above
    // the full amount the answer stays 100, which also spares a division by a full amount of 0.
    const int full = pets::comprehensionEnergy(pet()->row->type);
    TufeiCount->setString("%d/%d", energy_, full);
    return energy_ < full ? float(energy_) * 100 / float(full) : 100;
}

void Pet_ExpCCB::feed() {
    FeedSupply* supply = supply_.get();
    if (!supply || !pet()) return;
    if (supply->left() <= 0) return toast("PET_SKILL_NOTENOUGH_shuijing");
    // Feeding ends at pets::sated, not at the full amount that the label and bar are measured by.
    if (energy_ >= pets::sated) return toast("PET_SKILL_EXP_OVER");
    // A tap can't spend more than is left: with 10 per tap and 4 left it gives 4. The smaller
    // number is also stored back into the burst.
    const int count = burst_.perTap = std::min(burst_.perTap, supply->left());
    energy_ += count * CMakeConfigInt::GetValueToInt("CONFIG_PET_SHUIJING_ITEMID1_EXP", 0);
    supply->decTufeiling(count);
    bar_->targetPercent = showEnergy();
    request(STRUCT_NCS_ROLE_PET_ADD_ENERGY{pet_.uuid, count}, {.log = "SendData NCS_ROLE_PET_ADD_ENERGY Error!"});
    burst_.count(*bar_);
}
