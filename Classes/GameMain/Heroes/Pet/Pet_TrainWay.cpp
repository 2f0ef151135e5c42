// The four ways of training a pet, which give it energy.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/scene/messages/Heroes.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/ItemRef.h"
#include "Classes/public/PetRules.h"
#include "Classes/public/StaticData/PetTables.h"
#include "protocol/pet.h"

// Ways are numbered from 1 in the buttons, the table and the request, but from 0 in the lists of
// widgets. train() checks everything again at the tap and doesn't rely on what refresh() drew.
class Pet_TrainWay : public Screen<Pet_TrainWay, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.clickEach("train%dBtn", 1, ways, &Self::train)
            .click("close", &Self::leave, "btnclose")
            .click("sureClick", &Self::leave, "sure")
            .reply(&Self::trained)
            .hear(petTrainingsChanged, &Self::refresh);
    }
    void setdata(int64_t pet) {
        pet_ = pet;
        refresh();
    }

private:
    static constexpr int ways = 4;
    void loaded() override { m_bPopAction = false; }
    bool isOpen(int way) const;
    void refresh();
    void train(int way);
    void leave();
    void trained(const STRUCT_NCS_ROLE_PET_PET_TRAIN_RESULT&, const STRUCT_NCS_ROLE_PET_PET_TRAIN&);

    ItemRef<Pet> pet_;
    BIND(Label, L_num)
    BoundList<Label> names_{*this, "name%d", 1, ways}, prices_{*this, "Money%d", 1, ways}, gains_{*this, "Enegy%d", 1, ways},
        conditions_{*this, "tiaojian%d", 1, ways};
    BoundList<Node> offers_{*this, "T%d", 1, ways};
    BoundList<MenuItem> buttons_{*this, "train%d", 1, ways};
};
SCREEN(Pet_TrainWay)

void GameMainScene::enterPetTrainWay(int64_t pet) {
    if (auto* s = showLocked<Pet_TrainWay>(1, 1053)) s->setdata(pet);
}

// The pet's type and level give the number of open ways, counted from the first: with trainingWays
// at 2, ways 1 and 2 are open and 3 is not. Without a pet or a level row none is.
bool Pet_TrainWay::isOpen(int way) const {
    const Pet* pet = pet_.get();
    const PetLvTableData* step = pet && pet->row ? pets::levelRow(pet->row->type, pet->info.level) : nullptr;
    return step && way <= step->trainingWays;
}

void Pet_TrainWay::refresh() {
    L_num->setString("%d", pets::trainingsLeft());
    for (int i = 0; i < ways; ++i) {
        const PetTrainTableData* row = PetTrainTableData::getById(i + 1);
        // Ends the whole loop, so the table's ids have to run from 1 without a gap for all the
        // ways to be drawn.
        if (!row) return;
        // The first way is drawn as open without asking the pet's level.
        const bool open = i == 0 || isOpen(row->id);
        names_[i]->setString(row->name);
        buttons_[i]->setEnabled(open);
        offers_[i]->setVisible(open);
        conditions_[i]->setVisible(!open);
        prices_[i]->setString(row->price ? textOf("PET_SKILL_TRAIN_INFO_COST", row->price) : textOf("PET_SKILL_TRAIN_INFO_FREE"));
        gains_[i]->setString(textOf("PET_SKILL_TRAIN_INFO_ADD", row->gain));
        // row->level is the id of a row in the level table, not a level. If that row is of an
        // adult, the condition is being grown up and needs no number; for a youth it names the
        // level.
        if (const PetLvTableData* from = PetLvTableData::getById(row->level))
            conditions_[i]->setString(from->type > pets::Youth ? textOf("PET_SKILL_TRAIN_OPEN_2")
                                                               : textOf("PET_SKILL_TRAIN_OPEN_1", from->level));
    }
}

void Pet_TrainWay::train(int way) {
    // The tests go from the way itself to the tries left and then the price, so he is told the
    // first reason that applies.
    if (!isOpen(way)) return toast("PET_SKILL_TRAIN_UNOPEN");
    if (pets::trainingsLeft() <= 0) return toast("PET_SKILL_TRAIN_NOTIME");
    const PetTrainTableData* row = PetTrainTableData::getById(way);
    if (!row || !holds(RV_YUANBAO, row->price, "PET_SKILL_TRAIN_NOJINBI")) return;
    request(STRUCT_NCS_ROLE_PET_PET_TRAIN{pet_.uuid, uint32_t(way)},
            {.wait = true, .once = true, .log = "SendData NCS_ROLE_PET_PET_TRAIN Error!"});
}

void Pet_TrainWay::leave() {
    // Sent whether he has trained or not, and by both buttons that close the pop-up.
    broadcast(petSkillsChanged);
    dismiss();
}

void Pet_TrainWay::trained(const STRUCT_NCS_ROLE_PET_PET_TRAIN_RESULT& r, const STRUCT_NCS_ROLE_PET_PET_TRAIN& asked) {
    static constexpr const char* results[ways] = {"PET_SKILL_TRAIN_AOK", "PET_SKILL_TRAIN_BOK", "PET_SKILL_TRAIN_COK",
                                                  "PET_SKILL_TRAIN_DOK"};
    if (!passed(r.result, {otherwise("PET_SKILL_TRAIN_ERRO")})) return;
    // The reply comes with its request, which tells the way that was trained. Kind 1 takes the
    // first text and kind 4 the last; a higher one gets no message.
    if (asked.kind - 1 < ways) toast(results[asked.kind - 1]);
    // Draws the number of trainings left again.
    refresh();
}
