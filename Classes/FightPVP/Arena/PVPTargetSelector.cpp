// The arena's main screen: opponents with the day's boxes, the ranks page by page, and what each rank earns.
#include "Classes/Core/role/StoredMarks.h"
#include "Classes/FightPVP/Arena/ArenaCells.h"

#include "Classes/Core/net/CrashFuncTracer.h"
#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleArena.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/GameMain/kit/Dialogs/mall.h"
#include "Classes/GameMain/kit/Gifts/StepBox.h"
#include "Classes/GameMain/kit/Payment/CardStrip.h"
#include "Classes/GameMain/kit/Results/RankRows.h"
#include "Classes/GameMain/scene/messages/FightPVP.h"
#include "Classes/GameMain/scene/messages/Player.h"
#include "Classes/GameMain/services/TalkingData.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/HeadButton.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/NewProgressTimer.h"
#include "Classes/GameMain/widgets/NewScrollView.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/GameMain/widgets/TopItemPage.h"
#include "Classes/public/AccountData.h"
#include "Classes/public/EventRules.h"
#include "Classes/public/names/Building.h"
#include "Classes/public/names/DropKind.h"
#include "Classes/public/names/Module.h"
#include "Classes/public/names/Page.h"
#include "base/UserDefaults.h"
#include "platform/Analytics.h"
#include "protocol/MessageId.h"
#include "protocol/role.h"
#include "stage/Skeleton.h"

namespace {

// These values are the arguments of tabClick, and the first also selects the entry in the tab
// menu.
enum Tab { OpponentsTab, RanksTab, RewardsTab };
// Ranks up to this one get a row with a medal, and are kept for the page behind the back button.
constexpr int podium = 3;
constexpr float moment = 0.1f;    // or when he is back from a replay

// A defeat that he hasn't read of yet.
bool hasUnreadDefeat() {
    const auto& log = role<RoleArena>().pvpLog.items;
    // Searched from the newest line back, so only the latest defeat is compared. That is enough as
    // long as the log is in order of time: if the latest has been read, so have the older ones.
    const auto defeat = std::find_if(log.rbegin(), log.rend(), [](const auto& line) { return line.kind == 3 || line.kind == 4; });
    return defeat != log.rend() && defeat->time > userDefaults().getInt(Role::getPvpLogKey());
}

}    // namespace

// Opening the page asks for the opponents. Their reply fills the first tab and asks in turn for
// the first page of ranks, which fills the second; the rewards are built once on loading. Later
// replies and changes of the role either correct single labels and rows or ask again. Boxes are
// drawn from the data in RoleArena, whatever reply led to it.
class PVPTargetSelector : public Screen<PVPTargetSelector> {
public:
    static void describe(Spec& s) {
        s.file("PvpLayer")
            .click("arenaBtnSelector", &Self::tabClick, "arenaBtn", OpponentsTab)
            .click("rankListBtnClick", &Self::tabClick, "rankListBtn", RanksTab)
            .click("rewardBtnClick", &Self::tabClick, "rewardBtn", RewardsTab)
            .click("backBtnClick", &Self::backBtnClick, "backBtn")
            .click("descClick", &Self::descClick, "desc")
            .click("jumpToSelfClick", &Self::jumpToSelfClick, "jumpToSelf")
            .click("logClick", &Self::logClick)
            .click("shopBtnClick", &Self::shopBtnClick)
            .click("goToBuyClick", &Self::goToBuyClick)
            .reply(&Self::opponentsArrived)
            .reply(&Self::ranksArrived)
            .reply(&Self::liked)
            .reply(&Self::challenged)
            .reply(&Self::swept)
            .reply(&Self::boxOpened)
            .reply(&Self::boxesChanged)
            .reply(&Self::rewarded)
            .reply(&Self::resetBought, MessageId::ArenaBuyChallenges)
            .hear(roleValueChanged, &Self::valueChanged)
            .hear(pvpLogChanged, &Self::followLog)
            .hear(dayChanged, &Self::followDay)
            .hear(arenaOpponentChosen, &Self::challengeById);
    }
    void open(bool slideIn);

private:
    void loaded() override;
    void requestServerData();
    void requestServerRankData(int page, bool seeksHimself = false);

    void showTab(int);
    void setPvpTargetList();
    void setList(const std::vector<PVP_LIST_INFO>&);
    void refreshBoxInfo();
    void showCard();
    void initRewardList();
    void updateRoleInfo();
    void checkLogTip() { logTip->setVisible(hasUnreadDefeat()); }
    void askAnew();
    void askForRanks() { requestServerRankData(page_); }

    void tabClick(int);
    void turn(int by) { requestServerRankData(page_ + by); }
    void challengeById(int32_t roleId);
    void backBtnClick();
    void descClick() { mainScene().enterPVPJJCgz(arena::level, opponents_.ownRank, role<RoleArena>().bestRank); }
    void jumpToSelfClick();
    void logClick();
    void shopBtnClick() { mainScene().enterShopLayer(arena::shop); }
    void goToBuyClick();

    void opponentsArrived(const STRUCT_NCS_PVP_LIST_INFO_RESPONSE&);
    void ranksArrived(const STRUCT_NCS_PVP_AENA_RANK_LIST_RESPONSE&);
    bool liked(const STRUCT_NCS_ROLE_PVP_ARENA_DIANZAN_RESPONSE&);
    void challenged(const STRUCT_NCS_PVP_START_RESPONSE&);
    void swept(const STRUCT_NCS_ROLE_PVP_SWEEP_RTN&);
    void boxOpened(const STRUCT_NCS_ROLE_ARENA_GETBOXGIFT_RTN&);
    bool boxesChanged(const STRUCT_NCS_ROLE_ARENA_GETBOXDATA&);
    void rewarded(const STRUCT_NCS_PVP_REWARD_RESPONSE&);
    void resetBought(const None&) { requestServerData(); }
    void valueChanged(const std::optional<STRUCT_NS_ROLE_VALUE>&);
    void followLog();
    void followDay() { later(moment, &Self::askForRanks); }    // he may like them again
    void refused();

    int tab_ = OpponentsTab, page_ = 0;
    // The page shown before the arena, which decides where the back button leads.
    GameMainLayerState cameFrom_;
    // The latest reply. Challenges by id look up their opponent here, and valueChanged keeps its
    // number of challenges up to date.
    STRUCT_NCS_PVP_LIST_INFO_RESPONSE opponents_;
    // The player's own rank and likes from the latest reply about ranks. Rank 0 means none yet.
    int rankInList_ = 0, likes_ = 0;
    bool seeksHimself_ = false;    // until his page has come
    // Handed to the page behind the back button, so likes are counted here as well as in the rows.
    std::vector<PVP_LIST_INFO> topThree_;
    // Held by its own reference, because setList empties the list on each new page and then adds
    // the same pager again.
    Ref<TopItemPage> pager_;
    // Only watched: the bar's parent owns it.
    Weak<NewProgressTimer> progress_;

    BIND(Node, actionNode, arenaInfo, rankInfo, rewardInfo, logTip, NodeTitle)
    BIND(MenuBiaoQian, tabs)
    BIND(NewScrollViewV2, pvpList, list, RewardList)
    BIND(Label, JJCNum, lblTotal, goodCount, fightpoint, level, pvpplayername, lblRank_gift)
    BIND(BitmapLabel, rankLabel)
    BIND(MenuItemImage, playerheadimage)
    BIND(Sprite, cdProgressSprite)
    BIND(Node, NodeTip_MonthCard)
    CardStrip card{*this};
    BoundList<PvpJJCStepBox> stepBoxes{*this, "StepBox%d", 1, 5};
    BoundList<CommItemCCB> ownRewards{*this, "BotItem%d", 1, 4};
};
SCREEN(PVPTargetSelector, "PvpLayer")

void GameMainScene::selectPvp(bool slideIn) {
    if (!serverAllows(Module::Arena)) return;
    role<RoleScreens>().firstVisit.arena = false;
    if (auto* s = page<PVPTargetSelector>()) {
        s->setVisible(true);
        s->open(slideIn);
        // Set after open, which reads the old state to learn where the player came from.
        setCurrentLayerState(Page::Arena);
    }
}

void PVPTargetSelector::loaded() {
    // The pager calls turn with the step to take, and requestServerRankData keeps the result
    // within the pages.
    pager_ = TopItemPage::createOneInstance({this, &Self::turn});
    progress_ = NewProgressTimer::createWithSpriteAndPos(&*cdProgressSprite);
    // The sprite lends the progress bar its picture and place, and is hidden so that it doesn't
    // show as a full bar.
    cdProgressSprite->setVisible(false);
    if (Node* bar = cdProgressSprite->getParent()) bar->addChild(progress_.get(), 10);
    tabs->defaultSelect(OpponentsTab, false);
    showTab(OpponentsTab);
    // The rewards depend on the tables and the arena's level alone, so no reply has to draw this
    // list again.
    initRewardList();
}

void PVPTargetSelector::open(bool slideIn) {
    // The page is also opened from within the arena, after a series of sweeps or by a tap on the
    // tab. The earlier origin is kept then, or the back button would lead to the arena itself.
    if (mainScene().m_nLayerState != Page::Arena) cameFrom_ = mainScene().m_nLayerState;
    if (slideIn) mainScene().runEnterAction(actionNode.get(), true);
    requestServerData();
}

void PVPTargetSelector::requestServerData() {
    request(STRUCT_NCS_PVP_LIST_INFO_REQUEST{}, {.wait = true});
    // The boxes don't wait for the reply, since they are drawn from what RoleArena already holds.
    refreshBoxInfo();
}

void PVPTargetSelector::requestServerRankData(int page, bool seeksHimself) {
    // Each request sets this anew, so turning the page before the reply has come drops the wish to
    // find the player's own row.
    seeksHimself_ = seeksHimself;
    // Stores the new page and compares it with the old one. With 10 pages, -1 becomes 0 and 10
    // becomes 9. Asking for the same page again still sends the request but doesn't start the list
    // anew.
    if (const int before = std::exchange(page_, std::clamp(page, 0, arena::rankPages - 1)); before != page_)
        startListsAnew(*list);
    request(STRUCT_NCS_PVP_AENA_RANK_LIST_REQUEST{page_}, {.wait = true});
}

// ---- How it draws itself

void PVPTargetSelector::showTab(int tab) {
    tab_ = tab;
    arenaInfo->setVisible(tab == OpponentsTab);
    rankInfo->setVisible(tab == RanksTab);
    rewardInfo->setVisible(tab == RewardsTab);
}

void PVPTargetSelector::setPvpTargetList() {
    const CrashFuncTracer trace("PVPTargetSelector::setPvpTargetList");
    pvpList->clearItem();
    for (const PVP_LIST_INFO& entry : opponents_.targets) {
        PVPTargetSelectorItem* cell = nullptr;
        const bool own = arena::isOwn(entry.roleId);
        // The player's own cell comes first in the choice. Of the others, a larger number is a
        // worse rank: for a player at 50, the one at 60 gets the cell with sweeps and the one at
        // 40 the plain one.
        if (own) cell = PVPSelfItem::createInstance();
        else if (entry.rank > opponents_.ownRank) cell = PvpEnemyInfoCCB3::createInstance();
        else cell = PVPTargetSelectorItem::createInstance();
        cell->setRole(entry);
        pvpList->addItem(cell);
        if (own) pvpList->showItem(*cell);
    }
    pvpList->align({});
    checkLogTip();
}

void PVPTargetSelector::setList(const std::vector<PVP_LIST_INFO>& players) {
    // The wish is used up by the first page that arrives, so a later refresh doesn't jump to the
    // player's row again.
    const bool seeksHimself = std::exchange(seeksHimself_, false);
    list->clearItem();
    for (const PVP_LIST_INFO& entry : players) {
        // Ranks 1 to 3 get the row with a medal, the others the row with a number. Both are filled
        // through the base pointer.
        PvpLayerRankCCB1* row = entry.rank > podium ? PvpLayerRankCCB2::createInstance() : PvpLayerRankCCB1::createInstance();
        row->setPvpData(entry);
        list->addItem(row);
        if (seeksHimself && arena::isOwn(entry.roleId)) list->showItem(*row);
    }
    // Added after the players, so it stands as the last item of the list.
    list->addItem(pager_.get());
    list->align({});
}

void PVPTargetSelector::refreshBoxInfo() {
    const STRUCT_NCS_ROLE_ARENA_GETBOXDATA& today = role<RoleArena>().arenaBoxes;
    const std::vector<FightBox>& boxes = arena::boxes();
    lblTotal->setString("%d", today.fights);
    int lastNeeded = 0;
    for (int i = 0; i < stepBoxes.size(); ++i) {
        // The layout may have more boxes than the table; those left over are hidden and get no
        // data.
        stepBoxes[i]->setVisible(size_t(i) < boxes.size());
        if (size_t(i) >= boxes.size()) continue;
        // After the loop this is what the last box needs, which stands for the full bar. The boxes
        // must therefore be in rising order.
        lastNeeded = boxes[size_t(i)].fights;
        // A box counts as claimed if its index is among those that today's data lists.
        stepBoxes[i]->setData({.type = StepBoxType::Arena,
                               .index = i,
                               .reached = today.fights,
                               .needed = lastNeeded,
                               .dropId = boxes[size_t(i)].dropId,
                               .claimed = std::ranges::count(today.boxes, i) > 0});
    }
    // In percent of the last box: 4 fights of 10 give 40. Without boxes the bar stands at 0, which
    // also avoids dividing by 0.
    if (progress_) progress_->jumpTo(lastNeeded > 0 ? float(today.fights) * 100 / float(lastNeeded) : 0);
}

void PVPTargetSelector::showCard() {
    NodeTip_MonthCard->setVisible(true);
    card.show(hasLifetimeCard(), weaponCardFigure);
}

void PVPTargetSelector::initRewardList() {
    RewardList->clearItem();
    for (const arena::Band& band : arena::bands(arena::level)) {
        // The last rank of a band stands for the whole band when its rewards are looked up.
        const std::vector<RewardItem> rewards = arena::rewardsOf(arena::level, band.to);
        // For the podium, band.to also serves as the place of the medal, so each of those bands
        // has to cover a single rank.
        if (band.to > podium) {
            auto* row = PvpJJCgzCCB2::createInstance();
            row->setRank(band, rewards);
            RewardList->addItem(row);
        } else {
            auto* row = PvpJJCgzCCB1::createInstance();
            row->setData(band.to, rewards);
            RewardList->addItem(row);
        }
    }
    RewardList->align({});
}

void PVPTargetSelector::updateRoleInfo() {
    // On the opponents tab this draws nothing.
    if (tab_ == OpponentsTab) return;
    const Role& player = *Role::self();
    fightpoint->setString("%d", player.getFightPoint());
    level->setString("%d", player.GetRoleValue(RV_LEVEL));
    pvpplayername->setString(AccountData::s_strRoleName.get());
    showHeadOnButton(*playerheadimage, player.GetRoleValue(RV_HEAD), player.getUsedHeadFrame());
    showTitleById(*NodeTitle, player.getUsedTitle());
}

// ---- What each tap does

void PVPTargetSelector::tabClick(int tab) {
    // A tap on the open tab sends no request.
    if (tab == tab_) return;
    showTab(tab);
    // The ranks open at the first page, whichever page was seen before.
    if (tab == RanksTab) requestServerRankData(0);
    // Only the opponents tab goes further, and only while the arena's building is open.
    if (tab != OpponentsTab || !buildingOpen(Building::Arena)) return;
    noteVisit(Role::getPvpJJCKey());
    // Goes through open, which asks for the opponents again. The state is already the arena's, so
    // cameFrom_ stays as it was.
    mainScene().selectPvp(false);
}

void PVPTargetSelector::challengeById(int32_t roleId) {
    // A challenge needs the whole entry, and only the id is given. An id that isn't among the
    // latest opponents does nothing.
    const auto opponent = std::ranges::find(opponents_.targets, roleId, &PVP_LIST_INFO::roleId);
    if (opponent != opponents_.targets.end()) arena::challenge(*opponent);
}

void PVPTargetSelector::backBtnClick() {
    // The event hub has a way back of its own. Otherwise the arena's front page gets the rank,
    // likes, challenges and top three as this screen last knew them.
    if (cameFrom_ == Page::EventHub) mainScene().enterActivity_EnterAllMalesBack();
    else mainScene().enterPvpLayer_top(rankInList_, likes_, opponents_.challenges, topThree_);
}

void PVPTargetSelector::jumpToSelfClick() {
    // Ranks beyond the last page can't be shown, so they give a message.
    if (rankInList_ > arena::rankPages * arena::ranksAPage) toast("PVP_PHB_100");
    else if (rankInList_ > 0) requestServerRankData((rankInList_ - 1) / arena::ranksAPage, true);
    else toast("RANK_NONE_YET");
}

void PVPTargetSelector::logClick() {
    // hasUnreadDefeat compares with this same key, so the tip stays away until there is a newer
    // defeat.
    noteVisit(Role::getPvpLogKey());
    logTip->setVisible(false);
    mainScene().enterJJCLog();
}

void PVPTargetSelector::goToBuyClick() {
    if (functionOpen(Building::Mall)) openMall(MallTab::Cards);
}

// ---- What each reply does

void PVPTargetSelector::opponentsArrived(const STRUCT_NCS_PVP_LIST_INFO_RESPONSE& r) {
    // Stored first, because the list of opponents is drawn from it.
    opponents_ = r;
    Role::self()->pvpRank = r.ownRank;
    role<RoleArena>().lastChallenge = r.fightTime;
    // The best rank is replaced and the old one kept for the comparison further down.
    const int bestBefore = std::exchange(role<RoleArena>().bestRank, r.bestRank);
    updateRoleInfo();
    JJCNum->setString(arena::challengesText(r.challenges));
    setPvpTargetList();
    // A smaller number is better: from 120 to 95 is announced. Nothing is below a former best of
    // 0, so the first reply announces nothing.
    if (r.bestRank > 0 && r.bestRank < bestBefore) mainScene().enterPvpBestRankChange(r.bestRank, bestBefore);
    // Asked for on any tab, since the back button hands on the player's rank and the top three
    // that this reply brings. It also puts the ranks back to the first page.
    requestServerRankData(0);
    lblRank_gift->setString(rankText(r.ownRank));
    arena::showFromTheRight(ownRewards, arena::rewardsOf(arena::level, r.ownRank));
    showCard();
}

void PVPTargetSelector::ranksArrived(const STRUCT_NCS_PVP_AENA_RANK_LIST_RESPONSE& r) {
    rankInList_ = r.ownRank;
    likes_ = r.ownLikes;
    rankLabel->setString(rankText(r.ownRank));
    goodCount->setString("%d", r.ownLikes);
    // The first page holds the podium, so only that page replaces it. The other pages leave the
    // three as they are.
    if (r.page == 0) topThree_.clear();
    std::ranges::copy_if(r.players, std::back_inserter(topThree_), [](const auto& entry) { return entry.rank <= podium; });
    setList(r.players);
    // The reply counts pages from 0 and the player from 1, so page 2 reads as 3. The wider type
    // keeps the addition from overflowing.
    pager_->Page->setString("%d/%d", int64_t(r.page) + 1, arena::rankPages);
    updateRoleInfo();
}

bool PVPTargetSelector::liked(const STRUCT_NCS_ROLE_PVP_ARENA_DIANZAN_RESPONSE& r) {
    if (r.result != 0) return false;
    // The list holds the pager too, so the cast picks out the rows. Rows with a number pass as
    // well, since their class derives from this one.
    for (const Ref<Node>& item : list->getNodeContainer()->getChildren())
        if (auto* row = dynamic_cast<PvpLayerRankCCB1*>(item.get()); row && row->roleId() == r.roleId) row->updateGoodBtnState();
    // These are copies apart from the rows, and would keep the old number. Counting stops at the
    // 32-bit limit.
    for (PVP_LIST_INFO& entry : topThree_)    // for the podium
        if (entry.roleId == r.roleId && entry.likes < INT32_MAX) ++entry.likes;
    return false;    // the main scene tells what it has earned
}

// Somebody may have taken his place.
void PVPTargetSelector::followLog() {
    constexpr int lost = 4;
    checkLogTip();
    const auto& log = role<RoleArena>().pvpLog.items;
    // Only the newest line is looked at. Kind 3 lights the tip as a defeat but doesn't ask for the
    // lists again.
    if (!log.empty() && log.back().kind == lost) later(moment, &Self::askAnew);
}

void PVPTargetSelector::askAnew() {
    // On the ranks tab the current page is asked for by itself, because a reply with opponents
    // would turn the list back to the first page.
    if (tab_ == RanksTab) askForRanks();
    else requestServerData();
}

// What he saw was no longer true.
void PVPTargetSelector::refused() {
    toast("ARENA_REFUSED");
    requestServerData();
}

void PVPTargetSelector::challenged(const STRUCT_NCS_PVP_START_RESPONSE& r) {
    // An empty timeline means that the server refused the fight. The mark of an arena fight is
    // taken back, since none begins.
    if (r.fight.timeline.empty()) {
        role<RoleArena>().isArenaChallengeFight = false;
        return refused();
    }
    // The result has to be in the role before startPvp begins the fight.
    Role::self()->setPvpResult(r.fight);
    mainScene().startPvp();
    refreshBoxInfo();
    // The day's count of arena fights goes up by one, and the new count is reported with the
    // event.
    const int today = TalkingDataAssist::TD_AddCount("jjcPlayTimes", true, 1);
    TDCCTalkingDataGA::onEvent("PvpJingJiChang", {{"jjcPlayTimes", std::to_string(today)}});
}

void PVPTargetSelector::swept(const STRUCT_NCS_ROLE_PVP_SWEEP_RTN& r) {
    // A count above 0 means that a series is running and its window takes the result. After the
    // series has ended, a late reply only refreshes the boxes.
    if (role<RoleArena>().sweepCount > 0) mainScene().addPvp5TimesResult(r);
    // An empty reply is a refusal. Within a series the window has by now been told, and the
    // opponents are asked for again as well.
    if (r.booties.empty()) refused();
    refreshBoxInfo();
}

void PVPTargetSelector::boxOpened(const STRUCT_NCS_ROLE_ARENA_GETBOXGIFT_RTN& r) {
    mainScene().enterGiftBagPrompt(r.rewards);
    // The reply is used for its rewards alone; which boxes are claimed is read from RoleArena.
    refreshBoxInfo();
}

bool PVPTargetSelector::boxesChanged(const STRUCT_NCS_ROLE_ARENA_GETBOXDATA&) {
    refreshBoxInfo();
    return false;
}

// At midnight he has new challenges.
void PVPTargetSelector::valueChanged(const std::optional<STRUCT_NS_ROLE_VALUE>& changed) {
    // The message may name no value at all, and then just the player's own panel is drawn again.
    if (changed && changed->kind == RV_ARENA_CHALLENGES) {
        // Kept in step with the label, because the back button passes this number on.
        opponents_.challenges = changed->value;
        JJCNum->setString(arena::challengesText(changed->value));
    }
    updateRoleInfo();
}

void PVPTargetSelector::rewarded(const STRUCT_NCS_PVP_REWARD_RESPONSE& r) {
    // The reply names just an item's id, so it is wrapped as a single piece of that item for the
    // prompt.
    mainScene().enterGiftBagPrompt({{.kind = uint8_t(DropKind::Item), .id = r.reward, .count = 1}});
    updateRoleInfo();
}
