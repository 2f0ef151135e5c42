// The player at the top of the screen: head, name, level, and what he has.
#include "Classes/Core/net/MessagePump.h"
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleHeroes.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/GameMain/kit/Dialogs/mall.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/City.h"
#include "Classes/GameMain/scene/calls/Heroes.h"
#include "Classes/GameMain/scene/calls/Items.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/FontsManager.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/LordTables.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "Classes/public/names/Building.h"
#include "Classes/public/names/EventType.h"
#include "Classes/public/names/Page.h"
#include "stage/Skeleton.h"

// Draws everything anew from the role in Refresh(), except for two things: the picture and frame
// of the head change only when their ids do, and silver and yuanbao stand still while a page keeps
// the purse. The flying gains at the end of the file are children of this bar, so they need it
// alive and shown.
class RoleInfoLayer : public Screen<RoleInfoLayer> {
public:
    static void describe(Spec& s) {
        s.click("playerinfo", &Self::playerinfo, "RoleDeailBtn")
            .click("addDemondClick", &Self::addDemondClick, "addDemondBtn")
            .click("addGoldClick", &Self::addGoldClick, "addGoldBtn")
            .click("VIPBtnClick", &Self::VIPBtnClick);
    }
    void Refresh();
    void keepPurse(const Node* page);

private:
    void loaded() override;
    void refreshBars();
    void refreshHead();
    void openPurse() { keepPurse(nullptr); }

    void playerinfo() { mainScene().enterPlayerLayer(); }
    void addDemondClick();
    void addGoldClick();
    void VIPBtnClick();

    int headId_ = -999, frameId_ = 0;    // shown: a frame that moves doesn't begin anew with every message
    // Held weakly, so a page that is destroyed lets go of the purse by itself; the next Refresh()
    // then shows the true sums.
    Weak<const Node> purseKeeper_;       // a page on which what the player has won is still a secret
    Gauge experience_, stamina_;
    BIND(Label, RoleName, lblPlayerLv, JinBi, YuanBao, PlayerVip, lblCurTili, expNum)
    BIND(BitmapLabel, lblFightPoint)
    BIND(Sprite, VIPPic, jingyan, Bartili, spPlayerIcon, spQQVip, spQQSVip, spWX)
    BIND(Node, HeadTips, NodeNewTitle, NodeNewBg)
};
SCREEN(RoleInfoLayer)

static void tellOfNewPower() {
    RoleHeroes& heroes = role<RoleHeroes>();
    // The new value is stored before any of the checks, so a change that isn't announced now won't
    // be added to a later one. From 1000 to 1200 with prompts off, then to 1250 with prompts on,
    // the player is told of 50. A stored 0 means that nothing has been shown yet, so the first
    // value passes in silence.
    const int64_t now = Role::self()->getFightPoint(), before = std::exchange(heroes.shownFightPoint, int(now));
    GameMainScene& scene = mainScene();
    if (!heroes.promptsFightPoint || before == 0 || now == before || scene.m_nLayerState == Page::Recruitment) return;
    if (scene.m_nLayerState == Page::TreasureRefine) calls::promptFightPointOfTreasure(now - before);
    else calls::promptFightPoint(now - before);
}

void GameMainScene::RefreshRoleInfoLayer() {
    // The change in power is told before the bar is redrawn. Only this part is handed to
    // afterMessages; the activity tips below run within the call itself.
    MessagePump::GetInstance()->afterMessages([] {
        tellOfNewPower();
        if (auto* bar = mainScene().live<RoleInfoLayer>()) bar->Refresh();
        mainScene().RefreshFightHeroTopInfoLayer();
    });
    Role& player = *Role::self();
    if (player.activities.checkActivityOpenByType(EventType::TotalSpending)) player.setTotalCostTips();
    if (player.activities.checkActivityOpenByType(EventType::GodOfWealth)) player.setCaiShenLaiLeTips();
    if (player.activities.checkActivityOpenByType(EventType::GodOfWealthLimit)) player.setCaiShenLaiLeCostLimitTips();
}

void RoleInfoLayer::keepPurse(const Node* page) {
    constexpr float longest = 20;    // when the line was cut, nobody says that it is over
    purseKeeper_ = page;
    // The old timer has to go before a new one starts, or it would open the purse under the next
    // page. If one page takes it at 0 seconds and another at 15, it opens at 35 and not at 20. A
    // null page opens it at once through Refresh().
    stop(&Self::openPurse);
    if (page) later(longest, &Self::openPurse);
    Refresh();
}

void calls::keepPurse(const Node* page) {
    if (auto* bar = mainScene().live<RoleInfoLayer>()) bar->keepPurse(page);
}

void RoleInfoLayer::loaded() {
    // The gauges must exist before refreshBars() sets them, so they are made when the layout has
    // loaded.
    experience_ = gauge(*jingyan, Grow::Right);
    stamina_ = gauge(*Bartili, Grow::Right);
    bob(*NodeNewTitle);
    bob(*NodeNewBg);
    for (const auto* badge : {&spQQVip, &spQQSVip, &spWX}) (*badge)->setVisible(false);    // of other distribution firms
}

void RoleInfoLayer::Refresh() {
    const Role& player = *Role::self();
    const int vip = player.GetRoleValue(RV_VIP);
    RoleName->setString(player.name);
    lblPlayerLv->setString("%d", player.GetRoleValue(RV_LEVEL));
    // The two sums are written when nobody keeps the purse or the keeper is no longer on screen.
    // Otherwise the labels hold their old text, while the rest of the bar goes on changing.
    if (!purseKeeper_ || !purseKeeper_->isShown()) {
        JinBi->setString(bigNumber(player.GetRoleValue(RV_SILVER)));
        YuanBao->setString(bigNumber(player.GetRoleValue(RV_YUANBAO)));
    }
    lblFightPoint->setString("%d", player.getFightPoint());
    PlayerVip->setString(textOr("VIP_LEVEL_FORMAT", "特权%d", vip));
    VIPPic->initWithFile(format("UI/Icon/VIPtitle/VIP_lbl%d.png", vip));
    refreshBars();
    refreshHead();

    const bool title = player.isTopHeadRedPoint() >= 1;
    HeadTips->setVisible(title);
    NodeNewTitle->setVisible(title);
    // A new title goes before a new frame, so at most one of the two bubbles shows. HeadTips
    // follows the title alone.
    NodeNewBg->setVisible(!title && player.isTopHeadFrameRedPoint() >= 1);
}

void RoleInfoLayer::refreshBars() {
    constexpr int wholeStamina = 120;
    const Role& player = *Role::self();
    const int stamina = player.GetRoleValue(RV_STAMINA);
    // The text isn't capped: 150 stamina reads 150/120.
    lblCurTili->setString("%d/%d", stamina, wholeStamina);
    stamina_.set(stamina, wholeStamina);

    const PlayerLvTableData* level = PlayerLvTableData::getById(player.GetRoleValue(RV_LEVEL));
    const int experience = player.GetRoleValue(RV_EXP), needed = level ? level->exp : 0;
    // The highest level is the one with a row of its own and no row after it. A level without a
    // row doesn't count as highest; it goes on with needed at 0.
    const bool highest = level && !PlayerLvTableData::getById(level->id + 1);
    // Where nothing is needed, a division by zero is avoided: any experience fills the bar and
    // none leaves it empty. Experience beyond the need is cut to a full bar.
    const float part = highest ? 1 : std::clamp(needed > 0 ? float(experience) / float(needed) : float(experience > 0), 0.f, 1.f);
    // The gauge works in thousandths: 250 of 400 gives 0.625, so 625 of 1000, and the text below
    // rounds 61.875 to 62%.
    experience_.set(int64_t(1000 * part), 1000);
    expNum->setString(highest ? textOf("ACTIVITY_MISSION_MAX") : format("%1.f%%", part * 99));    // 100 would be the next level
}

void RoleInfoLayer::refreshHead() {
    const int head = Role::self()->GetRoleValue(RV_HEAD), frame = Role::self()->getUsedHeadFrame();
    // Empty when the picture is already shown, and also when the table doesn't know the head. In
    // the second case headId_ stays as it was, so the next refresh looks again.
    const RoleHeadTableData* row = head == headId_ ? nullptr : RoleHeadTableData::getById(head);
    if (row) {
        headId_ = head;
        spPlayerIcon->initWithFile(row->picture);
    }
    // A new picture gets its frame put on again even if the frame is the same; only when both are
    // unchanged is there nothing to do.
    if (!row && frame == frameId_) return;
    frameId_ = frame;
    addHeadFrameToHead(*spPlayerIcon, frame);
}

// ---- Taps

void RoleInfoLayer::addDemondClick() { visitMall(MallTab::Recharge); }

void RoleInfoLayer::addGoldClick() {
    mainScene().enterCollectLayer(true);
    // Cleared after the call, so that a target set before or during it doesn't last.
    role<RoleScreens>().returnTarget = 0;
}

void RoleInfoLayer::VIPBtnClick() { openMall(MallTab::Vip); }

// ---- What flies here

void GameMainScene::addSpineAfterFly(bool silver) {
    auto* bar = live<RoleInfoLayer>();
    // A hidden bar gets no skeleton at all, and one that can't be made ends the method in the same
    // way.
    stage::SkeletonNode* flash = bar && bar->isShown() ? SpineMaker::createSpine(226, SpineMaker::Idle::Once) : nullptr;
    if (!flash) return;
    flash->setScale(0.21f);
    flash->setPosition(silver ? 395 : 530, 1085);
    // The flash plays once and then removes itself; without this, one would stay on the bar for
    // every gain.
    flash->setCompletion({flash, [](stage::SkeletonNode* n) { n->removeFromParent(); }});
    bar->addChild(flash);
}

void GameMainScene::addLableAfterFly(int amount, bool silver) {
    auto* bar = live<RoleInfoLayer>();
    if (!bar || !bar->isShown()) return;
    Label* gain = Label::create(format("+%d", amount), {.font = FontsManager::DEAFAULT_FONT, .size = 20});
    const Point end{silver ? 430.f : 565.f, 1080};
    gain->setColor({255, 206, 0});
    // Starts 45 below its end and climbs there in 0.4 seconds, for silver from 1035 to 1080 at x
    // 430, and is then removed.
    gain->setPosition(end - Point{0, 45});
    gain->runAction(
        Sequence::create({MoveTo::create(0.4f, end), CallFunc::create(gain, [](Label* l) { l->removeFromParent(); })}));
    bar->addChild(gain);
}
