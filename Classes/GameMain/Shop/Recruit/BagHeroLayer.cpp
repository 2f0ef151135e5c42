// The tavern, where players recruit heroes with green and purple tokens.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/Core/role/RoleHandbook.h"
#include "Classes/Core/role/RoleRecruit.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/GameMain/Shop/Recruit/Tavern.h"
#include "Classes/GameMain/Shop/Recruit/freeGifts.h"
#include "Classes/GameMain/kit/Dialogs/CommNPCBubble.h"
#include "Classes/GameMain/kit/Dialogs/mall.h"
#include "Classes/GameMain/kit/Items/sources.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Shop.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/NewScrollView.h"
#include "Classes/public/StaticData/VipTables.h"
#include "Classes/public/TaskRules.h"
#include "Classes/public/names/Building.h"
#include "Classes/public/names/HubEntry.h"
#include "Classes/public/names/Page.h"
#include "protocol/gift.h"
#include "protocol/limitedevents.h"
#include "protocol/role.h"
#include "stage/SecondTap.h"
#include "stage/Skeleton.h"

using namespace recruiting;

static bool holdsTen(int token) { return holdsItems(token, ten); }
static bool neverDrewGreenTen() { return role<RoleRecruit>().recruit.greenTenDrawn < 1; }

// The chosen tab is not kept here but in the role's recruit data, where the dialogs that show a
// draw read it too. A change of tab goes through setCardShow, which swaps the pictures and ends in
// refreshUI; that one redraws whatever depends on tokens, draws made and the month card.
class BagHeroLayer : public Screen<BagHeroLayer, Tavern> {
public:
    static void describe(Spec& s) {
        // The base adds its own entries to the same spec before the tavern's.
        Tavern::describe(s);
        s.click("CardLv2Click", &Self::choose, "CardLv2", Green)
            .click("CardLv3Click", &Self::choose, "CardLv3", Purple)
            .click("helpLvClick", &Self::showHelp, {}, Green)
            .click("LvKaOneBtnClick", &Self::green, "LvKaOneBtn", 1)
            .click("LvKaTenBtnClick", &Self::green, "LvKaTenBtn", ten)
            .click("ZiKaOneBtnClick", &Self::purple, "ZiKaOneBtn", 1)
            .click("ZiKaTenBtnClick", &Self::purple, "ZiKaTenBtn", ten)
            .click("FreeGiftBtnClick", &Self::FreeGiftBtnClick)
            .click("addDemondClick", &Self::addDemondClick)
            .click("ClubCardClick", &Self::ClubCardClick, "ClubCard")
            .click("gotoBookClick", &Self::gotoBookClick)
            .click("HeroBackClick", &Self::HeroBackClick)
            .click("HeroShopClick", &Self::HeroShopClick)
            .reply(&Self::bannerChosen)
            .reply(&Self::claimed)
            .dot("FreeGiftBtnTip", &freeGiftWaits)
            .dot("ClubCardBtnTip", &superMonthCardGiftWaits);
    }
    void Show();

private:
    void loaded() override;
    void offerMonthCard();
    void refreshUI() override;
    void setTopRoleInfo();
    void updateCost();
    void setCardShow();
    void setAdsLayer();
    void choose(int kind);
    void green(int draws);
    void purple(int draws);
    void FreeGiftBtnClick() { mainScene().enterBagHeroLayer_freeGift(); }
    void addDemondClick();
    void ClubCardClick();
    void gotoBookClick();
    void HeroBackClick() { mainScene().enterBagOneBtnSell(); }
    void HeroShopClick();
    void bannerChosen(const STRUCT_NS_ACTIVITY_XIANSHIZHAOXIAN_UP_Data&) { setAdsLayer(); }
    bool claimed(const STRUCT_NS_ROLE_TAKE_ACHIEVEMENT_GIFT_RESPONSE&);

    bool tappedGreen_ = false;    // then its tab needs to call him no more
    // Weak because the skeleton hangs in the scene under NodeSpine; setCardShow tests it before
    // each use.
    Weak<stage::SkeletonNode> mood_;
    BIND(Node, LvNode, ziNode, backImg_lv, backImg_zi, costLv, costZi, Node_ssr, Node_sssr, Box_node, ClubBubble)
    BIND(Node, ShowGirl, NodeSpine, SpineBall1, SpineBall2, Spine315, greenGlow, cardGlow)
    BIND(MenuItem, CardLv2, CardLv3)
    BIND(Label, LvKaOneCost, LvKaTenCost, ZiKaOneCost, ZiKaTenCost, lblCount, RoleName, TopQZOwnNum, YuanBao, TopCostOwnNum)
    Bound<Node> discount{*this, "8off"};
    BIND(CommNPCBubble, NpcWords)
    BIND(NewScrollViewV2, bannerScroll)
};
SCREEN(BagHeroLayer)

void GameMainScene::enterZhaoxianLayer(BagHeroLayerHeroBiaoQian) {
    if (auto* s = page<BagHeroLayer>()) {
        s->setVisible(true);
        setCurrentLayerState(Page::Recruitment);
        showBar(false);
        runEnterActionByBlackLayer();
        // Show comes last, as it may open the month card offer over the page.
        s->Show();
    }
}

void calls::enableTavernGuide() {
    if (auto* s = mainScene().live<BagHeroLayer>()) s->enableGuide();
}

void BagHeroLayer::loaded() {
    constexpr int innkeeper = 505, herWords = 1, air = 312, lantern = 313, tabLight = 314, tenLight = 315, ring = 308;
    Tavern::loaded();
    addEffect(*ShowGirl, innkeeper);
    NpcWords->setBubbleData(herWords);
    mood_ = addEffect(*NodeSpine, air);
    addEffect(*SpineBall1, lantern);
    addEffect(*SpineBall2, lantern);
    addEffect(*greenGlow, tabLight);
    addEffect(*Spine315, tenLight);
    addEffect(*cardGlow, ring, "uitongyongquan");
    // setAdsLayer puts at most one picture in it, so there is nothing to scroll to.
    bannerScroll->setTouchEnabled(false);
}

void BagHeroLayer::Show() {
    // Keeps the second half of a double tap from landing on a button of the page that has just
    // appeared.
    stage::skipSecondTap();
    sendGetTenCount();
    // Green is chosen only if it can pay for ten and purple cannot. With 9 purple and 12 green
    // tokens the tab is green; with 10 and 50, or 3 and 3, it is purple. This must precede
    // setCardShow, which draws from it.
    role<RoleRecruit>().kind = !holdsTen(purpleToken) && holdsTen(greenToken) ? Green : Purple;
    tappedGreen_ = false;
    setCardShow();
    setAdsLayer();
    offerMonthCard();
}

// Once for each role, when it would first save him tokens.
void BagHeroLayer::offerMonthCard() {
    constexpr int offered = 3;
    // A record of 0 or more means that the offer has been made. The request below writes 1 there,
    // so that a later visit stops at this line.
    if (!holdsTen(purpleToken) || superMonthCardRuns() || Role::self()->getRoleRecordData(offered) >= 0) return;
    request(STRUCT_NCS_ROLE_ROLE_RECORD_DATA{offered, 1}, {.log = "SendData NCS_ROLE_ROLE_RECORD_DATA Error!"});
    mainScene().enterBagHeroLayer_Card();
}

// ---- How it draws itself

void BagHeroLayer::setCardShow() {
    const bool isGreen = role<RoleRecruit>().kind == Green;
    // Only the tab now on show counts as visited; the other keeps its flag until it is chosen.
    auto& unseen = role<RoleScreens>().firstVisit;
    (isGreen ? unseen.recruitCard : unseen.purpleRecruitCard) = false;
    for (Node* part : {&*LvNode, &*backImg_lv, &*costLv}) part->setVisible(isGreen);
    for (Node* part : {&*ziNode, &*backImg_zi, &*costZi}) part->setVisible(!isGreen);
    // The tab on show is disabled, so a tap can only lead to the other one.
    CardLv2->setEnabled(!isGreen);
    CardLv3->setEnabled(isGreen);
    if (mood_) {
        // An animation sets only what it has keys for, so without this reset parts of the skeleton
        // could keep the look of the other tab's animation.
        mood_->setToSetupPose();
        mood_->setAnimation(0, isGreen ? "uichoukazi" : "uichoukahong", true);
    }
    refreshUI();
}

// Also runs after a free gift is claimed, so it must not depend on a tab having just been changed.
void BagHeroLayer::refreshUI() {
    const RoleRecruit& state = role<RoleRecruit>();
    setTopRoleInfo();
    updateCost();
    showBox();
    Box_node->setVisible(state.kind == Purple && !state.box.boxTaken);
    // Follows the green draws of ten, not the month card: it goes once the first has been made.
    ClubBubble->setVisible(neverDrewGreenTen());
    // The glow calls the player to the green tab while his first green ten is still ahead and he
    // can pay for it. Choosing that tab ends it.
    greenGlow->setVisible(!tappedGreen_ && neverDrewGreenTen() && holdsTen(greenToken));
    // Asks for the token of the tab on show, so the light can go on or off with a change of tab.
    Spine315->setVisible(holdsTen(priceOf(state.kind, ten).token));
    cardGlow->setVisible(!superMonthCardRuns());
}

void BagHeroLayer::setTopRoleInfo() {
    const Role& player = *Role::self();
    RoleName->setString(player.name);
    TopQZOwnNum->setString(bigNumber(player.GetRoleValue(RV_QIANZHI_COINS)));
    YuanBao->setString(bigNumber(player.GetRoleValue(RV_YUANBAO)));
    // The number held comes with the price of one draw, so this label counts the tokens of the
    // chosen tab.
    TopCostOwnNum->setString("%d", priceOf(role<RoleRecruit>().kind, 1).held);
}

void BagHeroLayer::updateCost() {
    constexpr int tensOfANewcomer = 4;
    // All four prices are written whatever the tab, which lets setCardShow merely swap the nodes
    // around them.
    showPrice(*LvKaOneCost, priceOf(Green, 1));
    showPrice(*LvKaTenCost, priceOf(Green, ten));
    showPrice(*ZiKaOneCost, priceOf(Purple, 1));
    showPrice(*ZiKaTenCost, priceOf(Purple, ten));
    discount->setVisible(superMonthCardRuns());

    const int tens = role<RoleRecruit>().recruit.purpleTenDraws;
    lblCount->setString("%d", tensUntilRareHero(tens));
    // Exactly one of the two shows: the first up to 4 draws of ten, the second from the 5th on.
    Node_ssr->setVisible(tens <= tensOfANewcomer);
    Node_sssr->setVisible(tens > tensOfANewcomer);
}

void BagHeroLayer::setAdsLayer() {
    const ZhaoxianPurpleUpTableData* row = ZhaoxianPurpleUpTableData::getById(role<RoleRecruit>().bannerId);
    bannerScroll->clearItem();
    // A missing row and a picture that cannot be made end alike, with an empty banner strip.
    if (Sprite* banner = row ? Sprite::create(row->banner) : nullptr) bannerScroll->addItem(banner);
    bannerScroll->alignItemsHorizontally(0);
}

// ---- What each tap does

void BagHeroLayer::choose(int kind) {
    // Both values are set before setCardShow, which reads them through refreshUI. Going back to
    // purple clears tappedGreen_, so the green tab may glow again.
    role<RoleRecruit>().kind = kind;
    tappedGreen_ = kind == Green;
    setCardShow();
}

// A draw from here is shown in full.
static void forgetAgain(int draws) {
    // These flags make the result dialog leave out the draw animation. Only that of the present
    // size is cleared: a draw of ten leaves again.one as it was.
    auto& again = role<RoleRecruit>().again;
    (draws == ten ? again.ten : again.one) = false;
}

void BagHeroLayer::green(int draws) {
    forgetAgain(draws);
    drawWithTokens(Green, draws);
}

void BagHeroLayer::purple(int draws) {
    forgetAgain(draws);
    // Purple hands its price over with the draw, where green passes only the kind and the number.
    drawPurple(draws, priceOf(Purple, draws));
}

void BagHeroLayer::addDemondClick() { visitMall(MallTab::Recharge); }

void BagHeroLayer::ClubCardClick() {
    openHubAt(HubEntry::SuperMonthCard);
    // Written after the hub is opened, so nothing set during the opening can replace it.
    // HeroShopClick keeps the same order.
    role<RoleScreens>().returnTarget = ToRecruitment;
}

void BagHeroLayer::gotoBookClick() {
    if (!buildingOpen(Building::Handbook)) return;
    // Set before the handbook opens, so the page finds it in place.
    role<RoleHandbook>().handbookType = 0;
    mainScene().enterFarmousHeroLayer();
}

void BagHeroLayer::HeroShopClick() {
    mainScene().enterShopLayer(0);
    role<RoleScreens>().returnTarget = ToRecruitment;
}

// ---- What the reply to a free gift does

bool BagHeroLayer::claimed(const STRUCT_NS_ROLE_TAKE_ACHIEVEMENT_GIFT_RESPONSE& r) {
    // A failed claim, or one that arrives while the tavern is hidden, shows nothing here.
    if (!r.success || !isVisible()) return false;
    // The reply names only the task, and the rewards are looked up from it.
    mainScene().enterGiftBagPrompt(rewardsOfTask(r.achievementId));
    // The gift may hold tokens, which change the prices, glows and counts on show.
    refreshUI();
    return true;
}
