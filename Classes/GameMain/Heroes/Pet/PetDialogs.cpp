// The pop-ups of the pets that only show something: what a form can learn, an evolution, and the help.
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/NewScrollView.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/StaticData/PetTables.h"
#include "Classes/public/StaticData/PvpSkillTables.h"

// A heading between the skills of Pet_SkillList. Both captions lie in the same layout, and setData
// shows exactly one of them.
class Pet_SkillListCCB2 : public Screen<Pet_SkillListCCB2> {
public:
    void setData(bool innate) {
        gift->setVisible(innate);
        normal->setVisible(!innate);
    }

private:
    BIND(Node, gift, normal)
};
SCREEN(Pet_SkillListCCB2)

class Pet_SkillListCCB : public Screen<Pet_SkillListCCB> {
public:
    // An unknown skill leaves the cell as its layout made it. The caller adds the cell to the list
    // all the same.
    void setData(int skillId) {
        const PvpPetSkillTableData* row = PvpPetSkillTableData::getById(skillId);
        if (!row) return;
        pvpskillicon->initWithFile(row->icon);
        pvpskillname->setString(row->name);
        pvpskilldetail->setString(row->description);
    }

private:
    BIND(Sprite, pvpskillicon)
    BIND(Label, pvpskillname, pvpskilldetail)
};
SCREEN(Pet_SkillListCCB)

class Pet_SkillList : public Screen<Pet_SkillList, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("guanbi", &Self::leave); }
    void enterPetSkillList(int petId);

private:
    void loaded() override { m_bPopAction = false; }
    void addSection(bool innate, const std::vector<int>& skills);
    void leave() { dismiss(); }

    BIND(NewScrollViewV2, wjxiangqing)
};
SCREEN(Pet_SkillList)

class Pet_JinhuaAnimation : public Screen<Pet_JinhuaAnimation, PopLayerInterface> {
public:
    // The figure depends on the pet and the effect behind it on the configuration, with 0 as the
    // fallback. An unknown pet starts neither.
    void setData(int petId) {
        const PetTableData* row = PetTableData::getById(petId);
        if (!row) return;
        loopIn(*BigPet, row->animation);
        loopIn(*BigPetEffect, CMakeConfigInt::GetValueToInt("CONFIG_PET_jinhua_SPINE", 0));
    }

private:
    void loaded() override { m_bPopAction = false; }

    BIND(Node, BigPet, BigPetEffect)
};
SCREEN(Pet_JinhuaAnimation)

class Pet_Help : public Help<Pet_Help> {};
SCREEN(Pet_Help)

void GameMainScene::enterPet_SkillList(int petId) {
    // The list is filled only when showLocked hands back a page, so a null result ends the call
    // here.
    if (auto* s = showLocked<Pet_SkillList>(1, 1055)) s->enterPetSkillList(petId);
}

void GameMainScene::enterPetJinhuaAni(int petId) {
    if (auto* s = pop<Pet_JinhuaAnimation>(1, 1056)) {
        s->setVisible(true);
        s->setData(petId);
    }
}

void GameMainScene::enterPetHelp() { showLocked<Pet_Help>(1, 1057); }

void Pet_SkillList::enterPetSkillList(int petId) {
    // Cleared before the lookup, so an unknown pet leaves an empty list and not the skills of the
    // one shown before.
    wjxiangqing->clearItem();
    const PetTableData* row = PetTableData::getById(petId);
    if (!row) return;
    // The innate skill gets a section only if the form has one, but the heading of the normal
    // skills is added even when there are none. With skillId 0 and three skills the list has four
    // items: one heading and three cells.
    if (row->skillId > 0) addSection(true, {row->skillId});
    addSection(false, row->skills);
    // Comes after both sections, so that the items are laid out once, with all of them in place.
    wjxiangqing->align({});
}

// The heading goes in before its cells because the list keeps the order of adding. Each skill gets
// a cell of its own, in the order of the table.
void Pet_SkillList::addSection(bool innate, const std::vector<int>& skills) {
    Pet_SkillListCCB2* heading = Pet_SkillListCCB2::createInstance();
    heading->setData(innate);
    wjxiangqing->addItem(heading);
    for (const int skill : skills) {
        Pet_SkillListCCB* cell = Pet_SkillListCCB::createInstance();
        cell->setData(skill);
        wjxiangqing->addItem(cell);
    }
}
