// Gifts for the first days on which a new player logs in, a week at a time. Each day is a task.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleTasks.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/scene/calls/Player.h"
#include "Classes/GameMain/scene/messages/Player.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Choices.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/RewardCell.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/EventRules.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/TaskTables.h"
#include "Classes/public/TaskRules.h"
#include "base/Files.h"
#include "protocol/gift.h"

// The first week is 1000 to 1006, the second starts at 1007.
constexpr int firstDay = 1000, daysInWeek = 7;    // the task of the first day, and those of the others follow it
constexpr int heroDay = 1002;                     // its gift is advertised in the place of an item
constexpr int shine = 227;

static int dayNumber(int task) { return task - firstDay + 1; }
// Counts from 0: 1006 gives 6 / 7 = 0 and 1007 gives 7 / 7 = 1.
static int weekOf(int task) { return (task - firstDay) / daysInWeek; }
static bool isFinished(int task) { return Role::self()->isAchievementFinished(task); }
// Finished and claimable are separate questions. Throughout this code a day that is finished and
// no longer claimable counts as taken.
static bool isClaimable(int task) { return Role::self()->canTakeAchievementReward(task); }

// Gives the week to show, counted from 1, or 0 if no record settles it. Days are checked in order,
// those without a record are passed over, and the first one that isn't finished and taken names
// the week: 1009 gives 9 / 7 + 1 = 2. If all are taken, the last day names it; were that 1013, it
// would be 14 / 7 = 2.
int calls::CheckNeewShowWeekNum() {
    const int last = lastContinuousLoginAchievement();
    for (int task = firstDay; task <= last; ++task) {
        const RoleAchievement* record = achievementRecord(task);
        if (record && (!record->taken || !isFinished(task))) return weekOf(task) + 1;
        if (record && task == last) return dayNumber(last) / daysInWeek;
    }
    return 0;
}

// ================================================================ A day, and what it gives

class Day7ContinuousLogin : public Screen<Day7ContinuousLogin> {
public:
    static void describe(Spec& s) { s.click("itemBtnClick", &Self::itemBtnClick, "itemBtn"); }
    // Both values are task ids such as 1002, not day numbers; the same holds for most variables
    // called day in this code. dayNumber turns them into what the player reads.
    void initData(int day, int selected);
    void changeSelectState(int selected) {
        Node_bgSelect->setVisible(selected == day_);
        // The selected day takes no taps, as its gifts are already on show.
        allowTaps(*this, selected != day_);
    }

private:
    void itemBtnClick();

    // -1 is no task, so a cell that hasn't been filled can't pass for the selected one.
    int day_ = -1;
    BIND(Node, Node_bgNow, Spine_ItemEffect, Node_bgSelect, Node_got)
    BIND(Sprite, Itemicon, Mark_ssr)
    BIND(Label, Itemname, lblDaith)
};
SCREEN(Day7ContinuousLogin)

class Day7ContinuousLoginGiftItem : public Screen<Day7ContinuousLoginGiftItem> {
public:
    static void describe(Spec& s) { s.click("BtnItemClick", &Self::BtnItemClick); }
    void setData(const RewardItem&);

private:
    void BtnItemClick();

    // An itemId_ of 0 marks a slot without an item. The count is kept because the item page wants
    // it too.
    int itemId_ = 0, count_ = 0;
    BIND(Sprite, ItemIcon)
    BIND(Label, ItemName, num)
};
SCREEN(Day7ContinuousLoginGiftItem)

// ================================================================ The week

class ContinuousLoginLayer : public Screen<ContinuousLoginLayer, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("OkClick", &Self::OkClick, "Ok").click("CloseClick", &Self::CloseClick).reply(&Self::claimed);
        // The tasks can change while the page is open; follow then decides whether the page has to
        // be drawn again.
        s.hear(tasksChanged, &Self::follow);
    }
    void show();
    void follow();
    void refreshSelectByAchiId(int day);

private:
    void loaded() override;
    void showTitle(int firstOfWeek);
    void setRewardShowByAchiId(int day);
    void OkClick();
    void CloseClick() { mainScene().enterMainPage(); }

    bool claimed(const STRUCT_NS_ROLE_TAKE_ACHIEVEMENT_GIFT_RESPONSE&);
    void heroShowCallback();
    void giftShownCallback();

    // selected_ is the task on show. claimed_ is the task whose gift is being presented, 0
    // otherwise. finished_ is the number of finished days at the last show, against which follow
    // compares.
    int selected_ = firstDay, claimed_ = 0, finished_ = 0;
    BIND(Node, NodeEffect, NodeBtn, NodeGot)
    BIND(Label, lblTitle)
    BIND(MenuItem, Ok)
    BIND(Sprite, Get_Gift)
    BoundList<Day7ContinuousLogin> days_{*this, "day%d", 1, daysInWeek};
    BoundList<Day7ContinuousLoginGiftItem> gifts_{*this, "item%d", 1, 3};
};
SCREEN(ContinuousLoginLayer)

void GameMainScene::enter7DayLayer() {
    if (auto* s = showLocked<ContinuousLoginLayer>(1, 13)) s->show();
}

void ContinuousLoginLayer::loaded() {
    constexpr int sparks = 8;
    loopIn(*NodeEffect, sparks);
}

static int finishedDays() {
    int count = 0;
    for (int day = firstDay; day <= lastContinuousLoginAchievement(); ++day) count += isFinished(day);
    return count;
}

// At midnight the next day's gift waits.
void ContinuousLoginLayer::follow() {
    // Changes in other tasks arrive here too. Drawing the page again for those would throw away
    // the day the player has tapped, since show selects anew.
    if (finishedDays() != finished_) show();
}

// The first day that hasn't been taken is selected.
void ContinuousLoginLayer::show() {
    finished_ = finishedDays();
    // The week number counts from 1, so 2 gives 1000 + 1 * 7 = 1007. std::max makes the answer 0
    // lead to the first week instead of to days before 1000.
    const int first = firstDay + std::max(calls::CheckNeewShowWeekNum() - 1, 0) * daysInWeek;
    selected_ = first;
    // Going backwards lets the earliest match win. With 1000 and 1001 taken, 1002 claimable and
    // the rest unfinished, the loop ends on 1002. If the whole week is taken, its first day stays
    // selected.
    for (int day = first + daysInWeek - 1; day >= first; --day)
        if (!isFinished(day) || isClaimable(day)) selected_ = day;
    for (int i = 0; i < daysInWeek; ++i) days_[i]->initData(first + i, selected_);
    setRewardShowByAchiId(selected_);
    showTitle(first);
}

// Some days announce the best gift that is still to come; until the next such day their picture stays.
void ContinuousLoginLayer::showTitle(int firstOfWeek) {
    // Looks back from the selected day to the start of the week. If only the days 3 and 7 had
    // pictures, day 5 would show that of day 3. If none is found, the picture is left as it was.
    for (int day = selected_; day >= firstOfWeek; --day) {
        const std::string file = format("UI/Icon/7LoginName/IMGTitle_loginItem%d.png", dayNumber(day));
        if (!files::exists(file)) continue;
        Get_Gift->initWithFile(file);
        return;
    }
}

void ContinuousLoginLayer::refreshSelectByAchiId(int day) {
    if (day == selected_) return;
    // The cells only need their marks changed here, not their contents. The title picture isn't
    // touched either; it stays with the day that show selected.
    for (const auto& cell : days_) cell->changeSelectState(day);
    setRewardShowByAchiId(day);
}

static std::string titleOf(int day) {
    if (isFinished(day)) return textOf(isClaimable(day) ? "LOGIN_TODAY_CAN_GET" : "BUGUA_RECEIVE_OVER");
    // An unfinished day right after a finished one is the next to come, hence tomorrow. The first
    // day has none before it and must not ask about 999.
    const bool tomorrow = day > firstDay && isFinished(day - 1);
    return tomorrow ? textOf("LOGIN_TOMORROW_CAN_GET") : textOf("LOGIN_X_CAN_GET", dayNumber(day));
}

void ContinuousLoginLayer::setRewardShowByAchiId(int day) {
    selected_ = day;
    const bool taken = isFinished(day) && !isClaimable(day);
    // A day that is still to come keeps its button, though disabled; for a taken day the whole
    // NodeBtn gives way to NodeGot.
    Ok->setEnabled(isFinished(day));
    NodeEffect->setVisible(isClaimable(day));
    NodeBtn->setVisible(!taken);
    NodeGot->setVisible(taken);
    lblTitle->setString(titleOf(day));
    const std::vector<RewardItem> rewards = rewardsOfTask(day);
    for (int i = 0; i < gifts_.size(); ++i) {
        // Slots beyond the rewards are hidden, as they may still hold the gifts of the day
        // selected before.
        gifts_[i]->setVisible(i < std::ssize(rewards));
        if (i < std::ssize(rewards)) gifts_[i]->setData(rewards[size_t(i)]);
    }
}

// ---- Taking a gift

void ContinuousLoginLayer::OkClick() {
    if (Role::self()->hasContinusLoginToTakeGift()) mainScene().NCTakeAchievement(selected_);
    else toast("CONTINUS_LOGIN_ALL_TAKEN");
}

// Returns whether the answer concerns one of these days, so a failed claim for such a day gives
// true as well, but changes nothing on the page.
bool ContinuousLoginLayer::claimed(const STRUCT_NS_ROLE_TAKE_ACHIEVEMENT_GIFT_RESPONSE& r) {
    const bool own = r.achievementId >= firstDay && r.achievementId <= lastContinuousLoginAchievement();
    if (!own || !r.success) return own;
    // Drawing the page again moves selected_ on to the next open day, which is why the claimed day
    // is kept in claimed_ for the steps that follow.
    show();
    claimed_ = r.achievementId;
    mainScene().enterGiftBagPrompt(rewardsOfTask(claimed_));
    mainScene().skipGiftBagPainting();    // it comes before the next day's gift
    // The presentation is a chain: the gift window, then heroShowCallback with the hero's painting
    // if there is one, then giftShownCallback with the preview of the next day.
    mainScene().setGiftBagCallBack({this, &Self::heroShowCallback});
    return true;
}

void ContinuousLoginLayer::heroShowCallback() {
    const AchievementTableData* day = AchievementTableData::getById(claimed_);
    // displayItem may be the id of a hero or of an item. Only a hero has a painting to show;
    // otherwise the chain goes straight on.
    if (day && HeroTableData::getById(day->displayItem))
        mainScene().enterSetPaintLayer(day->displayItem, {this, &Self::giftShownCallback}, false);
    else giftShownCallback();
}

void ContinuousLoginLayer::giftShownCallback() {
    // Clears claimed_ and steps to the following task. Had nothing been claimed, next would be 1
    // and fail the first test below.
    const int next = std::exchange(claimed_, 0) + 1;
    // The preview stays within the week: after 1006 comes 1007, which belongs to the next one, so
    // none is shown. Nor is one shown for a day already finished, whose gift needs no announcing.
    if (next > firstDay && next <= lastContinuousLoginAchievement() && weekOf(next) == weekOf(next - 1) && !isFinished(next))
        mainScene().enterContinuousLoginLayerPreview(next);
}

// ---- A day

void Day7ContinuousLogin::initData(int day, int selected) {
    // Set before the check for table rows, so the cell knows its task even if the rest of it can't
    // be filled.
    day_ = day;
    const AchievementTableData* row = AchievementTableData::getById(day);
    if (!row || !ItemTableData::getById(row->displayItem)) return;
    Itemicon->initWithFile(format("UI/Icon/7LoginName/IMGIcon_loginItem%d.png", dayNumber(day)));
    Itemname->setString(row->description);
    Itemname->setColor(getItemColorByItemId(row->displayItem));
    Mark_ssr->setVisible(day == heroDay);
    lblDaith->setString("%d", dayNumber(day));
    changeSelectState(selected);
    Node_bgNow->setVisible(isClaimable(day));
    Node_got->setVisible(isFinished(day) && !isClaimable(day));
    // A taken day loses its effect; the others, those still to come included, keep it.
    if (Node_got->isVisible()) Spine_ItemEffect->removeAllChildren();
    else loopIn(*Spine_ItemEffect, shine);
}

void Day7ContinuousLogin::itemBtnClick() {
    // The cell changes nothing itself. The week passes the choice back to all its cells, so that
    // the former selection is unmarked as well.
    if (auto* week = shownScreen<ContinuousLoginLayer>()) week->refreshSelectByAchiId(day_);
}

// What has no item leaves an empty slot.
void Day7ContinuousLoginGiftItem::setData(const RewardItem& gift) {
    const ItemTableData* item = itemOf(gift);
    itemId_ = item ? item->id : 0;
    count_ = gift.count;
    ItemIcon->setVisible(item);
    ItemName->setString(item ? item->name : "");
    num->setString("%d", count_);
    // A single item shows no number.
    num->setVisible(item && count_ > 1);
    if (item) initItemIconWithID(*ItemIcon, itemId_);
}

void Day7ContinuousLoginGiftItem::BtnItemClick() {
    constexpr int fromLoginGifts = 4;
    // Heroes are looked up first, so an id found in the hero table opens the hero's page and not
    // the item's.
    if (HeroTableData::getById(itemId_)) mainScene().enterFarmousHeroDetail(itemId_, fromLoginGifts);
    else if (itemId_ != 0) mainScene().enterItemInfo(itemId_, count_, 0);
}

// ================================================================ The next day's gift

class ContinuousLoginLayerPreview : public Screen<ContinuousLoginLayerPreview, PopLayerInterface> {
public:
    void setDataByAchiId(int day);

private:
    void loaded() override { loopIn(*Spine_ItemEffect, shine); }

    BIND(Node, NodeItem, Spine_ItemEffect, Node_hero, Spine_hero)
    BIND(Sprite, itemIcon, itemNamePic)
    BIND(Label, itemName)
};
SCREEN(ContinuousLoginLayerPreview)

void GameMainScene::enterContinuousLoginLayerPreview(int achievementId) {
    if (auto* s = pop<ContinuousLoginLayerPreview>(2)) {
        s->setVisible(true);
        s->setDataByAchiId(achievementId);
    }
}

// Only day 3, task 1002, is shown as a hero, with its name as a picture; the others show an icon
// and a text. At most one of hero and item is set, and if the table has no fitting row, the
// visible part keeps its former content.
void ContinuousLoginLayerPreview::setDataByAchiId(int day) {
    const AchievementTableData* row = AchievementTableData::getById(day);
    NodeItem->setVisible(day != heroDay);
    Node_hero->setVisible(day == heroDay);
    const HeroTableData* hero = row && day == heroDay ? HeroTableData::getById(row->displayItem) : nullptr;
    const ItemTableData* item = row && day != heroDay ? ItemTableData::getById(row->displayItem) : nullptr;
    if (hero) {
        loopIn(*Spine_hero, hero->figure);
        itemNamePic->initWithFile(format("UI/Icon/7LoginName/IMGName_loginItem%d.png", dayNumber(day)));
    }
    if (item) {
        initItemIconWithID(*itemIcon, item->id);
        itemName->setString(item->name);
    }
}
