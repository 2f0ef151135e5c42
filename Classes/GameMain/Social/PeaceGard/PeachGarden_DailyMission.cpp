// The missions that brothers do together, from Monday to Saturday, and the boxes that their reputation opens.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleBrotherhood.h"
#include "Classes/GameMain/Social/PeaceGard/brothers.h"
#include "Classes/GameMain/Social/PeaceGard/jumps.h"
#include "Classes/GameMain/scene/messages/Social.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/BrotherhoodRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/LordTables.h"
#include "protocol/MessageId.h"
#include "protocol/reward.h"
#include "stage/Timeline.h"

using namespace brothers;

// Draws the missions of one day, the tabs of the six days, the reputation boxes and the price of
// the next refresh, all from the state kept in RoleBrotherhood. showDay is the centre: opening,
// tab taps, answers and change events lead to it, and it rebuilds the list with a cell for each
// mission. A cell sends the claim itself but the page receives the answer, so the cell leaves the
// day, kind and grade on the role for the page to pick up. Answers are not stored here, so the
// role's state has to be current before a redraw.
constexpr int days = 6, noMissions = 140, claimedAlready = 142, noRoom = 152;

static RoleBrotherhood& own() { return role<RoleBrotherhood>(); }

// Days past the sixth read the sixth, so day 7 gives Saturday's missions. A day without an entry
// gives a shared empty list, which lets callers loop without a test. The result is a reference
// into the role's state and lasts no longer than that entry.
static const std::vector<AchievementInfo>& missionsOf(int day) {
    static const std::vector<AchievementInfo> none;
    const auto found = own().missions.days.find(std::min(day, days));
    return found == own().missions.days.end() ? none : found->second.missions;
}

// ---- One mission

class PeachGarden_DailyMissionCCB : public Screen<PeachGarden_DailyMissionCCB> {
public:
    static void describe(Spec& s) {
        s.click("IconButtonClick", &Self::showReward, "IconButton")
            .click("TakeButtonClick", &Self::claim, "TakeButton")
            .click("chongzhiBtnClick", &Self::go, "chongzhiBtn")
            .timelines("Default Timeline");
    }
    void setAchievement(int day, const AchievementInfo&);
    void appear();

private:
    // Found by kind and grade, and null if the table has no such mission; isDone is then false, so
    // it cannot be claimed.
    const stuActivityInfo* row() const { return RoleAssist::getPeachActivityData(mission_.kind, mission_.grade); }
    bool isDone() const { return row() && mission_.progress >= row()->target; }
    void showButtons();
    void showReward();
    void claim();
    void go() { brothers::goToMission(mission_.kind); }

    int day_ = 0;
    // A copy, so the cell can still answer taps after the role's list has been replaced.
    AchievementInfo mission_;
    BIND(Label, FinishCount, ItemNum, GiftInfo, livenessNum)
    BIND(MenuItemImage, IconButton, TakeButton)
    BIND(Node, TakeButtonTTF, TakeButtonTTFyiling, chongzhibtnnode, takebtnnode, compoundEffect)
    BoundList<Label> titles_{*this, "GiftTitle%d", 1, 3};
    Bound<Node> grades_[3] = {{*this, "Green"}, {*this, "Blue"}, {*this, "Vio"}};
};
SCREEN(PeachGarden_DailyMissionCCB)

class PeachGarden_DailyMission : public Screen<PeachGarden_DailyMission> {
public:
    static void describe(Spec& s) {
        static constexpr const char* tabs[] = {"Mon", "Tue", "Wed", "Thu", "Fri", "Sat"};
        for (int i = 0; i < days; ++i)
            s.click(format("%sBtn", tabs[i]).c_str(), &Self::choose, Spec::Items{format("W%d", i + 1).c_str()}, i + 1);
        s.click("ReturnClick", &Self::leave)
            .click("menuCallbackHelp", &Self::openHelp, "WenpenSoulHelp")
            .click("RefreashBtn", &Self::drawAnew)
            .click("RefreashAllBtn", &Self::showRecords)
            .click("Day_5Click", &Self::openBox, "Reward1", 1)
            .click("Day_10Click", &Self::openBox, "Reward2", 2)
            .click("Day_15Click", &Self::openBox, "Reward3", 3)
            .reply(&Self::claimed, MessageId::BrothersClaimMission)
            .reply(&Self::boxOpened)
            .hear(brothersMissionsChanged, &Self::showToday);
    }
    void showDay(int day);

private:
    void loaded() override { progress_ = gauge(*richangProgressSprite, Grow::Right); }
    void choose(int day);
    // Change events and opened boxes come through here, so they bring the page back to today even
    // if another day was being viewed.
    void showToday() { showDay(own().missions.currentDay); }
    void showTabs();
    void showBoxes();
    void showRefresh();

    void leave() { mainScene().enterPeachGradenLayer(true); }
    void openHelp() { mainScene().enterPeachGardenHelp(1); }
    void drawAnew();
    void showRecords() { request(STRUCT_NCS_BROTHERS_REFRESH_ACHIEVEMENT_RECORD_REQ{}, {.wait = true}); }
    void openBox(int id);
    void claimed(const STRUCT_NC_RECEIVE_BROTHER_ACTIVITY_INFO&);
    void boxOpened(const STRUCT_NCS_BROTHERS_RECEIVE_MINGWANGBOS_RES&);

    // The day on view, 1 to 6, or 0 before the first drawing. It can differ from the role's
    // currentDay, which may lie beyond 6.
    int day_ = 0;
    Gauge progress_;
    BIND(Label, Free, gold, cishu, livenessNum)
    BIND(Node, Free1, godim, jinduNode)
    BIND(Sprite, richangProgressSprite)
    BIND(NewScrollViewV2, scrollview)
    BoundList<MenuItemImage> tabs_{*this, "W%d", 1, days};
    BoundList<Node> dots_{*this, "TipGQHD%d", 1, days};
    struct Box {
        Bound<Label> threshold;
        Bound<Node> mark;
        Bound<MenuItemImage> button;
    };
    // The order matters: the box with id 1 stands at index 0, and showBoxes relies on that.
    Box boxes_[3] = {{{*this, "LivenessNum1"}, {*this, "B_5"}, {*this, "Reward1"}},      // no key
                     {{*this, "LivenessNum2"}, {*this, "B_10"}, {*this, "Reward2"}},     // no key
                     {{*this, "LivenessNum3"}, {*this, "B_15"}, {*this, "Reward3"}}};    // no key
};
SCREEN(PeachGarden_DailyMission)

void GameMainScene::enterPeachGardenDailyMission() {
    if (auto* s = page<PeachGarden_DailyMission>()) {
        s->setVisible(true);
        showBar(true);
        // Taking the pending day also clears it, so it steers one opening and the next one starts
        // at today again. claimed takes it in the same way, and whichever runs first gets it.
        const int pending = std::exchange(own().pendingDay, 0);
        s->showDay(pending ? pending : own().missions.currentDay);
    }
}

// ---- Drawing

void PeachGarden_DailyMission::showDay(int day) {
    constexpr int dayAhead = 143;
    // Refused before day_ changes, so the page keeps the day it showed.
    if (day > own().missions.currentDay) return toastError(dayAhead);
    // If currentDay is 7, showToday passes the test above and lands on day 6. day_ then differs
    // from currentDay, so the go buttons stay hidden and drawAnew refuses.
    day_ = std::clamp(day, 1, days);
    showTabs();
    showBoxes();
    showRefresh();

    constexpr int oneByOne = 4;    // those below appear at once
    int index = 0;
    scrollview->clearItem();
    for (const AchievementInfo& mission : missionsOf(day_)) {
        auto& cell = addCell<PeachGarden_DailyMissionCCB>(*scrollview);
        cell.setAchievement(day_, mission);
        // The first four cells wait 0, 0.1, 0.2 and 0.3 seconds, the fifth and later ones 0. Even
        // those need the action, because setAchievement hides the cell and appear is what shows
        // it.
        const float delay = index < oneByOne ? 0.1f * float(index) : 0;
        ++index;
        cell.runAction(
            Sequence::create({DelayTime::create(delay), CallFunc::create(&cell, &PeachGarden_DailyMissionCCB::appear)}));
    }
    scrollview->align({});
    if (missionsOf(day_).empty()) toastError(noMissions);
}

void PeachGarden_DailyMission::showTabs() {
    const int today = own().missions.currentDay;
    for (int i = 0; i < days; ++i) {
        // With today at 3, indexes 0 to 2 are enabled, which are days 1 to 3; this matches the
        // test at the start of showDay.
        tabs_[i]->setEnabled(i < today);
        if (i + 1 == day_) tabs_[i]->selected();
        else tabs_[i]->unselected();
        // Looks at the missions of each day, not just the chosen one, so a reward left on an
        // earlier day still gets its dot.
        dots_[i]->setVisible(std::ranges::any_of(missionsOf(i + 1), brotherhood::canClaim));
    }
}

void PeachGarden_DailyMission::showBoxes() {
    const int reputation = own().missions.reputation;
    int highest = 0;
    for (int id = 1; id <= int(std::size(boxes_)); ++id) {
        const PeachGardenRewardTableData* row = PeachGardenRewardTableData::getById(id);
        if (!row) continue;
        const Box& box = boxes_[id - 1];
        const bool reached = reputation >= row->reputation, taken = std::ranges::count(own().missions.claimedBoxes, id) > 0;
        // Ends as the threshold of the last row found and becomes the full mark of the gauge, so
        // thresholds have to rise with the id.
        highest = row->reputation;
        box.threshold->setString("%d", row->reputation);
        box.mark->setVisible(reached && !taken);
        // Disabled once the box is taken. Below the threshold it stays enabled, because openBox
        // then shows what is inside: with a threshold of 10, a reputation of 5 gives a live button
        // without a mark, 12 adds the mark.
        box.button->setEnabled(!reached || !taken);
    }
    progress_.set(reputation, highest);
    livenessNum->setString("%d", reputation);
}

void PeachGarden_DailyMission::showRefresh() {
    // The table has one row for each refresh, so its size is the limit. With five rows and two
    // used, the label reads 2/5 and row 3 gives the next price; when all are used there is no next
    // row and the price is left alone.
    const int all = int(PeachRefreshTableData::dataMap.size()), used = std::clamp(own().missions.refreshesUsed, 0, all);
    cishu->setString("%d/%d", used, all);
    const PeachRefreshTableData* next = PeachRefreshTableData::getById(used + 1);
    if (!next) return;
    Free->setVisible(next->price == 0);
    // Free1 goes with the price, not with the Free label. The cast gives the list a single element
    // type.
    for (Node* part : {static_cast<Node*>(&*gold), &*Free1, &*godim}) part->setVisible(next->price != 0);
    gold->setString("%d", next->price);
}

void PeachGarden_DailyMissionCCB::setAchievement(int day, const AchievementInfo& mission) {
    constexpr int unknownMission = 1;
    day_ = day;
    mission_ = mission;
    // Stays hidden until appear runs after the delay set by showDay.
    setVisible(false);
    // row reads mission_, so the copy above has to come first.
    const stuActivityInfo* grade = row();
    if (!grade) return toastError(unknownMission);
    for (int i = 0; i < titles_.size(); ++i) {
        // Grade 2 shows the second frame and the second title, in the colour of quality 2; the
        // other two are hidden.
        grades_[i]->setVisible(i + 1 == grade->grade);
        titles_[i]->setVisible(i + 1 == grade->grade);
        titles_[i]->setString(grade->name);
        titles_[i]->setColor(getItemColorByQuality(i + 1));
    }
    GiftInfo->setString(grade->description);
    // Not the bare table value: the levels of the brotherhood and of the player both go into the
    // sum.
    livenessNum->setString("%d",
                           RoleAssist::getAddMingWangbyLv(grade->reputation, RoleAssist::getPeachGardenJieYiLv(info().swornValue),
                                                          RoleAssist::getPeachGardenMyJieYiLv(reputation())));
    FinishCount->setString("%d/%d", mission.progress, grade->target);
    ItemNum->setString("%d", grade->count);
    Sprite* icon = Sprite::create();
    if (initItemIconWithID(*icon, grade->itemId)) IconButton->setNormalImage(icon);
    showButtons();
}

// Leaves at most one of the two button nodes visible. Unfinished today shows the way to the
// mission, finished shows a live claim button with its effect, taken shows a disabled one. An
// unfinished mission of a past day shows neither.
void PeachGarden_DailyMissionCCB::showButtons() {
    const bool taken = mission_.claimed;
    chongzhibtnnode->setVisible(!taken && !isDone() && day_ == own().missions.currentDay);    // those of past days have ended
    takebtnnode->setVisible(taken || isDone());
    TakeButton->setEnabled(!taken);
    TakeButtonTTF->setVisible(!taken);
    TakeButtonTTFyiling->setVisible(taken);
    compoundEffect->setVisible(!taken && isDone());
}

void PeachGarden_DailyMissionCCB::appear() {
    setVisible(true);
    // Without a timeline the cell simply appears unanimated.
    if (stage::TimelinePlayer* player = stage::timelineOf(this)) player->run("Default Timeline");
}

// ---- Taps

void PeachGarden_DailyMission::choose(int day) {
    if (day != day_) showDay(day);
    else tabs_[day - 1]->selected();
}

void PeachGarden_DailyMissionCCB::showReward() {
    if (row()) mainScene().enterItemInfo(row()->itemId, 1, 1);
    else toastError(noMissions);
}

void PeachGarden_DailyMissionCCB::claim() {
    constexpr int notDone = 13;
    if (mission_.claimed) return toastError(claimedAlready);
    if (!isDone()) return toastError(notDone);
    if (!bagRoom(1)) return toastError(noRoom);
    request(STRUCT_NCS_BROTHERS_RECEIVE_ACHIEVEMENT{day_, mission_.kind, mission_.grade}, {.wait = true, .once = true});
    // The answer goes to the page, and showDay discards the cells, so what was claimed is kept on
    // the role. claimed uses the day to stay on this tab, and the kind and grade to show the
    // reward.
    own().pendingDay = day_;
    own().claimedKind = mission_.kind;
    own().claimedGrade = mission_.grade;
}

void PeachGarden_DailyMission::drawAnew() {
    constexpr int noneLeft = 146, onlyToday = 154, allAreBest = 162, best = 3;
    const auto& state = own().missions;
    if (state.refreshesUsed >= std::ssize(PeachRefreshTableData::dataMap)) return toastError(noneLeft);
    if (day_ != state.currentDay) return toastError(onlyToday);
    // One mission below grade 3 is enough to allow a refresh: grades 3, 3, 2 pass, 3, 3, 3 do not.
    // An empty list is refused too.
    if (std::ranges::none_of(missionsOf(day_), [](const AchievementInfo& m) { return m.grade < best; }))
        return toastError(allAreBest);
    request(NC_BROTHERS_REFRESH_ACHIEVEMENT_INFO{}, {.wait = true, .once = true});
}

// Used for the preview of a closed box and for the prompt after opening, so both list the same
// gifts.
static std::vector<RewardItem> contentsOf(const PeachGardenRewardTableData& box) {
    std::vector<RewardItem> rewards;
    for (const stuRewardItem& gift : box.rewards)
        rewards.push_back({.kind = uint8_t(gift.type), .id = gift.id, .count = gift.count});
    return rewards;
}

void PeachGarden_DailyMission::openBox(int id) {
    constexpr int stacks = 3;
    const PeachGardenRewardTableData* row = PeachGardenRewardTableData::getById(id);
    if (!row) return;
    if (std::ranges::count(own().missions.claimedBoxes, id)) return toastError(claimedAlready);
    // Too little reputation is no error here: he sees the contents and nothing is sent. The room
    // in the bag is therefore tested after this.
    if (own().missions.reputation < row->reputation) return mainScene().enterShowByRwardItems(contentsOf(*row));
    if (!bagRoom(stacks)) return toastError(noRoom);
    request(STRUCT_NCS_BROTHERS_RECEIVE_MINGWANGBOS_REQ{id}, {.wait = true, .once = true});
}

// ---- Answers

void PeachGarden_DailyMission::claimed(const STRUCT_NC_RECEIVE_BROTHER_ACTIVITY_INFO& r) {
    if (!passed(r.result)) return;
    const int pending = std::exchange(own().pendingDay, 0);
    // Redraws the day he claimed on, or the answer's current day if none is pending. The reward is
    // opened afterwards and so comes above the new list.
    showDay(pending ? pending : r.currentDay);
    if (const stuActivityInfo* row = RoleAssist::getPeachActivityData(own().claimedKind, own().claimedGrade))
        mainScene().enterRewardItemInfo(row->itemId, row->count, false, 0);
}

void PeachGarden_DailyMission::boxOpened(const STRUCT_NCS_BROTHERS_RECEIVE_MINGWANGBOS_RES& r) {
    if (!passed(r.result)) return;
    if (const PeachGardenRewardTableData* row = PeachGardenRewardTableData::getById(r.box))
        mainScene().enterGiftBagPrompt(contentsOf(*row), 0, 0);
    showToday();
}
