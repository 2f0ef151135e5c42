// The whole land, with a place for each chapter that the player has reached, and for the one that he may enter next. He chooses
// one, and the mode.
#include "Classes/GameMain/Pve/Campaign/ChoosePveLayer.h"
#include "Classes/GameMain/Pve/Campaign/progress.h"
#include "Classes/GameMain/kit/Dialogs/Clouds.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/NewScrollView.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/public/StaticData/CampaignTables.h"

// Chapters from 1 to this number have a place on the map; the lists below count the same places
// from 0.
constexpr int places = 8;

// A chapter by itself, known by its tag. The map below has places of its own.
class PveWorldMapLayerCCB1 : public Screen<PveWorldMapLayerCCB1> {
public:
    static void describe(Spec& s) { s.click("clickSelector", &Self::clickSelector, "click"); }
    void setName(const std::string& name) { chapterName->setString(name); }
    void setLightShow(bool on) { light->setVisible(on); }
    Callback<int> chosen;

private:
    // The owner has to set both the tag and chosen before a tap can mean anything.
    void clickSelector() { chosen(getTag()); }

    BIND(Label, chapterName)
    BIND(Node, light)
};
SCREEN(PveWorldMapLayerCCB1)

class PveWorldMapLayerMap : public Screen<PveWorldMapLayerMap> {
public:
    static void describe(Spec& s) {
        s.clickEach("node%dBtn", 1, places, &Self::ChapterBtnCallBack)
            .clickEach("EnterBtn%dClick", 1, places, &Self::EnterBtnClick);
    }
    void setTouchChapterData(int selected, int newest);
    // Takes a chapter from 1 to places and doesn't check it.
    float xOf(int chapter) const { return node[chapter - 1]->getPositionX(); }
    Callback<int> chosen, entered;

private:
    void ChapterBtnCallBack(int chapter) { chosen(chapter); }
    void EnterBtnClick(int chapter) { entered(chapter); }

    BoundList<Node> node{*this, "node%d", 1, places}, mark{*this, "selected%d", 1, places}, enter{*this, "EnterBtn%d", 1, places};
    BoundList<Label> name{*this, "chapterName%d", 1, places};
};
SCREEN(PveWorldMapLayerMap)

class PveWorldMapLayer : public Screen<PveWorldMapLayer, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("menuCallbackNormalLv", &Self::chooseMode, {}, false)
            .click("menuCallbackEliteLv", &Self::chooseMode, {}, true)
            .click("backBtnCallBack", &Self::backBtnCallBack);
    }
    void updateData(bool elite, int chapter);

private:
    void loaded() override;
    void selectChapterCallback(int chapter);
    void chooseMode(int elite);
    void enterCity(int chapter);
    // The screen isn't dismissed at the tap but by the callback handed to the clouds.
    void backBtnCallBack() { passClouds({this, &Self::leave}); }
    void leave() { dismiss(); }

    bool elite_ = false;
    // The map is made once in loaded and shared by both modes; switching just redraws it.
    Ref<PveWorldMapLayerMap> map_;
    BIND(NewScrollView, m_Content)
    BIND(MenuBiaoQian, modeTabs)
    BIND(Node, SpineNode)
};
SCREEN(PveWorldMapLayer)

void GameMainScene::enterPveWorldMap(int chapter) {
    if (auto* s = pop<PveWorldMapLayer>(1, 0)) {
        s->setVisible(true);
        s->updateData(showsEliteChapters(), chapter);
    }
}

void PveWorldMapLayer::loaded() {
    constexpr int eliteRim = 307;
    setOperatorState();
    m_bPopAction = false;
    addFigure(*SpineNode, eliteRim);
    map_ = PveWorldMapLayerMap::getOneInstance();
    // The map decides nothing itself: it reports the chapter, and this layer checks levels and
    // modes.
    map_->chosen = {this, &Self::selectChapterCallback};
    map_->entered = {this, &Self::enterCity};
    m_Content->setContainer(map_.get());
}

// ---- How it draws itself

// Once all others are won, the next one shows, and a tap tells for which level it waits.
static int lastShownChapter(bool elite) {
    const int newest = newestGate(elite).chapter;
    // With chapter 3 as the newest, the result is 4 once 3 is clear and 3 before that. Elite
    // chapters get no such preview.
    return newest + (!elite && isChapterClear(newest, false));
}

void PveWorldMapLayer::updateData(bool elite, int chapter) {
    elite_ = elite;
    SpineNode->setVisible(elite);
    modeTabs->defaultSelect(elite, false);
    map_->setTouchChapterData(chapter, lastShownChapter(elite));
    // Puts the chapter in the middle, within the map's edges. In a view 1000 wide with a least
    // offset of -1500, a chapter at 1200 gives -700, one at 300 would give 200 and is held at 0,
    // and one at 2300 would give -1800 and is held at -1500.
    const float x =
        std::min(std::max(m_Content->getViewSize().width / 2 - map_->xOf(chapter), m_Content->minContainerOffset().x), 0.f);
    // A scroll still under way from an earlier choice would pull against the new one.
    map_->stopAllActions();
    map_->runAction(MoveTo::create(0.3f, {x, 0}));
}

void PveWorldMapLayerMap::setTouchChapterData(int selected, int newest) {
    for (int i = 0; i < places; ++i) {
        const PveChapterTableData* row = PveChapterTableData::getById(i + 1);
        // The index is from 0 and newest from 1, so newest 3 shows the first three places. A
        // newest beyond the last place just shows them all, as far as they have rows.
        node[i]->setVisible(row && i < newest);
        // The mark and the enter button go together, so a chapter has to be selected before it can
        // be entered.
        mark[i]->setVisible(i + 1 == selected);
        enter[i]->setVisible(i + 1 == selected);
        if (row) name[i]->setString(row->name);
    }
}

// ---- What each tap does

void PveWorldMapLayer::selectChapterCallback(int chapter) {
    const PveChapterTableData* row = PveChapterTableData::getById(chapter);
    // When the level isn't reached, the former selection stays. A selection here moves the marks
    // without scrolling, unlike updateData.
    if (row && levelFrom(row->level, "PVE_CHAPTER_NEEDLEVEL")) map_->setTouchChapterData(chapter, lastShownChapter(elite_));
}

void PveWorldMapLayer::chooseMode(int elite) {
    Sound::stopAllSound();
    // The normal mode redraws on every tap, even when it is already shown. The elite mode does so
    // when it isn't shown yet and may be fought; mayFightElite isn't asked otherwise. Either way
    // the newest chapter of that mode gets selected.
    if (!elite || (!elite_ && mayFightElite())) updateData(elite, newestGate(elite).chapter);
    // Sets the tabs by the mode really shown, so a refused elite tap doesn't leave its tab
    // selected.
    modeTabs->defaultSelect(elite_, false);
}

void PveWorldMapLayer::enterCity(int chapter) {
    // The chapter is copied into the callback, as it runs after this method has returned.
    passClouds({this, [chapter](Self* s) {
                    s->leave();
                    showChapter(chapter, s->elite_);
                }});
}
