// The ranking of brotherhoods. The first one stands on top, with its figures.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Social/PeaceGard/brothers.h"
#include "Classes/GameMain/kit/Results/RankRows.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/MansionTables.h"
#include "Classes/public/names/Page.h"

// One row of the ranking. The place is handed in by PeachGarden_RankList::show, which counts the
// rows, and isn't read from the entry.
class PeachGarden_RankListCCB : public Screen<PeachGarden_RankListCCB> {
public:
    void setData(int place, const RankList& entry) {
        pvprank->setString("%d", place);
        name->setString(entry.name);
        Point->setString("%d", entry.score);
    }

private:
    BIND(Label, name, pvprank)
    Bound<Label> Point{*this, "Point"};
};
SCREEN(PeachGarden_RankListCCB)

class PeachGarden_RankListTopInfo : public Screen<PeachGarden_RankListTopInfo> {
public:
    void showTop(const FirstTeam&);

private:
    void placePlates();

    // The nodes of one of the three top places. The rows of places_ fill these members by
    // position, so a member added or moved here needs the same change in each row there.
    struct Place {
        Bound<Label> level, player, brothers, title;
        Bound<Node> empty, figure, filled, plate;
    };
    // The index of a row is also the index into masterIds, titles, levels and playerNames in
    // showTop, so the order first, second, third must stay.
    Place places_[3] = {{{*this, "FirstLV"},
                         {*this, "FirstName"},
                         {*this, "chengweiName1"},
                         {*this, "fuName1"},
                         {*this, "first_Click"},
                         {*this, "firstview"},
                         {*this, "yincang1"},
                         {*this, "weizhi1"}},
                        {{*this, "secondLV"},
                         {*this, "secondName"},
                         {*this, "chengweiName2"},
                         {*this, "fuName2"},
                         {*this, "second_Click"},
                         {*this, "secondview"},
                         {*this, "yincang2"},
                         {*this, "weizhi2"}},
                        {{*this, "thirdLV"},
                         {*this, "thirdName"},
                         {*this, "chengweiName3"},
                         {*this, "fuName3"},
                         {*this, "third_Click"},
                         {*this, "thirdview"},
                         {*this, "yincang3"},
                         {*this, "weizhi3"}}};
};
SCREEN(PeachGarden_RankListTopInfo)

class PeachGarden_RankList : public Screen<PeachGarden_RankList> {
public:
    static void describe(Spec& s) {
        s.click("closeClick", &Self::leave).click("menuCallbackHelp", &Self::openHelp, "WenpenSoulHelp");
    }
    void show(const STRUCT_NCS_BROTHERS_PEACH_RANK_LIST_RES&);

private:
    // True is the value for a player who is in a brotherhood, as in showGarden, which passes
    // inBrotherhood here.
    void leave() { mainScene().enterPeachGradenLayer(true); }
    // Page 2 is Ranking in PeachGarden_Help::showPage.
    void openHelp() { mainScene().enterPeachGardenHelp(2); }

    BIND(Label, chapterLabel, heroRank, pveStarNum)
    BIND(NewScrollViewV2, list)
};
SCREEN(PeachGarden_RankList)

void GameMainScene::enterPeachGradenRankList(const STRUCT_NCS_BROTHERS_PEACH_RANK_LIST_RES& reply) {
    // Without a page the reply is dropped, since nothing else here keeps it.
    if (auto* s = page<PeachGarden_RankList>()) {
        s->setVisible(true);
        setCurrentLayerState(Page::PeachGarden);
        showBar(true);
        s->show(reply);
    }
}

static void showRanking(const STRUCT_NCS_BROTHERS_PEACH_RANK_LIST_RES& r) { mainScene().enterPeachGradenRankList(r); }
// The message a row answers to is given by the parameter type of its function, so showRanking
// needs no message id.
static const SceneRows shown{showRanking};

// Fills the page afresh from one reply: the cell with the three figures, then a row for each
// entry, then the player's own rank, score and the date.
void PeachGarden_RankList::show(const STRUCT_NCS_BROTHERS_PEACH_RANK_LIST_RES& r) {
    // Cells of an earlier reply would otherwise stay above the new ones.
    list->clearItem();
    addCell<PeachGarden_RankListTopInfo>(*list).showTop(r.first);
    // Raised before each use, so the rows are numbered from 1 in the order of the reply: the third
    // entry shows 3, whatever its score.
    int place = 0;
    for (const RankList& entry : r.ranks) addCell<PeachGarden_RankListCCB>(*list).setData(++place, entry);
    // Comes after the last addCell, so that every row is there when the list is laid out.
    list->align({});
    heroRank->setString(rankText(r.ownRank));
    pveStarNum->setString("%d", r.ownScore);
    chapterLabel->setString(dateText(textOf("BROTHER_QUNYINGBANG_TIME"), r.time));
}

// The colour that marks the player goes by his place among his own brothers.
void PeachGarden_RankListTopInfo::showTop(const FirstTeam& top) {
    // The quality whose colour marks the player's name.
    constexpr int own = 4;
    // All three start hidden, so a place that is skipped below doesn't show the labels of its
    // layout.
    for (const Place& place : places_) place.filled->setVisible(false);
    for (int i = 0; i < int(std::size(places_)); ++i) {
        const Place& place = places_[i];
        // An id of 0 or less is a place without a brother. The others keep their index: with ids
        // 12, 0, 7 the first and the third place are filled and the second stays empty.
        if (top.masterIds[i] <= 0) continue;
        const MasterTableData* master = MasterTableData::getById(top.masterIds[i]);
        // addFigure runs before anything is switched over, so a place turns from empty to filled
        // only when its figure has been made.
        if (!master || !addFigure(*place.figure, master->figure)) return;
        place.empty->setVisible(false);
        place.filled->setVisible(true);
        place.brothers->setString(top.name);
        place.title->setString(top.titles[i]);
        place.level->setString(textOr("LEVEL_FORMAT", "%d级", top.levels[i]));
        place.player->setString(top.playerNames[i]);
        if (brothers::info().members[i].roleId == Role::self()->roleId) place.player->setColor(getItemColorByQuality(own));
    }
    // Put off to a later call because placePlates measures the figures that were added just above.
    later(0, &Self::placePlates);
}

// Above the heads, once the figures have their size.
void PeachGarden_RankListTopInfo::placePlates() {
    // Places without a figure are passed over, as front() needs at least one child. The plate's
    // height follows from the figure's box: one 400 high gives 400 * 0.5 - 130 = 70, one 200 high
    // gives -30.
    for (const Place& place : places_)
        if (!place.figure->getChildren().empty())
            place.plate->setPositionY(place.figure->getChildren().front()->boundingBox().size.height * 0.5f - 130);
}
