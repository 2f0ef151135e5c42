// One skill of a pet: what it does now and at its next level, and the buttons that raise, lock and unlock it.
#include "Classes/GameMain/Heroes/Pet/PetPage.h"
#include "Classes/GameMain/Heroes/Pet/Pet_MainPanel.h"
#include "Classes/GameMain/scene/messages/Heroes.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/ItemRef.h"
#include "Classes/public/PetRules.h"
#include "Classes/public/StaticData/PetTables.h"
#include "Classes/public/StaticData/PvpSkillTables.h"
#include "base/Whole.h"
#include "protocol/pet.h"

// Works on its own copy of the skill, while the pet stays a reference into the bag. The three
// buttons send requests, and all three replies end in answered(), which renews the copy and
// redraws.
class Pet_SkillInfo : public Screen<Pet_SkillInfo, PopLayerInterface> {
public:
    static void describe(Spec&);
    void setData(const SPetSkill&, int64_t pet, int set);

private:
    static int book() { return CMakeConfigInt::GetValueToInt("CONFIG_PET_SKILLUP_ITEMID", 0); }
    int booksNeeded() const;
    void refresh();
    void showNextLevel(const PvpPetSkillTableData&);
    void levelUp();
    void lock();
    void unlock();
    void leave() { dismiss(); }
    void answered(int result, const char* success, const char* failure);
    void levelledUp(const STRUCT_NCS_ROLE_PET_SKILL_UPLEVEL_RESULT& r) {
        answered(r.result, "PET_SKILL_LV_UP_OK", "PET_SKILL_LV_UP_ERRO");
    }
    void locked(const STRUCT_NCS_ROLE_PET_SKILL_LOCK_RESULT& r) {
        answered(r.result, "PET_SKILL_LOCK_OK", "PET_SKILL_LOCK_ERRO");
    }
    void unlocked(const STRUCT_NCS_ROLE_PET_SKILL_UNLOCK_RESULT& r) {
        answered(r.result, "PET_SKILL_UNLOCK_OK", "PET_SKILL_UNLOCK_ERRO");
    }

    SPetSkill skill_;
    ItemRef<Pet> pet_;
    int set_ = 0;
    BIND(Sprite, Kongicon, iconsmall)
    BIND(Node, Lock, Remove, UnLock, low, manji, manji2)
    BIND(Label, lblEquipName, konglvMax, nextkonglv1, nextkonglv2, nextkonglv3, cailiao1, cailiao2)
};
SCREEN(Pet_SkillInfo)

void Pet_SkillInfo::describe(Spec& s) {
    s.click("menuCallbackClose", &Self::leave, "close")
        .click("LvUpBtnClick", &Self::levelUp, "LvUpBtn")
        .click("RemoveBtnClick", &Self::lock, "RemoveBtn")
        .click("UnlockBtnClick", &Self::unlock, "UnlockBtn")
        .reply(&Self::levelledUp)
        .reply(&Self::locked)
        .reply(&Self::unlocked);
}

void GameMainScene::enterPet_SkillInfo(const SPetSkill& skill, int set) {
    // The uuid is 0 when no owned pet is selected. The skill is still described then, but without
    // a next level, and levelUp() does nothing.
    if (auto* s = showLocked<Pet_SkillInfo>(1, 1054)) s->setData(skill, selectedPetUuid(), set);
}

void Pet_SkillInfo::setData(const SPetSkill& skill, int64_t pet, int set) {
    skill_ = skill;
    pet_ = pet;
    set_ = set;
    refresh();
}

int Pet_SkillInfo::booksNeeded() const {
    // The price of one step, found by the level that the skill has now, not the one it is going
    // to. 0 when the table has no such level.
    const PetSkillLvTableData* step = PetSkillLvTableData::getById(skill_.level);
    return step ? step->count : 0;
}

void Pet_SkillInfo::refresh() {
    static constexpr const char* qualities[] = {"PET_SILL_quality1", "PET_SILL_quality2", "PET_SILL_quality3"};
    const PvpPetSkillTableData* row = PvpPetSkillTableData::getById(skill_.skillId);
    // An unknown skill leaves the pop-up as it was.
    if (!row) return;
    Kongicon->initWithFile(row->icon);
    Lock->setVisible(skill_.locked);
    UnLock->setVisible(skill_.locked);
    // The node of RemoveBtn, whose tap calls lock(); so it shows only while the skill is unlocked,
    // and the other two only while it is locked.
    Remove->setVisible(!skill_.locked);
    lblEquipName->setString(row->name);
    // Qualities 1 to 3 become indexes 0 to 2. A quality of 0 gives -1, which is huge as size_t, so
    // one comparison stops values on both sides and the label keeps its text.
    if (size_t(row->quality - 1) < std::size(qualities)) konglvMax->setString(textOf(qualities[row->quality - 1]));
    nextkonglv1->setString("%d", skill_.level);
    nextkonglv2->setString(pets::skillDescription(*row, skill_.level));
    showNextLevel(*row);
}

void Pet_SkillInfo::showNextLevel(const PvpPetSkillTableData& row) {
    const Pet* pet = pet_.get();
    // Null without a pet, without its table row, or when there are no limits for this set at this
    // level.
    const PetLvTableData* limits = pet && pet->row ? pets::skillLimits(*pet->row, pet->info.level, set_) : nullptr;
    const bool grows = limits && skill_.level < limits->skillLevelCap;
    // Exactly one of three states holds. With a skillLevelCap of 5, a skill at 4 grows. At 5 it
    // has ended if limits->level has reached pets::levelCap(); if not, manji2 shows, as a higher
    // pet may allow more. Without limits it counts as ended.
    const bool ended = !grows && (!limits || limits->level >= pets::levelCap());
    // The next level is described even when the pet's level still holds it back. The sum is made
    // as a double, so it can't overflow the integer type before toInt().
    nextkonglv3->setString(ended ? "--" : pets::skillDescription(row, toInt(skill_.level + 1.0)));
    low->setVisible(grows);
    manji->setVisible(ended);
    manji2->setVisible(!grows && !ended);
    if (!grows) return;
    initItemIconWithID(*iconsmall, book());
    showHeldAndNeeded(*cailiao1, *cailiao2, book(), booksNeeded());
}

void Pet_SkillInfo::levelUp() {
    // The pet is tested first, so without one there is no message about missing books.
    if (!pet_ || !holdsItems(book(), booksNeeded(), "PET_SILL_LVUP_NOITEM")) return;
    request(STRUCT_NCS_ROLE_PET_SKILL_UPLEVEL{pet_.uuid, skill_.skillId, uint32_t(set_)},
            {.wait = true, .once = true, .log = "SendData NCS_ROLE_PET_SKILL_UPLEVEL Error!"});
}

void Pet_SkillInfo::lock() {
    // Judged by the copy in skill_, which is as fresh as the last setData() or successful answer.
    if (skill_.locked) return toast("PET_SKILL_LOCK_already");
    request(STRUCT_NCS_ROLE_PET_SKILL_LOCK{pet_.uuid, skill_.skillId, uint32_t(set_)},
            {.wait = true, .once = true, .log = "SendData NCS_ROLE_PET_SKILL_LOCK Error!"});
}

void Pet_SkillInfo::unlock() {
    if (!skill_.locked) return toast("PET_SKILL_UNLOCK_already");
    // Unlike raising and locking, unlocking names no set.
    request(STRUCT_NCS_ROLE_PET_SKILL_UNLOCK{pet_.uuid, skill_.skillId},
            {.wait = true, .once = true, .log = "SendData NCS_ROLE_PET_SKILL_UNLOCK Error!"});
}

void Pet_SkillInfo::answered(int result, const char* success, const char* failure) {
    if (!passed(result, {otherwise(failure)})) return;
    toast(success);
    // The reply's result tells only success. The new level and lock are read from the pet in the
    // bag, which must have them by now. If the skill is no longer there, the old copy stays.
    if (const Pet* pet = pet_.get())
        for (const SPetSkill& skill : pet->info.petSkills.skills)
            if (skill.skillId == skill_.skillId) skill_ = skill;
    refresh();
    // Other screens that show this pet's skills hear of the change here; a refused request doesn't
    // get this far.
    broadcast(petSkillsChanged);
}
