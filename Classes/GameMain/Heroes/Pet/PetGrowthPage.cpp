// The third page of a pet: level by level to the cap, and there the evolution of a youth into its adult form.
#include "Classes/GameMain/Heroes/Pet/PetPage.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/PetRules.h"
#include "Classes/public/StaticData/PetTables.h"
#include "protocol/pet.h"

// Shows one level of a pet. The page holds two of these side by side, up1 for the present level
// and up2 for the next.
class Pet_MainPanel_PetupCCD : public Screen<Pet_MainPanel_PetupCCD> {
public:
    void setData(const PetTableData&, int level);

private:
    PetAttributes attributes_{*this};
    BIND(Label, upnum, upnum1, upnum2)
};
SCREEN(Pet_MainPanel_PetupCCD)

class PetGrowthPage : public Screen<PetGrowthPage, PetPage> {
public:
    static void describe(Spec& s) {
        s.click("upBtnhandler", &Self::levelUp, "upButton")
            .click("jinhuaBtn_handler", &Self::evolve, "jinhua")
            .reply(&Self::levelledUp)
            .reply(&Self::evolved);
    }
    // Answers from what the last refresh made visible, so it's only right once refresh has run for
    // the selected pet.
    bool hidesFigure() const override { return jinhuaTips->isVisible(); }

private:
    void refresh() override;
    void showLevelUp(int level);
    void showEvolution(int level);
    void levelUp();
    void evolve();
    void levelledUp(const STRUCT_NCS_ROLE_PET_UPLEVEL_RESULT&);
    void evolved(const STRUCT_NCS_ROLE_PET_EVOLVE_RESULT&);

    BIND(Node, levelView, jinhuaTips, LvFull, FootEffect, pet1, pet2)
    BIND(Pet_MainPanel_PetupCCD, up1, up2)
    BIND(Sprite, jinfen, jinfen2)
    BIND(Label, ATKNum, ATKNum2, ATKNum3, ATKNum4, HeroName1, HeroNameY1, HeroName2)
    BoundList<Sprite> elements_{*this, "element%d", 1, 5};
    // These two lists and elements_ share one index, the position of a cost in evolutionCosts.
    // There are five places, so an evolution may cost five kinds of items at most.
    BoundList<Label> held_{*this, "cailiao%d", 1, 5}, needed_{*this, "cailiao%dM", 1, 5};
};
SCREEN(PetGrowthPage)

void PetGrowthPage::refresh() {
    if (!pet()) return;
    const int level = pet()->info.level;
    // Exactly one of the three views is shown. Below the cap it's the level-up, at the cap a youth
    // gets the evolution, and an adult at the cap gets LvFull.
    const bool grows = level < pets::levelCap(), evolves = !grows && row()->type < pets::Adult;
    levelView->setVisible(grows);
    jinhuaTips->setVisible(evolves);
    LvFull->setVisible(!grows && !evolves);
    if (grows) showLevelUp(level);
    if (evolves) showEvolution(level);
}

void PetGrowthPage::showLevelUp(int level) {
    up1->setData(*row(), level);
    // The next level is within the cap, because refresh comes here only while the level is below
    // it.
    up2->setData(*row(), level + 1);
    // The layout has places for two costs and both are read by index, so levelUpCosts has to
    // return at least two entries for each level below the cap.
    const std::vector<pets::Cost> costs = pets::levelUpCosts(*row(), level);
    initItemIconWithID(*jinfen, costs[0].itemId);
    initItemIconWithID(*jinfen2, costs[1].itemId);
    showHeldAndNeeded(*ATKNum, *ATKNum2, costs[0].itemId, costs[0].count);
    showHeldAndNeeded(*ATKNum3, *ATKNum4, costs[1].itemId, costs[1].count);
}

void PetGrowthPage::showEvolution(int level) {
    HeroName1->setString(row()->name);
    showPetLevel(*HeroNameY1, level);
    // The present name and level are already set at this point. Without an adult form the second
    // name, both figures and the costs stay untouched.
    const PetTableData* adult = pets::formOf(*row(), pets::Adult);
    if (!adult) return;
    HeroName2->setString(adult->name);
    loopIn(*pet1, row()->animation);
    loopIn(*pet2, adult->animation);
    // The counter i keeps the icon, the held number and the needed number of one cost in the same
    // place of the layout.
    for (int i = 0; const pets::Cost& cost : pets::evolutionCosts(*row())) {
        initItemIconWithID(*elements_[i], cost.itemId);
        showHeldAndNeeded(*held_[i], *needed_[i], cost.itemId, cost.count);
        ++i;
    }
}

// The stage and the attributes don't need the level's table row, so they are shown before it is
// looked up. Only the two skill texts are left out when the row is missing.
void Pet_MainPanel_PetupCCD::setData(const PetTableData& row, int level) {
    upnum->setString(petStageText(row.type, level));
    attributes_.show(row, level);
    const PetLvTableData* step = pets::levelRow(row.type, level);
    if (!step) return;
    upnum1->setString(textOf("PET_LV_UP_skilllv", step->skillLevelCap));
    upnum2->setString(textOf("PET_LV_UP_skillnum", step->skillCount));
}

// ---- Taps

static bool holdsAll(const std::vector<pets::Cost>& costs, const char* key) {
    // Stops at the first cost that isn't covered, so with two items short the key is used for the
    // first of them only.
    return std::ranges::all_of(costs, [key](const pets::Cost& cost) { return holdsItems(cost.itemId, cost.count, key); });
}

void PetGrowthPage::levelUp() {
    // The costs are worked out afresh at the tap, from the pet's present level, and not taken from
    // what the page shows. The pet itself changes only with the reply.
    if (!pet() || !holdsAll(pets::levelUpCosts(*row(), pet()->info.level), "PET_LV_UP_NOCAILIAO")) return;
    request(STRUCT_NCS_ROLE_PET_UPLEVEL{pet()->info.uuid},
            {.wait = true, .once = true, .log = "SendData NCS_ROLE_PET_UPLEVEL Error!"});
}

void PetGrowthPage::evolve() {
    if (!pet() || !holdsAll(pets::evolutionCosts(*row()), "PET_LV_jinhua_NOCAILIAO")) return;
    request(STRUCT_NCS_ROLE_PET_EVOLVE{pet()->info.uuid},
            {.wait = true, .once = true, .log = "SendData NCS_ROLE_PET_EVOLVE Error!"});
}

// ---- Replies

static bool told(int result, const char* success, const char* failure) {
    // Too few items is told by its own code through toastError, and other failures by the caller's
    // text. Only result 0 returns true, and both replies go on from there.
    if (result == pets::TooFewItems) toastError(result);
    else toast(result ? failure : success);
    return result == 0;
}

void PetGrowthPage::levelledUp(const STRUCT_NCS_ROLE_PET_UPLEVEL_RESULT& r) {
    if (!told(r.result, "PET_LV_UP_OK", "PET_LV_UP_ERRO")) return;
    playOnceIn(*FootEffect, CMakeConfigInt::GetValueToInt("CONFIG_PET_LUUP_SPINE", 0));
    // The same id as before, since a level doesn't change the kind. An evolution passes the id of
    // the adult form instead.
    petChanged(petId_);
}

void PetGrowthPage::evolved(const STRUCT_NCS_ROLE_PET_EVOLVE_RESULT& r) {
    if (!told(r.result, "PET_LV_jinhua_OK", "PET_LV_jinhua_ERRO") || !row()) return;
    // Read before petChanged is called. Whoever listens may select the new pet through showPet,
    // which changes petId_, and row() would then be the adult, whose other form is not the one
    // wanted here.
    const int adult = row()->otherForm;
    mainScene().enterPetJinhuaAni(adult);
    petChanged(adult);
}
