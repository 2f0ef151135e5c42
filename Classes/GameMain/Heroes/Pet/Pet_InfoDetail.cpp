// The pet of a hero, and the rows of the list from which he gets another.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Heroes/Pet/PetPage.h"
#include "Classes/GameMain/Heroes/Pet/PetSkillSlots.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/scene/calls/Heroes.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/NewScrollView.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/Hero.h"
#include "Classes/public/PetRules.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/PetTables.h"
#include "protocol/pet.h"

// One item of the pop-up's scroll view. It uses pet.row without a test, so the caller has to make
// sure of the row first.
class Pet_InDetailCCB1 : public Screen<Pet_InDetailCCB1> {
public:
    void setData(const Pet& pet) {
        herozhanli->setString(pet.row->name);
        herozizhi->setString(petStageText(pet.row->type, pet.info.level));
        attributes_.show(*pet.row, pet.info.level);
        loopIn(*NodeBtnEffect, pet.row->animation);
    }

private:
    PetAttributes attributes_{*this, {"herolevel", "heroexp1", "heroattack", "herohp", "herodefand", "herospeed"}};
    BIND(Label, herozhanli, herozizhi)
    BIND(Node, NodeBtnEffect)
};
SCREEN(Pet_InDetailCCB1)

class Pet_InDetailCCB2 : public Screen<Pet_InDetailCCB2> {
public:
    // The one number picks both the caption and the skills, so the two can't disagree.
    void setData(const Pet& pet, int set) {
        txt1->setVisible(set == pets::Youth);
        txt2->setVisible(set == pets::Adult);
        slots_.show(*pet.row, &pet, set);
    }

private:
    PetSkillSlots slots_{*this, true};
    BIND(Node, txt1, txt2)
};
SCREEN(Pet_InDetailCCB2)

class Pet_InfoDetail : public Screen<Pet_InfoDetail, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("guanbi", &Self::leave)
            .click("cgenghuanBtn", &Self::change, "genghuan00")
            .click("cxiexiaBtn", &Self::openPanel, "xiexia00");
    }
    void setData(int64_t hero);

private:
    // Looked up anew at each call, so it follows the pet that the hero has now. Null when hero_ is
    // empty or the bag finds no such pet, so callers test it.
    const Pet* pet() const { return hero_ ? Role::self()->bag.find<Pet>(hero_.get()->pet) : nullptr; }
    void leave() { dismiss(); }
    void change();
    void openPanel();

    HeroRef hero_;
    BIND(NewScrollViewV2, wjxiangqing)
};
SCREEN(Pet_InfoDetail)

class Pet_ChangeHeroLayer_PetCCB : public Screen<Pet_ChangeHeroLayer_PetCCB> {
public:
    static void describe(Spec& s) { s.click("HerofulingClick", &Self::attach, "Herofuling"); }
    void setInfo(int64_t pet, int64_t hero);

private:
    void attach();

    int64_t pet_ = 0;
    HeroRef hero_;
    BIND(Sprite, HeroHead)
    BIND(Label, HeroName, HeroAbility, zizhi)
    BIND(Node, HeroWork)
};
SCREEN(Pet_ChangeHeroLayer_PetCCB)

void GameMainScene::showInfoDetailPet(int64_t hero) {
    if (auto* s = pop<Pet_InfoDetail>(1, 1058)) {
        s->setVisible(true);
        s->setData(hero);
    }
}

Node* calls::makePetChoiceRow(int64_t pet, int64_t hero) {
    Pet_ChangeHeroLayer_PetCCB* row = Pet_ChangeHeroLayer_PetCCB::createInstance();
    row->setInfo(pet, hero);
    return row;
}

// ---- The pop-up

void Pet_InfoDetail::setData(int64_t hero) {
    // Has to come before the first pet(), which reads hero_.
    hero_ = hero;
    // Without a pet or its table row the list stays as it was. Past this line both kinds of item
    // may use pet.row.
    if (!pet() || !pet()->row) return;
    // The items are made afresh at each call; without this a second call would add them below the
    // old ones.
    wjxiangqing->clearItem();
    Pet_InDetailCCB1* values = Pet_InDetailCCB1::createInstance();
    values->setData(*pet());
    wjxiangqing->addItem(values);
    for (const int set : {pets::Youth, pets::Adult}) {
        // The sets run from Youth to Adult. With a youth, Adult > Youth ends the loop after one
        // block of skills; an adult gets both blocks.
        if (set > pet()->row->type) break;
        Pet_InDetailCCB2* skills = Pet_InDetailCCB2::createInstance();
        skills->setData(*pet(), set);
        wjxiangqing->addItem(skills);
    }
    wjxiangqing->align({});
}

void Pet_InfoDetail::change() {
    dismiss();
    mainScene().selectPet(hero_.uuid);
}

void Pet_InfoDetail::openPanel() {
    dismiss();
    // The panel is asked by item id, not by uuid, because it also shows pets that he doesn't own.
    if (pet()) mainScene().enterPetMainPanel(pet()->info.itemId);
}

// ---- A row of the list

void Pet_ChangeHeroLayer_PetCCB::setInfo(int64_t uuid, int64_t hero) {
    pet_ = uuid;
    hero_ = hero;
    const Pet* pet = Role::self()->bag.find<Pet>(uuid);
    if (!pet || !pet->row) return;
    // Marks a pet that already belongs to some hero; it stays in the row and can still be tapped.
    HeroWork->setVisible(pet->info.ownerUuid > 0);
    // A pet at level 0 is shown by its bare name, any other with its level added.
    HeroName->setString(pet->info.level ? textOf("SHUXING", pet->row->name, pet->info.level) : pet->row->name);
    initItemIconWithID(*HeroHead, pet->info.itemId);
    zizhi->setString(textOf(pet->row->type == pets::Adult ? "PET_TYPE1" : "PET_TYPE0"));
    // The number of skills depends on type and level together. Without a row for that pair the
    // label keeps its text.
    if (const PetLvTableData* step = pets::levelRow(pet->row->type, pet->info.level))
        HeroAbility->setString("%d", step->skillCount);
}

// Sends the request and moves on to the hero at once, without waiting for the answer. The reply is
// taken by showNewOwner() in Pet_MainPanel.cpp, which belongs to no screen and so doesn't need
// this row to be alive.
void Pet_ChangeHeroLayer_PetCCB::attach() {
    if (!hero_) return;
    request(STRUCT_NCS_ROLE_PET_MODIFY_OWNER{pet_, hero_.uuid}, {.log = "SendData STRUCT_NCS_ROLE_PET_MODIFY_OWNER Error!"});
    mainScene().NCSelectPet(hero_.uuid);
    mainScene().enterFightHeroInfo(hero_.uuid, HeroInfoShakeType{0});
}
