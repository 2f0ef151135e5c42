// The contest: six opponents on the ring, the day's boxes, and the ways to plunder, reports and shop.
#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleContest.h"
#include "Classes/Core/role/RolePvp.h"
#include "Classes/GameMain/Pvp/PvpContest/contest.h"
#include "Classes/GameMain/kit/Dialogs/mall.h"
#include "Classes/GameMain/kit/Gifts/StepBox.h"
#include "Classes/GameMain/kit/Guide/GuideLayers.h"
#include "Classes/GameMain/kit/Guide/GuideMark.h"
#include "Classes/GameMain/scene/calls/kit.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/ContestRules.h"
#include "Classes/public/names/Module.h"
#include "Classes/public/names/Page.h"
#include "protocol/role.h"
#include "stage/Skeleton.h"

// An opponent on the ring. A tap asks for his panel, from which he is challenged.
class ContestPvpRoleCCB : public Screen<ContestPvpRoleCCB> {
public:
    static void describe(Spec& s) { s.click("PlayerBtnClick", &Self::PlayerBtnClick, "PlayerBtn"); }
    void setData(const CONTEST_ENEMY_DATA&, int index);

    BIND(MenuItemImage, PlayerBtn)

private:
    void loaded() override;
    void PlayerBtnClick();
    void playEffect();

    int32_t roleId_ = 0;
    Weak<stage::SkeletonNode> flash_;
    BIND(Node, NodeSpine_fresh, NodeKing1, NodeQ1, NodeTitle)
    BIND(Label, pveBangName1, playerplayerName1, playerplayerLevel1, lblMoney_LT)
    BIND(BitmapLabel, playerplayerFightPoint1)
};
SCREEN(ContestPvpRoleCCB)

class ContestPvpLayer : public Screen<ContestPvpLayer> {
public:
    static void describe(Spec& s) {
        s.click("refreshHandler", &Self::refreshHandler, "refresh")
            .click("logClick", &Self::logClick)
            .click("btnHelpClick", &Self::btnHelpClick)
            .click("menuCallbackReturn", &Self::menuCallbackReturn)
            .click("yjldBtn", &Self::yjldBtn)
            .click("shopBtnClick", &Self::shopBtnClick)
            .click("Add_btnClick", &Self::Add_btnClick)
            .click("Gift1_2Click", &Self::dropItemDetails)
            .reply(&Self::opponentsArrived)
            .reply(&Self::fought)
            .reply(&Self::boxOpened)
            .reply(&Self::opponentArrived)
            .hear(roleValueChanged, &Self::valueChanged)
            .hear(roleComplete, &Self::requestRevengeList)
            .dot("Tip", &hasNews);
    }
    void show();

private:
    static bool hasNews() { return role<RoleContest>().revengeList.news; }
    void loaded() override;
    void requestNewEnemyList(bool others);
    void requestRevengeList() { request(STRUCT_NCS_ROLE_GET_REVENGE_LIST_REQUEST{}); }

    void refresh();
    void showOpponents();
    void tick();
    void showLock();

    void refreshHandler();
    void logClick();
    void btnHelpClick() { mainScene().enterContestPvpLayerHelp(); }
    void menuCallbackReturn();
    void yjldBtn() { mainScene().openPvpQuickEnemy(); }
    void shopBtnClick();
    void Add_btnClick() { mainScene().enterPveNeedHp(enduranceInMall); }
    void dropItemDetails();

    void valueChanged(const std::optional<STRUCT_NS_ROLE_VALUE>&);
    void opponentsArrived(const STRUCT_NCS_ROLE_GET_CONTEST_ENEMY_RESPONSE&) { showOpponents(); }
    void fought(const STRUCT_NCS_ROLE_START_CONTEST_FIGHT_RESPONSE&);
    void boxOpened(const STRUCT_NCS_ROLE_LEITAI_BOX_GIFT_RTN&);
    void opponentArrived(const STRUCT_NCS_ROLE_RESOURCE_ENEMY_INFO_RTN&);

    Gauge progress_;
    BoundList<ContestPvpRoleCCB> opponents{*this, "Player%d", 1, 6};
    BoundList<PvpJJCStepBox> boxes{*this, "box%d", 1, 4};
    BIND(Label, lblCurNaili, lblCDtime, lblMoney_LT, lblCount, cdRefresh)
    BIND(Node, NodeCD, Tip)
    BIND(Sprite, cdProgressSprite)
    Bound<MenuItemImage> refreshButton{*this, "refresh"};
};
SCREEN(ContestPvpLayer)

struct ContestPvpLayerHelp : Help<ContestPvpLayerHelp> {};
SCREEN(ContestPvpLayerHelp)

void GameMainScene::enterContestPvpLayerHelp() {
    if (auto* s = pop<ContestPvpLayerHelp>(1)) s->setVisible(true);
}

void GameMainScene::enterPvpContest(int refreshEnemies) {
    if (!serverAllows(Module::Contest)) return;
    if (refreshEnemies == 1 || refreshEnemies == -1) role<RoleContest>().opponentsAreStale = refreshEnemies == 1;
    if (m_nLayerState != Page::Contest && m_nLayerState != Page::Shop)
        role<RoleContest>().cameFromHub = m_nLayerState == Page::Hub;
    if (auto* s = page<ContestPvpLayer>()) {
        showBar(true);
        s->setVisible(true);
        setCurrentLayerState(Page::Contest);
        s->show();
    }
}

void ContestPvpLayer::loaded() {
    progress_ = gauge(*cdProgressSprite, Grow::Right);
    for (const auto& opponent : opponents) opponent->setVisible(false);
    every(1, &Self::tick);
}

void ContestPvpLayer::show() {
    refresh();
    showLock();
    contest::countRobberies();
    requestNewEnemyList(std::exchange(role<RoleContest>().opponentsAreStale, false));
}

void ContestPvpLayer::requestNewEnemyList(bool others) {
    if (!others && !role<RoleContest>().contestEnemies.empty()) return showOpponents();
    request(STRUCT_NCS_ROLE_GET_CONTEST_ENEMY_REQUEST{others}, {.wait = true, .once = true});
}

// ---- How it draws itself

void ContestPvpLayer::refresh() {
    const Role& player = *Role::self();
    lblCurNaili->setString("%d/%d", player.GetRoleValue(RV_ENDURANCE), contest::mostEndurance);
    lblMoney_LT->setString("%d", player.GetRoleValue(RV_CONTEST_COINS));
    const int fights = player.GetRoleValue(RV_CONTEST_PROGRESS);
    lblCount->setString("%d", fights);
    const std::vector<FightBox>& rows = contest::boxes();
    for (int i = 0; i < boxes.size() && size_t(i) < rows.size(); ++i)
        boxes[i]->setData({.type = StepBoxType::Contest,
                           .index = i,
                           .reached = fights,
                           .needed = rows[size_t(i)].fights,
                           .dropId = rows[size_t(i)].dropId,
                           .claimed = std::ranges::count(role<RoleContest>().contestList, i) > 0});
    progress_.set(fights, rows.empty() ? 0 : rows.back().fights);
    tick();
}

// Points come back one by one, up to the most that he can have.
void ContestPvpLayer::tick() {
    const Role& player = *Role::self();
    const int64_t due = player.GetRoleValue(contest::enduranceTime) + int64_t(contest::secondsAPoint);
    const int64_t rest = std::max<int64_t>(due - TimeOffSetManager::getServerUTCSecond(), 0) % 3600;
    NodeCD->setVisible(player.GetRoleValue(RV_ENDURANCE) < contest::mostEndurance);
    lblCDtime->setString("%02d:%02d", rest / 60, rest % 60);

    bool& plundered = role<RoleContest>().quickPlunderDone;
    if (!plundered || calls::isPopUpOpen()) return;
    plundered = false;
    requestNewEnemyList(true);
}

void ContestPvpLayer::showOpponents() {
    const auto& enemies = role<RoleContest>().contestEnemies;
    for (int i = 0; i < opponents.size(); ++i) {
        opponents[i]->setVisible(size_t(i) < enemies.size());
        if (opponents[i]->isVisible()) opponents[i]->setData(enemies[size_t(i)], i);
    }
    if (!enemies.empty())
        showIntroductionOnce("ContestPvpLayerIntrPic", "newHandUI/instruction/intrPic_leitai1.png",
                             {this, [](Self* s) { pointAt(*s->opponents[0]->PlayerBtn); }});
}

void ContestPvpRoleCCB::loaded() {
    constexpr int flash = 130015;
    flash_ = SpineMaker::createSpine(flash, SpineMaker::Idle::None);
    if (flash_) NodeSpine_fresh->addChild(flash_.get());
}

// The first three stand on the left, and look to the right.
void ContestPvpRoleCCB::setData(const CONTEST_ENEMY_DATA& enemy, int index) {
    roleId_ = enemy.roleId;
    pveBangName1->setString(enemy.guildName.empty() ? textOf("LEITAI_WUGONGHUI")
                                                    : textOf("PANGHANGBANG_GONGHUI") + enemy.guildName);
    playerplayerName1->setString(enemy.name);
    playerplayerLevel1->setString("%d", enemy.level);
    playerplayerFightPoint1->setString("%d", enemy.power);
    lblMoney_LT->setString("%d", enemy.money);
    showTitleById(*NodeTitle, enemy.titleId);
    showRoleSpineByHeadId(NodeQ1.get(), NodeKing1.get(), enemy.headId);
    const float side = index < 3 ? -1 : 1;
    for (Node* figure : {&*NodeQ1, &*NodeKing1}) figure->setScaleX(side * std::abs(figure->getScaleX()));
    later(0.1f, &Self::playEffect);
}

void ContestPvpRoleCCB::playEffect() {
    if (flash_) flash_->setAnimation(0, "fang", false);
}

// ---- What each tap does

void ContestPvpRoleCCB::PlayerBtnClick() { request(STRUCT_NCS_ROLE_RESOURCE_ENEMY_INFO{roleId_}, {.wait = true, .once = true}); }

static std::string lockText(int rest) { return rest > 0 ? format("%d", rest - 1) : textOf("LEITAI_UPDATE"); }

void ContestPvpLayer::refreshHandler() {
    constexpr int lock = 6;
    requestNewEnemyList(true);
    role<RoleContest>().othersLockedUntil = TimeOffSetManager::getServerUTCSecond() + lock;
    showLock();
}

void ContestPvpLayer::showLock() {
    const int64_t end = role<RoleContest>().othersLockedUntil;
    const bool locked = end > TimeOffSetManager::getServerUTCSecond();
    refreshButton->setEnabled(!locked);
    if (locked) countdown(*cdRefresh, end, lockText, {this, &Self::showLock});
}

void ContestPvpLayer::menuCallbackReturn() {
    if (role<RoleContest>().cameFromHub) mainScene().enterContestPvpChooseLayer();
    else mainScene().enterMainPage();
}

void ContestPvpLayer::logClick() {
    auto& list = role<RoleContest>().revengeList;
    mainScene().enterContestReport(list.reports);
    if (std::exchange(list.news, false)) request(STRUCT_NCS_ROLE_LEITAI_READ_ZHANBAO{});
    refreshDots();
}

void ContestPvpLayer::shopBtnClick() {
    constexpr int contestShop = 5;
    mainScene().enterShopLayer(contestShop);
}

void ContestPvpLayer::dropItemDetails() {
    if (const int drop = contest::dropAtLevel(Role::self()->GetRoleValue(RV_LEVEL))) mainScene().enterShowDropId(drop);
}

// ---- What each reply does

void ContestPvpLayer::valueChanged(const std::optional<STRUCT_NS_ROLE_VALUE>& value) {
    if (value && value->kind == RV_CONTEST_COINS) role<RoleContest>().opponentsAreStale = true;
    refresh();
}

void ContestPvpLayer::fought(const STRUCT_NCS_ROLE_START_CONTEST_FIGHT_RESPONSE& r) {
    constexpr int skipRecord = 5, silverChest = 1;
    if (role<RolePvp>().quickPvpFlag) return mainScene().runPvpQuickFight(r);    // one of a plunder
    if (!r.success) {
        toast("CONTEST_REFUSED");
        return requestNewEnemyList(true);
    }
    if (Role::self()->getRoleRecordData(skipRecord) >= 0) return mainScene().enterContestPvpFast_Result(r);
    role<RoleContest>().beatenName = r.name;
    role<RoleContest>().coinsWon = r.money;
    Role::self()->resetPvp();
    Role::self()->setPvpResult(r.fight, silverChest);
    mainScene().startPvp();
}

void ContestPvpLayer::boxOpened(const STRUCT_NCS_ROLE_LEITAI_BOX_GIFT_RTN& r) {
    mainScene().enterGiftBagPrompt(r.rewards);
    refresh();
}

void ContestPvpLayer::opponentArrived(const STRUCT_NCS_ROLE_RESOURCE_ENEMY_INFO_RTN& r) {
    if (r.details.roleId) mainScene().enterPlayerOtherInfoUI(r.details, r.money);
    else requestNewEnemyList(true);
}
