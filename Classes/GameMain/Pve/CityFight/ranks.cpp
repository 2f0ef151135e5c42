// The rankings of both city fights, by stars and then by time: the running season page by page, and those before one by one. The
// new fight shows them as pages, the daily one as dialogs; what they hold is the same.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Pve/CityFight/cityfights.h"
#include "Classes/GameMain/kit/Results/RankRows.h"
#include "Classes/GameMain/kit/Results/Seasons.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/GameMain/widgets/TopItemPage.h"
#include "Classes/public/StaticData/MansionTables.h"

static std::string takenTime(int seconds) {
    return seconds < 0 ? "" : textOf("NEW_PVE_RANK_TAKE_TIME", seconds / 60, seconds % 60);
}

// ================================================================ Places

class PveNewRank : public Screen<PveNewRank> {
public:
    // Serves the rows of both rankings, so a row type needs roleId, name, guildName, level, stars
    // and seconds. The rank is handed in because it follows from the place in the list.
    template<class Row> void setData(const Row& row, int rank) {
        const bool own = row.roleId == Role::self()->roleId;
        spSelf->setVisible(own);
        spOther->setVisible(!own);
        playername->setString(row.name);
        juntuanname->setString(row.guildName);
        lv->setString(textOr("LEVEL_FORMAT", "%d级", row.level));
        lblRank->setString("%d", rank);
        starnum->setString("%d", row.stars);
        taketime->setString(takenTime(row.seconds));
    }

private:
    BIND(Node, spSelf, spOther)
    BIND(Label, playername, juntuanname, lv, lblRank, starnum, taketime)
};
SCREEN(PveNewRank, "PveNewRank", "PveDailyRank")

// The first three, on their stand.
class PveNewBigItem : public Screen<PveNewBigItem> {
public:
    // The rows must begin with rank 1 and be in order, as the first three are taken as they come.
    // With two rows the third place loses its medal and gets empty texts.
    template<class Rows> void setData(const Rows& rows) {
        const View* views[] = {&first_, &second_, &third_};
        for (size_t i = 0; i < std::size(views); ++i) {
            const MasterTableData* master = i < rows.size() ? MasterTableData::getById(rows[i].figureId) : nullptr;
            // Short-circuits, so addFigure runs only when the figure's table row was found. If
            // either step fails, name and level stay empty, while the medal still shows because it
            // depends on the row alone.
            const bool drawn = master && addFigure(*views[i]->figure, master->figure);
            views[i]->medal->setVisible(i < rows.size());
            views[i]->name->setString(drawn ? rows[i].name : "");
            views[i]->level->setString(drawn ? textOr("LEVEL_FORMAT", "%d级", rows[i].level) : "");
        }
    }

private:
    struct View {
        Bound<Node> medal, figure;
        Bound<Label> name, level;
    };
    View first_{{*this, "first"}, {*this, "firstview"}, {*this, "FirstName"}, {*this, "FirstLV"}};
    View second_{{*this, "second"}, {*this, "secondview"}, {*this, "secondName"}, {*this, "secondLV"}};
    View third_{{*this, "third"}, {*this, "thirdview"}, {*this, "thirdName"}, {*this, "thirdLV"}};
};
SCREEN(PveNewBigItem, "PveNewBigItem", "PveDailyBigItem")

// The podium's players stand in the rows again.
template<class Rows> static void listPlaces(NewScrollViewV2& list, const Rows& rows, int firstRank) {
    // Cleared before the test for rows, so an empty reply leaves an empty list and not the places
    // of the page before.
    list.clearItem();
    if (rows.empty()) return;
    // Only a list that starts at rank 1 gets the stand. The second page of the running season
    // starts at 11 and has rows alone.
    if (firstRank == 1) addCell<PveNewBigItem>(list).setData(rows);
    // firstRank is a copy that counts up row by row: a page starting at 21 numbers its third row
    // 23.
    for (const auto& row : rows) addCell<PveNewRank>(list).setData(row, firstRank++);
}

// ================================================================ The running season

class CityRanks : public Screen<CityRanks> {
public:
    static void describe(Spec& s) {
        s.reply(&Self::arrived<STRUCT_NS_ASK_NEW_PVE_RANKLIST>).reply(&Self::arrived<STRUCT_NS_ASK_FIGHT_PVE_RANKLIST>);
    }
    // Keeps the address of the mode, not a copy, so the mode must outlive this screen. Each entry
    // begins again at the first page.
    void enterRankList(const CityMode& mode) {
        mode_ = &mode;
        jumpToPage(0);
    }

private:
    // One pager is made and held here for the whole life of the screen, since the list is cleared
    // at each turn and arrived puts the same pager back.
    void loaded() override { pager_ = TopItemPage::createOneInstance({this, &Self::turn}); }
    void turn(int by) { jumpToPage(page_ + by); }
    void jumpToPage(int page);
    template<class Reply> void arrived(const Reply&);

    const CityMode* mode_ = &newCities;
    int page_ = 0, lastPage_ = 0;
    Ref<TopItemPage> pager_;
    BIND(NewScrollViewV2, list)
    BIND(Label, myRank, starnum, taketime)
    BIND(Node, showMyData)
};
SCREEN(CityRanks)

// Wraps at both ends.
void CityRanks::jumpToPage(int page) {
    // Pages count from 0. With lastPage_ 4, page 5 becomes 0 and page -1 becomes 4. Until a first
    // reply lastPage_ is 0, so whatever is asked for becomes page 0.
    page_ = page > lastPage_ ? 0 : page < 0 ? lastPage_ : page;
    // The old places go at once, before the reply, so they are not taken for the new page while he
    // waits.
    list->clearItem();
    if (mode_->daily) request(STRUCT_NC_ASK_FIGHT_PVE_RANKLIST{page_}, {.wait = true});
    else request(STRUCT_NC_ASK_NEW_PVE_RANKLIST{page_}, {.wait = true, .log = "SendData NCS_ASK_NEW_PVE_RANKLIST Error!"});
}

// One body for the replies of both modes. It checks that the reply belongs to the awaited page,
// then fills his own line, the places and the pager, in that order.
template<class Reply> void CityRanks::arrived(const Reply& r) {
    constexpr int perPage = 10, mostPages = 1000000;
    // Say he asks for page 6 and the ranking has shrunk meanwhile: the reply has page 4 and
    // lastPage 4, and since 4 < 6 it is taken although he did not ask for page 4.
    const bool fewer = r.page == r.lastPage && r.page < page_;    // than when he turned to this page: now that is the last one
    if (r.kind != 0 || (r.page != page_ && !fewer)) return;       // a late one
    // A reply with page and lastPage both -1 passes the test above as a shorter ranking. Raised to
    // 0, it keeps the first rank below at 1.
    page_ = std::max(r.page, 0);
    // His own rank counts only when there are players too; otherwise his line is hidden and
    // rankText gets 0.
    const bool placed = r.ownRank > 0 && !r.players.empty();
    showMyData->setVisible(placed);
    myRank->setString(rankText(placed ? r.ownRank : 0));
    starnum->setString("%d", r.ownStars);
    taketime->setString(takenTime(r.ownSeconds));
    // Page 2 starts at 2 * 10 + 1, rank 21. perPage has to match the number of players the server
    // puts on a page, or ranks would overlap or leave gaps.
    listPlaces(*list, r.players, page_ * perPage + 1);
    if (r.players.empty()) return;
    // The cap keeps the ranks of pages he turns to within an int: page 999999 starts at 9999991.
    lastPage_ = std::clamp(r.lastPage, 0, mostPages - 1);
    // Shown from 1 though counted from 0: page_ 0 with lastPage_ 4 reads "1/5".
    pager_->Page->setString("%d/%d", page_ + 1, lastPage_ + 1);
    // Added after the places so that it stands below them, and before align so that it is laid out
    // with them.
    list->addItem(pager_.get());
    list->align({});
}

class PveNewTopLayer : public Screen<PveNewTopLayer> {
public:
    static void describe(Spec& s) { s.click("closeClick", &Self::closeClick).click("HelpClick", &Self::HelpClick); }
    BIND(CityRanks, ranks)

private:
    // This one is a page and not a dialog, so closing means opening the city fight's page in its
    // stead.
    void closeClick() { mainScene().OpenNewPveCityFight(); }
    void HelpClick() { mainScene().OpenPveNewRankHelp(); }
};
SCREEN(PveNewTopLayer)

class PveDailyTopLayer : public Screen<PveDailyTopLayer, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("closeClick", &Self::dismiss).click("HelpClick", &Self::HelpClick); }
    BIND(CityRanks, ranks)

private:
    void loaded() override { setOperatorState(); }
    void HelpClick() { mainScene().enterPvpeDailyRankHelp(); }
};
SCREEN(PveDailyTopLayer)

void GameMainScene::enterPveNewRankList() {
    if (auto* s = page<PveNewTopLayer>()) {
        s->setVisible(true);
        s->ranks->enterRankList(newCities);
    }
}
void GameMainScene::enterPveDailyRankList() {
    if (auto* s = pop<PveDailyTopLayer>(1, 1048)) {
        s->m_bPopAction = false;
        s->setVisible(true);
        s->ranks->enterRankList(dailyCities);
    }
}

// ================================================================ The seasons before

class CityHistory : public Screen<CityHistory> {
public:
    static void describe(Spec& s) {
        s.click("PageUpClick", &Self::turn, "PageUp", -1)
            .click("PageDownClick", &Self::turn, "PageDown", 1)
            .reply(&Self::arrived<STRUCT_NS_ASK_NEW_PVE_HISTORY>)
            .reply(&Self::arrived<STRUCT_NS_ASK_FIGHT_PVE_HISTORY>);
    }
    // Season 0 asks for the newest. The remembered newest is set back first, so that none from an
    // earlier opening or the other mode stays.
    void enterRankList(const CityMode& mode) {
        constexpr int newest = 0;
        mode_ = &mode;
        seasons_.newest = 0;
        getHistoryData(newest);
    }

private:
    void getHistoryData(int season);
    // Steps from the season on show, -1 or 1 as given in describe, and does not bound the number
    // itself.
    void turn(int by) { getHistoryData(seasons_.shown + by); }
    template<class Reply> void arrived(const Reply&);

    const CityMode* mode_ = &newCities;
    Seasons seasons_{{*this, "jienum"}, {*this, "PageUp"}, {*this, "PageDown"}};
    BIND(NewScrollViewV2, list)
};
SCREEN(CityHistory)

void CityHistory::getHistoryData(int season) {
    list->clearItem();
    if (mode_->daily) request(STRUCT_NC_ASK_FIGHT_PVE_HISTORY{0, season}, {.wait = true});
    else request(STRUCT_NC_ASK_NEW_PVE_HISTORY{0, season}, {.wait = true});
}

// Season 0: there is none yet.
template<class Reply> void CityHistory::arrived(const Reply& r) {
    if (r.kind != 0) return;
    seasons_.show(std::max(r.season, 1));
    // A season before comes as one list without pages, so ranks start at 1 and the stand appears
    // whenever there are players.
    listPlaces(*list, r.players, 1);
    list->align({});
}

class PveNewHistoryTopLayer : public Screen<PveNewHistoryTopLayer> {
public:
    static void describe(Spec& s) { s.click("closeClick", &Self::closeClick); }
    BIND(CityHistory, history)

private:
    void closeClick() { mainScene().OpenNewPveCityFight(); }
};
SCREEN(PveNewHistoryTopLayer)

class PveDailyHistoryTopLayer : public Screen<PveDailyHistoryTopLayer, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("closeClick", &Self::dismiss); }
    BIND(CityHistory, history)

private:
    void loaded() override { setOperatorState(); }
};
SCREEN(PveDailyHistoryTopLayer)

void GameMainScene::enterPveNewRankListHistory() {
    if (auto* s = page<PveNewHistoryTopLayer>()) {
        s->setVisible(true);
        s->history->enterRankList(newCities);
    }
}
void GameMainScene::enterPveDailyRankListHistory() {
    if (auto* s = pop<PveDailyHistoryTopLayer>(1, 1049)) {
        s->m_bPopAction = false;
        s->setVisible(true);
        s->history->enterRankList(dailyCities);
    }
}
