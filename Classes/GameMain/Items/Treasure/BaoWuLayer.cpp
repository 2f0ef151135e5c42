// The hub in which one treasure grows: four pages behind tabs. It reads the replies to all of them.
#include "Classes/GameMain/Items/Treasure/BaoWuYangcheng.h"
#include "Classes/GameMain/scene/calls/Heroes.h"
#include "Classes/GameMain/scene/calls/Items.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/names/Page.h"
#include "protocol/treasure.h"
#include "stage/SecondTap.h"

// Keeps the chosen treasure, an optional heir and the open page, and hands the pair to a page
// whenever its tab is chosen. Entry comes through selectBaowuYancheng, which calls setData; from
// there, as from each tab, choose asks mayEnter, builds the page if need be and fills it. Pages
// send their own requests, but the answers land here and go to the current page, first as an
// animation and then, except after a transfer, as a redraw. The power prompt reads its delay from
// here, so that the number waits for the animation.
class BaoWuLayer : public Screen<BaoWuLayer> {
public:
    static void describe(Spec& s) {
        s.click("OnQianghuaNewestClick", &Self::choose, {}, int(TreasurePage::Strengthen))
            .click("qianghuaclick", &Self::choose, "Baowuqianghua", int(TreasurePage::Forge))
            .click("jinglianclick", &Self::choose, "Baowujinglian", int(TreasurePage::Refine))
            .click("zhuanyiclick", &Self::choose, "Baowuzhuanyi", int(TreasurePage::Transfer))
            .click("backBtnClick", &Self::backBtnClick)
            .reply(&Self::strengthened)
            .reply(&Self::forged)
            .reply(&Self::refined)
            .reply(&Self::transferred);
    }
    void setData(TreasureRef, TreasurePage, TreasureRef heir);
    TreasureRef heir() const { return heir_; }
    float getFightPointAnimationDelay() const { return fightPointAnimationDelay_; }

private:
    struct Tab {
        const char* pageClass;
        Bound<Node> holder;
        float powerDelay;    // until its animation is over
        Ref<BaoWuYangcheng> page;
    };

    BaoWuYangcheng& current();
    void showTabs();
    void choose(int page);
    void backBtnClick() { takeWayBack(); }
    void strengthened(const STRUCT_NCS_ROLE_TREASURE_STRENGTH_RESPONSE&);
    void forged(const STRUCT_NCS_ROLE_TREASURE_FORGING_RESPONSE&);
    void refined(const STRUCT_NCS_ROLE_TREASURE_REFINE_RESPONSE&);
    void transferred(const STRUCT_NCS_ROLE_TREASURE_TRANSFORM_RESPONSE&);

    TreasureRef treasure_, heir_;
    TreasurePage page_ = TreasurePage::Forge;
    float fightPointAnimationDelay_ = 0;
    BIND(MenuBiaoQian, tabs)
    Tab tabs_[4]{{"BaoWuQiangHuaNewest", {*this, "strengthCCB"}},
                 {"BaoWuQiangHua", {*this, "qianghuaCCB"}, BaoWuYangcheng::hammering},
                 {"BaowuJingLian", {*this, "jinglianCCB"}, 1.6f},
                 {"BaoWuTransfer", {*this, "zhuanyiCCB"}, 2.2f}};
};
SCREEN(BaoWuLayer)

void GameMainScene::selectBaowuYancheng(int64_t treasure, int tab, int64_t heir) {
    // The tab becomes an index into tabs_, so numbers outside 0 to Transfer are turned away here,
    // as is an id that makes an empty reference.
    if (!TreasureRef(treasure) || tab < 0 || tab > int(TreasurePage::Transfer)) return;
    if (auto* s = page<BaoWuLayer>()) {
        showBar(true);
        s->setVisible(true);
        s->setData(treasure, TreasurePage(tab), heir);
        setCurrentLayerState(Page::TreasureRefine);
        stage::skipSecondTap();    // "Up to 5 levels" lies on the way here
    }
}

// The hub stays up below the list in which he chooses one.
int64_t calls::lastTransferTarget() {
    const BaoWuLayer* hub = mainScene().live<BaoWuLayer>();
    return hub ? hub->heir().uuid : 0;
}

void calls::promptFightPointOfTreasure(int64_t delta) {
    const BaoWuLayer* hub = shownScreen<BaoWuLayer>();
    auto* prompt = CallFunc::create(&mainScene(), [delta](GameMainScene*) { promptFightPoint(delta); });
    // Runs on the main scene, not on the hub. With no hub shown the delay is 0; with the refining
    // page open it is 1.6 seconds.
    mainScene().runAction(Sequence::create({DelayTime::create(hub ? hub->getFightPointAnimationDelay() : 0), prompt}));
}

void BaoWuLayer::setData(TreasureRef treasure, TreasurePage page, TreasureRef heir) {
    treasure_ = treasure;
    heir_ = heir;
    page_ = TreasurePage::Strengthen;    // where he stays when the page is refused
    choose(int(page));
    // Suppose Refine is asked for and refused: page_ is still Strengthen, differs from Refine, and
    // a second choose opens Strengthen. When Refine is accepted, page_ equals it and nothing more
    // happens.
    if (page_ != page) choose(int(page_));
}

// ---- How it draws itself

// A page is made when it is first needed: all four would hold up the frame that opens the hub.
BaoWuYangcheng& BaoWuLayer::current() {
    Tab& tab = tabs_[int(page_)];
    if (!tab.page) {
        auto* read = dynamic_cast<BaoWuYangcheng*>(ScreenClass::find(tab.pageClass)->read());
        // When the class yields no page of this kind, a plain base page takes its place. Its
        // updateUI and playAnimation do nothing, so callers can use the result without a null
        // test.
        tab.page = read ? Ref<BaoWuYangcheng>(read) : make<BaoWuYangcheng>();
        tab.holder->addChild(tab.page.get());
    }
    return *tab.page;
}

void BaoWuLayer::showTabs() {
    tabs->defaultSelect(int(page_), false);
    for (const Tab& tab : tabs_)
        if (tab.page) tab.page->setVisible(&tab == &tabs_[int(page_)]);
}

// ---- What each tap does

void BaoWuLayer::choose(int tab) {
    // A refusal changes neither page_ nor the heir, yet showTabs still runs below, to set the tab
    // menu back to the page that is really open.
    if (const auto page = TreasurePage(tab); mayEnter(page, treasure_.get())) {
        page_ = page;
        // Strengthen is left out on purpose of this list: a look at that page and back to Transfer
        // keeps the chosen heir.
        if (page == TreasurePage::Forge || page == TreasurePage::Refine) heir_ = {};
        // Strengthen sets no delay of its own, so the value of the page before stays in force.
        if (page != TreasurePage::Strengthen) fightPointAnimationDelay_ = tabs_[tab].powerDelay;
        // Ends in updateUI(true), so each visit to a page starts from rest with its choices
        // forgotten.
        current().setData(treasure_, heir_);
    }
    showTabs();
}

// ---- What each reply does

void BaoWuLayer::strengthened(const STRUCT_NCS_ROLE_TREASURE_STRENGTH_RESPONSE& r) {
    if (!passed(r.result, {otherwise("OPERATION_FAILED")})) return;
    current().playAnimation(true);
    // Not fresh: a fresh redraw would start the resting timeline over the animation begun one line
    // earlier.
    current().updateUI(false);
}

void BaoWuLayer::forged(const STRUCT_NCS_ROLE_TREASURE_FORGING_RESPONSE& r) {
    const TREASURE_STRENGTH_RET result = r.result;
    // A failed try is a regular outcome with its own animation; other codes are only prompted. The
    // redraw follows in every case.
    if (result == ForgeResult::Done || result == ForgeResult::Failed) current().playAnimation(result == ForgeResult::Done);
    else promptRetCode(result);
    current().updateUI(false);
}

void BaoWuLayer::refined(const STRUCT_NCS_ROLE_TREASURE_REFINE_RESPONSE& r) {
    if (r.result == RefineResult::Done) current().playAnimation(true);
    else promptRetCode(TREASURE_REFINE_RET{r.result});
    current().updateUI(false);
}

// The page stays as it is: the result is read from its preview.
void BaoWuLayer::transferred(const STRUCT_NCS_ROLE_TREASURE_TRANSFORM_RESPONSE& r) {
    if (r.result != TransferResult::Done) {
        promptRetCode(TREASURE_TRANSFORM_RET{r.result});
        return;
    }
    current().playAnimation(true);
    // The heir now carries the growth, so the hub follows it: after A gave to B it holds B and no
    // heir. The page keeps its own pair A and B until a tab is chosen again.
    if (heir_) treasure_ = std::exchange(heir_, {});
}
