// The leaderboards: players by power, campaign stars and flowers, and heroes by power. Ten places are a page.
#include "Classes/GameMain/Social/Ranking/ranking.h"

#include "Classes/Core/role/RoleState.h"
#include "Classes/GameMain/kit/Results/RankRows.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/NewScrollView.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/GameMain/widgets/TopItemPage.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/names/Page.h"

// Each has a tab, and nodes of its own in all layouts. Every array has their order.
constexpr RANK_LIST_TYPE boards[] = {ByPower, ByStars, Heroes, ByFlowers};
constexpr int boardCount = std::size(boards);

namespace {

// These are indexes into boards and into the arrays of views, not values of RANK_LIST_TYPE:
// StarsTab is 1, while boards[1], ByStars, is 3 in the request.
enum Tab { PowerTab, StarsTab, HeroesTab, FlowersTab };

// The nodes that show a place of one board.
struct PlaceView {
    using Name = const char*;
    // A null name stands for a node the board lacks. Heroes pass one for the title, which show()
    // leaves alone when the place has a heroId.
    PlaceView(ScreenCore& s, Name info, Name rank, Name name, Name level, Name value, Name icon, Name note, Name title)
        : info(s, info), rank(s, rank), name(s, name), level(s, level), value(s, value), icon(s, icon), note(s, note),
          title(s, title) {}
    void show(const Place&);

    Bound<Node> info;
    Bound<BitmapLabel> rank;
    Bound<Label> name, level;
    Bound<BitmapLabel> value;
    Bound<Sprite> icon;
    Bound<Label> note;
    Bound<Node> title;
};

}    // namespace

// One place below the first three.
class TopItemSmall : public Screen<TopItemSmall> {
public:
    static void describe(Spec& s) { s.file("TopZgzlCCB2").click("click", &Self::click); }
    void setData(const Place&, int board);

private:
    // Until setData() has run, rowRoleId is 0, which askForPlayer() ignores.
    void click() { askForPlayer(rowRoleId); }

    int32_t rowRoleId = 0;
    BIND(Node, selfNode)
    PlaceView views[boardCount] = {
        {*this, "playerInfo", "playerplayerRank", "playerplayerName", "playerplayerLevel", "playerplayerFightPoint",
         "playerplayerIcon", "pveplayerbangName", "NodeTitle1"},
        {*this, "pveInfo", "pverank", "playerName", "playerLevel", "pveStarNum", "playerIcon_star", "pveGateName", "NodeTitle2"},
        {*this, "heroInfo", "heroRank", "heroName", "heroLevel", "heroFightPoint", "heroIcon", "heroMasterName", nullptr},
        {*this, "flowerInfo", "playerflowerRank", "playerflowerName", "playerflowerLevel", "playerflowerPoint",
         "playerflowerIcon", "playerflowerbangName", "NodeTitle3"},
    };
};
SCREEN(TopItemSmall)

// The first three.
class TopItemBig : public Screen<TopItemBig> {
public:
    static void describe(Spec& s) {
        s.file("TopZgzlCCB1")
            .clickEach("click%d", 1, 3, &Self::click)
            .clickEach("flowerGiftBtn%dClick", 1, 3, &Self::flowerGiftBtnClick);
    }
    void setData(const std::vector<Place>&, int board);

private:
    // The layout numbers its places 1 to 3, while roleIds and the flower box count from 0, so both
    // handlers take one off.
    void click(int place) { askForPlayer(roleIds[place - 1]); }
    void flowerGiftBtnClick(int place) { mainScene().enterFlowerBox(place - 1); }

    int32_t roleIds[3] = {};
    BoundList<Node> selfNode{*this, "selfNode%d", 1, 3}, NodeTitle{*this, "NodeTitle%d", 1, 3};
    BoundList<Node> NodeQ{*this, "NodeQ%d", 1, 3}, NodeKing{*this, "NodeKing%d", 1, 3};    // for figures of heroes and lords
    BoundList<Label> name{*this, "playerplayerName%d", 1, 3}, level{*this, "playerplayerLevel%d", 1, 3};
    // Only the nodes that differ by board. Name, level and figure are shared by all boards and
    // stand outside.
    struct View {
        BoundList<Node> info;
        BoundList<BitmapLabel> value;
        BoundList<Label> note;
    };
    View views[boardCount] = {
        {{*this, "playerInfo%d", 1, 3}, {*this, "playerplayerFightPoint%d", 1, 3}, {*this, "pveBangName%d", 1, 3}},
        {{*this, "pveInfo%d", 1, 3}, {*this, "pveStarNum%d", 1, 3}, {*this, "pveGateName%d", 1, 3}},
        {{*this, "heroInfo%d", 1, 3}, {*this, "heroFightPoint%d", 1, 3}, {*this, "heroMasterName%d", 1, 3}},
        {{*this, "flowerInfo%d", 1, 3}, {*this, "flowernum%d", 1, 3}, {*this, "flowerBangName%d", 1, 3}},
    };
};
SCREEN(TopItemBig)

class TopLayer : public Screen<TopLayer> {
public:
    static void describe(Spec& s) {
        s.click("playerFightPointBtnlClick", &Self::choose, "playerFightPointBtn", PowerTab)
            .click("pveStarBtnClick", &Self::choose, "pveStarBtn", StarsTab)
            .click("heroFightPointClick", &Self::choose, "heroFightPointBtn", HeroesTab)
            .click("flowerBtnClick", &Self::choose, {}, FlowersTab)
            .click("jumpToMyPageClick", &Self::jumpToMyPageClick)
            .click("flowerGiftBtnClick", &Self::flowerGiftBtnClick, "flowerGiftBtn")
            .click("closeClick", &Self::closeClick, "close")
            .reply(&Self::arrived);
    }
    void enterRankList(int tab) { biaoqian->defaultSelect(tab, true); }

private:
    void loaded() override;
    void choose(int tab);
    void jumpToPage(int page, bool seeksOwn = false);
    void formatPageLabel();
    void refresh();
    void showOwnPlace();
    void turn(int by) { jumpToPage(listPage + by); }
    bool isPlaced() const;
    void jumpToMyPageClick();
    void flowerGiftBtnClick();
    void closeClick();
    void arrived(const STRUCT_NS_RANKLIST_RESPONSE&);

    bool seeksOwn_ = false;    // until his page has come

    int board = 0, listPage = 0, lastPage = 0;    // pages from 0; the last one as far as known
    bool firstShow = true;
    STRUCT_NS_RANKLIST_RESPONSE lastReply;
    Ref<TopItemPage> pager;

    BIND(Node, actionNode, Tips, NodeCDWords, NodeFlowerGift)
    BIND(MenuBiaoQian, biaoqian)
    BIND(NewScrollViewV2, list)
    BoundList<Node> outOfRank{*this, "outOfRank%c", 'A', 'C'};
    BoundList<Sprite> giftIcon{*this, "FlowerGift_icon%d", 1, 3};
    PlaceView panels[boardCount] = {
        {*this, "playerInfo", "playerRank", "pvpplayername", "playerLevelLabel_power", "playerFightPoint", "pvpplayericon",
         "pvpplayerBangname", "NodeTitle_pvp"},
        {*this, "pveInfo", "pveRank", "pveplayername", "levelLabel_star", "pveStarNum", "pveplayericon", "pveGateName",
         "NodeTitle_pve"},
        {*this, "heroInfo", "heroRank", "heroName", "levelLabel_hero", "heroFightPoint", "heroicon", nullptr, nullptr},
        {*this, "flowerInfo", "flowerRank", "flowerplayerName", "flowerplayerLevelLabel", "flowerNum", "myselfIcon_flower",
         "flowerBangname", "NodeTitle_flower"},
    };
};
SCREEN(TopLayer)

void GameMainScene::enterRankList(int tab) {
    // The screen is shown before a tab is chosen; if page() gives nothing, the current layer state
    // and the bar stay as they are.
    if (auto* s = page<TopLayer>()) {
        s->setVisible(true);
        s->enterRankList(tab);
        setCurrentLayerState(Page::Leaderboards);
        showBar(true);
    }
}

void TopLayer::loaded() {
    Tips->setVisible(false);
    // The Ref keeps the pager alive while clearItem() drops it from the list, so refresh() can add
    // the same one again each time. Its turns come back through turn().
    pager = TopItemPage::createOneInstance({this, &Self::turn});
    // Parked one screen width to the left until refresh() runs the enter action.
    actionNode->setPositionX(-getContentSize().width);
}

// ---- How it draws itself

void TopLayer::refresh() {
    // The enter action waits for the first reply and runs once for this screen, not at each page
    // or tab.
    if (std::exchange(firstShow, false)) mainScene().runEnterAction(actionNode.get(), true);
    // jumpToPage() has emptied the list already, but a second reply for the same page would
    // otherwise add its rows twice.
    list->clearItem();
    const std::vector<Place> places = placesOf(lastReply);
    // TopItemBig reads three places without checking, so fewer count as no board at all: the tip
    // shows, every panel hides and no rows are made.
    const bool some = places.size() >= 3;
    Tips->setVisible(!some);
    for (int i = 0; i < boardCount; ++i) panels[i].info->setVisible(some && i == board);
    if (!some) return;

    // Has to precede formatPageLabel(), which wraps and prints by lastPage.
    lastPage = lastReply.lastPage;
    formatPageLabel();
    showOwnPlace();
    const bool first = listPage == 0;
    if (first) {
        auto* cell = TopItemBig::createInstance();
        cell->setData(places, board);
        list->addItem(cell);
    }
    // Taken and cleared in one step, so the list scrolls to the player's row only for the reply
    // that jumpToMyPageClick() asked for, and not again at the next refresh.
    const bool seeksOwn = std::exchange(seeksOwn_, false);
    // On the first page the big cell has taken places 0 to 2, so the small rows start at 3; other
    // pages start at 0.
    for (size_t i = first ? 3 : 0; i < places.size(); ++i) {
        auto* cell = TopItemSmall::createInstance();
        cell->setData(places[i], board);
        list->addItem(cell);
        // The row must be in the list before it can be scrolled to.
        if (seeksOwn && places[i].rank == lastReply.myRank) list->showItem(*cell);
    }
    // Added last, so that it stands below the rows of every page.
    list->addItem(pager.get());
    list->alignItemsVertically(0);
}

// Wraps at both ends.
void TopLayer::formatPageLabel() {
    // With lastPage 3, turning on from page 3 gives 4 and lands on 0, shown as 1/4; turning back
    // from 0 gives -1 and lands on 3, shown as 4/4.
    if (listPage > lastPage) listPage = 0;
    if (listPage < 0) listPage = lastPage;
    pager->Page->setString("%d/%d", listPage + 1, lastPage + 1);
}

// The boards mark a missing rank differently: flowers use -1, the others a number above 999. Ranks
// count from 0, so 999 is the thousandth place and still counts.
bool TopLayer::isPlaced() const { return boards[board] == ByFlowers ? lastReply.myRank != -1 : lastReply.myRank <= 999; }

void TopLayer::showOwnPlace() {
    const int rank = lastReply.myRank;
    const bool flowers = boards[board] == ByFlowers, placed = isPlaced();
    PlaceView& panel = panels[board];
    // The flower panel is filled even without a rank, so the player still sees his count. On the
    // other boards an unplaced player gets only the rank text.
    if (placed || flowers) panel.show(ownPlace(lastReply));
    // Must follow show(), which has just written rank + 1 into the same label.
    if (!placed) panel.rank->setString(rankText(0));
    outOfRank[board]->setVisible(placed);
    // The gift button is only for the player's own place among the first three by flowers.
    NodeFlowerGift->setVisible(flowers && rank >= 0 && rank <= 2);
    for (int i = 0; i < giftIcon.size(); ++i) giftIcon[i]->setVisible(i == rank);
}

void PlaceView::show(const Place& p) {
    // Ranks count from 0 and are shown from 1. The sum is done in 64 bits, so the largest int does
    // not overflow.
    rank->setString("%d", int64_t(p.rank) + 1);
    level->setString("%d", p.level);
    value->setString("%d", p.value);
    note->setString(p.note);
    // A heroId other than 0 marks a hero's place: name and icon then come from the hero's id and
    // stars, and headId, titleId and name, which are unset for heroes, are not read.
    if (p.heroId) {
        initHeroNameColorByItemId(*name, p.heroId, p.heroStar);
        initItemIconWithID(*icon, p.heroId, {.awakening = p.heroStar});
    } else {
        name->setString(p.name);
        showHeadById(*icon, p.headId, p.headFrameId);
        showTitleById(*title, p.titleId);
    }
}

void TopItemSmall::setData(const Place& p, int board) {
    // Set ahead of the hero lookup below, so a tap has its player even when that lookup ends the
    // method.
    rowRoleId = p.roleId;
    selfNode->setVisible(isOwn(p.roleId));
    if (boards[board] == Heroes && !HeroTableData::getById(p.heroId)) return;
    for (int i = 0; i < boardCount; ++i) views[i].info->setVisible(i == board);
    views[board].show(p);
}

// Needs at least three places, which refresh() ensures. Unlike the small rows it shows longNote
// and draws whole figures: a hero's from his table row, a player's by head id.
void TopItemBig::setData(const std::vector<Place>& places, int board) {
    for (int i = 0; i < 3; ++i) {
        const Place& p = places[size_t(i)];
        roleIds[i] = p.roleId;
        selfNode[i]->setVisible(isOwn(p.roleId));
        if (boards[board] == Heroes) {
            const HeroTableData* hero = HeroTableData::getById(p.heroId);
            if (!hero) return;
            initHeroNameColorByItemId(*name[i], p.heroId, p.heroStar);
            addFigure(*NodeQ[i], hero->figure);
        } else {
            name[i]->setString(p.name);
            showRoleSpineByHeadId(NodeQ[i].get(), NodeKing[i].get(), p.headId);
            showTitleById(*NodeTitle[i], p.titleId);
        }
        level[i]->setString("%d", p.level);
        for (int k = 0; k < boardCount; ++k) views[k].info[i]->setVisible(k == board);
        views[board].value[i]->setString("%d", p.value);
        views[board].note[i]->setString(p.longNote);
    }
}

// ---- What each tap does

void TopLayer::choose(int tab) {
    // Must be set first, since jumpToPage() builds its request from boards[board].
    board = tab;
    jumpToPage(0);
}

void TopLayer::jumpToPage(int page, bool seeksOwn) {
    // Overwritten on each call, so turning a page or changing the tab cancels a search for the own
    // row that is still waiting for its reply.
    seeksOwn_ = seeksOwn;
    NodeCDWords->setVisible(boards[board] != ByFlowers);
    Tips->setVisible(false);
    listPage = page;
    // Wraps listPage before it is sent and before arrived() compares with it. An unwrapped -1
    // would go out as 255 in the uint8_t.
    formatPageLabel();
    startListsAnew(*list);
    list->clearItem();
    request(STRUCT_NC_RANKLIST_REQUEST{boards[board], uint8_t(listPage)},
            {.wait = true, .log = "SendData NCS_ROLE_RANKLIST Error!"});
}

void TopLayer::jumpToMyPageClick() {
    if (!isPlaced()) return toast("RANK_NONE_YET");
    // Ten places are a page and both numbers count from 0: rank 23 is on page 2, which holds ranks
    // 20 to 29.
    jumpToPage(lastReply.myRank / 10, true);
}
void TopLayer::flowerGiftBtnClick() { mainScene().enterFlowerBox(lastReply.myRank); }
void TopLayer::closeClick() { mainScene().enterMainPage(); }

// ---- What each reply does

void TopLayer::arrived(const STRUCT_NS_RANKLIST_RESPONSE& r) {
    // The page is compared as well: after two quick turns from 1 to 3, the reply for page 2 is
    // dropped and the one for page 3 is drawn.
    if (r.listKind != boards[board] || r.page != listPage) return;    // a late one, for another tab
    lastReply = r;
    refresh();
}
