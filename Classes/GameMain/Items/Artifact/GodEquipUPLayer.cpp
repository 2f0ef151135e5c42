// With all divine artifacts won, they grow as one: levels add to every hero, and refining multiplies that.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleEquipment.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/kit/uncover.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/public/ArtifactRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "base/UserDefaults.h"
#include "protocol/role.h"

class GodEquipUPLayer : public Screen<GodEquipUPLayer> {
public:
    // The tab's number: the buttons pass it to updateUIByType(), which keeps it in tab_, and
    // takeStep() decides by it what to ask for.
    enum EquipUPType { Levels, Refining };

    static void describe(Spec& s) {
        s.click("BtnLvUpClick", &Self::updateUIByType, "BtnLvUp", Levels)
            .click("BtnRefineClick", &Self::updateUIByType, "BtnRefine", Refining)
            .click("UPBtnClick", &Self::takeStep, "UPBtn")
            .click("CostBtn1Click", &Self::explainCost, "CostBtn1")
            .click("backToTheCity", &Self::backToTheCity)
            .click("helpClick", &Self::openHelp, "help")
            .reply(&Self::levelled)
            .reply(&Self::refined);
    }
    void show();

private:
    // One place for each artifact; the loop in show() runs over the table and relies on there
    // being no more than these.
    static constexpr int places = 4;

    void showPlace(int place, bool on);
    void beginReveal();
    void flashNextPlace();
    void revealPlace();
    void updateUIByType(int tab);
    // Serves both tabs, so both tables must offer the same column names.
    template<class Table> void showStep(int level);

    void takeStep();
    void explainCost() { mainScene().enterItemInfo(costItem_, 1, 1); }
    void backToTheCity() { mainScene().enterMainPage(); }
    void openHelp() { mainScene().enterGodEquipHelp(); }

    void levelled(const STRUCT_NCS_ROLE_ROLE_SHENQI_LEVELUP_RTN&);
    void refined(const STRUCT_NCS_ROLE_ROLE_SHENQI_JINGLIAN_RTN&);
    void announceRefining();

    // costItem_ is the material of the step on show, kept for a tap on its icon. revealed_ counts
    // the places already uncovered and so is also the index of the next one.
    int tab_ = Levels, costItem_ = 0, revealed_ = 0;
    int refinedBefore_ = 0;    // a refusal answers this level again
    struct Values {
        Bound<Label> level, hp, attack, armor, speed;
    };
    // The labels ending in 1 show the present level, those ending in 2 the one after it.
    Values now_{{*this, "lblLv1"}, {*this, "lblHP1"}, {*this, "lblAttack1"}, {*this, "lblDefense1"}, {*this, "lblSpeed1"}};
    Values next_{{*this, "lblLv2"}, {*this, "lblHP2"}, {*this, "lblAttack2"}, {*this, "lblDefense2"}, {*this, "lblSpeed2"}};
    BoundList<Node> figure_{*this, "EquipSpine%d", 1, places}, flash_{*this, "EquipFlash%d", 1, places};
    BoundList<Label> name_{*this, "lblName%d", 1, places};
    BIND(MenuBiaoQian, tabs)
    BIND(Label, CostNum1, CostNum2)
    BIND(Sprite, CostIcon1)
    BIND(Node, TipLvUp, TipRefine, lblLvTitle1, lblLvTitle2, lblUPBtn, lblRefineBtn, NodeArrow, NodeTOP, NodeBtn, NodeCost)
    BIND(Node, NodeSilver, NodeSpine_refine1, NodeSpine_refineTitle, NodeLocation, NodeBot)
};
SCREEN(GodEquipUPLayer)

static const auto& his() { return role<RoleEquipment>().artifact; }

// ---- Opening

void GameMainScene::enterGodEquipUPLayer() {
    if (auto* s = page<GodEquipUPLayer>()) {
        s->show();
        uncover(*s, Page::ArtifactsUp);
    }
}

// On the first visit the figures, their names and the lower part start hidden and are uncovered
// one by one; afterwards they are there at once. The values are drawn through the selected tab in
// both cases.
void GodEquipUPLayer::show() {
    constexpr const char* seenKey = "GodEquipUPLayerFirst";
    const bool seen = userDefaults().getBool(seenKey);
    for (int place = 0; const auto [id, artifact] : ShenQiTableData::dataMap) {
        name_[place]->setString(artifact->name);
        loopIn(*figure_[place], artifact->animation);
        // The place moves on here, in its last use of the round, so the lines above still mean the
        // same one.
        showPlace(place++, seen);
    }
    NodeBot->setVisible(seen);
    if (!seen) {
        // Noted before the reveal begins, so a reveal that is broken off does not play again on a
        // later visit.
        userDefaults().setBool(seenKey, true);
        later(0.5f, &Self::beginReveal);
    }
    tabs->defaultSelect(Levels, true);
}

// ---- The reveal

void GodEquipUPLayer::showPlace(int place, bool on) {
    figure_[place]->setVisible(on);
    name_[place]->setVisible(on);
}

// Starts the chain of timers. The light comes 0.5 seconds after opening and the first flash at
// 1.16; the figures follow at 1.31, 1.61, 1.91 and 2.21, the last together with the lower part.
void GodEquipUPLayer::beginReveal() {
    constexpr int gatheringLight = 223;
    playOnceIn(*NodeLocation, gatheringLight);
    later(0.66f, &Self::flashNextPlace);
}

void GodEquipUPLayer::flashNextPlace() {
    constexpr int flash = 224;
    playOnceIn(*flash_[revealed_], flash);
    later(0.15f, &Self::revealPlace);
}

void GodEquipUPLayer::revealPlace() {
    // Raising the count here moves the next flash to the next place. After the fourth it equals
    // places, and the chain ends.
    showPlace(revealed_++, true);
    if (revealed_ < places) later(0.15f, &Self::flashNextPlace);
    else NodeBot->setVisible(true);
}

// ---- Drawing

static std::string valueText(int points) { return format("%d", points); }
// The type of a table's column picks the overload: whole points are written as they are, a factor
// as a percentage.
static std::string valueText(float factor) { return RoleAssist::convertFloatToPercentInt(factor); }

// Fills both columns of values for a level, and the cost of the step between them. An unknown
// level hides both columns; the last one hides the second and shows NodeTOP in place of the button
// and the cost.
template<class Table> void GodEquipUPLayer::showStep(int level) {
    const auto showValues = [](Values& labels, const Table* row) {
        for (const auto* label : {&labels.level, &labels.hp, &labels.attack, &labels.armor, &labels.speed})
            (*label)->setVisible(row);
        if (!row) return;
        labels.level->setString("%d", row->id);
        labels.hp->setString(valueText(row->hp));
        labels.attack->setString(valueText(row->attack));
        labels.armor->setString(valueText(row->armor));
        labels.speed->setString(valueText(row->speed));
    };
    // The next row is looked up only from a known one, so without a present level there is no step
    // on offer either.
    const Table *row = Table::getById(level), *next = row ? Table::getById(level + 1) : nullptr;
    showValues(now_, row);
    showValues(next_, next);
    for (const auto* node : {&NodeArrow, &NodeBtn, &NodeCost}) (*node)->setVisible(next);
    NodeTOP->setVisible(row && !next);
    if (!next) return;
    // The price of a step stands in the row of the level it starts from, not in the row it leads
    // to.
    costItem_ = row->itemId;
    initItemIconWithID(*CostIcon1, costItem_);
    // Held against needed: 3 in the bag for a price of 5 reads "3/5".
    CostNum1->setString("%d/%d", Role::self()->GetItemCountByItemId(costItem_), row->itemCount);
}

// Besides changing tabs this is the way to redraw: both replies call it with the tab already open.
void GodEquipUPLayer::updateUIByType(int tab) {
    tab_ = tab;
    for (const auto* node : {&lblUPBtn, &lblLvTitle1, &NodeSilver}) (*node)->setVisible(tab == Levels);
    for (const auto* node : {&lblRefineBtn, &lblLvTitle2}) (*node)->setVisible(tab == Refining);
    if (tab == Levels) showStep<ShenQiLevelTableData>(his().level);
    else showStep<ShenQiJingLianTableData>(his().refineLevel);
    // Set under either tab, but seen only under Levels, where NodeSilver is visible.
    if (const ShenQiLevelTableData* step = artifacts::levelStep(his().level)) CostNum2->setString("%d", step->gold);
    // Each tip speaks for the tab that is not open, when a step could be taken there.
    TipLvUp->setVisible(tab != Levels && artifacts::canLevel());
    TipRefine->setVisible(tab != Refining && artifacts::canRefine());
}

// ---- Taps

void GodEquipUPLayer::takeStep() {
    // Takes a step from either table. A null step, when there is none to take, gives false, so no
    // request goes out.
    const auto holdsItemsOf = [](const auto* step) {
        return step && holdsItems(step->itemId, step->itemCount, "SHENQIITEM_NOHAVE");
    };
    if (tab_ == Levels) {
        const ShenQiLevelTableData* step = artifacts::levelStep(his().level);
        // Silver is checked before the items. Being short of it opens the tip for more and ends
        // the attempt there.
        if (step && !holds(RV_SILVER, step->gold, nullptr)) mainScene().enterCommGoldTip();
        else if (holdsItemsOf(step)) request(STRUCT_NCS_ROLE_ROLE_SHENQI_LEVELUP{}, {.wait = true, .once = true});
    } else if (holdsItemsOf(artifacts::refineStep(his().refineLevel))) {
        // Must be noted before the request goes out, because refined() compares the answer with
        // it.
        refinedBefore_ = his().refineLevel;
        request(STRUCT_NCS_ROLE_ROLE_SHENQI_JINGLIAN{}, {.wait = true, .once = true});
    }
}

// ---- Replies

void GodEquipUPLayer::levelled(const STRUCT_NCS_ROLE_ROLE_SHENQI_LEVELUP_RTN&) {
    // Nothing is read from the reply; the new level comes from the role's data.
    updateUIByType(tab_);
    mainScene().RefreshRoleInfoLayer();
}

void GodEquipUPLayer::refined(const STRUCT_NCS_ROLE_ROLE_SHENQI_JINGLIAN_RTN& r) {
    constexpr int refining = 221;
    updateUIByType(tab_);
    mainScene().RefreshRoleInfoLayer();
    // The same level as before means that nothing was refined, so there is nothing to celebrate.
    // From level 3, an answer of 3 stops here, while 4 plays the effect and brings the title 1.33
    // seconds later.
    if (r.refineLevel == refinedBefore_) return;
    playOnceIn(*NodeSpine_refine1, refining);
    later(1.33f, &Self::announceRefining);
}

void GodEquipUPLayer::announceRefining() {
    constexpr int titles = 318;
    playOnceIn(*NodeSpine_refineTitle, titles, "godequiprefine");
}
