// What has gathered while the player was away. His lord walks on meanwhile, and opens a chest now and then.
#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleBosses.h"
#include "Classes/GameMain/kit/Gifts/newLevel.h"
#include "Classes/GameMain/kit/Guide/GuideLayers.h"
#include "Classes/GameMain/kit/Guide/GuideMark.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/kit/Payment/CardStrip.h"
#include "Classes/GameMain/scene/calls/Player.h"
#include "Classes/GameMain/scene/calls/Pve.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/AccountData.h"
#include "Classes/public/IdleRules.h"
#include "Classes/public/StaticData/BookTables.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "base/UserDefaults.h"
#include "stage/Action.h"
#include "stage/Skeleton.h"

// Shows what has gathered, the rates and the time passed, above an endless walk. setData() runs
// once per opening and starts the animation; refresh() redraws only the figures and may run again
// at any time. Collecting goes by request, and the figures follow when idleRewardChanged is heard.
class IdleReward : public Screen<IdleReward, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("OnGetBtnClick", &Self::OnGetBtnClick, "get_btn")
            .click("OnDropBtnClick", &Self::OnDropBtnClick)
            .click("goToBuyClick", &Self::goToBuyClick)
            .click("menuCallbackClose", &Self::close)
            .reply(&Self::collected)
            .hear(idleRewardChanged, &Self::refreshInPlace);
    }
    void setData(const GatePlace&);
    void refresh(bool cardBought);

private:
    void loaded() override { setOperatorState(); }
    void updateIdleTime();
    void playAnim();
    void openChest(Node*);
    void initIntroduce();
    void showExample() { pointAt(*get_btn); }
    // The signal brings no word about the card, so refresh() asks the rules whether it is held.
    void refreshInPlace() { refresh(false); }

    void OnGetBtnClick();
    // place.gate counts from 0, but the layer expects a number from 1 and takes the 1 off again:
    // gate 4 is passed as 5.
    void OnDropBtnClick() { mainScene().enterIdleDropLayer(place.chapter, place.campaign, place.gate + 1); }
    void goToBuyClick() { mainScene().enterSongWeekLayer_Card(); }
    void close() { dismiss(); }
    void collected(const STRUCT_NCS_ROLE_GUAJI_GETGIFT_RTN&);

    GatePlace place;
    CardStrip card{*this};
    BIND(Label, idleTime_txt, levelinfo_txt, nothing_txt)
    BIND(MenuItem, get_btn)
    BIND(NewScrollViewV2, dropinfo_scrollveiw)
    BIND(Node, playeranimation_node, NodeBgAni, IMGBox)
    BoundList<Label> amount{*this, "item%d_txt", 1, 3};
    // Index 0 holds ChapName1, which is why setData() compares i + 1 with the chapter.
    BoundList<Node> ChapName{*this, "ChapName%d", 1, 8};
};
SCREEN(IdleReward)

void GameMainScene::enterIdleLayer(int chapter, int campaignId, int gateIndex) {
    if (auto* s = pop<IdleReward>(1, 1194)) {
        s->setData({chapter, campaignId, gateIndex});
        s->setVisible(true);
    }
}

void calls::refreshIdleReward() {
    auto* s = shownScreen<IdleReward>();
    if (!s) return;
    // With true the card counts as held without asking hasWeekCard(), so the screen shows it at
    // once.
    s->refresh(true);
    showIdleCorner(true);
}

static int idledSeconds() {
    // Taken in 64 bits with its sign, so a start 5 seconds ahead of the server's clock gives -5,
    // which is raised to 0. The upper bound makes a full store return exactly fullAfter, on which
    // updateIdleTime() relies.
    const int64_t since = int64_t(TimeOffSetManager::getServerUTCSecond()) - role<RoleBosses>().idleReward.idleStartTime;
    return int(std::clamp<int64_t>(since, 0, idle::fullAfter));
}

// ---- How it draws itself

void IdleReward::setData(const GatePlace& at) {
    place = at;
    // Chapter 3 shows the node at index 2 and hides the others; a chapter without a node shows
    // none.
    for (int i = 0; i < ChapName.size(); ++i) ChapName[i]->setVisible(i + 1 == place.chapter);
    const PveCampaignTableData* campaign = PveCampaignTableData::getById(place.campaign);
    // Without the campaign there is no name and no rate to show, so neither the clock nor the walk
    // is started.
    if (!campaign) return;
    levelinfo_txt->setString("%s%s", campaign->name, textOf("PVE_GATE_LV", place.gate + 1));
    refresh(false);
    initIntroduce();
    playAnim();
}

// Redraws everything that can change while the screen is open. cardBought can only add the card:
// false still leaves the decision to hasWeekCard().
void IdleReward::refresh(bool cardBought) {
    const bool withCard = cardBought || idle::hasWeekCard();
    card.show(withCard, goldCardFigure);
    const std::array<int, 3> full = idle::baseRewards(place, withCard);
    // The labels and the array go by the same index, so there may be no more labels than the three
    // figures.
    for (int i = 0; i < amount.size(); ++i) amount[i]->setString(textOf("IDLE_GATE_REWARD_ADD", full[size_t(i)]));

    const std::vector<RewardItem>& items = role<RoleBosses>().idleReward.idleItems;
    // With nothing gathered the button is off and the note takes the place of the items.
    get_btn->setEnabled(!items.empty());
    nothing_txt->setVisible(items.empty());
    fillList<CommItemCCB>(*dropinfo_scrollveiw, items,
                          [](CommItemCCB& cell, const RewardItem& item) { cell.setData(item.id, item.count); },
                          {.flow = Flow::Grid, .gap = 8, .columns = 5, .columnGap = 6});
    updateIdleTime();
    // Started again on every refresh, because updateIdleTime() stops the timer once the store is
    // full, and after collecting the clock has to run again. If it is full already, the call above
    // stops too early to matter and the first tick stops it.
    every(1, &Self::updateIdleTime);
}

void IdleReward::updateIdleTime() {
    const int elapsed = idledSeconds();
    // An exact comparison is enough, as idledSeconds() never goes beyond fullAfter.
    idleTime_txt->setString(elapsed == idle::fullAfter ? textOf("IDLE_GATE_REWARD_MAX") : clockText(elapsed));
    if (elapsed == idle::fullAfter) stop(&Self::updateIdleTime);
}

// The ground passes under him, and so does the chest.
void IdleReward::playAnim() {
    using namespace stage;
    constexpr int man = 2002, woman = 2003, lady = 1;
    constexpr float stripWidth = 640, chestWay = 224, pace = 32;
    // Clears an earlier lord, and any chest still opening, before a new one is added.
    playeranimation_node->removeAllChildren();
    if (SkeletonNode* lord = SpineMaker::createSpine(AccountData::s_iSex == lady ? woman : man, SpineMaker::Idle::None)) {
        lord->setAnimation(0, "walk", true);
        playeranimation_node->addChild(lord);
    }
    // 640 at a pace of 32 takes 20 seconds; then the strip jumps back to 0 in no time. The jump
    // stays unseen only if the picture repeats after 640.
    NodeBgAni->runAction(
        RepeatForever::create(Sequence::create({MoveTo::create(stripWidth / pace, {-stripWidth, 0}), Place::create({0, 0})})));
    // The chest covers 224 at the same pace, thus in 7 seconds, so it seems to lie on the ground.
    // It is then opened, put back, hidden and held for 5 seconds, a round of 12. The position to
    // return to is read while the sequence is built, before the box has moved.
    IMGBox->runAction(RepeatForever::create(Sequence::create(
        {Show::create(), MoveBy::create(chestWay / pace, {-chestWay, 0}), CallFunc::create(this, &Self::openChest),
         Place::create(IMGBox->getPosition()), Hide::create(), DelayTime::create(5)})));
}

void IdleReward::openChest(Node*) {
    constexpr int opening = 905;
    stage::SkeletonNode* chest = SpineMaker::createSpine(opening, SpineMaker::Idle::Once);
    if (!chest) return;
    chest->setPosition(27, 52);
    // The opened chest removes itself when its animation ends. Otherwise one more would be left
    // behind on every round.
    chest->setCompletion({chest, [](stage::SkeletonNode* opened) { opened->removeFromParent(); }});
    playeranimation_node->addChild(chest);
}

// Whoever has seen it is offered the week's card instead, until he has seen that.
void IdleReward::initIntroduce() {
    const int id = AccountData::s_iRoleID;
    // The key holds the role's id, so each role gets the introduction once. When it has just been
    // shown, the return keeps the card page from opening over it.
    if (showIntroductionOnce(format("IdleRewardIntrPic%d", id), "newHandUI/instruction/intrPic_guaji1.png",
                             {this, &Self::showExample}))
        return;
    // Until the flag for this role is set or the card is held, every opening after the
    // introduction leads on to the card page.
    if (!userDefaults().getBool(format("IdleRewardWeek%d", id)) && !idle::hasWeekCard()) goToBuyClick();
}

// ---- Collecting

void IdleReward::OnGetBtnClick() {
    // Noted before the request, because the rewards may raise the level and the old one couldn't
    // be told afterwards.
    noteLevelBeforeRewards(Role::self()->GetRoleValue(RV_LEVEL));
    request(STRUCT_NCS_ROLE_GUAJI_GETGIFT{}, {.wait = true, .once = true});
}

// Only shows the gifts. The screen's own figures are redrawn through idleRewardChanged.
void IdleReward::collected(const STRUCT_NCS_ROLE_GUAJI_GETGIFT_RTN& r) { mainScene().enterGiftBagPrompt(r.rewards); }

// ================================================================ What can be found

class IdleDrop_CCB : public Screen<IdleDrop_CCB> {
public:
    void setData(const GuaJiTableData& tier, bool unlocked);

private:
    BIND(Node, lock_img)
    BIND(Label, needMoreRMBLabel)
    BoundList<CommItemCCB> item{*this, "item%d", 1, 4};
};
SCREEN(IdleDrop_CCB)

class IdleDrop : public Screen<IdleDrop, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("OnCloseBtnClick", &Self::close, "close_btn"); }
    void setData(const GatePlace&);

private:
    void loaded() override { setOperatorState(); }
    void close() { dismiss(); }

    BIND(NewScrollViewV2, list)
    BIND(Label, nowlv_txt)
};
SCREEN(IdleDrop)

void GameMainScene::enterIdleDropLayer(int chapter, int campaignId, int gateNumber) {
    if (auto* s = pop<IdleDrop>(2)) {
        // Turns the number from 1 back into the index from 0 that GatePlace holds.
        s->setData({chapter, campaignId, gateNumber - 1});
        s->setVisible(true);
    }
}

void IdleDrop::setData(const GatePlace& place) {
    const PveChapterTableData* chapter = PveChapterTableData::getById(place.chapter);
    const PveCampaignTableData* campaign = PveCampaignTableData::getById(place.campaign);
    if (!chapter || !campaign) return;
    nowlv_txt->setString(textOf("IDLE_GATE_PROGRESS", chapter->name, campaign->name, place.gate + 1));
    list->clearItem();
    // Tiers without a dropId get no row. Those not yet reached are listed too, with a lock.
    for (const auto& [id, tier] : GuaJiTableData::dataMap)
        if (tier->dropId) addCell<IdleDrop_CCB>(*list).setData(*tier, idle::isReached(*tier, place));
    list->alignItemsVertically(0);
}

void IdleDrop_CCB::setData(const GuaJiTableData& tier, bool unlocked) {
    constexpr int popLayer = 3;
    const PveCampaignTableData* campaign = PveCampaignTableData::getById(tier.campaignId);
    lock_img->setVisible(!unlocked);
    // tier.gate is printed as it stands, without the + 1 that place.gate gets. An unknown campaign
    // leaves its name empty.
    needMoreRMBLabel->setString(textOf("IDLE_GATE_PASS", campaign ? campaign->name : "", tier.gate));
    showInCells(item, drops(tier.dropId));
    for (const auto& cell : item) cell->setPopType(popLayer);
}
