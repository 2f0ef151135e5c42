// The lord's mansion: a frame with five tabs, and one page inside. Going to the renovation and back the view zooms.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleMansion.h"
#include "Classes/GameMain/Estate/Mansion/mansion.h"
#include "Classes/GameMain/scene/calls/Estate.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/LordTables.h"
#include "Classes/public/names/Page.h"
#include "stage/Timeline.h"

using namespace mansion;

class MasterhouseMain : public Screen<MasterhouseMain> {
public:
    static void describe(Spec& s) {
        // The last argument is the tab that choose() receives, so these follow the Tab enum.
        s.click("BagWeapon", &Self::choose, "WeaponSKBtn", Foreyard)
            .click("BagStuff", &Self::choose, "WeaponSBBtn", Renovation)
            .click("BagStone", &Self::choose, "WeaponSJBtn", Statues)
            .click("BagPieceBtnClick", &Self::choose, "WeaponSXBtn", Guards)
            .click("xunluoBtnClick", &Self::choose, "xunluo", Patrol)
            .click("backBtnClick", &Self::leave)
            .timelines("zoom_in", "zoom_out");
    }
    void open(int tab);
    void showGuards() { show(Guards); }

private:
    void loaded() override { nodeCut->setVisible(false); }
    void choose(int tab);
    void leave() { mainScene().enterMainPage(); }
    void show(int tab);
    bool zoom(int tab);
    void zoomed();
    void refreshDots() override;

    // While the view zooms this is already the tab it is heading for.
    int tab_ = NoTab;
    // Set by zoom() and cleared by show(). In between no page is up and other tabs are refused.
    bool zooming_ = false;
    BIND(MenuBiaoQianV2, biaoqian)
    BIND(MenuItemImage, WeaponSBBtn, WeaponSJBtn, WeaponSXBtn, xunluo)
    BIND(Node, rongqi, nodeCut)
    BIND(Sprite, spCut)
    BoundList<Node> dots_{*this, "Tips%d", 1, 5};
};
SCREEN(MasterhouseMain)

// ---- Opening

void GameMainScene::enterMasterhouseLayer(int tab) {
    if (auto* s = page<MasterhouseMain>()) {
        s->setVisible(true);
        setCurrentLayerState(Page::Mansion);
        showBar(false);
        s->open(tab);
    }
}

// A hero has been chosen for a post, or stands there now.
void calls::showMansionGuards() {
    if (auto* s = shownScreen<MasterhouseMain>()) s->showGuards();
}

// Other tabs are only reached by their buttons.
void MasterhouseMain::open(int tab) {
    if (tab != Foreyard && tab != Guards) return;
    // Grey is only the look of the closed tabs; the level check in choose() is what refuses them.
    if (Role::self()->GetRoleValue(RV_LEVEL) < lowestLevel)
        for (const auto* closed : {&WeaponSBBtn, &WeaponSJBtn, &WeaponSXBtn, &xunluo})
            if (auto* picture = dynamic_cast<Sprite*>((*closed)->getNormalImage())) picture->setGrey(true);
    show(tab);
}

// ---- Pages

void MasterhouseMain::show(int tab) {
    // Indexed by tab, so the order must be that of the enum. NoTab has no entry here and must not
    // be passed in.
    static constexpr Node* (*pages[])() = {makeForeyard, makeRenovation, makeStatues, makeGuards, makePatrol};
    // Ends a zoom that may still be running: if its completion arrives later, zoomed() finds false
    // and doesn't build the page a second time.
    zooming_ = false;
    nodeCut->setVisible(false);
    // Set before refreshDots, which hides the dot of the open tab.
    tab_ = tab;
    rongqi->removeAllChildren();
    Node* page = pages[tab]();
    rongqi->addChild(page);
    page->setVisible(true);
    biaoqian->defaultSelect(tab, false);
    refreshDots();
}

void MasterhouseMain::choose(int tab) {
    if (tab == tab_) return;
    // The tap has no effect during a zoom, and the marker is put back on the tab the zoom leads
    // to.
    if (zooming_) return biaoqian->defaultSelect(tab_, false);
    if (tab != Foreyard && Role::self()->GetRoleValue(RV_LEVEL) < lowestLevel) {
        biaoqian->defaultSelect(Foreyard, false);
        return toast("MH_label_notopen");
    }
    // zoom() answers false whenever no animation has started, also when it had already begun to
    // prepare one; show() then clears that away.
    if (!zoom(tab)) show(tab);
}

// Only between the renovation, which is seen from outside, and the yard. False: it isn't that way, or there is no picture.
bool MasterhouseMain::zoom(int tab) {
    // The tab at the far end from the renovation. Foreyard to Renovation gives Foreyard,
    // Renovation to Patrol gives Patrol, and Guards to Patrol gives NoTab.
    const int other = tab == Renovation ? tab_ : tab_ == Renovation ? tab : int(NoTab);
    // The statues are left out, so the way to or from them is a plain change of page, as is any
    // way that doesn't touch the renovation.
    const ZhuGongQualityTableData* grade = other == Statues || other == NoTab ? nullptr : gradeOf(levelRow());
    // Going in, the building is zoomed; coming out, the background of the same grade.
    if (!grade || !spCut->initWithFile(tab == Renovation ? grade->building : grade->background)) return false;
    // The page goes first, so that the picture alone is seen while it zooms.
    rongqi->removeAllChildren();
    nodeCut->setVisible(true);
    zooming_ = true;
    // zoomed() shows whatever stands here, so the target has to be set before the timeline runs.
    tab_ = tab;
    stage::TimelinePlayer* player = stage::timelineOf(this);
    if (!player) return false;
    player->setCompletion({this, &Self::zoomed});
    return player->run(tab == Renovation ? "zoom_in" : "zoom_out");
}

void MasterhouseMain::zoomed() {
    if (zooming_) show(tab_);
}

void MasterhouseMain::refreshDots() {
    // In the order of the enum as well, and of the nodes Tips1 to Tips5.
    static constexpr bool (*rules[])() = {hasNewMaster, canRenovate, canOpenStatue, hasFreePost, isPatrolBack};
    ScreenCore::refreshDots();
    const bool open = Role::self()->GetRoleValue(RV_LEVEL) >= lowestLevel;
    // The open tab has no dot. Below the lowest level just the yard can have one, as the others
    // can't be entered.
    for (int i = 0; i < dots_.size(); ++i) dots_[i]->setVisible(i != tab_ && (open || i == Foreyard) && rules[i]());
}

// ---- Masters come at any time

static void showNewMaster(const STRUCT_NSC_ROLE_MASTER_PUSH_DATA& r) {
    const int before = role<RoleMansion>().mastersBefore;
    // The toast needs masters from before and more of them now: from 2 to 3 it appears, from 0 to
    // 3 it doesn't.
    if (before > 0 && before < std::ssize(r.masters)) toast("MASTER_GET_NEW");
    // This builds the yard anew, whichever tab was up, so the strip is sorted with the new master
    // in it.
    if (auto* s = shownScreen<MasterhouseMain>()) s->open(Foreyard);
}

static void showStatues(const STRUCT_NS_ROLE_MASTER_SHENXIANG_INFO&) { mainScene().RefreshRoleInfoLayer(); }
static void showLevel(const STRUCT_NS_ROLE_ZHUGONGFU_DATA&) { mainScene().RefreshRoleInfoLayer(); }

// The rows differ by the message type their function takes.
static const SceneRows shown{showNewMaster, showStatues, showLevel};

// The button that scrolls the city to the mansion.
class MasterHouseBtn : public Screen<MasterHouseBtn> {
public:
    static void describe(Spec& s) { s.click("click", &Self::click, "menu"); }

private:
    void click() { mainScene().runToZhuGongFu(); }
};
SCREEN(MasterHouseBtn)
