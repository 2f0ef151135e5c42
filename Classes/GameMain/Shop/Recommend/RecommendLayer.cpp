// Line-ups that have proved themselves. Each unfolds, and tells how it is played.
#include "Classes/GameMain/kit/Heroes/PVPHeroContrastListItem.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/NewScrollView.h"
#include "Classes/public/StaticData/EventTables.h"

// One line-up in the list. It keeps just the id and the callback, and finds its row again by that
// id when a hero is tapped.
class RecommendLayerCCB : public Screen<RecommendLayerCCB> {
public:
    static void describe(Spec& s) { s.click("MoreBtnClick", &Self::MoreBtnClick); }
    void setData(const RecommendTableData&, const Callback<int>& unfold);

private:
    void MoreBtnClick() { unfold_(id_); }
    void adjustHandler(PVPHeroContrastListItem*);

    int id_ = 0;
    Callback<int> unfold_;
    BIND(Label, lblTitle)
    BoundList<PVPHeroContrastListItem> heroes{*this, "hero%d", 1, 8};
};
SCREEN(RecommendLayerCCB)

class RecommendLayerCCB1 : public Screen<RecommendLayerCCB1> {
public:
    void setData(const RecommendTableData& row) {
        pveHeroList->setString(row.pveHeroes);
        pveHeroDes->setString(row.pveDescription);
        pvpHeroList->setString(row.pvpHeroes);
        pvpHeroDes->setString(row.pvpDescription);
    }

private:
    BIND(Label, pveHeroList, pveHeroDes, pvpHeroList, pvpHeroDes)
};
SCREEN(RecommendLayerCCB1)

class RecommendLayer : public Screen<RecommendLayer, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("backBtnClick", &Self::backBtnClick); }
    void showDetail(int id);    // of this line-up; of none if it was that one

private:
    void backBtnClick() { mainScene().enterMainPage(); }

    // 0 stands for no line-up unfolded.
    int unfolded_ = 0;
    BIND(NewScrollViewV2, svFriends)
};
SCREEN(RecommendLayer)

void GameMainScene::enterRecommendLayer() {
    if (auto* s = page<RecommendLayer>()) {
        s->setVisible(true);
        // 0 folds everything whatever was open before, since showDetail turns it into 0 on both
        // branches.
        s->showDetail(0);
    }
}

void RecommendLayer::showDetail(int id) {
    // With 3 unfolded, tapping 3 gives 0 and folds it, while tapping 5 gives 5 and so folds 3 as
    // well.
    unfolded_ = id == unfolded_ ? 0 : id;
    float above = 0;    // the unfolded row
    // The list is built anew on each tap, with the detail added straight after the row it belongs
    // to.
    svFriends->clearItem();
    for (const auto& [rowId, row] : RecommendTableData::dataMap) {
        RecommendLayerCCB* cell = RecommendLayerCCB::createInstance();
        cell->setData(*row, {this, &Self::showDetail});
        svFriends->addItem(cell);
        // This goes by id, not by place in the list, so it measures the rows above only as long as
        // dataMap runs in ascending ids.
        if (rowId < unfolded_) above += cell->getContentSize().height;
        if (rowId != unfolded_) continue;
        RecommendLayerCCB1* detail = RecommendLayerCCB1::createInstance();
        detail->setData(*row);
        svFriends->addItem(detail);
    }
    svFriends->alignItemsVertically(0);
    // Done after the layout, which sets the offset that this adds to. A larger y moves the content
    // up: with three rows of 100 above, an offset of -900 becomes -600 and the unfolded row lies
    // where the first one was.
    if (unfolded_) svFriends->setContentOffsetNew({0, svFriends->getContentOffset().y + above});
}

void RecommendLayerCCB::setData(const RecommendTableData& row, const Callback<int>& unfold) {
    id_ = row.id;
    unfold_ = unfold;
    lblTitle->setString(row.title);
    for (int i = 0; i < heroes.size(); ++i) {
        // There are eight places. Those beyond the row's heroes are hidden, and a ninth hero would
        // not be shown.
        heroes[i]->setVisible(size_t(i) < row.heroes.size());
        if (size_t(i) < row.heroes.size()) heroes[i]->setData(row.heroes[size_t(i)]);
        heroes[i]->setTapped({this, &Self::adjustHandler});
    }
}

void RecommendLayerCCB::adjustHandler(PVPHeroContrastListItem* hero) {
    if (const RecommendTableData* row = RecommendTableData::getById(id_))
        mainScene().enterFarmousHeroDetail(hero->heroId(), row->heroes);
}
