// The famous heroes of the week: four a day to challenge, and all of them at the weekend.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleBosses.h"
#include "Classes/GameMain/Pve/HeroStory/challenges.h"
#include "Classes/GameMain/kit/Guide/GuideLayers.h"
#include "Classes/GameMain/kit/Guide/GuideMark.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/kit/Payment/CardStrip.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Activity.h"
#include "Classes/GameMain/widgets/Choices.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/HeroStoryRules.h"
#include "Classes/public/MallRules.h"
#include "Classes/public/StaticData/HeroStoryTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/names/Page.h"

// Shows the heroes of the stories in columns, one column for each opening day, lets the player
// pick one who is there today and sells further challenges. Entering only sends a request; the
// page comes up with the reply, and its setData fills the cells, marks the open columns and then
// picks a hero. choose moves the highlight, draws the hero's details and writes his boss id to
// RoleBosses::heroStoryId, which a purchase sends and the next setData starts from. Cells keep
// their own state for the day and report a tap through a callback.
class HeroStoryCCB : public Screen<HeroStoryCCB> {
public:
    static void describe(Spec& s) { s.click("menuCallbackDA", &Self::menuCallbackDA, "miHeroDA"); }
    void setData(int bossId, int column);
    // A chosen hero who is there stops taking taps, so he can't be chosen twice over. A closed
    // cell goes on taking them even when chosen, because its tap tells the player which day it
    // opens.
    void setSelectType(bool chosen) {
        markSelect->setVisible(chosen);
        allowTaps(*this, !chosen || !open_);
    }
    bool isOpen() const { return open_; }
    bool canFight() const { return open_ && !exhausted_; }

    Callback<> tapped;    // only while he is there

private:
    void menuCallbackDA();

    // Counts from 0; the toast for a closed day adds one.
    int column_ = 0;
    // Both are set by setData. Until then the cell counts as closed, so it can neither be turned
    // to nor fought.
    bool open_ = false, exhausted_ = false;
    BIND(Sprite, HeroIcon)
    BIND(Node, markSelect, MarkNULL, MarkDone)
    BIND(Label, heroLv_txt)
};
SCREEN(HeroStoryCCB)

class HeroStoryLayer : public Screen<HeroStoryLayer> {
public:
    // Both page buttons share turn and differ only in the bound step, 1 or -1. The card strip
    // listens for activityRecordChanged, so it follows a change without the whole page being drawn
    // again.
    static void describe(Spec& s) {
        s.click("backBtnClick", &Self::backBtnClick, "backBtn")
            .click("HelpClick", &Self::HelpClick)
            .click("ChallengeClick", &Self::ChallengeClick, "Challenge")
            .click("AddBtnClick", &Self::AddBtnClick)
            .click("pageNextClick", &Self::turn, "pageNext", 1)
            .click("pagePreClick", &Self::turn, "pagePre", -1)
            .click("goToBuyClick", &Self::goToBuyClick)
            .reply(&Self::challengeBought)
            .reply(&Self::dayBegan)
            .hear(activityRecordChanged, &Self::showMonthCard);
    }
    void setData();

private:
    static constexpr int cellCount = stories::columns * stories::bossesADay;

    // Cells are numbered column by column. With four to a column, cell 6 is heroes[1][2], the node
    // Hero2_3. The number isn't checked, so it must lie from 0 to cellCount - 1.
    HeroStoryCCB& cell(int i) const { return *heroes[i / stories::bossesADay][i % stories::bossesADay]; }
    int cellToChoose() const;
    void choose(int i);
    void showMonthCard() { card.show(mall::weaponCardDaysLeft() > 0, weaponCardFigure); }
    void showExample() { pointAt(*Challenge); }

    void backBtnClick() { mainScene().enterContestPvpChooseLayer(); }
    void HelpClick() { mainScene().enterHeroStoryOutHelp(); }
    void ChallengeClick() { mainScene().enterHeroStoryLayer(); }
    void AddBtnClick();
    void turn(int by);
    void goToBuyClick() { mainScene().enterSongWeaponLayer_Card(); }
    void sureBuyTimes(bool);
    void challengeBought(const STRUCT_NCS_ROLE_HEROSTORY_BUYCHALLENGE_RTN&);
    bool dayBegan(const STRUCT_NS_ROLE_REDSYGN_DATA&);

    // Starts at 0, so the first choose already has a valid cell to take the highlight from.
    int chosen = 0;
    BoundList<HeroStoryCCB> heroes[stories::columns] = {{*this, "Hero1_%d", 1, 4},
                                                        {*this, "Hero2_%d", 1, 4},
                                                        {*this, "Hero3_%d", 1, 4},
                                                        {*this, "Hero4_%d", 1, 4},
                                                        {*this, "Hero5_%d", 1, 4}};
    BoundList<Node> today{*this, "Mark%d_on", 1, 5}, closed{*this, "NodeWeek%d", 1, 5}, open{*this, "NodeWeek%d_open", 1, 5};
    CardStrip card{*this};
    BIND(Node, HeroSpine, NodeSpineQZIcon, NodeDouble)
    BIND(Label, HeroName, lblCount, lblPlayerCount)
    BIND(Sprite, HeroProQZIcon)
    BIND(MenuItem, Challenge)
};
SCREEN(HeroStoryLayer)

void GameMainScene::enterHeroStoryReq() { request(STRUCT_NCS_ROLE_HEROSTORY_GET_INFO_REQUEST{}, {.wait = true}); }
// Sends the request and draws nothing. showStories puts the page up when the answer is there.
void GameMainScene::enterHeroStory() { enterHeroStoryReq(); }

static void showStories(const STRUCT_NCS_ROLE_HEROSTORY_GET_INFO_RESPONSE&) {
    GameMainScene& scene = mainScene();
    if (auto* s = scene.page<HeroStoryLayer>()) {
        s->setVisible(true);
        s->setData();
        scene.setCurrentLayerState(Page::HeroStories);
        scene.showBar(true);
    }
}
static const SceneRows shown{showStories};

// ---- How it draws itself

void HeroStoryLayer::setData() {
    // All cells must be filled before cellToChoose runs, as it asks them whether they are open and
    // have fights left.
    for (int column = 0; column < stories::columns; ++column) {
        const std::vector<int>& bosses = stories::bossesOf(column);
        // A column with fewer heroes than places passes 0 for the rest, and a cell with id 0 stays
        // closed on any day.
        for (int i = 0; i < stories::bossesADay; ++i)
            heroes[column][i]->setData(i < std::ssize(bosses) ? bosses[size_t(i)] : 0, column);
        // The cell's flat number is captured by value, since the loop variables are gone by the
        // time of a tap. Column 2, place 1 gives 2 * 4 + 1 = 9.
        for (int i = 0; i < stories::bossesADay; ++i)
            heroes[column][i]->tapped = {this, [n = column * stories::bossesADay + i](HeroStoryLayer* s) { s->choose(n); }};
        const bool isOpen = stories::isOpenToday(column);
        today[column]->setVisible(isOpen);
        open[column]->setVisible(isOpen);
        closed[column]->setVisible(!isOpen);
    }
    // Also brings the highlight back, which each cell's setData has just hidden.
    choose(cellToChoose());
    lblCount->setString("%d", stories::challengesLeft());
    showMonthCard();
    showIntroductionOnce("HeroStoryLayerIntrPic", "newHandUI/instruction/intrPic_heroStory1.png", {this, &Self::showExample});
}

// Gives 0 for a place without a hero, as setData does for the cells. In a column of two heroes,
// cell 6 has place 2, which is not below 2, so the answer is 0.
static int bossAt(int cell) {
    const std::vector<int>& bosses = stories::bossesOf(cell / stories::bossesADay);
    const auto place = size_t(cell % stories::bossesADay);
    return place < bosses.size() ? bosses[place] : 0;
}

// The hero whom the player chose before, in the last column that has him today; one who is used up gives way to the first other.
int HeroStoryLayer::cellToChoose() const {
    // Both stay -1 if nothing fits. The loop runs to the end without stopping at a match: if the
    // hero is open in cells 4 and 13, chosenBefore ends as 13 while first keeps the earliest open
    // cell.
    int first = -1, chosenBefore = -1;
    for (int i = 0; i < cellCount; ++i) {
        if (!cell(i).isOpen()) continue;
        if (first < 0) first = i;
        if (bossAt(i) == role<RoleBosses>().heroStoryId) chosenBefore = i;
    }
    // With no open cell both are -1, and the lower bound of 0 keeps the index valid for the next
    // line.
    const int wanted = std::max(chosenBefore < 0 ? first : chosenBefore, 0);
    if (cell(wanted).canFight()) return wanted;
    for (int i = 0; i < cellCount; ++i)
        if (cell(i).canFight()) return i;
    // Nobody can be fought now, so the first cell is taken, open or not.
    return 0;
}

void HeroStoryCCB::setData(int bossId, int column) {
    const ClientHeroStoryZhangData record = stories::recordOf(bossId);
    column_ = column;
    // Needs both a hero and an open day. The marks below and canFight depend on it, so it is set
    // before them.
    open_ = bossId && stories::isOpenToday(column);
    exhausted_ = record.fights >= stories::fightsPerBoss();
    // Levels are stored from 0 and shown from 1. The sum is done in 64 bits, so even the highest
    // int can't overflow.
    heroLv_txt->setString("Lv. %d", int64_t(record.level) + 1);
    markSelect->setVisible(false);
    // At most one of the two marks shows: used up wins over done, and a closed cell has neither.
    MarkNULL->setVisible(open_ && exhausted_);
    MarkDone->setVisible(open_ && !exhausted_ && record.done);
    const HeroStoryNewTableData* boss = HeroStoryNewTableData::getById(bossId);
    const HeroTableData* hero = boss ? HeroTableData::getById(boss->heroId) : nullptr;
    // Without a table row only the picture is left as it was; the flags that the page asks for are
    // already set.
    if (!hero) return;
    HeroIcon->initWithFile(hero->headIcon);
    // Set either way, because the same cell is filled again when a new day opens or closes its
    // column.
    HeroIcon->setGrey(!open_);
}

void HeroStoryLayer::choose(int i) {
    // The old cell is released before chosen is overwritten. If i is the same cell, it goes off
    // and on again and ends highlighted.
    cell(chosen).setSelectType(false);
    chosen = i;
    cell(chosen).setSelectType(true);
    // Kept in the role and not just in the page, so that the purchase, the result screen and the
    // next visit find the same hero.
    const int bossId = role<RoleBosses>().heroStoryId = bossAt(i);
    const HeroStoryNewTableData* boss = HeroStoryNewTableData::getById(bossId);
    NodeDouble->setVisible(stories::paysDouble(bossId));
    lblPlayerCount->setString("%d", stories::recordOf(bossId).players);
    const HeroTableData* hero = boss ? HeroTableData::getById(boss->heroId) : nullptr;
    if (!hero) return;
    // The holder is emptied first, or each choice would add a figure on top of the last.
    HeroSpine->removeAllChildren();
    addFigure(*HeroSpine, hero->showcaseFigure);
    HeroName->setString(hero->name);
    getHeroNToURByItemId(*HeroProQZIcon, hero->id, {.large = true, .anchor = {0, 0.5f}});
    showRarityMark(*NodeSpineQZIcon, hero->rarity);
}

// ---- What each tap does

void HeroStoryCCB::menuCallbackDA() {
    // On a closed day the page isn't told. The first column gives HEROSTORYNOTOPEN_WEEK_1.
    if (open_) tapped();
    else toast(format("HEROSTORYNOTOPEN_WEEK_%d", column_ + 1));
}

// To the next hero who is there today.
void HeroStoryLayer::turn(int by) {
    // C++ keeps the sign of a remainder, hence the second one. From cell 0 of 20 with by = -1: -1
    // % 20 is -1, plus 20 is 19, so it wraps to the last cell. The last step comes back to chosen
    // itself, so a lone open hero is chosen again; with none open nothing happens.
    for (int step = 1; step <= cellCount; ++step)
        if (const int i = ((chosen + step * by) % cellCount + cellCount) % cellCount; cell(i).isOpen()) return choose(i);
}

void HeroStoryLayer::AddBtnClick() {
    // Checked before the question, so a player who can't buy hears the reason and isn't asked.
    if (canBuyChallenge(true)) askToBuyChallenge({this, &Self::sureBuyTimes});
}

void HeroStoryLayer::sureBuyTimes(bool) {
    // The hero's id is read at the moment of confirming, not when the question was opened.
    request(STRUCT_NCS_ROLE_HEROSTORY_BUYCHALLENGE{role<RoleBosses>().heroStoryId}, {.wait = true, .once = true});
}

// A negative price means that no purchase is left, and the test for ingots is then skipped. With
// tellWhyNot false neither refusal is given a text, so callers can just ask.
bool canBuyChallenge(bool tellWhyNot) {
    const int price = stories::purchasePrice();
    if (price < 0 && tellWhyNot) toast("MALL_BUGCOUNT_LIMIT");
    return price >= 0 && holds(RV_YUANBAO, price, tellWhyNot ? "FAMILY_JINBI_BUZU" : nullptr);
}

// Call it only after canBuyChallenge has agreed: the price goes into the question unchecked, and
// it may be negative.
void askToBuyChallenge(const Callback<bool>& confirmed) {
    pay({.kind = buyChallenge, .amount = stories::purchasePrice(), .data = stories::purchasesLeft()}, confirmed);
}

// ---- What the reply does

void HeroStoryLayer::challengeBought(const STRUCT_NCS_ROLE_HEROSTORY_BUYCHALLENGE_RTN& r) {
    // A refusal leaves the count as it is. After a success the count is read from the rules and
    // not from the reply, so the purchase has to be in their data by then.
    if (!passed(r.result, {otherwise("EQUIP_LVUP_GOLD_UNKNOWN")})) return;
    lblCount->setString("%d", stories::challengesLeft());
    toast("HEROSTORY_BUYCHALLENGE");
}

bool HeroStoryLayer::dayBegan(const STRUCT_NS_ROLE_REDSYGN_DATA&) {
    // Everything is drawn anew, since a new day can change which columns are open and who is used
    // up. The hero chosen before is kept if one of today's columns has him.
    setData();
    return false;
}
