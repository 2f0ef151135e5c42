// The pets' screen: the list of all pets, the selected one on its stage, its summoning, and three pages about it.
#include "Classes/GameMain/Heroes/Pet/Pet_MainPanel.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleHeroes.h"
#include "Classes/GameMain/Heroes/Pet/PetPage.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/scene/calls/Heroes.h"
#include "Classes/GameMain/scene/messages/Heroes.h"
#include "Classes/GameMain/scene/messages/Items.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Choices.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/PetRules.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/PetTables.h"
#include "Classes/public/names/Module.h"
#include "protocol/gift.h"
#include "protocol/pet.h"
#include "stage/Timeline.h"

namespace {

// The id of the last cell, which stands for no pet. That cell is never marked as selected.
constexpr int endOfList = 0;

bool canSummon(const PetTableData& row) {
    // A row that needs 0 pieces can't be summoned, though holding 0 would satisfy the comparison.
    // With 30 needed, 29 held is false and 30 is true.
    const int needed = piecesToSummon(row);
    return needed > 0 && Role::self()->GetItemCountByItemId(row.pieceItem) >= needed;
}

// His adults, his youths, those that he can summon, and the rest.
std::vector<int> listedPets() {
    std::vector<int> ids;
    // Two passes over the same bag, adults first. Each pet with a table row passes the test in
    // exactly one of them, so none is listed twice.
    for (const bool adult : {true, false})
        for (const auto& [uuid, pet] : Role::self()->bag.pets)
            if (pet->row && (pet->row->type > pets::Youth) == adult) ids.push_back(pet->row->id);
    for (const bool summonable : {true, false})
        for (const auto& [id, row] : PetTableData::dataMap)
            if (row->type == pets::Youth && !pets::owned(id) && !pets::owned(row->otherForm) && canSummon(*row) == summonable)
                ids.push_back(id);
    // Added even when there are no pets, so the list is never empty and setData() may call front()
    // on it.
    ids.push_back(endOfList);
    return ids;
}

}    // namespace

class Pet_MainPanel_PetCCB : public Screen<Pet_MainPanel_PetCCB> {
public:
    static void describe(Spec& s) {
        s.click("buttonClick", &Self::choose, "button").hear(petComposed, &Self::refresh).timelines("moren", "daixuan");
    }
    void setData(int petId, bool selected);

private:
    void refresh();
    // The cell doesn't mark itself. The panel hears petChosen in select(), and its refresh() fills
    // the cells again with the new selection.
    void choose() { broadcast(petChosen, petId_); }

    int petId_ = endOfList;
    BIND(Sprite, icon, Headnobody1, element)
    BIND(Node, button, clothSign, gosee, xuanzhong)
};
SCREEN(Pet_MainPanel_PetCCB)

class Pet_MainPanel : public Screen<Pet_MainPanel> {
public:
    static void describe(Spec&);
    void setData(int petId);    // 0: the first
    void callpetspine();
    int64_t selectedUuid() const { return pets::owned(petId_) ? pets::owned(petId_)->info.uuid : 0; }

private:
    // These numbers are also the indexes of pages_ and pageNodes_ and are given to the tabs, so
    // Info is MiddleTips1 and Growth is MiddleTips3. Keep the order the same in all of them.
    enum PageNumber { Info, Skills, Growth };
    void loaded() override;
    void refresh();
    void showStage(const PetTableData&);
    void showPieces(const PetTableData&);
    void turnTo(int page);
    void select(int petId);
    void summon();
    void summoned();
    void help() { mainScene().enterPetHelp(); }
    void collect() { mainScene().enterPetCollect(); }
    void leave() { mainScene().enterMainPage(); }

    int petId_ = 0, page_ = Info;
    bool ready_ = true;    // no summoning is being shown
    Weak<PetPage> pages_[3];
    BoundList<Node> pageNodes_{*this, "MiddleTips%d", 1, 3};
    BIND(MenuBiaoQian, tabs)
    BIND(NewScrollViewV2, petList)
    BIND(Node, petmoreinfo, pet, nopet, suipianyou, suipianno2, Headnobody1Effect)
    BIND(Label, HeroName, HeroNameY, petsuipianNum, petsuipianNum2)
    BIND(Sprite, Headnobody1, petjifen)
    BIND(MenuItem, zhaohuan)
};
SCREEN(Pet_MainPanel)

void Pet_MainPanel::describe(Spec& s) {
    s.click("infoBtn", &Self::turnTo, "info", Info)
        .click("skillBtn", &Self::turnTo, "skill", Skills)
        .click("upBtn", &Self::turnTo, "up", Growth)
        .click("helpClick", &Self::help, "help")
        .click("collectClick", &Self::collect, "collect")
        .click("Back", &Self::leave)
        .click("zhaohuanBtnhandler", &Self::summon, "zhaohuan")
        .hear(petChosen, &Self::select);
}

void GameMainScene::enterPetMainPanel(int petId) {
    // Both gates come before the page is asked for, so a refused entry doesn't touch the panel.
    if (!serverAllows(Module::Pets) ||
        !levelFrom(CMakeConfigInt::GetValueToInt("CONFIG_PET_OPEN_LV", 0), "ACTIVITY_MALL_LEVEL_ERR"))
        return;
    if (auto* s = page<Pet_MainPanel>()) {
        s->setVisible(true);
        s->setData(petId);
        showBar(true);
    }
}

int64_t selectedPetUuid() {
    const Pet_MainPanel* panel = mainScene().live<Pet_MainPanel>();
    return panel ? panel->selectedUuid() : 0;
}

void calls::playPetAnimation() {
    if (auto* panel = shownScreen<Pet_MainPanel>()) panel->callpetspine();
}

void Pet_MainPanel::loaded() {
    for (int i = 0; i < pageNodes_.size(); ++i) {
        // A node that isn't a PetPage gives null here, and refresh() then keeps that node hidden.
        PetPage* page = dynamic_cast<PetPage*>(pageNodes_[i].get());
        pages_[i] = page;
        // A page can change the selected pet too; it goes through select(), the same way as a tap
        // in the list.
        if (page) page->petChanged = {this, &Self::select};
    }
}

void Pet_MainPanel::setData(int petId) {
    page_ = Info;
    // 0 takes the first of the list: an adult if he has one, else a youth, else a pet to summon.
    select(petId ? petId : listedPets().front());
}

// ---- Drawing

void Pet_MainPanel::refresh() {
    // The one place where tabs, list, page and stage are brought in line with petId_ and page_.
    // Whatever changes either of them has to call it afterwards.
    tabs->defaultSelect(page_, false);
    // Filled from a new listedPets() each time, since a summoning moves a pet from the summonable
    // ones to his own.
    fillList<Pet_MainPanel_PetCCB>(*petList, listedPets(),
                                   [this](Pet_MainPanel_PetCCB& cell, int id) { cell.setData(id, id == petId_); },
                                   {.flow = Flow::Across});
    const PetTableData* row = PetTableData::getById(petId_);
    PetPage* page = pages_[page_].get();
    // A page that can't deal with a pet he doesn't own is dropped. No page node is visible then,
    // and the stage with the pieces shows instead, while page_ and the tab stay as chosen.
    if (page && !pets::owned(petId_) && !page->knowsAll()) page = nullptr;
    for (int i = 0; i < pageNodes_.size(); ++i) pageNodes_[i]->setVisible(i == page_ && page);
    // An id without a table row still updates tabs and list, but leaves the stage as it was.
    if (!row) return;
    if (page) page->showPet(petId_);
    // The figure is visible unless the page in use claims its place.
    petmoreinfo->setVisible(!page || !page->hidesFigure());
    showStage(*row);
}

// A pet of his own moves on the stage with its level. For any other the level is 0, and its
// silhouette and pieces take the place of the figure.
void Pet_MainPanel::showStage(const PetTableData& row) {
    const Pet* mine = pets::owned(petId_);
    HeroName->setString(row.name);
    showPetLevel(*HeroNameY, mine ? mine->info.level : 0);
    pet->setVisible(mine);
    nopet->setVisible(!mine);
    if (mine) loopIn(*pet, row.animation);
    else showPieces(row);
}

void Pet_MainPanel::showPieces(const PetTableData& row) {
    Headnobody1->initWithFile(row.silhouette);
    // Info and Growth each have their own node for the pieces; on Skills neither is visible.
    suipianyou->setVisible(page_ == Info);
    suipianno2->setVisible(page_ == Growth);
    initItemIconWithID(*petjifen, row.pieceItem);
    showHeldAndNeeded(*petsuipianNum, *petsuipianNum2, row.pieceItem, piecesToSummon(row));
}

void Pet_MainPanel_PetCCB::setData(int petId, bool selected) {
    petId_ = petId;
    xuanzhong->setVisible(selected && petId != endOfList);
    // The selected cell takes no taps, so it can't choose itself again. Set both ways, because the
    // same cell may be filled later for another pet.
    allowTaps(*this, !selected);
    refresh();
}

// Also runs by itself on petComposed, so it works from petId_ alone. There are three looks: the
// icon of an owned pet, the silhouette of one that he lacks (with clothSign if it can be
// summoned), and gosee alone for the cell without a row.
void Pet_MainPanel_PetCCB::refresh() {
    const PetTableData* row = PetTableData::getById(petId_);
    const bool owned = pets::owned(petId_), summonable = row && !owned && canSummon(*row);
    gosee->setVisible(!row);
    button->setVisible(row);
    element->setVisible(row);
    icon->setVisible(owned);
    Headnobody1->setVisible(row && !owned);
    clothSign->setVisible(summonable);
    if (stage::TimelinePlayer* timelines = stage::timelineOf(this)) timelines->run(summonable ? "daixuan" : "moren");
    if (!row) return;
    element->initWithFile(row->element);
    // The id of a pet's table row serves as its item id as well.
    if (owned) initItemIconWithID(*icon, petId_);
    else Headnobody1->initWithFile(row->smallSilhouette);
}

// ---- Taps

void Pet_MainPanel::turnTo(int page) {
    // While a summoning is shown the page can't change; the tabs are set back to the page that is
    // still open.
    if (!ready_) return tabs->defaultSelect(page_, false);
    page_ = page;
    refresh();
}

void Pet_MainPanel::select(int petId) {
    petId_ = petId;
    refresh();
}

// The bag reads the reply, and calls back when the pieces have become a pet.
void Pet_MainPanel::summon() {
    const PetTableData* row = PetTableData::getById(petId_);
    if (!row || pets::owned(petId_)) return;
    if (!canSummon(*row)) return toast("PET_COMPOUND_NOT_ENOUGH", piecesToSummon(*row));
    STRUCT_NC_ROLE_PIECE_COMPOUND ask;
    // The request names a stack of pieces by uuid, not the pet. If several stacks have this item
    // id, the last one found is sent.
    for (const auto& [uuid, piece] : Role::self()->getAllItemPieces())
        if (piece->info.itemId == row->pieceItem) ask = {uuid};
    request(ask, {.wait = true, .once = true, .log = "SendData NCS_ROLE_PIECE_COMPOUND Error!"});
}

// Shuts the tabs and the summoning button while the effect plays. Only summoned() opens them
// again, so it has to be called at the end of the effect.
void Pet_MainPanel::callpetspine() {
    ready_ = false;
    zhaohuan->setEnabled(false);
    playOnceIn(*Headnobody1Effect, CMakeConfigInt::GetValueToInt("CONFIG_PET_CALL_SPINE", 0), {this, &Self::summoned});
}

void Pet_MainPanel::summoned() {
    ready_ = true;
    zhaohuan->setEnabled(true);
    // The pet is his by now, so this puts its figure on the stage where the silhouette was.
    refresh();
}

// ---- What comes at any time

static void showNewOwner(const STRUCT_NCS_ROLE_PET_MODIFY_OWNER_RESULT& r) {
    GameMainScene& scene = mainScene();
    // Before the result is tested, so that a failure takes the waiting layer away too.
    scene.hideWaittingLayer();
    if (!passed(r.result, {otherwise("PET_SKILL_FULING_ERRO")})) return;
    toast("PET_SKILL_FULING_OK");
    // The pet comes from petToGive in RoleHeroes, not from the reply, so that field has to be set
    // still when the reply arrives.
    const Pet* given = Role::self()->bag.find<Pet>(role<RoleHeroes>().petToGive);
    if (given && scene.getFightHeroReplaceLayer()) scene.enterPetMainPanel(given->info.itemId);
}
// Passed on as a broadcast, so this code needn't know the listeners; Pet_TrainWay redraws itself
// on it.
static void showTrainings(const STRUCT_NS_ROLE_PET_PET_TRAIN_DATA&) { broadcast(petTrainingsChanged); }
static void showCollections(const STRUCT_NCS_ROLE_PET_TASK_DATA&) { mainScene().RefreshRoleInfoLayer(); }
static const SceneRows shown{showNewOwner, showTrainings, showCollections};
