// The bag: all that the player owns, in six tabs and pages of sixty.
#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/net/MessagePump.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleEquipment.h"
#include "Classes/Core/role/RoleHeroes.h"
#include "Classes/GameMain/Items/Bag/BagCellCCB.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Items.h"
#include "Classes/GameMain/widgets/Choices.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/GameMain/widgets/TopItemPage.h"
#include "Classes/public/BagLists.h"
#include "Classes/public/Item.h"
#include "Classes/public/names/Page.h"

using namespace bagLists;

namespace {

// The first six are the tabs, in their order. Gifts have none of their own.
enum List { HeroList, EquipList, StuffList, TreasureList, PieceList, RuneList, GiftList };
// With the five columns of showPage, a full page has twelve rows.
constexpr int cellsOnPage = 60;

// The filters of the heroes, from the left.
constexpr struct {
    // The rows stand in the same order as filterButtons in BagLayer, since one number picks from
    // both. A row added or moved here must be added or moved there too.
    const char* selector;
    int heroType;
} filters[] = {
    {"TotalBtnClick", anyHeroType}, {"type6BtnClick", 13}, {"type7BtnClick", 12}, {"type5BtnClick", 6},
    {"HumanBtnClick", 0},           {"GodBtnClick", 1},    {"GoblinBtnClick", 2}, {"type4BtnClick", 3},
};
// Places in filters and filterButtons, not hero types: DarkHeroes is 1, and the row at 1 has type
// 13.
enum Filter { AllHeroes, DarkHeroes, LightHeroes };

// Gathers the list anew at each call, so that callers see the bag as it is now. The hero type
// matters to the heroes alone.
Items collect(List list, int heroType) {
    switch (list) {
        case HeroList: return getHeroByType(heroType);
        case EquipList: return getWeapon();
        case StuffList: return getStuff();
        case TreasureList: return getBaowu(anyKind);
        case PieceList: return getBagPiece();
        case RuneList: return getFuWen();
        case GiftList: return getGift();
    }
    return {};
}

}    // namespace

// One scroll view serves all the lists. A tap on a tab goes to choose, which sets list_ and the
// buttons around it; for heroes it goes on to filter, which sets heroType_. Both end in showPage,
// which gathers the things that list_ and heroType_ ask for and spreads one page of them over a
// fixed set of cells. Pushes from the server arrive through refreshSoon and redraw the same list.
class BagLayer : public Screen<BagLayer> {
public:
    static void describe(Spec& s) {
        s.click("BagHeroBtnClick", &Self::choose, "BagHeroBtn", HeroList)
            .click("BagWeapon", &Self::choose, "BagWeaponBtn", EquipList)
            .click("BagStuff", &Self::choose, "BagStuffBtn", StuffList)
            .click("BagBaoBtnClick", &Self::choose, "BagBaoBtn", TreasureList)
            .click("BagPieceBtnClick", &Self::choose, "BagPieceBtn", PieceList)
            .click("BagRuneBtnClick", &Self::choose, "BagRuneBtn", RuneList)
            .click("BagGiftBtnClick", &Self::choose, {}, GiftList)
            .click("PageUpClick", &Self::turn, "PageUp", -1)
            .click("PageDownClick", &Self::turn, "PageDown", 1)
            .click("composeBtnClick", &Self::composeBtnClick)
            .click("sellBtnClick", &Self::sellBtnClick)
            .click("DecomposeBtnClick", &Self::DecomposeBtnClick)
            .hear(roleChanged, &Self::refreshSoon);
        // The number handed to filter is the place in filters, not the hero type.
        for (int i = 0; i < int(std::size(filters)); ++i) s.click(filters[i].selector, &Self::filter, {}, i);
    }
    void show(int tab, bool keepPage);
    void refreshAll();
    void refreshEquip();

private:
    void loaded() override;
    void refreshSoon();
    void showPage(bool returns = false);
    void changeBtnLable(int tab);
    void freshBtnRedPoint();
    void refreshHeroTypeBtn();
    void choose(int list);
    void filter(int number);
    void turn(int by);
    void composeBtnClick();
    void sellBtnClick() { mainScene().enterBagOneBtnSell(); }
    void DecomposeBtnClick() { mainScene().enterBaowuFenjie(); }

    List list_ = HeroList;
    int heroType_ = anyHeroType;
    Pages pages_{cellsOnPage};
    bool returns_ = false;    // to the list that he left
    // Made once and used for every page. These references keep the cells alive while they are out
    // of the scroll view.
    std::vector<Ref<BagCellCCB>> cells_;
    // The height of the view varies with the tab, so the size it was loaded with is kept here to
    // be restored.
    Size fullView_;

    BIND(MenuBiaoQian, tabs)
    BIND(NewScrollViewV2, BagItem)
    BIND(MenuItem, PageUp, PageDown)
    Bound<Label> pageText{*this, "Page"};
    Bound<Node> viewOfHeroes{*this, "BagHero"};    // shorter, for the filters
    BIND(Node, actionNode, NodeHeroTab, tabselect_img, NodeSellBtn, NodeDecompose, NodeComposeBtn)
    BIND(Node, none, TipItemItem, TipPieceItem, TipRuneItem, IMGBag_Bubble)
    Bound<Node> filterButtons[std::size(filters)] = {
        {*this, "Total_node"}, {*this, "type6_node"}, {*this, "type7_node"},  {*this, "type5_node"},
        {*this, "Human_node"}, {*this, "God_node"},   {*this, "Goblin_node"}, {*this, "type4_node"},
    };
};
SCREEN(BagLayer)

void GameMainScene::selectBag(ShowBiaoQianIndex tab, bool keepPage) {
    if (auto* s = page<BagLayer>()) {
        s->show(tab, keepPage);
        s->setVisible(true);
        setEnableRecursiveCascading(this, true);
        setCurrentLayerState(Page::Bag);
        showBar(true);
        role<RoleHeroes>().assistantsOpenedFrom = 0;    // an assistant who grows here leads to the line-up
    }
}

void GameMainScene::selectBaowuBag() {
    if (live<BagLayer>()) selectBag(TreasureList, false);
    else logInfo("bag", "bag layer not exist");
}

void GameMainScene::refreshBagLayer() {
    if (auto* s = live<BagLayer>(); s && s->isVisible()) s->refreshAll();
}

void GameMainScene::RefreshBagLayerEquip() {
    if (auto* s = live<BagLayer>(); s && m_nLayerState == Page::Bag) s->refreshEquip();
}

void calls::enableBagGuide() {
    if (auto* s = mainScene().live<BagLayer>(); s && NodeNameLayer::isGuideLayerVisible(s)) s->enableGuide();
}

void BagLayer::loaded() {
    // Must come before changeBtnLable, which shrinks the view for the heroes; otherwise the short
    // size would be kept as the full one.
    fullView_ = BagItem->getViewSize();
    for (int i = 0; i < cellsOnPage; ++i) cells_.emplace_back(BagCellCCB::getOneInstance());
    changeBtnLable(HeroList);
    bob(*IMGBag_Bubble);
}

void BagLayer::show(int tab, bool keepPage) {
    // He returns only if the caller asks for it, the tab is the one he left, and something is
    // still laid out there. Coming from the gifts to the treasures isn't a return, as list_ is
    // then GiftList.
    returns_ = keepPage && tab == list_ && BagItem->getItemCount() > 0;
    tabs->defaultSelect(tab, true);
    // Raised only while the tab is being selected, where choose reads it. Left on, it would make
    // later taps on a tab keep the old page.
    returns_ = false;
    mainScene().runEnterAction(actionNode.get(), true);
}

// ---- How it draws itself

// One answer of the server may push dozens of things.
void BagLayer::refreshSoon() {
    // The callback holds no pointer to this layer. It looks the layer up again when it runs, and
    // does nothing if the bag is gone or hidden by then.
    MessagePump::GetInstance()->afterMessages([] { mainScene().refreshBagLayer(); });
}

void BagLayer::refreshAll() {
    showPage();
    freshBtnRedPoint();
}

void BagLayer::refreshEquip() {
    if (list_ == EquipList) showPage();
}

// A cell that stays on the page stays in the list: a push doesn't take it from under the finger.
void BagLayer::showPage(bool returns) {
    const Items items = collect(list_, heroType_);
    none->setVisible(items.empty());
    // A turn by 0 asks for no other page, but lets pages_ fit itself to the new size, so it has to
    // run before first and end are read.
    pages_.turn(*BagItem, 0, items.size());    // some may have gone
    // With first at 120 and end at 130, cells 0 to 9 are filled with things 120 to 129 and the
    // other 50 cells leave the view.
    const size_t first = pages_.first(items.size()), end = pages_.end(items.size());
    for (size_t i = 0; i < cells_.size(); ++i) {
        BagCellCCB& cell = *cells_[i];
        if (first + i >= end) {
            cell.removeFromParent(false);
            continue;
        }
        // Cells leave from the tail and come back in rising order, so those in the view keep the
        // order of the list without being added again.
        if (!cell.getParent()) BagItem->addItem(&cell);
        cell.setInfo(items[first + i]);
    }
    BagItem->align({.flow = Flow::Grid, .keepPos = returns, .gap = -8, .columns = 5, .columnGap = -25});

    pageText->setString(pages_.text(items.size()));
    showArrows(pages_, items.size(), *PageUp, *PageDown);
    for (size_t i = 0; i < end - first; ++i) cells_[i]->enableGuide();
}

void BagLayer::changeBtnLable(int tab) {
    NodeHeroTab->setVisible(tab == HeroList);
    NodeSellBtn->setVisible(tab == HeroList);
    NodeDecompose->setVisible(tab == TreasureList);
    NodeComposeBtn->setVisible(tab == PieceList);
    // The heroes get the shorter view because the row of filters takes its place above or below
    // the grid only on their tab.
    BagItem->setViewSize(tab == HeroList ? viewOfHeroes->getContentSize() : fullView_);
}

void BagLayer::freshBtnRedPoint() {
    const bool composable = hasBagPieceCanCompouned();
    TipPieceItem->setVisible(composable);
    IMGBag_Bubble->setVisible(composable);
    TipItemItem->setVisible(Role::self()->hasAvaliabeGift());
    TipRuneItem->setVisible(role<RoleEquipment>().runeButtonDot);
}

// Spaces the filter buttons by how many of the two special ones are open: none gives steps of 92,
// one 76.7, both 65.7. Hidden buttons take no place. From x = 100 with one open, the visible
// buttons stand at 100, 176.7, 253.4 and so on. The first button sets the start and keeps its own
// place, so repeated calls don't shift the row.
void BagLayer::refreshHeroTypeBtn() {
    static constexpr float steps[] = {92, 76.7f, 65.7f};
    const bool dark = role<RoleHeroes>().isUrDarkHeroOpen, light = role<RoleHeroes>().isUrLightHeroOpen;
    filterButtons[DarkHeroes]->setVisible(dark);
    filterButtons[LightHeroes]->setVisible(light);
    float x = filterButtons[AllHeroes]->getPosition().x;
    for (const Bound<Node>& button : filterButtons)
        if (button->isVisible()) button->setPositionX(std::exchange(x, x + steps[dark + light]));
}

// ---- What each tap does

void BagLayer::choose(int list) {
    freshBtnRedPoint();
    // The gifts have no tab, so they borrow the buttons and the view size of the treasures.
    changeBtnLable(list == GiftList ? TreasureList : list);
    if (list == RuneList) role<RoleEquipment>().runeButtonDot = false;
    list_ = List(list);
    // Comes before filter, which puts the selection mark at the place of a button; the buttons
    // must have been spaced by then.
    if (list == HeroList) refreshHeroTypeBtn();
    // On a return the page and the hero filter stay as he left them, and the scroll position is
    // kept too.
    if (returns_) return showPage(true);
    // filter opens the first page and draws it, so nothing is left to do here.
    if (list == HeroList) return filter(AllHeroes);
    pages_.open(*BagItem);
    showPage();
}

void BagLayer::filter(int number) {
    tabselect_img->setPositionX(filterButtons[number]->getPosition().x);
    showChoice(filterButtons, number);
    role<RoleHeroes>().replaceMode = 0;
    heroType_ = filters[number].heroType;
    pages_.open(*BagItem);
    showPage();
}

void BagLayer::turn(int by) {
    // Counts the list anew, as it may have changed since it was drawn, and draws only if the page
    // did turn.
    if (pages_.turn(*BagItem, by, collect(list_, heroType_).size())) showPage();
}

// Puts each stack that can be composed into one request, with its whole count. With no such stack
// nothing is sent and a toast tells him so.
void BagLayer::composeBtnClick() {
    STRUCT_NCS_ROLE_ITEM_COMPOUND_QUICK all;
    for (const Item* piece : getPiecesToCompose()) all.items.push_back({piece->info.uuid, piece->info.count});
    if (all.items.empty()) toast("BAG_PIECE_HECHENG");
    else request(all, {.once = true});
}
