// The choice of the hero who explores. The server hears of it when he sets out.
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Estate.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/public/ExplorationRules.h"

class Find_SelectCCB : public Screen<Find_SelectCCB> {
public:
    static void describe(Spec& s) { s.click("iconClick", &Self::iconClick, "miClick"); }
    void setData(int heroId, const Callback<int>& tapped);
    void setSelectdState(bool on) { Selected->setVisible(on); }
    int hero() const { return heroId_; }

private:
    void iconClick() { tapped_(heroId_); }

    int heroId_ = 0;
    Callback<int> tapped_;
    BIND(Sprite, Mark_pro, icon)
    BIND(Node, Mark_ing, Selected)
    BIND(MenuItemImage, miClick)
};
SCREEN(Find_SelectCCB)

class Find_Select : public Screen<Find_Select, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("close", &Self::dismiss).click("OKClick", &Self::OKClick, "OK"); }
    void setData(int slot);

private:
    void loaded() override { setOperatorState(); }
    void selectHero(int heroId);
    void OKClick();

    // The slot he chooses for, and the hero marked at the moment; 0 stands for no hero.
    int exploreId = 0, chosen = 0;
    std::vector<Weak<Find_SelectCCB>> cells;
    BIND(MenuItemImage, OK)
    BIND(Node, none)
    BIND(NewScrollViewV2, list)
};
SCREEN(Find_Select)

void GameMainScene::enterFindSelectLayer(int exploreId) {
    if (auto* s = pop<Find_Select>(1)) {
        s->setData(exploreId);
        s->setVisible(true);
    }
}

// ---- How it draws itself

void Find_Select::setData(int slot) {
    exploreId = slot;
    chosen = exploration::heroOf(slot);
    cells.clear();
    list->clearItem();
    for (const int hero : exploration::candidates()) {
        Find_SelectCCB& cell = addCell<Find_SelectCCB>(*list);
        cell.setData(hero, {this, &Self::selectHero});
        cell.setSelectdState(hero == chosen);
        cells.emplace_back(&cell);
    }
    list->align({.flow = Flow::Grid, .columns = 5});
    none->setVisible(cells.empty());
}

void Find_SelectCCB::setData(int heroId, const Callback<int>& tapped) {
    heroId_ = heroId;
    tapped_ = tapped;
    Mark_ing->setVisible(exploration::isAway(heroId));
    // A hero who is away stays in the list, marked, but can't be tapped.
    miClick->setEnabled(!exploration::isAway(heroId));
    initItemIconWithID(*icon, heroId, {.awakening = 1});
    getHeroNToURByItemId(*Mark_pro, heroId, {.awakening = 1, .anchor = {0, 0.5f}});
}

// ---- What each tap does

// He leaves another slot at once, even if this choice is cancelled.
void Find_Select::selectHero(int heroId) {
    // A second tap on the same hero takes the choice back: with 5 chosen, a tap on 5 gives 0 and a
    // tap on 7 gives 7.
    chosen = chosen == heroId ? 0 : heroId;
    // The cells are compared anew, so the mark leaves the old hero in the same pass; with 0 chosen
    // no hero keeps it.
    for (const Weak<Find_SelectCCB>& cell : cells)
        if (cell) cell->setSelectdState(cell->hero() == chosen);
    if (!chosen) return;
    // release gives the slot that he has left, or 0 if he was in none; that slot is announced so
    // that it is drawn without him.
    if (const int slot = exploration::release(chosen)) broadcast(explorerChosen, slot);
}

void Find_Select::OKClick() {
    // The choice goes into the model before the broadcast, since the page redraws the slot from
    // the model when it hears it. An empty choice, 0, goes the same way.
    exploration::choose(exploreId, chosen);
    dismiss();
    broadcast(explorerChosen, exploreId);
}
