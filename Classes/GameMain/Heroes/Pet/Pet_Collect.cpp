// Collections of two or three pets. Having them all gives every hero a bonus, and having them all as adults a larger one.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RolePets.h"
#include "Classes/GameMain/Heroes/Pet/PetPage.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/PetRules.h"
#include "Classes/public/StaticData/PetTables.h"
#include "base/Lookup.h"
#include "protocol/pet.h"

namespace {

// The kinds of bonuses, in the order of a pet's attributes.
constexpr std::pair<int, const char*> bonusKinds[] = {{0, "PROPERTY_ATTACK"}, {1, "PROPERTY_ARMOR"}, {2, "PROPERTY_HP"},
                                                      {3, "PROPERTY_SPEED"},  {8, "PROPERTY_POJIA"}, {9, "PROPERTY_RENXING"}};

// Kind -1 stands for no bonus. It matches nothing in bonusKinds.
struct Bonus {
    int kind = -1, value = 0;
};

// A bonus in the table is a kind followed by a value, so {0, 50} is 50 attack. The second bonus
// replaces the first and is not added to it. Other stages, and lists shorter than two, give the
// empty bonus.
Bonus bonusOf(const PetCollectTableData& row, int stage) {
    const std::vector<int>& bonus = stage == pets::HeldAdult ? row.secondBonus : row.firstBonus;
    const bool gives = (stage == pets::HeldYoung || stage == pets::HeldAdult) && bonus.size() >= 2;
    return gives ? Bonus{bonus[0], bonus[1]} : Bonus{};
}

// This is the stage that has been activated, which can lag behind what the player holds. A
// collection without an entry is at 0.
int stageOf(int collection) {
    const int* stage = findIn(role<RolePets>().petCollection, collection);
    return stage ? *stage : 0;
}

}    // namespace

// One collection in the list. It compares the activated stage with the one the player's pets have
// reached, and offers the button when the pets are ahead.
class Pet_CollectCCB : public Screen<Pet_CollectCCB> {
public:
    static void describe(Spec& s) { s.click("mobai1Btn", &Self::activate); }
    void setData(const PetCollectTableData*);

private:
    void showPet(int place, const std::vector<int>& forms, int stage);
    void showBonus(const PetCollectTableData&, int stage);
    void activate();

    int id_ = 0;
    BIND(Node, NodeButton, NodeyNo, NodeyYes)
    BIND(Label, condition, shuxing)
    BoundList<Node> places_{*this, "item%d", 1, 3}, marks_{*this, "get%d", 1, 3};
    BoundList<Label> names_{*this, "num%d", 1, 3};
    BoundList<Sprite> icons_{*this, "sp%d", 1, 3};
};
SCREEN(Pet_CollectCCB)

class Pet_Collect : public Screen<Pet_Collect, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("Back", &Self::leave).reply(&Self::activated); }
    void setData();

private:
    void leave() { dismiss(); }
    void activated(const STRUCT_NCS_ROLE_PET_TASK_ACTIVATE_RESPONSE&);

    PetAttributes sums_{*this};
    BIND(NewScrollViewV2, wjxiangqing)
};
SCREEN(Pet_Collect)

void GameMainScene::enterPetCollect() {
    if (auto* s = showLocked<Pet_Collect>(1, 1059)) s->setData();
}

void Pet_Collect::setData() {
    std::vector<const PetCollectTableData*> rows;
    std::map<int, int> sums;
    for (const auto& [id, row] : PetCollectTableData::dataMap) {
        const Bonus bonus = bonusOf(*row, stageOf(id));
        // A collection that gives nothing adds 0 under kind -1, which is never read, so it needs
        // no special case.
        sums[bonus.kind] += bonus.value;
        rows.push_back(row);
    }
    // Label i belongs to the kind at place i of bonusKinds, so the two orders must agree: label 4
    // shows the sum of kind 8. A kind without a bonus is created here as 0.
    for (int i = 0; i < pets::attributes; ++i) sums_.labels[i]->setString("%d", sums[bonusKinds[i].first]);
    fillList<Pet_CollectCCB>(*wjxiangqing, rows, &Pet_CollectCCB::setData);
}

void Pet_CollectCCB::setData(const PetCollectTableData* row) {
    id_ = row->id;
    const int stage = stageOf(id_);
    // Each of the three places reads its list by index, so pairs must have three entries even for
    // a collection of two pets.
    for (int i = 0; i < places_.size(); ++i) showPet(i, row->pairs[size_t(i)], stage);
    showBonus(*row, stage);
    // Exactly one of the three nodes is shown. With nothing activated and all pets held as youths
    // the button appears; once that is activated it goes, and comes back when all are adults.
    const bool complete = stage >= pets::HeldAdult, ripe = !complete && pets::heldOf(*row) > stage;
    NodeyYes->setVisible(complete);
    NodeButton->setVisible(ripe);
    NodeyNo->setVisible(!complete && !ripe);
}

void Pet_CollectCCB::showPet(int place, const std::vector<int>& forms, int stage) {
    const pets::Stage held = pets::heldOf(forms);
    // The list has the youth first and the adult second, and the comparison gives index 0 or 1. An
    // adult that is held shows forms[1], anything else forms[0]. A list of another length hides
    // the place, as for the third place of a pair.
    const PetTableData* row = forms.size() == 2 ? PetTableData::getById(forms[held == pets::HeldAdult]) : nullptr;
    places_[place]->setVisible(row);
    if (!row) return;
    if (held) initItemIconWithID(*icons_[place], row->id);
    else icons_[place]->initWithFile(row->icon);
    names_[place]->setString(row->name);
    // The mark counts towards the next stage. At stage 0 a youth is marked, but once the first
    // stage is activated only an adult is.
    marks_[place]->setVisible(held == pets::HeldAdult || held > stage);
}

// The second stage is told as what it adds to the first.
void Pet_CollectCCB::showBonus(const PetCollectTableData& row, int stage) {
    const bool second = stage != 0;
    Bonus bonus = bonusOf(row, second ? pets::HeldAdult : pets::HeldYoung);
    // With a first bonus of 50 and a second of 120 the text says 70. Only the values are
    // subtracted, so both bonuses must be of the same kind.
    if (second) bonus.value -= bonusOf(row, pets::HeldYoung).value;
    const auto kind = std::ranges::find(bonusKinds, bonus.kind, &std::pair<int, const char*>::first);
    condition->setString(textOf(second ? "PVP_COLLECT_Condition2" : "PVP_COLLECT_Condition1"));
    shuxing->setString(textOf("SHUXING", kind == std::end(bonusKinds) ? "" : textOf(kind->second), bonus.value));
}

void Pet_CollectCCB::activate() {
    // Sends only the collection and not the stage. The button is visible only while the pets held
    // are ahead of the activated stage.
    request(STRUCT_NCS_ROLE_PET_TASK_ACTIVATE_REQUEST{id_},
            {.wait = true, .once = true, .log = "SendData NCS_ROLE_PET_TASK_ACTIVATE Error!"});
}

void Pet_Collect::activated(const STRUCT_NCS_ROLE_PET_TASK_ACTIVATE_RESPONSE& r) {
    if (!passed(r.result, {otherwise("PET_COLLECT_ERRO")})) return;
    // The fight points are worked out before the role's display is refreshed, so that it shows the
    // new number.
    Role::self()->recaluateFightPoint();
    toast("PET_COLLECT_OK");
    mainScene().RefreshRoleInfoLayer();
    // Rebuilds the sums and all the cells, since one activation changes both. The stages are read
    // from RolePets again, not from the reply.
    setData();
}
