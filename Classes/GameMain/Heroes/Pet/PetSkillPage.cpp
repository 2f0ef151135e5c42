// The second page of a pet: its two sets of skills, its energy, and the comprehension that draws the unlocked skills anew.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Heroes/Pet/PetPage.h"
#include "Classes/GameMain/Heroes/Pet/PetSkillSlots.h"
#include "Classes/GameMain/kit/Dialogs/ConsumeTip.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Heroes.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/PetRules.h"
#include "Classes/public/StaticData/PetTables.h"
#include "protocol/pet.h"

// Everything shown follows from petId_ and set_, and refresh draws it all from these two. Taps on
// the tabs, the two messages and the reply to a comprehension all end there.
class PetSkillPage : public Screen<PetSkillPage, PetPage> {
public:
    static void describe(Spec&);

    // The slots can tell when they will open without an owned pet, so refresh has something to
    // show for the others too.
    bool knowsAll() const override { return true; }

private:
    void loaded() override { energy_ = gauge(*Progress, Grow::Right); }
    void refresh() override;
    void chooseSet(int set);
    bool canComprehend() const;
    void askToComprehend();
    void comprehend();
    void listSkills();
    void train();
    void comprehended(const STRUCT_NCS_ROLE_PET_SKILL_GET_RESULT&);

    int set_ = pets::Youth;
    int shownPetId_ = 0;    // another one begins with its first set
    Gauge energy_;
    PetSkillSlots slots_{*this, false};
    BIND(MenuBiaoQian, sets)
    BIND(Sprite, Progress)
    BIND(Label, resttime, money_progress)
    BIND(Node, haveskill, noskill)
};
SCREEN(PetSkillPage)

// The amount is the set, and the data the number of its locked skills.
static void fillComprehension(ConsumeGroup& group, const Pay& question) {
    constexpr int enough = 1, tooFew = 6;    // qualities, for their colours
    const int set = int(question.amount), locked = int(question.data.number);
    const int held = Role::self()->GetItemCountByItemId(pets::lockItem), cost = pets::lockCost(locked);
    group.complete("pettxt3", pets::comprehensionEnergy(set));
    group.complete("pettxt4", textOf(set == pets::Adult ? "PET_TYPE1" : "PET_TYPE0"));
    group.complete("pettxt5", cost);
    group.complete("pettxt6", held);
    group.complete("pettxt7", locked);
    // The same test decides whether the question can be confirmed and how the cost is coloured.
    // Holding exactly the cost is enough.
    group.confirmable = held >= cost;
    group.label("pettxt5").setColor(getItemColorByQuality(group.confirmable ? enough : tooFew));
}
static constexpr ConsumeTipsType comprehension = 85;
// The kind ties the question to its filler: askToComprehend passes the same number to pay, with
// the set and the locked skills that fillComprehension reads.
static const ConsumeKinds questions{{.kind = comprehension, .group = "PetQuestions.pet3", .fill = fillComprehension}};

void PetSkillPage::describe(Spec& s) {
    // Both tabs call chooseSet, and the last argument is the set that each of them hands over.
    s.click("zhankuangBtn", &Self::chooseSet, "zhankuangxinxi", pets::Youth)
        .click("chengyuanBtn", &Self::chooseSet, "chengyuan", pets::Adult)
        .click("ChangeBtn", &Self::askToComprehend, "Change")
        .click("skilllistBtn", &Self::listSkills)
        .click("XunlianBtn", &Self::train, "Xunlian")
        .reply(&Self::comprehended)
        .hear(petSkillsChanged, &Self::refresh)
        .hear(petTrainingsChanged, &Self::refresh);
}

void PetSkillPage::refresh() {
    if (!row()) return;
    // The exchange remembers the new pet and returns the old one in a single step. Going from pet
    // 1 to pet 2 returns to the first set, while a refresh of the same pet keeps the chosen one.
    if (std::exchange(shownPetId_, petId_) != petId_) set_ = pets::Youth;
    sets->defaultSelect(set_, false);
    // Drawn before the check for an owned pet, because the slots accept a null pet. What follows
    // needs the pet itself.
    slots_.show(*row(), pet(), set_);
    haveskill->setVisible(pet());
    noskill->setVisible(!pet());
    if (!pet()) return;
    const int energy = pet()->info.exp, needed = pets::comprehensionEnergy(set_);
    resttime->setString("%d", pets::trainingsLeft());
    // The gauge stops at full while the text keeps the true numbers. With 120 of 100 the gauge
    // gets 1 of 1 and the text says 120/100; with 40 of 100 both show the part.
    if (energy >= needed) energy_.set(1, 1);
    else energy_.set(energy, needed);
    money_progress->setString("%d/%d", energy, needed);
}

void PetSkillPage::chooseSet(int set) {
    set_ = set;
    refresh();
}

// Checks the pet, then the set, then the energy, and tells only the first hindrance. A pet that
// isn't owned is refused without a message.
bool PetSkillPage::canComprehend() const {
    if (!pet()) return false;
    const bool hasNoSkill = pets::skillsOf(pet()->info, set_).empty();
    const char* hindrance = nullptr;
    // The adult set needs an adult pet that already has a skill in it. The youth set has no such
    // condition and depends on energy alone.
    if (set_ == pets::Adult && (row()->type == pets::Youth || hasNoSkill)) hindrance = "PET_SILL_GET_CHENGNIAN";
    else if (pet()->info.exp < pets::comprehensionEnergy(set_)) hindrance = "PET_SILL_GET_NOEnergy";
    if (hindrance) toast(hindrance);
    return !hindrance;
}

void PetSkillPage::askToComprehend() {
    if (!canComprehend()) return;
    // The question carries no price of its own, since the filler shows the cost. The set travels
    // as the amount, and comprehend is handed over as the answer's callback.
    pay({.kind = comprehension, .amount = set_, .of = noPrice, .data = pets::lockedSkills(pet()->info, set_)},
        {this, &Self::comprehend});
}

void PetSkillPage::comprehend() {
    // Checked again, because the energy, the pet or the set may have changed while the question
    // was open.
    if (!canComprehend()) return;
    request(STRUCT_NCS_ROLE_PET_SKILL_GET{pet()->info.uuid, uint32_t(set_)},
            {.wait = true, .once = true, .log = "SendData NCS_ROLE_PET_SKILL_GET Error!"});
}

void PetSkillPage::listSkills() {
    // Lists the skills of the form that belongs to the chosen set, not of the pet's present form.
    // With the adult set chosen, a youth leads to the list of its adult form. This needs only the
    // table row, so it works for pets he hasn't got.
    if (const PetTableData* form = row() ? pets::formOf(*row(), set_) : nullptr) mainScene().enterPet_SkillList(form->id);
}

void PetSkillPage::train() {
    if (pet()) mainScene().enterPetTrainWay(pet()->info.uuid);
}

void PetSkillPage::comprehended(const STRUCT_NCS_ROLE_PET_SKILL_GET_RESULT& r) {
    // These two results have messages of their own and leave the page as it is. Other failures get
    // the general text, and like a success they are followed by a refresh.
    if (r.result == pets::TooFewItems || r.result == pets::CannotComprehend) return toastError(r.result);
    toast(r.result ? "PET_SILL_GET_ERRO" : "PET_SILL_GET");
    refresh();
}
