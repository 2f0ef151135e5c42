// The daily dungeons: their list, and one of them with its difficulties.
#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleDailyDungeon.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/GameMain/Pve/Dungeons/ActivityDaLvCCB.h"
#include "Classes/GameMain/Pve/HeroStory/challenges.h"
#include "Classes/GameMain/kit/Dialogs/CommNPCBubble.h"
#include "Classes/GameMain/kit/Dialogs/ConsumeTip.h"
#include "Classes/GameMain/scene/calls/Pve.h"
#include "Classes/GameMain/scene/messages/Activity.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/NewScrollView.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/names/EventType.h"
#include "Classes/public/names/Module.h"
#include "Classes/public/names/Page.h"
#include "base/CountOn.h"
#include "base/Lookup.h"
#include "protocol/dungeon.h"

// Also the length of entries and details. The three are read with the same index, so a new dungeon
// needs a row in each, in the same place.
constexpr int dungeonCount = 3;    // in the order of dungeons()

// How much stronger each class of heroes is today in the dungeon of diamonds.
class DungeonBonuses : public Screen<DungeonBonuses> {
public:
    void refresh();

private:
    BoundList<Sprite> typePic{*this, "typePic%d", 1, 4}, UPPic{*this, "UPPic%d", 1, 4};
    BoundList<Label> lblUPdes{*this, "lblUPdes%d", 1, 4}, lblUP{*this, "lblUP%d", 1, 4};
};
SCREEN(DungeonBonuses)

class ActivityDaLayerCCB : public Screen<ActivityDaLayerCCB> {
public:
    static void describe(Spec& s) {
        // The last argument is the index in dungeons(). The numbers in the names of the add
        // buttons don't follow it: add2 belongs to 0 and add1 to 1.
        s.click("qiangdao", &Self::choose, "DaQiangdaoBtn", 0)
            .click("daoshi", &Self::choose, "DaDaoshiBtn", 1)
            .click("thirdBtnClick", &Self::choose, "thirdBtn", 2)
            .click("add2BtnClick", &Self::add, "add2Btn", 0)
            .click("add1BtnClick", &Self::add, "add1Btn", 1)
            .click("add3BtnClick", &Self::add, "add3Btn", 2);
    }
    void refresh();

    // ActivityDaLayer sets both right after it creates this panel, before a tap can call them.
    Callback<int> chosen, buyChallenge;    // get the type of the dungeon's event

private:
    void choose(int dungeon);
    void add(int dungeon) { buyChallenge(dungeons()[size_t(dungeon)].type); }

    struct Entry {
        using Name = const char*;
        Entry(ScreenCore& s, Name button, Name picture, Name left, Name news, Name doubled, Name more)
            : button(s, button), picture(s, picture), left(s, left), news(s, news), doubled(s, doubled), more(s, more) {}
        Bound<MenuItem> button;
        Bound<Sprite> picture;
        Bound<Label> left;
        Bound<Node> news, doubled;
        Bound<MenuItem> more;
    };
    // In the order of dungeons(), which refresh and choose rely on.
    Entry entries[dungeonCount] = {
        {*this, "DaQiangdaoBtn", "btnPic_1357", "leftNumA", "Tip_1357", "mark_double1", "add2Btn"},
        {*this, "DaDaoshiBtn", "btnPic_2467", "leftNumB", "Tip_2467", "mark_double2", "add1Btn"},
        {*this, "thirdBtn", "btnPic_67", "leftNumC", "Tip_67", "mark_double3", "add3Btn"},
    };
    BIND(DungeonBonuses, bonuses)
};
SCREEN(ActivityDaLayerCCB)

class ActivityDaLayer : public Screen<ActivityDaLayer> {
public:
    // A change of the role or of the activity record runs setData, which goes back to the list and
    // asks the server. A changed event only asks, and an open dungeon stays on the screen.
    static void describe(Spec& s) {
        s.click("CloseClick", &Self::CloseClick)
            .click("qiangdaoInside", &Self::showList, "DaQiangdaoBtnInside")
            .click("daoshiInside", &Self::showList, "DaDaoshiBtnInside")
            .click("thirdBtnInsideClick", &Self::showList, "thirdBtnInside")
            .click("add2BtnClick", &Self::checkAddState, "add2Btn", EventType::ExpDungeon)
            .click("addBtnClick", &Self::checkAddState, "addBtn", EventType::CoinDungeon)
            .click("add3BtnClick", &Self::checkAddState, "add3Btn", EventType::DiamondDungeon)
            .reply(&Self::opened)
            .reply(&Self::bought)
            .hear(roleValueChanged, &Self::setData)
            .hear(roleComplete, &Self::setData)
            .hear(activityRecordChanged, &Self::setData)
            .hear(eventChanged, &Self::ask);
    }
    void setData();
    void openDungeon(int type);
    void checkAddState(int type);

    BIND(Node, actionNode)

private:
    void loaded() override;
    void ask() { request(STRUCT_NCS_ACTIVITY_GET_DA_INFO{}); }
    void showList();
    void setInfoNodeByType(const Dungeon&);
    void CloseClick() { mainScene().enterMainPage(); }
    void sureAddCallback(bool);
    // Takes nothing from the reply itself: openToday puts it into the role, and refresh draws from
    // there.
    void opened(const STRUCT_NCS_ACTIVITY_GET_DA_INFO&) { entry_->refresh(); }
    void bought(const STRUCT_NCS_ROLE_CIYUANZHIMEN_BUY_RTN&);

    // Kept here because the payment calls back with no more than a bool, which doesn't tell the
    // dungeon.
    int buyFor_ = 0;    // the dungeon for which another challenge is being bought
    // Held by the page as well as by the list, since replies refresh it at any time.
    Ref<ActivityDaLayerCCB> entry_;
    BIND(Node, ShowGirl, ListNode, InfoNode)
    BIND(NewScrollViewV2, liebiao)
    BIND(ActivityDaLvCCB, ThiefInfoCCB)
    BIND(Label, leftNum)
    BIND(CommNPCBubble, NpcWords)
    struct Detail {
        using Name = const char*;
        Detail(ScreenCore& s, Name picture, Name more, Name bonuses) : picture(s, picture), more(s, more), bonuses(s, bonuses) {}
        Bound<MenuItem> picture, more;
        Bound<Node> bonuses;
    };
    // In the order of dungeons() again, but with other button names than in the list: here the
    // second is addBtn, not add1Btn.
    Detail details[dungeonCount] = {{*this, "DaQiangdaoBtnInside", "add2Btn", "FirBuffInfo"},
                                    {*this, "DaDaoshiBtnInside", "addBtn", "SecBuffInfo"},
                                    {*this, "thirdBtnInside", "add3Btn", "ThirdBuffInfo"}};
    BIND(DungeonBonuses, bonuses)
};
SCREEN(ActivityDaLayer)

static void fillChallenge(ConsumeGroup& group, const Pay& question) {
    // The number is how many purchases are still left today, the one in question included, as
    // checkAddState works it out.
    group.complete("lblHeroStoryLeft", question.data.number);
    group.complete("lblBuyHeroStoryCost", question.amount);
}
static const ConsumeKinds questions{{.kind = buyChallenge, .group = "DungeonQuestions.nodeBuyHeroStory", .fill = fillChallenge}};

void GameMainScene::enterActivityDaLayer() {
    if (auto* s = page<ActivityDaLayer>()) {
        s->setVisible(true);
        s->setData();
        setCurrentLayerState(Page::Dungeons);
        runEnterAction(s->actionNode.get(), true);
    }
}

void calls::enterDungeon(int button) {
    // Buttons count from 1 and dungeons() from 0, so button 1 opens the first. A number outside 1
    // to 3, or a page that isn't shown, does nothing.
    if (auto* s = shownScreen<ActivityDaLayer>(); s && button >= 1 && button <= dungeonCount)
        s->openDungeon(dungeons()[size_t(button - 1)].type);
}

void calls::offerDungeonChallenge(int dungeon) {
    if (auto* s = mainScene().live<ActivityDaLayer>()) s->checkAddState(dungeon);
}

void ActivityDaLayer::loaded() {
    constexpr int keeper = 10, words = 5;
    addFigure(*ShowGirl, keeper);
    // The list of dungeons is a single item of the scroll view, made once and later just
    // refreshed. It reports taps through callbacks that carry the type, so it needn't know this
    // page.
    entry_ = ActivityDaLayerCCB::createInstance();
    entry_->chosen = {this, &Self::openDungeon};
    entry_->buyChallenge = {this, &Self::checkAddState};
    liebiao->addItem(entry_.get());
    ThiefInfoCCB->buyChallenge = {this, &Self::checkAddState};
    NpcWords->setBubbleData(words, true);
}

// ---- How it draws itself

void ActivityDaLayer::setData() {
    // The list appears at once with what it had, and the reply to ask brings the new counts
    // through opened.
    showList();
    ask();
}

void ActivityDaLayer::showList() {
    liebiao->alignItemsVertically(0);
    ListNode->setVisible(true);
    InfoNode->setVisible(false);
}

static std::string countOf(const Dungeon& dungeon, bool open = true) {
    // The count left is kept from going below 0: -1 of 2 reads 0/2. A closed dungeon has a fixed
    // text, whatever was used.
    return open ? format("%d/%d", std::max(dungeonChallengesLeft(dungeon.type), 0), dungeonChallenges(dungeon)) : "0/2";
}

void ActivityDaLayerCCB::refresh() {
    const bool doubled = Role::self()->activities.checkActivityOpenByType(EventType::DoubleThieves);
    for (size_t i = 0; i < dungeonCount; ++i) {
        const Dungeon& dungeon = dungeons()[i];
        const Entry& entry = entries[i];
        const bool open = isOpenToday(dungeon);
        entry.button->setEnabled(open || dungeon.type == EventType::DiamondDungeon);    // that one tells from which level
        entry.picture->setGrey(!open);
        entry.left->setString(countOf(dungeon, open));
        entry.more->setVisible(open);
        entry.doubled->setVisible(open && doubled);
        // All three are needed: open today, a challenge left, and not yet visited. choose clears
        // the last of them.
        entry.news->setVisible(open && dungeonChallengesLeft(dungeon.type) > 0 && role<RoleDailyDungeon>().dailyEventButtons[i]);
    }
    bonuses->refresh();
}

void DungeonBonuses::refresh() {
    for (int i = 0; i < typePic.size(); ++i) {
        const HeroRaceTableData* race = HeroRaceTableData::getById(i);
        // The index doubles as the id of the race, starting at 0. Without a row, the four widgets
        // of that place stay as they were.
        if (!race) continue;
        const shenLingBuff bonus = race->dayBonus.empty() ? shenLingBuff() : race->dayBonus.front();
        // The remainder turns a weekday of 7 into 0 and leaves 1 to 6 alone, so that a week
        // counted to 7 fits getWeekday. On other days the bonus is 0 and its arrow is hidden
        // below. Only the first bonus of the race counts.
        const int percent = bonus.weekday % 7 == TimeOffSetManager::getWeekday() ? bonus.percent : 0;
        typePic[i]->initWithFile(race->picture);
        lblUPdes[i]->setString(race->description);
        lblUP[i]->setString("%d%%", percent);
        UPPic[i]->setVisible(percent > 0);
    }
}

void ActivityDaLayer::setInfoNodeByType(const Dungeon& dungeon) {
    ListNode->setVisible(false);
    InfoNode->setVisible(true);
    // Goes through all three, not just the chosen one, so that what an earlier dungeon had shown
    // is hidden again.
    for (size_t i = 0; i < dungeonCount; ++i) {
        const bool own = dungeons()[i].type == dungeon.type;
        details[i].picture->setVisible(own);
        details[i].more->setVisible(own);
        details[i].bonuses->setVisible(own);
    }
    bonuses->refresh();
    leftNum->setString(countOf(dungeon));
    // If there is no difficulty to offer, the panel keeps its last contents.
    if (const DaQianddaoFight* difficulty = difficultyToOffer(dungeon)) ThiefInfoCCB->setData(dungeon, *difficulty);
}

// ---- What each tap does

void ActivityDaLayerCCB::choose(int dungeon) {
    const Dungeon& its = dungeons()[size_t(dungeon)];
    const ActivityTableData* event = ActivityTableData::getById(its.event);
    // Comes before the mark is cleared, so a player whose level is too low keeps it for later.
    // refresh leaves this button enabled on closed days, which is why the tap gets here at all.
    if (its.type == EventType::DiamondDungeon && event && !levelFrom(event->level)) return;
    // The flag is in the role, so the mark stays away after later refreshes; the next line just
    // hides it at once.
    role<RoleDailyDungeon>().dailyEventButtons[dungeon] = false;
    entries[dungeon].news->setVisible(false);
    // Ends in ActivityDaLayer::openDungeon, which checks whether the server allows it.
    chosen(its.type);
}

// The dungeon of diamonds depends on its activity, the other two on switches of their modules.
// Both checks come before anything on the page changes.
static bool serverOpens(const Dungeon& dungeon) {
    if (dungeon.type == EventType::DiamondDungeon) return activityOpen(dungeon.type, "GAME_PROTOCOL_FORBIDDEN");
    return serverAllows(dungeon.type == EventType::ExpDungeon ? Module::ExpDungeon : Module::CoinDungeon);
}

void ActivityDaLayer::openDungeon(int type) {
    const Dungeon* dungeon = dungeonOf(ActivityType{type});
    // The type may come from outside by way of enterDungeon, so an unknown one is dropped without
    // a word.
    if (!dungeon || !serverOpens(*dungeon)) return;
    role<RoleDailyDungeon>().currentDungeon = type;
    setInfoNodeByType(*dungeon);
}

// Offers another challenge, in this order: level, limit of purchases, money. Only when all three
// pass does the dialog open, and the request follows from sureAddCallback.
void ActivityDaLayer::checkAddState(int type) {
    const Dungeon* dungeon = dungeonOf(ActivityType{type});
    const ActivityTableData* event = dungeon ? ActivityTableData::getById(dungeon->event) : nullptr;
    if (event && !levelFrom(event->level)) return;
    // The list holds the price of each further purchase, so its length is also the limit. With
    // three prices and two bought, the price is prices[2], and 3 - 2 = 1 purchase is left for the
    // dialog to show.
    const std::vector<int> prices = dungeon ? CMakeConfigInt::GetValueToInts(dungeon->prices) : std::vector<int>();
    const int bought = valueIn(role<RoleDailyDungeon>().challengesBought, type);
    buyFor_ = type;
    // An unknown dungeon has no prices and ends here as well. The check also guards the index
    // below.
    if (bought < 0 || bought >= std::ssize(prices)) return toast("MALL_BUGCOUNT_LIMIT");
    const int price = prices[size_t(bought)];
    if (holds(RV_YUANBAO, price, "FAMILY_JINBI_BUZU"))
        pay({.kind = buyChallenge, .amount = price, .data = std::ssize(prices) - bought}, {this, &Self::sureAddCallback});
}

// The dungeon is the one that checkAddState remembered, not the one on the screen.
void ActivityDaLayer::sureAddCallback(bool) { request(STRUCT_NCS_ROLE_CIYUANZHIMEN_BUY{buyFor_}, {.wait = true, .once = true}); }

// ---- What each reply does

// Midnight may have come since the question.
void ActivityDaLayer::bought(const STRUCT_NCS_ROLE_CIYUANZHIMEN_BUY_RTN& r) {
    // Done for a refusal too, since the reply brings the true count in either case.
    entry_->refresh();
    const Dungeon* dungeon = dungeonOf(ActivityType{r.dungeon});
    // hasBought comes from challengeBought, which has to have seen this reply first. If nothing
    // was bought, the text depends on whether the dungeon is still open by now.
    toast(role<RoleDailyDungeon>().hasBought ? "HEROSTORY_BUYCHALLENGE"
          : dungeon && isOpenToday(*dungeon) ? "OPERATION_FAILED"
                                             : "DUNGEON_CLOSED");
}

// A refusal brings the count as it was.
static void challengeBought(const STRUCT_NCS_ROLE_CIYUANZHIMEN_BUY_RTN& r) {
    RoleDailyDungeon& his = role<RoleDailyDungeon>();
    // exchange stores the new count and returns the old one. From 1 to 2 is a purchase; 1 again is
    // a refusal, and hasBought becomes false.
    his.hasBought = r.bought > std::exchange(his.challengesBought[r.dungeon], r.bought);
}

// The man in the city calls by the last of those that are open.
static void openToday(const STRUCT_NCS_ACTIVITY_GET_DA_INFO& r) {
    RoleEvents& events = role<RoleEvents>();
    role<RoleDailyDungeon>().dailyEventInfo = r;
    // Cleared first, so that a day without an open dungeon turns both off.
    events.daActivityOpen = events.daActivityTanhao = false;
    for (const Dungeon& dungeon : dungeons()) {
        if (!(r.*dungeon.open)) continue;
        events.daActivityOpen = true;
        // Overwritten and not added up: if the first has challenges left but the last open one has
        // none, the result is false.
        events.daActivityTanhao = dungeonChallengesLeft(dungeon.type) > 0;
    }
}
static const ModelRows stored{openToday, challengeBought};

// ================================================================ All difficulties of one, which no button opens

class ActivityDaLvLayer : public Screen<ActivityDaLvLayer> {
public:
    static void describe(Spec& s) { s.click("ReturnClick", &Self::ReturnClick); }
    // Can be called again for another dungeon while the page is shown, since it rebuilds the list
    // from nothing.
    void setData(ActivityType);

private:
    void ReturnClick() { mainScene().enterMainPage(); }

    BIND(Label, leftNum)
    BIND(NewScrollViewV2, list)
    BIND(Sprite, huangjin, heishan)
};
SCREEN(ActivityDaLvLayer)

void GameMainScene::enterActivityDaLvLayer(ActivityType dungeon) {
    if (auto* s = page<ActivityDaLvLayer>()) {
        s->setVisible(true);
        s->setData(dungeon);
        setCurrentLayerState(Page::DungeonLevels);
        showBar(true);
    }
}

void GameMainScene::refreshActivityDaLvLayer(ActivityType dungeon) {
    // Does nothing when the page isn't shown; the next entry fills it anyway.
    if (auto* s = shownScreen<ActivityDaLvLayer>()) s->setData(dungeon);
}

void ActivityDaLvLayer::setData(ActivityType type) {
    constexpr int free = 2;
    // Comes before the dungeon is looked up, so an unknown type leaves an empty list and not the
    // old one.
    list->clearItem();
    const Dungeon* dungeon = dungeonOf(type);
    if (!dungeon) return;
    // For the dungeon of diamonds neither picture is touched, and both stay as they were.
    if (type != EventType::DiamondDungeon) {
        heishan->setVisible(type == EventType::ExpDungeon);
        huangjin->setVisible(type == EventType::CoinDungeon);
    }
    // used is a pointer to a member, by which each dungeon names its own counter in activityBlock.
    // The count left is worked out from the two free challenges.
    leftNum->setString("%d", leftOf(free, role<RoleEvents>().activityBlock.*dungeon->used));
    for (const DaQianddaoFight& difficulty : difficultiesOf(*dungeon)) {
        auto* panel = ActivityDaLvCCB::createInstance();
        panel->setData(*dungeon, difficulty);
        list->addItem(panel);
    }
    // The panels get their places here, after the last one has been added.
    list->alignItemsVertically(0);
}
